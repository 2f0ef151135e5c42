/*
 * Gives scene objects their inner node, a sprite or a skeleton, as the block describes it. Sprite
 * keeps a weak pointer to its picture, which a Button may move into a menu, and hands opacity,
 * flips and frames on to it. Spine has its figure made from a number and only scales it.
 */
#include "Classes/NS_Library/Pictures.h"

#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "Classes/NS_Library/Text.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"

namespace NS {

static const KindOf<Sprite> sprite{"Sprite"};
static const KindOf<Spine> spine{"Spine"};

// ---- Pictures

stage::Sprite* Sprite::createPicture(const ObjectCD& cd) const {
    std::string path;
    int effect = 0;
    // A path wins over an effect, and one that can't be loaded fails the object instead of falling
    // back. With neither, the empty sprite can still get its picture through showFrame.
    if (cd.getValue("path", path)) {
        stage::Sprite* picture = stage::Sprite::create(transPath(path));
        if (picture) return picture;
        DebugSpewer::error(format("Error To Create Sprite : [%s]", path), "object.generic");
        cd.error("Error load image failed!");
        return nullptr;
    }
    return cd.getValue("effect", effect) ? FightEffect::endless(effect) : stage::Sprite::create();
}

bool Sprite::loadFromCD(const ObjectCD& cd) {
    Group::loadFromCD(cd);
    stage::Sprite* made = createPicture(cd);
    if (!made) return false;
    made->setAnchorPoint(getAnchorPoint());
    addChild(made);
    picture_ = made;
    return true;
}

void Sprite::setOpacity(int opacity) {
    Group::setOpacity(opacity);
    if (picture_) picture_->setOpacity(opacity);    // also where a button has taken it
}
void Sprite::setFlipX(bool on) {
    Group::setFlipX(on);
    if (picture_) picture_->setFlipX(on);
}
void Sprite::setFlipY(bool on) {
    Group::setFlipY(on);
    if (picture_) picture_->setFlipY(on);
}

void Sprite::showFrame(stage::SpriteFrame& frame) {
    if (picture_) picture_->setDisplayFrame(&frame);
}

stage::Rect Sprite::pictureRect() const {
    // The picture's own rectangle, carried through its place and scale into the space of its
    // parent.
    return picture_ ? picture_->nodeToParentTransform().apply(picture_->pictureRect()) : stage::Rect{};
}

// ---- Skeletons

bool Spine::loadFromCD(const ObjectCD& cd) {
    Group::loadFromCD(cd);
    Needed needed(cd);
    const int id = needed.whole("spine");
    if (!needed) return false;
    stage::SkeletonNode* figure = SpineMaker::createSpine(id);
    if (!figure) return cd.error(format("Cannot Find The SpineId:[%d]", id)), false;
    // Optional: without it the figure keeps the scale it was made with.
    if (float scale; cd.getValue("scale_spine_x", scale)) figure->setScaleX(scale);
    if (float scale; cd.getValue("scale_spine_y", scale)) figure->setScaleY(scale);
    addChild(figure);
    skeleton_ = figure;
    return true;
}

}    // namespace NS
