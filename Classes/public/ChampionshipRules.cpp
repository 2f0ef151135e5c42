/*
 * Turns the week's table of steps into points in time, and tells from the player's model where his
 * pairs of heroes may stand. Each step ends where the next one starts, so the order of the table
 * carries the whole schedule.
 */
#include "Classes/public/ChampionshipRules.h"

#include "Classes/Core/role/RoleChampionship.h"
#include "base/Machine.h"

#include <algorithm>

namespace championship {

static int64_t mondayOf(int64_t now) {
    std::tm time{};
    machine->local(now, time);
    // tm_wday counts from Sunday as 0; the shift makes Monday 0 and Sunday 6. On a Wednesday (3 +
    // 6) % 7 goes back 2 days.
    return now - (time.tm_wday + 6) % 7 * 24 * hour - time.tm_hour * hour - time.tm_min * minute - time.tm_sec;
}

int64_t endOf(int status, int64_t now) {
    const Step* step = std::ranges::find(week, status, &Step::status);
    if (step == std::end(week)) return 0;
    const Step* next = step + 1;
    return mondayOf(now) + (next == std::end(week) ? lengthOfWeek : next->start);
}

// In the knock-out the fights of a round have the status after its preparation: 8 asks for the end
// of 9.
int64_t endOfRound(int status, int64_t now) { return endOf(isPreparation(status) ? status + 1 : status, now); }

static const RoleChampionship& model() { return role<RoleChampionship>(); }

const std::vector<int64_t>& pairOf(int division) {
    static const std::vector<int64_t> none;
    const auto& lineUps = model().lineUps;
    return size_t(division) <= lineUps.size() ? lineUps[size_t(division) - 1].heroUuids : none;
}

bool isInBracket(int division) {
    const auto& areas = model().areas;
    return size_t(division) <= areas.size() && areas[size_t(division) - 1].inBracket;
}

bool takesHeroes(int division) { return !isKnockOut(model().status) || isInBracket(division); }

bool mayChangeLineUps() {
    return isPreparation(model().status) && std::ranges::any_of(model().areas, &CrossZhengBaZhengBaSaiQuInfoClient::inBracket);
}

int freeSeat() {
    constexpr int lastPreparation = 18;
    // After the last preparation, the final's, no line-up can matter any more, so no seat is
    // offered.
    if (model().status <= Resting || model().status > lastPreparation) return 0;
    for (int division = 1; division <= divisions; ++division)
        if (takesHeroes(division) && pairOf(division).size() < heroesOfPair) return division;
    return 0;
}

}    // namespace championship
