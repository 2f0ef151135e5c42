/*
 * Turns the booty of sweeps into rows of a list. For a single fight, a show method picks a heading
 * and hands the booty to showBooties(), which sends experience and silver to labels of their own
 * and other prizes to BootySlots; PveGateQuickFightInfoCCB2 uses slots alone. BootySlots keeps
 * count in used_, so clear() has to come before each new filling. A caller can then add the row
 * with appendSweepRow() and start its entry with playeAnimation().
 */
#include "Classes/GameMain/kit/Results/SweepRows.h"

#include "Classes/Core/role/Has.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "stage/Timeline.h"

SCREEN(PveGateQuickFightInfoCCB)
SCREEN(PveGateQuickFightInfoCCB2)
SCREEN(PveGateEndCCB)

void appendSweepRow(NewScrollViewV2& list, Node* row) {
    list.addItem(row);
    list.alignItemsVertically(0);
    // Offset 0 shows the lower end of the content, where the new row is; a list that still fits is
    // left alone.
    if (list.getContentSize().height > list.getViewSize().height) list.setContentOffset({0, 0});
}

static void enter(Node& row, SweepRowEntry entry) {
    constexpr const char* timelines[] = {"Default Timeline", "effect", "pvptower"};
    // The enum is the index, so both must keep the same order.
    if (auto* player = stage::timelineOf(&row)) player->run(timelines[size_t(entry)]);
}

static int itemOf(const FightBooties& booty) {
    const ItemTableData* row = RoleAssist::getItemDataByDropType(DROP_TYPE{booty.kind}, booty.itemId);
    return row ? row->id : 0;
}

// ---- Slots

BootySlots::BootySlots(ScreenCore& s)
    : holder_(s, "nodeItem", size), icon_(s, "item%d", 1, size), name_(s, "item%dName", 1, size),
      count_(s, "item%dNameNum", 1, size) {}

void BootySlots::clear() {
    used_ = 0;
    for (const auto& holder : holder_) holder->setVisible(false);
}

Label* BootySlots::add(int itemId, const std::string& count) {
    const ItemTableData* row = ItemTableData::getById(itemId);
    // Tested before the room is, so an unknown item neither takes a slot nor sets off the notice
    // below.
    if (!row) return nullptr;
    if (used_ == size) {
        tellOfHiddenRewards(size + 1, size, icon_[0].get());
        return nullptr;
    }
    const int slot = used_++;
    holder_[slot]->setVisible(true);
    initItemIconWithID(*icon_[slot], itemId);
    name_[slot]->setString(row->name);
    count_[slot]->setString(count);
    return &*name_[slot];
}

// ---- One fight

void PveGateQuickFightInfoCCB::showHeading(const Node& heading) {
    // Compared by address, so the heading passed must be one of these three, or all of them are
    // hidden.
    for (Node* one : std::initializer_list<Node*>{&*saodang, &*lueduo, &*Cityname}) one->setVisible(one == &heading);
}

void PveGateQuickFightInfoCCB::showBooties(const std::vector<FightBooties>& booties) {
    slots.clear();
    experienceNode->setVisible(std::ranges::count(booties, uint8_t(DropKind::Experience), &FightBooties::kind) > 0);
    // Kinds not named here are passed over. Silver goes to its label only while silverNode is
    // visible; otherwise 500 silver takes a slot as "x500", if its item is known.
    for (const FightBooties& booty : booties) {
        const DROP_TYPE kind{booty.kind};
        if (kind == DropKind::Experience) lblPlayerEXP->setString("%d", booty.count);
        else if (kind == DropKind::Silver && silverNode->isVisible()) lblGold->setString("%d", booty.count);
        else if (has(std::array{DropKind::Silver, DropKind::Item, DropKind::Ingots, DropKind::ContestCoins}, kind))
            slots.add(itemOf(booty), format("x%d", booty.count));
    }
}

void PveGateQuickFightInfoCCB::showFight(int number, const std::vector<FightBooties>& booties) {
    showHeading(*saodang);
    fightTime->setString("%d", number);
    showBooties(booties);
}

// There silver is a prize like any other.
void PveGateQuickFightInfoCCB::showDungeonFight(int number, const std::vector<FightBooties>& booties) {
    // Has to precede showFight(), since showBooties() reads this visibility to decide where silver
    // goes. No method here shows the node again, so the row stays a dungeon row.
    silverNode->setVisible(false);
    mark_monthCard->setVisible(hasMonthCard());
    showFight(number, booties);
}

void PveGateQuickFightInfoCCB::showFloor(int floor, const std::vector<FightBooties>& booties) {
    showHeading(*saodang);
    // No other method swaps these two back, so a row used for a floor keeps them.
    lblCi->setVisible(false);
    lblCeng->setVisible(true);
    fightTime->setString("%d", floor);
    showBooties(booties);
}

void PveGateQuickFightInfoCCB::showCity(const std::string& name, const std::vector<FightBooties>& booties) {
    showHeading(*Cityname);
    Cityname->setString(textOf("DUOBAOSAODANG_CityName", name));
    showBooties(booties);
}

void PveGateQuickFightInfoCCB::showPlunder(int number, const std::vector<FightBooties>& booties) {
    showHeading(*lueduo);
    time->setString("%d", number);
    Box->setString(textOf("SILVER_BOX"));
    showBooties(booties);
}

void PveGateQuickFightInfoCCB::playeAnimation(SweepRowEntry entry) { enter(*this, entry); }

// ---- The others

void PveGateQuickFightInfoCCB2::show(const std::vector<FightBooties>& booties) {
    slots.clear();
    // Here silver and experience take slots too, as far as their item is known; a sixth known item
    // is left out.
    for (const FightBooties& booty : booties)
        if (Label* name = slots.add(itemOf(booty), format("%d", booty.count)))
            name->setColor(getItemColorByItemId(itemOf(booty)));
}

void PveGateQuickFightInfoCCB2::playeAnimation(SweepRowEntry entry) { enter(*this, entry); }

void PveGateEndCCB::showPlunder(bool on) {
    lueduo->setVisible(on);
    saodang->setVisible(!on);
}
