// The oracle's board: its hero, eight cards, and the tier of gifts that the next deal draws from.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Draws/Divination/divination.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "protocol/MessageId.h"
#include "stage/Timeline.h"

using divination::cards;

// Gives write access too: setData and beginSendCard change the role's oracle data through it, and
// the drawing methods then read it back.
static RoleDrawEvents& state() { return role<RoleDrawEvents>(); }

static void play(Node& node, const char* timeline) {
    // A node without a timeline player is passed over, so callers need not check for one.
    if (auto* player = stage::timelineOf(&node)) player->run(timeline);
}

// ================================================================ A card's content, and the flash that opens it

class Activity_HeroDivineCCB : public Screen<Activity_HeroDivineCCB> {
public:
    // Draws one card's face; the board's showCard calls it only for a position whose item is
    // known.
    void setItemData(const BuGuaItem&, bool opened);

private:
    BIND(Label, name, num)
    BIND(Sprite, spItem)
    BIND(Node, spGet, doubles)
};
SCREEN(Activity_HeroDivineCCB)

void Activity_HeroDivineCCB::setItemData(const BuGuaItem& card, bool opened) {
    const ItemTableData* item = divination::itemOfCard(card.itemId);
    spGet->setVisible(opened);
    // Item id 0 stands for the card that doubles, which shows its own node in place of an icon, a
    // name and a count.
    doubles->setVisible(card.itemId == 0);
    spItem->setVisible(item);
    // Cells are used again for later deals, so the texts are blanked when there is no item;
    // otherwise the last card's name and count would stay.
    name->setString(item ? item->name : "");
    num->setString(item ? format("%d", card.count) : "");
    if (item) initItemIconWithID(*spItem, item->id);
}

class HeroStoryCardEffect : public Screen<HeroStoryCardEffect> {
public:
    static void describe(Spec& s) { s.timelines("onetime"); }
};
SCREEN(HeroStoryCardEffect)

// ================================================================ What is asked before

static constexpr ConsumeTipsType openOne = 55, dealAnew = 56, changeHero = 57, openAll = 74;
// Each question that pay asks on this board has its own kind. openOne and openAll are asked with
// an amount, dealAnew and changeHero without one, as they only warn that closed cards are still on
// the board.
static const ConsumeKinds questions{{.kind = openOne, .group = "OracleQuestions.NodeDivine"},
                                    {.kind = dealAnew, .group = "OracleQuestions.Divine_sendcard"},
                                    {.kind = changeHero, .group = "OracleQuestions.Divine_change"},
                                    {.kind = openAll, .group = "OracleQuestions.yijianfanpai"}};

// ================================================================ The board

class Activity_HeroDivineLayer : public Screen<Activity_HeroDivineLayer> {
public:
    // clickEach hands on the number in the callback's name, so card positions count from 1 here
    // and in the requests. The two opening replies share one struct and are told apart by message
    // id; the other replies need only their type.
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick, "backBtn")
            .click("helpBtnClick", &Self::helpBtnClick, "helpBtn")
            .click("LOGClick", &Self::LOGClick, "logBtn")
            .click("GetClick", &Self::GetClick)
            .click("ChooseHeroClick", &Self::ChooseHeroClick)
            .click("SendClick", &Self::SendClick)
            .click("TurnOverClick", &Self::TurnOverClick, "miTurnOver")
            .click("NoAniButtonClick", &Self::NoAniButtonClick, "NoAniButton")
            .click("rechargeBtn", &Self::SendOpenCardAllMsg)
            .clickEach("menuCallbackBack%d", 1, cards, &Self::SendOpenCardMsg)
            .timelines("choosecard", "sendcard", "turnover")
            .reply(&Self::dealt)
            .reply(&Self::turned)
            .reply(&Self::opened, MessageId::DivinationOpenCard)
            .reply(&Self::openedAll, MessageId::DivinationOpenAll)
            .reply(&Self::logCame);
    }
    void cameFrom(GameMainLayerState);
    void setData(int heroId);
    void RefreshData();

