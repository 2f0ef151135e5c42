// The oath, written line by line and sealed; and the help of the garden's pages.
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

// Runs as a chain: begin clears the screen, writeNext calls itself once for each line, seal plays
// the stamp, and sealDone lets the player close the layer.
class PeachGarden_Word : public Screen<PeachGarden_Word, PopLayerInterface> {
public:
    void begin();
    void touchLayer() override {
        // Touches do nothing until the seal is down, so the oath can't be closed halfway.
        if (sealed_) PopLayerInterface::touchLayer();
    }

private:
    void writeNext();
    void seal();
    void sealDone();

    // How many lines have been started, which is also the index of the next one.
    int written_ = 0;
    bool sealed_ = false;
    Bound<Node> stamp_{*this, "Animation"};
    BIND(Sprite, Zhang)
    BoundList<Sprite> lines_{*this, "W%d", 1, 6};
    // The strokes belong to the parent of the lines. These weak references only serve to find them
    // again in begin.
    std::vector<Weak<ProgressTimer>> strokes_;
};
SCREEN(PeachGarden_Word)

void GameMainScene::enterPeachGardenEffect() {
    if (auto* s = pop<PeachGarden_Word>(1, 1128)) {
        s->setVisible(true);
        s->begin();
    }
}

// Puts everything back to the start, so the same screen can show the oath again.
void PeachGarden_Word::begin() {
    for (const auto& line : lines_) line->setVisible(false);
    // A stroke may be gone already, hence the test before it is removed.
    for (const auto& stroke : strokes_)
        if (stroke) stroke->removeFromParent();
    strokes_.clear();
    Zhang->setVisible(false);
    stamp_->removeAllChildren();
    written_ = 0;
    sealed_ = false;
    writeNext();
}

// A line appears in a second, from its top down.
void PeachGarden_Word::writeNext() {
    constexpr float duration = 1;
    if (written_ == lines_.size()) return seal();
    // Counted before the stroke is made, so a line without a picture is passed over and the call
    // below moves on to the next one.
    Sprite& line = *lines_[written_++];
    // The line itself stays hidden and lends its picture, anchor and position to the stroke that
    // is seen.
    ProgressTimer* stroke = ProgressTimer::create(Sprite::createWithFrame(line.displayFrame()));
    if (!stroke) return writeNext();    // it has no picture
    stroke->setType(ProgressTimer::Bar);
    // The midpoint at y = 1 fixes the upper edge, and the change rate of 0 in x keeps the full
    // width while the height grows.
    stroke->setMidpoint({0, 1});
    stroke->setBarChangeRate({0, 1});
    stroke->setAnchorPoint(line.getAnchorPoint());
    stroke->setPosition(line.getPosition());
    line.getParent()->addChild(stroke);
    strokes_.emplace_back(stroke);
    stroke->runAction(stage::ProgressFromTo::create(duration, 0, 100));
    // Waits as long as the stroke takes, so the lines follow one another: six with pictures need
    // six seconds before the seal.
    later(duration, &PeachGarden_Word::writeNext);
}

void PeachGarden_Word::seal() {
    // The effect that plays in stamp_. Its end calls sealDone, and nothing else here unlocks the
    // layer.
    constexpr int falls = 930003;
    playOnceIn(*stamp_, falls, {this, &PeachGarden_Word::sealDone});
}

void PeachGarden_Word::sealDone() {
    sealed_ = true;
    Zhang->setVisible(true);
}

// ---- Help

class PeachGarden_Help : public Screen<PeachGarden_Help, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
    void showPage(int type);

private:
    void loaded() override { setOperatorState(); }
    BIND(Node, DailyMissonHelp, RanklistHelp, PeachGardenHelp)
};
SCREEN(PeachGarden_Help)

void GameMainScene::enterPeachGardenHelp(int type) {
    if (auto* s = pop<PeachGarden_Help>(1)) {
        s->showPage(type);
        s->setVisible(true);
    }
}

void PeachGarden_Help::showPage(int type) {
    // Callers pass these as plain numbers, counted from 1, so the order must stay. A number
    // outside 1 to 3 hides all three pages.
    enum { Missions = 1, Ranking, Garden };
    DailyMissonHelp->setVisible(type == Missions);
    RanklistHelp->setVisible(type == Ranking);
    PeachGardenHelp->setVisible(type == Garden);
}
