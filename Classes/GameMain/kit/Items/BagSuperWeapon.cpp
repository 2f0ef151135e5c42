/*
 * Fills the row of a divine weapon from the role's data and asks the server to give the weapon to
 * the hero. setDataByUUID has to run before a tap on the button means anything, since EquipClick
 * sends just the two uuids stored there. They are stored before the weapon is looked up, the rest
 * of the row is drawn only if it is found.
 */
#include "Classes/GameMain/kit/Items/BagSuperWeapon.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"

SCREEN(BagSuperWeapon)

void BagSuperWeapon::setDataByUUID(int64_t hero, int64_t uuid) {
    hero_ = hero;
    weapon_ = uuid;
    const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid);
    if (!weapon) return;
    const ROLE_ITEM_INFO& info = weapon->info;
    Sprite* picture = Sprite::create();
    initShenBingIconWithUUID(*picture, uuid);
    Icon->setNormalImage(picture);
    Icon->setSelectedImage(nullptr);
    // Name and colour both come from the awakening row and not from the item's own.
    if (const ShenBingJueXingTableData* row = weapons::awakeningOf(*weapon)) {
        WeaponName->setString(row->name);
        WeaponName->setColor(getItemColorByQuality(row->quality));
    }
    marks_.show(*weapon);
    HeroName->setVisible(weapons::isBound(info.itemId));
    // The visibility just set serves as the condition, so boundTo is read only for a weapon that
    // is bound to a hero.
    if (const HeroTableData* bound = HeroName->isVisible() ? HeroTableData::getById(weapon->row->boundTo) : nullptr)
        HeroName->setString(bound->name);
    HeroAttack->setString("%d", weapon->getAttack());
    HeroDefend->setString("%d", weapon->getArmor());
    HeroHp->setString("%d", weapon->getHp());
    HeroSpeed->setString("%d", weapon->getSpeed());

    for (Node* worn : std::initializer_list<Node*>{&*zhuangbei, &*WeaponHero, &*WeaponHeroTips})
        worn->setVisible(info.ownerUuid != 0);
    if (const Hero* owner = Role::self()->getHeroByUUID(info.ownerUuid)) WeaponHero->setString(owner->itemRow->name);
}

void BagSuperWeapon::EquipClick() {
    request(STRUCT_NCS_ROLE_SHENBING_UP_REQUEST{hero_, weapon_},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_UP Error!"});
}
