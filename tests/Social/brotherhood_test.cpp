// Sworn brothers, as their server keeps them: three players on bare lines.
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "protocol/MessageId.h"
#include "protocol/chat.h"
#include "protocol/mail.h"
#include "protocol/profile.h"
#include "server/Rivals.h"
#include "server/answers/Social/PeaceGard/joining.h"
#include "server/answers/Social/friends.h"
#include "server/brotherhoods.h"
#include "server/goods.h"
#include "server/mail.h"
#include "server/titles.h"
#include "tests/OnServer.h"

using namespace server;

namespace {

// Plays the life of a brotherhood through the messages a game would send, from founding and
// invitations to the oath, votes, missions and parting. The fixture readies three players, and its
// helpers send the requests, most of them for liu, who founds and leads. Those that return a
// result give 0 for success, so several can be added up in one check. Other helpers look straight
// into the server's state, to compare it with what the players were told. Time passes through
// orders such as "skip 1d" or a restart, since invitations, votes and departures hang on the
// clock.
constexpr int32_t wine = 748101, sticks = 748102, sash = 748103;

class Brothers : public OnServer {
protected:
    // Nine of each item outlast the tests: founding takes three wine and joining takes one. The
    // friends come last, because their list needs the role ids of the lines.
    Brothers() {
        for (const char* name : names) {
            BareLine& player = line(name);
            EXPECT_EQ(player.order("level 60"), "");
            player.happen([](Player& p, Answer& a) { give(p, {items(wine, 9), items(sticks, 9), items(sash, 9)}, a); });
        }
        befriendAll();
    }
    // Replaces the friends of liu alone. Another player who is to invite needs a list of his own
    // first, as guan does when he founds Other Garden.
    void befriendAll() {
        line("liu").happen([&](Player& p, Answer&) { p.kept<Friends>().ids = {line("guan").roleId(), line("zhang").roleId()}; });
    }
    int32_t found(const std::string& name, const std::string& title = "Eldest") {
        return line("liu").ask<STRUCT_NS_BROTHERS_CREATE_BROTHERS>(STRUCT_NC_BROTHERS_CREATE_BROTHERS{name, title}).result;
    }
    int32_t invite(const char* whom) {
        return line("liu").ask<STRUCT_NS_BROTHERS_INVITE>(STRUCT_NC_BROTHERS_INVITE{line(whom).roleId()}).result;
    }
    // Answers an invitation to the brotherhood that liu is in at this moment. If he is in none,
    // id() gives 0 and the request names no brotherhood.
    int32_t accept(const char* who, const std::string& title = "Brother") {
        return line(who).ask<STRUCT_NS_BROTHERS_OK_INVITE>(STRUCT_NC_BROTHERS_OK_INVITE{id(), title}).result;
    }
    int32_t swear() { return line("liu").ask<STRUCT_NS_BROTHERS_DONE>(STRUCT_NC_BROTHERS_DONE{id()}).result; }
    void swearWithAll() {
        EXPECT_EQ(found("Peach Three"), 0);
        for (const char* other : {"guan", "zhang"}) {
            EXPECT_EQ(invite(other), 0);
            EXPECT_EQ(accept(other), 0);
        }
        EXPECT_EQ(swear(), 0);
    }
    // Makes a brotherhood of liu, guan and a lord whom the server itself plays, and returns the
    // lord's role id. There must be two lords of level 50 or more without a brotherhood; with
    // fewer, lords.at throws and the test fails.
    int32_t swearWithGuanAndALord() {
        std::vector<int32_t> lords;    // of a player's friends the first one refuses
        line("liu").happen([&](Player& p, Answer&) {
            for (const int32_t id : rivalsOf(p.world))
                if (const Player* lord = p.world.player(id);
                    lords.size() < 2 && !isRobot(id) && lord->level() >= 50 && !brotherhoodOf(*lord))
                    lords.push_back(id);
            // Both lords go into the list, so that the one who refuses takes the first place among
            // them and the second can be invited.
            p.kept<Friends>().ids = {line("guan").roleId(), lords.at(0), lords.at(1)};
        });
        EXPECT_EQ(found("Peach Three") + invite("guan") + accept("guan"), 0);
        // Sent without waiting for a result: the lord's answer comes with the clock, and two
        // minutes are enough for it. The count of three then proves that he joined.
        line("liu").send(STRUCT_NC_BROTHERS_INVITE{lords.at(1)});
        order("skip 2m");
        EXPECT_EQ(own("liu")->count(), 3);
        EXPECT_EQ(swear(), 0);
        return lords.at(1);
    }
    // Asks, as the leader, to remove someone. With all three sworn and present this only opens a
    // vote; the one who is neither leader nor accused settles it.
    int32_t propose(const char* whom) {
        return line("liu").ask<STRUCT_NS_BROTHERS_KICK>(STRUCT_NC_BROTHERS_KICK{line(whom).roleId(), id()}).result;
    }
    // The second name is the player the vote is about, not the one who gets the message.
    int32_t vote(const char* who, const char* against, bool agrees) {
        return line(who)
            .ask<STRUCT_NS_BROTHERS_KICK_OK_NO>(STRUCT_NC_BROTHERS_KICK_OK_NO{id(), line(against).roleId(), agrees})
            .result;
    }

