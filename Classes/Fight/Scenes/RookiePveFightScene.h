// The battle of the first gates, while the tutorial runs: an ordinary one, with a lesson over it.
#pragma once

#include "Classes/Fight/PveFightScene.h"

class RookiePveEvent;
class RookiePveEventDriver;

class RookiePveFightScene : public PveFightScene {
public:
    static RookiePveFightScene* create() { return stage::create<RookiePveFightScene>(); }
    static bool teachesAt(int campaignId, int level);    // of the model's kind of gate

    void onEnterTransitionDidFinish() override;
    void onSkillArmed(LordSkill) override;
    void onSkillCast(LordSkill) override;
    void passRookieStory();
    RookiePveEvent* currentEvent() const;    // null when no lesson runs

private:
    PanelRules panelRules() override;

    Weak<RookiePveEventDriver> driver_;
};
