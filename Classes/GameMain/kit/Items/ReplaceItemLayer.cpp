// The list from which a hero gets equipment, a mount, a treasure or a pet, and a treasure the one that takes over its growth.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/kit/Items/BagHorse.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Items/BaoWuBagDetail.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagLists.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"

namespace {

using bagLists::Items;

// What the list is opened for.
struct Vacancy {
    int64_t holder = 0;    // the hero, or the treasure that gives its growth
    // Stays 0 for the kinds that have no slots.
    int slot = 0;          // of equipment
};

// ---- What each kind offers

Items equipmentFor(const Vacancy& place) {
    // Drops pieces without a row, those for another slot and those this hero already wears. Pieces
    // worn by other heroes stay on offer. The cast relies on getWeapon() listing nothing but
    // Equip.
    Items all = bagLists::getWeapon();
    std::erase_if(all, [&](const Item* item) {
        const EquipTableData* row = static_cast<const Equip*>(item)->row;
        return !row || row->slot != place.slot || item->info.ownerUuid == place.holder;
    });
    return all;
}

// Unlike the other kinds, a mount is matched by its place in the fight and not by its owner: for a
// hero at position 3, the mounts with position 3 are left out. So the hero himself is needed, and
// without him the list is empty.
Items mountsFor(const Vacancy& place) {
    const Hero* hero = Role::self()->getHeroByUUID(place.holder);
    if (!hero) return {};
    Items all = bagLists::getHorse();
    std::erase_if(all, [&](const Item* mount) { return mount->info.fightPos == hero->info.fightPos; });
    return all;
}

// Leaves out only what this holder has; things that belong to others can still be chosen.
Items withoutHis(Items all, const Vacancy& place) {
    std::erase_if(all, [&](const Item* item) { return item->info.ownerUuid == place.holder; });
    return all;
}

Items treasuresFor(const Vacancy& place) { return withoutHis(bagLists::getBaowu(bagLists::anyKind), place); }

Items petsFor(const Vacancy& place) {
    // The uuid alone would be enough for the filter, but for a hero who no longer exists nothing
    // should be offered.
    if (!Role::self()->getHeroByUUID(place.holder)) return {};
    const std::vector<Pet*> pets = Role::self()->getSortPetVector();
    return withoutHis({pets.begin(), pets.end()}, place);
}

// Both checks return 0 for a permitted transfer. The deified one comes first, and only its answer
// 10 lets the ordinary check decide: 10 and then 0 is allowed, while another code, such as 3,
// refuses at once.
bool canTakeOver(const Treasure* from, const Treasure* to) {
    constexpr int notDeified = 10;
    const int deified = TreasureAssist::checkTreasureDeifiedTransfer(from, to);
    return deified == 0 || (deified == notDeified && TreasureAssist::checkTreasureTransfer(from, to) == 0);
}

// If the giving treasure is no longer in the bag, the first condition drops every candidate and
// the list is empty. That condition must stay first, so that canTakeOver() is not called with a
// null source.
Items heirsFor(const Vacancy& place) {
    const Treasure* from = Role::self()->bag.find<Treasure>(place.holder);
    Items all = bagLists::getBaowu(bagLists::anyKind);
    std::erase_if(all,
                  [&](const Item* to) { return !from || to == from || !canTakeOver(from, static_cast<const Treasure*>(to)); });
    return all;
}

// ---- And its rows

Node* equipmentRow(Item& equip, const Vacancy& place, Node&) {
    // The row gets the hero as well as the piece, as its own button has to know who puts it on.
    BagWeapon* cell = BagWeapon::createInstance();
    cell->setInfo(&equip);
    cell->setState(BagWeapon::ToPutOn);
    cell->setTargetHero(place.holder);
    return cell;
}

Node* mountRow(Item& mount, const Vacancy& place, Node&) {
    BagHorse* cell = BagHorse::createInstance();
    cell->setState(BagHorse::ToRide);
    cell->setInfo(&mount);
    cell->setReplaceHeroUUid(place.holder);
    cell->setBtnVisible();
    return cell;
}

// The mode is a template argument because the table below holds plain function pointers with one
// signature; each use makes a separate function for it.
template<BaoWuBagDetail::Mode mode> Node* treasureRow(Item& treasure, const Vacancy& place, Node& list) {
    BaoWuBagDetail* cell = BaoWuBagDetail::createInstance();
    // Of the row makers only this one uses the list, which it passes on to the cell as its root
    // layer.
    cell->setRootLayer(&list);
    cell->setBaowuInfo(&treasure, mode, place.holder);
    return cell;
}

Node* petRow(Item& pet, const Vacancy& place, Node&) { return calls::makePetChoiceRow(pet.info.uuid, place.holder); }

// These values index both kinds[] and the layer's titles, so all three must keep the same order.
// Transfer is 3 and thus picks heirsFor and "transferBaowu".
enum ReplaceKind { Equipment, Mounts, Treasures, Transfer, Pets };

// All that differs between the kinds when the list is drawn: rows per page, what is offered and
// how a row is made. A new kind needs an entry here, a title and a hint for the empty list.
constexpr struct {
    int perPage;
    Items (*candidates)(const Vacancy&);
    Node* (*row)(Item&, const Vacancy&, Node& list);
} kinds[] = {
    {10, equipmentFor, equipmentRow},
    {10, mountsFor, mountRow},
    {20, treasuresFor, treasureRow<BaoWuBagDetail::ForHero>},
    {20, heirsFor, treasureRow<BaoWuBagDetail::ForTransfer>},
    {10, petsFor, petRow},
};

}    // namespace

