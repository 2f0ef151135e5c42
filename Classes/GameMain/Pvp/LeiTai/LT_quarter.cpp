// The bracket of a stage, of which one view shows at a time: its left half, its right one, or the final.
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/Pvp/LeiTai/BracketCells.h"
#include "Classes/GameMain/Pvp/LeiTai/tournament.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"

using namespace tournament;

// Everything is drawn by refresh from stage_, view_ and the bracket of the moment. Taps change
// view_, opening the page sets stage_, and pushes only cause a redraw or end the page.
class LT_quarter : public Screen<LT_quarter> {
public:
    static void describe(Spec& s) {
        s.click("leftClick", &Self::look, {}, LeftHalf)
            .click("rightClick", &Self::look, {}, RightHalf)
            .click("finalClick", &Self::look, {}, Final)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .click("manageClick", &Self::manageClick)
            .hear(fourSeasChanged, &Self::followPlayers)
            .hear(eightWildsChanged, &Self::followTeams)
            .hear(tournamentChanged, &Self::leaveOldBracket)
            .hear(tournamentTeamRenamed, &Self::refresh)
            .hear(pvpReplayLeft, &Self::refresh);    // rounds may have ended meanwhile
    }
    void setData(Stage);

private:
    // The values travel through click as a plain int and come back as the argument of look.
    enum View : int { LeftHalf, RightHalf, Final };

    void loaded() override;
    void refresh();
    void showHalf(const Bracket&);
    void showFinal(const Bracket&);
    void showFinalists(FinalCard&, const Bracket&);
    void showCaptions();
    bool isKnown() const { return isKnownIn(stage_, role<RoleTournament>().leiTaiState); }
    void look(int view);
    void followPlayers();
    void followTeams();
    void leaveOldBracket();
    void menuCallbackClose() { mainScene().sendLT_enterMsg(); }
    void manageClick() { mainScene().checkTeamInfo(); }

    Stage stage_{};
    int view_ = LeftHalf;
    // Kept between redraws and passed to updateHalf and updateFinal, which bring them up to date
    // from the new bracket.
    HalfMatches matches_;
    Match final_;
    BIND(LT_quarter_empty, ccbEmpty)
    BIND(LT_quarter_finals_4, ccbFinal4)
    BIND(LT_quarter_finals_8, ccbFinal8)
    BIND(LT_quarter_head_4, ccbHead4)
    BIND(LT_quarter_head_8, ccbHead8)
    BIND(LT_quarter_lines, ccbLines)
    BIND(Label, lblTime, insidelblName)
    BIND(Node, nodeManage)
    BIND(MenuBiaoQian, menubiaoqian)
};
SCREEN(LT_quarter)

// One that is up already keeps its dialogs.
void GameMainScene::enterLeiTai(int stage) {
    // Only if none is shown is a page opened. Either way setData follows, so a page already up can
    // change its stage while view_ stays as it was.
    LT_quarter* s = shownScreen<LT_quarter>();
    if (!s) s = page<LT_quarter>();
    if (!s) return;
    s->setData(stage == FourSeas ? FourSeas : EightWilds);
    s->setVisible(true);
}

void LT_quarter::loaded() {
    // The selected tab has to agree with the initial view_. The left tab is number 1 here,
    // although LeftHalf is 0.
    constexpr int leftTab = 1;
    menubiaoqian->defaultSelect(leftTab, false);
}

// ---- How it draws itself

void LT_quarter::setData(Stage stage) {
    stage_ = stage;
    refresh();
}

void LT_quarter::refresh() {
    const Bracket bracket = bracketNow(stage_);
    // All parts are hidden first, so the functions below only switch on what they need. The list's
    // type is spelled out because the parts are of different classes.
    for (Node* part : std::initializer_list<Node*>{&*ccbEmpty, &*ccbFinal4, &*ccbFinal8, &*ccbHead4, &*ccbHead8, &*ccbLines})
        part->setVisible(false);
    if (view_ == Final) showFinal(bracket);
    else showHalf(bracket);
    nodeManage->setVisible(offersManagement(bracket));
    showCaptions();
}

void LT_quarter::showHalf(const Bracket& bracket) {
    const bool isRight = view_ == RightHalf;
    const Half& half = bracket.half(isRight);
    updateHalf(matches_, bracket, isRight);
    ccbLines->setVisible(true);
    // The lines need the matches, so updateHalf has to run before this. They serve both stages,
    // while the heads have a part for each.
    ccbLines->setData(stage_, half, matches_);
    if (stage_ == FourSeas) {
        ccbHead4->setVisible(true);
        ccbHead4->setData(half, bracket.shown);
    } else {
        ccbHead8->setVisible(true);
        ccbHead8->setData(half, bracket.shown);
    }
}

void LT_quarter::showFinal(const Bracket& bracket) {
    updateFinal(final_, bracket);
    // The final appears only when the bracket has got as far as the last round and at least one
    // finalist is there. One finalist alone is enough for the card.
    if (bracket.shown != rounds || (!final_.left.present && !final_.right.present)) {
        ccbEmpty->setType(stage_);
        ccbEmpty->setVisible(true);
    } else if (stage_ == FourSeas) showFinalists(*ccbFinal4, bracket);
    else showFinalists(*ccbFinal8, bracket);
}

void LT_quarter::showFinalists(FinalCard& card, const Bracket& bracket) {
    card.setVisible(true);
    card.setData(bracket, final_);
    if (bracket.state == fightsOf(stage_)) card.setAttackAnimation();
    // A finalist whose progress equals rounds has won. The argument is false if that is the left
    // one and true if it is the right one.
    if (final_.left.progress == rounds || final_.right.progress == rounds) card.setWinAnimation(final_.left.progress != rounds);
}

void LT_quarter::showCaptions() {
    // The bracket itself is already drawn at this point. Only the captions are left as they were,
    // and the same happens without a row.
    if (!isKnown()) return toast("EQUIP_LVUP_GOLD_UNKNOWN");
    const CrossLeitaiBtnTypeTableData* row = captionsNow();
    if (!row) return;
    insidelblName->setString(stage_ == FourSeas ? row->status : row->bracketStatus);
    lblTime->setString(row->subtitle);
}

// ---- What each tap does, and each push

void LT_quarter::look(int view) {
    // The new view is stored and the old one compared in one step, so a tap on the current tab
    // draws nothing.
    if (std::exchange(view_, view) != view) refresh();
}

void LT_quarter::followPlayers() {
    // A push for the other stage is ignored: the page reads that stage's data when it is switched
    // to it.
    if (stage_ == FourSeas && isKnown()) refresh();
}
void LT_quarter::followTeams() {
    if (stage_ == EightWilds && isKnown()) refresh();
}

// It goes with the end of the sign-up, and the next edition's isn't drawn yet.
void LT_quarter::leaveOldBracket() {
    // Other changes of the tournament leave the page alone as long as its stage is still known in
    // the current state.
    if (isKnown()) return;
    toast("LEITAI_NOT_OPEN");
    menuCallbackClose();
}
