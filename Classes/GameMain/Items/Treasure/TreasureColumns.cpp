#include "Classes/GameMain/Items/Treasure/TreasureColumns.h"

#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Treasure.h"

SCREEN(TreasureColumns)

void TreasureColumns::fill(const Column& column, int level, const Treasure& treasure) {
    const int numbers[] = {level, treasure.getAttack(), treasure.getArmor(), treasure.getHp(), treasure.getSpeed()};
    for (size_t i = 0; i < std::size(column); ++i) column[i]->setString("%d", numbers[i]);
}

void TreasureColumns::showStrengthening(const Treasure& before, const Treasure& after) {
    levelName->setString(textOf("TREASURE_STRENGTH_LEVEL"));
    fill(before_, before.info.treasure.strengthLevel, before);
    fill(after_, after.info.treasure.strengthLevel, after);
}

void TreasureColumns::showForging(const Treasure& before, const Treasure& after) {
    levelName->setString(textOf("TREASURE_FORGE_LEVEL"));
    fill(before_, before.getShowLevel(), before);
    fill(after_, after.getShowLevel(), after);
}

void TreasureColumns::showGain(int percent) {
    for (const Bound<Label>& value : std::span(after_).subspan(1)) value->setString("+%d%%", percent);
}

void TreasureColumns::showLike(const TreasureColumns& other) {
    levelName->setString(other.levelName->getString());
    for (size_t i = 0; i < std::size(before_); ++i) {
        before_[i]->setString(other.before_[i]->getString());
        after_[i]->setString(other.after_[i]->getString());
    }
}
