// One special offer as a row of a list.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

#include <map>

struct ActivityTeHuiGiftTableData;
struct EventPack;

int purchasesLeft(const ActivityTeHuiGiftTableData&);    // in its period

// What both kinds of row have: four things, a price and the button.
class SalePackCell : public Screen<SalePackCell> {
public:
    static void describe(Spec&);

protected:
    void show(const ActivityTeHuiGiftTableData&);
    void showThings(std::vector<RewardItem>, const char* count = "x%d");
    virtual void buy(const ActivityTeHuiGiftTableData&) {}
    virtual void BuyClick();
    virtual void tellAbout(int item);

    BIND(Label, lblPrice)

private:
    void itemClick(int slot);

    static constexpr int slots = 4;
    int offerId_ = 0;
    std::vector<RewardItem> things_;
    BoundList<Node> NodeItem{*this, "NodeItem%d", 1, slots};
    BoundList<Sprite> ItemIcon{*this, "ItemIcon%d", 1, slots};
    BoundList<Label> Num{*this, "Num%d", 1, slots};
};

// A pack of an event: free once, or sold so often a day or in all.
enum EventPackKind { Free = 1, ByDay, InTotal };
int purchasesLeft(const EventPack&, const std::vector<int>& freeTaken, const std::map<int, int>& bought);

class EventPackCell : public SalePackCell {
protected:
    void showPack(const EventPack&, int left);

    BIND(Label, lblName, lblDes, lblPriceOld, lblLimit)
    BIND(Node, lblLimit_Today, lblLimit_Total)
    BIND(MenuItem, Buy)
};

class Activity_SalePackCCB1 : public Screen<Activity_SalePackCCB1, SalePackCell> {
public:
    void setData(const ActivityTeHuiGiftTableData*);

private:
    void buy(const ActivityTeHuiGiftTableData&) override;

    BIND(Label, lblTitle, lblPercent, lblLimit, Time, Time_left)
    BIND(Node, NodePercent, NodeLimit, NodeDid, NodeSale, TipSalePack, isFree)
};

// A plainer one, which no list uses at present.
class Activity_SalePackCCB2 : public Screen<Activity_SalePackCCB2, SalePackCell> {
public:
    void setData(const ActivityTeHuiGiftTableData*);

private:
    void buy(const ActivityTeHuiGiftTableData&) override;

    BIND(Label, lblCount)
};
