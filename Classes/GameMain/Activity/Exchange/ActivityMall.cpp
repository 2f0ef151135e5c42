// The mysterious merchant, among the events and, by a tap on his figure, over the city.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Exchange/trades.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"

// Keeps the merchant's goods in RoleDrawEvents and draws them from there, so the page holds no
// copy of its own. The server's answers are stored by goodsCame and timeCame, and showGoods and
// showPage then draw from that shared state, so storing has to come first. A finished trade is
// counted in the same state before the list is filled again. One page serves both as a panel in
// the hub and inside a dialog.
static RoleDrawEvents& events() { return role<RoleDrawEvents>(); }

class ActivityMallCCB : public Screen<ActivityMallCCB, TradeCell> {
public:
    void setData(int id);

private:
    BIND(Node, chaozhi, zhenpin, xiyou)
};
SCREEN(ActivityMallCCB)

void ActivityMallCCB::setData(int id) {
    constexpr Color tooFew{255, 91, 64};
    // Without a trade for this id the cell keeps its badges and count colours as they were.
    const std::optional<Trade> trade = show(mysteriousMerchant, id);
    if (!trade) return;
    // The signs count from 1 in this order: badge 2 lights zhenpin alone, and badge 0 or 4 lights
    // none.
    for (int badge = 1; const auto* sign : {&chaozhi, &zhenpin, &xiyou}) (*sign)->setVisible(trade->badge == badge++);
    // Colours go to the first two costs at most. With a single cost the loop stops after slot 0
    // and never reads past the vector.
    for (int slot = 0; slot < std::min(int(trade->costs.size()), 2); ++slot)
        setCountColor(slot, isHeld(trade->costs[size_t(slot)], mysteriousMerchant) ? white : tooFew);
}

class ActivityMall : public Screen<ActivityMall>, public HubPanel {
public:
    static void describe(Spec& s) { s.reply(&Self::traded); }
    void show();

private:
    void open(ActivityChooseCCB_Type) override { show(); }
    void traded(const STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN_RESULT&);

    BIND(Label, daojishi)
    BIND(NewScrollViewV2, liebiao)
};
SCREEN(ActivityMall)

void ActivityMall::show() {
    const int end = events().limitShopEndTime;
    // A negative end hides the countdown, while zero still shows it.
    daojishi->setVisible(end >= 0);
    showTimeLeft(*daojishi, end);
    // If the exchange is not open, the list stays as it is, though the countdown above is already
    // fresh.
    if (events().limitExchangeInfo.open <= 0) return;
    std::vector<int> ids;
    for (const auto& [id, entry] : events().limitExchangeInfo.entries) ids.push_back(id);
    // Goods that can still be traded move to the front, and both halves keep their order. With
    // used/limit of 1/1, 0/2, 3/3 and 1/5, rows 1, 2, 3, 4 become 2, 4, 1, 3.
    std::stable_partition(ids.begin(), ids.end(), [](int id) {
        const activity_xianshiduihuan_data& entry = events().limitExchangeInfo.entries.at(id);
        return entry.used < entry.limit;
    });
    fillList<ActivityMallCCB>(*liebiao, ids, &ActivityMallCCB::setData);
}

void ActivityMall::traded(const STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN_RESULT& r) {
    constexpr int closed = 8;
    if (r.result == closed) toast("ACTIVITY_CLOSED");
    auto& entries = events().limitExchangeInfo.entries;
    // A find, since indexing with an unknown id would add an empty entry to the shared goods.
    const auto entry = entries.find(r.entryId);
    if (r.result != 0 || entry == entries.end()) return;
    // Counted here without waiting for a new list, and never beyond the limit: 2 of 3 becomes 3,
    // and 3 of 3 stays.
    if (entry->second.used < entry->second.limit) ++entry->second.used;
    if (const std::optional<Trade> trade = tradeOf(mysteriousMerchant, r.entryId))
        mainScene().enterGiftBagPrompt({trade->reward});
    show();
}

// The same page in a frame.
class ActivityMallDialog : public Screen<ActivityMallDialog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
    void show() { page->show(); }

private:
    void onClose() override { events().mysteryMerchantShown = false; }

    BIND(ActivityMall, page)
};
SCREEN(ActivityMallDialog)

void GameMainScene::enterActivityMall() {
    if (auto* s = showLocked<ActivityMallDialog>(1, 67)) s->show();
}

// ---- What the server says

static void goodsCame(const STRUCT_NS_ACTIVITY_GET_XIANSHIDUIHUAN_INFO& r) {
    events().limitExchangeInfo = r;
    events().limitShopEndTime = endOf(r.secondsLeft);
    events().mysteryMerchantFlag = true;
    // One entry already used is enough to make this false. An empty list makes it true.
    events().mysteryMerchantShown = std::ranges::none_of(r.entries, [](const auto& entry) { return entry.second.used >= 1; });
}
static void timeCame(const STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME_RESULT& r) {
    events().limitShopEndTime = endOf(r.secondsLeft);
}
static const ModelRows stored{goodsCame, timeCame};

static void showGoods(const STRUCT_NS_ACTIVITY_GET_XIANSHIDUIHUAN_INFO&) {
    // Nothing is drawn if the page is not up. The goods are stored by then, and the next show
    // reads them.
    if (auto* page = mainScene().live<ActivityMall>()) page->show();
    closeTradeQuestion();
}
static void showPage(const STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME_RESULT&) {
    if (!activityOpen(EventType::MysteryMerchant)) return;
    // The page goes into the hub if the hub has an entry for it, and otherwise opens in its own
    // dialog.
    if (!calls::hubShows(HubEntry::MysteryMerchant)) mainScene().enterActivityMall();
    else showInHub<ActivityMall>(HubEntry::MysteryMerchant);
}
static const SceneRows shown{showGoods, showPage};
