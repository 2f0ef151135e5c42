/*
 * Draws one cell of the bag for an item of any kind, and opens the screen that suits the item when
 * the cell is tapped. Drawing and tapping both sort the item through kindOf, so a new kind needs a
 * place in each. setInfo sets the marks that several kinds share, then hands equipment, heroes and
 * treasures to a method of their own; other kinds just show their count. Between the two the cell
 * keeps only the unique id, and a tap looks the item up in the bag again.
 */
#include "Classes/GameMain/Items/Bag/BagCellCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BaoWuBagDetail.h"
#include "Classes/GameMain/kit/Items/gifts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/ItemType.h"

SCREEN(BagCellCCB)

BagCellCCB::Kind BagCellCCB::kindOf(const Item& item) {
    // The order must match the enum Kind, because the place in this array is cast to it: "FuWen"
    // stands at 5, which is OfRune.
    static constexpr std::string_view names[] = {"Equip",     "Material", "GiftBag", "QianZhi",
                                                 "ItemPiece", "FuWen",    "Hero",    "BaoWuBagDetail"};
    const auto* name = std::ranges::find(names, item.getCCBName());
    // A name that isn't in the array counts as equipment, both for the drawing and for the tap.
    return name == std::end(names) ? OfEquip : Kind(name - names);
}

// ---- How it draws itself

void BagCellCCB::setInfo(Item* item) {
    // Without an item the cell stays as it was, with the former picture and unique id.
    if (!item) return;
    const ROLE_ITEM_INFO& info = item->info;
    const Kind kind = kindOf(*item);
    uuid_ = info.uuid;
    initItemIconWithID(*ItemIcon, info.itemId, {.awakening = kind == OfHero ? info.jueXingLevel : 0});
    zhuangbei->setVisible((kind == OfEquip || kind == OfTreasure) && info.ownerUuid != 0);
    xingxing->setVisible(kind == OfEquip || kind == OfHero);
    TipPoint->setVisible(kind == OfGift && invitesToOpen(static_cast<const GiftBag&>(*item)));
    Mark_canCompose->setVisible(kind == OfPiece && static_cast<const ItemPiece&>(*item).isEnough());
    // A cell is filled again with things of other kinds, so the marks of a former hero or treasure
    // go first. This has to come before the methods below, which show again what applies.
    for (Node* mark : std::initializer_list<Node*>{&*HeroWork, &*HeroHelp, &*HeroProIcon, &*HeroFly, &*baowuforge_node})
        mark->setVisible(false);

    if (kind == OfEquip) setEquipInfo(*item);
    else if (kind == OfHero) setHeroInfo(static_cast<const Hero&>(*item));
    else if (kind == OfTreasure) setBaoWuInfo(*item);
    else WeaponLevel->setString(countText(info.count));
}

void BagCellCCB::setEquipInfo(const Item& equip) {
    WeaponLevel->setString(levelText(equip.info.level));
    xingxing->show(starsOfEquip(equip));
}

void BagCellCCB::setHeroInfo(const Hero& hero) {
    const ROLE_ITEM_INFO& info = hero.info;
    WeaponLevel->setString(levelText(info.level));
    xingxing->show(starsOfRow(info.heroStar));
    // The picture is shown only if its file could be loaded.
    HeroProIcon->setVisible(HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(info.itemId)));
    HeroWork->setVisible(hero.inLineup());
    HeroHelp->setVisible(hero.inRelation());
    HeroFly->setVisible(info.flyUp.flyUpClass > 0);
    if (info.flyUp.flyUpClass > 0) initHeroFlyIconWithFlyClass(*HeroFly, info.flyUp.flyUpClass);
}

void BagCellCCB::setBaoWuInfo(const Item& item) {
    const int strength = item.info.treasure.strengthLevel;
    // A treasure that was never strengthened shows a blank instead of level 0.
    WeaponLevel->setString(strength > 0 ? levelText(strength) : " ");
    // The kind comes from a name, not from the class, so the cast is checked. A thing that isn't a
    // Treasure counts as forged 0 and hides the node.
    const auto* treasure = dynamic_cast<const Treasure*>(&item);
    const int forged = treasure ? treasure->getShowLevel() : 0;
    baowuforge_node->setVisible(forged >= 1);
    baowuforge_txt->setString("%d", forged);
}

// ---- Where a tap leads

void BagCellCCB::GiftIcon() {
    constexpr int composeButtons = 0, variantButtons = 1, variantPieceButtons = 2, fromBag = 2, fromPieces = 3;
    Item* item = Role::self()->bag.getByUUID(uuid_);
    // The item may have left the bag since the cell was drawn; then the tap does nothing.
    if (!item) return;
    GameMainScene& scene = mainScene();
    const int itemId = item->info.itemId;
    switch (kindOf(*item)) {
        case OfEquip: scene.enterWeaponInfoLayer(uuid_); break;
        case OfHero: scene.enterFightHeroUPAll(uuid_); break;
        case OfTreasure: showTreasureOrStone(*item, 1); break;
        case OfVariant:
            // Only the type Variant is opened as this very item; others of the kind go by item id
            // and count.
            if (item->itemRow->type == ItemType::Variant) scene.enterItemInfoNewPop(item, variantButtons);
            else scene.enterItemInfoPropNewPop(itemId, item->info.count);
            break;
        case OfRune: scene.enterItemInfoNewPop(item, composeButtons); break;
        case OfMaterial:
            // Material with a price leads to the sale, where 0 is the kind of price. Without one,
            // the tap leads to the details instead.
            if (item->itemRow->sellPrice > 0) scene.enterBagSailLayer(uuid_, 0);
            else scene.enterPropsGetDetails(itemId, fromBag);
            break;
        case OfGift:
            if (passesGiftChecks(static_cast<const GiftBag&>(*item))) scene.enterBagUse(uuid_);
            break;
        case OfPiece:
            // Variant pieces are sorted out first, so they get their own buttons whether or not
            // there are enough of them.
            if (item->itemRow->type == ItemType::VariantPiece) scene.enterItemInfoNewPop(item, variantPieceButtons);
            else if (static_cast<const ItemPiece&>(*item).isEnough()) scene.enterItemInfoNewPop(item, composeButtons);
            else scene.enterPropsGetDetails(itemId, fromPieces);
            break;
    }
}
