/*
 * Plays one hero of a duel and works out when his blows land. The base class decides what is
 * played and how fast, while its two subclasses show it, one with a skeleton and one with frames,
 * and tell how long it lasts. Once built, he changes animation through play(), which remembers
 * what is running; the figure's end callback returns to animationOver(), which sends him back to
 * idle or, when he is dead, fades him out. A skill also sets holdsFight_, which the scene asks for
 * before it goes on, and which the aura or a timer clears.
 */
#include "Classes/FightPVP/GameObjPVP.h"

#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "stage/Animation.h"
#include "stage/Skeleton.h"

using stage::SkeletonNode;

// Measured at normal speed: at double speed the blow lands after 0.25 s.
constexpr float blowLands = 0.5f;    // seconds into every attack
// Several pet effects may lie on a hero at once, all with the same tag.
constexpr int petEffectTag = 10, walkTag = 11;

using enum AnimateType;

static bool loops(AnimateType type) { return type == Idle || type == Walk; }

static void restart(SkeletonNode& skeleton, const std::string& animation, bool loop) {
    // Tracks and pose are reset first, so that no bone keeps what the former animation has done to
    // it.
    skeleton.clearTracks();
    skeleton.setToSetupPose();
    skeleton.setAnimation(0, animation, loop);
    skeleton.applyNow();
}

// ================================================================ The effect of a skill

// It opens, stays with its hero for some blows, and closes.
class SkillAura : public Sprite {
public:
    // Null without its skeleton.
    static SkillAura* create(const PvpSkillTableData& skill, bool splendid, DuelSide side, const Callback<>& opened) {
        SkeletonNode* skeleton = SpineMaker::createSpine(skill.animation, SpineMaker::Idle::None);
        if (!skeleton) {
            logError("duel", "spine not exist: %d", skill.animation);
            return nullptr;
        }
        auto* aura = stage::lend<SkillAura>(skill, *skeleton, opened);
        // Drawn for the right side: on the left it is mirrored by a negative scale.
        const float scale = SpineTableData::getById(skill.animation)->scale, toRight = side == RightSide ? 1 : -1;
        aura->setScaleX(scale * toRight);
        aura->setScaleY(scale);
        // The opening offset is mirrored by side: an x of 40 puts the aura at 40 on the left and
        // at -40 on the right.
        aura->setPosition(-toRight * aura->offset(Opening).x, aura->offset(Opening).y);
        aura->addChild(skeleton);
        skeleton->setCompletion({aura, &SkillAura::goOn});
        // This starts the chain that goOn() continues: the opening, then "show", then "keep" over
        // and over, and "hidden" before it is removed.
        restart(*skeleton, splendid ? "effect" : "effectn", false);
        return aura;
    }

    SkillAura(const PvpSkillTableData& skill, SkeletonNode& skeleton, const Callback<>& opened)
        : skill_(skill), skeleton_(&skeleton), opened_(opened), blowsLeft_(skill.turns) {
        // Lets the skeleton fade together with the hero when he vanishes.
        setCascadeOpacityEnabled(true);
    }

    void count(bool attacking) {
        // With a hitFilter of 0 the hero's own attacks count, otherwise those of his opponent; a
        // blow that doesn't match leaves the counter alone. The casting blow isn't counted,
        // because the scene calls refreshSkill before the aura is made. With 3 turns the first
        // counted blow leaves 2, and the second closes the aura.
        if (attacking == (skill_.hitFilter == 0) && blowsLeft_-- <= 2) close();
    }
    void close() { closes_ = true; }    // when its running animation ends

private:
    enum Phase : size_t { Opening = 1, Staying = 2 };    // each has this one of the skill's offsets

