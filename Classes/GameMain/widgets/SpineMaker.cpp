/*
 * Makes stage figures from rows of the skeleton table and keeps the data read for them, so that a
 * second figure of the same id needs no reading. Single figures and preloads both fill one cache
 * through dataOf. Three functions empty it by different rules, and none of them drops an id that
 * still has living nodes. A hero's figure is made the same way and then hung into a scenery read
 * from a layout.
 */
#include "Classes/GameMain/widgets/SpineMaker.h"

#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "stage/Skeleton.h"

using stage::SkeletonNode;
using Data = std::shared_ptr<stage::SkeletonData>;

namespace {
struct Cached {
    Data data;
    bool preloaded = false;
};
}    // namespace

static std::map<int, Cached>& cache() {
    static auto& all = *new std::map<int, Cached>;
    return all;
}

// A failed read isn't stored, so the next call for that id tries the files again.
static Data dataOf(const SpineTableData& row) {
    if (const auto known = cache().find(row.id); known != cache().end()) return known->second.data;
    const Data data = stage::readSkeleton(row.skeleton, row.atlas, row.loadScale);
    if (data) cache()[row.id] = {data};
    return data;
}

SkeletonNode* SpineMaker::createSpine(int id, Idle idle) {
    const SpineTableData* row = SpineTableData::getById(id);
    const Data data = row ? dataOf(*row) : nullptr;
    SkeletonNode* figure = data ? SkeletonNode::create(data, id) : nullptr;
    if (!figure) return nullptr;
    figure->setPosition(row->x, row->y);
    if (idle != Idle::None) figure->setAnimation(0, "idle", idle == Idle::Loops);
    return figure;
}

// ---- What is kept

static bool lives(int id) { return SkeletonNode::getSpineRefCount(id) > 0; }

void SpineMaker::InsertPreLoad(int id) {
    const SpineTableData* row = SpineTableData::getById(id);
    if (!row) return logError("spine", "SpineMaker::createSpine");
    // The mark is set only after dataOf has stored the entry. On a missing id, cache()[id] would
    // add one with null data, and dataOf would return that from then on without reading.
    if (dataOf(*row)) cache()[id].preloaded = true;
    else logError("spine", "Error reading atlas file.");
}

void SpineMaker::ErasePreLoad(int id) {
    if (!lives(id)) cache().erase(id);
}

// The preloaded mark doesn't protect an entry here, as it does in removeUnused: only living nodes
// and the ids in kept do.
void SpineMaker::ClearPreLoad(const std::set<int>& kept) {
    std::erase_if(cache(), [&](const auto& entry) { return !lives(entry.first) && !kept.contains(entry.first); });
}

void SpineMaker::removeUnused() {
    std::erase_if(cache(), [](const auto& entry) { return !lives(entry.first) && !entry.second.preloaded; });
}

// ---- Heroes on their scenery

namespace {

class herospinetest : public Screen<herospinetest> {
public:
    void setData(int spineId) {
        // Made before the old children go, so an id without a figure leaves the node as it was.
        SkeletonNode* figure = SpineMaker::createSpine(spineId);
        if (!figure) return;
        nodespine->removeAllChildren();
        nodespine->addChild(figure);
    }

private:
    BIND(stage::Node, nodespine)
};

}    // namespace
SCREEN(herospinetest, "herospine")

Node* SpineMaker::createHeroSpine(int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero || hero->showcaseScene.empty() || !hero->showcaseFigure) return nullptr;
    auto* scenery =
        dynamic_cast<herospinetest*>(stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(hero->showcaseScene));
    if (scenery) scenery->setData(hero->showcaseFigure);
    return scenery;
}
