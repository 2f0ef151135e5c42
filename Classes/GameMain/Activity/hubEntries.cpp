/*
 * Holds the table of event entries and runs what happens when one is tapped or opened. Each entry
 * carries a test for being listed and a chain of small steps: gates that may refuse, notes in the
 * user defaults or the role that its news has been seen, and requests or the panel itself. A chain
 * runs from left to right and ends at the first step that returns false. An entry that needs data
 * from the server first has a waiting step in its chain: open stops there, and goOn takes up the
 * rest once the data has come. The closures live as long as the program, so they read the role,
 * the clock and the events when they run and not when they are built.
 */
#include "Classes/GameMain/Activity/hubEntries.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Module.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"
#include "protocol/MessageId.h"
#include "protocol/moneytree.h"

namespace hub {

namespace On = EventType;

// Fetched through Role::self() at each use, so the closures in the static table don't hold on to
// the activities of one role.
static const ActivityCommonInfo& events() { return Role::self()->activities; }
// Cut to int because the marks in the user defaults are written with setInt.
static int now() { return int(TimeOffSetManager::getServerUTCSecond()); }

// An event without a row in the table gives 0, so a missing row doesn't shut anybody out by level.
static int levelOfEvent(ActivityType type) {
    const ActivityTableData* row = ActivityTableData::getById(events().getActivityIdByType(type));
    return row ? row->level : 0;
}

// ================================================================ When an entry is listed

using Test = std::function<bool()>;
// For entries that don't depend on an event. Whether such an entry can be opened is still up to
// the gates in its steps.
static bool always() { return true; }
// Keeps an entry out of the lists without closing it: openerOf doesn't ask listed, so the steps of
// such an entry can still be run.
static bool never() { return false; }
// Only the type is captured. The question is put to the activities each time the list is made, so
// an entry comes and goes with its event without the table being built again.
static Test whileOpen(ActivityType type) {
    return [=] { return events().checkActivityOpenByType(type); };
}
// Asks isNoticedOpen instead of the plain open check that whileOpen makes. The two aren't
// interchangeable, so keep the one an entry has when copying its row.
static Test whileNoticed(ActivityType type) {
    return [=] { return isNoticedOpen(type); };
}

// Hides the plan once everything is taken: with 10 rows in the table, 9 taken keep it listed and
// 10 don't. The event that has to be open is RechargeGrowthPlan, though the test serves the entry
// GrowthPlan.
static bool fundHasMore() {
    return role<RoleEvents>().activityBlock.growthPlanTaken.size() < ActivityChengZhangJiJinTableData::dataMap.size() &&
           events().checkActivityOpenByType(On::RechargeGrowthPlan);
}

// Here a missing row hides the entry, unlike in levelOfEvent, where it counts as level 0. The
// level is compared directly and not through levelFrom, as listing is no answer to a tap.
static bool dailyRebateIsHis() {
    const ActivityTableData* row = ActivityTableData::getById(events().getActivityIdByType(On::DailyRebate));
    return isNoticedOpen(On::DailyRebate) && row && Role::self()->GetRoleValue(RV_LEVEL) >= row->level;
}

// Asks by the id kept in the role, not by type. The listing and the gate of SkyGift both use it,
// so they can't disagree about which run is meant.
static bool skyGiftsFall() { return events().checkActivityOpenByid(role<RoleEvents>().skyGiftActivityId); }

// An open type isn't enough; the end of the run must not have passed either. A run that begins at
// 1000 and lasts 600 is still listed at 1600 and gone at 1601. The sum is made in 64 bits so that
// it can't overflow.
static bool heroesReturn() {
    const ActivityCommonInfo::Notice notice = events().getActivityInfoById(EventId::HeroesReturn);
    return events().checkActivityOpenByType(On::HeroesReturn) && int64_t(notice.beginTime) + notice.lengthSeconds >= now();
}

// ================================================================ Steps

static Step gate(Test passes) {
    // The test is copied into the step and called on each run, so its answer is never older than
    // the tap. A false ends the chain, and nothing after it happens.
    return {[=](const Opening&) { return passes(); }};
}
// Work put in this way can't stop the chain. Something that may refuse belongs in a gate instead.
static Step does(std::function<void()> work) {
    return {[=](const Opening&) {
        work();
        return true;
    }};
}

// ---- Gates. Each says why not.

static Step runs(ActivityType type) {
    // Listing and opening are separate moments: an event can end while its entry is still on the
    // screen, so many chains ask again here and tell the player through orClosed.
    return gate([=] { return orClosed(events().checkActivityOpenByType(type)); });
}
static Step allowed(ClientModule module) {
    return gate([=] { return serverAllows(module); });
}
// The level is looked up when the step runs, since the id behind a type may belong to another run
// of the event by then.
static Step levelOf(ActivityType type) {
    return gate([=] { return levelFrom(levelOfEvent(type), "ACTIVITY_MALL_LEVEL_ERR"); });
}

// Without its tiers nothing is said.
static Step levelOfTiers(ActivityType type, Rebate RoleRechargeEvents::* rebate) {
    // The pointer to member picks which rebate of the role is read, so both recharge rebates share
    // this gate. The tiers are found by the id of the open event, and their own minLevel counts,
    // not the level in the activity table.
    return gate([=] {
        const auto* tiers = findIn((role<RoleRechargeEvents>().*rebate).tiers, events().getOpenActivityIdByType(type));
        return tiers && levelFrom(tiers->minLevel, "ACTIVITY_MALL_LEVEL_ERR");
    });
}

// The event's own row says from which level; one that has none is for everybody.
static bool reaches(int event) {
    // An id that isn't in the table gives level 0, so the missing row is no obstacle.
    const ActivityTableData* row = ActivityTableData::getById(event);
    return levelFrom(row ? row->level : 0);
}
static bool reachesTimeHero() { return reaches(role<RoleHeroEvents>().timeHeroActivityId); }
// Goes by the fixed event id, for the second button of StrawBoats, whose row has this gate alone.
static bool reachesStrawBoats() { return reaches(EventId::StrawBoats); }
// Goes by the id of the run that is open now, so it stands after runs in the row, where the event
// is known to be open.
static bool mayBorrowArrows() { return reaches(events().getOpenActivityIdByType(On::StrawBoats)); }
static bool mayBreakIce() { return reaches(EventId::IceGift); }
static bool welcomesOldFriends() { return orClosed(isNoticedOpen(On::OldFriends)); }
// orClosed stands only round the second check, so the player hears that it is closed only if
// neither event runs. The rows Fund and FundClaim share the name jijin and only Fund gives
// jijinBtn, so this one gate has to let both events through.
static bool mayUseFund() {
    return (events().checkActivityOpenByType(On::Fund) || orClosed(events().checkActivityOpenByType(On::FundClaim))) &&
           serverAllows(Module::Fund);
}
// doubledEvent is asked again at the tap, as another event may be the doubled one by then, or
// none.
static bool doubledEventRuns() { return orClosed(events().checkActivityOpenByType(doubledEvent())); }
static bool mayDivine() { return levelFrom(75, "BUGUA_GET_INTEM_SHUANGBEI"); }
// The level comes from what the role holds about the hunt, not from the activity table, so it is
// read at the tap.
static bool mayHunt() { return levelFrom(role<RoleGameEvents>().treasureHunt.openLevel); }
static bool mayShoot() { return levelFrom(role<RoleGameEvents>().balloonShoot.minLevel, "ACTIVITY_MALL_LEVEL_ERR"); }

// ---- Marks for the red dots, which the hub works out anew after the last step

static Step stores(RoleKey key, int (*value)()) {
    // Both the key and the value are functions and are called when the step runs. Called while the
    // table is built, they would freeze the values of that moment for the rest of the program.
    return does([=] { userDefaults().setInt(key(), value()); });
}
// A little earlier than now, or it would count as new for this second.
static Step seen(RoleKey key) {
    // At 1000 it stores 990. A clock below 0 is taken as 0 and gives -10.
    return stores(key, [] { return std::max(now(), 0) - 10; });
}
// Until its next run it isn't new any more.
static Step seenRun(RoleKey key, ActivityType type) {
    // Stores the beginning of the run instead of the present time, so the mark belongs to one run:
    // a run that begins at another time no longer matches it.
    return does([=] { userDefaults().setInt(key(), events().getOpenActivityInfo(type).beginTime); });
}
// Unlike seen, this holds no time. Nothing here sets the key back to false, so it outlasts the run
// of the event.
static Step tipShown(RoleKey key) {
    return does([=] { userDefaults().setBool(key(), true); });
}
// The dot goes out only if the entry is opened from one of the hubs in question. Duels names
// Limited, so opening it from Main leaves its dot alone. A tap passes Both and therefore meets
// either hub.
static Step dotOff(ActivityChooseCCB_Type entry, Hubs in = Both) {
    return {[=](const Opening& opening) {
        if (opening.hub & in) Role::self()->setActivityNotification(entry, false);
        return true;
    }};
}
// Has to run before dotOff(FirstRecharge), as it does in the tap steps of that entry: it reads the
// very notification that dotOff puts out, and afterwards it would find nothing to note.
static void noteFirstRecharge() {
    if (Role::self()->hasActivityNotification(HubEntry::FirstRecharge)) userDefaults().setBool(Role::getShouChongKey(), true);
}
// State is worked out from the pointer to member, so a flag of any role part can be named
// directly. markOn reads hubTipFlag and happyPointFlag, so clearing them changes marks as well.
template<class State> static Step clears(bool State::* flag) {
    return does([=] { role<State>().*flag = false; });
}

// ---- What shows the entry, or asks the server for it

static Step panel() {
    // How the panel is shown is left to whoever opens the entry. tap passes an empty showPanel, so
    // this step belongs among the opening steps and not among those of a button.
    return {[](const Opening& opening) {
        opening.showPanel();
        return true;
    }};
}
// Sends a request with its default values and returns true at once. The steps after it don't wait
// for the reply; where they must, answer() has to follow.
template<class Request> static Step asks() {
    return {[](const Opening& opening) {
        opening.asker.request(Request{}, {.wait = true});
        return true;
    }};
}
// For requests that GameMainScene already knows how to send. They go out through the main scene
// and not through the asker of the opening.
static Step asks(void (GameMainScene::*send)()) {
    return does([=] { (mainScene().*send)(); });
}
// Written out by hand because its request carries an id, read from the role at the time of asking,
// and is sent with a message id of its own, neither of which asks can pass on.
static bool askTimeHero(const Opening& opening) {
    opening.asker.request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{role<RoleHeroEvents>().timeHeroActivityId},
                          {.wait = true, .id = MessageId::TimeHero});
    return true;
}
// Does two things at once: the false ends the chain during open, and the second value marks the
// place for goOn. A plain gate that fails has no such mark, so a refusal isn't mistaken for
// waiting.
static Step answer() {
    return {[](const Opening&) { return false; }, true};
}

