// The lucky wheel: keys turn it, and each spin fills a bar of boxes. Five of these are shown at a time.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/CityButton.h"
#include "Classes/GameMain/Activity/Goals/EventTaskList.h"
#include "Classes/GameMain/Activity/Wheels/LuckyPrizes.h"
#include "Classes/GameMain/Activity/Wheels/motions.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/LuckyRunRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "base/UserDefaults.h"
#include "stage/Touch.h"

// ================================================================ Rules

static constexpr int sectors = 8;

static const STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN& wheel() { return role<RoleDrawEvents>().luckyRollData; }
static STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN& progress() { return role<RoleDrawEvents>().luckyRollInfo; }
static int keys() { return Role::self()->GetItemCountByItemId(wheel().keyItemId); }
// A box is known by its threshold and not by its place, so two boxes with the same threshold would
// count as taken together.
static bool isTaken(const LuckyProReward& box) { return std::ranges::count(progress().takenBoxes, box.threshold); }
static bool canTake(const LuckyProReward& box) { return !isTaken(box) && progress().draws >= box.threshold; }

// Five boxes follow the last five once these are all taken.
static int firstShownBox(int perPage) {
    const auto& boxes = wheel().boxes;
    const auto open = std::ranges::find_if_not(boxes, isTaken);
    // The first box not yet taken decides the page: with 5 to a page and boxes 0 to 4 taken,
    // current is 5 and so is the result. When all of ten are taken, the search ends at 10, and the
    // step back to 9 keeps the last page, 5, instead of one past the end. No boxes at all give 0.
    // perPage must not be 0.
    const int current = int(open - boxes.begin()) - (open == boxes.end() && !boxes.empty());
    return current / perPage * perPage;
}

// Compares the row that itemOf() finds, since the dialog passes an item's own id and not the kind
// and id of the offer. The mode is ignored. If an item lies on the wheel twice, the first mark
// counts.
static int markOf(int item, int) {
    for (const LuckyItem& prize : wheel().items)
        if (const ItemTableData* row = itemOf({.kind = prize.kind, .id = prize.itemId}); row && row->id == item)
            return prize.mark;
    return 0;
}

static bool taskWaits() {
    return Role::self()->activities.checkActivityOpenByType(EventType::LuckyRoll) &&
           std::ranges::any_of(wheel().achievements, [](int id) {
               const AchievementTableData* task = AchievementTableData::getById(id);
               return task && task->group == luckyRun::tasksForKeys && Role::self()->canTakeAchievementReward(id);
           });
}

// True only once the request is out, which begin() relies on before it locks. The keys are checked
// first, so with too few of them nothing is sent.
static bool useKeys(int count, bool animate) {
    return holdsItems(wheel().keyItemId, count, "LUCKY_WHEEL_NOT") &&
           mainScene().request(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START{.count = count, .animate = animate},
                               {.wait = true, .once = true});
}

// "Again" asks for no animation, so LuckyRoll::spun() goes straight to the prizes. This is static
// because the dialog keeps a pointer to it.
static constexpr LuckyGame game{[](int) { return wheel().keyItemId; }, markOf, [](int, int count) { useKeys(count, false); }};

static void spun(const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN& r) {
    if (r.result != 0) return;
    countOn(progress().draws, r.count);
    progress().sinceRare = r.sinceRare;
}
static void boxTaken(const STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT& r) {
    // The added threshold is what makes isTaken() true, and so puts out the glow of the box and
    // may bring up the next page.
    if (r.result == 0) progress().takenBoxes.push_back(r.threshold);
}
static const ModelRows stored{spun, boxTaken};

// ================================================================ A prize on the wheel

class Activity_LuckyRollCCB : public Screen<Activity_LuckyRollCCB> {
public:
    static void describe(Spec& s) { s.click("WheelPropIcon_01", &Self::WheelPropIcon_01); }
    void setData(const LuckyItem&);

private:
    void WheelPropIcon_01() {
        if (itemId_) mainScene().enterItemInfo(itemId_, 1, 1);
    }

