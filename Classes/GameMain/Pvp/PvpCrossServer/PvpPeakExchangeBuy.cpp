// How many of an offer the player takes: in the shop of the cross-server modes, and in that of the war for cities.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Items/held.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "protocol/citywarcamp.h"
#include "protocol/crossscore.h"
#include "stage/SecondTap.h"

namespace {

enum class Coin { Merit, Peak, Siege };

struct Offer {
    int id = 0, itemId = 0, pieces = 0, price = 0;
    Coin coin = Coin::Merit;
    // Where a limit exists, this is how many exchanges the player had left when the dialog opened.
    // It is not counted down while the dialog is open.
    int left = -1;    // below 0: there is no limit

    // Read anew at each call, so a purse that changes while the dialog is open is seen at once.
    // The siege coin is an item and is counted in the bag; the other two are role values.
    int purse() const {
        constexpr int siegeCoin = 2000000;
        if (coin == Coin::Siege) return Role::self()->GetItemCountByItemId(siegeCoin);
        return Role::self()->GetRoleValue(coin == Coin::Peak ? RV_PEAK_COINS : RV_MERIT);
    }
    // Whole exchanges, rounded down: 250 coins at a price of 100 give 2. A price of 0 or less
    // gives INT32_MAX, which also keeps the division from meeting a zero.
    int affordable() const { return price > 0 ? purse() / price : INT32_MAX; }
};

}    // namespace

class PvpPeakExchangeBuy : public Screen<PvpPeakExchangeBuy, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::close).click("quxiao", &Self::close).click("queding", &Self::queding);
        s.click("addBuyNumOne", &Self::change, {}, 1).click("addBuyNumTen", &Self::change, {}, 10);
        s.click("decBuyNumOne", &Self::change, {}, -1).click("decBuyNumTen", &Self::change, {}, -10);
        // The purse decides how many can be chosen, so a change of it redraws the count and the
        // price.
        s.hear(roleValueChanged, &Self::refresh);
    }
    void setData(const Offer&);

private:
    void loaded() override { setOperatorState(); }
    void refresh();
    void change(int step);
    void queding();
    void close() { dismiss(); }

    Offer offer_;
    CountChooser chooser_;
    BIND(Sprite, ItemIcon, wuxun, douhun, gongchengluedi)
    BIND(Label, Price, buyNum, hasCount, itemname)
};
SCREEN(PvpPeakExchangeBuy)

static void open(const Offer& offer) {
    if (auto* s = mainScene().pop<PvpPeakExchangeBuy>(1, 127)) {
        s->setData(offer);
        s->setVisible(true);
        stage::skipSecondTap();
    }
}

void GameMainScene::enterPvpPeakExchangeBuy(const PvpCrossSvrExchangeTableData* row) {
    constexpr int lastForMerit = 1;
    if (!row) return;
    // Shops 0 and 1 are paid in merit, higher ones in peak coins, as in coinOf in the shop's own
    // file. A row without a positive limit gets -1, since 0 would mean that nothing is left.
    open({.id = row->id,
          .itemId = row->itemId,
          .pieces = row->count,
          .price = row->price,
          .coin = row->shop > lastForMerit ? Coin::Peak : Coin::Merit,
          .left = row->limit > 0 ? crossServer::exchangesLeft(*row) : -1});
}

void GameMainScene::enterSiegelordBuy(const CityFightMallExchangeTableData* row, int weekLimit) {
    if (!row) return;
    // weekLimit becomes the cap on the count as it stands; 0 or less opens the dialog without one.
    open({.id = row->id,
          .itemId = row->item,
          .pieces = row->count,
          .price = row->price,
          .coin = Coin::Siege,
          .left = weekLimit > 0 ? weekLimit : -1});
}

// ---- How it draws itself

void PvpPeakExchangeBuy::setData(const Offer& offer) {
    // Must come before refresh(), which takes price and purse from offer_.
    offer_ = offer;
    // A fresh chooser drops whatever count was chosen for an earlier offer and takes over the new
    // limit.
    chooser_ = {.limit = offer.left};
    // An item that the table does not know leaves icon and name as they were; the rest is still
    // filled in.
    if (const ItemTableData* item = ItemTableData::getById(offer.itemId)) {
        initItemIconWithID(*ItemIcon, item->id);
        itemname->setString(offer.pieces > 1 ? format("%s x%d", item->name, offer.pieces) : item->name);
    }
    hasCount->setString("%d", heldOf(offer.itemId));
    wuxun->setVisible(offer.coin == Coin::Merit);
    douhun->setVisible(offer.coin == Coin::Peak);
    gongchengluedi->setVisible(offer.coin == Coin::Siege);
    refresh();
}

void PvpPeakExchangeBuy::refresh() {
    showCount(*buyNum, chooser_.count, {.most = chooser_.most(offer_.affordable())});
    // Multiplied in 64 bits: a price of 2,000,000 times 2,000 is 4,000,000,000, more than an int
    // holds.
    Price->setString("%d", int64_t{offer_.price} * chooser_.count);
}

// ---- What each tap does

void PvpPeakExchangeBuy::change(int step) {
    chooser_.change(step, offer_.affordable());
    refresh();
}

void PvpPeakExchangeBuy::queding() {
    // An id of 0 is the default of Offer: nothing has been set to buy yet.
    if (offer_.id == 0) return;
    const int count = chooser_.count;
    const ItemTableData* item = ItemTableData::getById(offer_.itemId);
    // For items with bagPlace 1 the pieces are what needs room: 3 exchanges of 5 pieces ask for
    // 15. Other items, and unknown ones, ask for 1.
    if (!bagRoom(item && item->bagPlace == 1 ? int64_t{count} * offer_.pieces : 1)) return;
    // Tested again here because the purse may have shrunk since the count was chosen.
    const bool affordable = int64_t{offer_.price} * count <= offer_.purse();
    if (offer_.coin == Coin::Siege) {
        if (!affordable) return toast("SIEGELORD_MONEY_NOTENOUGTH");
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST{offer_.id, count}, {.wait = true, .once = true});
    } else {
        if (!affordable) return toast("PVPCS_WUXUN_NOT_ENOUGH");
        // A left of -1 skips this test. With 3 left, a count of 4 ends here and the dialog stays
        // open.
        if (offer_.left >= 0 && count > offer_.left) return toast("WALKMALL_NOTIME");
        mainScene().request(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_REQUEST{offer_.id, count}, {.wait = true, .once = true});
    }
    // Reached once a request has been made; the refusals above return earlier and leave the dialog
    // open, so that the count can be changed.
    dismiss();
}
