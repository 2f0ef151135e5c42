// What our own server makes a player wait for.
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Clock.h"
#include "server/BareLine.h"
#include "server/Clock.h"
#include "server/goods.h"
#include "tools/programs/bench/Bench.h"

namespace server {
namespace {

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
    static const Mode busy{"bench", 3h, {{"a", 0h}, {"b", 10min}, {"c", 25min}, {"d", 2h}}};
    onPhase(busy, [](const Period&, const Period&, Answer& a) { a.world.kept<Rounds>().count++; });
    BareLine& line = veteran();
    line.logOut();
    return milliseconds(1, [&] {
        passTime(double(Seconds(Days(365)).count()));
        line.logIn();
    });
}

const Bench rows[] = {
    {"server: an answer that gives silver, with 900 things", 2, [] { return answerWith900Things(silver(1)); }},
    {"server: an answer that gives an item, with 900 things", 10, [] { return answerWith900Things(items(98, 1)); }},
    {"server: the login after a year away", 1000, yearAway},
};

}    // namespace
}    // namespace server
