#include "Classes/GameMain/kit/Heroes/SetWaves.h"

#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Files.h"
#include "stage/Timeline.h"

namespace {

struct Group {
    int fromSuit, toSuit;
    const char* timeline;
};
constexpr Group groups[] = {{500, 600, "Default Timeline"}, {601, INT_MAX, "red"}};

}    // namespace

// The effect belongs to the screens of equipment.
static void showWave(Node& anchor, const char* timeline) {
    anchor.removeAllChildren();
    if (!files::exists("UI/WeaponForgeWave.xml")) return;
    Node* wave = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read("UI/WeaponForgeWave");
    if (!wave) return;
    anchor.addChild(wave);
    if (auto* player = stage::timelineOf(wave)) player->run(timeline);
}

// The pieces of the set that the group's first piece belongs to.
static std::vector<Node*> anchorsOf(const Group& group, std::span<const WaveSlot> slots) {
    std::vector<Node*> anchors;
    int suit = 0;
    for (const WaveSlot& slot : slots) {
        const EquipTableData* row = EquipTableData::getById(slot.equipId);
        if (!row || row->suit < group.fromSuit || row->suit > group.toSuit) continue;
        if (anchors.empty()) suit = row->suit;
        if (row->suit == suit) anchors.push_back(slot.anchor);
    }
    return anchors;
}

void playSetWaves(std::span<const WaveSlot> slots) {
    constexpr float step = 0.5f, round = 4;
    for (const WaveSlot& slot : slots) {
        slot.anchor->stopAllActions();
        slot.anchor->removeAllChildren();
    }
    for (const Group& group : groups) {
        const std::vector<Node*> anchors = anchorsOf(group, slots);
        if (anchors.size() < 2) continue;
        float start = 0;
        for (Node* anchor : anchors) {
            start += step;
            auto* light = CallFunc::create(anchor, [timeline = group.timeline](Node* n) { showWave(*n, timeline); });
            anchor->runAction(
                RepeatForever::create(Sequence::create({DelayTime::create(start), light, DelayTime::create(round - start)})));
        }
    }
}