// ================================================================ The entries

// An entry is best read in one line, or two.
// clang-format off
std::span<const Entry> entries() {
    using namespace HubEntry;
    using Scene = GameMainScene;
    // In a row stand the entry, its button with names, event type and tap steps, the hubs it can
    // be opened from, the listing test and the opening steps; some rows end with an event type.
    // The order of the steps matters. RechargeRebate stores seen before its gates, so the mark is
    // kept even if one refuses, while SevenStars has runs first and stores nothing when closed.
    // IceGift reads its begin time only after the answer. TreasureHunt shows the panel before it
    // asks, and MoneyTree only asks.
    static const std::vector<Entry> all = {
        {TimeHero, {nullptr, "menuCallbackxianshishenjiang", On::TimeHero, {gate(reachesTimeHero)}}, Main, whileOpen(On::TimeHero),
         {{askTimeHero}}},
        {MonthSignIn, {"qiandao", "qiandao_BNT"}, Main, always,
         {allowed(Module::MonthSignIn), runs(On::MonthSignIn), seen(Role::getMonthSign), panel()}},
        {Buns, {"Chibaozi", "menuCallbackChibaozi"}, Main, always, {panel()}},
        {SevenStars, {"miStarWish", "menuCallbackStarWish"}, Both, whileOpen(On::SevenStars),
         {runs(On::SevenStars), seen(Role::getActivityQiXingXuYuanKey), panel(), tipShown(Role::getQiXingXuYuan)}},
        {SuperMonthCard, {"supermonth", "supermonthBtn"}, Main, always, {allowed(Module::SuperMonthCard), panel()}},
        {GrowthPlan, {"Chengzhangjihua", "menuCallbackChengzhangjihua"}, Main, fundHasMore,
         {seen(Role::getChengzhangjihuaTimeKey), panel()}},

        {MoneyTree, {"MoneyTree", "MoneyTreeBtn", On::MoneyTree}, Both, whileOpen(On::MoneyTree),
         {asks<STRUCT_NC_ACTIVITY_OPEN_MONEYTREE_UI>()}},
        {LevelRush, {"Chongjilibao", "menuCallbackChongjilibao", On::LevelRush}, Both, whileNoticed(On::LevelRush),
         {seen(Role::getChongjiTimeKey), dotOff(LevelRush), panel()}},
        {CampaignStars, {"LimitPVEStar", "menuCallbackLimitPVEStar", On::CampaignStars}, Limited, whileOpen(On::CampaignStars),
         {runs(On::CampaignStars), seen(Role::getActivityPveStar), panel()}},
        {Duels, {"PKpvp", "menuCallbackPKpvp", On::Duels}, Both, whileOpen(On::Duels),
         {runs(On::Duels), seen(Role::getPKPvpKey), dotOff(Duels, Limited), panel()}},
        {HeroExchange, {"miRecruitExchange", "menuCallbackRecruitExchange", On::HeroExchange, {runs(On::HeroExchange), seen(heroExchangeSeenKey)}},
         Both, whileOpen(On::HeroExchange), {asks(&Scene::sendHeroExchangeMsg)}},
        {WeaponExchange, {"SongWeapon", "menuCallbackSongWeapon", On::WeaponExchange, {runs(On::WeaponExchange), seen(weaponExchangeSeenKey)}},
         Limited, whileOpen(On::WeaponExchange), {panel()}},
        {GodOfWealth, {"caishenlaile", "menuCallbackcaishenlaile", On::GodOfWealth}, Limited, whileNoticed(On::GodOfWealth),
         {seen(Role::getcaishenlaileKey), panel()}},
        {GodOfWealthOpening, {"kf_caishenlaile", "menukf_caishenlaile", On::GodOfWealthOpening},
         Limited, whileOpen(On::GodOfWealthOpening), {seen(Role::getkaifucaishenlaileKey), panel()}},
        {GodOfWealthLimit, {"CaishenlaileV3", "menuCallbackCaishenlaileV3", On::GodOfWealthLimit},
         Limited, whileOpen(On::GodOfWealthLimit), {seen(Role::getcaishenlaileCostLimitKey), panel()}},
        {MysteryMerchant, {"MysteryMall", "menuCallbackMysteryMall", On::MysteryMerchant, {runs(On::MysteryMerchant), seen(merchantSeenKey)}},
         Limited, whileOpen(On::MysteryMerchant), {asks(&Scene::NCAskActivityMallLastTime)}},
        {StrawBoats, {"caochuanjiejian", "caochuan_BNT", On::StrawBoats, {runs(On::StrawBoats), gate(mayBorrowArrows)}},
         Both, whileOpen(On::StrawBoats), {asks(&Scene::openBowrrowArrow), answer(), panel()}},
        {StrawBoats, {nullptr, "caochuanjiejianHandler", timeless, {gate(reachesStrawBoats)}}, {}, never, {}},    // a second button
        {TotalLogin, {"TotalLogin", "menuCallbackTotalLogin", On::TotalLogin}, Limited, whileNoticed(On::TotalLogin),
         {seen(Role::getTotalLoginKey), dotOff(TotalLogin), panel()}},
        {WeaponDiscount, {"WeaponDiscount", "menuCallbackWeaponDiscount", On::WeaponDiscount},
         Limited, whileOpen(On::WeaponDiscount), {seen(Role::getShenBingDiscountKey), panel()}},
        {GoldenEggs, {"zajindan", "menuCallbackzjd", On::GoldenEggs}, Both, whileNoticed(On::GoldenEggs),
         {seen(Role::getZJDKey), panel()}},
        {RechargeDays, {"TotalRMBDays", "menuCallbackTotalRMBDays", On::RechargeDays}, Limited, whileOpen(On::RechargeDays),
         {runs(On::RechargeDays), seen(Role::getTotalRMBDaysKey), panel()}},
        {DailyFirstRecharge, {"meirishouchong", "meirishouchongBtn", On::DailyFirstRecharge, {runs(On::DailyFirstRecharge), dotOff(DailyFirstRecharge)}},
         Both, whileOpen(On::DailyFirstRecharge), {panel()}, On::DailyFirstRecharge},
        {RechargeRebate, {"chongzhihuikui", "menuCallbackCZHK", On::RechargeRebate}, Both, whileNoticed(On::RechargeRebate),
         {seen(Role::getChongZhiHuiKuiKey), levelOfTiers(On::RechargeRebate, &RoleRechargeEvents::rebate), runs(On::RechargeRebate),
          panel()}, On::RechargeRebate},
        {DailyRebate, {"AmassRecharge", "menuCallbackAmassRecharge", On::DailyRebate}, Limited, dailyRebateIsHis,
         {seen(Role::getChongZhiHuiEveryDayKuiKey), levelOfTiers(On::DailyRebate, &RoleRechargeEvents::dailyRebate),
          runs(On::DailyRebate), panel()}, On::DailyRebate},
        {TotalSpending, {"totalCost", "menuCallbacktotalCost", On::TotalSpending}, Both, whileOpen(On::TotalSpending),
         {runs(On::TotalSpending), seen(Role::getTotalCostKey), panel()}, On::TotalSpending},
        {LimitedDrop, {"LimitDrop", "menuCallbackLimitDrop", On::LimitedDrop}, Limited, whileOpen(On::LimitedDrop),
         {runs(On::LimitedDrop), seen(Role::getLimitDropKey), panel()}},
        {LimitedExchange, {"LimitExchange", "menuCallbackLimitExchange", On::LimitedExchange},
         Limited, whileOpen(On::LimitedExchange),
         {runs(On::LimitedExchange), seen(Role::getLimitExchangeKey), panel()}, On::LimitedExchange},
        {DoubleCampaign, {"doublePVE", "menuCallbackdoublePVE", On::DoubleCampaign}, Both, whileOpen(On::DoubleCampaign),
         {runs(On::DoubleCampaign), seen(Role::getDoublePveKey), dotOff(DoubleCampaign, Limited), panel()}},
        {DoubleArena, {"doublePVP", "menuCallbackdoublePVP", On::DoubleArena}, Both, whileOpen(On::DoubleArena),
         {runs(On::DoubleArena), seen(Role::getDoublePvpKey), dotOff(DoubleArena, Limited), panel()}},
        {DoubleThieves, {"doubleThief", "menuCallbackdoubleThief", On::DoubleThieves}, Both, whileOpen(On::DoubleThieves),
         {runs(On::DoubleThieves), seen(Role::getDoubleThiefKey), dotOff(DoubleThieves, Limited), panel()}},
        {DoubleMoneyTree, {"doubleTree", "menuCallbackdoubleTree", On::DoubleMoneyTree}, Both, whileOpen(On::DoubleMoneyTree),
         {runs(On::DoubleMoneyTree), seen(Role::getDoubleTreeKey), dotOff(DoubleMoneyTree, Limited), panel()}},

        {Boxes, {"Kaixiangzi", "menuCallbackKaixiangzi"}, Main, always,
         {stores(Role::getKaiXiangZiKey, [] { return role<RoleRechargeEvents>().boxDiscountInfo.stamp; }), panel()}},
        {NewCities, {"miPveNew", "miPveNewBtn"}, Main, [] { return bool(role<RoleCityFight>().newPve.open); },
         {panel(), tipShown(Role::getNewPveTipsKey), dotOff(NewCities)}},
        {DailyCities, {"miPVEDaily", "menuCallbackPVEDaily"}, Main, [] { return bool(role<RoleCityFight>().fightPve.open); },
         {panel(), tipShown(Role::getFightPveTipsKey), dotOff(DailyCities)}},
        {OldFriends, {"gratitude", "gratitudeBtn", timeless, {gate(welcomesOldFriends)}},
         Main, whileNoticed(On::OldFriends),
         {asks(&Scene::openOldFridBack), answer(), allowed(Module::OldFriends), runs(On::OldFriends), panel()}},
        {Fund, {"jijin", "jijinBtn", timeless, {gate(mayUseFund)}}, Main, whileOpen(On::Fund),
         {seen(Role::getJijinKey), runs(On::Fund), panel()}},
        {LimitedBoxes, {"xianshikaixiang", "menuCallbackXSKXZ"}, Main, whileOpen(On::LimitedBoxes),
         {levelOf(On::LimitedBoxes), runs(On::LimitedBoxes), panel()}},
        {TreasureHunt, {"findtreasure", "findtreasureBtn"}, Main, whileOpen(On::TreasureHunt),
         {gate(mayHunt), panel(), asks<STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI>()}},
        {RedEnvelopes, {"SendRedPacket", "SendRedPacketBtn"}, Main, whileOpen(On::RedEnvelopes),
         {levelOf(On::RedEnvelopes), panel()}},
        {ContinuousLogin, {"ContinuousLogin", "ContinuousLoginBtn"}, Main, whileOpen(On::ContinuousLogin),
         {asks<STRUCT_NC_ACTIVITY_OPEN_LOGINREWARD_UI>()}},
        {CardCollection, {"chouka", "menuCallbackCollectCard"}, Main, whileOpen(On::CardCollection),
         {allowed(Module::CardCollection), runs(On::CardCollection), seen(Role::getCollectCard), panel(),
          asks<STRUCT_NC_ACTIVITY_GET_COLLECT_CARD_INFO>()}},
        {IceGift, {"IceGift", "IceGift_BNT", timeless, {runs(On::IceGift), gate(mayBreakIce), dotOff(IceGift)}},
         Main, whileOpen(On::IceGift),
         {asks(&Scene::openICEGift), answer(), panel(),
          stores(Role::getIceGiftKey, [] { return role<RoleGameEvents>().iceGiftBeginTime; })}},
        {RechargeDouble, {"shuangbei", "menuCallbackshuangbei"}, Main, whileNoticed(On::RechargeDouble),
         {seen(Role::getxianshidoubleKey), panel()}},
        {RechargeDouble50, {"shuangbei_50", "menuCallbackshuangbei_50"}, Main, whileNoticed(On::RechargeDouble50),
         {seen(Role::getxianshidoubleKey_50), panel()}},
        {RechargeDouble100, {"shuangbei_100", "menuCallbackshuangbei_100"}, Main, whileNoticed(On::RechargeDouble100),
         {seen(Role::getxianshidoubleKey_100), panel()}},
        {FirstRecharge, {nullptr, "menuCallbackshouchong", timeless, {does(noteFirstRecharge), dotOff(FirstRecharge)}}, Main, never,
         {panel()}},
        {FundClaim, {"jijin", nullptr}, Main, whileOpen(On::FundClaim), {seen(Role::getJijinGetKey), runs(On::FundClaim), panel()}},
        {VipDayGift, {"VipDayGift", "menuCallBackVipDayGift"}, Main, never, {panel(), stores(Role::vipDayGiftKey, now)}},
        {InviteCode, {"ActivityCode", "menuActivityCode"}, Main, whileOpen(On::InviteCode),
         {allowed(Module::InviteCode), runs(On::InviteCode), clears(&RoleLoginEvents::inviteFlag), panel()}},
        {RechargeGrowthPlan, {"kaifufanli", "menuCallbackkaifufanli"}, Main, never,
         {seen(Role::getChongzhi_ChengzhangjihuaKey), panel()}},
        {Quiz, {"Contest", "ContesBtn"}, Main, never,
         {asks(&Scene::ClickActivityAnswer), answer(), panel()}},
        {HolidayQuiz, {"Contestjieri", "ContesjieriBtn"}, Main, whileOpen(On::HolidayQuiz),
         {asks(&Scene::ClickActivityAnswer), answer(), panel()}},
        {ValueMonthCard, {"chaozhiyueka", "menuCallbackchaozhiyueka"}, Main, whileNoticed(On::ValueMonthCard),
         {seen(Role::getchaozhiyuekaKey), panel()}},
        {DoubleRewards, {"miDouble", "miDoubleBtn"}, Main, [] { return doubledEvent() != 0; },
         {gate(doubledEventRuns), seen(Role::getActivityDoubleKey), panel()}},
        {Divination, {"miHeroDivine", "menuCallbackHeroDivine"}, Main, whileOpen(On::Divination),
         {gate(mayDivine), runs(On::Divination), panel(), tipShown(Role::getActivityBuGua)}},
        {PlayerRush, {"miPlayerRush", "menuPlayerRush"}, Main, never,
         {runs(On::PlayerRush), allowed(Module::PlayerRush), seen(Role::getQuanMinChongjiKey), panel()}},
        {EnterInviteCode, {"ActivityCodeAccept", "menuActivityCodeAccept"}, Main, whileOpen(On::EnterInviteCode),
         {allowed(Module::EnterInviteCode), runs(On::EnterInviteCode), seenRun(enterCodeSeenKey, On::EnterInviteCode), panel()}},
        {LuckyRun, {"LuckyRun", "menuLuckyRun"}, Main, never, {allowed(Module::LuckyRun), panel()}},
        {OldMerchant, {"OldBusinessman", "menuOldBusinessman"}, Main, whileOpen(On::CoinShop),
         {seenRun(oldMerchantSeenKey, On::CoinShop), panel()}},
        {GoldPalace, {"GoldPalace", "menuGoldPalace"}, Main, whileOpen(On::GoldPalace),
         {runs(On::GoldPalace), seen(Role::getCangJingGe), panel()}},
        {SkyGift, {"TianGift", "menuTianGift"}, Main, skyGiftsFall,
         {gate([] { return orClosed(skyGiftsFall()); }), seen(Role::getSkyGift), panel()}},
        {MoneyGoHome, {"MoneyGoHome", "menuMoneyGoHome", On::MoneyGoHome}, Main, whileOpen(On::MoneyGoHome),
         {runs(On::MoneyGoHome), clears(&RoleEvents::hubTipFlag), panel(), asks<STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETDATA>()}},
        {Balloons, {"BallonShoot", "menuBallonShoot"}, Main, whileOpen(On::Balloons),
         {allowed(Module::Balloons), runs(On::Balloons), gate(mayShoot), asks<STRUCT_NC_ACTIVITY_SHOOTBALL_ENTER>()}},
        {HappyPoints, {"HappyPoint", "menuHappyPoint"}, Main, whileOpen(On::HappyPoints),
         {allowed(Module::HappyPoints), runs(On::HappyPoints), clears(&RoleEvents::happyPointFlag), dotOff(HappyPoints), panel()}},
        {BirthdayGift, {"BirthdayGift", "menuBirthdayGift"}, Main, whileOpen(On::BirthdayGift), {runs(On::BirthdayGift), panel()}},
        {HeroesReturn, {"AllMalesReturn", "menuAllMalesReturn"}, Main, heroesReturn, {runs(On::HeroesReturn), panel()}},
        {Share, {"Share", "menuCallbackShare"}, Main, whileOpen(On::Share), {seen(Role::getShareLayerKey), panel()}},
    };
    // Built at the first call and not changed afterwards, so spans of it and the pointers from
    // openerOf stay valid while the program runs.
    return all;
}
// clang-format on

