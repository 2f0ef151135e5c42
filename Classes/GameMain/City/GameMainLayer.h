// The city: the page on which the player lives. Its ground scrolls under the finger, with buildings and people on it; the buttons
// of events lie over it.
#pragma once

#include "Classes/GameMain/City/MainMoveButton.h"
#include "Classes/GameMain/City/MainOtherBtn.h"
#include "Classes/GameMain/widgets/NewScrollView.h"

struct BuildingOpenTableData;
namespace protocol {
struct STRUCT_NS_ACTIVITY_REFRESH;
}
namespace stage {
class SkeletonNode;
}

class GameMainLayer : public Screen<GameMainLayer> {
public:
    static void describe(Spec&);

    void Show();                    // somebody comes back to it
    void enableGuide() override;    // and that of its task bars
    void reveal();                  // with its task bar, whatever else is up
    void refreshDots() override;    // red dots, and which events have their buttons
    void refreshOpenBuilding();
    void setMoveScroll();    // to where the city begins
    static constexpr float middle = 320;
    void setMoveScrollPos(const Node& inTheCity, float x = middle);
    void playOpenSpine(const BuildingOpenTableData&);    // a building opens with the player's level
    void locateButton(const std::string& name);
    void markButton(const std::string& name) override;

private:
    void loaded() override;
    void buildCity();
    void addEvents();
    void fillTaskBars();
    void timeUpdate();
    void openSpineCallBack();
    void endOpening();
    Node* bringButton(const std::string& name);
    void pointOnCampaignMap();

    // ---- Taps
    void none() {}
    void huodongClick();
    void LimitActBtnClick();
    void clubVipClick();
    void foundationClick();
    void ClubSSRClick();
    void mallClick();
    void mailClick();
    void renwuClick();
    void MainRechargeClick();
    void monthCardClick();
    void VipClick(MenuItem*);
    void daysClick();
    void enter(int screen);
    void greatGift(int event);
    void eventChanged(const protocol::STRUCT_NS_ACTIVITY_REFRESH&);

    // ---- Events: CityEvents.cpp
    enum Row { Apart, Row1, Row2, Row3, Row4, Column, Rows };
    struct Event;
    static const Event events[];
    void arrange();
    void showWeek();
    void showDemonGod();
    std::vector<stage::Point> places_[Rows];    // as the layout has them
    int week_ = 0, holderHead_ = 0, holderFrame_ = 0;

    Ref<MainMoveButton> buildings_;
    Weak<stage::SkeletonNode> openSpine_;
    Weak<ColorLayer> backdrop_;
    stage::TouchLock opening_;
    std::string openingButton_, guideKey_;

    BIND(Sprite, backImg)
    BIND(NewScrollView, moveScroll)
    BIND(MainOtherBtn, MainOtherbtn)
    BIND(Node, Main_Task, Main_TaskStep)
    BIND(Node, jiangliBtn, huodongBtn, MainRecharge)
    BIND(Node, Tip, TipHD, HDWaits, TipLimitAct, LimitActWaits, TipRecharge, TipSevenDays, TipMission, TipSalePack, TipClubSSR,
         ClubSSRWaits, TipGreatHero, TipGreatWeapon)
    BIND(Node, NodeFreeVIP, Tip_freeVIP)
    BIND(Label, lblFreeVIP)
    // The column at the right.
    Bound<Node> sevenDays{*this, "7days"};
    BIND(Node, Mission, SalePack, monthCard, foreverCard, clubVip, Vip7, VipA, VipB, VipC, VipD, VipE, VipF, VipG, VipH,
         firstRecharge, sumRecharge)
    // The rows.
    BIND(Node, ActOpenBtn, HolidayBtn, SuperKindBtn, SuperMonthBtn, ForceUpBtn, ForceUpWeaponBtn, LuckyRunBtn, LuckyRollBtn)
    BIND(Node, herotrial_btn1, herotrial_btn2, herotrial_btn3, herotrial_btn4, weapondevelop_btn, herodevelop_btn, ClubSSR,
         CaochuanBtn, guoqingBtn)
    BIND(Node, HeroPackBtn, LevelPackBtn, LimitPackBtn, GrowthPackBtn, HolidayRollBtn, PeakBtn, MonsterCrossBtn, PveNewBtn)
    BIND(Node, AmassRechargeBtn, BirthdayBtn, LoveGodBtn, StepHeroBtn, PvpTBBtn, zhenjiBtn, ZhuiHuiBtn)
};
