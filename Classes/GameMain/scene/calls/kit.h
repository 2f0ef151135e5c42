// What others may call of the kit. Each is defined beside its feature, as `calls::name`.
#pragma once

#include <vector>

namespace stage {
class Node;
}
struct GuideTableData;
namespace protocol {
struct FightBooties;
}

namespace calls {

// ---- Dialogs
bool isPopUpOpen();                    // in pop layer 1 or 2
bool isInFront(const stage::Node&);    // no pop layer lies above it

// ---- Guide
const GuideTableData* runningGuideStep();    // null: none runs
bool tutorialLeads();                        // a step waits for the player now
void resumeTutorial();                       // a dialog closes: the step of the screen below may begin
void cameToTheCity();                        // a group that was left on its way begins again
void leaveTutorialStep();                    // for a battle: it begins again after that, if it is still needed

// ---- Results
void showSkippedHeroStory(const std::vector<protocol::FightBooties>&, bool won);    // FastSkipFightResultLayer, for its bosses

// ---- Strengthen
void setStrengthReturn(int state);    // where the strengthening of a mount leads back to

}    // namespace calls
