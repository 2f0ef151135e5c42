// The raids for treasures: maps of four cities in a chain. The first three have a main stage and two beside it, the last one
// has only the main one. For the game and for our server.
#pragma once

#include <map>
#include <vector>

namespace protocol {
struct ClinetDuoBaoXiaoChengData;
struct STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE;
}    // namespace protocol
struct TreasureFightBuffTableData;
struct TreasureHero;

namespace raid {

using State = protocol::STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_RESPONSE;    // of one map
using Stage = protocol::ClinetDuoBaoXiaoChengData;

inline constexpr int maps = 4, cities = 4, stagesOfACity = 3;
inline constexpr int sweptCities = 3;    // and one token for each
inline constexpr int token = 93, tokensADay = 20, tokenInMall = 211, mostTokens = 100;
inline constexpr int otherBuffPrice = 20;                      // ingots, to change a choice
inline constexpr int wonStages = 12, bonusOfAWonStage = 10;    // the kind of that buff, and its per cent
inline constexpr int mainStage = 0, buffsOffered = 3;
inline constexpr int certain = 10000;    // in the drops of raids each thing falls by itself, and its chance counts so

struct Place {
    int city, stage;    // the city's place on its map, from 0
    bool operator==(const Place&) const = default;
};

std::vector<int> citiesOf(int map);       // their ids in the chain; none for an unknown map
int placeOf(const State&, int cityId);    // -1: it isn't on this map
bool isLastCity(int map, int cityId);
int stagesOf(int place);

const Stage& stageOf(const State&, int cityId, int stage);    // an untouched one when the server told of none
const Stage& stageAt(const State&, Place);
const TreasureHero* opponentOf(const State&, int cityId, int stage);    // null: none is drawn

bool isOpen(const State&, Place);
int wonOn(const State&);         // how many stages
bool isTouched(const State&);    // he has fought there since it began

// What strengthens the player there, by kind, in thousandths; for wonStages in per cent.
std::map<int, int> buffsOn(const State&);
const TreasureFightBuffTableData* chosenBuff(const Stage&);    // null: none yet

// What the map shows first.
struct Front {
    int taken = -1, open = -1;     // the last city whose main stage is won, and whose main stage is open
    bool buffChosen = false;       // for the main stage that was won last
    std::vector<Place> waiting;    // won stages without a buff

    int focus() const { return buffChosen || taken < 0 ? open : taken; }
    bool isAfterSweep() const;    // the main stages of the first three cities wait together
};
Front frontOf(const State&);

}    // namespace raid
