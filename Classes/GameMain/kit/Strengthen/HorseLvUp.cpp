// The result of a step that has brought a hero a new star or a part of one, or a mount a new level.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/BeforeAndAfter.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"

namespace {

// Whole stars alone, or with the steps towards the next one.
struct StarsShown {
    Bound<Node> withSteps, whole;
    Bound<BitmapLabel> stars, steps, wholeStars;

    // Without a row both forms are hidden and the labels keep their old text. Star 3 with step 2
    // shows withSteps, reading 3 and 2; star 3 with step 0 shows whole, reading 3.
    void show(const HeroStarTableData* row) {
        withSteps->setVisible(row && row->step != 0);
        whole->setVisible(row && row->step == 0);
        if (!row) return;
        stars->setString("%d", row->star);
        steps->setString("%d", row->step);
        wholeStars->setString("%d", row->star);
    }
};

}    // namespace

class HorseLvUp : public Screen<HorseLvUp, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("qianghuaBtn_handler", &Self::dismiss, "qianghuaBtn").click("menuCallbackClose", &Self::dismiss);
    }
    void showTitle(bool starStep);
    void setHorse(const ROLE_ITEM_INFO& before, int64_t mount);

    BIND(BeforeAndAfter, figures)
    StarsShown oldStars{
        {*this, "NodeStarStep1"}, {*this, "NodeStar1"}, {*this, "lblStarNum1"}, {*this, "lblStepNum1"}, {*this, "lblStarNum1_1"}};
    StarsShown newStars{
        {*this, "NodeStarStep2"}, {*this, "NodeStar2"}, {*this, "lblStarNum2"}, {*this, "lblStepNum2"}, {*this, "lblStarNum2_2"}};

private:
    void playTitle() { playTitleIn(*NodeSpineTitle, starStep_ ? "rolestarstep" : "roleupstar"); }

    void showForm(const Bound<Node>&);

    bool starStep_ = false;
    BIND(Node, NodeSpineTitle, heroForm, mountForm)
    BIND(Sprite, oldMount, newMount)
    BIND(Label, oldlv, newlv)
};
SCREEN(HorseLvUp)

void GameMainScene::enterHeroStarUp(const HeroStarTableData* oldStar, const HeroStarTableData* newStar,
                                    const std::vector<int>& oldValues, const std::vector<int>& newValues, int heroId,
                                    int awakening, bool starStep, bool firstLayer) {
    if (auto* s = pop<HorseLvUp>(firstLayer ? 1 : 2, 17)) {
        // Both sides get the same id and awakening, since this step changes neither; only the
        // figures and the stars differ.
        s->figures->showHero({heroId, awakening}, {heroId, awakening});
        s->figures->showValues(oldValues, newValues);
        s->oldStars.show(oldStar);
        s->newStars.show(newStar);
        // This also switches to the hero form, as setHorse does to the mount form, so each way in
        // must call one of the two.
        s->showTitle(starStep);
        s->setVisible(true);
    }
}

void GameMainScene::enterHorseLvUp(const ROLE_ITEM_INFO& before, int64_t mount) {
    if (auto* s = pop<HorseLvUp>(1, 16)) {
        s->setHorse(before, mount);
        s->setVisible(true);
    }
}

void HorseLvUp::showForm(const Bound<Node>& shown) {
    // The forms are told apart by address. The argument must be the member heroForm or mountForm
    // itself; a copy would hide both.
    for (const Bound<Node>* form : {&heroForm, &mountForm}) (*form)->setVisible(form == &shown);
}

static void showMount(Sprite& icon, Label& level, int itemId) {
    initItemIconWithID(icon, itemId);
    // A mount's level follows from its item id, so the id alone is enough to draw either side.
    level.setString("+%d", RoleAssist::getFlagStaticLevel(itemId));
}

void HorseLvUp::setHorse(const ROLE_ITEM_INFO& before, int64_t uuid) {
    showForm(mountForm);
    showMount(*oldMount, *oldlv, before.itemId);
    // The old side comes from the caller's record, the new one from the bag, which must therefore
    // hold the result already. If the mount is not found there, the new side stays as it was.
    if (const Flag* mount = Role::self()->bag.find<Flag>(uuid)) showMount(*newMount, *newlv, mount->info.itemId);
}

void HorseLvUp::showTitle(bool starStep) {
    showForm(heroForm);
    // Kept in a member because playTitle runs later and takes no argument; it picks the animation
    // from this.
    starStep_ = starStep;
    later(0.15f, &Self::playTitle);
}
