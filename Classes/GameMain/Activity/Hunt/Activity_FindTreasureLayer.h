// The board of the treasure hunt: the player rolls, his figure walks, and he takes what the cell holds.
#pragma once

#include "Classes/GameMain/Activity/Hunt/Activity_FindTreasureStep.h"
#include "Classes/GameMain/Activity/Hunt/GuessHands.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/public/Kinds.h"
#include "stage/Touch.h"

class Activity_FindTreasureLayer : public Screen<Activity_FindTreasureLayer, CoveringPage<Covers::Bar>> {
public:
    static void describe(Spec&);
    void setData();
    void cameFrom(GameMainLayerState page) { lastMainState_ = page; }
    void setGuessPlay();    // the guess of a cell has been answered
    void refreshGuessTries();
    void showDice();

private:
    // Below the road stands one of these.
    enum Panel : int { Ready, Rolling, News, Choice, Duel };

    void loaded() override;
    void show(Panel);
    void rest();           // the next roll may come
    void showWaiting();    // what the cell holds, without its entry
    void showBoxes();
    void showSteps();
    void showGetItem();

    void diceClick();
    void askForRoll();
    void rolled(const STRUCT_NS_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI&);
    void walk();
    void walkStep();
    void land();

    void takeClick();
    void taken(const STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_CELL&);
    void boxClick(int box);
    void boxTaken(const STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_BOX&);

    void chooseHand(int hand) { hand_ = hunt::Hand(hand); }
    void menuCallbackGuessSure();
    void finishGuess();

    void MapClick();
    void mapCame(const STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP&);
    void LOGClick();
    void logCame(const STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_LOG&);
    void helpBtnClick();
    void GuessClick();
    void backBtnClick();
    void OldBusinessmanClick();

    stage::TouchLock rolling_;    // until the server is asked
    bool busy_ = false;           // from the number on the die to the end of the walk
    hunt::Road road_;
    hunt::Hand hand_ = hunt::NoHand;
    int flyingItem_ = 0;
    bool doubleTaken_ = false;
    GameMainLayerState lastMainState_{0};
    Gauge laps_;

    GuessHands duel_{*this, "WinTXT"};
    BoundList<Activity_FindTreasureStep> steps{*this, "Step%d", 1, hunt::Road::steps};
    BoundList<Node> panels{*this, "panel%d", 1, 5};
    BoundList<Node> words{*this, "event%d", 1, 7};    // by kind; the last is a lucky cell without a thing
    BoundList<Node> pictures{*this, "picture%d", 1, 6};
    BoundList<Node> number{*this, "Num_%d", 1, 6};
    BIND(MenuItem, yinBtn, jinBtn)
    BIND(Sprite, ProgressBg, itemicon)
    BIND(Label, yinBtnLaps, jinBtnLaps, quanshu, guesstimes, dicetimes, StepDetail, itemname)
    BIND(Node, yinSun, jinSun, lblGuessAdd, tips, masterAvata, spDoubleTips, lblcost, lblfree, diceani, yinbi, takeNode)
};
