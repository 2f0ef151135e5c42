// The shop of the cross-server modes: merit buys on one side, the coins of the peak on the other. Each side has a page for all,
// and one for high levels.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "protocol/crossscore.h"
#include "protocol/role.h"

using Goods = PvpCrossSvrExchangeTableData;

// Shop numbers come in pairs: 0 and 1 cost merit, 2 and 3 cost peak coins.
// PvpPeakExchangeLayer::refresh builds its numbers by the same rule, so the two must change
// together.
static ROLE_ATTR_VALUES coinOf(const Goods& row) { return row.shop > 1 ? RV_PEAK_COINS : RV_MERIT; }
static int leftOf(const Goods& row) { return crossServer::exchangesLeft(row); }

class PvpPeakExchangeCCB : public Screen<PvpPeakExchangeCCB> {
public:
    static void describe(Spec& s) { s.click("OpenButton", &Self::OpenButton, "Open").click("GiftIcon", &Self::GiftIcon, "Icon"); }
    void setData(const Goods*);

private:
    void OpenButton();
    void GiftIcon() { mainScene().enterItemInfo(row_->itemId, 1, 1); }

    // Points into the static table and is not owned. Both tap handlers use it without a test, so
    // setData must have run before the cell can be tapped.
    const Goods* row_ = nullptr;
    BIND(MenuItemImage, Icon, Open)
    BIND(Label, Name, Num, desc, time)
    BIND(Sprite, wuxun, douhun)
    BIND(Node, Nodelimit)
};
SCREEN(PvpPeakExchangeCCB)

class PvpPeakExchangeLayer : public Screen<PvpPeakExchangeLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackJunior", &Self::choosePage, {}, 0)
            .click("menuCallbackSenior", &Self::choosePage, {}, 1)
            .click("menuCallbackGoWXMall", &Self::chooseShop, "miGoWXmall", 0)
            .click("menuCallbackGoDHMall", &Self::chooseShop, "miGoDHmall", 1)
            .click("menuCallbackBack", &Self::menuCallbackBack)
            .hear(roleValueChanged, &Self::purseChanged)
            .reply(&Self::exchanged);
    }
    // Opens in the merit shop whatever was shown before; chooseShop also puts the page back to the
    // first.
    void initData() { chooseShop(0); }

private:
    void chooseShop(int shop);
    void choosePage(int page);
    void refresh();
    void menuCallbackBack() { crossServer::askForHub(); }
    void purseChanged(const std::optional<STRUCT_NS_ROLE_VALUE>&);
    void exchanged(const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE&);

    int shop_ = 0, page_ = 0;
    BIND(NewScrollViewV2, MallItems)
    BIND(Label, lblWuXun)
    BIND(MenuBiaoQian, menuBiaoQian)
    BIND(Node, miGoWXmall, miGoDHmall, wuxunTXT, wuxun, douhunTXT, douhun)
};
SCREEN(PvpPeakExchangeLayer)

void GameMainScene::enterPvpPeakExchangeLayer() {
    if (auto* s = page<PvpPeakExchangeLayer>()) {
        setCurrentLayerState(Page::PeakExchange);
        s->initData();
        s->setVisible(true);
    }
}

// ---- How it draws itself

void PvpPeakExchangeLayer::refresh() {
    std::vector<const Goods*> offers;
    // The shop number is made of both choices: the peak shop (1) on its page for high levels (1)
    // lists the rows with shop 2 * 1 + 1 = 3.
    for (const auto [id, row] : Goods::dataMap)
        if (row->shop == 2 * shop_ + page_) offers.push_back(row);
    fillList<PvpPeakExchangeCCB>(*MallItems, offers, &PvpPeakExchangeCCB::setData);
    // One label serves both shops and shows the purse of the one that is open.
    lblWuXun->setString("%d", Role::self()->GetRoleValue(shop_ ? RV_PEAK_COINS : RV_MERIT));
    // In the merit shop the button to the other shop is shown together with merit's own signs; the
    // next loop does the reverse. Both run at each refresh, so nothing of the former shop stays
    // visible.
    for (const auto* node : {&miGoDHmall, &wuxun, &wuxunTXT}) (*node)->setVisible(shop_ == 0);
    for (const auto* node : {&miGoWXmall, &douhun, &douhunTXT}) (*node)->setVisible(shop_ == 1);
}

