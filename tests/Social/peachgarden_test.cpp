// The peach garden, as a player sees it while his brothers play elsewhere.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/GameMain/Social/PeaceGard/jumps.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/StaticData/LordTables.h"
#include "server/BareLine.h"
#include "server/answers/Social/friends.h"
#include "server/brotherhoods.h"
#include "tests/Looks.h"
#include "tests/Owning.h"
#include "tests/kit/OwnRows.h"

namespace {

// Founds, joins and leaves a brotherhood through the client's screens while a second account acts
// over its own line, so that its steps reach the player as messages. The helpers build on each
// other: open() shows the garden, found() creates a brotherhood from there, and swear() adds the
// comrade and starts it, leaving two of three places taken. Tests then move the clock, push states
// or edit the client's members to reach the other cases.
class PeachGarden : public Owning {
protected:
    PeachGarden() {
        order("level 60");
        for (const int gift : {748101, 748102, 748103}) own(gift, 9);
        EXPECT_EQ(comrade.order("level 60"), "");
        comrade.happen([](server::Player& p, server::Answer& a) {
            give(p, {server::items(748101, 9), server::items(748102, 9), server::items(748103, 9)}, a);
        });
        // With one friend the invitation panel has a single row, so its InviteBtn can mean nobody
        // but the comrade.
        server().happen([&](server::Player& p, server::Answer&) { p.kept<server::Friends>().ids = {comrade.roleId()}; });
        play::wait(3);
    }
    static void open() {
        mainScene().selectPeachGradenLayer();
        play::wait(1);
        if (shown("RefuseBtn")) tap("RefuseBtn");    // a lord's invitation
        play::wait(0.5f);
    }
    static bool told(int error) { return play::reads(StringManager::getErrorCodeDec(error)); }
    void found() {
        open();
        tap("DoAwake");
        play::wait(0.5f);
        play::type("shurukuangName", "Peach Three");
        play::type("shurukuangName2", "Eldest");
        tap("CreatClick");
        play::wait(0.5f);
    }
    void swear() {
        found();
        tap("InviteBtn");
        play::wait(0.5f);
        // The panel's name is needed, because the garden has an InviteBtn as well.
        tap("PeachGarden_InvitePanelCCB.InviteBtn");
        play::wait(0.5f);
        tap("guanbi");
        play::wait(0.5f);
        // id() is read from the client's role, so the answer to the founding must have arrived by
        // now.
        comrade.send(STRUCT_NC_BROTHERS_OK_INVITE{id(), "Second"});
        play::wait(0.5f);
        tap("StartBtn");
        play::wait(10);
        play::tap(stage::Point{320, 100});
        play::wait(1);
    }
    // 0 while the player belongs to no brotherhood, which tests use to tell that nothing was
    // founded or that he has left.
    static int64_t id() { return role<RoleBrotherhood>().brothers.brothersId; }

    server::BareLine& comrade = server().bareLine("comrade");
};

}    // namespace

TEST_F(PeachGarden, WhatTheBoxesShowIsCheckedAndSent) {
    constexpr int nothingTyped = 150, sameTwice = 151;
    open();
    tap("DoAwake");
    play::wait(0.5f);
    play::type("shurukuangName", "Peach Three");
    // The overlong name isn't kept, and neither is the good one before it: with the other box
    // filled, CreatClick still complains that nothing is typed.
    play::type("shurukuangName", "A name that is much too long");
    EXPECT_TRUE(says("FAMILY_NAME_LENGTH_ERR"));
    play::type("shurukuangName2", "Eldest");
    tap("CreatClick");
    EXPECT_TRUE(told(nothingTyped));
    play::type("shurukuangName", "Eldest");
    tap("CreatClick");
    EXPECT_TRUE(told(sameTwice));
    EXPECT_EQ(id(), 0);
}

TEST_F(PeachGarden, EveryStepOfABrotherShowsWithoutATap) {
    swear();
    EXPECT_TRUE(shown("MissionBtn") && play::reads("Second"));
    comrade.send(STRUCT_NC_BROTHERS_QUIT{id()});
    // Opens the view that tells who is leaving. What follows has to change there without another
    // tap.
    tap("check2Btn");
    play::wait(0.5f);
    EXPECT_TRUE(play::reads("Leaves within the hour"));
    comrade.send(STRUCT_NC_BROTHERS_CANCEL_QUIT{id()});
    play::wait(0.5f);
    EXPECT_FALSE(play::reads("Leaves within the hour"));
    comrade.send(STRUCT_NC_BROTHERS_QUIT{id()});
    order("skip 1h");
    play::wait(1);
    EXPECT_FALSE(play::reads("Second"));
    // The place stays in the array as a free one, marked by a roleId of 0.
    EXPECT_EQ(role<RoleBrotherhood>().brothers.members[1].roleId, 0);
}

