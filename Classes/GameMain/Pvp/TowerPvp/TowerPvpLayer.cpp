// The hub of the tower climb. At its entrance stand the towers; inside one wait the next guard, the ranks, and what can be done
// there besides fighting.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTowerClimb.h"
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Dialogs/Clouds.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Module.h"
#include "base/CountOn.h"
#include "base/UserDefaults.h"
#include "platform/Analytics.h"
#include "protocol/towerrank.h"

// The page shows either the entrance or the inside of one tower, and inside_ says which. The
// tower's number lives in RoleTowerClimb, where the dialogs read it too, so setTowerType has to
// come before enterInside, as in enterDoor. refresh redraws from climbOf and, inside, asks for the
// ranks. Other dialogs send the requests for fights and sweeps, but the replies arrive here in
// fought and swept. A fight that is not skipped goes to the battle scene, and
// onEnterTransitionDidFinish resumes on the way back.
constexpr ConsumeTipsType moreResets = 15;
static const ConsumeKinds questions{{.kind = moreResets, .group = "TowerQuestions.tower_tuichu"}};

// The last tower has no door here; enterLastTower is its way in.
constexpr int doors = 4;

class TowerPvpLayer : public Screen<TowerPvpLayer> {
public:
    static void describe(Spec&);
    void setTowerType(int type);
    void enterDoor(int door);
    void enterInside(bool throughClouds);

private:
    void onEnterTransitionDidFinish() override;
    void loaded() override;
    void refresh();
    void refreshCounts();
    void showDoor(int door);
    void showGuard();
    void shareNewBest();
    void share();

    // This button puts the question of kind moreResets before the offer, while AddBtnClick goes to
    // offerReset directly.
    void menuCallbackReset() { pay({.kind = moreResets}, {this, &Self::offerReset}); }
    void offerReset();
    void menuCallbackStartAuto();
    void menuCallbackPlayerListener();
    void menuCallbackOrder() { mainScene().enterPvpTowerRankCCB(tower(), ranks_); }
    void menuCallbackDrop() { mainScene().enterPvpTowerDropInfo(tower()); }
    void menuCallbackBox() { mainScene().enterPvpTowerChooseLayer(); }
    void backBtnClick();

    void refreshOrderMessage(const STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE&);
    void fought(const STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_RESPONSE&);
    void swept(const STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE&);

    static int tower() { return role<RoleTowerClimb>().tower; }

    bool inside_ = false;
    // The best floor last seen in each tower, where 0 means not looked at yet. shareNewBest needs
    // it to tell a new best from an old one.
    std::array<int, towers::count> bestSeen_{};
    // The last rank reply, kept so that menuCallbackOrder can open the full list without asking
    // again.
    STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE ranks_;
    Gauge climbed_;
    float markerFoot_ = 0;
    BIND(Node, titleHuanjing, nodeEntrance, nodeLv, nodeInsideMess, NodeFinal, BossPic, TowerBarLocate, NodeGift, namePlate,
         secretTower)
    BIND(Sprite, TowerBarInfo, PlayerHead)
    BIND(MenuItem, buttonPlayer)
    BIND(Label, lblLvNum, lblHeroName, lblFastPKCount, lblBuyCount)
    BoundList<Label> resets_{*this, "lblFastPk%d", 1, doors}, floors_{*this, "lblFloor%d", 1, doors};
    struct Lock {
        Bound<Label> when;
        Bound<Node> closed, open;
    };
    // The first door has no lock, so element 0 belongs to the second door and showDoor subtracts
    // one.
    Lock locks_[doors - 1] = {{{*this, "lblOpen"}, {*this, "NodeClose"}, {*this, "NodeOpen"}},
                              {{*this, "lblOpen3"}, {*this, "NodeClose3"}, {*this, "NodeOpen3"}},
                              {{*this, "lblOpen4"}, {*this, "NodeClose4"}, {*this, "NodeOpen4"}}};
    BoundList<Node> rankRows_{*this, "Node%d", 1, 3};
    BoundList<Label> rankNames_{*this, "lblName_%d", 1, 3}, rankFloors_{*this, "lblFloor_%d", 1, 3};
};
SCREEN(TowerPvpLayer)

