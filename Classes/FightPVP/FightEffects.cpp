/*
 * Builds each number, word and light of a duel as a node with a fixed chain of actions on it, so
 * the caller starts it once and needn't look after it. Numbers and words are added fully
 * transparent, which lets the scene create them while a swing still runs and have them appear
 * later. Numbers share addNumber, words share addWord, and skeleton animations go through
 * showOnce, which keeps one child for a tag. The skill mask is the exception: it belongs to the
 * caller, and is hidden at the end instead of removed.
 */
#include "Classes/FightPVP/FightEffects.h"

#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

using stage::RemoveSelf, stage::SkeletonNode;

static float secondsOfFrames(int frames) { return float(frames) / 30; }
static float outward(DuelSide side) { return side == RightSide ? 1 : -1; }

// ================================================================ Numbers

static BitmapLabel& addNumber(Node& anchor, int amount, NumberLook look, Point at) {
    // The look is the index, so the fonts must stand in the order of NumberLook: Hurt, Critical,
    // Heal. The sign is put before the amount here, so callers hand over the bare amount.
    static constexpr const char* fonts[] = {"UI/pvpNum_hurt.fnt", "UI/pvpNum_duang.fnt", "UI/pvpNum_add.fnt"};
    auto* label = BitmapLabel::create(format(look == NumberLook::Heal ? "+%d" : "-%d", amount), fonts[size_t(look)]);
    label->setPosition(at);
    label->setSkewX(6);
    label->setScale(0.8f);
    label->setOpacity(0);
    anchor.addChild(label, look == NumberLook::Critical ? 100 : 0);
    return *label;
}

// Up and down again, each at a moment of its own. Answers when the last one is back.
static float jumpLetters(BitmapLabel& label, float delay, float secondsUp) {
    // A label without letters answers the delay itself.
    float back = delay;
    for (const Ref<Node>& letter : label.getChildren()) {
        // Each letter draws its own wait, so that they don't move as one block. The floor keeps a
        // wait from going below zero when the delay is 0.
        const float wait = std::max(delay + float(FunctionInterface::getRand(10) - 1) / 100, 0.f);
        auto* up = MoveBy::create(secondsUp, {0, float(FunctionInterface::getRand(31) + 100)});
        letter->runAction(Sequence::create({DelayTime::create(wait), up, up->reverse()}));
        back = wait + 2 * secondsUp;
    }
    return back;
}

static void fadeAway(Node& node, float delay) {
    node.runAction(Sequence::create({DelayTime::create(delay), FadeOut::create(1), RemoveSelf::create()}));
}

BitmapLabel& JumpFightNum(Node& anchor, DuelSide towards, int amount, NumberLook look, float delay) {
    BitmapLabel& label = addNumber(anchor, amount, look, {140 * outward(towards), 100});
    label.runAction(Sequence::create({DelayTime::create(delay), FadeIn::create(0)}));
    // With a delay of 0.5 the letters are back at about 0.58 s, and after the fade of one second
    // the label is gone at about 1.58 s.
    fadeAway(label, jumpLetters(label, delay, 0.04f));
    return label;
}

void showHeal(Node& anchor, int amount) {
    auto* rise = Spawn::create({FadeIn::create(1), MoveBy::create(1, {0, 70})});
    addNumber(anchor, amount, NumberLook::Heal, {-30, 100})
        .runAction(Sequence::create({rise, DelayTime::create(0.5f), RemoveSelf::create()}));
}

// One label serves all hits: each changes its text and makes the letters jump again. The frames
// count from this call, 30 to the second, so {15, 30} hits at 0.5 s and 1 s. Sums and frames are
// read with the same index, so there must be a frame for each sum.
void showSplitDamage(Node& anchor, DuelSide towards, int total, const std::vector<int>& hitFrames) {
    const std::vector<int> sums = splitDamage(total, hitFrames.size());
    if (sums.empty()) return;
    BitmapLabel& label = addNumber(anchor, sums.front(), NumberLook::Hurt, {140 * outward(towards), 100});
    label.setScale(0.85f);
    for (size_t i = 0; i < sums.size(); ++i) {
        // The sum and the flag are captured by value, because the hits run long after this loop
        // has ended.
        const auto hit = [sum = sums[i], last = i + 1 == sums.size()](BitmapLabel* number) {
            number->setOpacity(255);
            number->setString("-%d", sum);
            // This comes after setString, so that the letters of the new text are the ones to
            // jump.
            const float back = jumpLetters(*number, 0, 0.02f);
            if (last) fadeAway(*number, back);
        };
        label.runAction(Sequence::create({DelayTime::create(secondsOfFrames(hitFrames[i])), CallFunc::create(&label, hit)}));
    }
}

