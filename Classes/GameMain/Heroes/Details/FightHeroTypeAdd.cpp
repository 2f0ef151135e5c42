// What the line-up gains by the types and rarities of its heroes: a dialog of the main scene, or one above a battle or duel.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Details/FightHeroTypeAddCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/HeroClass.h"
#include "base/Lookup.h"

// The bonus for all four common types in one rarity.
class FightHeroTypeAddCCB : public Screen<FightHeroTypeAddCCB> {
public:
    void setData(const HeroZhenRongBuffTableData&);

private:
    BIND(Sprite, IMGPro)
    BIND(Node, NodeAct, NodeUn)
    BIND(Label, lblQualityPVP)
    BoundList<Sprite> types_{*this, "IMGType%d", 1, 4};
    BoundList<Label> inBattles_{*this, "pveAttr%d", 1, 3}, inDuels_{*this, "pvpAttr%d", 1, 3};
};
SCREEN(FightHeroTypeAddCCB)

void FightHeroTypeAddCCB::setData(const HeroZhenRongBuffTableData& row) {
    // The subject of a row has two meanings: a rarity where count is below 1, as here, and a hero
    // type where it is 1 or more. refresh() and addRareType() tell the rows apart by that count.
    const int rarity = row.subject;
    const ZhenrongTypeAll present = valueIn(role<RoleHeroes>().lineupTypes, rarity);
    // The bonus works only with all four types present in this rarity. If just the third is
    // missing, its icon alone is grey, yet the whole bonus counts as idle.
    const bool active = std::ranges::all_of(present.types, std::identity());
    IMGPro->initWithFile(format("UI/heroTypeIcon/L_rarity_%d.png", rarity));
    for (int type = 0; type < types_.size(); ++type) types_[type]->setGrey(!present.types[type]);
    NodeAct->setVisible(active);
    NodeUn->setVisible(!active);
    lblQualityPVP->setString(rarity == 6 ? "UR" : rarity == 5 ? "SSSR" : rarity == 4 ? "SSR" : "SR");

    // Read before the bonuses are drawn, since both lists are then given this one colour. That
    // works once for each cell, as a second call would find the colours already changed; refresh()
    // therefore builds new cells.
    const Color color = (active ? inBattles_ : inDuels_)[0]->getColor();    // the layout gives these two the colours
    showLineUpBonuses(inBattles_, row.pveBonuses, color);
    showLineUpBonuses(inDuels_, row.pvpBonuses, color);
}

class FightHeroTypeAdd : public Screen<FightHeroTypeAdd, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick).modal(-640); }
    void refresh();

private:
    void loaded() override;
    void addRareType(int heroType);

    // Only a touch outside the list's ground is taken, and its end closes the dialog. One that
    // begins on the ground is left alone.
    bool ccTouchBegan(stage::Touch& touch) override { return isShown() && !ListBg->isUnder(touch.location); }
    void ccTouchEnded(stage::Touch&) override { closeClick(); }
    void closeClick();

    BIND(NewScrollViewV2, List)
    BIND(Node, ListBg)
};
SCREEN(FightHeroTypeAdd)

// ---- Opening

void GameMainScene::enterHeroTypeAddLayer() {
    if (auto* s = pop<FightHeroTypeAdd>(1)) {
        s->refresh();
        s->setVisible(true);
    }
}

Node* calls::makeHeroTypeBonusesOverBattle() {
    // Made without pop(), so the dialog brings its own backdrop, placed behind its content. The
    // caller has to add the returned node to its scene; closeClick() takes it out again.
    auto* dialog = FightHeroTypeAdd::createInstance();
    dialog->addChild(backdrop(), -1);
    dialog->refresh();
    return dialog;
}

void FightHeroTypeAdd::loaded() {
    setOperatorState();
    setTouchSwallow(false);
    setTouchEnabled(true);
}

// ---- Drawing

void FightHeroTypeAdd::refresh() {
    List->clearItem();
    std::vector<const HeroZhenRongBuffTableData*> byRarity;    // the last row first
    // Rows with a count below 1 belong to rarities. Each goes in at the front, which turns the
    // table's order round: rows met as 1, 2, 3 are listed as 3, 2, 1.
    for (const auto [id, row] : HeroZhenRongBuffTableData::dataMap)
        if (row->count < 1) byRarity.insert(byRarity.begin(), row);
    for (const auto* row : byRarity) addCell<FightHeroTypeAddCCB>(*List).setData(*row);
    addRareType(HeroClass::God);
    // The light and dark types appear only once they are open for this player, while God is not
    // tied to such a switch.
    if (role<RoleHeroes>().isUrLightHeroOpen) addRareType(HeroClass::Light);
    if (role<RoleHeroes>().isUrDarkHeroOpen) addRareType(HeroClass::Dark);
    List->align({});
}

void FightHeroTypeAdd::addRareType(int heroType) {
    std::vector<const HeroZhenRongBuffTableData*> steps;
    for (const auto [id, row] : HeroZhenRongBuffTableData::dataMap)
        if (row->count >= 1 && row->subject == heroType) steps.push_back(row);
    // A type without steps gets no heading either.
    if (steps.empty()) return;

    const auto isOfType = [&](const Hero* hero) { return hero->row && hero->row->heroType == heroType; };
    // Counts the heroes of the line-up that have this type, whatever their rarity.
    const int count = int(std::ranges::count_if(Role::self()->getChosedHeroArray(), isOfType));
    addCell<FightHeroTypeAddCCB1>(*List).setData(heroType, count);
    // The steps are listed twice under headings of their own, first with the bonuses for duels and
    // then with those for battles.
    for (const bool inDuels : {true, false}) {
        addCell<FightHeroTypeAddCCB2>(*List).setData(inDuels);
        // Each step is judged by itself against the same count: with three such heroes, steps for
        // 2 and 3 are active and one for 4 isn't.
        for (const auto* step : steps)
            addCell<FightHeroTypeAddCCB3>(*List).setData(step->count, count >= step->count,
                                                         inDuels ? step->pvpBonuses : step->pveBonuses);
    }
}

// ---- Taps

// A battle goes on when the dialog has left the stage.
void FightHeroTypeAdd::closeClick() {
    // A dialog opened by pop() sits in a PopNodeLayer and is dismissed through it. The one made
    // for a battle has another parent and takes itself out. Nothing may follow that call, as it
    // can release the dialog.
    if (dynamic_cast<PopNodeLayer*>(getParent())) dismiss();
    else removeFromParent();
}
