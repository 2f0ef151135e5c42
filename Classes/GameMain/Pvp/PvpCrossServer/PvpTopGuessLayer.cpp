// Guesses on the final ladder: ten who will be among its first, and one of them who will stand where the question says. The
// device keeps them until the player sends them in. Afterwards they are worth a share of two pots.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/FinalGuesses.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "base/Cells.h"
#include "base/UserDefaults.h"
#include "protocol/reward.h"
#include "stage/Timeline.h"

namespace {
// Shows the candidates page by page, takes the player's picks, and later shows what they have
// earned. A page from the server goes through open(), which stores it, works out when the stage
// ends and calls refresh(). There mine_ is taken from the device while answers can still be
// edited, and from the reply otherwise; all drawing follows from it. A tap on a candidate alters a
// copy of mine_, which change() writes to the device before it draws again. Replies to the other
// requests must pass done() before they have any effect.
enum Stage { Ready = 1, Answers, Ladder, Prizes };
}    // namespace

// ---- What the device remembers, for a day

static std::string keyOfSlot(int slot) { return format("pvptopmyguess_%d_%d", int(AccountData::s_iRoleID), slot); }
// Renewed by each keep(); kept() measures the age of the stored guesses from it.
static std::string keyOfTime() { return format("pvptopmyguess_%d_time", int(AccountData::s_iRoleID)); }
// Noted when a candidate is tapped to be picked. While it reads 0, the hint CCBtips is shown in
// the Answers stage.
static std::string keyOfTip() { return format("pvptopguessclick_%d", int(AccountData::s_iRoleID)); }
// The picks fill the slots from 0 to picksAllowed - 1. These two numbers must stay outside that
// range, or the chosen candidate would overwrite a pick.
constexpr int zoneSlot = 11, roleSlot = 12;

static void keep(const CrossFinalGuessInfo& guess) {
    // Every slot is written, with 0 where no pick is left. Three picks fill the slots 0 to 2 and
    // wipe the rest, so nothing remains of a longer set, and an empty guess erases everything.
    auto pick = guess.picks.begin();
    for (int slot = 0; slot < int(guesses::picksAllowed); ++slot)
        userDefaults().setText(keyOfSlot(slot), std::to_string(pick == guess.picks.end() ? 0 : (pick++)->first));
    userDefaults().setInt(keyOfSlot(zoneSlot), guess.zoneId);
    userDefaults().setInt(keyOfSlot(roleSlot), guess.roleId);
    noteVisit(keyOfTime());
}

static CrossFinalGuessInfo kept() {
    constexpr int64_t day = 86400;
    // Guesses older than a day are wiped before they are read. The wipe notes a new time as well,
    // so it is not repeated on the next call.
    if (TimeOffSetManager::getServerUTCSecond() - userDefaults().getInt(keyOfTime()) > day) keep({});
    CrossFinalGuessInfo guess{.zoneId = userDefaults().getInt(keyOfSlot(zoneSlot)),
                              .roleId = userDefaults().getInt(keyOfSlot(roleSlot))};
    // The keys of the picks are 64-bit numbers and are stored as text. A slot that reads 0 is
    // empty and is passed over.
    for (int slot = 0; slot < int(guesses::picksAllowed); ++slot)
        if (const int64_t pick = csv::toInt64(userDefaults().getText(keyOfSlot(slot)))) guess.picks[pick] = 0;
    return guess;
}

// ---- A candidate

class PvpTopGuessCCB : public Screen<PvpTopGuessCCB> {
public:
    static void describe(Spec& s) {
        s.click("Selected1Click", &Self::Selected1Click, "Selected1").click("Selected2Click", &Self::Selected2Click, "Selected2");
    }
    void setData(const PVPCSScoreRank&, const CrossFinalGuessInfo&, int stage, bool editing);

    // Set by the layer once the cell is filled. The cell does not change its own marks on a tap;
    // the layer stores the change and builds the list again.
    Callback<int, int> pick, choose;    // by server and role

private:
    void Selected1Click() { pick(lord_.zoneId, lord_.roleId); }
    void Selected2Click() { choose(lord_.zoneId, lord_.roleId); }

    PVPCSScoreRank lord_;
    BIND(Label, LV, Rank, fuwuqi, pvpplayername)
    BIND(BitmapLabel, heroFightPoint)
    BIND(MenuItem, Selected1, Selected2)
    BIND(Node, sure1, sure2)
};
SCREEN(PvpTopGuessCCB)