private:
    void showFrame();
    void showTier();
    void showCost();
    void showCard(int position);
    bool canShowOneKeyOpen() const;

    void backBtnClick();
    void helpBtnClick();
    void LOGClick();
    void GetClick();
    void ChooseHeroClick();
    void SendClick();
    void TurnOverClick();
    void NoAniButtonClick();
    void SendOpenCardMsg(int position);
    void SendOpenCardAllMsg();
    // Asks for a new deal for the hero now stored in the role. The board changes only when dealt
    // hears an accepted reply.
    void deal() { request(STRUCT_NCS_ACTIVITY_BUGUA_HERO_ID{state().divineHeroId}, {.wait = true, .once = true}); }
    void openCard(int position) {
        request(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD{position, state().divineHeroId}, {.wait = true, .once = true});
    }

    void dealt(const STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO&);
    void turned(const STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES&);
    void opened(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES&);
    void openedAll(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES&);
    void logCame(const STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES& r) { mainScene().enterActivity_HeroDivineLog(r); }
    void tellGift(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES&);
    void flash(int position);

    void endDealing() { isDealing_ = false; }
    void beginSendCard();
    void playTime();

    // The page that backBtnClick returns to.
    GameMainLayerState from_{0};
    // Each flag covers a running animation: one second after a deal, three while the cards turn
    // over, 0.35 after an opening. The first two block dealing and choosing a hero, the third
    // blocks opening a single card.
    bool isDealing_ = false, isTurning_ = false, isOpening_ = false;
    BIND(Sprite, spHero, spNow, spLast, spNext)
    BIND(Label, lblTimes, lblNum, lblCostMoney)
    BIND(Node, lblSend, lblResend, lblMaxSend, lblCost, lblFree, lblTurnOver, fanpai, NodeDouble, NoAniSelect, mixed)
    BIND(MenuItem, miTurnOver)
    BoundList<Activity_HeroDivineCCB> CCBItem{*this, "CCBItem%d", 1, cards};
    BoundList<MenuItem> miBack{*this, "miBack%d", 1, cards};
    BoundList<HeroStoryCardEffect> effect{*this, "effect%d", 1, cards};
};
SCREEN(Activity_HeroDivineLayer)

static Activity_HeroDivineLayer* openBoard() {
    // Has to be read before the state is set to Page::Divination below, or the way back would be
    // lost.
    const GameMainLayerState before = mainScene().m_nLayerState;
    auto* board = mainScene().page<Activity_HeroDivineLayer>();
    // Without a board the callers skip everything else, and the page state stays as it was.
    if (!board) return nullptr;
    board->cameFrom(before);
    mainScene().setCurrentLayerState(Page::Divination);
    board->setVisible(true);
    return board;
}

// Starts afresh for a hero: the cards held in the role are dropped. Hero 0 means that none is
// chosen yet, and setData then opens the choice.
void GameMainScene::enterActivity_HeroDivineLayer(int heroId) {
    if (auto* board = openBoard()) {
        play(*board, "choosecard");
        board->setData(heroId);
    }
}

// Returns to the deal in progress: the cards held in the role are kept and drawn as they stand.
void GameMainScene::enterActivity_HeroDivineLayerOld() {
    if (auto* board = openBoard()) {
        board->RefreshData();
        if (state().divineTurnedOver) play(*board, "choosecard");
    }
}

// ---- How it draws itself

// A hero that is chosen on the board opens it anew; the way back stays.
void Activity_HeroDivineLayer::cameFrom(GameMainLayerState before) {
    // Without this test a hero chosen on the board would make from_ the board's own page, and a
    // player who came from the event hub would be sent to the main page.
    if (before != Page::Divination) from_ = before;
}

