// The records of a fight, as the player sees them: his own legion is always on the left.
#pragma once

#include "protocol/citywarreport.h"

struct Legion {
    std::string name, flagWord;
    int exp = 0;
};
inline Legion legionOf(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS& f, bool left) {
    return f.selfIsSideA == left ? Legion{f.guildNameA, f.flagWordA, f.guildExpA}
                                 : Legion{f.guildNameB, f.flagWordB, f.guildExpB};
}

struct DuelSides {
    const STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE &left, &right;
    bool leftWon;
    bool isFought() const { return left.roleId && right.roleId; }    // else one had no enemy left
};
inline DuelSides duelOf(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS& f, size_t i) {
    const STRUCT_FAMILY_CITY_FIGHT_DETAILS& duel = f.duels[i];
    return {f.selfIsSideA ? duel.fighterA : duel.fighterB, f.selfIsSideA ? duel.fighterB : duel.fighterA,
            duel.sideAWon == f.selfIsSideA};
}
