#include "stage/SkeletonData.h"

#include "stage/Attributes.h"
#include "stage/Skeleton.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <tinyxml2.h>
#include <algorithm>
#include <cmath>

namespace stage {

const Timeline* SkeletonData::find(const std::string& animation) const {
    auto found = std::ranges::find(animations, animation, &Timeline::name);
    if (found == animations.end()) found = std::ranges::find(animations, "*", &Timeline::name);
    return found == animations.end() ? nullptr : &*found;
}

namespace {

std::string withEnding(const std::string& file, const char* ending) {
    const size_t dot = file.rfind('.');
    const bool named = dot != file.npos && file.find('/', dot) == file.npos;
    return file.substr(0, named ? dot : file.npos) + ending;
}

struct Reader {
    SkeletonData& data;
    std::vector<std::string> pictures;    // names of the frames

    int picture(const std::string& name) const {
        const auto found = std::ranges::find(pictures, name);
        if (found != pictures.end()) return int(found - pictures.begin());
        FileUnderHand::fault("no frame \"%s\" in the atlas", name);
        return -1;
    }

    void readParts(const tinyxml2::XMLElement& outer, int parent) {
        for (const auto* e = outer.FirstChildElement("part"); e; e = e->NextSiblingElement("part")) {
            FileUnderHand::at(e->GetLineNum());
            SkeletonData::Part part{.parent = parent};
            PartPose pose;
            for (const auto* a = e->FirstAttribute(); a; a = a->Next()) {
                const std::string name = a->Name(), text = a->Value();
                const Value value{name, text};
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
                else FileUnderHand::fault("a part takes no %s", name);
            }
            data.parts.push_back(part);
            data.setup.push_back(pose);
            readParts(*e, int(data.parts.size()) - 1);
        }
    }
};

}    // namespace

std::shared_ptr<SkeletonData> readSkeleton(const std::string& skeletonFile, const std::string& atlasFile, float scale) {
    const std::string name = withEnding(skeletonFile, ".skel.xml");
    const auto text = files::read(name);
    const auto atlas = text ? FrameList::read(withEnding(atlasFile, ".plist")) : nullptr;
    const Ref<Texture> texture(atlas ? textures().add(atlas->texture) : nullptr);
    tinyxml2::XMLDocument document;
    if (text) document.Parse(text->data(), text->size());
    const tinyxml2::XMLElement* root = document.RootElement();
    if (!texture || document.Error() || !root) {
        logError("stage", "no skeleton %s with %s", skeletonFile, atlasFile);
        return nullptr;
    }
    const FileUnderHand file(name);
    auto data = std::make_shared<SkeletonData>();
    data->scale = scale;
    Reader reader{*data, {}};
    for (const FrameList::Entry& e : atlas->entries) {
        reader.pictures.push_back(e.name);
        data->pictures.push_back(make<SpriteFrame>(texture.get(), e.rect, e.rotated, e.offset, e.original));
    }
    reader.readParts(*root, -1);
    data->animations = readTimelines(*root, "animation", [&](const std::string& of) {
        const auto part = std::ranges::find(data->parts, of, &SkeletonData::Part::name);
        return part == data->parts.end() ? -1 : int(part - data->parts.begin());
    });
    for (Timeline& animation : data->animations)
        for (Track& track : animation.tracks)
            for (Track::Key& key : track.keys)
                if (track.property == Track::File) key.value[0] = float(reader.picture(key.file));
    return data;
}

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

void blend(Pose& pose, const Pose& next, float share) {
    for (size_t i = 0; i < pose.size(); ++i) {
        PartPose &p = pose[i], q = next[i];
        for (const auto value : {&PartPose::at, &PartPose::scale, &PartPose::rotation, &PartPose::opacity, &PartPose::color})
            for (size_t n = 0; n < 3; ++n) (q.*value)[n] = (p.*value)[n] + ((q.*value)[n] - (p.*value)[n]) * share;
        p = q;
    }
}

std::vector<PlacedPart> place(const SkeletonData& data, const Pose& pose) {
    std::vector<PlacedPart> placed(pose.size());
    for (size_t i = 0; i < pose.size(); ++i) {
        const PartPose& p = pose[i];
        const SkeletonData::Part& part = data.parts[i];
        const float angle = p.rotation[0] * perDegree, sine = std::sin(angle), cosine = std::cos(angle);
        PlacedPart& here = placed[i];
        here.transform = {cosine * p.scale[0], -sine * p.scale[0], sine * p.scale[1], cosine * p.scale[1], p.at[0], p.at[1]};
        here.opacity = p.opacity[0] / 255;
        here.visible = p.visible;
        if (part.parent >= 0) {
            const PlacedPart& outer = placed[size_t(part.parent)];
            here.transform = here.transform.inside(outer.transform);
            here.opacity *= outer.opacity;
            here.visible = here.visible && outer.visible;
        }
        if (p.picture < 0) continue;
        const SpriteFrame& frame = *data.pictures[size_t(p.picture)];
        const Size whole = frame.original, cut = frame.rect.size;
        here.picture = &frame;
        here.rect = {{(whole.width - cut.width) / 2 + frame.offset.x - part.pivot.x * whole.width,
                      (whole.height - cut.height) / 2 + frame.offset.y - part.pivot.y * whole.height},
                     cut};
    }
    return placed;
}

}    // namespace stage