void TowerPvpLayer::describe(Spec& s) {
    s.clickEach("menuCallbackEnter%d", 1, doors, &Self::enterDoor)
        .click("menuCallbackBox", &Self::menuCallbackBox)
        .click("menuCallbackReset", &Self::menuCallbackReset)
        .click("AddBtnClick", &Self::offerReset)
        .click("menuCallbackStartAuto", &Self::menuCallbackStartAuto)
        .click("menuCallbackPlayerListener", &Self::menuCallbackPlayerListener, "buttonPlayer")
        .click("menuCallbackOrder", &Self::menuCallbackOrder)
        .click("menuCallbackDrop", &Self::menuCallbackDrop)
        .click("backBtnClick", &Self::backBtnClick)
        .reply(&Self::refreshOrderMessage)
        .hear(roleValueChanged, &Self::refreshCounts)
        .dot("NodeGift", &floorRewardWaits);
    // All towers answer with the same two message types, so a handler is registered for each
    // tower's own id.
    for (int type = 0; type < towers::count; ++type)
        s.reply(&Self::fought, towers::tower(type).ask.fight).reply(&Self::swept, towers::tower(type).ask.sweep);
}

void GameMainScene::enterPvpTowerFightLayer(int type) {
    if (!serverAllows(Module::TowerClimb)) return;
    if (auto* s = page<TowerPvpLayer>()) {
        role<RoleScreens>().firstVisit.towerClimb = false;
        // A type out of range leaves the chosen tower and the inside or entrance view as they
        // were.
        if (type >= 0 && type < towers::count) s->setTowerType(type);
        if (type >= 0 && type < towers::last) setCurrentLayerState(towers::tower(type).page);
        s->setVisible(true);
        runEnterActionByBlackLayer();
        showBar(true);
    }
}

void calls::enterTowerDoor(int door) {
    // Doors count from 1. A number outside the range, or a hub that is not on screen, makes the
    // call do nothing.
    if (auto* s = shownScreen<TowerPvpLayer>(); s && door >= 1 && door <= doors) s->enterDoor(door);
}

void enterLastTower() {
    mainScene().enterPvpTowerFightLayer(towers::last);
    // The first call opens the page at the entrance; this takes it inside. If no hub is shown, as
    // when the server does not allow the climb, there is nothing to enter.
    if (auto* s = shownScreen<TowerPvpLayer>()) s->enterInside(true);
}

void TowerPvpLayer::loaded() {
    climbed_ = gauge(*TowerBarInfo, Grow::Up);
    // The resting height is read once, before anything moves the marker. showGuard adds to this
    // value, so repeated refreshes do not push the marker ever higher.
    markerFoot_ = TowerBarLocate->getPositionY();
}

void TowerPvpLayer::setTowerType(int type) {
    role<RoleTowerClimb>().tower = type;
    // Cleared before refresh, so that choosing a tower draws the entrance and sends no request for
    // ranks.
    inside_ = false;
    refresh();
}

// Back from a fight.
void TowerPvpLayer::onEnterTransitionDidFinish() {
    Screen::onEnterTransitionDidFinish();
    // This also runs when the page first appears, and at the entrance there is no fight to follow
    // up.
    if (!isVisible() || !inside_) return;
    // A win passes through the clouds to the next guard; after a loss the same guard is simply
    // redrawn.
    if (Role::self()->getPvpFightWinOrLose()) enterInside(true);
    else refresh();
    shareNewBest();
}

// ---- How it draws itself

void TowerPvpLayer::refresh() {
    titleHuanjing->setVisible(!inside_);
    nodeEntrance->setVisible(!inside_);
    for (Node* part : {&*nodeLv, &*nodeInsideMess}) part->setVisible(inside_);
    for (int door = 0; door < doors; ++door) showDoor(door);
    refreshCounts();
    showGuard();
    showHeadById(*PlayerHead, Role::self()->GetRoleValue(RV_HEAD), Role::self()->getUsedHeadFrame());
    refreshDots();
    // The last tower sends 0 in place of its own number. The reply fills the three rank rows
    // through refreshOrderMessage.
    if (inside_) request(STRUCT_NCS_ROLE_GET_TOWER_RANK_REQUEST{tower() == towers::last ? 0 : tower()});
}

void TowerPvpLayer::refreshCounts() {
    // Resets left over the day's total. If resetsADay were 1, a player with 2 bought and 1 left
    // would see 1/3.
    const auto resetsOf = [](const Climb& climb) { return format("%d/%d", climb.resets, climb.bought + towers::resetsADay); };
    for (int type = 0; type < doors; ++type) {
        floors_[type]->setString("%d", climbOf(type).best);
        resets_[type]->setString(resetsOf(climbOf(type)));
    }
    const Climb climb = climbOf(tower());
    lblFastPKCount->setString(resetsOf(climb));
    lblBuyCount->setString("%d/%d", leftOf(climb.forSale, climb.bought), climb.forSale);
}

