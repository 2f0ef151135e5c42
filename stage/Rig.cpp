/*
 * Builds a Rig from the XML of a skeleton and works out where its parts stand. A Pose has one
 * entry for each part, in the order of rig.parts: apply() writes an animation's values into it,
 * blend() mixes it with another, and place() resolves it to transforms and looks within the
 * skeleton. Parents stand before their children in that order, so place() needs a single pass.
 */
#include "stage/Rig.h"

#include "stage/Attributes.h"

#include <tinyxml2.h>
#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace stage {

const Timeline* Rig::find(const std::string& animation) const {
    auto found = std::ranges::find(animations, animation, &Timeline::name);
    // An animation named "*" stands in for names that aren't found.
    if (found == animations.end()) found = std::ranges::find(animations, "*", &Timeline::name);
    return found == animations.end() ? nullptr : &*found;
}

namespace {

struct Reader {
    Rig& rig;
    const std::vector<std::string>& pictures;    // names of the frames

    int picture(const std::string& name) const {
        const auto found = std::ranges::find(pictures, name);
        if (found != pictures.end()) return int(found - pictures.begin());
        FileUnderHand::fault("no frame \"%s\" in the atlas", name);
        return -1;
    }

    // Goes depth first and adds a part before its children. A part a with a child b, followed by a
    // sibling c, gives the numbers 0, 1, 2 and the parents -1, 0, -1. parts and setup grow
    // together, so one number serves both.
    void readParts(const tinyxml2::XMLElement& outer, int parent) {
        for (const auto* e = outer.FirstChildElement("part"); e; e = e->NextSiblingElement("part")) {
            FileUnderHand::at(e->GetLineNum());
            Rig::Part part{.parent = parent};
            PartPose pose;
            for (const auto* a = e->FirstAttribute(); a; a = a->Next()) {
                const std::string name = a->Name(), text = a->Value();
                const Value value{name, text};
                // Sets x and y and leaves the third number at its default.
                const auto put = [](std::array<float, 3>& to, Point p) { to[0] = p.x, to[1] = p.y; };
                if (name == "name") part.name = text;
                else if (name == "frame") pose.picture = picture(text);
                else if (name == "pivot") part.pivot = value.point();
                else if (name == "at") put(pose.at, value.point());
                else if (name == "scale") put(pose.scale, value.pair());
                else if (name == "rotation") pose.rotation[0] = value.number();
                else if (name == "opacity") pose.opacity[0] = value.number();
                else if (name == "color") pose.color = {float(value.color().r), float(value.color().g), float(value.color().b)};
                else if (name == "visible") pose.visible = value.flag();
                else if (name == "blend") part.blend = value.oneOf({"normal", "additive"}) ? Blend::Additive : Blend::Normal;
                else FileUnderHand::fault("a part takes no %s", name);
            }
            rig.parts.push_back(part);
            rig.setup.push_back(pose);
            readParts(*e, int(rig.parts.size()) - 1);
        }
    }
};

}    // namespace

Rig readRig(const tinyxml2::XMLElement& skeleton, const std::vector<std::string>& pictures) {
    Rig rig;
    // isnormal turns away zero, infinity and NaN, the second test negative numbers; the density
    // then stays 1.
    if (const float density = skeleton.FloatAttribute("density"); std::isnormal(density) && density > 0) rig.density = density;
    Reader reader{rig, pictures};
    reader.readParts(skeleton, -1);

    std::unordered_map<std::string, int> numbers;
    // Of several parts with the same name, the first keeps it, and the tracks go to that one.
    for (size_t i = 0; i < rig.parts.size(); ++i) numbers.try_emplace(rig.parts[i].name, int(i));
    rig.animations = readTimelines(skeleton, "animation", [&](const std::string& of) {
        const auto part = numbers.find(of);
        return part == numbers.end() ? -1 : part->second;
    });
    // Names of frames become numbers once, at loading. They travel as floats in value[0], and
    // apply() casts them back without a search.
    for (Timeline& animation : rig.animations)
        for (Track& track : animation.tracks)
            for (Track::Key& key : track.keys)
                if (track.property == Track::File) key.value[0] = float(reader.picture(key.file));
    return rig;
}

// Overwrites what the animation has tracks for; the rest of the pose keeps what the caller put
// there. A track's target must be a valid index into the pose.
void apply(const Timeline& animation, float time, Pose& pose) {
    for (const Track& track : animation.tracks) {
        PartPose& part = pose[size_t(track.target)];
        const auto value = track.valueAt(time);
        switch (track.property) {
            case Track::Position: part.at = value; break;
            case Track::Scale: part.scale = value; break;
            case Track::Rotation: part.rotation = value; break;
            case Track::Opacity: part.opacity = value; break;
            case Track::Tint: part.color = value; break;
            case Track::Visible: part.visible = value[0] != 0; break;
            case Track::File: part.picture = int(value[0]); break;
        }
    }
}

// next needs at least as many parts as pose. An opacity of 255 going towards 55 with a share of
// 0.25 becomes 205. As q starts as a copy of next, visible and picture change over at once,
// whatever the share.
void blend(Pose& pose, const Pose& next, float share) {
    for (size_t i = 0; i < pose.size(); ++i) {
        PartPose &p = pose[i], q = next[i];
        for (const auto value : {&PartPose::at, &PartPose::scale, &PartPose::rotation, &PartPose::opacity, &PartPose::color})
            for (size_t n = 0; n < 3; ++n) (q.*value)[n] = (p.*value)[n] + ((q.*value)[n] - (p.*value)[n]) * share;
        p = q;
    }
}

std::vector<PlacedPart> place(const Rig& rig, const Pose& pose) {
    // Has its full size from the start, so the reference to a parent's entry stays valid while the
    // entries are filled.
    std::vector<PlacedPart> placed(pose.size());
    const PlacedPart outermost{.visible = true};
    for (size_t i = 0; i < pose.size(); ++i) {
        const PartPose& p = pose[i];
        const int parent = rig.parts[i].parent;
        const PlacedPart& outer = parent >= 0 ? placed[size_t(parent)] : outermost;
        // A skipped part keeps visible = false in its entry, and its children, which come later,
        // find it there and are skipped as well.
        if (!p.visible || !outer.visible) continue;    // most sparks of an effect, most of the time
        const float angle = p.rotation[0] * perDegree, sine = std::sin(angle), cosine = std::cos(angle);
        // For 90 degrees and a scale of 2 and 1, the first four numbers are about 0, -2, 1 and 0.
        const Transform own{cosine * p.scale[0], -sine * p.scale[0], sine * p.scale[1], cosine * p.scale[1], p.at[0], p.at[1]};
        PlacedPart& here = placed[i];
        here.transform = own.inside(outer.transform);
        // Held to 0..1 before it is multiplied, so a key outside of 0..255 can't brighten a part
        // beyond its parent. Half of a half, 127.5 within a parent at 0.5, gives 0.25.
        for (size_t n = 0; n < 3; ++n) here.tint[n] = outer.tint[n] * std::clamp(p.color[n] / 255, 0.f, 1.f);
        here.opacity = outer.opacity * std::clamp(p.opacity[0] / 255, 0.f, 1.f);
        here.visible = true;
        here.picture = p.picture;
    }
    return placed;
}

}    // namespace stage
