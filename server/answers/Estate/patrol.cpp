/*
 * Runs a timed errand with a reward: the player sets out, waits ten minutes and opens a box.
 * setOut checks and charges him, then writes the whole record, with the finds already rolled.
 * patrolOf derives the state from that record and the clock, so no alarm is needed and nothing is
 * written when the time is up. openBox works only once that state is Back, and by clearing the end
 * it lets the next setOut pass.
 */
#include "server/answers/Estate/patrol.h"

#include "Classes/public/MansionRules.h"
#include "Classes/public/StaticData/LordTables.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/goods.h"

namespace server {

namespace {

enum State : int32_t { Idle, Patrolling, Back };
enum Kind : int32_t { Plain, Gold };

// What he will find is known when he sets out.
struct Patrol {
    int32_t doneToday{}, kind{}, end{};    // no end: nobody patrols
    int32_t textId{};
    std::vector<RewardItem> finds;
    FIELDS(doneToday, kind, end, textId, finds)
};

}    // namespace

KEPT(Patrol, "patrol")

constexpr int32_t refused = 1, patrolsADay = 3, duration = 600;
constexpr int32_t silverBox = 748001, goldBox = 748002;    // drops

STRUCT_NS_ROLE_PARTROL_DATA patrolOf(const Player& p) {
    const Patrol& patrol = p.kept<Patrol>();
    // Without a patrol, end is 0 and left is negative, so the state below asks for end first.
    // Otherwise 120 means Patrolling, and 0 or -5 means Back.
    const int32_t left = patrol.end - now();
    return {.patrolsLeft = std::max(patrolsADay - patrol.doneToday, 0),
            .patrolsDone = patrol.doneToday,
            .state = !patrol.end ? Idle
                     : left > 0  ? Patrolling
                                 : Back,
            .kind = patrol.kind,
            .secondsLeft = std::max(left, 0),
            .dropId = patrol.textId,
            .boxKind = patrol.kind,
            .rewards = patrol.finds};
}

// The finds are kept in the form in which the game is told of them; openBox turns them back into
// amounts.
static std::vector<RewardItem> asRewards(const Amounts& amounts) {
    std::vector<RewardItem> rewards;
    for (const Amount& a : amounts)
        rewards.push_back({.kind = uint8_t(dropKindOf(a)), .id = int32_t(a.id), .count = int32_t(a.count)});
    return rewards;
}

static void setOut(Player& p, const STRUCT_NCS_ROLE_PARTROL_START& ask, Answer& a) {
    Patrol& patrol = p.kept<Patrol>();
    // Every kind but Gold counts as plain and costs nothing.
    const bool gold = ask.kind == Gold;
    // The end stays set until the box is opened, so an unopened box blocks the next patrol.
    const bool may = !patrol.end && patrol.doneToday < patrolsADay && p.level() >= mansion::lowestLevel;
    if (!may || !pay(p, {ingots(gold ? mansion::goldPatrolPrice(patrol.doneToday) : 0)}, a))
        return a.refuse(STRUCT_NCS_ROLE_PARTROL_START_RESPONSE{refused});
    // The text is drawn by number, so the ids of that table must run from 1 without gaps.
    const int32_t texts = int32_t(PatrolDropItemTypeTableData::dataMap.size());
    // The new record is built before it replaces the old one, so doneToday still reads the old
    // count: 1 becomes 2.
    patrol = {.doneToday = patrol.doneToday + 1,
              .kind = gold ? Gold : Plain,
              .end = now() + duration,
              .textId = a.dice.between(1, texts),
              .finds = asRewards(roll(gold ? goldBox : silverBox))};
    did(p, Deed::Patrol, 1, a);
    a.reply(STRUCT_NCS_ROLE_PARTROL_START_RESPONSE{0, patrolOf(p)});
}

static void openBox(Player& p, const STRUCT_NCS_ROLE_PARTROL_OPEN_BOX&, Answer& a) {
    if (patrolOf(p).state != Back) return a.refuse(STRUCT_NS_ROLE_PARTROL_OPEN_BOX_RESPONSE{refused});
    Patrol& patrol = p.kept<Patrol>();
    patrol.end = 0;
    // The finds leave the record as they are given, so no later request can pay them again.
    give(p, amounts(std::exchange(patrol.finds, {})), a);
    a.reply(STRUCT_NS_ROLE_PARTROL_OPEN_BOX_RESPONSE{});
}

static void tell(const Player& p, Answer& a) { a.push(patrolOf(p)); }

static void newDay(Player& p, Answer& a) {
    // A patrol under way or an unopened box stays; it just doesn't count for the new day.
    p.kept<Patrol>().doneToday = 0;
    tell(p, a);
}

ANSWERS(setOut, openBox)
HOOKS(afterRoleSync(tell), onNewDay(newDay))

}    // namespace server
