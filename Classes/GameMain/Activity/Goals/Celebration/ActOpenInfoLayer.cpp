// A day of the celebration: its gifts and three tracks of tasks. What was claimed on all days opens four final gifts.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/Goals/Celebration/ActOpenInfoLayerCCB.h"
#include "Classes/GameMain/Activity/Goals/eventTasks.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CelebrationRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/DropKind.h"
#include "base/Machine.h"
#include "protocol/gift.h"

// Draws one day of the celebration: its welfare page or a list of tasks, and the final gifts that
// hang on the score. The page itself keeps just the chosen day and track; a tap changes one of
// them and calls refresh(), which reads the rules anew and draws everything. Successful replies
// end in refresh() too. A cell of the list sends the claim for its task itself, but the page gets
// the reply and finds the cell again by the task's id. A repeated tick leaves for the main page
// once the period is over.
class ActOpenInfoCCB : public Screen<ActOpenInfoCCB> {
public:
    static void describe(Spec& s) {
        s.click("IconButtonClick", &Self::IconButtonClick, "IconButton")
            .click("TakeButtonClick", &Self::TakeButtonClick, "TakeButton")
            .click("GotoButtonClick", &Self::GotoButtonClick, "GotoButton");
    }
    void setData(int task);
    void flyReward() const;
    int task() const { return task_; }

private:
    void IconButtonClick();
    void TakeButtonClick();
    void GotoButtonClick() { Role::self()->taskJumpLayer(task_); }

    int task_ = 0, item_ = 0;
    BIND(MenuItemImage, IconButton)
    BIND(Label, GiftInfo, addNum, itemNum, FinishCount)
    BIND(Node, takebtnnode, gotonode, NodeGot, TakeButtonTTF)
    BIND(MenuItem, TakeButton)
};
SCREEN(ActOpenInfoCCB)

enum Track { Welfare, MustDo, Newcomer, Advanced };

class ActOpenInfoLayer : public Screen<ActOpenInfoLayer> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick)
            .click("helpClick", &Self::helpClick)
            .click("Tab_walfareClick", &Self::chooseTrack, "Tab_walfare", Welfare)
            .click("Tab_mustDoClick", &Self::chooseTrack, "Tab_mustDo", MustDo)
            .click("Tab_primaryBattleClick", &Self::chooseTrack, "Tab_primaryBattle", Newcomer)
            .click("Tab_advanceBattleClick", &Self::chooseTrack, "Tab_advanceBattle", Advanced)
            .clickEach("Dayth%dClick", 1, celebration::daysOfPeriod, &Self::chooseDay)
            .clickEach("TakeButton%dClick", 1, finals, &Self::takeFinalGift)
            .reply(&Self::freeTaken)
            .reply(&Self::tierPaid)
            .reply(&Self::packBought)
            .reply(&Self::finalTaken)
            .reply(&Self::taskClaimed)
            .hear(dayChanged, &Self::dayHasChanged);
    }
    void show(int track);

private:
    void loaded() override;
    void refresh();
    void showDots();
    void showTrack();
    void showFinalGifts();
    void onUpdateTime();

    void backBtnClick() { mainScene().enterMainPage(); }
    void helpClick() { mainScene().enterKaiFuQingDianHelpUI(); }
    void chooseTrack(int track);
    void chooseDay(int day);
    void takeFinalGift(int number);

    void showGifts(const std::vector<RewardItem>&);
    void freeTaken(const STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN& r) { showGifts(r.rewards); }
    void tierPaid(const STRUCT_NCS_ROLE_QINGDIAN_CHARGE_GIFT_RTN&) { refresh(); }
    void packBought(const STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT_RTN& r) { showGifts(r.rewards); }
    void finalTaken(const STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN& r) { showGifts(r.rewards); }
    bool taskClaimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);
    void dayHasChanged();

    // This is both the size of lights_ and the last number in the node names, so it has to agree
    // with the layout, which has HeroIcon1 to HeroIcon4 and so on.
    static constexpr int finals = 4;
    // day_ counts from 1, as the names of the day buttons do, while the lists of nodes count from
    // 0 and are read at day - 1.
    int day_ = 1, track_ = Welfare;
    Gauge bar_;
    // Held weakly, so a light may be gone; showFinalGifts() tests each one before use.
    Weak<Node> lights_[finals];
    Ref<ActOpenInfoLayerCCB> welfare_;
    BIND(Label, lblDaysCount, lblActTime, lblProcess)
    BIND(Sprite, processBar, title_heroPic)
    BIND(MenuBiaoQian, days, tracks)
    BIND(Node, Node1, Node2, TipTab_walfare, TipTab_mustDo, TipTab_primaryBattle, TipTab_advanceBattle)
    BIND(NewScrollViewV2, scrollviewDaily, gift_scroll)
    BoundList<MenuItem> Dayth{*this, "Dayth%d", 1, celebration::daysOfPeriod};
    BoundList<Node> TipDayth{*this, "TipDayth%d", 1, celebration::daysOfPeriod};
    BoundList<Sprite> HeroIcon{*this, "HeroIcon%d", 1, finals};
    BoundList<Node> NodeBotBtn{*this, "NodeBotBtn%d", 1, finals}, NodeGot{*this, "NodeGot%d", 1, finals};
    BoundList<Label> lblStep{*this, "lblStep%d", 1, finals}, giftCount{*this, "gift%d_txt", 1, finals};
};
SCREEN(ActOpenInfoLayer)

