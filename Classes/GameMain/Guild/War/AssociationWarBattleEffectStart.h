// Two fighters of the guild war clash: their bars drain, with shouts at each hit. It lies over the replay, 640 wide.
#pragma once

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/GuildWarRules.h"

class AssociationWarBattleEffectStart : public Screen<AssociationWarBattleEffectStart> {
public:
    static void describe(Spec& s) { s.timelines("EffectL", "EffectR"); }
    void playEffect(const guildwar::Duel&, float duration);
    void resetDefault();

private:
    void loaded() override;
    void hit(bool left);
    void hitLeft() { hit(true); }
    void hitRight() { hit(false); }

    struct Tired {    // how often the same fighter has come before
        int id = guildwar::nobody, times = 0;
        void show(int id, Node& mark, Label& text);
    };
    bool shouts_ = true;
    float leftHit_ = 0, rightHit_ = 0;
    Tired leftTired_, rightTired_;
    Gauge leftBar_, rightBar_;
    BIND(Sprite, bloodSpriteL, bloodSpriteR)
    BIND(Node, NodeTiredL, NodeTiredR, biepao, chiwoyiqiang, ha, heng, kanzhao, sha)
    BIND(Label, tiredL, tiredR, nameL, nameR)
};
