// Boats of straw lie on a river in the mist. Arrows that hit one stay in it, and all that it holds is the player's.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/Activity/Goals/EventTaskList.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StrawBoatRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "stage/Timeline.h"

// Lets the player shoot at boats on a river and plays each shot until the next boats lie there.
// shoot() checks the straw men and sends the request. The reply comes to hit(), which locks the
// buttons and starts a chain of timers: stopDigAnimation(), playLuoShiEffect(), moveBgEffect() and
// arrive(), which draws everything anew and unlocks. Boats and shots are kept in RoleGameEvents,
// and the panel holds only what a shot under way needs. While isUnderWay_ is set, redraw() changes
// nothing.
static int openEvent() { return Role::self()->activities.getOpenActivityIdByType(EventType::StrawBoats); }

// ================================================================ What moves on the river

class Activity_caochuanShip : public Screen<Activity_caochuanShip> {
public:
    static void describe(Spec& s) {
        s.clickEach("ship_%dClick", 1, strawBoats::sizes, &Self::tellAbout).timelines("float", "sink");
    }
    void setShipByIndex(int size);    // 0: no boat
    void sink();
    // The size last drawn. stopDigAnimation() needs it for the loot when the model has already
    // moved on to the next boats.
    int size() const { return size_; }

private:
    void loaded() override { setClipping(true); }    // below the water nobody sees it
    void tellAbout(int size) { mainScene().singleCaochuanReward(size); }
    void run(const char* timeline) {
        if (auto* timelines = stage::timelineOf(this)) timelines->run(timeline);
    }

    int size_ = 0;
    BIND(Node, ship_S, ship_M, ship_L, ship_XL, spinemine_node)
};
SCREEN(Activity_caochuanShip)

void Activity_caochuanShip::setShipByIndex(int size) {
    constexpr int shiningFrom = 3, gleam = 17;
    size_ = size;
    int each = 1;
    // Hulls are counted from 1, so size 2 shows ship_M alone and size 0 shows none.
    for (const auto* hull : {&ship_S, &ship_M, &ship_L, &ship_XL}) (*hull)->setVisible(each++ == size);
    // Sizes from 3 up to the largest gleam. Size 3 plays "kuang3" and a larger one "kuang4".
    spinemine_node->setVisible(size >= shiningFrom && size <= strawBoats::sizes);
    if (spinemine_node->isVisible()) loopIn(*spinemine_node, gleam, size == shiningFrom ? "kuang3" : "kuang4");
    // Started on each call, since the last timeline of this boat may have been "sink".
    run("float");
}

void Activity_caochuanShip::sink() { run("sink"); }

// Their layouts move by themselves; the smoke, when a shot has hit.
class Activity_caochuan_smoke : public Screen<Activity_caochuan_smoke> {
public:
    static void describe(Spec& s) { s.timelines("onetime"); }
};
SCREEN(Activity_caochuan_smoke)
class Activity_caochuan_wanjian : public Screen<Activity_caochuan_wanjian> {};
SCREEN(Activity_caochuan_wanjian)
class Activity_caochuan_water : public Screen<Activity_caochuan_water> {};
SCREEN(Activity_caochuan_water)
class Activity_caochuan_bird : public Screen<Activity_caochuan_bird> {};
SCREEN(Activity_caochuan_bird)
class Activity_caochuan_littleship : public Screen<Activity_caochuan_littleship> {};
SCREEN(Activity_caochuan_littleship)

// ================================================================ The panel

class Activity_caochuanjiejian : public Screen<Activity_caochuanjiejian>, public HubPanel {
public:
    static void describe(Spec& s) {
        // Both shooting buttons lead to shoot(). The last value is the number of straw men it is
        // given, 1 or 4.
        s.click("ShootBtnClick", &Self::shoot, "ShootBtn", 1)
            .click("ShootManyClick", &Self::shoot, "ShootManyBtn", volley)
            .click("duihuanBtnClick", &Self::openShop, "duihuanBtn")
            .click("getshovelBtnClick", &Self::openTasks, "getshovelBtn")
            .click("yulanBtnClick", &Self::openPreview)
            .click("helpClick", &Self::openHelp)
            .reply(&Self::hit)
            .dot("getshovel_tips", &strawBoats::isShowShovelGetRedPoint)
            .timelines("end", "zhedan");
    }

private:
    // The price of a volley in straw men, and also the value by which shoot() tells a volley from
    // a single shot.
    static constexpr int volley = 4;

    void loaded() override;
    void open(ActivityChooseCCB_Type) override { setData(); }
    void redraw() override {
        // Even at rest only the counts follow the model here. Boats and glow are drawn by
        // setData().
        if (!isUnderWay_) refreshCounts();
    }
    void setData();
    void refreshCounts();
    void refreshBar();
    void showGlow(bool);
    void showBoats();
    void setBtnType(bool on);
    void opened(const std::string& timeline);

