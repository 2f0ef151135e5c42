// The guilds of our server: rights, races, what lasts, and the lords who live in them.
#include "server/guilds.h"

#include "Classes/public/GuildRules.h"
#include "protocol/guildfight.h"
#include "protocol/guildmall.h"
#include "server/Rivals.h"
#include "tests/OnServer.h"

using server::BareLine;

namespace {

// Plays several lords against one server. Most helpers wrap a request and hand back its result
// code, where 0 means accepted. The codes belong to their own kind of answer: -6 refuses a founder
// for one reason and an applicant for another.
class Guilds : public OnServer {
protected:
    BareLine& leader() { return line("veteran"); }
    // Raises the lord to level 60 and sets his value 3 to 5000 before he is used. A bare line()
    // skips this, which is how a test gets a lord who can't found a guild yet.
    BareLine& lord(const std::string& name) {
        BareLine& his = line(name);
        EXPECT_EQ(his.order("level 60"), "");
        EXPECT_EQ(his.order("value 3 5000"), "");
        return his;
    }
    static STRUCT_NS_FAMILY_ASK_FAMILY_DATA dataOf(BareLine& his) {
        return his.ask<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>(STRUCT_NC_FAMILY_ASK_FAMILY_DATA{});
    }
    // Looks a guild up by name in the list the server sends in chunks. Forgetting first keeps
    // older lists out of the search, but also drops whatever else the leader has heard. An unknown
    // name gives a default guild.
    CSFamilyCommon listed(const std::string& name) {
        leader().forget();
        leader().send(STRUCT_NC_FAMILY_ASK_FAMILY_LIST{});
        for (const auto& chunk : leader().heard<STRUCT_NS_FAMILY_ASK_FAMILY_LIST>())
            for (const CSFamilyCommon& guild : chunk.guilds)
                if (guild.name == name) return guild;
        return {};
    }
    // A result of 0 says that the request was taken, not that he is in: with
    // JoinMode::ByApplication he is merely queued. Tests that need to know ask dataOf()
    // afterwards.
    int apply(BareLine& his, const std::string& guild) {
        return his.ask<STRUCT_NS_FAMILY_JOIN_FAMILY>(STRUCT_NC_FAMILY_JOIN_FAMILY{listed(guild).guildId}).result;
    }
    static int appoint(BareLine& officer, int roleId, int post) {
        return officer.ask<STRUCT_NS_FAMILY_EDIT_JOB>(STRUCT_NC_FAMILY_EDIT_JOB{roleId, post}).result;
    }
    static int found(BareLine& his, const std::string& name, const std::string& word) {
        return his.ask<STRUCT_NS_FAMILY_CREATE_FAMILY>(STRUCT_NC_FAMILY_CREATE_FAMILY{name, word}).result;
    }
    // Of a new guild that takes everybody.
    BareLine& founder() {
        BareLine& his = lord("Founder");
        EXPECT_EQ(found(his, "Wolves", "孤"), 0);
        // The gate must be open for member() to bring a lord in at once.
        his.send(STRUCT_NC_FAMILY_EDIT_SET{12, JoinMode::Open});
        return his;
    }
    BareLine& member(const std::string& name) {
        BareLine& his = lord(name);
        EXPECT_EQ(apply(his, "Wolves"), 0);
        return his;
    }
    // Asks for data, members and log, then joins the last body of each kind of answer. Two equal
    // results mean that none of the three has changed in between, so it serves as a snapshot.
    static std::string allOfGuild(BareLine& his) {
        his.forget();
        his.send(STRUCT_NC_FAMILY_ASK_FAMILY_DATA{});
        his.send(STRUCT_NC_FAMILY_ASK_FAMILYER_LIST{});
        his.send(STRUCT_NC_FAMILY_ASK_LOG{});
        std::string all;
        for (const uint32_t id : his.ids()) all += his.bodies(id).back();
        return all;
    }
};

}    // namespace

