/*
 * Builds the guiding layers on top of GuideCallBack: a picture that a tap ends, a hero's showcase,
 * and a choice followed by its dialogues. Each create makes the layer and its contents; the branch
 * story also adds itself to the game scene, while the others are left to the caller. In a branch
 * story, control runs from the PveChoose3 button through selectChooseFunc into sayNext, which
 * repeats after each dialogue until finish.
 */
#include "Classes/GameMain/kit/Guide/GuideLayers.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Gifts/HeroShowcase.h"
#include "Classes/GameMain/kit/Guide/GuidePlot.h"
#include "Classes/GameMain/kit/Guide/Typewriter.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "base/UserDefaults.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

#include <limits>

// ---- A picture

GuideImgLayer* GuideImgLayer::create(Node* picture) {
    auto* layer = stage::create<GuideImgLayer>();
    // A null picture is allowed: if the sprite's file can't be loaded, the player still gets a
    // layer that a tap ends.
    if (picture) layer->addChild(picture);
    return layer;
}

GuideImgLayer* GuideImgLayer::create(const std::string& file, Point at) {
    constexpr int adviser = 901;
    Sprite* picture = Sprite::create(file);
    if (picture) picture->setPosition(at);
    GuideImgLayer* layer = create(picture);
    layer->dim(150);
    if (stage::SkeletonNode* figure = SpineMaker::createSpine(adviser)) {
        // The figure stands 200 to the right of the picture's position and 20 above it, and at
        // depth -1 it lies behind the picture.
        figure->setPosition(at + Point{200, 20});
        figure->setScale(0.7f);
        layer->addChild(figure, -1);
    }
    return layer;
}

bool GuideImgLayer::ccTouchBegan(stage::Touch&) {
    finish();
    return true;
}

void showIntroduction(const std::string& picture, const Callback<>& seen) {
    const Size window = stage::director().getWinSize();
    GuideImgLayer* layer = GuideImgLayer::create(picture, {window.width / 2, window.height / 2});
    layer->setCallBackFunc(seen);
    // The highest possible order keeps the introduction above the scene's other children.
    if (stage::Scene* scene = stage::director().next()) scene->addChild(layer, std::numeric_limits<int>::max());
}

bool showIntroductionOnce(const std::string& key, const std::string& picture, const Callback<>& seen) {
    if (userDefaults().getBool(key)) return false;
    // The key is stored before the picture is shown, so it counts as seen even if the game ends
    // meanwhile. When the result is false, seen isn't called, and the caller has to go on by
    // itself.
    userDefaults().setBool(key, true);
    showIntroduction(picture, seen);
    return true;
}

// ---- A hero

GuideShowHeroLayer* GuideShowHeroLayer::create(int heroId) {
    auto* layer = stage::create<GuideShowHeroLayer>();
    layer->dim(175);
    // The skill buttons get the layer's own touch priority, since a weaker one would leave their
    // taps to the layer.
    layer->addChild(plainShowcase(heroId, touchPriority));
    return layer;
}

// ---- A choice

class PveChoose3 : public Screen<PveChoose3> {
public:
    static void describe(Spec& s) {
        // The last argument is the place of the branch in the step's list, which travels through
        // choose and chosen to selectChooseFunc.
        s.click("chooseAClick", &Self::choose, "chooseABtn", 0).click("chooseBClick", &Self::choose, "chooseBBtn", 1);
        s.click("chooseCClick", &Self::choose, "chooseCBtn", 2).click("menuCallbackClose", &Self::putOff);
    }
    void setData(const GuideTableData&);
    Callback<int> chosen;

private:
    void loaded() override { setMenuChildrenTouchPriority(this, GuideCallBack::touchPriority); }
    void choose(int index) { chosen(index); }
    void putOff();

    BIND(Label, lblTips, lblChooseA, lblChooseB)
    BIND(Node, chooseCBtn)
};
SCREEN(PveChoose3)

static const GuideBranchTableData* branchOf(const GuideTableData& step, int index) {
    // Null for an index outside the list as well as for a branch without a row, so callers have
    // one test for both.
    return index >= 0 && index < std::ssize(step.branches) ? GuideBranchTableData::getById(step.branches[size_t(index)])
                                                           : nullptr;
}

void PveChoose3::setData(const GuideTableData& step) {
    if (const GuidePlotTableData* plot = GuidePlotTableData::getById(step.plotId); plot && !plot->lines.empty())
        lblTips->setString(readMarkup(plot->lines.front()).text);
    if (const GuideBranchTableData* first = branchOf(step, 0)) lblChooseA->setString(first->label);
    if (const GuideBranchTableData* second = branchOf(step, 1)) lblChooseB->setString(second->label);
    // Two branches hide the third button; three or more show it.
    chooseCBtn->setVisible(step.branches.size() > 2);
}

// The step begins again with its screen.
void PveChoose3::putOff() {
    role<RoleTutorial>().m_BEnableGuide = true;
    // The parent is the whole GuideBranchStoryLayer, so the dimming goes too. Its callback isn't
    // made, and the step doesn't count as done.
    if (getParent()) getParent()->removeFromParent();
}

GuideBranchStoryLayer* GuideBranchStoryLayer::create(const GuideTableData& step) {
    auto* layer = stage::create<GuideBranchStoryLayer>();
    layer->dim(175);
    layer->stepId_ = step.id;
    PveChoose3* choice = PveChoose3::createInstance();
    choice->setData(step);
    // The choice reports to the layer, which must therefore outlive it; being its child, the
    // choice goes with the layer.
    choice->chosen = {layer, &GuideBranchStoryLayer::selectChooseFunc};
    layer->addChild(choice);
    layer->choice_ = choice;
    GameMainScene::scene()->addChild(layer, 0, BranchStory);
    return layer;
}

void GuideBranchStoryLayer::selectChooseFunc(int index) {
    if (choice_) choice_->removeFromParent();
    const GuideTableData* step = GuideTableData::getById(stepId_);
    // A branch that is missing or has no plots records no choice and leaves plots_ empty, so
    // sayNext finishes at once.
    if (const GuideBranchTableData* branch = step ? branchOf(*step, index) : nullptr; branch && !branch->plots.empty()) {
        // The choice is filed under the step after the current guide value: at value 41, under 42.
        role<RoleCampaign>().guideChoices.emplace(Role::self()->GetRoleValue(RV_GUIDE) + 1, branch->id);
        plots_ = branch->plots;
    }
    sayNext();
}

// Each dialogue calls this again when it ends. Two plots thus give two dialogues, and the third
// call finds the list empty and finishes the layer.
void GuideBranchStoryLayer::sayNext() {
    const GuideTableData* step = GuideTableData::getById(stepId_);
    if (plots_.empty() || !step) {
        finish();
        return;
    }
    GuidePlot* dialogue =
        GuidePlot::create(plots_.front(), {.animateIn = step->entrance, .sound = step->sound, .hideSkip = step->hideSkip});
    // Taken off this layer's own copy, so the table row keeps its plots.
    plots_.erase(plots_.begin());
    dialogue->setCallBackFunc({this, &GuideBranchStoryLayer::sayNext});
    addChild(dialogue, 1, Dialogue);
}