    Point offset(Phase phase) const {
        // A skill with too few offsets has its aura at the hero's own position.
        return phase < skill_.offsets.size() ? Point{float(skill_.offsets[phase].x), float(skill_.offsets[phase].y)} : Point{};
    }
    void goOn() {
        if (skeleton_->currentAnimation() == "hidden") return removeFromParent();
        // A callback that is still there means that the opening has just ended, so `opened` must
        // not be empty when the aura is created, or "show" is left out.
        const bool hasJustOpened = bool(opened_);
        if (hasJustOpened) setPosition(offset(Staying));
        // Nothing loops here. "keep" is started anew each time it ends, and that is when a wish to
        // close is noticed. A close during the opening leads straight to "hidden".
        restart(*skeleton_, closes_ ? "hidden" : hasJustOpened ? "show" : "keep", false);
        // The callback is taken out before it is called, so the hero is released once.
        std::exchange(opened_, {})();
    }

    const PvpSkillTableData& skill_;
    const Ref<SkeletonNode> skeleton_;
    Callback<> opened_;
    int64_t blowsLeft_;
    bool closes_ = false;
};

// ================================================================ The two kinds of figure

namespace {

class GameSpinePvp : public GameObjPVP {
public:
    // Without a skeleton the hero stays in the duel unseen: show() does nothing, and length and
    // height are 0.
    GameSpinePvp(const HeroTableData& hero, int awakening, DuelSide side) : GameObjPVP(hero, awakening, side) {
        SkeletonNode* skeleton = SpineMaker::createSpine(hero.figure);
        if (!skeleton) {
            logError("duel", "GameSpinePvp is not exit !skeletonNode");
            return;
        }
        const float scale = SpineTableData::getById(hero.figure)->scale;
        skeleton->setScaleY(scale);
        // Most skeletons look left, so they are turned over on the left side. For those that look
        // right it is the other way round: they are turned over on the right side.
        skeleton->setScaleX((side == LeftSide) != facesRight(hero.id) ? -scale : scale);
        if (facesRight(hero.id)) skeleton->setPosition(skeleton->getPosition() + Point{30, -30});
        skeleton->setCompletion({this, &GameSpinePvp::animationOver});
        addChild(skeleton);
        skeleton_ = skeleton;
    }

private:
    void show(AnimateType type, float speed, int times) override {
        // A second swing that still waits is dropped by whatever is played next, so it can't break
        // into it.
        unschedule(&GameSpinePvp::swingAgain);
        if (!skeleton_) return;
        skeleton_->setTimeScale(speed);
        restart(*skeleton_, std::string(getAnimateName(type)), loops(type));
        if (times > 1) scheduleOnce(&GameSpinePvp::swingAgain, 0.5f);
    }
    void swingAgain(float) { play(AnimateType::Attack); }

    float lengthOf(AnimateType type) const override {
        return skeleton_ ? skeleton_->getDuration(std::string(getAnimateName(type))) : 0;
    }
    float height() const override {
        return skeleton_ ? SpineTableData::getById(hero().figure)->height * skeleton_->getScaleY() : 0;
    }

    Weak<SkeletonNode> skeleton_;
};

// Frames are drawn looking right.
class GameFramesPvp : public GameObjPVP {
public:
    // avatar_ is made by its member initializer, so it exists before this body uses it.
    GameFramesPvp(const HeroTableData& hero, int awakening, DuelSide side) : GameObjPVP(hero, awakening, side) {
        addChild(avatar_.get());
        if (!avatar_->Load(hero.avatar, false)) logError("duel", "pHero->init faild! No avatar %d", hero.avatar);
        avatar_->onPlayOver = {this, &GameFramesPvp::animationOver};
        const Point anchor = avatar_->getAnchorPoint();
        // Flipped on the right, to look at the opponent. On the left the picture stays as drawn
        // and the anchor is mirrored instead: 0.3 becomes 0.7.
        if (side == RightSide) avatar_->setFlipX(true);
        else avatar_->setAnchorPoint({1 - anchor.x, anchor.y});
        GameFramesPvp::show(Idle, 1, 1);
    }

private:
    void show(AnimateType type, float speed, int times) override {
        // The frames repeat `times` by themselves, so a combo needs no timer here, unlike with the
        // skeleton.
        avatar_->replay(type, {.times = loops(type) ? AnimPlay::endless : times, .speed = speed});
    }
    float lengthOf(AnimateType type) const override {
        const stage::Animation* animation = avatar_->getAnimation(type, Direction::None);
        return animation ? animation->getDuration() : 0;
    }
    float height() const override { return avatar_->getFirstFrameSize(Idle, Direction::None).height / 2; }

