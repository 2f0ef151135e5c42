// All stages of a weapon's forging, with the one that it has reached.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"

class SuperWeaponForge_previewCCB : public Screen<SuperWeaponForge_previewCCB> {
public:
    // Fills one line of the list; current marks the stage that the weapon has reached.
    void setData(const ShenBingForgingTableData& row, bool current) {
        lv_txt->setString(textOf("SW_FORGE_LEVEL", row.stage));
        // The table holds the reduction as a fraction and the text shows per cent: 0.05 becomes 5.
        property_txt->setString(textOf("SW_FORGE_ATTR", row.damageReduction * 100));
        // Both labels get a colour in either case, green for the reached stage and nearly white
        // for the others, so a cell that is filled again keeps nothing of its earlier state.
        for (Label* label : {&*lv_txt, &*property_txt}) label->setColor(current ? Color{133, 255, 82} : Color{254, 255, 255});
    }

private:
    BIND(Label, lv_txt, property_txt)
};
SCREEN(SuperWeaponForge_previewCCB)

class SuperWeaponForge_preview : public Screen<SuperWeaponForge_preview, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &Self::dismiss, "qianghuaBtn"); }
    void show(const ShenBing& weapon) {
        setOperatorState();
        const auto fill = [&](SuperWeaponForge_previewCCB& cell, const ShenBingForgingTableData* row) {
            // Compared by stage number, not by place in the list. If no row has the weapon's
            // stage, no line is green.
            cell.setData(*row, row->stage == weapon.info.forgingStage);
        };
        // The rows are chosen by item id, so two weapons of the same kind list the same stages and
        // differ only in the green line.
        fillList<SuperWeaponForge_previewCCB>(*info_scrollview, ShenBingForgingAssist::getTableDataByID(weapon.info.itemId),
                                              fill);
    }

private:
    BIND(NewScrollViewV2, info_scrollview)
};
SCREEN(SuperWeaponForge_preview)

void GameMainScene::enterSuperWeaponForge_preview(int64_t weapon) {
    if (auto* s = pop<SuperWeaponForge_preview>(1)) {
        if (const ShenBing* shown = Role::self()->getShenBingByUUID(weapon)) s->show(*shown);
        s->setVisible(true);
    }
}