    int itemId_ = 0;
    BIND(Sprite, itemIcon_img)
    BIND(Label, num_txt)
    BIND(Node, nonmuch_img1, rare_img1)
};
SCREEN(Activity_LuckyRollCCB)

void Activity_LuckyRollCCB::setData(const LuckyItem& item) {
    const ItemTableData* row = itemOf({.kind = item.kind, .id = item.itemId});
    // Without a row the id becomes 0, which makes a tap do nothing.
    itemId_ = row ? row->id : 0;
    if (!row) return;
    initItemIconWithID(*itemIcon_img, row->id);
    num_txt->setString("x%d", item.count);
    nonmuch_img1->setVisible(item.mark == 1);
    rare_img1->setVisible(item.mark == 2);
}

// ================================================================ The page

class LuckyRoll : public Screen<LuckyRoll> {
public:
    static void describe(Spec& s) {
        s.click("beginSelector", &Self::begin, "begin1", 1)
            .click("begin10Selector", &Self::begin, "begin10", 10)
            .click("GetKeySelector", &Self::GetKeySelector)
            .click("luckyRankSelector", &Self::luckyRankSelector)
            .click("helpSelector", &Self::helpSelector)
            .click("closeBtnClick", &Self::closeBtnClick)
            .hear(tasksChanged, &Self::refreshLayer)
            .reply(&Self::spun)
            .reply(&Self::boxTaken)
            .reply(&Self::winnersCame)
            .dot("tips_get", &taskWaits);
    }
    void initShowLayer();
    void onUpdateTime() { countDownOrLeave(*timeNum, EventType::LuckyRoll); }

private:
    // One of the five places on the page, not a box of the table: showBox() fills it with
    // whichever box the current page puts there.
    struct Box {
        Bound<CommItemCCB> item;
        Bound<Node> glow, tip;
        Bound<Label> threshold;
    };

    void loaded() override;
    void refreshLayer();
    void resetProgerssShow();
    void showBox(const Box&, int index);

    void begin(int count);
    void clickItemCallfunc(MenuItem*, int index);
    void GetKeySelector() { mainScene().enterLuckyRoll_damoGet(); }
    void luckyRankSelector() { request(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG{}, {.wait = true}); }
    void helpSelector() { mainScene().enterLuckyRollHelp(); }
    void closeBtnClick() { mainScene().enterMainPage(); }

    void spun(const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN&);
    void boxTaken(const STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT&);
    void winnersCame(const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG_RTN& r) { mainScene().enterLuckyRollLuckyList(r.entries); }
    void getItemCompleted();
    void stopped();

    int sector_ = 0;    // at which the wheel has stopped; 0: it is new
    STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN last_;
    // On from a sent spin until stopped(). It also tells refreshLayer() to hold back the rare
    // count.
    stage::TouchLock turning_;
    Gauge bar_;

    BIND(Node, wheelNode, spine_node)
    BoundList<Activity_LuckyRollCCB> item{*this, "item%d", 1, sectors};
    BIND(Label, cost1_txt, cost10_txt, times_txt, timeNum, score_txt)
    BIND(Sprite, cdProgressSprite)
    Box boxes_[5]{{{*this, "StepBox1"}, {*this, "stepbox1spine_node"}, {*this, "tips_box1"}, {*this, "box1_num"}},
                  {{*this, "StepBox2"}, {*this, "stepbox2spine_node"}, {*this, "tips_box2"}, {*this, "box2_num"}},
                  {{*this, "StepBox3"}, {*this, "stepbox3spine_node"}, {*this, "tips_box3"}, {*this, "box3_num"}},
                  {{*this, "StepBox4"}, {*this, "stepbox4spine_node"}, {*this, "tips_box4"}, {*this, "box4_num"}},
                  {{*this, "StepBox5"}, {*this, "stepbox5spine_node"}, {*this, "tips_box5"}, {*this, "box5_num"}}};
};
SCREEN(LuckyRoll)

