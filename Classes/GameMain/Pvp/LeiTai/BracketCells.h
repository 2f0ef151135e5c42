// What the bracket is put together from: eight heads, the lines with the matches between them, and the cards of the final.
#pragma once

#include "Classes/GameMain/Pvp/LeiTai/LT_bet.h"
#include "Classes/GameMain/Pvp/LeiTai/heads.h"

namespace stage {
class SkeletonNode;
}

// ---- A half

template<class S, class Head> class HeadsOfHalf : public Screen<S> {
public:
    // Place i of the half goes to head i. roundsShown is handed on unchanged, so all eight heads
    // show the bracket at the same round.
    void setData(const tournament::Half& half, int roundsShown) {
        for (size_t i = 0; i < half.size(); ++i) heads[i]->showInBracket(half[i], roundsShown);
    }

private:
    // The three digits are the index in binary, so half[5] lands on head101. Reordering the names
    // would put players in the wrong places without any error.
    Bound<Head> heads[tournament::halfPlaces] = {{*this, "head000"}, {*this, "head001"}, {*this, "head010"}, {*this, "head011"},
                                                 {*this, "head100"}, {*this, "head101"}, {*this, "head110"}, {*this, "head111"}};
};

// The two differ only in the kind of head; the layout names and the filling are shared through the
// template.
class LT_quarter_head_4 : public HeadsOfHalf<LT_quarter_head_4, LT_head1> {};
class LT_quarter_head_8 : public HeadsOfHalf<LT_quarter_head_8, LT_head2> {};

class LT_quarter_lines : public Screen<LT_quarter_lines> {
public:
    void setData(tournament::Stage, const tournament::Half&, const tournament::HalfMatches&);

private:
    // Ordered by round: four matches, then two, then one. Index 4 is thus bet0 and index 6 the
    // last match of the half, and HalfMatches must follow the same order.
    Bound<LT_bet> buttons[tournament::matchesOfHalf] = {{*this, "bet00"}, {*this, "bet01"}, {*this, "bet10"}, {*this, "bet11"},
                                                        {*this, "bet0"},  {*this, "bet1"},  {*this, "bet"}};
    // Eight lines, then four, then two make the 14 that litLines answers for; index 8 is line00
    // and index 12 is line0.
    Bound<Node> lines[tournament::allLines] = {{*this, "line000"}, {*this, "line001"}, {*this, "line010"}, {*this, "line011"},
                                               {*this, "line100"}, {*this, "line101"}, {*this, "line110"}, {*this, "line111"},
                                               {*this, "line00"},  {*this, "line01"},  {*this, "line10"},  {*this, "line11"},
                                               {*this, "line0"},   {*this, "line1"}};
};

// ---- The final

// In place of the final until it is known who fights it.
class LT_quarter_empty : public Screen<LT_quarter_empty> {
public:
    void setType(tournament::Stage);

private:
    BIND(Node, node4, node8, bg4, bg8)
    BIND(Sprite, spHeroine)
};

// What both cards of the final have in common: the stored match, the bet button, the figures and
// the marks of the winner. It can't be used by itself, since each card must say through explain
// what a tap on a side asks for.
class FinalCard : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&);
    // An override has to call this one first, because showFigures and the taps rely on match_.
    virtual void setData(const tournament::Bracket&, const tournament::Match&);
    void setAttackAnimation();
    void setWinAnimation(bool rightWon);

protected:
    // Until a result is played neither side may look like the winner.
    void loaded() override { showWinner(false, false); }
    void showFigures(const BoundList<Node>& left, const BoundList<Node>& right);

    // A copy, so that taps and figures don't depend on how long the caller keeps its bracket.
    tournament::Match match_;

private:
    // Called with the tapped side, which may be an empty one; the override has to check present.
    virtual void explain(const tournament::Entrant&) = 0;
    void clickPlayerL() { explain(match_.left); }
    void clickPlayerR() { explain(match_.right); }
    void showWinner(bool left, bool right);
    void play(bool ofRight, const char* animation);

    // Indexed by a bool, false for left and true for right. Weak, because the places own the
    // figures as children and may drop them at any time.
    std::vector<Weak<stage::SkeletonNode>> figures_[2];    // left, right
    BIND(LT_bet, bet)
    BIND(Node, nodeLeftWin, nodeRightWin, spBetL, spBetR)
};

class LT_quarter_finals_4 : public Screen<LT_quarter_finals_4, FinalCard> {
public:
    void setData(const tournament::Bracket&, const tournament::Match&) override;

private:
    void explain(const tournament::Entrant&) override;

    BoundList<Node> nodePlayer1{*this, "nodePlayer1", 1}, nodePlayer2{*this, "nodePlayer2", 1};
    BIND(Label, lblNum1, lblNum2, lblPlayer1, lblPlayer2)
    BIND(BitmapLabel, lblFightPointL, lblFightPointR)
    BIND(Node, spTitleL, spTitleR)
};

class LT_quarter_finals_8 : public Screen<LT_quarter_finals_8, FinalCard> {
public:
    void setData(const tournament::Bracket&, const tournament::Match&) override;

private:
    void explain(const tournament::Entrant&) override;

    // The names count from 1 while showFigures counts from 0, so figureIds[0] stands on
    // nodePlayerL1 or nodePlayerR1.
    BoundList<Node> nodePlayerL{*this, "nodePlayerL%d", 1, 4}, nodePlayerR{*this, "nodePlayerR%d", 1, 4};
    BIND(Label, lblNumL, lblNumR, lblTeamL, lblTeamR, lblServerL, lblServerR)
    BIND(Node, blackL, balckR)
};
