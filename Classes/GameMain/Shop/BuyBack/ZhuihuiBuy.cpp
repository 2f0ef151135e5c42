// How many units of one kind the player buys back.
#include "Classes/GameMain/Shop/BuyBack/offer.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/MallTables.h"
#include "stage/SecondTap.h"

// Holds the kind, its price and the chosen count; everything on show is worked out from these by
// refresh. setData has to come before the pop-up is shown, as kind 0 has no units.
class ZhuihuiBuy : public Screen<ZhuihuiBuy, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("addBuyNumOne", &Self::change, {}, 1).click("decBuyNumOne", &Self::change, {}, -1);
        s.click("queding", &Self::confirm).click("quxiao", &Self::close).click("guanbi", &Self::close);
    }
    void setData(const GetGoodsBackTableData&);

private:
    void loaded() override { setOperatorState(); }
    void refresh();
    void change(int step);
    void confirm();
    void close() { dismiss(); }
    // Widened before the multiplication, so a large count can't overflow an int.
    int64_t price() const { return int64_t{unitPrice_} * count_; }

    int kind_ = 0, unitPrice_ = 0, count_ = 1;
    BIND(Sprite, ItemIcon)
    BIND(Label, buyNum, lblGold, lblTimes)
    RewardPlaces gains_{*this, 1, 2, {.icon = "spRes", .count = "lblRes"}};
};
SCREEN(ZhuihuiBuy)

void GameMainScene::enterZhuihuiBuy(int kindId) {
    const GetGoodsBackTableData* row = GetGoodsBackTableData::getById(kindId);
    // An unknown kind, or one that is used up, opens nothing.
    if (!row || buyBack::unitsLeft(kindId) == 0) return;
    if (auto* s = pop<ZhuihuiBuy>(1)) {
        s->setData(*row);
        s->setVisible(true);
        stage::skipSecondTap();
    }
}

void ZhuihuiBuy::setData(const GetGoodsBackTableData& row) {
    kind_ = row.id;
    unitPrice_ = row.price;
    count_ = 1;
    ItemIcon->initWithFile(row.picture);
    refresh();
}

// Every change of count_ has to be followed by this, or price and rewards would belong to another
// count.
void ZhuihuiBuy::refresh() {
    lblTimes->setString("%d", buyBack::unitsLeft(kind_));
    showCount(*buyNum, count_, {.most = buyBack::unitsLeft(kind_)});
    lblGold->setString("%d", price());
    gains_.show(buyBack::rewardsOf(kind_, count_));
}

void ZhuihuiBuy::change(int step) {
    // With 3 units left the count moves between 1 and 3; a step beyond either end changes nothing.
    if (step > 0 ? count_ < buyBack::unitsLeft(kind_) : count_ > 1) count_ += step;
    refresh();
}

void ZhuihuiBuy::confirm() {
    // Asked again, because an answer from the server may have lowered the units since the count
    // was chosen.
    if (buyBack::unitsLeft(kind_) < count_) return toast("PROMOTE_NO_BUY_TIME");
    if (!holds(RV_YUANBAO, price(), "PROMOTE_NO_MONEY_BY_GOODS")) return;
    // Only sends the wish. The counts change and the rewards show when the answer reaches bought
    // in offer.cpp.
    buyBack::ask(kind_, count_);
    dismiss();
}
