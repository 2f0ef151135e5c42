/*
 * Renders animated skeletons into still pictures without a graphics card. shoot() poses a rig at
 * one time, makes a Layer of each visible part, adds the layers in order to an Exposure, and trims
 * what that develops. film() repeats this over an animation, and saveFilm() numbers the frames of
 * several scenes and writes them as a sheet with a list of animations. arrowGrid() uses the same
 * Exposure for one missile turned many ways. Light is summed as premultiplied floats and becomes
 * bytes at the end.
 */
#include "tools/pack/Film.h"

#include "base/Format.h"
#include "tools/pack/Sheet.h"

#include <algorithm>
#include <cmath>

using stage::Point, stage::Rect, stage::Transform;

namespace {

// Red, green, blue and alpha from 0 to 1, the colours multiplied with alpha.
using Light = float __attribute__((vector_size(16)));

// Outside the picture there is no light, so edges blend into nothing. Multiplying 255 by alpha /
// (255 * 255) puts alpha itself into the last lane, from 0 to 1.
Light lightAt(const Bitmap& picture, int x, int y) {
    if (x < 0 || y < 0 || x >= picture.width || y >= picture.height) return Light{};
    const Pixel p = picture.row(y)[x];
    return Light{float(p.red), float(p.green), float(p.blue), 255} * (float(p.alpha) / (255 * 255));
}

Light lightBetween(const Bitmap& picture, Point at) {
    // Adding before the cut and subtracting after it rounds down just below zero too, where int()
    // alone would round up. For 0.2 this gives pixel -1 with `right` 0.7: 0.3 of the outside and
    // 0.7 of pixel 0.
    const int x = int(at.x + 1.5f) - 2, y = int(at.y + 1.5f) - 2;    // pixels have their middles at halves
    const float right = at.x - 0.5f - float(x), down = at.y - 0.5f - float(y);
    const auto across = [&](int row) { return lightAt(picture, x, row) * (1 - right) + lightAt(picture, x + 1, row) * right; };
    return across(y) * (1 - down) + across(y + 1) * down;
}

struct Layer {
    // Borrowed, so the frame must outlive the layer.
    const Bitmap& picture;
    Transform place;    // from its pixels to those of the shot; in both, y points down
    Light tint{1, 1, 1, 1};
    bool additive = false;

    Rect area() const { return {{}, {float(picture.width), float(picture.height)}}; }
};

// Chains three steps: from pixels to the part's units with y up, into the skeleton, and over to y
// down. A shot therefore has one pixel for each unit of the skeleton, whatever the density of the
// part's picture.
Layer layerOf(const Frame& frame, float density, const Transform& inSkeleton) {
    const Point corner = frame.offset + Point{-float(frame.picture.width) / 2, float(frame.picture.height) / 2};
    const Transform inPart{1 / density, 0, 0, -1 / density, corner.x / density, corner.y / density};
    return {frame.picture, inPart.inside(inSkeleton).inside({.d = -1})};
}

class Exposure {
public:
    Exposure(int width, int height) : width_(width), height_(height), light_(size_t(width) * size_t(height)) {}

    void add(const Layer& layer, Point origin) {
        // The inverse lets each pixel of the shot look up its source, which leaves no holes when a
        // part is enlarged or turned.
        const Transform place = layer.place.inside({.tx = origin.x, .ty = origin.y}), back = place.inverse();
        // A part squeezed flat has no usable inverse and covers nothing, so `back` must not be
        // used before this test.
        if (std::abs(place.a * place.d - place.b * place.c) < 1e-5f) return;
        const Rect area = layer.area(), box = place.apply(area);
        const int left = std::max(0, int(box.origin.x)), right = std::min(width_, int(box.right()) + 1);
        for (int y = std::max(0, int(box.origin.y)); y < std::min(height_, int(box.top()) + 1); ++y)
            for (int x = left; x < right; ++x) {
                const Point from = back.apply(Point{float(x) + 0.5f, float(y) + 0.5f});
                // The box around a turned picture has corners that the picture doesn't reach.
                if (from.x < 0 || from.y < 0 || from.x > area.size.width || from.y > area.size.height) continue;
                const Light over = lightBetween(layer.picture, from) * layer.tint;
                Light& ground = light_[size_t(y) * size_t(width_) + size_t(x)];
                // Additive light keeps all of the ground, so the sums may pass 1 until develop()
                // caps them. Otherwise alpha 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
                ground = over + ground * (layer.additive ? 1 : 1 - over[3]);
            }
    }

    Bitmap develop() const {
        Bitmap picture(width_, height_);
        for (size_t i = 0; i < light_.size(); ++i) {
            const Light light = light_[i];
            // Leaves nearly empty pixels transparent, and keeps the division by alpha below away
            // from zero.
            if (light[3] < 0.01f) continue;
            const float alpha = std::min(light[3], 1.f);
            const auto part = [&](int n) { return uint8_t(std::min(light[n] / alpha, 1.f) * 255 + 0.5f); };
            picture.pixels[i] = {part(0), part(1), part(2), uint8_t(alpha * 255 + 0.5f)};
        }
        return picture;
    }

private:
    const int width_, height_;
    std::vector<Light> light_;
};

}    // namespace