void GameMainScene::enterLuckyRoll() {
    if (auto* s = page<LuckyRoll>()) {
        // Filled before it is uncovered. The time is then set at once, as the timer of loaded()
        // may not have ticked yet.
        s->initShowLayer();
        uncover(*s, Page::LuckyRoll);
        s->onUpdateTime();
    }
}

// ---- How it draws itself

void LuckyRoll::loaded() {
    constexpr int ring = 308;
    bar_ = gauge(*cdProgressSprite, Grow::Right);
    // The glows are put in once and keep running; showBox() just shows or hides the nodes they are
    // in.
    for (const Box& box : boxes_) loopIn(*box.glow, ring, "uitongyongquan");
    every(1, &Self::onUpdateTime);
}

void LuckyRoll::initShowLayer() {
    for (int i = 0; i < std::min(item.size(), int(wheel().items.size())); ++i) item[i]->setData(wheel().items[size_t(i)]);
    refreshLayer();
    resetProgerssShow();
}

// A rare prize begins its count anew, which would tell of it while the wheel still turns.
void LuckyRoll::refreshLayer() {
    // With rareAfter 50 and sinceRare 12 the text says 38. During a turn the old text stays, and
    // stopped() has the new one written.
    if (!turning_.isOn()) times_txt->setString(textOf("WALKMALL_FREE_TIME", int64_t(wheel().rareAfter) - progress().sinceRare));
    cost1_txt->setString("%d/%d", keys(), 1);
    cost10_txt->setString("%d/%d", keys(), 10);
}

void LuckyRoll::resetProgerssShow() {
    const auto& boxes = wheel().boxes;
    // firstShownBox() divides by this, so a setting of zero or less becomes 1.
    const int perPage = std::max(CMakeConfigInt::GetValueToInt("LuckyRollBoxNum"), 1);
    const int first = firstShownBox(perPage), last = first + perPage - 1;
    // Keeps the indices below within the table, also when there are no boxes at all.
    if (last >= std::ssize(boxes)) return;

    // The bar covers just the page's own stretch. With 50 as the threshold before this page and
    // 100 as its last, 73 draws fill 23 of 50, while the text says 73/100. At 120 draws the bar
    // stays at 50 of 50.
    const int64_t before = first > 0 ? boxes[size_t(first - 1)].threshold : 0, full = boxes[size_t(last)].threshold;
    bar_.set(std::min<int64_t>(progress().draws, full) - before, full - before);
    score_txt->setString("%d/%d", progress().draws, full);
    for (int i = 0; i < int(std::size(boxes_)); ++i)
        if (first + i < std::ssize(boxes)) showBox(boxes_[i], first + i);
}

void LuckyRoll::showBox(const Box& shown, int index) {
    const LuckyProReward& box = wheel().boxes[size_t(index)];
    const std::vector<RewardItem> content = drops(box.dropId, 1);
    // Only the first thing in the drop stands for the box. Without it the cell keeps its former
    // content, yet the threshold, the glow and the tip are still set.
    if (const ItemTableData* item = content.empty() ? nullptr : itemOf(content.front())) {
        shown.item->setLuckyRollData(index);
        shown.item->setData(item->id, content.front().count, isTaken(box), true);
        shown.item->clickHandler = {this, &Self::clickItemCallfunc};
    }
    shown.threshold->setString(textOf("WALKMALL_FREE_TIME", box.threshold));
    shown.glow->setVisible(canTake(box));
    shown.tip->setVisible(canTake(box));
}

// ---- What each tap does

void LuckyRoll::begin(int count) {
    constexpr float longest = 20;    // the server's time to answer, and the turns
    // The order matters: a turning wheel must stop the tap before useKeys() sends anything, and
    // the lock is taken only when a request is out, since it is the handling of the reply that
    // releases it.
    if (turning_.isOn() || !useKeys(count, true)) return;
    turning_ = stage::TouchLock(this, longest);
    // Undone in stopped(), to which each way through spun() leads, a refusal included.
    calls::keepPurse(this);
}

