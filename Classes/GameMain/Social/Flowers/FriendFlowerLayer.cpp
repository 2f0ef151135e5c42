// Another player's card, with the flowers that he got, and the three kinds that can be given to him.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/Social/Friends/FriendLayer.h"
#include "Classes/GameMain/Social/Friends/LogRows.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FlowerRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"

class FriendFlowerHelp : public Help<FriendFlowerHelp> {};
SCREEN(FriendFlowerHelp)

class FriendFlowerLayer : public Screen<FriendFlowerLayer> {
public:
    static void describe(Spec& s) {
        s.click("mobai1Btn", &Self::sendFlower, "mobai1", flowers::Blossom)
            .click("mobai2Btn", &Self::sendFlower, "mobai2", flowers::Bunch)
            .click("mobai3Btn", &Self::sendFlower, "mobai3", flowers::Basket)
            .click("helpClick", &Self::helpClick)
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .reply(&Self::cardArrived)
            .reply(&Self::given)
            .hear(flowersChanged, &Self::refreshInPlace);
    }
    void showRole(int32_t roleId, GameMainLayerState from);

private:
    void refresh();
    // Runs when the player's own flower data changes, which may be between showRole() and the
    // reply, while details still hold the card shown before.
    void refreshInPlace() {
        if (details.roleId == targetRoleId) refresh();    // another's card is still awaited otherwise
    }
    void showKinds();
    void sendFlower(int kind);
    void jinbiConfirm(bool);
    void helpClick() { mainScene().enterFlowerHelp(); }
    void backBtnClick();
    void cardArrived(const STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE&);
    void given(const STRUCT_NCS_FRIEND_SEND_FLOWER_RESPONSE&);

    int32_t targetRoleId = 0;
    // The kind last tapped. It must outlive sendFlower(), because jinbiConfirm() reads it when the
    // question is answered.
    int flowerType = flowers::Blossom;
    // The page to return to, never the flower page itself.
    GameMainLayerState backState;
    STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE details;
    Purse purse{*this};

    BIND(Label, PlayerName, PlayerLv, FlowerNum, Time, flower2needvip, flower3needvip)
    BIND(Sprite, headhead)
    BIND(Node, NodeTitle, flower3tili, flower3notili, offers, ownCard)
    BIND(NewScrollViewV2, list)
    BoundList<Label> cost{*this, "flower%dcostgold", 1, 3};
    BoundList<Node> button{*this, "flower%dbtnnode", 1, 3};
    // Only the first two kinds have these marks, so neither list may be indexed with Basket.
    BoundList<Node> done{*this, "flower%ddone", 1, 2}, sent{*this, "flower%dsent", 1, 2};
};
SCREEN(FriendFlowerLayer)

static void askForIngots(ConsumeGroup& group, const Pay& price) {
    group.label("songhuaText").setString(textOf("FLOWER_SEND_FLOWER_JINBI_CONFIRM", price.amount));
}
constexpr ConsumeTipsType buyFlowers = 31;
static const ConsumeKinds questions{{.kind = buyFlowers, .group = "FriendQuestions.songhua", .fill = askForIngots}};

// What this player may still give today. It is his own data, not that of the card on display, and
// is renewed by ownFlowersCame().
static const flowers::Today& today() { return role<RoleFriends>().flowerInfo; }
static int valueOf(ROLE_ATTR_VALUES kind) { return Role::self()->GetRoleValue(kind); }

void GameMainScene::selectRoleFlower(int roleId) {
    if (!serverAllows(Module::Flowers)) return;
    const GameMainLayerState from = m_nLayerState;    // it may take that dialog's place
    if (auto* s = pop<FriendFlowerLayer>(1)) {
        s->setVisible(true);
        s->showRole(roleId, from);
        setDialogState(*s, Page::Flowers);
    }
}

void GameMainScene::enterFlowerHelp() {
    if (auto* s = pop<FriendFlowerHelp>(1, 81)) s->setVisible(true);
}

// The target is set first, since showKinds() and the check on each reply depend on it. The offers
// can be drawn at once because they need only the target's id and our own data; the rest waits for
// cardArrived().
void FriendFlowerLayer::showRole(int32_t roleId, GameMainLayerState from) {
    targetRoleId = roleId;
    startListsAnew(*list);
    if (from != Page::Flowers) backState = from;    // one card leads to another
    // The screen may still show the previous player, so his texts are blanked until the new card
    // comes.
    for (Label* label : {&*PlayerName, &*PlayerLv, &*FlowerNum, &*Time}) label->setString("");
    showKinds();
    request(STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_REQ{roleId},
            {.wait = true, .log = "SendData NCS_FRIEND_GET_FLOWER_DETAILS Error!"});
}

// ---- How it draws itself

void FriendFlowerLayer::refresh() {
    // Expects details to belong to the target. The list is emptied before it is filled, so a
    // repeated call doesn't double the log.
    PlayerName->setString(details.name);
    PlayerLv->setString("%d", details.level);
    FlowerNum->setString("%d", details.flowerCount);
    list->clearItem();
    for (const FLOWER_LOG_ITEM& entry : newestFirst(details.log))
        if (entry.kind == FLOWER_LOG_ITEM::Received) addCell<FriendLogInfo>(*list).setData(entry, false);
    list->align({});
    showHeadById(*headhead, details.headId, details.headFrameId);
    showTitleById(*NodeTitle, details.titleId);
    // This number is about the viewer: how many cheap flowers he has left today, whoever's card is
    // open.
    Time->setString("%d", flowers::cheapLeft(today()));
    showKinds();
}

