/*
 * Composes maps as SVG text in which names in braces stand for pieces to be filled in later. The
 * constructor of Map gathers roads, streams, clearings, landmarks and regions from the file;
 * drawings() then paints them from the ground upwards and scatters things where there is room. All
 * chance comes from one Dice seeded with the picture's name, so an added, dropped or moved throw
 * changes what is thrown after it. Scattering adds to the map's own list, so a Map is meant for a
 * single call of drawings(), as in drawMap().
 */
#include "tools/pack/Maps.h"

#include "Classes/public/GateFile.h"
#include "base/Dice.h"
#include "base/Format.h"

#include <tinyxml2.h>
#include <cmath>
#include <map>

using stage::Point;
using tinyxml2::XMLElement;
using Line = std::vector<Point>;

namespace {

struct Prop {
    // May be empty: such a prop keeps its room free but isn't drawn.
    std::string piece;
    Point at;          // its foot
    float room = 0;    // around that
    float scale = 1;
};

// The distance to the nearest leg, not just to the nearest corner. A line of fewer than two points
// is as far away as a float can say.
float distanceTo(const Line& line, Point p) {
    float least = std::numeric_limits<float>::max();
    for (size_t i = 1; i < line.size(); ++i) {
        const Point leg = line[i] - line[i - 1], way = p - line[i - 1];
        // How far along the leg p lies. For the leg 100 0 and the way 30 40 it is 0.3, and the
        // distance 40; for -30 40 it is clamped to 0, and the distance is 50. The 1 avoids
        // dividing by zero where a point is repeated.
        const float share = (way.x * leg.x + way.y * leg.y) / std::max(leg.x * leg.x + leg.y * leg.y, 1.f);
        least = std::min(least, length(way - leg * std::clamp(share, 0.f, 1.f)));
    }
    return least;
}

struct Region {
    std::string terrain;
    Point at;
    float room;
};

// SVG applies these from right to left: the piece is scaled and turned about its own 0 0, which
// then moves to the prop's place.
std::string placed(const Prop& prop, float degrees = 0) {
    return format("<g transform=\"translate(%.0f %.0f) rotate(%.0f) scale(%.2f)\">{%s}</g>\n", prop.at.x, prop.at.y, degrees,
                  prop.scale, prop.piece);
}

class Map {
public:
    // The background must have a terrain and a text, which drawMap() checks first.
    Map(const XMLElement& root, const XMLElement& background, const Recipes& recipes)
        : recipes_(recipes), terrain_(background.Attribute("terrain")), dice_(hashOf(background.GetText())),
          width_(background.IntAttribute("width", 640)), height_(background.IntAttribute("height", 1136)) {
        const GateFile file = GateFile::parse(&root);
        if (file.paths)
            for (const auto& [id, path] : *file.paths) roads_.push_back(path);
        // The barn has no piece here, so it just holds its place against what is scattered.
        if (file.barn) standing_.push_back({.at = file.barn->at, .room = 90});
        for (const XMLElement* slot : childrenOf(root.FirstChildElement("TowerInfo"), "Tower"))
            clearings_.push_back(pointOf(*slot));
        for (const XMLElement* stream : childrenOf(&root, "Stream")) streams_.push_back(pathOf(*stream));
        for (const XMLElement* mark : childrenOf(&root, "Landmark"))
            if (const char* piece = mark->Attribute("piece"))
                standing_.push_back({piece, pointOf(*mark), mark->FloatAttribute("room", 50)});
        for (const XMLElement* region : childrenOf(&root, "Region"))
            if (const char* terrain = region->Attribute("terrain"))
                regions_.push_back({terrain, pointOf(*region), region->FloatAttribute("room", 300)});
    }

    std::vector<MapDrawing> drawings(const XMLElement& background) {
        const int columns = background.IntAttribute("columns", 1), rows = background.IntAttribute("rows", 1);
        const float zoom = background.FloatAttribute("zoom", 1);
        // Drawn once for all tiles, as every call would throw the dice anew and the tiles would no
        // longer fit together.
        const std::string name = background.GetText(), shapes = drawn();
        if (columns == 1 && rows == 1) return {{name, head(width_, height_, "") + shapes}};
        std::vector<MapDrawing> tiles;
        const int width = width_ / columns, height = height_ / rows;
        for (int i = 0; i < columns * rows; ++i) {
            // Each tile holds the whole land and shows its own window of it. With 5 columns of 640
            // by 500, i = 7 is column 2 of row 1, shown from 1280 500 and named with 8. Zoom
            // changes the tile's size in pixels, not the window.
            const std::string view = format(" viewBox=\"%d %d %d %d\"", i % columns * width, i / columns * height, width, height);
            tiles.push_back({format(name, i + 1),
                             head(int(std::lround(float(width) * zoom)), int(std::lround(float(height) * zoom)), view) + shapes});
        }
        return tiles;
    }

private:
    static std::string head(int width, int height, const std::string& view) {
        return format("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"%d\" height=\"%d\"%s>\n", width, height, view);
    }