void PvpPeakExchangeCCB::setData(const Goods* row) {
    row_ = row;
    // A row with no positive limit never counts as sold out, whatever leftOf gives for it.
    const bool forMerit = coinOf(*row) == RV_MERIT, soldOut = row->limit > 0 && leftOf(*row) == 0;
    wuxun->setVisible(forMerit);
    douhun->setVisible(!forMerit);
    Num->setString("%d", row->price);
    Nodelimit->setVisible(row->limit > 0);
    time->setString(textOf("HEROSTORYCOST", leftOf(*row), row->limit));
    // The purse must cover one exchange at least; how many more it can pay for is worked out in
    // the buying dialog.
    Open->setEnabled(!soldOut && Role::self()->GetRoleValue(coinOf(*row)) >= row->price);
    if (const ItemTableData* item = ItemTableData::getById(row->itemId)) {
        dressButtonAsItem(*Icon, item->id);
        Name->setString(row->count > 1 ? format("%s x%d", item->name, row->count) : item->name);
        desc->setString(item->description);
    }
}

// ---- What each tap does

void PvpPeakExchangeLayer::chooseShop(int shop) {
    // Set before the tab is selected, because the refresh that follows reads shop_.
    shop_ = shop;
    startListsAnew(*MallItems);
    // There is no refresh here: selecting tab 0 with true runs its handler, choosePage(0), which
    // resets page_ and fills the list.
    menuBiaoQian->defaultSelect(0, true);
}

void PvpPeakExchangeLayer::choosePage(int page) {
    constexpr int seniorLevel = 75;
    // Too low a level sends the player back to the first tab. Page 0 skips this test, so the
    // second call goes through and ends there. page_ has not been touched by then.
    if (page == 1 && !levelFrom(seniorLevel)) return menuBiaoQian->defaultSelect(0, true);
    page_ = page;
    refresh();
}

void PvpPeakExchangeCCB::OpenButton() {
    // The number left is worked out again at the tap, not taken from how the button was last
    // drawn.
    if (row_->limit > 0 && leftOf(*row_) == 0) toast("WALKMALL_NOTIME");
    else mainScene().enterPvpPeakExchangeBuy(row_);
}

// ---- What each message does

void PvpPeakExchangeLayer::purseChanged(const std::optional<STRUCT_NS_ROLE_VALUE>& change) {
    // An empty change, or one of another value, does not rebuild the list. Either coin does,
    // whichever shop is open, since the buttons depend on the purse.
    if (change && (change->kind == RV_MERIT || change->kind == RV_PEAK_COINS)) refresh();
}

void PvpPeakExchangeLayer::exchanged(const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE& r) {
    // Looked up by the id in the reply, as the buying dialog is closed by now. The prompt shows
    // pieces times exchanges: a row of 5 exchanged 3 times shows 15. An unknown id shows no
    // prompt.
    const Goods* row = Goods::getById(r.id);
    if (!r.success) toast("PVPCS_WUXUN_NOT_ENOUGH");
    else if (row)
        mainScene().enterGiftBagPrompt(
            {{.kind = uint8_t(DropKind::Item), .id = row->itemId, .count = int(int64_t{row->count} * r.count)}});
    // Done after a failure too, so that purse, numbers left and buttons are read anew.
    refresh();
}

// Replaces the whole record, while noteExchange below adds to a single entry of it.
static void noteExchanges(const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_RESPONSE& r) { role<RoleLadders>().exchanges = r.exchanges; }
static void noteExchange(const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE& r) {
    // A failed exchange must not use up the limit, and a negative count would give exchanges back.
    if (!r.success || r.count < 0) return;
    int& times = role<RoleLadders>().exchanges[r.id];
    // Added in 64 bits and then capped, so a total at INT32_MAX stays there instead of
    // overflowing.
    times = int(std::min<int64_t>(int64_t{times} + r.count, INT32_MAX));
}
static const ModelRows stored{noteExchanges, noteExchange};

// The contents of the reply are not needed here: noteExchanges stores them, and the shop reads the
// stored state.
static void openShop(const STRUCT_NCS_ROLE_PVPCS_EXCHANGE_DATA_RESPONSE&) { mainScene().enterPvpPeakExchangeLayer(); }
static const SceneRows shown{openShop};
