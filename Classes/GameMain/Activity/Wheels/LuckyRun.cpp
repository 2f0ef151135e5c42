// The lucky run: a light goes round a board, and what lies on its last cell is won. Each kind of dice has a board of its own.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Goals/EventTaskList.h"
#include "Classes/GameMain/Activity/Wheels/LuckyNews.h"
#include "Classes/GameMain/Activity/Wheels/LuckyPrizes.h"
#include "Classes/GameMain/Activity/Wheels/motions.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/LuckyRunRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "stage/Touch.h"

using luckyRun::cells, luckyRun::modes;

// ================================================================ Rules

static int eventId() { return Role::self()->activities.getOpenActivityIdByType(EventType::LuckyRun); }

// Empty when no event is open; callers then find no marks and no cells.
static std::vector<const LuckyRunItemTableData*> boardOf(int mode) {
    const ActivityTableData* event = ActivityTableData::getById(eventId());
    return event ? luckyRun::boardOf(mode, event->prize) : std::vector<const LuckyRunItemTableData*>();
}

static int markOf(int item, int mode) {
    for (const auto* cell : boardOf(mode))
        if (cell->itemId == item) return cell->mark;
    return 0;
}

// The last two digits count the cells from 1: 207 becomes 6, counted from 0. A code ending in 00
// would give -1 and is held at 0, and one too high is held at the last cell, so the result can
// index the lists of the board.
static int cellOf(int code) { return std::clamp(code % 100 - 1, 0, cells - 1); }    // from 0

// Doesn't check how many dice are held. That is left to the server, and started() turns its
// answers 5 and 6 into a message.
static bool useDice(int mode, int count) {
    return mainScene().request(STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST{mode, count}, {.wait = true, .once = true});
}

// Static, because the dialog keeps a pointer to it. Unlike the wheel's, its "Again" sends no word
// about animation; started() goes by whether the dialog is open.
static constexpr LuckyGame game{luckyRun::diceOf, markOf, [](int mode, int count) { useDice(mode, count); }};

// The light stays where it was, also for the next visit.
static void ran(const STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE& r) {
    if (r.result != 0) return;
    // Ten draws may bring many cells, and the light goes to the first alone. The key depends on
    // the mode, and initItems() reads it again when that board is drawn.
    if (!r.cells.empty()) userDefaults().setInt(Role::getLuckyRunIndexKey(r.mode), cellOf(r.cells.front()));
    role<RoleDrawEvents>().luckyRunRareProgress[r.mode] = r.rareProgress;
}
static const ModelRows stored{ran};

// ================================================================ The board

class LuckyRun : public Screen<LuckyRun> {
public:
    static void describe(Spec& s) {
        s.click("PutongModelBtn", &Self::choose, "PutongModel", 1)
            .click("HaohuaModelBtn", &Self::choose, "HaohuaModel", 2)
            .click("ZhizunModelBtn", &Self::choose, "ZhizunModel", 3)
            .click("OnDrawBtnClick", &Self::run, "draw_btn", 1)
            .click("OnDraw10BtnClick", &Self::run, "draw10_btn", 10)
            .clickEach("menuCallbackItem%d", 1, cells, &Self::showItemInfo)
            .click("GoBtn", &Self::GoBtn)
            .click("menuCallbackHelp", &Self::menuCallbackHelp, "Help")
            .click("LuckyListBtn", &Self::LuckyListBtn, "LuckyList")
            .click("closeBtnClick", &Self::closeBtnClick, "closeBtn")
            .hear(tasksChanged, &Self::updateCurrItemNum)
            .reply(&Self::started)
            .reply(&Self::newsCame)
            .reply(&Self::winnersCame)
            .dot("tips_getdamo", &luckyRun::isshowRedPoint);
    }
    void setData();
    void onUpdateTime() { countDownOrLeave(*timeleft_txt, EventType::LuckyRun); }

private:
    struct OfMode {    // what the page has for each kind of dice
        Bound<Node> animation, tip;
        Bound<Label> dice;
    };

    void loaded() override;
    void initItems();
    void updateCurrItemNum();