    void shoot(int strawMen);
    void openShop() { mainScene().sendCaochuanExchangeMsg(); }
    void openTasks() { mainScene().enterCaochuan_shovelGet(); }
    void openPreview() { mainScene().enterYulan(); }
    void openHelp() { mainScene().enterBowrrowHelp(); }

    // A shot, from its reply to the next boats.
    void hit(const STRUCT_MISSILE_RESULT&);
    void stopDigAnimation();
    void playLuoShiEffect();
    void moveBgEffect();
    void arrive();

    bool isUnderWay_ = false;
    int event_ = 0;    // of the shot: it may end before the loot flies
    // Places counted from 0. hit() keeps only those that exist, because the later steps use them
    // as indices without a check.
    std::vector<int> hits_;
    Gauge bar_;
    // Stays empty if the picture could not be loaded, so whoever moves the river must test it
    // first.
    Weak<Sprite> river_;
    BIND(MenuItem, ShootBtn, ShootManyBtn, duihuanBtn, getshovelBtn)
    BIND(Label, ShootMoney, ShootManyMoney, shuliangNum, expNum)
    BIND(Sprite, expProgressSprite)
    BIND(Node, reach, spineall_node, spineprogress_node, cloudbegin_node)
    BIND(NewScrollViewV2, bg_scrollview)
    BIND(Activity_caochuan_smoke, smoke)
    BoundList<Activity_caochuanShip> ship{*this, "ship%d", 1, strawBoats::places};
    BoundList<Node> spinedig_node{*this, "spinedig_node%d", 1, strawBoats::places};
};
SCREEN(Activity_caochuanjiejian)

static const HubPanels panels{{HubEntry::StrawBoats, newPanel<Activity_caochuanjiejian>, strawBoatsCame.id}};

void GameMainScene::enterCaochuan_shovelGet() {
    if (!activityOpen(EventType::StrawBoats)) return;
    if (const ActivityTableData* event = ActivityTableData::getById(openEvent()))
        showEventTasks(event->tasks, strawBoats::tasksOfBoats, TasksShown::Next);
}

void Activity_caochuanjiejian::loaded() {
    constexpr int wholeBar = 21, endOfBar = 22;
    reach->setClipping(true);    // birds, clouds and arrows come from beyond
    bar_ = gauge(*expProgressSprite, Grow::Right);
    loopIn(*spineall_node, wholeBar);
    loopIn(*spineprogress_node, endOfBar);

    // The same reach of the river again, above this one.
    const std::string picture = "UI/Icon/CaochuanBg/SceneBg_Caochuan.png";
    Node* view = Node::create();
    view->setContentSize(bg_scrollview->getViewSize());
    bg_scrollview->setContainer(view);
    Sprite *here = Sprite::create(picture), *next = Sprite::create(picture);
    if (here && next) {
        // With both anchors in the lower left corner, the second picture begins exactly where the
        // first ends. It is a child of the first and moves with it: at a height of 800, moving the
        // first from 0 to -800 brings the second from 800 to 0.
        for (Sprite* part : {here, next}) part->setAnchorPoint({});
        next->setPosition(0, here->getContentSize().height);
        here->addChild(next);
        view->addChild(here);
        river_ = here;
    }
    // Only the two shooting buttons wait for the opening. They are turned on again in opened().
    ShootBtn->setEnabled(false);
    ShootManyBtn->setEnabled(false);
    if (auto* timelines = stage::timelineOf(this)) timelines->setDelegate({this, &Self::opened});
}

// The mist lifts, then the player may shoot.
void Activity_caochuanjiejian::opened(const std::string& timeline) {
    if (timeline == "end") {
        // The boats must be in place before "zhedan" starts, and only the end of that timeline
        // frees the buttons.
        showBoats();
        if (auto* timelines = stage::timelineOf(this)) timelines->run("zhedan");
    } else if (timeline == "zhedan" && !isUnderWay_) {
        // Left out while a shot is under way, because arrive() turns the buttons on when that shot
        // is over.
        setBtnType(true);
    }
}

// ---- How it draws itself

void Activity_caochuanjiejian::setData() {
    refreshCounts();
    refreshBar();
    // hit() puts the glow out for the time of a shot, and this decides anew whether the bar is
    // full.
    showGlow(role<RoleGameEvents>().arrowsShot >= strawBoats::fullBar);
    showBoats();
}

void Activity_caochuanjiejian::refreshCounts() {
    constexpr Color tooFew{255, 91, 64};
    // Both buttons show the same number and differ only in colour. With 3 held, the single shot is
    // white while the volley, which needs 4, has the warning colour.
    const int held = Role::self()->GetItemCountByItemId(strawBoats::strawMan);
    shuliangNum->setString("%d", Role::self()->GetItemCountByItemId(strawBoats::straw));
    ShootMoney->setString("%d", held);
    ShootMoney->setColor(held < 1 ? tooFew : white);
    ShootManyMoney->setString("%d", held);
    ShootManyMoney->setColor(held < volley ? tooFew : white);
}

