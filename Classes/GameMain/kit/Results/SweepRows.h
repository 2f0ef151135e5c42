// The rows in which sweeps list what they brought: those of gates, dungeons, raids, plunders and towers. All are 516 wide.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

// Five places for items, which fill from the left.
class BootySlots {
public:
    static constexpr int size = 5;
    explicit BootySlots(ScreenCore&);
    void clear();
    Label* add(int itemId, const std::string& count);    // the label of its name; null for an unknown item, or without room

private:
    int used_ = 0;
    BoundList<Node> holder_;
    BoundList<Sprite> icon_;
    BoundList<Label> name_, count_;
};

enum class SweepRowEntry { Plain, Effect, Tower };    // how a row appears

// One fight: experience, silver and items.
class PveGateQuickFightInfoCCB : public Screen<PveGateQuickFightInfoCCB> {
public:
    static void describe(Spec& s) { s.timelines("Default Timeline", "effect", "pvptower"); }
    void showFight(int number, const std::vector<FightBooties>&);
    void showDungeonFight(int number, const std::vector<FightBooties>&);
    void showFloor(int floor, const std::vector<FightBooties>&);
    void showCity(const std::string& name, const std::vector<FightBooties>&);
    void showPlunder(int number, const std::vector<FightBooties>&);
    void playeAnimation(SweepRowEntry);

private:
    void showHeading(const Node& heading);
    void showBooties(const std::vector<FightBooties>&);

    BootySlots slots{*this};
    BIND(Node, saodang, lueduo, lblCi, lblCeng, experienceNode, silverNode, mark_monthCard)
    BIND(Label, fightTime, time, Box, Cityname, lblPlayerEXP, lblGold)
};

// Five things out of the sum of many fights.
class PveGateQuickFightInfoCCB2 : public Screen<PveGateQuickFightInfoCCB2> {
public:
    static void describe(Spec& s) { s.timelines("Default Timeline", "effect", "pvptower"); }
    void show(const std::vector<FightBooties>&);
    void playeAnimation(SweepRowEntry);

private:
    BootySlots slots{*this};
};

// The last row, which can be tapped.
class PveGateEndCCB : public Screen<PveGateEndCCB> {
public:
    static void describe(Spec& s) { s.click("endClick", &Self::endClick); }
    void showPlunder(bool);
    Callback<> tapped;

private:
    void endClick() { tapped(); }

    BIND(Node, saodang, lueduo)
};

class NewScrollViewV2;
void appendSweepRow(NewScrollViewV2&, Node* row);    // and shows it