TEST_F(Guilds, RefuseWhatAPostDoesNotAllow) {
    BareLine &chief = founder(), &strategist = member("Second"), &elite = member("Third"), &plain = member("Fourth");
    ASSERT_EQ(appoint(chief, strategist.roleId(), GuildPost::Strategist), 0);
    ASSERT_EQ(appoint(strategist, elite.roleId(), GuildPost::Elite), 0);
    // Closes the open gate after the others are in, so that the fifth lord stays an applicant
    // although member() succeeds.
    chief.send(STRUCT_NC_FAMILY_EDIT_SET{12, JoinMode::ByApplication});
    const int applicant = member("Fifth").roleId();
    const std::string before = allOfGuild(chief);

    // Two members of too low a post, one lord who has founded nothing, and the leader of another
    // guild.
    for (BareLine* his : {&elite, &plain, &lord("Stranger"), &leader()}) {
        const bool hasAGuildOfHisOwn = his == &leader();
        EXPECT_NE(his->ask<STRUCT_NS_FAMILY_EDIT_APPLY>(STRUCT_NC_FAMILY_EDIT_APPLY{applicant, true}).result, 0);
        EXPECT_NE(his->ask<STRUCT_NS_FAMILY_EDIT_REMOVE>(STRUCT_NC_FAMILY_EDIT_REMOVE{plain.roleId()}).result, 0);
        EXPECT_NE(appoint(*his, plain.roleId(), GuildPost::Elite), 0);
        // The requests below name neither a guild nor a member, so he would rightly change his own
        // guild with them.
        if (hasAGuildOfHisOwn) continue;
        EXPECT_NE(his->ask<STRUCT_NS_FAMILY_EDIT_SET>(STRUCT_NC_FAMILY_EDIT_SET{20, JoinMode::Closed}).result, 0);
        EXPECT_NE(his->ask<STRUCT_NS_FAMILY_EDIT_PUBLIC>(STRUCT_NC_FAMILY_EDIT_PUBLIC{"Mine"}).result, 0);
        EXPECT_NE(his->ask<STRUCT_NS_FAMILY_SEND_MAIL>(STRUCT_NC_FAMILY_SEND_MAIL{"Hear me"}).result, 0);
        EXPECT_NE(his->ask<STRUCT_NS_FAMILY_CHANGE_FLAG>(STRUCT_NC_FAMILY_CHANGE_FLAG{"我"}).result, 0);
    }
    // Even the strategist, who could appoint an elite above, may not rename the guild, remove its
    // leader or make anybody leader, himself included.
    EXPECT_NE(strategist.ask<STRUCT_NS_FAMILY_CHANGE_NAME>(STRUCT_NC_FAMILY_CHANGE_NAME{"Mine"}).result, 0);
    EXPECT_NE(strategist.ask<STRUCT_NS_FAMILY_EDIT_REMOVE>(STRUCT_NC_FAMILY_EDIT_REMOVE{chief.roleId()}).result, 0);
    EXPECT_NE(appoint(strategist, plain.roleId(), GuildPost::Leader), 0);
    EXPECT_NE(appoint(strategist, strategist.roleId(), GuildPost::Leader), 0);
    EXPECT_EQ(appoint(chief, plain.roleId(), GuildPost::Strategist), -9) << "there is only one";
    EXPECT_EQ(chief.ask<STRUCT_NS_FAMILY_QUIT_FAMILY>(STRUCT_NC_FAMILY_QUIT_FAMILY{}).result, -3);
    EXPECT_EQ(chief.ask<STRUCT_NS_FAMILY_EDIT_PUBLIC>(STRUCT_NC_FAMILY_EDIT_PUBLIC{std::string(67, 'a')}).result, -100);
    // A refused request must leave no trace, not even a line in the log.
    EXPECT_EQ(allOfGuild(chief), before);
}

