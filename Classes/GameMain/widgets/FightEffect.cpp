#include "Classes/GameMain/widgets/FightEffect.h"

#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Machine.h"

FightEffect* FightEffect::endless(int effectId, stage::Point at) {
    FightEffect* effect = create();
    effect->Play(effectId, -1, nullptr, at);
    return effect;
}

bool FightEffect::Play(int effectId, float duration, GameObj*, stage::Point at) {
    setPosition(at);
    const EffectTableData* row = EffectTableData::getById(effectId);
    if (!row) return false;
    stopAllActions();
    if (duration > 0) scheduleOnce(&FightEffect::end, duration);
    stage::Animation* animation = AnimationCacheMgr::getAnimationCache(row->file)->animationByName(row->animation);
    if (!animation || animation->getFrames().empty()) {
        logError("effect", "animate is NULL: %d", effectId);
        return true;
    }
    setDisplayFrame(animation->getFrames().front().picture.get());    // it has its size at once
    setAnchorPoint({row->anchorX, row->anchorY});
    auto* once = stage::Animate::create(animation);
    stage::Action* whole = duration == 0
                               ? static_cast<stage::Action*>(stage::Sequence::create({once, stage::RemoveSelf::create()}))
                               : RepeatForever::create(once);
    runAction(stage::Speed::create(whole, 1)->setTag(actionTag));
    return true;
}
