// The shop: a tab for the coins of each mode, and the hero mall, whose offer changes for a fee.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/Shops/ShopLayerCCB.h"
#include "Classes/GameMain/Shop/Shops/shopTabs.h"
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/ExchangeItem.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "protocol/crossscore.h"

#include <deque>

namespace {

// Runs the shop screen: the tabs of shopTabs with their pages, and the hero mall, which borrows
// the same list of goods. tab_ and page_ hold the choice, while the visibility of NodeHeroMall
// alone decides whether goods() reads the mall's offers or the chosen page. chooseTab hands the
// starting page to the tab's menu, and choosePage does the drawing. Redraws read the shared role
// data anew, so that data has to be up to date before showGoods runs. leave goes back by the page
// that cameFrom noted on entry.
struct TabNodes {
    TabNodes(ScreenCore& s, const ShopTab& tab) : button(s, tab.button), info(s, tab.info), menu(s, tab.menu) {}
    Bound<Node> button, info;
    Bound<MenuBiaoQianV2> menu;
};

}    // namespace

class ShopLayer : public Screen<ShopLayer> {
public:
    static void describe(Spec& s) {
        for (int tab = 0; tab < std::ssize(shopTabs); ++tab) {
            // Tag_QZBtn thus listens to Tag_QZBtnClick, and the index of the tab comes along as
            // the argument of chooseTab.
            s.click(format("%sClick", shopTabs[tab].button).c_str(), &Self::chooseTab, shopTabs[tab].button, tab);
            // The first null selector ends the pages, so the ingots tab registers just one. The
            // argument is only the page's index; choosePage finds the tab in tab_, which must
            // therefore be the tab whose menu is on show.
            for (int page = 0; page < ShopTab::mostPages && shopTabs[tab].pages[page].selector; ++page)
                s.click(shopTabs[tab].pages[page].selector, &Self::choosePage, {}, page);
        }
        s.click("closeBtnClick", &Self::leave, "closeBtn")
            .click("AddQZ_btnClick", &Self::sellHeroes)
            .click("fresh_btnClick", &Self::askForNewOffers)
            .reply(&Self::newOffersCame)
            .reply(&Self::offerBought)
            .reply(&Self::weekTurned)
            .hear(exchangesChanged, &Self::showGoods)
            .hear(mallChanged, &Self::propBought)
            .hear(heroesSold, &Self::showCoins);
    }
    ShopLayer() {
        for (const ShopTab& tab : shopTabs) tabs_.emplace_back(*this, tab);
    }
    void setSelectId(int position);
    void showHeroMall();
    void cameFrom(GameMainLayerState);

    BIND(Node, actionNode)

private:
    const ShopTab& tab() const { return shopTabs[tab_]; }
    const ShopPage& page() const { return tab().pages[page_]; }

    void loaded() override;
    void hideClosedTabs();
    std::vector<ShopLayerCCB::Goods> goods() const;
    void showGoods();
    void showOthers();
    void showCoins();
    void showRefreshes();

    int pageWith(int item) const;
    void chooseTab(int tab);
    void choosePage(int page);
    void showSellHeroTop();
    void sellHeroes() { mainScene().enterBagOneBtnSell(); }
    void askForNewOffers();
    void leave();

    void propBought(const std::optional<STRUCT_NS_MALL_BUY_ITEM_RES>&);
    void newOffersCame(const STRUCT_NCS_ROLE_MALLHERO_REFRESH_RTN&) { showOthers(); }
    void offerBought(const STRUCT_NCS_ROLE_MALLHERO_BUY_RTN&);
    void weekTurned(const RoleExchangeQZJHInfo&);

    GameMainLayerState from_ = Page::City;
    // tab_ indexes both shopTabs and tabs_, and page_ the pages of that tab. chooseTab puts page_
    // back to 0, so it can't point past the pages of a shorter tab.
    int tab_ = 0, page_ = 0;
    int countedCoin_ = 0;    // for whose goods the day's counts were asked last
    bool hasSeenHeroTab_ = false;
    float sellTipDelay_ = 0;
    // A deque doesn't move its elements when one is added at the end, so the bindings stay where
    // they were built. The order must be that of shopTabs.
    std::deque<TabNodes> tabs_;
    BIND(MenuBiaoQianV2, rightMenu)
    BIND(NewScrollViewV2, MallItems)
    BIND(Node, ShowGirl, NodeMoney, NodeHeroMall)
    BIND(CommNPCBubble, NpcWords)
    BIND(Sprite, iconMoney)
    BIND(Label, lblMoney, lblfreshCount, lblfreshCost)
};
SCREEN(ShopLayer)

