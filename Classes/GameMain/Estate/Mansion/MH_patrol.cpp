// A guard's patrol: he walks up and down and talks while it lasts, and a box waits at its end.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Estate/Mansion/mansion.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "protocol/MessageId.h"
#include "protocol/timehero.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

namespace {
// Compared directly with the numbers in the server's data, so the order must stay.
enum State : int { Idle, Patrolling, Back };
// Also the index into guards_, posts and figures, and the number sent when a patrol starts.
enum Kind : int { Plain, Gold };
}    // namespace

// A reference into the role's data, so each call sees what came last from the server.
static STRUCT_NS_ROLE_PARTROL_DATA& patrol() { return role<RoleMansion>().patrol; }

struct MH_patrol_help : Help<MH_patrol_help> {};
SCREEN(MH_patrol_help)

// A figure on a base, which no page shows.
class MH_patrol_role : public Screen<MH_patrol_role> {
    BIND(Node, nodespine)
    BIND(Sprite, spStatue)
};
SCREEN(MH_patrol_role)

class MH_patrol_say : public Screen<MH_patrol_say> {
public:
    void say(const std::string& line);

private:
    BIND(Label, lblPatrolSay)
    BIND(Node, spPatrolSay)
};
SCREEN(MH_patrol_say)

// ---- For free or for ingots

class MH_patrol_opt : public Screen<MH_patrol_opt, PopLayerInterface> {
public:
    // The free button hands Plain straight to setOut, while the other one goes through the check
    // of the ingots first. On patrolChanged the price is worked out anew, so that the one shown
    // and the one checked stay the same.
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::dismiss)
            .click("freePatrolClick", &Self::setOut, {}, Plain)
            .click("goldPatrolClick", &Self::setOutForGold)
            .hear(patrolChanged, &Self::refresh);
    }
    void refresh();

private:
    void loaded() override { setOperatorState(); }
    void setOut(int kind);
    void setOutForGold() {
        if (holds(RV_YUANBAO, price_, "ZHENGSHOU_NO_YUANBAO")) setOut(Gold);
    }

    int price_ = 0;
    BIND(Label, lblPrice, lblOpen)
};
SCREEN(MH_patrol_opt)

void MH_patrol_opt::refresh() {
    // The price depends on how many patrols are done, so it can change from one patrol to the
    // next.
    price_ = mansion::goldPatrolPrice(patrol().patrolsDone);
    lblPrice->setString("%d", price_);
}

// The page below reads the answer.
void MH_patrol_opt::setOut(int kind) {
    // Sent through the main scene and not through this popup, which dismisses itself on the next
    // line.
    mainScene().request(STRUCT_NCS_ROLE_PARTROL_START{kind}, {.wait = true, .once = true});
    dismiss();
}

// ---- What he has found

class MH_patrol_box : public Screen<MH_patrol_box> {
public:
    static void describe(Spec& s) { s.click("closecallback", &Self::close).timelines("onetime"); }
    void setData(const std::vector<RewardItem>&, int kind);

private:
    // The new data arrives in patrolCame, which broadcasts patrolChanged, and MH_patrol::refresh
    // then removes the box.
    void close() { mainScene().getMasterPatrolInfo(0); }    // the page removes it when the answer is there

    BIND(Node, JIN, YIN, ten1)
};
SCREEN(MH_patrol_box)

void MH_patrol_box::setData(const std::vector<RewardItem>& rewards, int kind) {
    fillNode(*ten1, rewards, 1.3f, false);
    JIN->setVisible(kind == Gold);
    YIN->setVisible(kind == Plain);
    // A layout without a timeline just shows the box without its animation.
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run("onetime");
}

// ---- The page

class MH_patrol : public Screen<MH_patrol> {
public:
    static void describe(Spec& s) {
        s.click("HelpClick", &Self::help, "Help")
            .click("patrolClick", &Self::choose, "btnPatrol")
            .click("jinBtnClick", &Self::openBox)
            .click("yinBtnClick", &Self::openBox)
            .hear(patrolChanged, &Self::refresh)
            .reply(&Self::hasSetOut)
            .reply(&Self::boxOpened);
    }
    bool ccTouchBegan(stage::Touch&) override;

private:
    using Figure = stage::SkeletonNode;

