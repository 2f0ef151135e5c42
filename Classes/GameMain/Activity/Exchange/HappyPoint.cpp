// Happy points: what the player recharges brings a score that buys things, and socks with three gifts in each.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Module.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"

// Runs the event page where score buys goods and socks are opened for gifts, all drawn from one
// shared state that points() hands out by reference. A cell opens the question, the question sends
// the exchange, and the reply lands on the page, which stores the new state, starts the item's
// flight and redraws. Opening a sock takes the same path, from the page or from the award popup,
// and ends in the award popup. A reply has to store its state before anything is drawn, since the
// page, the cells and the popup read their numbers through points().
static Activity_ScoreSocks& points() { return role<RoleGameEvents>().scoreSocksInfo.state; }
static bool mayPlay() { return serverAllows(Module::HappyPoints) && activityOpen(EventType::HappyPoints); }

// Used by the page and by the award popup's button for one more sock; whichever asks,
// HappyPoint::sockOpened handles the reply.
static void askToOpenSock(MessageHandlerInterface& asker) {
    asker.request(STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS{}, {.wait = true, .once = true});
}

// ================================================================ What the score buys

class HappyPointCCB : public Screen<HappyPointCCB> {
public:
    static void describe(Spec& s) { s.click("iconBtn", &Self::iconBtn).click("getBtn", &Self::getBtn); }
    void setData(const ActivityChongZhiScoreTableData&);

private:
    void iconBtn();
    void getBtn();

    int entry_ = 0;
    // Worked out when the cell is drawn and trusted by getBtn, so the cells must be filled again
    // whenever the score changes.
    bool canExchange_ = false;
    BIND(Sprite, Item)
    BIND(Label, Num1, gold, name, num)
    BIND(Node, Buttoncang, shangxian, RMB, duihuantxt1, duihuantxt2)
};
SCREEN(HappyPointCCB)

void HappyPointCCB::setData(const ActivityChongZhiScoreTableData& row) {
    constexpr Color tooFew{131, 115, 93};
    entry_ = row.id;
    // Both texts are hidden before the item lookup, so a row with an unknown item shows neither
    // when it returns early.
    duihuantxt1->setVisible(false);
    duihuantxt2->setVisible(false);
    const ItemTableData* item = ItemTableData::getById(row.item);
    if (!item) return;
    name->setString(item->name);
    initItemIconWithID(*Item, item->id);
    num->setString("%d", row.count);

    // A row with no entry in taken counts as 0. With a limit of 5, a taken of 4 shows "4/5" and
    // the button; a taken of 5 shows "5/5" and shangxian in its place.
    const int taken = valueIn(points().taken, row.id, 0);
    Num1->setString("%d/%d", taken, row.limit);
    Buttoncang->setVisible(taken < row.limit);
    shangxian->setVisible(taken >= row.limit);

    gold->setString("%d", row.cost);
    // A score equal to the cost is enough: 100 points buy a row that costs 100, while 99 tint RMB
    // with tooFew and show duihuantxt2.
    canExchange_ = points().score >= row.cost;
    RMB->setColor(canExchange_ ? white : tooFew);
    duihuantxt1->setVisible(canExchange_);
    duihuantxt2->setVisible(!canExchange_);
}

void HappyPointCCB::iconBtn() {
    if (const auto* row = ActivityChongZhiScoreTableData::getById(entry_)) mainScene().enterItemInfo(row->item, 1, 1);
}

void HappyPointCCB::getBtn() {
    // Nothing is sent from here: an affordable row only opens the question, and the request waits
    // for OKClick.
    if (canExchange_) mainScene().enterHappyPointSure(entry_);
    else toast("HappyPoint_jifenbuzu");
}

// ---- The question before it

class HappyPointSure : public Screen<HappyPointSure, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::OKClick, "OK")
            .click("cancelClick", &Self::dismiss, "cancel")
            .click("closeBtnClick", &Self::dismiss);
    }
    void setData(int entryId);
    void playFlyAnimation();

private:
    void OKClick();

    // Stays -1 until setData has found both the row and its item.
    int entry_ = -1;
    BIND(Sprite, ItemIcon)
    BIND(Label, ItemName, jinfennum, lblCount)
};
SCREEN(HappyPointSure)

