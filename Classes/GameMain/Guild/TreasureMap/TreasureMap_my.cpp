// The player's own maps, and how one of them becomes a party.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TreasureMaps.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/bag.h"
#include "protocol/treasuremap.h"

namespace {

// row points into the static table and is never null in what ownMaps returns. uuid names the
// single item in the bag, so two maps of the same kind remain apart.
struct OwnMap {
    const ItemTableData* row;
    int64_t uuid;
};

}    // namespace

// The best first.
static std::vector<OwnMap> ownMaps() {
    std::vector<OwnMap> maps;
    // Items without a table row are passed over, so that later code can use row unchecked.
    for (const auto& [uuid, item] : Role::self()->bag.otherItems)
        if (item->itemRow && item->itemRow->type == maps::itemType) maps.push_back({item->itemRow, uuid});
    // Stable, so maps of equal quality keep the order of the bag.
    std::ranges::stable_sort(maps, std::ranges::greater(), [](const OwnMap& map) { return map.row->quality; });
    return maps;
}

// The farm's button to the maps has a red dot until he has seen a new one.
static void noteNew(const ROLE_ITEM_INFO& thing) {
    const ItemTableData* row = ItemTableData::getById(thing.itemId);
    // Raises the flag for maps only; ShowTreasureMap lowers it again.
    if (row && row->type == maps::itemType) role<RoleTreasureMap>().mapGained = true;
}
static void itemCame(const STRUCT_NS_ROLE_ITEM_ADD& r) { noteNew(r.item); }
static void itemsCame(const STRUCT_NS_ROLE_ITEM_ADD_EXT& r) { std::ranges::for_each(r.items, noteNew); }
// One item and several items arrive as different messages, and both end in noteNew.
static const ModelRows stored{itemCame, itemsCame};

static void showNameOf(Label& label, const ItemTableData& item) {
    label.setString(item.name);
    label.setColor(getItemColorByItemId(item.id, 1));
}

// ---- The maps in the bag

class TreasureMap_myCCB : public Screen<TreasureMap_myCCB> {
public:
    static void describe(Spec& s) {
        // The icon and the button beside it do the same.
        s.click("iconClick", &Self::TreasureMapSend).click("miput", &Self::TreasureMapSend, "miClick");
    }
    void setData(const OwnMap*);    // null: an empty place

private:
    void TreasureMapSend();

    // 0 marks an empty place, on which a tap does nothing.
    int itemId_ = 0;
    int64_t uuid_ = 0;
    BIND(Node, NodePut, lblNo)
    BIND(Sprite, icon)
    BIND(Label, lblName)
};
SCREEN(TreasureMap_myCCB)

class TreasureMap_my : public Screen<TreasureMap_my, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn"); }
    void ShowTreasureMap();

private:
    // One of the three shows at a time, depending on how many maps there are.
    BIND(Node, lblempty, lblfull, lblputtask)
    BoundList<TreasureMap_myCCB> places{*this, "map%d", 1, 6};
};
SCREEN(TreasureMap_my)

void GameMainScene::enterTreasureMap() {
    if (auto* s = showLocked<TreasureMap_my>(1, 89)) s->ShowTreasureMap();
}

void TreasureMap_my::ShowTreasureMap() {
    // Opening the list counts as having seen the new maps.
    role<RoleTreasureMap>().mapGained = false;
    const std::vector<OwnMap> maps = ownMaps();
    // The cells get pointers into a local vector, which is gone after this method; setData
    // therefore copies the id and uuid and keeps no pointer. Maps beyond the last place aren't
    // shown, and as the best come first, those are the lowest in quality.
    for (int i = 0; i < places.size(); ++i) places[i]->setData(i < std::ssize(maps) ? &maps[size_t(i)] : nullptr);
    // With 6 places, no map shows lblempty, 2 maps show lblputtask, and 6 or 8 show lblfull.
    lblempty->setVisible(maps.empty());
    lblfull->setVisible(std::ssize(maps) >= places.size());
    lblputtask->setVisible(!maps.empty() && std::ssize(maps) < places.size());
}

void TreasureMap_myCCB::setData(const OwnMap* map) {
    // Both are set for an empty place too, so that a cell doesn't keep the map it held before.
    itemId_ = map ? map->row->id : 0;
    uuid_ = map ? map->uuid : 0;
    lblNo->setVisible(!map);
    NodePut->setVisible(map);
    lblName->setVisible(map);
    if (!map) return;
    showNameOf(*lblName, *map->row);
    icon->initWithFile(map->row->icon);
}

void TreasureMap_myCCB::TreasureMapSend() {
    // The player chooses a party size next; the uuid tells the server which of his maps it is.
    if (itemId_) mainScene().enterTreasureMapPutTask(uuid_, itemId_);
}

