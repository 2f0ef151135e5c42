/*
 * Draws an avatar either from frame animations or from a skeleton behind the same interface.
 * Loading picks the table row and resets the state; play stores the wanted type and hands over to
 * the virtual PlayAnim, which each class fulfils its own way. The frame version builds an
 * animation's name from prefix, type and direction and runs it as a tagged action, while the
 * skeleton version passes the type's name to its skeleton. Both report the end of a play that
 * doesn't loop through playOver.
 */
#include "Classes/GameMain/widgets/GameObjAvatar.h"

#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "stage/Skeleton.h"

using stage::Animation;

// The position in the table is the enum's value, so the two must change together; 19 is a gap
// before Hidden. Several attack types share one name. A negative number becomes huge as size_t and
// gets the empty name.
std::string_view getAnimateName(AnimateType type) {
    static constexpr std::string_view names[] = {
        "",       "idle",  "walk",     "attack", "pveattack", "damage", "dead", "effect", "effectn", "cast", "attack", "attack",
        "attack", "skill", "pveskill", "start",  "attack",    "show",   "keep", "",       "hidden",  "end",  "win",    "crazy"};
    return size_t(type) < std::size(names) ? names[size_t(type)] : "";
}

// ================================================================ Frames

static std::string stemOf(const std::string& path) {
    // "Avatar/soldier.plist" gives "soldier". Without a slash rfind returns npos, and adding 1
    // wraps to 0, which keeps the whole name.
    const size_t slash = path.find('/') != path.npos ? path.rfind('/') : path.rfind('\\');
    const std::string name = path.substr(slash + 1);
    return name.substr(0, name.rfind('.'));
}

bool GameObjAvatar::Load(int avatarId, bool loop) {
    const AvataTableData* row = AvataTableData::getById(avatarId);
    // Checked before anything changes, so a failed load leaves the avatar as it was.
    if (!row) return false;
    row_ = row;
    prefix_ = stemOf(row->file);
    loop_ = loop;
    directions_.fill(Direction::None);
    // Without this reset, an avatar that was idling already would skip the play below and keep its
    // old picture.
    playedType_ = AnimateType::None;
    setAnchorPoint({row->anchorX, row->anchorY});
    setScale(row->scale);
    play(AnimateType::Idle);
    return true;
}

Animation* GameObjAvatar::animationNamed(AnimateType type, Direction direction) const {
    if (!row_) return nullptr;
    const bool skeletalOnly = type >= AnimateType::SpineAttack && type <= AnimateType::Hidden;
    if (skeletalOnly || getAnimateName(type).empty()) {
        logError("avatar", "AnimationSet unknown animate type!");
        return nullptr;
    }
    // Prefix "soldier", Walk and direction 2 give "soldier_walk_2"; Direction::None gives
    // "soldier_walk".
    std::string name = prefix_.empty() ? "" : prefix_ + '_';
    name += getAnimateName(type);
    if (direction != Direction::None) name += format("_%d", direction);
    return AnimationCacheMgr::getAnimationCache(row_->file)->animationByName(name);
}

Animation* GameObjAvatar::getAnimation(AnimateType type, Direction direction) const {
    Animation* own = animationNamed(type, direction);
    return own || direction == Direction::None ? own : animationNamed(type, Direction::None);
}

// Tries the directions in their stored order. None ends the search, after the name without a
// direction has been tried for it.
Animation* GameObjAvatar::bestAnimation() const {
    for (const Direction direction : directions_)
        if (Animation* found = animationNamed(animType, direction); found || direction == Direction::None) return found;
    return nullptr;
}

stage::SpriteFrame* GameObjAvatar::getFirstSpriteFrame(AnimateType type, Direction direction) const {
    const Animation* animation = getAnimation(type, direction);
    return animation && !animation->getFrames().empty() ? animation->getFrames().front().picture.get() : nullptr;
}

Size GameObjAvatar::getFirstFrameSize(AnimateType type, Direction direction) const {
    const stage::SpriteFrame* frame = getFirstSpriteFrame(type, direction);
    return frame ? frame->original : Size{};
}

void GameObjAvatar::play(AnimateType type, const AnimPlay& how) {
    animType = type;
    PlayAnim(how);
}

void GameObjAvatar::replay(AnimateType type, const AnimPlay& how) {
    playedType_ = AnimateType::None;
    play(type, how);
}

