// Gifts for levels, and beside each a second one for holders of the month card. And gifts for the ingots that were spent.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

namespace {
// The order of the values is the order on the screen, since levelsInOrder sorts by them: open
// levels first, then those out of reach, and the finished ones last.
enum State : int { Open, TooLow, Taken };
}    // namespace

static ROLE_ACTIVITY_INFO& record() { return role<RoleEvents>().activityBlock; }
static bool has(const std::vector<int>& levels, int level) { return std::ranges::count(levels, level); }
static int64_t ownLevel() { return Role::self()->GetRoleValue(RV_LEVEL); }

static State stateOf(const ActivityLimitLevelTableData& row) {
    if (ownLevel() < row.level) return TooLow;
    // Finished means that both gifts are taken. A level with only the common one taken stays open,
    // even without a month card, so that its button can still offer the card.
    return has(record().levelRushTaken, row.level) && has(record().levelRushCardTaken, row.level) ? Taken : Open;
}

// ================================================================ One level

class Activity_monthExclusive_CCB : public Screen<Activity_monthExclusive_CCB> {
public:
    static void describe(Spec& s) {
        s.click("lingquBtnClick", &Self::lingquBtnClick, "lingquBtn").clickEach("icon%dhandler", 1, 3, &Self::iconClick);
    }
    void setData(const ActivityLimitLevelTableData*);

private:
    void showGift(int slot, const std::vector<RewardItem>&, size_t which);
    void iconClick(int number) {
        // A slot without a gift holds 0, and a tap on it does nothing.
        if (items_[number - 1]) mainScene().enterItemInfo(items_[number - 1], 1, 1);
    }
    void lingquBtnClick();

    int id_ = 0, items_[3] = {};
    bool commonTaken_ = false;
    BoundList<Node> slots{*this, "Node%d", 1, 3}, marks{*this, "item%d_node", 1, 3};
    BoundList<Sprite> icons{*this, "bg%d", 1, 3};
    BoundList<Label> counts{*this, "num%d", 1, 3};
    BIND(Label, needMoreRMBLabel, progress)
    BIND(MenuItem, lingquBtn)
    BIND(Node, lingquLabel, yilingquLabel)
};
SCREEN(Activity_monthExclusive_CCB)

void Activity_monthExclusive_CCB::setData(const ActivityLimitLevelTableData* row) {
    id_ = row->id;
    const State state = stateOf(*row);
    needMoreRMBLabel->setString(state == TooLow ? textOf("ACTIVITY_LIMITLEVEL", row->level)
                                                : textOf("ACTIVITY_RECHARGE_CAN_GET"));
    // The first number never passes the second: for level 50, a role at 41 reads 41/50 and one at
    // 62 reads 50/50.
    progress->setString("%d/%d", state == TooLow ? ownLevel() : row->level, row->level);
    const std::vector<RewardItem> common = drops(row->drop, 2), withCard = drops(row->cardDrop, 1);
    // The first two slots show the first two common gifts, the third the first gift for holders of
    // the card.
    showGift(0, common, 0);
    showGift(1, common, 1);
    showGift(2, withCard, 0);

    commonTaken_ = has(record().levelRushTaken, row->level);
    marks[0]->setVisible(commonTaken_);
    marks[1]->setVisible(commonTaken_);
    marks[2]->setVisible(state == Taken);
    yilingquLabel->setVisible(state == Taken);
    lingquBtn->setVisible(state != Taken);
    lingquLabel->setVisible(state != Taken);
    // A level out of reach keeps its button on view, but disabled.
    lingquBtn->setEnabled(state == Open);
}

void Activity_monthExclusive_CCB::showGift(int slot, const std::vector<RewardItem>& gifts, size_t which) {
    // A gift that the list lacks becomes 0, which hides the slot and returns before gifts[which]
    // is read for the count.
    const int item = items_[slot] = which < gifts.size() ? itemShownFor(gifts[which]) : 0;
    slots[slot]->setVisible(item != 0);
    if (!item) return;
    initItemIconWithID(*icons[slot], item);
    counts[slot]->setString("%d", gifts[which].count);
}

void Activity_monthExclusive_CCB::lingquBtnClick() {
    constexpr CommTipType offersCard{1};
    // The card is offered only when nothing but its gift is left and the role has none. Otherwise
    // the same request serves for both gifts, with the id of the row and not its level.
    if (commonTaken_ && !hasMonthCard()) mainScene().enterCommonConsumeTip_new(offersCard, 1, 0);
    else request(STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT{id_}, {.wait = true, .once = true});
}

// ================================================================ All of them

class Activity_chongjiqiangbiCCB : public Screen<Activity_chongjiqiangbiCCB>, public HubPanel {
public:
    static void describe(Spec& s) { s.reply(&Self::taken); }

private:
    void open(ActivityChooseCCB_Type) override;
    void redraw() override;
    void taken(const STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT_RTN&);

    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_chongjiqiangbiCCB)

