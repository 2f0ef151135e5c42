// What tells one divine weapon from another at a glance: for whom it is, how far it has been awakened and forged, and its stage.
//
//     WeaponMarks marks_{{*this, "Mark_type"}, {*this, "Mark_step"}, {*this, "forge_img"}, {*this, "SWstar_CCB"}};
#pragma once

#include "Classes/GameMain/widgets/Star.h"

class ShenBing;
struct ShenBingJueXingTableData;
struct ShenBingTableData;

struct WeaponMarks {
    Bound<Sprite> type, awakening, forging;
    Bound<Star> stage;
    void show(const ShenBing&);
};

void showWeaponType(Sprite&, const ShenBingTableData&);    // for all heroes of a kind, or for one
void showForging(Sprite&, int stage);                      // hidden without any
// The glow around one that is worn.
void showWeaponGlow(Node&, const ShenBingTableData&, const ShenBingJueXingTableData* awakening);
