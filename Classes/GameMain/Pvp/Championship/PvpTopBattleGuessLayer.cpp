// Each round of the knock-out offers one match on which everybody may bet silver. The second tab has the bets of this season.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/PvpTopBattlePlayerCCB.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/clocks.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "base/CountOn.h"

using namespace championship;

// ---- A bet that is decided

class PvpTopBattleGuessCCB : public Screen<PvpTopBattleGuessCCB> {
public:
    static void describe(Spec& s) { s.click("playBtn", &Self::replay, "playBtn"); }
    void setData(const GuessLogData&);

private:
    // One side of a decided match. Both sides share this code and differ only in the names of the
    // nodes they bind.
    struct Lord {
        Bound<Label> name, server;
        Bound<Sprite> head;
        Bound<Node> won, lost, backed;
        void show(const ZhengBaRoleCommonData&, bool hasWon, bool isBacked) const;
    };
    void replay() { askForReplay(fightId_); }

    int fightId_ = 0;
    BIND(Label, lblTitle, lblGift)
    BIND(Node, NodeWin, NodeLose)
    Lord left{{*this, "NameA"},     {*this, "ServerA"},    {*this, "playerIconA"},
              {*this, "win_nodeL"}, {*this, "lose_nodeL"}, {*this, "support_win"}};
    // support_lose is bound as the backed mark of the right side. It shows whom the player chose,
    // not who lost.
    Lord right{{*this, "NameB"},     {*this, "ServerB"},    {*this, "playerIconB"},
               {*this, "win_nodeR"}, {*this, "lose_nodeR"}, {*this, "support_lose"}};
};
SCREEN(PvpTopBattleGuessCCB)

void PvpTopBattleGuessCCB::Lord::show(const ZhengBaRoleCommonData& lord, bool hasWon, bool isBacked) const {
    name->setString(lord.name);
    crossServer::showZone(*server, lord.zoneId, "[%s]");
    showHeadById(*head, lord.headId, lord.headFrameId);
    won->setVisible(hasWon);
    lost->setVisible(!hasWon);
    backed->setVisible(isBacked);
}

void PvpTopBattleGuessCCB::setData(const GuessLogData& bet) {
    // The bet was right when both flags agree: if the second won (false) and the second was chosen
    // (false), they are equal. The underscore keeps the name apart from the member right, which is
    // used below.
    const bool right_ = bet.firstWon == bet.choseFirst;
    fightId_ = bet.fightId;
    lblTitle->setString(roundTitle(bet.round));
    NodeWin->setVisible(right_);
    NodeLose->setVisible(!right_);
    // Without a row for the round, the label keeps the text it had.
    if (const auto* row = CrossZhengBaRoundTableData::getById(bet.round))
        lblGift->setString("%d", right_ ? row->rightReward : row->wrongReward);
    left.show(bet.first, bet.firstWon, bet.choseFirst);
    // The right side gets both flags negated, so exactly one side is marked as the winner and
    // exactly one as backed.
    right.show(bet.second, !bet.firstWon, !bet.choseFirst);
}

// ---- The match

class PvpTopBattleGuessLayer : public Screen<PvpTopBattleGuessLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::menuCallbackClose)
            .click("GuessBtnClick", &Self::showTab, "GuessBtn", Match)
            .click("LogBtnClick", &Self::showTab, "LogBtn", Log)
            .click("GuessABtnClick", &Self::back, "GuessABtn", true)
            .click("GuessBBtnClick", &Self::back, "GuessBBtn", false)
            .reply(&Self::answered);
    }
    void setData(const STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE&);

private:
    // The values are also the indices given to tabs->defaultSelect, so their order has to fit that
    // of the tabs.
    enum Tab { Match, Log };

    bool hasMatch() const;
    void showTab(int tab);
    void showMatch();
    void showShares();
    void showButtons();
    void timeIsUp();
    void menuCallbackClose() { dismiss(); }
    void back(int first);
    void answered(const STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE&, const STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST& asked);

    // A copy of its own, because answered counts the player's bet into it and can then redraw the
    // shares without asking the server again.
    STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE reply_;
    int status_ = NotRunning;
    // Whether bets are still taken. setData derives it from the status, and timeIsUp clears it
    // when the clock runs out.
    bool open_ = false;
    BIND(Label, lblTitle, lblTime, lblNum, CostA, CostB, percentA, percentB, group_txt)
    BIND(Node, NodeBtn, NodePercent, NodeEmpty, NodeING, NodeGuess, NodeLog, NodeNoBets)
    BIND(MenuItem, GuessBtn)
    BIND(PvpTopBattlePlayerCCB, PlayerA, PlayerB)
    BIND(NewScrollViewV2, listLog)
    BIND(MenuBiaoQian, tabs)
};
SCREEN(PvpTopBattleGuessLayer)

void GameMainScene::enterPvpTopBattleGuessLayer(const STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE& reply) {
    if (auto* s = showLocked<PvpTopBattleGuessLayer>(1)) s->setData(reply);
}

// ---- How it draws itself

bool PvpTopBattleGuessLayer::hasMatch() const {
    // A zone or role of 0 marks an empty place, so a match needs both ids on both sides. The
    // status is checked too, as the reply alone does not tell whether a round is on.
    const auto isThere = [](const ZhengBaRoleCommonData& lord) { return lord.zoneId != 0 && lord.roleId != 0; };
    return isKnockOut(status_) && status_ < Over && isThere(reply_.first) && isThere(reply_.second);
}

