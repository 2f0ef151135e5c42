// The question before an offer of the hero mall is bought.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/exchange.h"

// Asks for confirmation before an offer of the hero mall is bought. The scene looks the row up by
// id and opens the pop-up only for a row that exists; show then keeps the id and price that
// confirm works with later. The request carries the row id alone, so the texts on screen have no
// part in the purchase.
class ShopHeroItemTip : public Screen<ShopHeroItemTip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkButtonClick", &Self::confirm, "OKButton").click("CancelButtonClick", &Self::cancel, "CancelButton");
    }
    void show(const MallHeroTableData&);

private:
    void loaded() override { setOperatorState(); }
    void confirm();
    void cancel() { dismiss(); }

    int rowId_ = 0, price_ = 0;
    BIND(Label, Mystery_Buy, Mystery_Num, Mystery_Name, lblNum)
};
SCREEN(ShopHeroItemTip)

void GameMainScene::enterShopHeroItemTip(int rowId) {
    if (const MallHeroTableData* row = MallHeroTableData::getById(rowId))
        if (auto* s = pop<ShopHeroItemTip>(1)) {
            s->show(*row);
            s->setVisible(true);
        }
}

void ShopHeroItemTip::show(const MallHeroTableData& row) {
    // Both are kept before the item lookup, so confirm has them even when show returns early for
    // an item without a row.
    rowId_ = row.id;
    price_ = row.price;
    Mystery_Buy->setString("%d", row.price);
    const ItemTableData* item = ItemTableData::getById(row.itemId);
    if (!item) return;
    Mystery_Num->setString("%s x%d", item->name, row.count);
    Mystery_Name->setString(item->name);
    const PieceTableData* piece = PieceTableData::getById(row.itemId);
    // Owned against needed, such as (12/50); an item without a piece row shows 0 as the need.
    lblNum->setString("(%d/%d)", Role::self()->GetItemCountByItemId(row.itemId), piece ? piece->needed : 0);
}

void ShopHeroItemTip::confirm() {
    // When holds says no, nothing is sent and the question stays open.
    if (!holds(RV_QIANZHI_COINS, price_, "SHOP_REFESHITEMLIMIT")) return;
    mainScene().request(STRUCT_NCS_ROLE_MALLHERO_BUY{rowId_}, {.wait = true, .once = true});
    dismiss();
}