void PvpTopGuessCCB::setData(const PVPCSScoreRank& lord, const CrossFinalGuessInfo& guess, int stage, bool editing) {
    lord_ = lord;
    // The number shown as the rank comes from score, the same field by which ownCame() sorts.
    Rank->setString("%d", lord.score);
    LV->setString("%d", lord.level);
    pvpplayername->setString(lord.name);
    fuwuqi->setString(lord.serverName);
    heroFightPoint->setString("%d", lord.power);
    const bool picked = guess.picks.contains(guesses::keyOf(lord)), begun = stage != Ready;
    sure1->setVisible(picked);
    sure2->setVisible(lord.zoneId == guess.zoneId && lord.roleId == guess.roleId);
    // Once all picks are used, this button stays only on candidates already picked: a pick can
    // still be taken back, but no further one added.
    Selected1->setVisible(begun && (picked || guess.picks.size() < guesses::picksAllowed));
    // Only a candidate who has been picked can be chosen for the second question.
    Selected2->setVisible(begun && picked);
    // The buttons stay visible but do not react when editing is off or the prizes are out.
    for (const auto* button : {&Selected1, &Selected2}) (*button)->setEnabled(editing && stage != Prizes);
}

// ---- All of them

struct PvpTopGuessHelp : Help<PvpTopGuessHelp> {};
SCREEN(PvpTopGuessHelp)

class PvpTopGuessLayer : public Screen<PvpTopGuessLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::menuCallbackClose)
            .click("menuCallbackCQuestion", &Self::menuCallbackCQuestion)
            .click("Clean", &Self::Clean)
            .click("Commit", &Self::Commit)
            .click("MyAnswer", &Self::MyAnswer)
            .click("changeanswer", &Self::changeanswer)
            .click("getawardbtn", &Self::getawardbtn, "miGetaward")
            .timelines("ready", "select", "answer", "end", "reward")
            .reply(&Self::committed)
            .reply(&Self::reopened)
            .reply(&Self::ownCame)
            .reply(&Self::paid);
    }
    void open(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE&);

private:
    void loaded() override { every(1, &Self::followLadder); }
    void followLadder();
    // Editing alone is not enough: the ladder must also be in its Answers stage, so taps before or
    // after it change nothing.
    bool canAnswer() const { return reply_.editing != 0 && reply_.phase == Answers; }
    // Both questions must be answered, the first with the full number of picks. A roleId of 0
    // means that nobody has been chosen for the second.
    bool isWhole() const { return mine_.picks.size() >= guesses::picksAllowed && mine_.roleId != 0; }
    void refresh();
    void showList();
    void showClock();
    void showPrizes();
    void showStage();

    void change(const CrossFinalGuessInfo&);
    void pick(int zoneId, int roleId);
    void choose(int zoneId, int roleId);
    void Clean();
    void Commit();
    void send() { request(STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_REQUEST{mine_}, {.wait = true, .once = true}); }
    void changeanswer();
    void reopen() { request(STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_REQUEST{}, {.wait = true, .once = true}); }
    void MyAnswer();
    void getawardbtn();
    void turn(int by);
    void sendGetPageInfo(int page);
    void askAgain() { sendGetPageInfo(reply_.page); }
    void menuCallbackCQuestion() { mainScene().OpenPvpTopGuessHelp(); }
    void menuCallbackClose() { crossServer::askForHub(); }

    bool done(int result);
    void committed(const STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE&);
    void reopened(const STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_RESPONSE&);
    void ownCame(const STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_RESPONSE&);
    void paid(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_RESPONSE&);

    // The last page received. ownCame() puts the player's own list into it, so that the same
    // drawing code serves both views.
    STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE reply_;
    // Kept apart from reply_.players, which ownCame() replaces: the points must still be counted
    // against the final list while the player looks at his own.
    std::vector<PVPCSScoreRank> best_;    // the final ten, once the ladder is over
    CrossFinalGuessInfo mine_;
    bool onlyOwn_ = false;
    // In seconds of server time; showClock() compares it with the present and counts down to it.
    int64_t stageEnd_ = 0;
    int ladder_ = 0;    // its phase
    BIND(Label, EndTime, garde, garde_1, grade_2, num_1, num_2, progress_1, progress_2, question2, lblAllreward_DH,
         lblAllreward_Money)
    BIND(Node, guessTimeText, commitTimeText, appearAll, appearMy, yilingqu, lingqu, CCBtips)
    BIND(MenuItem, miGetaward)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(PvpTopGuessLayer)

