// A veteran besieges cities. What he has hired for one is known to game and server.
//
//     TEST_F(Besieging, ...) {
//         hire(newCities, 1, {archer, mage});
//         besiege(newCities, 1);
//         EXPECT_EQ(fight(), 10);
#pragma once

#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "server/answers/Pve/cityfights.h"
#include "tests/Fight/Leading.h"

class Besieging : public Leading {
protected:
    using Ids = std::vector<int32_t>;
    enum Heroes { archer = 25007, mage = 25011, warrior = 25003, warlock = 25015, maChao = 25022, zuoCi = 25034 };

    // He has won all cities before this one.
    void standBefore(const CityMode& mode, int city) {
        if (city > 1) order(format("conquer %s %d 5", mode.daily ? "daily" : "new", city - 1));
    }
    void hire(const CityMode& mode, int city, const Ids& heroes, const Ids& tactics = {}) {
        const auto write = [&](CityRecord r) {
            r.heroes = heroes;
            r.tactics = tactics;
        };
        server().happen([&](server::Player& p, server::Answer&) {
            if (mode.daily) write(CityRecord(p.kept<server::DailyCities>().state.cities[city]));
            else write(CityRecord(p.kept<server::NewCities>().state.gates[city]));
        });
        write(recordToChange(mode, city));
    }
    static void besiege(const CityMode& mode, int city) {
        chooseCityToFight(mode, city);
        mode.daily ? mainScene().startFightPve() : mainScene().startNewPve();
        play::awaitBattle();
        battle().quickBuildTowers();
    }
    // Until he has his stars.
    static int fight() {
        battle().startGameCallback();
        EXPECT_TRUE(reaches(FightState::Fighting, 8));
        play::fightToTheEnd();
        return battle().stars();
    }
};
