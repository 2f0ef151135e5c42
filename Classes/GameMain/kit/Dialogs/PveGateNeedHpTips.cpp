// For whoever lacks stamina or endurance: he eats a bun or a chicken leg, or buys one.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Items/gifts.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Item.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "protocol/gift.h"
#include "protocol/mall.h"

// Everything shown and done here follows from one row of the mall, entry_: its item is the one
// counted, eaten and bought. The answers to eat() and buy() aren't handled here; the numbers
// change when roleChanged or mallChanged calls refresh().
class PveGateNeedHpTips : public Screen<PveGateNeedHpTips, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackSmall", &Self::eat, "miUse")
            .click("menuCallbackBuy", &Self::buy)
            .click("menuCallbackClose", &Self::leave)
            .hear(roleChanged, &Self::refresh)
            .hear(mallChanged, &Self::refresh);
    }
    void setShangchengID(int mallEntry);

private:
    void refresh();
    void eat();
    void buy();
    void leave() { dismiss(); }

    int entry_ = 0;
    BIND(Label, lblSmall, lblPrice)
    BIND(Sprite, spSmall)
    BIND(MenuItem, miUse)
    BIND(Node, baozi, jitui)
};
SCREEN(PveGateNeedHpTips)

static const Item* firstStackOf(int itemId) {
    // The pointer leads into the player's bag, whose stacks may come and go, so callers look it up
    // anew each time and don't keep it. Null means he has none.
    std::vector<Item*> stacks;
    RoleAssist::getItemById(stacks, itemId, Role::self()->bag);
    return stacks.empty() ? nullptr : stacks.front();
}

// ---- How it opens

void GameMainScene::enterPveNeedHp(int mallEntryId) {
    if (auto* s = showLocked<PveGateNeedHpTips>(2, 1005)) s->setShangchengID(mallEntryId);
}

void PveGateNeedHpTips::setShangchengID(int mallEntry) {
    // Has to be set before refresh(), which finds its row by it. An entry other than 200 and 201
    // shows neither of the two pictures.
    entry_ = mallEntry;
    baozi->setVisible(entry_ == staminaInMall);
    jitui->setVisible(entry_ == enduranceInMall);
    refresh();
}

// ---- How it draws itself

void PveGateNeedHpTips::refresh() {
    const MallTableData* row = MallTableData::getById(entry_);
    // Also covers a roleChanged or mallChanged that is heard while entry_ has no row; the labels
    // then stay as they were.
    if (!row) return;
    const Item* stack = firstStackOf(row->itemId);
    initItemIconWithID(*spSmall, row->itemId);
    lblSmall->setString("%d", stack ? stack->info.count : 0);
    miUse->setEnabled(stack);
    lblPrice->setString("%d", mall::nextPrice(*row));
}

// ---- What each tap does

void PveGateNeedHpTips::eat() {
    const MallTableData* row = MallTableData::getById(entry_);
    const Item* stack = row ? firstStackOf(row->itemId) : nullptr;
    // The order matters: without a row there is no stack either, so row is read only when it
    // exists.
    if (!stack || !hasAppetite(row->itemId, 1)) return;
    // The server is told the uuid of the stack, not the id of the item. The sound plays only if
    // request() returns true.
    if (request(STRUCT_NC_ROLE_OPEN_GIFTBAG{stack->info.uuid}, {.wait = true, .once = true})) playOpeningSound(row->itemId);
}

// Chooses between two answers to a spent allowance: a positive level from getVipLvByType() leads
// to the VIP prompt, anything else to a plain toast. Other entries than the two of this dialog get
// no answer.
static void tellBuyLimit(int entry) {
    constexpr int bunAllowance = 1, legAllowance = 2;
    if (entry != staminaInMall && entry != enduranceInMall) return;
    const int vip = Role::self()->getVipLvByType(entry == staminaInMall ? bunAllowance : legAllowance);
    if (vip > 0) mainScene().enterMall_VIPLow_tip(vip);
    else toast("MALL_BUGCOUNT_LIMIT");
}

void PveGateNeedHpTips::buy() {
    const MallTableData* row = MallTableData::getById(entry_);
    if (!row) return;
    // The limit itself is already too many: with 3 allowed a day, the third purchase passes at a
    // count of 2, and the fourth stops here at a count of 3.
    if (mall::getBuyCountPerDay(row->itemId) >= RoleAssist::getCanBuyCountPerDay(row, Role::self()->GetRoleValue(RV_VIP))) {
        tellBuyLimit(entry_);
        return;
    }
    // Ingots are checked only for a row that is priced in them; for another currency no balance is
    // looked at here. Room in the bag is asked last, so a player who can't pay isn't bothered
    // about it.
    if ((row->currency != mall::Ingots || holds(RV_YUANBAO, mall::nextPrice(*row))) && bagRoom(1))
        request(STRUCT_NC_MALL_BUY_ITEM{.mallItemId = entry_, .count = 1, .quiet = true},
                {.wait = true, .once = true, .log = "SendData NCS_MALL_BUY_ITEM Error!"});
}