constexpr ConsumeTipsType sendGuesses = 47, changeGuesses = 48;
static const ConsumeKinds questions{{.kind = sendGuesses, .group = "PeakQuestions.pvptopguesscomit"},
                                    {.kind = changeGuesses, .group = "PeakQuestions.pvptopguesschange"}};

void GameMainScene::enterPvpTopGuessLayer(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE& reply) {
    if (auto* s = page<PvpTopGuessLayer>()) {
        s->setVisible(true);
        s->open(reply);
        setCurrentLayerState(Page::FinalLadderGuesses);
    }
}
void GameMainScene::OpenPvpTopGuessHelp() {
    if (auto* s = pop<PvpTopGuessHelp>(1, 132)) s->setVisible(true);
}

// ---- How it draws itself

void PvpTopGuessLayer::open(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE& reply) {
    // Compares the old state with the new and so must stand before both are overwritten. When the
    // same page of the full list comes again, the call is left out.
    if (onlyOwn_ || reply.page != reply_.page) startListsAnew(*scrollview);
    reply_ = reply;
    best_ = reply.phase == Prizes ? reply.players : std::vector<PVPCSScoreRank>();
    onlyOwn_ = false;
    // The stages Ladder and Prizes get 0 seconds. Their end is then the present moment, and
    // showClock() runs no countdown.
    const int seconds = reply.phase == Ready ? reply.readySeconds : reply.phase == Answers ? reply.answerSeconds : 0;
    stageEnd_ = TimeOffSetManager::getServerUTCSecond() + seconds;
    // Read again with each page, so that followLadder() reacts only to changes that come after it.
    ladder_ = finalLadder::CheckTopPeakState();
    refresh();
}

// The prizes come with the ladder's end, to which nothing counts down here.
void PvpTopGuessLayer::followLadder() {
    const int now = finalLadder::CheckTopPeakState();
    // The exchange stands first so that ladder_ follows every change, even in another stage or
    // while the page is hidden. One change thus leads to one request at most.
    if (std::exchange(ladder_, now) != now && reply_.phase == Ladder && isShown()) askAgain();
}

void PvpTopGuessLayer::refresh() {
    const bool open = reply_.editing != 0 && reply_.phase <= Answers;
    // While editing is open, picks not yet sent in exist only on the device, so its copy counts.
    // Afterwards the guess in the reply does. This must come before the list is drawn, since each
    // cell compares itself with mine_.
    mine_ = open ? kept() : reply_.guess;
    CCBtips->setVisible(reply_.phase == Answers && userDefaults().getInt(keyOfTip()) == 0);
    progress_1->setString("%d/10", mine_.picks.size());
    progress_2->setString("%d/1", mine_.roleId != 0);
    question2->setString("%d", reply_.askedRank);
    appearMy->setVisible(!onlyOwn_);
    appearAll->setVisible(onlyOwn_);
    showList();
    showClock();
    showPrizes();
    showStage();
}

void PvpTopGuessLayer::showList() {
    scrollview->clearItem();
    for (const PVPCSScoreRank& lord : reply_.players) {
        PvpTopGuessCCB& cell = addCell<PvpTopGuessCCB>(*scrollview);
        cell.setData(lord, mine_, reply_.phase, reply_.editing > 0);
        cell.pick = {this, &Self::pick};
        cell.choose = {this, &Self::choose};
    }
    // Only the full list before the prizes has pages to turn. The player's own picks and the final
    // ten are shown without a bar.
    if (!onlyOwn_ && reply_.phase != Prizes) addPageBar(*scrollview, reply_.page, reply_.pageCount, {this, &Self::turn});
    scrollview->align({});
}