    // Null when the player belongs to no brotherhood. Ask again after time has passed or the
    // server was restarted, as the brotherhood may have changed or ended by then.
    const Brotherhood* own(const char* who) {
        const Brotherhood* found = nullptr;
        line(who).happen([&](Player& p, Answer&) { found = brotherhoodOf(p); });
        return found;
    }
    // Follows liu, not the brotherhood: once he has left, this is 0 even if the others still stand
    // together.
    int64_t id() { return own("liu") ? own("liu")->id : 0; }
    int32_t held(const char* who, int32_t item) {
        int64_t count = 0;
        // The server:: is needed, since the member of the same name hides the free function here.
        // The count of 0 in the query is a mere filler; the item id is what is asked for.
        line(who).happen([&](Player& p, Answer&) { count = server::held(p, items(item, 0)); });
        return int32_t(count);
    }
    // Letters are told apart by their title, so this text must stay the same as the one the server
    // writes.
    int64_t lettersWithMissions(const char* who) {
        std::vector<ROLE_MAIL_INFO> all;
        line(who).happen([&](Player& p, Answer&) { all = mailsOf(p); });
        return std::ranges::count(all, "The brothers' missions", &ROLE_MAIL_INFO::title);
    }
    // Gives a reference to the server's own value, so tests can set it as well as read it.
    int32_t& reputation(const char* who) {
        int32_t* value = nullptr;
        line(who).happen([&](Player& p, Answer&) { value = &p.value(RV_PRESTIGE); });
        return *value;
    }

    static constexpr const char* names[] = {"liu", "guan", "zhang"};
};

}    // namespace

TEST_F(Brothers, AreFoundedByGoodNamesAndTheirPriceOnly) {
    // Thirteen letters are too many for a name, while the twelve of "Peach Garden" pass below.
    // Seven Chinese characters are refused too, so the limit is no plain count of characters. A
    // title of ten letters is too long, and "Three Hills" belongs to others already.
    const std::tuple<const char*, const char*, int32_t> refused[] = {
        {"", "Eldest", BrotherError::BadName},
        {" Peach", "Eldest", BrotherError::BadName},
        {"Thirteen more", "Eldest", BrotherError::BadName},
        {"桃園桃園桃園桃", "Eldest", BrotherError::BadName},
        {"Peach", "", BrotherError::BadName},
        {"Peach", "The Eldest", BrotherError::BadName},
        {"Three Hills", "Eldest", BrotherError::NameTaken},
    };
    for (const auto& [name, title, why] : refused) EXPECT_EQ(found(name, title), why) << name << '/' << title;
    // None of the seven refusals took anything. The founding that succeeds takes three wine, which
    // leaves six.
    EXPECT_EQ(held("liu", wine), 9);

    EXPECT_EQ(found("Peach Garden"), 0);
    EXPECT_EQ(held("liu", wine), 6);
    EXPECT_EQ(found("Another"), BrotherError::IsBrother);
    EXPECT_EQ(swear(), BrotherError::OathNeedsTwo);

    // Guan gives away all his sashes. Neither he nor zhang has been invited yet, so the two
    // different answers show that the items are looked at before the invitation.
    line("guan").happen([](Player& p, Answer& a) { EXPECT_TRUE(pay(p, {items(sash, 9)}, a)); });
    EXPECT_EQ(accept("guan"), BrotherError::LacksItems);
    EXPECT_EQ(accept("zhang"), BrotherError::InvitationOver);
    EXPECT_EQ(held("zhang", wine), 9) << "a refusal costs nothing";
    EXPECT_EQ(invite("zhang") + accept("zhang"), 0);
    EXPECT_EQ(held("zhang", wine), 8) << "a third of what the founder brings";
}

