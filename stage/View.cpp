#include "stage/View.h"

namespace stage {

namespace {

struct Nowhere : View, Canvas {
    Canvas& begin() override { return *this; }
    void end() override {}
    void quad(Texture*, const Rect&, const Rect&, const Tint&, Blend) override {}
    void triangles(Texture*, std::span<const Vertex>, Blend) override {}
    void line(Point, Point, const Tint&, float) override {}
    void pushClip(const Rect&) override {}
    void popClip() override {}
    float pixelsPerPoint() const override { return 0; }
};
View* current = nullptr;

}    // namespace

View& view() {
    // Made at the first call and never deleted, so it can still be used while other statics are
    // being destroyed.
    static auto& nowhere = *new Nowhere;
    return current ? *current : nowhere;
}

void setView(View* v) { current = v; }

void Canvas::outline(const Rect& r, const Tint& tint) {
    const Point corners[] = {r.origin, {r.right(), r.origin.y}, {r.right(), r.top()}, {r.origin.x, r.top()}};
    for (int i = 0; i < 4; ++i) line(corners[i], corners[(i + 1) % 4], tint);
}

}    // namespace stage
