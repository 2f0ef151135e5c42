// The handbook's panels, each with one thing about a hero. They stay as they were for a hero whom the table lacks.
// The one with his life, FamousHeroDetail5, stands in Heroes/Details/HeroTexts.h.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

#include <optional>

class Hero;
struct RelationTableData;
struct ShownSkill;

// The picture, name and description of one skill.
struct SkillFace {
    Bound<Sprite> icon;
    Bound<Label> name, detail;
    void show(const std::optional<ShownSkill>&);    // without one it stays as it was
};

// A heading.
class FamousHeroDetail0 : public Screen<FamousHeroDetail0> {};

// His skill in battles.
class FamousHeroDetail1 : public Screen<FamousHeroDetail1> {
public:
    void setData(const Hero&);
    void setStaticData(int heroId);

private:
    SkillFace inBattles_{{*this, "pveskillicon"}, {*this, "pveskillname"}, {*this, "pveskilldetail"}};
};

// And that in duels.
class FamousHeroDetail2 : public Screen<FamousHeroDetail2> {
public:
    void setData(const Hero&);    // awakening may have brought another
    void setStaticData(int heroId);

private:
    SkillFace inBattles_{{*this, "pveskillicon"}, {*this, "pveskillname"}, {*this, "pveskilldetail"}};
    SkillFace inDuels_{{*this, "pvpskillicon"}, {*this, "pvpskillname"}, {*this, "pvpskilldetail"}};
};

// And the one that he was born with.
class FamousHeroDetail7 : public Screen<FamousHeroDetail7> {
public:
    void setStaticData(int heroId);

private:
    SkillFace inBattles_{{*this, "pveskillicon"}, {*this, "pveskillname"}, {*this, "pveskilldetail"}};
    SkillFace inDuels_{{*this, "pvpskillicon"}, {*this, "pvpskillname"}, {*this, "pvpskilldetail"}};
    SkillFace innate_{{*this, "inbornskillicon"}, {*this, "inbornskillname"}, {*this, "inbornskilldetail"}};
};

// What his card says.
class FamousHeroDetail3 : public Screen<FamousHeroDetail3> {
public:
    void setData(int itemId);

private:
    BIND(Label, herodetail)
};

// Up to four of his bonds.
class FamousHeroDetail4 : public Screen<FamousHeroDetail4> {
public:
    void initWithData(const RelationTableData*, int index);    // any index beyond the third means the last line

private:
    void loaded() override;
    BoundList<Label> lines_{*this, "lbl_details%02d", 1, 4};
};

// His large figure, and who lends him his voice.
class FamousHeroDetail_showCard : public Screen<FamousHeroDetail_showCard> {
public:
    static void describe(Spec& s) { s.click("BackRoleBtnClick", &Self::goBack, "BackRoleBtn"); }
    void setDataByHeroId(int heroId);

private:
    void goBack() {}

    BIND(Node, NodeSpine)
    BIND(Sprite, HeroImg)
    BIND(Label, HeroName, cvInfo)
};