TEST_F(Brothers, WhoHasBlockedTheLeaderIsNeitherListedNorInvited) {
    // The block is guan's, against liu. It must work on liu's side as well, both in his list and
    // when he invites by role id without looking at it.
    const STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_REQUEST block{line("liu").roleId(), "", true};
    line("guan").ask<STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE>(block);
    EXPECT_EQ(found("Peach Garden"), 0);
    const auto list = line("liu").ask<STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO>(STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO{});
    ASSERT_EQ(list.friends.size(), 1u);
    EXPECT_EQ(list.friends.front().roleId, line("zhang").roleId());
    EXPECT_EQ(invite("guan"), BrotherError::Failed);
    // A refused invitation must not reach the one who blocked him either.
    EXPECT_TRUE(line("guan").heard<STRUCT_NS_BROTHERS_RECIEVE_NEW_INVITE>().empty());
}

TEST_F(Brothers, WhoeverWasAskedStaysListedWhenHeIsNoFriendAnyMore) {
    const auto listed = [this] {
        return line("liu").ask<STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO>(STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO{}).friends;
    };
    EXPECT_EQ(found("Peach Garden") + invite("guan"), 0);
    // Both friends are listed at first, invited or not. With the friends cleared, only the pending
    // invitation keeps guan there, and taking it back removes him too.
    EXPECT_EQ(listed().size(), 2u);
    line("liu").happen([](Player& p, Answer&) { p.kept<Friends>().ids.clear(); });
    ASSERT_EQ(listed().size(), 1u);
    EXPECT_EQ(listed().front().roleId, line("guan").roleId());
    line("liu").send(STRUCT_NC_BROTHERS_CANCEL_INVITE{line("guan").roleId()});
    EXPECT_TRUE(listed().empty());
}

TEST_F(Brothers, AnInvitationLastsADayAndIsTakenBackOrRefused) {
    EXPECT_EQ(found("Peach Garden"), 0);
    EXPECT_EQ(invite("guan"), 0);
    // A second invitation to the same man is refused although one place is still free, and guan
    // hears of the first one only.
    EXPECT_EQ(invite("guan"), BrotherError::Full);
    EXPECT_EQ(line("guan").heard<STRUCT_NS_BROTHERS_RECIEVE_NEW_INVITE>().size(), 1u);
    // The request for his brotherhood also brings a separate message with his invitations, which
    // is the one read next.
    line("guan").ask<STRUCT_NS_BROTHERS_GET_BROTHERS_INFO>(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{});
    EXPECT_EQ(line("guan").last<STRUCT_NS_BROTHERS_GET_INVITE_INFO>().invitations.front().brothersName, "Peach Garden");

    line("liu").send(STRUCT_NC_BROTHERS_CANCEL_INVITE{line("guan").roleId()});
    // An invitation taken back gives the same answer as one that has run out.
    EXPECT_EQ(accept("guan"), BrotherError::InvitationOver);
    EXPECT_EQ(invite("guan"), 0);
    // Clears what liu has heard, so that the last change found below is the one caused by guan's
    // refusal.
    line("liu").forget();
    line("guan").send(STRUCT_NC_BROTHERS_NO_INVITE{id()});
    EXPECT_EQ(line("liu").last<STRUCT_NS_BROTHERS_INFO_CHANGE>().info.invitee1RoleId, 0);
    EXPECT_EQ(invite("guan"), 0);
    order("skip 1d");
    EXPECT_EQ(accept("guan"), BrotherError::InvitationOver);
    const auto info = line("liu").ask<STRUCT_NS_BROTHERS_GET_BROTHERS_INFO>(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{}).info;
    EXPECT_EQ(info.invitee1RoleId, 0) << "the game would keep his place";
}

TEST_F(Brothers, AFriendsInvitationStandsAboveThatOfLords) {
    // Returns the invitations in the order in which the server sends them, which is the order the
    // test is about.
    const auto looks = [this](const char* who) {
        line(who).ask<STRUCT_NS_BROTHERS_GET_BROTHERS_INFO>(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{});
        return line(who).last<STRUCT_NS_BROTHERS_GET_INVITE_INFO>().invitations;
    };
    EXPECT_EQ(looks("zhang").size(), 1u) << "lords ask him first, and guan last";
    EXPECT_EQ(found("Peach Garden") + invite("guan") + invite("zhang"), 0);
    for (const char* who : {"guan", "zhang"}) {
        const auto all = looks(who);
        ASSERT_EQ(all.size(), 2u);
        // Zhang had the lord's invitation before liu's, so sorting by arrival would put the wrong
        // one in front.
        EXPECT_EQ(all.front().brothersName, "Peach Garden");
    }
}

