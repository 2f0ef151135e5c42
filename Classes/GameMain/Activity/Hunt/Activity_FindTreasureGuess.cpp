// Rock, paper, scissors at any time: each lap brings a try.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/GameMain/Activity/Hunt/Activity_FindTreasureLayer.h"
#include "Classes/GameMain/kit/Gifts/Flight.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/StaticData/ItemTables.h"

using namespace hunt;

// A round goes from the choice to the result and back. setData shows the hands,
// menuCallbackGuessSure sends the request, showGuess starts playGuess when the answer is there,
// and finishPlay shows the outcome after the timeline. sureClose then returns to setData for the
// next try.
class Activity_FindTreasureGuess : public Screen<Activity_FindTreasureGuess, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("jiandaohandler", &Self::chooseHand, {}, Scissors)
            .click("shitouhandler", &Self::chooseHand, {}, Rock)
            .click("buhandler", &Self::chooseHand, {}, Paper)
            .click("menuCallbackGuessSure", &Self::menuCallbackGuessSure)
            .click("sureClose", &Self::sureClose, "surecloseBtn")
            .click("menuCallbackClose", &Self::dismiss);
    }
    void setData();
    void playGuess();

private:
    // The hand isn't part of the request. It is kept for showResult.
    void chooseHand(int hand) { hand_ = Hand(hand); }
    void menuCallbackGuessSure();
    void sureClose();
    void finishPlay();
    void showGift(const RewardItem*);

    Hand hand_ = NoHand;
    GuessHands duel_{*this, "winTXT"};
    BIND(Label, leftnum, item)
    BIND(Sprite, itemicon)
    BIND(MenuItem, surecloseBtn)
    BIND(Node, choice, stage)
};
SCREEN(Activity_FindTreasureGuess)

void GameMainScene::enterActivityFindTreasureGuess(Activity_FindTreasureLayer*) {
    if (auto* s = showLocked<Activity_FindTreasureGuess>(1)) s->setData();
}

static const RewardItem* firstGift() {
    const std::vector<RewardItem>& gifts = role<TreasureHunt>().guessGifts;
    return gifts.empty() ? nullptr : &gifts[0];
}

void Activity_FindTreasureGuess::setData() {
    leftnum->setString("%d", state().guessChances);
    choice->setVisible(true);
    stage->setVisible(false);
    showGift(nullptr);
    runTimeline(*this, "moren");
}

void Activity_FindTreasureGuess::showGift(const RewardItem* gift) {
    const ItemTableData* row = gift ? itemOf(*gift) : nullptr;
    // The button depends on the gift alone, while icon and name also need its item row.
    surecloseBtn->setVisible(gift);
    itemicon->setVisible(row);
    item->setVisible(row);
    if (!row) return;
    initItemIconWithID(*itemicon, row->id);
    nameFind(*item, *row, gift->count);
}

void Activity_FindTreasureGuess::menuCallbackGuessSure() {
    if (state().guessChances < 1) return toast("MIJINGXUNBAO_GUESS_NO_TIMES");
    if (hand_ == NoHand) return toast("FINDTREASURE_GUESS_CHOOSE");
    // Without room in the bag nothing is sent, so the try isn't spent.
    if (bagRoom(1))
        request(STRUCT_NC_ACTIVITY_TREASUREHUNT_CAIQUAN{},
                {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_TREASUREHUNT_CAIQUAN Error!"});
}

void Activity_FindTreasureGuess::playGuess() {
    choice->setVisible(false);
    stage->setVisible(true);
    // Hides the gift of the round before, together with the button, until finishPlay.
    showGift(nullptr);
    duel_.raise();
    runTimeline(*this, "play", {this, &Self::finishPlay});
}

void Activity_FindTreasureGuess::finishPlay() {
    duel_.showResult(hand_);
    showGift(firstGift());
    // showGift hides the button when nothing was won, but sureClose is needed then too, to get
    // back to the choice.
    surecloseBtn->setVisible(true);
    leftnum->setString("%d", state().guessChances);
    runTimeline(*this, "result");
}

void Activity_FindTreasureGuess::sureClose() {
    constexpr Point toTheBag{60, 130};
    const ItemTableData* won = firstGift() ? itemOf(*firstGift()) : nullptr;
    // The flight starts from the icon's place and has to begin before setData hides the icon.
    if (won) playItemFlay(itemicon->convertToWorldSpaceAR({}), toTheBag, itemicon.get(), won->id);
    setData();
}

// ---- The answer, for the pop-up and for a guess on the board

static void guessed(const STRUCT_NS_ACTIVITY_TREASUREHUNT_CAIQUAN& r) {
    if (r.result != 0) return;
    state() = r.rollInfo;
    // Kept in the role because finishPlay shows the gift when the timeline has ended, long after
    // this answer was handled.
    role<TreasureHunt>().guessGifts = r.rewards;
}
static const ModelRows stored{guessed};

static void showGuess(const STRUCT_NS_ACTIVITY_TREASUREHUNT_CAIQUAN& r) {
    auto* board = shownScreen<Activity_FindTreasureLayer>();
    // The pop-up belongs to the board, so without a board the answer isn't played.
    if (!succeeded(r.result) || !board) return;
    // Both games send the same request and the answer doesn't tell which one asked. An open pop-up
    // gets it, otherwise the board.
    if (auto* popUp = shownScreen<Activity_FindTreasureGuess>()) popUp->playGuess();
    else board->setGuessPlay();
    // Reads the tries from state() and not from r, so guessed must have stored them before.
    board->refreshGuessTries();
}
static const SceneRows shown{showGuess};
