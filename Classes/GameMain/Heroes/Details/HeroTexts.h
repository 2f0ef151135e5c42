// The rows that tell of a hero in words, 548 wide. Each stays as it was for a hero whom its table lacks. Those with one long
// text grow with it, so fill them before their list is aligned.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// What his card says.
class FightHeroDetail4 : public Screen<FightHeroDetail4> {
public:
    void setData(int heroId);

private:
    BIND(Label, herodetail)
};

// His story.
class FightHeroDetail5 : public Screen<FightHeroDetail5> {
public:
    void setData(int heroId);

private:
    BIND(Label, storyName, storyDes)
};

// In the place of the story of a variant that isn't unlocked.
class FightHeroDetail5a : public Screen<FightHeroDetail5a> {
public:
    void setData(int slot);    // 0 to 3

private:
    BIND(Label, storyName, unlockDes)
};

// How he fights as a tower, 548 x 130.
class FightHeroDetail7 : public Screen<FightHeroDetail7> {
public:
    void setData(int heroId);

private:
    BIND(Label, towerCareer01, towerCareer02, towerCareer03, towerCareer04)
};

// What his divine weapon teaches him: nothing shows while the player knows of no such weapon.
class FightHeroDetail10 : public Screen<FightHeroDetail10> {
public:
    void setData(int heroId);

private:
    BIND(Node, NodeSkillA, NodeSkillB, NodeNoSkillA, NodeNoSkillB)
};

// The same with a third skill.
class FightHeroDetail11 : public Screen<FightHeroDetail11> {
public:
    void setData(int heroId);

private:
    BIND(Node, NodeSkillA, NodeSkillB, NodeSkillC, NodeNoSkillA, NodeNoSkillB, NodeNoSkillC)
};

// His life, as the handbook tells it.
class FamousHeroDetail5 : public Screen<FamousHeroDetail5> {
public:
    void setStaticData(int heroId);

private:
    BIND(Label, lbl_details01)
};
class FightHeroDetail12 : public Screen<FightHeroDetail12, FamousHeroDetail5> {};
