// The gate of the championship: where its week stands, the four divisions, and over the weekend their champions.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleKingCCB.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/Pvp/clocks.h"
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"

using namespace championship;

// Draws the gate from the shared championship model and redraws it on the events it hears. refresh
// copies the model's status into status_ and then shows either the champions, while the
// championship is closed, or the division marks and the line-up button, while it is open. A change
// of status goes through follow, which decides between a plain redraw and asking for the gate
// anew. The remaining time runs apart from this, on a timer of one second.
class PvpTopBattleGateLayer : public Screen<PvpTopBattleGateLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::menuCallbackBack, "miBack")
            .click("helpClick", &Self::helpClick)
            .click("TopBtnClick", &Self::TopBtnClick, "TopBtn")
            .click("ShopBtnClick", &Self::ShopBtnClick, "ShopBtn")
            .click("LoginBtnClick", &Self::LoginBtnClick, "LoginBtn")
            .click("EnterBtnAClick", &Self::enterDivision, "EnterBtnA", 1)
            .click("EnterBtnBClick", &Self::enterDivision, "EnterBtnB", 2)
            .click("EnterBtnCClick", &Self::enterDivision, "EnterBtnC", 3)
            .click("EnterBtnDClick", &Self::enterDivision, "EnterBtnD", 4)
            .hear(championshipChanged, &Self::follow)
            .hear(championshipLineUpSaved, &Self::refresh)
            .hear(championshipEnvelopeTaken, &Self::refresh)
            .hear(dayChanged, &Self::refresh);
    }
    void refresh();

private:
    void loaded() override;
    void showEndTime();
    void showChampions();
    void showLineUpButton();
    void follow();

    void enterDivision(int division);
    // The visible label doubles as state: true is passed when the button offers to change
    // line-ups, false when it offers to sign up. showLineUpButton sets it.
    void LoginBtnClick() { mainScene().enterPvpTopBattleSetLayer(lblUpdate->isVisible()); }
    void TopBtnClick() { request(STRUCT_NCS_ROLE_ZHENGBA_HISTORY_REQUEST{}, {.wait = true}); }
    void ShopBtnClick();
    void helpClick() { mainScene().enterPvpTopBattleHelpLayer(); }
    void menuCallbackBack() { mainScene().enterContestPvpChooseLayer(); }

    // Kept apart from the model's status so that follow can compare the old with the new. Only
    // refresh may update it.
    int status_ = NotRunning;    // that is drawn
    BIND(Label, lblRound, lblTime, lblStepInfo_Junior, lblStepInfo_Final, lblLogin, lblUpdate)
    BIND(Node, Node_open, Node_close, NodeTitle_Junior, NodeTitle_Final, NodeBotBtn, NodeEmptySit)
    BoundList<PvpTopBattleKingCCB> King{*this, "King%d", 1, divisions};
    DivisionMarks marks{*this};
};
SCREEN(PvpTopBattleGateLayer)

void GameMainScene::enterPvpTopBattleLayer(int) {
    // Has to be asked before page() puts the screen up. A gate that is already there is merely
    // refreshed, without the entry action playing again.
    const bool isUp = shownScreen<PvpTopBattleGateLayer>();
    auto* s = isUp ? shownScreen<PvpTopBattleGateLayer>() : page<PvpTopBattleGateLayer>();
    if (!s) return;
    s->setVisible(true);
    s->refresh();
    setCurrentLayerState(Page::Championship);
    role<RoleScreens>().firstVisit.championship = false;
    if (!isUp) runEnterActionByBlackLayer();
}

void PvpTopBattleGateLayer::loaded() {
    setOperatorState();
    marks.startBobbing();
    bob(*NodeEmptySit);
    // Only the clock is redrawn each second; the rest waits for an event.
    every(1, &Self::showEndTime);
}

// ---- How it draws itself

static std::string stepText(int status) {
    static constexpr const char* steps[] = {"PVPTOPBATTLE_STEP_1", "PVPTOPBATTLE_STEP_2", "PVPTOPBATTLE_STEP_3"};
    // The knock-out names its round, while the qualifying names a stage and a step. Any other
    // status gives an empty text.
    if (isKnockOut(status)) return roundTitle(roundsDecided(status));
    if (!isQualifying(status)) return "";
    // The qualifying statuses count up from SignUp1, with three steps to a stage. For SignUp1 + 4
    // the step is 4, which gives stage 4 / 3 + 1 = 2 and steps[4 % 3], the second text. A status
    // inserted among them would shift all the later names.
    const int step = status - SignUp1, perStage = int(std::size(steps));
    return textOf("PVPTOPBATTLE_STEP", step / perStage + 1, textOf(steps[step % perStage]));
}

