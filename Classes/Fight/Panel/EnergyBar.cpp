/*
 * Keeps the lord's energy and shows it as a gauge, a text and a glow when full. Both begin and
 * flyIn end in add, which caps the value, records the gain, redraws and then calls changed.
 * Listeners therefore find the new energy already in place.
 */
#include "Classes/Fight/Panel/EnergyBar.h"

#include "Classes/Fight/Field/Enemy.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "stage/Particles.h"

SCREEN(EnergyBar, "PveEnergyBar")

void EnergyBar::loaded() {
    constexpr int fullGlow = 9001, orb = 9002;
    bar_ = gauge(*Energy, Grow::Right);
    nodeOrb->addChild(FightEffect::of(orb, FightEffect::forEver));
    if (FightEffect* glow = FightEffect::of(fullGlow, FightEffect::forEver)) {
        glow->setBlend(stage::Blend::Additive);
        nodeGlow->addChild(glow);
    }
}

void EnergyBar::begin(int energy, int most) {
    energy_ = energy;
    most_ = most;
    // Adding nothing cuts the starting energy to the maximum, draws it and tells the listener,
    // without recording a gain.
    add(0);
}

void EnergyBar::add(int amount, int npcType) {
    const int before = energy();
    energy_ = std::min(plus(before, amount), most_);
    // Only what fitted in is recorded: 10 added at 95 of 100 counts as 5, and a full bar or a
    // spending counts as nothing.
    if (energy() > before) {
        gains_.add(energy() - before);
        ++gains_.count;
        if (npcType == Enemy::bossType) ++gains_.ofBosses;
    }
    refresh();
    changed();
}

void EnergyBar::refresh() {
    const bool full = energy() >= most_;
    bar_.set(energy(), most_);
    EnergyText->setString("%d/%d", energy(), most_);
    // The glow's visibility serves as the memory of the last state, so a bar that stays full
    // doesn't restart its blinking.
    if (full == nodeGlow->isVisible()) return;
    nodeGlow->setVisible(full);
    fullMark->stopAllActions();
    fullMark->setVisible(full);
    if (full) fullMark->runAction(RepeatForever::create(stage::Blink::create(5, 15)));
}

static Node* makeTrail(const Node& spark) {
    stage::ParticleSystem* trail = stage::ParticleSystem::createGalaxy(100);
    trail->setTexture(stage::textures().add("Skill/pve/energyParticle.png"));
    trail->settings.duration = 1.5f;
    trail->settings.life = {0.5f, 0};
    trail->setPosition(spark.getContentSize().width / 2, spark.getContentSize().height / 2);
    return trail;
}

void EnergyBar::flyIn(Node& over, Point from, int amount, int npcType) {
    Sprite* spark = Sprite::createWithFrame("IMG_pve_nengliang");
    // With no picture to fly, the energy counts at once instead of being lost.
    if (!spark) return add(amount, npcType);
    spark->setPosition(from);
    spark->addChild(makeTrail(*spark));
    over.addChild(spark);

    const float aside = machine->random() % 2 ? -100 : 100;
    // Fixed at take-off, in the coordinates of over, which from must use too.
    const Point target = over.convertToNodeSpace(nodeOrb->convertToWorldSpace({}));
    spark->runAction(
        Sequence::create({stage::BezierTo::create(1.5f, {from + Point{aside, 100}, from + Point{aside, 200}, target}),
                          CallFunc::create(this, [=](EnergyBar* bar) { bar->add(amount, npcType); }), FadeOut::create(0.5f),
                          stage::RemoveSelf::create()}));
}
