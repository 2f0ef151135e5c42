// The three beasts of a guild, as their screens see them.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct SSStarTableData;
struct SSTableData;

struct BeastKind {
    int figure;
    const char* voice;
};
inline constexpr BeastKind beastKinds[] = {
    {200001, "Sound/chiyan.ogg"}, {200002, "Sound/chaofeng.ogg"}, {200003, "Sound/qiongqi.ogg"}};
inline constexpr int beastTypes = int(std::size(beastKinds)), noBeast = beastTypes;

// What a layout has for each beast, by type. Of these nodes one shows at a time.
struct OneOfBeasts {
    explicit OneOfBeasts(ScreenCore& s, const char* first = "chiyan", const char* second = "chaofeng",
                         const char* third = "qiongqi")
        : nodes{{s, first}, {s, second}, {s, third}} {}
    void show(int type);
    void addFigures();

    Bound<Node> nodes[beastTypes];
};

const SSStarTableData* starOf(int type);                             // of the player's guild; null below the first
double bonusOf(const SSTableData& beast, const SSStarTableData&);    // for all members, in per cent
