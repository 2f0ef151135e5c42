// A row of the love god's other tabs: a pack, a task, or a gift for money spent.
#pragma once

#include "Classes/GameMain/Activity/Offers/SalePackCells.h"

struct ActivityLoveMiBaoTableData;
namespace protocol {
struct chongZhiHuiKui;
}

int purchasesLeft(const ActivityLoveMiBaoTableData&);

class Activity_LoveGodListCCB : public Screen<Activity_LoveGodListCCB, EventPackCell> {
public:
    static void describe(Spec& s) {
        EventPackCell::describe(s);
        s.click("GoClick", &Self::go, "Go");
    }
    void setTreasureData(const ActivityLoveMiBaoTableData*);
    void setDelegateID(int task);
    void setFeedbackData(const protocol::chongZhiHuiKui&);

private:
    void loaded() override;
    void BuyClick() override;
    void go();

    int pack_ = 0, task_ = 0, gift_ = -1;    // what it shows
    BIND(MenuItem, Go)
    BIND(Node, treasure_node, got_img)
    BIND(Label, progress_txt)
};