void GameObjAvatar::PlayAnim(const AnimPlay& how) {
    // Callers may ask again at any time without restarting a running animation. Only another type
    // or a changed direction gets past this line.
    if (animType == playedType_ && !dirChanged_) return;
    dirChanged_ = false;
    playedType_ = animType;
    if (how.stopAll) stopAllActions();
    else stopActionByTag(animationTag);

    Animation* animation = bestAnimation();
    // By now the earlier animation is stopped, and playOver isn't called for the missing one.
    if (!animation || animation->getFrames().empty()) return;
    // With a delay the previous picture stays until the sequence reaches the animation.
    if (how.delay <= 0) setDisplayFrame(animation->getFrames().front().picture.get());    // no frame without a picture
    const uint32_t turns = loop_ ? stage::Beat::forEver : uint32_t(std::max(how.times, 1));
    // A looping avatar never reaches playOver. Speed wraps the whole sequence, so it scales the
    // delay as well: at speed 2, a delay of 1 second takes half a second.
    auto* whole = Sequence::create({DelayTime::create(how.delay), stage::Repeat::create(stage::Animate::create(animation), turns),
                                    CallFunc::create(this, &GameObjAvatar::playOver)});
    runAction(stage::Speed::create(whole, how.speed)->setTag(animationTag));
}

void GameObjAvatar::setPlaySpeed(float speed) {
    if (auto* running = dynamic_cast<stage::Speed*>(getActionByTag(animationTag))) running->setSpeed(speed);
}

// Length of one pass, without regard to speed, delay or repetitions.
float GameObjAvatar::getAnimDuration() const {
    const Animation* animation = bestAnimation();
    return animation ? animation->getDuration() : 0;
}

int GameObjAvatar::getHeight() const { return row_ ? row_->height : 0; }

void GameObjAvatar::SetFacePos(Point p) {
    facePos_ = p;
    // A point equal to the origin gives no direction, so the old one stays.
    if (p != origin_) {
        const Directions now = directionsOf(p - origin_);
        dirChanged_ = std::exchange(directions_, now) != now;
    }
    // A turn restarts the animation with the default AnimPlay, so at speed 1.
    PlayAnim();
}

// ================================================================ Skeletons

bool GameObjAvataSpine::Load(int spineId, bool loop) {
    if (skeleton_) skeleton_->removeFromParent();
    // The row is kept even if the skeleton can't be made, so the height is still known.
    spineRow_ = SpineTableData::getById(spineId);
    skeleton_ = SpineMaker::createSpine(spineId, loop ? SpineMaker::Idle::Loops : SpineMaker::Idle::Once);
    if (!skeleton_) {
        logError("avatar", "m_Skeleton is null: %d", spineId);
        return false;
    }
    // Opacity and colour set on the avatar have to reach the skeleton, which is its child.
    setCascadeOpacityEnabled(true);
    setCascadeColorEnabled(true);
    addChild(skeleton_.get());
    return true;
}

void GameObjAvataSpine::PlayAnim(const AnimPlay& how) { PlayAnim(std::string(getAnimateName(animType)), how); }

void GameObjAvataSpine::PlayAnim(const std::string& name, const AnimPlay& how) {
    // Only endless or not matters here: times = 3 plays once.
    const bool loops = how.times == AnimPlay::endless;
    if (!skeleton_) {    // whoever waits for the end goes on
        // Reported through the scheduler, so the caller's PlayAnim returns before the callback
        // runs.
        if (!loops) scheduleOnce(&GameObjAvataSpine::reportMissing, 0);
        return;
    }
    skeleton_->clearTracks();
    if (how.stopAll) skeleton_->stopAllActions();
    skeleton_->setAnimation(0, name, loops);
    skeleton_->applyNow();
    // Removes the callback that an earlier single play may have left.
    if (loops) skeleton_->setCompletion({});
    else skeleton_->setCompletion({this, &GameObjAvataSpine::playOver});
    skeleton_->setTimeScale(how.speed);
    animDuration_ = skeleton_->getDuration(name);
    // abs makes repeated calls stable: a scale of 0.8 facing right becomes -0.8, and stays -0.8
    // the next time.
    if (spineRow_->id != lord && spineRow_->id != lady)
        skeleton_->setScaleX(std::abs(skeleton_->getScaleX()) * (facePos_.x > 0 ? -1 : 1));
}

void GameObjAvataSpine::setPlaySpeed(float speed) {
    if (skeleton_) skeleton_->setTimeScale(speed);
}

int GameObjAvataSpine::getHeight() const { return spineRow_ ? toInt(spineRow_->height) : 0; }
float GameObjAvataSpine::getTowerScale() const { return spineRow_ ? spineRow_->towerScale : 1; }
