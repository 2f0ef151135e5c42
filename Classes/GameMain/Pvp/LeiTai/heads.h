// The head of a player or a team: in the bracket, beside a bet, and in lists of a team's members.
#pragma once

#include "Classes/GameMain/Pvp/LeiTai/bracket.h"
#include "Classes/GameMain/widgets/Screen.h"

// The marks that both have.
class TournamentHead : public NodeNameLayer, public ScreenCore {
public:
    void showInBracket(const tournament::Entrant&, int roundsShown);
    void showFace(int headId);
    void markBet(bool on) { spBet->setVisible(on); }

protected:
    void loaded() override;
    virtual void fill(const tournament::Entrant&) = 0;

private:
    BIND(Sprite, spHead)
    BIND(Node, spBet, nodeEmpty, spBye, spOthers, spWin, spMe)
};

class LT_head1 : public Screen<LT_head1, TournamentHead> {
public:
    static void describe(Spec& s) { s.click("infoClick", &Self::infoClick).timelines("moren", "light", "flash"); }
    void setData(int headId, int level, const std::string& name, int power);
    void setTapped(const Callback<int>& tapped, int value);    // calls back with the value

    // While members of a team change places.
    void hideEffect() { play("moren"); }
    void showLightEffect() { play("light"); }    // may be chosen
    void showFlashEffect() { play("flash"); }    // may become what he is

private:
    void fill(const tournament::Entrant&) override;
    void play(const char* timeline);
    void infoClick() { tapped_(value_); }

    Callback<int> tapped_;
    int value_ = 0;
    BIND(BitmapLabel, lblFightPoint)
    BIND(Label, lblLv, lblName)
};

class LT_head2 : public Screen<LT_head2, TournamentHead> {
public:
    static void describe(Spec& s) { s.click("infoClick", &Self::infoClick); }
    void setData(const tournament::Entrant& team);

private:
    void fill(const tournament::Entrant& team) override { setData(team); }
    void infoClick();

    int32_t teamId_ = 0;
    BIND(Label, lblServer, lblTeam)
};
