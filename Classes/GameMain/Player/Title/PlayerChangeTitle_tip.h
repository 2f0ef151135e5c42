// What titles or head pictures add to each hero, by attribute. Two dialogs embed it, as their last child: any tap hides it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class PlayerChangeTitle_tip : public Screen<PlayerChangeTitle_tip> {
public:
    void setHeadTipData();
    void updateAttr(Label& power);    // of the titles; the label gets what they add to the line-up

private:
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, getTouchPriority(), true); }
    bool ccTouchBegan(stage::Touch&) override;
    void show(const std::map<int, float>& byKind);

    BIND(Label, lblAttack, lblDefense, lblBlood, lblSpeed, lblViolentAttack, lblTenacity, lblDodge, lblHit, lblSkillPer)
};
