/*
 * Runs two tabs for divine weapons: one opens boxes for embers, the other lists weapons with their
 * shards and composes them or takes them apart. choose() is the switch between them, showing the
 * nodes of one tab and calling updateShenBingBox() or updateShenbingBag(). Broadcasts lead to the
 * same two methods later, so each must be able to run while the other tab is in view. The grid
 * draws by place out of bag_, which is therefore complete before the grid learns its size.
 */
#include "Classes/GameMain/Items/DivineWeapon/EquipRecycleLayer_SW.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/Items/DivineWeapon/EquipRecycleSWCCB.h"
#include "Classes/GameMain/Items/DivineWeapon/boxes.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/gift.h"
#include "protocol/role.h"

SCREEN(EquipRecycleLayer_SW)

static std::vector<int64_t> completeShards() { return Role::self()->getCanCompoundPiece(ItemType::WeaponPiece); }

// The number that ends an entry is what its handler receives, so both tabs share choose(), and one
// box and ten share open().
void EquipRecycleLayer_SW::describe(Spec& s) {
    s.click("makeBtn", &Self::choose, "make", int(Boxes))
        .click("recycleLayerBtnClick", &Self::choose, "recycleLayerBtn", int(Bag))
        .click("AddHeroClick", &Self::pickHero)
        .click("ChangeHeroClick", &Self::pickHero)
        .click("oneC", &Self::open, "one", 1)
        .click("tenC", &Self::open, "ten", weaponBox::ten)
        .click("addCostBtnClick", &Self::addCostBtnClick, "addCostBtn")
        .click("composeBtnClick", &Self::composeBtnClick, "composeBtn")
        .click("DecomposeBtnClick", &Self::DecomposeBtnClick, "DecomposeBtn")
        .click("OnWeaponVipBtnClick", &Self::OnWeaponVipBtnClick, "weaponvip_btn")
        .dot("tips_SWVIP", &mall::weaponCardGiftWaits)
        .hear(weaponBoxHeroChosen, &Self::updateShenBingBox)
        .hear(weaponCardShown, &Self::updateShenBingBox)
        .hear(eventChanged, &Self::updateShenBingBox)
        .hear(piecesComposed, &Self::updateShenbingBag)
        .reply(&Self::opened)
        .reply(&Self::takenApart);
}

void EquipRecycleLayer_SW::loaded() {
    bob(*IMGSmith_Bubble);
    bob(*IMGTen_Bubble);
    // The grid gets only its way of filling a cell here; how many there are comes from
    // updateShenbingBag().
    scrollview->setCells(EquipRecycleSWCCB::gridOf({this, &Self::showOwned}));
}

// The prize list is filled here and not in choose(), as it is the same for both tabs. The card
// offer comes last because it may open another screen.
void EquipRecycleLayer_SW::show(int tab) {
    choose(tab);
    fillListWithDropId();
    offerMonthCard();
}

void EquipRecycleLayer_SW::choose(int tab) {
    // Any number other than Bag becomes Boxes, so tab_ holds no third value.
    tab_ = tab == Bag ? Bag : Boxes;
    tabs->defaultSelect(tab_, false);
    NodeTab_SWbox->setVisible(tab_ == Boxes);
    NodeTab_SWbag->setVisible(tab_ == Bag);
    // Each bubble points to the tab that is not open: shards ready to compose are told on Boxes,
    // ten boxes on Bag.
    IMGSmith_Bubble->setVisible(tab_ == Boxes && !completeShards().empty());
    IMGTen_Bubble->setVisible(tab_ == Bag && weaponBox::isShenBingBoxTen());
    if (tab_ == Boxes) updateShenBingBox();
    else updateShenbingBag();
    scrollview->scrollContainerToTop();
}

