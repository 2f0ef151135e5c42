// Treasure hunts: members of a guild publish their maps, join, and claim what they find.
#include "Classes/Core/role/RoleTreasureMap.h"
#include "protocol/treasuremap.h"
#include "server/mail.h"
#include "tests/Guild/InGuild.h"

using play::shownText, server::BareLine;

namespace {

// Two lords meet in most of these tests. The player acts through the buttons and screens, while a
// second one on a bare line sends requests and reads the plain results. Time is moved on by orders
// to the server, and the fixture starts with the board already open.
struct TreasureMaps : InGuild {
    TreasureMaps() : InGuild("veteran") { visit(); }

    static void visit() {
        mainScene().request(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}, {.wait = true});
        play::wait(0.5f);
    }
    // Asks the server anew at each call, so the list is as fresh as the call, and one kept from
    // earlier does not follow later changes.
    static std::vector<TreamsureMapItems> parties(BareLine& his) {
        return his.ask<NCS_ROLE_TREASUREMAP_OPEN_RESPONSE>(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}).maps;
    }
    // Gives the first party of this publisher, or an empty one if he has none. A test that goes on
    // with the empty one is stopped by no check here.
    static TreamsureMapItems partyOf(BareLine& his, const std::string& publisher) {
        for (const TreamsureMapItems& party : parties(his))
            if (party.publisher == publisher) return party;
        return {};
    }
    // A result of 0 means that he is in; anything else is a refusal. Payment 0 is the one that
    // takes guild coins.
    static int join(BareLine& his, int id, int payment = 1) {
        return his.ask<NCS_ROLE_TREASUREMAP_JOIN_RESPONSE>(NCS_ROLE_TREASUREMAP_JOIN_REQUEST{id, payment}).result;
    }
    static int claim(BareLine& his, int id) {
        return his.ask<NSC_ROLE_TREASUREMAP_GET_REWARDS_RESPONSE>(NSC_ROLE_TREASUREMAP_GET_REWARDS_REQUEST{id}).result;
    }
    static void publish(int seats) {    // the first button, the second or the third
        press("menuCallbackMap");
        look("TreasureMap_my");
        press("miClick");
        look("TreasureMap_puttask");
        // The number becomes part of the button's name: publish(1) presses menuCallbackBuff01,
        // which makes a party for three. publish(3) makes one for ten.
        press("menuCallbackBuff0" + std::to_string(seats));
        press("menuCallbacksure");
        EXPECT_TRUE(says("TREASUREMAP_TASK_SEND"));
    }
};

}    // namespace

TEST_F(TreasureMaps, TheLastSeatBringsTheTreasure) {
    look("TreasureMap_taskLayer");
    const int coins = own().guildCoins;
    BareLine& his = comrade();
    // The party's id is kept, because the same one is asked for again after the player has taken
    // its last seat.
    const NSC_ROLE_TREASUREMAP_REFRESH_JOB_REQUEST first{parties(his)[0].mapId};
    EXPECT_EQ(his.ask<NSC_ROLE_TREASUREMAP_REFRESH_JOB_RESPONE>(first).result, 0);
    press("EnterBtn");
    look("TreasureMap_Map3");
    press("JTBBtn");
    look("CommonConsumeTip");
    press("OKButton");
    EXPECT_EQ(own().guildCoins, coins - 300);
    EXPECT_NE(his.ask<NSC_ROLE_TREASUREMAP_REFRESH_JOB_RESPONE>(first).result, 0) << "nothing is left for others";
    // The treasure can be taken at once, without any skipping of time, since the player's seat was
    // the last.
    EXPECT_TRUE(shown("GetRewardBtn"));
    press("GetRewardBtn");
    EXPECT_TRUE(shown("RewardItemInfoCCB"));
    press("RewardItemInfoCCB.OK");
    // The button goes with the claim, so the reward cannot be taken a second time from here.
    EXPECT_FALSE(shown("GetRewardBtn"));
    press("TreasureMap_Map3.close");
    press("logclick");
    look("TreasureMap_Log");
    EXPECT_TRUE(shown("TreasureMap_LogCCB.Win_other"));
}

TEST_F(TreasureMaps, TheBoardStaysWholeAfterALookAtAPartyThatNobodyHasJoined) {
    NCS_ROLE_TREASUREMAP_OPEN_RESPONSE board;
    for (int i = 1; i <= 12; ++i)
        board.maps.push_back({.mapId = i, .publisher = "Ma Dai", .publisherId = 1, .mapItemId = 738201});
    push(board);
    // News of a single party arrives, as after a look at it. It must update that party and leave
    // the other eleven alone.
    push(NSC_ROLE_TREASUREMAP_REFRESH_JOB_RESPONE{.map = board.maps[0]});
    press("TreasureMap_Map3.close");
    // Has to come before the page is turned, or the server's own board could replace the twelve
    // made here.
    server().hold(NCS_ROLE_TREASUREMAP_OPEN_REQUEST::message_id_);    // which would bring the real ones
    press("PageDown");
    // Twelve parties need two pages. A board that had shrunk to the one refreshed party would have
    // only one.
    EXPECT_EQ(shownText("Page"), "2/2");
    EXPECT_TRUE(shown("TreasureMap_taskCCB"));
    push(board);
    press("MYClick");
    // All twelve belong to another publisher, so the player's own list has nothing to show.
    EXPECT_TRUE(shown("noneOfHis"));
}

