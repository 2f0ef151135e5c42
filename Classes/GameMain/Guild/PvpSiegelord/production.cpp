// What the cities of the guild bring in each day: to the guild, and to the player.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/Guild/PvpSiegelord/SwipeStrip.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "protocol/citywarcamp.h"

using Output = STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_RESPONSE;

namespace {

// The values serve as indexes into looks and into the signs of a card, so the order here and there
// must agree. These are not the values of citywar::Resource, which has its own list of stocks.
enum Resource { Fodder, Wood, Stone, Iron, ResourceCount };

// What one card shows. Both amounts are without the bonus; the card adds it when it draws.
struct Yield {
    Resource kind;
    int guild, own, percent;
};

// The product is taken in 64 bits, as a large yield times its percentage could overflow an int.
// The division drops the fraction: 250 with 15 percent gives 3750 / 100 = 37, so 287.
int withBonus(int yield, int percent) { return toInt(double(yield + int64_t{yield} * percent / 100)); }

}    // namespace

// A card for one resource, with the guild's share and the player's own side by side.
class Siegelord_Camp_JunxieshiProductInfoup : public Screen<Siegelord_Camp_JunxieshiProductInfoup> {
public:
    void show(const Yield&);

private:
    BIND(Sprite, Bg)
    BIND(Label, givemethree, num1, num2, num3)
    BoundList<Node> guildSigns{*this, "z%d", 1, ResourceCount}, ownSigns{*this, "zz%d", 1, ResourceCount};
};
SCREEN(Siegelord_Camp_JunxieshiProductInfoup)

class Siegelord_Camp_JunxieshiProductInfo : public Screen<Siegelord_Camp_JunxieshiProductInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("leftBtn", &Self::turn, "leftitem", 1)
            .click("rightBtn", &Self::turn, "rightitem", -1);
    }
    void show(const Output&);

private:
    void turn(int by) { scrollview->turn(by); }

    BIND(SwipeStrip, scrollview)
    BIND(MenuItem, leftitem, rightitem)
    BIND(Label, WoodNum, IronNum, StoneNum, fodderNum, WoodNum2, IronNum2, StoneNum2, fodderNum2)
};
SCREEN(Siegelord_Camp_JunxieshiProductInfo)

void GameMainScene::enterSiegelordCampProductionInfo(const Output& reply) {
    // Without a screen from showLocked, the reply is dropped.
    if (auto* s = showLocked<Siegelord_Camp_JunxieshiProductInfo>(1, 1103)) s->show(reply);
}

void Siegelord_Camp_JunxieshiProductInfo::show(const Output& r) {
    // The reply is read as A for the guild and B for the player. Fodder has no A, so its guild
    // share is a fixed 0, which no bonus can change.
    const Yield yields[] = {{Fodder, 0, r.fodderOutputB, r.fodderBonus},
                            {Wood, r.woodOutputA, r.woodOutputB, r.woodBonus},
                            {Stone, r.stoneOutputA, r.stoneOutputB, r.stoneBonus},
                            {Iron, r.ironOutputA, r.ironOutputB, r.ironBonus}};
    fillList<Siegelord_Camp_JunxieshiProductInfoup>(*scrollview, yields, &Siegelord_Camp_JunxieshiProductInfoup::show,
                                                    {.flow = Flow::Across});
    // The item that turns back goes first, as in the office, and here that is rightitem.
    scrollview->setArrows(*rightitem, *leftitem);
    fodderNum->setString("0");    // guilds keep none
    // Pairs each stock with its label: the first three are the guild's, the other four the
    // player's.
    const std::pair<citywar::Resource, Label*> stocks[] = {{citywar::GuildWood, &*WoodNum},   {citywar::GuildIron, &*IronNum},
                                                           {citywar::GuildStone, &*StoneNum}, {citywar::Wood, &*WoodNum2},
                                                           {citywar::Iron, &*IronNum2},       {citywar::Stone, &*StoneNum2},
                                                           {citywar::Fodder, &*fodderNum2}};
    // A resource that isn't stored leaves its label untouched, so a missing stock doesn't show as
    // 0 unless the layout says so.
    for (const auto& [resource, label] : stocks)
        if (const int* held = findIn(war().cityFightResources, resource)) label->setString("%d", *held);
}

void Siegelord_Camp_JunxieshiProductInfoup::show(const Yield& yield) {
    // Indexed by yield.kind, so the rows must follow the enum Resource: farm, bamboo, then the two
    // mines.
    static constexpr struct {
        const char *picture, *name;
    } looks[] = {{"Background/pvp/Siegelord/Siegelord_Family_farmBg.pvr.ccz", "SIEGELORD_CITY_RES_1"},
                 {"Background/pvp/Siegelord/Siegelord_Family_bambooBg.pvr.ccz", "SIEGELORD_CITY_RES_2"},
                 {"Background/pvp/Siegelord/Siegelord_Family_kuang1Bg.pvr.ccz", "SIEGELORD_CITY_RES_3"},
                 {"Background/pvp/Siegelord/Siegelord_Family_kuang2Bg.pvr.ccz", "SIEGELORD_CITY_RES_4"}};
    // Each layout holds the signs of all four resources twice, and just the pair of this kind is
    // left visible.
    for (int i = 0; i < ResourceCount; ++i) {
        guildSigns[i]->setVisible(i == yield.kind);
        ownSigns[i]->setVisible(i == yield.kind);
    }
    Bg->initWithFile(looks[yield.kind].picture);
    givemethree->setString(textOf(looks[yield.kind].name));
    num1->setString("%d%%", yield.percent);
    // The same percentage raises both shares, so with 20 percent a guild yield of 1000 reads 1200
    // and an own yield of 50 reads 60.
    num2->setString("%d", withBonus(yield.guild, yield.percent));
    num3->setString("%d", withBonus(yield.own, yield.percent));
}

// A refused request opens nothing.
static void showOutput(const Output& r) {
    if (passed(r.result)) mainScene().enterSiegelordCampProductionInfo(r);
}
static const SceneRows shown{showOutput};