TEST_F(PeachGarden, WhoeverIsTouchedTellsAboutHimself) {
    swear();
    auto& members = role<RoleBrotherhood>().brothers.members;
    std::swap(members[1], members[2]);    // as it is when the second of three has left
    mainScene().enterPeachGradenLayer(true);
    play::wait(0.5f);
    tap("Btn2");
    play::wait(0.5f);
    EXPECT_TRUE(shown("OtherHeroInfo"));
}

TEST_F(PeachGarden, AFreePlaceIsFilledByATap) {
    open();
    // The same place is tapped three times in this test, and the outcome depends on the player:
    // without a brotherhood he founds one, as its founder he invites, and when he isn't first he
    // is told why he can't.
    tap("Btn2");
    play::wait(0.5f);
    EXPECT_TRUE(shown("shurukuangName")) << "he founds a brotherhood";
    mainScene().enterMainPage();
    found();
    tap("Btn2");
    play::wait(0.5f);
    EXPECT_TRUE(shown("PeachGarden_InvitePanel")) << "he invites";
    tap("guanbi");
    play::wait(0.5f);

    auto& members = role<RoleBrotherhood>().brothers.members;
    // Moves the player out of the first place, whose holder may invite. Nothing is drawn again
    // before the tap, so the tap itself has to look at the members.
    std::swap(members[0], members[1]);
    tap("Btn2");
    EXPECT_TRUE(says("PeachGarden_DuiZhang"));
}

TEST_F(PeachGarden, WhoRefusesTheLastInvitationOfAPageSeesTheOneBefore) {
    // A page holds ten, so eleven make two. Pushing ten stands for the server's list after the
    // refusal, and the second page that was open no longer exists.
    std::vector<BrothersInviteInfo> all(11, {.brothersId = 1, .brothersName = "Three Hills"});
    server().push(STRUCT_NS_BROTHERS_GET_INVITE_INFO{all});
    play::wait(0.5f);
    tap("PageDown");
    EXPECT_EQ(text("Page"), "2 / 2");
    all.pop_back();
    server().push(STRUCT_NS_BROTHERS_GET_INVITE_INFO{all});
    play::wait(0.5f);
    EXPECT_EQ(text("Page"), "1 / 1");
}

