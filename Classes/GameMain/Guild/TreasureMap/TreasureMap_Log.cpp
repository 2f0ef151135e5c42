// What has become of the player's treasure hunts, and how they go.
#include "Classes/GameMain/Guild/TreasureMap/parties.h"

#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TreasureMaps.h"

// One hunt. Of four sentences one shows: his own map or another's, and whether the party was complete.
class TreasureMap_LogCCB : public Screen<TreasureMap_LogCCB> {
public:
    void show(const TreasurMapHistroyItems&);

private:
    // The count comes from the caller, because the owner of a map and those who join him get
    // different numbers.
    void showTreasure(Label&, const MapInfo&, int count);

    BIND(NodeContainer, Lose_my, Lose_other, Win_my, Win_other)
    BIND(Sprite, Gold1, JTB1)
    BIND(Label, name1, name2, name3, name4, name5, name6, num1)
};
SCREEN(TreasureMap_LogCCB)

class TreasureMap_Log : public Screen<TreasureMap_Log, PopLayerInterface> {
public:
    // The reply goes straight to show, so the list stays empty until the server has answered.
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn").reply(&Self::show); }

private:
    // The history is asked for here rather than when the window is created.
    void actionFinished() override { request(NCS_ROLE_TREASUREMAP_HISTORY_RESQUEST{}, {.wait = true}); }
    void show(const NCS_ROLE_TREASUREMAP_HISTORY_RESPONSE&);

    BIND(NewScrollViewV2, svLog)
};
SCREEN(TreasureMap_Log)

struct TreasureMapHelp : Help<TreasureMapHelp> {};
SCREEN(TreasureMapHelp)

void GameMainScene::enterTreasureMapLog() { showLocked<TreasureMap_Log>(1, 1073); }
void GameMainScene::enterTreasureMapHelp() { showLocked<TreasureMapHelp>(1, 1074); }

void TreasureMap_Log::show(const NCS_ROLE_TREASUREMAP_HISTORY_RESPONSE& r) {
    // A copy, because the reply is const and the sort works in place.
    std::vector<TreasurMapHistroyItems> hunts = r.items;
    // Ascending by time; hunts of the same second keep the order in which the server sent them.
    std::ranges::stable_sort(hunts, {}, &TreasurMapHistroyItems::time);
    fillDatedList<TreasureMap_LogCCB>(*svLog, hunts, &TreasureMap_LogCCB::show);
}

void TreasureMap_LogCCB::showTreasure(Label& label, const MapInfo& info, int count) {
    const ItemTableData* treasure = ItemTableData::getById(info.map->itemId);
    // An item missing from the table leaves the label as it was.
    if (!treasure) return;
    label.setString("%s x%d", treasure->name, count);
    label.setColor(getItemColorByItemId(treasure->id, 1));
}

void TreasureMap_LogCCB::show(const TreasurMapHistroyItems& hunt) {
    // All four are hidden first, so a hunt whose map isn't in the tables shows no sentence at all.
    for (Node* sentence : {&*Lose_my, &*Lose_other, &*Win_my, &*Win_other}) sentence->setVisible(false);
    const MapInfo info(hunt.mapItemId);
    if (!info) return;
    // Only outcome 1 counts as complete; every other value gives one of the Lose sentences. A
    // payment of 0 means guild coins, anything else ingots.
    const bool joined = hunt.joined != 0, complete = hunt.outcome == 1, ingots = hunt.payment != 0;
    // Each sentence has a label of its own for the map. A hunt with joined 1 and outcome 1 shows
    // Win_other, with the map in name1 and the treasure in name6.
    NodeContainer& sentence = joined ? complete ? *Win_other : *Lose_other : complete ? *Win_my : *Lose_my;
    Label& map = joined ? complete ? *name1 : *name3 : complete ? *name5 : *name2;
    sentence.setVisible(true);
    map.setString(info.item->name);
    map.setColor(getItemColorByItemId(info.item->id, 1));
    // Only the Win sentences name the treasure.
    if (complete)
        showTreasure(joined ? *name6 : *name4, info, joined ? info.map->joinerCount : maps::publisherCount(*info.map, hunt.kind));
    // One currency icon shows. The other is hidden and also shrunk to nothing, so that it takes no
    // room when the row is aligned.
    Gold1->setVisible(ingots);
    JTB1->setVisible(!ingots);
    (ingots ? JTB1 : Gold1)->setContentSize({0, 0});
    num1->setString("x%d", hunt.price);
    // Comes last, because the widths depend on the texts and the icon size set above.
    sentence.alignItemsHorizontally();
}
