// The fights of the melee: of all, and the player's own. Each can be seen again.
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MeleeRules.h"

namespace {
// Lists the fights of the melee in two tabs and sends a request when one is to be seen again. The
// report keeps a copy of the reply, since the whole list is built from it over several timer
// ticks, while the player's own list is built in one go. Each line picks its wording by tab and by
// side, attacker or defender. All results are derived from roundsWon, which counts the attacker's
// bouts, so the defender's view turns it round.
enum Tab { Whole, Own };
}    // namespace

// ---- A line

class PvpRandomReportCCB : public Screen<PvpRandomReportCCB> {
public:
    static void describe(Spec& s) { s.click("OnPlayback_btnClick", &Self::replay, "playback_btn"); }
    void setData(int tab, const CrossMeleeLogInfo&);

private:
    void showGeneral(const CrossMeleeLogInfo&);
    void showAttack(const CrossMeleeLogInfo&);
    void showDefence(const CrossMeleeLogInfo&);
    void showOutcome(bool own, bool won);
    void showScore(int score, int rankBefore, int rank);
    void replay();

    // 0 until setData has run, and replay does nothing for 0.
    int fightId_ = 0;
    BIND(Label, attackTime1, battle_txt, scoreRank_txt)
    BIND(Node, attack_bg, defense_bg, win_img, lose_img)
};
SCREEN(PvpRandomReportCCB)

void PvpRandomReportCCB::setData(int tab, const CrossMeleeLogInfo& log) {
    // The numbers of log.kind: 1 when the player attacked, 2 when he defended.
    enum Side { Attacked = 1, Defended };
    fightId_ = log.fightId;
    attackTime1->setString(dateText("%d/%d %02d:%02d", log.time, DateFrom::Month));
    attack_bg->setVisible(tab == Own && log.kind == Attacked);
    // Read back from the line above, so exactly one background shows. Lines of the whole list
    // always get this one.
    defense_bg->setVisible(!attack_bg->isVisible());
    if (tab == Whole) return showGeneral(log);
    if (log.kind == Attacked) showAttack(log);
    if (log.kind == Defended) showDefence(log);
}

// For fights shown to everyone own is false and both pictures are hidden, as neither side is the
// player's.
void PvpRandomReportCCB::showOutcome(bool own, bool won) {
    win_img->setVisible(own && won);
    lose_img->setVisible(own && !won);
}

// The new rank, if it is a better one.
void PvpRandomReportCCB::showScore(int score, int rankBefore, int rank) {
    // A smaller rank is better: from 8 to 5 the new rank is named, from 5 to 8 or 5 to 5 only the
    // score. A rankBefore of 0 therefore suppresses the rank, as no rank from 0 up is below it.
    scoreRank_txt->setString(rank < rankBefore ? textOf("CROSS_MELEE_LOG_SCOREANDRANK", score, rank)
                                               : textOf("CROSS_MELEE_LOG_SCORE", score));
}

void PvpRandomReportCCB::showGeneral(const CrossMeleeLogInfo& log) {
    const bool won = log.roundsWon >= melee::boutsToWin;
    showOutcome(false, won);
    // The clean sweep is tested first, because it also counts as won and would otherwise get the
    // plain text.
    battle_txt->setString(textOf(log.roundsWon == melee::bouts ? "CROSS_MELEE_LOG_GLOBAL_ALLWIN"
                                 : won                         ? "CROSS_MELEE_LOG_GLOBAL_WIN"
                                                               : "CROSS_MELEE_LOG_GLOBAL_LOSE",
                                 log.attackerName, log.defenderName));
    // Passes the attacker's real earlier rank even when he lost, unlike the two views of the
    // player's own fights.
    showScore(melee::attackersScore(log.roundsWon), log.attackerRankBefore, log.attackerRank);
}

void PvpRandomReportCCB::showAttack(const CrossMeleeLogInfo& log) {
    const bool won = log.roundsWon >= melee::boutsToWin;
    showOutcome(true, won);
    battle_txt->setString(textOf(log.roundsWon == melee::bouts ? "CROSS_MELEE_LOG_SELF_ALLWIN_ATTACK"
                                 : won                         ? "CROSS_MELEE_LOG_SELF_WIN_ATTACK"
                                                               : "CROSS_MELEE_LOG_SELF_LOSE_ATTACK",
                                 log.defenderName));
    // After a lost attack 0 goes in as the earlier rank, so showScore names the score alone.
    showScore(melee::attackersScore(log.roundsWon), won ? log.attackerRankBefore : 0, log.attackerRank);
}