TEST_F(PeachGarden, LeavingIsAskedAndDrawnAtOnce) {
    swear();
    tap("OutBtn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("PeachGardenTips5")) << "what it costs";
    tap("CommonConsumeTip.OKButton");
    play::wait(0.5f);
    // Agreeing doesn't end the membership at once, it marks him as leaving, so quxiao1 can still
    // take it back and clear leaveMark.
    EXPECT_TRUE(shown("MissionBtn")) << "he is still one of them";
    tap("check2Btn");
    play::wait(0.5f);
    tap("quxiao1");
    play::wait(0.5f);
    EXPECT_EQ(role<RoleBrotherhood>().brothers.members[0].leaveMark, 0);
}

TEST_F(PeachGarden, WhoHasLeftIsNotCalledBackFromElsewhere) {
    swear();
    tap("OutBtn");
    play::wait(0.5f);
    tap("CommonConsumeTip.OKButton");
    play::wait(0.5f);
    // He waits out the hour in the city. The news that he is out empties the brotherhood but must
    // not open the garden over what he is doing.
    mainScene().enterMainPage();
    order("skip 1h");
    play::wait(1);
    EXPECT_EQ(id(), 0);
    EXPECT_FALSE(shown("PeaceGarden_MainPanel"));
}

TEST_F(PeachGarden, CountdownsGoOnWhileTheDeviceSleeps) {
    swear();
    BrothersInfo info = role<RoleBrotherhood>().brothers;
    info.inviteCooldown = 7200;
    server().push(STRUCT_NS_BROTHERS_INFO_CHANGE{info});
    tap("check2Btn");
    EXPECT_TRUE(shown("badge2") && !shown("badge3")) << "nobody has a level there";
    // Moves the client's idea of the server's time an hour ahead at one stroke: 7200 - 3600 leaves
    // an hour, and after the short wait the label begins with 00:59:. A countdown that subtracted
    // only the frames it saw would still stand near two hours. The second step uses up the rest.
    TimeOffSetManager::ProofTime(TimeOffSetManager::getServerUTCSecond() + 3600);    // what the server says after an hour
    play::wait(2);
    EXPECT_TRUE(play::shownText("SendTime3").starts_with("00:59:")) << play::shownText("SendTime3");
    TimeOffSetManager::ProofTime(TimeOffSetManager::getServerUTCSecond() + 3600);
    play::wait(2);
    EXPECT_FALSE(shown("houkeyaoqing3") || shown("SendTime3")) << "he may invite somebody now";
}

TEST_F(PeachGarden, ABoxOpensWithTheReputationThatItNames) {
    std::vector<int> asked;
    server().answer([&](const STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_REQ& ask, server::Answer& a) {
        asked.push_back(ask.box);
        a.reply(STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES{.result = 1});
    });
    // Exactly what the second box asks for, so box 2 opens at its very limit.
    role<RoleBrotherhood>().missions = {.currentDay = 1, .reputation = PeachGardenRewardTableData::getById(2)->reputation};
    mainScene().enterPeachGardenDailyMission();
    play::wait(1);
    tap("Reward3");
    EXPECT_TRUE(asked.empty()) << "it only shows what it holds";
    mainScene().enterPeachGardenDailyMission();
    play::wait(1);
    constexpr int sword = 10001;
    // Counts what is in the bag already and fills it up to three free places. The next sword takes
    // one of them, and with two left the tap may send nothing, so asked keeps its single entry.
    own(sword, bagLimit - 3 - Role::self()->bag.getAllStackNum());    // there is room for three things
    tap("Reward2");
    EXPECT_EQ(asked, std::vector{2});
    own(sword);
    tap("Reward2");
    EXPECT_EQ(asked, std::vector{2}) << "and now only for two";
}

TEST_F(PeachGarden, EveryMissionLeadsSomewhere) {
    order("level 100");
    order("won 6 4");
    swear();
    const auto leads = [](const std::function<void()>& go) {
        // The garden is opened before each mission, because a jump counts as working when the
        // garden is gone afterwards.
        mainScene().enterPeachGradenLayer(true);
        play::wait(0.5f);
        go();
        play::wait(1.5f);
        return !shown("PeaceGarden_MainPanel");
    };
    for (const auto [kind, row] : PeachGardenActivityTableData::dataMap)
        EXPECT_TRUE(leads([kind = kind] { brothers::goToMission(kind); })) << row->jump;
}

TEST_F(PeachGarden, AMissionThatLeadsToTheLuckyRunOpensItWhileItRuns) {
    const PeachGardenActivityTableData sample = *PeachGardenActivityTableData::dataMap.begin()->second;
    OwnRows<PeachGardenActivityTableData> missions;
    PeachGardenActivityTableData& mission = missions.add(sample.id) = sample;
    mission.jump = 46;
    swear();
    // The event is closed at first, so the mission gives a text and leaves the garden open. Once
    // the event runs, the same call has to open it.
    brothers::goToMission(mission.id);
    EXPECT_TRUE(play::reads(textOf("ACTIVITY_CLOSED")));
    EXPECT_TRUE(shown("PeaceGarden_MainPanel"));
    order("event open 756045");
    play::wait(1);
    brothers::goToMission(mission.id);
    play::wait(1);
    EXPECT_TRUE(shown("LuckyRun"));
}

// ---- With the longest names

namespace {
class GardenLooks : public Looks {};
}    // namespace

TEST_F(GardenLooks, OfTheGardenAndItsDialogs) {
    becomeGreat(longName);
    // The members below are written straight into the role without a message, so the time at which
    // they were told is set by hand.
    role<RoleBrotherhood>().toldAt = TimeOffSetManager::getServerUTCSecond();
    BrothersInfo& info = role<RoleBrotherhood>().brothers;
    info = {.brothersId = 1, .state = 1, .name = longChineseName, .swornValue = 99999};
    // The player takes the first place, the others get 1001 and 1002. Only the last has a
    // countdown: 86399 seconds, one short of a day, are 23:59:59.
    for (int i = 0; i < 3; ++i)
        info.members[i] = {.roleId = i ? 1000 + i : Role::self()->roleId,
                           .title = "MMMMMMMM",
                           .playerName = i == 1 ? longChineseName : longName,
                           .level = highest,
                           .masterId = 748001 + i,
                           .kickCountdown = i == 2 ? 86399 : 0,
                           .reputation = 99999};
    mainScene().enterPeachGradenLayer(true);
    look("PeaceGarden_MainPanel");
    mainScene().enterPeachGradenMoreInfo();
    look("PeachGarden_MoreInfo");
    mainScene().enterPeachGradenMyInfo();
    look("PeachGarden_MyInfo");
    STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES ranks{.time = 1700000000, .ownRank = 999, .ownScore = 99999};
    ranks.first = {.name = longChineseName};
    for (int i = 0; i < 3; ++i) {
        ranks.first.titles[i] = "MMMMMMMM", ranks.first.playerNames[i] = longName;
        ranks.first.levels[i] = highest, ranks.first.masterIds[i] = 748011 + i;
    }
    for (int i = 0; i < 12; ++i) ranks.ranks.push_back({longChineseName, 99999});
    mainScene().enterPeachGradenRankList(ranks);
    look("PeachGarden_RankList");
}
