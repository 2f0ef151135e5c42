/*
 * Reads the words of an order, keeps the list of orders by name, and defines the general ones.
 * Features enter their rows through static Orders objects, and find() looks a name up in the same
 * map. The functions here check their words before they change anything, and throw BadOrder with a
 * text for whoever typed them.
 */
#include "server/Orders.h"

#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Clock.h"
#include "base/Format.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/Exchange.h"
#include "server/goods.h"

#include <charconv>

namespace server {

// ---- Words

const std::string& Words::text(size_t i) const {
    if (i >= count()) throw BadOrder("a word is missing");
    // Remembers the furthest word asked for, so that unread() notices surplus ones: after text(0)
    // of two words read_ is 1, and one is left over.
    read_ = std::max(read_, i + 1);
    return words_[i];
}

static int32_t numberIn(std::string_view word) {
    int32_t number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    // The whole word must be digits that fit an int32_t: "12x" stops at the x, "-3" is negative,
    // and an empty word is an error too.
    if (error != std::errc() || end != word.data() + word.size() || number < 0)
        throw BadOrder(format("\"%s\" is no number", word));
    return number;
}

int32_t Words::number(size_t i) const { return numberIn(text(i)); }

Seconds Words::duration(size_t i) const {
    static const std::map<char, Seconds> units = {{'s', 1s}, {'m', 1min}, {'h', 1h}, {'d', Days(1)}, {'w', Days(7)}};
    const std::string_view word = text(i);
    const Seconds* unit = findIn(units, word.back());
    if (!unit) throw BadOrder(format("\"%s\" must end in s, m, h, d or w", word));
    // "5m" gives one minute times 5, thus 300 seconds.
    return *unit * numberIn(word.substr(0, word.size() - 1));
}

// ---- The list

static std::map<std::string_view, Order>& known() {
    // Made on first use, because Orders objects in other source files may be built earlier. The
    // keys only view the names, so these must last as long as the program, as literals do.
    static std::map<std::string_view, Order> all;
    return all;
}

Orders::Orders(std::initializer_list<Order> rows) {
    for (const Order& row : rows) {
        if (known().emplace(row.name, row).second) continue;
        std::fprintf(stderr, "two orders are called \"%s\"\n", row.name);
        std::abort();
    }
}

const Order* Orders::find(std::string_view name) { return findIn(known(), name); }

std::string Orders::list() {
    std::string lines;
    for (const auto& [name, order] : known()) lines += format("\n    %s %s", name, order.words);
    return lines;
}

// ---- Those that belong to no feature

static void jump(Seconds by, Answer& a) {
    // Both limits are checked before the clock moves. The second also lets the cast below fit:
    // five years are about 158 million seconds.
    if (now() + by.count() > lastTime) throw BadOrder("the game's calendar ends before that");
    if (by.count() > longestPause) throw BadOrder("five years are the most at once");
    a.worlds.clock.skipped += int32_t(by.count());
}

static void skip(const Words& w, Answer& a) { jump(w.duration(0), a); }

static std::string namesOf(const auto& list, auto name) {
    std::string names;
    // std::invoke takes a member pointer with an object as well as with a pointer, so one function
    // serves modes and phases.
    for (const auto& each : list) names += format(" %s", std::invoke(name, each));
    return names.empty() ? " none" : names;
}

// To the next begin of a phase, unless it is running.
static void phase(const Words& w, Answer& a) {
    const auto found = std::ranges::find(Mode::all(), w.text(0), &Mode::name);
    if (found == Mode::all().end()) throw BadOrder("the modes are:" + namesOf(Mode::all(), &Mode::name));
    const Mode& mode = **found;
    // Asked even if the phase is running, since 0 is how an unknown phase name shows.
    const int32_t start = mode.next(w.text(1), now());
    if (start == 0) throw BadOrder("its phases are:" + namesOf(mode.phases, &Phase::name));
    if (!mode.at(now()).is(w.text(1))) jump(Seconds(start - now()), a);
}

static void seed(const Words& w, Answer& a) {
    // Two sources of chance are set: the answer's own dice and the generator behind seedRandom().
    a.dice = Dice(uint64_t(w.number(0)));
    seedRandom(unsigned(w.number(0)));
}

// Without the gifts of the levels.
static void level(Player& p, const Words& w, Answer& a) {
    const int32_t wanted = w.number(0);
    if (!PlayerLvTableData::getById(wanted)) throw BadOrder("there is no such level");
    p.value(RV_EXP) = 0;
    while (p.level() < wanted) onLevelUp.run(p, ++p.value(RV_LEVEL), a);
    // Needed for going down, when the loop doesn't run. Going up from 5 to 8, the listeners have
    // heard 6, 7 and 8, one by one.
    p.value(RV_LEVEL) = wanted;
}

static void giveItem(Player& p, const Words& w, Answer& a) {
    constexpr int32_t mostSingles = 1000;
    const int32_t itemId = w.number(0), count = w.number(1);
    if (!ItemTableData::getById(itemId)) throw BadOrder("there is no such item");
    // Things that don't stack are held to mostSingles; a stack has no such limit here.
    if (!stacks(itemId) && count > mostSingles) throw BadOrder("no bag holds so many");
    give(p, {items(itemId, count)}, a);
}

static void value(Player& p, const Words& w, Answer&) {
    if (w.number(0) > UINT8_MAX) throw BadOrder("there is no such role value");
    // The right side of an assignment is evaluated first, so a bad second word throws before
    // value() creates or notes anything.
    p.value(ROLE_ATTR_VALUES(w.number(0))) = w.number(1);
}

static const Orders orders{
    {"skip", "90s|5m|2h|1d|1w", skip}, {"phase", "MODE NAME", phase}, {"seed", "N", seed}, {"level", "N", level},
    {"give", "ITEM N", giveItem},      {"value", "KIND N", value},
};

}    // namespace server
