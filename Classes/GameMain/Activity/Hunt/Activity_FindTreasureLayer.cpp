/*
 * Runs the board: a roll, the walk over the cells, and the event that waits where the walk ends. A
 * tap on the dice plays a timeline before the request goes out; the answer is stored at once and
 * then played out step by step until land() shows the event, which stays until it is taken. The
 * drawing methods read the shared state() and not the answers, so each answer has to be stored
 * before anything is drawn. busy_ holds from the answer to a roll until the landing and blocks
 * another roll or a claim in between.
 */
#include "Classes/GameMain/Activity/Hunt/Activity_FindTreasureLayer.h"

#include "Classes/GameMain/kit/Gifts/Flight.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"

using namespace hunt;

SCREEN(Activity_FindTreasureLayer)

void Activity_FindTreasureLayer::describe(Spec& s) {
    s.click("diceClick", &Self::diceClick)
        .click("takeClick", &Self::takeClick)
        .click("yinboxClick", &Self::boxClick, "yinBtn", 1)
        .click("jinboxClick", &Self::boxClick, "jinBtn", 2)
        .click("MapClick", &Self::MapClick)
        .click("LOGClick", &Self::LOGClick)
        .click("helpBtnClick", &Self::helpBtnClick)
        .click("GuessClick", &Self::GuessClick)
        .click("backBtnClick", &Self::backBtnClick)
        .click("OldBusinessmanClick", &Self::OldBusinessmanClick)
        .click("jiandaohandler", &Self::chooseHand, {}, Scissors)
        .click("shitouhandler", &Self::chooseHand, {}, Rock)
        .click("buhandler", &Self::chooseHand, {}, Paper)
        .click("menuCallbackGuessSure", &Self::menuCallbackGuessSure)
        .reply(&Self::rolled)
        .reply(&Self::taken)
        .reply(&Self::boxTaken)
        .reply(&Self::logCame)
        .reply(&Self::mapCame);
}

void GameMainScene::enterActivity_FindTreasureLayer() {
    // Read before setCurrentLayerState overwrites it, since the way back depends on the page
    // before this one.
    const GameMainLayerState from = m_nLayerState;
    auto* s = page<Activity_FindTreasureLayer>();
    if (!s) return;
    s->cameFrom(from);
    setCurrentLayerState(Page::TreasureHunt);
    s->setData();
    s->setVisible(true);
}

// The double mark stands beside the figure. From the cell that brings it, it flies there.
constexpr Point besideTheLord{239, 598}, atTheCell{239, 328};

void Activity_FindTreasureLayer::loaded() {
    laps_ = gauge(*ProgressBg, Grow::Right);
    for (const auto* light : {&yinSun, &jinSun}) frameInLight(**light);
}

// ================================================================ How it draws itself

void Activity_FindTreasureLayer::setData() {
    // Draws the whole page from state(), on entering as well as after a box was taken. With busy_
    // cleared the buttons answer again.
    busy_ = false;
    lblGuessAdd->setVisible(false);
    showBoxes();
    showDice();
    road_.show(state().cells);
    showSteps();
    placeLord(*masterAvata);
    spDoubleTips->setPosition(besideTheLord);
    spDoubleTips->setVisible(state().doublePending >= 1);
    if (state().eventType == Nothing) return rest();
    showWaiting();
    // The event was waiting before the page was drawn, so this runs the timeline with the suffix
    // End in place of the one land() plays.
    runTimeline(*this, landing() + "End");
}