void Activity_HeroDivineLayer::setData(int heroId) {
    state().divineHeroId = heroId;
    // Both maps have to be empty before the showCard loop, which then hides every face and every
    // back.
    state().divineCardStates.clear();
    state().divineCardItems.clear();
    showFrame();
    // Hidden by hand instead of through RefreshData, because divineDealt and divineTurnedOver are
    // not reset here and may still describe the last deal.
    for (const auto* hidden : {&lblCost, &lblFree, &lblTurnOver, &fanpai}) (*hidden)->setVisible(false);
    lblCostMoney->setVisible(false);
    miTurnOver->setVisible(false);
    for (int position = 1; position <= cards; ++position) showCard(position);
    if (heroId == 0) mainScene().enterActivity_HeroDivineChooseCCB();
}

// Redraws the whole board from the role's data and changes none of it, so it can be called after
// any reply or animation.
void Activity_HeroDivineLayer::RefreshData() {
    showFrame();
    // Turning over is offered only between the deal and the turn.
    miTurnOver->setVisible(state().divineDealt && !state().divineTurnedOver);
    lblTurnOver->setVisible(miTurnOver->isVisible());
    for (int position = 1; position <= cards; ++position) showCard(position);
    showCost();
    // Has to follow the loop: canShowOneKeyOpen reads the visibility of the backs that showCard
    // has just set.
    fanpai->setVisible(canShowOneKeyOpen());
}

void Activity_HeroDivineLayer::showFrame() {
    // The notices of a turn or of a doubling card last only until the next redraw.
    mixed->setVisible(false);
    NodeDouble->setVisible(false);
    NoAniSelect->setVisible(userDefaults().getInt(Role::getSkepBuguaState()) != 0);
    lblNum->setString("%d", Role::self()->GetItemCountByItemId(divination::talisman));
    const HeroTableData* hero = divination::hero();
    spHero->setVisible(hero);
    if (hero) spHero->initWithFile(hero->headIcon);
    showTier();
}

// Every five deals lead to the next of three tiers.
void Activity_HeroDivineLayer::showTier() {
    constexpr int tiers = 3, dealsOfTier = 5;
    constexpr const char* marks[] = {"UI/Icon/divine/divine_p1.png", "UI/Icon/divine/divine_p2.png",
                                     "UI/Icon/divine/divine_p3.png"};
    // A count outside 0 to 14 is taken as 0, which keeps the tier within the three marks. Seven
    // deals give tier 1, the second one.
    const int deals = state().divineDealCount, known = deals >= 0 && deals < tiers * dealsOfTier ? deals : 0;
    const int tier = known / dealsOfTier;
    int each = 0;
    // each counts the captions in the order of the tiers, so just one of the three is visible.
    for (const auto* caption : {&lblSend, &lblResend, &lblMaxSend}) (*caption)->setVisible(each++ == tier);
    // The tiers run in a circle. At tier 0 the last mark is that of tier 2, and at tier 2 the next
    // mark is that of tier 0. Adding 2 instead of subtracting 1 keeps the index from going
    // negative.
    spLast->initWithFile(marks[(tier + 2) % tiers]);
    spNow->initWithFile(marks[tier]);
    spNext->initWithFile(marks[(tier + 1) % tiers]);
    // Deals left until the tier changes: after 7 deals 5 - 2 = 3, and after 5 or 10 deals a full
    // 5, never 0.
    lblTimes->setString("%d", dealsOfTier - known % dealsOfTier);
}

void Activity_HeroDivineLayer::showCost() {
    const int cost = state().divineOpenCost;
    // A price matters only when cards lie face down and at least one is still closed; otherwise
    // all three nodes are hidden.
    const bool opens = state().divineTurnedOver && divination::hasClosedCards();
    lblFree->setVisible(opens && cost == 0);
    lblCost->setVisible(opens && cost != 0);
    lblCostMoney->setVisible(opens && cost != 0);
    lblCostMoney->setString("%d", cost);
}

