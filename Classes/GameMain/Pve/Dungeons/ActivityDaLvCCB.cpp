/*
 * Shows one difficulty of a daily dungeon and starts a battle or a sweep at its gate. setData
 * draws it: it keeps the dungeon and the chosen fight, then fills in the lock, the stars and the
 * drops from them, and picking another difficulty runs it again with the same dungeon. Both fight
 * buttons go through mayFight first and then use the gate that was last drawn. The fight is
 * copied, but the dungeon is kept as a pointer to the caller's object, which has to live as long
 * as the screen uses it.
 */
#include "Classes/GameMain/Pve/Dungeons/ActivityDaLvCCB.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/reward.h"

SCREEN(ActivityDaLvCCB)

void ActivityDaLvCCB::describe(Spec& s) {
    // The number in hardLv%dClick, 1 to 6, reaches setLevelShow as the difficulty.
    s.click("HardLevelChangeBtnClick", &Self::HardLevelChangeBtnClick)
        .clickEach("hardLv%dClick", 1, 6, &Self::setLevelShow)
        .click("TakeButtonClick", &Self::TakeButtonClick, "TakeButton")
        .click("WipeButtonClick", &Self::WipeButtonClick, "WipeButton")
        .click("goToBuyClick", &Self::goToBuyClick)
        .click("dropClick", &Self::tellAboutDrop, "miDrop")
        .hear(eventChanged, &Self::showDoubling);
}

void ActivityDaLvCCB::loaded() { offerLevels(false); }

void ActivityDaLvCCB::offerLevels(bool on) {
    HardLvPickNode->setVisible(on);
    details->setVisible(!on);
}

void copyName(const BoundList<Label>& names, int difficulty, Label& to) {
    // Difficulties count from 1 and the list from 0, so 3 reads names[2]; a difficulty of 0 would
    // index before the list.
    const auto& name = names[difficulty - 1];
    to.setString(name->getString());
    to.setColor(name->getColor());
}

// ---- How it draws itself

void ActivityDaLvCCB::setData(const Dungeon& dungeon, const DaQianddaoFight& entry) {
    dungeon_ = &dungeon;
    entry_ = entry;
    offerLevels(false);
    bgNode_1357->setVisible(dungeon.type == EventType::ExpDungeon);
    bgNode_2467->setVisible(dungeon.type == EventType::CoinDungeon);
    bgNode_67->setVisible(dungeon.type == EventType::DiamondDungeon);
    showDoubling();
    copyName(lblHardLv, entry.difficulty, *EntrustHardLv);
    menuList->defaultSelect(entry.difficulty - 1, false);
    showState();
    card_.show(hasMonthCard(), goldCardFigure);
    setDropInfo();
}

void ActivityDaLvCCB::showDoubling() {
    // Needs neither dungeon_ nor entry_, so eventChanged may call it before setData has run.
    mark_double->setVisible(Role::self()->activities.checkActivityOpenByType(EventType::DoubleThieves));
}

void ActivityDaLvCCB::showState() {
    // tooYoung only picks the reason shown: at a fight for level 30 a player of level 20 reads of
    // the level, one of level 30 who is still shut out reads of the stars. A closed difficulty
    // shows 0 stars.
    const bool open = isDifficultyOpen(*dungeon_, entry_), tooYoung = Role::self()->GetRoleValue(RV_LEVEL) < entry_.level;
    const int stars = open ? valueIn(role<RoleDailyDungeon>().dailyEventLevels, entry_.gate) : 0;
    kaiqidengji->setVisible(!open);
    kaiqidengji->setString(textOf(tooYoung ? "PVP_BUTTON_OPEN_BY_LEVEL" : "PVP_BUTTON_OPEN_BY_THREESTAR", entry_.level));
    saodangKaiqi->setVisible(open);
    TakeButton->setEnabled(open);
    WipeButton->setEnabled(open);
    for (int i = 0; i < xingxing.size(); ++i) xingxing[i]->setVisible(i < stars);
}

static std::vector<RewardItem> dropsAt(int campaign) {
    const CampaignLevel* gate = gateOf(campaign, 0, false);
    if (!gate) return {};
    // firstDrop counts only while the gate's recorded value is 0; after that, or where firstDrop
    // isn't above 0, dropId is shown.
    const bool first = gate->firstDrop > 0 && valueIn(role<RoleDailyDungeon>().dailyEventLevels, campaign) == 0;
    // Called from a free function because inside the class the name drops means the bound node.
    std::vector<RewardItem> shown = drops(first ? gate->firstDrop : gate->dropId);
    std::erase_if(shown, [](const RewardItem& drop) {
        return drop.kind != DropKind::Experience && drop.kind != DropKind::Silver && drop.kind != DropKind::Item &&
               drop.kind != DropKind::Ingots;
    });
    return shown;
}

