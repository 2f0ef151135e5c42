// The exchange of one coin: its goods by bands of levels, in pages.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ExchangeItem.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/ExchangeManager.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"

namespace {

// Item ids: coin_ holds one of them and is looked up in the item table.
constexpr int arenaCoin = 96, demonCoin = 12, demonHorn = 235, rankBadge = 54, beastTooth = 2100014;

// Those of one menu stand together, in its order.
constexpr struct Band {
    const char* selector;
    // The level also selects the goods, even where the band isn't locked: demonCoin's first band
    // lists the goods of level 25 to a player of any level.
    int coin, level;
    bool locked;    // below its level
} bands[] = {
    {"yongshi", arenaCoin, 0, false},          {"mengjiang", arenaCoin, 30, true},     {"shenwu", arenaCoin, 50, true},
    {"chujiclick", demonCoin, 25, false},      {"gaojiclick", demonCoin, 60, true},    {"Assosiation", demonHorn, 0, false},
    {"PetCBtnClick", beastTooth, 75, true},    {"PetGBtnClick", beastTooth, 90, true}, {"RankingCBtnClick", rankBadge, 60, true},
    {"RankingGBtnClick", rankBadge, 90, true},
};

}    // namespace

// Shows the goods for one coin and one band. coin_ and level_ together select the goods, and
// pages_ says which part is listed; each change of them ends in showGoods, which draws everything
// again. A tab leads through chooseBand, an arrow through turn.
class ExchangeLayer : public Screen<ExchangeLayer> {
public:
    static void describe(Spec& s) {
        // Each selector carries its index in bands, which chooseBand uses to find the band again.
        for (int band = 0; band < std::ssize(bands); ++band) s.click(bands[band].selector, &Self::chooseBand, {}, band);
        s.file("PvpExchangeLayer")
            .click("PrePageClick", &Self::turn, "PrePage", -1)
            .click("NextPageClick", &Self::turn, "NextPage", 1)
            .click("Back", &Self::Back)
            .hear(exchangesChanged, &Self::showGoods);
    }
    void show(int coinItemId);

private:
    MenuBiaoQian* menuOf(int coin) const;
    ExchangeManager::Goods goods() const;
    void showGoods();
    void chooseBand(int band);
    void turn(int by);
    void Back();

    int coin_ = arenaCoin;
    std::optional<int> level_;    // nothing: he has reached no band
    Pages pages_{15};
    BIND(MenuBiaoQian, menuBiaoQian, monstermenuBiaoQian, PetmenuBiaoQian, RankingBiaoQian)
    BIND(NewScrollViewV2, MallItems)
    BIND(MenuItem, PrePage, NextPage)
    BIND(Sprite, coinIcon)
    BIND(Label, yongshi, Name)
    Bound<Label> pageText{*this, "Page"};
};
SCREEN(ExchangeLayer, "PvpExchangeLayer")

void GameMainScene::enterExchangeLayer(int costItemId) {
    if (auto* s = page<ExchangeLayer>()) {
        s->setVisible(true);
        s->show(costItemId);
        // The old state must be read before the next line replaces it with Exchange.
        if (m_nLayerState == Page::DemonBoss) showMenu(true);
        setCurrentLayerState(Page::Exchange);
    }
}

MenuBiaoQian* ExchangeLayer::menuOf(int coin) const {
    switch (coin) {
        case arenaCoin: return menuBiaoQian.get();
        case demonCoin:
        // Both demon coins share a menu, so its tabs can change the coin as well as the level.
        case demonHorn: return monstermenuBiaoQian.get();
        case beastTooth: return PetmenuBiaoQian.get();
        case rankBadge: return RankingBiaoQian.get();
        default: return nullptr;
    }
}

