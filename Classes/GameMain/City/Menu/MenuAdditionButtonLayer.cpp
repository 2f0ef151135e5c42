// A strip of further buttons that moves sideways, for layouts that name it.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

// Both arrows share move() and differ only in the number bound to them: 70 shifts the content one
// way, -70 the other.
class MenuAdditionButtonLayer : public Screen<MenuAdditionButtonLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackLeft", &Self::move, {}, 70).click("menuCallbackRight", &Self::move, {}, -70);
    }

private:
    void loaded() override {
        scrollView->setDirection(ScrollView::Horizontal);
        scrollView->setBounceable(false);
    }
    void move(int way) {
        // With ends at -200 and 0 and the strip at -30, the left arrow wants 40 and gets 0, while
        // the right one wants -100 and gets it.
        const float wanted = scrollView->getContentOffset().x + float(way);
        // std::clamp needs its lower bound not to exceed the upper one, so most is raised to least
        // if need be. Ends of 100 and 0 both become 100, and the strip rests there.
        const float least = scrollView->minContainerOffset().x, most = std::max(least, scrollView->maxContainerOffset().x);
        scrollView->setContentOffset({std::clamp(wanted, least, most), scrollView->getContentOffset().y}, true);
    }

    BIND(ScrollView, scrollView)
};
SCREEN(MenuAdditionButtonLayer)

// The buttons in it.
class MenuAdditionButtonContainer : public Screen<MenuAdditionButtonContainer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackHeroLvUp", &Self::strengthen)
            .click("menuCallbackHeroTransform", &Self::strengthen)
            .click("menuCallbackJewel", &Self::jewel)
            .click("menuCallbackFlag", &Self::flag);
    }

private:
    void strengthen() { mainScene().selectTowerStrength(); }
    void jewel() { mainScene().selectJewel(1, 0); }
    void flag() { mainScene().enterSkillStarLayer(); }
};
SCREEN(MenuAdditionButtonContainer)
