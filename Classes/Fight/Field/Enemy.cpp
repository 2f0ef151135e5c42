/*
 * Builds an enemy from his table row and runs his looks, his wounds and what he does when badly
 * hurt. Damage comes through changeHp, which applies the war book, reports to the field, lowers
 * the hit points, shows a number and then lets a survivor react. The reaction depends on the type
 * of the row's buff: rage, armour, teleport or flash. Walking itself belongs to EnemyAi; this code
 * steers it through the base speed and leap. The flags for paused, reacted and invulnerable tie
 * the delayed steps together.
 */
#include "Classes/Fight/Field/Enemy.h"

#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

// For those who split, the threshold column of their buff holds the id of the next enemy. Another
// ability or a missing buff row gives 0.
int splitsInto(const NPCTableData& npc) {
    const BuffTableData* buff = Ability(npc.ability) == Ability::Splits ? BuffTableData::getById(npc.buffId) : nullptr;
    return buff ? toInt(buff->threshold) : 0;
}

bool Enemy::init(int npcId) {
    row_ = NPCTableData::getById(npcId);
    if (!row_) return false;
    npcType_ = RoleAssist::getNpcTypeById(npcId);
    passive_ = BuffTableData::getById(row_->buffId);

    // On a strengthened field 500 hit points become 2000, for the maximum as well, so shares of
    // health stay right.
    attr.hp = attr.maxHp = product(row_->hp, field() && field()->strengthened ? 4 : 1);
    attr.moveSpeed = row_->moveSpeed;
    // The base values are kept beside the current ones, because buffs reckon from the base and go
    // back to it.
    attr.baseResist0 = attr.resist0 = row_->resistance0;
    attr.baseResist1 = attr.resist1 = row_->resistance1;
    attr.stunImmune = row_->immune;

    dress();
    addBar();
    ai_ = make<EnemyAi>(*this);
    setAi(ai_.get());
    return true;
}

int Enemy::npcId() const { return row_->id; }
Ability Enemy::ability() const { return Ability(row_->ability); }
int Enemy::getHeight() const { return avatar_->getHeight(); }

int Enemy::getBuffID() const {
    // The order is the ranking: someone both stunned and slowed reports the stun.
    for (const BuffType type : {BuffType::Stun, BuffType::Slow, BuffType::SpeedFactor})
        if (const Buff* buff = getBuffByType(type)) return buff->id();
    return 0;
}

Target Enemy::asTarget() const {
    return {.at = getPosition(),
            .wayLeft = ai_->pathLength() - ai_->walked(),
            .weight = row_->weight,
            .stealthed = getBuffByType(BuffType::Stealth) != nullptr,
            .mounted = getBuffByType(BuffType::Mount) != nullptr};
}

// ================================================================ How he looks

static GameObjAvatar* walker(int avatarId) {
    GameObjAvatar* figure = GameObjAvatar::create();
    figure->directionsOf = calcMirroredDirection;
    figure->Load(avatarId, false);
    figure->play(AnimateType::Walk);
    return figure;
}

// The boss's ring and the figure share depth -1, so the ring is added first to lie behind. For a
// mounted enemy the passive buff's param is the mount's avatar and its threshold is how high the
// rider sits; the mount goes to -2, behind him.
void Enemy::dress() {
    constexpr int bossRing = 231;
    if (isBoss()) wearBehind(SpineMaker::createSpine(bossRing));
    avatar_ = walker(row_->avatarId);
    addChild(avatar_.get(), -1);
    if (!passive_ || BuffType(passive_->type) != BuffType::Mount) return;
    mountAvatar_ = walker(toInt(passive_->param));
    mountAvatar_->setPositionX(10);
    addChild(mountAvatar_.get(), -2);
    avatar_->setPositionY(passive_->threshold);
}

// Adornments are held weakly, so an effect that has already gone is skipped when he dies.
void Enemy::wearBehind(Node* node) {
    addChild(node, -1);
    adornments_.emplace_back(node);
}

void Enemy::wear(int effectId, float duration, float height) {
    FightEffect* effect = FightEffect::of(effectId, duration, {0, height});
    addChild(effect);
    adornments_.emplace_back(effect);
}

