// The display of a duel, behind its fighters: the place, both players with their heroes, bars and banners, speed and skip.
// It decides nothing.
#pragma once

#include "Classes/FightPVP/Playback.h"
#include "Classes/FightPVP/PvpBattleCells.h"

struct DuelPlayer {
    std::string name;
    int power = 0;
    int masterId = 0;
};

class PvpBattle : public Screen<PvpBattle> {
public:
    static void describe(Spec&);
    ~PvpBattle() override;

    // ---- A fight
    void initData(const FightTypeRow&, const DuelPlayer& left, const DuelPlayer& right);
    void delaySkip();     // the button counts down first
    void applySpeed();    // the one that the player chose last, to the whole game's time
    void setUIHide();
    Callback<> onSkip;

    // ---- A side
    void showTeam(DuelSide, const DuelTeam&);
    void showFighter(DuelSide, const DuelTeam&);    // who is on the field or comes next
    void showHp(DuelSide side, int hp) { sides[side].blood->moveTo(hp); }
    void setDead(DuelSide, int place);
    Point headPoint(DuelSide, int place) const;    // the middle of it, or of the boss's picture
    void setMasterVictory(DuelSide);

    // ---- Banners
    void setKeZhiShow(bool);    // whose type has the better of the other's
    void refreshXianShou(int leftSpeed, int rightSpeed, DuelSide first);
    void setShowDamage(int64_t total);
    void showBeastRage() { NodeBeastCrazy->setVisible(true); }

    // ---- A series
    void setGroupNum(int bout, bool show);                                   // from 1
    void setGroupResult(const std::vector<PVPFightInfo>&, size_t played);    // more than there are marks: all at once
    void setGroupWinLose(std::optional<bool> won);                           // none hides both

    BIND(ColorLayer, MaskLayer)
    BIND(Node, effectBgNode)

private:
    void loaded() override;
    void showSpeed(float);
    void showPet(DuelSide, const PvpFightHeroInfo&);
    void showFlyUpSkills(DuelSide, const std::vector<int32_t>&);
    void countSkipDown();
    void speedUp();
    void slowDown();
    void menuCallbackFightEnd();
    void TypeRelationBtnClick();
    void TypeAddBtnClick();
    void popUp(Node*);

    struct SideView {
        Bound<PvpBattleHeroList> heads;
        Bound<PvpBattleBlood> blood;
        Bound<Label> player, playerOverBoss;
        Bound<BitmapLabel> power, powerOverBoss;
        Bound<Label> heroName, skill;
        Bound<Sprite> heroIcon, heroType, largeType, pet;
        BoundList<Sprite> petSkills, flyUpSkills;
        Bound<Node> faster, slower;
        BoundList<Label> speed;

        int shownType = -1;
        Ref<Node> master;    // made, but nowhere placed
    };
    SideView sides[2] = {
        {{*this, "ccbLeftHeroList"},
         {*this, "ccbBloodLeft"},
         {*this, "lblPlayerLeft"},
         {*this, "lblPlayerLeft_monster"},
         {*this, "lblFightPointL"},
         {*this, "lblFightPointL_monster"},
         {*this, "lblLeftHero"},
         {*this, "lblSkillLeft"},
         {*this, "heroIconLeft"},
         {*this, "heroTypeLeft"},
         {*this, "Pro_left"},
         {*this, "petbuff_left"},
         {*this, "petbuff_left%d", 1, 3},
         {*this, "flyskillL%d", 1, 4},
         {*this, "SpeedHigh_L"},
         {*this, "SpeedLow_L"},
         {*this, "lbl_Speed_left%d", 1, 2}},
        {{*this, "ccbRightHeroList"},
         {*this, "ccbBloodRIght"},
         {*this, "lblPlayerRight"},
         {*this, "lblPlayerRight_monster"},
         {*this, "lblFIghtPointRight"},
         {*this, "lblFIghtPointRight_monster"},
         {*this, "lblRightHero"},
         {*this, "lblSkillRight"},
         {*this, "heroIconRight"},
         {*this, "heroTypeRight"},
         {*this, "Pro_right"},
         {*this, "petbuff_right"},
         {*this, "petbuff_right%d", 1, 3},
         {*this, "flyskillR%d", 1, 4},
         {*this, "SpeedHigh_R"},
         {*this, "SpeedLow_R"},
         {*this, "lbl_Speed_right%d", 1, 2}},
    };

    int secondsToSkip_ = 0;
    Weak<Node> popUp_;    // goes with the fight
    Bound<MenuItem> normalSpeed{*this, "1speedbtn"}, fastSpeed{*this, "2speedbtn"};
    BIND(MenuItem, nowOverBtn)
    BIND(Label, lblnowOverBtn, bossDamageNum, lblRound)
    BIND(Sprite, PvpBG, Pic_monster)
    BIND(Node, UILayer, Node_pvp, Node_monster, FIghtPointRightNode, bossDamageNode, NodeBeastCrazy)
    BIND(Node, Node_kezhi, Node_PowerUP, Node_PowerDown, NodeSpeed_Left, Node_peak, NodeRound, win_node, lose_node)
    BoundList<PvpBattle_PeakCCB> boutMarks{*this, "State%c", 'A', 'D'};
    BoundList<Node> boutFrames{*this, "frame_%c", 'a', 'd'};
};
