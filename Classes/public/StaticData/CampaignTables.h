// The PVE campaigns: chapters, their campaigns and gates, side stories, stars.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

// A gate.
struct CampaignLevel {
    int id{};    // for the battle
    std::string name;
    int unused3{}, fightPoint{};    // below it the enemies have four times their hit points
    int stamina{};
    int dropId{}, secondDrop{};
    int firstDrop{}, firstSecondDrop{};    // in their place until the gate is passed, where above 0
    bool boss{};
    int newEnemy{};    // introduced when the battle starts, 0 for none
    void columns(csv::Columns&);
};

struct PveCampaignTableData : Row<PveCampaignTableData> {
    int id{};    // below 1000 on the main map
    int chapterId{};
    std::string name;
    int level{};
    std::string battleFile;
    std::vector<CampaignLevel> gates, eliteGates;
    std::string bossName, bossTips, bossIcon;
    std::array<int, 3> starBoxDrops{};
    std::string unused14, mapFile;
    std::vector<int> heroDrops;    // shown on the map while it is not cleared
    void columns(csv::Columns&);
};

struct spineData {
    int animation{}, x{}, y{};
    void columns(csv::Columns&);
};

struct particleData {
    std::string file;
    int x{}, y{};
    void columns(csv::Columns&);
};

struct PveChapterTableData : Row<PveChapterTableData> {
    int id{};
    std::string name, mapFile;
    std::vector<int> branches;
    std::vector<spineData> animations;
    int level{};
    std::vector<particleData> particles;
    void columns(csv::Columns&);
};

// A side story on the map of a chapter.
struct PveBranchTableData : Row<PveBranchTableData> {
    int id{}, unused2{};
    std::string unused3;
    int markerAnimation{};
    std::vector<int> events;
    int firstReward{}, secondReward{};    // drops, by the answer given
    float x{}, y{}, scale{};
    int unused11{}, campaignId{}, before{};    // what must be done first
    void columns(csv::Columns&);
};

struct PveBranchEventTableData : Row<PveBranchEventTableData> {
    int id{};
    int type{};              // 0 talk, 3 battle
    std::vector<int> ids;    // the lines, or the battle
    void columns(csv::Columns&);
};

struct PveNpcSayTableData : Row<PveNpcSayTableData> {
    int id{};
    int story{};    // asks the player instead, when above 0
    bool right{}, unused4{};
    int speaker{};
    std::string unused6, name;    // "###": the player
    bool mirrored{};
    int x{}, y{};
    float scale{};
    std::string sound;
    std::vector<std::string> lines;
    void columns(csv::Columns&);
};

// A question with two answers, and the events that follow each.
struct PveBranchStoryTableData : Row<PveBranchStoryTableData> {
    int id{};
    std::string name, text, firstAnswer, secondAnswer;
    std::vector<int> firstEvents, secondEvents;
    void columns(csv::Columns&);
};

struct PvpBranchMonster {
    int heroId{}, level{};
    void columns(csv::Columns&);
};

struct PvpBranchBattleTableData : Row<PvpBranchBattleTableData> {
    int id{};
    std::string name, description;
    int dropId{};
    std::vector<PvpBranchMonster> opponents;
    int power{};
    void columns(csv::Columns&);
};

struct HelpHeroInfo {
    int heroId{}, attack{}, slot{};
    int banner{};    // the animation when he first casts his skill
    void columns(csv::Columns&);
};

// Heroes lent for a battle.
struct PveHelpHeroTableData : Row<PveHelpHeroTableData> {
    int id{}, campaignId{}, gate{};
    std::vector<HelpHeroInfo> heroes;
    void columns(csv::Columns&);
};

struct landInfo {
    int unused1{}, unused2{}, unused3{};
    void columns(csv::Columns&);
};

struct PveMainlandTableData : Row<PveMainlandTableData> {
    int id{};
    std::string unused2;
    std::vector<landInfo> unused3;
    void columns(csv::Columns&);
};

struct SkillStar {
    int attribute{};    // 1 attack, 2 armor, 3 HP, 4 speed
    int value{};
    int skillId{};    // that it opens, 0 for none
    int cost{};
    void columns(csv::Columns&);
};

struct PveSkillStarTableData : Row<PveSkillStarTableData> {
    int id{};
    std::string name;
    std::vector<SkillStar> stars;
    std::string layout;
    void columns(csv::Columns&);
};

struct PveStarGiftTableData : Row<PveStarGiftTableData> {
    int id{};    // the stars needed
    std::vector<rewardStu> rewards;
    void columns(csv::Columns&);
};

struct SweepCityTableData : Row<SweepCityTableData> {
    int id{};    // the gate
    std::string name, picture;
    void columns(csv::Columns&);
};
