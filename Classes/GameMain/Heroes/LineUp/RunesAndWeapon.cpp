/*
 * Draws one hero's runes and divine weapon and turns taps on them into the pages where they are
 * changed. show remembers the hero, draws everything and ends with refreshTips, which can also be
 * called alone to renew the hints for the same hero. The hints and the taps work from the
 * remembered hero and do nothing while there is none. Level, runes and weapon are read from him
 * each time, not copied.
 */
#include "Classes/GameMain/Heroes/LineUp/RunesAndWeapon.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/WeaponMarks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/RuneRules.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/names/Building.h"

SCREEN(LineUpRunesAndWeapon)

void LineUpRunesAndWeapon::describe(Spec& s) {
    s.click("RuneBtn1Click", &Self::openRunePage, "RuneBtn1")
        .click("RuneBtn2Click", &Self::openRuneList, "RuneBtn2")
        .click("menuCallBackSuperWeapon", &Self::openWeapon);
}

void LineUpRunesAndWeapon::loaded() {
    // The bubbles are set moving here because refreshTips just shows or hides them.
    bob(*bubble_SW_star);
    bob(*bubble_SW_step);
}

// ---- Drawing

void LineUpRunesAndWeapon::show(const Hero& hero) {
    hero_ = &hero;
    NodeFuWen->setVisible(FunctionInterface::isFunctionOpened(Building::Contest, false));
    NodeShenbing->setVisible(FunctionInterface::isFunctionOpened(Building::DivineWeapons, false));
    showRunes(hero);
    showWeapon(Role::self()->getShenBingByUUID(hero.shenBing));
    refreshTips();
}

void LineUpRunesAndWeapon::showRunes(const Hero& hero) {
    for (int slot = 0; slot < runeSlots; ++slot) {
        const bool open = hero.info.level >= runes::levelFor(slot);
        const int64_t uuid = runes::wornIn(hero.info, slot);
        // Lock, plus sign and icon are decided separately. A uuid that the bag doesn't know gives
        // neither a plus sign nor an icon.
        const Item* rune = Role::self()->bag.getByUUID(uuid);
        runeLock_[slot]->setVisible(!open);
        showBlinking(*runeAdd_[slot], open && !uuid);
        rune_[slot]->setVisible(rune && initItemIconWithID(*rune_[slot], rune->info.itemId));
    }
}

void LineUpRunesAndWeapon::showWeapon(const ShenBing* weapon) {
    // The node's visibility carries the whole test: it is hidden for no weapon, no table row or no
    // icon, and the return below then protects the uses of weapon.
    NodeWeaponWorn->setVisible(weapon && weapon->row && initItemIconWithID(*SW_icon, weapon->info.itemId));
    if (!NodeWeaponWorn->isVisible()) return;

    showForging(*superweapon_forge_img, weapon->info.forgingStage);
    // The stars count from 0, the level from 1: level 1 shows as 0.
    superweapon_starCCB->show(weapon->info.level - 1);
    const auto* awakening = ShenBingUtils::GetShenBingJueXingTableData(weapon->info.itemId, weapon->info.jueXingLevel);
    superweapon_step_img->setVisible(awakening && superweapon_step_img->initWithFile(awakening->picture));
    showWeaponGlow(*SWEffect, *weapon->row, awakening);
}

void LineUpRunesAndWeapon::refreshTips() {
    const Role& player = *Role::self();
    if (!hero_) return;
    bool rune = false;
    for (int slot = 0; slot < runeSlots; ++slot) rune = rune || player.isFuWenByIndex(hero_.uuid, slot);
    rune_tips->setVisible(rune);

    bool awaken = false, stage = false, star = false, inscription = false, forge = false;
    player.isShenBingTipUp(hero_.get()->shenBing, awaken, stage, star, inscription, forge);
    showBlinking(*SWAdd, player.isShenBingAddTip(hero_.uuid));
    // One hint at a time, by precedence: awaken, then stage, then the other three. If awaken and
    // star are both true, just bubble_SW_step shows.
    bubble_SW_step->setVisible(awaken);
    bubble_SW_star->setVisible(stage && !awaken);
    SWTip->setVisible((star || inscription || forge) && !awaken && !stage);
}

// ---- Taps

void LineUpRunesAndWeapon::openRunePage() {
    if (!hero_) return;
    if (hero_.get()->info.level < runes::levelFor(0)) toast("FUWEN_CHANGE_NEEDLV1");
    else mainScene().enterFightHeroInfo_RuneInfo(hero_.uuid);
}

void LineUpRunesAndWeapon::openRuneList() {
    if (!hero_) return;
    // The second button leads to slot 1, so that slot's level counts. A hero exactly at it may
    // enter, just as showRunes unlocks the slot.
    if (hero_.get()->info.level < runes::levelFor(1)) toast("FUWEN_CHANGE_NEEDLV");
    else mainScene().enterFightHeroInfo_Rune(hero_.uuid, 1);
}

void LineUpRunesAndWeapon::openWeapon() {
    if (!hero_) return;
    if (const int64_t weapon = hero_.get()->shenBing) mainScene().enterSuperWeaponInfo(hero_.uuid, weapon);
    else mainScene().enterCommChangeLayer(hero_.uuid, 0, 0);
}
