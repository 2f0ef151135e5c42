// Sells many spare heroes and variant pieces at once, after a warning when a grown hero is among them.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Strengthen/RapidTap.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/LongGrid.h"
#include "Classes/GameMain/widgets/Star.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagLists.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "protocol/MessageId.h"

using Selection = std::map<int64_t, int>;    // counts by unique id

// One hero, or one stack of pieces.
class BagLayer_fastCCB : public Screen<BagLayer_fastCCB> {
public:
    static void describe(Spec& s) {
        s.click("itemBtnClick", &Self::itemBtnClick, "itemBtn").click("deleteBtnClick", &Self::deleteBtnClick, "deleteBtn");
    }
    void setData(const Item&, int chosen);

    Callback<int64_t, int> chose;    // so many of this thing

private:
    // The room that is left goes to add, and the chosen number goes to remove: with 3 chosen of 10
    // they get 7 and 3.
    void itemBtnClick() { choose(chosen_ + taps_.add(maximum_ - chosen_)); }
    void deleteBtnClick() { choose(chosen_ - taps_.remove(chosen_)); }
    void choose(int count);
    void showChosen();

    int64_t uuid_ = 0;
    int maximum_ = 0, chosen_ = 0;
    RapidTap taps_{*this};
    BIND(Sprite, icon)
    BIND(Star, xingxing)
    BIND(Label, num, chosenNum)
    BIND(Node, deleteBtn, chosenMark)
};
SCREEN(BagLayer_fastCCB)

class BagLayer_fastSell : public Screen<BagLayer_fastSell, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::dismiss)
            .click("selectBtnClick", &Self::selectBtnClick, "selectBtn")
            .click("sellBtnClick", &Self::sellBtnClick, "sellBtn")
            .reply(&Self::sold, MessageId::ItemSellQuick);
    }
    void sendMessage();

private:
    void loaded() override;
    void refreshVector();
    void showThing(Node* cell, size_t place);
    void showTotal();
    Selection selection() const;
    void choose(int64_t uuid, int count);
    void selectBtnClick();
    void sellBtnClick();
    void sold(const STRUCT_NS_ROLE_ITEM_SELL_RESULT&);

    // Unique ids instead of pointers: a thing may leave the bag while the list is open, and a
    // lookup then finds nothing.
    std::vector<int64_t> things_;
    // May hold counts of 0 and things that have gone, so totals and requests go through
    // selection() and not straight to this map.
    Selection chosen_;
    BIND(LongGrid, list)
    BIND(Label, lblNum)
    BIND(Node, emptyTip)
};
SCREEN(BagLayer_fastSell)

// What the chosen heroes give back.
class BagLayer_fastSellTip : public Screen<BagLayer_fastSellTip, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick, "OK").click("menuCallbackClose", &Self::dismiss); }
    void setHeroByUUIDs(const Selection&);

private:
    void loaded() override { setOperatorState(); }
    // The tip doesn't keep what it was filled with. The sale is sent by the layer below, from the
    // choice that layer holds at that moment.
    void OKClick() { calls::sendFastSale(); }

    BIND(NewScrollViewV2, list)
};
SCREEN(BagLayer_fastSellTip)

void GameMainScene::enterBagOneBtnSell() {
    if (auto* s = pop<BagLayer_fastSell>(1)) s->setVisible(true);
}

void GameMainScene::enterBagLayer_fastSellTip(const Selection& countByItem) {
    // Opens on level 2, while the sale itself is on level 1 and stays there to send the request.
    if (auto* s = pop<BagLayer_fastSellTip>(2)) {
        s->setHeroByUUIDs(countByItem);
        s->setVisible(true);
    }
}

void calls::sendFastSale() {
    if (auto* s = mainScene().live<BagLayer_fastSell>()) s->sendMessage();
}