    std::string drawn() {
        std::string all = frame("map-ground") + regions() + patches();
        // All banks come before all water, so that no bank cuts across another stream where two
        // meet. The three layers of the roads follow the same rule.
        all += lines(streams_, "map-bank") + lines(streams_, "map-water");
        for (const Point at : clearings_) all += placed({ofTerrain("map-clearing"), at});
        all += lines(roads_, "map-verge") + lines(roads_, "map-road") + lines(roads_, "map-tread") + pebbles() + bridges();
        // Large things go first, while there are still gaps wide enough for them.
        scatter("large", 36, 1400);
        scatter("small", 15, 520);
        // What stands lower on the map is nearer and must cover what is behind it, so this sort
        // comes after all scattering and before drawing.
        std::ranges::stable_sort(standing_, {}, [](const Prop& prop) { return prop.at.y; });
        for (const Prop& prop : standing_)
            if (!prop.piece.empty()) all += placed(prop);
        return all + frame("map-light") + "</svg>";
    }

    std::string ofTerrain(const char* piece) const { return format("%s terrain=%s", piece, terrain_); }
    std::string frame(const char* piece) const { return format("{%s width=%d height=%d}\n", ofTerrain(piece), width_, height_); }
    // Reaches 40 below the lower edge, so that things with their foot outside can still show their
    // crowns. The braces fix the order of the throws: x, then y.
    Point anywhere() { return {float(dice_.below(width_)), float(dice_.below(height_ + 40))}; }
    // Scales a count meant for 640 by 1136 to this map: 70 becomes 140 at twice the width.
    int forArea(int onOneScreen) const { return onOneScreen * width_ / 640 * height_ / 1136; }

    std::string lines(const std::vector<Line>& all, const char* piece) const {
        std::string drawn;
        for (const Line& line : all) {
            std::string points;
            for (const Point p : line) points += format("%.0f,%.0f ", p.x, p.y);
            drawn += format("{%s points=\"%s\"}\n", ofTerrain(piece), points);
        }
        return drawn;
    }

    // Their ground fades out towards the border.
    std::string regions() const {
        // Discs from the largest to the smallest: a room of 400 gives radii from 480 down to 270,
        // so the fading lies on both sides of the border that terrainAt() uses.
        constexpr int rings = 8;
        std::string drawn;
        for (const Region& region : regions_)
            for (int ring = rings; ring > 0; --ring)
                drawn += format("{map-region terrain=%s x=%.0f y=%.0f room=%.0f}\n", region.terrain, region.at.x, region.at.y,
                                region.room * (0.6f + 0.6f * float(ring) / rings));
        return drawn;
    }

    const std::string& terrainAt(Point p) const {
        // Where regions overlap, the first in the file wins.
        const auto around = std::ranges::find_if(regions_, [=](const Region& r) { return length(r.at - p) < r.room; });
        return around == regions_.end() ? terrain_ : around->terrain;
    }

    std::string patches() {
        std::string drawn;
        for (int i = 0; i < forArea(70); ++i) {
            const Point at = anywhere();
            drawn += placed({ofTerrain(i % 2 ? "map-pale" : "map-deep"), at, 0, float(dice_.between(50, 160)) / 100});
        }
        return drawn;
    }

    float roadDistance(Point p) const {
        // Without roads everything is far from one.
        float least = std::numeric_limits<float>::max();
        for (const Line& road : roads_) least = std::min(least, distanceTo(road, p));
        return least;
    }

    std::string pebbles() {
        std::string drawn;
        // These are tries, not pebbles: those that miss the roads are dropped, and throw no size.
        for (int i = 0; i < forArea(900); ++i)
            if (const Point at = anywhere(); roadDistance(at) < 26)
                drawn += placed({ofTerrain("map-pebble"), at, 0, float(dice_.between(50, 130)) / 100});
        return drawn;
    }

