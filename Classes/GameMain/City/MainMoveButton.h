// The buildings of the city: buttons that move with its ground.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class MainMoveButton : public Screen<MainMoveButton> {
public:
    static void describe(Spec&);
    void refreshBtnOpen();    // grey while closed; a tap then tells why
    void refreshSmithCanComound();

    BIND(MenuItemImage, CollectBtn, HeroLevelUpBtn, HorseBtn, JewelBtn, LeiTaiBtn, MS, MysteryShop, PeachGardenBtn, PetBtn,
         PvpRankBtn, RecruitBtn, ShenJiangBtn, SkillStarBtn, ZhugongBtn, arena, chaoGong, rank, smith, store, thief, TOPPvpBtn,
         miHeroDivine, miTransDoor)
    // Red dots, and bubbles that move. Most of them are the city page's to light.
    BIND(Node, Tip_collect, Tip_Bang, Tip_relax, Tip_door, Tip_trust, Tip_trustWaits, Tip_club, Tip_smith, Tip_smithWaits, Tip_LT,
         Tip_JJC, Tip_tower, Tip_garden)
    BIND(Node, ClubBubble, IMGBubble, IMGSmith_Bubble, SWIMGBubble, IMGCanSupport, IMGCanPK)
    // Who holds the demon god's seat, and how long the god still sleeps.
    BIND(Node, MonsterPlayer, headframe_img, MonsterClock)
    BIND(Label, MonsterName)
    BIND(Sprite, head)

private:
    void loaded() override;
    void enter(int building);
    void MSClick();
    void thiefClick();
};
