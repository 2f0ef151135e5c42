/*
 * Runs one cast from start to ended. The opening plays first while the field is held; its action
 * then calls skillCGuoChangEnd, which schedules the hits and the end according to the kind. A hit
 * only passes a place to strikes, and the damage comes back through countDamage. The beam differs
 * in its fixed length and in striking where aimAt last pointed.
 */
#include "Classes/Fight/Panel/SkillC.h"

#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

#include <numbers>

SCREEN(SkillC, "PveSkillC")

using enum SkillCKind;

constexpr float hitInterval = 0.1f;

static Point middleOfWindow() {
    const Size window = stage::director().getWinSize();
    return {window.width / 2, window.height / 2};
}

static stage::SkeletonNode* addSpine(Node& to, int spineId, Point at, SpineMaker::Idle idle) {
    stage::SkeletonNode* spine = SpineMaker::createSpine(spineId, idle);
    if (!spine) return nullptr;
    spine->setPosition(at);
    // A spine that plays once removes itself when done, so callers needn't keep track of it.
    if (idle == SpineMaker::Idle::Once) spine->setCompletion({spine, [](Node* done) { done->removeFromParent(); }});
    to.addChild(spine);
    return spine;
}

static void addLargeEffect(Node& to, int effectId, float duration) {
    FightEffect* effect = FightEffect::of(effectId, duration, middleOfWindow());
    if (effect) effect->setScale(2);
    to.addChild(effect);
}

// ================================================================ Its course

void SkillC::start(SkillCKind kind, float seconds) {
    kind_ = kind;
    seconds_ = seconds;
    // Set before the opening, so a cast counts as running while the field still waits. Only its
    // own total begins anew; bestTotal_ and hits_ carry on over all casts.
    running_ = true;
    total_ = 0;
    SkillCDamageNum->setString("0");
    Sound::playSound(kind == Beam    ? "Sound/Magic_burn.ogg"
                     : kind == Rally ? "Sound/guwu.ogg"
                     : kind == Blow  ? "Sound/magic_chain.ogg"
                                     : "Sound/magic_sword.ogg");
    showOpening();
}

// The field stands still meanwhile.
void SkillC::showOpening() {
    constexpr int openingEffect = 3110;
    opening_ = Node::create();
    addChild(opening_.get(), 1);
    if (kind_ == Beam) {
        nodeShow->addChild(ColorLayer::create(black, 80));
        addLargeEffect(*opening_, openingEffect, FightEffect::forEver);
    }
    // The hold is begun on the opening node, which is why that node is removed once the skill is
    // set up.
    FieldHold::begin(*opening_);
    opening_->runAction(
        Sequence::create({DelayTime::create(kind_ == Beam ? 1.1f : 0), CallFunc::create(this, &SkillC::skillCGuoChangEnd)}));
}

void SkillC::skillCGuoChangEnd() {
    constexpr int frameSpine = 307, blowSpine = 613;
    // One repeat for each tenth of a second, so 3 seconds give about 30. The lower bound of 0
    // keeps a negative time from turning into a huge unsigned count.
    const stage::Beat hits{.interval = hitInterval, .repeat = uint32_t(std::max(toInt(seconds_ / hitInterval), 0))};
    if (kind_ == Beam) {
        beginBeam();
    } else {
        if (auto* frame = addSpine(*nodeShow, frameSpine, middleOfWindow(), SpineMaker::Idle::None))
            frame->setAnimation(0, "uibiankuang", true);
        // A rally has its frame and its duration but no hits.
        if (kind_ != Rally) schedule(&SkillC::skillCHit, hits);
        scheduleOnce(&SkillC::end, seconds_);
    }
    if (kind_ == Blow) addSpine(*this, blowSpine, middleOfWindow(), SpineMaker::Idle::Once);
    if (kind_ == Storm) {
        // Already above the 0.2 seconds between bolts, so the first beat throws one without
        // waiting.
        sinceBolt_ = 1;
        schedule(&SkillC::skillCFourHit, hits);
    }
    if (showsDamage()) {
        // The number of the cast before may still be waiting to vanish or be fading. Both are
        // stopped and the opacity restored, or the new number would disappear during this cast.
        unschedule(&SkillC::hideDamageValue);
        nodeDamage->stopAllActions();
        nodeDamage->setOpacity(255);
        nodeDamage->setVisible(true);
    }
    opened();
    if (opening_) opening_->removeFromParent();    // last: whoever else holds the field now also holds all this
}

// Leaves seconds_ aside: 60 repeats at 0.1 make the same 6 seconds after which the end is due.
void SkillC::beginBeam() {
    constexpr int mainEffect = 3103;
    countdown_ = 5;
    showCountdown();
    schedule(&SkillC::skillCHit, {.interval = hitInterval, .repeat = 60});
    schedule(&SkillC::skillCCD, {.interval = 1, .repeat = 4});
    scheduleOnce(&SkillC::end, 6);
    addLargeEffect(*nodeShow, mainEffect, FightEffect::once);
}

void SkillC::skillCHit(float) {
    // The beam strikes nothing while no finger aims it; the others hit the middle of the window.
    if (kind_ != Beam) strikes(middleOfWindow());
    else if (aim_) strikes(*aim_);
}

