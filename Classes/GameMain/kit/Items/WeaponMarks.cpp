/*
 * Draws the marks of a divine weapon into sprites that a layout already holds. WeaponMarks::show
 * fills all four from one weapon, using the free functions for two of them. The glow isn't part of
 * it and has to be asked for separately.
 */
#include "Classes/GameMain/kit/Items/WeaponMarks.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"

void showWeaponType(Sprite& mark, const ShenBingTableData& row) {
    // Both branches set the scale, since the same sprite may have shown the other sort before.
    const bool forAll = row.bindingKind == weapons::boundToType;
    mark.initWithFile(forAll ? format("UI/heroTypeIcon/heroType_%d.png", row.boundTo) : "UI/heroTypeIcon/heroType_SW.png");
    mark.setScale(forAll ? 0.6f : 1);
}

void showForging(Sprite& mark, int stage) {
    // Stage 0 stops before any file is tried, and a picture that can't be loaded hides the mark
    // too.
    mark.setVisible(stage > 0 && mark.initWithFile(format("UI/Icon/SWforge/%d.png", stage)));
}

void showWeaponGlow(Node& holder, const ShenBingTableData& weapon, const ShenBingJueXingTableData* awakening) {
    constexpr int glow = 236;
    // Cleared first, so that a weapon without an awakening doesn't keep the glow of the one
    // before.
    holder.removeAllChildren();
    if (!awakening) return;
    // Counts only for weapons not bound to a type: quality 5 gives "swenter_5". Those bound to a
    // type have one animation for all qualities.
    const bool ofRank = awakening->quality >= 4 && awakening->quality <= 7;
    loopIn(holder, glow,
           weapon.bindingKind == weapons::boundToType ? "swenter_0"
           : ofRank                                   ? format("swenter_%d", awakening->quality)
                                                      : "");
}

void WeaponMarks::show(const ShenBing& weapon) {
    if (weapon.row && type) showWeaponType(*type, *weapon.row);
    const ShenBingJueXingTableData* row = weapons::awakeningOf(weapon);
    awakening->setVisible(row && awakening->initWithFile(row->picture));
    showForging(*forging, weapon.info.forgingStage);
    // Levels count from 1 and the stars from 0.
    stage->show(weapon.info.level - 1);
}
