// Twelve balloons, and a board of twelve prizes. Each shot wins one of those that are left; the two best bring a ticket, for
// which all balloons come back.
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Module.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"
#include "stage/Texture.h"
#include "stage/Timeline.h"

using Board = STRUCT_NS_ACTIVITY_SHOOTBALL_ENTER;
// Both functions give references into the role's record. The handlers of the model write there and
// the screen reads the same objects, so it needs no copy of the board.
static Board& board() { return role<RoleGameEvents>().balloonBoard; }
static STRUCT_NS_ACTIVITY_SHOOTBALL_INFO& state() { return role<RoleGameEvents>().balloonShoot; }

// The number of balloons is also the number of prize slots. bestKind is compared with the kind of
// a prize and with that of a shot.
constexpr int balloons = 12, ticketItem = 1960003, bestKind = 2;
constexpr ConsumeTipsType resetWithBalloonsLeft{72};
static const ConsumeKinds questions{{.kind = resetWithBalloonsLeft, .group = "GameQuestions.resetBalloons"}};

// The board that the game holds is the server's, and the event runs.
static bool isFresh() {
    // The flag comes with the state message, and boardCame() clears it when a new board has
    // arrived. Until then each attempt ends in this toast.
    if (state().stale) toast("ATIVITY_BALLON_SHOOT_REFRESH");
    return !state().stale;
}
static bool mayPlay() { return isFresh() && serverAllows(Module::Balloons) && activityOpen(EventType::Balloons); }

class BalloonShoot : public Screen<BalloonShoot>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.clickEach("qi%dBtn", 1, balloons, &Self::shootBall)
            .clickEach("menuCallbackItem%d", 1, balloons, &Self::showItemInfo)
            .click("RefreashAllBtn", &Self::askForReset)
            .click("RefreashBtn", &Self::openProgress)
            .click("menuCallbackHelp", &Self::openHelp)
            .reply(&Self::hit)
            .reply(&Self::renewed)
            .dot("TipGQHD", [] { return state().progressReward; })
            .timelines("show", "end");
    }
    void show();

private:
    void loaded() override;
    void redraw() override;
    void setData();
    void setItems();
    void showTickets();
    void playAni(const char* name, const Callback<>& ended = {});
    // The message pump covers the wait for the reply, and flights_ the icons that are still in the
    // air afterwards.
    bool isShooting() const { return flights_ > 0 || MessagePump::GetInstance()->awaited.isDue(MessageId::BalloonsShoot); }

    void shootBall(int balloon);
    void showItemInfo(int slot);
    void askForReset();
    void reset() { request(STRUCT_NC_ACTIVITY_SHOOTBALL_RESET{}, {.wait = true, .once = true}); }
    void openProgress();
    void openHelp() { mainScene().OpenBalloonShootHelp(); }

    void hit(const STRUCT_NS_ACTIVITY_SHOOTBALL_SHOOT&);
    void fly(int item, int count, Point from, Point to);
    void landed();
    void renewed(const STRUCT_NS_ACTIVITY_SHOOTBALL_RESET&);

    int flights_ = 0;           // of a shot: what it has won
    bool wonTicket_ = false;    // with it
    BoundList<MenuItemImage> qi{*this, "qi%d", 1, balloons}, Item{*this, "Item%d", 1, balloons};
    BoundList<Node> burst{*this, "burst%d", 1, balloons}, biao{*this, "biao%d", 1, balloons},
        shine{*this, "shine%d", 1, balloons};
    BoundList<Label> num{*this, "num%d", 1, balloons};
    BIND(Label, cinum, gold, lblTime)
    BIND(Node, hui, liang, zhangmu)
};
SCREEN(BalloonShoot)

// ================================================================ The model

static void stateCame(const STRUCT_NS_ACTIVITY_SHOOTBALL_INFO& r) {
    // Replaces the whole state, the stale flag included.
    state() = r;
    Role::self()->setActivityNotification(HubEntry::Balloons, r.redDot);
}

// A slot on the screen is a position in this list: setItems() and showItemInfo() take entry 0 for
// slot 1. Each board must therefore be sorted when it is stored, or prizes would change places.
static void byNumber(std::vector<activity_shoot_reward_tabledata>& prizes) {
    std::ranges::sort(prizes, {}, &activity_shoot_reward_tabledata::id);
}

static void boardCame(const Board& r) {
    if (r.result != 0) return;
    // Comes after the check of the result, so a refused board leaves the old one marked as stale.
    state().stale = false;
    board() = r;
    byNumber(board().board);
}

static void shot(const STRUCT_NS_ACTIVITY_SHOOTBALL_SHOOT& r) {
    if (r.result != 0) return;
    board().gold = r.gold;
    if (r.tickets > 0) countOn(board().tickets, r.tickets);
    // Balloons are numbered from 1. setItems() looks them up by number, and askForReset() takes
    // the size of the list as the count of shots.
    board().shotBalloons.push_back(r.balloon);
    // The prize is found by its id, because the balloon says nothing about the slot: balloon 3 may
    // well win the prize in slot 7.
    for (auto& prize : board().board)
        if (prize.id == r.wonId) prize.won = true;
}

