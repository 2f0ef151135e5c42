// Skills of the fights between players: of heroes, of pets, and those that flying up gives.
#pragma once

#include "base/Table.h"

struct PvpSkillOffset {
    int x{}, y{};
    void columns(csv::Columns&);
};
using PvpPetSkillOffset = PvpSkillOffset;
using PvpFlyUpSkillOffset = PvpSkillOffset;

// A shake of the screen.
struct PvpSkillDelayTime {
    int delay{};    // in frames of 1/30 s
    int strength{};
    void columns(csv::Columns&);
};

struct PvpSkillTableData : Row<PvpSkillTableData> {
    int id{}, animation{};
    std::string icon, name, description;
    float rate{};
    std::string sound;
    int turns{};    // also the hits of its animation
    int hitFilter{};
    std::vector<PvpSkillOffset> offsets;
    std::vector<int> buffKinds;
    std::vector<float> buffValues;
    std::vector<int> buffMoments;    // the three lists go side by side
    int background{};
    std::string backgroundText;
    int maskTime{};
    std::vector<int> damageSplit;
    std::vector<PvpSkillDelayTime> shakes;
    int rarity{};    // a hero below it never casts the skill
    std::string unused20;
    void columns(csv::Columns&);
};

struct PvpPetSkillTableData : Row<PvpPetSkillTableData> {
    int id{}, unused2{};
    std::string icon, name, details, description;
    int unused7{}, quality{}, moment{}, unused10{};
    int target{};    // 1 the pet's hero, 2 his opponent
    int kind{}, duration{}, durationGrowth{}, unused15{};
    std::array<int, 8> parameters{};    // what they mean depends on the kind
    std::vector<PvpPetSkillOffset> offsets;
    std::vector<float> unused25, unused26, unused27;
    int unused28{}, unused29{}, petAnimation{}, buffAnimation{};
    void columns(csv::Columns&);
};

struct PvpFlyUpSkillTableData : Row<PvpFlyUpSkillTableData> {
    int id{}, unused2{};
    std::string unused3, icon, name, description;
    std::array<int, 2> order{};
    int moment{}, unused10{};
    int target{};    // as for pets
    int kind{}, duration{}, unused14{}, unused15{};
    int rate{};    // percent of the HP below which it is shown
    int unused17{}, unused18{};
    std::vector<PvpFlyUpSkillOffset> offsets;
    std::vector<float> unused20, unused21;
    int fightPoint{}, unused23{}, unused24{}, unused25{};
    int attack{}, armor{}, hp{}, speed{};
    void columns(csv::Columns&);
};