TEST_F(TreasureMaps, ANewOneShowsOnTheFarmUntilItIsSeen) {
    server().happen([](server::Player& p, server::Answer& a) { give(p, {server::items(738203, 1)}, a); });
    play::wait(0.5f);
    mainScene().enterCollectLayer(true);
    play::wait(1);
    play::tap(stage::Point{320, 100});    // the first visit is explained
    play::wait(0.5f);
    EXPECT_TRUE(shown("CollectLayer.tips"));
    // Opening the list of his own maps is what counts as seeing the new one. Entering the farm
    // alone does not clear the sign.
    press("menuCallbackMap");
    press("TreasureMap_my.closeBtn");
    mainScene().enterCollectLayer(true);
    play::wait(1);
    EXPECT_FALSE(shown("CollectLayer.tips"));
}

TEST_F(TreasureMaps, APartyFillsByTheHour) {
    BareLine& his = comrade();
    EXPECT_EQ(his.order("value 3 500"), "");
    publish(1);
    const std::string& player = Role::self()->name;
    const TreamsureMapItems party = partyOf(his, player);
    // The party is not full yet, so there is nothing to claim.
    EXPECT_NE(claim(his, party.mapId), 0);
    EXPECT_EQ(join(his, party.mapId), 0);
    EXPECT_NE(join(his, party.mapId), 0) << "twice";
    EXPECT_NE(join(his, -1), 0);
    // Another party is tried here, because he would be refused in the first one anyway, having
    // joined it already.
    EXPECT_NE(join(his, parties(his)[1].mapId, 0), 0) << "he has no guild coins";
    press("MYClick");
    // Only the comrade is counted so far; the publisher takes none of the three seats. Each hour
    // then brings one more lord, 1 + 1 + 1 = 3, and the party is complete.
    EXPECT_EQ(shownText("lblProgress"), "1/3");
    order("skip 1h");
    order("skip 1h");
    EXPECT_TRUE(says("TREASUREMAP_END")) << "two lords have joined";
    EXPECT_TRUE(role<RoleTreasureMap>().treasureWaits);
    // Members claim each for himself. The comrade's claim leaves the player's own treasure
    // waiting, and it is fetched below.
    EXPECT_EQ(claim(his, party.mapId), 0);
    EXPECT_NE(claim(his, party.mapId), 0) << "twice";

    visit();
    press("MYClick");
    press("MYClick");
    press("EnterBtn");
    EXPECT_TRUE(shown("RewardItemInfoCCB"));
    press("RewardItemInfoCCB.OK");
    EXPECT_FALSE(role<RoleTreasureMap>().treasureWaits);

    // Who joins and when is left to chance, so the seed makes sure that the ten come together in
    // the same way on each run.
    order("seed 1");
    publish(3);
    order("skip 8h");
    EXPECT_TRUE(role<RoleTreasureMap>().treasureWaits) << "as a rule also ten find together in time";
}

TEST_F(TreasureMaps, AMapComesBackFromAGuildThatIsTooSmall) {
    BareLine& his = server().bareLine("stranger");
    his.happen([](server::Player& p, server::Answer& a) {
        server::Guild& guild = server::newGuild(a.world);
        // The guild is closed and has one member, so no companions can be found for his map.
        guild.joinMode = JoinMode::Closed;
        admit(p, guild, GuildPost::Leader, a);
    });
    EXPECT_EQ(his.order("give 738201 1"), "");
    // A map is published by the id of the very item, not by its kind. The id is read from the
    // message that brought the item, so the map must be given first.
    const NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST publishing{his.last<STRUCT_NS_ROLE_ITEM_ADD>().item.uuid, 0};
    EXPECT_EQ(his.ask<NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE>(publishing).result, 0);
    // The order comes from the player, but time moves for the whole server, and with it the
    // stranger's party runs out.
    order("skip 8h");
    his.happen([](server::Player& p, server::Answer&) {
        EXPECT_EQ(mailsOf(p).back().title, "Too few companions");
        // The map itself comes back with the letter and is not lost.
        EXPECT_EQ(mailsOf(p).back().annexes.at(0).itemId, 738201);
    });
    EXPECT_TRUE(parties(his).empty());
}