    void choose(int mode);
    void showItemInfo(int cell);
    void run(int count);
    void GoBtn() { mainScene().enterLuckyRun_damoGet(); }
    void menuCallbackHelp() { mainScene().OpenLuckyRunHelp(); }
    void LuckyListBtn();
    void closeBtnClick() { mainScene().enterMainPage(); }
    void askForNews() { request(STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_REQUEST{}, {.wait = true}); }

    void started(const STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE&);
    void newsCame(const STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_RESPONSE& r) { news->show(r.entries); }
    void winnersCame(const STRUCT_NS_ACTIVITY_LUCKYRUN_LOG& r) { mainScene().enterLuckyRunXYB(r); }

    void walkTo(int cell);
    void light(const RunStep&);
    void arrived();
    void GetReward();

    // mode_ counts from 1, with 0 before a choice is made, while cell_ counts from 0.
    int mode_ = 0, cell_ = 0;    // where the light is
    STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE last_;
    stage::TouchLock running_;

    BIND(MenuBiaoQianV2, ModelBtn)
    BoundList<MenuItemImage> Item{*this, "Item%d", 1, cells};
    BoundList<Label> num{*this, "num%d", 1, cells};
    BoundList<Node> rare{*this, "rare_img%d", 1, cells}, scarce{*this, "nonmuch_img%d", 1, cells};
    BoundList<Node> Choosed{*this, "Choosed%d", 1, cells};
    OfMode ofMode_[modes]{{{*this, "PutongModelAnimation"}, {*this, "tips_putong"}, {*this, "putongNum"}},
                          {{*this, "HaohuaModelAnimation"}, {*this, "tips_haohua"}, {*this, "haohuaNum"}},
                          {{*this, "ZhizunModelAnimation"}, {*this, "tips_zhizun"}, {*this, "zhizunNum"}}};
    BoundList<Sprite> dice{*this, "dice", 3};    // of the chosen mode: what is held, and on both buttons
    Bound<Node> titles_[4]{{*this, "TitleModelAnimation"},
                           {*this, "TitleModelAnimation2"},
                           {*this, "TitleModelAnimation3"},
                           {*this, "TitleModelAnimation4"}};
    BIND(Node, StartAnimNode, morenTXT)
    BIND(Label, timeleft_txt, itemnum_txt, rareleft_txt)
    BIND(LuckyNews, news)
};
SCREEN(LuckyRun)

void GameMainScene::enterLuckyRun() {
    if (auto* s = page<LuckyRun>()) {
        s->setData();
        uncover(*s, Page::LuckyRun);
        s->onUpdateTime();
    }
}

// As an entry of the hub it is a page of its own, which takes the hub's place.
static Node* openFromHub(ActivityChooseCCB_Type) {
    mainScene().enterLuckyRun();
    return nullptr;
}
static const HubPanels panels{{HubEntry::LuckyRun, openFromHub}};

// ---- How it draws itself

void LuckyRun::loaded() {
    constexpr int lanterns = 227;
    for (const auto& title : titles_) loopIn(*title, lanterns);
    every(1, &Self::onUpdateTime);
}

void LuckyRun::setData() {
    // 0 is no kind of dice, so choosing the first one gets past the opening check of choose(), and
    // the board is drawn anew on each visit even if that kind was chosen last time.
    mode_ = 0;
    ModelBtn->defaultSelect(0, true);
    askForNews();
}

