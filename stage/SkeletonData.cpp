#include "stage/SkeletonData.h"

#include "stage/Attributes.h"
#include "stage/Skeleton.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <tinyxml2.h>

namespace stage {

static std::string withEnding(const std::string& file, const char* ending) {
    const size_t dot = file.rfind('.');
    const bool named = dot != file.npos && file.find('/', dot) == file.npos;
    return file.substr(0, named ? dot : file.npos) + ending;
}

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
    std::vector<std::string> names;
    std::vector<Ref<SpriteFrame>> pictures;
    for (const FrameList::Entry& e : atlas->entries) {
        names.push_back(e.name);
        pictures.push_back(make<SpriteFrame>(texture.get(), e.rect, e.rotated, e.offset, e.original));
    }
    return std::make_shared<SkeletonData>(SkeletonData{readRig(*root, names), std::move(pictures), scale});
}

Rect SkeletonData::rectOf(size_t part, const SpriteFrame& frame) const {
    const Size whole = frame.original, cut = frame.rect.size;
    const Point pivot = parts[part].pivot;
    const Point corner{(whole.width - cut.width) / 2 + frame.offset.x - pivot.x * whole.width,
                       (whole.height - cut.height) / 2 + frame.offset.y - pivot.y * whole.height};
    return {corner * (1 / density), {cut.width / density, cut.height / density}};
}

}    // namespace stage
