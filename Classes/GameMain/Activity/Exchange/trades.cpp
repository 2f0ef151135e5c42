/*
 * Brings the goods of two merchants into one common Trade and draws it as a sum, costs on the left
 * and the reward on the right. A tap on the cell checks room, time and payment and then opens a
 * question, whose yes sends the request that fits the merchant. Cell and question keep only the
 * merchant and the id and look the trade up again at each step, so they follow the stored event
 * data as it changes. The last two functions turn seconds left into an end time and show it.
 */
#include "Classes/GameMain/Activity/Exchange/trades.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "base/Machine.h"

// ================================================================ Trades

static RewardItem asReward(const activity_xianshiduihuan_config& thing) {
    return {.kind = uint8_t(thing.kind), .id = thing.id, .count = thing.count};
}
// Lets tradeIn treat both kinds of entry alike, also where the things are reward items already.
static RewardItem asReward(const RewardItem& thing) { return thing; }

static int placesFor(const RewardItem& reward) {
    const ItemTableData* item = reward.kind == DropKind::Item ? ItemTableData::getById(reward.id) : nullptr;
    // An item with bagPlace 1 needs a place for each piece, so 5 of them need 5; another item
    // needs one place for the lot. What is not a known item needs none.
    return !item ? 0 : item->bagPlace == 1 ? reward.count : 1;
}

template<class Entry> static std::optional<Trade> tradeIn(const std::map<int32_t, Entry>& entries, int id) {
    const Entry* entry = findIn(entries, id);
    // An entry without a cost or a reward is refused here, which is why the code further down may
    // read costs[0] without a check.
    if (!entry || entry->costs.empty() || entry->rewards.empty()) {
        logError("ui", "%s function:%s line:%d", __FILE__, __FUNCTION__, __LINE__);
        return {};
    }
    Trade trade{.id = id, .reward = asReward(entry->rewards[0]), .limit = entry->limit, .used = entry->used};
    for (const auto& cost : entry->costs) trade.costs.push_back(asReward(cost));
    // Only the first reward is shown, but the room is counted for all of them.
    for (const auto& reward : entry->rewards) trade.places += placesFor(asReward(reward));
    // Compiled in only for the entry type that has a kind; for the other the badge keeps its
    // default.
    if constexpr (requires { entry->kind; }) trade.badge = entry->kind;
    return trade;
}

std::optional<Trade> tradeOf(MallType merchant, int id) {
    const RoleDrawEvents& events = role<RoleDrawEvents>();
    return merchant == mysteriousMerchant ? tradeIn(events.limitExchangeInfo.entries, id) : tradeIn(events.walkShop.goods, id);
}

static int64_t held(const RewardItem& cost, MallType merchant) {
    const Role& player = *Role::self();
    switch (cost.kind) {
        case DropKind::Silver: return player.GetRoleValue(RV_SILVER);
        case DropKind::Ingots: return player.GetRoleValue(RV_YUANBAO);
        case DropKind::HeroSouls: return player.GetRoleValue(RV_HERO_SOULS);
        case DropKind::Item:
            // The mysterious merchant counts an item by its own rule on the bag, so the same item
            // may give another number than for the walking one.
            return merchant == mysteriousMerchant ? RoleAssist::getItemStandAloneCountByItemId(cost.id, player.bag)
                                                  : player.GetItemCountByItemId(cost.id);
        // A kind not listed above counts as always held, so it does not block the trade on this
        // side.
        default: return INT64_MAX;
    }
}
bool isHeld(const RewardItem& cost, MallType merchant) { return held(cost, merchant) >= cost.count; }

// ================================================================ The cell

void TradeCell::describe(Spec& s) {
    s.click("duihuanClick", &TradeCell::duihuanClick, "duihuan").clickEach("icon%dClick", 1, 3, &TradeCell::iconClick);
}

std::optional<Trade> TradeCell::show(MallType merchant, int id) {
    merchant_ = merchant;
    id_ = id;
    items_.clear();
    // Hidden before the lookup, so a cell used again for a missing trade shows no slots from its
    // last one.
    for (const auto& slot : item) slot->setVisible(false);
    const std::optional<Trade> trade = tradeOf(merchant, id);
    if (!trade) return {};
    shengyushuliang->setString("%d", trade->left());
    duihuan->setEnabled(trade->left() > 0);

    // There are three slots and one is for the reward, so at most two costs are drawn.
    std::vector<RewardItem> things(trade->costs.begin(), trade->costs.begin() + std::min<ptrdiff_t>(std::ssize(trade->costs), 2));
    // The slot of the reward, right after the costs: 1 with one cost, 2 with two.
    const int last = int(things.size());
    things.push_back(trade->reward);
    for (int slot = 0; slot <= last; ++slot) {
        item[slot]->setVisible(true);
        if (const ItemTableData* row = itemOf(things[size_t(slot)])) fillSlot(slot, things[size_t(slot)], *row);
    }
    // The equals sign stands just before the reward and a plus before that. With two costs, sign 0
    // is a plus and sign 1 an equals; with one cost, sign 0 is the equals and no plus shows.
    for (int sign = 0; sign < jiahao.size(); ++sign) {
        jiahao[sign]->setVisible(sign + 1 < last);
        denghao[sign]->setVisible(sign + 1 == last);
    }
    return trade;
}

