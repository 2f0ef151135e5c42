// Three gifts for a player who has recharged 100: one for each day from his first recharge on.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/offer.h"

// Shows three days of gifts with up to two items each, and lets the player take a day's gift once
// enough is recharged and that day has come. initShow draws it all from
// activityBlock.firstRecharge and the drop tables, on opening and on each activityRecordChanged,
// and hands each place to showSlot. Taps go to take, which either says how much is missing or
// closes the layer and sends the request.
class Activity_sumRecharge : public Screen<Activity_sumRecharge, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::closeBtnClick)
            .click("rechargeBtnClick", &Self::rechargeBtnClick, "rechargeBtn")
            .clickEach("getBtn%dClick", 1, days, &Self::take)
            .clickEach("Item%d_1Click", 1, days, &Self::itemClick<0>)
            .clickEach("Item%d_2Click", 1, days, &Self::itemClick<1>)
            .hear(activityRecordChanged, &Self::initShow);
    }
    void initShow();

private:
    static constexpr int days = 3, slots = 2;

    // The first or the second place of all days.
    struct Column {
        // The lists are filled by position and indexed from 0, while the node names start at 1:
        // taken[0] of the first column is Got1_1.
        BoundList<Node> taken, button;
        BoundList<Sprite> icon;
        BoundList<Label> count;
    };

    // day counts from 0 here, but from 1 in take and itemClick, which get the number in the
    // button's name.
    void showSlot(int day, int slot, const RewardItem* gift, bool taken);
    void take(int day);
    template<int slot> void itemClick(int day);
    void rechargeBtnClick();
    void closeBtnClick() { mainScene().enterMainPage(); }

    Column columns[slots] = {{{*this, "Got%d_1", 1, days},
                              {*this, "Item%d_1", 1, days},
                              {*this, "IconItem%d_1", 1, days},
                              {*this, "Num%d_1", 1, days}},
                             {{*this, "Got%d_2", 1, days},
                              {*this, "Item%d_2", 1, days},
                              {*this, "IconItem%d_2", 1, days},
                              {*this, "Num%d_2", 1, days}}};
    // Both places of a day lie side by side: day 2, slot 1 gives index 2 * 2 + 1 = 5, which is
    // NodeEffectItem6.
    BoundList<Node> glows{*this, "NodeEffectItem%d", 1, days* slots};
    BoundList<MenuItem> getBtn{*this, "getBtn%d", 1, days};
    BIND(Label, NumRecharge)
    BIND(Node, rechargeBtn, rechargeBtnText)
};
SCREEN(Activity_sumRecharge)

void GameMainScene::enterSumRechargeLayer() {
    if (auto* s = showLocked<Activity_sumRecharge>(1)) s->initShow();
}

static const FirstRechargeData& recharges() { return role<RoleEvents>().activityBlock.firstRecharge; }

void Activity_sumRecharge::initShow() {
    role<RoleScreens>().seen.totalRecharge = true;
    NumRecharge->setString("%d", Role::self()->GetRoleValue(RV_RECHARGED));
    rechargeBtn->setVisible(recharges().hundred < 1);
    rechargeBtnText->setVisible(recharges().hundred < 1);
    // Is 0 on the date of the first recharge and 2 two dates later, so the first gift opens at
    // once and the third on the third date.
    const int passed = RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), recharges().firstTime);
    for (int day = 0; day < days; ++day) {
        // The record holds the numbers of the days taken, counted from 1.
        const bool taken = std::ranges::count(recharges().hundredTaken, day + 1);
        const std::vector<RewardItem> gifts = drops(hundredGiftDrop(day + 1));
        for (int slot = 0; slot < slots; ++slot)
            showSlot(day, slot, slot < std::ssize(gifts) ? &gifts[size_t(slot)] : nullptr, taken);
        // Does not look at the sum recharged: a player who is still short can press, and take
        // tells him what is missing.
        getBtn[day]->setEnabled(passed >= day && !taken);
    }
}

void Activity_sumRecharge::showSlot(int day, int slot, const RewardItem* gift, bool taken) {
    const Column& column = columns[slot];
    Node& glow = *glows[day * slots + slot];
    // A place without a gift hides all its parts, since a null pointer counts as false.
    for (Node* part : std::initializer_list<Node*>{&*column.button[day], &*column.icon[day], &*column.count[day], &glow})
        part->setVisible(gift);
    column.taken[day]->setVisible(gift && taken);
    if (!gift) return;
    initItemIconWithID(*column.icon[day], itemShownFor(*gift));
    column.count[day]->setString("%d", gift->count);
    frameInLight(glow);
}

void Activity_sumRecharge::take(int day) {
    // Names the amount still missing: with 100 needed and 30 recharged, the text gets 70.
    if (recharges().hundred < 1)
        return toast("ACTIVITY_KAIFUFANLI_NEED_RMB", hundredGiftsNeed - Role::self()->GetRoleValue(RV_RECHARGED));
    dismiss();
    // Sent through the main scene, because this layer has just been dismissed.
    mainScene().request(STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{day}, {.wait = true, .once = true});
}

template<int slot> void Activity_sumRecharge::itemClick(int day) {
    const std::vector<RewardItem> gifts = drops(hundredGiftDrop(day));
    // The drop may have one item only; a tap on the second place then does nothing.
    if (slot < gifts.size()) mainScene().enterItemInfo(itemShownFor(gifts[slot]), 1, 0);
}

void Activity_sumRecharge::rechargeBtnClick() {
    // This layer is closed before the mall opens, so the two do not stand over one another.
    dismiss();
    openMall(MallTab::Recharge);
}