void GameMainScene::enterShopLayer(int position) {
    if (auto* s = page<ShopLayer>()) {
        // The old state has to be passed on before it becomes Page::Shop, or the page to go back
        // to would be lost.
        s->cameFrom(m_nLayerState);
        s->setVisible(true);
        setCurrentLayerState(Page::Shop);
        showBar(true);
        runEnterAction(s->actionNode.get(), true);
        s->setSelectId(position);
    }
}

void calls::enterHeroMall() {
    // The shop is entered on a tab first and the mall laid over it afterwards, because chooseTab
    // hides NodeHeroMall.
    mainScene().enterShopLayer(0);
    if (auto* s = shownScreen<ShopLayer>()) s->showHeroMall();
}

// ================================================================ How it draws itself

void ShopLayer::loaded() {
    constexpr int shopkeeper = 41303, welcome = 2;
    addFigure(*ShowGirl, shopkeeper);
    NpcWords->setBubbleData(welcome, true);
    hideClosedTabs();
}

// The others close up.
void ShopLayer::hideClosedTabs() {
    // All places are noted before a button moves, and the open tabs then take them from the front.
    // With the third of ten tabs closed, the fourth moves to the third place and the last place
    // stays empty. Closed tabs keep their index, so positions passed to setSelectId don't shift.
    std::vector<Point> places;
    for (const TabNodes& nodes : tabs_) places.push_back(nodes.button->getPosition());
    auto place = places.begin();
    for (size_t i = 0; i < tabs_.size(); ++i) {
        const bool open = !shopTabs[i].isOpen || shopTabs[i].isOpen();
        tabs_[i].button->setVisible(open);
        if (open) tabs_[i].button->setPosition(*place++);
    }
}

void ShopLayer::setSelectId(int position) {
    if (position == 0) sellTipDelay_ = 0.8f;    // until it has slid in
    // The cast turns a negative position into a huge number, so -1 falls back to tab 0 just as 10
    // does with ten tabs.
    rightMenu->defaultSelect(unsigned(position) < tabs_.size() ? position : 0, true);
}

void ShopLayer::showHeroMall() {
    // This comes before showOthers, since goods() chooses its source by it. chooseTab reverses
    // both this and the hidden info node.
    NodeHeroMall->setVisible(true);
    tabs_[size_t(tab_)].info->setVisible(false);
    showOthers();
}

static const STRUCT_NCS_ROLE_EXCHANGE_DATA_RESULT& today() { return role<RoleShops>().exchangeData; }

// Collects the rows for the list. In the hero mall they come from the ids in heroShop, and an id
// without a row is skipped; otherwise the ingots tab reads the mall table and the other tabs read
// exchange rows by kind and page number. The lambda turns pointers of each row type into Goods, as
// the variant takes the alternative that fits.
std::vector<ShopLayerCCB::Goods> ShopLayer::goods() const {
    const auto all = [](const auto& rows) { return std::vector<ShopLayerCCB::Goods>(rows.begin(), rows.end()); };
    if (NodeHeroMall->isVisible()) {
        std::vector<const MallHeroTableData*> offers;
        for (const auto& [id, bought] : today().heroShop)
            if (const MallHeroTableData* row = MallHeroTableData::getById(id)) offers.push_back(row);
        return all(offers);
    }
    return tab().kind == shops::Ingots ? all(mall::rowsOf(mall::Props)) : all(shops::goodsOf(tab().kind, page().number));
}

void ShopLayer::showOthers() {
    startListsAnew(*MallItems);
    showGoods();
}

