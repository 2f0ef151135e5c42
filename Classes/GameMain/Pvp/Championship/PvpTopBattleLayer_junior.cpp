/*
 * Draws one division's qualifying screen from the server's answer and keeps the list of fights
 * moving while a stage is fought. setData stores rank, scores and reports, then showStep draws
 * what hangs on the status and showTab what hangs on the chosen stage, ending in showRows and
 * showScores. The timer set in loaded runs updateTime, which asks for the first due report that is
 * lacking, or redraws once the number of due fights has changed. arrived stores the answer and
 * redraws. They share division_, tab_, reports_ and shownFights_.
 */
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleLayer_junior.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleRecordCCB.h"
#include "Classes/GameMain/Pvp/rankPages.h"
#include "Classes/GameMain/Pvp/self.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Lookup.h"

using namespace championship;

struct PvpTopBattle_TimePoint : Screen<PvpTopBattle_TimePoint> {};
SCREEN(PvpTopBattle_TimePoint)
SCREEN(PvpTopBattleLayer_junior)

void PvpTopBattleLayer_junior::describe(Spec& s) {
    // Both line-up buttons share one handler, and so do both tabs; the last argument tells them
    // apart and has to match openLineUps' flag and the Stage values.
    s.click("rankBtnClick", &Self::rankBtnClick, "rankBtn")
        .click("LoginBtnClick", &Self::openLineUps, "LoginBtn", false)
        .click("updateBtnClick", &Self::openLineUps, "updateBtn", true)
        .click("Btn_Tab1Click", &Self::showTab, "Btn_Tab1", First)
        .click("Btn_Tab2Click", &Self::showTab, "Btn_Tab2", Second)
        .reply(&Self::arrived);
}

void PvpTopBattleLayer_junior::loaded() {
    showOwnFigure(*NodeRoleSpine, OwnFigure::Fighting);
    bob(*NodeEmptySit);
    every(1, &Self::updateTime);
}

// ---- How it draws itself

void PvpTopBattleLayer_junior::setData(const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE& r) {
    // Clamped because division - 1 serves as an index. As division_ starts at 0, the first answer
    // can't count as drawn before, so the status picks its tab.
    const int division = std::clamp(r.area, 1, divisions), status = model().status;
    const bool drawnBefore = std::exchange(division_, division) == division && std::exchange(status_, status) == status;
    rank_ = r.ownRank;
    scores_[First] = r.score1;
    scores_[Second] = r.score2;
    for (const Stage stage : {First, Second}) {
        // Emptied first, or the reports of another division and the marks that arrived leaves for
        // failed requests would linger.
        reports_[stage].clear();
        for (const auto& report : stage == First ? r.fights1 : r.fights2) reports_[stage][report.number] = report;
    }
    showStep();
    showTab(drawnBefore ? tab_ : status >= Fights2 ? Second : First);
}

void PvpTopBattleLayer_junior::showStep() {
    const int status = model().status;
    const bool fights = status == Fights1 || status == Fights2, results = status == Results1 || status == Results2;
    // Without a pair in this division there is nothing to follow, so NodeForbidden takes the place
    // of Node_fighting and Node_standby.
    const bool has = !pairOf(division_).empty();
    ING_bg1->setVisible(status == SignUp1);
    ING_bg2->setVisible(status == Fights1);
    ING_bg4->setVisible(status == SignUp2);
    ING_bg5->setVisible(status == Fights2);
    NodeRelax->setVisible(status == Results2);
    NodeTimeline->setVisible(status != Results2);
    Node_fighting->setVisible(fights && has);
    Node_standby->setVisible(results && has);
    NodeForbidden->setVisible((fights || results) && !has);
    lblRank->setString(rankText(rank_));
    refreshHero();
}

void PvpTopBattleLayer_junior::refreshHero() {
    const int status = model().status;
    const bool signUp = status == SignUp1 || status == SignUp2;
    const std::vector<int64_t>& pair = pairOf(division_);
    Node_loginBtn->setVisible(signUp && pair.empty());
    Node_updateBtn->setVisible(signUp && !pair.empty());
    NodeEmptySit->setVisible(signUp && freeSeat() > 0);

    // Who has left the line-up since still fights here, as the server knows him.
    const auto& lineUps = model().lineUps;
    const auto known =
        size_t(division_) <= lineUps.size() ? lineUps[size_t(division_) - 1].heroes : std::vector<PVP_LIST_INFO_HERO_INFO>();
    // shown points into own or known, so both have to live until the loop is done.
    const OwnHeroes own = ownHeroes();
    for (int i = 0; i < hero.size(); ++i) {
        const auto place = size_t(i);
        const auto* shown = place < pair.size() ? findIn(own, pair[place]) : nullptr;
        if (!shown && place < known.size()) shown = &known[place];
        hero[i]->setVisible(shown);
        if (shown) hero[i]->setData(*shown, i + 1);
    }
}

// ---- The reports

bool PvpTopBattleLayer_junior::isLive(int stage) const { return model().status == (stage == First ? Fights1 : Fights2); }

