// Takes weapons apart, many at once. He is asked first when one of them has grown.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/DivineWeapon/EquipRecycleSWCCB.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/shenbing.h"

using Uuids = std::vector<int64_t>;

// Lists the weapons that have no owner, adds up what the ticked ones give back and sends them off
// in one request. returnsOf() feeds both the total under the list and the cells of the question,
// passing over weapons that are gone. sellBtnClick() reaches takeApart() directly, or by way of
// the question when a chosen weapon has grown. Ticks live in chosen_, from which a cell takes its
// mark when it is filled. piecesComposed leads back to refresh(), which starts with no ticks.
static std::map<int, int> returnsOf(const Uuids& weapons) {
    std::map<int, int> items;
    for (const int64_t uuid : weapons)
        if (const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid))
            ShenBingUtils::GetShenBingFenJieReturnItem(*weapon, items);
    return items;
}

// Asks through the main scene, since both the list and the question end here, and the question has
// been dismissed by then.
static void takeApart(const Uuids& weapons) {
    mainScene().request(STRUCT_NCS_ROLE_SHENBING_FENJIE_REQUEST{weapons},
                        {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_FENJIE Error!"});
}

// ================================================================ The list

class EquipRecycleLayer_fastSell : public Screen<EquipRecycleLayer_fastSell, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::dismiss)
            .click("selectBtnClick", &Self::selectBtnClick, "selectBtn")
            .click("sellBtnClick", &Self::sellBtnClick, "sellBtn")
            .hear(piecesComposed, &Self::refresh);
    }
    void show() {
        refresh();
        list->scrollContainerToTop();
    }

private:
    void refresh();
    void loaded() override {
        setOperatorState();
        list->setCells(EquipRecycleSWCCB::gridOf({this, &Self::showWeapon}));
    }
    void showWeapon(Node* cell, size_t place);
    void toggle(EquipRecycleSWCCB&);
    void updateFenJie();
    void selectBtnClick();
    void sellBtnClick();

    // free_ follows the grid's places, and chosen_ holds some of the same uuids, none twice.
    Uuids free_, chosen_;
    BIND(LongGrid, list)
    BIND(Label, emptyTip, lblNum)
};
SCREEN(EquipRecycleLayer_fastSell)

void GameMainScene::enterEquipRecycleLayer_fastSell() {
    if (auto* s = pop<EquipRecycleLayer_fastSell>(1)) {
        s->show();
        s->setVisible(true);
    }
}

void EquipRecycleLayer_fastSell::refresh() {
    std::vector<const ShenBing*> free;
    for (const auto& [uuid, weapon] : Role::self()->getAllShenBing())
        if (!weapon->info.ownerUuid) free.push_back(weapon);
    std::ranges::stable_sort(free, Role::SortShenBingFunction);

    // Both lists are renewed before the grid is updated, because filling a cell reads them. A
    // weapon already taken apart must not stay chosen either.
    chosen_.clear();
    free_.clear();
    for (const ShenBing* weapon : free) free_.push_back(weapon->info.uuid);
    list->update(free_.size());
    emptyTip->setVisible(free_.empty());
    updateFenJie();
}

void EquipRecycleLayer_fastSell::showWeapon(Node* cell, size_t place) {
    auto& weapon = dynamic_cast<EquipRecycleSWCCB&>(*cell);
    weapon.show(free_[place]);
    // The count is 0 or 1, so it serves as the mark.
    weapon.setSelect(std::ranges::count(chosen_, free_[place]));
    weapon.tapped = {this, &Self::toggle};
}

// Indexing the map gives 0 when no star iron comes back, so an empty choice shows 0.
void EquipRecycleLayer_fastSell::updateFenJie() { lblNum->setString("%d", returnsOf(chosen_)[weapons::starIron]); }

void EquipRecycleLayer_fastSell::toggle(EquipRecycleSWCCB& cell) {
    // Erasing one means the tap takes the tick back; erasing none means it adds one.
    const bool wasChosen = std::erase(chosen_, cell.uuid);
    if (!wasChosen) chosen_.push_back(cell.uuid);
    cell.setSelect(!wasChosen);
    updateFenJie();
}

// The common ones, and no others: at most as many as one request can name.
void EquipRecycleLayer_fastSell::selectBtnClick() {
    constexpr size_t atOnce = 700;
    // Ticks set by hand go first, so rarer weapons drop out and the limit counts only what is
    // added below.
    chosen_.clear();
    for (const int64_t uuid : free_) {
        const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid);
        // Of 900 common weapons the first 700 in the list's order are taken. Weapons that are gone
        // or have no row are passed over.
        if (chosen_.size() < atOnce && weapon && weapon->row && weapon->row->bindingKind == weapons::boundToType)
            chosen_.push_back(uuid);
    }
    // Fills the cells again after chosen_ is complete, so that their marks agree with it.
    list->refill();
    if (chosen_.empty()) toast("ZHIYESHENBING_LIMIT");
    updateFenJie();
}

void EquipRecycleLayer_fastSell::sellBtnClick() {
    if (chosen_.empty()) return toast("SHENBING_NONE_CHOSEN");
    // One grown weapon is enough to bring up the question, which then covers all that were chosen.
    if (std::ranges::any_of(chosen_, [](int64_t uuid) { return hasGrown(uuid); }))
        mainScene().enterEquipRecycleLayer_fastSellTip(chosen_);
    else takeApart(chosen_);
}

// ================================================================ The question

class EquipRecycleLayer_fastSellTip : public Screen<EquipRecycleLayer_fastSellTip, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss).click("OKClick", &Self::OKClick, "OK"); }
    void show(const Uuids&);

private:
    void loaded() override { setOperatorState(); }
    void OKClick() {
        dismiss();
        takeApart(weapons_);
    }

    // A copy of the choice, so OK takes apart just what was asked about even if the list behind is
    // refreshed meanwhile.
    Uuids weapons_;
    BoundList<CommCell_item> items_{*this, "item%d", 1, 3};    // stars, stages and inscriptions cost one each
    BIND(Node, row)
};
SCREEN(EquipRecycleLayer_fastSellTip)

void GameMainScene::enterEquipRecycleLayer_fastSellTip(const Uuids& weapons) {
    if (auto* s = pop<EquipRecycleLayer_fastSellTip>(2)) {
        s->show(weapons);
        s->setVisible(true);
    }
}

void EquipRecycleLayer_fastSellTip::show(const Uuids& weapons) {
    weapons_ = weapons;
    // The map is ordered by item id, so the cells show the returned items in that order.
    const std::map<int, int> returned = returnsOf(weapons);
    auto next = returned.begin();
    for (const auto& cell : items_) {
        cell->setVisible(next != returned.end());
        // Goes on instead of stopping, so that every cell left over is hidden too.
        if (next == returned.end()) continue;
        cell->setInfo({.kind = DropKind::Item, .id = next->first, .count = next->second}, false);
        ++next;
    }
    constexpr float halfCell = 80;
    // Moves the row half a cell for each empty one, which keeps the filled cells in the middle:
    // one item in three cells leaves two empty and moves it by 160. The floor of 0 prevents a move
    // to the left.
    row->setPositionX(halfCell * float(std::max(items_.size() - int(returned.size()), 0)));
}