// Once for each player: thirty days after his last card, or when he never had one.
void EquipRecycleLayer_SW::offerMonthCard() {
    constexpr int offered = 6;
    // A negative record means the offer has not been made: -1 lets it through, 0 or 1 stops it. A
    // card that still has days left stops it too.
    if (!isShown() || Role::self()->getRoleRecordData(offered) >= 0 || mall::weaponCardDaysLeft() > 0) return;
    request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{offered, 1}, {.log = "SendData NCS_ROLE_ROLE_RECORD_DATA Error!"});
    mainScene().enterSongWeaponLayer_Card();
}

// ================================================================ Boxes

void EquipRecycleLayer_SW::updateShenBingBox() {
    const int boxesOpened = role<RoleHeroEvents>().weaponBoxes.opened;
    ownNum->setString("%d", Role::self()->GetItemCountByItemId(weapons::ember));
    onermb->setString("%d", weaponBox::priceNow(1).embers);
    tenrmb->setString("%d", weaponBox::priceNow(weaponBox::ten).embers);
    // Both counters start from the same number of opened boxes and differ only in the config key
    // that sets their prize.
    perBetter->setString("%d", weaponBox::untilPrize("shenbingbox_BiChu", boxesOpened));
    lblCount->setString("%d", weaponBox::untilPrize("shenbingbox_JinJieBiChu", boxesOpened));
    showHero();
    showDiscount();
    // Worked out again because broadcasts reach this method without choose(). The test of tab_
    // keeps the bubble hidden when one arrives while the bag is open.
    IMGSmith_Bubble->setVisible(tab_ == Boxes && !completeShards().empty());
}

void EquipRecycleLayer_SW::showHero() {
    // Zero stands for no hero: the add button shows then, the change button otherwise.
    const int hero = role<RoleHeroEvents>().weaponBoxHero.choice;
    AddHero->setVisible(!hero);
    MarkAdd->setVisible(!hero);
    ChangeHero->setVisible(hero);
    heroIcon->setVisible(hero && initItemIconWithID(*heroIcon, hero));
    const HeroTableData* row = HeroTableData::getById(hero);
    // Just one of these two nodes is visible. Nothing to hope for needs a hero with a row whose
    // weaponKey is not in the map; with no hero chosen, hopedWeapon shows.
    nothingToHope->setVisible(row && !ShenBingUtils::mapHeroShenBing().contains(row->weaponKey));
    hopedWeapon->setVisible(!nothingToHope->isVisible());
}

void EquipRecycleLayer_SW::showDiscount() {
    // An activityId of zero means no discount is running, and both nodes are hidden.
    const auto event = Role::self()->activities.getOpenActivityInfo(EventType::WeaponDiscount);
    discount8_img->setVisible(event.activityId);
    discount_node->setVisible(event.activityId);
    // The end is the beginning plus the length, widened to 64 bits before the sum: 1000 and 600
    // end at 1600. The node hides itself when the countdown is over.
    if (event.activityId)
        countdown(*discount_txt, int64_t(event.beginTime) + event.lengthSeconds, clockText,
                  {this, [](Self* self) { self->discount_node->setVisible(false); }});
}

void EquipRecycleLayer_SW::fillListWithDropId() {
    const auto fill = [](BagGiftOpenInfoCCB& cell, const RewardItem& reward) { cell.setData(reward, true); };
    fillList<BagGiftOpenInfoCCB>(*list, drops(CMakeConfigInt::GetValueToInt("shenbingbox_BoxShowDropId")), fill,
                                 {.flow = Flow::Across});
}

void EquipRecycleLayer_SW::pickHero() { mainScene().enterEquipRecycleLayer_Select(); }
void EquipRecycleLayer_SW::open(int boxes) { openWeaponBoxes(boxes); }
void EquipRecycleLayer_SW::addCostBtnClick() { tellWhereToGetEmbers(); }
void EquipRecycleLayer_SW::OnWeaponVipBtnClick() { mainScene().enterSongWeaponLayer_Card(); }