void PvpTopBattleLayer_junior::showTab(int stage) {
    // Jumps to the end only when the tab really changes; on a redraw of the same tab showRows
    // decides whether to scroll.
    if (std::exchange(tab_, Stage(stage)) != stage) ScrollView->scrollContainerToBottom();
    tabs->defaultSelect(stage, false);
    const int status = model().status;
    const bool some = !reports_[stage].empty(), later = stage == Second && status < SignUp2;
    // From Fights2 on the pair may differ from the one that fought the first stage, since a second
    // sign-up lies between. The first tab then goes by its reports, not by the pair.
    const bool took = stage == First && status >= Fights2 ? some : !pairOf(division_).empty();
    const bool begun = status > SignUp1 && !later && took, listed = begun && (some || isLive(stage));
    NodeRecord->setVisible(status > SignUp1);
    NodeAhead->setVisible(status <= SignUp1);
    NodeSecondNULL->setVisible(later);
    NodeRecordNULL->setVisible(!later && !took);
    ScrollView->setVisible(listed);
    lblRecordEmpty->setVisible(begun && !listed);
    showRows();
}

int PvpTopBattleLayer_junior::fightsDue() const {
    if (!isLive(tab_)) return fightsOfStage;
    // The time left is rounded up to whole fights, so the one being fought isn't due yet. Say a
    // stage had ten fights of 60 seconds: with 150 seconds left, (150 + 59) / 60 = 3 are still
    // open and 7 are due. Once the time is over, all are.
    const int64_t now = TimeOffSetManager::getServerUTCSecond(), rest = endOf(model().status, now) - now;
    return std::clamp(fightsOfStage - int((rest + secondsOfFight - 1) / secondsOfFight), 0, fightsOfStage);
}

int PvpTopBattleLayer_junior::missingReport() const {
    for (int number = 1; number <= fightsDue(); ++number)
        if (!reports_[tab_].contains(number)) return number;
    return 0;
}

// Those that are due, and below them the one that is being fought. The list follows the fights while its end is in view.
void PvpTopBattleLayer_junior::showRows() {
    // Has to be read before clearItem, which takes away the rows that the offset belongs to.
    const bool follows = ScrollView->getContentOffset().y >= 0;
    ScrollView->clearItem();
    const bool live = isLive(tab_);
    const int missing = live ? missingReport() : 0, due = fightsDue();
    // A gap ends the list even if later reports are known: with 7 fights due and number 5 lacking,
    // four rows are shown and the fifth stands as being fought, with 0 seconds left.
    shownFights_ = missing ? missing - 1 : due;
    for (int number = 1; number <= shownFights_; ++number) {
        const auto report = reports_[tab_].find(number);
        // A finished stage gets a row for each of its fights, so one without a report is drawn
        // with outcome -1.
        const CrossZhengBaChangFightInfoClient lost{.outcome = -1};
        addCell<PvpTopBattleRecordCCB>(*ScrollView).setReport(number, report == reports_[tab_].end() ? lost : report->second);
    }
    if (live && shownFights_ < fightsOfStage) {
        const int64_t now = TimeOffSetManager::getServerUTCSecond(), rest = endOf(model().status, now) - now;
        // Takes off the fights still to come after this one. With ten fights of 60 seconds, 150
        // seconds left and 7 due, that is 150 - 2 * 60 = 30.
        const int seconds = missing ? 0 : int(rest) - (fightsOfStage - due - 1) * secondsOfFight;
        addCell<PvpTopBattleRecordCCB>(*ScrollView).setFightingState(shownFights_ + 1, seconds);
    }
    ScrollView->align({});
    if (follows && ScrollView->minContainerOffset().y < 0) ScrollView->scrollContainerToBottom();
    showScores();
}

// While its fights run, a stage counts those that are known.
void PvpTopBattleLayer_junior::showScores() {
    for (const Stage stage : {First, Second}) {
        int score = scores_[stage];
        if (isLive(stage)) {
            score = 0;
            // Outcome 2 counts as a loss, any other from 0 up as a win, and -1 adds nothing.
            for (const auto& [number, report] : reports_[stage])
                score += report.outcome == 2 ? pointsForLoss : report.outcome >= 0 ? pointsForWin : 0;
        }
        lblScore[stage]->setString("%d", score);
    }
}

void PvpTopBattleLayer_junior::updateTime() {
    if (!isLive(tab_) || pairOf(division_).empty()) return;
    if (const int number = missingReport())
        request(STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_REQUEST{.area = division_, .number = number}, {.once = true});
    else if (fightsDue() != shownFights_) showRows();
}

void PvpTopBattleLayer_junior::arrived(const STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_RESPONSE& r) {
    // Answers for a division that is no longer shown, or with a number outside the stage, are
    // dropped.
    if (r.area != division_ || r.number < 1 || r.number > fightsOfStage) return;
    if (r.result != 0) toast("CHAMPIONSHIP_NO_REPORT");
    // The answer names no stage, so it goes to the one being fought. A failure is stored as well,
    // with outcome -1; otherwise missingReport would stop at this number each time and the list
    // would not get past it.
    for (const Stage stage : {First, Second})
        if (isLive(stage)) reports_[stage][r.number] = r.result == 0 ? r.fight : CrossZhengBaChangFightInfoClient{.outcome = -1};
    showRows();
}

// ---- What each tap does

void PvpTopBattleLayer_junior::rankBtnClick() { mainScene().enterPvpTopBattleRankLayer(division_); }
void PvpTopBattleLayer_junior::openLineUps(int update) { mainScene().enterPvpTopBattleSetLayer(update != 0); }