void LuckyRun::initItems() {
    constexpr int firstAnimation = 88;
    for (int i = 0; i < modes; ++i) {
        // Modes 1, 2 and 3 use the effects 88, 89 and 90. Only the chosen one runs; the nodes of
        // the others are emptied, so their effects are put in afresh when chosen.
        if (i == mode_ - 1) loopIn(*ofMode_[i].animation, firstAnimation + i);
        else ofMode_[i].animation->removeAllChildren();
    }
    // The stored cell is clamped because light() uses it as an index. This also sets cell_, from
    // which the next run starts.
    light({.cell = std::clamp(userDefaults().getInt(Role::getLuckyRunIndexKey(mode_)), 0, cells - 1)});

    const auto board = boardOf(mode_);
    for (int i = 0; i < cells; ++i) {
        // A board with fewer prizes than cells hides the rest; with no event open, all are hidden.
        const auto* cell = i < std::ssize(board) ? board[size_t(i)] : nullptr;
        Item[i]->setVisible(cell);
        rare[i]->setVisible(cell && cell->mark == 2);
        scarce[i]->setVisible(cell && cell->mark == 1);
        num[i]->setString(cell ? format("%d", cell->count) : "");
        if (cell) dressButtonAsItem(*Item[i], cell->itemId);
    }
    updateCurrItemNum();
}

void LuckyRun::updateCurrItemNum() {
    const auto held = [](int mode) { return Role::self()->GetItemCountByItemId(luckyRun::diceOf(mode)); };
    for (int i = 0; i < modes; ++i) {
        ofMode_[i].dice->setString("x%d", held(i + 1));
        ofMode_[i].tip->setVisible(i != mode_ - 1 && held(i + 1) > 0);
    }
    for (const auto& picture : dice) initItemIconWithID(*picture, luckyRun::diceOf(mode_), {.plainFrame = true});
    itemnum_txt->setString("x%d", held(mode_));
    // A rare prize begins this count anew, which would tell of it while the light still runs.
    if (const auto* row = LuckyRunModelTableData::getById(mode_); row && !running_.isOn())
        rareleft_txt->setString("%d", int64_t(row->rareAfter) - valueIn(role<RoleDrawEvents>().luckyRunRareProgress, mode_));
}

// ---- What each tap does

void LuckyRun::choose(int mode) {
    if (mode == mode_) return;
    if (running_.isOn()) {
        toast("LUCKYRUN_CANT_CUT_MODEL");
        // Sets the menu back to the kind whose board the light is running on. Should this lead
        // into choose() again, the check at its top ends it.
        return ModelBtn->defaultSelect(mode_ - 1, true);
    }
    mode_ = mode;
    initItems();
}

void LuckyRun::showItemInfo(int cell) {
    const auto board = boardOf(mode_);
    // Cells come counted from 1, hence the step back. A tap beyond the end of a short board does
    // nothing.
    if (cell <= std::ssize(board)) mainScene().enterItemInfo(board[size_t(cell - 1)]->itemId, 1, 1);
}

void LuckyRun::run(int count) {
    constexpr float longest = 20;    // the server's time to answer, and the longest way
    // The request comes last, so a tap during a run, or while the module is not allowed, sends
    // nothing. The lock is taken only once the request is out, for started() and GetReward() are
    // what release it.
    if (running_.isOn() || !serverAllows(Module::LuckyRun) || !useDice(mode_, count)) return;
    running_ = stage::TouchLock(this, longest);
    morenTXT->setVisible(false);
}

void LuckyRun::LuckyListBtn() {
    request(STRUCT_NC_ACTIVITY_LUCKYRUN_LOG{Role::self()->activities.getActivityIdByType(EventType::LuckyRun)}, {.wait = true});
}

// ---- The run

void LuckyRun::started(const STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE& r) {
    constexpr int burst = 91;
    if (!passed(r.result, {{1, "LUCKYRUN_TIME_OFF"}, {5, 6, "LUCKYRUN_COST_ERROR"}, otherwise(nullptr)})) {
        running_.release();
        return morenTXT->setVisible(true);
    }
    last_ = r;
    updateCurrItemNum();
    // An open dialog stands for a draw made by its "Again": the prizes are replaced at once, and
    // the light stays where it is. A reply without cells goes the same way, as it gives the light
    // nowhere to run.
    if (isLuckyDrawShown() || r.cells.empty()) return GetReward();
    playOnceIn(*StartAnimNode, burst);
    walkTo(cellOf(r.cells.front()));
}

