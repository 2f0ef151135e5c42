// The ladder of all classes of equipment, with the level that opens each.
#include "Classes/GameMain/Items/EquipRecycle/composing.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/ItemTables.h"

// One rung of the ladder. It only reads its table row and the player's level, and takes no clicks.
class EquipRecyclePreviewCCB : public Screen<EquipRecyclePreviewCCB> {
public:
    void show(const EquipQualityTableData&);

private:
    BIND(Sprite, Icon, picture)
    BIND(Label, lblType, lblPro, lblMaxLv, lblMaxStar, lblUnlockLv)
    BIND(Node, Star_NO, titleMaxStar, NodeClose, Arrow, effect)
};
SCREEN(EquipRecyclePreviewCCB)

class EquipRecyclePreview : public Screen<EquipRecyclePreview, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::dismiss, "closeBtn"); }
    void show() {
        setOperatorState();
        const auto fill = [](EquipRecyclePreviewCCB& cell, const auto& row) { cell.show(*row.second); };
        // The rungs stand in the order of dataMap, and classes that can't be composed are listed
        // too.
        fillList<EquipRecyclePreviewCCB>(*list, EquipQualityTableData::dataMap, fill);
        setVisible(true);
    }

private:
    BIND(NewScrollViewV2, list)
};
SCREEN(EquipRecyclePreview)

void GameMainScene::enterEquipCompoundShowLayer() {
    if (auto* s = pop<EquipRecyclePreview>(1)) s->show();
}

void EquipRecyclePreviewCCB::show(const EquipQualityTableData& row) {
    // A negative starCap means that the class has no stars at all; a cap of 0 would still be shown
    // as a number.
    const bool hasStars = row.starCap >= 0;
    lblType->setString(row.type);
    lblPro->setString("%d", row.property);
    lblMaxLv->setString("%d", row.levelCap);
    lblMaxStar->setString("%d", row.starCap);
    Star_NO->setVisible(!hasStars);
    // Hides the number written above together with its title, so a negative cap is never seen.
    for (Node* part : std::initializer_list<Node*>{&*lblMaxStar, &*titleMaxStar}) part->setVisible(hasStars);
    lblUnlockLv->setString("%d", row.unlockLevel);
    NodeClose->setVisible(!isClassOpen(row));
    // The arrow follows the table's composable flag alone, whether or not the player's level opens
    // the next class.
    Arrow->setVisible(row.composable);
    // Colour rows are numbered one above the quality: quality 0 takes the frame of row 1. Without
    // such a row the frame stays as it is.
    if (const auto* colour = ItemQualityColorTableData::getById(row.quality + 1)) Icon->initWithFile(colour->frame);
    picture->initWithFile(row.icon);
    if (row.animation > 0 && !row.animationName.empty()) loopIn(*effect, row.animation, row.animationName);
}
