// The tutorial, what is said in the city, the loading screen, banned words and names.
#pragma once

#include "base/Table.h"

// A step of the tutorial.
struct GuideTableData : Row<GuideTableData> {
    int id{};
    std::string unused2;
    bool goOn{};                          // the next step follows at once
    int level{}, campaignId{}, gate{};    // needed
    int group{};
    int kind{};
    std::string finishScreen;    // ends the step when it is shown
    std::string screen, target, label;
    int occurrence{};    // of the target
    int plotId{};
    std::vector<int> branches;
    int enterCampaign{}, enterGate{};
    int delay{};    // in milliseconds
    std::string sound;
    bool entrance{}, hand{};
    int battleGuideOff{};
    bool hideSkip{};
    int heroId{};
    void columns(csv::Columns&);
};

struct GuideBranchTableData : Row<GuideBranchTableData> {
    int id{};
    std::string label;
    int unused3{};
    std::vector<int> plots;
    void columns(csv::Columns&);
};

// What a group of the tutorial is for.
struct GuideFinishTableData : Row<GuideFinishTableData> {
    int id{};                 // the group
    int task{};               // that counts its deed
    int itemId{}, count{};    // what it uses up: given when the group before it ends
    void columns(csv::Columns&);
};

// A speech.
struct GuidePlotTableData : Row<GuidePlotTableData> {
    int id{};
    bool left{};
    std::string unused3;
    int animation{};
    float scale{};
    bool mirrored{};
    std::string speaker;    // "###": the player
    std::vector<std::string> lines;
    void columns(csv::Columns&);
};

struct NPCSayTableData : Row<NPCSayTableData> {
    int id{};
    std::string text, speaker;
    void columns(csv::Columns&);
};

struct MasterSayTableData : Row<MasterSayTableData> {
    int id{};
    std::string text;
    void columns(csv::Columns&);
};

struct MasterPatrolSayTableData : Row<MasterPatrolSayTableData> {
    int id{};
    std::string text, goldText;    // on a patrol for gold
    void columns(csv::Columns&);
};

// What the innkeeper says.
struct JiuguanduihuaTableData : Row<JiuguanduihuaTableData> {
    int state{};
    std::string text;
    void columns(csv::Columns&);
};

struct LoadingBgTableData : Row<LoadingBgTableData> {
    int id{};
    std::string picture;
    int levelFrom{}, levelTo{}, valueFrom{}, valueTo{}, event{};    // the values are those of role value 34, below 0: any
    void columns(csv::Columns&);
};

struct LoadingTipsTableData : Row<LoadingTipsTableData> {
    int id{};
    std::string text;
    int duration{};    // in milliseconds
    int effect{};
    void columns(csv::Columns&);
};

// Banned words.
struct KeyWordsTableData : Row<KeyWordsTableData> {
    int id{};
    std::string word;
    void columns(csv::Columns&);
};

// Parts of names, each as often as its weight says.
struct NameTableData : Row<NameTableData> {
    int id{};
    int sex{}, firstWeight{};
    std::string first;
    int secondWeight{};
    std::string second;
    void columns(csv::Columns&);
};
