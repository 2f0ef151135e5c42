// One good of the shop: a row of an exchange, of the mall, or of the hero mall.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

#include <variant>

struct ExchangeTableData;
struct MallHeroTableData;
struct MallTableData;

class ShopLayerCCB : public Screen<ShopLayerCCB> {
public:
    using Goods = std::variant<const ExchangeTableData*, const MallTableData*, const MallHeroTableData*>;

    static void describe(Spec& s) { s.click("BuyBtnClick", &Self::buy, "BuyBtn"); }
    void setData(Goods);

private:
    void show(const ExchangeTableData&);
    void show(const MallTableData&);
    void show(const MallHeroTableData&);
    void showGoods(int itemId, int count);
    void showPrice(int coinItemId, int price);
    void showLeft(std::optional<int64_t>);    // nothing: there is no limit
    void buy();

    Goods goods_;
    BIND(Sprite, itemIcon, moneyIcon)
    BIND(Label, itemName, itemNum, lblNum, lblPrice)
    BIND(Node, NodeLeft, SellOutMark)
};