// ---- Publishing one

class TreasureMap_puttask : public Screen<TreasureMap_puttask, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // The three buttons pass 1 to 3, which is why showEnter counts from 1.
        s.clickEach("menuCallbackBuff%02d", 1, 3, &Self::showEnter)
            .click("menuCallbacksure", &Self::menuCallbacksure)
            .click("menuCallbackclose", &Self::menuCallbackclose)
            .reply(&Self::published);
    }
    void show(int64_t uuid, int mapItemId);

private:
    void showEnter(int option);    // from 1
    void menuCallbacksure();
    void menuCallbackclose();
    void published(const NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE&);

    int64_t uuid_ = 0;
    // Counts from 0, like the kind of a party: it goes to the server as it is.
    int kind_ = 0;
    BoundList<Node> spSelect{*this, "spSelect%d", 1, 3};
    BoundList<Sprite> spIcon{*this, "spIcon%d", 1, 3};
    BoundList<Label> lblname{*this, "lblname%d", 1, 3}, lblnum{*this, "lblnum%d", 1, 3};
};
SCREEN(TreasureMap_puttask)

void GameMainScene::enterTreasureMapPutTask(int64_t map, int itemId) {
    if (auto* s = showLocked<TreasureMap_puttask>(1, 1069)) s->show(map, itemId);
}

void TreasureMap_puttask::show(int64_t uuid, int mapItemId) {
    uuid_ = uuid;
    // The first size is chosen before the tables are read, so kind_ and the marks agree even if
    // the map isn't found.
    showEnter(1);
    const TreasureMapTableData* map = TreasureMapTableData::getById(mapItemId);
    // map->itemId is the treasure that the map leads to, while mapItemId is the map itself.
    const ItemTableData* treasure = map ? ItemTableData::getById(map->itemId) : nullptr;
    if (!treasure) return;
    for (int i = 0; i < spIcon.size(); ++i) {
        initItemIconWithID(*spIcon[i], treasure->id);
        // i stands for the kind: all three options offer the same treasure and differ in how many
        // the publisher gets.
        lblnum[i]->setString("%d", maps::publisherCount(*map, i));
        showNameOf(*lblname[i], *treasure);
    }
}

void TreasureMap_puttask::showEnter(int option) {
    // Option 2 gives kind 1 and lights the second mark alone.
    kind_ = option - 1;
    for (int i = 0; i < spSelect.size(); ++i) spSelect[i]->setVisible(i == kind_);
}

void TreasureMap_puttask::menuCallbacksure() {
    // A guildId of 0 means that he has no guild, and so nobody to publish the map to.
    if (role<RoleGuild>().guild.common.guildId == 0) return toast("TREASUREMAP_ARMY");
    request(NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST{uuid_, kind_}, {.wait = true, .once = true});
}

// Going back leads to the list of his maps, which is built anew.
void TreasureMap_puttask::menuCallbackclose() {
    dismiss();
    mainScene().enterTreasureMap();
}

void TreasureMap_puttask::published(const NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE& r) {
    // After a refusal the window stays open with the choice as it was.
    if (!passed(r.result, {{-1, nullptr}})) return;
    // The board of parties hears this and asks for a new list, in which the party then appears.
    broadcast(mapPublished);
    dismiss();
    toast("TREASUREMAP_TASK_SEND");
}

// ---- A map that the player has just gained

class TreasureMap_getmap : public Screen<TreasureMap_getmap, PopLayerInterface> {
public:
    void show(int itemId);

private:
    void onClose() override;

    // Kept for onClose, which needs the id after show has ended.
    int itemId_ = 0;
    BIND(Sprite, spMap)
    BIND(Label, lblMapName)
};
SCREEN(TreasureMap_getmap)

void GameMainScene::enterTreasureMapItem(int itemId) {
    if (auto* s = pop<TreasureMap_getmap>(2, 1070)) {
        s->setCheeckState();
        s->setVisible(true);
        s->show(itemId);
    }
}

void TreasureMap_getmap::show(int itemId) {
    // Stored before the table is read, because onClose uses it in either case.
    itemId_ = itemId;
    const ItemTableData* map = ItemTableData::getById(itemId);
    if (!map) return;
    spMap->initWithFile(map->icon);
    showNameOf(*lblMapName, *map);
}

void TreasureMap_getmap::onClose() {
    // The reward flies off from where the map's icon stands: the zero point, taken relative to the
    // anchor, becomes a place on the whole screen.
    mainScene().flyAnimation_RewardItem({.kind = DropKind::Item, .id = itemId_}, spMap->convertToWorldSpaceAR({}));
}
