// The walking merchant's goods. While they are shown, he waits in his street.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Exchange/trades.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"

// Stores the walking merchant's goods in RoleDrawEvents and draws the shop from them, including a
// refresh that is free or paid in ingots. The stored handlers write goods, end time and flags, and
// the shown handlers open or redraw the page from what was written, so they rely on storing being
// done first. A refresh runs from the button through mayRefresh, a question if it costs something,
// and a request, and its answer comes back to refreshed.
static RoleDrawEvents& events() { return role<RoleDrawEvents>(); }
static STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO& shop() { return events().walkShop; }
// Indexes into the flags. Closing the page clears hasNews and isUp but leaves heIsThere.
static constexpr int heIsThere = 0, hasNews = 1, isUp = 2;    // of walkShopFlags

class ActivityMallCCBNew : public Screen<ActivityMallCCBNew, TradeCell> {
public:
    void setData(int id) { show(walkingMerchant, id); }

private:
    void fillSlot(int slot, const RewardItem& thing, const ItemTableData& row) override {
        // The base fills the slot first, and the name and its colour are added on top. Slot 0
        // writes to the label name1.
        TradeCell::fillSlot(slot, thing, row);
        names[slot]->setString(row.name);
        names[slot]->setColor(getItemColorByItemId(row.id, 1));
    }

    BoundList<Label> names{*this, "name%d", 1, 3};
};
SCREEN(ActivityMallCCBNew)

class ActivityMallNew : public Screen<ActivityMallNew, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss).click("refresh", &Self::refresh).reply(&Self::refreshed); }
    void show();

private:
    void onClose() override { events().walkShopFlags[hasNews] = events().walkShopFlags[isUp] = false; }
    void refresh();
    void renew();
    void refreshed(const STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH&);

    BIND(Node, NodeFree, NodeGold)
    BIND(Label, daojishi, freetime, labfreetime, lblYuanbao, riqi)
    BIND(NewScrollViewV2, liebiao)
};
SCREEN(ActivityMallNew)

constexpr ConsumeTipsType buyNewGoods = 54;
static void fillQuestion(ConsumeGroup& group, const Pay& question) {
    // The price comes with the question, but the count of refreshes is read from the stored shop.
    group.label("lblWMSD_money").setString("%d", int(question.amount));
    group.label("lblWMSD_times").setString("%d/%d", shop().refreshes, shop().refreshLimit);
}
static const ConsumeKinds questions{{.kind = buyNewGoods, .group = "TradeQuestions.NodeWMSDfresh", .fill = fillQuestion}};

void GameMainScene::enterWalkMall() {
    if (auto* s = showLocked<ActivityMallNew>(1, 136)) s->show();
}

void ActivityMallNew::show() {
    events().walkShopFlags[isUp] = true;
    showTimeLeft(*daojishi, events().walkShopEndTime);
    // Before any goods have come there is no begin time, and the rest of the page stays as it was.
    // The flag and the countdown above do not depend on the goods.
    if (shop().beginTime <= 0) return;
    labfreetime->setString(textOf("WALKMALL_FREE_TIME", shop().freePerDay));
    const bool free = shop().freeRefreshes > 0;
    NodeFree->setVisible(free);
    // The two nodes exclude each other. With a free refresh left NodeFree shows, without one
    // NodeGold shows, and with 5 of 5 refreshes used and none free both are hidden.
    NodeGold->setVisible(!free && shop().refreshes < shop().refreshLimit);
    freetime->setString("%d/%d", shop().freeRefreshes, shop().freePerDay);
    lblYuanbao->setString("%d", shop().refreshCost);
    // Held in 64 bits so that adding the length cannot overflow a 32-bit time.
    const int64_t begin = shop().beginTime;
    riqi->setString(periodText("ACTIVITY_XIANSHIDUIHUAN", begin, begin + shop().lengthSeconds, UpTo::Day));
    // The cell gets just the key of the entry and looks the trade up through walkingMerchant.
    fillList<ActivityMallCCBNew>(*liebiao, shop().goods,
                                 [](ActivityMallCCBNew& cell, const auto& entry) { cell.setData(entry.first); });
}

// ---- Other goods. A paid refresh needs more ingots than it costs.

static bool mayRefresh() {
    // Ingots matter only when no free refresh is left: at a cost of 20, holding 20 is refused and
    // 21 passes. This test comes before the limit, so a player who fails both hears about the
    // ingots.
    if (shop().freeRefreshes <= 0 && Role::self()->GetRoleValue(RV_YUANBAO) <= shop().refreshCost) toast("WALKMALL_NOMONEY");
    else if (shop().refreshes >= shop().refreshLimit) toast("WALKMALL_REFRESH_MAX");
    else return true;
    return false;
}

