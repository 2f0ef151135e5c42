// The outcome of a duel that the player doesn't want to watch: what he has won, after a boss also the damage, or four ways to
// grow. A boss of a hero's story gives booty after a defeat, too.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/kit/Results/GetStronger.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/Item.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/ItemType.h"

// Each way in follows the same order: pop() makes the screen, one setter fills it, and only then
// it becomes visible. The setters begin the choice of panels with showOnly, which resets
// everything, and then turn on what their own case adds.
class FastSkipFightResultLayer : public Screen<FastSkipFightResultLayer, PopLayerInterface> {
public:
    // A negative damage means that the fight wasn't against a boss; 0 is still a boss fight.
    void SetItems(const std::vector<FightBooties>& booties, const std::vector<FightBooties>& extra, int damage);
    void setHeroStoryResult(const std::vector<FightBooties>&, bool win);
    void setFail();

private:
    void loaded() override;
    void showOnly(const Node& outcome);
    int fillSlots(const std::vector<FightBooties>&);
    void placeSlots(int count, float step);
    void grow(Growth);

    float slotStep_ = 0, markOffset_ = 0;    // as the layout has them
    BIND(Node, NodeWin, NodeWinNoItem, NodeLose, NodeDam, month_node, symbo_node, mark_double)
    BIND(Node, herostory_node, common_bg, strike)    // the banners of victory, defeat, and of a boss who still stands
    BIND(Label, damageValue, damageValue1)
    BIND(GetStronger, stronger)
    BoundList<Node> holders{*this, "NodeItem%d", 0, 4};
    BoundList<Sprite> icons{*this, "imgItem%dBg", 0, 4};
    BoundList<Label> names{*this, "ItemName%d", 0, 4}, counts{*this, "ItemNum%d", 0, 4};
};
SCREEN(FastSkipFightResultLayer)

void GameMainScene::enterFastSkipFightResultLayerWin(const std::vector<FightBooties>& booties,
                                                     const std::vector<FightBooties>& extra, int damage) {
    // pop() may give nothing, and then no result is shown.
    if (auto* s = pop<FastSkipFightResultLayer>(1)) {
        s->SetItems(booties, extra, damage);
        s->setVisible(true);
    }
}

void GameMainScene::enterFastSkipFightResultLayerFail() {
    if (auto* s = pop<FastSkipFightResultLayer>(1)) {
        s->setFail();
        s->setVisible(true);
    }
}

void calls::showSkippedHeroStory(const std::vector<FightBooties>& booties, bool won) {
    if (auto* s = mainScene().pop<FastSkipFightResultLayer>(1)) {
        s->setHeroStoryResult(booties, won);
        s->setVisible(true);
    }
}

void FastSkipFightResultLayer::loaded() {
    // Measured now, before placeSlots moves the holders for the first time. The offset ties the
    // mark to a holder, wherever that one goes later.
    slotStep_ = holders[2]->getPositionX() - holders[1]->getPositionX();
    markOffset_ = mark_double->getPositionX() - holders[2]->getPositionX();
    stronger->chosen = {this, &Self::grow};
}

// ---- How it draws itself

void FastSkipFightResultLayer::showOnly(const Node& outcome) {
    // The outcome is known by its address, so it has to be one of these three nodes. The extras
    // below all go dark, which is why this must run before a setter turns any of them on.
    for (Node* one : {&*NodeWin, &*NodeWinNoItem, &*NodeLose}) one->setVisible(one == &outcome);
    for (Node* one : {&*NodeDam, &*month_node, &*symbo_node, &*mark_double, &*strike}) one->setVisible(false);
    herostory_node->setVisible(&outcome != &*NodeLose);
    common_bg->setVisible(&outcome == &*NodeLose);
}

