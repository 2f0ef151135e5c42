// What a large message costs, in which every item has all that it can have.
#include "protocol/bag.h"
#include "protocol/fight.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Times the writing and the reading of one message that holds 2,000 copies of an item with its
// lists filled. The message is built once, at the first call, and both measures share it.
const STRUCT_NS_ROLE_SELF_SYNC_ITEM& fullBag() {
    static const STRUCT_NS_ROLE_SELF_SYNC_ITEM bag = [] {
        ROLE_ITEM_INFO item{.uuid = 1, .itemId = 25001, .ownerUuid = 2, .level = 60, .count = 3};
        item.treasure = {7, 5, {{1, 2}, {3, 4}, {5, 6}}};
        item.petSkills.skills.resize(2);
        item.gemHoles.gems = {1, 2, 3, 4};
        item.qianZhi = {{1, 2, 3}, {4, 5, 6}};
        item.runes = {1, 2, 3, 4, 5};
        item.fedHeroes = item.fedWeapons = item.value5 = {{1, 2}, {3, 4}};
        item.flyUp = {5, 3, {1, 2, 3}, {{1, 2}, {3, 4}}};
        return STRUCT_NS_ROLE_SELF_SYNC_ITEM{std::vector(2000, item)};
    }();
    return bag;
}

double writing() {
    csv::Buffer b(1 << 20);
    return milliseconds(200, [&] {
        // Without this each run would write behind the one before, into a buffer that goes on
        // growing.
        b.pos = 0;
        fullBag().write(b);
    });
}

double reading() {
    csv::Buffer b(1 << 20);
    fullBag().write(b);
    double best = 1e9;
    for (int i = 0; i < 100; ++i) {
        // A new one for each round, so that reading always fills an empty record; making and
        // deleting it stays outside the timing.
        STRUCT_NS_ROLE_SELF_SYNC_ITEM bag;
        b.pos = 0;
        best = std::min(best, milliseconds(1, [&] { bag.read(b); }));
    }
    return best;
}

const Bench rows[] = {
    {"a bag of 2,000 full items written", 0.6, writing},
    {"a bag of 2,000 full items read", 1.3, reading},
};

}    // namespace