void ActivityMallNew::refresh() {
    if (!mayRefresh()) return;
    // A free refresh goes straight to the request. A paid one hands renew to pay, to be run from
    // there.
    if (shop().freeRefreshes > 0) renew();
    else pay({.kind = buyNewGoods, .amount = shop().refreshCost}, {this, &Self::renew});
}

void ActivityMallNew::renew() {
    // Checked once more, because ingots or counts may have changed while the question was open.
    if (mayRefresh())
        request(STRUCT_NC_ACTIVITY_WALKSHOP_REFRESH{},
                {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_WALKSHOP_REFRESH Error!"});
}

void ActivityMallNew::refreshed(const STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH& r) {
    // Taken from a failed answer too, so that the next mayRefresh works with the server's count.
    shop().refreshes = r.refreshes;
    // Codes outside 0 to -3, such as 1 or -4, end here without a message. The three negative ones
    // get their text from the table below.
    const bool known = r.result == 0 || (r.result <= -1 && r.result >= -3);
    if (!known || !passed(r.result, {{-1, "WALKMALL_CLOSED"}, {-2, "WALKMALL_NOMONEY"}, {-3, "WALKMALL_REFRESH_MAX"}})) return;
    // The answer replaces the goods, the free count and the cost. The limit, the dates and the end
    // time stay from the earlier info.
    shop().goods = r.goods;
    shop().freeRefreshes = r.freeRefreshes;
    shop().refreshCost = r.refreshCost;
    // Has to come before show, which fills this same list.
    startListsAnew(*liebiao);
    show();
    toast("WALKMALL_REFRESH_OK");
}

// ---- What the server says

static void goodsCame(const STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO& r) {
    shop() = r;
    events().walkShopEndTime = endOf(r.secondsLeft);
    events().walkShopFlags[heIsThere] = true;
    // One entry already used means there is no news, and an empty list counts as news.
    events().walkShopFlags[hasNews] = std::ranges::none_of(r.goods, [](const auto& entry) { return entry.second.used >= 1; });
}
static void openCame(const STRUCT_NS_ACTIVITY_WALKSHOP_OPEN_UI& r) {
    // A refusal leaves the known end time untouched.
    if (r.result == 0) events().walkShopEndTime = endOf(r.secondsLeft);
}
static void traded(const STRUCT_NS_ACTIVITY_WALKSHOP_DUIHUAN& r) {
    const auto entry = shop().goods.find(r.goodsId);
    // The count stops at the limit, and an unknown id or a failed trade changes nothing.
    if (r.result == 0 && entry != shop().goods.end() && entry->second.used < entry->second.limit) ++entry->second.used;
}
static const ModelRows stored{goodsCame, openCame, traded};

static void redraw() {
    if (auto* s = shownScreen<ActivityMallNew>()) s->show();
}
static void showGoods(const STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO&) {
    redraw();
    closeTradeQuestion();
}
static void showShop(const STRUCT_NS_ACTIVITY_WALKSHOP_OPEN_UI& r) {
    // The page opens on success only. Codes other than these three pass silently.
    if (r.result == 0) mainScene().enterWalkMall();
    else if (r.result == -1) toast("WALKMALL_CLOSED");
    else if (r.result == -2) toast("WALKMALL_LEVEL", r.level);
}
static void showTrade(const STRUCT_NS_ACTIVITY_WALKSHOP_DUIHUAN& r) {
    if (r.result == -1) toast("WALKMALL_CLOSED");
    if (r.result == -2) toast("WALKMALL_NOTIME");
    if (r.result == -3) toast("WALKMALL_NONEED");
    // The messages above do not return, so this line ends the failures. It also drops a trade
    // whose goods have since been replaced.
    if (r.result != 0 || !shop().goods.contains(r.goodsId)) return;
    redraw();
    const std::optional<Trade> trade = tradeOf(walkingMerchant, r.goodsId);
    // Either step may yield nothing: no trade for the id, or a reward that is no item. The page is
    // redrawn by then, and just the item's window is left out.
    const ItemTableData* item = trade ? itemOf(trade->reward) : nullptr;
    if (item) mainScene().enterRewardItemInfo(item->id, trade->reward.count);
}
static const SceneRows shown{showGoods, showShop, showTrade};