TEST_F(TreasureMaps, ATreasureWaitsInTheGuildForThreeDays) {
    // Compares the flag on the player's side with the server's at each call, so a change that
    // never reached the player fails here too.
    const auto waits = [&] {
        const bool here = role<RoleTreasureMap>().treasureWaits;
        server().happen([&](const server::Player& p, server::Answer&) { EXPECT_EQ(p.role().treasureMap.ended, here); });
        return here;
    };
    server().happen([](server::Player& p, server::Answer& a) { give(p, {server::items(738203, 1)}, a); });
    publish(1);
    // Nobody joins by hand this time, so three lords are needed for the three seats, one in each
    // hour.
    for (int lord = 0; lord < 3; ++lord) order("skip 1h");
    EXPECT_TRUE(waits());
    // Read before he is expelled, since afterwards he has no guild to read it from.
    const int64_t guild = own().guild.common.guildId;
    server().happen([](server::Player& p, server::Answer& a) { release(p, *guildOf(p), GuildEvent::Expelled, a); });
    play::wait(0.5f);
    EXPECT_FALSE(waits()) << "expelled";
    server().happen([=](server::Player& p, server::Answer& a) { admit(p, guildsOf(a.world).at(guild), GuildPost::Leader, a); });
    play::wait(0.5f);
    // The treasure stayed with the guild while he was away. It is hidden from those outside and
    // not thrown away.
    EXPECT_TRUE(waits()) << "he is back";
    // Four nights, to be past the three days for certain.
    for (int night = 0; night < 4; ++night) order("skip 1d");
    EXPECT_TRUE(std::ranges::any_of(Role::self()->mails, [](auto& mail) { return mail.second.title == "Your treasure"; }));
    EXPECT_FALSE(waits()) << "it came by mail";
}

TEST_F(TreasureMaps, AMapWithoutAGuildLeadsNowhere) {
    BareLine& his = server().bareLine("stranger");
    EXPECT_EQ(his.order("give 738201 1"), "");
    const int64_t map = his.last<STRUCT_NS_ROLE_ITEM_ADD>().item.uuid;
    const NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST publishing{map, 0};
    EXPECT_NE(his.ask<NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE>(publishing).result, 0);
    // Without a guild even the board is refused, not only the publishing.
    EXPECT_NE(his.ask<NCS_ROLE_TREASUREMAP_OPEN_RESPONSE>(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}).result, 0);
}

TEST_F(TreasureMaps, AGuildThatEndsSendsBackWhatMembersGave) {
    BareLine& his = server().bareLine("stranger");
    his.happen([](server::Player& p, server::Answer& a) { admit(p, server::newGuild(a.world), GuildPost::Leader, a); });
    EXPECT_EQ(his.order("give 738201 1"), "");
    const NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST publishing{his.last<STRUCT_NS_ROLE_ITEM_ADD>().item.uuid, 0};
    EXPECT_EQ(his.ask<NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE>(publishing).result, 0);
    // No time is skipped here: the letter has to come with the end of the guild and not when the
    // party would have run out.
    EXPECT_EQ(his.order("noguild"), "");
    his.happen([](server::Player& p, server::Answer&) { EXPECT_EQ(mailsOf(p).back().title, "Too few companions"); });
}

TEST_F(TreasureMaps, TheBoardIsNeverEmpty) {
    BareLine& his = comrade();
    // Counts only parties that still have time left, so those that are over cannot make the board
    // look full.
    const auto open = [&] { return std::ranges::count(parties(his), true, [](auto& party) { return party.secondsLeft > 0; }); };
    order("skip 1d");
    EXPECT_GE(open(), 12) << "after a night";
    // Twenty hours outlast two full runs of eight hours, so parties must end and be replaced while
    // this loop goes on.
    for (int hour = 0; hour < 20; ++hour) {
        order("skip 1h");
        EXPECT_GE(open(), 12) << hour;
    }
}

TEST_F(TreasureMaps, HaveRoomForTheLongestTexts) {
    becomeGreat(longName);
    NCS_ROLE_TREASUREMAP_OPEN_RESPONSE board;
    // Three cases side by side: the player's own party, one with ten members, and one whose nine
    // members have long Chinese names. The 28799 seconds are 7:59:59, one second short of eight
    // hours.
    for (int i = 0; i < 3; ++i)
        board.maps.push_back({.mapId = i + 1,
                              .publisher = longName,
                              .kind = 2,
                              .publisherId = i == 0 ? Role::self()->roleId : 1,
                              .secondsLeft = 28799,
                              .mapItemId = 738201 + i,
                              .members = std::vector(i == 1 ? 10 : 9, i == 2 ? longChineseName : longName)});
    push(board);
    look("TreasureMap_taskLayer");
    // The third party is opened, so the long Chinese names are also seen in the detailed view.
    mainScene().enterTreasureMapinfo(board.maps[2]);
    look("TreasureMap_Map");
}

TEST_F(TreasureMaps, AGainedMapFliesIntoTheBag) {
    mainScene().enterTreasureMapItem(738203);
    look("TreasureMap_getmap");
    // A tap near the corner sends the map off, and the pause lets it arrive before the screen is
    // expected to be gone.
    play::tap(stage::Point{30, 30});
    play::wait(0.5f);
    EXPECT_FALSE(shown("TreasureMap_getmap"));
}
