// The heroes of the first two days: one for each of three goals, and a last one for who has reached them all.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StepHeroRules.h"
#include "Classes/public/TaskRules.h"
#include "protocol/gift.h"
#include "protocol/offer.h"

// Shows three goals, each with a hero to claim, and an end gift for who has reached all three,
// beside a countdown. A repeated tick draws the clock and closes the dialog once the time has run
// out, while show() draws the goals and the end gift. The heroes of the goals are claimed as
// ordinary achievements and the end gift by a request of its own; a successful reply to either
// draws the dialog again. Whether the end gift was taken is kept in the role's event block, not in
// the dialog.
class Activity_StepHeroGift : public Screen<Activity_StepHeroGift, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::CloseClick, "Close")
            .click("getBtnClick", &Self::getBtnClick, "getBtn")
            .clickEach("getBtn%dClick", 1, 3, &Self::claim)
            .clickEach("heroBtn%dClick", 1, 3, &Self::showHero)
            .click("gotoBtn1Click", &Self::openCampaign, "gotoBtn1")
            .click("gotoBtn3Click", &Self::openCards, "gotoBtn3")
            .reply(&Self::claimed)
            .reply(&Self::endGiftTaken);
    }
    void show();

private:
    void loaded() override;
    void showGoal(int place);
    void onUpdateTime();

    void CloseClick();
    void getBtnClick();
    // The buttons count from 1 and the goals from 0, so getBtn1Click claims goals[0].
    void claim(int number) { mainScene().NCTakeAchievement(stepHero::goals[number - 1]); }
    void showHero(int number);
    void openCampaign() { mainScene().enterPveLayer(false); }
    void openCards() {
        if (functionOpen(Building::Mall)) openMall(MallTab::Cards);
    }

    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);
    void endGiftTaken(const STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT_RTN&);

    BIND(Label, lblProcess, Time)
    BIND(Node, NodeToGetSSR, NodeGotSSR, SpineHero)
    BoundList<Sprite> HeroIcon{*this, "HeroIcon%d", 1, 3};
    BoundList<Label> lblName{*this, "lblName%d", 1, 3}, lblDes{*this, "lblDes%d", 1, 3}, lblNum{*this, "lblNum%d", 1, 3};
    BoundList<Node> NodeUndo{*this, "NodeUndo%d", 1, 3}, NodeDid{*this, "NodeDid%d", 1, 3}, NodeGot{*this, "NodeGot%d", 1, 3};
};
SCREEN(Activity_StepHeroGift)

static int& endGift() { return role<RoleEvents>().activityBlock.stepGift; }
// The id comes from the configuration. The result is null if no hero has that id, so both callers
// test it.
static const HeroTableData* endHero() { return HeroTableData::getById(CMakeConfigInt::GetValueToInt("giveHeroEndGift")); }

void GameMainScene::enterStepHeroGiftUI() {
    if (auto* s = pop<Activity_StepHeroGift>(1, 1157)) {
        s->show();
        s->setVisible(true);
    }
}

void Activity_StepHeroGift::loaded() {
    setOperatorState();
    if (const HeroTableData* hero = endHero()) loopIn(*SpineHero, hero->figure);
    onUpdateTime();
    every(1, &Self::onUpdateTime);
}

void Activity_StepHeroGift::show() {
    lblProcess->setString("%d/3", stepHero::goalsDone());
    // Anything but lastGiftTaken counts as still to be had, even while goals are missing;
    // getBtnClick() looks at the goals when the button is tapped.
    NodeToGetSSR->setVisible(endGift() != stepHero::lastGiftTaken);
    NodeGotSSR->setVisible(endGift() == stepHero::lastGiftTaken);
    for (int place = 0; place < 3; ++place) showGoal(place);
}

void Activity_StepHeroGift::showGoal(int place) {
    const AchievementTableData* goal = AchievementTableData::getById(stepHero::goals[place]);
    if (!goal) return;
    // The goal's displayItem is looked up as an item here, for name and icon, and as a hero in
    // showHero(), so the two tables share the id.
    if (const ItemTableData* hero = ItemTableData::getById(goal->displayItem)) {
        lblName[place]->setString(hero->name);
        initItemIconWithID(*HeroIcon[place], hero->id);
    }
    int progress = 0, target = 0;
    const bool complete = Role::self()->getAchievementProgress(goal->id, progress, target), taken = isAchievementTaken(goal->id);
    lblDes[place]->setString(goal->description);
    lblNum[place]->setString("%d", firstRewardCount(*goal));
    // An incomplete goal shows NodeUndo. Once it is complete, NodeDid offers the claim until the
    // hero is taken, and then NodeGot stands in its place.
    NodeUndo[place]->setVisible(!complete);
    NodeDid[place]->setVisible(complete && !taken);
    NodeGot[place]->setVisible(taken);
}

void Activity_StepHeroGift::onUpdateTime() {
    const int rest = int(stepHero::endTime() - TimeOffSetManager::getServerUTCSecond());
    // The clock is held at 0 because rest can be below it on the last tick. At exactly 0 the
    // dialog still stays; at -1 it closes.
    Time->setString(clockText(std::max(rest, 0)));
    if (rest < 0) dismiss();
}

// ---- What each tap does

void Activity_StepHeroGift::CloseClick() {
    dismiss();
    refreshAllDots();
}

void Activity_StepHeroGift::showHero(int number) {
    const AchievementTableData* goal = AchievementTableData::getById(stepHero::goals[number - 1]);
    if (goal && HeroTableData::getById(goal->displayItem)) mainScene().enterFarmousHeroDetail(goal->displayItem, 5);
}

void Activity_StepHeroGift::getBtnClick() {
    if (stepHero::goalsDone() < 3) toast("STEPHERO_GETHEROTIPS");
    else request(STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT{}, {.wait = true, .once = true});
}

// ---- What each reply does

bool Activity_StepHeroGift::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // Claims of other tasks are answered by the same type of reply, so one that is not for these
    // three goals is turned down with false.
    if (!r.success || !isVisible() || !std::ranges::count(stepHero::goals, r.achievementId)) return false;
    mainScene().enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    show();
    return true;
}

void Activity_StepHeroGift::endGiftTaken(const STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT_RTN& r) {
    if (r.result != 1) return;
    if (const HeroTableData* hero = endHero()) mainScene().enterPaintLayer(hero->id, false, false);
    // The role's record is written here, and before show(), which reads it: in the other order the
    // gift would still be drawn as not taken.
    endGift() = stepHero::lastGiftTaken;
    show();
}
