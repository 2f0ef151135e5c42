#include "Classes/GameMain/widgets/SpineMaker.h"

#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "stage/Skeleton.h"

using stage::SkeletonNode;
using Data = std::shared_ptr<stage::SkeletonData>;

static std::map<int, Data>& preloaded() {
    static auto& all = *new std::map<int, Data>;
    return all;
}

static Data dataOf(const SpineTableData& row) {
    static auto& living = *new std::map<int, std::weak_ptr<stage::SkeletonData>>;
    auto& known = living[row.id];
    Data data = known.lock();
    if (!data) known = data = stage::readSkeleton(row.skeleton, row.atlas, row.loadScale);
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

void SpineMaker::InsertPreLoad(int id) {
    if (preloaded().contains(id)) return;
    const SpineTableData* row = SpineTableData::getById(id);
    if (!row) return logError("spine", "SpineMaker::createSpine");
    if (const Data data = dataOf(*row)) preloaded().emplace(id, data);
    else logError("spine", "Error reading atlas file.");
}

void SpineMaker::ErasePreLoad(int id) {
    if (SkeletonNode::getSpineRefCount(id) <= 0) preloaded().erase(id);
}

void SpineMaker::ClearPreLoad(const std::set<int>& kept) {
    std::erase_if(preloaded(), [&](const auto& entry) {
        return SkeletonNode::getSpineRefCount(entry.first) <= 0 && !kept.contains(entry.first);
    });
}

// ---- Heroes on their scenery

namespace {

class herospinetest : public Screen<herospinetest> {
public:
    void setData(int spineId) {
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