// A select method of the scene opens the layer, and resetData() stores the kind and the vacancy.
// From these two refresh() works out the candidates anew at each drawing, so no pointers to items
// are kept between taps.
class ReplaceItemLayer : public Screen<ReplaceItemLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("ReturnClick", &Self::ReturnClick)
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .click("smithClick", &Self::smithClick)
            .click("pathClick", &Self::pathClick)
            .click("qianwangClick", &Self::qianwangClick)
            .click("marketClick", &Self::marketClick);
    }
    void resetData(ReplaceKind, const Vacancy&);

private:
    void touchLayer() override {}
    void refresh();
    void turn(int by);
    void ReturnClick();
    void smithClick();
    void pathClick();
    void qianwangClick();
    void marketClick();

    ReplaceKind kind_ = Equipment;
    Vacancy place_;
    Pages pages_;
    BIND(NewScrollViewV2, Scroll)
    BIND(MenuItem, PageUp, PageDown)
    Bound<Label> pageText{*this, "Page"};
    BIND(Node, needEquip, needMount, needbaowu, needPet)    // where such things come from
    Bound<Node> titles[std::size(kinds)] = {
        {*this, "replaceEquip"}, {*this, "changeHorse"}, {*this, "replaceBaowu"}, {*this, "transferBaowu"}, {*this, "title3"}};
};
SCREEN(ReplaceItemLayer)

static void open(ReplaceItemLayer* s, ReplaceKind kind, const Vacancy& place) {
    // The scene may have no layer to give; then nothing is opened.
    if (!s) return;
    s->m_bPopAction = kind != Transfer;
    s->setScale(1);
    // The same layer serves as a pop-up and as a whole page, depending on whether the caller used
    // pop or page. Its parent tells which, and that decides the touch priority and where the state
    // is recorded.
    const bool isDialog = dynamic_cast<PopNodeLayer*>(s->getParent());
    if (!isDialog) PopNodeLayer::setSonTouchPriority(s, 0);    // its buttons may still have the priority of a pop layer
    // Filled before it is made visible, so the previous list does not appear.
    s->resetData(kind, place);
    s->setVisible(true);
    if (isDialog) setDialogState(*s, Page::ItemPicker);
    else mainScene().setCurrentLayerState(Page::ItemPicker);
}

