// A frame animation of the effect table at a point: sparks, auras, marks over people's heads.
#pragma once

#include "stage/Sprite.h"

class GameObj;

class FightEffect : public stage::Sprite {
public:
    static constexpr int actionTag = 1001;    // its animation runs in a speed action

    static FightEffect* create() { return stage::create<FightEffect>(); }
    static FightEffect* endless(int effectId, stage::Point at = {});    // until its owner removes it

    // Goes after so many seconds, or with 0 after one turn; below 0 it stays. False without a row: nothing shows then.
    bool Play(int effectId, float duration, GameObj* followed, stage::Point at);

private:
    void end(float) { removeFromParent(); }
};