// What a month card adds takes a cell of its own.
void ActivityDaLvCCB::setDropInfo() {
    struct Cell {
        const ItemTableData* item;
        int count;
        bool ofCard;
    };
    std::vector<Cell> cells;
    for (const RewardItem& drop : dropsAt(entry_.gate)) {
        const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{drop.kind}, drop.id);
        if (!item) continue;
        cells.push_back({item, drop.count, false});
        // The card's share is a fifth, rounded down: a drop of 12 gets a second cell with 2, while
        // 4 would give 0 and gets none.
        if (hasMonthCard() && drop.count >= 5) cells.push_back({item, drop.count / 5, true});
    }
    // Filled in step with the cells, so that shownItems_[i] is the item in miDrop[i];
    // tellAboutDrop relies on it.
    shownItems_.clear();
    for (int i = 0; i < dropCells; ++i) {
        const bool used = size_t(i) < cells.size();
        nodeDrop[i]->setVisible(used);
        miDrop[i]->setVisible(used);
        // The loop goes on past the last drop, since the cells behind it may still show those of
        // the difficulty before.
        if (!used) continue;
        const auto& [item, count, ofCard] = cells[size_t(i)];
        shownItems_.push_back(item->id);
        initItemIconWithID(*spDropIcon[i], item->id);
        lblDropName[i]->setString(item->name);
        lblDropNum[i]->setString("%d", count);
        Mark_monthCard[i]->setVisible(ofCard);
    }
    centreDrops(int(cells.size()));
}

// Up to three are a single row, which stands in the middle of both, and fewer are larger.
void ActivityDaLvCCB::centreDrops(int count) {
    // middle gives the centre of the area from one cell to another. Say cells are 100 by 100, the
    // upper row at y 100 and the lower at 0: both rows have their centre at (150, 100), a pair at
    // (100, 150), which scaled by 1.4 is (140, 210). The node moves by the difference, (10, -110).
    // With no drops, max keeps the index at 0.
    constexpr int perRow = 3;
    const float scale = count < perRow ? 1.4f : 1;
    const auto middle = [&](int from, int to) {
        const Size cell = nodeDrop[0]->getContentSize();
        return (nodeDrop[from]->getPosition() + nodeDrop[to]->getPosition() + Point{cell.width, cell.height}) * 0.5f;
    };
    drops->setScale(scale);
    drops->setPosition(count > perRow ? Point{} : middle(0, dropCells - 1) - middle(0, std::max(count, 1) - 1) * scale);
}

// ---- What each tap does

void ActivityDaLvCCB::setLevelShow(int difficulty) {
    // No dungeon is known before setData. The list closes even if no fight has the tapped
    // difficulty, and the old one then stays.
    if (!dungeon_) return;
    offerLevels(false);
    for (const DaQianddaoFight& each : difficultiesOf(*dungeon_))
        if (each.difficulty == difficulty) return setData(*dungeon_, each);
}

void ActivityDaLvCCB::tellAboutDrop(MenuItem* tapped) {
    for (size_t i = 0; i < shownItems_.size(); ++i)
        if (miDrop[int(i)].get() == tapped) mainScene().enterItemInfoSecondPop(shownItems_[i]);
}

// The gate, the bag and the stamina are checked before the challenges. With 0 left it hands over
// to buyChallenge and still returns false, so the tap itself starts no fight.
bool ActivityDaLvCCB::mayFight() {
    const CampaignLevel* gate = gateOf(entry_.gate, 0, false);
    if (!dungeon_ || !bagRoom(1) || !gate || !hasStamina(gate->stamina)) return false;
    const int left = dungeonChallengesLeft(dungeon_->type);
    if (left < 0) toast("ACTIVITY_DA_LEFT_NULL");
    if (left == 0) buyChallenge(dungeon_->type);
    return left > 0;
}

void ActivityDaLvCCB::TakeButtonClick() {
    if (!mayFight()) return;
    // Set before the battle starts, because startBattleAt isn't given the dungeon's type; the
    // sweep passes it as an argument.
    role<RoleDailyDungeon>().currentDungeon = dungeon_->type;
    startBattleAt(entry_.gate, 0, false);
}

void ActivityDaLvCCB::WipeButtonClick() {
    if (!mayFight()) return;
    // Sweeping needs all three stars on record, so a gate won with 2 can only be fought.
    if (valueIn(role<RoleDailyDungeon>().dailyEventLevels, entry_.gate) < 3) return toast("PVE_QUICK_FIGHT_NEED_3_STAR");
    mainScene().runPveQuickFight(entry_.gate, 0, 1, false, dungeon_->type);
}

void ActivityDaLvCCB::goToBuyClick() {
    if (functionOpen(Building::Mall)) openMall(MallTab::Cards);
}