void FastSkipFightResultLayer::SetItems(const std::vector<FightBooties>& booties, const std::vector<FightBooties>& extra,
                                        int damage) {
    constexpr float gap = 40;
    const int filled = fillSlots(withExtraBooties(booties, extra));
    const bool ofBoss = damage >= 0;
    // The panel without items is for a boss fight that brought nothing. Any other win without
    // booty keeps the usual panel, with all its slots hidden.
    showOnly(filled == 0 && ofBoss ? *NodeWinNoItem : *NodeWin);
    for (Node* told : {&*NodeDam, &*strike}) told->setVisible(ofBoss);
    // After a boss fight the strike banner stands in place of the victory banner that showOnly has
    // just turned on.
    herostory_node->setVisible(!ofBoss);
    for (Label* value : {&*damageValue, &*damageValue1}) value->setString("%d", damage);
    // With free slots left, the icons move to their own width plus the gap: 100 wide gives a step
    // of 140. A full row keeps the step of the layout.
    placeSlots(filled, filled < holders.size() ? icons[0]->getContentSize().width + gap : slotStep_);
}

void FastSkipFightResultLayer::setHeroStoryResult(const std::vector<FightBooties>& booties, bool win) {
    // Used after a defeat too, because only this panel has the booty. The two banners are
    // therefore set again at the end by `win`.
    showOnly(*NodeWin);
    placeSlots(fillSlots(booties), slotStep_);
    month_node->setVisible(mall::weaponCardDaysLeft() > 0);
    symbo_node->setVisible(true);
    mark_double->setVisible(stories::paysDouble(role<RoleBosses>().heroStoryId));
    // Has to follow placeSlots, which has just moved the first holder. The offset was measured at
    // holder 2 but is applied to holder 0, so the mark sits at the first item as the layout had it
    // at the third.
    mark_double->setPositionX(holders[0]->getPositionX() + markOffset_);
    herostory_node->setVisible(win);
    common_bg->setVisible(!win);
}

void FastSkipFightResultLayer::setFail() {
    showOnly(*NodeLose);
    // The ways to grow are filled in only here, as the other outcomes don't show them.
    stronger->setMenuShow();
}

// The first five that are known. It tells how many these are.
int FastSkipFightResultLayer::fillSlots(const std::vector<FightBooties>& booties) {
    int filled = 0;
    for (const FightBooties& booty : booties) {
        const ItemTableData* row = RoleAssist::getItemDataByDropType(DROP_TYPE{booty.kind}, booty.itemId);
        // An unknown item takes no slot, so the next known one moves up.
        if (!row) continue;
        // Reached only if a sixth known item turns up; exactly five end the loop without a word
        // about more. The call gets the length of the whole list and the number shown, such as 8
        // and 5.
        if (filled == holders.size()) {
            tellOfHiddenRewards(booties.size(), size_t(filled), icons[0].get());
            break;
        }
        names[filled]->setString(row->name);
        counts[filled]->setString("%d", booty.count);
        initItemIconWithID(*icons[filled], row->id);
        // A treasure's skill belongs to the single piece and not to its kind, so it is looked up
        // in the bag by UUID.
        if (row->type == ItemType::Treasure)
            addTreasureSkillIconWithUUID(*icons[filled], Role::self()->bag.getByUUID(booty.uuid));
        ++filled;
    }
    // Also hides the slots that an earlier filling may have left visible.
    for (int i = 0; i < holders.size(); ++i) holders[i]->setVisible(i < filled);
    return filled;
}

// Around the middle.
void FastSkipFightResultLayer::placeSlots(int count, float step) {
    // The row is centred by counting from its middle: with a width of 640, a step of 140 and three
    // slots, they stand at 180, 320 and 460; two stand at 250 and 390. A count of 0 moves nothing.
    for (int i = 0; i < count; ++i)
        holders[i]->setPositionX(getContentSize().width / 2 + step * (float(i) - float(count - 1) / 2));
}

// ---- What each tap does. One beside the buttons closes it.

void FastSkipFightResultLayer::grow(Growth way) {
    // This screen goes first, so that the one opened next doesn't come up beneath it. `way` is a
    // copy and outlives the dismissal.
    dismiss();
    openScreenOf(way);
}