void Enemy::addBar() {
    hpBarNode_ = Node::create();
    hpBarNode_->setPosition(row_->hpBarX, row_->hpBarY);
    hpBarNode_->setVisible(false);
    addChild(hpBarNode_.get(), 1);
    hpBarNode_->addChild(Sprite::createWithFrame("PveMonsterHp_bg"));
    Sprite* filling = Sprite::createWithFrame("PveMonsterHp_red");
    // Without the picture an empty sprite stands in, so hpBar_ is there for refreshBar.
    hpBar_ = ProgressTimer::create(filling ? filling : Sprite::create());
    hpBar_->setType(ProgressTimer::Bar);
    // Only the width changes, and the midpoint at the left edge makes the bar shrink towards it.
    hpBar_->setBarChangeRate({1, 0});
    hpBar_->setMidpoint({0, 0});
    hpBarNode_->addChild(hpBar_.get());
}

void Enemy::update(float dt) {
    GameObj::update(dt);
    refreshBar();
}

// The bar shows for three seconds after the last noted hit. It never falls below 5 percent, so 10
// of 1000 hit points still show a sliver, and a maximum of 0 can't divide by zero.
void Enemy::refreshBar() {
    constexpr double shownFor = 3;
    const bool due = attackedTime_ && stage::director().now() <= *attackedTime_ + shownFor;
    hpBarNode_->setVisible(due && isAlive() && !invulnerable_ && field() && field()->getIsShowBlood());
    if (hpBarNode_->isVisible()) hpBar_->setPercentage(std::max(100 * float(attr.hp) / float(std::max(attr.maxHp, 1)), 5.f));
}

// The flag is made at the first call, even one that hides it; without its picture nothing happens.
void Enemy::setForerunner(bool on) {
    if (!flag_) {
        flag_ = Sprite::create("pve_flag.png");
        if (!flag_) return;
        flag_->setAnchorPoint({0.5f, 0});
        flag_->setPosition(row_->hpBarX, row_->hpBarY + row_->height);
        addChild(flag_.get(), 1);
    }
    flag_->setVisible(on);
}

// ================================================================ Hits

void Enemy::noteHit(DamageKind kind) {
    attackedTime_ = stage::director().now();
    lastDamageKind_ = kind;
}

// Healing takes the same way but stops after the hit points change: no number, no reaction.
void Enemy::changeHp(int delta) {
    if (invulnerable_ || !isAlive()) return;
    if (delta < 0 && field()) {
        const int damage = withWarBook(toInt(-double(delta)), field()->bookId);
        delta = -damage;
        // Reported before the hit points fall, and no more than he has left: 80 damage against 30
        // counts as 30, though the number shown says 80.
        field()->onEnemyDamage(std::min(damage, attr.hp), gateIndex, npcType_);
    }
    GameObj::changeHp(delta);
    if (delta >= 0) return;
    showDamage(delta);
    if (isAlive()) reactToWound();
    refreshBar();
}

void Enemy::showDamage(int delta) {
    constexpr const char* fonts[] = {"UI/pveHurtBlood.fnt", "UI/pveHurtPurple.fnt", "UI/pveHurtGold.fnt"};
    // A damage kind without a font of its own shows no number.
    if (!field() || size_t(lastDamageKind_) >= std::size(fonts)) return;
    BitmapLabel* number = BitmapLabel::create(format("%d", delta), fonts[size_t(lastDamageKind_)]);
    if (!number) return;
    number->setScale(0.6f);    // a crowd stays visible under its numbers
    number->setAnchorPoint({0.5f, 0});
    number->setPosition(getPosition() + Point{0, row_->hpBarY});
    number->runAction(
        Sequence::create({DelayTime::create(0.5f), Spawn::create({MoveBy::create(0.5f, {0, 30}), FadeOut::create(0.5f)}),
                          stage::RemoveSelf::create()}));
    // The number hangs on the field and not on him, so it stays where he was hit and doesn't
    // vanish with him.
    field()->addChild(number, FightZ::numbers);
}

// ================================================================ What he does when he is wounded