void Activity_HeroDivineLayer::showCard(int position) {
    // A null pointer means that the position has no card, while zero behind it means a closed card
    // and any other value an opened one.
    const int* opened = findIn(state().divineCardStates, position);
    const BuGuaItem* item = findIn(state().divineCardItems, position);
    const int i = position - 1;
    // A back can be tapped only on a closed card after the turn. Before the turn a closed card
    // shows its face instead.
    miBack[i]->setVisible(opened && !*opened && state().divineTurnedOver);
    effect[i]->setVisible(false);
    // Needs a state and an item. Since beginSendCard clears the items, closed cards then show
    // nothing but their backs.
    CCBItem[i]->setVisible(opened && item);
    CCBItem[i]->setScale(1);    // it was flat when it turned over
    if (item) CCBItem[i]->setItemData(*item, opened && *opened);
}

bool Activity_HeroDivineLayer::canShowOneKeyOpen() const {
    // Opening all is offered only while every back is in sight, so a single opened card is enough
    // to withdraw it.
    return std::ranges::all_of(miBack, [](const auto& back) { return back->isVisible(); });
}

// ---- What each tap does

void Activity_HeroDivineLayer::backBtnClick() {
    if (!divination::stillRuns()) return;
    if (from_ == Page::EventHub) mainScene().enterActivity_HeroDivineLayerBack();
    else mainScene().enterMainPage();
}

void Activity_HeroDivineLayer::helpBtnClick() {
    if (divination::stillRuns()) mainScene().enterActivity_HeroDivineHelp();
}

void Activity_HeroDivineLayer::LOGClick() {
    if (divination::stillRuns()) request(STRUCT_NCS_ACTIVITY_BUGUA_LOG{}, {.wait = true});
}

void Activity_HeroDivineLayer::GetClick() {
    if (divination::stillRuns()) mainScene().enterActivity_HeroDivineLayerBack();
}

void Activity_HeroDivineLayer::ChooseHeroClick() {
    // A new hero clears the board, so this waits until the deal or the turn has finished moving.
    if (!divination::stillRuns() || isDealing_ || isTurning_) return;
    const Callback<bool> choose{this, [](Self*) { mainScene().enterActivity_HeroDivineChooseCCB(); }};
    // Closed cards would be lost with the change, so the player is asked first. With none left the
    // callback runs at once, and it ignores its bool.
    if (divination::hasClosedCards()) pay({.kind = changeHero}, choose);
    else choose(false);
}

void Activity_HeroDivineLayer::SendClick() {
    if (!divination::stillRuns() || isDealing_ || isTurning_) return;
    // Checked before the question, so nobody confirms a deal without a talisman to pay for it. A
    // refusal can still come back, and dealt handles it.
    if (!holdsItems(divination::talisman, 1, "BUGUA_NO_HAVE_BUGUAFU")) return;
    if (divination::hasClosedCards()) pay({.kind = dealAnew}, {this, &Self::deal});
    else deal();
}

void Activity_HeroDivineLayer::TurnOverClick() {
    if (divination::stillRuns()) request(STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT{}, {.wait = true, .once = true});
}

void Activity_HeroDivineLayer::NoAniButtonClick() {
    const bool skips = userDefaults().getInt(Role::getSkepBuguaState()) != 0;
    // Stores 1 or 0, which showFrame reads back on each redraw. The mark set below is also what
    // SendOpenCardMsg tests.
    userDefaults().setInt(Role::getSkepBuguaState(), !skips);
    NoAniSelect->setVisible(!skips);
}

void Activity_HeroDivineLayer::SendOpenCardMsg(int position) {
    const int cost = state().divineOpenCost;
    // A tap during a flash ends at the first test, before the balance is looked at.
    if (isOpening_ || !divination::stillRuns() || !holds(RV_YUANBAO, cost, "PVP_TOWER_NO_YUANBAO")) return;
    // A free card, or the player's mark to skip, sends the request without the question.
    if (cost == 0 || NoAniSelect->isVisible()) return openCard(position);
    pay({.kind = openOne, .amount = cost}, {this, [position](Self* s) { s->openCard(position); }});
}

