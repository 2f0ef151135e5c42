// What our own server makes a player wait for.
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Clock.h"
#include "protocol/ranklist.h"
#include "server/BareLine.h"
#include "server/Clock.h"
#include "server/goods.h"
#include "tools/programs/bench/Bench.h"

namespace server {
namespace {

// Times a server that runs inside this process, spoken to directly through the line of one player,
// with no client. veteran comes first in each measure: it takes over the clock, loads the tables
// and keeps one server for the rest of the process.
struct Rounds {
    int32_t count{};
    FIELDS(count)
};
KEPT(Rounds, "benchRounds")

BareLine& veteran() {
    driveClock();
    loadStaticData();
    static Server running({"bench"});
    return running.bareLine("veteran");
}

double answerWith900Things(const Amount& gift) {
    constexpr int32_t hero = 25016;
    BareLine& line = veteran();
    line.happen([](Player& p, Answer& a) { give(p, {items(hero, 900)}, a); });
    return milliseconds(20, [&] { line.happen([&](Player& p, Answer& a) { give(p, {gift}, a); }); });
}

// With a mode that saves something at each of its 32 changes a day.
double yearAway() {
    // A period of 3 hours comes 8 times a day, and 4 phases in each make the 32 changes. A year
    // away is thus 365 * 32 = 11,680 calls of the function below.
    static const Mode busy{"bench", 3h, {{"a", 0h}, {"b", 10min}, {"c", 25min}, {"d", 2h}}};
    onPhase(busy, [](const Period&, const Period&, Answer& a) { a.world.kept<Rounds>().count++; });
    BareLine& line = veteran();
    line.logOut();
    return milliseconds(1, [&] {
        passTime(double(Seconds(Days(365)).count()));
        line.logIn();
    });
}

double firstLeaderboard() {
    BareLine& line = veteran();
    // Timed a single time, on a server just started: a second request would find the rivals
    // already made.
    return milliseconds(1, [&] {
        if (line.ask<STRUCT_NS_RANKLIST_RESPONSE>(STRUCT_NC_RANKLIST_REQUEST{}).powerList.empty())
            throw std::runtime_error("nobody is ranked");
    });
}

const Bench rows[] = {
    {"server: an answer that gives silver, with 900 things", 0.5, [] { return answerWith900Things(silver(1)); }},
    {"server: an answer that gives an item, with 900 things", 10, [] { return answerWith900Things(items(98, 1)); }},
    {"server: the login after a year away", 700, yearAway},
    {"server: the first leaderboard, which makes 200 rivals", 200, firstLeaderboard},
};

}    // namespace
}    // namespace server
