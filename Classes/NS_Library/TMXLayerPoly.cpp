/*
 * Parses a map's XML once, in the constructor, and keeps the polylines and polygons of one named
 * object group as lists of points. Each object's corner is flipped to y up first, and its points
 * are then counted from that corner. A file without a map element is reported and leaves the list
 * empty; a group that isn't found leaves it empty without a report.
 */
#include "Classes/NS_Library/TMXLayerPoly.h"

#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/Text.h"
#include "base/Files.h"

#include <tinyxml2.h>

namespace NS {

using tinyxml2::XMLElement;

// "0,0 32,16" from a corner, in a map that counts from the top.
static std::vector<stage::Point> readPoints(const std::string& text, stage::Point corner) {
    std::vector<stage::Point> points;
    // A text without a space holds at most one point and gives none. From a corner at 100,300,
    // "0,0 32,16" gives 100,300 and 132,284.
    if (text.find(' ') == text.npos) return points;
    for (const std::string& token : StrUtil::split(text, " ")) {
        const size_t comma = token.find(',');
        if (comma == token.npos) continue;
        points.push_back(
            {corner.x + float(csv::toInt(token)), corner.y - float(csv::toInt(std::string_view(token).substr(comma + 1)))});
    }
    return points;
}

static const XMLElement* findGroup(const XMLElement* map, const std::string& name) {
    for (const XMLElement* group = map->FirstChildElement("objectgroup"); group; group = group->NextSiblingElement("objectgroup"))
        if (group->Attribute("name", name.c_str())) return group;
    return nullptr;
}

TMXLayerPoly::TMXLayerPoly(const std::string& mapFile, const std::string& groupName) {
    tinyxml2::XMLDocument file;
    const std::string text = files::read(mapFile).value_or("");
    file.Parse(text.c_str(), text.size());
    const XMLElement* map = file.FirstChildElement("map");
    if (!map || groupName.empty()) {
        DebugSpewer::error("TMXLayerPoly loadPolyFromTMX error!", "object.generic");
        return;
    }
    const XMLElement* group = findGroup(map, groupName);
    // Rows times the height of a tile: 20 rows of 32 make 640, so an object at y 100 lands at 540.
    const float height = map->FloatAttribute("height") * map->FloatAttribute("tileheight");

    for (const XMLElement* object = group ? group->FirstChildElement("object") : nullptr; object;
         object = object->NextSiblingElement("object")) {
        const XMLElement *line = object->FirstChildElement("polyline"),
                         *shape = line ? line : object->FirstChildElement("polygon");
        const char* points = shape ? shape->Attribute("points") : nullptr;
        if (!points) continue;
        const char* name = object->Attribute("name");
        const stage::Point corner{float(object->IntAttribute("x")), height - float(object->IntAttribute("y"))};
        Poly poly{name ? name : "", !line, readPoints(points, corner)};
        if (poly.closed && !poly.points.empty()) poly.points.push_back(poly.points.front());
        // Asked before the push, or the poly would find itself. A duplicate is still kept in
        // polys(), but the lookup goes on giving the first one. Unnamed ones are never reported,
        // since an empty name finds nothing.
        if (getPolyFromName(poly.name))
            DebugSpewer::error(format("[%s] group, %s already exists!", groupName, poly.name), "object.generic");
        polys_.push_back(std::move(poly));
    }
}

const TMXLayerPoly::Poly* TMXLayerPoly::getPolyFromName(const std::string& name) const {
    const auto found = std::ranges::find(polys_, name, &Poly::name);
    // The pointer leads into polys_, so it is good only as long as this object lives.
    return name.empty() || found == polys_.end() ? nullptr : &*found;
}

}    // namespace NS