// Goes through pay whatever the cost is, and NoAniSelect, which silences the question for single
// cards, has no effect here.
void Activity_HeroDivineLayer::SendOpenCardAllMsg() {
    const int cost = RoleAssist::getBuGuaAllNeedMoney();
    if (!holds(RV_YUANBAO, cost, "PVP_TOWER_NO_YUANBAO")) return;
    pay({.kind = openAll, .amount = cost},
        {this,
         [](Self* s) { s->request(STRUCT_NC_ACTIVITY_BUGUA_OPENCARD_ALL{state().divineHeroId}, {.wait = true, .once = true}); }});
}

// ---- What each reply does. Zero and less are refusals.

void Activity_HeroDivineLayer::dealt(const STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO& r) {
    if (r.result == 0) return toast("BUGUA_NO_HAVE_BUGUAFU");
    if (r.result < 0) return toast(r.result == -1 ? "BUGUA_PLEASE_CHOOSEHERO" : "ACTIVITY_CLOSED");
    // The board is redrawn first, so that the timeline moves the new cards. The dealt cards come
    // from the role, not from the reply.
    RefreshData();
    play(*this, "sendcard");
    isDealing_ = true;
    later(1, &Self::endDealing);
}

void Activity_HeroDivineLayer::turned(const STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES& r) {
    if (r.result <= 0) return toast(r.result == -1 ? "ACTIVITY_CLOSED" : "BUGUA_INIT_SHIBAI");
    // Hidden at once, because the redraw that would hide them comes only when the turn is over,
    // three seconds later.
    miTurnOver->setVisible(false);
    lblTurnOver->setVisible(false);
    mixed->setVisible(true);
    play(*this, "turnover");
    isTurning_ = true;
    later(3, &Self::beginSendCard);
}

// All lie face down now.
void Activity_HeroDivineLayer::beginSendCard() {
    isTurning_ = false;
    // Emptied before the redraw, so that showCard hides the faces and leaves the backs. From here
    // on an item in this map belongs to an opened card.
    state().divineCardItems.clear();
    RefreshData();
}

static bool wasOpened(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES& r) {
    // Tells of a refusal itself, so that opened and openedAll only have to return.
    if (r.result <= 0) toast(r.result == -9 ? "ACTIVITY_CLOSED" : "BUGUA_OPENCARD_FAIL");
    return r.result > 0;
}

void Activity_HeroDivineLayer::opened(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES& r) {
    if (!wasOpened(r)) return;
    fanpai->setVisible(false);
    // Without an item there is no gift to name, so the board is just redrawn. This test is also
    // what lets tellGift use at(), which throws for a missing position.
    if (!findIn(state().divineCardItems, r.position)) return RefreshData();
    tellGift(r);
    flash(r.position);
}

void Activity_HeroDivineLayer::tellGift(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES& r) {
    const BuGuaItem& card = state().divineCardItems.at(r.position);
    const ItemTableData* item = divination::itemOfCard(card.itemId);
    // Doubled in 64 bits, so a large count cannot overflow. A count of 3 is told as 6 when the
    // reply says doubled.
    if (item) toast("BUGUA_GET_INTEM", item->name, int64_t(card.count) * (r.doubled ? 2 : 1));
    // Stays in sight until playTime redraws the board, as showFrame hides it again.
    NodeDouble->setVisible(card.itemId == 0);
}

void Activity_HeroDivineLayer::openedAll(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES& r) {
    if (!wasOpened(r)) return;
    fanpai->setVisible(false);
    // Each position that has an item gets its own flash, and one toast stands for all gifts.
    for (const auto& [position, card] : state().divineCardItems) flash(position);
    toast("BUGUA_GET_INTEM_ALL");
}

void Activity_HeroDivineLayer::flash(int position) {
    // Positions come from the reply or from the role's map, so they are checked before they index
    // lists that start at 0.
    if (position < 1 || position > cards) return;
    effect[position - 1]->setVisible(true);
    miBack[position - 1]->setVisible(false);
    play(*effect[position - 1], "onetime");
    isOpening_ = true;
    // The card's face appears only with playTime, which also hides the flash and allows the next
    // opening.
    later(0.35f, &Self::playTime);
}

void Activity_HeroDivineLayer::playTime() {
    isOpening_ = false;
    RefreshData();
}
