// Three friends for a month on one server. Ann founds a guild, Ben joins her on the third day, and Cao swears an oath with both.
// Only one of them plays at a time: whatever he does, the others find at their next login, and once.
#include "server/answers/Social/friends.h"
#include "protocol/account.h"
#include "protocol/brotherhood.h"
#include "protocol/guild.h"
#include "protocol/guildmall.h"
#include "server/brotherhoods.h"
#include "server/goods.h"
#include "server/guilds.h"
#include "server/mail.h"
#include "tests/OnServer.h"

using namespace server;

namespace {

// Plays a month of visits by three accounts and checks at each login that the server tells the
// same story as the test's own records. A visit is come, deeds, leave: come compares guild,
// brothers, letters and ingots with the records, deeds does what the plan holds for that day, and
// leave notes the ingots and logs out. The helpers that change something on the server also change
// the friends map or the notice, so both must be kept in step. Between visits the server is either
// restarted or left running, which is the one difference between the two tests.
class ThreeFriends : public OnServer {
protected:
    // This is what the test expects, not what the server says. A post of 0 or more means he is in
    // the guild, and contribution counts only then.
    struct Friend {
        std::string name;
        int32_t roleId{}, post = -1, contribution{};    // post -1: he has no guild
        bool sworn = false;
        // Titles in order of arrival, never cleared, so a letter that is lost or comes twice fails
        // at the next login. Ann ends with five: two to all, the expulsion, the end of her
        // brotherhood, and one more to all.
        std::vector<std::string> letters;
        int64_t ingots{};
    };
    // The account is the key because it stays the same when rename changes the name.
    std::map<std::string, Friend> friends;    // by account
    // Empty until the first writeToAll, so a newly founded guild is expected to show no notice.
    std::string notice;

    ThreeFriends() {
        for (const char* account : {"ann", "ben", "cao"}) {
            BareLine& his = line(account);
            EXPECT_EQ(his.order("level 60"), "");
            his.happen([&](Player& p, Answer& a) {
                give(p, {ingots(5000), silver(9000000), items(748101, 9), items(748102, 9), items(748103, 9)}, a);
                friends[account] = {.name = p.name(), .roleId = p.id};
            });
        }
        // This waits until the loop is done, since it needs the ids of both others. The list is
        // written straight into Cao's data, and his alone, as he is the one who invites.
        line("cao").happen(
            [&](Player& p, Answer&) { p.kept<Friends>().ids = {friends.at("ann").roleId, friends.at("ben").roleId}; });
        // The ingots are noted after the gifts above were given, and everyone is logged out, so
        // that the first visit begins with a real login.
        for (const auto& [account, one] : friends) leave(account);
    }

    static const std::vector<std::string>& titles() {
        // The helpers pick these by index, and come ignores mail with other titles. Add new ones
        // at the end, or the indexes in appoint, expel, writeToAll and agree go wrong.
        static const std::vector<std::string> all{"To all of Wolves", "Your guild is yours to lead", "You have no guild any more",
                                                  "You have no sworn brothers any more"};
        return all;
    }

    // ---- One visit

