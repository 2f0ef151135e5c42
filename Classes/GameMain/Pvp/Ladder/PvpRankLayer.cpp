// The ladder across servers: division, score and the box for ten wins, and the button that seeks an opponent.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "protocol/crossladder.h"
#include "protocol/rankfight.h"
#include "stage/SecondTap.h"

// Draws the player's ladder state from the last server reply, and starts or cancels the search for
// an opponent. enterPvpRank checks level and heroes, opens the page and calls ask; arrived then
// stores the whole reply in own_ and redraws. Whether a search runs is kept in RoleLadders::idle,
// outside the page, while its seconds are counted here. menuCallbackFight flips idle once its
// request is sent, and matched sets it back to true.
class PvpRankLayer : public Screen<PvpRankLayer> {
public:
    static void describe(Spec& s) {
        s.click("backToTheCity", &Self::backToTheCity)
            .click("menuCallbackHelp", &Self::menuCallbackHelp)
            .click("menuCallbackRank", &Self::menuCallbackRank)
            .click("menuCallbackLog", &Self::menuCallbackLog)
            .click("menuCallbackShop", &Self::menuCallbackShop)
            .click("boxiconclick", &Self::boxiconclick, "boxicon")
            .click("menuCallbackFight", &Self::menuCallbackFight, "Fightbtn")
            .reply(&Self::arrived)
            .reply(&Self::ranksArrived)
            .reply(&Self::boxOpened)
            .reply(&Self::matched)
            .hear(dayChanged, &Self::ask);
    }

    void ask();

private:
    void loaded() override;
    void updatePvpRankLayer();
    void showSearch();
    void updateLblTimes();

    void backToTheCity() {
        if (ladderIdle()) mainScene().enterMainPage();
    }
    void menuCallbackHelp() { mainScene().enterPvpRankHelp(); }
    void menuCallbackRank();
    void menuCallbackLog() { mainScene().enterRankLog(own_); }
    void menuCallbackShop() { mainScene().enterPvpRankShopLayer(own_.score); }
    void boxiconclick();
    void menuCallbackFight();

    void arrived(const STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN&);
    bool matched(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN&);
    void ranksArrived(const STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN&);
    void boxOpened(const STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD_RTN&);

    STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN own_;
    int seconds_ = 0;    // of the search
    Gauge progress_;
    BIND(Label, showTime, EndTime, lblWin, lblRank, lblCancel, lblstart, lblTimes, lblRank1)
    BIND(Sprite, SPRank, SPRanklbl, ProgressSprite, boxBG, yilingqu)
    BIND(Node, nodeCostTime)
    BIND(MenuItemImage, boxicon)
};
SCREEN(PvpRankLayer)

constexpr int winsForTheBox = 10;

// Both ways into the ladder share this. When there is no page it gives null and leaves the bar,
// the menu and the current state alone.
static PvpRankLayer* openLadder() {
    auto* s = mainScene().page<PvpRankLayer>();
    if (!s) return nullptr;
    mainScene().showBar(true);
    mainScene().showMenu(true);
    s->setVisible(true);
    mainScene().setCurrentLayerState(Page::Ladder);
    return s;
}

void GameMainScene::enterPvpRank() {
    constexpr int level = 30;
    constexpr size_t heroes = 8;
    // Both checks come before the page is opened, so a refusal leaves the present screen in place.
    // With seven chosen heroes he gets the message that names eight.
    if (!levelFrom(level)) return;
    if (Role::self()->getChosedHeroArray().size() < heroes) return toast("Shangzhen_hero", heroes);
    if (PvpRankLayer* s = openLadder()) {
        runEnterActionByBlackLayer();
        s->ask();
    }
}

void PvpRankLayer::ask() {
    request(STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA{}, {.wait = true, .log = "SendData NCS_ROLE_TIANTI_ASK_ROLEDATA Error!"});
}

static void showLadder(const STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE& r) {
    // When the result passes, this opens the page without the level check, the count of heroes or
    // a call to ask.
    if (passed(r.result, {otherwise("PVPCS_BUSY")})) openLadder();
}
static const SceneRows shown{showLadder};

void PvpRankLayer::loaded() {
    // The gauge has to exist before the first drawing, which sets it. That drawing uses own_ as it
    // stands before a reply has come.
    progress_ = gauge(*ProgressSprite, Grow::Right);
    updatePvpRankLayer();
}