static bool canTakeNow(const ActivityLimitLevelTableData* row) {
    // Stricter than the Open state: a level whose common gift is taken counts only if the role
    // holds the card and its gift still waits.
    return ownLevel() >= row->level &&
           (!has(record().levelRushTaken, row->level) || (hasMonthCard() && !has(record().levelRushCardTaken, row->level)));
}

static std::vector<const ActivityLimitLevelTableData*> levels() {
    const int event = Role::self()->activities.getOpenActivityIdByType(EventType::LevelRush);
    std::vector<const ActivityLimitLevelTableData*> rows;
    // With no such event open the id is 0 and the list stays empty.
    for (const auto& [id, row] : ActivityLimitLevelTableData::dataMap)
        if (event && row->activity == event) rows.push_back(row);
    return rows;
}

static std::vector<const ActivityLimitLevelTableData*> levelsInOrder() {
    auto rows = levels();
    // The stable sort keeps the order of the table among levels of the same state.
    std::ranges::stable_sort(rows, {}, [](const auto* row) { return stateOf(*row); });
    return rows;
}

void Activity_chongjiqiangbiCCB::redraw() {
    fillList<Activity_monthExclusive_CCB>(*list, levelsInOrder(), &Activity_monthExclusive_CCB::setData);
}

// The lowest level whose gifts wait stands at the top.
void Activity_chongjiqiangbiCCB::open(ActivityChooseCCB_Type) {
    constexpr int cell = 136, view = 548;
    redraw();
    // The first level to take is sought in table order and then found in the sorted list. It need
    // not be at the top there, because open levels that lack only the card can stand before it.
    const auto rows = levels(), inOrder = levelsInOrder();
    const auto first = std::ranges::find_if(rows, canTakeNow);
    const int place = first == rows.end() ? 0 : int(std::ranges::find(inOrder, *first) - inOrder.begin());
    // The offset counts from the bottom: 0 shows the end of the list. With ten rows and place 3, 7
    // * 136 - 548 gives 404, so the offset is -404. When the rows from that place on fill less
    // than the view, the max holds it at 0. With nothing to take, place 0 shows the top.
    list->setContentOffsetNew({0, -float(std::max((int(rows.size()) - place) * cell - view, 0))});
}

void Activity_chongjiqiangbiCCB::taken(const STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT_RTN& r) {
    // A reply without rewards records nothing and only draws the list again.
    if (!r.rewards.empty()) {
        mainScene().enterGiftBagPrompt(r.rewards);
        // A level can be claimed twice, first for the common gift and later for the one of the
        // card, so each list is tested to keep it free of duplicates.
        if (!has(record().levelRushTaken, r.level)) record().levelRushTaken.push_back(r.level);
        // For a holder of the card one claim covers both gifts, so both are recorded by the same
        // reply.
        if (hasMonthCard() && !has(record().levelRushCardTaken, r.level)) record().levelRushCardTaken.push_back(r.level);
    }
    redraw();
}

// ================================================================ Spending

class Activity_TotalCost : public Screen<Activity_TotalCost>, public HubPanel {
public:
    static void describe(Spec& s) { s.reply(&Self::taken); }

private:
    void open(ActivityChooseCCB_Type) override { setData(); }
    void redraw() override { setData(); }
    void setData();
    void taken(const STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD_RTN&);

    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_TotalCost)

void Activity_TotalCost::setData() {
    std::vector<RewardTier> tiers;
    // The tiers are copied into a list of their own, so the sorting below leaves the role's data
    // as it came.
    for (const totalCostList& tier : role<RoleRechargeEvents>().totalCost.levels)
        tiers.push_back({TierKind::TotalCost, tier.cost, tier.cost, tier.rewards, has(record().totalCostTaken, tier.cost)});
    // Sorted first by what isTotalCostByLevel gives, lower values before higher, and then by the
    // sum needed: of two tiers alike in the first, 500 stands before 1000.
    std::ranges::sort(tiers, {},
                      [](const RewardTier& tier) { return std::pair(Role::self()->isTotalCostByLevel(tier.need), tier.need); });
    fillTiers(*list, tiers);
}

void Activity_TotalCost::taken(const STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD_RTN& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
    // Drawn again after a failure too; only the prompt depends on the result.
    setData();
}

static const HubPanels panels{{HubEntry::LevelRush, newPanel<Activity_chongjiqiangbiCCB>},
                              {HubEntry::TotalSpending, newPanel<Activity_TotalCost>}};

static void tiersCame(const STRUCT_NCS_ROLE_TOTAL_COST_SEND_DATA_RTN& r) {
    // The new tiers replace the old ones as a whole, and are stored before the tips are set anew.
    role<RoleRechargeEvents>().totalCost = r;
    Role::self()->setTotalCostTips();
}
static const ModelRows stored{tiersCame};
