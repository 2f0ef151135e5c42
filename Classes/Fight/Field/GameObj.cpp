/*
 * Keeps the life, buffs and pace of whatever fights on the field. Subclasses supply the AI and
 * avatar; setAi starts the frame updates, which go on to that AI.
 */
#include "Classes/Fight/Field/GameObj.h"

#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "base/CountOn.h"
#include "base/Machine.h"

GameObj::GameObj() : field_(Battlefield::running()) {}
GameObj::~GameObj() = default;

void GameObj::setAi(GameObjAi* ai) {
    ai_ = ai;
    addChild(ai);
    schedule(&GameObj::update);
}

void GameObj::changeHp(int delta) {
    if (!isAlive()) return;
    attr.hp = std::max(plus(attr.hp, delta), 0);
    // Reached only by a change that ends a life, since the dead return above: dead() isn't told
    // twice.
    if (!isAlive() && ai_) ai_->dead();
}

void GameObj::addBuff(Buff& buff) {
    addChild(&buff);
    buffs_.emplace_back(&buff);
}

void GameObj::removeBuff(Buff& buff) {
    // The list may own the last reference, and the buff is still needed after the erase.
    const Ref<Buff> held(&buff);
    if (!std::erase(buffs_, held)) return;
    buff.endEffect();
    buff.removeAvatar();
    buff.removeFromParent();
}

void GameObj::removeAllBuff() {
    // Walks a copy, because removeBuff erases from buffs_.
    for (const Ref<Buff>& buff : std::vector(buffs_)) removeBuff(*buff);
}

Buff* GameObj::getBuffByType(BuffType type) const {
    for (const Ref<Buff>& buff : buffs_)
        if (buff->type() == type) return buff.get();
    return nullptr;
}

void GameObj::setSpeed(float scale) {
    speedScale_ = scale;
    // A negative scale stops walk and figures, but speedScale_ keeps it as given.
    if (auto* walk = dynamic_cast<stage::Speed*>(getActionByTag(walkTag))) walk->setSpeed(std::max(baseSpeed_ * scale, 0.f));
    for (GameObjAvatar* figure : {avatar_.get(), mountAvatar_.get()})
        if (figure) figure->setPlaySpeed(std::max(scale, 0.f));
}

Size GameObj::getSize() const {
    if (!avatar_) logError("fight", "no avatar");
    return avatar_ ? avatar_->getContentSize() : Size{};
}