    const Ref<GameObjAvatar> avatar_ = GameObjAvatar::create();
};

}    // namespace

GameObjPVP* GameObjPVP::create(const PvpFightHeroInfo& fighter, DuelSide side) {
    const HeroTableData& hero = *HeroTableData::getById(fighter.heroId);
    if (hero.skeletalInPvp) return stage::lend<GameSpinePvp>(hero, fighter.jueXingLevel, side);
    return stage::lend<GameFramesPvp>(hero, fighter.jueXingLevel, side);
}

// skill_ is null for a hero without a row in the skill table, so it is checked wherever it is
// used. hero_ refers to the table row and isn't a copy.
GameObjPVP::GameObjPVP(const HeroTableData& hero, int awakening, DuelSide side)
    : side_(side), hero_(hero), skill_(PvpSkillTableData::getById(RoleAssist::getHeroPvpSkillId(hero.id, awakening))) {
    setCascadeOpacityEnabled(true);
}
GameObjPVP::~GameObjPVP() = default;

void GameObjPVP::play(AnimateType type, float speed, int times) {
    // Death is final: a rest() or a flinch that comes late can't raise him again.
    if (playing_ == Dead) return;
    playing_ = type;
    show(type, speed, times);
}

void GameObjPVP::later(float seconds, void (GameObjPVP::*step)()) {
    // The step serves as the key, which tells a waiting death from a waiting release.
    scheduleCall(stage::CallKey(step), {this, step}, {.repeat = 0, .delay = seconds});
}

void GameObjPVP::animationOver() {
    // A skeleton keeps the last pose of Crazy until something else is played; frames go back to
    // idle.
    const bool keepsPose = playing_ == Crazy && hero_.skeletalInPvp;
    if (playing_ == Dead) hideAnimate(0.3f);
    else if (!loops(playing_) && !keepsPose) rest();
}

// ================================================================ Attacks

float GameObjPVP::speedFor(AnimateType type, float budget) const {
    constexpr float shortest = 0.01f;
    // Never slower than normal. A length of 1.2 s with a budget of 0.6 s gives 2, and with a
    // budget of 2 s it gives 1. The lower limit avoids a division by zero.
    return std::max(1.f, lengthOf(type) / std::max(budget, shortest));
}

// The sound waits as an action of the hero, so standAt() and hideAnimate() silence it by stopping
// his actions.
void GameObjPVP::soundAfter(float seconds, const std::string& file) {
    runAction(Sequence::create({DelayTime::create(seconds), CallFunc::create(this, [file](Node*) { Sound::playSound(file); })}));
}

float GameObjPVP::swing(AnimateType type, float budget) {
    const float speed = speedFor(type, budget), hit = blowLands / speed;
    play(type, speed);
    soundAfter(hit, hero_.attackSound);
    return hit;
}

std::pair<float, float> GameObjPVP::AttackCombo(float budget) {
    // Two swings have to fit into the budget, hence twice the speed. With 1.2 s of length and a
    // budget of 0.6 s the speed is 4: the hits land at 0.125 s and 0.425 s.
    const float speed = 2 * speedFor(AnimateType::Attack, budget), hit = blowLands / speed;
    play(AnimateType::Attack, speed, 2);
    soundAfter(hit, hero_.attackSound);
    soundAfter(hit + 0.1f, hero_.attackSound);
    return {hit, hit + lengthOf(AnimateType::Attack) / speed};
}

