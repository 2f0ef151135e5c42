// Workers at the farms of friends, and of other accounts.
#include "server/answers/Estate/workers.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/GameMain/Estate/Levy/farms.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/MessageId.h"
#include "server/BareLine.h"
#include "server/Rivals.h"
#include "server/answers/Social/friends.h"
#include "tests/Hands.h"
#include "tests/Looks.h"
#include "tests/Owning.h"

namespace {

// Sends workers to farms and follows them on both sides, through the pages of one player and
// through a second account that speaks to the server without any pages. The fixture collects the
// other roles of the server, robots left out, to serve as friends. Some tests change the server's
// records and look at its answers, others push answers to the client and look at its texts. Moving
// the clock past eight hours brings a worker home.
class WorkersTest : public Owning {
protected:
    WorkersTest() {
        order("level 30");
        server().happen([&](server::Player&, server::Answer& a) { rivals = server::rivalsOf(a.world); });
        std::erase_if(rivals, server::isRobot);
        play::wait(3);
    }
    // Takes the first roles of the list, so count must not exceed its size. Only the server's
    // record changes; the client learns of its friends when it next asks.
    void befriend(int count) {
        server().happen([&](server::Player& p, server::Answer&) {
            p.kept<server::Friends>().ids.assign(rivals.begin(), rivals.begin() + count);
        });
    }
    // The given role's farm is put first; 0 asks for none in particular.
    static void open(int roleId = 0) {
        mainScene().selectCollectDagong(roleId);
        play::wait(0.5f);
    }
    static const RoleLevy& levy() { return role<RoleLevy>(); }

    std::vector<int32_t> rivals;
};

}    // namespace

TEST_F(WorkersTest, AWorkerComesHomeAfterEightHoursWithThePromisedSilver) {
    open();
    EXPECT_EQ(text("CollectDaGongCCB.PlayerName"), "Imperial Farm");
    const int pay = std::stoi(text("shengyucishu"));
    EXPECT_EQ(pay, 10);
    // Two quick taps must send one worker only, so the count goes from 10 to 9 and not to 8.
    play::tapTwice("NodeFarm");
    EXPECT_TRUE(says("FRIEND_WORK_USE_FARMER_SUCCESS"));
    EXPECT_EQ(text("lblCountdown"), "8");
    EXPECT_TRUE(shown("DagongFarmer.busy"));
    EXPECT_EQ(text("shengyucishu"), "9");
    // Kept now, because the payment and the log entry are both compared with it later.
    const std::string promised = text("lblyinbi");
    tap("FastCollectClick");
    EXPECT_TRUE(says("NO_DIVINE_TREE_BLESSING_TO_RECEIVE"));

    // At eight hours exactly the gift isn't reported yet, but a minute later it is.
    order("skip 8h");
    EXPECT_FALSE(workGiftWaits());
    order("skip 1m");
    EXPECT_TRUE(workGiftWaits());    // the farm's mark comes by itself
    open();
    const int before = value(RV_SILVER);
    // The second tap must not fetch the gift again, or the silver would exceed what was promised.
    play::tapTwice("miFarmEndClick");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_SILVER), before + std::stoi(promised));
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    tap("BagGiftOpenInfo.OK");
    play::wait(0.5f);
    EXPECT_FALSE(shown("DagongFarmer.busy"));
    tap("logClick");
    EXPECT_EQ(text("giftName1"), promised + " silver");
}

TEST_F(WorkersTest, AnImpossibleFarmStandsLast) {
    constexpr int least = std::numeric_limits<int>::min();
    // The smallest integer has no positive counterpart, so an order that negates levels or ids
    // would overflow on it. Such a farm still has to be sorted, behind the Imperial Farm.
    role<RoleLevy>().work.farms = {{least, {.roleId = least, .level = least, .freePlaces = least}}};
    EXPECT_EQ(farmsInOrder(0).back().owner.roleId, least);
}

