/*
 * Shows one duel as two draining bars. playEffect clears the last duel, sets names and repeat
 * counts, then gives each bar one sequence of timed drains with a callback where a hit lands on
 * that side. The callbacks end in hit, which takes leftHit_ or rightHit_ off the bar at once and,
 * except between beasts, shows one shout and runs a timeline. Those two values are shared state
 * and must be set before the sequences run.
 */
#include "Classes/GameMain/Guild/War/AssociationWarBattleEffectStart.h"

#include "Classes/GameMain/Guild/War/replay.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "base/Dice.h"
#include "stage/Timeline.h"

SCREEN(AssociationWarBattleEffectStart)

void AssociationWarBattleEffectStart::loaded() {
    constexpr int scuffle = 9027;
    const Point middle{320, 130};
    if (FightEffect* dust = FightEffect::endless(scuffle, middle)) addChild(dust, 1);
    leftBar_ = gauge(*bloodSpriteL, Grow::Right);
    rightBar_ = gauge(*bloodSpriteR, Grow::Right);
    // Negating the scale mirrors the bar and keeps the size it was given.
    if (ProgressTimer* bar = rightBar_.timer()) bar->setScaleX(-bar->getScaleX());
    resetDefault();
}

void AssociationWarBattleEffectStart::resetDefault() {
    for (Node* node : {&*biepao, &*chiwoyiqiang, &*ha, &*heng, &*kanzhao, &*sha, &*NodeTiredL, &*NodeTiredR})
        node->setVisible(false);
    for (const Gauge* bar : {&leftBar_, &rightBar_})
        if (ProgressTimer* timer = bar->timer()) {
            // A drain or hit left over from the last duel would otherwise go on lowering the
            // refilled bar.
            timer->stopAllActions();
            timer->setPercentage(100);
        }
}

void AssociationWarBattleEffectStart::Tired::show(int now, Node& mark, Label& text) {
    // Coming once gives 0 and hides the mark, a second time running gives x1, a third x2; another
    // fighter starts again at 0.
    times = std::exchange(id, now) == now ? times + 1 : 0;
    mark.setVisible(times > 0);
    text.setString("x%d", times);
}

void AssociationWarBattleEffectStart::playEffect(const guildwar::Duel& duel, float duration) {
    resetDefault();
    shouts_ = duel.warType != guildwar::Beasts;
    nameL->setString(duel.redSide.name);
    nameR->setString(duel.blackSide.name);
    leftTired_.show(duel.redSide.roleId, *NodeTiredL, *tiredL);
    rightTired_.show(duel.blackSide.roleId, *NodeTiredR, *tiredR);

    const guildwar::DuelBars bars = guildwar::barsOf(duel);
    leftHit_ = bars.left.hit;
    rightHit_ = bars.right.hit;
    const auto drain = [&](const Gauge& gauge, const guildwar::DuelBars::Side& side, bool left) {
        std::vector<stage::FiniteTimeAction*> steps;
        // level foresees where the bar will stand, including what hit takes off at run time. With
        // step 5 and hit 10 it drains 100 to 95, the hit leaves 85, and the next drain starts at
        // 85.
        for (float level = 100; const bool hitsLeft : bars.hitsLeft) {
            steps.push_back(stage::ProgressFromTo::create(duration / guildwar::DuelBars::steps, level, level - side.step));
            level -= side.step;
            if (hitsLeft != left) continue;
            steps.push_back(CallFunc::create(this, left ? &Self::hitLeft : &Self::hitRight));
            level -= side.hit;
        }
        if (ProgressTimer* bar = gauge.timer()) bar->runAction(Sequence::create(steps));
    };
    drain(leftBar_, bars.left, true);
    drain(rightBar_, bars.right, false);
}

void AssociationWarBattleEffectStart::hit(bool left) {
    if (ProgressTimer* bar = (left ? leftBar_ : rightBar_).timer())
        bar->setPercentage(bar->getPercentage() - (left ? leftHit_ : rightHit_));
    if (!shouts_) return;
    Node* const words[] = {&*biepao, &*chiwoyiqiang, &*ha, &*heng, &*kanzhao, &*sha};
    for (Node* word : words) word->setVisible(false);
    // The cast comes before the modulo, so the index stays within 0 to 5.
    words[size_t(randomNumber()) % std::size(words)]->setVisible(true);
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(left ? "EffectR" : "EffectL");
}
