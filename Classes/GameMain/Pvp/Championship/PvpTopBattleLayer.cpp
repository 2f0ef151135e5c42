// A division of the championship: while it qualifies, or its knock-out. In each round the player is told once how he has done.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleLayer_junior.h"
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleLayer_tree.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "base/UserDefaults.h"

using namespace championship;

static bool mayBet() { return model().news.bet; }

// One screen with two faces, chosen by the status. setData fills the qualifying part from a server
// reply, while set64StrongData draws the knock-out from model().bracket, which must be up to date
// by then. Choosing another division only sends a request; the screen is drawn when one of the two
// enter functions of GameMainScene is called. Turning a page needs no request, as it redraws from
// the bracket at hand.
class PvpTopBattleLayer : public Screen<PvpTopBattleLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("TabAClick", &Self::choose, "TabA", 1)
            .click("TabBClick", &Self::choose, "TabB", 2)
            .click("TabCClick", &Self::choose, "TabC", 3)
            .click("TabDClick", &Self::choose, "TabD", 4)
            .click("LoginBtnClick", &Self::LoginBtnClick, "LoginBtn")
            .click("guessBtnClick", &Self::guessBtnClick, "guessBtn")
            .click("RewardBtnClick", &Self::RewardBtnClick)
            .click("pageNextClick", &Self::turn, "pageNext", 1)
            .click("pagePreClick", &Self::turn, "pagePre", -1)
            .click("menuCallbackBack", &Self::menuCallbackBack, "miBack")
            .hear(championshipChanged, &Self::follow)
            .hear(championshipLineUpSaved, &Self::refreshHero)
            .dot("NodeTip_guessBtn", &mayBet);
    }
    void setData(const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE&);
    void set64StrongData();

private:
    void loaded() override;
    void showDivision(int division);
    void setTitleTime();
    void showChampionshipMatch();
    void refreshHero();

    void choosePage();
    void tellResults();
    bool showOwnResult(const Callback<>& next);    // false: there was nothing to tell
    // Negated because the pop-up is told whether he lost, just as enterPvpTopBattleResult is.
    void showGuessReult() { mainScene().enterPvpTopBattleGuessResult(!model().bracket.lastBetWon); }

    void follow();
    void sendMatchReq(int division);
    void choose(int division);
    void turn(int by);
    void LoginBtnClick() { mainScene().enterPvpTopBattleSetLayer(true); }
    void guessBtnClick() { request(STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_REQUEST{}, {.wait = true}); }
    void RewardBtnClick() { mainScene().enterPvpTopBattleGiftLayer(); }
    void menuCallbackBack() { mainScene().enterPvpTopBattleLayerReq(); }

    // Weak, since the child is held by NodeJunior once it is added. It stays empty if the screen
    // has shown nothing but the knock-out.
    Weak<PvpTopBattleLayer_junior> qualifying_;
    // Divisions and pages count from 1. A division_ of 0 means that none has been drawn yet.
    int division_ = 0, page_ = 1, status_ = NotRunning;
    BIND(Node, NodeFinal, NodeJunior, NodeUpdateBtn, PageView, NodeEmptySit)
    BIND(Label, lblTitle, lblTimeInfo_Final)
    BIND(MenuItem, pageNext, pagePre)
    BIND(MenuBiaoQian, tabs)
    DivisionMarks marks{*this};
};
SCREEN(PvpTopBattleLayer)

static PvpTopBattleLayer* openFights() {
    // An open screen is used again, so its division_, page_ and status_ survive. set64StrongData
    // needs them to tell whether the same bracket was on display.
    if (auto* s = shownScreen<PvpTopBattleLayer>()) return s;
    auto* s = mainScene().page<PvpTopBattleLayer>();
    if (s) s->setVisible(true);
    return s;
}
void GameMainScene::enterPvpTopBattleFightLayer(const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE& reply) {
    if (auto* s = openFights()) s->setData(reply);
}
void GameMainScene::enterPvpTopBattleFight64Layer() {
    if (auto* s = openFights()) s->set64StrongData();
}