// ================================================================ Words

static Sprite* addWord(Node& anchor, const char* frame, Point at) {
    Sprite* word = Sprite::createWithFrame(frame);
    if (!word) return nullptr;
    word->setPosition(at);
    word->setOpacity(0);
    anchor.addChild(word);
    return word;
}

static void ActFightNum(Node& anchor, const char* frame, float delay) {
    Sprite* word = addWord(anchor, frame, {0, 100});
    if (!word) return;
    auto* rise = Spawn::create({MoveBy::create(1, {0, 70}), FadeOut::create(1)});
    // The word appears at one stroke after the delay, stands for 0.2 s, then rises and fades for a
    // second: it is gone 1.2 s after the delay.
    word->runAction(
        Sequence::create({DelayTime::create(delay), FadeIn::create(0), DelayTime::create(0.2f), rise, RemoveSelf::create()}));
}

void showMiss(Node& anchor, float delay) { ActFightNum(anchor, "PveWords_miss", delay); }
void showCombo(Node& anchor) { ActFightNum(anchor, "PveWords_combo", 0); }

static CallFunc* shake(Node& field, int strength) {
    return CallFunc::create(&field, [strength](Node* shaken) { GameShake::doShake(shaken, strength, false); });
}

void showCritical(Node& anchor, DuelSide attacker, Node& field) {
    Sprite* word = addWord(anchor, "PveWords_duang", {40 * outward(attacker), 170});
    if (!word) return;
    word->setScale(1.2f);
    // The field shakes at 0.4 s, at the moment when the word has shrunk from 1.2 to its plain
    // size.
    word->runAction(Sequence::create(
        {FadeIn::create(0.2f), ScaleTo::create(0.2f, 1), shake(field, 1), DelayTime::create(1), RemoveSelf::create()}));
}

// ================================================================ Skills and banners

void darkenForSkill(Node& field, ColorLayer& mask, const PvpSkillTableData& skill) {
    for (const PvpSkillDelayTime& moment : skill.shakes)
        field.runAction(Sequence::create({DelayTime::create(secondsOfFrames(moment.delay)), shake(field, moment.strength)}));
    // The chain of an earlier skill may still be running, and its Hide would switch off the mask
    // in the middle of this one.
    mask.stopAllActions();
    mask.setVisible(true);
    mask.setOpacity(0);
    const float darkens = secondsOfFrames(10);
    // The mask time includes the darkening. With 40 frames it darkens for a third of a second,
    // stays for one second and clears in another half. An opacity of 204 out of 255 is 80 percent.
    mask.runAction(Sequence::create({FadeTo::create(darkens, 204), DelayTime::create(secondsOfFrames(skill.maskTime) - darkens),
                                     FadeTo::create(0.5f, 0), stage::Hide::create()}));
}

void showSkillBackground(Node& front, Node& behind, const PvpSkillTableData& skill, DuelSide caster) {
    constexpr int backgroundTag = 1006, effectTag = 1007, skillEffects = 4;
    const Size window = stage::director().getWinSize();
    const Point middle{window.width / 2, window.height / 2};
    if (skill.background > 0) {
        if (SkeletonNode* sky = showOnce(behind, skill.background, "effectbackground", {.at = middle, .tag = backgroundTag})) {
            sky->setScale(SpineTableData::getById(skill.background)->scale);
            // setScale sets both axes, so the mirroring for a caster on the left has to follow it.
            sky->setScaleX(sky->getScaleX() * outward(caster));
        }
    }
    if (!skill.backgroundText.empty())
        showOnce(front, skillEffects, skill.backgroundText, {.at = middle + Point{0, 150}, .z = 6, .tag = effectTag});
}

SkeletonNode* showOnce(Node& parent, int id, const std::string& animation, const Showing& how) {
    // The place is cleared even if the new skeleton can't be made. The `ended` of the one removed
    // isn't called here.
    if (Node* before = parent.getChildByTag(how.tag)) before->removeFromParent();
    SkeletonNode* skeleton = SpineMaker::createSpine(id, SpineMaker::Idle::None);
    if (!skeleton) {
        how.ended();
        return nullptr;
    }
    skeleton->setPosition(how.at);
    skeleton->setAnimation(0, animation, false);
    skeleton->applyNow();
    // `ended` is copied into the callback, as `how` is mostly a temporary that is gone before the
    // animation is over.
    skeleton->setCompletion({skeleton, [ended = how.ended](SkeletonNode* over) {
                                 over->removeFromParent();
                                 ended();
                             }});
    parent.addChild(skeleton, how.z, how.tag);
    return skeleton;
}
