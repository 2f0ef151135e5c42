// The panels that list gifts in tiers for what the player has recharged.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"
#include "protocol/event.h"

// ================================================================ The rebate of a whole run, and that of each day

using OnceClaimed = STRUCT_NS_ACTIVITY_CHONGZHIHUIKUI_RESPONSE;
using DailyClaimed = STRUCT_NS_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_RESPONSE;

// Builds the tiers anew at each call from what the role keeps, so a list drawn after markTaken
// shows the gift as taken.
static std::vector<RewardTier> rebateTiers(bool daily) {
    const Rebate& rebate = daily ? role<RoleRechargeEvents>().dailyRebate : role<RoleRechargeEvents>().rebate;
    const int event =
        Role::self()->activities.getOpenActivityIdByType(daily ? EventType::DailyRebate : EventType::RechargeRebate);
    std::vector<RewardTier> tiers;
    // The steps are kept by event id. If there are none for the event that is open, the list is
    // empty.
    if (const auto* table = findIn(rebate.tiers, event))
        for (const chongZhiHuiKui& step : table->steps)
            tiers.push_back({daily ? TierKind::DailyRebate : TierKind::Rebate, step.stepId, step.amount, step.rewards,
                             rebate.taken.contains(step.stepId)});
    return tiers;
}

// One panel for both rebates: the entry it is opened with sets daily_, and that picks the data for
// every later redraw.
class Activity_CZHK : public Screen<Activity_CZHK>, public HubPanel {
public:
    static void describe(Spec& s) { s.reply(&Self::claimed<OnceClaimed>).reply(&Self::claimed<DailyClaimed>); }

private:
    void open(ActivityChooseCCB_Type entry) override {
        // Has to be set before redraw(), which reads it. The list must be filled before it can be
        // moved to the first open tier.
        daily_ = entry == HubEntry::DailyRebate;
        redraw();
        showFirstOpen(*list, rebateTiers(daily_));
    }
    void redraw() override { fillTiers(*list, rebateTiers(daily_)); }

    template<class Reply> void claimed(const Reply& r) {
        if (!passed(r.result, {{1, "ACTIVITY_CHONGZHIHUIKUI_MONEY_NOT_ENOUGH"},
                               {2, "ACTIVITY_CHONGZHIHUIKUI_TAKED"},
                               {3, "ACTIVITY_CLOSED"},
                               otherwise(nullptr)}))
            return;
        // The reply's own type picks the rebate, not daily_, because a step's id means something
        // only within the rebate it was claimed from.
        for (const RewardTier& tier : rebateTiers(std::is_same_v<Reply, DailyClaimed>))
            if (tier.id == r.stepId) mainScene().enterGiftBagPrompt(tier.rewards);
        redraw();
    }

    bool daily_ = false;
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_CZHK)

template<class Reply, Rebate RoleRechargeEvents::* rebate> static void markTaken(const Reply& r) {
    // rebateTiers looks these ids up to mark a step as taken. A refused claim leaves them as they
    // were.
    if (r.result == 0) (role<RoleRechargeEvents>().*rebate).taken.insert(r.stepId);
}

// ================================================================ Days with a recharge

// What can be taken stands first, and what is taken last.
static std::vector<RewardTier> rechargeDayTiers() {
    constexpr int taken = 3;
    const Role& player = *Role::self();
    // A copy made by auto, so sorting it leaves the role's own order alone.
    auto rows = player.getRechargeDaysTableDataByType(role<RoleEvents>().activityBlock.rechargeDays.type);
    // Sorts by state and then by days. States 1, 3 and 1 for 7, 1 and 3 days give the order 3, 7,
    // 1, as state 3 means taken.
    std::ranges::stable_sort(
        rows, {}, [&](const auto* row) { return std::pair(player.getRechargeDaysRewardIsGetByID(row->days), row->days); });
    std::vector<RewardTier> tiers;
    for (const auto* row : rows)
        tiers.push_back({TierKind::RechargeDays, row->days, row->days, drops(row->drop),
                         player.getRechargeDaysRewardIsGetByID(row->days) == taken});
    return tiers;
}

