// The mall: its tabs, and the lists of props, packs and the timed sale. Each other tab is a pane with a file of its own.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/Mall/MallOffer.h"
#include "Classes/GameMain/Shop/Mall/MallVip.h"
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"

// Shows the mall's page, its tabs and the cells of its goods lists. enterMall() picks one of two
// tab menus, with or without the sale, and the tab buttons lead to chooseTab(), which opens the
// tab's pane or, where paneOf() gives null, shows the list. News of purchases and of the sale
// redraws the goods from tab_, so that must be set before. A cell keeps a copy of its offer and
// passes a click on to choose().
class MallItemLayer : public Screen<MallItemLayer> {
public:
    static void describe(Spec& s) { s.click("BuyBtnClick", &Self::buy, "BuyBtn"); }
    void setData(const MallOffer&);

private:
    void showLimit();
    void showReach(const sMallSaleData&);
    void buy() { offer_.choose(); }

    MallOffer offer_;
    BIND(Sprite, Head, SaleImage)
    BIND(MenuItem, BuyBtn)
    BIND(Label, Name, Price, BuyCountText, LvNum, VipNum)
    BIND(Node, CanNotBuy, lv, Cost_rmb, cost_diamond, cost_gold, NodeSpine_effect)
};
SCREEN(MallItemLayer)

class MallCCB3 : public Screen<MallCCB3> {
public:
    BoundList<MallItemLayer> items{*this, "item%d", 1, 3};
};
SCREEN(MallCCB3)

static bool freeGiftWaits() { return !role<RoleEvents>().activityBlock.vipFreeGiftTaken; }
static bool saleRuns() { return activityOpen(EventType::MallSale, nullptr); }

class MallLayer : public Screen<MallLayer> {
public:
    static void describe(Spec& s) {
        // These tabs have a button in both menus, under two names that lead to the same tab. The
        // sale is bound apart, since only the menu with the sale has a button for it.
        static constexpr struct {
            mall::MallItemType tab;
            const char *withSale, *withoutSale;
        } selectors[] = {{mall::Recharge, "RechargeBtnClick", "RechargeBtn1Click"},
                         {mall::Props, "PropBtnClick", "PropBtn1Click"},
                         {mall::Vip, "vipTequan", "vip1Tequan"},
                         {mall::Cards, "monthCardClick", "monthCard1Click"},
                         {mall::Packs, "packBtnClick", "packBtn1Click"},
                         {mall::Welfare, "vipWelfareClick", "vipWelfare1Click"}};
        for (const auto& [tab, withSale, withoutSale] : selectors)
            s.click(withSale, &Self::chooseTab, {}, tab).click(withoutSale, &Self::chooseTab, {}, tab);
        s.click("SaleBtnClick", &Self::chooseTab, {}, mall::Sale)
            .click("closeClick", &Self::leave)
            .hear(mallChanged, &Self::showGoods)
            .hear(saleChanged, &Self::refreshSale)
            .hear(eventChanged, &Self::refreshSale)
            .dot("monthCardTip", mall::cardGiftWaits)
            .dot("monthCardTip1", mall::cardGiftWaits)
            .dot("vipWelfareTip", freeGiftWaits)
            .dot("vipWelfareTip1", freeGiftWaits);
    }
    // The flag lives in the role and would outlast this page, so it is cleared when the page goes.
    ~MallLayer() override { role<RoleEvents>().rechargeEntryFlag = false; }

    void enterMall();
    void select(int place);
    void showVip(int level);

private:
    void loaded() override;
    void chooseTab(int tab);
    MallPane* paneOf(int tab) const;
    void showGoods();
    void refreshSale();
    void leave() { mainScene().enterMainPage(); }

    // Starts on a tab that has a pane, so a mallChanged heard before any choice fills the list
    // with nothing.
    int tab_ = mall::Cards;
    BIND(MenuBiaoQian, menuBiaoQian, menuBiaoQian1)
    BIND(Node, Node4Tabs, Node3Tabs, giftBagTip1, ShowGirl)
    BIND(CommNPCBubble, NpcWords)
    BIND(NewScrollViewV2, MallItems)
    BIND(MallPane, NodeRecharge, MonthCardNode, VipWelfareNode)
    BIND(MallVip, VipNode)
};
SCREEN(MallLayer)

