/*
 * Answers where strongholds stand on a battlefield and which points a walk between two of them
 * passes. A fixed table gives the path number and direction for each pair of neighbours, and the
 * battlefield's file gives the points of each path. SiegeGround turns all points into picture
 * coordinates once, when it is built; road() then only looks up, copies and, if needed, reverses.
 */
#include "Classes/GameMain/Guild/SiegeBattle/roads.h"

#include "Classes/public/GateFile.h"
#include "base/Lookup.h"
#include "base/Machine.h"

#include <algorithm>

namespace {

constexpr bool forward = true, back = false;

struct Link {
    int from, to;
    // 0 means that this battlefield has no such road: 6 to 7 is path 4 on the ordinary one and
    // missing on the great one.
    int path, pathOfGreat;    // in the files of the two battlefields
    bool direction;
};

// Both directions of a road have their own row with the same paths and the opposite direction, so
// change them together. Only 11 to 10 has no way back.
constexpr Link links[] = {
    {1, 2, 11, 13, back},   {1, 3, 1, 1, forward},   {2, 1, 11, 13, forward}, {2, 4, 10, 12, back},   {3, 1, 1, 1, back},
    {3, 5, 2, 2, forward},  {4, 2, 10, 12, forward}, {4, 6, 9, 11, back},     {5, 3, 2, 2, back},     {5, 6, 3, 3, forward},
    {6, 4, 9, 11, forward}, {6, 5, 3, 3, back},      {6, 7, 4, 0, forward},   {6, 8, 8, 0, back},     {6, 12, 0, 4, forward},
    {6, 13, 0, 10, back},   {7, 6, 4, 0, back},      {7, 9, 5, 6, forward},   {7, 12, 0, 5, back},    {8, 6, 8, 0, forward},
    {8, 9, 7, 8, back},     {8, 13, 0, 9, forward},  {9, 7, 5, 6, back},      {9, 8, 7, 8, forward},  {9, 10, 6, 7, forward},
    {10, 9, 6, 7, back},    {11, 10, 12, 14, back},  {12, 6, 0, 4, back},     {12, 7, 0, 5, forward}, {13, 6, 0, 10, forward},
    {13, 8, 0, 9, back},
};

}    // namespace

Road roadBetween(int from, int to, bool greatCity) {
    for (const Link& link : links)
        if (link.from == from && link.to == to) return {greatCity ? link.pathOfGreat : link.path, link.direction};
    return {};
}

SiegeGround::SiegeGround(bool greatCity, stage::Size size, bool mirrored) : greatCity_(greatCity) {
    const GateFile file =
        GateFile::read(greatCity ? "config/SiegelordMap/SiegelordMap2.xml" : "config/SiegelordMap/SiegelordMap1.xml");
    // A missing part is logged and its map stays empty; spotOf() then gives null.
    if (!file.background) logError("siege", "pBackgroundElt null");
    if (!file.paths) logError("siege", "pPathInfoElt null");
    if (!file.slots) logError("siege", "pTowerInfoElt null");
    // The file counts y from the top, the picture from the bottom. In a picture of 1000 x 600 the
    // point (100, 50) becomes (100, 550), or (900, 550) when mirrored. Spots and paths both go
    // through this, so they keep fitting together.
    const auto shown = [=](stage::Point p) { return stage::Point{mirrored ? size.width - p.x : p.x, size.height - p.y}; };
    if (file.slots)
        for (const auto& [id, spot] : *file.slots) spots_[id] = shown(spot.at);
    if (file.paths) paths_ = *file.paths;
    for (auto& [id, path] : paths_) std::ranges::transform(path, path.begin(), shown);
}

const stage::Point* SiegeGround::spotOf(int stronghold) const { return findIn(spots_, stronghold); }

std::vector<stage::Point> SiegeGround::road(int from, int to) const {
    const Road way = roadBetween(from, to, greatCity_);
    // A copy, so reversing it leaves the stored path as it was.
    std::vector<stage::Point> points = valueIn(paths_, way.path);
    if (!way.forward) std::ranges::reverse(points);
    return points;
}
