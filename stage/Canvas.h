// What a node draws on, in its own coordinates.
#pragma once

#include "stage/Geometry.h"

#include <span>

namespace stage {

class Texture;

struct Tint {
    Color color;
    int opacity = 255;
};

struct Vertex {
    Point at;       // in the node
    Point texel;    // in the texture's pixels, y down; unused without texture
    Tint tint;
};

class Canvas {
public:
    virtual ~Canvas() = default;
    Transform transform;    // from the node being drawn to the world
    virtual void quad(Texture*, const Rect& texels, const Rect& at, const Tint&, Blend = Blend::Normal) = 0;    // null: filled
    virtual void triangles(Texture*, std::span<const Vertex>, Blend = Blend::Normal) = 0;    // three vertices each
    virtual void line(Point from, Point to, const Tint&, float width = 1) = 0;
    void outline(const Rect&, const Tint&);
    virtual void pushClip(const Rect& world) = 0;    // meets those around it
    virtual void popClip() = 0;
    virtual float pixelsPerPoint() const = 0;    // 0: nobody will see it
    virtual void snap() {}                       // moves an upright node to whole pixels, so that its text is sharp
};

}    // namespace stage
