/*
 * Shows a rectangle of a texture as a node, with trimming, flips and quarter-turned frames taken
 * into account. The create functions and the init functions lead to setTextureRect(), directly or
 * through setDisplayFrame(), which sets rectangle, trim and content size together. draw() derives
 * the place from pictureRect() and the texels from texelAt(), so a change to flips or trim belongs
 * there.
 */
#include "stage/Sprite.h"

#include "stage/Canvas.h"

namespace stage {

namespace {

// The Ref keeps the sprite while init runs and lets it go on failure. On success it is lent before
// the return, because the Ref ends there.
template<class F> Sprite* madeWith(F init) {
    const Ref<Sprite> sprite = make<Sprite>();
    if (!init(*sprite)) return nullptr;
    lendToFrame(sprite.get());
    return sprite.get();
}

}    // namespace

Sprite::Sprite() { setAnchorPoint({0.5f, 0.5f}); }

Sprite* Sprite::create() { return stage::create<Sprite>(); }

Sprite* Sprite::create(const std::string& file) {
    return madeWith([&](Sprite& s) { return s.initWithFile(file); });
}
Sprite* Sprite::createWithFrame(const std::string& name) {
    return madeWith([&](Sprite& s) { return s.initWithFrame(name); });
}
Sprite* Sprite::createWithFrame(SpriteFrame* frame) {
    return madeWith([&](Sprite& s) { return s.initWithFrame(frame); });
}
Sprite* Sprite::createWithTexture(Texture* texture) {
    return texture ? createWithTexture(texture, {{}, texture->getSize()}) : nullptr;
}
Sprite* Sprite::createWithTexture(Texture* texture, const Rect& rect, bool rotated) {
    return madeWith([&](Sprite& s) { return s.initWithTexture(texture, rect, rotated); });
}

bool Sprite::initWithFile(const std::string& file) {
    Texture* texture = textures().add(file);
    return texture && initWithTexture(texture, {{}, texture->getSize()});
}

bool Sprite::initWithFrame(const std::string& name) { return initWithFrame(frames().find(name)); }

bool Sprite::initWithFrame(SpriteFrame* frame) {
    // Checked before anything changes, so a sprite that gets no usable frame keeps its picture and
    // anchor.
    if (!frame || !frame->texture) return false;
    setDisplayFrame(frame);
    setAnchorPoint({0.5f, 0.5f});
    return true;
}

bool Sprite::initWithTexture(Texture* texture, const Rect& rect, bool rotated) {
    if (!texture) return false;
    texture_ = texture;
    setTextureRect(rect, rotated);
    setAnchorPoint({0.5f, 0.5f});
    return true;
}

void Sprite::setTexture(Texture* texture) {
    texture_ = texture;
    // Only a sprite without a size takes that of the texture; otherwise the old rectangle is used
    // on the new one.
    if (texture && rect_.size == Size{}) setTextureRect({{}, texture->getSize()});
}

// The size is that of the upright picture, also when it lies turned in the texture.
void Sprite::setTextureRect(const Rect& rect, bool rotated) {
    rect_ = rect;
    rotated_ = rotated;
    trimOffset_ = {};
    whole_ = rect.size;
    setContentSize(rect.size);
}

void Sprite::setDisplayFrame(SpriteFrame* frame) {
    if (!frame || !frame->texture) return;
    texture_ = frame->texture;
    setTextureRect(frame->rect, frame->rotated);
    // After setTextureRect(), which clears the trim and takes the cut size for the whole.
    trimOffset_ = frame->offset;
    whole_ = frame->original;
    setContentSize(frame->original);
}

SpriteFrame* Sprite::displayFrame() const {
    return texture_ ? lend<SpriteFrame>(texture_.get(), rect_, rotated_, trimOffset_, whole_) : nullptr;
}

// A content size that is set afterwards doesn't move the picture.
Rect Sprite::pictureRect() const {
    // A flip mirrors the trim as well. With 100 whole, 60 cut and an offset of 10, the picture
    // spans 30 to 90, and 10 to 70 when flipped.
    const Point middle{whole_.width / 2 + (flipX_ ? -trimOffset_.x : trimOffset_.x),
                       whole_.height / 2 + (flipY_ ? -trimOffset_.y : trimOffset_.y)};
    return {{middle.x - rect_.size.width / 2, middle.y - rect_.size.height / 2}, rect_.size};
}

Point Sprite::texelAt(Point place) const {
    return texelOf(rect_, rotated_, {flipX_ ? 1 - place.x : place.x, flipY_ ? 1 - place.y : place.y});
}

void Sprite::draw(Canvas& canvas) {
    const Rect at = pictureRect();
    const Tint tint = grey_ ? Tint{} : Tint{displayedColor(), displayedOpacity()};
    if (tint.opacity == 0 || at.size == Size{}) return;
    Texture* texture = grey_ && texture_ ? texture_->grey() : texture_.get();
    const Point low = texelAt({0, 0}), high = texelAt({1, 1});
    // Texels count downwards, so the upper edge comes from high. A flip makes a side negative: a
    // rectangle at (10, 20) of 30 x 40, flipped in x, is read from (40, 20) with a width of -30.
    if (!rotated_) return canvas.quad(texture, {{low.x, high.y}, {high.x - low.x, low.y - high.y}}, at, tint, blend_);
    // One source rectangle can't express a quarter turn, so here each corner brings its own texel.
    const Vertex a{at.origin, low, tint}, b{{at.right(), at.origin.y}, texelAt({1, 0}), tint};
    const Vertex c{{at.right(), at.top()}, high, tint}, d{{at.origin.x, at.top()}, texelAt({0, 1}), tint};
    const Vertex corners[] = {a, b, c, a, c, d};
    canvas.triangles(texture, corners, blend_);
}

}    // namespace stage
