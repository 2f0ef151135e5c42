/*
 * Sets up the player's state, table rows and open events, and checks after each change whether a
 * red dot or tip appears. The fixture's open() ties an event to its table row by the id 100 +
 * type, and finishedTask() gives the player an achievement that an event can ask for. Within a
 * test, later checks rely on the state that earlier ones left. The role id and the server list are
 * static and outlive a test, so the fixture's destructor puts them back.
 */
#include "tests/model/Model.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/UserDefaults.h"
#include "protocol/mail.h"

namespace {
struct EventDots : Model {
    EventDots() {
        // GoogleTest builds a new fixture for each test, so the counter has to be static to give
        // each one its own role id.
        AccountData::s_iRoleID = 8000 + ++roles;
        player.roleId = 5;
    }
    ~EventDots() override {
        AccountData::s_iRoleID = 0;
        Servers::s_vecInfo.clear();
    }
    ActivityTableData& open(int type) {
        // 55 is the value that the test of the event pages later stores as seen, so the two
        // numbers must agree.
        player.activities.refreshActivityCommonInfo(100 + type, true, 55, 0);
        row<ActivityTableData>(100 + type).type = type;
        return row<ActivityTableData>(100 + type);
    }
    void finishedTask(int id, int group) {
        row<AchievementTableData>(id).group = group, row<AchievementTableData>(id).type = 1;
        role<RoleTasks>().achievements[uint16_t(id)].id = uint16_t(id);
    }
    static inline int roles = 0;
};
}    // namespace

TEST_F(EventDots, OffersAndPurchases) {
    ActivityTeHuiGiftTableData& offer = row<ActivityTeHuiGiftTableData>(9);
    offer.recharge = 2001, offer.limit = 2, offer.level = 10, offer.vipToSee = 1;
    // The offers under key 1 answer for type 2; types 0, 1 and 4 stay dark.
    role<RoleShops>().salePackLists[1] = {8, 9};    // 8 has no row
    player.SetRoleValue(RV_LEVEL, 10);
    EXPECT_FALSE(player.getRedPointByType(2));
    player.SetRoleValue(RV_VIP, 1);
    EXPECT_TRUE(player.getRedPointByType(2));
    EXPECT_FALSE(player.getRedPointByType(1) || player.getRedPointByType(0) || player.getRedPointByType(4));
    // Purchases are counted under the recharge id 2001, not under offer 9, and two reach the
    // limit.
    role<RoleShops>().salePacks.state.counts[2001] = 2;
    EXPECT_FALSE(player.getRedPointByType(2));

    const int levies[] = {0, 3, 3, 5, 5};
    for (int vip = 0; vip < 5; ++vip) row<VipTableData>(vip).forcedLevies = levies[vip];
    EXPECT_EQ(player.getVipLvByType(3), 3);    // from 1 on: 2 allows no more
    player.SetRoleValue(RV_VIP, 4);
    EXPECT_EQ(player.getVipLvByType(3), -1);
    player.SetRoleValue(RV_VIP, INT32_MIN);    // no level is so low that the search for the next one takes long
    EXPECT_EQ(player.getVipLvByType(3), 1);

    add<OtherItem>({.itemId = 70, .count = 4});
    // State 1 is ready, 2 too little in the bag, 3 no exchange left. A cost of 0 is met without
    // owning the item, and a used-up limit is told even when the price could be paid.
    const struct {
        int cost, count, limit, state;
    } exchanges[] = {{70, 4, 1, 1}, {70, 5, 1, 2}, {70, 4, 0, 3}, {20, 1, 1, 2}, {71, 0, 1, 1}};
    for (const auto& e : exchanges)
        EXPECT_EQ(player.getExchangeStateByData({.id = 1, .costItem = e.cost, .costCount = e.count, .limit = e.limit}), e.state)
            << e.cost << " " << e.count;
}

