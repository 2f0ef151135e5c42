// Money comes home: the ingots that the player spends open one gift after the other.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/HubEntry.h"

// Shows a grid of gifts, each of which can be claimed once the stored value reaches its required
// score. What the server sends is first written to RoleGameEvents, then moneyHomeChanged is pushed
// and the page fills the grid again from there. The order matters, because updatePanel reads only
// the stored values and not the message. A claim's reply also opens a popup with the gift that was
// asked for.
class MoneyGoHomeCCB : public Screen<MoneyGoHomeCCB> {
public:
    static void describe(Spec& s) { s.click("getBtn", &Self::getBtn, "get").click("iconBtn", &Self::iconBtn, "icon"); }
    void setData(const sXiaoXiaoLeData&);

private:
    void getBtn() { mainScene().MoneyGetRewardHandler(gift_.giftId); }
    void iconBtn() { mainScene().enterItemInfo(gift_.itemId, 1, 1); }

    // A copy, because each accepted reply replaces the whole list, and a reference into it would
    // not outlive that.
    sXiaoXiaoLeData gift_;
    BIND(MenuItemImage, icon)
    BIND(Label, Name, num, gold)
    BIND(MenuItem, get)
    BIND(Node, lingqu1, lingquYin)
};
SCREEN(MoneyGoHomeCCB)

class MoneyGoHome : public Screen<MoneyGoHome>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackHelp", &Self::menuCallbackHelp).hear(moneyHomeChanged, &Self::updatePanel);
    }

private:
    void open(ActivityChooseCCB_Type) override { updatePanel(); }
    void updatePanel();
    void menuCallbackHelp() { mainScene().enterMoneyHelp(); }

    BIND(NewScrollViewV2, GiftView)
    BIND(Label, Time)
};
SCREEN(MoneyGoHome)

static const HubPanels panels{{HubEntry::MoneyGoHome, newPanel<MoneyGoHome>}};

// ---- How it draws itself

void MoneyGoHome::updatePanel() {
    const RoleGameEvents& game = role<RoleGameEvents>();
    Time->setString("%d", game.moneyHomeValue);
    fillList<MoneyGoHomeCCB>(*GiftView, game.moneyHomeList, &MoneyGoHomeCCB::setData, {.flow = Flow::Grid, .columns = 3});
}

void MoneyGoHomeCCB::setData(const sXiaoXiaoLeData& gift) {
    gift_ = gift;
    gold->setString("%d", gift.requiredScore);
    num->setString("%d", gift.count);
    // An unknown item skips only the icon and the name; the claim state and the button below are
    // set either way.
    if (const ItemTableData* item = ItemTableData::getById(gift.itemId)) {
        dressButtonAsItem(*icon, item->id);
        Name->setString(item->name);
        Name->setColor(getItemColorByItemId(item->id, 1));
    }
    lingqu1->setVisible(gift.claimed);
    lingquYin->setVisible(!gift.claimed);
    // Reaching the score exactly is enough: a value of 500 opens a gift that needs 500, and 499
    // does not. A claimed gift stays disabled at any value.
    get->setEnabled(!gift.claimed && role<RoleGameEvents>().moneyHomeValue >= gift.requiredScore);
}

// ---- What the server says

static void stateCame(const STRUCT_NC_ACTIVITY_XIAOXIAOLE_DATA& r) {
    role<RoleGameEvents>().moneyHomeValue = r.score;
    role<RoleGameEvents>().moneyHomeList = r.gifts;
}
static void claimed(const STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT_RESPONSE& r) {
    // A claim brings back the list but no score, so moneyHomeValue is left as it was.
    if (r.result == 0) role<RoleGameEvents>().moneyHomeList = r.gifts;
}
static const ModelRows stored{stateCame, claimed};

static void showState(const STRUCT_NC_ACTIVITY_XIAOXIAOLE_DATA&) { push(moneyHomeChanged); }
static void showGift(const STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT_RESPONSE& r,
                     const STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT& asked) {
    // A refused claim ends here, with neither a redraw nor a popup.
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    push(moneyHomeChanged);
    // The gift is looked up in the reply by the id that was asked for; if it is not there, no
    // popup opens.
    const auto gift = std::ranges::find(r.gifts, asked.giftId, &sXiaoXiaoLeData::giftId);
    if (gift != r.gifts.end()) mainScene().enterRewardItemInfo(gift->itemId, gift->count);
}
static const SceneRows shown{showState, showGift};
