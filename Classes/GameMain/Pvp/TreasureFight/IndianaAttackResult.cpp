// How a fight of a raid has ended that the player didn't watch. He still can.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"

// show fills it from the reply to a fight and keeps that reply whole, because both buttons need it
// later: one to replay the fight, the other to find the screen that comes next.
class IndianaAttackResult : public Screen<IndianaAttackResult, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OkButtonClick", &Self::OkButtonClick).click("reviewClick", &Self::reviewClick); }
    void show(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE&);

private:
    void loaded() override { setOperatorState(); }
    void showBooty(int slot, const FightBooties&);
    void OkButtonClick();
    void reviewClick();

    STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE result_;
    BIND(Node, win, losepanel)
    Bound<Node> slots_[4] = {{*this, "RewardOne"}, {*this, "RewardTwo"}, {*this, "RewardThree"}, {*this, "RewardFour"}};
    Bound<Sprite> icons_[4] = {{*this, "itemOne"}, {*this, "itemTwo"}, {*this, "itemThree"}, {*this, "itemFour"}};
    Bound<Label> names_[4] = {{*this, "dropnameOne"}, {*this, "dropnameTwo"}, {*this, "dropnameThree"}, {*this, "dropnameFour"}};
};
SCREEN(IndianaAttackResult)

void GameMainScene::enterSkipTreasureFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE& reply) {
    if (auto* s = pop<IndianaAttackResult>(1)) {
        s->show(reply);
        s->setVisible(true);
    }
}

// The first four, around the middle.
void IndianaAttackResult::show(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE& reply) {
    constexpr float step = 132;
    result_ = reply;
    const bool won = reply.fight.isWin;
    win->setVisible(won);
    losepanel->setVisible(!won);
    // The extra booty is merged before the cut to four, so it shares the same slots.
    const std::vector<FightBooties> booties = withExtraBooties(reply.fight.booties, reply.fight.extraBooties);
    // A lost fight counts as no booty, which hides all slots even if the reply lists some.
    const int count = won ? std::min(int(booties.size()), 4) : 0;
    for (int i = 0; i < 4; ++i) {
        slots_[i]->setVisible(i < count);
        // The row is centred for any count. One booty stands in the middle, two stand 66 to its
        // left and right, and four stand at -198, -66, 66 and 198.
        slots_[i]->setPositionX(getContentSize().width / 2 + step * (float(i) - float(count - 1) / 2));
        if (i < count) showBooty(i, booties[size_t(i)]);
    }
}

void IndianaAttackResult::showBooty(int slot, const FightBooties& booty) {
    const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{booty.kind}, booty.itemId);
    // A booty without an item row hides its slot again. The others keep their places, so a gap
    // remains.
    if (!item) return slots_[slot]->setVisible(false);
    // The id comes from the row that was found and not from the booty, since the search goes by
    // the kind of drop as well.
    initItemIconWithID(*icons_[slot], item->id);
    names_[slot]->setString(textOf("PVE_NEW_REWARD_COUNT", item->name, booty.count));
    names_[slot]->setColor(getItemColorByItemId(item->id));
}

void IndianaAttackResult::reviewClick() { watchRaidFight(result_); }

void IndianaAttackResult::OkButtonClick() {
    dismiss();
    // A fight that clears the map leads to the reset, and any other goes back to the stage it was
    // fought on.
    if (clearsRaidMap(result_)) mainScene().enterPvpCityResert();
    else mainScene().enterPvpCityFightChoose(result_.cityId, result_.stage);
}
