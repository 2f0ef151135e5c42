/*
 * Turns the XML of a battlefield into a GateFile. GateFile::read opens the file and hands its root
 * to parse, which fills one member for each section it finds. If the root names another file with
 * "like", that one is parsed as well and gives everything but the waves. The helpers read points,
 * spots and releases out of single elements.
 */
#include "Classes/public/GateFile.h"

#include "base/Lookup.h"
#include "base/XmlReader.h"

#include <tinyxml2.h>
#include <algorithm>
#include <cmath>

using tinyxml2::XMLElement;

std::vector<const XMLElement*> childrenOf(const XMLElement* parent, const char* name) {
    std::vector<const XMLElement*> all;
    // A null parent just gives no round of the loop, so parse can hand over the result of
    // FirstChildElement without a check.
    for (auto* child = parent ? parent->FirstChildElement(name) : nullptr; child; child = child->NextSiblingElement(name))
        all.push_back(child);
    return all;
}

// A missing or unreadable attribute gives 0, and so does text that reads as infinity or
// not-a-number, which would spoil every later sum or comparison.
static float numberOf(const XMLElement& element, const char* name) {
    const float number = element.FloatAttribute(name);
    return std::isfinite(number) ? number : 0;
}
stage::Point pointOf(const XMLElement& element) { return {numberOf(element, "x"), numberOf(element, "y")}; }
static GateFile::Spot spotOf(const XMLElement& element) { return {pointOf(element), element.IntAttribute("dir")}; }

std::vector<stage::Point> pathOf(const XMLElement& path) {
    std::vector<stage::Point> points;
    for (const XMLElement* point : childrenOf(&path, "Point")) points.push_back(pointOf(*point));
    return points;
}

// Events of other types on the time line are skipped.
static std::vector<GateFile::Release> releasesOf(const XMLElement& level) {
    constexpr int enemyComes = 1;
    std::vector<GateFile::Release> releases;
    for (const XMLElement* event : childrenOf(&level, "TimeLine"))
        if (event->IntAttribute("type") == enemyComes)
            releases.push_back({numberOf(*event, "time"), event->IntAttribute("enemyid"), event->IntAttribute("pathid")});
    return releases;
}

// Of two paths or slots with one id the first counts, of two levels the last.
GateFile GateFile::parse(const XMLElement* root) {
    GateFile file;
    if (!root) return file;
    if (const XMLElement* picture = root->FirstChildElement("Background"))
        file.background = picture->GetText() ? picture->GetText() : "";
    if (const XMLElement* all = root->FirstChildElement("PathInfo")) {
        // Set before the loop, so that a section without entries gives an empty map and only a
        // missing section leaves the member unset.
        file.paths.emplace();
        for (const XMLElement* path : childrenOf(all, "Path")) file.paths->emplace(path->IntAttribute("id"), pathOf(*path));
    }
    if (const XMLElement* all = root->FirstChildElement("GateLvInfo")) {
        file.levels.emplace();
        for (const XMLElement* level : childrenOf(all, "GateLv")) (*file.levels)[level->IntAttribute("id")] = releasesOf(*level);
    }
    if (const XMLElement* all = root->FirstChildElement("TowerInfo")) {
        file.slots.emplace();
        for (const XMLElement* slot : childrenOf(all, "Tower")) file.slots->emplace(slot->IntAttribute("id"), spotOf(*slot));
    }
    for (const XMLElement* post : childrenOf(root->FirstChildElement("GuidepostInfo"), "Guidepost"))
        file.guideposts.push_back(spotOf(*post));
    if (const XMLElement* barn = root->FirstChildElement("BarnInfo")) file.barn = Barn{pointOf(*barn), barn->IntAttribute("num")};
    return file;
}

GateFile GateFile::read(const std::string& name) {
    XmlReader reader(name);
    const XMLElement* root = reader.getRootElement();
    GateFile file = parse(root);
    const char* like = root ? root->Attribute("like") : nullptr;
    if (!like) return file;
    // Only one step is followed: parse doesn't look at "like", so the named file must have the
    // ground itself.
    GateFile ground = parse(XmlReader(like).getRootElement());
    // Replaces the waves even if this file has none; those of the named file are never used.
    ground.levels = std::move(file.levels);
    return ground;
}

const std::vector<GateFile::Release>* GateFile::releases(int level) const { return levels ? findIn(*levels, level) : nullptr; }

// Looks at all of them, because the file needn't list them by time. Without releases it is 0.
float lastReleaseTime(const std::vector<GateFile::Release>& releases) {
    float last = 0;
    for (const GateFile::Release& release : releases) last = std::max(last, release.time);
    return last;
}
