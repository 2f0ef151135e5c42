/*
 * Shows a popup with the winners of an event. showLuckyList takes ready LuckyWin rows, fetches the
 * popup for the given layer and mark, and lets fillList hand each row to a cell's initData. The
 * two scene methods at the end turn a server log into such rows, walking it backwards so that the
 * newest win comes first.
 */
#include "Classes/GameMain/Activity/Draws/LuckyList.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/heropoints.h"
#include "protocol/limitedevents.h"

class Activity_XSBX_XYBCCB : public Screen<Activity_XSBX_XYBCCB> {
public:
    void initData(const LuckyWin&);

private:
    BIND(Label, roleName, itemName, giftTime)
};
SCREEN(Activity_XSBX_XYBCCB)

class Activity_XSBX_XYB : public Screen<Activity_XSBX_XYB, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CloseClick", &Self::dismiss); }
    void show(const std::vector<LuckyWin>& wins) { fillList<Activity_XSBX_XYBCCB>(*list, wins, &Activity_XSBX_XYBCCB::initData); }

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_XSBX_XYB)

void showLuckyList(const std::vector<LuckyWin>& wins, const LuckyListPlace& place) {
    if (auto* s = mainScene().pop<Activity_XSBX_XYB>(place.layer, place.mark)) {
        s->m_bPopAction = place.popsIn;
        s->show(wins);
        s->setVisible(true);
    }
}

void Activity_XSBX_XYBCCB::initData(const LuckyWin& win) {
    roleName->setString(win.name);
    itemName->setString(win.text);
    if (win.colour) itemName->setColor(*win.colour);
    giftTime->setString(dateText("%d/%d", win.time, DateFrom::Month));
}

// ---- Two events send theirs oldest first

void GameMainScene::enterXianShiChouJiangXYB(const STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_LOG& reply) {
    // A win whose reward matches no item is left out, so the list may be shorter than the log.
    std::vector<LuckyWin> wins;
    for (auto entry = reply.entries.rbegin(); entry != reply.entries.rend(); ++entry)
        if (const ItemTableData* item = itemOf(entry->reward))
            wins.push_back({entry->name, format("%s x%d", item->name, entry->reward.count), entry->time, {}});
    // Each of the two lists has its own mark, 1020 here and 1024 below, on the default layer 2.
    showLuckyList(wins, {.mark = 1020});
}

void GameMainScene::enterShenJiangLog(const std::vector<CSTimeHeroLog>& log) {
    // The log already holds the item as text, so nothing is looked up and no win is dropped.
    std::vector<LuckyWin> wins;
    for (auto entry = log.rbegin(); entry != log.rend(); ++entry) wins.push_back({entry->name, entry->item, entry->time, {}});
    showLuckyList(wins, {.mark = 1024});
}
