// Two notices about skills that no screen opens today.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// A skill has been opened. A tap anywhere leads to the next one, or closes it.
class SkillStarOpen : public Screen<SkillStarOpen, PopLayerInterface> {
public:
    bool setSkillID(int id);    // false: there is nothing to show
    void touchLayer() override;

private:
    BIND(Sprite, spSkill)
    BIND(Label, lblSkill)
};

void insertSkillID(int id);    // to be announced, the smallest first
void announceSkills();         // nothing happens when none waits

// Name and words of a skill, for battles or for duels.
class SkillInfo : public Screen<SkillInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.file("HeroSkillTipCCB"); }
    void setData(int skillId, bool pvp);

private:
    BIND(Label, skillName, skillTip)
    BIND(Node, pvpSkillType, pveSkillType)
};
