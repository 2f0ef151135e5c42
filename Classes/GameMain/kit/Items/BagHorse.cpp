/*
 * Fills a mount's row with its main attribute, rank, extra attribute and rider, and opens the
 * pages behind its buttons. The mount and the hero who would ride it are kept as uuids and looked
 * up when a tap needs them. setInfo applies the stored state again, so it may come before or after
 * setState.
 */
#include "Classes/GameMain/kit/Items/BagHorse.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/MountRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/mount.h"

SCREEN(BagHorse)

void BagHorse::describe(Spec& s) {
    s.click("icon_handler", &Self::icon_handler, "icon")
        .click("sxBtnClick", &Self::sxBtnClick, "sxBtn")
        .click("menuCallbackTransform", &Self::menuCallbackTransform, "miTransform")
        .click("zbBtnClick", &Self::zbBtnClick, "zbBtn");
}

// ---- How it draws itself

void BagHorse::setInfo(Item* item) {
    const auto* mount = dynamic_cast<const Flag*>(item);
    // Null and items of another kind change nothing.
    if (!mount) return;
    const ROLE_ITEM_INFO& info = mount->info;
    uuid_ = info.uuid;
    zhuangbei->setVisible(info.fightPos != 0);
    horseName->setString(mount->itemRow->name);
    horseLv->setString(levelText(RoleAssist::getFlagStaticLevel(info.itemId)));
    const FlagTip main = mainAttributeOf(mount->row);
    attrName->setString(main.name);
    attrValue->setString(main.value);
    dressButtonAsItem(*icon, info.itemId);
    setState(state_);
    sxBtn->setEnabled(mount->canUpLevel());

    const bool ranked = hasRanks(*mount);
    // Rank 0 makes showPromotion hide the badge, so a row that showed a ranked mount before
    // doesn't keep it.
    const int rank = ranked ? rankOf(*mount) : 0;
    showTransform(ranked);
    showPromotion(*spPromotion, rank);
    NodeExArrt->setVisible(ranked && info.mountAttribute != 0);
    // Reads back the flag just set: only a ranked mount with an extra attribute gets this far.
    if (NodeExArrt->isVisible()) showExtraAttribute(*mount, rank);

    const Hero* rider = riderOf(*mount);
    for (Node* ridden : std::initializer_list<Node*>{&*yizhuangbei, &*heroName, &*zbImg}) ridden->setVisible(rider);
    if (rider) showNameInQuality(*heroName, *rider);
}

void BagHorse::showExtraAttribute(const Flag& mount, int rank) {
    // This attribute is shown as a percentage: a value of 12 reads +12%, for the other types +12.
    constexpr int skillType = 5;
    const int type = mount.info.mountAttribute;
    WeaponHeroTips->setString(getFlagTip(type, 0).name);
    // The rank is the index into values, so three values serve ranks 0 to 2. A higher rank, or a
    // type without a row, leaves expNum as it was; a negative rank fails the same check, as the
    // cast makes it huge.
    if (const FuShuXingTableData* row = FuShuXingTableData::getById(type); row && size_t(rank) < row->values.size())
        expNum->setString(type == skillType ? "+%d%%" : "+%d", row->values[size_t(rank)]);
}

void BagHorse::showTransform(bool on) {
    miTransform->setVisible(on);
    lblTransfrom->setVisible(on);
}

void BagHorse::setState(int state) {
    state_ = state;
    sxBtn->setVisible(state == Plain);
    sxLabel->setVisible(state == Plain);
    zbBtn->setVisible(state != Plain);
    zbLabel->setVisible(state != Plain);
}

// ---- What each tap does

void BagHorse::icon_handler() {
    // Does nothing if the mount has left the bag since the row was drawn.
    if (const Flag* mount = Role::self()->bag.find<Flag>(uuid_)) showMountInfo(*mount);
}

void BagHorse::sxBtnClick() {
    mainScene().enterHorseStrengthLayer(uuid_);
    calls::setStrengthReturn(MountReturn::ToBag);
}

void BagHorse::menuCallbackTransform() {
    mainScene().enterHorseTransForm(uuid_);
    calls::setMountTransformReturn(MountReturn::ToBag);
}

void BagHorse::zbBtnClick() {
    // Only ToRide with a hero who can be found gets through. The hero himself is needed and not
    // just his uuid, because the choice is sent with his place in the fight.
    const Hero* hero = state_ == ToRide ? Role::self()->getHeroByUUID(hero_) : nullptr;
    if (!hero) return;
    mainScene().NCSelectFlag({uuid_, hero->info.fightPos}, hero_);
    mainScene().enterFightHeroInfo(hero_, 0);
}
