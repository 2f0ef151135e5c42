// What fighters carry and how they look: buffs, drawn figures, advantages between professions, scripted talk, titles.
#pragma once

#include "base/Table.h"

struct ChengHaoAttr {
    int attribute{};
    float value{};
    void columns(csv::Columns&);
};

struct BuffTableData : Row<BuffTableData> {
    int id{};
    std::string unused2;
    int effect{}, type{};
    int level{};       // a weaker one never replaces a stronger one of its type
    int interval{};    // in milliseconds
    int ticks{}, speedPercent{}, stunPercent{}, dotPercent1{}, dotPercent3{};
    float amount{};    // of type 5, and the armor of wounded enemies
    int endEffect{};
    float param{};        // of types 8 to 11, and of several abilities of enemies
    float threshold{};    // of HP, for wounded enemies; how high a mount stands; the enemy that one splits into
    void columns(csv::Columns&);
};

// Figures that are drawn frame by frame.
struct AvataTableData : Row<AvataTableData> {
    int id{};
    std::string file;
    int height{};
    float anchorX{}, anchorY{}, scale{};
    void columns(csv::Columns&);
};

// Factors of an attacker's harm, by hero type.
struct CareerHarmTableData : Row<CareerHarmTableData> {
    int career{};
    std::array<float, 7> unused2{};
    float against1{}, against3{}, against0{}, against2{}, against6{}, against12{}, against13{};
    void columns(csv::Columns&);
};

// The lines of dialogues.
struct ChatConfigTableData : Row<ChatConfigTableData> {
    int id{}, dialogue{};
    std::string leftSpeaker;    // "0": nobody
    bool leftMirrored{};
    int leftX{}, leftY{};
    bool leftListens{};
    int unused8{};
    float leftScale{};
    std::string rightSpeaker;
    bool rightMirrored{};
    int rightX{}, rightY{};
    bool rightListens{};
    int unused15{};
    float rightScale{};
    int bubble{};    // 0 left, 1 right, 2 the narrator
    std::string speaker, text, unused20, sound;
    void columns(csv::Columns&);
};

// Titles of players.
struct ChengHaoTableData : Row<ChengHaoTableData> {
    int id{};
    std::string name;
    int order{};
    int validity{};    // above 0 it runs out, below 0 the text tells when
    std::string validityText;
    std::vector<ChengHaoAttr> bonuses;
    std::string condition;
    bool animated{};
    std::string picture;
    int animation{};
    void columns(csv::Columns&);
};