void Activity_caochuanjiejian::refreshBar() {
    const int shots = role<RoleGameEvents>().arrowsShot;
    expNum->setString("%d/%d", shots, strawBoats::fullBar);
    bar_.set(shots, strawBoats::fullBar);
}

void Activity_caochuanjiejian::showGlow(bool on) {
    spineall_node->setVisible(on);
    spineprogress_node->setVisible(on);
}

void Activity_caochuanjiejian::showBoats() {
    const std::vector<int>& boats = role<RoleGameEvents>().strawBoats;
    // Goes by the shorter of the two lists. Places for which the model has no boat keep the look
    // they had.
    for (int i = 0; i < std::min(ship.size(), int(boats.size())); ++i) {
        // A shot hides all the boats, so each must be made visible again before its size is set.
        ship[i]->setVisible(true);
        ship[i]->setShipByIndex(boats[size_t(i)]);
    }
}

void Activity_caochuanjiejian::setBtnType(bool on) {
    // Shop and tasks are locked along with the shots, while preview and help stay open.
    for (const auto* button : {&ShootBtn, &ShootManyBtn, &duihuanBtn, &getshovelBtn}) (*button)->setEnabled(on);
}

// ---- A shot

void Activity_caochuanjiejian::shoot(int strawMen) {
    if (!bagRoom(1) || !holdsItems(strawBoats::strawMan, strawMen, "SHOOTSHIP_COST_ERROR")) return;
    // Neither request carries a number, so the choice between them is all that tells the server
    // the size of the shot.
    if (strawMen == volley) mainScene().sendShootMany();
    else mainScene().sendShootOnce();
}

void Activity_caochuanjiejian::hit(const STRUCT_MISSILE_RESULT& r) {
    constexpr int arrows = 18;
    isUnderWay_ = true;
    event_ = openEvent();
    setBtnType(false);
    hits_ = r.hitSlots;
    // Dropped once here, so that the steps below and stopDigAnimation() can index both lists
    // freely. A place equal to ship.size() is already one too far.
    std::erase_if(hits_, [&](int place) { return place < 0 || place >= ship.size(); });
    for (const int place : hits_) {
        playOnceIn(*spinedig_node[place], arrows);
        ship[place]->sink();
    }
    // The smoke rises for each reply, but the sound needs at least one boat that was hit.
    if (auto* timelines = stage::timelineOf(smoke.get())) timelines->run("onetime");
    if (!hits_.empty()) Sound::playSound("Sound/jianzhao.ogg");
    refreshBar();
    showGlow(false);
    // From here the steps wait 1, 0.5, 0.6 and 0.76 seconds, so the buttons come back after about
    // 2.9 seconds.
    later(1, &Self::stopDigAnimation);
}

// The model has the next boats by now. The loot is that of those which lie here.
void Activity_caochuanjiejian::stopDigAnimation() {
    for (const int place : hits_) {
        ship[place]->setVisible(false);
        // The loot flies up from the effect's node, which stays in place when the boat is hidden.
        for (const RewardItem& each : drops(strawBoats::dropOf(ship[place]->size(), event_)))
            mainScene().flyAnimation_RewardItem(each, spinedig_node[place]->convertToWorldSpaceAR({}));
    }
    later(0.5f, &Self::playLuoShiEffect);
}

void Activity_caochuanjiejian::playLuoShiEffect() {
    GameShake::doShake(bg_scrollview.get(), 10, false);
    later(0.6f, &Self::moveBgEffect);
}

void Activity_caochuanjiejian::moveBgEffect() {
    constexpr int clouds = 19;
    // Boats that were missed go too. They are not part of the river picture and would stand still
    // while it moves.
    for (const auto& boat : ship) boat->setVisible(false);
    playOnceIn(*cloudbegin_node, clouds);
    // The move takes 0.66 seconds and arrive() comes after 0.76, so it is over before the river is
    // set back. If they overlapped, the move would go on from its own start and undo the reset.
    if (Sprite* river = river_.get())
        river->runAction(
            stage::Ease::create(MoveBy::create(0.66f, {0, -river->getContentSize().height}), stage::Ease::SineInOut));
    later(0.76f, &Self::arrive);
}

void Activity_caochuanjiejian::arrive() {
    // By now the upper copy fills the view. Jumping back to 0 shows the same picture again, so the
    // eye sees no change, and the next trip has its full length.
    if (Sprite* river = river_.get()) river->setPositionY(0);
    isUnderWay_ = false;
    setBtnType(true);
    setData();
}