TEST_F(Brothers, WhoHasSwornElsewhereKeepsNoPlace) {
    EXPECT_EQ(found("Peach Garden"), 0);
    EXPECT_EQ(invite("guan"), 0);
    EXPECT_EQ(invite("zhang"), 0);
    // No oath is needed for this: guan founds and zhang joins, and that alone must free the places
    // that liu's invitations held for them.
    const STRUCT_NC_BROTHERS_CREATE_BROTHERS ask{"Other Garden", "First"};
    EXPECT_EQ(line("guan").ask<STRUCT_NS_BROTHERS_CREATE_BROTHERS>(ask).result, 0);
    line("guan").happen([&](Player& p, Answer&) { p.kept<Friends>().ids = {line("zhang").roleId()}; });
    line("guan").send(STRUCT_NC_BROTHERS_INVITE{line("zhang").roleId()});
    EXPECT_EQ(line("zhang").ask<STRUCT_NS_BROTHERS_OK_INVITE>(STRUCT_NC_BROTHERS_OK_INVITE{own("guan")->id, "Second"}).result, 0);

    // A fourth player, whom the fixture has not prepared. If either place were still held in a
    // wrong way, the count of both would show in a refusal.
    EXPECT_EQ(line("cao").order("level 60"), "");
    line("liu").happen([&](Player& p, Answer&) { p.kept<Friends>().ids.push_back(line("cao").roleId()); });
    EXPECT_EQ(invite("cao"), 0) << "both places are free again";
}

TEST_F(Brothers, BeforeTheOathTheLeaderEndsItAndAnyoneElseOnlyGoes) {
    EXPECT_EQ(found("Peach Garden"), 0);
    EXPECT_EQ(invite("guan") + accept("guan"), 0);
    // Without an oath there is no hour to wait: guan is out at once, and liu keeps the brotherhood
    // alone.
    EXPECT_EQ(line("guan").ask<STRUCT_NS_BROTHERS_QUIT>(STRUCT_NC_BROTHERS_QUIT{id()}).result, 0);
    EXPECT_EQ(own("guan"), nullptr);
    EXPECT_EQ(own("liu")->count(), 1);
    EXPECT_EQ(invite("guan") + accept("guan"), 0);
    // Guan has heard of changes before, so they are cleared to make the next one surely that of
    // the ending.
    line("guan").forget();
    EXPECT_EQ(line("liu").ask<STRUCT_NS_BROTHERS_QUIT>(STRUCT_NC_BROTHERS_QUIT{id()}).result, 0);
    EXPECT_EQ(line("guan").last<STRUCT_NS_BROTHERS_INFO_CHANGE>().info.brothersId, 0);
    // The three annexes are one each for wine, sticks and sash.
    EXPECT_EQ(line("guan").last<STRUCT_NS_ROLE_MAIL_ADD>().mail.annexes.size(), 3u) << "what he brought for the oath";
    EXPECT_EQ(own("guan"), nullptr);
    // The name is free again and liu need not wait, unlike one who leaves after the oath.
    EXPECT_EQ(found("Peach Garden"), 0);
}

TEST_F(Brothers, ThreeHaveTheTitleAlsoWhenTheLastComesAfterTheOath) {
    EXPECT_EQ(found("Peach Garden"), 0);
    // Liu and guan swear as two, which is enough for the oath but leaves the third place open.
    EXPECT_EQ(invite("guan") + accept("guan") + swear(), 0);
    EXPECT_EQ(invite("zhang") + accept("zhang"), 0);
    for (const char* name : names) {
        const auto titles = line(name).last<STRUCT_NCS_ROLE_GET_TITLE_DATA>().titles;
        // A count of exactly one also catches a title that was given twice, once at the oath and
        // once at the joining.
        EXPECT_EQ(std::ranges::count(titles, int32_t(Title::SilverTongue), &RoleHeadFrameInfo::frameId), 1) << name;
    }
}