class Activity_TotalRMBDays : public Screen<Activity_TotalRMBDays>, public HubPanel {
public:
    // The list is also refilled whenever a record of the events changes, not just after a claim of
    // its own.
    static void describe(Spec& s) { s.reply(&Self::claimed).hear(activityRecordChanged, &Self::setData); }

private:
    void open(ActivityChooseCCB_Type) override { setData(); }
    void setData() { fillTiers(*list, rechargeDayTiers()); }

    // A refusal has no rewards, and no reason.
    void claimed(const STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT_RTN& r) {
        if (r.rewards.empty()) orClosed(Role::self()->activities.checkActivityOpenByType(EventType::RechargeDays));
        mainScene().enterGiftBagPrompt(r.rewards);
        setData();
    }

    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_TotalRMBDays)

// ================================================================ The rebate of the server's opening

class Activity_chongzhi_chengzhangCCB : public Screen<Activity_chongzhi_chengzhangCCB>, public HubPanel {
public:
    static void describe(Spec& s) {
        // The layout's name differs from the class's, so it has to be given.
        s.file("Activity_kaifufanli").click("rechargeBtnClick", &Self::rechargeBtnClick, "rechargeBtn");
    }

private:
    static std::vector<RewardTier> tiers() {
        const std::vector<bool>& taken = role<RoleEvents>().activityBlock.rechargePlanTaken;
        std::vector<RewardTier> all;
        // The index in openingRebate is also the tier's id and its place in the taken flags, so
        // reordering that table would shift what counts as taken. The flags may be fewer than the
        // tiers; those without one count as not taken.
        for (size_t i = 0; i < std::size(openingRebate); ++i)
            all.push_back({TierKind::OpeningRebate, int(i), openingRebate[i].recharge, drops(openingRebate[i].drop),
                           i < taken.size() && taken[i]});
        return all;
    }
    void open(ActivityChooseCCB_Type) override {
        redraw();
        showFirstOpen(*list, tiers());
    }
    void redraw() override {
        fillTiers(*list, tiers());
        const auto& run = role<RoleRechargeEvents>().rechargeGrowthInfo;
        // Widened before the addition: a begin of 2,000,000,000 and a length of 200,000,000 would
        // pass 2,147,483,647, the top of a 32-bit int.
        time->setString(
            periodText("ACTIVITY_CHONGJI_OPEN_TIME", run.beginTime, int64_t(run.beginTime) + run.lengthSeconds, UpTo::Day));
    }

    void rechargeBtnClick() { mainScene().enterMallRecharge(true); }

    BIND(NewScrollViewV2, list)
    BIND(Label, time)
};
SCREEN(Activity_chongzhi_chengzhangCCB)

static void openingRunCame(const STRUCT_NCS_ACTIVITY_GET_CHONGZHICHENGZHANG_INFO_RESULT& r) {
    // Keeps the whole reply, from which the panel's redraw takes the begin and length of the run.
    role<RoleRechargeEvents>().rechargeGrowthInfo = r;
}
// Tells listeners that records have changed and passes no data along, so they read it from the
// role. Activity_TotalRMBDays hears this too and refills its list.
static void showOpeningRun(const STRUCT_NCS_ACTIVITY_GET_CHONGZHICHENGZHANG_INFO_RESULT&) { broadcast(activityRecordChanged); }
static void showOpeningGift(const STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_RESPONSE& r) {
    if (r.success) mainScene().enterGiftBagPrompt(r.rewards);
}

// Both rebates make the same panel, which learns from the entry passed to open() which one it is.
static const HubPanels panels{{HubEntry::RechargeRebate, newPanel<Activity_CZHK>},
                              {HubEntry::DailyRebate, newPanel<Activity_CZHK>},
                              {HubEntry::RechargeDays, newPanel<Activity_TotalRMBDays>},
                              {HubEntry::RechargeGrowthPlan, newPanel<Activity_chongzhi_chengzhangCCB>}};
// Each reply type is tied to the member it marks. Swapping the two would mark steps of the wrong
// rebate as taken.
static const ModelRows stored{markTaken<OnceClaimed, &RoleRechargeEvents::rebate>,
                              markTaken<DailyClaimed, &RoleRechargeEvents::dailyRebate>, openingRunCame};
static const SceneRows shown{showOpeningRun, showOpeningGift};
