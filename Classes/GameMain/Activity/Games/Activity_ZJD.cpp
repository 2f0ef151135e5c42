// Three golden eggs, each with a hero inside. A hammer breaks one, and he tells how many ingots it holds.
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/Goals/EventTaskList.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/MoneyItems.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"
#include "protocol/event.h"
#include "stage/Timeline.h"

// Lets the player break one of three eggs and shows how many ingots were in it. A tap goes from
// the egg's cell through its callback to Activity_ZJD::smash(), which checks the player's means
// and sends the request. The reply waits in win_ while a layer on top plays the blow. After
// smashTime, showWin() shows the prize, adds it to the running news and redraws. Until then
// updateUI() draws nothing. Eggs are counted from 0 in the cells, the requests and the replies.
constexpr int hammer = 151, hammersPerDay = 10, smashPrice = 10, eggs = 3;
constexpr int ingotsOfMultiplier = 10;
constexpr float smashTime = 3.5f;

static int hammersHeld() { return Role::self()->GetItemCountByItemId(hammer); }
// What is left of the day's ten: with 4 on the counter, 6 are still to come.
static int hammersToCome() { return minus(hammersPerDay, role<RoleEvents>().activityBlock.goldenEggCounter); }
// A multiplier of 30 makes 10 * 30 = 300 ingots.
static int wonBy(int multiplier) { return product(ingotsOfMultiplier, multiplier); }

// ================================================================ An egg

class Activity_ZJD_JDCCB : public Screen<Activity_ZJD_JDCCB> {
public:
    static void describe(Spec& s) { s.click("eggclick", &Self::eggclick).timelines("moren", "suile", "za"); }
    void setEggIndex(int);
    void setStatus(int broken);
    void playZa(int multiplier);

    // Carries the egg's index to whoever owns the cell. The panel binds it to smash() in loaded().
    Callback<int> tapped;

private:
    void eggclick() { tapped(egg_); }
    void run(const char* timeline) {
        if (auto* timelines = stage::timelineOf(this)) timelines->run(timeline);
    }
    std::string getRandomStr() const;

    // The -1 differs from both whole (0) and broken (1), so the first setStatus() with either of
    // them starts a timeline.
    int egg_ = 0, status_ = -1;
    BIND(Node, zhangfei, liubei, guanyu, nameZF, nameLB, nameGY, five, ten, thirty)
    BIND(Label, maopao)
};
SCREEN(Activity_ZJD_JDCCB)

void Activity_ZJD_JDCCB::setEggIndex(int egg) {
    // The index also picks the hero's words in getRandomStr(). Egg 1 shows liubei and nameLB
    // alone, and an index outside 0 to 2 would hide them all.
    egg_ = egg;
    int place = 0;
    for (const auto* hero : {&zhangfei, &liubei, &guanyu}) (*hero)->setVisible(place++ == egg);
    place = 0;
    for (const auto* name : {&nameZF, &nameLB, &nameGY}) (*name)->setVisible(place++ == egg);
}

void Activity_ZJD_JDCCB::setStatus(int status) {
    constexpr int broken = 1;
    // std::exchange stores the new status and gives back the old one, so a timeline starts only on
    // a change. Otherwise each redraw would start it over. Any status but 1 counts as whole.
    if (std::exchange(status_, status) != status) run(status == broken ? "suile" : "moren");
}

// Needs setEggIndex() first, since the words depend on the egg. A multiplier other than 5, 10 or
// 30 shows none of the three number nodes.
void Activity_ZJD_JDCCB::playZa(int multiplier) {
    five->setVisible(multiplier == 5);
    ten->setVisible(multiplier == 10);
    thirty->setVisible(multiplier == 30);
    maopao->setString(getRandomStr());
    run("za");
}

// Only rows of this egg enter the draw, so no hero speaks another's words. If the number drawn has
// no row, the bubble stays empty.
std::string Activity_ZJD_JDCCB::getRandomStr() const {
    std::map<int, int> weights;
    for (const auto& [number, row] : ZJDMaoPaoTableData::dataMap)
        if (row->egg == egg_) weights[number] = row->weight;
    const ZJDMaoPaoTableData* words = ZJDMaoPaoTableData::getById(FunctionInterface::getRandomByWeight(weights));
    return words ? words->text : "";
}

// ================================================================ The smash, above everything

class Activity_ZJD_BG : public Screen<Activity_ZJD_BG, PopLayerInterface> {
public:
    void show(int egg, int multiplier, Point world);

private:
    void loaded() override {
        setOperatorState();
        m_bPopAction = false;
    }
    void effectCallback() { dismiss(); }
};
SCREEN(Activity_ZJD_BG)

void GameMainScene::enterZJDBg(int egg, int multiplier, Point at) {
    if (auto* s = pop<Activity_ZJD_BG>(1)) {
        s->setVisible(true);
        s->show(egg, multiplier, at);
    }
}

