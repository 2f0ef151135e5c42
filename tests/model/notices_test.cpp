// What the server tells about events and other features, and what the player's copy makes of it.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/UserDefaults.h"
#include "protocol/eventstate.h"
#include "protocol/rechargereturn.h"
#include "tests/model/Model.h"

namespace {

struct Notices : Model {
    // An event of this type opens or closes.
    void notice(int type, bool open, int begin = 50) {
        // The row has to be there before the notice: for a type without one the notice is stored,
        // but no openFlags entry is made, as the first test shows.
        row<ActivityTableData>(type).type = type;
        arrive(STRUCT_NS_ACTIVITY_REFRESH{type, open, begin, 60});
    }
    // Takes the number of a menu entry, which is not the type of the event that lights it.
    bool dot(int entry) { return player.hasActivityNotification(ActivityChooseCCB_Type{entry}); }
};

}    // namespace

TEST_F(Notices, AreKeptEvenForUnknownEvents) {
    arrive(STRUCT_NS_ACTIVITY_REFRESH{211, true, 50, 60});
    EXPECT_EQ(role<RoleEvents>().quizActivityId, 211);
    EXPECT_EQ(player.activities.infos.at(211).beginTime, 50);
    arrive(STRUCT_NS_ACTIVITY_REFRESH{211, false, 50, 60});
    // The lookup with at would throw if the entry were gone, so this also says that closing keeps
    // the entry and sets its begin to 0.
    EXPECT_EQ(player.activities.infos.at(211).beginTime, 0);
    EXPECT_TRUE(role<RoleEvents>().openFlags.empty());
}

TEST_F(Notices, ChangeWhatTheirTypeSays) {
    for (const int type : {3, 14, 28, 79}) {
        notice(type, true);
        EXPECT_TRUE(role<RoleEvents>().openFlags[type]) << type;
        notice(type, false);
        EXPECT_FALSE(role<RoleEvents>().openFlags[type]) << type;
    }

    // The flag is set by hand, because what is checked here is that the closing notice clears it.
    role<RoleDrawEvents>().mysteryMerchantFlag = true;
    notice(9, false);
    EXPECT_FALSE(role<RoleDrawEvents>().mysteryMerchantFlag);

    row<ActivityTableData>(25).level = 10;
    notice(25, true);
    // Below the level in the event's row an opening leaves the begin time at 0. Reaching the level
    // later doesn't make up for it here; the notice is sent once more.
    EXPECT_EQ(role<RoleGameEvents>().iceGiftBeginTime, 0);
    player.SetRoleValue(RV_LEVEL, 10);
    notice(25, true);
    EXPECT_EQ(role<RoleGameEvents>().iceGiftBeginTime, 50);
}

TEST_F(Notices, OfAnEndPutOutTheDotOfItsEntry) {
    role<RoleRechargeEvents>().dailyFirstRecharge.recharged = true;
    constexpr std::pair<int, int> entries[] = {{39, 3},  {34, 7},  {68, 9},  {57, 10}, {9, 16},  {66, 18}, {61, 21}, {19, 22},
                                               {60, 25}, {62, 26}, {63, 27}, {15, 28}, {58, 29}, {59, 30}, {14, 31}};
    // The dot is lit by hand and the event closed. Then the two updates run, so the check also
    // fails if one of them lights the dot again.
    for (const auto& [type, entry] : entries) {
        notice(type, true);
        player.setActivityNotification(ActivityChooseCCB_Type{entry}, true);
        notice(type, false);
        player.updateChengzhangjihua();
        player.setDailyShouCiChongZhiTips();
        EXPECT_FALSE(dot(entry)) << type;
    }
}

TEST_F(Notices, OfAnIceGiftAreNewUntilHeLooks) {
    constexpr int iceGift = 25, entry = 43;
    row<ActivityTableData>(iceGift).level = 10;
    notice(iceGift, true);
    EXPECT_FALSE(dot(entry)) << "he is too young";
    player.SetRoleValue(RV_LEVEL, 10);
    notice(iceGift, true);
    EXPECT_TRUE(dot(entry));
    notice(iceGift, false);
    EXPECT_FALSE(dot(entry));

    // The stored value is the begin time of the event he looked at, not the time of the look. An
    // event that begins at 50 is therefore known, and one that begins at 51 is new.
    userDefaults().setInt(Role::getIceGiftKey(), 50);    // as the hub does
    notice(iceGift, true);
    EXPECT_FALSE(dot(entry));
    notice(iceGift, true, 51);
    EXPECT_TRUE(dot(entry));
    // Stored settings may outlive the test, so the key is taken out again.
    userDefaults().remove(Role::getIceGiftKey());
}