void PvpTopBattleLayer::loaded() {
    setOperatorState();
    marks.startBobbing();
    bob(*NodeEmptySit);
}

// ---- How it draws itself

void PvpTopBattleLayer::showDivision(int division) {
    // Keeps the tab index within range whatever area arrives; the tabs count from 0.
    division_ = std::clamp(division, 1, divisions);
    status_ = model().status;
    tabs->defaultSelect(division_ - 1, false);
    NodeJunior->setVisible(!isKnockOut(status_));
    NodeFinal->setVisible(isKnockOut(status_));
}

void PvpTopBattleLayer::setData(const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE& r) {
    showDivision(r.area);
    // Created on the first reply and filled again on later ones.
    if (!qualifying_) {
        qualifying_ = PvpTopBattleLayer_junior::createInstance();
        NodeJunior->addChild(qualifying_.get());
    }
    qualifying_->setData(r);
    refreshHero();
}

void PvpTopBattleLayer::set64StrongData() {
    // Must be worked out before showDivision, which overwrites both values compared here.
    const bool drawnBefore = division_ == model().bracket.area && status_ == model().status;
    showDivision(model().bracket.area);
    if (!drawnBefore) choosePage();    // else he stays where he has turned to, as after a replay
    setTitleTime();
    showChampionshipMatch();
    refreshHero();
    // Comes last, so that the pop-ups open when the page behind them is complete.
    tellResults();
}

void PvpTopBattleLayer::setTitleTime() {
    static constexpr const char* times[] = {"PVPTOPBATTLE_STEP_64_TIME", "PVPTOPBATTLE_STEP_32_TIME", "PVPTOPBATTLE_STEP_16_TIME",
                                            "PVPTOPBATTLE_STEP_8_TIME",  "PVPTOPBATTLE_STEP_4_TIME",  "PVPTOPBATTLE_STEP_2_TIME",
                                            "PVPTOPBATTLE_STEP_1_TIME"};
    // Also the index into times: with two rounds decided, the round of 16 is next, which is the
    // third text.
    const int round = roundsDecided(status_);
    lblTitle->setString(roundTitle(round));
    // A countdown from the previous status would otherwise go on writing over the fixed text set
    // below.
    stopCountdown(*lblTimeInfo_Final);
    if (!isFought(status_)) return lblTimeInfo_Final->setString(textOf(times[round]));
    countdown(*lblTimeInfo_Final, endOf(status_, TimeOffSetManager::getServerUTCSecond()),
              [](int rest) { return textOf("PVPTOPBATTLE_STEP_BATTLE", rest / 60 % 60, rest % 60); });
}

void PvpTopBattleLayer::showChampionshipMatch() {
    const bool inGroups = roundsDecided(status_) < 3;
    // From round 3 on there are no groups to turn through, so the page goes back to 1 and both
    // arrows disappear.
    if (!inGroups) page_ = 1;
    pageNext->setVisible(inGroups);
    pagePre->setVisible(inGroups);
    // The bracket is built anew on each draw, so the old one has to go first or they would pile
    // up.
    PageView->removeAllChildren();
    auto* bracket = PvpTopBattleLayer_tree::createInstance();
    bracket->setData(page_);
    PageView->addChild(bracket);
}

void PvpTopBattleLayer::refreshHero() {
    marks.refresh(false);
    NodeUpdateBtn->setVisible(mayChangeLineUps());
    NodeEmptySit->setVisible(mayChangeLineUps() && freeSeat() > 0);
    if (qualifying_) qualifying_->refreshHero();
}

// ---- The player's group, and how he has done

static const Member* memberWith(int zoneId, int roleId) {
    // The pointer returned leads into the model's own members, so it must not be kept beyond a
    // change of the bracket. It is null if nobody matches.
    const Members& members = model().bracket.members;
    const auto member = std::ranges::find_if(members, [=](const Member& m) { return m.zoneId == zoneId && m.roleId == roleId; });
    return member == members.end() ? nullptr : &*member;
}
static const Member* ownMember() {
    const Members& members = model().bracket.members;
    const auto member = std::ranges::find_if(members, [](const Member& m) { return ladder::isOwn(m.zoneId, m.roleId); });
    return member == members.end() ? nullptr : &*member;
}