void GameMainScene::enterHappyPointSure(int entryId) {
    if (auto* s = showLocked<HappyPointSure>(2, 1002)) s->setData(entryId);
}

void HappyPointSure::setData(int entryId) {
    const auto* row = ActivityChongZhiScoreTableData::getById(entryId);
    // A missing row gives a null item too, so the one check below covers both lookups before row
    // is read.
    const ItemTableData* item = row ? ItemTableData::getById(row->item) : nullptr;
    if (!item) return;
    entry_ = entryId;
    lblCount->setString("%d", row->count);
    lblCount->setVisible(row->count >= 1);
    initItemIconWithID(*ItemIcon, item->id);
    ItemName->setString(item->name);
    ItemName->setColor(getItemColorByQuality(item->quality));
    jinfennum->setString("%d", row->cost);
}

void HappyPointSure::OKClick() {
    // The popup does not close itself here. An accepted exchange closes it through
    // playFlyAnimation, and a refused one leaves it open for another try.
    if (mayPlay()) mainScene().request(STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE{entry_}, {.wait = true, .once = true});
}

// Called by HappyPoint::exchanged once the server has agreed. The flight starts from the icon's
// place in world space, so that place is read before the popup is dismissed.
void HappyPointSure::playFlyAnimation() {
    if (const auto* row = ActivityChongZhiScoreTableData::getById(entry_))
        mainScene().flyAnimation_RewardItem({DropKind::Item, row->item, row->count}, ItemIcon->convertToWorldSpaceAR({}));
    dismiss();
}

// ================================================================ A sock has been opened

class HappyPoint_Award : public Screen<HappyPoint_Award, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("sureBtn", &Self::dismiss).click("sure2Btn", &Self::dismiss).click("OpenMoreBtn", &Self::OpenMoreBtn);
    }
    void setData(const std::vector<RewardItem>&);

private:
    void loaded() override { m_bPopAction = false; }
    void opened();
    void OpenMoreBtn() { askToOpenSock(mainScene()); }

    // A copy, because the cells are built only after the sock's animation, when the reply that
    // brought the rewards may be gone.
    std::vector<RewardItem> rewards_;
    // The nodes are named from item1 to item3, but the list is indexed from 0.
    BoundList<Node> item{*this, "item%d", 1, 3};
    BIND(Label, retryyuanbao)
    BIND(Node, Animation, yincang, Tips1, Tips2)
};
SCREEN(HappyPoint_Award)

void GameMainScene::enterHappyPointAward(const std::vector<RewardItem>& rewards) {
    if (auto* s = showLocked<HappyPoint_Award>(1, 201)) s->setData(rewards);
}

void HappyPoint_Award::setData(const std::vector<RewardItem>& rewards) {
    constexpr int openingSock = 930006;
    rewards_ = rewards;
    // sockOpened has already stored the reply's state, so this is the count after the opening, not
    // before it.
    retryyuanbao->setString("%d", points().socks);
    // yincang stays hidden until the animation ends and opened() shows it, so the gifts are not
    // given away early.
    yincang->setVisible(false);
    playOnceIn(*Animation, openingSock, {this, &Self::opened});
}

void HappyPoint_Award::opened() {
    yincang->setVisible(true);
    for (int i = 0; i < item.size(); ++i) {
        // Each place is emptied even when it gets no new cell, so a second run on the same popup
        // leaves no old gifts. With two rewards, the third place ends up empty; rewards past the
        // third are not drawn.
        item[i]->removeAllChildren();
        if (i >= std::ssize(rewards_)) continue;
        auto* cell = BagGiftOpenInfoCCB::createInstance();
        cell->setData(rewards_[size_t(i)], false, false);
        item[i]->addChild(cell);
    }
    Tips1->setVisible(points().socks >= 1);
    Tips2->setVisible(points().socks < 1);
    runTimeline(*this, "onetime");
}

// ================================================================ The page

class HappyPoint : public Screen<HappyPoint>, public HubPanel {
public:
    // The page takes all three replies, also those to requests that the question and the award
    // popup send through mainScene().
    static void describe(Spec& s) {
        s.click("menuCallbackHelp", &Self::menuCallbackHelp)
            .click("gaishuClick", &Self::gaishuClick, "gaishu")
            .click("lingquBtnClick", &Self::lingquBtnClick, "lingquBtn")
            .click("chongzhiBtnClick", &Self::chongzhiBtnClick, "chongzhiBtn")
            .reply(&Self::claimed)
            .reply(&Self::sockOpened)
            .reply(&Self::exchanged);
    }

private:
    void loaded() override;
    void open(ActivityChooseCCB_Type) override { setData(0); }
    void setData(int scrollTo);
    // run is the begin time of the event, used as the mark that tells one run from another.
    void showSocks(int run);
    void fillGifts(int scrollTo);
    void newSockComes();
    void newSockIsThere();

