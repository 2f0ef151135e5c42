// Enemies and effects of the tower defence, formations, and the two city fights.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

// An enemy.
struct NPCTableData : Row<NPCTableData> {
    int id{};
    std::string name;
    int avatarId{};
    int moveSpeed{};
    float resistance1{}, resistance0{};    // to the two kinds of damage
    int hp{};
    int weight{};    // how much skills want to hit it
    float hpBarX{}, hpBarY{}, width{}, height{};
    std::string sound;
    int energy{};    // it drops
    int type{};      // 0 to 5, 3 a boss
    bool immune{};
    int barnLoss{};    // when it escapes
    int buffId{};
    int ability{};    // 11 mounted, 12 splits on death, 13 buffs itself
    std::array<std::string, 5> reportTexts;
    std::vector<std::string> reportLines;
    std::string kindText, picture;
    int warningAnimation{};    // announces a boss
    void columns(csv::Columns&);
};

struct EffectTableData : Row<EffectTableData> {
    int id{};
    int kind{};    // above 1: skeletal
    float time{};
    std::string file;
    int spineId{};
    std::string animation;
    float anchorX{}, anchorY{};
    int followMode{};    // 1 ground, 2 half height, 3 full height
    int layer{};         // 0: behind the towers
    int mirror{};        // at which side of the screen
    void columns(csv::Columns&);
};

struct FormationBuff {
    int count{}, percent{};    // of heroes of the counted type
    void columns(csv::Columns&);
};

struct FormationTableData : Row<FormationTableData> {
    int id{};
    int favouredType{}, countedType{};    // harm to heroes of the first grows with the number of the second
    std::vector<FormationBuff> bonuses;
    std::string name;
    void columns(csv::Columns&);
};

struct FightPveGateTmpl {
    int id{};
    std::string name, battleFile;
    bool boss{};    // the battle has other music
    int sweepStars{}, price{}, star{}, time{};
    std::string picture;
    void columns(csv::Columns&);
};

struct FightPveChapterTableData : Row<FightPveChapterTableData> {
    int id{};
    std::string unused2;
    std::vector<FightPveGateTmpl> gates;
    std::string mapFile, title;
    void columns(csv::Columns&);
};

// What it costs to deploy a hero.
struct CityFightHero {
    int id{};
    bool hidden{};
    int cost{}, costPercent{}, order{};
    void columns(csv::Columns&);
};

struct FightPveHeroTableData : Row<FightPveHeroTableData>, CityFightHero {};
struct NewPveHeroTableData : Row<NewPveHeroTableData>, CityFightHero {};

struct CityFightTactic {
    int id{};
    std::string name, icon, description;
    int quality{};
    std::string unused6;
    int level{};
    int kind{};    // 0 to 3 the hero type it helps, 6 and 7 the two skills of the role
    int value{}, cost{};
    bool listed{};
    void columns(csv::Columns&);
};

struct FightPveZhanFaTableData : Row<FightPveZhanFaTableData>, CityFightTactic {};
struct NewPveZhanFaTableData : Row<NewPveZhanFaTableData>, CityFightTactic {};

// Weather.
struct FightPveTianQiTableData : Row<FightPveTianQiTableData> {
    int id{};
    std::string name;
    int heroBuff{}, enemyBuff{};
    std::vector<int> heroTypes, enemyTypes;    // empty: all
    std::string picture;
    std::array<std::string, 2> texts;
    void columns(csv::Columns&);
};

struct FightPveRoleRankRewardTableData : RankDrop, Row<FightPveRoleRankRewardTableData> {};

struct FightPveDailyRewardTableData : Row<FightPveDailyRewardTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct NewPveGateTableData : Row<NewPveGateTableData> {
    int id{}, dropId{};
    std::string name, battleFile;
    bool boss{};    // the battle has other music
    int sweepStars{}, price{}, star{}, time{};
    void columns(csv::Columns&);
};

struct NewPveStarRewardTableData : Row<NewPveStarRewardTableData> {
    int id{}, stars{}, dropId{};
    void columns(csv::Columns&);
};

struct NewPveRoleRankRewardTableData : RankDrop, Row<NewPveRoleRankRewardTableData> {};

struct NewPveFamilyRankRewardTableData : RankDrop, Row<NewPveFamilyRankRewardTableData> {};