void GameMainScene::enterShangchengLayer() {
    // Entering again while the mall is the current page does nothing, which keeps the chosen tab.
    if (m_nLayerState == Page::Mall || !serverAllows(Module::Mall)) return;
    showBar(true);
    if (auto* s = page<MallLayer>()) {
        s->setVisible(true);
        s->enterMall();
        setCurrentLayerState(Page::Mall);
        runEnterActionByBlackLayer();
    }
}

void GameMainScene::enterMallRecharge(bool offerFirstGift) {
    if (!serverAllows(Module::Recharge)) return;
    // The first-recharge page needs both the caller's wish and a recharged total of 0; otherwise
    // the recharge tab opens.
    if (offerFirstGift && Role::self()->GetRoleValue(RV_RECHARGED) == 0) enterFirstRechargeLayer();
    else openMall(MallTab::Recharge);
}

void GameMainScene::selectMallTab(int tab) {
    if (auto* s = shownScreen<MallLayer>()) s->select(tab);
}

void GameMainScene::showMallVip(int level) {
    if (auto* s = shownScreen<MallLayer>()) s->showVip(level);
}

// ================================================================ The tabs

void MallLayer::loaded() {
    constexpr int shopkeeper = 901;
    ShowGirl->setVisible(addFigure(*ShowGirl, shopkeeper));
}

void MallLayer::enterMall() {
    constexpr int welcome = 6;
    NpcWords->setBubbleData(welcome, false);
    // Asked once, so that the two nodes and the menu chosen below agree. Exactly one node becomes
    // visible, and the other methods read Node4Tabs to learn which menu is in use.
    const bool sale = saleRuns();
    Node4Tabs->setVisible(sale);
    Node3Tabs->setVisible(!sale);
    (sale ? menuBiaoQian : menuBiaoQian1)->defaultSelect(0, true);
}

// Places count the sale, whether it runs or not.
void MallLayer::select(int place) {
    // The menu without the sale lacks the first place, so the rest move down by one: 3 becomes 2,
    // while 0 and 1 both become 0.
    if (Node4Tabs->isVisible()) menuBiaoQian->defaultSelect(place, true);
    else menuBiaoQian1->defaultSelect(std::max(place - 1, 0), true);
}

void MallLayer::showVip(int level) {
    // The tab comes first, because opening the pane after the level was set could replace that
    // level.
    select(int(MallTab::Vip));
    VipNode->showLevel(level);
}

void MallLayer::chooseTab(int tab) {
    // Stored before showGoods() below, which reads it to decide what to list.
    tab_ = tab;
    // In the menu without the sale, any choice of a tab clears the flag and so hides the tip; in
    // the other the flag is left as it is.
    if (!Node4Tabs->isVisible()) role<RoleEvents>().rechargeEntryFlag = false;
    giftBagTip1->setVisible(role<RoleEvents>().rechargeEntryFlag);

    MallPane* const chosen = paneOf(tab);
    // The result is dereferenced untested, so each tab named here needs a case in paneOf(). A new
    // pane must be added in both places, or it would not be hidden when another tab is chosen.
    for (const int other : {mall::Recharge, mall::Cards, mall::Vip, mall::Welfare}) paneOf(other)->setVisible(other == tab);
    if (chosen) chosen->open();
    MallItems->setVisible(!chosen);
    showGoods();
    refreshDots();
}

// Null is a regular answer: it means that the tab shows a list of goods.
MallPane* MallLayer::paneOf(int tab) const {
    switch (tab) {
        case mall::Recharge: return &*NodeRecharge;
        case mall::Cards: return &*MonthCardNode;
        case mall::Vip: return &*VipNode;
        case mall::Welfare: return &*VipWelfareNode;
        default: return nullptr;
    }
}

static std::vector<MallOffer> offersOf(int tab) {
    // Works for table rows and sale entries alike, because MallOffer converts from either.
    const auto offers = [](const auto& goods) { return std::vector<MallOffer>(goods.begin(), goods.end()); };
    return tab == mall::Sale ? offers(mall::saleEntries()) : offers(mall::rowsOf(tab));
}

