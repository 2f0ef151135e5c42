// Treasures are taken apart: one, with a list of what it gives back, or all of some classes. The bag shows the replies.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Treasure/treasure.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/TreasureRules.h"
#include "protocol/treasure.h"

// ================================================================ One

class BaoWuFJPreview : public Screen<BaoWuFJPreview, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkButtonClick", &Self::OkButtonClick, "OKButton").click("CancelButtonClick", &Self::dismiss, "CancelButton");
    }
    // Has to follow each opening, as it sets both the list and the treasure that OK will take
    // apart.
    void setUUID(TreasureRef);

private:
    void OkButtonClick();

    // Kept as a reference with its uuid, so that OK can test it again.
    TreasureRef treasure_;
    BIND(NewScrollViewV2, list)
};
SCREEN(BaoWuFJPreview)

void GameMainScene::enterBaowuFenjiePreview(int64_t treasure) {
    if (auto* s = showLocked<BaoWuFJPreview>(1, 20)) s->setUUID(treasure);
}

void BaoWuFJPreview::setUUID(TreasureRef treasure) {
    treasure_ = treasure;
    // A reference to no treasure gives an empty list.
    std::vector<RewardItem> yield = treasure ? decomposeYieldOf(*treasure.get()) : std::vector<RewardItem>();
    // Parts the cell can't show are dropped first, so they leave no gaps in the grid.
    std::erase_if(yield, std::not_fn(BagGiftOpenInfoCCB::isValidData));
    fillList<BagGiftOpenInfoCCB>(*list, yield,
                                 [](BagGiftOpenInfoCCB& cell, const RewardItem& part) { cell.setData(part, false); },
                                 {.flow = Flow::Grid, .columns = 4});
}

void BaoWuFJPreview::OkButtonClick() {
    // Tested again at the tap, since time has passed since the list was drawn. Without a treasure,
    // OK merely closes the pop-up.
    if (treasure_)
        mainScene().request(STRUCT_NCS_ROLE_TREASURE_DECOMPOSE_REQUEST{treasure_.uuid},
                            {.wait = true, .once = true, .log = "SendData NCS_ROLE_TREASURE_DECOMPOSE Error!"});
    dismiss();
}

// ================================================================ Whole classes

class BaoWuFenJie : public Screen<BaoWuFenJie, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // The three marks share flip, which gets the bound value as its index into ticks_.
        s.click("BlueClick", &Self::flip, {}, Blue)
            .click("PurpleClick", &Self::flip, {}, Purple)
            .click("GoldClick", &Self::flip, {}, Gold)
            .click("ok", &Self::ok)
            .click("close", &Self::dismiss)
            .click("esc", &Self::dismiss);
    }
    void show();

private:
    // Marks is the count and sizes ticks_, so it has to stay last.
    enum Mark { Blue, Purple, Gold, Marks };
    // The visibility of a tick is the only record of the choice; ok reads it back from there.
    void flip(int mark) { ticks_[mark]->setVisible(!ticks_[mark]->isVisible()); }
    void ok();

    // In the order of Mark.
    Bound<Node> ticks_[Marks]{{*this, "SelectedBlue"}, {*this, "SelectedPurple"}, {*this, "SelectedGold"}};
};
SCREEN(BaoWuFenJie)

void GameMainScene::enterBaowuFenjie() {
    if (auto* s = showLocked<BaoWuFenJie>(1, 21)) s->show();
}

// Each opening starts with blue alone ticked, whatever was chosen before. The loop finds it by
// comparing addresses.
void BaoWuFenJie::show() {
    for (const Bound<Node>& tick : ticks_) tick->setVisible(&tick == &ticks_[Blue]);
}

void BaoWuFenJie::ok() {
    std::vector<int32_t> classes;
    // Pairs each tick with the class code the request needs, as Mark is only an index on this
    // screen.
    for (const auto& [mark, code] :
         {std::pair{Blue, TreasureClass::Blue}, {Purple, TreasureClass::Purple}, {Gold, TreasureClass::Gold}})
        if (ticks_[mark]->isVisible()) classes.push_back(code);
    const auto isTicked = [&](const auto& entry) {
        // A treasure without a table row has no class to compare and never counts. The count is
        // used as yes or no.
        return entry.second->row && std::ranges::count(classes, classOf(*entry.second->row));
    };
    // True also when nothing is ticked, as no treasure can match an empty list.
    if (std::ranges::none_of(Role::self()->getAllTreasure(), isTicked)) toast("TREASURE_FENJIE_NONE");
    else
        mainScene().request(STRUCT_NCS_ROLE_TREASURE_QUICK_DECOMPOSE_REQUEST{classes},
                            {.wait = true, .once = true, .log = "SendData NCS_ROLE_TREASURE_QUICK_DECOMPOSE Error!"});
    // With no tick the pop-up stays open for a choice. With purple ticked and no purple treasure
    // owned, the toast comes, nothing is sent and it closes.
    if (!classes.empty()) dismiss();
}