    void loaded() override;
    Figure* addGuard(int kind, Point, float scale, int z);
    void refresh();
    void stand();
    void walk();
    void setOut(bool firstWay);
    void turnBack(bool firstWay);
    void tick(float);
    void say();

    void help() { mainScene().enterMasterPatrolHelp(); }
    void choose();
    void openBox();
    void hasSetOut(const STRUCT_NCS_ROLE_PARTROL_START_RESPONSE&);
    void boxOpened(const STRUCT_NS_ROLE_PARTROL_OPEN_BOX_RESPONSE& r) { passed(r.result); }

    // The court owns the figures. These references only watch them, so each use has to check for
    // an empty one.
    Weak<Figure> guards_[2];
    Weak<MH_patrol_say> bubble_;
    Weak<MH_patrol_box> box_;
    // The id of the line said last; say leaves it out of the next draw.
    int lastLine_ = 0;
    BIND(Sprite, BG)
    BIND(MenuItemImage, Help, btnPatrol)
    BIND(BitmapLabel, lblCountdown)
    BIND(Label, lblEnd, lblRemaining)
    BIND(Node, court, nodeBox, nodeGold, nodeSilver, nodePatrol, nodePatrolling, lightJin, lightYin)
};
SCREEN(MH_patrol)

Node* mansion::makePatrol() { return MH_patrol::createInstance(); }

void GameMainScene::enterMasterPatrolHelp() {
    if (auto* s = pop<MH_patrol_help>(1)) s->setVisible(true);
}

void GameMainScene::enterMasterPatrolXunLuo() {
    if (auto* s = pop<MH_patrol_opt>(1)) {
        // Fills in the price before the popup is seen; setOutForGold relies on it, too.
        s->refresh();
        s->setVisible(true);
    }
}

// ---- Drawing

constexpr Point posts[] = {{165, 215}, {315, 215}};

// Gives the court a new figure, or returns null if its skeleton can't be made. Callers have to
// allow for that.
MH_patrol::Figure* MH_patrol::addGuard(int kind, Point at, float scale, int z) {
    static constexpr int figures[] = {100028, 100030};
    Figure* guard = SpineMaker::createSpine(figures[kind]);
    if (!guard) return nullptr;
    guard->setPosition(at);
    guard->setScale(scale);
    court->addChild(guard, z);
    return guard;
}

void MH_patrol::loaded() {
    constexpr int behind = 999, front = 1000, above = 1002;
    constexpr Point gate[] = {{70, 370}, {410, 370}};
    // Two figures of each kind: a small one at the gate, which nobody keeps and which therefore
    // stays put, and a large one in front, which stands and walks. The bubble lies above both.
    for (const int kind : {Plain, Gold}) {
        addGuard(kind, gate[kind], 0.6f, behind);
        guards_[kind] = addGuard(kind, posts[kind], 1, front);
    }
    MH_patrol_say* bubble = MH_patrol_say::createInstance();
    // At scale 0 the bubble can't be seen until say lets it grow.
    bubble->setScale(0);
    court->addChild(bubble, above);
    bubble_ = bubble;
    setTouchEnabled(true);    // the walking guard takes his touches for himself
    schedule(&MH_patrol::tick);
    // Last, because stand and walk need the guards and the bubble made above.
    refresh();
}