void Enemy::pauseWalk() {
    // The speed is saved at the first pause only; a second one would save 0, and he would never
    // walk again.
    if (!std::exchange(walkPaused_, true)) walkSpeed_ = baseSpeed_;
    baseSpeed_ = 0;
    setSpeed(speedScale());
}

void Enemy::resumeWalk() {
    walkPaused_ = false;
    baseSpeed_ = walkSpeed_;
    setSpeed(speedScale());
}

void Enemy::reactToWound() {
    if (row_->buffId > 0 && !passive_) return logError("fight", "BuffTableData null: %d", row_->buffId);
    // The threshold is a share of the maximum and must be undercut: with 0.5 and 1000 hit points,
    // 500 does nothing and 499 sets it off.
    if (!passive_ || !(float(attr.hp) / float(attr.maxHp) < passive_->threshold)) return;
    const auto type = BuffType(passive_->type);
    // Rage stands before the reacted_ test, as enrage has its own check against repeating; the
    // others happen once in a life.
    if (type == BuffType::Rage) return enrage(*passive_);
    if (reacted_) return;
    if (type == BuffType::Armour && passive_->amount > 0) putOnArmour(*passive_);
    if (type == BuffType::Teleport && passive_->param > 0) beginTeleport(*passive_);
    if (type == BuffType::Flash && passive_->param > 0) beginFlash(*passive_);
}

void Enemy::enrage(const BuffTableData& rage) {
    if (rage.param <= 0 || baseSpeed_ >= rage.param) return;
    // A paused enemy only has the new speed stored, and resumeWalk takes it up; setting baseSpeed_
    // now would break the pause.
    walkSpeed_ = rage.param;
    if (walkPaused_) return;
    baseSpeed_ = rage.param;
    setSpeed(speedScale());
    wear(rage.effect, FightEffect::forEver, 0);
}

void Enemy::putOnArmour(const BuffTableData& armour) {
    reacted_ = true;
    const auto against = DamageKind(toInt(armour.param));
    // The base changes too, or the end of a resistance buff would take the armour off again.
    if (against == DamageKind::Physical) attr.baseResist0 = attr.resist0 = armour.amount;
    if (against == DamageKind::Magical) attr.baseResist1 = attr.resist1 = armour.amount;
    wear(armour.effect, FightEffect::forEver, float(getHeight()) / 4);
}

// Also how long he stays hidden, so he reappears as the effect at his new place ends.
constexpr float teleportEffectTime = 0.7f;

// Runs in three steps: he stops for 1 second, vanishes and leaps, then shows himself and walks on
// 0.7 seconds later. The first step is scheduled before the effect is looked up, so he teleports
// even without one.
void Enemy::beginTeleport(const BuffTableData& teleport) {
    reacted_ = true;
    pauseWalk();
    scheduleOnce(&Enemy::updateTeleport, 1);
    if (!field() || !EffectTableData::getById(teleport.effect)) return;
    FightEffect* effect = FightEffect::create();
    effect->Play(teleport.effect, teleportEffectTime, nullptr, 0.3f, getPosition());
    field()->addEffect(effect, teleport.effect);
}

void Enemy::updateTeleport(float) {
    // He may have died during the wait; then he stays visible and where he fell.
    if (!isAlive()) return;
    setVisible(false);
    // param is a distance, and leap wants seconds of walking: 200 at speed 50 is 4 seconds.
    ai_->leap(passive_->param / float(std::max(attr.moveSpeed, 1)));
    if (field()) field()->addEffect(FightEffect::of(passive_->effect, teleportEffectTime, getPosition()), passive_->effect);
    scheduleOnce(&Enemy::updateTeleportTrue, teleportEffectTime);
}

void Enemy::updateTeleportTrue(float) {
    // Shown even if he died while hidden, so that his fall can be seen; only the living walk on.
    setVisible(true);
    if (isAlive()) resumeWalk();
}

void Enemy::beginFlash(const BuffTableData& flash) {
    // From here changeHp and createBuff turn everything away, so once the old buffs are gone no
    // new ones come until updateFlashTrue.
    reacted_ = invulnerable_ = true;
    wear(flash.effect, flash.param, float(getHeight()) / 4);
    removeAllBuff();
    setSpeed(1);
    scheduleOnce(&Enemy::updateFlashTrue, flash.param);
}