// Also while the server rests.
TEST_F(Brothers, AfterTheOathWhoLeavesHasAnHourToThinkAgain) {
    swearWithAll();
    reputation("liu") = 1000;
    // Worked out by the shared rule for three brothers and a reputation of 1000, before anything
    // changes, so the test holds when the rate is altered.
    const int32_t loses = brotherhood::lostByLeaving(3, 1000);
    const auto leave = [&] { line("liu").send(STRUCT_NC_BROTHERS_QUIT{id()}); };
    leave();
    EXPECT_EQ(line("guan").last<STRUCT_NS_BROTHERS_INFO_CHANGE>().info.members[0].leaveMark, 1);
    order("skip 50m");
    EXPECT_EQ(line("liu").ask<STRUCT_NS_BROTHERS_CANCEL_QUIT>(STRUCT_NC_BROTHERS_CANCEL_QUIT{id()}).result, 0);
    // Together with the first wait this makes 100 minutes, well past the hour. Had the cancelling
    // not worked, liu would be gone by now.
    order("skip 50m");
    EXPECT_EQ(own("liu")->count(), 3);

    // Asking to leave a second time must not take back the first request.
    leave();
    leave();
    // The server rests for two hours, so the hour runs out while nothing is running. The minute
    // after it gives the server time to catch up.
    restart(7200);
    order("skip 1m");
    EXPECT_EQ(own("liu"), nullptr);
    EXPECT_EQ(reputation("liu"), 1000 - loses);
    // If the rule took nothing, the check above would pass without proving anything.
    EXPECT_GT(loses, 0);
    EXPECT_EQ(found("Too Early"), BrotherError::TooSoon);
    const Brotherhood* rest = own("guan");
    ASSERT_NE(rest, nullptr);
    // With the leader gone, guan moves up to the first place.
    EXPECT_EQ(rest->brothers[0].roleId, line("guan").roleId());
    const auto info = line("guan").ask<STRUCT_NS_BROTHERS_GET_BROTHERS_INFO>(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{}).info;
    EXPECT_EQ(info.noticeMask, 1);
    order("skip 1d");
    EXPECT_EQ(found("Once Again"), 0);
}

// The names in the enum stand for the kinds 0, 1 and 2 that the result message carries.
TEST_F(Brothers, TheThirdOneDecidesWhoGoes) {
    enum { Removed, Refused, Ended };
    swearWithAll();
    const auto outcome = [&](const char* who) { return line(who).last<STRUCT_NS_BROTHERS_KICK_RESULT>().kind; };
    // Only the leader may propose, and not against himself.
    EXPECT_NE(line("guan").ask<STRUCT_NS_BROTHERS_KICK>(STRUCT_NC_BROTHERS_KICK{line("zhang").roleId(), id()}).result, 0);
    EXPECT_NE(propose("liu"), 0);

    EXPECT_EQ(propose("zhang"), 0);
    EXPECT_NE(propose("guan"), 0) << "one at a time";
    EXPECT_EQ(line("guan").last<STRUCT_NS_BROTHERS_KICK_ONE>().roleId, line("zhang").roleId());
    // The accused has no vote in his own case. The one vote of guan is enough to close it, and liu
    // is told.
    EXPECT_NE(vote("zhang", "zhang", false), 0);
    EXPECT_EQ(vote("guan", "zhang", false), 0);
    EXPECT_EQ(outcome("liu"), Refused);

    EXPECT_EQ(propose("zhang"), 0);
    // A vote nobody answers ends after a day, and a late yes no longer counts.
    order("skip 1d");
    EXPECT_EQ(outcome("liu"), Ended);
    EXPECT_NE(vote("guan", "zhang", true), 0);

    EXPECT_EQ(propose("zhang"), 0);
    // An open vote outlives a restart, and guan learns of it again when he logs in.
    restart();
    line("guan").logIn();
    EXPECT_EQ(line("guan").last<STRUCT_NS_BROTHERS_KICK_ONE>().roleId, line("zhang").roleId());
    EXPECT_EQ(vote("guan", "zhang", true), 0);
    EXPECT_EQ(own("zhang"), nullptr);
    EXPECT_EQ(outcome("zhang"), Removed);
    EXPECT_EQ(invite("zhang"), BrotherError::Full) << "the place is offered after an hour";
    order("skip 1h");
    EXPECT_EQ(invite("zhang"), 0);
}

TEST_F(Brothers, AVoteEndsWhenItsVoterOrItsLeaderLeaves) {
    swearWithAll();
    // Zhang's hour begins before the vote against guan does, so the only one who could decide it
    // goes while it is open.
    line("zhang").send(STRUCT_NC_BROTHERS_QUIT{id()});
    EXPECT_EQ(propose("guan"), 0);
    order("skip 1h");
    ASSERT_EQ(own("zhang"), nullptr);
    EXPECT_EQ(own("guan")->voteAgainst, 0) << "nobody could decide it, and guan could not leave";
    order("skip 1d");
    EXPECT_EQ(invite("zhang") + accept("zhang"), 0);

    // Now the leader goes while his own proposal is open. Guan must become the first, with the
    // vote against him gone.
    line("liu").send(STRUCT_NC_BROTHERS_QUIT{id()});
    EXPECT_EQ(propose("guan"), 0);
    order("skip 1h");
    const Brotherhood* rest = own("guan");
    ASSERT_NE(rest, nullptr);
    EXPECT_TRUE(rest->brothers[0].roleId == line("guan").roleId() && rest->voteAgainst == 0);
}