    BareLine& come(const std::string& account) {
        BareLine& his = line(account);
        const Friend& own = friends.at(account);
        his.logIn();
        // The guild's data is taken from what the login itself brought, without asking for it. For
        // a lord with no guild it must come too, with empty name and notice.
        const auto data = his.last<STRUCT_NS_FAMILY_ASK_FAMILY_DATA>();
        const bool inGuild = own.post >= 0;
        EXPECT_EQ(data.guild.common.name, inGuild ? "Wolves" : "");
        EXPECT_EQ(data.guild.notice, inGuild ? notice : "");
        if (inGuild) EXPECT_EQ(data.post, own.post);
        if (inGuild) expectMembers(his);
        expectBrothers(his, own.sworn);
        // This runs before the day's deeds, so the ingots must be just what leave noted, whatever
        // the others did in between.
        his.happen([&](Player& p, Answer&) {
            std::vector<std::string> letters;
            for (const ROLE_MAIL_INFO& mail : mailsOf(p))
                if (std::ranges::count(titles(), mail.title)) letters.push_back(mail.title);
            EXPECT_EQ(letters, own.letters);
            EXPECT_EQ(p.value(RV_YUANBAO), own.ingots) << "nobody else spends them";
        });
        return his;
    }
    void expectMembers(BareLine& his) {
        // Sets make the order of the list unimportant, and a row joins name, post and contribution
        // so that a failure shows which of them is off.
        std::set<std::string> seen, expected;
        const auto row = [](const std::string& name, int32_t post, int32_t given) {
            return format("%s %d %d", name, post, given);
        };
        const auto members = his.ask<STRUCT_NS_FAMILY_ASK_FAMILYER_LIST>(STRUCT_NC_FAMILY_ASK_FAMILYER_LIST{}).members;
        // Ids below firstAccountId belong to the lords let in by letLordsIn, for whom the test
        // keeps no record.
        for (const CSFamilyerData& member : members)
            if (member.roleId >= Worlds::firstAccountId) seen.insert(row(member.name, member.post, member.contribution));
        for (const auto& [account, one] : friends)
            if (one.post >= 0) expected.insert(row(one.name, one.post, one.contribution));
        EXPECT_EQ(seen, expected);
    }
    void expectBrothers(BareLine& his, bool sworn) {
        std::set<std::string> seen, expected;
        const auto garden = his.ask<STRUCT_NS_BROTHERS_GET_BROTHERS_INFO>(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{});
        // A zero roleId is an empty seat. He finds himself in the list as well, and one who isn't
        // sworn must find nobody.
        for (const auto& brother : garden.info.members)
            if (brother.roleId) seen.insert(brother.playerName);
        for (const auto& [account, one] : friends)
            if (sworn && one.sworn) expected.insert(one.name);
        EXPECT_EQ(seen, expected);
    }
    void leave(const std::string& account) {
        // Noted after the deeds, so what he spent himself is already gone from the sum that the
        // next come expects.
        line(account).happen([&](Player& p, Answer&) { friends.at(account).ingots = p.value(RV_YUANBAO); });
        line(account).logOut();
    }

    // ---- What they do

