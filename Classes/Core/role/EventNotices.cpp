// What changes with the notice that an event has opened or closed.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Machine.h"
#include "base/Sandbox.h"

// The hub stores the begin of the one that he has looked at.
static void showIceGift(const ActivityTableData& row, const ActivityCommonInfo::Notice& event) {
    // An event that is open but above the player's level is treated like a closed one: the begin
    // time becomes 0 and the entry is marked as off.
    const bool isHis = event.open && Role::self()->GetRoleValue(RV_LEVEL) >= row.level;
    role<RoleGameEvents>().iceGiftBeginTime = isHis ? event.beginTime : 0;
    // Switching off is done each time, switching on only for an event that began after the stored
    // one. With 1000 stored, a begin of 2000 marks the entry; once 2000 is stored, a repeated
    // notice leaves it alone.
    if (!isHis || storedMark(Role::getIceGiftKey, 0) < event.beginTime) markEntry(HubEntry::IceGift, isHis);
}

static void showLevelRush(bool open) {
    const bool isNew = isNewEntry(Role::getChongjiTimeKey), waits = canTakeLevelRushReward();
    // Closing always reaches the entry and passes false twice. While the event is open, one that
    // is neither new nor has a reward waiting is left as it is.
    if (!open || isNew || waits) markEntry(HubEntry::LevelRush, open, open && waits);
}

// Runs for opening and closing alike: first the open flag, then the hub, then what is special to
// the type. A type that is in neither list and has no case changes nothing.
static void changeWithEvent(const ActivityTableData& row, const ActivityCommonInfo::Notice& event) {
    Role& player = *Role::self();
    const bool open = event.open;

    using namespace EventType;
    // Only these types have their entry in openFlags kept up here. A type whose flag is read
    // elsewhere must be added, or its flag won't follow the notices.
    static constexpr ActivityType flagged[] = {
        TimeHero,          RechargeGrowthPlan, ValueMonthCard,  RechargeDouble, GodOfWealth, GoldenEggs,
        BoxDiscount,       RechargeRebate,     DoubleMoneyTree, DoubleCampaign, DoubleOther, RechargeDouble50,
        RechargeDouble100, GodOfWealthOpening, CardCollection,  OldFriends,     SevenStars,  TotalLogin,
        LevelRush,         CampaignStars,      DailyRebate};
    // The two lists overlap but aren't the same: Fund, RechargeDays and LimitedExchange update the
    // hub without setting a flag.
    static constexpr ActivityType ofTheHub[] = {
        RechargeGrowthPlan, ValueMonthCard,   RechargeDouble,    GodOfWealth,        GoldenEggs, BoxDiscount,
        RechargeRebate,     RechargeDouble50, RechargeDouble100, GodOfWealthOpening, Fund,       SevenStars,
        RechargeDays,       LimitedExchange,  TotalLogin,        CampaignStars,      DailyRebate};
    if (std::ranges::count(flagged, row.type)) role<RoleEvents>().openFlags[row.type] = open;
    if (std::ranges::count(ofTheHub, row.type)) player.updateChengzhangjihua();

    switch (row.type) {
        // The id is stored on closing too, as with SkyGift below; NationalDay goes back to 0
        // instead.
        case EventType::TimeHero: role<RoleHeroEvents>().timeHeroActivityId = event.activityId; break;
        case EventType::NationalDay: role<RoleEvents>().nationalDayActivityId = open ? event.activityId : 0; break;
        case EventType::MysteryMerchant:
            // Opening doesn't set the flag, it only leaves it alone. OldMerchant does the same
            // with its first shop flag.
            if (!open) role<RoleDrawEvents>().mysteryMerchantFlag = false;
            break;
        case EventType::DoubleMoneyTree: markEntry(HubEntry::DoubleMoneyTree, isNewEntry(Role::getDoubleTreeKey)); break;
        case EventType::DoubleCampaign: markEntry(HubEntry::DoubleCampaign, isNewEntry(Role::getDoublePveKey)); break;
        case EventType::IceGift: showIceGift(row, event); break;
        case EventType::MonthSignIn: markEntry(HubEntry::MonthSignIn, isNewEntry(Role::getMonthSign)); break;
        case EventType::OldMerchant:
            if (!open) role<RoleDrawEvents>().walkShopFlags[0] = false;
            break;
        case EventType::SkyGift: role<RoleEvents>().skyGiftActivityId = event.activityId; break;
        case EventType::Duels: markEntry(HubEntry::Duels, isNewEntry(Role::getPKPvpKey)); break;
        case EventType::DoubleArena: markEntry(HubEntry::DoubleArena, isNewEntry(Role::getDoublePvpKey)); break;
        case EventType::DoubleThieves: markEntry(HubEntry::DoubleThieves, isNewEntry(Role::getDoubleThiefKey)); break;
        case EventType::LevelRush: showLevelRush(open); break;
    }
}

