/*
 * Speaks and falls silent in a loop: speak schedules fallSilent and then itself. It stops all
 * actions first, so another call of setBubbleData restarts the loop and never runs two side by
 * side.
 */
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/SettingTables.h"

SCREEN(CommNPCBubble)

void CommNPCBubble::setBubbleData(int tipId, bool mirrored) {
    NPCBubbleBg->setFlipX(mirrored);
    // Counted from the place in the layout, so repeated calls don't add up: 100 becomes 80 however
    // often it is mirrored.
    lblWords->setPositionX(wordsX_ - (mirrored ? 20 : 0));
    if (tipId < 1) return;
    // The same tip goes on with its next text, a new one starts at its first.
    if (std::exchange(tipId_, tipId) != tipId) next_ = 0;
    speak();
}

void CommNPCBubble::speak() {
    setVisible(true);
    if (const CommonBubbleTipTableData* row = CommonBubbleTipTableData::getById(tipId_); row && !row->tips.empty())
        lblWords->setString(row->tips[next_++ % row->tips.size()]);
    stopAllActions();
    setScale(0);
    runAction(Sequence::create({ScaleTo::create(0.2f, 1.1f), ScaleTo::create(0.1f, 1)}));

    const float heard = float(5 + FunctionInterface::getRand(3)), silent = float(5 + FunctionInterface::getRand(5));
    runAction(Sequence::create({DelayTime::create(heard), CallFunc::create(this, &CommNPCBubble::fallSilent),
                                DelayTime::create(silent), CallFunc::create(this, &CommNPCBubble::speak)}));
}

void CommNPCBubble::fallSilent() {
    const auto hide = [](CommNPCBubble* bubble) { bubble->setVisible(false); };
    runAction(Sequence::create({ScaleTo::create(0.1f, 1.2f), ScaleTo::create(0.2f, 0), CallFunc::create(this, hide)}));
}
