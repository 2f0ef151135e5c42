// The five towers side by side: into each of them, and what the day's resets allow there. A reset climbs back by itself.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTowerClimb.h"
#include "Classes/GameMain/Pvp/TowerPvp/TowerQuickFightInfo.h"
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"

static void fillClimb(ConsumeGroup& group, const Pay&) {
    // The question is given no tower, so it reads the one noted in the role. Whoever asks it has
    // to note the tower there first.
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
    // Runs as the callback of pay, so it uses the tower of this cell and not the one noted in the
    // role.
    void climbUp() { climbTower(tower_); }

    int tower_ = 0;
    BIND(Label, jinbi, Lv, vipLV)
    BIND(Node, free, free2, buy, max, yijiansaodang)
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
    // The position in this array is the number of the tower, and the selectors in describe follow
    // the same order. A new tower has to be added to both at the same place.
    Column columns_[towers::count] = {{{*this, "miOld"}, {*this, "Tipzhanjiangta"}, {*this, "zhanjiang"}},
                                      {{*this, "miNew"}, {*this, "Tipqunyingta"}, {*this, "qunying"}},
                                      {{*this, "miMonster"}, {*this, "Tipmoshenta"}, {*this, "moshen"}},
                                      {{*this, "tongtingTower"}, {*this, "TiptongtianTower"}, {*this, "tongtian"}},
                                      {{*this, "Tower5"}, {*this, "Tip5"}, {*this, "ccbTower5"}}};
    // The names in the layout count from 1 and the towers from 0, so locks[0] is "lock1".
    BoundList<Node> locks{*this, "lock%d", 1, towers::count};
    BoundList<Label> opens{*this, "opens%d", 1, towers::count};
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
    // How far the strip can be scrolled. With a content 1200 wide and a view of 800 it is 400, and
    // the offset runs from 0 at the left end to -400 at the right.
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
    svBooty->alignItemsHorizontally(0);
    // Checked over and over instead of on the clicks alone, because the player can also drag the
    // strip.
    every(0, &Self::showArrows);
}

void NewTowerChooseNew::showArrows() {
    const float x = svBooty->getContentOffset().x;
    left->setVisible(x < 0);
    // At offset -400 of the example nothing is left on the right, so the arrow goes. If the
    // content is narrower than the view, hidden() is negative and the arrow stays away at offset 0
    // too.
    right->setVisible(x > -hidden());
}

// ---- The towers. The last one has no door: it opens when the one before is mastered.

void NewTowerChoose::describe(Spec& s) {
    static constexpr const char* selectors[] = {"menuCallbackOld", "menuCallbackNew", "menuCallbackMoster", "tongtingTowerBtn",
                                                "TowerBtn5"};
    // Each button passes its tower's number to the one handler. The answers to a reset are told
    // apart by the id of each tower, yet all of them end in wasReset.
    for (int tower = 0; tower < towers::count; ++tower)
        s.click(selectors[tower], &Self::enter, {}, tower).reply(&Self::wasReset, towers::tower(tower).ask.reset);
    // setData reads everything anew, so it can simply run again when a value of the role changes,
    // such as the VIP level on which the cells depend.
    s.hear(roleValueChanged, &Self::setData);
}

static bool isOffered(int tower) { return tower != towers::last || climbOf(tower - 1).best == towers::lastFloor(tower - 1); }

void NewTowerChoose::setData() {
    for (int tower = 0; tower < towers::count; ++tower) {
        const bool offered = isOffered(tower);
        // An empty text means that the door is open; otherwise it says when it will be.
        const std::string door = whenDoorOpens(tower);
        const bool open = offered && door.empty();
        const Column& column = columns_[tower];
        // Depends on the offer alone, so a tower with a closed door can still be tapped. enter
        // then asks functionOpen and goes no further.
        column.button->setEnabled(offered);
        column.cell->setVisible(open);
        column.tip->setVisible(open && climbOf(tower).resets > 0 && climbOf(tower).best > 0);
        // The cell is filled even while hidden, so that its tower_ is right whenever it appears.
        column.cell->setdata(tower);
        locks[tower]->setVisible(!open);
        // A closed door is named first. With an open door, only the unfinished tower before can be
        // the reason.
        opens[tower]->setString(!door.empty() ? door : textOf("TOWER_AFTER_THE_ONE_BEFORE"));
    }
}