void EquipRecycleLayer_SW::opened(const STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX_RTN& r) {
    // The count in the reply picks the prize screen. Any number but one and ten opens neither, yet
    // the figures below are still refreshed.
    if (r.count == 1) mainScene().enterEquipRecycle_SW1(r.rewards);
    if (r.count == weaponBox::ten) mainScene().enterEquipRecycle_SW10(r.rewards);
    updateShenBingBox();
    Role::self()->updateChengzhangjihua();
}

// ================================================================ The bag

// What belongs to rarer weapons comes first; among common ones the newest.
static bool shardsGoFirst(const ItemPiece* a, const ItemPiece* b) {
    // The kind of weapon decides first, and the id only among those bound to a type: of two such
    // weapons, 30 goes before 12. Others of one kind have equal keys and keep their order from the
    // bag, thanks to the stable sort. A piece without a weapon gets (0, 0).
    const auto keyOf = [](const ItemPiece& piece) {
        const ShenBingTableData* weapon = weaponOf(piece);
        return weapon ? std::pair(weapon->bindingKind, weapon->bindingKind == weapons::boundToType ? weapon->id : 0)
                      : std::pair(0, 0);
    };
    // It must stay a strict comparison: sorting is undefined when equal keys each claim to go
    // first.
    return keyOf(*a) > keyOf(*b);
}

void EquipRecycleLayer_SW::updateShenbingBag() {
    std::vector<const ShenBing*> owned;
    for (const auto& [uuid, weapon] : Role::self()->getAllShenBing()) owned.push_back(weapon);
    std::ranges::stable_sort(owned, Role::SortShenBingFunction);
    std::vector<const ItemPiece*> shards;
    for (const auto& [uuid, piece] : Role::self()->bag.itemPieces)
        if (piece->itemRow->type == ItemType::WeaponPiece) shards.push_back(piece);
    std::ranges::stable_sort(shards, shardsGoFirst);
    // Splits the shards into complete and incomplete without disturbing the sorted order in either
    // part.
    const auto others =
        std::stable_partition(shards.begin(), shards.end(), [](const ItemPiece* piece) { return piece->isEnough(); });

    // Complete shards come first, then weapons, then incomplete shards. With A and C complete, B
    // not, and a weapon W, the order is A, C, W, B. Uuids are kept because the pointers serve only
    // for the sorting here.
    bag_.clear();
    for (auto piece = shards.begin(); piece != others; ++piece) bag_.push_back((*piece)->info.uuid);
    for (const ShenBing* weapon : owned) bag_.push_back(weapon->info.uuid);
    for (auto piece = others; piece != shards.end(); ++piece) bag_.push_back((*piece)->info.uuid);
    scrollview->update(bag_.size());
}

// The place must lie within bag_, and a cell of another class would throw std::bad_cast.
void EquipRecycleLayer_SW::showOwned(Node* cell, size_t place) { dynamic_cast<EquipRecycleSWCCB&>(*cell).show(bag_[place]); }

void EquipRecycleLayer_SW::composeBtnClick() {
    STRUCT_NCS_ROLE_ITEM_COMPOUND_QUICK all;
    // Each complete shard is sent with the whole count held, not only what one weapon takes.
    for (const int64_t uuid : completeShards()) all.items.push_back({uuid, Role::self()->bag.getByUUID(uuid)->info.count});
    if (all.items.empty()) toast("BAG_PIECE_HECHENG");
    else request(all, {.once = true});
}

void EquipRecycleLayer_SW::DecomposeBtnClick() { mainScene().enterEquipRecycleLayer_fastSell(); }

void EquipRecycleLayer_SW::takenApart(const STRUCT_NCS_ROLE_SHENBING_FENJIE_RESPONSE& r) {
    // A refused request ends here without a message, and the bag stays as drawn.
    if (r.result != 0) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    // Weapons taken apart use the same signal as composed pieces: this bag redraws on it, and so
    // does the list for taking many apart.
    broadcast(piecesComposed);
}
