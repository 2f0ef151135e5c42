// The panel over a battle, with which the player leads it.
//
//     PveRoleSkillLayer.cpp   what it shows when, from placing to the end
//     LordSkills.cpp          energy, the finger that aims, and the three casts
//     Controls.cpp            speed, pause, sound and the side buttons
#pragma once

#include "Classes/Fight/Panel/EnemyReports.h"
#include "Classes/Fight/Panel/EnergyBar.h"
#include "Classes/Fight/Panel/LordSkillButton.h"
#include "Classes/Fight/Panel/SkillC.h"
#include "Classes/Fight/Panel/SkillGesture.h"
#include "Classes/Fight/Panel/WarBooks.h"
#include "Classes/GameMain/kit/Heroes/FightHeroInfoPoint.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

class PveFightScene;
struct FightFigures;
namespace protocol {
struct STRUCT_NC_ROLE_PVE_ROUND_END_CHECK;
}

// What differs between the kinds of battle.
struct PanelRules {
    enum Speeds { Remembered, FromTheFirst, Fixed };
    enum WayOut { Restart, Leave };
    struct Energy {
        int atStart = 20, most = 50;
    } energy;
    Speeds speeds = Remembered;
    int fixedSpeed = 0;    // see Panel/speeds.h
    bool warBooks = true;
    bool forGuild = false;    // time and damage, in the place of pause and report
    Callback<WayOut> asks;    // first, when it is set; whoever asks then calls replay() or exitGame()
};

class PveRoleSkillLayer : public Screen<PveRoleSkillLayer> {
public:
    static void describe(Spec&);
    void initData(PveFightScene&, const PanelRules&);

    // ---- While placing
    void showGateInfoMenu(const std::string& name, int level);
    void hideGateInfoMenu();
    void hideOrShowSelectHeroNode(bool hide);
    void hideBuzhenBtn();
    void hideShenQiBtn();
    void newEnemyShow(int npcId);
    void enableGuide() override;    // only once the battle is on stage, and not over that card
    bool showsNewEnemy() const { return NewzhaobaoNewUI->isVisible(); }

    // ---- In the fight
    void startGame(int lastWaveSeconds);
    void endGame();
    void hideHasLayerMenu(bool hide);    // for a boss's entry
    void withdrawMenus();                // for the rest of a lesson
    void louguai();                      // an enemy has got through,
    void zhugongDying();                 // and little grain is left

    // ---- The lord's skills
    LordSkillButton& buttonOf(LordSkill) const;
    int energy() const;
    void AddEnergy(int amount);
    void FightDropEnergy(Point at, int amount, int npcType);
    void calcDamage(int damage);    // of skill C
    int bestSkillCDamage() const;
    void skillABCReset();    // drops the skill that is chosen
    bool isCastingRoleSkill() const;
    void reportSkills(protocol::STRUCT_NC_ROLE_PVE_ROUND_END_CHECK&) const;
    void reportSkills(FightFigures&) const;

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;

    // ---- Pausing and leaving
    bool isPVEPaused() const { return PveMenuLayer->isVisible(); }
    FieldHold* pauseFor(Node& dialog);    // while it is on stage; null: the battle grants no pause
    int pausedSeconds() const;            // of the fight, by pauseFor
    void countPausesAnew();               // it begins
    void countPause(bool begins);         // also in the background
    void holdField(Node& owner);          // for a lesson, while the owner is on stage
    void replay();
    void exitGame();

    BIND(FightHeroInfoPoint, CirclePoint)
    BIND(Node, zhanbanBtnNode, NodeEffect_BtnStart, NodeEffect_buzhenBtn)
    BIND(MenuItem, BtnStart, zhanbaoBtn, TypeAddBtn, buzhenBtn, GodEquipBtn)
    BIND(Label, lblTime, lblDamage)
    BoundList<MenuItem> speedButtons{*this, "%dspeedbtn", 1, 4};

private:
    void loaded() override;
    void setUpButtons();
    void playWarning(const char* timeline);

    // ---- LordSkills.cpp
    void setUpSkills();
    void dealSkills();
    void showSkills(bool);
    void energyChanged();
    std::optional<LordSkill> clickRoleSkill(Point world) const;
    void press(LordSkill, Point);
    void showGesture(Point finger);
    void dropFinger();
    void cast(LordSkill, Point);
    void CastSkillA(Point);
    void CastSkillB(Point);
    void CastSkillC();
    void rally(int slot, const LordSkillButton&);
    void strike(const LordSkillButton&, Point);
    void skillCOpened();
    void skillCStrikes(Point);
    void skillCEnd();

    // ---- Controls.cpp
    void beginSpeed();
    void showSpeedButton(bool);
    void speedClick(int button);
    void interrupt();
    void popMenu();
    void backGame();
    void wayOutClick(int way);
    void menuCallbackVol();
    void setVolBtnImg();
    void zhanbaoBtnClick();
    void TypeAddBtnClick();
    void GodEquipBtnClick();
    void bingshuBtnClick();
    void BtnStartClick();
    void BtnQuitClick();
    void buzhenBtnClick();

    Weak<PveFightScene> battle_;    // its parent
    PanelRules rules_;
    SkillGesture gesture_;
    std::optional<int> finger_;    // that aims; a second one does nothing
    int speed_ = 0, pausedSeconds_ = 0;
    int pauses_ = 0;            // that are on, of which one may lie above another
    int64_t pauseBegan_ = 0;    // in seconds of the server
    bool menuInUse_ = true;
    Weak<FieldHold> menuHold_;
    Gauge wavesLeft_;

    BIND(EnergyBar, energyBar)
    BoundList<LordSkillButton> skills{*this, "PveFightSkill%c", 'A', 'C'};
    BIND(SkillC, skillC)
    BIND(Sprite, spDragged, zhanbaoCD)
    BIND(WarBooks, nodeBook)
    BIND(PveDailyZhanbao, NewzhaobaoUI)
    BIND(PveDailyZhanbaoNew, NewzhaobaoNewUI)
    BIND(Node, GateInfoNode, selectHeroNode, nodeSkills, nodeTop, nodeReport, NodeAddBtn, PveMenuLayer)
    BIND(Node, nodeFamily, nodeDamage, lblBuzhen, lblZhandou)
    BIND(MenuItem, PveMenuBtn, bingshuBtn)
    BIND(MenuItemImage, miVol)
    BIND(Label, lblName, lblLv)
};

void popIn(Node&);    // as the battle's cards appear
