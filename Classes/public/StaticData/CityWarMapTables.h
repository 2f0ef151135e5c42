// The war for cities between guilds: its map, the points of a city's defence, buildings and siege machines.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using CityToBuildBuff = Numbers<3>;
using CityToMachineBuff = Numbers<3>;
using CityFightAtlasDefaultBuilding = Numbers<4>;

// What a city adds to the yield, in percent.
struct CityToResBuff {
    int wood{}, iron{}, stone{}, fodder{};
    void columns(csv::Columns&);
};

struct CityFightBuildingBuffValue {
    int buff{}, percent{};
    void columns(csv::Columns&);
};

struct MachineToRoleAttrBuff {
    int kind{};    // 0 attack, 1 armor, 2 HP, 3 speed
    int percent{};
    void columns(csv::Columns&);
};

struct MachineToBuildingDamageBuff {
    int building{}, percent{};
    void columns(csv::Columns&);
};

struct CityFightCityTableData : Row<CityFightCityTableData> {
    int id{};
    std::string name;
    int level{};    // 1 to 3
    std::string namePicture, icon, picture, background, unused8;
    int x{};
    int y{};    // from the top edge of the map
    int unused11{};
    int faBuildLimit{};    // how many buildings of types 7 to 9 fit in
    int gongBuildLimit{}, paoBuildLimit{};
    int guildLevel{}, minBid{};    // that a declaration of war needs
    int capacity{};                // for defenders
    int unused18{}, winReward{};
    std::vector<CityToResBuff> resources;
    std::vector<CityToBuildBuff> unused21;
    std::vector<CityToMachineBuff> unused22;
    std::vector<CityFightAtlasDefaultBuilding> unused23;
    int owner{};    // a row of CityFightNpcPlayerTableData, while no guild owns it
    int unused25{};
    std::array<std::vector<int>, 15> unused26;
    void columns(csv::Columns&);
};

// Points on the map of a city's defence.
struct CityFightAtlasTableData : Row<CityFightAtlasTableData> {
    int id{};
    std::string name, place;
    std::vector<int> links1;    // to neighbours, on each of the two maps
    std::vector<int> links2;
    bool unused6{}, unused7{};
    int supplyLimit{};    // added by one delivery
    void columns(csv::Columns&);
};

// A row for each type and level: its id is type x 100 + level.
struct CityFightBuildingTableData : Row<CityFightBuildingTableData> {
    int id{};
    std::string ownSidePicture, otherSidePicture;    // on the map
    std::string pictureA, pictureB;                  // the same two in the details
    std::string name;
    int maxRoles{};
    int woodCost{};    // of the next level; 0: there is none
    int ironCost{}, stoneCost{};
    std::vector<CityFightBuildingBuffValue> buffs;
    void columns(csv::Columns&);
};

// What a bonus of buildings is called.
struct CityFightBuildingBuffTableData : Row<CityFightBuildingBuffTableData> {
    int id{};
    int targetKind{};    // 0 for attributes, else the type of building it works against
    int textId{};
    void columns(csv::Columns&);
};

struct CityFightMachineTableData : Row<CityFightMachineTableData> {
    int id{};
    std::string icon, name, description, unused5, specialText;
    int woodCost{}, ironCost{}, stoneCost{};
    std::vector<MachineToRoleAttrBuff> roleAttrBuffs;
    std::vector<MachineToBuildingDamageBuff> buildingDamageBuffs;
    void columns(csv::Columns&);
};
