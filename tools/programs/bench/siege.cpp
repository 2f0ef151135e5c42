// Battles for cities: their map while everybody marches, and the server that settles them.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Clock.h"
#include "platform/Driver.h"
#include "protocol/citywarmap.h"
#include "server/BareLine.h"
#include "stage/Director.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Measures a battle for a city from its two ends. marchOfSixty fills in the message that describes
// the field by itself, opens the map with it and times frames of the client; settling uses no
// client and moves a server's clock through the battle.
constexpr int capital = 4;

// A frame without drawing, in the middle of the march.
double marchOfSixty() {
    enterCity();
    STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE field{
        .phase = citywar::FirstMarch, .cityId = capital, .atlasId = 1, .round = 1};
    // Three troops set out on each road until there are 60, so the first 20 roads are taken. As 60
    // is a multiple of 3, the number isn't passed.
    for (const auto [id, row] : CityFightAtlasTableData::dataMap) {
        field.atlases.push_back({.atlasId = id, .type = 1});
        for (const int to : row->links2)
            if (field.moves.size() < 60) field.moves.insert(field.moves.end(), 3, {id, to});
    }
    RoleCityWar& war = role<RoleCityWar>();
    war.cityFightPhase = citywar::FirstMarch;
    // Eight seconds ahead, so that the troops are still on their way after the second of waiting
    // below.
    war.cityFightPhaseEndTime = TimeOffSetManager::getServerUTCSecond() + 8;
    mainScene().enterSiegelordDefenseInfo(field);
    play::wait(1);
    return milliseconds(60, [] { stage::director().step(1.f / 60); });
}

// The slowest second of the first rounds.
double settling() {
    driveClock();
    loadStaticData();
    static server::Server running({"bench"});
    server::BareLine& line = running.bareLine("veteran");
    // The order matters: the war is declared, the city gets its defence, and then the battle
    // begins. An order answers with its trouble, or with an empty text.
    for (const char* order : {"phase citywar declared", "siege 4 defend", "phase citywar battle"})
        if (const std::string trouble = line.order(order); !trouble.empty()) throw std::runtime_error(trouble);
    double slowest = 0;
    for (int second = 0; second < 300; ++second)
        slowest = std::max(slowest, milliseconds(1, [&] {
                               // One second of the server's time, 300 in all. The slowest is kept,
                               // since a mean would hide a second in which much is settled at
                               // once.
                               passTime(1);
                               line.happen([](server::Player&, server::Answer&) {});
                           }));
    return slowest;
}

const Bench rows[] = {
    {"a frame while 60 troops march", 1, marchOfSixty},
    {"server: the slowest second of a battle for a capital", 100, settling},
};

}    // namespace
