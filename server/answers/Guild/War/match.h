// One evening of two guilds, decided duel by duel. It keeps all that a replay needs.
#pragma once

#include "server/Fight.h"
#include "server/answers/Guild/War/lineup.h"

namespace server {

struct WarFighter {
    STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE shown;
    Side side;
    FIELDS(shown, side)
};

struct WarTeam {
    int64_t guild{};
    std::string name, flagWord, leader;
    int32_t exp{};
    std::map<int32_t, WarFighter> members, beasts;    // by role id and by type
    FIELDS(guild, name, flagWord, leader, exp, members, beasts)

    const WarFighter* fighter(int32_t kind, int32_t id) const;    // null: nobody
};

struct WarDuel {
    int32_t kind{}, left{guildwar::nobody}, right{guildwar::nobody};    // role ids, or types of beasts
    int32_t leftWins{}, rightWins{};                                    // so many has each won in a row: they tire
    int32_t seed{};
    bool leftWon{};
    FIELDS(kind, left, right, leftWins, rightWins, seed, leftWon)

    int32_t winner() const { return leftWon ? left : right; }    // may be nobody
    bool isFought() const { return left != guildwar::nobody && right != guildwar::nobody; }
};

struct WarMatch {
    WarTeam left, right;
    std::vector<WarDuel> duels;    // kind after kind
    FIELDS(left, right, duels)

    std::vector<const WarDuel*> duelsOf(int32_t kind) const;
    int32_t score(bool ofLeft, int32_t kind) const;
    PVPFightInfo replay(const WarDuel&, const World&) const;
    STRUCT_FAMILY_WAR_DETAILS record(const WarDuel&, int32_t index, bool fromTheRight) const;
};

WarMatch fightMatch(const Guild& left, const Guild& right, int32_t day, const World&);

}    // namespace server