    template<class Reply, class R> int32_t ask(const std::string& account, const R& request) {
        // Reply has to be named while the request's type is deduced. The calls stand in extra
        // parentheses because the macros would otherwise split them at the comma between template
        // arguments.
        return line(account).ask<Reply>(request).result;
    }
    void donate(const std::string& account) {
        Friend& own = friends.at(account);
        if (own.post < 0) return;
        EXPECT_EQ((ask<STRUCT_NCS_FAMILY_DONATE_DONATE_RTN>(account, STRUCT_NCS_FAMILY_DONATE_DONATE{1})), 0);
        const int32_t before = own.contribution;
        // The amount is read back from the server instead of being worked out here. The test asks
        // just that it grew, and then that the others see the same figure.
        line(account).happen([&](Player& p, Answer&) { own.contribution = guildOf(p)->members.at(p.id).contribution; });
        EXPECT_GT(own.contribution, before);
    }
    void rename(const std::string& account, const std::string& name) {
        EXPECT_EQ((ask<STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE>(account, STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST{name})), 0);
        friends.at(account).name = name;
    }
    void found() {
        EXPECT_EQ((ask<STRUCT_NS_FAMILY_CREATE_FAMILY>("ann", STRUCT_NC_FAMILY_CREATE_FAMILY{"Wolves", "孤"})), 0);
        friends.at("ann").post = GuildPost::Leader;
    }
    void apply(const std::string& account) {
        int64_t guild = 0;
        // The guild is found by its name. The record isn't touched, since an application gives no
        // seat until accept.
        line(account).happen([&](Player& p, Answer&) {
            for (const auto& [id, one] : guildsOf(p.world))
                if (one.name == "Wolves") guild = id;
        });
        EXPECT_EQ((ask<STRUCT_NS_FAMILY_JOIN_FAMILY>(account, STRUCT_NC_FAMILY_JOIN_FAMILY{guild})), 0);
    }
    void letLordsIn(const std::string& officer) {
        const auto list = line(officer).ask<STRUCT_NS_FAMILY_ASK_APPLY_LIST>(STRUCT_NC_FAMILY_ASK_APPLY_LIST{});
        for (const CSFamilyerData& one : list.applicants)
            if (one.roleId < Worlds::firstAccountId) line(officer).send(STRUCT_NC_FAMILY_EDIT_APPLY{one.roleId, true});
        // The answers to the requests above aren't checked, but the guild must be full at the end.
        // On day 3 Ben is accepted right after this, so a full guild must still find room for him.
        line(officer).happen([](Player& p, Answer&) { EXPECT_TRUE(guildOf(p)->isFull()); });
    }
    void accept(const std::string& officer, const std::string& applicant) {
        Friend& his = friends.at(applicant);
        EXPECT_EQ((ask<STRUCT_NS_FAMILY_EDIT_APPLY>(officer, STRUCT_NC_FAMILY_EDIT_APPLY{his.roleId, true})), 0);
        his.post = GuildPost::Member;
        // This matters for Ann, who is expelled on day 18 with donations to her name and starts
        // again from nothing on day 20.
        his.contribution = 0;
    }
    void appoint(const std::string& officer, const std::string& member, int32_t post) {
        Friend& his = friends.at(member);
        EXPECT_EQ((ask<STRUCT_NS_FAMILY_EDIT_JOB>(officer, STRUCT_NC_FAMILY_EDIT_JOB{his.roleId, post})), 0);
        his.post = post;
        // Handing over the lead changes two records: on day 15 Ben rises from Strategist to Leader
        // and Ann drops to Member. Other posts bring no letter.
        if (post != GuildPost::Leader) return;
        friends.at(officer).post = GuildPost::Member;
        his.letters.push_back(titles()[1]);
    }
    void expel(const std::string& officer, const std::string& member) {
        Friend& his = friends.at(member);
        EXPECT_EQ((ask<STRUCT_NS_FAMILY_EDIT_REMOVE>(officer, STRUCT_NC_FAMILY_EDIT_REMOVE{his.roleId})), 0);
        // The old contribution stays in the record, which does no harm: it isn't compared while he
        // has no guild, and accept resets it.
        his.post = -1;
        his.letters.push_back(titles()[2]);
    }
    void writeToAll(const std::string& officer, const std::string& text) {
        notice = text;
        EXPECT_EQ((ask<STRUCT_NS_FAMILY_EDIT_PUBLIC>(officer, STRUCT_NC_FAMILY_EDIT_PUBLIC{text})), 0);
        EXPECT_EQ((ask<STRUCT_NS_FAMILY_SEND_MAIL>(officer, STRUCT_NC_FAMILY_SEND_MAIL{text})), 0);
        // The writer gets his own letter too. Who receives it is settled at the time of writing,
        // so one who joins later isn't owed it.
        for (auto& [account, one] : friends)
            if (one.post >= 0) one.letters.push_back(titles()[0]);
    }
    int64_t brotherhood() {
        int64_t id = 0;
        // Cao is asked because he is a sworn brother from day 0 to the end, while Ann loses her
        // place on day 25. He may be logged out at that moment, as when Ann or Ben follows.
        line("cao").happen([&](Player& p, Answer&) { id = brotherhoodOf(p)->id; });
        return id;
    }
    void invite() {
        EXPECT_EQ((ask<STRUCT_NS_BROTHERS_CREATE_BROTHERS>("cao", STRUCT_NC_BROTHERS_CREATE_BROTHERS{"Peach Three", "Eldest"})),
                  0);
        friends.at("cao").sworn = true;
        // Being invited changes nothing in the records of Ann and Ben; follow does that.
        for (const char* other : {"ann", "ben"})
            EXPECT_EQ((ask<STRUCT_NS_BROTHERS_INVITE>("cao", STRUCT_NC_BROTHERS_INVITE{friends.at(other).roleId})), 0);
    }
    void follow(const std::string& account) {
        EXPECT_EQ((ask<STRUCT_NS_BROTHERS_OK_INVITE>(account, STRUCT_NC_BROTHERS_OK_INVITE{brotherhood(), "Brother"})), 0);
        friends.at(account).sworn = true;
    }
    void propose(const std::string& against) {
        // The proposal alone takes nobody out, so no record changes until agree. Mind that the two
        // requests name the lord and the brotherhood in opposite order.
        const STRUCT_NC_BROTHERS_KICK vote{friends.at(against).roleId, brotherhood()};
        EXPECT_EQ((ask<STRUCT_NS_BROTHERS_KICK>("cao", vote)), 0);
    }
    void agree(const std::string& against) {
        Friend& his = friends.at(against);
        const STRUCT_NC_BROTHERS_KICK_OK_NO vote{brotherhood(), his.roleId, true};
        EXPECT_EQ((ask<STRUCT_NS_BROTHERS_KICK_OK_NO>("ben", vote)), 0);
        his.sworn = false;
        his.letters.push_back(titles()[3]);
    }

