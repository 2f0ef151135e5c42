/*
 * Each setter turns on one face and, within it, the variant with the given number, counted from 1.
 * Everything else is hidden, so an earlier badge leaves no trace.
 */
#include "Classes/GameMain/kit/Items/PvpCityDropCCB1.h"

SCREEN(PvpCityDropCCB1)

static void showNth(const auto& nodes, int n) {
    for (int at = 1; const auto& node : nodes) node->setVisible(at++ == n);
}

void PvpCityDropCCB1::showFace(const Bound<Node>* shown) {
    for (const Bound<Node>* face : {&difficulty_node, &probability_node, &skillframe_node}) (*face)->setVisible(face == shown);
}

void PvpCityDropCCB1::setDifficultyData(int difficulty) {
    showFace(&difficulty_node);
    showNth(difficulties_, difficulty);
}

// The chance has single precision, so its bounds must have that too: 0.05f is above 0.05.
void PvpCityDropCCB1::setProbability(float chance) {
    // A null face matches none of the three, so a chance of 1 hides them all.
    showFace(chance < 1 ? &probability_node : nullptr);
    // Each bound passed adds one: 0.3 passes two and shows band 3.
    showNth(bands_, 1 + (chance > 0.05f) + (chance > 0.2f) + (chance >= 0.35f) + (chance >= 0.55f));
}

void PvpCityDropCCB1::setSkillFrame(int tier) {
    showFace(&skillframe_node);
    showNth(frames_, tier);
}