void LuckyRoll::clickItemCallfunc(MenuItem*, int index) {
    if (index < 0 || index >= std::ssize(wheel().boxes)) return;
    const LuckyProReward& box = wheel().boxes[size_t(index)];
    // The threshold names the box to the server. A box that is not reached yet, or already taken,
    // only shows its first item.
    if (canTake(box)) request(STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX{box.threshold}, {.wait = true, .once = true});
    else if (const auto content = drops(box.dropId, 1); !content.empty())
        if (const ItemTableData* item = itemOf(content.front())) mainScene().enterItemInfo(item->id, 1, 1);
}

// ---- What each reply does

void LuckyRoll::spun(const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN& r) {
    constexpr int rushingLight = 92;
    if (!passed(r.result)) return stopped();
    last_ = r;
    refreshLayer();
    if (!r.animate || r.slots.empty()) return getItemCompleted();
    // Ten draws may bring several slots, but the wheel turns once, to the first. A slot outside 1
    // to 8 is moved to the nearer end of that range.
    const int next = std::clamp(r.slots.front(), 1, sectors);
    playOnceIn(*spine_node, rushingLight);
    // The exchange hands over the old sector while it stores the new one: from 3 to 6 this is
    // sectorTurn(3, 6), and the next turn starts at 6.
    spin(*wheelNode, sectorTurn(std::exchange(sector_, next), next), {this, &Self::getItemCompleted});
}

void LuckyRoll::stopped() {
    // Released first, or refreshLayer() would still leave the rare count as it was.
    turning_.release();
    calls::keepPurse(nullptr);
    refreshLayer();
}

void LuckyRoll::getItemCompleted() {
    stopped();
    resetProgerssShow();
    // The player may have left while the wheel turned. Then the numbers are brought up to date,
    // but no dialog opens over another page.
    if (!isShown()) return;
    if (last_.count == 1) mainScene().enterLuckyRoll_lucky1(last_.bonus, last_.rewards);
    if (last_.count == 10) mainScene().enterLuckyRoll_lucky10(last_.bonus, last_.rewards);
}

void LuckyRoll::boxTaken(const STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
    // Redrawn after a refusal too. Once the last open box of a page is taken, this moves on to the
    // following page.
    resetProgerssShow();
}

// ================================================================ Its dialogs, and its button in the city

struct LuckyRollHelp : Help<LuckyRollHelp> {};
SCREEN(LuckyRollHelp)

void GameMainScene::enterLuckyRollHelp() {
    if (auto* s = pop<LuckyRollHelp>(1)) s->setVisible(true);
}

void GameMainScene::enterLuckyRoll_lucky1(int bonus, const std::vector<RewardItem>& rewards) {
    showLuckyDraw({game, 0, 1, bonus, rewards});
}
void GameMainScene::enterLuckyRoll_lucky10(int bonus, const std::vector<RewardItem>& rewards) {
    showLuckyDraw({game, 0, 10, bonus, rewards});
}

void GameMainScene::enterLuckyRoll_damoGet() { showEventTasks(wheel().achievements, luckyRun::tasksForKeys, TasksShown::Next); }

void GameMainScene::enterLuckyRollLuckyList(const std::vector<luckyrun_log>& log) {
    // It captures nothing, so it converts to the plain function pointer that showWinners() takes.
    // A row that is gone gives an empty prize.
    const auto prizeOfRow = [](int id) {
        const auto* row = LuckyTurnTableItemTableData::getById(id);
        return row ? RewardItem{.id = row->itemId, .count = row->count} : RewardItem();
    };
    showWinners(log, prizeOfRow, {.layer = 1});
}

static void openWheel() {
    // Stores the begin time rather than a flag, so events that begin at different times leave
    // different values.
    userDefaults().setInt(Role::getActLuckyRollStr(),
                          Role::self()->activities.getOpenActivityInfo(EventType::LuckyRoll).beginTime);
    mainScene().enterLuckyRoll();
}
// The click is named after the run, but it opens the wheel.
static constexpr ButtonKind wheelButton{"OnLuckyRunClick", openWheel};
class Activity_LuckyRoll_btn : public CityButton<Activity_LuckyRoll_btn, wheelButton> {};
SCREEN(Activity_LuckyRoll_btn)
