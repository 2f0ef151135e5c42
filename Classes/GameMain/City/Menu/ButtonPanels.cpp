// Four small groups of buttons that lead to screens, for layouts to embed.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

// The four groups work alike: describe() ties a handler name and a button name from the layout to
// a private method, and that method makes one call to the main scene. They keep no state and set
// no conditions of their own, so a new button needs only a method and a click entry.
class MenuMilitaryButton : public Screen<MenuMilitaryButton> {
public:
    static void describe(Spec& s) {
        s.click("zhengzhanBtnHandler", &Self::campaign, "zhengzhanBtn").click("biwuBtnHandler", &Self::contest, "biwuBtn");
        s.click("talouBtnHandler", &Self::towerClimb, "talouBtn").click("jingjiBtnHandler", &Self::arena, "jingjiBtn");
    }

private:
    void campaign() { mainScene().enterPveLayer(false); }
    void contest() { mainScene().enterPvpContest(0); }
    void towerClimb() { mainScene().enterPvpTowerFightLayer(0); }
    void arena() { mainScene().selectPvp(true); }
};
SCREEN(MenuMilitaryButton)

class MenuPolityButton : public Screen<MenuPolityButton> {
public:
    static void describe(Spec& s) {
        s.click("guanxingBtnHandler", &Self::stars, "guanxingBtn").click("zhengshouBtnHandler", &Self::levy, "zhengshouBtn");
        s.click("daobaoBtnHandler", &Self::jewels, "daobaoBtn").click("zhanqiBtnHandler", &Self::flags, "zhanqiBtn");
    }

private:
    void stars() { mainScene().enterSkillStarLayer(); }
    void levy() { mainScene().enterCollectLayer(true); }
    // Opens the same screen as jewel() in MenuAdditionButtonContainer, but with 2 as the first
    // value where that one passes 1.
    void jewels() { mainScene().selectJewel(2, 0); }
    void flags() { mainScene().enterPvpFlagUI(0); }
};
SCREEN(MenuPolityButton)

class MenuStaffButton : public Screen<MenuStaffButton> {
public:
    // Three of the four buttons share towers(), so shengjiBtn, jinjiBtn and zhuanshengBtn lead to
    // the same place. To part them, give one a method of its own.
    static void describe(Spec& s) {
        s.click("zhaoxianBtnHandler", &Self::recruit, "zhaoxianBtn").click("shengjiBtnHandler", &Self::towers, "shengjiBtn");
        s.click("jinjiBtnHandler", &Self::towers, "jinjiBtn").click("zhuanshengBtnHandler", &Self::towers, "zhuanshengBtn");
    }

private:
    void recruit() { mainScene().enterZhaoxianLayer(2); }
    void towers() { mainScene().selectTowerStrength(); }
};
SCREEN(MenuStaffButton)

class MenuAdditionButton : public Screen<MenuAdditionButton> {
public:
    static void describe(Spec& s) {
        // Both buttons answer with an empty method, so a tap that did reach them would change
        // nothing.
        s.click("haoyouBtnHandler", &Self::none, "haoyouBtn").click("gonglueBtnHandler", &Self::none, "gonglueBtn");
        s.click("shezhiBtnHandler", &Self::settings, "shezhiBtn");
    }

private:
    void none() {}    // their buttons are hidden
    void settings() { mainScene().enterSystemSetupLayer(); }
};
SCREEN(MenuAdditionButton)
