// Seven wishes, one for each star of the plough. Lamps light up while the player is online, and each allows a wish. On the next
// day all are granted together, some of them twice or three times over.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Dice.h"
#include "protocol/MessageId.h"
#include "protocol/timehero.h"
#include "stage/Timeline.h"

// The layout numbers its Item, wish and unlock nodes from 1 to this, while the lists bound to them
// count from 0.
static constexpr int stars = 7;

// ================================================================ Rules

static const STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA& state() { return role<RoleDrawEvents>().wishes; }
static int wishesMade() { return int(state().wishes.size()); }
// Each lamp allows one wish, so there must be one lamp more than wishes made: after 3 wishes the
// fourth needs at least 4 lamps.
static bool canXuYuan() { return state().lamps >= wishesMade() + 1; }

static void came(const STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA& r) { role<RoleDrawEvents>().wishes = r; }
// The new items take the place of the old ones and aren't merged with them.
static void itemsCame(const STRUCT_NC_ACTIVITY_QIXINGXUYUAN_ITEMDATA& r) {
    role<RoleDrawEvents>().wishItems = {r.items.begin(), r.items.end()};
}
static const ModelRows stored{came, itemsCame};

// Only announces the change. Listeners read the wishes through state() and not from the message,
// so came() has to store them before this runs.
static void showState(const STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA&) {
    mainScene().hideWaittingLayer();
    broadcast(wishesChanged);
    Role::self()->updateChengzhangjihua();
}
static const SceneRows shown{showState};

// ================================================================ What can be wished for

class Activity_7starsItem : public Screen<Activity_7starsItem> {
public:
    static void describe(Spec& s) {
        // The effect has the same condition on each item, because a lamp allows a wish for
        // whichever item the player likes.
        s.click("menuCallbackWish1", &Self::menuCallbackWish1, "wish").dot("itemEffect", &canXuYuan);
    }
    void setData(const sXuYuanItem&);

    Callback<const sXuYuanItem&, Point> chosen;    // and where in the world its picture is

private:
    // A zero offset gives the place of the picture's anchor in the world, which the page later
    // turns into its own coordinates.
    void menuCallbackWish1() { chosen(item_, wishIcon->convertToWorldSpaceAR({})); }

    sXuYuanItem item_;
    BIND(Label, itemName, itemAmount)
    BIND(Sprite, wishIcon)
};
SCREEN(Activity_7starsItem)

void Activity_7starsItem::setData(const sXuYuanItem& item) {
    item_ = item;
    initItemIconWithID(*wishIcon, item.itemId);
    // An item without a row keeps the text of the label, but its picture and amount are still set.
    if (const ItemTableData* row = ItemTableData::getById(item.itemId)) itemName->setString(row->name);
    itemAmount->setString("%d", item.count);
}

// ================================================================ A wish at its star

class Activity_7stars_1 : public Screen<Activity_7stars_1> {
public:
    void setData(const sXuYuanlog&);

private:
    BIND(Sprite, spDropIcon)
    BIND(Label, itemAmount)
    BIND(Node, doubled, tripled)
};
SCREEN(Activity_7stars_1)

void Activity_7stars_1::setData(const sXuYuanlog& wish) {
    // The multiplier counts only if the wish is marked as multiplied; otherwise it is taken as 1.
    const int times = wish.multiplied ? wish.multiplier : 1;
    setVisible(times >= 1 && times <= 3);
    initItemIconWithID(*spDropIcon, wish.itemId);
    // The count already includes the multiplier, so 30 at three times is written as x10 beside the
    // mark for triple. The clamp keeps the divisor between 1 and 3, so a multiplier of 0 can't
    // divide by zero.
    itemAmount->setString("x%d", wish.count / std::clamp(times, 1, 3));
    doubled->setVisible(times == 2);
    tripled->setVisible(times == 3);
}

// ================================================================ The page

class Activity_7stars : public Screen<Activity_7stars>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.clickEach("menuCallbackItem%d", 1, stars, &Self::showItem)
            .click("menuCallbackReceive", &Self::menuCallbackReceive, "receive")
            .click("helpClick", &Self::helpClick)
            .hear(wishesChanged, &Self::refresh)
            .reply(&Self::granted)
            .reply(&Self::taken);
    }

