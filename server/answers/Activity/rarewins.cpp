/*
 * Keeps a list of the latest rare wins for each type of event, shared by a whole world. Wins of
 * players and of rivals both end in note, which holds the list to its limit. rivalsWin registers a
 * prize for a type: when a run begins, the list is cleared and rivals win that prize six times,
 * and while the run lasts a timer adds another win every three hours.
 */
#include "server/rarewins.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "base/Lookup.h"
#include "server/Rivals.h"

namespace server {

namespace {

struct AllRareWins {
    std::map<int32_t, RareWins> byType;    // of the event
    FIELDS(byType)
};

struct RivalsPrize {
    ActivityType type;
    Amount (*roll)(Dice&);
};

}    // namespace

KEPT(AllRareWins, "rareWins")

RewardItem rewardOf(const Amount& prize) {
    return {.kind = uint8_t(dropKindOf(prize)), .id = int32_t(prize.id), .count = int32_t(prize.count)};
}

const RareWins& rareWinsOf(const World& world, ActivityType type) {
    // Returned by reference, so the empty list has to outlive the call.
    static const RareWins none;
    const RareWins* wins = findIn(world.kept<AllRareWins>().byType, int32_t(type));
    return wins ? *wins : none;
}

static void note(ActivityType type, const std::string& name, const Amount& prize, Answer& a) {
    constexpr size_t listed = 30;
    RareWins& wins = a.world.kept<AllRareWins>().byType[type];
    wins.push_back({name, rewardOf(prize), now()});
    // The oldest stands first, so the 31st win pushes out the first.
    if (wins.size() > listed) wins.erase(wins.begin());
}

void noteRareWin(const Player& p, ActivityType type, const Amount& prize, Answer& a) { note(type, p.name(), prize, a); }

// ---- Rivals

static std::vector<RivalsPrize>& rivalsPrizes() {
    // Built on first use, so rivalsWin can already be called while the program's globals are being
    // set up.
    static std::vector<RivalsPrize> all;
    return all;
}

static void letRivalWin(const RivalsPrize& prize, Answer& a) {
    const std::vector<int32_t> rivals = rivalsOf(a.world);
    if (!rivals.empty()) note(prize.type, nameOfRival(a.dice.oneOf(rivals)), prize.roll(a.dice), a);
}

static void begin(const Run& run, Answer& a) {
    constexpr int winsAtOnce = 6;
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    if (!event) return;
    a.world.kept<AllRareWins>().byType[event->type].clear();
    for (const RivalsPrize& prize : rivalsPrizes())
        for (int i = 0; prize.type == event->type && i < winsAtOnce; ++i) letRivalWin(prize, a);
}

static void goOn(Answer& a) {
    for (const RivalsPrize& prize : rivalsPrizes())
        if (runOf(a.world, prize.type)) letRivalWin(prize, a);
}

Hooked rivalsWin(ActivityType type, Amount (*prize)(Dice&), std::string_view file) {
    rivalsPrizes().push_back({type, prize});
    return onZoneRunBegins(type, begin, file);
}

HOOKS(everyAlsoWhileOff(3h, goOn))

}    // namespace server
