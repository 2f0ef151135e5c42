/*
 * Draws the buffs a stage offers and keeps the picked one. Opening and tapping both go through
 * pick, so they mark it alike.
 */
#include "Classes/GameMain/Pvp/TreasureFight/BuffChoice.h"

#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "base/CountOn.h"

SCREEN(BuffChoice)

void BuffChoice::show(const raid::Stage& stage) {
    for (int i = 0; i < raid::buffsOffered; ++i) {
        const auto* buff =
            size_t(i) < stage.buffOptions.size() ? TreasureFightBuffTableData::getById(stage.buffOptions[size_t(i)]) : nullptr;
        holders_[i]->setVisible(buff);
        Selected[i]->setVisible(i == stage.buffChoice);
        if (!buff) continue;
        BUFFimg[i]->initWithFile(buff->icon);
        // The value is in tenths of a percent and is cut, not rounded: 125 reads +12%.
        lblBuff[i]->setString("%s+%d%%", buff->name, buff->value / 10);
    }
    // pick counts from 1 and the choice from 0, so -1 becomes 0 and marks nothing.
    pick(plus(stage.buffChoice, 1));
}

void BuffChoice::pick(int number) {
    picked_ = number - 1;
    for (int i = 0; i < raid::buffsOffered; ++i) BUFF[i]->setVisible(i == picked_);
    showChoice(holders_, picked_);
}