void TowerPvpLayer::showDoor(int door) {
    if (door == 0) return;
    const Lock& lock = locks_[door - 1];
    // An empty text means the door is open; otherwise the text tells when it opens and is shown
    // with the closed door.
    const std::string when = whenDoorOpens(door);
    lock.open->setVisible(when.empty());
    lock.closed->setVisible(!when.empty());
    lock.when->setString(when);
}

// Who guards the next floor, and how far it is to the top. The last tower keeps its guards secret.
void TowerPvpLayer::showGuard() {
    const int top = towers::lastFloor(tower()), floor = climbOf(tower()).floor;
    const bool done = floor >= top;
    buttonPlayer->setVisible(!done);
    NodeFinal->setVisible(done);
    // With 30 of 100 floors climbed the label says 31. At 100 it stays at 100, the button is gone
    // and NodeFinal shows.
    lblLvNum->setString("%d", std::min(floor + 1, top));
    climbed_.set(floor, top);
    // A tower with no floors would divide by zero, so its share is 0. The cap at 1 keeps the
    // marker from leaving the bar: 30 of 100 puts it at 30 percent of the bar's height.
    const float share = top > 0 ? std::min(float(floor) / float(top), 1.f) : 0;
    TowerBarLocate->setPositionY(markerFoot_ + share * TowerBarInfo->getContentSize().height);

    const std::vector<towers::Enemy> guards = towers::floorOf(tower(), std::min(floor + 1, top)).enemies;
    const HeroTableData* boss =
        guards.empty() || tower() == towers::last ? nullptr : HeroTableData::getById(guards.front().heroId);
    // Each refresh adds a figure or picture again, so the former one has to go first.
    BossPic->removeAllChildren();
    namePlate->setVisible(boss);
    secretTower->setVisible(!boss);
    lblHeroName->setString(boss ? boss->name : "");
    // The figure is preferred; only when addFigure reports failure does the still picture take its
    // place.
    if (!boss || addFigure(*BossPic, boss->figure)) return;
    Sprite* picture = Sprite::create(boss->picture);
    if (!picture) return;
    picture->setAnchorPoint({0.5f, 0.6f});
    BossPic->addChild(picture);
}

void TowerPvpLayer::refreshOrderMessage(const STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE& r) {
    ranks_ = r;
    for (int i = 0; i < rankRows_.size(); ++i) {
        // With fewer than three players the spare rows are hidden rather than left with old names.
        const bool some = size_t(i) < r.players.size();
        rankRows_[i]->setVisible(some);
        if (!some) continue;
        rankNames_[i]->setString(r.players[size_t(i)].name);
        rankFloors_[i]->setString(textOf("PVP_TOWER_LEVEL_NUM", r.players[size_t(i)].floor));
    }
}

// ---- A new best on a floor with a reward can be shared

void TowerPvpLayer::shareNewBest() {
    // The stored value is replaced even when nothing is shared, so the same best is not offered
    // twice.
    const int best = climbOf(tower()).best, before = std::exchange(bestSeen_[size_t(tower())], best);
    // If rewardEvery is 5, going from 14 to 15 is shared, from 15 to 16 is not. A before of 0
    // means there is nothing to compare with, so a first look does not count as a new best.
    if (before > 0 && before < best && best % towers::rewardEvery == 0 && role<RoleScreens>().shareFlag) later(1, &Self::share);
}

void TowerPvpLayer::share() { calls::shareTower(tower(), climbOf(tower()).best); }

// ---- What each tap does

void TowerPvpLayer::enterDoor(int door) {
    const int type = door - 1;
    // The first door skips this test and is open to whoever reaches the page.
    if (type > 0 && !functionOpen(towers::tower(type).door)) return;
    setTowerType(type);
    enterInside(true);
}

void TowerPvpLayer::enterInside(bool throughClouds) {
    const auto enter = [](Self* s) {
        s->inside_ = true;
        s->refresh();
        int& seen = s->bestSeen_[size_t(tower())];
        // Takes the present best as the starting point on the first visit, so that the next win is
        // measured against it. Later visits leave the value alone.
        if (seen == 0) seen = climbOf(tower()).best;
    };
    // The same step serves both ways; passClouds gets it as a callback, which is why it receives
    // the page as its argument.
    if (throughClouds) passClouds({this, enter});
    else enter(this);
}