private:
    void loaded() override;
    void open(ActivityChooseCCB_Type) override { refresh(); }
    void refresh();
    void showLamps();
    void showNextLamp(bool mayWish);

    void showItem(int star);
    void choose(const sXuYuanItem&, Point from);
    void sendXuYuan(const sXuYuanItem&, Point from);
    void menuCallbackReceive() { request(STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE{}, {.wait = true, .once = true}); }
    void helpClick() { mainScene().openActivity7StarHelp(); }
    void askState() { request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{}, {.wait = true, .id = MessageId::SevenStars}); }

    void granted(const STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA_RESULT&);
    void taken(const STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE&);
    void xuyuanFlyEndFlash(Node*);
    void xuyuanFlashEnd(Node*);

    Weak<Sprite> flying_;    // one wish at a time
    sXuYuanItem wish_;
    Point from_;      // on the page
    int star_ = 0;    // to which it flies, from 0
    BoundList<MenuItem> Item{*this, "Item%d", 1, stars};
    BoundList<Activity_7stars_1> wishAt{*this, "wish%d", 1, stars};
    BoundList<Node> unlock{*this, "unlock%d", 1, stars};
    BIND(Node, selectWish, nextDay, txt_bg, txt_add, addNum, txt_full)
    BIND(MenuItem, receive)
    BIND(Label, onlineTime)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_7stars)

static const HubPanels panels{{HubEntry::SevenStars, newPanel<Activity_7stars>}};

struct Activity_7stars_help : Help<Activity_7stars_help> {};
SCREEN(Activity_7stars_help)

void GameMainScene::openActivity7StarHelp() {
    if (auto* s = pop<Activity_7stars_help>(1)) s->setVisible(true);
}

// ---- How it draws itself

void Activity_7stars::loaded() {
    // The cells are made once, from the items stored by the time the page loads. Later refresh()
    // only shows or hides the list.
    for (const auto& [key, item] : role<RoleDrawEvents>().wishItems) {
        auto& cell = addCell<Activity_7starsItem>(*list);
        cell.setData(item);
        cell.chosen = {this, &Self::choose};
    }
    list->align({.flow = Flow::Across});
}

void Activity_7stars::refresh() {
    for (int i = 0; i < stars; ++i) {
        // Wishes fill the stars in order: with 3 wishes the stars 1 to 3 show them, and the other
        // four can't be tapped.
        wishAt[i]->setVisible(i < wishesMade());
        Item[i]->setEnabled(i < wishesMade());
        // Comes after setVisible() above, because setData() decides again whether the wish shows.
        if (i < wishesMade()) wishAt[i]->setData(state().wishes[size_t(i)]);
    }
    // Rewards to receive, a wish to make and waiting for the next day exclude each other. With
    // nothing ready, 4 wishes show the list and 7 show nextDay.
    const bool ready = state().rewardsReady && !state().rewardsReceived, mayWish = !ready && wishesMade() < stars;
    receive->setVisible(ready);
    selectWish->setVisible(mayWish);
    list->setVisible(mayWish);
    nextDay->setVisible(!ready && !mayWish);
    showNextLamp(mayWish);
    showLamps();
}

void Activity_7stars::showNextLamp(bool mayWish) {
    // -1 says that no further lamp is coming; then txt_full takes the place of the count.
    const bool comes = state().nextLamp != -1;
    txt_bg->setVisible(mayWish);
    txt_full->setVisible(mayWish && !comes);
    for (const auto* part : {&txt_add, &addNum}) (*part)->setVisible(mayWish && comes);
    onlineTime->setVisible(mayWish && comes);
    onlineTime->setString("%d", state().nextLamp);
}

void Activity_7stars::showLamps() {
    const bool ready = state().rewardsReady && !state().rewardsReceived;
    // While nothing is ready, the stars up to the number of lamps show unlock: 3 lamps give the
    // stars 1 to 3. After the seventh wish all of them do.
    for (int star = 1; star <= stars; ++star)
        unlock[star - 1]->setVisible(ready ? wishesMade() <= star : wishesMade() >= stars || star <= state().lamps);
}

// ---- A wish

void Activity_7stars::showItem(int star) {
    // Stars count from 1 and wishes from 0. The test keeps the index inside the wishes, so a star
    // without one does nothing.
    if (star <= wishesMade()) mainScene().enterItemInfo(state().wishes[size_t(star - 1)].itemId, 1, 1);
}

static constexpr ConsumeTipsType makeWish = 58;
static const ConsumeKinds questions{{.kind = makeWish, .group = "WishQuestions.NodeStarWish"}};

