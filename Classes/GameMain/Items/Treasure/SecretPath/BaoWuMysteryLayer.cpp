// The secret path: each search walks a stretch of it, meets something, and gains points towards two boxes.
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/GameMain/Items/Treasure/SecretPath/secretpath.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/SecretPathRules.h"
#include "Classes/public/names/Page.h"
#include "stage/SecondTap.h"

// The page keeps no copy of the path's state: it draws from RoleRaid, where secretpath.cpp stores
// the replies. Its own memory is walking_, which holds back the search controls and the boxes from
// an accepted search until the walk's last stretch ends.
class BaoWuMysteryLayer : public Screen<BaoWuMysteryLayer> {
public:
    static void describe(Spec& s) {
        // Both boxes share openBox; the bound value is the points a box needs and also its key in
        // state().boxes.
        s.click("tansuoClick", &Self::tansuoClick, "tansuo")
            .click("takeClick", &Self::takeClick)
            .click("yinboxClick", &Self::openBox, "yinBtn", SecretPath::silverBox)
            .click("jinboxClick", &Self::openBox, "jinBtn", SecretPath::goldBox)
            .click("mallClick", &Self::mallClick, "mallBtn")
            .click("LOGClick", &Self::LOGClick)
            .click("helpBtnClick", &Self::helpBtnClick)
            .click("backBtnClick", &Self::backBtnClick);
    }
    void refreshMiDao();
    void tansuoResult();

private:
    void loaded() override;
    void refreshShop();
    void tansuoClick();
    void takeClick();
    void openBox(int box);
    void mallClick();
    void LOGClick() { mainScene().enterBaoWuMysteryLog(); }
    void helpBtnClick() { mainScene().enterBaoWuMysteryHelp(); }
    void backBtnClick() { mainScene().enterPvpCityChooseLayer(); }
    void walk(const char* stretch, void (Self::*then)());
    void walked();
    void getReawrdEnd();

    bool walking_ = false;    // before that, the waiting layer keeps the player's hands off
    Weak<stage::SkeletonNode> path_;
    Gauge points_;
    BIND(Label, tansuotimes, tansuoexp, time)
    BIND(Node, free, money, yinSun, jinSun, mall, mallSun, NodeSpineMain)
    BIND(MenuItem, tansuo, yinBtn, jinBtn)
    BIND(Sprite, Progress)
};
SCREEN(BaoWuMysteryLayer)

static STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA& state() { return role<RoleRaid>().mysteryPath; }

// Draws the last known state first, then asks for a fresh one, which showState puts on the page.
// The offers are asked for only if the first request went out.
void GameMainScene::enterBaoWuMysteryLayer() {
    auto* s = page<BaoWuMysteryLayer>();
    if (!s) return;
    showBar(false);    // the page has a strip of its own in that place
    s->refreshMiDao();
    s->setVisible(true);
    setCurrentLayerState(Page::TreasureMystery);
    stage::skipSecondTap();    // "Search" lies on the way here
    if (request(STRUCT_NC_ROLE_BAOWU_MIDAO_ASK_DATA{}, {.log = "SendData NCS_ROLE_BAOWU_MIDAO_ASK_DATA Error!"}))
        request(STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_ASK{}, {.wait = true, .log = "SendData NCS_ROLE_BAOWU_MIDAO_SHOP_ASK Error!"});
}

void BaoWuMysteryLayer::loaded() {
    constexpr int tunnel = 220, ring = 308;
    points_ = gauge(*Progress, Grow::Right);
    // The skeleton is held weakly, so walk must test it before each stretch.
    path_ = loopIn(*NodeSpineMain, tunnel, "");
    for (const auto* light : {&yinSun, &jinSun, &mallSun}) loopIn(**light, ring, "uitongyongquan");
    // The merchant's clock runs down between replies, so the shop part alone is redrawn each
    // second.
    every(1, &Self::refreshShop);
}

// ---- How it draws itself

static void showBox(MenuItem& button, Node& light, int box) {
    // An opened box is disabled and dark. A closed one stays tappable below its points, as openBox
    // then shows what it is; its light needs points equal to box or more.
    const bool closed = !state().boxes.contains(box);
    button.setEnabled(closed);
    light.setVisible(closed && state().points >= box);
}

// Safe to call at any time, also mid-walk: walking_ keeps the search button and both price signs
// hidden, while points and boxes already show the new state.
void BaoWuMysteryLayer::refreshMiDao() {
    const bool isFree = SecretPath::isSearchFree(state().searchesLeft);
    tansuotimes->setString("%d", state().searchesLeft);
    tansuo->setVisible(!walking_);
    free->setVisible(!walking_ && isFree);
    money->setVisible(!walking_ && !isFree);
    showBox(*yinBtn, *yinSun, SecretPath::silverBox);
    showBox(*jinBtn, *jinSun, SecretPath::goldBox);
    points_.set(state().points, SecretPath::mostPoints);
    tansuoexp->setString("%d", state().points);
    refreshShop();
}

