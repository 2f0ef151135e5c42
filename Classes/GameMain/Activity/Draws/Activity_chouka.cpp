// The card collection: tasks give points, points open bags, and each bag has three cards. A set of three is traded for its gift.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/MessageId.h"
#include "protocol/cards.h"
#include "protocol/event.h"
#include "stage/Timeline.h"

// Draws the card collection page from the last state the server sent, and sends its requests: take
// a task's points, open the next bag, trade a set of cards. The state message is stored whole in
// RoleDrawEvents, and showState then broadcasts that the record changed. Points, the next bag and
// the task order are worked out from that stored state at each use, while card counts come from
// the role's items. Replies to the requests only bring up a toast or a dialog. The small dialogs
// at the end are opened through GameMainScene.
static constexpr int bags = 4, gifts = 3, cards = 9, cardsOfGift = 3, firstCard = 910001;

// ================================================================ Rules

static const STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO& state() { return role<RoleDrawEvents>().collectCardInfo; }

// Pairs the server's record of a task with its table row. The row is null when the table has no
// such task, and then the task counts as neither complete nor leading anywhere.
struct CardTask {
    COLLECT_CARD_POINT_INFO record;
    const CollectCardTableData* row;

    bool isComplete() const { return row && record.progress >= row->target; }
    bool leads() const { return row && row->destination != 0; }
    bool canTake() const { return isComplete() && !record.taken; }
    // Can't be true together with canTake, since one needs the task complete and the other
    // incomplete. The single button of a task relies on this.
    bool canGo() const { return !isComplete() && leads(); }
};

// What can be taken comes first, then what leads somewhere, and last what was taken.
static std::vector<CardTask> tasksInOrder() {
    std::vector<CardTask> tasks;
    for (const COLLECT_CARD_POINT_INFO& record : state().tasks)
        tasks.push_back({record, CollectCardTableData::getById(record.taskId)});
    // False sorts before true, so the tuple ranks the groups: (false, false, false) can be taken,
    // (false, true, false) leads somewhere, (false, true, true) is open but leads nowhere, and
    // (true, ...) was taken. The task id comes last and settles the order within a group.
    std::ranges::sort(tasks, {}, [](const CardTask& task) {
        const bool taken = task.record.taken, complete = task.isComplete();
        return std::tuple(taken, !complete, !taken && !complete && !task.leads(), task.record.taskId);
    });
    return tasks;
}

// A running total of what the taken tasks gave. Opened bags subtract nothing: with tasks of 10 and
// 20 taken and one of 30 waiting, it is 30 before and after a bag.
static int pointsTaken() {
    int points = 0;
    for (const CardTask& task : tasksInOrder())
        if (task.record.taken && task.row) points += task.row->points;
    return points;
}

// Bags are numbered from 1. None opened gives 1, two opened give 3, and all four give 5, which
// callers read as "no bag left" by comparing with bags. The clamp holds the result within 1 to 5
// whatever count arrives.
static int nextBag() { return std::clamp(state().bagsOpened, 0, bags) + 1; }

static int costOfBag(int bag) {
    const CardBagTableData* row = CardBagTableData::getById(state().cardBagId);
    // Bag 1 is costs[0]. A bag past the list, such as number 5 once all are open, costs 0, as does
    // a missing row.
    return row && bag >= 1 && bag <= std::ssize(row->costs) ? row->costs[size_t(bag - 1)] : 0;
}

// One copy of each card is enough. Both the light on a gift and the tap on it ask here, so a lit
// gift is one that can be traded.
static bool isComplete(const ReceiveCardRewardTableData& gift) {
    return std::ranges::all_of(gift.cards, [](int card) { return Role::self()->GetItemCountByItemId(card) > 0; });
}

// Takes the card's place from 1 to 9, not its item id.
static std::string pictureOf(int card) { return format("UI/Icon/chouka/card_%d_l.png", card); }

static void came(const STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO& r) { role<RoleDrawEvents>().collectCardInfo = r; }
static const ModelRows stored{came};

// The parameter only selects the message. The broadcast comes last, after the waiting layer is
// gone and the role is updated, so listeners find both done.
static void showState(const STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO&) {
    mainScene().hideWaittingLayer();
    Role::self()->updateChengzhangjihua();
    broadcast(activityRecordChanged);
}
static const SceneRows shown{showState};