Frame shoot(const Actor& actor, const stage::Timeline& animation, float time) {
    stage::Pose pose = actor.rig.setup;
    apply(animation, time, pose);
    const std::vector<stage::PlacedPart> placed = place(actor.rig, pose);

    std::vector<Layer> layers;
    // Starting at 0 0 keeps the held point inside the shot, even when all parts lie to one side of
    // it.
    Point low, high;
    for (size_t i = 0; i < placed.size(); ++i) {
        const stage::PlacedPart& part = placed[i];
        if (part.picture < 0 || part.opacity <= 0) continue;
        const Frame& frame = actor.pictures[size_t(part.picture)];
        // The index must fit both lists: place() has to return the parts in the rig's order, and
        // skipped ones still count.
        const Point pivot = actor.rig.parts[i].pivot;
        // A pivot is a share of `whole`, whose middle is the held point, so 0.5 0.5 shifts
        // nothing. Pivot y 0 with a height of 72 at density 2 shifts the part up by 18.
        const Point shift =
            Point{(0.5f - pivot.x) * frame.whole.width, (0.5f - pivot.y) * frame.whole.height} * (1 / actor.density);
        Layer& layer =
            layers.emplace_back(layerOf(frame, actor.density, Transform{.tx = shift.x, .ty = shift.y}.inside(part.transform)));
        layer.tint = Light{part.tint[0], part.tint[1], part.tint[2], 1} * part.opacity;
        layer.additive = actor.rig.parts[i].blend == stage::Blend::Additive;
        const Rect box = layer.place.apply(layer.area());
        low = {std::min(low.x, box.origin.x), std::min(low.y, box.origin.y)};
        high = {std::max(high.x, box.right()), std::max(high.y, box.top())};
    }
    const Point origin{std::ceil(-low.x) + 1, std::ceil(-low.y) + 1};
    Exposure exposure(int(origin.x + high.x) + 2, int(origin.y + high.y) + 2);
    for (const Layer& layer : layers) exposure.add(layer, origin);
    return cutOut(exposure.develop(), origin);
}

Scene film(const Actor& actor, const stage::Timeline& animation, float framesPerSecond, bool loops) {
    Scene scene{.name = animation.name, .loops = loops, .length = animation.length};
    const int count = std::max(1, int(std::lround(animation.length * framesPerSecond)));
    const float into = loops ? 0 : 0.5f;    // of the time for which a frame stands; what plays once starts from nothing
    // For 6 frames in 0.6 seconds, a loop is shot at 0, 0.1 and so on to 0.5, so its end doesn't
    // repeat its start. What plays once is shot at 0.05 to 0.55.
    for (int i = 0; i < count; ++i)
        scene.frames.push_back(shoot(actor, animation, animation.length * (float(i) + into) / float(count)));
    return scene;
}

void saveFilm(std::vector<Scene> scenes, const std::string& family, const std::filesystem::path& stem) {
    std::string list = format(
        "<plist><dict>\n<key>properties</key><dict><key>format</key><integer>2</integer>\n"
        "<key>spritesheets</key><array><string>%s_frames.plist</string></array></dict>\n"
        "<key>animations</key><dict>\n",
        stem.filename().string());
    std::vector<Frame> frames;
    stage::Size whole;
    for (Scene& scene : scenes) {
        // A scene needs at least one frame here, which film() ensures.
        list += format("<key>%s</key><dict><key>delayPerUnit</key><real>%g</real><key>loop</key><%s/><key>frames</key><array>\n",
                       scene.name, scene.length / float(scene.frames.size()), scene.loops ? "true" : "false");
        for (Frame& frame : scene.frames) {
            // Numbers run on through all scenes: after a first scene of 6 frames, the second
            // starts at 6.
            frame.name = format("%s/%d", family, int(frames.size()));
            list +=
                format("<dict><key>spriteframe</key><string>%s</string><key>delayUnits</key><real>1</real></dict>\n", frame.name);
            whole = {std::max(whole.width, frame.whole.width), std::max(whole.height, frame.whole.height)};
            frames.push_back(std::move(frame));
        }
        list += "</array></dict>\n";
    }
    // Has to wait until all scenes have been measured.
    for (Frame& frame : frames) frame.whole = whole;
    saveSheet(frames, stem.string() + "_frames");
    saveText(list + "</dict></dict></plist>\n", stem.string() + ".plist");
}

// An arrow that has to go by d flies along the cubic curve through 0, (0, h), d + (0, h) and d, with h = 0.4 |d|.
static Point headingOnArc(Point d, float t) {
    // A third of the curve's derivative, as the callers need its direction alone: straight up at t
    // = 0, along d at one half, straight down at 1.
    const Point up{0, 0.4f * length(d)};
    return up * (1 - 2 * t) + d * (2 * t * (1 - t));
}

Bitmap arrowGrid(const Frame& missile, float density, int directions, int moments) {
    // The diagonal fits at any angle, so no missile reaches into its neighbour's cell.
    const int cell = int(std::hypot(missile.whole.width, missile.whole.height) / density) + 2;
    Exposure grid(cell * moments, cell * directions);
    for (int row = 0; row < directions; ++row) {
        // With y up, a negative angle leans to the left. Of 8 directions the first is -22.5
        // degrees, the middle of its sector.
        const float angle = -(float(row) + 0.5f) * 360 / float(directions) * stage::perDegree;
        for (int column = 0; column < moments; ++column) {
            const Point way = headingOnArc({std::sin(angle), std::cos(angle)}, (float(column) + 0.5f) / float(moments));
            const Point unit = way * (1 / length(way));
            const Point middle = Point{float(column) + 0.5f, float(row) + 0.5f} * float(cell);
            // This rotation takes the missile's own up, 0 1, to `unit`.
            grid.add(layerOf(missile, density, {unit.y, -unit.x, unit.x, unit.y}), middle);
        }
    }
    return grid.develop();
}