TEST_F(EventDots, TheNextBannerPassesOverEventsWithoutOne) {
    EXPECT_EQ(player.getNextActBigBannerState(), 24);
    // The search goes on from lastBanner, and asking doesn't move it. State 4 stands for event
    // type 8 and 23 for type 34; 24 is the end, when nothing with a banner follows.
    role<RoleEvents>().lastBanner = 0;
    open(57);
    ActivityTableData& event = open(8);
    event.banner = "banner.png", event.bannerThreshold = 10;
    player.SetRoleValue(RV_RECHARGED, 10);
    EXPECT_EQ(player.getNextActBigBannerState(), 4);
    EXPECT_EQ(player.getNextActBigBannerState(), 4);    // until it is shown
    open(34).banner = "last.png";
    role<RoleEvents>().lastBanner = 4;
    EXPECT_EQ(player.getNextActBigBannerState(), 23);
    role<RoleEvents>().lastBanner = 23;
    EXPECT_EQ(player.getNextActBigBannerState(), 24);
}

TEST_F(EventDots, BossesWorkersAndMail) {
    row<WorldBossAchievementRewardTableData>(1).need = 10;
    // Row 2 asks for only 5, but it is of kind 1, so a progress of 9 doesn't open anything here.
    row<WorldBossAchievementRewardTableData>(2).need = 5, row<WorldBossAchievementRewardTableData>(2).kind = 1;
    auto& bosses = role<RoleBosses>();
    bosses.worldBoss.achievementProgress = 9;
    EXPECT_FALSE(player.isCanGetAchiReward());
    bosses.worldBoss.achievementProgress = 10;
    EXPECT_TRUE(player.isCanGetAchiReward());
    bosses.worldBoss.takenAchievementIds = {1};
    EXPECT_FALSE(player.isCanGetAchiReward());

    auto& status = bosses.crossGodKingStatus;
    status.state = 2, status.supportable = 1;
    // The role id alone doesn't make him the same person; the server id must match the zone of the
    // current server as well.
    bosses.crossGodKingBossName.roleId = 5, bosses.crossGodKingBossName.serverId = 3;
    EXPECT_TRUE(player.isCanSupportCrossShenWang());    // somebody with the same number on another server
    Servers::s_vecInfo.resize(1);
    Servers::s_vecInfo[0].zone = 3;
    Servers::s_iCurrentIndex = 0;
    EXPECT_FALSE(player.isCanSupportCrossShenWang());    // the player himself
    bosses.demonGodStatus.state = 1, bosses.demonGodStatus.supportable = 1;
    EXPECT_TRUE(player.isCanSupportMonster());
    bosses.demonGodStatus.supported = true;
    EXPECT_FALSE(player.isCanSupportMonster());

    role<RoleLevy>().workerFree = true;
    for (const auto& [sort, state] : std::vector<std::pair<int, int>>{{2, 0}, {0, 1}, {-4, 1}, {1, 2}, {-5, 3}})
        EXPECT_EQ(player.getCollectState(sort), state) << sort;

    player.mails[1].flags = 1;
    EXPECT_FALSE(player.hasMailNotify());
    player.mails[2].flags = 2;
    EXPECT_TRUE(player.hasMailNotify());
}

TEST_F(EventDots, RecruitmentChestsAndLogins) {
    // One second short of 172800, which is 48 hours.
    role<RoleRecruit>().recruit.blueDrawTime = int(device.second) - 172799;
    EXPECT_FALSE(player.canZhaoxianWithoutSpeedJinbi());
    device.second += 1;
    EXPECT_TRUE(player.canZhaoxianWithoutSpeedJinbi());
    add<OtherItem>({.itemId = 7});
    add<OtherItem>({.itemId = 3});
    EXPECT_FALSE(player.canOpenBox());    // a golden chest and a silver key
    add<OtherItem>({.itemId = 4});
    EXPECT_TRUE(player.canOpenBox());

    auto& login = role<RoleLoginEvents>();
    login.signIn.normalDays.resize(27);
    // Three boxes are taken already, and the fourth needs 28 days.
    login.monthSignBoxes = {1, 1, 1};
    EXPECT_FALSE(player.getSignFloorBox());
    login.signIn.normalDays.resize(28);
    EXPECT_TRUE(player.getSignFloorBox());
    EXPECT_FALSE(player.has7DayLoginToTake());    // no records yet
    role<RoleTasks>().achievements[10004].progress = 1;
    EXPECT_TRUE(player.has7DayLoginToTake());
    row<AchievementTableData>(1006).type = 1;
    role<RoleTasks>().achievements[1006].progress = 1;
    EXPECT_TRUE(player.hasContinusLoginToTakeGift());
}