// ================================================================ A task

class Activity_choukaCCB : public Screen<Activity_choukaCCB> {
public:
    static void describe(Spec& s) { s.click("TakeButtonClick", &Self::TakeButtonClick, "lingquBtn"); }
    void setData(const CardTask&);

private:
    void TakeButtonClick();

    // A copy, because redraw fills the cells from a temporary list that is gone when the button is
    // tapped.
    CardTask task_;
    BIND(Label, activityInfo, point, taskCount)
    BIND(Node, lingqu, qianwang, yilingqu, compoundEffect)
    BIND(MenuItem, lingquBtn)
};
SCREEN(Activity_choukaCCB)

void Activity_choukaCCB::setData(const CardTask& task) {
    task_ = task;
    if (task.row) {
        // Progress can run past the target, so it is capped: 7 of 5 shows as 5/5.
        taskCount->setString("%d/%d", std::min(task.record.progress, task.row->target), task.row->target);
        point->setString("%d", task.row->points);
        activityInfo->setString(task.row->description);
    }
    lingqu->setVisible(task.canTake());
    compoundEffect->setVisible(task.canTake());
    qianwang->setVisible(task.canGo());
    // One button serves for taking and for going. The nodes lingqu and qianwang show which of the
    // two a tap will do.
    lingquBtn->setVisible(task.canTake() || task.canGo());
    yilingqu->setVisible(task.record.taken);
}

// Turns the destination column of the task table into a page. Numbers without a case here do
// nothing.
static void goTo(int destination) {
    GameMainScene& scene = mainScene();
    switch (destination) {
        case 1: return scene.enterFightHeroInfo(0);
        case 2: return scene.selectBag(ShowBiaoQianIndex{2}, false);
        case 3: return scene.enterCollectLayer(true);
        case 4: return scene.enterAssociationLayer();
        case 5: return scene.selectPvp(true);
        case 6: return scene.enterPveLayer(false);
        case 7: return scene.enterPvpContest(1);
        default: return;
    }
}

void Activity_choukaCCB::TakeButtonClick() {
    if (!activityOpen(EventType::CardCollection)) return;
    // The row can be used without a test, because canGo is only true when there is one.
    if (task_.canGo()) return goTo(task_.row->destination);
    mainScene().request(STRUCT_NC_ACTIVITY_TAKE_CARD_POINT{task_.record.taskId}, {.wait = true, .once = true});
}

// ================================================================ The page

class Activity_chouka : public Screen<Activity_chouka>, public HubPanel {
public:
    static void describe(Spec& s) {
        // skip
        s.click("takeCardClick", &Self::takeCardClick, "takeCardBagBtn")
            .clickEach("takeBagGift%dClick", 1, gifts, &Self::takeBagGift)
            .clickEach("bagCard%dClick", 1, cards, &Self::showCard)
            .click("helpClick", &Self::helpClick)
            .reply(&Self::bagOpened)
            .reply(&Self::giftTaken)
            .reply(&Self::pointsCame);
    }

private:
    // The gauge is made once from the sprite, and redraw only sets its value.
    void loaded() override { bar_ = gauge(*pointCountProgressSprite, Grow::Right); }
    void open(ActivityChooseCCB_Type) override { redraw(); }
    void redraw() override;
    void showBags(int points);
    void showGift(int number);

    void takeCardClick();
    void takeBagGift(int number);
    void showCard(int card) { mainScene().enterShowBigCollectCard(card); }
    void helpClick() { mainScene().enterChouKaHelp(); }

    void bagOpened(const STRUCT_NS_ACTIVITY_OPEN_CARD_BAG&);
    void giftTaken(const STRUCT_NS_ACTIVITY_OPEN_CARD_GIFT&);
    void pointsCame(const STRUCT_NS_ACTIVITY_TAKE_CARD_POINT& r) {
        // Success alone gets a toast. The new total isn't added up here, as it comes with the
        // state.
        if (r.result == 0) toast("ACTIVITY_COLLECT_CARD_POINT_ADD");
    }