void NewTowerChoose::enter(int tower) {
    if (tower == towers::last) return enterLastTower();
    // The first tower is entered without asking for a door.
    if (tower > 0 && !functionOpen(towers::tower(tower).door)) return;
    mainScene().enterPvpTowerFightLayer(tower);
    // This call counts the towers from 1.
    calls::enterTowerDoor(tower + 1);
}

void NewTowerChoose::wasReset(const STRUCT_NCS_ROLE_RESET_PVP_TOWER_RESPONSE& r) {
    // The tower is the one noted by the button that sent the request. The climb starts only after
    // the server has granted the reset.
    if (r.result == 0) climbTower(role<RoleTowerClimb>().tower);
}

// ---- One tower. The floors of the last one count as none here, so it never offers to climb back.

Climb NewTowerChooseCCD::climb() const {
    Climb climb = climbOf(tower_);
    // Changes only the local copy; the stored climb of the last tower stays as it is.
    if (tower_ == towers::last) climb.floor = climb.best = 0;
    return climb;
}

// A single reset that he has bought isn't counted among those of the day.
static bool isBought(const Climb& climb) {
    constexpr int vip = 10;
    // With one reset left, one bought and VIP 10 this is true. With two left it is false, because
    // one of the day's own may be among them.
    return climb.resets == 1 && climb.bought > 0 && Role::self()->GetRoleValue(RV_VIP) >= vip;
}

void NewTowerChooseCCD::setdata(int tower) {
    tower_ = tower;
    const Climb now = climb();
    // Exactly one of the three holds, and resets go before being behind. With 0 resets and a climb
    // to catch up, behind is true; with neither, nothing is true and one of the purchase hints can
    // appear.
    const bool resets = now.resets > 0, behind = !resets && now.isBehind(), nothing = !resets && !behind;
    const int price = towers::resetPrice(tower, now.bought), vip = vipWithMoreResets(tower);
    // A price of 0 or less counts as not for sale, even if the number bought is still below the
    // limit.
    const bool sells = now.bought < now.forSale && price > 0;
    jinbi->setString("%d", price);
    Lv->setString("%d", now.resets);
    free->setVisible(resets && !isBought(now));
    // Takes the place of the plain free sign, so a bought reset isn't shown as one of the day's.
    free2->setVisible(behind || isBought(now));
    yijiansaodang->setVisible(resets || behind);
    buy->setVisible(nothing && sells);
    vipLV->setString(textOf("TOWER_VIP_SELLS_MORE", vip));
    vipLV->setVisible(nothing && !sells && vip > 0);
    // Shown when nothing can be bought and no VIP level would give more.
    max->setVisible(nothing && !sells && vip == 0);
}

void NewTowerChooseCCD::jinxingxuanzhanBtn() {
    // Has to come before pay and the request, since fillClimb and wasReset take the tower from the
    // role.
    role<RoleTowerClimb>().tower = tower_;
    const Climb now = climb();
    // Asks climbOf and not climb(), which would give 0 for the last tower and turn it away even
    // when floors have been reached.
    if (climbOf(tower_).best < 1) return toast("TOWER_REACH_MAX_JILU");
    if (!now.isBehind() && now.resets < 1) return;
    if (!bagRoom(0)) return;    // either way he climbs back at once
    // Being behind goes first, so no reset is spent while there is a climb to catch up. That climb
    // starts from climbUp, the one after a reset from wasReset.
    if (now.isBehind()) pay({.kind = climbBack}, {this, &Self::climbUp});
    else request(STRUCT_NCS_ROLE_RESET_PVP_TOWER_REQUEST{}, {.wait = true, .once = true, .id = towers::tower(tower_).ask.reset});
}

void NewTowerChooseCCD::jinxingxuanzhan2Btn() {
    role<RoleTowerClimb>().tower = tower_;
    // The price follows from the number already bought, so it is worked out again at each click.
    mainScene().enterTowerPvpadd(towers::resetPrice(tower_, climb().bought));
}
