// What the server keeps of the championship. Nothing is made before somebody asks for it: then the running week is played up to
// now, with all who take part.
#pragma once

#include "Classes/public/ChampionshipRules.h"
#include "base/CountOn.h"
#include "protocol/arena.h"
#include "server/Clock.h"
#include "server/Fight.h"

namespace server {

extern const Mode championshipWeek;
int32_t championshipStatus();

// Two heroes as they were registered for a division.
struct ChampionshipPair {
    std::vector<int64_t> uuids;
    std::vector<PVP_LIST_INFO_HERO_INFO> heroes;
    Side side;
    FIELDS(uuids, heroes, side)
};

struct ChampionshipFight {
    int32_t id{}, division{}, round{};       // 0: a fight of the qualifying
    int32_t left{}, right{};                 // role ids
    ChampionshipPair leftPair, rightPair;    // those of rivals follow from their line-ups, and are left empty
    int32_t seed{};
    bool leftWon{};
    FIELDS(id, division, round, left, right, leftPair, rightPair, seed, leftWon)
};

struct ChampionshipPlace {
    int32_t id{}, wins{};
    std::vector<int32_t> fights;    // by round
    bool gaveUp{};
    FIELDS(id, wins, fights, gaveUp)
};

struct ChampionshipBracket {
    std::vector<ChampionshipPlace> places;    // 64
    FIELDS(places)
};

struct Championship {
    int32_t firstWeek{-1}, week{-1}, lastFight{};
    std::vector<ChampionshipBracket> brackets;            // by division; none until they are drawn
    std::map<int32_t, std::vector<int32_t>> champions;    // role ids by season
    FIELDS(firstWeek, week, lastFight, brackets, champions)

    int32_t season() const {
        constexpr int32_t earlier = 8, most = 9999;
        return std::clamp(minus(week, firstWeek), 0, most) + earlier + 1;
    }
    const ChampionshipPlace* placeOf(int32_t division, int32_t roleId) const;    // null: he isn't in it
};
KEPT(Championship, "championship")

// Apart, since they are large and seldom change.
struct ChampionshipFights {
    std::vector<ChampionshipFight> all;
    std::map<int32_t, Side> rivals;    // as they were when they first fought
    FIELDS(all, rivals)
};
KEPT(ChampionshipFights, "championshipfights")

// What a player has of a week.
struct ChampionshipEntry {
    bool isRegular{};    // of a sample account: he takes part in the first week that this server plays
    int32_t week{-1};
    std::vector<ChampionshipPair> pairs;    // by division; none while he takes no part
    struct Report {
        int32_t division{}, stage{}, number{}, outcome{}, rival{}, fight{};
        FIELDS(division, stage, number, outcome, rival, fight)
    };
    std::vector<Report> reports;    // all of a stage, as soon as it begins
    struct Bet {
        int32_t round{}, division{}, first{}, second{};
        bool backsFirst{};
        FIELDS(round, division, first, second, backsFirst)
    };
    std::vector<Bet> bets;
    int32_t changedIn{};    // the status in which he last changed his line-ups
    FIELDS(isRegular, week, pairs, reports, bets, changedIn)
};
KEPT(ChampionshipEntry, "championshipentry")

const Championship& runningChampionship(Answer&);
const ChampionshipEntry& championshipEntryOf(const Player&);    // of this week
ChampionshipEntry& toChangeChampionshipEntry(Player&);

ChampionshipPair pairFor(const Player&, const std::vector<int64_t>& uuids);
Side championshipSide(const World&, const ChampionshipFight&, bool left);

// ---- Qualifying
int32_t fightsDue(int32_t stage, int64_t time);    // of 0 or 1
int32_t qualifyingScore(const Player&, int32_t division, int32_t stage);
struct ChampionshipRank {
    int32_t id, score;
};
std::vector<ChampionshipRank> qualifyingRanks(const World&, int32_t division);    // the best first

// ---- The match of a round on which everybody may bet
struct ChampionshipOffer {
    int32_t division{}, group{}, first{}, second{};    // role ids; 0: there is none
};
ChampionshipOffer offeredMatch(const World&, int32_t round);                      // from 1
const ChampionshipFight* fightOf(const World&, const ChampionshipEntry::Bet&);    // null until it is fought

bool isStillIn(const Player&, int32_t division);    // he has won all rounds of its knock-out so far
void tellNews(const Player&, Answer&);              // the marks on its button
void tellChampionship(const Player&, Answer&);      // those, and the status

}    // namespace server
