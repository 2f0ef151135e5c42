// What others may call of the kit. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

struct GuideTableData;

namespace calls {

// ---- Gifts

// ---- Dialogs
bool isPopUpOpen();    // in pop layer 1 or 2

// ---- Guide
const GuideTableData* runningGuideStep();    // null: none runs

// ---- Items

// ---- Heroes

// ---- Strengthen
void setStrengthReturn(int state);    // where the strengthening of a mount leads back to

// ---- Payment

}    // namespace calls
