// What a raid's map can bring, by the difficulty of the opponents.
#include "Classes/GameMain/Pvp/TreasureFight/PvpCityDropCCB.h"
#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "protocol/strongesttreasure.h"

// Lists the drops of the raid's current map, one cell for each pair of drop id and title in the
// map's row. A cell runs the groups of its drop row together and dresses its four slots with the
// first of them. It keeps the item id of each slot, so that a tap can be led back from the button
// to the item. The stage pop-up uses the same cell with an empty title.
SCREEN(PvpCityDropCCB)

class PvpCityDrop : public Screen<PvpCityDrop, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "miClose"); }
    void show();

private:
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(PvpCityDrop)

void GameMainScene::enterPvpCityDrop() {
    if (auto* s = showLocked<PvpCityDrop>(1, 111)) s->show();
}

void PvpCityDrop::show() {
    // Cells are added below, so without this a second show would put them under the old ones.
    scrollview->clearItem();
    const TreasureFightTableData* map = TreasureFightTableData::getById(raidState().zhangId);
    // The two lists are walked to the end of the shorter one, as a cell needs both an id and a
    // title: 4 drops with 3 names give 3 cells. Without a row for the map the list stays empty.
    for (size_t i = 0; map && i < std::min(map->dropNames.size(), map->drops.size()); ++i)
        addCell<PvpCityDropCCB>(*scrollview).setData(map->drops[i], map->dropNames[i]);
    scrollview->alignItemsVertically(0);
}

// ---- The cell

void PvpCityDropCCB::setData(int dropId, const std::string& title) {
    lbldi->setVisible(!title.empty());
    lbldi->setString(title);
    std::vector<DROPITEM> drops;
    // The groups keep their order and lose their borders: groups of 2 and 3 items give 5 drops, of
    // which the fifth finds no slot.
    if (const DropTableData* row = DropTableData::getById(dropId))
        for (const auto& group : row->groups) drops.insert(drops.end(), group.begin(), group.end());

    // A cell can be filled again, and a slot that is empty this time must not keep the id of its
    // former item.
    itemIds_ = {};
    for (int i = 0; i < nodeItem.size(); ++i) {
        const DROPITEM drop = size_t(i) < drops.size() ? drops[size_t(i)] : DROPITEM{};
        const ItemTableData* item = drop.type ? RoleAssist::getItemDataByDropType(DROP_TYPE{drop.type}, drop.id) : nullptr;
        nodeItem[i]->setVisible(item);
        if (!item) continue;
        itemIds_[size_t(i)] = item->id;
        dressButtonAsItem(*items_[i], item->id);
        names_[i]->setString(item->name);
        names_[i]->setColor(getItemColorByQuality(item->quality));
        counts_[i]->setString("%d", drop.count);
        // The chance is a share of raid::certain, so a chance equal to it gives 1. The cast comes
        // before the division to keep the fraction.
        probability[i]->setProbability(float(drop.chance) / raid::certain);
    }
}

void PvpCityDropCCB::itemClick(MenuItem* sender) {
    for (int i = 0; i < items_.size(); ++i) {
        if (items_[i].get() != sender) continue;
        const int id = itemIds_[size_t(i)];
        const TreasureTableData* treasure = TreasureTableData::getById(id);
        // A treasure opens its own view with the base values of its table at level 1; any other
        // item gets the general item pop-up.
        if (treasure)
            return mainScene().enterBaoWuCheck({.treasureId = id,
                                                .level = 1,
                                                .attack = treasure->attack,
                                                .armor = treasure->armor,
                                                .hp = treasure->hp,
                                                .speed = treasure->speed,
                                                .buffId = -1});
        return mainScene().enterItemInfoSecondPop(id);
    }
}
