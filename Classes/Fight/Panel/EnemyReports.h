// What the player can read about the enemy. A fight stands still meanwhile.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class FieldHold;

class EnemyReport : public NodeNameLayer {
public:
    static void describeReport(Spec& s) {
        s.modal(-767).click("closezhanbaoclick", &EnemyReport::closezhanbaoclick, "closezhanbao");
    }
    void open(bool fighting);

private:
    void closezhanbaoclick();
    Weak<FieldHold> hold_;
};

// One kind, which this gate brings for the first time.
class PveDailyZhanbaoNew : public Screen<PveDailyZhanbaoNew, EnemyReport> {
public:
    static void describe(Spec& s) { describeReport(s); }
    void setData(int npcId);

private:
    BoundList<Label> lines{*this, "des%c", 'A', 'E'};
    BIND(Node, lblDetail)
    BIND(Sprite, spriteNode)
};

// The kinds of this gate, how many of each are left, and the card of the chosen one.
class PveDailyZhanbao : public Screen<PveDailyZhanbao, PveDailyZhanbaoNew> {
public:
    static void describe(Spec&);
    void setData(const std::map<int, int>& left);    // by NPC id

private:
    static constexpr int rows = 10;
    void selectRow(int row);

    std::vector<int> npcIds_;
    BoundList<Node> nodes{*this, "node%d", 1, rows}, marks{*this, "MarkSelect%d", 1, rows};
    BoundList<Sprite> pictures{*this, "Pic1_%d", 1, rows};
    BoundList<Label> counts{*this, "num1_%d", 1, rows}, kinds{*this, "type1_%d", 1, rows};
};

// Those who were killed, in a row for each type. No button leads to it.
class PveZhanbao : public Screen<PveZhanbao, EnemyReport> {
public:
    static void describe(Spec& s) { describeReport(s); }
    void setData(const std::map<int, int>& killed);    // by NPC id

private:
    BoundList<Label> first{*this, "num1_%d", 1, 3}, second{*this, "num2_%d", 1, 3}, third{*this, "num3_%d", 1, 3},
        others{*this, "num4_%d", 1, 1};
    BIND(Node, spriteNode)
};
