/*
 * Loops a treasure's animation together with a light that is there for every treasure, and names
 * the attribute of a treasure's kind.
 */
#include "Classes/GameMain/kit/Items/TreasureFigure.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/TreasureTables.h"

SCREEN(TreasureFigure)

void TreasureFigure::show(const TreasureTableData* row) {
    constexpr int light = 9;
    loopIn(*NodeSpine_effect, light);
    // A figure can be shown again with another row, so without an animation the former treasure
    // has to be taken out.
    if (row && row->animation > 0) loopIn(*BaowuIcon, row->animation, row->animationName);
    else BaowuIcon->removeAllChildren();
}

std::string getTreasureTypeName(int kind) {
    static constexpr const char* names[] = {"TREASURE_TYPE_NAME_ATTACK", "TREASURE_TYPE_NAME_ARMOR", "TREASURE_TYPE_NAME_HP",
                                            "TREASURE_TYPE_NAME_SPEED", "TREASURE_TYPE_NAME_ALL"};
    // Kinds 0 to 4 have names; -1 becomes huge as size_t and fails the same test as 5.
    return size_t(kind) < std::size(names) ? textOf(names[kind]) : "";
}