// Turns the steps into one sequence: a pause, then the light on that step's cell, and so on up to
// arrived(). Three steps give 3 x 2 + 1 = 7 actions.
void LuckyRun::walkTo(int cell) {
    std::vector<stage::FiniteTimeAction*> way;
    for (const RunStep& step : runSteps(cell_, cell)) {
        way.push_back(DelayTime::create(step.pause));
        // The step is captured by value, as the loop variable is gone by the time the action runs.
        way.push_back(CallFunc::create(this, [step](LuckyRun* s) { s->light(step); }));
    }
    way.push_back(CallFunc::create(this, &Self::arrived));
    stopAllActions();
    runAction(Sequence::create(way));
}

// Each step puts out all cells and lights its own anew, so nothing remains of the step before.
// cell_ follows the light itself, and so walkTo() starts from the cell the player sees lit.
void LuckyRun::light(const RunStep& step) {
    constexpr int tail[] = {255, 220, 200, 175};
    cell_ = step.cell;
    for (const auto& each : Choosed) each->setVisible(false);
    for (int back = 0; back < (step.tail ? int(std::size(tail)) : 1); ++back) {
        // Wraps backwards round the board: with the light on cell 1, the tail lies on cell 0 and
        // then on the last two cells. Adding cells keeps the index from going negative.
        Node& highlight = *Choosed[(cell_ - back + cells) % cells];
        highlight.setVisible(true);
        highlight.setOpacity(tail[back]);
    }
}

void LuckyRun::arrived() {
    std::vector<stage::FiniteTimeAction*> blinks;
    // Five blinks of 0.2 seconds each, so the prizes come a second after the light stops. Each
    // blink ends by fading in, which leaves the cell lit.
    for (int i = 0; i < 5; ++i) blinks.insert(blinks.end(), {FadeOut::create(0.1f), FadeIn::create(0.1f)});
    blinks.push_back(CallFunc::create(this, &Self::GetReward));
    Choosed[cell_]->runAction(Sequence::create(blinks));
    // Asked for after the walk, so this request can't bring news of the prize before the light has
    // reached it.
    askForNews();
}

void LuckyRun::GetReward() {
    // Must come before updateCurrItemNum(), which leaves the rare count alone as long as the lock
    // is on.
    running_.release();
    updateCurrItemNum();
    morenTXT->setVisible(true);
    // A player who has left the page gets no dialog, but the lock is off and the numbers are up to
    // date.
    if (!isShown()) return;
    // The mode of the reply, not mode_, so the marks and "Again" in the dialog belong to the board
    // that was played.
    const LuckyRunModelType mode{last_.mode};
    if (last_.count == 1) mainScene().enterLuckyRun_lucky1(last_.bonus, mode, last_.rewards);
    if (last_.count == 10) mainScene().enterLuckyRun_lucky10(last_.bonus, mode, last_.rewards);
}

// ================================================================ Its dialogs

void GameMainScene::enterLuckyRun_lucky1(int bonus, LuckyRunModelType mode, const std::vector<RewardItem>& rewards) {
    showLuckyDraw({game, int(mode), 1, bonus, rewards});
}
void GameMainScene::enterLuckyRun_lucky10(int bonus, LuckyRunModelType mode, const std::vector<RewardItem>& rewards) {
    showLuckyDraw({game, int(mode), 10, bonus, rewards});
}

void GameMainScene::enterLuckyRun_damoGet() {
    // With no event open there are no tasks to list, and the tap does nothing.
    if (const ActivityTableData* event = ActivityTableData::getById(eventId()))
        showEventTasks(event->tasks, luckyRun::tasksForDice, TasksShown::Next);
}

void GameMainScene::enterLuckyRunXYB(const STRUCT_NS_ACTIVITY_LUCKYRUN_LOG& reply) {
    // These ids belong to LuckyRunItemTableData, unlike those in the wheel's log, so each game
    // brings a lookup of its own.
    const auto prizeOfRow = [](int id) {
        const auto* row = LuckyRunItemTableData::getById(id);
        return row ? RewardItem{.id = row->itemId, .count = row->count} : RewardItem();
    };
    showWinners(reply.entries, prizeOfRow, {.layer = 1, .mark = 200, .popsIn = false});
}