void Activity_FindTreasureLayer::showBoxes() {
    const auto& boxes = role<TreasureHunt>().board.boxes;
    for (const auto& [id, button, light, needed] :
         {std::tuple(1, &yinBtn, &yinSun, &yinBtnLaps), std::tuple(2, &jinBtn, &jinSun, &jinBtnLaps)}) {
        const auto box = boxes.find(id);
        const auto taken = state().boxTaken.find(id);
        // closed implies that the box was found, so the light's test below reads lapsNeeded from a
        // valid entry. A box missing in boxTaken counts as not taken.
        const bool closed = box != boxes.end() && (taken == state().boxTaken.end() || !taken->second);
        (*button)->setEnabled(closed);
        (*light)->setVisible(closed && state().laps >= box->second.lapsNeeded);
        (*needed)->setString(box != boxes.end() ? format("%d", box->second.lapsNeeded) : "");
    }
    quanshu->setString("%d", state().laps);
    laps_.set(state().laps, mostLaps());
}

void Activity_FindTreasureLayer::showDice() {
    dicetimes->setString("%d", state().diceCount);
    lblcost->setVisible(state().freeRolls < 1);
    lblfree->setVisible(state().freeRolls >= 1);
    refreshGuessTries();
}

void Activity_FindTreasureLayer::refreshGuessTries() {
    guesstimes->setString("%d", state().guessChances);
    tips->setVisible(state().guessChances >= 1);
}

void Activity_FindTreasureLayer::showSteps() {
    for (int i = 0; i < steps.size(); ++i) steps[i]->setData(road_[i]);
}

void Activity_FindTreasureLayer::show(Panel shown) {
    // A Panel's value is its index in panels, so the enum and the bound nodes must keep the same
    // order.
    for (int i = 0; i < panels.size(); ++i) panels[i]->setVisible(i == shown);
    // In a duel the button to take appears once an item is waiting, not while the game is still
    // open.
    takeNode->setVisible(shown == News || (shown == Duel && waitingItem()));
}

void Activity_FindTreasureLayer::rest() {
    show(Ready);
    // The note about a new try stays up until this timeline has ended.
    runTimeline(*this, "moren", {lblGuessAdd.get(), [](Node* news) { news->setVisible(false); }});
}

void Activity_FindTreasureLayer::showWaiting() {
    const int kind = state().eventType;
    const bool rewarded = waitingItem();
    if (kind == Guess) {
        // A Guess cell with an item has been played and waits to be taken; without one the hands
        // are still to be chosen.
        show(rewarded ? Duel : Choice);
        if (rewarded) duel_.showResult(hand_);
    } else {
        show(News);
    }
    // A Lucky cell without an item uses the words for Blank, while its picture still follows the
    // real kind.
    const int said = kind == Lucky && !rewarded ? Blank : kind;
    // Event types count from 1 and the arrays from 0, so type 3 shows the entry at index 2.
    for (int i = 0; i < words.size(); ++i) words[i]->setVisible(i + 1 == said);
    for (int i = 0; i < pictures.size(); ++i) pictures[i]->setVisible(i + 1 == kind);
    showGetItem();
}

void Activity_FindTreasureLayer::showGetItem() {
    const ItemTableData* item = waitingItem();
    itemname->setVisible(item);
    itemicon->setVisible(item);
    // Rests on the order of the event types: those before Guess show yinbi when no item waits.
    yinbi->setVisible(!item && state().eventType < Guess);
    if (!item) return;
    initItemIconWithID(*itemicon, item->id);
    nameFind(*itemname, *item, state().eventCount);
}

// ================================================================ A roll, and the walk

void Activity_FindTreasureLayer::diceClick() {
    if (busy_) return;
    // Tested before the dice, so a player with full laps is told so even when no dice are left.
    if (state().laps >= mostLaps()) return toast("MIJINGXUNBAO_BOX_FULL");
    if (state().diceCount < 1 && state().freeRolls < 1) return mainScene().enterActivityFindTreasureTips();
    // busy_ isn't set yet while the dice spin, so the lock keeps touches away until askForRoll
    // releases it.
    rolling_ = stage::TouchLock(this);
    show(Rolling);
    diceani->setVisible(true);
    StepDetail->setVisible(false);
    for (const auto& side : number) side->setVisible(false);
    spDoubleTips->setPosition(besideTheLord);
    Sound::playSound("Sound/dicestart.ogg");
    runTimeline(*this, "DiceStart", {this, &Self::askForRoll});
}