// Three in a row, with equal gaps. A page without goods has one empty row.
void ShopLayer::showGoods() {
    constexpr size_t perRow = 3;
    MallItems->clearItem();
    const std::vector<ShopLayerCCB::Goods> listed = goods();
    std::vector<NodeContainer*> rows{NodeContainer::create()};
    float gap = 0;
    for (size_t i = 0; i < listed.size(); ++i) {
        // The first row exists already, hence the test for i > 0. Seven goods make rows of 3, 3
        // and 1.
        if (i > 0 && i % perRow == 0) rows.push_back(NodeContainer::create());
        auto* cell = ShopLayerCCB::createInstance();
        cell->setData(listed[i]);
        rows.back()->addChild(cell);
        // What a third of the view leaves beside a cell: a view 900 wide with cells of 280 gives
        // 900 / 3 - 280 = 20. Without goods it stays 0.
        gap = MallItems->getViewSize().width / perRow - cell->getContentSize().width;
    }
    for (NodeContainer* row : rows) {
        row->alignItemsHorizontallyWithPadding(gap);
        MallItems->addItem(row);
    }
    MallItems->align({});
    // Half a gap on the left, 10 for a gap of 20, evens out the margins.
    for (NodeContainer* row : rows) row->setPositionX(gap / 2);
    showCoins();
    showRefreshes();
}

// Stands apart from showGoods because heroesSold needs just the coins drawn again, not the list.
void ShopLayer::showCoins() {
    const ItemTableData* coin = ItemTableData::getById(page().coin);
    NodeMoney->setVisible(coin && tab().kind != shops::Ingots);    // those stand in the bar
    if (coin) iconMoney->initWithFile(coin->icon);
    lblMoney->setString("%d", shops::coinsFor(tab().kind, page().number, page().coin));
}

// The fee for the next refresh is in the row numbered one above those already made: after 4
// refreshes it is row 5. Null means that there are no more today. The test against INT_MAX keeps
// the + 1 from overflowing.
static const MallHeroRefreshTableData* nextRefresh() {
    return today().heroShopRefreshes < INT_MAX ? MallHeroRefreshTableData::getById(today().heroShopRefreshes + 1) : nullptr;
}

void ShopLayer::showRefreshes() {
    lblfreshCount->setString("%d/%d", today().heroShopRefreshes, MallHeroRefreshTableData::dataMap.size());
    // With no row left the label keeps its last text, and a tap is answered by the toast in
    // askForNewOffers.
    if (const MallHeroRefreshTableData* next = nextRefresh()) lblfreshCost->setString("%d", next->cost);
}

// ================================================================ Taps

constexpr ConsumeTipsType sellWeakHeroes{93};
// Holds what an OK does for the question that showSellHeroTop asks through pay; the two are tied
// together by the kind.
static const ConsumeKinds questions{{.kind = sellWeakHeroes,
                                     .group = "MallQuestions.ShopHeroSell",
                                     .ok = [](const Pay&) { mainScene().enterBagOneBtnSell(); },
                                     .stays = true}};

void ShopLayer::cameFrom(GameMainLayerState page) {
    // Entering the shop from the shop itself keeps the earlier page, so leave can't lead back to
    // where the player already is.
    if (page != Page::Shop) from_ = page;
}

// The next fight, or his hero, waits for whoever has spent his coins.
void ShopLayer::leave() {
    GameMainScene& scene = mainScene();
    switch (from_) {
        case Page::DemonGod: return scene.enterMonsterLayer();
        case Page::GodKing: return scene.enterCrossMonsterLayer();
        case Page::Arena:
        case Page::ArenaTop: return scene.selectPvp(true);
        case Page::Contest: return scene.enterPvpContest(0);
        case Page::HeroInfo:
        case Page::ItemPicker:
            role<RoleScreens>().returnTarget = 0;    // an item's source may have led here
            return calls::returnToLineUp();
        // No page is entered here; the function only sends the request.
        case Page::ScoreFights: request(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_REQUEST{}, {.wait = true}); return;
        default: return scene.enterMainPage();
    }
}

static bool hasWeakSpareHero() {
    constexpr int weakRarity = 2;
    // A hero without a table row doesn't count as weak; one of rarity 2 or lower does.
    return std::ranges::any_of(Role::self()->getCandidateHeroArray(),
                               [](const Hero* hero) { return hero->row && hero->row->rarity <= weakRarity; });
}

