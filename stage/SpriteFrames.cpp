/*
 * Reads frame lists and keeps their frames by name for the whole program. One map leads from names
 * to frames, the other from each file to the names it brought; removeFile() relies on the second,
 * and has() uses it to avoid reading a file twice. The first frame under a name wins, and later
 * lists don't own it.
 */
#include "stage/Node.h"
#include "stage/Texture.h"
#include "stage/TextureKeeper.h"

#include "base/Files.h"
#include "base/Lookup.h"
#include "base/PropertyList.h"

#include <map>
#include <set>

namespace stage {

namespace {

struct Frames {
    std::map<std::string, Ref<SpriteFrame>, std::less<>> byName;
    std::map<std::string, std::vector<std::string>, std::less<>> lists;    // the names that each file brought
};
// Never freed, so frames aren't released during the shutdown of the program, when what they need
// may be gone.
Frames& all() {
    static auto& one = *new Frames;
    return one;
}

// "12 -3.5 7": what is missing stays 0.
std::array<float, 4> numbers(const std::string& text) {
    std::array<float, 4> n{};
    const char* at = text.c_str();
    for (float& value : n) {
        char* end;
        // Where no number can be read, strtof gives 0 and doesn't move on, so all later values are
        // 0 too: "12 x 7" gives 12 0 0 0.
        value = std::strtof(at, &end);
        at = end;
    }
    return n;
}

}    // namespace

// The place runs from 0 to 1 with y upwards, texels run downwards. A turned frame lies clockwise
// in the texture, its height across: at (10, 20) with 30 x 40, its upper left corner is at (50,
// 20), not (10, 20).
Point texelOf(const Rect& frame, bool rotated, Point place) {
    const float right = place.x * frame.size.width, down = (1 - place.y) * frame.size.height;
    return frame.origin + (rotated ? Point{frame.size.height - down, right} : Point{right, down});
}

std::shared_ptr<FrameList> FrameList::read(const std::string& file) {
    const PropertyList list = PropertyList::read(file);
    if (!list) return nullptr;
    auto frames = std::make_shared<FrameList>();
    frames->file = file;
    if (const std::string& name = list["metadata"]["textureFileName"].text(); !name.empty())
        frames->texture = files::beside(file, name);
    for (const PropertyList& frame : list["frames"].items()) {
        const auto rect = numbers(frame["rect"].text()), offset = numbers(frame["offset"].text()),
                   size = numbers(frame["size"].text());
        frames->entries.push_back({frame.key(),
                                   {{rect[0], rect[1]}, {rect[2], rect[3]}},
                                   frame["rotated"].truth(),
                                   {offset[0], offset[1]},
                                   {size[0], size[1]}});
    }
    return frames;
}

SpriteFrameCache& frames() {
    static SpriteFrameCache one;
    return one;
}

bool SpriteFrameCache::addFile(const std::string& file) { return addFile(file, nullptr); }

bool SpriteFrameCache::addFile(const std::string& file, Texture* texture) {
    // A known list isn't read again, and a texture given with it is then ignored.
    if (has(file)) return true;
    const auto list = FrameList::read(file);
    if (list) add(*list, texture);
    return bool(list);
}

void SpriteFrameCache::add(const FrameList& list, Texture* texture) {
    // A given texture goes before the one that the list names. With neither, the frames are still
    // entered, but a sprite refuses them.
    const Ref<Texture> picture(texture ? texture : list.texture.empty() ? nullptr : textures().add(list.texture));
    auto& names = all().lists[list.file];
    for (const FrameList::Entry& e : list.entries) {
        // A name already taken isn't noted for this file, so that removeFile() can't take away
        // another list's frame.
        if (!all().byName.try_emplace(e.name, make<SpriteFrame>(picture.get(), e.rect, e.rotated, e.offset, e.original)).second)
            continue;
        names.push_back(e.name);
    }
}

void SpriteFrameCache::add(const std::string& name, SpriteFrame* frame) {
    if (frame) all().byName.try_emplace(name, frame);
}

SpriteFrame* SpriteFrameCache::find(const std::string& name) const { return valueIn(all().byName, name).get(); }

// Walks all frames in the order of their names, so of two with the same texture and rectangle the
// first by name is the answer; an empty string when none fits.
std::string SpriteFrameCache::nameOf(const Texture* texture, const Rect& rect) const {
    const auto shows = [&](const auto& entry) { return entry.second->texture == texture && entry.second->rect == rect; };
    const auto found = texture ? std::ranges::find_if(all().byName, shows) : all().byName.end();
    return found == all().byName.end() ? std::string() : found->first;
}

bool SpriteFrameCache::has(const std::string& file) const { return all().lists.contains(file); }

void SpriteFrameCache::removeFile(const std::string& file) {
    // Takes the list out first, so the file counts as unread and may be added again.
    const auto list = all().lists.extract(file);
    if (list)
        for (const std::string& name : list.mapped()) remove(name);
}

void SpriteFrameCache::remove(const std::string& name) { all().byName.erase(name); }

// A list whose frames are gone may be read again.
void SpriteFrameCache::removeUnused() {
    keepShared(all().byName);
    // One lost name is enough to drop a list. Reading it again fills the gaps and leaves the
    // remaining frames as they are. A list without names stays.
    std::erase_if(all().lists, [](const auto& list) {
        return std::ranges::any_of(list.second, [](const std::string& name) { return !all().byName.contains(name); });
    });
}

}    // namespace stage
