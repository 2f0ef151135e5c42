// Composes many pieces at once: a row for each class, and how many of the next he wants.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/EquipRecycle/composing.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"

// A row's numbers run from show, which fixes the class and the owned count, through the plus and
// minus buttons, to composeEquipment. Rows send nothing until ComposeBtn is clicked.
class EquipRecycleAllComposeCCB : public Screen<EquipRecycleAllComposeCCB> {
public:
    static void describe(Spec& s) {
        s.click("ComposeBtnClick", &Self::ComposeBtnClick, "ComposeBtn")
            .click("addBuyNumOne", &Self::addBuyNumOne, "add1")
            .click("decBuyNumOne", &Self::decBuyNumOne, "dec1");
    }
    void show(const EquipQualityTableData& from, const EquipQualityTableData& to);

private:
    void refreshUI();
    void addBuyNumOne();
    void decBuyNumOne();
    void ComposeBtnClick();

    // chosen_ counts the new pieces to be made, not those melted for them, and stays between 0 and
    // owned_ / piecesForOne.
    int class_ = 0, owned_ = 0, chosen_ = 0;
    BIND(MenuItem, ComposeBtn, add1, dec1)
    BIND(Node, NodeOpen, NodeClose)
    BIND(Label, lblCost, lblNum, lblOwn, lblType1, lblType2, lblUnlockLv)
};
SCREEN(EquipRecycleAllComposeCCB)

class EquipRecycleAllCompose : public Screen<EquipRecycleAllCompose, PopLayerInterface> {
public:
    // The smithy broadcasts equipmentComposed after a success. The rows are then built anew, so
    // owned counts are read again and each chosen number is back at 0.
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::dismiss, "closeBtn").hear(equipmentComposed, &Self::show); }
    void show();

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, list)
};
SCREEN(EquipRecycleAllCompose)

void GameMainScene::enterEquipBatchCompound() {
    if (auto* s = pop<EquipRecycleAllCompose>(1)) {
        s->show();
        s->setVisible(true);
    }
}

void EquipRecycleAllCompose::show() {
    list->clearItem();
    // A class without a next one has nothing to become, so the top of the ladder gets no row.
    for (const auto& [id, row] : EquipQualityTableData::dataMap)
        if (const EquipQualityTableData* next = nextClassOf(id); next && row->composable)
            addCell<EquipRecycleAllComposeCCB>(*list).show(*row, *next);
    list->align({});
}

void EquipRecycleAllComposeCCB::show(const EquipQualityTableData& from, const EquipQualityTableData& to) {
    // The level that counts is that of the class to be made, not of the one melted.
    const bool open = isClassOpen(to);
    class_ = from.id;
    owned_ = int(Role::self()->getQualityEquip(class_).size());
    lblType1->setString(from.type);
    lblType2->setString(to.type);
    lblOwn->setString("%d", owned_);
    NodeOpen->setVisible(open);
    NodeClose->setVisible(!open);
    lblUnlockLv->setString("%d", to.unlockLevel);
    refreshUI();
}

void EquipRecycleAllComposeCCB::refreshUI() {
    lblCost->setString("%d", EquipQualityTableData::getById(class_)->composeCost * chosen_);
    lblNum->setString("%d", chosen_);
    // With dec1 disabled at 0, decBuyNumOne needs no check of its own against going below it.
    for (MenuItem* button : {&*ComposeBtn, &*dec1}) button->setEnabled(chosen_ > 0);
}

void EquipRecycleAllComposeCCB::addBuyNumOne() {
    // Whole division drops the rest: with four pieces for one, 11 owned allow 2, and the third tap
    // gets the toast.
    if (chosen_ >= owned_ / piecesForOne) return toast("EQUIP_NO_NUM");
    ++chosen_;
    refreshUI();
}

void EquipRecycleAllComposeCCB::decBuyNumOne() {
    --chosen_;
    refreshUI();
}

// Turns results back into pieces: 2 chosen at four each ask toMelt for at most 8.
void EquipRecycleAllComposeCCB::ComposeBtnClick() { composeEquipment(class_, toMelt(class_, size_t(chosen_ * piecesForOne))); }