// When a stage ends, the next one is asked for. Each redraw puts off the first stage's end a little.
void PvpTopGuessLayer::showClock() {
    constexpr int delay = 2;
    // With 60 seconds left, the first drawing sets the end at 62, so the next stage is asked for
    // two seconds after the announced change.
    if (reply_.phase == Ready) stageEnd_ += delay;
    const bool runs = reply_.phase <= Answers && stageEnd_ > TimeOffSetManager::getServerUTCSecond();
    EndTime->setVisible(runs);
    guessTimeText->setVisible(runs && reply_.phase == Ready);
    commitTimeText->setVisible(runs && reply_.phase == Answers);
    // The end of the countdown fetches the current page again through askAgain(). In the other
    // case it is stopped, or one left from an earlier stage could still send that request.
    if (runs) countdown(*EndTime, stageEnd_, clockText, {this, &Self::askAgain});
    else stopCountdown(*EndTime);
}

void PvpTopGuessLayer::showPrizes() {
    // Counts the guess from the reply, not mine_, which may hold unsent changes from the device.
    // best_ is empty until the prizes are out.
    const guesses::Points points = guesses::pointsOf(reply_.guess, best_, reply_.askedRank);
    garde_1->setString("%d/50", points.picks);
    grade_2->setString("%d/40", points.askedRank);
    garde->setString("%d/100", points.total);
    num_1->setString("%d", points.shareOf(reply_.secondPool));
    num_2->setString("%d", points.shareOf(reply_.moneyPool));
    lblAllreward_DH->setString("%d", reply_.secondPool);
    lblAllreward_Money->setString("%d", reply_.moneyPool);
    // This comes from the hub's summary and not from the reply, which is why paid() sets it there
    // before it redraws.
    const bool taken = role<RoleLadders>().hub.guessRewardTaken;
    yilingqu->setVisible(taken);
    lingqu->setVisible(!taken);
    miGetaward->setVisible(!taken);
}

void PvpTopGuessLayer::showStage() {
    // One entry for each stage, in the order of the enum: stage 1 plays ready, 2 plays select or
    // answer depending on editing, 4 plays reward. The range check below keeps the index inside
    // the array.
    const char* const timelines[] = {"ready", reply_.editing == 1 ? "select" : "answer", "end", "reward"};
    stage::TimelinePlayer* player = stage::timelineOf(this);
    if (player && reply_.phase >= Ready && reply_.phase <= Prizes) player->run(timelines[reply_.phase - Ready]);
}

// ---- Choosing

void PvpTopGuessLayer::change(const CrossFinalGuessInfo& guess) {
    // Must come before refresh(), which reads the guesses back from the device. The other way
    // round the old ones would be drawn.
    keep(guess);
    refresh();
}

void PvpTopGuessLayer::pick(int zoneId, int roleId) {
    // Noted before the check, so a tap counts for the hint even when it can change nothing.
    noteVisit(keyOfTip());
    if (!canAnswer()) return;
    CrossFinalGuessInfo guess = mine_;
    const int64_t key = guesses::keyOf(zoneId, roleId);
    // erase() returns how many entries it removed. 0 means that the candidate was not picked yet,
    // so he is added. Otherwise he is out, and if he was also the answer to the second question,
    // that answer is cleared with him, since it must be one of the picks.
    if (guess.picks.erase(key) == 0) guess.picks[key] = 0;
    else if (guess.zoneId == zoneId && guess.roleId == roleId) guess.zoneId = guess.roleId = 0;
    change(guess);
    toast("PVP_TOP_QUESTION_1_PROGRESS", guess.picks.size(), guesses::picksAllowed);
}

void PvpTopGuessLayer::choose(int zoneId, int roleId) {
    if (!canAnswer()) return;
    // Only the first choice is announced. Moving it from one candidate to another passes without a
    // toast.
    if (mine_.zoneId == 0) toast("PVP_TOP_QUESTION_2_PROGRESS", 1, 1);
    CrossFinalGuessInfo guess = mine_;
    guess.zoneId = zoneId;
    guess.roleId = roleId;
    change(guess);
}

void PvpTopGuessLayer::Clean() {
    change({});
    toast("PVP_TOP_ALL_QUESTION_CLEAR");
}

// ---- What the other taps do

void PvpTopGuessLayer::Commit() {
    // send() runs only after the question has been answered with yes, and it sends mine_ as it
    // stands then.
    if (isWhole()) pay({.kind = sendGuesses}, {this, &Self::send});
    else toast("PVPTOPGUESSNOTENOUGH");
}

