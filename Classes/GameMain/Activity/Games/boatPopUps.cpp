// What the boats of straw hold, and how the game goes.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StrawBoatRules.h"
#include "Classes/public/names/EventType.h"

// Without an item, or when its picture cannot be loaded, Sprite::create giving null, the button
// keeps the picture it has.
static void showPicture(MenuItemImage& button, const ItemTableData* item) {
    if (Sprite* picture = item ? Sprite::create(item->icon) : nullptr) button.setNormalImage(picture);
}

// ---- All of them

class ActivitycaochuanReward : public Screen<ActivitycaochuanReward, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CloseClick", &Self::dismiss, "close"); }
    void setData();

private:
    void loaded() override {
        setOperatorState();
        m_bPopAction = false;
    }

    // The names in the layout count from 1 to 4, the indices here from 0: ship[0] is ship1. All
    // three lists need the same length, since setData() walks them with one index.
    BoundList<MenuItemImage> ship{*this, "ship%d", 1, 4}, item{*this, "item%d", 1, 4};
    BoundList<Label> itemnum{*this, "itemnum_%d", 1, 4};
};
SCREEN(ActivitycaochuanReward)

void GameMainScene::enterYulan() {
    if (auto* s = pop<ActivitycaochuanReward>(1)) {
        s->setData();
        s->setVisible(true);
    }
}

void ActivitycaochuanReward::setData() {
    constexpr int anyBoat = 14007, itsDrop = 105;
    // Taken once before the loop, so the four rows agree. Only the first thing of the drop is
    // shown.
    const std::vector<RewardItem> loot = drops(itsDrop, 1);
    for (int row = 0; row < ship.size(); ++row) {
        showPicture(*ship[row], ItemTableData::getById(anyBoat));
        // With an empty drop the boats are still drawn; item and number stay as the layout has
        // them.
        if (loot.empty()) continue;
        showPicture(*item[row], ItemTableData::getById(loot[0].id));
        itemnum[row]->setString("%d", loot[0].count);
    }
}

// ---- Those of one size

class ActivitycaochuanReward01 : public Screen<ActivitycaochuanReward01, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::dismiss, "close").click("OnConfirmBtnClick", &Self::dismiss, "queding");
    }
    // Takes the boat's type as a size that starts at 1.
    void setData(int size);

private:
    void loaded() override { setOperatorState(); }

    BIND(MenuItemImage, ship)
    BIND(Label, shipname)
    BoundList<CommItemCCB> item{*this, "item%d", 1, 3};
};
SCREEN(ActivitycaochuanReward01)

void GameMainScene::singleCaochuanReward(int boatType) {
    if (auto* s = pop<ActivitycaochuanReward01>(1)) {
        s->setData(boatType);
        s->setVisible(true);
    }
}

void ActivitycaochuanReward01::setData(int size) {
    // The boats' items follow one another in number: size 1 is 127, size 2 is 128. A size outside
    // the range shows the smallest boat, for 127 + 0 is 127.
    constexpr int itemOfSmallest = 127;
    const bool known = size >= 1 && size <= strawBoats::sizes;
    const ItemTableData* boat = ItemTableData::getById(itemOfSmallest + (known ? size - 1 : 0));
    showPicture(*ship, boat);
    shipname->setString(boat ? boat->name : "");
    // What a boat holds depends on the open event as well as on its size, so the event's id is
    // asked for each time. The size goes in as it came, without the fallback used for the picture.
    showInCells(item, drops(strawBoats::dropOf(size, Role::self()->activities.getOpenActivityIdByType(EventType::StrawBoats))));
}

// ---- The rules

struct ActivitycaochuanHelp : Help<ActivitycaochuanHelp> {};
SCREEN(ActivitycaochuanHelp)

void GameMainScene::enterBowrrowHelp() {
    if (auto* s = pop<ActivitycaochuanHelp>(1)) s->setVisible(true);
}