static void boardRenewed(const STRUCT_NS_ACTIVITY_SHOOTBALL_RESET& r) {
    if (r.result != 0) return;
    // The reply brings no count of resets, so it is kept here. At the limit it stays where it is.
    if (board().resets < board().resetLimit) ++board().resets;
    // A reset clears all tickets and does not take just one.
    board().tickets = 0;
    board().shotBalloons.clear();
    board().gold = r.gold;
    board().colours = r.colours;
    board().board = r.board;
    byNumber(board().board);
}

// hit() and show() draw from what these handlers have written, so the model must be up to date
// before the screen gets to work.
static const ModelRows stored{stateCame, boardCame, shot, boardRenewed};

static void open(const Board& r) {
    if (!passed(r.result, {otherwise("EQUIP_LVUP_GOLD_UNKNOWN")})) return;
    if (auto* s = showInHub<BalloonShoot>(HubEntry::Balloons)) s->show();
}
static const SceneRows shown{open};

// ================================================================ How it draws itself

static constexpr const char* colours[] = {"Green", "Purple", "Red", "Rosybrown", "Yellow", "Blue"};

// 'B' is a balloon, 'D' what is left of it.
static stage::SpriteFrame* pictureOf(char part, int colour) {
    // Colours count from 1, so a 'B' with colour 1 is "BalloonShoot_BGreen". The 0 that setItems()
    // passes for a missing colour has no picture.
    if (colour < 1 || colour > std::ssize(colours)) return nullptr;
    return stage::frames().find(format("BalloonShoot_%c%s", part, colours[colour - 1]));
}

// The sheet must be loaded before pictureOf() can find its frames.
void BalloonShoot::loaded() { stage::frames().addFile("UI/BallonShoot_Get.plist"); }

// Runs when the panel is opened and again at the end of the "show" timeline after a reset, where
// it takes the curtain away from the new board.
void BalloonShoot::show() {
    zhangmu->setVisible(false);
    playAni("end");
    setData();
}

// While something flies, the board must not give it away.
void BalloonShoot::redraw() {
    // What is skipped behind the curtain is made up for by show(), which draws everything.
    if (!isShooting() && !zhangmu->isVisible()) setData();
}

void BalloonShoot::setData() {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getOpenActivityInfo(EventType::Balloons);
    if (run.open) lblTime->setString(periodTextToTheHour(run));
    cinum->setString("%d/%d", board().resets, board().resetLimit);
    gold->setString("%d", board().gold);
    showTickets();
    setItems();
}

void BalloonShoot::showTickets() {
    // Two looks of the ticket, of which exactly one is visible.
    hui->setVisible(board().tickets < 1);
    liang->setVisible(board().tickets > 0);
}

void BalloonShoot::setItems() {
    for (int i = 0; i < balloons; ++i) {
        const auto* prize = i < std::ssize(board().board) ? &board().board[size_t(i)] : nullptr;
        // A slot without a prize or reward gets item 0. That hides all its nodes, and since the
        // tests below ask for the item first, they never touch a missing prize.
        const int item = prize && !prize->rewards.empty() ? itemShownFor(prize->rewards[0]) : 0;
        for (Node* part : std::initializer_list<Node*>{&*Item[i], &*num[i]}) part->setVisible(item != 0);
        biao[i]->setVisible(item && prize->won);
        // Marks a best prize that can still be won. Once it is won, biao takes over.
        shine[i]->setVisible(item && prize->kind == bestKind && !prize->won);
        if (item) {
            dressButtonAsItem(*Item[i], item);
            num[i]->setString("%d", prize->rewards[0].count);
        }

        const bool whole = !std::ranges::count(board().shotBalloons, i + 1);
        const int colour = i < std::ssize(board().colours) ? board().colours[size_t(i)] : 0;
        // Without a picture the balloon keeps the one it has.
        if (stage::SpriteFrame* picture = pictureOf(whole ? 'B' : 'D', colour)) qi[i]->setNormalSpriteFrame(picture);
        qi[i]->setEnabled(whole);
    }
}

void BalloonShoot::playAni(const char* name, const Callback<>& ended) {
    auto* timelines = stage::timelineOf(this);
    // Without timelines the callback runs at once, so a reset still gets to show() and the curtain
    // does not stay.
    if (!timelines) return ended();
    // Set on each run, even when empty. Otherwise the callback that renewed() left could fire
    // again at the end of "end" and call show() once more.
    timelines->setCompletion(ended);
    timelines->run(name);
}

// ================================================================ A shot

void BalloonShoot::shootBall(int balloon) {
    if (mayPlay() && bagRoom(1) && !isShooting())
        request(STRUCT_NC_ACTIVITY_SHOOTBALL_SHOOT{balloon}, {.wait = true, .once = true});
}