TEST_F(Brothers, ALordOnlyVotesInAVoteThatIsHis) {
    const int32_t lord = swearWithGuanAndALord();
    const auto ask = [&](auto request) { line("liu").send(request); };
    // This vote would be the lord's to settle, but it is taken back at once. What he may still
    // have in mind for it must not count in the next one, which is against himself and waits for
    // guan.
    EXPECT_EQ(propose("guan"), 0);
    ask(STRUCT_NC_BROTHERS_CANCEL_KICK{line("guan").roleId(), id()});
    ask(STRUCT_NC_BROTHERS_KICK{lord, id()});
    order("skip 2m");
    EXPECT_EQ(own("liu")->count(), 3) << "guan hasn't voted yet";
    ask(STRUCT_NC_BROTHERS_CANCEL_KICK{lord, id()});
    // The same vote again, this time left open: within two minutes the lord agrees and guan is
    // out.
    EXPECT_EQ(propose("guan"), 0);
    order("skip 2m");
    EXPECT_EQ(own("guan"), nullptr);
}

TEST_F(Brothers, WhoWasAwayForAWeekGoesWithoutAVote) {
    swearWithAll();
    line("zhang").logOut();
    // Only zhang is logged out. The other two stay on their lines, so the week counts against him
    // alone.
    for (int day = 0; day < 7; ++day) order("skip 1d");
    const auto info = line("liu").ask<STRUCT_NS_BROTHERS_GET_BROTHERS_INFO>(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{}).info;
    // The numbers in these names count places from one: the third is members[2], zhang, and the
    // second is guan, who was never away.
    EXPECT_TRUE(!info.quickKick2 && info.quickKick3);
    EXPECT_EQ(line("liu").ask<STRUCT_NS_BROTHERS_KICK>(STRUCT_NC_BROTHERS_KICK{info.members[2].roleId, id()}).result, 0);
    // He is gone with the request itself; no vote and no skip lie between.
    EXPECT_EQ(own("liu")->count(), 2);
    line("zhang").happen([](Player& p, Answer&) { EXPECT_EQ(mailsOf(p).back().title, "You have no sworn brothers any more"); });
}

TEST_F(Brothers, MissionsAreDoneTogetherAndClaimedByEach) {
    using Missions = STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO;
    swearWithAll();
    const auto missions = [&](const char* who) { return line(who).ask<Missions>(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{}); };
    // Steps to the first day of the missions' week, in at most seven days, so that the test does
    // not hang on the day on which it runs.
    for (int i = 0; i < 7 && missions("liu").currentDay != 1; ++i) order("skip 1d");
    const int32_t day = missions("liu").currentDay;
    ASSERT_EQ(day, 1);
    ASSERT_EQ(missions("liu").days.at(day).missions.size(), 3u);
    const auto claim = [&](const char* who, const AchievementInfo& m) {
        return line(who).ask<Missions>(STRUCT_NCS_BROTHERS_RECEIVE_ACHIEVEMENT{day, m.kind, m.grade});
    };
    const AchievementInfo first = missions("liu").days.at(day).missions[0];
    // Nothing has been done yet, so a claim must fail.
    EXPECT_NE(claim("liu", first).result, 0);

    // All that can be counted happens to one of them; the others hear of it.
    line("guan").forget();
    line("zhang").happen([](Player& p, Answer& a) {
        for (int deed = 0; deed < 100; ++deed) did(p, Deed(deed), 50, a);
    });
    EXPECT_FALSE(line("guan").heard<Missions>(MessageId::BrothersMissionsChanged).empty());
    // Starts from zero, so that the end value can be compared with the sum of the claims alone.
    reputation("guan") = 0;
    int32_t gained = 0;
    const Missions done = missions("guan");
    for (const AchievementInfo& m : done.days.at(day).missions) {
        const stuActivityInfo& row = *RoleAssist::getPeachActivityData(m.kind, m.grade);
        // Progress stops at the target: with 50 of each deed done, a mission that asks for 10
        // would show 10.
        EXPECT_EQ(m.progress, row.target);
        const int32_t before = held("guan", row.itemId);
        const Missions paid = claim("guan", m);
        EXPECT_EQ(paid.result, 0);
        EXPECT_EQ(held("guan", row.itemId), before + row.count);
        // The answer carries the reputation of the whole week so far, not that of this claim, so
        // it must grow each time.
        EXPECT_GT(paid.reputation, gained);
        gained = paid.reputation;
        EXPECT_NE(claim("guan", m).result, 0) << "twice";
    }
    EXPECT_EQ(reputation("guan"), gained);
    // What guan gained counts in full for the brotherhood too, while liu's own claim on the same
    // mission stays open.
    EXPECT_EQ(own("liu")->swornValue, gained);
    EXPECT_FALSE(missions("liu").days.at(day).missions[0].claimed);

    using Box = STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES;
    const STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_REQ box{1}, unknown{9};
    EXPECT_NE(line("liu").ask<Box>(box).result, 0);
    // Sets guan's reputation of the week directly, enough for the first box. Liu, who has claimed
    // nothing, was refused the same box just before.
    line("guan").happen([&](Player& p, Answer& a) { toChange(*brotherhoodOf(p), a).find(p.id)->gained = 40; });
    EXPECT_EQ(line("guan").ask<Box>(box).result, 0);
    EXPECT_NE(line("guan").ask<Box>(box).result, 0);
    EXPECT_NE(line("guan").ask<Box>(unknown).result, 0);

    // A new week clears both the reputation and the list of boxes taken.
    order("skip 1w");
    EXPECT_TRUE(missions("guan").reputation == 0 && missions("guan").claimedBoxes.empty());
}