// The refresh of the dots passes over these entries while their event isn't listed: whatever was lit would stay so.
static void putOutDot(ActivityType ended) {
    using namespace EventType;
    // Pairs the type of an event with its entry in the hub. A type that isn't here ends without
    // any dot being touched.
    static constexpr std::pair<ActivityType, ActivityChooseCCB_Type> entries[] = {
        {SevenStars, HubEntry::SevenStars},
        {MoneyTree, HubEntry::MoneyTree},
        {CampaignStars, HubEntry::CampaignStars},
        {Duels, HubEntry::Duels},
        {TotalLogin, HubEntry::TotalLogin},
        {RechargeDays, HubEntry::RechargeDays},
        {DailyFirstRecharge, HubEntry::DailyFirstRecharge},
        {TotalSpending, HubEntry::TotalSpending},
        {LimitedDrop, HubEntry::LimitedDrop},
        {LimitedExchange, HubEntry::LimitedExchange},
        {DoubleCampaign, HubEntry::DoubleCampaign},
        {DoubleArena, HubEntry::DoubleArena},
        {DoubleThieves, HubEntry::DoubleThieves},
        {DoubleMoneyTree, HubEntry::DoubleMoneyTree}};
    // This relies on onRefreshActivity having recorded the closing already; otherwise the ended
    // event itself could still count as open and its dot would stay lit.
    if (Role::self()->activities.checkActivityOpenByType(ended)) return;    // another event of this type goes on
    for (const auto& [type, entry] : entries)
        if (type == ended) Role::self()->setActivityNotification(entry, false);
}

static void forgetPowerSurge(const ActivityTableData& row) {
    using namespace EventType;
    RoleHeroEvents& events = role<RoleHeroEvents>();
    // Only the record under this event's id goes, so another surge of the same kind keeps its own.
    if (row.type == HeroSurge1 || row.type == HeroSurge2) events.heroRushes.erase(row.id);
    if (row.type == WeaponSurge1 || row.type == WeaponSurge2) events.weaponRushes.erase(row.id);
}

static void onRefreshActivity(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    const int id = event.activityId;
    // This must come first, because putOutDot asks the activities which types are still open.
    Role::self()->activities.refreshActivityCommonInfo(id, event.open, event.beginTime, event.lengthSeconds);
    // The quiz is known by its event id and not by its type, so this works without a table row.
    // Closing stores the id as well.
    if (id == EventId::Quiz || id == EventId::HolidayQuiz) role<RoleEvents>().quizActivityId = id;
    if (!Sandbox::active()) logInfo("model", "Refresh Activity, atyID:[%d], begin:[%d]", id, event.open);
    const ActivityTableData* row = ActivityTableData::getById(id);
    // Without a row the type is unknown, so for such an event only the common info and the quiz id
    // have been updated.
    if (!row) return;
    changeWithEvent(*row, event);
    // What follows is for closing alone. An opening event keeps its surge records and its dots.
    if (event.open) return;
    forgetPowerSurge(*row);
    putOutDot(ActivityType{row->type});
}
// The handler is static and nothing else here calls it, so this entry is its only way in.
static const ModelRows stored{onRefreshActivity};
