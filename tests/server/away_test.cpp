// The server that a game brings along is on for an hour a day. Its player finds the same world as if it ran on.
#include "protocol/godking.h"
#include "protocol/guildcampaign.h"
#include "protocol/treasuremap.h"
#include "server/answers/Estate/workers.h"
#include "server/guilds.h"
#include "server/mail.h"
#include "tests/OnServer.h"

#include <regex>

namespace server {
namespace {

// What a week brings him.
using Week = std::map<std::string, double>;

// Compares a world whose server runs on with one whose server is up for an hour a day. Both get
// the same play each morning from playFor, which adds to a Week, a table of named sums. At the end
// endOf completes the table from the letters and the guild, and the test compares the two within a
// tolerance. A second test leaves a guild's leader away for seventy days and sets bounds to what
// waits for him.
std::vector<ROLE_MAIL_INFO> lettersOf(BareLine& his, const std::string& title) {
    std::vector<ROLE_MAIL_INFO> letters;
    his.happen([&](const Player& p, Answer&) { letters = mailsOf(p); });
    std::erase_if(letters, [&](const ROLE_MAIL_INFO& letter) { return letter.title != title; });
    return letters;
}

double hoursNow() { return double(nowSeconds()) / 3600; }

// Behind most others, unless he waits already.
void queueForBooty(BareLine& his, Week& week) {
    int32_t longest = 0;
    size_t before = 0;
    for (const auto& [item, shelf] :
         his.ask<STRUCT_NCS_FAMILY_GET_BOOTY_LIST_RESPONSE>(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST{1}).queues) {
        const size_t waiting = shelf.applicants.size();
        // Leaving here also skips the sums below, so a piece is counted once however many mornings
        // he waits for it.
        if (std::ranges::count(shelf.applicants, his.roleId(), &FamilyFightBootyRole::roleId)) return;
        // Takes the longest queue that is still shorter than its stock: two waiting for three
        // pieces qualify, three for three don't.
        if (size_t(shelf.count) > waiting && waiting >= before) longest = item, before = waiting;
    }
    his.send(STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_REQUEST{longest});
    week["pieces of booty"] += 1;
    // The start is subtracted now and endOf adds the arrival: asked at hour 100 and come at hour
    // 130 gives -100 + 130 = 30.
    week["hours until they came"] -= hoursNow();
}

void publishMap(BareLine& his) {
    constexpr int32_t ofTen = 2;
    EXPECT_EQ(his.order("give 738203 1"), "");
    int64_t map = 0;
    his.happen([&](const Player& p, Answer&) {
        for (const auto& [uuid, thing] : p.items())
            if (thing.itemId == 738203) map = uuid;
    });
    his.send(NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST{map, ofTen});
}

int takeGifts(BareLine& his) {
    int gifts = 0;
    // The list is emptied while it is counted, so that tomorrow's count doesn't include today's
    // gifts.
    his.happen([&](Player& p, Answer&) { gifts = int(std::exchange(p.kept<Workers>().rewards, {}).size()); });
    return gifts;
}

// What he does each morning.
void playFor(BareLine& his, Week& week) {
    queueForBooty(his, week);
    publishMap(his);
    his.send(STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_REQUEST{});
    week["gifts of friends"] += takeGifts(his);
}

Week endOf(BareLine& his, Week week) {
    const std::vector<ROLE_MAIL_INFO> booty = lettersOf(his, "Booty of the guild");
    for (const ROLE_MAIL_INFO& letter : booty) week["hours until they came"] += letter.time / 3600.;
    // Pieces that haven't come count as if they came now; otherwise their subtracted start would
    // stay in the sum.
    week["hours until they came"] += (week["pieces of booty"] - double(booty.size())) * hoursNow();
    week["maps that came back"] = double(lettersOf(his, "Too few companions").size());
    for (const ROLE_MAIL_INFO& letter : lettersOf(his, "The day against the god-king"))
        if (std::smatch rank; std::regex_search(letter.content, rank, std::regex("blows: rank (\\d+)")))
            week["ranks of his officers"] += std::stoi(rank[1]);
    his.happen([&](const Player& p, Answer&) { week["experience of the guild"] = guildOf(p)->expGains.sum(); });
    return week;
}

}    // namespace

struct Away : OnServer {
    void pass(int hours, Server* other = nullptr) {
        constexpr int step = 300;
        for (int time = 0; time < hours * 3600; time += step) {
            wait(step);
            // The fixture's wait looks after its own server; the second one has to be told that
            // time has passed.
            if (other) other->keepTime();
        }
    }
};

// Of two equal worlds one runs on, and the other with him from eight to nine.
TEST_F(Away, AWeekBringsTheSameWhileTheServerSleeps) {
    const std::string account = "veteran", home = store + ".home";
    Week runsOn, sleeps;
    constexpr int mornings = 7;
    // From ten o'clock, when the fixture starts, this leads to eight the next morning.
    pass(22);
    wait(600);
    for (int morning = 0; morning <= mornings; ++morning) {
        // Opened anew on the same store, so it has to make up for the 23 hours that it was off.
        auto atHome = std::make_unique<Server>(Settings{home});
        BareLine &his = line(account), &hisAtHome = atHome->bareLine(account);
        his.logIn();
        if (morning == mornings) {
            runsOn = endOf(his, runsOn);
            sleeps = endOf(hisAtHome, sleeps);
            break;
        }
        playFor(his, runsOn);
        playFor(hisAtHome, sleeps);
        pass(1, atHome.get());
        his.logOut();
        atHome.reset();
        pass(23);
    }
    for (const auto& [what, count] : runsOn) {
        // For a count of 10 the margin is 7, so the other world may bring 3 to 17.
        EXPECT_NEAR(sleeps[what], count, 3 + 0.4 * count) << what;    // dice fall otherwise
        // Nothing on both sides would pass the comparison above, so the sums must also be more
        // than zero.
        if (what != "maps that came back") EXPECT_GT(count, 0) << what;
    }
}

// Lords worship who leads them, also while he is away. What a week has left him lasts for months.
TEST_F(Away, MonthsBringNoFortune) {
    BareLine& leader = line("graduate");
    leader.happen([](Player& p, Answer& a) { admit(p, newGuild(a.world), GuildPost::Leader, a); });
    restart(70 * 86400.);
    // The line is fetched again, because leader belongs to the server that the restart ended.
    const auto waiting = line("graduate").ask<STRUCT_NS_FAMILY_ASK_FANS_DATA>(STRUCT_NC_FAMILY_ASK_FANS_DATA{});
    EXPECT_GT(waiting.gifts, 0);
    EXPECT_LT(waiting.gifts, 300000);
}

}    // namespace server
