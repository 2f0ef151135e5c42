/*
 * Opens the screen of a weapon's growth and puts one of its pages in front. The kind of growth
 * serves as the index into the page holders, so their order must match the enum. The chosen page
 * then draws the weapon itself, either plainly or as a celebration of a step just made.
 */
#include "Classes/GameMain/Items/DivineWeapon/SuperWeaponStrengthen.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"

SCREEN(SuperWeaponStrengthen)

// As a page of its own; no button leads there.
void GameMainScene::enterSuperWeaponStrengthen(int64_t weapon) {
    if (!serverAllows(Module::DivineWeapons)) return;
    if (auto* s = page<SuperWeaponStrengthen>()) {
        setCurrentLayerState(Page::DivineWeaponStrengthen);
        s->setVisible(true);
        // A uuid that finds no weapon leaves the screen open with nothing drawn for it.
        if (const ShenBing* shown = Role::self()->getShenBingByUUID(weapon)) s->show(*shown, WeaponGrowth::Stars);
    }
}

void SuperWeaponStrengthen::show(const ShenBing& weapon, WeaponGrowth kind, bool celebrates) {
    for (int i = 0; const auto& holder : pages_) holder->setVisible(i++ == int(kind));
    // The holders are known as plain nodes, so the cast finds the GrowthPage side of the same
    // object. If there is none, the holder is visible but nothing is drawn.
    auto* page = dynamic_cast<GrowthPage*>(pages_[int(kind)].get());
    if (!page) return;
    if (celebrates) page->celebrate(weapon);
    else page->show(weapon);
}
