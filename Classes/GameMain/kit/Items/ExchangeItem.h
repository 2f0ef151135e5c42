// A row of ExchangeTableData in a list, 548 wide: what it gives, its price, and the button that leads to the exchange.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct ExchangeTableData;

class ExchangeItem : public Screen<ExchangeItem> {
public:
    static void describe(Spec& s) {
        s.file("PvpExchangeCCB").click("OpenButton", &Self::exchange).click("GiftIcon", &Self::explain, "Icon");
    }
    void setData(const ExchangeTableData*);    // with today's count, when it has a limit

private:
    void exchange();
    void explain();

    const ExchangeTableData* row_ = nullptr;
    BIND(MenuItemImage, Icon)
    BIND(Sprite, yongshilingicon)
    BIND(Label, Name, desc, Num, count, time)
    BIND(Node, tips)
};

// What he has bought today, if a row for this coin has a limit. The answer ends in `exchangesChanged`.
void askForExchangeCounts(int coinItemId);
