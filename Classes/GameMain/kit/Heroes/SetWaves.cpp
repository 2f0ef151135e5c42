/*
 * Lets light run over worn pieces that belong to one set. playSetWaves() clears all anchors,
 * gathers those of one set for each group, and gives each a start half a second after the one
 * before. The waves then repeat as actions of the anchors until the next call stops them. The
 * anchors must hold nothing else, since their children are removed with each wave.
 */
#include "Classes/GameMain/kit/Heroes/SetWaves.h"

#include "Classes/public/StaticData/ItemTables.h"
#include "stage/Timeline.h"

namespace {

struct Group {
    int fromSuit, toSuit;
    int wave;
};
// Both bounds belong to their range, and the ranges don't overlap: suit 600 is Golden, 601 is Red,
// and one below 500 has no wave.
constexpr Group groups[] = {{500, 600, WeaponForgeWave::Golden}, {601, INT_MAX, WeaponForgeWave::Red}};

}    // namespace

SCREEN(WeaponForgeWave)

void WeaponForgeWave::showRedTimeline(int kind) {
    if (auto* player = stage::timelineOf(this)) player->run(kind == Golden ? "Default Timeline" : "red");
}

static void showWave(Node& anchor, int kind) {
    auto* wave = WeaponForgeWave::createInstance();
    anchor.removeAllChildren();
    anchor.addChild(wave);
    wave->showRedTimeline(kind);
}

// The pieces of the set that the group's first piece belongs to.
static std::vector<Node*> anchorsOf(const Group& group, std::span<const WaveSlot> slots) {
    std::vector<Node*> anchors;
    int suit = 0;
    for (const WaveSlot& slot : slots) {
        const EquipTableData* row = EquipTableData::getById(slot.equipId);
        if (!row || row->suit < group.fromSuit || row->suit > group.toSuit) continue;
        // The first piece within the range fixes the suit: 510, 520, 510 gives the first and the
        // third anchor.
        if (anchors.empty()) suit = row->suit;
        if (row->suit == suit) anchors.push_back(slot.anchor);
    }
    return anchors;
}

// The first pass has ended before the pause to the next one begins. From then on one comes with every such pause.
static void playWave(Node& anchor, int kind, float start, float pass) {
    constexpr float pause = 4;
    const auto light = [&anchor, kind] { return CallFunc::create(&anchor, [kind](Node* n) { showWave(*n, kind); }); };
    const auto goOn = [light](Node* n) {
        // The pause comes first in the loop, because the first wave has been shown already.
        n->runAction(RepeatForever::create(Sequence::create({DelayTime::create(pause), light()})));
    };
    anchor.runAction(
        Sequence::create({DelayTime::create(start), light(), DelayTime::create(pass), CallFunc::create(&anchor, goOn)}));
}

void playSetWaves(std::span<const WaveSlot> slots) {
    constexpr float step = 0.5f;
    for (const WaveSlot& slot : slots) {
        slot.anchor->stopAllActions();
        slot.anchor->removeAllChildren();
    }
    for (const Group& group : groups) {
        const std::vector<Node*> anchors = anchorsOf(group, slots);
        // A single piece makes no set.
        if (anchors.size() < 2) continue;
        float start = 0;
        for (Node* anchor : anchors) {
            start += step;
            // With three anchors the starts are 0.5, 1 and 1.5, and the pass lasts 0.5 * 4 = 2
            // seconds. The first anchor lights at 0.5, then at 0.5 + 2 + 4 = 6.5 and every 4
            // seconds after. As the pass is the same for all, the others keep their distance of
            // half a second in each round.
            playWave(*anchor, group.wave, start, step * float(anchors.size() + 1));
        }
    }
}
