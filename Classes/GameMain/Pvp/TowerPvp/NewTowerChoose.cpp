// The five towers side by side: into each of them, and what the day's resets allow there. A reset climbs back by itself.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTowerClimb.h"
#include "Classes/GameMain/Pvp/TowerPvp/TowerQuickFightInfo.h"
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"

static void fillClimb(ConsumeGroup& group, const Pay&) {
    group.complete("tower_kuaisusaodang", climbOf(role<RoleTowerClimb>().tower).best);
}
constexpr ConsumeTipsType climbBack = 13;
static const ConsumeKinds questions{{.kind = climbBack, .group = "TowerQuestions.kuaisusaodang", .fill = fillClimb}};

// What can be done in one tower.
class NewTowerChooseCCD : public Screen<NewTowerChooseCCD> {
public:
    static void describe(Spec& s) {
        s.click("jinxingxuanzhanBtn", &Self::jinxingxuanzhanBtn).click("jinxingxuanzhan2Btn", &Self::jinxingxuanzhan2Btn);
    }
    void setdata(int tower);

private:
    Climb climb() const;
    void jinxingxuanzhanBtn();
    void jinxingxuanzhan2Btn();
    void climbUp() { climbTower(tower_); }

    int tower_ = 0;
    BIND(Label, jinbi, Lv)
    BIND(Node, free, free2, buy, max, vipLV, yijiansaodang)
};
SCREEN(NewTowerChooseCCD)

class NewTowerChoose : public Screen<NewTowerChoose> {
public:
    static void describe(Spec&);
    void setData();

private:
    void enter(int tower);
    void wasReset(const STRUCT_NCS_ROLE_RESET_PVP_TOWER_RESPONSE&);

    struct Column {
        Bound<MenuItem> button;
        Bound<Node> tip;
        Bound<NewTowerChooseCCD> cell;
    };
    Column columns_[towers::count] = {{{*this, "miOld"}, {*this, "Tipzhanjiangta"}, {*this, "zhanjiang"}},
                                      {{*this, "miNew"}, {*this, "Tipqunyingta"}, {*this, "qunying"}},
                                      {{*this, "miMonster"}, {*this, "Tipmoshenta"}, {*this, "moshen"}},
                                      {{*this, "tongtingTower"}, {*this, "TiptongtianTower"}, {*this, "tongtian"}},
                                      {{*this, "Tower5"}, {*this, "Tip5"}, {*this, "ccbTower5"}}};
};
SCREEN(NewTowerChoose)

class NewTowerChooseNew : public Screen<NewTowerChooseNew, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::dismiss).click("LeftClick", &Self::LeftClick).click("RightClick", &Self::RightClick);
    }
    void addList();

private:
    void loaded() override { setOperatorState(); }
    float hidden() const { return svBooty->getContentSize().width - svBooty->getViewSize().width; }
    void LeftClick() { svBooty->setContentOffsetNew({0, 0}); }
    void RightClick() { svBooty->setContentOffsetNew({-hidden(), 0}); }
    void showArrows();

    BIND(NewScrollViewV2, svBooty)
    BIND(Node, left, right)
};
SCREEN(NewTowerChooseNew)

void GameMainScene::enterPvpTowerChooseLayer() {
    if (auto* s = pop<NewTowerChooseNew>(1, 99)) {
        s->addList();
        s->setVisible(true);
    }
}

// ---- The strip

void NewTowerChooseNew::addList() {
    svBooty->clearItem();
    auto* panel = NewTowerChoose::getOneInstance();
    panel->setData();
    svBooty->addItem(panel);
    svBooty->alignItemsHorizontally(false, 0);
    every(0, &Self::showArrows);
}

void NewTowerChooseNew::showArrows() {
    const float x = svBooty->getContentOffset().x;
    left->setVisible(x < 0);
    right->setVisible(x > -hidden());
}

// ---- The towers. Each opens when the one before is mastered; the first two are always there.

void NewTowerChoose::describe(Spec& s) {
    static constexpr const char* selectors[] = {"menuCallbackOld", "menuCallbackNew", "menuCallbackMoster", "tongtingTowerBtn",
                                                "TowerBtn5"};
    for (int tower = 0; tower < towers::count; ++tower)
        s.click(selectors[tower], &Self::enter, {}, tower).reply(&Self::wasReset, towers::tower(tower).ask.reset);
    s.hear(roleValueChanged, &Self::setData);
}

static bool isOffered(int tower) { return tower < 2 || climbOf(tower - 1).best == towers::lastFloor(tower - 1); }

void NewTowerChoose::setData() {
    bool offered = true;
    for (int tower = 0; tower < towers::count; ++tower) {
        offered = offered && isOffered(tower);
        const Column& column = columns_[tower];
        column.button->setEnabled(offered);
        column.cell->setVisible(offered);
        column.tip->setVisible(offered && climbOf(tower).resets > 0);
        column.cell->setdata(tower);
    }
}

void NewTowerChoose::enter(int tower) {
    if (tower == towers::last) enterLastTower();
    else mainScene().enterPvpTowerFightLayer(tower);
}

void NewTowerChoose::wasReset(const STRUCT_NCS_ROLE_RESET_PVP_TOWER_RESPONSE& r) {
    if (r.result == 0) climbTower(role<RoleTowerClimb>().tower);
}

// ---- One tower. The floors of the last one count as none here, so it never offers to climb back.

constexpr int vipForMore = 10, moreForVip = 1;

Climb NewTowerChooseCCD::climb() const {
    Climb climb = climbOf(tower_);
    if (tower_ == towers::last) climb.floor = climb.best = 0;
    climb.forSale = Role::self()->GetRoleValue(RV_VIP) >= vipForMore ? moreForVip : 0;
    return climb;
}

void NewTowerChooseCCD::setdata(int tower) {
    tower_ = tower;
    const Climb now = climb();
    const bool free1 = now.resets == 1 || now.resets == 2,
               spent = now.resets == 1 && now.forSale > 0 && now.bought >= now.forSale;
    const bool behind = !free1 && now.isBehind(), nothing = !free1 && !behind;
    jinbi->setString("%d", towers::resetPrice(tower, 0));
    Lv->setString("%d", now.resets);
    free->setVisible(free1 && !spent);
    free2->setVisible(spent || behind);
    yijiansaodang->setVisible(free1 || behind);
    vipLV->setVisible(nothing && now.forSale == 0);
    buy->setVisible(nothing && now.forSale > 0 && now.bought < now.forSale);
    max->setVisible(nothing && now.forSale > 0 && now.bought >= now.forSale);
}

void NewTowerChooseCCD::jinxingxuanzhanBtn() {
    role<RoleTowerClimb>().tower = tower_;
    const Climb now = climb();
    if (climbOf(tower_).best < 1) return toast("TOWER_REACH_MAX_JILU");
    if (!now.isBehind() && now.resets < 1) return;
    if (!bagRoom(0)) return;    // either way he climbs back at once
    if (now.isBehind()) pay({.kind = climbBack, .of = ROLE_ATTR_VALUES{0}}, {this, &Self::climbUp});
    else request(STRUCT_NCS_ROLE_RESET_PVP_TOWER_REQUEST{}, {.wait = true, .once = true, .id = towers::tower(tower_).ask.reset});
}

void NewTowerChooseCCD::jinxingxuanzhan2Btn() {
    role<RoleTowerClimb>().tower = tower_;
    mainScene().enterTowerPvpadd(towers::resetPrice(tower_, 0));
}