void BagLayer_fastSell::loaded() {
    setOperatorState();
    // The grid has to know how to make and fill its cells before refreshVector gives it a number
    // of things.
    list->setCells({.make = []() -> Node* { return BagLayer_fastCCB::createInstance(); },
                    .fill = {this, &Self::showThing},
                    .pitch = {108, 146},
                    .columns = 5});
    refreshVector();
}

// ---- How they draw themselves

void BagLayer_fastCCB::setData(const Item& thing, int chosen) {
    const ROLE_ITEM_INFO& info = thing.info;
    // When the cell passes to another thing, the run of quick taps starts afresh and doesn't carry
    // over. The exchange stores the new id and compares the old one in a single step.
    if (std::exchange(uuid_, info.uuid) != info.uuid) taps_.reset();
    maximum_ = info.count;
    chosen_ = chosen;
    initItemIconWithID(*icon, info.itemId, {.awakening = info.jueXingLevel});
    xingxing->show(starsOfRow(info.heroStar));
    num->setString(levelText(info.level));
    showChosen();
}

void BagLayer_fastCCB::showChosen() {
    deleteBtn->setVisible(chosen_ > 0);
    chosenMark->setVisible(chosen_ > 0);
    // Only a stack shows numbers, such as 3/10; for a single hero the mark is enough.
    chosenNum->setString(maximum_ > 1 ? format("%d/%d", chosen_, maximum_) : "");
}

// Redraws this cell by itself and then tells the layer, which only has to store the count and
// renew the total.
void BagLayer_fastCCB::choose(int count) {
    chosen_ = count;
    showChosen();
    chose(uuid_, count);
}

// Starts over with the things that can be sold now and drops the former choice. The choice is
// cleared before showTotal, so the total falls back to that of an empty selection.
void BagLayer_fastSell::refreshVector() {
    things_.clear();
    chosen_.clear();
    for (const Item* thing : bagLists::getFastSellItems()) things_.push_back(thing->info.uuid);
    list->update(things_.size());
    emptyTip->setVisible(things_.empty());
    showTotal();
}

void BagLayer_fastSell::showThing(Node* cell, size_t place) {
    const Item* thing = Role::self()->bag.getByUUID(things_[place]);
    cell->setVisible(thing);    // sold or used up since
    if (!thing) return;
    auto& shown = dynamic_cast<BagLayer_fastCCB&>(*cell);
    shown.chose = {this, &Self::choose};
    // The choice lives in the layer, not in the cell, so a cell that is filled again gets the
    // right count back from chosen_.
    shown.setData(*thing, valueIn(chosen_, thing->info.uuid));
}

void BagLayer_fastSell::choose(int64_t uuid, int count) {
    // Taking the last one away leaves an entry of 0, which selection() drops.
    chosen_[uuid] = count;
    showTotal();
}

// Without what has left the bag since it was chosen.
Selection BagLayer_fastSell::selection() const {
    Selection chosen = chosen_;
    // Drops an entry with a count below 1 as well as one whose thing is no longer found, so
    // callers may look up what remains without a check for null.
    std::erase_if(chosen, [](const auto& entry) { return entry.second < 1 || !Role::self()->bag.getByUUID(entry.first); });
    return chosen;
}

void BagLayer_fastSell::showTotal() {
    int64_t total = 0;
    // The value of one piece times the number chosen: 3 pieces worth 50 each add 150.
    for (const auto& [uuid, count] : selection())
        countOn(total, product(sellValueOf(Role::self()->bag.getByUUID(uuid)->info), count));
    lblNum->setString("%d", total);
}