TEST_F(Guilds, GiveANameAndTheLastPlaceToOneOnly) {
    founder();
    BareLine& late = lord("Late");
    // Each founding has one thing wrong, so the code tells which: -1 for a taken name, -2 for a
    // taken word, -7 for a word or name of the wrong form.
    EXPECT_EQ(found(late, "Wolves", "二"), -1);
    EXPECT_EQ(found(late, "Foxes", "孤"), -2);
    EXPECT_EQ(found(late, "Foxes", "FF"), -7);
    EXPECT_EQ(found(late, std::string(22, 'x'), "二"), -7);
    // Made with line() and not lord(), so he lacks the level and the value that the others were
    // given.
    EXPECT_EQ(found(line("Newcomer"), "Foxes", "二"), -6);
    // The founder is the first member, and 2 to 15 add fourteen more, which makes 15. After that
    // even the open gate answers -4.
    for (int i = 2; i <= 15; ++i) member("Wolf" + std::to_string(i));
    EXPECT_EQ(apply(late, "Wolves"), -4);
    EXPECT_EQ(listed("Wolves").memberCount, 15);
}

TEST_F(Guilds, LordsMakeRoomForPlayersUntilOnlyTheOneWhoLeadsIsLeft) {
    // Fourteen players and the lord who leads make 15, so the other lords must have given up their
    // seats. The next player finds nobody left to make room and gets -4.
    for (int i = 0; i < 14; ++i) EXPECT_EQ(apply(lord("Guest" + std::to_string(i)), "Tea Sellers"), 0) << i;
    EXPECT_EQ(listed("Tea Sellers").memberCount, 15);
    EXPECT_EQ(apply(lord("Late"), "Tea Sellers"), -4);
}

// At an open door, by a leader's word, and by that of a lord who is strategist.
TEST_F(Guilds, AFriendFindsASeatThoughLordsHaveTakenThemAll) {
    BareLine& chief = founder();
    order("skip 2d");
    EXPECT_EQ(listed("Wolves").memberCount, 14) << "they leave the last seat free";
    int32_t strategist = 0;
    // Fills the free seats with guildless lords of the server and picks a lord for strategist.
    // Members are ordered by id and the lords' ids lie below firstAccountId, so the one just
    // before that bound is a lord. This needs at least one lord in the guild.
    const auto fill = [&] {
        chief.happen([&](server::Player& p, server::Answer& a) {
            const server::Guild& guild = *guildOf(p);
            for (const int32_t id : server::rivalsOf(p.world)) {
                server::Player& lord = *p.world.player(id);
                if (guild.isFull() || guildOf(lord)) continue;
                admit(lord, guild, GuildPost::Member, a);
            }
            EXPECT_TRUE(guild.isFull());
            strategist = std::prev(guild.members.lower_bound(server::Worlds::firstAccountId))->first;
        });
    };
    fill();
    // The guild is full and open, so Ann gets in at once only if a lord leaves for her.
    EXPECT_EQ(apply(lord("Ann"), "Wolves"), 0);
    EXPECT_EQ(dataOf(line("Ann")).guild.common.name, "Wolves");

    chief.send(STRUCT_NC_FAMILY_EDIT_SET{12, JoinMode::ByApplication});
    fill();
    EXPECT_EQ(apply(lord("Ben"), "Wolves"), 0);
    // Fills up again between application and decision, so that the leader's acceptance has to free
    // a seat too.
    fill();
    using Decision = STRUCT_NS_FAMILY_EDIT_APPLY;
    EXPECT_EQ(chief.ask<Decision>(STRUCT_NC_FAMILY_EDIT_APPLY{line("Ben").roleId(), true}).result, 0);

    fill();
    EXPECT_EQ(apply(lord("Cid"), "Wolves"), 0);
    fill();
    // After a day Cid is still outside, as there is no strategist yet to decide in the leader's
    // place.
    order("skip 1d");
    EXPECT_EQ(dataOf(line("Cid")).guild.common.guildId, 0) << "only the founder could take him in";
    // Must come before the appointment: it takes the last seat again and names a lord who is a
    // member now.
    fill();
    EXPECT_EQ(appoint(chief, strategist, GuildPost::Strategist), 0);
    // Two seconds are enough, because the day that Cid has already waited counts.
    wait(2);
    EXPECT_EQ(dataOf(line("Cid")).guild.common.name, "Wolves") << "he has waited for a day";
    // The lord who makes room must not be the strategist himself.
    chief.happen([&](server::Player& p, server::Answer&) { EXPECT_TRUE(guildOf(p)->members.contains(strategist)); });
}