    void menuCallbackHelp() { mainScene().enterHappyPointHelp(); }
    void gaishuClick();
    void lingquBtnClick();
    void chongzhiBtnClick();
    bool claimed(const STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE_RESULT&);
    bool sockOpened(const STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS_RESULT&);
    bool exchanged(const STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE_RESULT&);

    bool ready_ = true;    // not while a new sock drops in
    BIND(MenuItem, gaishu, lingquBtn, chongzhiBtn)
    BIND(BitmapLabel, CoinNum)
    BIND(Label, MoneyNum, Num1, Time, chongzhinum, jifennum)
    BIND(Node, NewGet, Tips1, Tips2, shinning)
    BIND(NewScrollViewV2, GiftView)
};
SCREEN(HappyPoint)
static const HubPanels panels{{HubEntry::HappyPoints, newPanel<HappyPoint>}};

void HappyPoint::loaded() {
    constexpr int glow = 930004;
    // The glow loops from loading on and is hidden at once; showSocks and newSockIsThere then only
    // switch its visibility.
    loopIn(*shinning, glow);
    shinning->setVisible(false);
}

void HappyPoint::setData(int scrollTo) {
    // scrollTo is the entry to bring into view after the redraw, or 0 for none. Without an open
    // run the method returns and leaves the page as it was.
    const auto run = Role::self()->activities.getOpenActivityInfo(EventType::HappyPoints);
    if (run.activityId == 0) return;
    Time->setString(periodTextToTheHour(run));
    showSocks(run.beginTime);
    MoneyNum->setString("%d", points().sockNumber);
    Num1->setString("%d", points().score);
    chongzhinum->setString("%d", CMakeConfigInt::GetValueToInt("SCORE_CHONGZHI_BASE", 1));
    jifennum->setString("%d", CMakeConfigInt::GetValueToInt("SCORE_FREE", 1));
    // claimed decides all three together: once the free score is taken, Tips2 replaces Tips1 and
    // the button goes dead.
    Tips1->setVisible(!points().claimed);
    Tips2->setVisible(points().claimed);
    lingquBtn->setEnabled(!points().claimed);
    fillGifts(scrollTo);
}

// ---- The socks. The device remembers how many the player has seen in this run of the event.

void HappyPoint::showSocks(int run) {
    // The role id is part of both keys, so two roles on one device do not share a count.
    const std::string lastSocks = format("happypointlastsocks%d", AccountData::s_iRoleID),
                      lastRun = format("happypointlastrun%d", AccountData::s_iRoleID);
    constexpr float pause = 0.6f;
    // A count stored under another run is taken as 0, so the first sock of a new run counts as new
    // even if the old run ended with more.
    const int last = userDefaults().getInt(lastRun) == run ? userDefaults().getInt(lastSocks) : 0, now = points().socks;
    // Stored before the animation starts, not after it. A redraw during the drop then finds last
    // equal to now and does not start a second drop.
    userDefaults().setInt(lastRun, run);
    userDefaults().setInt(lastSocks, now);
    const bool newOnes = now >= 1 && last < now;
    // With last 1 and now 3, the label shows "x1" first, and newSockComes turns it into "x3" after
    // the pause of 0.6 seconds.
    if (newOnes) {
        ready_ = false;
        later(pause, &Self::newSockComes);
    }
    shinning->setVisible(now >= 1 && ready_);
    // While a sock is dropping and no newer one has come, the label is left alone; otherwise a
    // redraw in the pause would show the new count too soon.
    if (ready_ || newOnes) CoinNum->setString(format("x%d", newOnes ? last : now));
}

