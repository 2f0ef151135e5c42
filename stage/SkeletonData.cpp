/*
 * Turns a pair of file names into a rig with its pictures, ready for nodes to share. Parsed files
 * stay in memory under both names, while each readSkeleton() call makes its own pictures and puts
 * its scale beside the shared rig. Picture numbers in the rig are places in the atlas list, so
 * names and pictures must both be built in the order of its entries.
 */
#include "stage/SkeletonData.h"

#include "stage/Attributes.h"
#include "stage/Skeleton.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <tinyxml2.h>
#include <map>

namespace stage {

// A dot counts only after the last slash: "ui/a.json" gives "ui/a.plist", but "v1.2/hero" gives
// "v1.2/hero.plist".
static std::string withEnding(const std::string& file, const char* ending) {
    const size_t dot = file.rfind('.');
    const bool named = dot != file.npos && file.find('/', dot) == file.npos;
    return file.substr(0, named ? dot : file.npos) + ending;
}

namespace {

struct SkeletonFiles {
    std::shared_ptr<const FrameList> atlas;
    std::shared_ptr<const Rig> rig;
};

// By both names: a rig counts the pictures of its atlas.
std::map<std::pair<std::string, std::string>, SkeletonFiles>& opened() {
    static auto& all = *new std::map<std::pair<std::string, std::string>, SkeletonFiles>;
    return all;
}

// From memory, after the first time. Without a rig when one of them is missing or broken.
SkeletonFiles openFiles(const std::string& skeletonFile, const std::string& atlasFile) {
    const auto found = opened().find({skeletonFile, atlasFile});
    if (found != opened().end()) return found->second;
    const std::string name = withEnding(skeletonFile, ".skel.xml");
    const auto text = files::read(name);
    const auto atlas = text ? FrameList::read(withEnding(atlasFile, ".plist")) : nullptr;
    tinyxml2::XMLDocument document;
    if (atlas) document.Parse(text->data(), text->size());
    const tinyxml2::XMLElement* root = document.RootElement();
    // A missing text or atlas also ends here, since nothing was parsed and there is no root.
    // Failures aren't stored, so the next call tries the files again.
    if (document.Error() || !root) return {};
    const FileUnderHand file(name);
    std::vector<std::string> names;
    for (const FrameList::Entry& e : atlas->entries) names.push_back(e.name);
    return opened()[{skeletonFile, atlasFile}] = {atlas, std::make_shared<Rig>(readRig(*root, names))};
}

}    // namespace

// Data already handed out keeps its rig through its own pointer; only later reads go back to the
// files.
void forgetSkeletonFiles() { opened().clear(); }

std::shared_ptr<SkeletonData> readSkeleton(const std::string& skeletonFile, const std::string& atlasFile, float scale) {
    const auto [atlas, rig] = openFiles(skeletonFile, atlasFile);
    // Without a rig the texture stays null too, so the one check below covers files and texture.
    const Ref<Texture> texture(rig ? textures().add(atlas->texture) : nullptr);
    if (!texture) {
        logError("stage", "no skeleton %s with %s", skeletonFile, atlasFile);
        return nullptr;
    }
    std::vector<Ref<SpriteFrame>> pictures;
    for (const FrameList::Entry& e : atlas->entries)
        pictures.push_back(make<SpriteFrame>(texture.get(), e.rect, e.rotated, e.offset, e.original));
    return std::make_shared<SkeletonData>(SkeletonData{rig, std::move(pictures), scale});
}

Rect SkeletonData::rectOf(size_t part, const SpriteFrame& frame) const {
    const Size whole = frame.original, cut = frame.rect.size;
    const Point pivot = rig->parts[part].pivot;
    // Puts the pivot at the part's origin. With 100 x 80 untrimmed, 60 x 40 cut, offset (5, -3),
    // pivot (0.5, 0) and density 2, the corner is (-25, 17), halved to (-12.5, 8.5), and the size
    // 30 x 20.
    const Point corner{(whole.width - cut.width) / 2 + frame.offset.x - pivot.x * whole.width,
                       (whole.height - cut.height) / 2 + frame.offset.y - pivot.y * whole.height};
    return {corner * (1 / rig->density), {cut.width / rig->density, cut.height / rig->density}};
}

}    // namespace stage