    std::string bridges() const {
        std::vector<Point> built;
        std::string drawn;
        for (const Line& road : roads_)
            for (size_t i = 1; i < road.size(); ++i) {
                const Point leg = road[i] - road[i - 1];
                // Walks the road in steps of one unit, short enough not to jump over a stream's
                // middle line, which counts as met within 1.5. A leg without length takes no step,
                // so nothing is divided by zero.
                for (float along = 0; along < length(leg); ++along) {
                    const Point at = road[i - 1] + leg * (along / length(leg));
                    if (std::ranges::none_of(streams_, [=](const Line& s) { return distanceTo(s, at) < 1.5f; })) continue;
                    // The steps that follow at the same crossing, or another road beside it, find
                    // this bridge within 80 and add none.
                    if (std::ranges::any_of(built, [=](Point other) { return length(other - at) < 80; })) continue;
                    built.push_back(at);
                    drawn += placed({"bridge", at}, std::atan2(leg.y, leg.x) / stage::perDegree);
                }
            }
        return drawn;
    }

    // Neither its foot nor its crown covers a road, water or somebody's place.
    bool isFree(Point foot, float room) const {
        constexpr float halfRoad = 34, clearing = 58;
        // The crown is taken to be 1.4 rooms above the foot, which is towards smaller y. With a
        // room of 36, both points must be at least 70 from the middle of a road and 94 from a
        // clearing.
        for (const Point p : {foot, foot - Point{0, 1.4f * room}}) {
            if (roadDistance(p) < halfRoad + room) return false;
            if (std::ranges::any_of(clearings_, [=](Point c) { return length(c - p) < clearing + room; })) return false;
        }
        // Streams and neighbours are measured from the foot alone, so crowns may overlap. As
        // scatter() stores 0.8 of the room, two large things may stand 28.8 + 25.2 = 54 apart.
        return std::ranges::none_of(streams_, [=](const Line& s) { return distanceTo(s, foot) < 24 + room; }) &&
               std::ranges::none_of(standing_,
                                    [=](const Prop& other) { return length(other.at - foot) < other.room + room * 0.7f; });
    }

    // Large things crowd towards the edges, and leave the middle open.
    void scatter(const char* kind, float room, int attempts) {
        // Keeps the pieces of each terrain, so that a recipe isn't expanded again at every try.
        std::map<std::string, std::vector<std::string>> known;
        const auto piecesAt = [&](Point at) -> const std::vector<std::string>& {
            std::vector<std::string>& pieces = known[terrainAt(at)];
            if (pieces.empty()) pieces = words(recipes_.expand(format("{%s-%s}", terrainAt(at), kind), {}));
            return pieces;
        };
        for (int i = 0; i < forArea(attempts); ++i) {
            const Point at = anywhere();
            // Negative for a foot below the picture, which thus counts as edge. At the top the
            // edge begins at 40, since things rise from their foot.
            const float fromEdge = std::min({at.x, float(width_) - at.x, at.y - 40, float(height_) - at.y});
            // Small things are wanted anywhere in 55 of 100 tries; large ones in 70 near an edge
            // and in 3 elsewhere. This comes before isFree(), which has far more to compute.
            const bool wanted = room < 20 ? dice_.percent(55) : dice_.percent(fromEdge < 75 ? 70 : 3);
            if (!wanted || !isFree(at, room)) continue;
            const std::string& piece = dice_.oneOf(piecesAt(at));
            // From now on isFree() keeps later things away from this one.
            standing_.push_back({piece, at, room * 0.8f, float(dice_.between(85, 118)) / 100});
        }
    }

    // Borrowed, so the recipes must outlive the map.
    const Recipes& recipes_;
    const std::string terrain_;
    Dice dice_;
    const int width_, height_;
    std::vector<Line> roads_, streams_;
    std::vector<Point> clearings_;
    std::vector<Prop> standing_;
    std::vector<Region> regions_;
};

}    // namespace

std::vector<MapDrawing> drawMap(const std::string& xml, const Recipes& recipes) {
    tinyxml2::XMLDocument document;
    // A file that can't be parsed gives no drawings, just like one without a terrain, and raises
    // no error.
    const XMLElement* root = document.Parse(xml.data(), xml.size()) == tinyxml2::XML_SUCCESS ? document.RootElement() : nullptr;
    const XMLElement* background = root ? root->FirstChildElement("Background") : nullptr;
    if (!background || !background->Attribute("terrain") || !background->GetText()) return {};
    return Map(*root, *background, recipes).drawings(*background);
}
