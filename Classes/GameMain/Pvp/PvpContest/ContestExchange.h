// The exchange of the contest: a changing offer for contest coins. No button leads to it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct PvpContestExchangeTableData;

namespace contest {

void askForOffer(bool another);    // another one costs ingots, and he is asked first
void buyOffer(int id);

}    // namespace contest

class ContestPvpBuy : public Screen<ContestPvpBuy> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackExchange", &Self::menuCallbackExchange, "Exchange")
            .click("menuCallbackItemInfo", &Self::menuCallbackItemInfo, "miItem");
    }
    bool setExchangeID(int markedId);    // false: it is unknown

    Callback<int> chosen;

private:
    void menuCallbackExchange();
    void menuCallbackItemInfo();

    const PvpContestExchangeTableData* row_ = nullptr;
    bool soldOut_ = false;
    BIND(Label, lblItemName, lblItemTips, lblResourceCost, duiNum)
    BIND(MenuItemImage, miItem, Exchange)
    BIND(Node, xianzhi)
};