// Each kind is in one of three states: open with enough VIP shows the button, open without it
// shows the level needed, and a kind that can't be sent shows neither. On the player's own card
// the whole group of offers is hidden.
void FriendFlowerLayer::showKinds() {
    using namespace flowers;
    purse.show();
    const bool own = targetRoleId == Role::self()->roleId;
    offers->setVisible(!own);
    ownCard->setVisible(own);
    // Indexed by kind. The first has no label for a VIP level, hence the null and the test in the
    // loop.
    Label* const needsVip[KindCount] = {nullptr, flower2needvip.get(), flower3needvip.get()};
    for (const int kind : {Blossom, Bunch, Basket}) {
        const FlowerTypeNeed need = RoleAssist::getFlowerTypeNeed(kind);
        const bool open = canSend(today(), kind, targetRoleId), allowed = valueOf(RV_VIP) >= need.vipLevel;
        // One label serves both currencies: a price of 500 coins and no ingots reads 500.
        cost[kind]->setString("%d", need.coinCost + need.goldCost);
        button[kind]->setVisible(open && allowed);
        if (Label* label = needsVip[kind]) {
            label->setString(textOf("FLOWER_SEND_FLOWE_NEED_VIP", need.vipLevel));
            label->setVisible(open && !allowed);
        }
        if (kind == Basket) continue;
        // The two marks exclude each other. With no cheap flowers left, done shows; with 2 left
        // but this player no longer open for the kind, sent shows instead.
        done[kind]->setVisible(cheapLeft(today()) == 0);
        sent[kind]->setVisible(!open && cheapLeft(today()) > 0);
    }
    flower3tili->setVisible(givesStamina(today(), Basket));
    flower3notili->setVisible(!givesStamina(today(), Basket));
}

// ---- What each tap does

void FriendFlowerLayer::sendFlower(int kind) {
    flowerType = kind;
    const FlowerTypeNeed need = RoleAssist::getFlowerTypeNeed(kind);
    if (targetRoleId == Role::self()->roleId) toast("FLOWER_SEND_ONLY_OTHER_ROLE");
    else if (!flowers::canSend(today(), kind, targetRoleId)) toast("FLOWER_SEND_FLOWE_TODAY_DONE");
    else if (!vipFrom(need.vipLevel, "FLOWER_SEND_NEED_VIP")) return;
    else if (valueOf(RV_SILVER) < need.coinCost) mainScene().enterCommGoldTip();
    else if (need.goldCost < 1) jinbiConfirm(false);
    else pay({.kind = buyFlowers, .amount = need.goldCost}, {this, &Self::jinbiConfirm});
}

// Reached from the question or directly from sendFlower(), and the argument plays no part. The
// ingots are compared with the price just before sending, and if they fall short nothing is sent.
void FriendFlowerLayer::jinbiConfirm(bool) {
    if (valueOf(RV_YUANBAO) < RoleAssist::getFlowerTypeNeed(flowerType).goldCost) return;
    request(STRUCT_NCS_FRIEND_SEND_FLOWER_REQ{targetRoleId, flowerType}, {.wait = true, .once = true});
}

// The page that he came from lies below. Only the workers' dialog has given its place away.
void FriendFlowerLayer::backBtnClick() {
    dismiss();
    if (backState == Page::FriendWorkers) mainScene().selectCollectDagong(0);
    else calls::refreshFriends();
}

// ---- What each reply does

void FriendFlowerLayer::cardArrived(const STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE& r) {
    // A reply for a player whose card has since been replaced by another is dropped; otherwise it
    // would show under the wrong target.
    if (r.roleId != targetRoleId) return;
    details = r;
    refresh();
}

// The reply brings the whole card anew, so it is redrawn without a second request. The notice
// mentions stamina only when some was gained.
void FriendFlowerLayer::given(const STRUCT_NCS_FRIEND_SEND_FLOWER_RESPONSE& r) {
    if (r.roleId != targetRoleId) return;
    details = r.details;
    refresh();
    if (r.stamina) toast("FRIEND_FLOWER_SEND_FLOWER_SUCCESS_WITH_TILI", r.gain, r.stamina);
    else toast("FRIEND_FLOWER_SEND_FLOWER_SUCCESS", r.gain);
}

// own refers to the stored copy, not to the message. The friend ids are moved out of it into
// friends, which leaves its own list empty, so they must be read from there. The broadcast comes
// after both are in place and redraws an open card.
static void ownFlowersCame(const STRUCT_NCS_ROLE_FLOWER_INFO& r) {
    STRUCT_NCS_ROLE_FLOWER_INFO& own = role<RoleFriends>().flowerInfo = r;
    role<RoleFriends>().friends.friendIds = std::exchange(own.friendIds, {});    // the one list of them
    broadcast(flowersChanged);
}
static const ModelRows stored{ownFlowersCame};
