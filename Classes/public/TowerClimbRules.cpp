/*
 * Describes the towers that can be climbed and gives their floors and reset prices by type.
 * Constant descriptions name the role values, settings and messages of a tower. Floors come from a
 * separate table for each type, and are brought into one common Floor, so that callers needn't
 * know which table was read. An unknown type gets the first tower's description, but no floors.
 */
#include "Classes/public/TowerClimbRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"

namespace towers {

const Tower& tower(int type) {
    using namespace MessageId;
    // The place in this list is the type, so the order must agree with the cases of ofTable. The
    // last two entries share their prices, door and page, but have their own role values and
    // messages.
    static constexpr Tower all[count] = {
        {.floor = RV_TOWER_FLOOR,
         .resets = RV_TOWER_CHALLENGES,
         .best = RV_TOWER_BEST,
         .bought = RV_TOWER_BOUGHT,
         .prices = "pvpTower_vipBuyCostYuanBao1",
         .sweptFrom = "PvpTowerLevel",
         .door = Building::TowerClimb,
         .page = Page::Towers,
         .ask = {Tower1Fight, Tower1Reset, Tower1BuyReset, Tower1Sweep}},
        {.floor = RV_TOWER2_FLOOR,
         .resets = RV_TOWER2_CHALLENGES,
         .best = RV_TOWER2_BEST,
         .bought = ROLE_ATTR_VALUES{56},
         .prices = "pvpTower_vipBuyCostYuanBao2",
         .sweptFrom = "PvpNewTowerLevel",
         .door = Building::TowerClimb2,
         .page = Page::Towers2,
         .ask = {Tower2Fight, Tower2Reset, Tower2BuyReset, Tower2Sweep}},
        {.floor = ROLE_ATTR_VALUES{62},
         .resets = RV_TOWER3_CHALLENGES,
         .best = RV_TOWER3_BEST,
         .bought = ROLE_ATTR_VALUES{66},
         .prices = "pvpTower_vipBuyCostYuanBao3",
         .sweptFrom = "PvpNewTowerLevel3",
         .door = Building::TowerClimb3,
         .page = Page::Towers3,
         .ask = {Tower3Fight, Tower3Reset, Tower3BuyReset, Tower3Sweep}},
        {.floor = ROLE_ATTR_VALUES{75},
         .resets = RV_TOWER4_CHALLENGES,
         .best = ROLE_ATTR_VALUES{77},
         .bought = ROLE_ATTR_VALUES{79},
         .prices = "pvpTower_vipBuyCostYuanBao4",
         .sweptFrom = "PvpNewTowerLevel4",
         .door = Building::TowerClimb4,
         .page = Page::Towers4,
         .ask = {Tower4Fight, Tower4Reset, Tower4BuyReset, Tower4Sweep}},
        {.floor = ROLE_ATTR_VALUES{80},
         .resets = RV_TOWER5_CHALLENGES,
         .best = ROLE_ATTR_VALUES{82},
         .bought = ROLE_ATTR_VALUES{84},
         .prices = "pvpTower_vipBuyCostYuanBao4",
         .sweptFrom = nullptr,
         .door = Building::TowerClimb4,
         .page = Page::Towers4,
         .ask = {Tower5Fight, Tower5Reset, Tower5BuyReset, Tower5Sweep}},
    };
    // A type out of range falls back to the first entry, so the reference is valid for whatever
    // number comes in.
    return all[type >= 0 && type < count ? type : 0];
}

// ---- Floors. The tables of four towers have the same rows.

static Floor made(const PvpTowerLevel& row) {
    // Filled by position: the order here must follow the members of Floor, where the three drop
    // lists have the same type and could be swapped unnoticed.
    Floor floor{row.id, row.power, row.sweepDrops, row.fightDrops, row.rewardDrops, {}};
    // These rows know no pets, hence the 0.
    for (const PvpTowerMonster& enemy : row.opponents) floor.enemies.push_back({enemy.heroId, enemy.level, 0});
    return floor;
}

static Floor made(const PvpFifthTowerLevelTableData& row) {
    // Such a row has a single drop, which stands for sweeping, fighting and the reward alike.
    const std::vector<int> drops{row.dropId};
    Floor floor{row.id, row.power, drops, drops, drops, {}};
    for (const PvpFifthTowerMonster& enemy : row.opponents) floor.enemies.push_back({enemy.heroId, enemy.level, enemy.petId});
    return floor;
}

// What `read` makes of the rows of the tower's own table.
static auto ofTable(int type, auto read) {
    // The tables have different types, so `read` is a generic lambda, compiled for each of them.
    // It must return the same type for all, or the deduced return type fails to compile.
    switch (type) {
        case 0: return read(PvpTowerLevelTableData::dataMap);
        case 1: return read(PvpNewTowerLevelTableData::dataMap);
        case 2: return read(PvpThirdTowerLevelTableData::dataMap);
        case 3: return read(PvpForthTowerLevelTableData::dataMap);
        case 4: return read(PvpFifthTowerLevelTableData::dataMap);
        // An empty result of the same type: a Floor with number 0, the number 0 or an empty list,
        // depending on the caller.
        default: return decltype(read(PvpTowerLevelTableData::dataMap))();
    }
}

Floor floorOf(int type, int number) {
    return ofTable(type, [number](const auto& rows) {
        const auto row = rows.find(number);
        // `made` is chosen by the type of the row, so this one lambda serves both kinds of floors.
        return row == rows.end() ? Floor() : made(*row->second);
    });
}

int lastFloor(int type) {
    // The id of the last row, not the number of rows. An empty table gives 0.
    return ofTable(type, [](const auto& rows) { return rows.empty() ? 0 : rows.last()->id; });
}

std::vector<Floor> rewardFloors(int type) {
    // Picks the floors whose key is a multiple of rewardEvery: 5, 10, 15 and so on, in the order
    // of the table.
    return ofTable(type, [](const auto& rows) {
        std::vector<Floor> floors;
        for (const auto [number, row] : rows)
            if (number % rewardEvery == 0) floors.push_back(made(*row));
        return floors;
    });
}

// ---- Resets

int resetPrice(int type, int bought) {
    // `bought` is at once the index of the next price: after none the first entry applies, after
    // two the third. With two prices listed, a third reset gives 0, which means that there is none
    // to buy and not that it is free.
    const std::vector<int> prices = CMakeConfigInt::GetValueToInts(tower(type).prices);
    return bought >= 0 && size_t(bought) < prices.size() ? prices[size_t(bought)] : 0;
}

int resetsForSale(int type, int vipLevel) { return RoleAssist::getPvpTowerBuyCount(vipLevel, type); }

}    // namespace towers