// A tab with a pane gets an empty list, which removes the cells of the tab before. Seven offers
// make three rows, the last with two cells hidden.
void MallLayer::showGoods() { fillRowsOfThree<MallCCB3>(*MallItems, paneOf(tab_) ? std::vector<MallOffer>() : offersOf(tab_)); }

// The sale may begin or end while he looks.
void MallLayer::refreshSale() {
    // The visible menu stands for what was last known of the sale. If that no longer holds, the
    // page starts over at the first tab, as the menus differ; otherwise the tab stays and only the
    // goods are redrawn.
    if (saleRuns() != Node4Tabs->isVisible()) enterMall();
    else showGoods();
}

// ================================================================ A cell

void MallItemLayer::setData(const MallOffer& offer) {
    constexpr int glitter = 417;
    offer_ = offer;
    const MallTableData* row = offer.row();
    // An entry of the sale has no row and so never counts as sold for money.
    const bool forMoney = row && mall::isForMoney(*row);
    if (const ItemTableData* item = ItemTableData::getById(offer.itemId())) {
        initItemIconWithID(*Head, item->id);
        Name->setString(item->name);
        Name->setColor(getItemColorByQuality(item->quality));
    }
    // An empty mark is ruled out before loading, and a picture that fails to load stays hidden.
    SaleImage->setVisible(!offer.mark().empty() && SaleImage->initWithFile(offer.mark()));
    SaleImage->setAnchorPoint({0, 1});
    Price->setString("%d", offer.price());
    cost_gold->setVisible(offer.currency() == mall::Silver);
    cost_diamond->setVisible(offer.currency() == mall::Ingots && !forMoney);
    Cost_rmb->setVisible(offer.currency() == mall::Money && forMoney);
    if (forMoney) addFigure(*NodeSpine_effect, glitter);

    showLimit();
    // Must follow showLimit(): it takes back the count and the button that showLimit() may have
    // turned on.
    if (!row) showReach(offer.entry());
}

// A row tells what is left, an entry of the sale what was bought.
void MallItemLayer::showLimit() {
    const MallTableData* row = offer_.row();
    const bool soldOut = offer_.isSoldOut();
    CanNotBuy->setVisible(soldOut);
    BuyBtn->setEnabled(!soldOut);
    // No count is shown without a limit above 0. A row's count is also hidden for own packs, an
    // entry's once it is sold out.
    BuyCountText->setVisible(offer_.limit() > 0 && (row ? row->tab != mall::OwnPacks : !soldOut));
    // With 2 bought of 5, an entry reads 2/5, whereas a row puts what is left in front.
    BuyCountText->setString(row ? textOr("MALL_LEFT", "%d/%d", offer_.left(), offer_.limit())
                                : textOr("MALL_BOUGHT", "%d/%d", offer_.bought(), offer_.limit()));
}

void MallItemLayer::showReach(const sMallSaleData& entry) {
    const int level = Role::self()->GetRoleValue(RV_LEVEL);
    // Both ends belong to the range: for 20 to 30, levels 20 and 30 may buy.
    const bool wrongLevel = level < entry.minLevel || level > entry.maxLevel;
    // Checked only when the level fits, so the cell gives one reason at a time.
    const bool lowVip = !wrongLevel && Role::self()->GetRoleValue(RV_VIP) < entry.vipLevel;
    lv->setVisible(wrongLevel);
    // For a range of 20 to 30, level 12 sees just 20, the level to reach, while level 35 sees
    // 20-30.
    if (level < entry.minLevel) LvNum->setString("%d", entry.minLevel);
    else LvNum->setString("%d-%d", entry.minLevel, entry.maxLevel);
    VipNum->setVisible(lowVip);
    VipNum->setString(textOr("VIP_LEVEL_FORMAT", "特权%d", entry.vipLevel));
    if (!wrongLevel && !lowVip) return;
    BuyCountText->setVisible(false);
    BuyBtn->setEnabled(false);
}
