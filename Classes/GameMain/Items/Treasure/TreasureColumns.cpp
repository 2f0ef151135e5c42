/*
 * Fills two columns, before and after, with a treasure's level and four values. Strengthening and
 * forging differ only in the level they take and its caption; both end in show. showLike copies
 * another instance's finished texts and colours and needs no treasure.
 */
#include "Classes/GameMain/Items/Treasure/TreasureColumns.h"

#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Treasure.h"

SCREEN(TreasureColumns)

static TreasureColumns::Numbers numbersOf(const Treasure& treasure, int level) {
    // The order must match the labels in before_ and after_, which show fills by index.
    return {level, treasure.getAttack(), treasure.getArmor(), treasure.getHp(), treasure.getSpeed()};
}

void TreasureColumns::show(const char* levelKey, const Numbers& before, const Numbers& after) {
    constexpr Color kept{140, 232, 110}, lost{255, 135, 115};
    levelName->setString(textOf(levelKey));
    for (size_t i = 0; i < before.size(); ++i) {
        before_[i]->setString("%d", before[i]);
        after_[i]->setString("%d", after[i]);
        // Only a drop is marked: 120 to 115 takes the lost colour, 120 to 120 the kept one.
        after_[i]->setColor(after[i] < before[i] ? lost : kept);
    }
}

void TreasureColumns::showStrengthening(const Treasure& before, const Treasure& after) {
    show("TREASURE_STRENGTH_LEVEL", numbersOf(before, before.info.treasure.strengthLevel),
         numbersOf(after, after.info.treasure.strengthLevel));
}

void TreasureColumns::showForging(const Treasure& before, const Treasure& after) {
    show("TREASURE_FORGE_LEVEL", numbersOf(before, before.getShowLevel()), numbersOf(after, after.getShowLevel()));
}

void TreasureColumns::showLike(const TreasureColumns& other) {
    levelName->setString(other.levelName->getString());
    for (size_t i = 0; i < std::size(before_); ++i) {
        before_[i]->setString(other.before_[i]->getString());
        after_[i]->setString(other.after_[i]->getString());
        after_[i]->setColor(other.after_[i]->getColor());
    }
}
