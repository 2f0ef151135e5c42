// A chapter as the sky shows it: ten stars on a picture, and the lines between them. Each chapter has a layout of its own.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct PveSkillStarTableData;
struct SkillStar;

class SkillStar_StarCCB : public Screen<SkillStar_StarCCB> {
public:
    void initWithSkillStar(const SkillStar&);
    void setLight(bool detailed);
    void setUnderLight();    // the next one
    void setDark(bool detailed);

private:
    void loaded() override { setDeaf(true); }
    void showWords(bool attribute, bool skill);

    bool hasSkill_ = false;
    BIND(MenuItem, miStar)
    BIND(Node, nodeAttr, nodeSkill)
    BIND(Label, lblType, lblValue, lblSkillName)
};

class SkillStar_Star1CCB : public Screen<SkillStar_Star1CCB> {
public:
    static void describe(Spec& s) { s.file("SkillStar1"); }
    static SkillStar_Star1CCB* read(const PveSkillStarTableData&);    // never null
    void refresh(bool detailed);
    void draw(stage::Canvas&) override;

private:
    static constexpr int stars = 10;

    int chapter_ = 0, lit_ = 0;
    BoundList<SkillStar_StarCCB> star_{*this, "star%d", 1, stars};
};
