/*
 * Checks when an entry of the hub shows a dot, and whether the dot marks an event as new or as
 * having something waiting. A test opens events by type, stores the second at which an entry was
 * viewed, moves the device clock and changes the role. dot() then has the role work out its state
 * again and reads the answer for one entry. Viewing times lie in the user defaults, outside the
 * role.
 */
#include "tests/model/Model.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"

#include <functional>

namespace {
constexpr int day = 86400;

struct HubDots : Model {
    HubDots() {
        AccountData::s_iRoleID = 7000 + ++roles;    // each test has a role that has opened nothing yet
        device.second += 12 * 3600;                 // noon
        player.SetRoleValue(RV_LEVEL, 30);
    }
    ~HubDots() override { AccountData::s_iRoleID = 0; }

    // An event of a type is open: in the list, and by the flag of its latest notice.
    ActivityTableData& open(int type) {
        // The flag goes by type, the list by id, which is 100 plus the type here: type 47 is row
        // 147 below.
        role<RoleEvents>().openFlags[type] = true;
        player.activities.refreshActivityCommonInfo(100 + type, true, 55, 0);
        row<ActivityTableData>(100 + type).type = type;
        return row<ActivityTableData>(100 + type);
    }
    void seen(const std::string& key) { userDefaults().setInt(key, int(device.second)); }
    bool dot(int entry) {
        player.updateChengzhangjihua();
        return player.hasActivityNotification(ActivityChooseCCB_Type{entry});
    }
    // Static, as the fixture is built anew for each test while the number has to go on counting.
    static inline int roles = 0;
};
}    // namespace

TEST_F(HubDots, AnEntryIsNewUntilItWasOpened) {
    // daily tells whether the dot returns on the next day though the event was viewed; the others
    // stay out.
    const struct {
        int type, entry;
        std::string (*key)();
        bool daily;
    } entries[] = {{5, 51, Role::getChongzhi_ChengzhangjihuaKey, false},
                   {7, 44, Role::getxianshidoubleKey, true},
                   {8, 13, Role::getcaishenlaileKey, true},
                   {24, 14, Role::getkaifucaishenlaileKey, true},
                   {10, 20, Role::getZJDKey, false},
                   {28, 42, Role::getCollectCard, false},
                   {30, 37, Role::getJijinKey, false},
                   {37, 57, Role::getActivityDoubleKey, false},
                   {39, 3, Role::getActivityQiXingXuYuanKey, true},
                   {68, 9, Role::getActivityPveStar, false},
                   {66, 18, Role::getTotalLoginKey, false},
                   {41, 59, Role::getQuanMinChongjiKey, false},
                   {46, 63, Role::getCangJingGe, false},
                   {47, 64, Role::getSkyGift, false},
                   {60, 25, Role::getTotalCostKey, true},
                   {61, 21, Role::getTotalRMBDaysKey, false},
                   {62, 26, Role::getLimitDropKey, false},
                   {63, 27, Role::getLimitExchangeKey, false}};
    role<RoleRechargeEvents>().godOfWealthInfo.turn = 9;    // no offering left
    for (const auto& e : entries) {
        EXPECT_FALSE(dot(e.entry)) << e.entry;
        open(e.type);
        EXPECT_TRUE(dot(e.entry)) << e.entry;
        EXPECT_EQ(markOf(ActivityChooseCCB_Type{e.entry}), HubMark::New) << e.entry;
        seen(e.key());
        // A viewing has to be a second old before it puts the dot out, which is why the other
        // tests step the clock after seen().
        EXPECT_TRUE(dot(e.entry)) << e.entry;    // within the same second
        device.second += 1;
        EXPECT_FALSE(dot(e.entry)) << e.entry;
        device.second += day / 2;    // after midnight
        EXPECT_EQ(dot(e.entry), e.daily) << e.entry;
        // 1 + 43200 + 43199 seconds make a full day, so the next entry starts at noon again.
        device.second += day / 2 - 1;
    }
}

