// A row of the effect table at a point: sparks, auras, marks over people's heads. It removes itself when it is over.
#pragma once

#include "stage/Sprite.h"

class GameObjAvatar;
struct EffectTableData;

class FightEffect : public stage::Sprite {
public:
    static constexpr int actionTag = 1001;            // its frames run in a speed action
    static constexpr float once = 0, forEver = -1;    // as a duration

    static FightEffect* create() { return stage::create<FightEffect>(); }
    static FightEffect* endless(int effectId, stage::Point at = {});    // until its owner removes it
    // Of frames or a skeleton, as the row says, and already playing. Null for an id below 1, and without a row.
    static FightEffect* of(int effectId, float duration, stage::Point at = {}, const GameObjAvatar* followed = nullptr);

    // Goes after so many seconds, or with 0 after one turn; below 0 it stays. False without a row: nothing shows then.
    // As a child of the fighter whom it follows, it stands at his feet, his middle or his head, as its row says.
    bool Play(int effectId, float duration, const GameObjAvatar* followed, stage::Point at);
    void Play(int effectId, float duration, const GameObjAvatar* followed, float delay, stage::Point at);

    Callback<> onPlayOver;

protected:
    virtual void PlayAnim(bool loop);
    void end(float = 0);
    bool needReverse() const;

    const EffectTableData* row_ = nullptr;
};

class FightEffectSpine : public FightEffect {
public:
    static FightEffectSpine* create() { return stage::create<FightEffectSpine>(); }

private:
    void PlayAnim(bool loop) override;
};