// Only equipment passes a slot; the others leave it at 0. For a transfer the holder is a treasure,
// so its uuid must not be looked up among the heroes.
void GameMainScene::selectEquip(int64_t hero, int slot) { open(pop<ReplaceItemLayer>(2), Equipment, {hero, slot}); }
void GameMainScene::selectHorse(int64_t hero) { open(page<ReplaceItemLayer>(), Mounts, {hero}); }
void GameMainScene::selectBaowu(int64_t hero) { open(pop<ReplaceItemLayer>(1), Treasures, {hero}); }
void GameMainScene::selectBaowu_zhuanyi(int64_t treasure) { open(pop<ReplaceItemLayer>(2), Transfer, {treasure}); }
void GameMainScene::selectPet(int64_t hero) { open(page<ReplaceItemLayer>(), Pets, {hero}); }

void ReplaceItemLayer::resetData(ReplaceKind kind, const Vacancy& place) {
    kind_ = kind;
    place_ = place;
    // The page size depends on the kind, and a new Pages also drops the position reached in the
    // previous list.
    pages_ = Pages(kinds[kind].perPage);
    refresh();
}

// ---- How it draws itself

void ReplaceItemLayer::refresh() {
    // Titles are compared by address, so exactly the one at the index of the kind is shown.
    for (const Bound<Node>& title : titles) title->setVisible(&title == &titles[kind_]);
    const Items all = kinds[kind_].candidates(place_);
    // The row at end is not drawn. Only the rows of this page are created, however long the whole
    // list is.
    const size_t first = pages_.first(all.size()), end = pages_.end(all.size());
    // Without this the rows of the page before would stay above the new ones.
    Scroll->clearItem();
    for (size_t i = first; i < end; ++i)
        if (Node* row = kinds[kind_].row(*all[i], place_, *this)) Scroll->addItem(row);
    Scroll->alignItemsVertically(0);

    // A hint appears only if there is nothing at all to choose, and then only that of the kind;
    // both treasure lists share one.
    needEquip->setVisible(all.empty() && kind_ == Equipment);
    needMount->setVisible(all.empty() && kind_ == Mounts);
    needbaowu->setVisible(all.empty() && (kind_ == Treasures || kind_ == Transfer));
    needPet->setVisible(all.empty() && kind_ == Pets);
    pageText->setString(pages_.text(all.size()));
    showArrows(pages_, all.size(), *PageUp, *PageDown);
}

// ---- What each tap does

void ReplaceItemLayer::turn(int by) {
    // Turning needs the present number of candidates, which may have changed since the last
    // drawing. refresh() then draws the page arrived at.
    pages_.turn(*Scroll, by, kinds[kind_].candidates(place_).size());
    refresh();
}

void ReplaceItemLayer::ReturnClick() {
    Role::self()->deleteAllNewEquipUUIDByType(place_.slot);
    // A hero's lists lead back to that hero. For a transfer the holder is a treasure, so the way
    // back is the transfer pop-up instead.
    if (kind_ != Transfer) {
        mainScene().enterFightHeroInfo(place_.holder, 0);
        return;
    }
    dismiss();
    // Only the uuid was kept, so the treasure is looked up again; if it has gone, the transfer
    // does not reopen.
    if (Role::self()->bag.find<Treasure>(place_.holder)) showTreasureTransfer(place_.holder, calls::lastTransferTarget());
}

void ReplaceItemLayer::smithClick() {
    if (functionOpen(Building::Smith)) mainScene().enterEquipRecycle(true, 0, 0);
}

void ReplaceItemLayer::pathClick() {
    if (functionOpen(Building::TreasureRaid)) mainScene().enterBaoWuMysteryLayer();
}

void ReplaceItemLayer::marketClick() {
    constexpr int market = 1;
    // The level comes from the configuration; if it has no such entry, 0 is used.
    if (levelFrom(CMakeConfigInt::GetValueToInt("CONFIG_PET_OPEN_LV", 0))) mainScene().enterShopLayer(market);
}

void ReplaceItemLayer::qianwangClick() {
    const TreasureFightTableData* raids = TreasureFightTableData::getById(1);
    // Without a row for the raids there is no level to demand, and the way is open.
    if (raids && !levelFrom(raids->level)) return;
    mainScene().enterPvpCityChooseLayer();
    noteVisit(Role::getPvpCityKey());
}