void PvpTopBattleGuessLayer::setData(const STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE& r) {
    reply_ = r;
    status_ = model().status;
    open_ = isPreparation(status_);
    NodeING->setVisible(hasMatch());
    NodeEmpty->setVisible(!hasMatch());
    if (hasMatch()) showMatch();
    else stopCountdown(*lblTime);
    // During the knock-out the match tab opens even if there is no match, and then shows
    // NodeEmpty. Outside it only the log is of use, and showTab hides the button of the other tab.
    showTab(isKnockOut(status_) && status_ < Over ? Match : Log);
}

void PvpTopBattleGuessLayer::showTab(int tab) {
    tabs->defaultSelect(tab, false);
    NodeGuess->setVisible(tab == Match);
    NodeLog->setVisible(tab == Log);
    GuessBtn->setVisible(isKnockOut(status_) && status_ < Over);
    NodeNoBets->setVisible(reply_.log.empty());
    // The list is built only when its tab is opened, and afresh each time.
    if (tab == Log) fillList<PvpTopBattleGuessCCB>(*listLog, reply_.log, &PvpTopBattleGuessCCB::setData);
}

void PvpTopBattleGuessLayer::showMatch() {
    // The number of rounds decided is also the id of the round now on, and both the title and the
    // table row are looked up by it.
    const int round = roundsDecided(status_);
    lblTitle->setString(roundTitle(round));
    countdown(*lblTime, endOf(status_, TimeOffSetManager::getServerUTCSecond()), finalClockText, {this, &Self::timeIsUp});
    if (const auto* row = CrossZhengBaRoundTableData::getById(round)) {
        lblNum->setString("%d", row->rightReward);
        for (const auto* cost : {&CostA, &CostB}) (*cost)->setString("%d", row->stake);
    }
    const std::string division = divisionName(reply_.area);
    // Rounds 0 to 2 are fought within groups, so the number is named along with the division. From
    // round 3 on the division is enough.
    group_txt->setString(round < 3 ? textOf("PVPTOPBATTLE_GUESS_GROUP", division, reply_.number) : division);
    const auto& saved = model().bracket;
    const auto isBacked = [&](const ZhengBaRoleCommonData& lord) {
        // Zone and role must both match, as the two together identify a player.
        return lord.roleId == saved.betRoleId && lord.zoneId == saved.betZoneId;
    };
    PlayerA->setGuessData(reply_.first, isBacked(reply_.first));
    PlayerB->setGuessData(reply_.second, isBacked(reply_.second));
    showButtons();
    showShares();
}

void PvpTopBattleGuessLayer::showButtons() {
    // The player sees either the buttons or the shares. Placing a bet clears news.bet and so
    // brings up the shares, even while betting is still open to others.
    const bool mayBet = open_ && model().news.bet;
    NodeBtn->setVisible(mayBet);
    NodePercent->setVisible(!mayBet);
}

void PvpTopBattleGuessLayer::showShares() {
    // Negative counts are taken as 0. The sum is made in 64 bits, so that neither it nor the
    // multiplication by 100 overflows.
    const int64_t first = std::max(reply_.firstBets, 0), all = first + std::max(reply_.secondBets, 0);
    const int64_t share = all > 0 ? 100 * first / all : 0;
    percentA->setString("%d%%", share);
    // B gets what A leaves, so that the two add up to 100 in spite of the rounding: bets of 1 and
    // 2 give 33 and 67. Without any bets both show 0.
    percentB->setString("%d%%", all > 0 ? 100 - share : 0);
}

// The bets close, or the fights end.
void PvpTopBattleGuessLayer::timeIsUp() {
    // If bets were open, this is their end: the flag is cleared and the shares take the place of
    // the buttons. If they were closed already, the round is over and the pop-up goes away.
    if (!std::exchange(open_, false)) return dismiss();
    showButtons();
}

// ---- Betting

void PvpTopBattleGuessLayer::back(int first) {
    // This is the same row from which showMatch prints the stake, so the silver checked is the
    // amount on display. Without it there is no stake to check, and no request is sent.
    const auto* row = CrossZhengBaRoundTableData::getById(roundsDecided(status_));
    if (!row) return logError("pvp", "error roundData round=%d", roundsDecided(status_));
    const ZhengBaRoleCommonData& lord = first ? reply_.first : reply_.second;
    // Nothing is marked as bet here; that waits for answered, so a refused bet leaves the buttons
    // as they are.
    if (holds(RV_SILVER, row->stake, "FAMILY_YINBI_BUZU"))
        request(STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST{.zoneId = lord.zoneId, .roleId = lord.roleId},
                {.wait = true, .once = true});
}

void PvpTopBattleGuessLayer::answered(const STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE& r,
                                      const STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST& asked) {
    if (r.result != 0) return toast("OPERATION_FAILED");
    // The side is worked out from the request that was sent, by zone and role together.
    const bool first = asked.roleId == reply_.first.roleId && asked.zoneId == reply_.first.zoneId;
    countOn(first ? reply_.firstBets : reply_.secondBets);
    (first ? PlayerA : PlayerB)->changeGuess();
    RoleChampionship& now = model();
    now.news.bet = false;
    // The bet is kept in the model as well: showMatch finds the backed player there when the
    // pop-up is opened again, and PvpTopBattleLayer picks its page by it.
    now.bracket.betArea = reply_.area;
    now.bracket.betRoleId = asked.roleId;
    now.bracket.betZoneId = asked.zoneId;
    // Must follow the change to news.bet, from which it decides between buttons and shares.
    showButtons();
    showShares();
}
