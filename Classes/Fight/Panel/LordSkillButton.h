// One of the lord's three skills on the panel: its cost, its cool-down, and how often it was cast. The panel has its touches.
#pragma once

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

struct SkillTableData;

class LordSkillButton : public Screen<LordSkillButton, stage::Layer> {
public:
    static void describe(Spec& s) { s.file("PveSkillButton"); }

    // Without enough energy it shows the dull picture, or without one its own in grey.
    void setSkill(int skillId, float coolDown, const char* dullPicture);
    const SkillTableData* row() const { return row_; }    // null: the skill is silent
    int cost() const;
    Point middle() const;    // in the world

    void setEnergy(int);
    bool isAffordable() const { return row_ && energy_ >= cost(); }
    bool isCooling() const { return cooling_; }
    void showCancel(bool on) { spCancel->setVisible(on); }

    void coolDown();    // it was cast
    void noteTime();    // of a cast, also of one that missed

    // ---- For the server
    int casts() const { return casts_; }
    int shortestInterval() const { return shortestInterval_; }    // in seconds

private:
    void loaded() override;
    void refresh();

    const SkillTableData* row_ = nullptr;
    std::string dullPicture_;
    float coolDown_ = 0;
    int energy_ = 0, casts_ = 0, shortestInterval_ = 255;
    int64_t lastCast_ = 0;
    bool cooling_ = false;
    Gauge clock_;
    BIND(Sprite, spIcon, spCooling, spCancel)
    BIND(Label, lblCost)
    BIND(Node, nodeReady)
};
