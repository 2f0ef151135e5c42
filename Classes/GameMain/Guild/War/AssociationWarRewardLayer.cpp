// What the guild war earns: two shops for merit, and rewards that wait for a member's prestige.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/kit/Items/ExchangeItem.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ExchangeManager.h"
#include "Classes/public/StaticData/GuildTables.h"

using Offer = FamilyWarShengWangExchangeData;

class AssociationWarRewardInfo : public Screen<AssociationWarRewardInfo> {
public:
    static void describe(Spec& s) { s.click("ExchangeBtnClick", &Self::ExchangeBtnClick, "ExchangeBtn"); }
    void setData(const Offer&, bool exchanged, int prestige);

private:
    void ExchangeBtnClick();

    // A copy, which keeps the tap independent of offers_, as that is replaced whole with each
    // answer.
    Offer offer_;
    int prestige_ = 0;
    BIND(MenuItem, ExchangeBtn)
    BIND(Node, ExchangeDoneLabel)
    BIND(Label, shengwangCost)
    RewardPlaces gifts_{
        *this,
        1,
        4,
        {.holder = "item%dNode", .icon = "spDropIcon%d", .count = "itemNum%d", .name = "itemname%d", .button = "itembtn%d"}};
};
SCREEN(AssociationWarRewardInfo)

class AssociationWarRewardLayer : public Screen<AssociationWarRewardLayer> {
public:
    static void describe(Spec& s) {
        s.click("chujiBtnClick", &Self::chooseShop, "chujiBtn", Junior)
            .click("gaojiBtnClick", &Self::chooseShop, "gaojiBtn", Senior)
            .click("shengwangBtnClick", &Self::shengwangBtnClick, "shengwangBtn")
            .click("guanbi", &Self::guanbi)
            .reply(&Self::offersCame)
            .reply(&Self::taken)
            .hear(roleChanged, &Self::showMerit)
            .hear(exchangesChanged, &Self::showGoods);
    }
    // Starts on the rewards, the one tab without a level gate.
    void show() { menuBiaoQian->defaultSelect(Rewards, true); }

private:
    // Junior and Senior are also the indexes into shopLevels, so they have to stay first and in
    // this order.
    enum Tab : int { Junior, Senior, Rewards };
    void clearUI();
    void showGoods();
    void showMerit();
    void showOffers();
    void chooseShop(int tab);
    void shengwangBtnClick();
    void guanbi() { calls::enterGuildWar(); }
    void offersCame(const STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA&);
    void taken(const STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE&);

    int tab_ = Junior;
    STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA offers_;
    BIND(MenuBiaoQian, menuBiaoQian)
    BIND(NewScrollViewV2, scrollview)
    BIND(Node, gongxunNode, shengwangNode)
    BIND(Label, gongxunNum, shengwangNum, shengwangJob)
};
SCREEN(AssociationWarRewardLayer)

void enterWarExchange() {
    if (auto* s = mainScene().page<AssociationWarRewardLayer>()) {
        s->setVisible(true);
        s->show();
    }
}

// ---- The shops

static constexpr int shopLevels[] = {40, 70};

// Goes by tab_, so the callers set that first. The zeros stand until the numbers are known.
void AssociationWarRewardLayer::clearUI() {
    gongxunNode->setVisible(tab_ != Rewards);
    shengwangNode->setVisible(tab_ == Rewards);
    gongxunNum->setString("0");
    shengwangNum->setString("0");
    shengwangJob->setString("");
    scrollview->clearItem();
}

void AssociationWarRewardLayer::chooseShop(int tab) {
    // Junior opens from level 40 and Senior from 70. On a refusal tab_ still names the tab on
    // show, and the menu goes back to it.
    if (!levelFrom(shopLevels[tab], "PVP_EXCHANGE_NEED_ROLELEVEL")) return menuBiaoQian->defaultSelect(tab_, false);
    tab_ = tab;
    clearUI();
    // Drawn at once from what is known. When the counts asked for next have changed,
    // exchangesChanged draws the goods again.
    showGoods();
    askForExchangeCounts(guildwar::meritItem);
}