// His own while he is in it, else that of the one on whom he has bet.
void PvpTopBattleLayer::choosePage() {
    const auto& saved = model().bracket;
    const Member *own = ownMember(), *backed = nullptr;
    // A bet placed in another division is left out, as its player is not in this bracket.
    if (saved.betZoneId != 0 && saved.betRoleId != 0 && saved.betArea == saved.area)
        backed = memberWith(saved.betZoneId, saved.betRoleId);
    // He is still in if he has won every round decided so far: with two decided, 2 wins keep him
    // in and 1 means he is out. Then the backed player is followed, and without one the first page
    // is shown.
    const Member* followed = own && own->wins >= roundsDecided(status_) ? own : backed;
    page_ = followed ? pageWith(*followed) : 1;
}

// Answers true once per key and marks the key in the same step. Callers must therefore make all
// their other checks first, or the news would be used up without being told.
static bool tellsFirst(const std::string& key) {
    if (userDefaults().getBool(key)) return false;
    userDefaults().setBool(key, true);
    return true;
}

void PvpTopBattleLayer::tellResults() {
    const auto& saved = model().bracket;
    const bool hadBet = saved.lastBet.zoneId != 0 && saved.lastBet.roleId != 0;
    // The key is touched only if there was a bet. Season, round and role are part of it, so each
    // role on a device is told about each round separately.
    const bool bet =
        hadBet && tellsFirst(format("topGuess_%d_%d_%d", model().season, saved.lastBetRound, int(AccountData::s_iRoleID)));
    // His own result goes first and takes the bet's pop-up along as what follows it. If there was
    // nothing of his own to tell, the bet is shown at once.
    if (!showOwnResult(bet ? Callback<>{this, &Self::showGuessReult} : Callback<>{}) && bet) showGuessReult();
}

bool PvpTopBattleLayer::showOwnResult(const Callback<>& next) {
    const Member* own = ownMember();
    const int decided = roundsDecided(status_);
    // Before the first round is decided there is no result, and the key must not be used up for
    // it.
    if (!own || decided == 0) return false;
    if (!tellsFirst(format("zhengbasai_%d_%d_%d_%d", model().season, division_, decided, int(AccountData::s_iRoleID))))
        return false;
    // With three rounds decided, 3 wins mean he has won the latest and 2 that he has just lost it.
    // With fewer he was out before, so nothing is told and the caller shows the bet itself.
    const bool won = own->wins == decided, lost = own->wins == decided - 1;
    if (won || lost) mainScene().enterPvpTopBattleResult(lost, next);
    return won || lost;
}

// ---- What each tap does, and a new status

void PvpTopBattleLayer::sendMatchReq(int division) {
    // Goes by the model's status, not the drawn one: follow calls this when the status has just
    // changed and status_ is still the old one.
    if (isKnockOut(model().status)) request(STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_REQUEST{.area = division}, {.wait = true});
    else if (isQualifying(model().status))
        request(STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_REQUEST{.area = division}, {.wait = true});
}

void PvpTopBattleLayer::follow() {
    // When the knock-out begins or the championship closes, this page no longer fits, and the
    // player is taken the same way as by the back button. For other changes the division on
    // display is asked for again.
    const bool drawn = !isKnockOut(status_) && isKnockOut(model().status), over = model().status <= Resting;
    if (drawn || over) mainScene().enterPvpTopBattleLayerReq();
    else sendMatchReq(division_);
}

void PvpTopBattleLayer::choose(int division) {
    // A tap on the division already shown sends nothing.
    if (division != division_) sendMatchReq(division);
}

void PvpTopBattleLayer::turn(int by) {
    // Turns in a circle. Adding groups keeps the remainder from going negative: back from page 1
    // gives (0 - 1 + groups) % groups + 1, which is the last page.
    page_ = (page_ - 1 + by + groups) % groups + 1;
    showChampionshipMatch();
}