// Who was told where to find an item sees the page that has it.
int ShopLayer::pageWith(int item) const {
    // An item of 0 means that nothing is sought, and the loop doesn't run. Otherwise the first
    // page that offers the item wins, and an item found on no page gives page 0 too.
    for (int i = 0; item && i < ShopTab::mostPages && tab().pages[i].selector; ++i)
        if (std::ranges::count(shops::goodsOf(tab().kind, tab().pages[i].number), item, &ExchangeTableData::itemId)) return i;
    return 0;
}

void ShopLayer::chooseTab(int chosen) {
    tab_ = chosen;
    // Forgets the coin asked about last, so the next choosePage asks for the counts again even if
    // the coin is the same.
    countedCoin_ = 0;
    NodeHeroMall->setVisible(false);
    for (size_t i = 0; i < tabs_.size(); ++i) tabs_[i].info->setVisible(int(i) == tab_);
    page_ = 0;
    // The sought item is taken and cleared in one step, so it steers one choice of a tab and later
    // ones start at page 0. pageWith searches the current tab, which is why tab_ is set first.
    tabs_[size_t(tab_)].menu->defaultSelect(pageWith(std::exchange(role<RoleScreens>().farmedItem, 0)), true);
    // The flag is set on the first visit to the hero tab whether or not a weak hero is found, so
    // the question is planned at most once for this screen. The order of the conditions matters: a
    // visit to another tab must not use it up.
    if (tab().kind == shops::Heroes && !std::exchange(hasSeenHeroTab_, true) && hasWeakSpareHero())
        later(sellTipDelay_, &Self::showSellHeroTop);
}

void ShopLayer::choosePage(int chosen) {
    // Tabs with fewer pages have null selectors at the end, such as index 2 of the championship
    // tab, and such a choice is ignored.
    if (!tab().pages[chosen].selector) return;
    page_ = chosen;
    // Stores the new coin and compares the old one with it. The pages of the demon god tab use 12,
    // 12 and 235: going from the first to the second asks nothing, going on to the third does. The
    // list is drawn at once with the counts at hand and again on exchangesChanged.
    if (std::exchange(countedCoin_, page().coin) != page().coin) askForExchangeCounts(page().coin);
    showGoods();
}

void ShopLayer::showSellHeroTop() {
    // The call comes after a delay, and another pop-up may have opened by then. The question is
    // then dropped and not tried again.
    if (!calls::isPopUpOpen()) pay({.kind = sellWeakHeroes, .layer = 1});
}

void ShopLayer::askForNewOffers() {
    // Taken from the same place as the fee on the label, so the purse is checked against the
    // amount shown.
    const MallHeroRefreshTableData* next = nextRefresh();
    if (!next) toast("SHOP_REFESHLIMIT");
    else if (holds(RV_QIANZHI_COINS, next->cost, "SHOP_REFESHITEMLIMIT"))
        request(STRUCT_NCS_ROLE_MALLHERO_REFRESH{}, {.wait = true, .once = true});
}

// ================================================================ Replies

static void showBought(int itemId, int count) {
    mainScene().enterGiftBagPrompt({{.kind = uint8_t(DropKind::Item), .id = itemId, .count = count}});
}

void ShopLayer::propBought(const std::optional<STRUCT_NS_MALL_BUY_ITEM_RES>& purchase) {
    // The broadcast may come without a purchase, which leaves row null. Goods for money get no
    // prompt here, but the list is redrawn in every case.
    if (const MallTableData* row = purchase ? MallTableData::getById(purchase->mallItemId) : nullptr;
        row && !mall::isForMoney(*row))
        showBought(row->itemId, purchase->count);
    showGoods();
}

void ShopLayer::offerBought(const STRUCT_NCS_ROLE_MALLHERO_BUY_RTN& r) {
    if (const MallHeroTableData* row = MallHeroTableData::getById(r.id)) showBought(row->itemId, row->count);
    // Reads the count that countHeroOffer raises for this same reply, so the storing has to come
    // first for the offer to show as sold out.
    showGoods();
}

void ShopLayer::weekTurned(const RoleExchangeQZJHInfo&) {
    // Choosing the tab again starts at its first page and asks for the counts anew. The hero mall
    // is left alone, because chooseTab would close it.
    if (tab().kind == shops::Heroes && !NodeHeroMall->isVisible()) chooseTab(tab_);
}