void Activity_ZJD_BG::show(int egg, int multiplier, Point world) {
    // The blow is played by a cell of its own, laid over the egg in the panel. The point comes in
    // world coordinates and must be brought into those of this layer before it can serve as a
    // position.
    auto* smashed = Activity_ZJD_JDCCB::createInstance();
    smashed->setEggIndex(egg);
    smashed->setPosition(convertToNodeSpace(world));
    addChild(smashed);
    smashed->playZa(multiplier);
    // The panel waits for the same time before showWin(), so the layer goes as the prize appears.
    later(smashTime, &Self::effectCallback);
}

struct ActivityzjdHelp : Help<ActivityzjdHelp> {};
SCREEN(ActivityzjdHelp)

void GameMainScene::enterZJDHelp() {
    if (auto* s = pop<ActivityzjdHelp>(1)) s->setVisible(true);
}

// ================================================================ What others have won

// One win after another, and the player's own as the next.
class Activity_ZJD_Message : public Screen<Activity_ZJD_Message> {
public:
    void setMessages(const std::vector<STRUCT_HAMMER_BROADCAST_ITEM>&);
    void addTempBroadcast(int egg, int multiplier);

private:
    void loaded() override { broadcastOne(); }
    void broadcastOne();

    std::vector<STRUCT_HAMMER_BROADCAST_ITEM> wins_;
    size_t next_ = 0;
    BIND(Label, eggname, jinbi, name, nobody)
};
SCREEN(Activity_ZJD_Message)

// The first ones show at once.
void Activity_ZJD_Message::setMessages(const std::vector<STRUCT_HAMMER_BROADCAST_ITEM>& wins) {
    const bool wasEmpty = wins_.empty();
    wins_ = wins;
    next_ = 0;
    // A list that is already running is only swapped. The turn that is pending begins with the new
    // one, at most three seconds later.
    if (!wasEmpty) return;
    // With nothing to show, a turn was still pending. It must go before a new chain starts, or two
    // chains would run side by side and the news would change too fast.
    stopAllActions();
    broadcastOne();
}

void Activity_ZJD_Message::addTempBroadcast(int egg, int multiplier) {
    // The player's own win goes in where the next turn reads. With three wins and next_ at 1 it
    // lands at index 1; with next_ at 3 it goes to the end and is still shown before the list
    // wraps. The bound keeps the insert position inside the list.
    next_ = std::min(next_, wins_.size());
    wins_.insert(wins_.begin() + std::ptrdiff_t(next_), {Role::self()->name, egg, multiplier, wonBy(multiplier)});
}

void Activity_ZJD_Message::broadcastOne() {
    static constexpr const char* names[] = {"ZJD_EGG_1", "ZJD_EGG_2", "ZJD_EGG_3"};
    // Wraps after the last win. With an empty list next_ stays at 0, and nothing below reads an
    // entry.
    if (next_ >= wins_.size()) next_ = 0;
    const bool any = !wins_.empty();
    nobody->setVisible(!any);
    if (any) {
        const STRUCT_HAMMER_BROADCAST_ITEM& win = wins_[next_++];
        // Eggs 1 and 2 have their own names. Any other number takes the first, so the array is
        // never read out of bounds.
        eggname->setString(textOf(names[win.egg == 1 || win.egg == 2 ? win.egg : 0]));
        jinbi->setString(textOf("ZJD_JINBI_LABEL", win.multiplier, win.gold));
        name->setString(win.name);
    }
    // Fading in for 0.1, staying for 2.8 and fading out for 0.1 seconds fills the three seconds of
    // a turn. Older fades are stopped first, since two on one label would both drive its opacity.
    for (const auto* label : {&eggname, &jinbi, &name}) {
        if (!any) (*label)->setString("");
        (*label)->stopAllActions();
        (*label)->runAction(Sequence::create({FadeIn::create(0.1f), DelayTime::create(2.8f), FadeOut::create(0.1f)}));
    }
    // The chain goes on even without wins, so one that addTempBroadcast() puts into an empty list
    // is found at the next turn.
    runAction(Sequence::create({DelayTime::create(3), CallFunc::create(this, &Self::broadcastOne)}));
}

// ================================================================ The panel

class Activity_ZJD : public Screen<Activity_ZJD>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("chongzhi", &Self::recharge)
            .click("bangzhu", &Self::openHelp)
            .click("OnRewardBtnClick", &Self::openTasks)
            .reply(&Self::smashed)
            .reply(&Self::newsCame)
            .dot("rewardbtn_tips", [] { return Role::self()->isActivityZJDTaskRedPoint(); });
    }

private:
    void loaded() override;
    void open(ActivityChooseCCB_Type) override;
    void redraw() override { updateUI(); }
    void updateUI();
    // A smash has two stretches: the message pump knows of the wait for the reply, and win_ covers
    // the time from the reply to showWin(). Testing only one of them would let a second tap or an
    // early redraw through.
    bool isSmashing() const { return win_ || MessagePump::GetInstance()->awaited.isDue(MessageId::EggSmash); }

    void smash(int egg);
    void smashed(const STRUCT_NCS_ACTIVITY_HAMMER_RESPONSE&);
    void showWin();
    void newsCame(const STRUCT_NCS_ACTIVITY_HAMMER_BROADCAST_RESPONSE& r) { broadcastLabel->setMessages(r.items); }
    void recharge();
    void openHelp() { mainScene().enterZJDHelp(); }
    void openTasks() { mainScene().enterActivity_ZJD_CCB(); }

    std::optional<STRUCT_NCS_ACTIVITY_HAMMER_RESPONSE> win_;    // that is being shown
    BoundList<Activity_ZJD_JDCCB> jindan{*this, "jindan%d", 1, eggs};
    BIND(Label, chuizishuliang, jinbishuliang, kegoumaishuliang)
    BIND(Activity_ZJD_Message, broadcastLabel)
};
SCREEN(Activity_ZJD)

