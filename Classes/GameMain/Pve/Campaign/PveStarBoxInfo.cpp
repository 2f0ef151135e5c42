// The next gift for stars: alone, beside the event that ranks by stars, and as it is first announced.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/Pve/Campaign/starGifts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "stage/Skeleton.h"

// An unknown id gives a blank name and leaves the icon with whatever picture it had.
static void showItem(Sprite& icon, Label& name, int itemId) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    name.setString(item ? item->name : " ");
    if (item) initItemIconWithID(icon, itemId);
}

class PveStarBoxInfo : public Screen<PveStarBoxInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("getBtnClick", &Self::getBtnClick, "getBtn")
            .click("ItemBtnClick", &Self::ItemBtnClick, "ItemBtn")
            .click("closeBtnClick", &Self::closeBtnClick, "closeBtn")
            .reply(&Self::giftTaken);
    }
    // Virtual because enterPveStarBoxInfo holds either screen by a pointer to this class and
    // refreshes it through that.
    virtual void refresh();

private:
    void loaded() override;
    void getBtnClick();
    void ItemBtnClick();
    void closeBtnClick() { dismiss(); }
    void giftTaken(const STRUCT_NCS_ROLE_PVESTAR_GIFT_RTN&);

    Gauge bar_;
    BIND(MenuItem, getBtn)
    BIND(Sprite, ItemIcon, spBar)
    BIND(Label, itemName, lblNum, lblNum_Sum)
    BIND(Node, NodeEffect, NodeNO, NodeOK, allTaken)
};
SCREEN(PveStarBoxInfo)

class PveStarBoxActInfo : public Screen<PveStarBoxActInfo, PveStarBoxInfo> {
public:
    // The base's taps and its reply are registered first, so the gift works here just as it does
    // in the plain screen.
    static void describe(Spec& s) {
        PveStarBoxInfo::describe(s);
        s.click("RewardInfoBtnClick", &PveStarBoxActInfo::RewardInfoBtnClick, "RewardInfoBtn")
            .click("GoActBtnClick", &PveStarBoxActInfo::GoActBtnClick, "GoActBtn");
    }
    void refresh() override;

private:
    void RewardInfoBtnClick();
    void GoActBtnClick();

    // Zero while the player's place earns no item. RewardInfoBtnClick relies on that to ignore
    // taps.
    int rankItem_ = 0;
    BIND(Sprite, BoxPic, playerIcon)
    BIND(Label, lblBoxNum, lblMyRank, lblMyStar)
    BIND(Node, rankReward, noRankReward, NodeTitle, TitlePic)
};
SCREEN(PveStarBoxActInfo)

class PveStarBoxOpen : public Screen<PveStarBoxOpen, PopLayerInterface> {
public:
    void setData(int itemId) { showItem(*ItemIcon, *ItemName, itemId); }

private:
    void loaded() override;
    // Tells listeners that the announcement is over, when the screen closes rather than when it
    // opens.
    void onClose() override { broadcast(starBoxAnnounced); }

    BIND(Sprite, ItemIcon)
    BIND(Label, ItemName)
    BIND(Node, NodeSpineTitle)
};
SCREEN(PveStarBoxOpen)

// ---- How they open

static void announceStarGifts(int itemId) {
    // While one announcement is open, a second is dropped, and the first keeps its item.
    auto* s = shownScreen<PveStarBoxOpen>() ? nullptr : mainScene().pop<PveStarBoxOpen>(1);
    if (!s) return;
    s->setVisible(true);
    s->setData(itemId);
}

void GameMainScene::enterPveStarBoxInfo(bool opened, int itemId) {
    if (opened) {
        announceStarGifts(itemId);
        return;
    }
    // The event's state is read at each opening, so the same call may give the plain screen one
    // time and the one with the ranking the next.
    const bool ranked = Role::self()->activities.checkActivityOpenByType(EventType::CampaignStars);
    if (PveStarBoxInfo* s = ranked ? pop<PveStarBoxActInfo>(1) : pop<PveStarBoxInfo>(1)) {
        s->setVisible(true);
        s->refresh();
    }
}

void PveStarBoxInfo::loaded() {
    setOperatorState();
    bar_ = gauge(*spBar, Grow::Right);
}