// Draws the whole page from the current data and can be called at any time. The state picks one of
// three nodes, and the guards then walk or stand to match.
void MH_patrol::refresh() {
    const STRUCT_NS_ROLE_PARTROL_DATA& now = patrol();
    // An opened box lasts only until the next refresh, whatever caused it.
    if (box_) box_->removeFromParent();
    nodePatrol->setVisible(now.state == Idle);
    nodePatrolling->setVisible(now.state == Patrolling);
    nodeBox->setVisible(now.state == Back);
    nodeGold->setVisible(now.boxKind == Gold);
    nodeSilver->setVisible(now.boxKind == Plain);
    lblRemaining->setString("%d", now.patrolsLeft);
    btnPatrol->setEnabled(now.patrolsLeft > 0);
    // The text tells of a find, so it is set only when the guard is back and the table knows the
    // drop.
    if (const auto* find = PatrolDropItemTypeTableData::getById(now.dropId); find && now.state == Back)
        lblEnd->setString(find->text);
    countdown(*lblCountdown, role<RoleMansion>().patrolEnds, minutesText);
    if (now.state == Patrolling) walk();
    else stand();
    mansion::showYard(*BG);
}

void MH_patrol::stand() {
    if (bubble_) bubble_->setScale(0);
    for (const int kind : {Plain, Gold}) {
        Figure* guard = guards_[kind].get();
        if (!guard) continue;
        guard->setVisible(true);
        // The walk lives in the guard's own actions, so this ends it together with the callbacks
        // that would send him off again.
        guard->stopAllActions();
        // Undoes the mirroring by turnBack, which may have stopped at either end.
        guard->setScaleX(1);
        guard->setPosition(posts[kind]);
        guard->setAnimation(0, "idle", true);
    }
}

// Starts the patrol afresh from the right end with only the guard of the chosen kind in view. A
// refresh during a patrol comes through here, too, so the old walk has to be stopped first;
// otherwise two chains would pull at him.
void MH_patrol::walk() {
    constexpr Point right{360, 215};
    const int kind = patrol().kind == Gold ? Gold : Plain;
    for (const int other : {Plain, Gold})
        if (guards_[other]) guards_[other]->setVisible(other == kind);
    Figure* guard = guards_[kind].get();
    if (!guard) return;
    guard->stopAllActions();
    guard->setScaleX(1);
    guard->setPosition(right);
    setOut(true);
}

// From right to left and back, with a rest at each end that is mostly a few seconds long.
void MH_patrol::setOut(bool firstWay) {
    // The ends of the way; right must match the point where walk puts him.
    constexpr float duration = 2.2f, left = 120, right = 360;
    // The comparison gives 0 or 1, so a kind other than Gold counts as Plain, just as in walk.
    Figure* guard = guards_[patrol().kind == Gold].get();
    if (!guard) return;
    const auto share = [] { return float(FunctionInterface::getRand(1000)) / 1000; };
    // Two separate draws: about one time in five there is no rest, otherwise it lasts from 3 to
    // just under 7 seconds. A second draw of 0.5 gives 3 + 4 * 0.5 = 5.
    const float rest = share() < 0.2f ? 0 : 3 + 4 * share();
    guard->setAnimation(0, "walk", true);
    // One leg of an endless walk: move, stand idle, rest, then turnBack, which calls setOut for
    // the other way. As the actions run on the guard, stopping his actions breaks the circle.
    guard->runAction(Sequence::create({MoveTo::create(duration, {firstWay ? left : right, guard->getPositionY()}),
                                       CallFunc::create(guard, [](Figure* walker) { walker->setAnimation(0, "idle", true); }),
                                       DelayTime::create(rest),
                                       CallFunc::create(this, [firstWay](Self* page) { page->turnBack(firstWay); })}));
}

void MH_patrol::turnBack(bool firstWay) {
    // Mirrors him to face the other way: a horizontal scale of 1 becomes -1, and 1 again at the
    // next end.
    if (Figure* guard = guards_[patrol().kind == Gold].get()) guard->setScaleX(-guard->getScaleX());
    setOut(!firstWay);
}

// Keeps the bubble beside the walking guard in every frame, since it is a child of the court and
// doesn't move with him.
void MH_patrol::tick(float) {
    if (patrol().state != Patrolling) return;
    const bool gold = patrol().kind == Gold;
    // Half his width to the left and 200 up, with 30 back to the right for the plain guard: at x
    // 300 and a width of 100 that is 280 for him and 250 for the golden one.
    if (const Figure* guard = guards_[gold].get(); guard && bubble_)
        bubble_->setPosition(guard->getPositionX() - guard->boundingBox().size.width / 2 + (gold ? 0 : 30),
                             guard->getPositionY() + 200);
}

