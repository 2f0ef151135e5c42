// The rules of the leaderboards: what they say about a place, whatever they rank.
#pragma once

#include "protocol/ranklist.h"

enum RANK_LIST_TYPE : uint8_t { ByPower = 0, Heroes = 2, ByStars = 3, ByFlowers = 4 };

struct Place {
    int32_t roleId{};        // the player, or who owns the hero
    int rank{};              // from 0
    int level{}, value{};    // the value is what this board counts
    std::string name;        // this and the next line only of a player
    int headId{}, headFrameId{}, titleId{};
    int heroId{}, heroStar{};
    std::string note, longNote;    // his guild, how far he came, or who owns the hero
};
std::vector<Place> placesOf(const STRUCT_NS_RANKLIST_RESPONSE&);    // on this page, in the server's order
Place ownPlace(const STRUCT_NS_RANKLIST_RESPONSE&);
bool isOwn(int32_t roleId);

std::string getPveCamGateName(int gateCode);
bool isSpanTimeEx(int now, int last, int hour);    // whether it was `hour` o'clock since `last`

void askForPlayer(int32_t roleId);    // the answer opens his panel