void Activity_FindTreasureLayer::askForRoll() {
    rolling_.release();
    // If the request doesn't go out, no answer will call rolled(), so the page has to return to
    // rest by itself.
    if (!request(STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI{},
                 {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI Error!"}))
        rest();
}

void Activity_FindTreasureLayer::rolled(const STRUCT_NS_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI& r) {
    if (!succeeded(r.result)) return rest();
    // Must come before state() is replaced, or both numbers would be equal. With 2 tries before
    // and 3 in the answer the note appears.
    lblGuessAdd->setVisible(r.rollInfo.guessChances > state().guessChances);
    state() = r.rollInfo;
    road_.show(state().cells);
    road_.lead(r.cells, r.points);
    showBoxes();
    showDice();
    diceani->setVisible(false);
    StepDetail->setVisible(true);
    StepDetail->setString("%d", r.points);
    for (int i = 0; i < number.size(); ++i) number[i]->setVisible(i + 1 == r.points);
    // state() already holds the outcome, which the player sees after the walk. Until land()
    // nothing may be claimed or rolled.
    busy_ = true;
    runTimeline(*this, "DiceStep", {this, &Self::walk});
}

void Activity_FindTreasureLayer::walk() {
    constexpr float pace = 0.55f;
    runTimeline(*this, "walk");
    // The first step is made at once and the next ones follow every 0.55 s. That is longer than
    // the jump of 0.4 s, so one jump ends before the next begins.
    every(pace, &Self::walkStep);
    walkStep();
}

void Activity_FindTreasureLayer::walkStep() {
    constexpr float jump = 0.4f, pause = 0.3f, height = 10;
    // The jump has no offset: the figure stays in its place, and the cells move when walkOn
    // advances the road and showSteps draws it.
    masterAvata->runAction(stage::JumpBy::create(jump, {}, height, 1));
    const bool more = road_.walkOn();
    showSteps();
    if (more) return;
    // After the last step the timer has to stop, or it would keep calling walkStep after the
    // landing.
    stop(&Self::walkStep);
    later(pause, &Self::land);
}

void Activity_FindTreasureLayer::land() {
    busy_ = false;
    // A hand chosen on an earlier cell must not count as a choice on this one.
    hand_ = NoHand;
    showWaiting();
    runTimeline(*this, landing());
}

// ================================================================ What the cell holds

void Activity_FindTreasureLayer::takeClick() {
    if (busy_ || !bagRoom(1)) return;
    if (state().eventType == Nothing) return rest();
    // Item and kind are noted before the request, because the answer replaces state() and taken()
    // could no longer read them there. 0 stands for no item to fly.
    flyingItem_ = waitingItem() ? waitingItem()->id : 0;
    doubleTaken_ = state().eventType == Double;
    request(STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_CELL{},
            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_TREASUREHUNT_TAKE_CELL Error!"});
}

void Activity_FindTreasureLayer::taken(const STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_CELL& r) {
    constexpr Point toTheBag{60, 130};
    constexpr float flight = 0.2f;
    if (!succeeded(r.result)) return;
    state() = r.rollInfo;
    if (flyingItem_) playItemFlay(itemicon->convertToWorldSpaceAR({}), toTheBag, itemicon.get(), flyingItem_);
    rest();
    showDice();
    spDoubleTips->setVisible(state().doublePending >= 1);
    // Reads the flag and clears it in one step, so the mark flies once for each Double cell taken.
    if (!std::exchange(doubleTaken_, false)) return;
    spDoubleTips->setPosition(atTheCell);
    spDoubleTips->runAction(MoveTo::create(flight, besideTheLord));
}

// ---- The boxes for whole laps

void Activity_FindTreasureLayer::boxClick(int box) {
    if (busy_) return;
    // The light that showBoxes set is the test: lit means enough laps and not yet taken. An unlit
    // box shows its contents instead of asking for them.
    const bool open = (box == 1 ? yinSun : jinSun)->isVisible();
    const auto& boxes = role<TreasureHunt>().board.boxes;
    if (const auto found = boxes.find(box); !open && found != boxes.end())
        mainScene().enterShowByRwardItems(found->second.boxRewards);
    if (open && bagRoom(1))
        request(STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_BOX{box},
                {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_TREASUREHUNT_TAKE_BOX Error!"});
}

void Activity_FindTreasureLayer::boxTaken(const STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_BOX& r) {
    if (!succeeded(r.result)) return;
    state() = r.rollInfo;
    setData();
    mainScene().enterGiftBagPrompt(r.rewards);
}

// ---- Rock, paper, scissors on its cell. The answer is handled beside the pop-up of the same game.

void Activity_FindTreasureLayer::menuCallbackGuessSure() {
    if (hand_ == NoHand) return toast("FINDTREASURE_GUESS_CHOOSE");
    // Unlike the pop-up, this doesn't ask for room in the bag; takeClick does so when the gift is
    // claimed.
    request(STRUCT_NC_ACTIVITY_TREASUREHUNT_CAIQUAN{},
            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_TREASUREHUNT_CAIQUAN Error!"});
}

void Activity_FindTreasureLayer::setGuessPlay() {
    show(Duel);
    // The answer is already stored, so show(Duel) may have brought up the button. It stays hidden
    // until the hands have been played.
    takeNode->setVisible(false);
    duel_.raise();
    runTimeline(*this, "guessplay", {this, &Self::finishGuess});
}

void Activity_FindTreasureLayer::finishGuess() {
    duel_.showResult(hand_);
    // showWaiting then decides from state(): a waiting item can be taken, while a Guess cell
    // without one returns to the choice.
    runTimeline(*this, "guessresult", {this, &Self::showWaiting});
}

// ================================================================ The buttons around it

void Activity_FindTreasureLayer::MapClick() {
    if (!busy_)
        request(STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP{},
                {.wait = true, .log = "SendData ACTIVITY_TREASUREHUNT_ASK_20CELLMAP Error!"});
}

void Activity_FindTreasureLayer::mapCame(const STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP& r) {
    // Stored first, since the window opened next is handed nothing. The log goes the same way.
    role<TreasureHunt>().map = r;
    mainScene().enterActivityFindTreasureMap();
}

void Activity_FindTreasureLayer::LOGClick() {
    if (!busy_)
        request(STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_LOG{},
                {.wait = true, .log = "SendData NCS_ACTIVITY_TREASUREHUNT_ASK_LOG Error!"});
}

void Activity_FindTreasureLayer::logCame(const STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_LOG& r) {
    role<TreasureHunt>().log = r.entries;
    mainScene().enterActivityFindLog();
}

void Activity_FindTreasureLayer::helpBtnClick() {
    if (!busy_) mainScene().enterActivityFindTreasureHelp();
}

void Activity_FindTreasureLayer::GuessClick() {
    if (busy_) return;
    // What the cell holds has to be settled first, as both games use the same request and the same
    // state().
    if (state().eventType != Nothing) toast("MIJINGXUNBAO_CANNOT_GUESS");
    else mainScene().enterActivityFindTreasureGuess(this);
}

void Activity_FindTreasureLayer::backBtnClick() {
    if (busy_) return;
    // Only a visit from the event hub leads back there; from anywhere else the way goes to the
    // main page.
    if (lastMainState_ == Page::EventHub) mainScene().enterActivityLayerFindTreasure();
    else mainScene().enterMainPage();
}

void Activity_FindTreasureLayer::OldBusinessmanClick() { mainScene().enterGubiShop(); }
