/*
 * Draws the rows of reward lists for eight kinds of event and sends the claim when a row's button
 * is pressed. What differs between the kinds stands in one table, read through rulesOf: how
 * progress is counted, how the need is worded and what a claim sends. setData keeps the kind and
 * the id, draws by these rules, and the clicks look the same rules up again. Progress is read from
 * the role's data while drawing, so a row must be filled anew to show a change. fillTiers builds
 * the list, and showFirstOpen, called after it, brings up the first tier not yet taken.
 */
#include "Classes/GameMain/Activity/RewardTier.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/event.h"
#include "protocol/offer.h"

SCREEN(Activity_chongzhi_chengzhangItemCCB)

// ---- The kinds

namespace {

// The number in the text of a tier that isn't reached; or of every one its need.
enum class Says : uint8_t { Need, Rest, Always };
enum class Counts : bool { ToNeed, On };    // whether the progress stops at the tier

// Progress and claim are plain function pointers, so the table can be constexpr and a new kind
// needs a row there, not a class.
struct TierRules {
    int64_t (*reached)();
    const char* key;
    Says says;
    Counts counts;
    void (*claim)(MessageHandlerInterface&, int id);
    int heroPage;    // the mode in which the handbook shows a hero among the rewards, and leads back; 0: it doesn't
};

}    // namespace

static int64_t recharged() { return Role::self()->GetRoleValue(RV_RECHARGED); }
// The member pointer is a template argument, so each rebate gets its own function without
// parameters, as the table requires. Only what came after the start counts: a total of 900 with a
// start of 600 gives 300.
template<Rebate RoleRechargeEvents::* rebate> static int64_t rechargedFor() {
    return recharged() - (role<RoleRechargeEvents>().*rebate).startTotal;
}
static int64_t spent() { return role<RoleEvents>().activityBlock.totalCost; }
static int64_t rechargeDays() { return role<RoleEvents>().activityBlock.rechargeDays.days; }
static int64_t level() { return Role::self()->GetRoleValue(RV_LEVEL); }
static int64_t shares() { return role<RoleEvents>().activityBlock.shareCount; }
static int64_t loginDays() { return role<RoleLoginEvents>().loginDays.days; }

// Serves each request that is built from a single id; the kinds that need a check first wrap it in
// a function of their own.
template<class Request> static void claim(MessageHandlerInterface& row, int id) {
    row.request(Request{id}, {.wait = true, .once = true});
}
// The event may have closed while the list was on show, so it is checked again at the click, and
// nothing is sent once it is over.
static void claimOpeningRebate(MessageHandlerInterface& row, int tier) {
    if (orClosed(isNoticedOpen(EventType::RechargeGrowthPlan)))
        claim<STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_REQUEST>(row, tier);
}
// For this kind the id of a tier is itself a number of days, which is why it can be compared with
// the days reached.
static void claimDays(MessageHandlerInterface& row, int days) {
    if (rechargeDays() < days) toast("ACTIVITY_TOTAL_RMB_DAYS_NOT");
    else claim<STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT>(row, days);
}

static const TierRules& rulesOf(TierKind kind) {
    using enum Says;
    using enum Counts;
    // The rows are found by the value of TierKind without a range check, so their order must be
    // that of the enum, and a new kind needs its row at the same place.
    static constexpr TierRules kinds[] = {
        {recharged, "ACTIVITY_KAIFUFANLI_NEED_RMB", Rest, ToNeed, claimOpeningRebate, 0},
        {rechargedFor<&RoleRechargeEvents::rebate>, "ACTIVITY_KAIFUFANLI_NEED_RMB", Rest, ToNeed,
         claim<STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST>, 6},
        {spent, "ACTIVITY_COST_NEED_RMB", Rest, ToNeed, claim<STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD>, 0},
        {rechargeDays, "ACTIVITY_COST_NEED_DAY", Need, ToNeed, claimDays, 7},
        {level, "ACTIVITY_LIMITLEVEL", Need, On, claim<STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT>, 0},
        {loginDays, "LOGIN_TOTAL_CAN_GET", Need, On, claim<STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT>, 0},
        {rechargedFor<&RoleRechargeEvents::dailyRebate>, "ACTIVITY_KAIFUFANLI_NEED_RMB", Rest, ToNeed,
         claim<STRUCT_NC_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_REQUEST>, 13},
        {shares, "ACTIVITY_SHARE_COUNT", Always, ToNeed, claim<STRUCT_NCS_GET_SHARE_REWARD>, 0},
    };
    return kinds[size_t(kind)];
}

