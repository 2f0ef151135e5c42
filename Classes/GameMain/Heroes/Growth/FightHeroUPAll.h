// The upgrade screen: one of the player's heroes, a strip of the others, and four floors on which he grows.
#pragma once

#include "Classes/GameMain/Heroes/Growth/TopPlayerInfo.h"
#include "Classes/GameMain/kit/Heroes/HeroHeader.h"
#include "Classes/GameMain/kit/Heroes/HeroStrip.h"

namespace protocol {
// Declarations are enough here, as the replies are only taken by reference; the source file
// includes the full types.
struct STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN;
struct STRUCT_NCS_ROLE_HERO_TUPO_UR_RTN;
}    // namespace protocol

class FightHeroUPAll : public Screen<FightHeroUPAll> {
public:
    static void describe(Spec&);

    // The values index tabs_, and floors is their number. A new floor needs its entry there at the
    // same position and, if it can be locked, a case in whyLocked.
    enum Floor { Levels, Stars, Awakening, FlyUp, floors };

    void open(int64_t uuid);
    void chooseFloor(int);
    void SetHeroInfo(int64_t uuid);    // another one of the strip
    void refresh();                    // after a change from outside: the floor begins anew, too
    void updateTopPlayerInfo();

private:
    void loaded() override;
    // Null without a hero or without his table row, so callers have to test it.
    const Hero* hero() const;
    void fillStrip();
    void updateCommonLayer();
    void showTabs();
    void showFloor();
    void grown();
    std::string whyLocked(int floor) const;    // empty when it is open

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void turnPage(int by);
    void leave();
    void breakThrough();
    void openPotential();
    void askForRebirth();

    void reborn(const protocol::STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN&);
    void brokeThrough(const protocol::STRUCT_NCS_ROLE_HERO_TUPO_UR_RTN&);
    void playLevelUp();
    void playAwakening();
    void showAwakened();

    HeroRef hero_;
    int floor_ = Levels;
    // True from a touch that starts on slipBg until a swipe has turned the page.
    bool swiping_ = false;
    // Filled when the breakthrough screen is opened and used when the UR change succeeds.
    std::vector<float> ratesBeforeBreak_;
    // Held from playAwakening to showAwakened.
    stage::TouchLock awakeningLock_;

    struct Tab {
        Bound<MenuItem> button;
        Bound<Node> panel, lock;
    };
    // In the order of Floor. Levels names no lock node, and whyLocked has no reason to give for
    // it.
    Tab tabs_[floors]{{{*this, "buttonTab_LvUP"}, {*this, "NodeLvUP"}, {*this, nullptr}},
                      {{*this, "buttonTab_star"}, {*this, "NodeStar"}, {*this, "NodeLockStar"}},
                      {{*this, "buttonTab_wakeUp"}, {*this, "NodeWakeUp"}, {*this, "NodeLockWake"}},
                      {{*this, "buttonTab_fly"}, {*this, "NodeFly"}, {*this, "NodeLockFly"}}};
    HeroHeader header_{*this, "HeroFlyIcon"};
    BIND(TopPlayerInfo, top)
    BIND(HeroStrip, HeroList)
    BIND(Node, slipBg, NodeSpine_LevelUp, NodeSpine_WakeUp, pagePre, pageNext, Btn_break, breakspine_node, Btn_potential)
    BIND(Node, LvUpTip, starTip, HeroWakeBubble, flyTip, HeroFlyBubble)
};