    Gauge bar_;
    BIND(Label, activityTime, pointCount, cardCostPoint, cardCostPointText)
    BIND(Sprite, pointCountProgressSprite)
    BIND(NewScrollViewV2, taskPointList)
    BIND(MenuItem, takeCardBagBtn)
    BoundList<Node> bag{*this, "card%d", 1, bags}, bagLight{*this, "light%d", 1, bags};
    // The names count from 1 and the lists from 0, so bag1Btn is gift[0].
    BoundList<MenuItemImage> gift{*this, "bag%dBtn", 1, gifts};
    BoundList<Label> giftName{*this, "bagGift%dName", 1, gifts};
    BoundList<Node> giftLight{*this, "gift_light_%d", 1, gifts};
    BoundList<MenuItemImage> card{*this, "bagCard%d", 1, cards};
    BoundList<Label> cardCount{*this, "bagCard%dCount", 1, cards};
};
SCREEN(Activity_chouka)

static const HubPanels panels{{HubEntry::CardCollection, newPanel<Activity_chouka>}};

// ---- How it draws itself

void Activity_chouka::redraw() {
    constexpr int allPoints = 120;
    // Until the first state has arrived there is nothing to draw.
    if (!state().hasData) return;
    fillList<Activity_choukaCCB>(*taskPointList, tasksInOrder(), &Activity_choukaCCB::setData);
    // Summed once and passed on, so the label, the gauge and the light on the bag go by the same
    // number.
    const int points = pointsTaken();
    pointCount->setString("%d/%d", points, allPoints);
    bar_.set(points, allPoints);
    activityTime->setString(periodTextWithDash(state().beginTime, state().lengthSeconds));
    showBags(points);
    for (int number = 1; number <= gifts; ++number) showGift(number);
}

void Activity_chouka::showBags(int points) {
    // With two bags opened next is 3: bags 1 and 2 are hidden, 3 and 4 stay, and only 3 can light
    // up.
    const int next = nextBag();
    const bool isLeft = next <= bags;
    cardCostPoint->setVisible(isLeft);
    cardCostPointText->setVisible(isLeft);
    // Once all bags are open this writes 0 into a label that was just hidden.
    cardCostPoint->setString("%d", costOfBag(next));
    takeCardBagBtn->setEnabled(isLeft);
    takeCardBagBtn->setOpacity(isLeft ? 0 : 255);    // it lies over the bags, and covers the table once they are gone
    for (int i = 0; i < bags; ++i) {
        bag[i]->setVisible(i + 1 >= next);
        // The light compares the whole total with the bag's cost, so the costs in the table are
        // thresholds and not amounts to be spent.
        bagLight[i]->setVisible(i + 1 == next && points >= costOfBag(next));
    }
}

// The number is both the id of the gift's row and its place on the page, counted from 1.
void Activity_chouka::showGift(int number) {
    const auto* row = ReceiveCardRewardTableData::getById(number);
    // The loop below reads three cards, so a shorter list has to be turned away first.
    if (!row || row->cards.size() < cardsOfGift) return;
    for (int i = 0; i < cardsOfGift; ++i) {
        // Each gift owns three places in a row: gift 2 begins at (2 - 1) * 3 = 3, which is
        // bagCard4.
        const int place = (number - 1) * cardsOfGift + i, item = row->cards[size_t(i)];
        const ItemTableData* card = ItemTableData::getById(item);
        // Leaves the whole gift, so its name, picture and light stay as they were too.
        if (!card) return;
        // The local card hides the list of the same name, hence this->. If the picture can't be
        // made, the old one stays.
        if (Sprite* picture = Sprite::create(card->icon)) this->card[place]->setNormalImage(picture);
        cardCount[place]->setString("%d", Role::self()->GetItemCountByItemId(item));
    }
    giftName[number - 1]->setString(row->name);
    if (Sprite* picture = Sprite::create(row->icon)) gift[number - 1]->setNormalImage(picture);
    giftLight[number - 1]->setVisible(isComplete(*row));
}

// ---- What each tap does

void Activity_chouka::takeCardClick() {
    // Points aren't checked before sending. If the server refuses, bagOpened shows the message.
    const int next = nextBag();
    if (activityOpen(EventType::CardCollection) && bagRoom(1) && next <= bags)
        request(STRUCT_NC_ACTIVITY_OPEN_CARD_BAG{next}, {.wait = true, .once = true, .id = MessageId::CardsOpenBag});
}