TEST_F(Guilds, WhoHasAppliedComesInLikeAllOthersOnceTheGateIsOpen) {
    BareLine &chief = founder(), &his = lord("Ann");
    chief.send(STRUCT_NC_FAMILY_EDIT_SET{12, JoinMode::ByApplication});
    EXPECT_EQ(apply(his, "Wolves"), 0);
    const auto applications = [&] {
        return his.ask<STRUCT_NS_FAMILY_ASK_FAMILY_LIST>(STRUCT_NC_FAMILY_ASK_FAMILY_LIST{}).applied.size();
    };
    EXPECT_EQ(applications(), 1u);
    // Opening the gate drops the waiting applications. Were Ann's kept, her next attempt could be
    // refused as a repeated one, as Red Cliffs does with -7 in a later test.
    chief.send(STRUCT_NC_FAMILY_EDIT_SET{12, JoinMode::Open});
    EXPECT_EQ(applications(), 0u) << "his game would offer him no button";
    EXPECT_EQ(apply(his, "Wolves"), 0);
    EXPECT_EQ(dataOf(his).guild.common.name, "Wolves");
}

// In a home of an earlier version he has never been told of them, and none comes any more who could remind him.
TEST_F(Guilds, AStrategistFindsTheFullQueueThatNobodyHasToldHimOf) {
    BareLine& chief = founder();
    chief.send(STRUCT_NC_FAMILY_EDIT_SET{12, JoinMode::ByApplication});
    order("skip 1d");
    // Ends the test here if the queue isn't full, since the rest would prove nothing.
    ASSERT_EQ(listed("Wolves").applicantCount, 20);
    chief.happen([](server::Player& p, server::Answer& a) {
        const server::Guild& guild = *guildOf(p);
        // Picks a lord who is in no guild and hasn't applied, so that the queue stays at 20. The
        // search result is used unchecked, so there must be such a lord.
        const auto isFree = [&](int32_t id) { return !guild.applicants.contains(id) && !guildOf(*p.world.player(id)); };
        const std::vector<int32_t> lords = server::rivalsOf(p.world);
        // Puts him into the post directly and not by a leader's request, so that he takes office
        // without hearing of the queue.
        admit(*p.world.player(*std::ranges::find_if(lords, isFree)), guild, GuildPost::Strategist, a);
    });
    // Counted after the strategist has come in, so that a larger number later can only mean
    // further members.
    const int before = listed("Wolves").memberCount;
    order("skip 1d");
    EXPECT_GT(listed("Wolves").memberCount, before);
}

TEST_F(Guilds, TheNextFreeOfferingIsMarkedWhileHePlays) {
    constexpr int32_t free = 1;
    BareLine& chief = founder();
    EXPECT_EQ(chief.order("guildexp 1000000"), "");
    // Reads the last guild data received and doesn't ask for new, so the mark must reach him
    // without a request.
    const auto marked = [&] { return bool(chief.last<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>().flags[GuildNews::BeastPrayer]); };
    chief.send(STRUCT_NC_FAMILY_SS_FEED{0, free});
    EXPECT_FALSE(marked());
    // One second more than ten minutes.
    wait(601);
    EXPECT_TRUE(marked());
}

