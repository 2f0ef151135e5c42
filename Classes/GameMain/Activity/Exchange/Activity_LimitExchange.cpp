// Exchanges for a limited time. Each takes so many of one item, or ingots, and brings one or two things.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/held.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/limitedevents.h"

// Lists the exchanges of the running event, with cost, rewards and what is left for each. The
// panel takes the event's exchanges from the tables and gives one to each cell, which copies it
// and draws it into three places: the cost first, then up to two rewards. The button hands that
// copy to the exchange window. The server's answer brings a gift prompt or word that the event is
// over, and in both cases the list is filled again.
class Activity_LimitExchangeCCB : public Screen<Activity_LimitExchangeCCB> {
public:
    static void describe(Spec& s) {
        s.click("duihuanClick", &Self::duihuanClick, "duihuan");
        // The last number is the place that explain receives: 0 for the cost, 1 and 2 for the
        // rewards.
        s.click("icon1Click", &Self::explain, "icon1", 0).click("icon2Click", &Self::explain, "icon2", 1);
        s.click("icon3Click", &Self::explain, "icon3", 2);
    }
    void setData(const ItemExchange&);

private:
    // The widgets of one place. The index here is the same as in items_.
    struct Thing {
        Bound<Node> node;
        Bound<MenuItemImage> icon;
        Bound<Label> count;
    };

    void show(int place, int itemId);
    // The window gets the address of the cell's own copy, so the copy belongs to the cell and not
    // to the window.
    void duihuanClick() { mainScene().enterLimitExchange(&exchange_); }
    void explain(int place) {
        if (items_[place] > 0) mainScene().enterItemInfo(items_[place], 1, 1);
    }

    // A copy, because the reference given to setData may point into a list that is gone once the
    // cells are filled.
    ItemExchange exchange_;
    int items_[3] = {};
    Thing things_[3]{{{*this, "item1"}, {*this, "icon1"}, {*this, "num1"}},
                     {{*this, "item2"}, {*this, "icon2"}, {*this, "num2"}},
                     {{*this, "item3"}, {*this, "icon3"}, {*this, "num3"}}};
    BIND(Node, plus2)
    BIND(Label, shengyushuliang)
    BIND(MenuItem, duihuan)
    BoundList<Node> marks_{*this, "Mark%d", 1, 3};
};
SCREEN(Activity_LimitExchangeCCB)

class Activity_LimitExchange : public Screen<Activity_LimitExchange>, public HubPanel {
public:
    static void describe(Spec& s) { s.reply(&Self::exchanged); }

private:
    void open(ActivityChooseCCB_Type) override { setData(); }
    void redraw() override { setData(); }
    void setData();
    void exchanged(const STRUCT_NCS_ACTIVITY_ITEMEXCHANGE_RTN&);

    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_LimitExchange)

static const HubPanels panels{{HubEntry::LimitedExchange, newPanel<Activity_LimitExchange>}};

// A positive id means that the event is running, and exchanged relies on this.
static int openEvent() { return Role::self()->activities.getOpenActivityIdByType(EventType::LimitedExchange); }

void Activity_LimitExchange::setData() {
    const ActivityTableData* event = ActivityTableData::getById(openEvent());
    // Without an event an empty list is filled in, which takes the place of the former exchanges.
    fillList<Activity_LimitExchangeCCB>(*list, event ? event->exchanges : std::vector<ItemExchange>(),
                                        &Activity_LimitExchangeCCB::setData);
}

// The first two lists of a drop.
static std::vector<RewardItem> rewardsOf(int dropId) {
    std::vector<RewardItem> rewards;
    if (const DropTableData* drop = DropTableData::getById(dropId))
        for (const size_t list : {0, 1})
            for (const DROPITEM& entry : drop->groups[list]) RoleAssist::dropItemToRewardItem(entry, rewards.emplace_back());
    return rewards;
}

void Activity_LimitExchangeCCB::show(int place, int itemId) {
    // The id is noted even when it is 0. It hides the place and makes explain ignore it.
    items_[place] = itemId;
    things_[place].node->setVisible(itemId > 0);
    if (itemId > 0) dressButtonAsItem(*things_[place].icon, itemId);
}

void Activity_LimitExchangeCCB::setData(const ItemExchange& exchange) {
    constexpr int canExchange = 1;
    constexpr size_t shown = 2;
    exchange_ = exchange;
    // Kinds count from 1 and marks from 0: kind 2 shows marks_[1] alone, and a kind outside 1 to 3
    // shows none.
    for (int i = 0; i < marks_.size(); ++i) marks_[i]->setVisible(exchange.kind == i + 1);
    show(0, exchange.costItem);
    // Held comes first, then needed: 7 held of 10 reads 7/10.
    things_[0].count->setString("%d/%d", heldOf(exchange.costItem), exchange.costCount);
    shengyushuliang->setString("%d", Role::self()->getExchangeTimesByData(exchange));
    duihuan->setEnabled(Role::self()->getExchangeStateByData(exchange) == canExchange);

    std::vector<RewardItem> rewards = rewardsOf(exchange.rewardDrop);
    // Needs the true number of rewards, so it has to run before the list may be cleared below.
    tellOfHiddenRewards(rewards.size(), shown, plus2.get());
    if (rewards.size() > shown) rewards.clear();    // there is no room for so many
    // The plus stands between two rewards, so it shows for exactly two. One reward, or a cleared
    // list, hides it.
    plus2->setVisible(rewards.size() == shown);
    for (size_t i = 0; i < shown; ++i) {
        const ItemTableData* item = i < rewards.size() ? itemOf(rewards[i]) : nullptr;
        // Place 0 belongs to the cost, so reward 0 goes to place 1. A missing or unknown reward
        // passes 0, which clears what an earlier exchange left there.
        show(int(i) + 1, item ? item->id : 0);
        if (item) things_[i + 1].count->setString("%d", rewards[i].count);
    }
}

void Activity_LimitExchange::exchanged(const STRUCT_NCS_ACTIVITY_ITEMEXCHANGE_RTN& r) {
    if (r.rewards.empty()) orClosed(openEvent() > 0);    // it may have ended while he chose
    else mainScene().enterGiftBagPrompt(r.rewards);
    // Drawn again even without rewards, so that the held count, the times left and the button
    // follow the present state.
    setData();
}