// The exchange isn't new any more on the day of the last look.
TEST_F(Notices, OfAnExchangeAreNewEachDay) {
    const std::string key = "heroexchangeactivity0";
    // The clock moves an hour into the day. A look one minute ago then falls on the same day, and
    // one two hours ago on the day before.
    device.second += 3600;
    for (const auto& [seen, isNew] : {std::pair{int64_t(0), true}, {device.second - 60, false}, {device.second - 7200, true}}) {
        userDefaults().setInt(key, int(seen));
        notice(23, true);
        player.updateChengzhangjihua();
        EXPECT_EQ(dot(11), isNew) << seen;
    }
    // The last stored look is from the day before, which would light the dot if the event were
    // still open. So it is the closing that puts it out.
    notice(23, false);
    player.updateChengzhangjihua();
    EXPECT_FALSE(dot(11));
    userDefaults().remove(key);
}

// Of each kind one pack is shown: the first, the last, the one that ends soonest.
TEST_F(Notices, OfPacksLeadToOneOfEachKind) {
    const int now = int(device.second);
    // Kind 0 takes the first pack still running, so 2 wins although 3 ends sooner. Kind 1 takes
    // the last, but 6 is bought, which leaves 5. Kind 2 takes the earliest end; 8 and 9 tie at 40
    // and the lower id wins. Kind 3 has nothing but a bought pack, hence null.
    const struct {
        int id, kind, ends;
        bool bought;
    } packs[] = {
        {1, 0, 0, false},  {2, 0, 90, false}, {3, 0, 10, false},    // the first is over just now
        {4, 1, 50, false}, {5, 1, 70, false}, {6, 1, 80, true},  {7, 2, 60, false},
        {8, 2, 40, false}, {9, 2, 40, false}, {10, 3, 20, true},
    };
    STRUCT_NCS_ROLE_LIMITTIMEGIFT_INFO all;
    for (const auto& p : packs) {
        row<LimitTimeGiftTableData>(p.id).kind = p.kind;
        all.packs[p.id] = {p.id, now + p.ends, p.bought};
    }
    arrive(all);
    EXPECT_EQ(limitPack(0)->id, 2);
    EXPECT_EQ(limitPack(1)->id, 5);
    EXPECT_EQ(limitPack(2)->id, 8);
    EXPECT_EQ(limitPack(3), nullptr);
    // Pack 7 is known already. The notice replaces its entry, so it now ends after 30 seconds
    // instead of 60 and comes before pack 8 with its 40.
    arrive(STRUCT_NCS_ROLE_LIMITTIMEGIFT_ADDNEW{{7, now + 30, false}});
    EXPECT_EQ(limitPack(2)->id, 7);
}

TEST_F(Notices, OfBlowsKeepTheNewestOfOthers) {
    player.name = "Ma Chao";
    for (int i = 1; i <= 130; ++i) arrive(STRUCT_NCS_CROSS_SHENWANG_HARM_RESPONSE{{i, i % 13 ? "Pang De" : "Ma Chao"}});
    const auto& harms = role<RoleBosses>().crossGodKingHarms;
    EXPECT_EQ(harms.size(), 100u);
    // Every 13th blow is the player's own and isn't kept. Blow 22 is thus the 21st of the others,
    // and 130 is his own, so the list ends with 129.
    EXPECT_EQ(harms.front().damage, 22);    // 120 blows of others: the first 20 are gone
    EXPECT_EQ(harms.back().damage, 129);
}

TEST_F(Notices, OfTheDailyRebateReplaceItsTable) {
    // The reference is taken before the notices arrive, so they have to change this same object
    // for the checks to see them.
    const RoleRechargeEvents& events = role<RoleRechargeEvents>();
    arrive(STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO{10, {1, 1, 2}, {7, 20}});
    arrive(STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO{11, {3}, {7, 30}});
    // Nothing of the first notice survives: 1 and 2 are no longer taken, and tier 7 has the new
    // level instead of a second entry.
    EXPECT_EQ(events.dailyRebate.taken, std::set<int>{3});
    EXPECT_EQ(events.dailyRebate.tiers.size(), 1u);
    EXPECT_EQ(events.dailyRebate.tiers.at(7).minLevel, 30);
}