TEST_F(EventDots, EventsWithSeveralPages) {
    bool find, treasure, delegate, feedback;
    const auto love = [&] { return player.isActLoveGodRedPoint(find, treasure, delegate, feedback); };
    EXPECT_FALSE(love() || player.isActLuckyRollRedPoint() || player.isStandardLayerRedPoint());
    // These dots come from the events being open and not yet looked at; there is nothing to take
    // so far.
    open(84).tasks = {18}, open(83), open(3).tasks = {12};
    EXPECT_TRUE(love() && player.isActLuckyRollRedPoint() && player.isStandardLayerRedPoint());
    // Storing 55, the value open() gave the events, marks them as seen and leaves only the real
    // causes.
    for (const auto key : {Role::getActLoveGodStr, Role::getActLuckyRollStr, Role::getStandardLayerStr})
        userDefaults().setInt(key(), 55);
    EXPECT_FALSE(love() || player.isActLuckyRollRedPoint() || player.isStandardLayerRedPoint());

    auto& draws = role<RoleDrawEvents>();
    draws.loveFeedback.table.steps.resize(1);
    draws.loveFeedback.table.steps[0].stepId = 1;
    // The total starts at 100, so 99 recharged reaches no step and 100 reaches the first.
    draws.loveFeedback.startTotal = 100;
    player.SetRoleValue(RV_RECHARGED, 99);
    row<ActivityLoveMiBaoTableData>(4).activity = 184;
    // Row 4 belongs to event 184, that is 100 + 84, and its free gift is taken, so this page stays
    // dark until the list is emptied.
    draws.loveTreasure.freeTaken = {4};
    row<DiscoverTreasureModelTableData>(1).itemId = 60, row<DiscoverTreasureModelTableData>(1).count = 1;
    EXPECT_FALSE(love());
    player.SetRoleValue(RV_RECHARGED, 100);
    EXPECT_TRUE(love() && feedback && !find && !treasure && !delegate);
    draws.loveTreasure.freeTaken = {};
    finishedTask(18, 18);
    add<OtherItem>({.itemId = 60});
    EXPECT_TRUE(love() && find && treasure && delegate);

    draws.luckyRollData.boxes = {{10, 0}, {20, 0}};
    // Taken boxes are noted by their number of draws: 10 is taken, and the box at 20 lacks one
    // draw.
    draws.luckyRollInfo.draws = 19, draws.luckyRollInfo.takenBoxes = {10};
    EXPECT_FALSE(player.isActLuckyRollRedPoint());
    draws.luckyRollInfo.draws = 20;
    EXPECT_TRUE(player.isActLuckyRollRedPoint());

    row<ActivityTableData>(103).gifts = {{10, 0}, {20, 0}};
    auto& progress = role<RoleHeroEvents>().timeHeroProgress;
    progress.progress = 20, progress.boxes = {0, 1};    // by index
    EXPECT_FALSE(player.isStandardLayerRedPoint());
    finishedTask(12, 13);    // of another kind of event
    EXPECT_FALSE(player.isStandardLayerRedPoint());
    // Index 1, the box at 20, is no longer taken, and the progress of 20 reaches it.
    progress.boxes = {0};
    EXPECT_TRUE(player.isStandardLayerRedPoint());
}