// The boxes stand in the smithy, and the hero's draw has its button in the city.
static bool belongsTo(Hubs hub, ActivityChooseCCB_Type entry) {
    using namespace HubEntry;
    // Goes by the order of the values in HubEntry, not by the openers of a row. A new entry has to
    // get a value inside the range of its hub, or it is listed in the wrong place.
    if (hub == Limited) return entry >= MoneyTree && entry <= DoubleMoneyTree;
    // Reached for every hub but Limited, so Both is treated like Main. The last range has no upper
    // end: values added after the present ones land in the main hub by themselves.
    return (entry >= MonthSignIn && entry <= GrowthPlan) || entry >= NewCities;
}

// The range is tested first, so listed isn't asked for an entry of the other hub. The marks go
// through here too, which keeps a hidden entry from lighting the button of its hub.
bool lists(Hubs hub, const Entry& entry) { return belongsTo(hub, entry.entry) && entry.listed(); }

// Keeps the order of the table, so moving a row there moves the entry in this list. The tests run
// anew at each call, and the result is only a picture of that moment.
std::vector<ActivityChooseCCB_Type> listedIn(Hubs hub) {
    std::vector<ActivityChooseCCB_Type> list;
    for (const Entry& each : entries())
        if (lists(hub, each)) list.push_back(each.entry);
    return list;
}