static const HubPanels panels{{HubEntry::GoldenEggs, newPanel<Activity_ZJD>}};

void GameMainScene::enterActivity_ZJD_CCB() {
    constexpr int tasksOfEggs = 13;
    if (!activityOpen(EventType::GoldenEggs)) return;
    const auto* event = ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::GoldenEggs));
    if (event) showEventTasks(event->tasks, tasksOfEggs, TasksShown::All);
}

void Activity_ZJD::loaded() {
    for (int egg = 0; egg < eggs; ++egg) {
        jindan[egg]->setEggIndex(egg);
        jindan[egg]->tapped = {this, &Self::smash};
    }
}

void Activity_ZJD::open(ActivityChooseCCB_Type) {
    updateUI();
    request(STRUCT_NCS_ACTIVITY_HAMMER_BROADCAST_REQUEST{});
}

// The broken egg would give away what a smash brings.
void Activity_ZJD::updateUI() {
    // Nothing is lost by leaving early, since showWin() calls this again once win_ is empty.
    if (isSmashing()) return;
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    chuizishuliang->setString("%d", hammersHeld());
    jinbishuliang->setString("%d", info.goldenEggValue);
    kegoumaishuliang->setString("%d", hammersToCome());
    // The server's list may be shorter than the row of eggs. Those it does not mention count as
    // whole.
    for (int egg = 0; egg < eggs; ++egg)
        jindan[egg]->setStatus(egg < std::ssize(info.goldenEggs) ? info.goldenEggs[size_t(egg)] : 0);
}

// ---- Taps

void Activity_ZJD::smash(int egg) {
    if (isSmashing() || !activityOpen(EventType::GoldenEggs)) return;
    if (hammersHeld() == 0) {
        // Two cases without a hammer: some can still be had today, and the toast says how many, or
        // the day's share is used up.
        if (hammersToCome() > 0) toast("HAMMER_NEED_MORE", hammersToCome());
        else toast("HAMMER_NEED_REFRESH");
        return;
    }
    if (!holds(RV_YUANBAO, smashPrice)) return;
    // The purse is kept only if the request has really gone out, because it is the reply that
    // leads to its release.
    if (request(STRUCT_NCS_ACTIVITY_HAMMER_REQUEST{egg}, {.wait = true, .once = true})) calls::keepPurse(this);
}

void Activity_ZJD::recharge() {
    if (activityOpen(EventType::GoldenEggs) && bagRoom(1)) mainScene().enterMallRecharge(true);
}

// ---- What came out

void Activity_ZJD::smashed(const STRUCT_NCS_ACTIVITY_HAMMER_RESPONSE& r) {
    // No win, or an egg that the panel does not have, ends the smash here. showWin() will not run
    // in this case, so the purse must be released in this branch too. The bounds also guard the
    // use of r.egg as an index below.
    if (r.multiplier <= 0 || r.egg < 0 || r.egg >= eggs) {
        calls::keepPurse(nullptr);
        return updateUI();
    }
    // Set before the effects start, so that no redraw can show the broken egg while the blow is
    // playing.
    win_ = r;
    Sound::playSound("Sound/zadan.ogg");
    // The layer plays the blow with a cell of its own at this spot, and the panel's egg would show
    // behind it.
    jindan[r.egg]->setVisible(false);
    mainScene().enterZJDBg(r.egg, r.multiplier, jindan[r.egg]->convertToWorldSpace({}));
    later(smashTime, &Self::showWin);
}

void Activity_ZJD::showWin() {
    // Only smashed() schedules this, right after it has filled win_, so there is a value to take.
    // Taking it out also ends isSmashing(); otherwise the updateUI() at the end would return
    // without drawing.
    const STRUCT_NCS_ACTIVITY_HAMMER_RESPONSE win = *std::exchange(win_, {});
    for (const auto& egg : jindan) egg->setVisible(true);
    calls::keepPurse(nullptr);
    mainScene().enterGiftBagPrompt({{.kind = DropKind::Ingots, .id = ingotItem, .count = wonBy(win.multiplier)}});
    broadcastLabel->addTempBroadcast(win.egg, win.multiplier);
    updateUI();
}

// The arrival of the message is all that counts here: it is passed on as activityRecordChanged,
// and its fields are not read.
static void hammersCame(const STRUCT_NCS_ACTIVITY_GET_HAMMER_INFO&) { broadcast(activityRecordChanged); }
static const ModelRows stored{hammersCame};
