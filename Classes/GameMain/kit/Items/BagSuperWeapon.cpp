#include "Classes/GameMain/kit/Items/BagSuperWeapon.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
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
    if (const ShenBingJueXingTableData* row = ShenBingUtils::GetShenBingJueXingTableData(info.itemId, info.jueXingLevel)) {
        WeaponName->setString(row->name);
        WeaponName->setColor(getItemColorByQuality(row->quality));
        spStep->initWithFile(row->picture);
    }
    forge_img->setVisible(info.forgingStage > 0);
    if (info.forgingStage > 0) forge_img->initWithFile(format("UI/Icon/SWforge/%d.png", info.forgingStage));
    SWstar_CCB->setVisible(info.starExp > 1);
    if (info.starExp > 1) SWstar_CCB->show(info.starExp - 1);
    showBinding(*weapon);
    HeroAttack->setString("%d", weapon->getAttack());
    HeroDefend->setString("%d", weapon->getArmor());
    HeroHp->setString("%d", weapon->getHp());
    HeroSpeed->setString("%d", weapon->getSpeed());

    for (Node* worn : std::initializer_list<Node*>{&*zhuangbei, &*WeaponHero, &*WeaponHeroTips})
        worn->setVisible(info.ownerUuid != 0);
    if (const Hero* owner = Role::self()->getHeroByUUID(info.ownerUuid)) WeaponHero->setString(owner->itemRow->name);
}

void BagSuperWeapon::showBinding(const ShenBing& weapon) {
    constexpr int toHeroType = 1;
    if (!weapon.row) return;
    const bool byType = weapon.row->bindingKind == toHeroType;
    HeroName->setVisible(!byType);
    if (const HeroTableData* hero = byType ? nullptr : HeroTableData::getById(weapon.row->boundTo))
        HeroName->setString(hero->name);
    spPromotion->initWithFile(byType ? format("UI/heroTypeIcon/heroType_%d.png", weapon.row->boundTo)
                                     : "UI/heroTypeIcon/heroType_SW.png");
    spPromotion->setScale(byType ? 0.6f : 1);
}

void BagSuperWeapon::EquipClick() {
    request(STRUCT_NCS_ROLE_SHENBING_UP_REQUEST{hero_, weapon_},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_UP Error!"});
}