void BalloonShoot::hit(const STRUCT_NS_ACTIVITY_SHOOTBALL_SHOOT& r) {
    constexpr int burstOfBest = 930002, plainBurst = 930001;
    constexpr Point bag{280, 20};
    if (!passed(r.result)) return redraw();
    const int place = r.balloon > 0 ? r.balloon - 1 : balloons;
    const Point from = convertToNodeSpace(qi[place]->convertToWorldSpaceAR({}));
    playOnceIn(*burst[place], r.shotKind == bestKind ? burstOfBest : plainBurst);
    gold->setString("%d", r.gold);
    // The board changes at once, but the tickets do not: landed() updates them when the flying
    // ticket has arrived.
    setItems();

    // Must be set before the first fly(), which reads it to keep the two icons apart.
    wonTicket_ = r.tickets > 0;
    const int item = itemShownFor(r.reward);
    if (item) fly(item, r.reward.count, from, bag);
    // The ticket flies to its own lamp. liang has another parent, so its place must be converted
    // into the coordinates of this screen, in which bag is already given.
    if (wonTicket_) fly(ticketItem, 1, from, convertToNodeSpace(liang->convertToWorldSpaceAR({})));
}

// It swells, and curves away to one side.
void BalloonShoot::fly(int item, int count, Point from, Point to) {
    constexpr int above = 376;
    constexpr float apart = 37;
    ++flights_;
    Sprite* icon = Sprite::create();
    initItemIconWithID(*icon, item);
    // With a ticket, two icons leave the same balloon: the ticket starts 37 to the left and the
    // prize 37 to the right. A prize alone starts from the middle.
    if (wonTicket_) from.x += item == ticketItem ? -apart : apart;
    icon->setPosition(from);
    icon->setScale(0.3f);
    Label* number = Label::create(std::to_string(count), {.size = 26});
    number->setAnchorPoint({1, 0});
    number->setPosition(icon->getContentSize().width - 10, 4);
    icon->addChild(number, 1);
    addChild(icon, above);

    // One draw sets how far the path swings out, at least 50, and the other to which side. Both
    // control points are shifted alike, so the icon bows one way and still ends exactly at its
    // goal.
    const Point aside{float(50 + FunctionInterface::getRand(150)) * (FunctionInterface::getRand(2) ? 1 : -1), 0};
    auto* away = Spawn::create(
        {stage::BezierTo::create(0.8f, {from + aside, to + aside, to}), ScaleTo::create(0.8f, 0.4f), FadeOut::create(0.8f)});
    // The steps last 0.15, 0.2, 1 and 0.8 seconds, so an icon lands after 2.15 seconds. Until then
    // isShooting() holds back taps and redraws.
    icon->runAction(Sequence::create({ScaleTo::create(0.15f, 0.5f), ScaleTo::create(0.2f, 0.8f), DelayTime::create(1),
                                      stage::Ease::create(away, stage::Ease::SineIn), CallFunc::create(this, &Self::landed),
                                      stage::RemoveSelf::create()}));
}

void BalloonShoot::landed() {
    // Of two icons the first to land only counts down, and the last brings the tickets up to date.
    if (--flights_ > 0) return;
    showTickets();
    // Taking the flag back here keeps the next shot from repeating the message.
    if (std::exchange(wonTicket_, false)) toast("ATIVITY_BALLON_SHOOT_GET_TICKET");
}

// ================================================================ Other taps

void BalloonShoot::showItemInfo(int slot) {
    const auto& prizes = board().board;
    // Slots count from 1. The choice of item is the same as in setItems(), so the window explains
    // what the icon shows.
    const int item = slot <= std::ssize(prizes) && !prizes[size_t(slot - 1)].rewards.empty()
                         ? itemShownFor(prizes[size_t(slot - 1)].rewards[0])
                         : 0;
    if (item) mainScene().enterItemInfo(item, 1, 1);
}

void BalloonShoot::askForReset() {
    if (!serverAllows(Module::Balloons) || !activityOpen(EventType::Balloons) || !isFresh() || isShooting()) return;
    // The limit is named before the ticket, since a ticket would not help once it is reached.
    if (board().resets >= board().resetLimit) return toast("ATIVITY_BALLON_SHOOT_REFRESH_LIMIT");
    if (board().tickets <= 0) return toast("ATIVITY_BALLON_SHOOT_NOTICKET");
    // The question comes only if something would be given up: after 9 shots at 12 prizes the
    // player is asked, after 12 the reset goes out at once.
    if (board().shotBalloons.size() < board().board.size()) pay({.kind = resetWithBalloonsLeft}, {this, &Self::reset});
    else reset();
}

// Behind the curtain all is new.
void BalloonShoot::renewed(const STRUCT_NS_ACTIVITY_SHOOTBALL_RESET& r) {
    if (!passed(r.result)) return;
    // The model already has the new board. A visible curtain is what makes redraw() wait, so it
    // must be up before the timeline starts.
    zhangmu->setVisible(true);
    playAni("show", {this, &Self::show});
}

void BalloonShoot::openProgress() {
    if (mayPlay()) request(STRUCT_NC_ACTIVITY_SHOOTBALL_ASK_PROGRESS{}, {.wait = true});
}