TEST_F(Brothers, WhoJoinsThemHearsWhatHeCanClaim) {
    using Missions = STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO;
    // Two are enough to swear and to have missions; zhang comes only after guan has done the
    // deeds.
    EXPECT_EQ(found("Peach Three") + invite("guan") + accept("guan") + swear(), 0);
    line("guan").send(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{});
    line("guan").happen([](Player& p, Answer& a) {
        for (int deed = 0; deed < 100; ++deed) did(p, Deed(deed), 50, a);
    });
    EXPECT_EQ(invite("zhang") + accept("zhang"), 0);
    const auto told = line("zhang").heard<Missions>(MessageId::BrothersMissionsChanged);
    ASSERT_FALSE(told.empty()) << "his game would show no mark";
    // The progress guan made before zhang came counts for zhang as well.
    EXPECT_GT(told.back().days.begin()->second.missions.front().progress, 0);
}

// Also when the server rests over Monday.
TEST_F(Brothers, WhatHeHasNotClaimedByMondayComesByMailIfHeWasThere) {
    using Missions = STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO;
    swearWithAll();
    const auto missions = [&](const char* who) { return line(who).ask<Missions>(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{}); };
    // Starts on the first day. The rests below last whole weeks, so each of them ends on the same
    // day of the week again.
    for (int i = 0; i < 7 && missions("liu").currentDay != 1; ++i) order("skip 1d");
    const auto finishThem = [&] {
        line("zhang").happen([](Player& p, Answer& a) {
            for (int deed = 0; deed < 100; ++deed) did(p, Deed(deed), 50, a);
        });
    };
    const double week = 7 * 86400;
    finishThem();
    restart(week);
    // The deeds were zhang's alone, yet guan gets his letter too, because he belonged to them and
    // was there that week.
    for (const char* who : {"guan", "zhang"}) EXPECT_EQ(lettersWithMissions(who), 1) << who;
    EXPECT_EQ(missions("guan").reputation, 0);

    restart(week);    // one in which only zhang comes
    finishThem();
    restart(week);
    // Guan did not come in the second week, so his count stays at one while zhang's rises to two.
    EXPECT_EQ(lettersWithMissions("guan"), 1);
    EXPECT_EQ(lettersWithMissions("zhang"), 2);
}

