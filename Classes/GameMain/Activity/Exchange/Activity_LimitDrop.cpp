// For a limited time the campaign drops one more item. The page shows it, and leads into both campaigns.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/ways.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

// Shows two rows for the item the event adds to campaign drops, one for the general campaign and
// one for the elite. Opening the panel finds the running event, takes the first item of its drop
// and builds both rows anew. A row keeps its campaign and item id, which its two buttons use
// later.
class Activity_LimitDropCCB : public Screen<Activity_LimitDropCCB> {
public:
    static void describe(Spec& s) {
        s.click("ItemBtnClick", &Self::ItemBtnClick, "ItemBtn").click("goBtnClick", &Self::goBtnClick, "goBtn");
    }
    void setData(bool elite, int itemId);

private:
    void ItemBtnClick() {
        // An id of 0 means that the event's drop gave no item, and then a tap does nothing.
        if (itemId_ != 0) mainScene().enterItemInfo(itemId_, 1, 1);
    }
    void goBtnClick() { goCampaigning(elite_); }

    bool elite_ = false;
    int itemId_ = 0;
    BIND(MenuItemImage, ItemBtn)
    BIND(Label, des)
    BIND(MenuItem, goBtn)
};
SCREEN(Activity_LimitDropCCB)

class Activity_LimitDrop : public Screen<Activity_LimitDrop>, public HubPanel {
private:
    void open(ActivityChooseCCB_Type) override { setData(); }
    void setData();

    BIND(Node, scrollview)
};
SCREEN(Activity_LimitDrop)

static const HubPanels panels{{HubEntry::LimitedDrop, newPanel<Activity_LimitDrop>}};

void Activity_LimitDrop::setData() {
    const ActivityTableData* event =
        ActivityTableData::getById(Role::self()->activities.getActivityIdByType(EventType::LimitedDrop));
    // With no such event the page stays as it was, rows included.
    if (!event) return;
    const std::vector<RewardItem> more = drops(event->prize, 1);
    // The old rows go first, or opening the panel again would lay new ones over them.
    scrollview->removeAllChildren();
    // Rows stack upwards from the bottom. With rows 120 high the general one sits at 0 and the
    // elite one at 120.
    float y = 0;
    for (const bool elite : {false, true}) {
        auto* row = Activity_LimitDropCCB::createInstance();
        row->setData(elite, more.empty() ? 0 : more[0].id);
        row->setPosition(0, y);
        scrollview->addChild(row);
        y += row->getContentSize().height;
    }
}

void Activity_LimitDropCCB::setData(bool elite, int itemId) {
    // Both fields are kept before the item is looked up, so the button still leads to the right
    // campaign when the item is unknown.
    elite_ = elite;
    itemId_ = itemId;
    const ItemTableData* item = ItemTableData::getById(itemId);
    if (!item) return;
    dressButtonAsItem(*ItemBtn, itemId);
    des->setString(textOf(elite ? "ACTIVITY_LIMIT_DRIP_Elit" : "ACTIVITY_LIMIT_DRIP_GENERAL", item->name));
}