void Activity_chouka::takeBagGift(int number) {
    // Opening a bag and trading a gift send the same struct, with a bag's number in one and a
    // gift's in the other. Only the message id tells them apart, so it must not be dropped or
    // swapped.
    const auto* row = ReceiveCardRewardTableData::getById(number);
    if (!activityOpen(EventType::CardCollection) || !row) return;
    // An incomplete set sends nothing, and the tap opens the view for the gift's dropId instead.
    if (!isComplete(*row)) return mainScene().enterShowDropId(row->dropId);
    if (bagRoom(1))
        request(STRUCT_NC_ACTIVITY_OPEN_CARD_BAG{number}, {.wait = true, .once = true, .id = MessageId::CardsTakeGift});
}

// ---- What each reply does. The state that follows draws the page anew.

void Activity_chouka::bagOpened(const STRUCT_NS_ACTIVITY_OPEN_CARD_BAG& r) {
    if (passed(r.result, {otherwise("COLLECT_CARD_NO_POINT")})) mainScene().enterActivityChouKaEffect(r.number, r.cards);
}

void Activity_chouka::giftTaken(const STRUCT_NS_ACTIVITY_OPEN_CARD_GIFT& r) {
    const auto* row = ReceiveCardRewardTableData::getById(r.number);
    // The result is tested before the row, so a refusal gets its message even if the row is
    // missing.
    if (passed(r.result, {otherwise("ACTIVITY_MALL_HAVE_NOT_THING")}) && row) mainScene().enterGiftBagPrompt(drops(row->dropId));
}

// ================================================================ Its dialogs

struct Activity_choukaHelp : Help<Activity_choukaHelp> {};
SCREEN(Activity_choukaHelp)

void GameMainScene::enterChouKaHelp() {
    if (auto* s = pop<Activity_choukaHelp>(1)) s->setVisible(true);
}

// One card, large.
class Activity_choukaLook : public Screen<Activity_choukaLook, PopLayerInterface> {
public:
    void setData(int card) {
        // Outside 1 to 9 the sprite keeps the picture it had.
        if (card >= 1 && card <= cards) Card->initWithFile(pictureOf(card));
    }

private:
    BIND(Sprite, Card)
};
SCREEN(Activity_choukaLook)

void GameMainScene::enterShowBigCollectCard(int card) {
    if (auto* s = pop<Activity_choukaLook>(1, 135)) {
        s->setData(card);
        s->setVisible(true);
    }
}

// A bag tears open, and its three cards fan out and turn over. Until they have, it can't be closed.
class Activity_chouka_effect : public Screen<Activity_chouka_effect, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.timelines("open"); }
    void setData(int bag, const std::vector<int>& got);

private:
    BoundList<Sprite> card{*this, "card%d", 1, cardsOfGift};
    BoundList<Node> cardBag{*this, "cardBag%d", 1, bags};
};
SCREEN(Activity_chouka_effect)

void GameMainScene::enterActivityChouKaEffect(int bag, const std::vector<int>& got) {
    if (auto* s = pop<Activity_chouka_effect>(1, 134)) {
        s->m_bPopAction = false;
        s->setData(bag, got);
        s->setVisible(true);
    }
}

void Activity_chouka_effect::setData(int bag, const std::vector<int>& got) {
    Sound::playSound("Sound/chouka.ogg");
    // Only the bag that was opened is shown, and a number outside 1 to 4 shows none.
    for (int i = 0; i < bags; ++i) cardBag[i]->setVisible(i + 1 == bag);
    // Accepts the item ids 910001 to 910009, the ones that have a card picture.
    const auto isCard = [](int item) { return item >= firstCard && item < firstCard + cards; };
    // The pictures change only if exactly three items came and all are cards. Item 910004 becomes
    // 910004 - 910001 + 1 = 4 and so card_4_l.png.
    if (got.size() == cardsOfGift && std::ranges::all_of(got, isCard))
        for (int i = 0; i < cardsOfGift; ++i) card[i]->initWithFile(pictureOf(got[size_t(i)] - firstCard + 1));

    auto* player = stage::timelineOf(this);
    // Must come before setOperatorState. Only the end of the timeline calls setCheeckState, and
    // without a player that end would never come.
    if (!player) return;
    setOperatorState();
    player->setCompletion({this, &Self::setCheeckState});
    player->run("open");
}