void TowerPvpLayer::backBtnClick() {
    // Opening the page again with tower 0 runs setTowerType, which clears inside_ and so brings
    // back the entrance.
    if (inside_) mainScene().enterPvpTowerFightLayer(0);
    else mainScene().enterMainPage();
}

void TowerPvpLayer::menuCallbackPlayerListener() {
    if (bagRoom(0)) mainScene().enterTowerPvpFightInfoCCB(climbOf(tower()).floor + 1, tower());
}

void TowerPvpLayer::offerReset() {
    const Climb climb = climbOf(tower());
    // Nothing for sale still opens the dialog, with zeros; its OK button then tells of the VIP
    // rank needed.
    if (climb.forSale == 0) return mainScene().enterPvpTowerAddTimes(0, 0);
    if (climb.bought < climb.forSale) {
        // The price depends on how many were bought already, so it is worked out anew for each
        // purchase. If it is not above 0, no dialog opens.
        const int price = towers::resetPrice(tower(), climb.bought);
        if (price > 0) mainScene().enterPvpTowerAddTimes(climb.forSale - climb.bought, price);
        return;
    }
    // All are bought by now: if a higher VIP rank would sell more, the tip names it, otherwise the
    // toast ends the matter.
    if (const int vip = vipWithMoreResets(tower()); vip > 0) mainScene().enterMall_VIPLow_tip(vip);
    else toast("TOWER_CANNOT_BUY_MORE");
}

void TowerPvpLayer::menuCallbackStartAuto() {
    const Climb climb = climbOf(tower());
    const char* setting = towers::tower(tower()).sweptFrom;
    // A tower without a setting has a least floor of 0, which the first test lets through; the
    // next one still demands one climbed floor, since the sweep needs a floor to show.
    const int least = setting ? CMakeConfigInt::GetValueToInt(setting) : 0;
    if (climb.floor < least) return toast(format("PVP_TOWER_SAODANG%d", tower() + 1), least);
    if (climb.floor < 1) return toast("TOWER_NEED_GO_ONE");
    if (!bagRoom(0)) return;
    // A reset in hand leads to the sweep dialog. With none left the tap turns into an offer to buy
    // one, provided one is for sale at a price above 0.
    if (climb.resets > 0) mainScene().enterPvpTowerSaoDangLayer(tower(), climb.floor);
    else if (climb.bought < climb.forSale && towers::resetPrice(tower(), climb.bought) > 0) offerReset();
    else toast("SWEEP_NOTENOUGTH");
}

// ---- What each reply does

void TowerPvpLayer::fought(const STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_RESPONSE& r) {
    if (r.result != 0) return;
    if (tower() == 0 && r.fight.isWin) TDCCTalkingDataGA::onEvent("PvpTower", {{"TowerFloor", format("%d", climbOf(0).floor)}});
    // With skipping off, the battle is played. The reset comes before the flag and the result so
    // that it cannot wipe them, and the redraw waits for onEnterTransitionDidFinish.
    if (!userDefaults().getInt(Role::getIsSkipTowerFight(tower()), 0)) {
        Role::self()->resetPvp();
        role<RolePvp>().isNewTowerFight = true;
        Role::self()->setPvpResult(r.fight, 0, 0);
        return mainScene().startPvp();
    }
    if (!r.fight.isWin) return mainScene().enterFastSkipFightResultLayerFail();
    mainScene().enterFastSkipFightResultLayerWin(r.fight.booties, r.fight.extraBooties, -1);
    // No scene change follows a skipped fight, so the redraw and the check for a new best,
    // otherwise done on return, happen here.
    refresh();
    shareNewBest();
}

void TowerPvpLayer::swept(const STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE& r) {
    if (!r.success) return toast("SWEEP_NOTENOUGTH");
    std::vector<RewardItem> rewards;
    // The loot of the swept floors becomes one list of rewards for a single prompt, with the uuid
    // carried along.
    for (const FightBooties& loot : lootOf(r.floors))
        rewards.push_back({.kind = loot.kind, .id = loot.itemId, .count = loot.count, .uuid = loot.uuid});
    mainScene().enterGiftBagPrompt(rewards);
    refresh();
    reportSweep();
}
