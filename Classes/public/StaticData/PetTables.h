// Pets: levels, training, skills, collections.
#pragma once

#include "base/Table.h"

struct PetTableData : Row<PetTableData> {
    int id{};
    std::string name;
    int type{};    // 0 young, 1 grown up
    int unused4{}, animation{}, unused6{};
    std::string unused7;
    int unused8{};
    std::string silhouette, smallSilhouette;
    int unused11{}, pieceItem{};
    std::string description;
    std::array<float, 6> base{};      // attack, armor, HP, speed, penetration, its resistance
    std::array<float, 6> growth{};    // for each level
    std::array<int, 2> levelItems{};
    std::array<int, 5> evolutionCosts{};
    int skillId{};                  // which it always has
    std::vector<int> skills;        // to learn
    std::vector<int> slotLevels;    // at which the places for skills open
    int otherForm{};
    std::string element, icon;
    void columns(csv::Columns&);
};

struct PetLvTableData : Row<PetLvTableData> {
    int id{}, level{}, type{};
    std::array<int, 2> itemCounts{};    // to the next level
    int skillCount{}, skillLevelCap{}, trainingWays{};
    void columns(csv::Columns&);
};

struct PetTrainTableData : Row<PetTrainTableData> {
    int id{};
    std::string name;
    int price{}, gain{};
    int level{};    // a row of PetLvTableData, at which the way opens
    void columns(csv::Columns&);
};

struct PetSkillLvTableData : Row<PetSkillLvTableData> {
    int id{}, count{};
    void columns(csv::Columns&);
};

struct PetSkillLockTableData : Row<PetSkillLockTableData> {
    int id{}, cost{};
    void columns(csv::Columns&);
};

struct PetCollectTableData : Row<PetCollectTableData> {
    int id{};
    std::array<std::vector<int>, 3> pairs;       // a pet and what it grows into
    std::vector<int> firstBonus, secondBonus;    // kind and value
    void columns(csv::Columns&);
};

struct PetGetSkillAdultTableData : Row<PetGetSkillAdultTableData> {
    int id{};
    std::array<int, 18> unused2{};
    void columns(csv::Columns&);
};

struct PetGetSkillYouthTableData : Row<PetGetSkillYouthTableData> {
    int id{};
    std::array<int, 15> unused2{};
    void columns(csv::Columns&);
};

struct PetGetSkillProbabilityTableData : Row<PetGetSkillProbabilityTableData> {
    int id{};
    std::array<int, 17> unused2{};
    void columns(csv::Columns&);
};

struct PetGetSkillInterventionTableData : Row<PetGetSkillInterventionTableData> {
    int id{}, unused2{}, unused3{}, unused4{};
    void columns(csv::Columns&);
};
