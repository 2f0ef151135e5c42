/*
 * Helpers shared by the equipment screens: names of values, badges and stars, placing of labels,
 * and ways to other pages. They keep no state of their own and read the role and the current page
 * of the scene when called. Forging has one gate by level, which openForge passes before it looks
 * at the quality of the piece.
 */
#include "Classes/GameMain/Items/Equipment/equipment.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"

std::string mainValueName(int attribute) {
    static constexpr const char* keys[] = {"BAGWEAPON_ATTACK", "BAGWEAPON_ARMOR", "BAGWEAPON_HP", "BAGWEAPON_SPEED"};
    // The cast turns a negative number into a huge one, so a single comparison guards both ends:
    // -1 and 4 both give an empty name.
    return size_t(attribute) < std::size(keys) ? textOf(keys[attribute]) : "";
}

std::string propertyName(int kind) {
    static constexpr const char* keys[] = {"PROPERTY_ATTACK", "PROPERTY_ARMOR",  "PROPERTY_HP",  "PROPERTY_SPEED",
                                           "PROPERTY_BAOJI",  "PROPERTY_MISS",   "PROPERTY_HIT", "PROPERTY_SKILL_WEIGHT",
                                           "PROPERTY_POJIA",  "PROPERTY_RENXING"};
    return size_t(kind) < std::size(keys) ? textOf(keys[kind]) : "";
}

void showPromotionOf(Sprite& badge, const Equip& equip) {
    showPromotion(badge, RoleAssist::getPromotionByExp(equip.info.itemId, equip.info.exp));
}

void showStars(const BoundList<Sprite>& stars, int count) {
    // A count above the number of sprites lights them all; zero or less hides them all.
    for (int i = 0; i < stars.size(); ++i) stars[i]->setVisible(i < count);
}

void placeBehind(Node& node, const Node& left) {
    constexpr float gap = 8;
    // Takes the position of the left node as its left edge. At x 100, with width 50 and scale 0.8,
    // the node goes to 100 + 40 + 8 = 148.
    node.setPositionX(left.getPositionX() + left.getContentSize().width * left.getScaleX() + gap);
}

void refreshPageBelow(const Equip* equip) {
    GameMainScene& scene = mainScene();
    if (scene.m_nLayerState == Page::Bag) scene.RefreshBagLayerEquip();
    // The hero page needs the owner of the piece, so a null piece skips it; the bag is refreshed
    // without one.
    if (scene.m_nLayerState == Page::HeroInfo && equip) scene.enterFightHeroInfo(equip->info.ownerUuid, 0);
}

Equip sampleOf(int itemId) { return Equip({.itemId = itemId, .level = 1, .count = 1}, nullptr); }

bool mayForge() {
    const bool may = Role::self()->GetRoleValue(RV_LEVEL) >= forgingLevel;
    if (!may) toast("PROMOTE_NO_DUANZAO_LV");
    return may;
}

void openForge(int64_t uuid) {
    const Equip* equip = Role::self()->getEquipByUUID(uuid);
    // The level is tested first, so a low-level player gets his notice even for an unknown uuid. A
    // missing piece otherwise ends silently.
    if (!mayForge() || !equip) return;
    // Above the best forgeable quality there is only a notice. The best itself opens with 1,
    // anything lower with 0.
    if (equip->itemRow->quality > bestForgeableQuality) toast("FAMILY_BUILDING_UNOPEN");
    else mainScene().enterDuanZaoBen(uuid, equip->itemRow->quality == bestForgeableQuality ? 1 : 0);
}