void GameMainScene::enterKaiFuQingDianInfoUI(int tab) {
    if (auto* s = page<ActOpenInfoLayer>()) {
        s->show(tab);
        uncover(*s, Page::CelebrationInfo);
    }
}

void ActOpenInfoLayer::loaded() {
    // The bar and the lights are made once here, because showFinalGifts() uses them at each
    // refresh().
    bar_ = gauge(*processBar, Grow::Right);
    for (int i = 0; i < finals; ++i) lights_[i] = addRingOfLight(*NodeBotBtn[i]);
    every(1, &Self::onUpdateTime);
}

// ---- How it draws itself

void ActOpenInfoLayer::show(int track) {
    // show() runs again when the day changes, so the welfare page is made and put into the scroll
    // view only the first time. Without this test each call would add another one.
    if (!welfare_) {
        welfare_ = ActOpenInfoLayerCCB::createInstance();
        gift_scroll->addItem(welfare_.get());
        gift_scroll->alignItemsVertically(0);
    }
    // The number comes from outside the class, so whatever is not 0 to 3 falls back to Welfare: 3
    // stays Advanced, 5 becomes 0. Left as it is, 5 would pass for Advanced in showTrack() while
    // no tab stands for it.
    track_ = track >= Welfare && track <= Advanced ? track : int(Welfare);
    day_ = celebration::today();
    // The tabs count from 0 and the days from 1: on day 3 the tab at index 2 is marked.
    days->defaultSelect(day_ - 1, false);
    tracks->defaultSelect(track_, false);
    refresh();
}

static std::string periodOfDays() {
    int period = 0, begin = 0;
    RoleAssist::getKaiFuQingDianTime(role<RoleEvents>().openServerTime, period, begin);
    std::tm first{}, last{};
    // If the period begins at midnight, this is twelve o'clock on its seventh day. A shift of an
    // hour makes that 11:00 or 13:00, still on the same date, whereas six bare days after midnight
    // could end at 23:00 of the day before.
    constexpr int noonOfLastDay = 6 * 86400 + 43200;    // also where the clocks change
    machine->local(begin, first);
    machine->local(int64_t(begin) + noonOfLastDay, last);
    // std::tm counts years from 1900 and months from 0, so a year of 124 and a month of 0 mean
    // January 2024.
    return textOf("ACTIVITY_KAIFUQINGDIAN_OPEN_TIME", first.tm_year + 1900, first.tm_mon + 1, first.tm_mday, last.tm_year + 1900,
                  last.tm_mon + 1, last.tm_mday);
}

// Takes no arguments: day_ and track_ have to be set, and the role's records up to date, before it
// is called. It also needs show() to have run once, since the welfare page does not exist before
// that.
void ActOpenInfoLayer::refresh() {
    lblDaysCount->setString("%d", celebration::getOpenDays());
    if (const auto* row = celebration::rowOf(day_)) title_heroPic->initWithFile(row->titlePicture);
    lblActTime->setString(periodOfDays());
    showDots();
    showTrack();
    showFinalGifts();
}