void ExchangeLayer::show(int coinItemId) {
    constexpr int tabOfHorns = 2;
    coin_ = coinItemId;
    // Forgets the band of the previous visit. For a coin without a menu it stays empty, and the
    // list with it.
    level_.reset();
    // The counts arrive later, and exchangesChanged then draws the goods again.
    askForExchangeCounts(coin_);
    MenuBiaoQian* const menu = menuOf(coin_);
    for (const auto* each : {&menuBiaoQian, &monstermenuBiaoQian, &PetmenuBiaoQian, &RankingBiaoQian})
        (*each)->setVisible(each->get() == menu);
    // The tab is an index within the menu: its bands stand as two for demonCoin, then one for
    // demonHorn, so the horns are 2. With a menu the goods are listed through chooseBand; without
    // one they are drawn directly.
    if (menu) menu->defaultSelect(coin_ == demonHorn ? tabOfHorns : 0, true);
    else showGoods();
}

ExchangeManager::Goods ExchangeLayer::goods() const {
    return level_ ? ExchangeManager::getExchangeItemsByCostItemid(*level_, coin_) : ExchangeManager::Goods();
}

void ExchangeLayer::showGoods() {
    const ExchangeManager::Goods rows = goods();
    // The end is exclusive: first 15 and end 20 list five goods, from index 15 to 19.
    const size_t first = pages_.first(rows.size()), end = pages_.end(rows.size());
    fillList<ExchangeItem>(*MallItems, std::span(rows).subspan(first, end - first), &ExchangeItem::setData);
    pageText->setString(pages_.text(rows.size()));
    showArrows(pages_, rows.size(), *PrePage, *NextPage);

    const ItemTableData* coin = ItemTableData::getById(coin_);
    // The condition also loads the picture, so the icon is hidden both when the item is unknown
    // and when its file can't be loaded.
    coinIcon->setVisible(coin && coinIcon->initWithFile(coin->icon));
    Name->setString(coin ? textOf("EXCHANGE_LAYER_ITME_NUM_FORMAT", coin->name) : "");
    yongshi->setString("%d", Role::self()->GetItemCountByItemId(coin_));
}

// The level is tested only for a locked band.
static bool isReached(const Band& band) { return !band.locked || levelFrom(band.level, nullptr); }

// A locked band leads back to the first. When he hasn't reached that either, nothing is listed.
void ExchangeLayer::chooseBand(int chosen) {
    const Band* band = &bands[chosen];
    MenuBiaoQian* const menu = menuOf(band->coin);
    // For beastTooth, a player of level 80 who taps the band of 90 is told so and gets that of 75.
    // At level 70 he falls back to 75 too, but hasn't reached it, so level_ is empty.
    if (!isReached(*band)) {
        toast("PVP_EXCHANGE_NEED_ROLELEVEL", band->level);
        // Finds the first band with this coin, which is why bands must keep the order of the tabs.
        // The search can't fail, since the tapped band itself has that coin.
        band = std::ranges::find(bands, band->coin, &Band::coin);
        // Only moves the menu to its first tab; the lines below list that band's goods.
        if (menu) menu->defaultSelect(0, false);
    }
    // Set from the band and not left as show put it, because a tab of the demon menu may belong to
    // the other coin.
    coin_ = band->coin;
    level_ = isReached(*band) ? std::optional(band->level) : std::nullopt;
    // Must come before showGoods, which takes its range from pages_.
    pages_.open(*MallItems);
    showGoods();
}

void ExchangeLayer::turn(int by) {
    // Draws again only if the page did change, so a turn that pages_ refuses costs no new list.
    if (pages_.turn(*MallItems, by, goods().size())) showGoods();
}

void ExchangeLayer::Back() {
    GameMainScene& scene = mainScene();
    // The coin tells which screen he goes back to; he may have changed it by a tab, but both demon
    // coins lead to the same one.
    if (coin_ == demonCoin || coin_ == demonHorn) scene.enterMonsterLayer();
    else if (coin_ == rankBadge) scene.enterPvpRank();
    else if (coin_ == arenaCoin) scene.selectPvp(true);
    else if (coin_ == beastTooth) scene.NCOpenPetBoss(GameMainLayerState{-1});
}