// By it the game names what a mission brings.
TEST_F(Brothers, HearOfAllThatRaisesTheirLevel) {
    swearWithGuanAndALord();
    const auto known = [&] {
        // Gives -1 while guan has heard nothing, which no real value can match by chance.
        const auto news = line("guan").heard<STRUCT_NS_BROTHERS_INFO_CHANGE>();
        return news.empty() ? -1 : news.back().info.swornValue;
    };
    const auto dayOfWeek = [&] {
        return line("liu").ask<STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO>(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{}).currentDay;
    };
    for (int i = 0; i < 7 && dayOfWeek() != 1; ++i) order("skip 1d");
    line("liu").happen([](Player& p, Answer& a) {
        for (int deed = 0; deed < 100; ++deed) did(p, Deed(deed), 50, a);
    });
    // None of the players claims anything here, so whatever has been added comes from the lord,
    // who claims by himself.
    const int32_t byTheLord = own("liu")->swornValue;
    EXPECT_GT(byTheLord, 0);
    EXPECT_EQ(known(), byTheLord);

    // Seven days take them past the end of the week, when unclaimed missions are paid by mail.
    // That raises the value too, and guan must be told of it just the same.
    for (int day = 0; day < 7; ++day) order("skip 1d");
    EXPECT_GT(own("liu")->swornValue, byTheLord) << "the rest came by mail";
    EXPECT_EQ(known(), own("liu")->swornValue);
}

TEST_F(Brothers, WhoComesBackInTheSameWeekIsNotPaidAgain) {
    swearWithAll();
    const auto removeZhang = [&] { EXPECT_EQ(propose("zhang") + vote("guan", "zhang", true), 0); };
    const auto missions = [&] {
        return line("zhang").ask<STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO>(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{});
    };
    for (int i = 0; i < 7 && missions().currentDay != 1; ++i) order("skip 1d");
    line("zhang").happen([](Player& p, Answer& a) {
        for (int deed = 0; deed < 100; ++deed) did(p, Deed(deed), 50, a);
    });
    removeZhang();
    // Whoever is removed gets what he finished but did not claim by mail at once, not on Monday.
    EXPECT_EQ(lettersWithMissions("zhang"), 1);

    // The place of someone removed stays closed for an hour.
    order("skip 1h");
    EXPECT_EQ(invite("zhang") + accept("zhang"), 0);
    const auto back = missions();
    // The server remembers his week: his reputation comes back with him, and the missions paid by
    // mail count as claimed.
    EXPECT_GT(back.reputation, 0);
    for (const AchievementInfo& mission : back.days.at(1).missions) EXPECT_TRUE(mission.claimed);
    removeZhang();
    // Still one letter after the second removal, since nothing was left to pay.
    EXPECT_EQ(lettersWithMissions("zhang"), 1);
}

TEST_F(Brothers, RenameForFreeOnceAndThenADayApartForIngots) {
    // Starts at 1, because 0 means that the new name was taken.
    enum { NotLeader = 1, BadName, NameTaken, TooPoor, NoTimes, TooEarly };
    swearWithAll();
    const auto rename = [&](const char* who, const char* name) {
        return line(who).ask<STRUCT_NS_BROTHERS_CHANGE_NAME>(STRUCT_NC_BROTHERS_CHANGE_NAME{name}).result;
    };
    // One ingot short of the price. The first renaming succeeds all the same, as it is free.
    line("liu").happen([](Player& p, Answer&) { p.value(RV_YUANBAO) = 499; });
    EXPECT_EQ(rename("guan", "Willow"), NotLeader);
    // Nine letters are too many here, though a name given at the founding may have twelve.
    EXPECT_EQ(rename("liu", "Nine more"), BadName);
    EXPECT_EQ(rename("liu", "Willow"), 0);
    // Liu is also too poor at this point, so the answer shows that the waiting time is looked at
    // before the price.
    EXPECT_EQ(rename("liu", "Pine"), TooEarly);
    order("skip 1d");
    // The day is over, and now the missing ingot decides. With 500 the same request goes through.
    EXPECT_EQ(rename("liu", "Pine"), TooPoor);
    line("liu").happen([](Player& p, Answer&) { p.value(RV_YUANBAO) = 500; });
    EXPECT_EQ(rename("liu", "Pine"), 0);
    EXPECT_EQ(own("guan")->name, "Pine");
}

// Which is 4 percent at the third level of their bond.
TEST_F(Brothers, SwornOnesLearnMoreFromWhatTheyDo) {
    const auto gained = [&] {
        int32_t experience = 0;
        // Asks for the bonus on a round 1000, so that each percent shows as 10.
        line("guan").happen([&](Player& p, Answer&) { experience = withBrothersBonus(p, 1000); });
        return experience;
    };
    EXPECT_EQ(gained(), 1000);
    swearWithAll();
    // Sets the value of the bond directly instead of earning it: 1000 and 4 percent of it make
    // 1040.
    line("liu").happen([](Player& p, Answer& a) { toChange(*brotherhoodOf(p), a).swornValue = 300; });
    EXPECT_EQ(gained(), 1040);
}