void SkillC::end(float) {
    // A second call finds running_ false and leaves, so ended is called once for each start.
    if (!std::exchange(running_, false)) return;
    unschedule(&SkillC::skillCCD);
    // After an early end the scheduled one would still be due, and could cut short the next cast.
    unschedule(&SkillC::end);
    stopAiming();
    lblCountdown->setVisible(false);
    nodeShow->removeAllChildren();
    // An end during the opening finds this node still there, and takes it away with the action it
    // carries.
    if (opening_) opening_->removeFromParent();
    // The total stays readable for a second before it fades.
    if (showsDamage()) scheduleOnce(&SkillC::hideDamageValue, 1);
    ended();
}

// ================================================================ Its numbers

void SkillC::skillCCD(float) {
    --countdown_;
    showCountdown();
}

void SkillC::showCountdown() {
    lblCountdown->setString("%d", countdown_);
    lblCountdown->setVisible(true);
    // Each number shrinks from twenty times its size to its own while it fades in.
    lblCountdown->setScale(20);
    lblCountdown->setOpacity(0);
    lblCountdown->runAction(Spawn::create({ScaleTo::create(0.2f, 1), FadeIn::create(0.2f)}));
}

void SkillC::countDamage(int damage) {
    // Damage that arrives after the end is dropped, so lastTotal keeps what was on show.
    if (!running_) return;
    hits_.add(damage);
    countOn(total_, damage);
    bestTotal_ = std::max(bestTotal_, total_);
    SkillCDamageNum->setString("%d", total_);
}

void SkillC::hideDamageValue(float) {
    // Lets the fade reach the node's children, which hold the visible digits.
    nodeDamage->setCascadeOpacityEnabled(true);
    nodeDamage->runAction(Sequence::create({FadeOut::create(0.5f), stage::Hide::create()}));
}

// ================================================================ The storm

static float chanceUpTo(float end) { return float(machine->random() % std::max(toInt(end), 1)); }

// Each bolt points up from its foot, which stands on an edge, and is turned into the field.
void SkillC::skillCFourHit(float dt) {
    constexpr int boltSpine = 614;
    // Adds up the time between beats, which come every 0.1 seconds, so a bolt falls at about every
    // second one.
    if ((sinceBolt_ += dt) < 0.2f || !running_) return;
    sinceBolt_ = 0;
    const Size window = stage::director().getWinSize();
    const float x = chanceUpTo(window.width), y = chanceUpTo(window.height), spread = chanceUpTo(50);
    const bool left = x < window.width / 2;
    const float inward = (y < window.height / 2 ? 20 : 110) + spread;
    // Degrees turn clockwise from straight up. A foot low on the left edge gets 20 to 69, up and
    // to the right; high on it 110 to 159, down and to the right. The right edge mirrors both by
    // the sign, and the top edge uses 200 to 249 in its right half to point down and left.
    const std::pair<Point, float> edges[] = {{{0, y}, inward},
                                             {{window.width, y}, -inward},
                                             {{x, 0}, left ? 20 + spread : -20 - spread},
                                             {{x, window.height}, (left ? 110 : 200) + spread}};
    const auto& [foot, rotation] = edges[machine->random() % std::ssize(edges)];
    if (Node* bolt = addSpine(*this, boltSpine, foot, SpineMaker::Idle::Once)) bolt->setRotation(rotation);
}

// ================================================================ The beam

void SkillC::aimAt(Point at) {
    constexpr int beamSpine = 200, markSpine = 201;
    constexpr float beamLength = 600;    // as it is drawn: upwards from its source
    const Size window = stage::director().getWinSize();
    // One beam comes from the middle of the top and one from each lower corner.
    const Point sources[] = {{window.width / 2, window.height}, {0, 0}, {window.width, 0}};
    // The spines and the sound are made on the first call only; later calls just move and stretch
    // them. stopAiming empties aim_, so the next touch builds them again.
    if (!aim_) {
        for (size_t i = 0; i < std::size(sources); ++i)
            beams_[i] = addSpine(*nodeAim, beamSpine, sources[i], SpineMaker::Idle::Loops);
        aimMark_ = addSpine(*nodeAim, markSpine, at, SpineMaker::Idle::Loops);
        renewAimSound();
        schedule(&SkillC::renewAimSound, {.interval = 4});
    }
    aim_ = at;
    if (aimMark_) aimMark_->setPosition(at);
    for (size_t i = 0; i < std::size(sources); ++i) {
        if (!beams_[i]) continue;
        const Point way = at - sources[i];
        // With x before y the angle is measured clockwise from up: from the lower left corner to a
        // point 100 right and 100 up it is 45.
        beams_[i]->setRotation(std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>);
        beams_[i]->setScaleX(i == 0 ? 1 : -1);
        // Stretched to end exactly at the target; at a distance of 300 the scale is 0.5.
        beams_[i]->setScaleY(length(way) / beamLength);
    }
}

void SkillC::renewAimSound(float) {
    // The running sound is stopped first, so that renewals don't pile up.
    if (aimSound_) Sound::stopSound(aimSound_);
    aimSound_ = Sound::playSound("Sound/leitingwanjun_hit.ogg");
}

void SkillC::stopAiming() {
    aim_.reset();
    nodeAim->removeAllChildren();
    unschedule(&SkillC::renewAimSound);
    // Back to 0, which stands for no sound, so the same one isn't stopped twice.
    if (aimSound_) Sound::stopSound(std::exchange(aimSound_, 0));
}
