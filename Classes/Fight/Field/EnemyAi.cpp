// An enemy's walk along his road, and his death.
#include "Classes/Fight/Field/Enemy.h"

#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/PveFightTables.h"

// Each stretch of road becomes a turn followed by a move, timed for an even pace: 100 at speed 50
// takes 2 seconds. The arrival call is the last link of the chain. A path with fewer than two
// points leaves any earlier walk as it is.
void EnemyAi::MoveByPath(const std::vector<Point>& path, const Callback<Enemy&>& arrived) {
    if (path.size() < 2) return;
    path_ = path;
    pathLength_ = lengthOf(path);
    walked_ = 0;

    const float speed = float(std::max(enemy_.attr.moveSpeed, 1));
    std::vector<stage::FiniteTimeAction*> legs;
    for (size_t i = 1; i < path.size(); ++i) {
        legs.push_back(CallFunc::create(this, [i](EnemyAi* ai) { ai->onChangeDirection(i); }));
        legs.push_back(MoveTo::create(length(path[i] - path[i - 1]) / speed, path[i]));
    }
    legs.push_back(CallFunc::create(&enemy_, [arrived](Enemy* enemy) { arrived(*enemy); }));

    // lastPos_ is set as well, so the jump to the start isn't counted as distance walked.
    enemy_.setPosition(lastPos_ = path.front());
    // An earlier walk must go first, or two would pull at his position.
    enemy_.stopActionByTag(GameObj::walkTag);
    // The Speed action around the sequence allows the pace to change on the way; leap finds it
    // again by its tag.
    enemy_.runAction(stage::Speed::create(Sequence::create(legs), 1)->setTag(GameObj::walkTag));
    onChangeDirection(1);
}

void EnemyAi::onChangeDirection(size_t towards) {
    for (GameObjAvatar* figure : {enemy_.avatar_.get(), enemy_.mountAvatar_.get()}) {
        if (!figure) continue;
        figure->SetFacePos(path_[towards] - enemy_.getPosition());
        // Left has no pictures of its own here and is drawn as a mirrored figure.
        figure->setFlipX(figure->getDirection() == Direction::Left);
    }
    enemy_.setSpeed(enemy_.speedScale());    // a new animation begins at its own pace
}

void EnemyAi::leap(float seconds) {
    const auto* walk = dynamic_cast<stage::Speed*>(enemy_.getActionByTag(GameObj::walkTag));
    auto* legs = walk ? dynamic_cast<Sequence*>(walk->getInnerAction()) : nullptr;
    if (!legs || !legs->getTarget()) return;
    // Stops 0.1 seconds short of the end, so arrival still comes by walking: with 3 seconds left,
    // a leap of 4 becomes 2.9. When less than 0.1 is left the result is held at 0, never
    // backwards.
    const float leapt = std::max(std::min(seconds, legs->getDuration() - legs->getElapsed() - 0.1f), 0.f);
    legs->step(leapt);
    // By the road: the straight line would leave him behind those whom he has passed.
    walked_ += leapt * float(enemy_.attr.moveSpeed);
    // Otherwise the next update would count the leap a second time.
    lastPos_ = enemy_.getPosition();
}

void EnemyAi::update(float dt) {
    const float distance = length(enemy_.getPosition() - lastPos_);
    lastPos_ = enemy_.getPosition();
    walked_ += distance;
    // Skipping leaves the record of the frame before in step_ for one update; walked_ grows all
    // the same.
    if (!std::exchange(skipsStep_, false)) step_ = {distance, dt, enemy_.getBuffID()};
    if (enemy_.ability() == Ability::BuffsHimself && enemy_.isAlive()) renewOwnBuff(dt);
}

void EnemyAi::renewOwnBuff(float dt) {
    const BuffTableData* buff = enemy_.passive_;
    periodTimer_ += dt;
    if (!buff || periodTimer_ < buff->param) return;
    // The period is subtracted and the timer not zeroed, so the excess carries over: 5.25 against
    // 5 leaves 0.25, and the rhythm doesn't drift.
    periodTimer_ -= buff->param;
    Buff::createBuff(buff->id, 0, enemy_, true);
}

// He falls, and fades in as long as the fall took. Gives the time of both.
static float fall(GameObjAvatar* figure) {
    if (!figure) return 0;
    figure->play(AnimateType::Dead);
    const float duration = figure->getAnimDuration();
    figure->runAction(Sequence::create({DelayTime::create(duration), FadeOut::create(duration)}));
    return 2 * duration;
}

// Buffs and actions go first: the walk must not carry a dead enemy to his goal, and stopping
// actions any later would cancel his own removal.
void EnemyAi::dead() {
    enemy_.removeAllBuff();
    enemy_.stopAllActions();
    for (const Weak<Node>& adornment : std::exchange(enemy_.adornments_, {}))
        if (adornment) adornment->removeFromParent();
    // Rider and mount fall together and the longer one counts. A fall of 0.8 seconds gives 1.6,
    // and with the 1.2 added below he is removed after 2.8.
    const float fading = std::max(fall(enemy_.avatar_.get()), fall(enemy_.mountAvatar_.get()));

    Battlefield* field = enemy_.field();
    if (!field) return;
    const auto remove = [](Enemy* enemy) {
        if (enemy->field()) enemy->field()->removeEnemy(*enemy);
    };
    enemy_.runAction(Sequence::create({DelayTime::create(fading + 1.2f), CallFunc::create(&enemy_, remove)}));
    // A split is reported whether or not he carries energy; the drop and onEnemyDie need energy
    // above 0.
    if (enemy_.ability() == Ability::Splits) field->onFenLieEnemyDie(enemy_);
    if (enemy_.row().energy <= 0) return;
    field->dropEnergy(enemy_.getPosition(), enemy_.row().energy, enemy_.npcType());
    field->onEnemyDie(enemy_);
}