// ---- The row

void Activity_chongzhi_chengzhangItemCCB::describe(Spec& s) {
    s.file("Activity_kaifufanli_CCB")
        .click("lingquBtnClick", &Self::lingquBtnClick, "lingquBtn")
        .clickEach("icon%dhandler", 1, slots, &Self::iconClick);
}

void Activity_chongzhi_chengzhangItemCCB::setData(const RewardTier& tier) {
    kind_ = tier.kind;
    id_ = tier.id;
    const TierRules& rules = rulesOf(kind_);
    // The rest is zero or negative once the tier is reached; the text, the progress and the button
    // all go by its sign.
    const int64_t reached = rules.reached(), rest = tier.need - reached;
    // With a need of 100 and 40 reached, Rest names 60 and Need names 100. At 100 both change to
    // the text that the reward can be fetched, while Always goes on naming 100.
    needMoreRMBLabel->setString(rest > 0 || rules.says == Says::Always
                                    ? textOf(rules.key, rules.says == Says::Rest ? rest : tier.need)
                                    : textOf("ACTIVITY_RECHARGE_CAN_GET"));
    // With 150 reached of 100, ToNeed shows 100/100 and On shows 150/100. Below the need both show
    // the true figure.
    progress->setString("%d/%d", rest > 0 || rules.counts == Counts::On ? reached : tier.need, tier.need);
    lingquBtn->setVisible(!tier.taken);
    lingquBtn->setEnabled(!tier.taken && rest <= 0);
    lingquLabel->setVisible(!tier.taken);
    yilingquLabel->setVisible(tier.taken);
    showitems(tier.rewards);
}

void Activity_chongzhi_chengzhangItemCCB::showitems(const std::vector<RewardItem>& rewards) {
    tellOfHiddenRewards(rewards.size(), slots, icon[0].get());
    for (int i = 0; i < slots; ++i) {
        // Each slot is written, with 0 where no reward or no item belongs, so a row that is filled
        // again can't open an item of its former tier.
        const int item = items_[i] = i < std::ssize(rewards) ? itemShownFor(rewards[size_t(i)]) : 0;
        for (Node* part : std::initializer_list<Node*>{&*bg[i], &*icon[i], &*num[i]}) part->setVisible(item != 0);
        if (item == 0) continue;
        dressButtonAsItem(*icon[i], item);
        num[i]->setString("%d", rewards[size_t(i)].count);
    }
}

// The rules are looked up by the stored kind, so the click needs nothing from the tier that
// setData was given.
void Activity_chongzhi_chengzhangItemCCB::lingquBtnClick() { rulesOf(kind_).claim(*this, id_); }

void Activity_chongzhi_chengzhangItemCCB::iconClick(int slot) {
    // The slots count from 1 as in the names of the handlers, the array from 0. A hero opens in
    // the handbook only for kinds that have a page for it; for the others it is shown as an item,
    // and an empty slot does nothing.
    const int item = items_[slot - 1], heroPage = rulesOf(kind_).heroPage;
    if (heroPage && HeroTableData::getById(item)) mainScene().enterFarmousHeroDetail(item, heroPage);
    else if (item != 0) mainScene().enterItemInfo(item, 1, 1);
}

// ---- A list of them

void fillTiers(NewScrollViewV2& list, const std::vector<RewardTier>& tiers) {
    using Cell = Activity_chongzhi_chengzhangItemCCB;
    fillList<Cell>(list, tiers, &Cell::setData);
}

void showFirstOpen(NewScrollViewV2& list, const std::vector<RewardTier>& tiers) {
    const auto open = std::ranges::find(tiers, false, &RewardTier::taken);
    // The rows are taken to stand in the order of the tiers, so the list must already be filled
    // from the same vector. For example, if the first two are taken, the child at index 2 is
    // shown. When all are taken the list stays where it is.
    if (open != tiers.end()) list.showItem(*list.getNodeContainer()->getChildren()[size_t(open - tiers.begin())]);
}

// The result 0 stands for no item, and the callers rely on it to hide a slot or to ignore a click.
int itemShownFor(const RewardItem& reward) {
    const ItemTableData* item = itemOf(reward);
    return item ? item->id : 0;
}