void PvpTopBattleGateLayer::refresh() {
    status_ = model().status;
    const bool closed = status_ <= Resting, knockOut = isKnockOut(status_);
    lblRound->setString("%d", model().season);
    Node_open->setVisible(!closed);
    Node_close->setVisible(closed);
    NodeTitle_Junior->setVisible(!knockOut);
    NodeTitle_Final->setVisible(knockOut);
    (knockOut ? lblStepInfo_Final : lblStepInfo_Junior)->setString(stepText(status_));
    showEndTime();
    // The marks and the line-up button below are drawn only while the championship is open.
    if (closed) return showChampions();
    marks.refresh(true);
    showLineUpButton();
}

void PvpTopBattleGateLayer::showEndTime() {
    const int64_t now = TimeOffSetManager::getServerUTCSecond(), rest = endOfRound(model().status, now) - now;
    // Once the time has run out the last text stays, until a new status brings a new end.
    if (rest > 0)
        lblTime->setString(timeLeftText(model().status > Resting ? "PVPTOPBATTLE_ENDTIME" : "PVPTOPBATTLE_STARTTIME", rest));
}

void PvpTopBattleGateLayer::showChampions() {
    const auto& champions = model().champions;
    for (int division = 1; division <= divisions; ++division) {
        PvpTopBattleKingCCB& king = *King[division - 1];
        // Clears each place first, so that a division without a champion shows its sign and not
        // the champion of an earlier draw. Divisions count from 1, the cells from 0.
        king.clearData(division);
        const auto champion = std::ranges::find(champions, division, &CrossZhengBaGuanJunInfoClient::area);
        if (champion != champions.end()) king.setData(*champion);
    }
}

void PvpTopBattleGateLayer::showLineUpButton() {
    // Stays true only if pairOf has something for every division; a single empty one is enough to
    // turn it false.
    bool everywhere = true;
    for (int division = 1; division <= divisions; ++division) everywhere &= !pairOf(division).empty();
    const bool signUp = status_ == SignUp1 || status_ == SignUp2, open = signUp || mayChangeLineUps();
    NodeBotBtn->setVisible(open);
    // During sign-up the button reads as login until every division has its pair, and as update
    // from then on. Outside sign-up, while line-ups may still be changed, it is always update.
    lblLogin->setVisible(signUp && !everywhere);
    // Reads back the visibility set just above, so the two lines cannot change places.
    lblUpdate->setVisible(open && !lblLogin->isVisible());
    NodeEmptySit->setVisible(open && freeSeat() > 0);
}

// The line-ups and brackets of a new round are the server's to tell.
void PvpTopBattleGateLayer::follow() {
    // True when the championship opens or closes, in either direction. It compares the drawn
    // status with the new one, so it must come before refresh, which overwrites status_. Steps
    // within the qualifying need no more than a redraw.
    const bool turns = (status_ <= Resting) != (model().status <= Resting);
    if (isKnockOut(model().status) || turns) mainScene().enterPvpTopBattleLayerReq();
    else refresh();
}

// ---- What each tap does

void PvpTopBattleGateLayer::enterDivision(int division) {
    // Each phase has its own request. While neither is on, the tap does nothing.
    if (isKnockOut(status_)) request(STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_REQUEST{.area = division}, {.wait = true});
    else if (isQualifying(status_)) request(STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_REQUEST{.area = division}, {.wait = true});
}

void PvpTopBattleGateLayer::ShopBtnClick() {
    constexpr int championshipShop = 7;
    mainScene().enterShopLayer(championshipShop);
    role<RoleScreens>().returnTarget = ToChampionship;
}

// ---- The rules

struct PvpTopBattleHelpWords : Screen<PvpTopBattleHelpWords> {};
SCREEN(PvpTopBattleHelpWords)
struct PvpTopBattleHelp : Help<PvpTopBattleHelp> {};
SCREEN(PvpTopBattleHelp)

void GameMainScene::enterPvpTopBattleHelpLayer() {
    if (auto* s = pop<PvpTopBattleHelp>(1)) s->setVisible(true);
}