TEST_F(WorkersTest, FarmsStandInTheirOrderTenToAPage) {
    befriend(11);
    open(rivals[10]);
    const std::vector<Farm> farms = farmsInOrder(rivals[10]);
    // Eleven friends and the Imperial Farm make twelve: ten on the first page and two on the
    // second, where the last one is the second entry.
    ASSERT_EQ(farms.size(), 12u);
    EXPECT_EQ(farms.front().owner.roleId, rivals[10]);
    EXPECT_EQ(text("CollectDaGongCCB.PlayerName"), farms.front().owner.name);
    // The requested farm stands first whatever its rank, so the comparison begins with the second
    // and third.
    for (size_t i = 2; i < farms.size(); ++i) {
        const auto place = [](const Farm& farm) {
            // Farms are ranked by state, then by higher level, then by higher id. Strictly smaller
            // also means that no two farms may share a place.
            return std::tuple(Role::self()->getCollectState(farm.sortClass()), -farm.owner.level, -farm.owner.roleId);
        };
        EXPECT_LT(place(farms[i - 1]), place(farms[i]));
    }
    EXPECT_EQ(text("TopItemPage.Page"), "1/2");
    tap("PageDown");
    EXPECT_EQ(text("CollectDaGongCCB.PlayerName", 2), farms.back().owner.name);

    // A worker who finishes while the player turns pages can be fetched from any of them.
    tap("PageUp");
    tap("NodeFarm", 2);
    order("skip 8h");
    order("skip 1m");
    tap("PageDown");
    tap("FastCollectClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
}

TEST_F(WorkersTest, TheServerRefusesWithTheCodeOfEachReason) {
    befriend(9);
    // Starts each case with one friend and an empty record of workers, so that no refusal stems
    // from the case before. The change is applied last, on top of that.
    const auto send = [&](int32_t farm, const std::function<void(server::Workers&)>& change = {}) {
        server::BareLine& comrade = server().bareLine("comrade");
        comrade.happen([&](server::Player& p, server::Answer&) {
            p.kept<server::Friends>().ids = {rivals[0]};
            p.kept<server::Workers>() = {};
            if (change) change(p.kept<server::Workers>());
        });
        return comrade.ask<STRUCT_NS_FRIEND_USE_WORKER>(STRUCT_NC_FRIEND_USE_WORKER{farm}).result;
    };
    const auto busy = [](int count) {
        return [count](server::Workers& own) {
            // The keys run from 0 down to -4 and so can't coincide with the farm asked for, which
            // would bring the refusal for a worker already there.
            for (int i = 0; i < count; ++i) own.away[-i] = {.startTime = 1};
        };
    };
    EXPECT_EQ(send(rivals[1]), -1);
    // Farm 1 needs no friendship, so what is refused here is the second worker at the same place.
    EXPECT_EQ(send(1, [](server::Workers& own) { own.away[1] = {}; }), -2);
    EXPECT_EQ(send(1, busy(5)), -4);
    EXPECT_EQ(send(1, [](server::Workers& own) { own.sentToday = 10; }), -5);
    server().happen([&](server::Player&, server::Answer& a) {
        // The guests start now, so they still occupy all five places when the request comes.
        for (int guest = 1; guest <= 5; ++guest)
            a.world.player(rivals[0])->kept<server::Workers>().guests[guest] = int32_t(TimeOffSetManager::getServerUTCSecond());
    });
    EXPECT_EQ(send(rivals[0]), -3);
    // The same request without any change is accepted, which shows that the refusals came from the
    // changes.
    EXPECT_EQ(send(1), 0);
}

TEST_F(WorkersTest, EachRefusalHasItsTextAndChangesNothing) {
    open();
    const std::pair<int32_t, const char*> cases[] = {{-1, "FRIEND_WORK_USE_FARMER_FAIL"},
                                                     {-2, "FRIEND_WORK_USE_FARMER_FAIL"},
                                                     {-3, "FRIEND_WORK_NO_IDLE_PLACE"},
                                                     {-4, "FRIEND_WORK_NO_IDLE_FARMER"},
                                                     {-5, "ERR_EVERY_DAY_WORK_TIMES"}};
    for (const auto& [result, key] : cases) {
        // The answers are pushed without a request, so this tests the client alone. The first two
        // codes share one text, and none of the five may use up a turn.
        server().push(STRUCT_NS_FRIEND_USE_WORKER{result});
        play::wait(0.2f);
        EXPECT_TRUE(says(key)) << result;
    }
    EXPECT_EQ(levy().levy.workUsesToday, 0);
    server().push(STURCT_NS_FRIEND_TAKE_WORK_GIFT{1});
    play::wait(0.2f);
    EXPECT_TRUE(says("FRIEND_WORK_TAKE_GIFT_FAIL"));
}

TEST_F(WorkersTest, AnotherAccountsWorkerLeavesSomethingAndKeepsTheFriendship) {
    server::BareLine& comrade = server().bareLine("comrade");
    const int32_t me = Role::self()->roleId;
    comrade.happen([&](server::Player& p, server::Answer&) { p.kept<server::Friends>().ids = {me}; });
    EXPECT_EQ(comrade.ask<STRUCT_NS_FRIEND_USE_WORKER>(STRUCT_NC_FRIEND_USE_WORKER{me}).result, 0);
    play::wait(0.2f);
    // The reward and the mark of the log arrive without this player having asked for anything.
    EXPECT_EQ(levy().visitRewards.size(), 1u);
    EXPECT_TRUE(levy().workLogSign);
    // One of the five places is taken. While that worker is there, the friendship can't be ended
    // either.
    EXPECT_EQ(comrade.ask<STRUCT_NS_FRIEND_ASK_WORK>(STRUCT_NC_FRIEND_ASK_WORK{}).farms[me].freePlaces, 4);
    EXPECT_EQ(comrade.ask<STRUCT_NS_FRIEND_DEL_FRIEND>(STRUCT_NC_FRIEND_DEL_FRIEND{me}).result, -3);

    open();
    EXPECT_TRUE(shown("LogTip"));
    tap("logClick");
    EXPECT_TRUE(shown("CollectDaGongLogCCB.giftName2"));
    // Opening the log clears both the flag in the state and its mark on the page.
    EXPECT_FALSE(levy().workLogSign || shown("LogTip"));
}

TEST_F(WorkersTest, WithoutAFreeFarmFriendsAreOfferedFirst) {
    open();
    // Without friends the Imperial Farm is the only one, and this worker makes it unavailable.
    tap("NodeFarm");
    play::wait(0.3f);
    EXPECT_TRUE(shown("FriendInfo01") && shown("CommendNode"));
    const float heading = play::find("FriendInfo01").convertToWorldSpace({}).y,
                farm = play::find("CollectDaGongCCB").convertToWorldSpace({}).y;
    // Heights grow upwards on the screen, so the larger one means that the heading stands above
    // the farm.
    EXPECT_GT(heading, farm);
    const size_t farms = levy().work.farms.size();
    tap("addClick");
    play::wait(0.5f);
    EXPECT_EQ(levy().work.farms.size(), farms + 1);
}

TEST_F(WorkersTest, ACountOutOfAllRangeLeavesTheWholeDay) {
    open();
    // Of ten turns, 7 used leave 3. The smallest integer would overflow when subtracted from ten,
    // so it has to count as none used.
    for (const auto& [sent, left] : {std::pair{7, "3"}, {0, "10"}, {INT_MIN, "10"}}) {    // he may look at midnight
        server().push(STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA{.levy = {.workUsesToday = sent}});
        play::wait(0.5f);
        EXPECT_EQ(text("shengyucishu"), left);
    }
}

TEST_F(Looks, Workers) {
    // Static, so that the answers below can use them without a capture.
    static const CSFriendRoleWorkData lord{7, highest, longName, 2, 737104, 0, 900103};
    static const int32_t now = int32_t(TimeOffSetManager::getServerUTCSecond());
    server().answer([](const STRUCT_NC_FRIEND_ASK_WORK&, server::Answer& a) {
        // One worker has just begun. The other left 30000 seconds ago, which is more than the
        // 28800 of eight hours, so the picture shows both a busy and a finished one.
        STRUCT_NS_FRIEND_ASK_WORK work{.workers = {{7, {0, now, 98, 99}}, {8, {0, now - 30000, 98, 99}}}};
        for (int id = 7; id < 10; ++id) work.farms[id] = lord, work.farms[id].roleId = id;
        a.reply(work);
    });
    server().answer([](const STRUCT_NC_FRIEND_ASK_WORK_LOG&, server::Answer& a) {
        // One entry carries an item and the other silver only, so both forms of a line are drawn.
        a.reply(STRUCT_NS_FRIEND_ASK_WORK_LOG{{{true, longName, 99999, 0, 0, 722010, 99}, {false, longName, 99999, 0}}});
    });
    mainScene().selectCollectDagong(0);
    look("CollectDaGongLayer");
    tap("logClick");
    look("CollectDaGongLayer");
    mainScene().enterCollectDaGongItem({.kind = 5, .id = 722010, .count = 1});
    look("CollectDaGongItem");
}
