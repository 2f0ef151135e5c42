/*
 * Copies, blends and masks rectangles of pixels between pictures in memory. The blits go through
 * eachPixel, which clips the rectangle to both pictures and hands pairs of pixels to a small
 * function. A decal works on a scratch picture of its own size: it takes the target's pixels
 * there, stamps itself on, and updates both the target's picture and its texture.
 */
#include "Classes/NS_Library/Image.h"

namespace NS {

namespace {

// Along one side: a start before the picture's edge moves into the source; both pictures end the stretch.
void clip(int& to, int& from, int& length, int toSize, int fromSize) {
    // With to = -3, from = 0 and length = 10, the stretch becomes to = 0, from = 3, length = 7.
    if (to < 0) {
        length += to;
        from = -to;
        to = 0;
    }
    from = std::max(from, 0);
    // May go below zero when the pictures don't meet; the loops in eachPixel then do nothing.
    length = std::min({length, toSize - to, fromSize - from});
}

template<class F> void eachPixel(stage::Image& to, const stage::Image& from, Image::Part p, F f) {
    clip(p.x, p.sourceX, p.width, to.width, from.width);
    clip(p.y, p.sourceY, p.height, to.height, from.height);
    for (int y = 0; y < p.height; ++y)
        for (int x = 0; x < p.width; ++x) f(to.at(p.x + x, p.y + y), from.at(p.sourceX + x, p.sourceY + y));
}

void copyColor(uint8_t* to, const uint8_t* from) { std::copy_n(from, 3, to); }

void blend(uint8_t* to, const uint8_t* from) {
    // Opacity 51 is a fifth: 200 over 100 gives 0.2 * 100 + 100 = 120. The difference may be
    // negative, which int arithmetic allows. The fourth byte stays as it was.
    for (int i = 0; i < 3; ++i) to[i] = uint8_t(float(from[3]) / 255 * float(from[i] - to[i]) + float(to[i]));
}

}    // namespace

bool Image::initWithFile(const std::string& path) {
    const auto file = load(path);
    if (file) stage::Image::operator=(*file);
    return bool(file);
}

void Image::clear(const Part& part, const Pixel& p) {
    const uint8_t color[] = {p.r, p.g, p.b, p.a};
    eachPixel(*this, *this, part, [&](uint8_t* to, const uint8_t*) { std::copy_n(color, 4, to); });
}

void Image::blitSubImage(const Image& source, const Part& part, bool blended, int threshold) {
    eachPixel(*this, source, part, [=](uint8_t* to, const uint8_t* from) {
        if (!blended) std::copy_n(from, 4, to);
        else if (from[3] >= threshold) blend(to, from);
    });
}

void Image::blitImage(const Image& source, int x, int y, bool blended, int threshold) {
    blitSubImage(source, whole(source, x, y), blended, threshold);
}

void Image::blitSubImageMask(const Image& source, const Part& part, int threshold) {
    eachPixel(*this, source, part, [=](uint8_t* to, const uint8_t* from) {
        if (from[3] > threshold) copyColor(to, from);
    });
}

void Image::blitImageMask(const Image& source, int x, int y, int threshold) {
    blitSubImageMask(source, whole(source, x, y), threshold);
}

void Image::blitImageMaskEx(const Image& top, const Image& bottom, int x, int y, int threshold) {
    eachPixel(*this, bottom, whole(top, -x, -y), copyColor);
    blitImageMask(top, 0, 0, threshold);
}

// ---- Decals

bool DecalTarget::initWithFile(const std::string& path) {
    // Has to succeed before a decal is drawn, since drawing uses the texture without a check.
    if (!image.initWithFile(path)) return false;
    texture = stage::Texture::create(image);
    return true;
}

bool Decal::initWithFile(const std::string& path) {
    if (!image_.initWithFile(path)) return false;
    work_ = Image(image_.width, image_.height);
    work_.clear({.a = 255});
    return true;
}

// What lies under the decal.
void Decal::take(const DecalTarget& target, int x, int y) { work_.blitImage(target.image, -x, -y, false); }

void Decal::drawDecal(DecalTarget& target, int x, int y, bool blended) {
    // At x = 30 the target lands at -30 in the scratch picture, so its column 30 becomes column 0.
    take(target, x, y);
    work_.blitImage(image_, 0, 0, blended, 150);
    target.image.blitImage(work_, x, y, false);
    target.texture->upload(work_, x, y);
}

void Decal::drawDecal_BlitMask(DecalTarget& target, int x, int y) {
    take(target, x, y);
    work_.blitImageMask(image_, 0, 0, maskThreshold);
    // Stamping the decal straight onto the target yields the same colours as in the scratch
    // picture, which goes to the texture.
    target.image.blitImageMask(image_, x, y, maskThreshold);
    target.texture->upload(work_, x, y);
}

}    // namespace NS