    // ---- The month

    void deeds(int day, const std::string& who) {
        // Deeds of one friend on one day run in the order of the rows. Within a day Ann comes
        // before Ben and Ben before Cao, and the plan leans on this: on day 20 Ann applies and Ben
        // accepts her a visit later, and on day 1 Cao completes the oath after both have followed.
        const struct {
            int day;
            const char* who;
            std::function<void()> what;
        } plan[] = {
            {0, "ann", [&] { found(); }},
            {0, "cao", [&] { invite(); }},
            {1, "ann", [&] { follow("ann"); }},
            {1, "ann", [&] { letLordsIn("ann"); }},    // as a founder does, though a friend will want a seat
            {1, "ben", [&] { follow("ben"); }},
            {1, "cao", [&] { EXPECT_EQ((ask<STRUCT_NS_BROTHERS_DONE>("cao", STRUCT_NC_BROTHERS_DONE{brotherhood()})), 0); }},
            {2, "ben", [&] { apply("ben"); }},
            {3, "ann", [&] { letLordsIn("ann"); }},
            {3, "ann", [&] { accept("ann", "ben"); }},
            {5, "ann", [&] { writeToAll("ann", "We march at dawn"); }},
            {6, "ann", [&] { appoint("ann", "ben", GuildPost::Strategist); }},
            {9, "ann", [&] { rename("ann", "Anna"); }},
            {10, "ben", [&] { writeToAll("ben", "Donate each day"); }},
            {12, "ben", [&] { rename("ben", "Benno"); }},
            {15, "ann", [&] { appoint("ann", "ben", GuildPost::Leader); }},
            {18, "ben", [&] { expel("ben", "ann"); }},
            {20, "ann", [&] { apply("ann"); }},
            {20, "ben", [&] { accept("ben", "ann"); }},
            {24, "cao", [&] { propose("ann"); }},
            {25, "ben", [&] { agree("ann"); }},
            {27, "ben", [&] { writeToAll("ben", "A month has passed"); }}};
        // Donating comes first, so a post won or lost by today's deeds counts from the next visit
        // on. Ann founds the guild on day 0 and first donates on day 1.
        donate(who);
        for (const auto& deed : plan)
            if (deed.day == day && deed.who == who) deed.what();
    }
    enum Nights { Sleeps, RunsOn };
    void pass(int hours, Nights nights) {
        // The same time passes either way: 8 hours are one restart of 28800 seconds, or 16 waits
        // of 1800 on a running server.
        if (nights == Sleeps) return restart(hours * 3600.);
        for (int half = 0; half < 2 * hours; ++half) wait(1800);
    }
    void spendMonth(Nights nights) {
        // Three visits of 8 hours make up a day, so each friend returns at the same hour and
        // donates once in 24 hours. Another value for hours would break that. The last deed is on
        // day 27, which leaves time for everyone to see it.
        constexpr int days = 30, hours = 8;
        for (int day = 0; day < days; ++day)
            for (const char* who : {"ann", "ben", "cao"}) {
                // The checks sit in shared helpers, so without this a failure wouldn't tell whose
                // visit it was, or on which day.
                SCOPED_TRACE(format("%s on day %d", who, day));
                come(who);
                deeds(day, who);
                leave(who);
                pass(hours, nights);
            }
    }
};

}    // namespace

// Whatever was done has to survive a restart after every visit. If this test fails and the next
// one passes, look at what is saved and loaded rather than at the rules of guild and brotherhood.
TEST_F(ThreeFriends, SeeWhatTheOthersHaveDoneWhileTheServerSlept) { spendMonth(Sleeps); }
TEST_F(ThreeFriends, SeeWhatTheOthersHaveDoneOnAServerThatRunsOn) { spendMonth(RunsOn); }