TEST_F(HubDots, MealsHaveTheirHours) {
    const int64_t midnight = device.second - 12 * 3600;
    // A meal includes the hour it starts and leaves out the one it ends: 11 shows and 15 doesn't.
    const std::pair<double, bool> hours[] = {{10.99, false}, {11, true},  {14.99, true}, {15, false},
                                             {17, true},     {20, false}, {23.99, true}};
    for (const auto& [hour, shows] : hours) {
        device.second = midnight + int64_t(hour * 3600);
        EXPECT_EQ(dot(2), shows) << hour;
    }
    // The clock still stands at 23.99, so it is the third meal that has to be marked as eaten.
    role<RoleEvents>().activityBlock.buns.eatenToo = {3};
    EXPECT_FALSE(dot(2));
}

TEST_F(HubDots, SomethingWaitsInAnEventThatWasOpened) {
    ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    RoleRechargeEvents& recharges = role<RoleRechargeEvents>();
    RoleDrawEvents& draws = role<RoleDrawEvents>();
    RoleLoginEvents& logins = role<RoleLoginEvents>();
    for (const int type : {5, 8, 30, 39, 47, 60, 61, 66}) open(type);
    row<ActivityChengZhangJiJinTableData>(30).level = 30;
    row<CaiShenLaiLeTableData>(2).price = 50;
    row<CaiShenLaiLeTableData>(2).vipLevel = 1;
    recharges.godOfWealthInfo.turn = 9;
    info.superMonthCardTaken = int(device.second);
    // At 19 the first rebate, for 10, is reached, but its flag keeps it from counting; the second
    // needs the full 20.
    row<ActivityTableData>(147).rebates = {{1, 10, 0, true}, {2, 20, 0, false}};
    // With 4 days, day 3 is reached and its free share taken, and day 5 is still ahead. The
    // privilege then opens another share of day 3.
    row<ActivityTableData>(166).totals = {{3, 0, 0}, {5, 0, 0}};
    row<ActivityRechargeDaysTableData>(1).days = 2;
    recharges.totalCost.levels.resize(1);
    recharges.totalCost.levels[0].cost = 100;
    for (const auto key : {Role::getChengzhangjihuaTimeKey, Role::getChongzhi_ChengzhangjihuaKey, Role::getcaishenlaileKey,
                           Role::getJijinKey, Role::getActivityQiXingXuYuanKey, Role::getSkyGift, Role::getTotalRMBDaysKey,
                           Role::getTotalLoginKey, Role::getTotalCostKey})
        seen(key());
    userDefaults().setBool(Role::superMonthKey(), false);
    device.second += 1;

    using Step = std::function<void()>;
    // almost stops one step short and done takes that step. The role isn't reset between cases, so
    // what one case sets is still there for the next.
    const struct {
        int entry;
        const char* what;
        Step almost, done;
    } cases[] = {
        {5, "growth plan", [&] { info.growthPlan = true, player.SetRoleValue(RV_LEVEL, 29); },
         [&] { player.SetRoleValue(RV_LEVEL, 30); }},
        {51, "recharge plan", [&] { info.rechargePlanTaken = {true}, player.SetRoleValue(RV_RECHARGED, 49); },
         [&] { player.SetRoleValue(RV_RECHARGED, 50); }},
        {13, "god of wealth", [&] { recharges.godOfWealthInfo.turn = 2, player.SetRoleValue(RV_YUANBAO, 50); },
         [&] { player.SetRoleValue(RV_VIP, 1); }},
        {3, "seven stars", [&] { draws.wishes.wishes.resize(2), draws.wishes.lamps = 2; }, [&] { draws.wishes.lamps = 3; }},
        {64, "sky gift", [&] { draws.skyGiftRecharged = 19; }, [&] { draws.skyGiftRecharged = 20; }},
        {18, "login days", [&] { logins.loginDays.days = 4, logins.loginDays.freeTaken = {3}; },
         [&] { logins.loginDays.privilege = true; }},
        {21, "recharge days", [&] { info.rechargeDays.days = 1; }, [&] { info.rechargeDays.days = 2; }},
        {25, "total cost", [&] { info.totalCost = 99; }, [&] { info.totalCost = 100; }},
        {4, "month card", [&] { info.superMonthCardTime = int(device.second) - 30 * day, info.superMonthCardTaken = 0; },
         [&] { info.superMonthCardTime += day; }},
    };
    for (const auto& c : cases) {
        c.almost();
        EXPECT_FALSE(dot(c.entry)) << c.what;
        c.done();
        EXPECT_TRUE(dot(c.entry)) << c.what;
        EXPECT_EQ(markOf(ActivityChooseCCB_Type{c.entry}), HubMark::Waits) << c.what;
    }
}