// ---- How it draws itself

void PvpRankLayer::updatePvpRankLayer() {
    showTime->setVisible(own_.showTime);
    EndTime->setString(textOf("TIANTISAI_END_TIME", own_.endTime));
    lblWin->setString("%d", own_.winFigure);
    ladder::showDivision(&*SPRank, &*SPRanklbl, own_.score);
    lblRank->setString("%d", own_.score);
    showSearch();

    // Clamped so that 12 wins read 10/10 and fill the bar, and so that full can be an exact
    // comparison.
    const int wins = std::clamp(own_.boxProgress, 0, winsForTheBox);
    const bool full = wins == winsForTheBox;
    progress_.set(wins, winsForTheBox);
    lblRank1->setString("%d/%d", wins, winsForTheBox);
    // There are three states: with 7 wins the box shows without boxBG, with ten and not taken it
    // shows with boxBG, and once taken yilingqu replaces both.
    boxicon->setVisible(!full || !own_.boxTaken);
    boxBG->setVisible(full && !own_.boxTaken);
    yilingqu->setVisible(full && own_.boxTaken);
}

void PvpRankLayer::showSearch() {
    const bool searches = !role<RoleLadders>().idle;
    nodeCostTime->setVisible(searches);
    lblCancel->setVisible(searches);
    lblstart->setVisible(!searches);
    lblTimes->setString(clockText(seconds_));
    // Stopped first, as showSearch also runs in the middle of a search, when arrived redraws the
    // page. The clock must not be started on top of a running one.
    stop(&Self::updateLblTimes);
    if (searches) every(1, &Self::updateLblTimes);
}

void PvpRankLayer::updateLblTimes() { lblTimes->setString(clockText(++seconds_)); }

// ---- What each tap does

void PvpRankLayer::menuCallbackFight() {
    // A reference, so the flip below changes the role's own state. One button asks for a match
    // when idle and cancels the search when not.
    bool& idle = role<RoleLadders>().idle;
    const bool sent =
        idle ? request(STRUCT_NCS_CROSS_TIANTI_MATCH{}, {.log = "SendData NCS_ROLE_TIANTI_MATCH Error!"})
             : request(STRUCT_NCS_CROSS_TIANTI_CANCEL_MATCH{}, {.log = "SendData NCS_ROLE_TIANTI_CANCEL_MATCH Error!"});
    // If the request didn't go out, state and clock stay as they are. Otherwise the page changes
    // at once, without waiting for an answer.
    if (!sent) return;
    idle = !idle;
    seconds_ = 0;
    showSearch();
    if (!idle) stage::skipSecondTap();    // the same button ends the search now
}

void PvpRankLayer::boxiconclick() {
    constexpr int boxDrop = 9;
    // Below ten wins a tap shows what the box may drop, and from ten on it asks for the reward.
    // Once that is taken the box is hidden.
    if (own_.boxProgress < winsForTheBox) return mainScene().enterShowDropId(boxDrop);
    request(STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD{},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_TIANTI_ASK_GETREWARD Error!"});
}

void PvpRankLayer::menuCallbackRank() {
    request(STRUCT_NCS_CROSS_TIANTI_ASK_RANK{}, {.wait = true, .log = "SendData NCS_ROLE_TIANTI_ASK_SCORE_RANK Error!"});
}

// ---- What each reply does

void PvpRankLayer::arrived(const STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN& r) {
    own_ = r;
    updatePvpRankLayer();
}

// The main scene presents it, whichever screen is up.
bool PvpRankLayer::matched(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN&) {
    // Set before showSearch, which reads it and then stops the clock. The seconds keep their last
    // value until the next search resets them.
    role<RoleLadders>().idle = true;
    showSearch();
    return false;
}

void PvpRankLayer::ranksArrived(const STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN& r) {
    // An empty ranking gives a message and opens nothing.
    if (r.players.empty()) toast("PVP_RANK_PHB_NOdata");
    else mainScene().enterPvpRankPHB(r, own_.score);
}

void PvpRankLayer::boxOpened(const STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD_RTN& r) {
    if (!r.success) return;
    // Noted here, so the redraw shows the box as taken without asking the server for the whole
    // state again. A failed reply changes nothing.
    own_.boxTaken = true;
    updatePvpRankLayer();
    mainScene().enterGiftBagPrompt(r.rewards);
}
