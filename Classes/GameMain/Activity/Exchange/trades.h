// What the two merchants in the city's streets have in common: a trade, whether the player has its price, a cell that shows it,
// and the question before it. They differ in what counts as held.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

struct ItemTableData;

inline constexpr MallType mysteriousMerchant{1}, walkingMerchant{2};

struct Trade {
    int id = 0;
    std::vector<RewardItem> costs;    // the first two are shown
    RewardItem reward;                // the first, which is shown
    int64_t places = 0;               // that all rewards need in the bag
    int limit = 0, used = 0;
    int badge = 0;

    int64_t left() const { return int64_t{limit} - used; }
};
// Without an entry or a part of it there is none, and a line in the log.
std::optional<Trade> tradeOf(MallType, int id);

bool isHeld(const RewardItem& cost, MallType);

// A list's row, 548 x 132.
class TradeCell : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&);

protected:
    std::optional<Trade> show(MallType, int id);    // what it shows now
    // An icon and a count; an heir adds to it.
    virtual void fillSlot(int slot, const RewardItem&, const ItemTableData&);

private:
    void iconClick(int number);
    void duihuanClick();

    MallType merchant_{0};
    int id_ = 0;
    std::vector<int> items_;    // of the filled slots
    BoundList<Node> item{*this, "item%d", 1, 3};
    BoundList<MenuItemImage> icon{*this, "icon%d", 1, 3};
    BoundList<Label> shuliang{*this, "shuliang%d", 1, 3};
    BoundList<Node> jiahao{*this, "jiahao%d", 1, 2}, denghao{*this, "denghao%d", 1, 2};
    BIND(Label, shengyushuliang)
    BIND(MenuItem, duihuan)

protected:
    void setCountColor(int slot, Color c) { shuliang[slot]->setColor(c); }
};

void closeTradeQuestion();    // new goods have come: it may be about one that has gone

// When a merchant leaves, by the server's clock; -1: nobody knows.
int endOf(int secondsLeft);
void showTimeLeft(Label&, int end);
