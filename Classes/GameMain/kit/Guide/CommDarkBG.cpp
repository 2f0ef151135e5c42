// The story with which a new player begins: three paragraphs on a scroll, before the tutorial.
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Guide/GuideCallBack.h"
#include "Classes/GameMain/kit/Guide/Typewriter.h"
#include "Classes/GameMain/kit/Guide/openingStory.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "base/Machine.h"
#include "stage/Skeleton.h"

// The phases decide what a tap does. In Opening and Closing it is swallowed; in Telling it first
// completes the paragraph being typed, and the next tap brings the following one. After the last
// paragraph, tellNext closes the layer.
class CommDarkBG : public Screen<CommDarkBG> {
public:
    static void describe(Spec& s) { s.click("BtnJumpClick", &Self::skip, "BtnJump").modal(GuideCallBack::touchPriority); }
    void show();

private:
    enum class Phase { Opening, Telling, Closing };
    void loaded() override;
    bool ccTouchBegan(stage::Touch&) override;
    void tellNext();
    void close();
    void handOver();
    void skip();

    Phase phase_ = Phase::Opening;
    // Both the timed close and the skip button hand over, and this lets the tutorial start only
    // once.
    bool handedOver_ = false;
    std::vector<std::string> paragraphs_;    // still to come
    Ref<Typewriter> typewriter_;
    Weak<stage::SkeletonNode> scroll_;
    BIND(Node, SpineNode, txt)
};
SCREEN(CommDarkBG)

static constexpr int storyTag = 1170;

// The layer is found by its tag in the scene, so the answer turns false as soon as it is removed.
// enterCommDarkBG also uses this to avoid a second story.
bool openingStoryShows() { return GameMainScene::scene()->getChildByTag(storyTag); }

void GameMainScene::enterCommDarkBG() {
    if (openingStoryShows()) return;
    CommDarkBG* story = CommDarkBG::createInstance();
    scene()->addChild(story, 10000, storyTag);
    story->show();
}

void CommDarkBG::loaded() {
    setTouchEnabled(true);
    typewriter_ = Typewriter::into(*txt);
}

void CommDarkBG::show() {
    constexpr int scroll = 904;
    // If the figure can't be made, the story is told without a scroll, and close then counts its
    // shutting time as 0.
    if (stage::SkeletonNode* figure = SpineMaker::createSpine(scroll, SpineMaker::Idle::None)) {
        figure->setAnimation(0, "open", false);
        figure->addAnimation(0, "idle", true);
        SpineNode->addChild(figure);
        scroll_ = figure;
    }
    for (const int id : {10001, 10002, 10003}) {
        const GuidePlotTableData* plot = GuidePlotTableData::getById(id);
        // A missing plot is logged and left out. Should all three be missing, the first tellNext
        // closes the layer at once.
        if (plot && !plot->lines.empty()) paragraphs_.push_back(plot->lines.front());
        else logError("guide", "there is no plot %d", id);
    }
    // Until then the phase is Opening, so an early tap can't start the text before the scroll has
    // had time to unroll.
    later(0.8f, &Self::tellNext);
}

void CommDarkBG::tellNext() {
    phase_ = Phase::Telling;
    if (paragraphs_.empty()) {
        close();
        return;
    }
    typewriter_->type({{paragraphs_.front(), 22, white}});
    paragraphs_.erase(paragraphs_.begin());
}

bool CommDarkBG::ccTouchBegan(stage::Touch&) {
    // Each path returns true, so the touch isn't left to what lies below.
    if (phase_ != Phase::Telling) return true;
    if (typewriter_->isTyping()) typewriter_->hurry();
    else tellNext();
    return true;
}

// The tutorial is back after half a second, and the layer goes when the scroll is shut, but never before that.
void CommDarkBG::close() {
    constexpr float untilHandOver = 0.5f;
    phase_ = Phase::Closing;
    txt->setVisible(false);
    // A shutting time of 1.2 seconds hands over at 0.5 and removes the layer after 0.7 more. With
    // 0.3, or without a scroll, the rest is cut to 0 and the layer goes right after the handover.
    const float shutting = scroll_ && scroll_->setAnimation(0, "close", false) ? scroll_->getDuration("close") : 0;
    runAction(Sequence::create({DelayTime::create(untilHandOver), CallFunc::create(this, &CommDarkBG::handOver),
                                DelayTime::create(std::max(shutting - untilHandOver, 0.f)), stage::RemoveSelf::create()}));
}

void CommDarkBG::handOver() {
    if (std::exchange(handedOver_, true)) return;
    role<RoleTutorial>().m_BEnableGuide = true;
    calls::enableChapterGuide();
}

// A skip during the closing may come after the handover; handOver then does nothing, and the layer
// is just removed sooner.
void CommDarkBG::skip() {
    handOver();
    removeFromParent();
}