void HappyPoint::newSockComes() {
    constexpr int fallingSock = 930005;
    constexpr float pause = 0.4f, beat = 0.2f;
    playOnceIn(*NewGet, fallingSock, {this, &Self::newSockIsThere});
    // Reads the count when the drop begins, so a reply that came during the pause is already
    // included.
    CoinNum->setString(format("x%d", points().socks));
    // The label waits 0.4 seconds, grows to double size in 0.2 and shrinks back in 0.2, so the
    // beat ends 0.8 seconds after the drop starts.
    CoinNum->runAction(Sequence::create({DelayTime::create(pause), ScaleTo::create(beat, 2), ScaleTo::create(beat, 1)}));
}

void HappyPoint::newSockIsThere() {
    // Lets gaishuClick open socks again. The glow is decided anew here, because showSocks kept it
    // dark while ready_ was false.
    ready_ = true;
    shinning->setVisible(points().socks >= 1);
}

// ---- The gifts: three in a row

void HappyPoint::fillGifts(int scrollTo) {
    constexpr int inARow = 3;
    const auto& rows = ActivityChongZhiScoreTableData::dataMap;
    const auto fill = [](HappyPointCCB& cell, const auto& row) { cell.setData(*row.second); };
    fillList<HappyPointCCB>(*GiftView, rows, fill, {.flow = Flow::Grid, .columns = inARow});
    if (scrollTo <= 0) return;
    // Rounds up, so that a row that is not full still counts as a line: 7 gifts give (7 + 2) / 3 =
    // 3 lines.
    const int lines = (int(rows.size()) + inARow - 1) / inARow;
    // The divisor is at least 1, so an empty table does not divide by zero.
    const float all = GiftView->getNodeContainer()->getContentSize().height, line = all / float(std::max(lines, 1));
    // Puts the line of the entry at the top of the view, reading the entry id as a place in the
    // list counted from 1. With 3 lines of 100 in a view of 150, entry 5 is on line (5 - 1) / 3 =
    // 1, and y is 150 - 100 * 2 = -50.
    const float y = GiftView->getViewSize().height - line * float(lines - (scrollTo - 1) / inARow);
    // Capped at 0, so the last lines do not leave a gap below the list: entry 7 in the same
    // example gives 50 and is set to 0.
    GiftView->setContentOffsetNew({0, std::min(y, 0.f)});
}

// ---- What each tap does

void HappyPoint::gaishuClick() {
    // A tap is ignored while a new sock drops in, so the count cannot be spent before the player
    // has seen it arrive.
    if (!mayPlay() || !ready_) return;
    if (points().socks > 0) askToOpenSock(*this);
    else toast("HappyPoint_libaobuzu", points().sockNumber);
}

void HappyPoint::lingquBtnClick() {
    if (mayPlay()) request(STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE{}, {.wait = true, .once = true});
}

void HappyPoint::chongzhiBtnClick() {
    if (mayPlay()) mainScene().enterMallRecharge(false);
}

// ---- What each reply does. Refusals are silent, but for the exchange.

bool HappyPoint::claimed(const STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE_RESULT& r) {
    if (r.result != 0) return false;
    // The reply carries the whole state, which takes the place of the old one; setData reads it
    // straight after.
    points() = r.state;
    setData(0);
    return true;
}

bool HappyPoint::sockOpened(const STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS_RESULT& r) {
    // A reply without rewards is treated like a refusal: the state stays and no popup opens.
    if (r.result != 0 || r.rewards.empty()) return false;
    points() = r.state;
    // Comes after the state is stored, because the popup reads the sock count as soon as it is
    // filled.
    mainScene().enterHappyPointAward(r.rewards);
    setData(0);
    return true;
}

bool HappyPoint::exchanged(const STRUCT_NCS_ACTIVITY_SCORESOCKS_EXCHANGE_RESULT& r) {
    if (r.result != 0) {
        toast("HappyPoint_EXCHANGE_fail");
        return false;
    }
    toast("HappyPoint_EXCHANGE");
    points() = r.state;
    // The player may have closed the question before the reply came; then only the toast and the
    // redraw remain.
    if (auto* question = shownScreen<HappyPointSure>()) question->playFlyAnimation();
    // Passing the entry makes the refilled list scroll back to the gift just bought, where the
    // other replies pass 0.
    setData(r.entryId);
    return true;
}

class HappyPoint_Help : public Help<HappyPoint_Help> {};
SCREEN(HappyPoint_Help)

void GameMainScene::enterHappyPointHelp() { showLocked<HappyPoint_Help>(1); }