// Adds up what the chosen heroes give back. Stacks of pieces are passed over, since no hero is
// found under their id. Items are gathered by item id: two heroes that return 5 and 7 of the same
// item make one entry of 12. The coins come last, in an entry of their own.
void BagLayer_fastSellTip::setHeroByUUIDs(const Selection& chosen) {
    constexpr int powerCoin = 2400100;
    std::map<int, int64_t> returned;
    int64_t money = 0;
    for (const auto& [uuid, count] : chosen)
        if (const Hero* hero = Role::self()->getHeroByUUID(uuid)) {
            for (const auto& [itemId, number] : RoleAssist::getHeroRebornReturnItems(hero, false)) returned[itemId] += number;
            countOn(money, sellValueOf(hero->info));
        }

    std::vector<RewardItem> back;
    // An item whose sum is 0 or less gets no cell.
    for (const auto& [itemId, number] : returned)
        if (number > 0) back.push_back({.kind = DropKind::Item, .id = itemId, .count = toInt(double(number))});
    back.push_back({.kind = DropKind::QianZhiCoins, .id = powerCoin, .count = toInt(double(money))});
    const auto fill = [](CommCell_item& cell, const RewardItem& reward) { cell.setInfo(reward, false); };
    fillList<CommCell_item>(*list, back, fill, {.flow = Flow::Grid, .columns = 4});
}

// ---- What each tap does

void BagLayer_fastSell::selectBtnClick() {
    // Limits the entries, not the units: a stack of 50 pieces counts as one.
    constexpr size_t mostEntries = 200;
    constexpr int highestCommon = 2;
    if (things_.empty()) {
        toast("BAG_JIYI_NOSELL");
        return;
    }
    // What he chose by hand before counts towards the limit too.
    size_t entries = selection().size();
    bool chosenBefore = false;
    for (const int64_t uuid : things_) {
        if (entries >= mostEntries) {
            toast("SELECT_COUNT_MAX");
            break;
        }
        const Hero* hero = Role::self()->getHeroByUUID(uuid);
        if (!hero) continue;
        // A reference into the map, so the assignment below changes the choice itself. A hero not
        // chosen yet gets an entry of 0 here.
        int& chosen = chosen_[uuid];
        chosenBefore |= chosen == hero->info.count;
        // Heroes of rarity 3 and above are left for him to choose by hand, as are heroes without a
        // row in the table.
        if (!hero->row || hero->row->rarity > highestCommon) continue;
        // Grows only for a hero that wasn't chosen yet. From 198 entries two more heroes fit; at
        // the next thing the count is 200 and the loop stops with a toast.
        entries += chosen == 0;
        chosen = hero->info.count;
    }
    if (chosenBefore || entries == 0) toast("NO_SSR_HERO");
    // The loop changed chosen_ without the cells knowing, so they have to be filled again to show
    // it.
    list->refill();
    showTotal();
}

// Ends in one of three ways: a toast if nothing is chosen, the warning if at least one chosen hero
// has grown, or else the sale at once. From the warning, OK leads back to sendMessage.
void BagLayer_fastSell::sellBtnClick() {
    const Selection chosen = selection();
    const auto grown = [](const auto& entry) { return hasGrown(entry.first); };
    if (chosen.empty()) toast("BAG_JIYI_SELL");
    else if (std::ranges::any_of(chosen, grown)) mainScene().enterBagLayer_fastSellTip(chosen);
    else sendMessage();
}

void BagLayer_fastSell::sendMessage() {
    STRUCT_NCS_ROLE_ITEM_SELL_QUICK sale;
    // Takes the selection anew, as things may have left the bag while the warning was open. If
    // none remain, no request is sent.
    for (const auto& [uuid, count] : selection()) sale.items.push_back({uuid, count});
    if (!sale.items.empty()) request(sale, {.once = true});
}

// ---- What the reply does

void BagLayer_fastSell::sold(const STRUCT_NS_ROLE_ITEM_SELL_RESULT& r) {
    // The warning may still lie on top when the reply comes. The :: picks the free function over
    // this layer's member of the same name.
    if (auto* warning = mainScene().live<BagLayer_fastSellTip>(); warning && warning->isVisible()) ::dismiss(*warning);
    if (!r.success) toast("EQUIP_LVUP_GOLD_UNKNOWN");
    mainScene().enterGiftBagPrompt(r.rewards);
    // Rebuilds the list from the bag after either result, so the former choice is dropped even
    // when the sale failed.
    refreshVector();
    broadcast(heroesSold);
}
