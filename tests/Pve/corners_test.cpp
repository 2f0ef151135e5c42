// What stands around the chapter map, and what pops up over it.
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "protocol/exploration.h"

namespace {

// Puts the logged-in role into a state, opens the chapter map, and checks which buttons, texts and
// pop-ups stand there or which screen a tap leads to. The state comes from messages pushed by the
// server, from orders, or from fields written straight into the client's role. Most cases set it
// before the map opens, while some change it under an open map and expect the map to follow. The
// tests about pop-ups count visits, since a visit makes at most one offer.
struct Corners : Travelling {
    static int now() { return TimeOffSetManager::getServerUTCSecond(); }

    // What a visit of the map offers.
    static std::string offers() {
        openMap();
        std::string names;
        // The names are joined without a separator, so a result equal to one name also proves that
        // the other two stayed away.
        for (const char* screen : {"Activity_shouchong", "ContinuousLoginLayer", "Activity_SuperMonthNew"})
            if (shown(screen)) names += screen;
        leaveMap();
        return names;
    }
};

TEST_F(Corners, TheIdleBoxFillsForTwelveHours) {
    server().push(STRUCT_NS_ROLE_GUAJI_DATA_RTN{});
    play::wait(0.1f);
    openMap();
    EXPECT_FALSE(shown("box_btn"));
    // 10800 - 5 = 10795 seconds have passed, which is 02:59:55. The prefix leaves room for the
    // seconds that run during the wait.
    server().push(STRUCT_NS_ROLE_GUAJI_DATA_RTN{now() - 3 * 3600 + 5});
    play::wait(1.5f);
    EXPECT_TRUE(play::shownText("timeleft_txt").starts_with("02:59:5"));
    EXPECT_FALSE(shown("idleBox_tips"));
    // Five more seconds carry the box past three full hours, and only then does the tip appear.
    play::wait(5);
    EXPECT_TRUE(shown("idleBox_tips"));
    EXPECT_FALSE(shown("idlefull_img"));

    // Twenty hours are cut to the twelve that the box holds.
    server().push(STRUCT_NS_ROLE_GUAJI_DATA_RTN{now() - 20 * 3600});
    play::wait(0.2f);
    EXPECT_EQ(play::shownText("timeleft_txt"), "12:00:00");
    EXPECT_TRUE(shown("idlefull_img"));
    tap("box_btn");
    EXPECT_TRUE(cameTo("IdleReward"));
}

TEST_F(Corners, TheIdleGateIsTheLastOneWon) {
    auto& records = Role::self()->campaigns;
    records[1000].stars[0] = 3;    // a dungeon
    // Neither entry may count: 1000 lies outside the chapters and 21 has no stars, so 20 remains
    // the last.
    records[21].stars[0] = 0;
    EXPECT_EQ(idleGate(), (GatePlace{7, 20, 3}));
    records.clear();
    EXPECT_EQ(idleGate(), (GatePlace{1, 1, 0}));
}

TEST_F(Corners, ArtifactsLeadToTheNextOneAndThenToTheirGrowth) {
    userDefaults().setBool("GodEquipLayerIntrPic", true);
    openMap();
    tap("GodEquipBtn");
    EXPECT_TRUE(cameTo("GodEquipLayer"));
    leaveMap();

    auto& own = role<RoleEquipment>().artifact;
    own = {.ids = std::vector<int32_t>(99, 1), .level = 9999, .refineLevel = 9999};
    openMap();
    EXPECT_FALSE(shown("TipGodEquipFULL"));
    // Growth needs both room and material. The mark must appear without the map being opened anew.
    own.refineLevel = 0;
    order("give 733002 99");
    EXPECT_TRUE(shown("TipGodEquipFULL"));
    tap("GodEquipFULLBtn");
    EXPECT_TRUE(cameTo("GodEquipUPLayer"));
}

TEST_F(Corners, ExplorationShowsBeforeItOpens) {
    for (const auto& [level, there, opens] : {std::tuple{19, false, false}, {20, true, false}, {22, true, true}}) {
        order(format("level %d", level));
        openMap();
        ASSERT_EQ(shown("FindBtn"), there) << level;
        if (there) tap("FindBtn");
        EXPECT_EQ(cameTo("FindChooseLayer"), opens) << level;
        leaveMap();
    }
}

TEST_F(Corners, EachVisitMakesOneOfferAndNoneTwice) {
    server().happen([](server::Player& p, server::Answer&) { p.role().activity.firstRecharge = {}; });
    logInAgain();
    role<RoleShops>().monthCard = {now(), false};
    role<RoleScreens>().roleRecords.clear();
    for (const char* offer : {"Activity_shouchong", "ContinuousLoginLayer", "Activity_SuperMonthNew", ""})
        EXPECT_EQ(offers(), offer);
    // The offers already made are remembered beyond a login.
    logInAgain();
    EXPECT_EQ(offers(), "");
}

TEST_F(Corners, ABeginnerIsOfferedHelpAfterHisFirstPoorVictory) {
    standBefore(1, 3);
    role<RoleEvents>().activityBlock.firstRecharge = {};
    EXPECT_EQ(offers(), "");
    for (const char* offer : {"Activity_shouchong", ""}) {
        // Set again for the second visit, so that the earlier offer and not a missing defeat of
        // stars keeps it quiet.
        role<RoleCampaign>().lastWinHadThreeStars = false;
        EXPECT_EQ(offers(), offer);
    }
}

TEST_F(Corners, ANewLevelComesBeforeAnyOffer) {
    role<RoleScreens>().roleRecords.clear();
    role<RoleCampaign>().levelUpNoticePending = true;
    openMap();
    EXPECT_TRUE(shown("PlayerLevelUp"));
    EXPECT_LT(Role::self()->getRoleRecordData(4), 0);
}

TEST_F(Corners, ACardToShareComesBeforeAnyOfferAndTheFriendsRankAfterIt) {
    RoleCampaign& asked = role<RoleCampaign>();
    role<RoleScreens>().roleRecords.clear();
    role<RoleScreens>().shareFlag = true;
    asked.shareChapter = true;
    asked.shareFriendsRank = 3;
    openMap();
    EXPECT_TRUE(cameTo("ShareLayer"));
    EXPECT_EQ(asked.shareFriendsRank, 3);
    EXPECT_LT(Role::self()->getRoleRecordData(4), 0);

    // The rank waits until the share screen reports that it closed; then both requests are used
    // up.
    broadcast(shareClosed, 3);
    EXPECT_TRUE(cameTo("ShareFriendEffect"));
    EXPECT_FALSE(asked.shareChapter || asked.shareFriendsRank);
}

}    // namespace