void Activity_7stars::choose(const sXuYuanItem& wish, Point from) {
    // flying_ holds from the server's reply to the end of the flash, so a tap in between is
    // dropped without a word, as it is when all seven wishes are made.
    if (flying_ || !activityOpen(EventType::SevenStars) || wishesMade() >= stars) return;
    if (!canXuYuan()) return toast("ACTIVITY_QIXINGXUYUAN_NO");
    // An item without a row can't be wished for, as the question needs its name. Nothing is sent
    // yet: pay() gets the step to run afterwards, which copies wish and from because it may run
    // after this call has returned.
    if (const ItemTableData* row = ItemTableData::getById(wish.itemId))
        pay({.kind = makeWish, .data = format("%s x%d", row->name, wish.count), .skip = &role<RoleScreens>().skipConfirm.wish},
            {this, [wish, from](Self* s) { s->sendXuYuan(wish, from); }});
}

// The star is chosen now: by the time of the reply, the server may have told of the wish already.
void Activity_7stars::sendXuYuan(const sXuYuanItem& wish, Point from) {
    // If the request isn't sent, wish_, from_ and star_ keep their old values, and granted() would
    // use none of the new ones.
    if (!request(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA{wish.wishId}, {.wait = true, .once = true})) return;
    wish_ = wish;
    // The icon becomes a child of the page, so its start is kept in the page's coordinates.
    from_ = convertToNodeSpace(from);
    // The number of wishes so far is the index of the next star: after 2 wishes it is 2, the third
    // star. The minimum holds it at 6, the last index of wishAt.
    star_ = std::min(wishesMade(), stars - 1);
}

// In a curve to its star.
void Activity_7stars::granted(const STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA_RESULT& r) {
    constexpr int above = 20;
    constexpr float seconds = 0.7f, sizeAtStar = 0.74f;
    if (!passed(r.result, {otherwise(nullptr)})) return;
    Sprite* icon = Sprite::create();
    // From here on choose() refuses further wishes, until xuyuanFlashEnd() clears this about a
    // second later: 0.7 for the flight and 0.3 for the flash.
    flying_ = icon;
    initItemIconWithID(*icon, wish_.itemId);
    icon->setPosition(from_);
    addChild(icon, above);

    // Chance decides whether the curve bends left or right.
    const float aside = randomNumber() % 2 ? 100 : -100;
    // Goes by way of the world's coordinates, because the star's node needn't have the page as its
    // parent.
    const Point end = convertToNodeSpace(wishAt[star_]->convertToWorldSpaceAR({}));
    // Flight and shrinking run side by side and the rest follows in turn. Both callbacks are given
    // the icon, which is the node that runs the sequence.
    icon->runAction(Sequence::create(
        {Spawn::create({stage::BezierTo::create(seconds, {from_ + Point{aside, 100}, from_ + Point{aside, 200}, end}),
                        ScaleTo::create(seconds, sizeAtStar)}),
         CallFunc::create(this, &Self::xuyuanFlyEndFlash), DelayTime::create(0.3f),
         CallFunc::create(this, &Self::xuyuanFlashEnd)}));
}

class Activity_7stars_flash : public Screen<Activity_7stars_flash> {};
SCREEN(Activity_7stars_flash)

void Activity_7stars::xuyuanFlyEndFlash(Node* icon) {
    auto* flash = Activity_7stars_flash::createInstance();
    const Size size = icon->getContentSize();
    // A child is placed from its parent's lower left corner, so half the size puts the flash in
    // the middle. As a child it also goes when the icon is removed.
    flash->setPosition(size.width / 2, size.height / 2);
    icon->addChild(flash);
}

void Activity_7stars::xuyuanFlashEnd(Node* icon) {
    icon->removeFromParent();
    flying_ = nullptr;
    // The new state comes back as a message and draws the page again through wishesChanged. Once
    // the event has closed, nothing is asked.
    if (Role::self()->activities.checkActivityOpenByType(EventType::SevenStars)) askState();
}

// ---- The next day

void Activity_7stars::taken(const STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE& r) {
    if (!passed(r.result, {otherwise(nullptr)})) return;
    // The reply is used only for its result, so what flies is read from the stored wishes. That is
    // why the new state is asked for after the loop. The minimum keeps i inside both the wishes
    // and the seven Items.
    for (int i = 0; i < std::min(wishesMade(), stars); ++i) {
        const sXuYuanlog& wish = state().wishes[size_t(i)];
        mainScene().flyAnimation_RewardItem({.kind = DropKind::Item, .id = wish.itemId, .count = wish.count},
                                            Item[i]->convertToWorldSpaceAR({}));
    }
    askState();
}