void AssociationWarRewardLayer::showGoods() {
    // exchangesChanged can be heard on any tab. On Rewards the goods would replace the list there,
    // and shopLevels has no entry for that tab.
    if (tab_ == Rewards) return;
    fillList<ExchangeItem>(*scrollview, ExchangeManager::getExchangeItemsByCostItemid(shopLevels[tab_], guildwar::meritItem),
                           &ExchangeItem::setData);
    showMerit();
}

void AssociationWarRewardLayer::showMerit() {
    gongxunNum->setString("%d", Role::self()->GetItemCountByItemId(guildwar::meritItem));
}

// ---- The rewards for prestige

void AssociationWarRewardLayer::shengwangBtnClick() {
    tab_ = Rewards;
    clearUI();
    request(STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA{}, {.wait = true});
}

void AssociationWarRewardLayer::offersCame(const STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA& r) {
    offers_ = r;
    // An answer that comes after a change of tab is kept but not drawn, so it can't overwrite a
    // shop.
    if (tab_ == Rewards) showOffers();
}

static std::string firstTitle() {
    // Takes the first row whose reputation is 0 or less. If there is none, the empty result tells
    // showOffers() to keep the server's title.
    const auto* row = firstWhere<FamilyWarShengWangChengHaoTableData>([](const auto& title) { return title.reputation <= 0; });
    return row ? row->title : "";
}

void AssociationWarRewardLayer::showOffers() {
    // After the season the page shows a fresh start: no prestige, nothing taken and the first
    // title. This changes the local copy, so offers that cost more than 0 are closed below.
    if (isWarSeasonOver()) {
        offers_.prestige = 0;
        offers_.exchanged.clear();
        if (const std::string title = firstTitle(); !title.empty()) offers_.title = title;
    }
    shengwangJob->setString(offers_.title);
    shengwangNum->setString("%d", offers_.prestige);

    // A key that isn't in exchanged counts as not taken, the same as one stored with false.
    const auto isTaken = [this](int key) {
        const auto entry = offers_.exchanged.find(key);
        return entry != offers_.exchanged.end() && entry->second;
    };
    // The pointers lead into offers_.offers, which must not change until the cells are filled.
    std::vector<std::pair<bool, const Offer*>> rows;    // what he has had comes last
    for (const auto& [key, offer] : offers_.offers) rows.emplace_back(isTaken(key), &offer);
    // false sorts before true, then the lower prestige and the lower id come first. An open offer
    // for 300 stands above a taken one for 100.
    std::ranges::sort(rows, {}, [](const auto& row) { return std::tuple(row.first, row.second->prestige, row.second->id); });
    fillList<AssociationWarRewardInfo>(
        *scrollview, rows, [this](auto& cell, const auto& row) { cell.setData(*row.second, row.first, offers_.prestige); });
}

void AssociationWarRewardInfo::setData(const Offer& offer, bool exchanged, int prestige) {
    offer_ = offer;
    prestige_ = prestige;
    ExchangeBtn->setVisible(!exchanged);
    // Having exactly the prestige is enough: 100 of 100 enables the button, 99 doesn't.
    ExchangeBtn->setEnabled(!exchanged && prestige >= offer.prestige);
    ExchangeDoneLabel->setVisible(exchanged);
    shengwangCost->setString("%d/%d", prestige, offer.prestige);
    gifts_.show(offer.rewards, {.countFrom = 2});
}

void AssociationWarRewardInfo::ExchangeBtnClick() {
    if (prestige_ < offer_.prestige) return toast("FAMILY_WAR_EXCHANGE_SHENGWANG_NOT_ENOUGH");
    // The answer goes to taken() in the layer, not to this row.
    request(STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE{offer_.id}, {.wait = true});
}

// The server sends the rewards anew after each.
void AssociationWarRewardLayer::taken(const STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE& r) {
    // Nothing is redrawn here, since the new list arrives through offersCame(). The codes -3 to -2
    // share one text.
    if (passed(r.result, {{-1, "FAMILY_WAR_EXCHANGE_FAIL"},
                          {-3, -2, "FAMILY_WAR_EXCHANGE_SHENGWANG_NOT_ENOUGH"},
                          {-4, "ASSOCIATION_EXCHANG_ALREADY_EXCHANGED"},
                          otherwise(nullptr)}))
        mainScene().enterGiftBagPrompt(r.rewards);
}