void ActOpenInfoLayer::showDots() {
    const int today = celebration::today();
    for (int day = 1; day <= celebration::daysOfPeriod; ++day) {
        Dayth[day - 1]->setEnabled(day <= today);
        Dayth[day - 1]->setOpacity(day <= today ? 255 : 120);
        // The chosen day gets no dot of its own, as the dots on its tracks below tell more. A day
        // still to come gets none either, and is not even asked whether something waits.
        TipDayth[day - 1]->setVisible(day <= today && day != day_ && celebration::waits(day));
    }
    // These four look at the chosen day alone, and the track in view is left out in the same way.
    TipTab_walfare->setVisible(track_ != Welfare && celebration::freeGiftWaits(day_));
    TipTab_mustDo->setVisible(track_ != MustDo && celebration::taskIsCanTake(day_));
    TipTab_primaryBattle->setVisible(track_ != Newcomer && celebration::taskXinRenIsCanTake(day_));
    TipTab_advanceBattle->setVisible(track_ != Advanced && celebration::taskJinJieIsCanTake(day_));
}

void ActOpenInfoLayer::showTrack() {
    Node1->setVisible(track_ == Welfare);
    Node2->setVisible(track_ != Welfare);
    // The welfare page draws itself from the day; the tracks after this line need the day's row
    // and a list of cells.
    if (track_ == Welfare) return welfare_->show(day_);
    const ActivityKaiFuQingDianTableData* row = celebration::rowOf(day_);
    if (!row) return;
    const std::vector<int>& tasks = track_ == MustDo ? row->tasks : track_ == Newcomer ? row->newcomerTasks : row->advancedTasks;
    fillList<ActOpenInfoCCB>(*scrollviewDaily, inTaskOrder(tasks), &ActOpenInfoCCB::setData);
}

void ActOpenInfoLayer::showFinalGifts() {
    const ActivityKaiFuQingDianTableData* row = celebration::rowOf(day_);
    const int score = celebration::score();
    // Without a row for the day, or with a score below 0, the bar and the gifts stay as they were
    // last drawn.
    if (!row || score < 0) return;
    lblProcess->setString("%d", score);
    bar_.set(score, row->maxScore);
    const std::vector<QingDianScoreGiftData> gifts = celebration::finalGifts();
    // Bounded by the places in the layout as well as by the gifts: with three gifts the fourth
    // place is left untouched, and a fifth gift would not be shown.
    for (int i = 0; i < std::min(finals, int(gifts.size())); ++i) {
        const QingDianScoreGiftData& gift = gifts[size_t(i)];
        // The first thing in the drop stands for the whole gift, and an empty drop leaves icon and
        // count alone.
        if (const std::vector<RewardItem> things = drops(gift.drop, 1); !things.empty()) {
            initItemIconWithID(*HeroIcon[i], itemShownFor(things.front()));
            giftCount[i]->setString("%d", things.front().count);
        }
        lblStep[i]->setString("%d", gift.score);
        NodeBotBtn[i]->setVisible(!celebration::isFinalTaken(i));
        NodeGot[i]->setVisible(celebration::isFinalTaken(i));
        if (lights_[i]) lights_[i]->setVisible(score >= gift.score);
    }
}

void ActOpenInfoLayer::onUpdateTime() {
    // The last day itself still belongs to the period, so the page is left only when the count has
    // gone past daysOfPeriod.
    if (celebration::getOpenDays() > celebration::daysOfPeriod) mainScene().enterMainPage();
}

void ActOpenInfoCCB::setData(int task) {
    task_ = task;
    const AchievementTableData* row = AchievementTableData::getById(task);
    if (!row) return;
    constexpr int countsMoney = 70;
    const TaskProgress progress = progressOf(task);
    GiftInfo->setString(row->description);
    addNum->setString("+%d", row->exp);
    // Without an item row item_ stays 0, which IconButtonClick() takes as nothing to show.
    if (ItemTableData::getById(row->displayItem)) {
        item_ = row->displayItem;
        dressButtonAsItem(*IconButton, item_);
        if (!row->rewards.empty()) itemNum->setString("%d", firstRewardCount(*row));
    }
    if (row->type == countsMoney) FinishCount->setString(bigNumber(progress.done) + "/" + bigNumber(progress.target));
    else FinishCount->setString("%d/%d", progress.done, progress.target);
    // This node stays on after the claim, since a taken task is still complete. The button and its
    // caption are therefore hidden one by one below, and NodeGot shows instead.
    takebtnnode->setVisible(progress.isComplete);
    TakeButton->setVisible(!progress.isTaken);
    TakeButton->setEnabled(progress.canTake());
    TakeButtonTTF->setVisible(!progress.isTaken);
    gotonode->setVisible(progress.isOpen());
    NodeGot->setVisible(progress.isTaken);
}

