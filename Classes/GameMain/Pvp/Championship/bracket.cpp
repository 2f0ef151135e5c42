/*
 * Works out a page of the knock-out from the list of members and their win counts, with no drawing
 * of its own. pageOf picks the eight who begin, either one group or the winners of the groups, and
 * derives the later levels from them. litLines reads such a page, while lookOf judges a single
 * member by his level and the status. Nothing is kept between calls, so a new status needs a new
 * page.
 */
#include "Classes/GameMain/Pvp/Championship/bracket.h"

#include "Classes/public/ChampionshipRules.h"

#include <algorithm>
#include <bit>

namespace championship {

constexpr int roundsOfGroup = 3, lastOfGroups = 13;

static bool isPresent(const Member& member) { return member.zoneId > 0; }

// The winner of each group, in the seats of the last eight.
static Members lastEight(const Members& all) {
    Members seated;
    // A group without a winner still takes a seat, as an empty member, so the pairs of the later
    // levels stay in line.
    for (const int group : seats) {
        Member& winner = seated.emplace_back();
        for (auto i = size_t(group * placesOfGroup); i < size_t((group + 1) * placesOfGroup) && i < all.size(); ++i)
            if (!isPresent(winner) && all[i].wins >= roundsOfGroup) winner = all[i];
    }
    return seated;
}

static Members groupOf(const Members& all, int number) {
    Members group;
    const auto first = size_t((number - 1) * placesOfGroup);
    for (size_t i = first; i < first + placesOfGroup; ++i) group.push_back(i < all.size() ? all[i] : Member{});
    return group;
}

BracketPage pageOf(const Members& all, int status, int number) {
    const bool last = status > lastOfGroups;
    const int before = last ? roundsOfGroup : 0;
    BracketPage page{.firstSize = last ? groups : places, .decided = std::max(roundsDecided(status) - before, 0)};
    page.levels[0] = !isKnockOut(status) ? Members(placesOfGroup)
                     : last              ? lastEight(all)
                                         : groupOf(all, std::clamp(number, 1, groups));
    for (int level = 1; level <= roundsOfGroup; ++level) {
        const Members& pairs = page.levels[size_t(level) - 1];
        for (size_t i = 0; i + 1 < pairs.size(); i += 2) {
            // Wins count over the whole contest: level 2 needs 2 of them on a group's page, but 3
            // + 2 = 5 on the last one.
            const auto hasWon = [&](const Member& m) { return isPresent(m) && m.wins >= before + level; };
            page.levels[size_t(level)].push_back(hasWon(pairs[i]) ? pairs[i] : hasWon(pairs[i + 1]) ? pairs[i + 1] : Member{});
        }
    }
    return page;
}

// Place 8 gives (8 - 1) / 8 + 1 = 1, and place 9 gives page 2.
int pageWith(const Member& member) { return (std::clamp(member.place, 1, places) - 1) / placesOfGroup + 1; }

Lines litLines(const BracketPage& page) {
    const int before = page.firstSize == places ? 0 : roundsOfGroup;
    Lines lines;
    for (int level = 0; level < roundsOfGroup; ++level) {
        // With one round decided, level 0 needs one win, and so does level 1, whose fights are
        // still open.
        const int winsNeeded = before + std::min(page.decided, level + 1);
        for (const Member& member : page.levels[size_t(level)])
            lines[size_t(level)].push_back(page.decided >= level && isPresent(member) && member.wins >= winsNeeded);
    }
    return lines;
}

PlaceLook lookOf(const Member& member, int size, int status) {
    // Size 64 gives 6 + 1 - 6 = round 1, size 2 gives round 6, and size 1 gives 7.
    const int round = std::countr_zero(unsigned(places)) + 1 - std::countr_zero(unsigned(std::max(size, 1)));
    const bool decided = roundsDecided(status) >= round, lost = decided && member.wins < round;
    // Wraps round to a huge number for round 1, hence the test of round before it is used.
    const auto fight = size_t(round) - 2;    // of the round before
    return {.isNamed = !decided || lost,
            .isOut = member.wins < roundsDecided(status),
            .gaveUp = lost && member.gaveUp,
            .fightId = round > 1 && fight < member.fightIds.size() ? std::max(member.fightIds[fight], 0) : 0};
}

}    // namespace championship
