// The pieces that may go into one place of the furnace.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/EquipRecycle/EquipRecycleItemCCB.h"
#include "Classes/GameMain/Items/EquipRecycle/EquipRecycleLayer.h"
#include "Classes/GameMain/Items/EquipRecycle/composing.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/LongGrid.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"

// show gathers the candidates and marks the piece already in this place. Taps only change chosen_;
// the furnace is touched by OKBtnClick alone, so closing the pop-up leaves it as it was.
class EquipRecycleSelect : public Screen<EquipRecycleSelect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("OKBtnClick", &Self::OKBtnClick, "OKBtn")
            .click("GotoBuyBtnClick", &Self::GotoBuyBtnClick);
    }
    void show(const std::vector<int64_t>& slots, int slot);

private:
    void loaded() override;
    void showPiece(Node* cell, size_t place);
    void choose(int64_t uuid);
    void OKBtnClick();
    void GotoBuyBtnClick();

    // A cell's place in the list is its index in here, so this has to be complete before the list
    // is shown.
    std::vector<int64_t> candidates_;
    int64_t chosen_ = 0;
    int slot_ = 0;
    BIND(LongGrid, list)
    BIND(Node, NodeNULL, none, noMore)
};
SCREEN(EquipRecycleSelect)

void GameMainScene::enterEquipCompoundSelect(const std::vector<int64_t>& slots, int slot) {
    if (auto* s = pop<EquipRecycleSelect>(1)) {
        s->show(slots, slot);
        s->setVisible(true);
    }
}

// Of the class that lies in the furnace already; else of every class whose next one is open.
static std::vector<const Equip*> fitting(const std::vector<int64_t>& slots) {
    std::vector<const Equip*> pieces;
    const auto add = [&](int classId) {
        const std::vector<Equip*> more = Role::self()->getQualityEquip(classId);
        pieces.insert(pieces.end(), more.begin(), more.end());
    };
    // One filled place fixes the class, even if it is the very place being changed. If that piece
    // is no longer found, the list stays empty.
    if (const auto first = std::ranges::find_if(slots, [](int64_t uuid) { return uuid > 0; }); first != slots.end()) {
        if (const Equip* piece = Role::self()->getEquipByUUID(*first)) add(piece->getEquipStrengthId());
        return pieces;
    }
    for (const auto& [id, row] : EquipQualityTableData::dataMap) {
        const EquipQualityTableData* next = nextClassOf(id);
        // The walk ends here instead of skipping, so what comes later in dataMap isn't offered.
        if (!next || !row->composable) break;
        if (isClassOpen(*next)) add(id);
    }
    return pieces;
}

void EquipRecycleSelect::loaded() {
    setOperatorState();
    list->setCells({.make = []() -> Node* { return EquipRecycleItemCCB::createInstance(); },
                    .fill = {this, &Self::showPiece},
                    .pitch = {110, 150},
                    .columns = 5});
}

void EquipRecycleSelect::show(const std::vector<int64_t>& slots, int slot) {
    slot_ = slot;
    const int64_t mine = size_t(slot) < slots.size() ? slots[size_t(slot)] : 0;
    candidates_.clear();
    // Leaves out what lies in the other places, so no piece goes in twice, but keeps this place's
    // own. With slots {7, 9, 0, 0} and slot 1, piece 9 is offered and marked, and 7 is not.
    for (const Equip* piece : fitting(slots))
        if (const int64_t uuid = piece->info.uuid; uuid == mine || !std::ranges::count(slots, uuid)) candidates_.push_back(uuid);
    NodeNULL->setVisible(candidates_.empty());
    // Tells apart the two reasons for an empty list: no piece to begin with, or no more of the
    // class already begun.
    const bool begun = std::ranges::any_of(slots, [](int64_t uuid) { return uuid > 0; });
    none->setVisible(!begun);
    noMore->setVisible(begun);
    chosen_ = mine;
    list->show(candidates_.size());
}

void EquipRecycleSelect::showPiece(Node* cell, size_t place) {
    auto& piece = dynamic_cast<EquipRecycleItemCCB&>(*cell);
    piece.setUUID(candidates_[place], candidates_[place] == chosen_);
    piece.tapped = {this, &Self::choose};
}

void EquipRecycleSelect::choose(int64_t uuid) {
    // 0 arrives here when the marked piece is tapped again. The refill moves the mark, as the
    // cells don't do it themselves.
    chosen_ = uuid;
    list->refill();
}

void EquipRecycleSelect::OKBtnClick() {
    // Taking the choice back doesn't clear the place in the furnace; with nothing chosen, OK only
    // shows the toast and the pop-up stays.
    if (!chosen_) return toast("EQUIP_NO_SELECT_TIPS");
    putIntoFurnace(slot_, chosen_);
    dismiss();
}

void EquipRecycleSelect::GotoBuyBtnClick() {
    dismiss();
    // Tab 0 and panel 0 are the equipment's boxes.
    if (functionOpen(Building::Smith)) mainScene().enterEquipRecycle(true, 0, 0);
}