// Gives null if no row of this entry can be opened from the hub, so the result has to be checked
// before use.
const Entry* openerOf(ActivityChooseCCB_Type entry, Hubs hub) {
    // StrawBoats has two rows. The second names no hub among its openers and so is never found
    // here; only its button is of use.
    const auto found = std::ranges::find_if(entries(), [&](const Entry& e) { return e.entry == entry && (e.openers & hub); });
    return found == entries().end() ? nullptr : &*found;
}

static bool run(std::span<const Step> steps, const Opening& opening) {
    // all_of ends at the first false, and this is what lets a gate shield the steps behind it. An
    // empty chain counts as passed.
    return std::ranges::all_of(steps, [&](const Step& step) { return step.run(opening); });
}

// True means that no step refused, which also holds for a button without tap steps. The caller can
// tell from it whether the tap may go on.
bool tap(const Entry& entry) { return run(entry.button.tap, {Both, mainScene(), {}}); }

// The result is dropped, because false can mean a refusal or merely that the chain now waits for
// the server.
void open(const Entry& entry, const Opening& opening) { run(entry.steps, opening); }

// Steps before the waiting one aren't repeated, so the request isn't sent a second time. For
// OldFriends this leaves allowed, runs and the panel, which means that its gates are asked only
// after the answer.
void goOn(const Entry& entry, const Opening& opening) {
    // Finds the first waiting step, so a row can have only one useful pause: at a second one this
    // would stop, and the next call would start after the first again.
    const auto wait = std::ranges::find(entry.steps, true, &Step::waits);
    // In StrawBoats the waiting step has index 1, so the run begins at index 2 with the panel. A
    // chain that has no waiting step is run from its beginning.
    run({wait == entry.steps.end() ? entry.steps.begin() : wait + 1, entry.steps.end()}, opening);
}

}    // namespace hub
