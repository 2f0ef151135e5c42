/*
 * Plays a row of the effect table, as picture frames or as a skeleton, and takes the effect off
 * the stage when it is over. Play finds the row, places the effect and calls PlayAnim, which the
 * skeleton class overrides. Timers, the last frame and the skeleton's completion lead to `end`,
 * which reports through onPlayOver. PlayAnim and needReverse read row_ unchecked, so they may run
 * only after Play has found a row.
 */
#include "Classes/GameMain/widgets/FightEffect.h"

#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Machine.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

FightEffect* FightEffect::endless(int effectId, Point at) {
    FightEffect* effect = create();
    effect->Play(effectId, forEver, nullptr, at);
    return effect;
}

FightEffect* FightEffect::of(int effectId, float duration, Point at, const GameObjAvatar* followed) {
    const EffectTableData* row = effectId > 0 ? EffectTableData::getById(effectId) : nullptr;
    if (!row) return nullptr;
    FightEffect* effect = row->kind > 1 ? FightEffectSpine::create() : create();
    effect->Play(effectId, duration, followed, at);
    return effect;
}

// For a figure 120 high the modes give 0, 60 and 120; with another mode the result is empty and
// the caller's own height stays.
static std::optional<int> heightOn(const GameObjAvatar& figure, int followMode) {
    enum { Ground = 1, Middle, Head };
    switch (followMode) {
        case Ground: return 0;
        case Middle: return figure.getHeight() / 2;
        case Head: return figure.getHeight();
        default: return {};
    }
}

bool FightEffect::Play(int effectId, float duration, const GameObjAvatar* followed, Point at) {
    setPosition(at);
    row_ = EffectTableData::getById(effectId);
    if (!row_) return false;
    if (const auto y = followed ? heightOn(*followed, row_->followMode) : std::nullopt) setPositionY(float(*y));
    // An earlier Play may have left its frames running and its end pending, which would cut this
    // one short.
    stopAllActions();
    unschedule(&FightEffect::end);
    // Duration 0 plays one turn that ends itself; 2.5 loops until the timer below ends it; -1
    // loops with no timer.
    PlayAnim(duration != once);
    if (duration > 0) scheduleOnce(&FightEffect::end, duration);
    return true;
}

void FightEffect::Play(int effectId, float duration, const GameObjAvatar* followed, float delay, Point at) {
    setPosition(at);
    // The figure may be gone when the delay is over, so it is held weakly; the effect then starts
    // without one. The position is read at the start, so moves during the delay count.
    const auto start = [=, figure = Weak<const GameObjAvatar>(followed)](FightEffect* effect) {
        effect->Play(effectId, duration, figure.get(), effect->getPosition());
    };
    scheduleCall(stage::CallKey(this), {this, start}, {.repeat = 0, .delay = delay});
}

void FightEffect::end(float) {
    // Removal may destroy this effect and its callback with it, so the callback is copied first
    // and no member is touched after.
    const Callback<> over = onPlayOver;
    removeFromParent();
    over();
}

// Effects that reach to one side are turned round where they would leave the screen.
bool FightEffect::needReverse() const {
    const float middle = stage::director().getVisibleSize().width / 2;
    // On a screen 960 wide, mirror -50 turns at x 700 and mirror 50 at x 300; 0 never turns.
    return row_->mirror < 0 ? getPositionX() > middle : row_->mirror > 0 && getPositionX() < middle;
}

void FightEffect::PlayAnim(bool loop) {
    stage::Animation* animation = AnimationCacheMgr::getAnimationCache(row_->file)->animationByName(row_->animation);
    if (!animation || animation->getFrames().empty()) {
        logError("effect", "animate is NULL: %d", row_->id);
        // Even with nothing to show, a single turn must end, or whoever waits for onPlayOver would
        // never hear. It ends by timer, after Play has returned.
        if (!loop) scheduleOnce(&FightEffect::end, 0);
        return;
    }
    setDisplayFrame(animation->getFrames().front().picture.get());    // it has its size at once
    setAnchorPoint({row_->anchorX, row_->anchorY});
    auto* turn = stage::Animate::create(animation);
    if (loop) {
        runAction(stage::Speed::create(RepeatForever::create(turn), 1)->setTag(actionTag));
        return;
    }
    if (needReverse()) {
        // The row's mirror is also the shift: x 700 with -50 becomes 650.
        setPositionX(getPositionX() + float(row_->mirror));
        setFlipX(true);
    }
    // By the clock, since a file may say that its animation never ends.
    auto* ending =
        Sequence::create({DelayTime::create(turn->getDuration()), CallFunc::create(this, [](FightEffect* e) { e->end(); })});
    // The ending runs inside the same speed action as the frames, so a changed speed moves both
    // together.
    runAction(stage::Speed::create(Spawn::create({turn, ending}), 1)->setTag(actionTag));
}

void FightEffectSpine::PlayAnim(bool loop) {
    // Played again, it would otherwise show the old skeleton beside the new one.
    removeAllChildren();
    stage::SkeletonNode* skeleton = SpineMaker::createSpine(row_->spineId, SpineMaker::Idle::None);
    if (!skeleton) {
        logError("effect", "m_Skeleton is null: %d", row_->id);
        if (!loop) scheduleOnce(&FightEffectSpine::end, 0);
        return;
    }
    setCascadeOpacityEnabled(true);
    skeleton->setAnchorPoint({row_->anchorX, row_->anchorY});
    skeleton->setAnimation(0, row_->animation, loop);
    skeleton->applyNow();
    // Spine reports the completion of each turn of a loop too, so a looping effect must not
    // listen.
    if (!loop) skeleton->setCompletion({this, [](FightEffectSpine* effect) { effect->end(); }});
    addChild(skeleton);
}
