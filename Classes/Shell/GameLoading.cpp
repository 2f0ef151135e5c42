/*
 * Draws the loading screen's picture, progress bar, running figure and tips. loaded() must come
 * before the other calls, because it builds the gauge and notes where the tip label belongs.
 * showTips() fills a list that loadingTipsReplace() empties by one tip per call, and the action it
 * starts ends by calling it again. GameLoadingNew picks its picture by the player's level,
 * recharge and purchases, while GameLoading overrides that choice with one fixed row.
 */
#include "Classes/Shell/GameLoading.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "base/Machine.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

SCREEN(GameLoadingNew)
SCREEN(GameLoading)

void GameLoadingNew::loaded() {
    // The effects move the label, so each tip is put back here before it shows.
    tipsHome_ = TipText->getPosition();
    bar_ = gauge(*ProgressBar, Grow::Right);

    ProgressBarEffectNode->setTouchEnabled(false);
    if (stage::SkeletonNode* runner = SpineMaker::createSpine(130010, SpineMaker::Idle::None)) {
        runner->setPosition(5, 50);
        runner->setAnimation(0, "jindutiao", true);
        ProgressBarEffectNode->addChild(runner);
        runner_ = runner;
    }
    runAinimation();
}

// The delegate names this same method, so each report from the player starts "idle" again.
void GameLoadingNew::runAinimation() {
    stage::TimelinePlayer* player = stage::timelineOf(this);
    if (!player || !player->has("idle")) return;
    player->setDelegate({this, &GameLoadingNew::runAinimation});
    player->run("idle");
}

void GameLoadingNew::showProgress(float bar, float figure) {
    // The gauge counts hundredths of a percent, so fractions still move it: 37.5 becomes 3750 of
    // 10000.
    bar_.set(int64_t(bar * 100), 10000);
    // A share of the view's width: at 50 in a view 600 wide the figure stands at x = 300.
    if (runner_) runner_->setPositionX(figure * ProgressBarEffectNode->getViewSize().width / 100);
    Percentage->setString("%0.0f", figure);
}

void GameLoading::loaded() {
    GameLoadingNew::loaded();
    vorn_LOGO->setVisible(false);
    plith_LOGO->setVisible(true);
}

// ---- The picture

void GameLoading::showPicture() {
    constexpr int first = 1;
    if (const LoadingBgTableData* row = LoadingBgTableData::getById(first)) IMGBg->initWithFile(row->picture);
    else logError("loading", "LoadingBgTableData has no first picture");
}

// Both level bounds are included, but valueTo is not: with 100 to 500, a recharge of 100 or 499
// fits and 500 does not. A negative value bound returns at once, so row.event counts only when
// both bounds are set.
static bool isMeantForPlayer(const LoadingBgTableData& row) {
    const int level = Role::self()->GetRoleValue(RV_LEVEL), recharged = Role::self()->GetRoleValue(RV_RECHARGED);
    if (level < row.levelFrom || level > row.levelTo) return false;
    if (row.valueFrom < 0) return true;
    if (recharged < row.valueFrom) return false;
    if (row.valueTo < 0) return true;
    if (recharged >= row.valueTo) return false;

    constexpr int unlessRecharged = 1, unlessBoughtFirst = 2, firstRecharge = 1;
    if (recharged != 0 && row.event == unlessRecharged) return false;
    const auto& purchases = role<RoleEvents>().activityBlock.purchases;
    const auto bought = purchases.find(firstRecharge);
    return row.event != unlessBoughtFirst || bought == purchases.end() || bought->second < 1;
}

// The next one of those that are meant for this player.
void GameLoadingNew::showPicture() {
    // Static, so the turn goes on from one loading screen to the next; the first increment wraps
    // it to 0.
    static size_t turn = size_t(-1);
    std::vector<const LoadingBgTableData*> fitting;
    for (const auto& [id, row] : LoadingBgTableData::dataMap)
        if (isMeantForPlayer(*row)) fitting.push_back(row);
    if (fitting.empty()) return;
    // The list may have become shorter since the last call: from 4, with three rows fitting, 5
    // goes back to 0.
    if (++turn >= fitting.size()) turn = 0;
    IMGBg->initWithFile(fitting[turn]->picture);
}

// ---- Tips

void GameLoadingNew::showTips() {
    tipsLeft_.clear();
    for (const auto& [id, tip] : LoadingTipsTableData::dataMap) tipsLeft_.push_back(tip);
    loadingTipsReplace();
}

static stage::FiniteTimeAction* getRandAction(int kind) {
    constexpr float seconds = 0.5f;
    constexpr Point left{-200, 0};
    switch (kind) {
        case 0: return MoveBy::create(seconds, left);
        case 1: return stage::RotateBy::create(seconds, 360, 0);
        case 2: return FadeOut::create(seconds);
        case 3: return stage::JumpBy::create(seconds, left, 20, 5);
        case 4: return stage::ScaleBy::create(seconds, 2);
        default: return getRandAction(FunctionInterface::getRand(5));
    }
}

// Each tip shows once, in any order.
void GameLoadingNew::loadingTipsReplace() {
    for (Node* words : std::initializer_list<Node*>{&*LoadingTips, &*TipText}) words->setVisible(!tipsLeft_.empty());
    if (tipsLeft_.empty()) return;
    // The last effect may have moved, faded, scaled or turned the label, so all four are reset.
    TipText->setPosition(tipsHome_);
    TipText->setOpacity(255);
    TipText->setScale(1);
    TipText->setRotation(0);

    const auto next = tipsLeft_.begin() + FunctionInterface::getRand(int(tipsLeft_.size()));
    // Refers to the table row and not to the list entry, so it outlives the erase.
    const LoadingTipsTableData& tip = **next;
    tipsLeft_.erase(next);
    TipText->setString(tip.text);
    // The duration is in milliseconds: 3000 holds the tip for 3 seconds before its half-second
    // effect. After the last tip the callback finds the list empty and hides both labels.
    TipText->runAction(Sequence::create({DelayTime::create(float(tip.duration) / 1000), getRandAction(tip.effect),
                                         CallFunc::create(this, &GameLoadingNew::loadingTipsReplace)}));
}