// ---- What each tap does

void ActOpenInfoLayer::chooseTrack(int track) {
    track_ = track;
    refresh();
}
void ActOpenInfoLayer::chooseDay(int day) {
    day_ = day;
    refresh();
}

// Before its score is reached, and after it was taken, it only shows what it is.
void ActOpenInfoLayer::takeFinalGift(int number) {
    constexpr int heroPage = 8;
    const std::vector<QingDianScoreGiftData> gifts = celebration::finalGifts();
    // The buttons count from 1 and are there even when there are fewer gifts. With three gifts,
    // number 4 ends here; number 3 reads index 2.
    if (number > std::ssize(gifts)) return;
    const QingDianScoreGiftData& gift = gifts[size_t(number - 1)];
    if (celebration::score() >= gift.score && !celebration::isFinalTaken(number - 1)) {
        // The server gets the place counted from 0, the same as isFinalTaken(): TakeButton2Click
        // sends 1.
        request(STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT{number - 1}, {.wait = true, .once = true});
        return;
    }
    const std::vector<RewardItem> things = drops(gift.drop, 1);
    const int item = things.empty() ? 0 : itemShownFor(things.front());
    // A hero opens the hero's page and any other item its details. An empty drop gives 0, which
    // the last test turns away.
    if (HeroTableData::getById(item)) mainScene().enterFarmousHeroDetail(item, heroPage);
    else if (item) mainScene().enterItemInfoSecondPop(item);
}

void ActOpenInfoCCB::TakeButtonClick() {
    if (bagRoom(1)) mainScene().NCTakeAchievement(task_);
}

void ActOpenInfoCCB::IconButtonClick() {
    if (!item_) return;
    const std::vector<RewardItem> rewards = rewardsOfTask(task_);
    // Looks for a reward that is not of kind Item but is shown by the icon's item, as its amount
    // is worth telling: 500 of a currency open the details with 500. If there is none, the details
    // open with a count of 1.
    const auto isShownMoney = [&](const RewardItem& r) { return r.kind != DropKind::Item && itemShownFor(r) == item_; };
    const auto money = std::ranges::find_if(rewards, isShownMoney);
    mainScene().enterItemInfo(item_, money == rewards.end() ? 1 : money->count, 0);
}

// ---- Replies, and midnight. The records have changed before.

void ActOpenInfoLayer::showGifts(const std::vector<RewardItem>& rewards) {
    mainScene().enterGiftBagPrompt(rewards);
    refresh();
}

void ActOpenInfoCCB::flyReward() const {
    // A zero point given to convertToWorldSpaceAR() is the button's anchor point in world
    // coordinates, so the flight starts at the icon. It carries the item shown with a count of 1,
    // whatever the task pays.
    mainScene().flyAnimation_RewardItem({.kind = DropKind::Item, .id = item_, .count = 1}, IconButton->convertToWorldSpaceAR({}));
}

bool ActOpenInfoLayer::taskClaimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    if (!r.success || !isVisible()) return false;
    // This has to come before refresh(), which fills the list again, so that the icon still lies
    // where the player tapped. The cast passes over children that are not task cells.
    for (const auto& child : scrollviewDaily->getNodeContainer()->getChildren())
        if (const auto* cell = dynamic_cast<const ActOpenInfoCCB*>(&*child); cell && cell->task() == r.achievementId)
            cell->flyReward();
    refresh();
    return true;
}

void ActOpenInfoLayer::dayHasChanged() {
    // If the recorded week lies behind the current period, the page is left. Otherwise show() is
    // called and not refresh(), because it also moves day_ to the new day; the chosen track is
    // kept.
    if (role<RoleEvents>().openCelebrationWeek < celebration::period()) mainScene().enterMainPage();
    else show(track_);
}