// ---- He talks when he is touched, and never repeats himself.

bool MH_patrol::ccTouchBegan(stage::Touch& touch) {
    const Figure* guard = guards_[patrol().kind == Gold].get();
    // False leaves the touch to others; it is claimed only when it hits the guard on patrol.
    if (!isShown() || patrol().state != Patrolling || !guard) return false;
    // His bounding box is in the court's coordinates, so the touch has to be converted to them
    // first.
    if (!guard->boundingBox().contains(court->convertToNodeSpace(touch.getLocation()))) return false;
    say();
    return true;
}

// Draws from all lines but the last one, so A, B, A can happen, but not A, A. With a single line
// in the table he says it once and is then silent.
void MH_patrol::say() {
    std::vector<const MasterPatrolSayTableData*> lines;
    for (const auto [id, row] : MasterPatrolSayTableData::dataMap)
        if (id != lastLine_) lines.push_back(row);
    if (lines.empty() || !bubble_) return;
    const MasterPatrolSayTableData& line = *lines[size_t(FunctionInterface::getRand(int(lines.size())))];
    lastLine_ = line.id;
    bubble_->say(patrol().kind == Gold ? line.goldText : line.text);
}

void MH_patrol_say::say(const std::string& line) {
    constexpr float grow = 0.1f, stay = 2.9f;
    lblPatrolSay->setString(line);
    setVisible(true);
    // A touch while he talks starts the bubble over. Without this the earlier sequence would
    // shrink the new line too soon. A line left alone takes 0.1 + 2.9 + 0.1 = 3.1 seconds.
    stopAllActions();
    setScale(0);
    runAction(Sequence::create({ScaleTo::create(grow, 1), DelayTime::create(stay), ScaleTo::create(grow, 0)}));
}

// ---- Taps and replies

void MH_patrol::choose() {
    if (patrol().patrolsLeft > 0) mainScene().enterMasterPatrolXunLuo();
    else toast("ZHENGSHOU_NO_TIMES");
}

// It opens at once: the game has known for long what is inside.
void MH_patrol::openBox() {
    // The rewards shown come from the data already held, not from the reply.
    request(STRUCT_NCS_ROLE_PARTROL_OPEN_BOX{}, {.once = true});
    // Hides the closed box so that it can't be tapped again; a refresh brings it back if the state
    // is still Back.
    nodeBox->setVisible(false);
    MH_patrol_box* box = MH_patrol_box::createInstance();
    addChild(box, 1001);
    box->setData(patrol().rewards, patrol().boxKind);
    // Kept so that refresh can remove it.
    box_ = box;
}

// ---- The patrol goes on without its page. When it should be over, the game asks.

static void askWhenBack() {
    const STRUCT_NS_ROLE_PARTROL_DATA& now = patrol();
    // Drops the earlier timer first, so that no more than one is waiting. If the answer says that
    // the patrol still goes on, patrolCame comes here again and sets a new one for the seconds
    // left.
    mainScene().unschedule(&GameMainScene::getMasterPatrolInfo);
    if (now.state == Patrolling && now.secondsLeft > 0)
        mainScene().scheduleOnce(&GameMainScene::getMasterPatrolInfo, float(now.secondsLeft));
}

void MH_patrol::hasSetOut(const STRUCT_NCS_ROLE_PARTROL_START_RESPONSE& r) {
    // Works from patrol() and not from r, so the new patrol must be in the role's data by now. A
    // refused start sets no timer.
    if (r.result == 0) askWhenBack();
    refresh();
}

// Restarts the timer before the pages hear of the change. The message itself isn't read: the timer
// and the pages take their data from patrol().
static void patrolCame(const STRUCT_NS_ROLE_PARTROL_DATA&) {
    askWhenBack();
    broadcast(patrolChanged);
}
static const SceneRows shown{patrolCame};
