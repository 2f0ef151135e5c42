// Pictures that are put together in memory: a decal is stamped onto a target, whose texture then shows it.
#pragma once

#include "stage/Texture.h"

namespace NS {

// Pixels are addressed from the upper left corner.
class Image : public stage::Image {
public:
    using stage::Image::Image;
    bool initWithFile(const std::string& path);

    struct Pixel {
        uint8_t r = 0, g = 0, b = 0, a = 0;
    };
    // A rectangle of the source, and where it goes. What lies outside of either picture is cut off.
    struct Part {
        int x = 0, y = 0, sourceX = 0, sourceY = 0, width = 0, height = 0;
    };
    static constexpr int all = -1;    // threshold: no pixel is too faint

    void clear(const Pixel& p) { clear({.width = width, .height = height}, p); }
    void clear(const Part&, const Pixel&);

    // Blended keeps the own opacity, and leaves out source pixels that are fainter than the threshold; else a plain copy.
    void blitSubImage(const Image& source, const Part&, bool blended, int threshold = all);
    void blitImage(const Image& source, int x, int y, bool blended, int threshold = all);
    // Takes the colours of those source pixels that are more opaque than the threshold.
    void blitSubImageMask(const Image& source, const Part&, int threshold);
    void blitImageMask(const Image& source, int x, int y, int threshold);
    // Where `top` is more opaque than the threshold its colour, elsewhere that of `bottom` under it, which lies shifted by (x,
    // y).
    void blitImageMaskEx(const Image& top, const Image& bottom, int x, int y, int threshold);

private:
    static Part whole(const Image& source, int x, int y) {
        return {.x = x, .y = y, .width = source.width, .height = source.height};
    }
};

struct DecalTarget {
    bool initWithFile(const std::string& path);
    Image image;
    Ref<stage::Texture> texture;
};

class Decal {
public:
    bool initWithFile(const std::string& path);
    void drawDecal(DecalTarget&, int x, int y, bool blended);
    void drawDecal_BlitMask(DecalTarget&, int x, int y);

    int maskThreshold = 250;

private:
    void take(const DecalTarget&, int x, int y);
    Image image_, work_;
};

}    // namespace NS
