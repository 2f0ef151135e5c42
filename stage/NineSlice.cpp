/*
 * Draws one picture at any content size by cutting it into nine parts: corners keep their size
 * while there is room, edges stretch one way, the middle both ways. Whatever sets a picture ends
 * in setFrame(SpriteFrame*), which keeps the frame and puts the cuts back to thirds. draw works
 * out the vertices anew each time from frame, inset and content size.
 */
#include "stage/Canvas.h"
#include "stage/Sprite.h"

namespace stage {

NineSlice::NineSlice() { setAnchorPoint({0.5f, 0.5f}); }

NineSlice* NineSlice::create() { return stage::create<NineSlice>(); }

NineSlice* NineSlice::create(const std::string& file) {
    NineSlice* slice = create();
    return slice->setFile(file) ? slice : nullptr;
}

NineSlice* NineSlice::createWithFrame(const std::string& name) {
    NineSlice* slice = create();
    return slice->setFrame(name) ? slice : nullptr;
}

NineSlice* NineSlice::createWithTexture(Texture* texture, const Rect& rect, bool rotated) {
    NineSlice* slice = create();
    return texture && slice->setFrame(make<SpriteFrame>(texture, rect, rotated).get()) ? slice : nullptr;
}

bool NineSlice::setFile(const std::string& file) {
    Texture* texture = textures().add(file);
    return texture && setFrame(make<SpriteFrame>(texture, Rect{{}, texture->getSize()}).get());
}

bool NineSlice::setFrame(const std::string& name) { return setFrame(frames().find(name)); }

bool NineSlice::setFrame(SpriteFrame* frame) {
    if (!frame || !frame->texture) return false;
    frame_ = frame;
    const Size s = frame->rect.size;
    // The middle third: a picture of 90 x 60 gets origin (30, 20) and size 30 x 20. An inset of
    // one's own must be set after the frame.
    inset_ = {{s.width / 3, s.height / 3}, {s.width / 3, s.height / 3}};
    // A size set beforehand stays; only a node without one takes the picture's.
    if (getContentSize() == Size{}) setContentSize(s);
    return true;
}

void NineSlice::setInset(const Rect& middle) { inset_ = middle; }

namespace {

// The four places where the picture is cut, along one side: shares of the picture, and places in the node. Corners shrink
// together when there is no room for them.
struct Cuts {
    float place[4], at[4];
    Cuts(float picture, float start, float end, float node) {
        // Margins of 30 and 30 in a node of 40 give 2/3, so the places are 0, 20, 20, 40 and the
        // middle vanishes.
        const float room = start + end > node ? node / (start + end) : 1;
        const float places[] = {0, start / picture, 1 - end / picture, 1}, ats[] = {0, start * room, node - end * room, node};
        std::copy_n(places, 4, place);
        std::copy_n(ats, 4, at);
    }
};

}    // namespace

void NineSlice::draw(Canvas& canvas) {
    const Tint tint{displayedColor(), displayedOpacity()};
    if (!frame_ || tint.opacity == 0) return;
    const Size picture = frame_->rect.size, node = getContentSize();
    const Cuts x(picture.width, inset_.origin.x, picture.width - inset_.right(), node.width);
    // The reverse of x: origin.y is the margin at the node's upper end.
    const Cuts y(picture.height, picture.height - inset_.top(), inset_.origin.y, node.height);
    const auto corner = [&](int i, int j) {
        return Vertex{{x.at[i], y.at[j]}, texelOf(frame_->rect, frame_->rotated, {x.place[i], y.place[j]}), tint};
    };
    Vertex all[9 * 6];
    Vertex* next = all;
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j)
            for (const auto& [right, up] : {std::pair{0, 1}, {0, 0}, {1, 0}, {0, 1}, {1, 0}, {1, 1}})
                *next++ = corner(i + right, j + up);
    canvas.triangles(frame_->texture.get(), all);
}

}    // namespace stage