void PvpRandomReportCCB::showDefence(const CrossMeleeLogInfo& log) {
    // The defence holds as long as the attacker stays below boutsToWin. With roundsWon at 0 the
    // defender took every bout and gets the text for that.
    const bool held = log.roundsWon < melee::boutsToWin;
    showOutcome(true, held);
    battle_txt->setString(textOf(log.roundsWon == 0 ? "CROSS_MELEE_LOG_SELF_ALLWIN_DEFIND"
                                 : held             ? "CROSS_MELEE_LOG_SELF_WIN_DEFIND"
                                                    : "CROSS_MELEE_LOG_SELF_LOSE_DEFIND",
                                 log.attackerName));
    // The score is the defender's share of the same roundsWon, and his rank is named only if he
    // held.
    showScore(melee::defendersScore(log.roundsWon), held ? log.defenderRankBefore : 0, log.defenderRank);
}

void PvpRandomReportCCB::replay() {
    if (fightId_ > 0) mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA{fightId_}, {.wait = true});
}

// ---- All of them

class PvpRandomReport : public Screen<PvpRandomReport> {
public:
    static void describe(Spec& s) {
        s.click("OnWholeExploitClick", &Self::showLog, "wholeExploit", Whole)
            .click("OnMyExploitClick", &Self::showLog, "myExploit", Own)
            .click("menuCallbackClose", &Self::menuCallbackClose, "miClose");
    }
    void setData(const STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN&);

private:
    void showLog(int tab);
    void delayCreate();
    void menuCallbackClose() { dismiss(); }

    STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN logs_;
    // Also the index of the next line to build, so each tick goes on where the last one stopped.
    size_t created_ = 0;    // of the whole list
    BIND(NewScrollViewV2, svReport)
    BIND(Node, empty_tip, redPoint)
    BIND(MenuBiaoQian, tabs)
};
SCREEN(PvpRandomReport)

void GameMainScene::enterPvpRandomLogLayer(const STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN& reply) {
    if (auto* s = pop<PvpRandomReport>(1)) {
        s->setVisible(true);
        s->setData(reply);
    }
}

void PvpRandomReport::setData(const STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN& r) {
    logs_ = r;
    // Reads the mark and clears it in one step: the dot shows on this opening, and not on the next
    // unless the mark is set again.
    redPoint->setVisible(std::exchange(role<RoleMelee>().newLog, false));
    showLog(Whole);
}

// The whole list grows by ten lines at a time, so that it opens at once.
void PvpRandomReport::showLog(int tab) {
    tabs->defaultSelect(tab, false);
    if (tab == Own) redPoint->setVisible(false);
    // Has to come before the new list is built. A timer left from the whole list would go on
    // adding its lines below the player's own.
    stop(&Self::delayCreate);
    svReport->clearItem();
    created_ = 0;
    const auto& shown = tab == Own ? logs_.ownLogs : logs_.logs;
    empty_tip->setVisible(shown.empty());
    if (tab == Own) {
        // Runs from the back, so the last entry of the reply stands on top: 1, 2, 3 is shown as 3,
        // 2, 1. The whole list keeps the order of the reply.
        for (auto log = shown.rbegin(); log != shown.rend(); ++log) addCell<PvpRandomReportCCB>(*svReport).setData(Own, *log);
        svReport->align({});
    } else {
        // The timer starts before the first call, so that delayCreate can stop it at once when ten
        // lines or fewer are all there is.
        every(0.2f, &Self::delayCreate);
        delayCreate();
    }
}

void PvpRandomReport::delayCreate() {
    constexpr size_t atOnce = 10;
    // Of 25 lines the calls reach 10, 20 and 25. An empty list gives 0, adds nothing and stops the
    // timer.
    const size_t end = std::min(created_ + atOnce, logs_.logs.size());
    while (created_ < end) addCell<PvpRandomReportCCB>(*svReport).setData(Whole, logs_.logs[created_++]);
    svReport->align({});
    if (created_ == logs_.logs.size()) stop(&Self::delayCreate);
}