void TradeCell::fillSlot(int slot, const RewardItem& thing, const ItemTableData& row) {
    dressButtonAsItem(*icon[slot], row.id);
    shuliang[slot]->setString("%d", thing.count);
    items_.push_back(row.id);
}

void TradeCell::iconClick(int number) {
    // Slots are numbered from 1 and items_ from 0. A number beyond the filled items does nothing.
    if (number <= std::ssize(items_)) mainScene().enterItemInfoSecondPop(items_[size_t(number) - 1]);
}

static bool runs(MallType merchant) {
    const auto& shop = role<RoleDrawEvents>().walkShop;
    // Only the walking merchant can run out. The sum is made in 64 bits against overflow, and the
    // last second still counts: a start of 1000 and a length of 600 is open at 1600 and closed at
    // 1601.
    const bool over =
        merchant == walkingMerchant && int64_t(shop.beginTime) + shop.lengthSeconds < TimeOffSetManager::getServerUTCSecond();
    if (over) toast("WALKMALL_CLOSED");
    return !over;
}

void TradeCell::duihuanClick() {
    const std::optional<Trade> trade = tradeOf(merchant_, id_);
    if (!trade || !bagRoom(trade->places) || !runs(merchant_)) return;
    // Goes through all the costs, also those beyond the two that the cell has room to show.
    const bool canPay = std::ranges::all_of(trade->costs, [&](const RewardItem& cost) { return isHeld(cost, merchant_); });
    if (canPay) mainScene().enterActivityMallTip(id_, merchant_);
    else toast("ACTIVITY_MALL_HAVE_NOT_THING");
}

// ================================================================ The question before it

class ActivityMallTip : public Screen<ActivityMallTip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss).click("quxiao", &Self::dismiss).click("queding", &Self::queding);
    }
    void show(int id, MallType);

private:
    void queding();

    int id_ = 0;
    MallType merchant_{0};
    BIND(Label, duihuangongshi)
};
SCREEN(ActivityMallTip)

void GameMainScene::enterActivityMallTip(int id, MallType merchant) {
    if (auto* s = showLocked<ActivityMallTip>(2, 1014)) s->show(id, merchant);
}

static std::string inWords(const RewardItem& thing) {
    const ItemTableData* item = itemOf(thing);
    // A thing with no item row still gives its count, with an empty name before it.
    return format("%s x%d", item ? item->name : "", thing.count);
}

void ActivityMallTip::show(int id, MallType merchant) {
    id_ = id;
    merchant_ = merchant;
    const std::optional<Trade> trade = tradeOf(merchant, id);
    if (!trade) return;
    std::string price = inWords(trade->costs[0]);
    // As in the cell, two costs at most are named, so the text reads like "A x3 + B x2 = C x1".
    if (trade->costs.size() > 1) price += " + " + inWords(trade->costs[1]);
    duihuangongshi->setString(price + " = " + inWords(trade->reward));
}

void ActivityMallTip::queding() {
    // Each merchant has its own request. The question closes right after sending and does not wait
    // for the reply.
    if (merchant_ == mysteriousMerchant) mainScene().NCAskActivityMallExchange(id_);
    else
        mainScene().request(STRUCT_NC_ACTIVITY_WALKSHOP_DUIHUAN{id_},
                            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_WALKSHOP_DUIHUAN Error!"});
    dismiss();
}

void closeTradeQuestion() { closeIfShown<ActivityMallTip>(); }

// ================================================================ The time

int endOf(int secondsLeft) {
    // Any negative input becomes -1, the mark for no end that showTimeLeft looks for. Otherwise 60
    // seconds left at server time 1000 give 1060, capped at INT_MAX to fit an int.
    return secondsLeft < 0 ? -1 : int(std::min<int64_t>(TimeOffSetManager::getServerUTCSecond() + secondsLeft, INT_MAX));
}

void showTimeLeft(Label& label, int end) {
    if (end >= 0) return countdown(label, end, clockText);
    // A countdown still running on this label has to stop first, or its next tick would write over
    // the dashes.
    stopCountdown(label);
    label.setString("--:--:--");
}