float GameObjPVP::AttackSkill(float budget) {
    constexpr size_t skillVoice = 2;
    constexpr int bestCommonRarity = 3;
    const float speed = speedFor(Skill, budget), hit = blowLands / speed;
    play(Skill, speed);
    if (skill_) soundAfter(hit, skill_->sound);
    if (hero_.voiceLines.size() > skillVoice) soundAfter(hit, hero_.voiceLines[skillVoice]);

    // Set before the aura is made, as the aura is what clears it. Meanwhile the scene neither
    // strikes nor lets anyone fall.
    holdsFight_ = true;
    // A hero has one aura at most. The old one goes at once, without its closing animation.
    if (aura_) aura_->removeFromParent();
    aura_ =
        skill_ ? SkillAura::create(*skill_, hero_.rarity > bestCommonRarity, side_, {this, &GameObjPVP::releaseFight}) : nullptr;
    if (aura_) addChild(aura_.get());
    // Without an aura nobody would release the fight, and the scene would wait forever. A hero
    // made of frames gets the timer as well, and whichever comes first releases him.
    if (!aura_ || !hero_.skeletalInPvp) later(std::max(lengthOf(Skill) / speed, hit), &GameObjPVP::releaseFight);
    return hit;
}

// ================================================================ Coming and going

void GameObjPVP::walkTo(float x, float seconds) {
    setVisible(true);
    // An earlier walk would go on pulling him to its own goal.
    stopActionByTag(walkTag);
    play(Walk);
    auto* way = Sequence::create({MoveTo::create(seconds, {x, getPositionY()}), CallFunc::create(this, &GameObjPVP::rest)});
    runAction(way->setTag(walkTag));
}

void GameObjPVP::standAt(float x) {
    setVisible(true);
    // Ends a walk, which would otherwise carry him away from x again.
    stopAllActions();
    setPositionX(x);
    rest();
}

void GameObjPVP::flinch() {
    // Only an idle hero flinches, so an attack or a walk isn't cut short. Without a Damage
    // animation no end would be reported, and he would never count as idle again.
    if (playing_ == Idle && lengthOf(Damage) > 0) play(Damage);
}

void GameObjPVP::Die(float delay) { later(delay, &GameObjPVP::onDie); }

void GameObjPVP::onDie() {
    play(Dead);
    if (aura_) aura_->close();
    // With no death animation there is no end to wait for, so the fading starts directly.
    if (lengthOf(Dead) <= 0) animationOver();
}

void GameObjPVP::hideAnimate(float seconds) {
    // He removes himself after the fade, so the scene's weak pointers to him become empty and have
    // to be checked.
    stopAllActions();
    runAction(Sequence::create({FadeOut::create(seconds), stage::RemoveSelf::create()}));
}

// ================================================================ What lies on him

void GameObjPVP::refreshSkill(bool attacking) {
    if (aura_) aura_->count(attacking);
}

void GameObjPVP::addPetEffect(int animation) {
    SkeletonNode* effect = SpineMaker::createSpine(animation);
    if (!effect) return;
    const Point offset = effect->getPosition();
    // The skeleton's own position is its offset from the middle of the hero, mirrored on the
    // right: 20 becomes -20.
    effect->setPosition(side_ == RightSide ? -offset.x : offset.x, height() / 2 + offset.y);
    addChild(effect, 1, petEffectTag);
}

// Removing by tag takes one child at a time, hence the loop.
void GameObjPVP::removePetEffects() {
    while (getChildByTag(petEffectTag)) removeChildByTag(petEffectTag);
}

// The aura vanishes without closing, so a release it still owed may never come. The scene calls
// this when no further blow follows.
void GameObjPVP::removeEffects() {
    removePetEffects();
    if (aura_) aura_->removeFromParent();
}