TEST_F(Guilds, ALordAcceptsAfterAMinuteAndWhoLeavesWaitsAnHour) {
    BareLine& his = lord("Wanderer");
    EXPECT_EQ(apply(his, "White Tiger"), -2);
    EXPECT_EQ(apply(his, "Azure Dragon"), -3);
    EXPECT_EQ(apply(his, "Red Cliffs"), 0);
    EXPECT_EQ(apply(his, "Red Cliffs"), -7);
    // 50 seconds are too few and 11 more make 61, just past the minute. The second check reads
    // what has arrived by itself.
    wait(50);
    EXPECT_EQ(dataOf(his).guild.common.guildId, 0);
    wait(11);
    EXPECT_EQ(his.last<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>().guild.common.name, "Red Cliffs");

    // Donates before he quits, to show below that his 300 coins and the day's used donation go
    // with him to the next guild.
    his.send(STRUCT_NCS_FAMILY_DONATE_DONATE{2});
    his.send(STRUCT_NC_FAMILY_QUIT_FAMILY{});
    EXPECT_EQ(apply(his, "Peach Garden"), -6);
    // One second more than the hour he has to wait.
    wait(3601);
    EXPECT_EQ(apply(his, "Peach Garden"), 0);
    EXPECT_EQ(dataOf(his).guildCoins, 300);
    EXPECT_NE(his.ask<STRUCT_NCS_FAMILY_DONATE_DONATE_RTN>(STRUCT_NCS_FAMILY_DONATE_DONATE{2}).result, 0)
        << "one a day, anywhere";
}

TEST_F(Guilds, ADaysExperienceEndsAtTheCap) {
    founder();
    std::vector<int> gains;
    // Five different lords, since one may donate once a day. Three times 120 make 360, the fourth
    // gets the 40 left up to 400, and the fifth adds nothing.
    for (const char* name : {"Ann", "Ben", "Cid", "Dan", "Eve"})
        gains.push_back(member(name).ask<STRUCT_NCS_FAMILY_DONATE_DONATE_RTN>(STRUCT_NCS_FAMILY_DONATE_DONATE{3}).guildExp);
    EXPECT_EQ(gains, (std::vector{120, 120, 120, 40, 0}));
}

TEST_F(Guilds, LordsApplyDonateAndWorshipByTheClock) {
    const auto before = dataOf(leader()).guild.common;
    const auto admirers = [&] { return leader().ask<STRUCT_NS_FAMILY_ASK_FANS_DATA>(STRUCT_NC_FAMILY_ASK_FANS_DATA{}).received; };
    const int admirersBefore = admirers();
    // An hour brings exactly one more applicant. What a week brings isn't counted, so experience
    // and admirers need only have grown.
    order("skip 1h");
    EXPECT_EQ(dataOf(leader()).guild.common.applicantCount, before.applicantCount + 1);
    order("skip 1w");
    EXPECT_GT(dataOf(leader()).guild.common.exp, before.exp);
    EXPECT_GT(admirers(), admirersBefore);
}

TEST_F(Guilds, WhoWasAwayLearnsItAtLoginAfterARestart) {
    BareLine& chief = founder();
    const int heir = member("Heir").roleId(), outcast = member("Outcast").roleId();
    // He is offline from here on, so the change of leader happens without him.
    line("Heir").logOut();
    // Must come before the handover, which turns the founder into a plain member who may not
    // remove anybody.
    chief.send(STRUCT_NC_FAMILY_EDIT_REMOVE{outcast});
    EXPECT_EQ(appoint(chief, heir, GuildPost::Leader), 0);
    restart();
    // Uses last() and not dataOf(), so it checks what the server sends without being asked. After
    // the restart that must come from what it has saved.
    EXPECT_EQ(line("Heir").last<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>().post, GuildPost::Leader);
    EXPECT_EQ(line("Founder").last<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>().post, GuildPost::Member);
    EXPECT_EQ(line("Outcast").last<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>().guild.common.guildId, 0);
}
