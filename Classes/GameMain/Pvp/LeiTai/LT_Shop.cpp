// The shop in which the coins of the tournament are spent, and the page that explains its week.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/kit/Items/ExchangeItem.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/TournamentRules.h"

// The page reads the coin count and the offers afresh in setData, which runs on opening and again
// whenever the role or the exchange counts are announced as changed. Leaving leads to the
// tournament's main page for the state the role has at that moment.
class LT_Shop : public Screen<LT_Shop> {
public:
    static void describe(Spec& s) {
        s.click("Back", &Self::Back).hear(roleChanged, &Self::setData).hear(exchangesChanged, &Self::setData);
    }
    void setData();

private:
    void Back() { mainScene().enterLT_mainLayer(role<RoleTournament>().leiTaiState); }

    BIND(NewScrollViewV2, MallItems)
    BIND(Label, yongshi)
};
SCREEN(LT_Shop)

void GameMainScene::enterLeiTaiShop() {
    // Without a page nothing is asked for. The offers are drawn at once, and exchangesChanged
    // draws them again later.
    if (auto* s = page<LT_Shop>()) {
        s->setData();
        s->setVisible(true);
        askForExchangeCounts(tournament::coin);
    }
}

void LT_Shop::setData() {
    yongshi->setString("%d", Role::self()->GetItemCountByItemId(tournament::coin));
    std::vector<const ExchangeTableData*> offers;
    // The list holds pointers to the table's rows, in dataMap's order, and rows with another price
    // are left out.
    for (const auto [id, row] : ExchangeTableData::dataMap)
        if (row->costItemId == tournament::coin) offers.push_back(row);
    fillList<ExchangeItem>(*MallItems, offers, &ExchangeItem::setData);
}

struct LT_help : Help<LT_help> {};
SCREEN(LT_help)

void GameMainScene::enterLeiTaiHelp() {
    if (auto* s = pop<LT_help>(1)) s->setVisible(true);
}