void PveStarBoxOpen::loaded() {
    constexpr int titles = 318;
    if (auto* title = SpineMaker::createSpine(titles, SpineMaker::Idle::None)) {
        // The opening animation plays once, and the queued one then loops for as long as the
        // screen stays.
        title->setAnimation(0, "sysunlock", false);
        title->addAnimation(0, "sysunlock1", true);
        NodeSpineTitle->addChild(title);
    }
}

// ---- How they draw themselves

void PveStarBoxInfo::refresh() {
    const StarGift gift = nextStarGift();
    getBtn->setEnabled(gift.ready);
    // Without a row there is nothing to draw: the button is already set, and the rest keeps its
    // state.
    if (!gift.row) return;
    NodeOK->setVisible(gift.ready);
    NodeNO->setVisible(!gift.ready && !gift.taken);
    allTaken->setVisible(gift.taken);
    // A row's id doubles as the number of stars it asks for: with id 30 and 24 stars, 6 are still
    // missing.
    lblNum->setString("%d", gift.row->id - totalStars());
    lblNum_Sum->setString("%d", totalStars());
    // A taken gift fills the bar by passing the same number twice, however many stars the player
    // has.
    bar_.set(gift.taken ? gift.row->id : totalStars(), gift.row->id);
    showItem(*ItemIcon, *itemName, gift.itemId);
    // The light is cleared when the gift isn't ready, since refresh can run again on a screen that
    // already shows it.
    if (gift.ready) frameInLight(*NodeEffect);
    else NodeEffect->removeAllChildren();
}

void PveStarBoxActInfo::refresh() {
    // The base draws the gift first; what follows adds the ranking and leaves the gift's nodes
    // alone.
    PveStarBoxInfo::refresh();
    const int place = role<RoleCampaign>().pveStars.rank;
    lblMyRank->setString(rankText(place));
    lblMyStar->setString("%d", totalStars());
    showHeadById(*playerIcon, Role::self()->GetRoleValue(RV_HEAD), Role::self()->getUsedHeadFrame());

    // Both ends of a band belong to it: one from 4 to 10 takes in place 4 as well as place 10.
    const auto* band =
        firstWhere<ActivityPveStarRankTableData>([=](auto& row) { return row.firstRank <= place && place <= row.lastRank; });
    // A missing band, a band with id 0 and a band without rewards all come out as 0, and so as no
    // reward. Past the return below, band is therefore not null and has a first reward.
    rankItem_ = band && band->id && !band->rewards.empty() ? itemIdOf(band->rewards.front()) : 0;
    rankReward->setVisible(rankItem_);
    noRankReward->setVisible(!rankItem_);
    if (!rankItem_) return;
    initItemIconWithID(*BoxPic, rankItem_);
    lblBoxNum->setString("x%d", band->rewards.front().count);
    NodeTitle->setVisible(band->title >= 1);
    if (band->title >= 1) showTitleById(*TitlePic, band->title);
}

// ---- What each tap does

void PveStarBoxInfo::getBtnClick() {
    // The gift is looked up again at the tap instead of being kept from refresh, so the request
    // names the one that is next now and isn't sent unless it is ready.
    if (const StarGift gift = nextStarGift(); gift.ready)
        request(STRUCT_NCS_ROLE_PVESTAR_GIFT{gift.row->id}, {.wait = true, .once = true});
}

void PveStarBoxInfo::ItemBtnClick() {
    // An item id of 0 means there is nothing to describe, and the tap does nothing.
    if (const StarGift gift = nextStarGift(); gift.itemId) mainScene().enterItemInfo(gift.itemId, gift.count, 0);
}

void PveStarBoxActInfo::RewardInfoBtnClick() {
    if (rankItem_) mainScene().enterItemInfo(rankItem_, 1, 0);
}

void PveStarBoxActInfo::GoActBtnClick() {
    // The event screen has to be opened first, because the broadcast then tells which entry was
    // chosen.
    mainScene().enterActivityLayer_limit();
    broadcast(hubEntryChosen, HubEntry::CampaignStars);
}

// ---- What each reply does

void PveStarBoxInfo::giftTaken(const STRUCT_NCS_ROLE_PVESTAR_GIFT_RTN& r) {
    // A reply without a positive gift id changes nothing, and the screen stays open.
    if (r.giftId <= 0) return;
    // The rewards come from the reply, not from the table row that was drawn.
    mainScene().enterGiftBagPrompt(r.rewards);
    mainScene().showPveStar();
    dismiss();
}
