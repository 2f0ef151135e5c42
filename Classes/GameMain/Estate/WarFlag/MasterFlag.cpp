/*
 * Draws one stage of the war flag and plays the lighting of its balls. A flag is made by ofStage
 * and filled by setData; playEffect first moves the picture on by one ball and then runs the
 * timeline, whose end reaches the caller through its callback.
 */
#include "Classes/GameMain/Estate/WarFlag/MasterFlag.h"

#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "stage/Timeline.h"

SCREEN(MasterFlagBall)
SCREEN(MasterFlag, "MasterFlag1", "MasterFlag2", "MasterFlag3", "MasterFlag4")

void MasterFlagBall::setData(bool next) {
    next_->setVisible(next);
    lit_->setVisible(!next);
}

void MasterFlagBall::light(const Callback<>& ended) {
    stage::TimelinePlayer* player = stage::timelineOf(this);
    // Without a timeline the end is reported at once, or the caller would wait for it in vain.
    if (!player) return ended();
    player->setCompletion(ended);
    player->run("moren");
}

// The four layouts repeat.
MasterFlag* MasterFlag::ofStage(int stage) {
    constexpr int layouts = 4;
    // Stages count from 1: 4 takes layout 4, and 5 takes layout 1 again.
    const std::string file = format("UI/MasterFlag%d", (stage - 1) % layouts + 1);
    return dynamic_cast<MasterFlag*>(stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(file));
}

void MasterFlag::setData(int lit) {
    for (int i = 0; i < balls_.size(); ++i) {
        balls_[i]->setVisible(i <= lit);
        balls_[i]->setData(i == lit);
    }
    for (int i = 0; i < lines_.size(); ++i) lines_[i]->setVisible(i + 1 < lit);
}

void MasterFlag::playEffect(int ball, const Callback<>& ended) {
    setData(ball + 1);
    for (int i = 0; i < balls_.size(); ++i)
        if (i == ball || ball >= balls_.size()) balls_[i]->light(ended);
}