void BaoWuMysteryLayer::refreshShop() {
    mall->setVisible(merchantHasOffers());
    // The light stays until mallClick sets the mark; a shop opened by the walk itself leaves it
    // on.
    mallSun->setVisible(!role<SecretPathMerchant>().isClickYunYou);
    time->setString(clockText(merchantSecondsLeft()));
}

// ---- What each tap does

void BaoWuMysteryLayer::tansuoClick() {
    // With no searches left and full points at once, the text about searches wins.
    if (state().searchesLeft <= 0 || state().points >= SecretPath::mostPoints) {
        toast(state().searchesLeft <= 0 ? "BAOWUMIDAO_TANSUO_TIMES" : "BAOWUMIDAO_TANSUO_BOX_FULL");
        return;
    }
    // The price is checked only for a search that isn't free, and before the bag.
    if (!SecretPath::isSearchFree(state().searchesLeft) && !holds(RV_YUANBAO, SecretPath::searchPrice)) return;
    if (bagRoom(1))
        request(STRUCT_NC_ROLE_BAOWU_MIDAO_SOUSUO{},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_BAOWU_MIDAO_SOUSUO Error!"});
}

// The reply brings no state to store; showTaken only passes its result on.
void BaoWuMysteryLayer::takeClick() {
    if (bagRoom(1))
        request(STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN{},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN Error!"});
}

void BaoWuMysteryLayer::openBox(int box) {
    constexpr int silverBoxItem = 5405, goldBoxItem = 5406;
    // During a walk the points are already drawn, but the boxes wait until it ends.
    if (walking_) return;
    // Short of the points, the tap shows the box as an item instead of asking for it. An opened
    // box never gets here by its button, which showBox disabled.
    if (state().points < box) mainScene().enterItemInfo(box == SecretPath::silverBox ? silverBoxItem : goldBoxItem, 1, 1);
    else if (bagRoom(1))
        request(STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_BOX{box},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_BAOWU_MIDAO_TAKE_BOX Error!"});
}

void BaoWuMysteryLayer::mallClick() {
    // Set before refreshShop, which reads it to put the light out.
    role<SecretPathMerchant>().isClickYunYou = true;
    refreshShop();
    mainScene().enterBaoWuMysteryMall();
}

// ---- The walk

void BaoWuMysteryLayer::tansuoResult() {
    // Set before the redraw, so that the search button vanishes as the walk starts. The reply's
    // state must be in RoleRaid by now, since the walk reads its event.
    walking_ = true;
    refreshMiDao();
    walk("BaoMystery_1", &Self::walked);
    // Reading the mark also clears it, so one meeting opens the shop once.
    if (std::exchange(state().merchantAppeared, false)) mainScene().enterBaoWuMysteryMall();
}

// Plays one stretch without looping and calls then at its end. If the skeleton is gone, then runs
// at once; otherwise walking_ would stay true and the page would remain locked.
void BaoWuMysteryLayer::walk(const char* stretch, void (Self::*then)()) {
    if (!path_) {
        (this->*then)();
        return;
    }
    path_->setAnimation(0, stretch, false);
    path_->setCompletion({this, then});
}

void BaoWuMysteryLayer::walked() {
    // Meeting the merchant adds a second stretch. The event is read only now, so nothing may clear
    // it during the first.
    if (state().event == SecretPath::Merchant) walk("BaoMystery_2", &Self::getReawrdEnd);
    else getReawrdEnd();
}

void BaoWuMysteryLayer::getReawrdEnd() {
    // Cleared before the redraw, which brings the search button back.
    walking_ = false;
    refreshMiDao();
    if (isShown()) mainScene().enterBaoWuMysteryGiftLayer();
    // The gift pop-up reads these three while it opens, so they are cleared after it. They are
    // cleared too when the page is hidden and no pop-up comes.
    state().event = state().itemId = state().count = SecretPath::NoEvent;
}

// ---- What each reply does

static void showState(const STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA&) {
    if (auto* path = shownScreen<BaoWuMysteryLayer>()) path->refreshMiDao();
}

static void showSearch(const STRUCT_NS_ROLE_BAOWU_MIDAO_SOUSUO& r) {
    // passed runs before path is tested, so a refusal is dealt with even if the page has been
    // left. An accepted search then has no walk.
    if (auto* path = shownScreen<BaoWuMysteryLayer>(); passed(r.result, {anyRefusal}) && path) path->tansuoResult();
}

static void showTaken(const STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN& r) { passed(r.result, {anyRefusal}); }

static void showBoxTaken(const STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_BOX& r) {
    auto* path = shownScreen<BaoWuMysteryLayer>();
    if (!passed(r.result, {anyRefusal}) || !path) return;
    // Only the first reward is shown, and the check for an empty list guards that index.
    if (!r.rewards.empty()) mainScene().enterRewardItemInfo(r.rewards[0].id, r.rewards[0].count, false, r.rewards[0].uuid);
    path->refreshMiDao();
}

static const SceneRows shown{showState, showSearch, showTaken, showBoxTaken};
