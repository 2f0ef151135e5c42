// SVG texts become pictures.
#pragma once

#include "stage/Geometry.h"

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

struct Pixel {
    uint8_t red, green, blue, alpha;
};

struct Bitmap {
    int width = 0, height = 0;
    std::vector<Pixel> pixels;    // rows from the top

    Bitmap() = default;
    Bitmap(int w, int h) : width(w), height(h), pixels(size_t(w) * size_t(h)) {}    // transparent
    Pixel* row(int y) { return pixels.data() + size_t(y) * size_t(width); }
    const Pixel* row(int y) const { return pixels.data() + size_t(y) * size_t(width); }
};

// A picture with a point by which it is held: the joint of an arm, the feet of a figure.
struct Frame {
    std::string name;
    Bitmap picture;
    stage::Point offset;    // of the picture's middle from that point, y up
    stage::Size whole;      // an area around that point which holds the picture
};

// The library draws no texts; these are ours, and stand in no group:
//     <text x="40" y="20" size="24" fill="#ffffff" stroke="#000000">VIP 1</text>
// has its middle at x and y, in pixels of the picture. It may have to="#ffc040", the colour at its foot, an `edge` other
// than 2 and a `width` that it is made to fit.
Bitmap drawPicture(const std::string& svg);

// A whole <svg> is held by its middle. Bare shapes are held by their 0 0, and drawn as far as the box goes (y down), with
// so many pixels for each of their units.
Frame drawFrame(const std::string& svg);
Frame drawFrame(const std::string& shapes, const stage::Rect& box, float density);

// Without its empty borders; the point is so far from its upper left corner.
Frame cutOut(const Bitmap&, stage::Point heldAt);

void savePicture(const Bitmap&, const std::filesystem::path&);
