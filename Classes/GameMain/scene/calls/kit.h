// What others may call of the kit. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

#include <vector>

struct GuideTableData;
namespace protocol {
struct FightBooties;
}

namespace calls {

// ---- Gifts

// ---- Dialogs
bool isPopUpOpen();    // in pop layer 1 or 2

// ---- Guide
const GuideTableData* runningGuideStep();    // null: none runs

// ---- Items

// ---- Heroes

// ---- Results
void showSkippedHeroStory(const std::vector<protocol::FightBooties>&, bool won);    // FastSkipFightResultLayer, for its bosses

// ---- Strengthen
void setStrengthReturn(int state);    // where the strengthening of a mount leads back to

// ---- Payment

}    // namespace calls