void PvpTopGuessLayer::changeanswer() {
    // An incomplete guess makes this tap do nothing. Otherwise reopen() follows once the price has
    // been agreed to.
    if (isWhole()) pay({.kind = changeGuesses, .amount = guesses::changePrice}, {this, &Self::reopen});
}

void PvpTopGuessLayer::MyAnswer() {
    // The second tap leads back: the page last seen is fetched again, and open() clears onlyOwn_
    // when it comes.
    if (onlyOwn_) return askAgain();
    if (mine_.picks.empty()) return toast("PVPTOPNOGUESS");
    STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_REQUEST ask;
    // While editing is 1, the picks may be known to the device alone, so they go along with the
    // question. Otherwise it is sent without them.
    if (reply_.editing == 1) ask.picks = mine_.picks;
    request(ask, {.wait = true});
}

void PvpTopGuessLayer::getawardbtn() {
    if (!role<RoleLadders>().hub.guessRewardTaken)
        request(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_REQUEST{}, {.wait = true, .once = true});
}

void PvpTopGuessLayer::turn(int by) {
    // A step before the first page or past the last is dropped without a request.
    const int page = reply_.page + by;
    if (page >= 1 && page <= reply_.pageCount) sendGetPageInfo(page);
}

void PvpTopGuessLayer::sendGetPageInfo(int page) {
    request(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_REQUEST{.page = page}, {.wait = true});
}

// ---- What each reply does

// Else the stage has changed meanwhile.
bool PvpTopGuessLayer::done(int result) {
    // Any result but 0 shows a toast and leaves for the hub, so callers must return at once when
    // this is false.
    if (result == 0) return true;
    toast("PVP_TOP_STATUS_CHANGED");
    menuCallbackClose();
    return false;
}

void PvpTopGuessLayer::committed(const STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE& r) {
    if (!done(r.result)) return;
    toast("PVPTOPGUESS_SUCCEED");
    // Nothing is redrawn here. The page asked for brings the new state of editing, and open()
    // draws it.
    sendGetPageInfo(1);
}

// What he has sent in is there to be changed, whatever the device remembers.
void PvpTopGuessLayer::reopened(const STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_RESPONSE& r) {
    if (!done(r.result)) return;
    // mine_ still holds the guess from the last reply. It must be on the device before the next
    // page comes, because refresh() reads from there once editing is open again.
    keep(mine_);
    sendGetPageInfo(1);
}

void PvpTopGuessLayer::ownCame(const STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_RESPONSE& r) {
    if (!done(r.result)) return;
    reply_.players = r.players;
    // Puts the smallest number first, so 3 comes before 8 and 15; equal numbers keep the order in
    // which they came.
    std::ranges::stable_sort(reply_.players, {}, &PVPCSScoreRank::score);
    // Goes into the reply because refresh() takes mine_ from there when editing is closed. While
    // it is open, the device's copy still decides.
    reply_.guess.zoneId = r.zoneId;
    reply_.guess.roleId = r.roleId;
    // Only the change from the full list to the own one starts the lists anew; a repeated reply in
    // the own view does not.
    if (!std::exchange(onlyOwn_, true)) startListsAnew(*scrollview);
    refresh();
}

void PvpTopGuessLayer::paid(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_RESPONSE& r) {
    constexpr int peakCoin = 231;
    if (!done(r.result)) return;
    // Must be set before refresh(), which hides the button and shows the reward as taken by this
    // flag.
    role<RoleLadders>().hub.guessRewardTaken = true;
    refresh();
    // The same calculation as in showPrizes(), so the prompt names the amounts that the page has
    // shown.
    const guesses::Points points = guesses::pointsOf(reply_.guess, best_, reply_.askedRank);
    mainScene().enterGiftBagPrompt({{.kind = uint8_t(DropKind::Item), .id = peakCoin, .count = points.shareOf(reply_.secondPool)},
                                    {.kind = uint8_t(DropKind::Ingots), .count = points.shareOf(reply_.moneyPool)}});
}

static void openGuesses(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE& r) {
    // Only a result of 0 opens the page; otherwise the player stays where he is and sees a toast.
    if (r.result == 0) mainScene().enterPvpTopGuessLayer(r);
    else toast("FAMILY_BUILDING_UNOPEN");
}
// Nothing uses this object by name. It is there to hand over openGuesses, which opens the page
// when guess data arrives.
static const SceneRows shown{openGuesses};