TEST_F(HubDots, GoOutWithWhatTheyAnnounced) {
    // No viewing is stored in this test: these dots go out by state alone, even for events that
    // were not looked at.
    open(32), open(40), open(43);
    auto& talismans = role<RoleDrawEvents>().divineTierStates;
    RoleLoginEvents& codes = role<RoleLoginEvents>();
    talismans = {{1, 2}, {2, 1}};
    codes.inviteFlag = codes.inviteReplyFlag = true;
    for (const int entry : {58, 50, 60}) EXPECT_TRUE(dot(entry)) << entry;
    // A 3 puts the dot out where a 2 held it, and the 1 of the other talisman doesn't keep it lit.
    talismans[1] = 3;
    codes.inviteFlag = codes.inviteReplyFlag = false;
    for (const int entry : {58, 50, 60}) EXPECT_FALSE(dot(entry)) << entry;
    EXPECT_TRUE(dot(40)) << "the red envelopes have nothing to do with talismans";
}

TEST_F(HubDots, TheFundsGoesOutOnceAllIsTaken) {
    row<JiJinChongZhiFreeTableData>(1).fund = 100;
    row<JiJinChongZhiFreeTableData>(2).fund = 200;
    seen(Role::getJijinKey()), seen(Role::getJijinGetKey());
    device.second += 1;
    open(30);
    auto& fund = role<RoleRechargeEvents>().fundInfo;
    // The total of 200 reaches both funds. At level 1 the second is still to be taken, at level 2
    // nothing is left.
    fund.total = 200;
    fund.level = 1;
    EXPECT_TRUE(dot(37)) << "the free shares of its second level";
    fund.level = 2;
    EXPECT_FALSE(dot(37));

    player.activities.refreshActivityCommonInfo(130, false, 0, 0);
    open(31);
    auto& claims = role<RoleRechargeEvents>().fundClaims;
    claims.claimable = 25;
    EXPECT_TRUE(dot(48));
    claims.claimable = 0;
    EXPECT_FALSE(dot(48));
}

TEST_F(HubDots, TheRefreshWaitsForTheStepsOfARebate) {
    player.setActivityNotification(HubEntry::Buns, false);
    open(13), open(62);
    EXPECT_TRUE(dot(23));
    EXPECT_FALSE(dot(26));    // it ended before this one
    // An open rebate without steps stops the refresh, so entry 26 got no dot although its event is
    // open and new. The tier is kept under the event's id, 100 + 13.
    auto& steps = role<RoleRechargeEvents>().rebate.tiers[113].steps;
    steps.resize(2);
    steps[0].stepId = 1, steps[1].stepId = 2, steps[1].amount = 50;
    EXPECT_TRUE(dot(26));
    seen(Role::getChongZhiHuiKuiKey());
    device.second += 1;
    role<RoleRechargeEvents>().rebate.taken = {1};
    // Recharges count from this 100. Step 1 is taken and step 2 needs 50 more, so 149 falls short
    // and 150 is enough.
    role<RoleRechargeEvents>().rebate.startTotal = 100;
    player.SetRoleValue(RV_RECHARGED, 149);
    EXPECT_FALSE(dot(23));
    player.SetRoleValue(RV_RECHARGED, 150);
    EXPECT_TRUE(dot(23));
}
