// The shop of the war for cities: siege coins buy junior goods on one side, senior ones on the other, some only so often a week.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"

using Goods = CityFightMallExchangeTableData;

// Coins are an ordinary item in the bag, counted afresh at each call, so a redraw after a purchase
// shows the new sum.
static int siegeCoins() { return Role::self()->GetItemCountByItemId(citywar::siegeCoin); }
// Calls the leftOf that takes a limit and a count, not itself. The count comes from
// exchangeCounts, which has to be up to date before anything is drawn.
static int leftOf(const Goods& row) { return leftOf(row.limit, valueIn(role<RoleSiege>().exchangeCounts, row.id)); }

// One article of the shop. Its handlers use row_ unchecked, so setData must run before the cell
// can be tapped.
class Siegelord_Bigmap_ExchangeCCB : public Screen<Siegelord_Bigmap_ExchangeCCB> {
public:
    static void describe(Spec& s) { s.click("GiftIcon", &Self::GiftIcon, "Icon").click("OpenButton", &Self::OpenButton, "Open"); }
    void setData(const Goods*);

private:
    void GiftIcon() { mainScene().enterItemInfo(row_->item, 1, 1); }
    // The number left is worked out at the tap, not when the cell was drawn.
    void OpenButton() { mainScene().enterSiegelordBuy(row_, leftOf(*row_)); }

    // Points into the static table, which owns the row.
    const Goods* row_ = nullptr;
    BIND(MenuItemImage, Icon, Open)
    BIND(Label, Name1, desc, Num, yongshi)
    BIND(Node, Name)
};
SCREEN(Siegelord_Bigmap_ExchangeCCB)

class Siegelord_Bigmap_Exchange : public Screen<Siegelord_Bigmap_Exchange, CoveringPage<Covers::Menu>> {
public:
    // The values are handed to choose by the two tabs.
    enum Kind { Junior = 1, Senior };
    static void describe(Spec& s) {
        s.click("chujiclick", &Self::choose, {}, Junior)
            .click("gaojiclick", &Self::choose, {}, Senior)
            .click("PrePageClick", &Self::turn, "PrePage", -1)
            .click("NextPageClick", &Self::turn, "NextPage", 1)
            .click("Back", &Self::back)
            .reply(&Self::exchanged)
            .hear(dayChanged, &Self::askAnew);
    }
    void show(bool fromMap);
    // Redraws while keeping the tab, the page and the way back, which show would reset.
    void renew() { refresh(); }

private:
    void choose(int kind);
    void turn(int by);
    void refresh();
    void back();
    void askAnew() { mainScene().enterSiegelordShop(); }    // limits last a week
    void exchanged(const STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_RESPONSE&,
                   const STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST&);

    // Where the player came from when the shop opened; back returns him there.
    bool fromMap_ = false;
    std::vector<const Goods*> goods_;    // of the chosen kind
    Pages pages_;
    BIND(NewScrollViewV2, MallItems)
    BIND(MenuBiaoQian, monstermenuBiaoQian)
    BIND(MenuItem, NextPage, PrePage)
    BIND(Label, Page, yongshi)
};
SCREEN(Siegelord_Bigmap_Exchange)

void GameMainScene::enterSiegelordShop() { request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_REQUEST{}, {.wait = true}); }

// ---- How it draws itself

void Siegelord_Bigmap_Exchange::show(bool fromMap) {
    fromMap_ = fromMap;
    // The goods are gathered only in choose, so the shop depends on this selection of the first
    // tab to set it off.
    monstermenuBiaoQian->defaultSelect(0, true);
}

void Siegelord_Bigmap_Exchange::choose(int kind) {
    goods_.clear();
    // Whatever isn't Junior counts as senior: a row of kind 3 would appear under the second tab
    // rather than vanish.
    for (const auto [id, row] : Goods::dataMap)
        if ((row->kind == Junior) == (kind == Junior)) goods_.push_back(row);
    // The pages start over before the redraw, because the page reached under the other tab may not
    // exist under this one.
    pages_.open(*MallItems);
    refresh();
}

void Siegelord_Bigmap_Exchange::turn(int by) {
    // At either end the page doesn't change, and nothing is redrawn.
    if (pages_.turn(*MallItems, by, goods_.size())) refresh();
}

void Siegelord_Bigmap_Exchange::refresh() {
    // Takes the goods from first up to, but not including, end: with 8 and 12, four goods starting
    // at the ninth.
    const auto shown =
        std::span(goods_).subspan(pages_.first(goods_.size()), pages_.end(goods_.size()) - pages_.first(goods_.size()));
    fillList<Siegelord_Bigmap_ExchangeCCB>(*MallItems, shown, &Siegelord_Bigmap_ExchangeCCB::setData);
    // Pages count from 0 inside and from 1 on the label.
    Page->setString(textOf("HEROSTORYCOST", pages_.page() + 1, pages_.count(goods_.size())));
    showArrows(pages_, goods_.size(), *PrePage, *NextPage);
    yongshi->setString("%d", siegeCoins());
}

void Siegelord_Bigmap_ExchangeCCB::setData(const Goods* row) {
    row_ = row;
    // A limit of 0 or less means that the article can be bought without end; the count then stays
    // hidden.
    const bool limited = row->limit > 0;
    Num->setString("%d", row->price);
    Name->setVisible(limited);
    yongshi->setString(limited ? textOf("HEROSTORYCOST", leftOf(*row), row->limit) : "");
    // Buying needs enough coins and, for limited goods, at least one left: 60 coins for a price of
    // 50 don't help once the limit of 3 is used up.
    Open->setEnabled(siegeCoins() >= row->price && (!limited || leftOf(*row) > 0));
    const ItemTableData* item = ItemTableData::getById(row->item);
    // Without an item row the price, limit and button are already set, and only icon, name and
    // description are left alone.
    if (!item) return;
    dressButtonAsItem(*Icon, item->id);
    desc->setString(item->description);
    Name1->setString(row->count > 1 ? format("%s x%d", item->name, row->count) : item->name);
}

// ---- What taps and replies do

void Siegelord_Bigmap_Exchange::back() {
    if (fromMap_) returnToWarMap();
    else request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST{}, {.wait = true});
}

// The reply tells how many he has now.
void Siegelord_Bigmap_Exchange::exchanged(const STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_RESPONSE& r,
                                          const STRUCT_NCS_FAMILY_CITY_FIGHT_MALL_EXCHANGE_REQUEST& asked) {
    if (!passed(r.result)) return;
    // Sets the total from the server instead of adding to the old one, so the same reply twice
    // does no harm.
    role<RoleSiege>().exchangeCounts[r.id] = r.count;
    if (const Goods* row = Goods::getById(r.id))
        mainScene().enterGiftBagPrompt({{.kind = DropKind::Item, .id = row->item, .count = product(row->count, asked.count)}});
    // The new count and the spent coins can disable any button on the page, not just that of the
    // article bought.
    refresh();
}

static void showShop(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MALL_DATA_RESPONSE& r) {
    if (!passed(r.result)) return;
    // Must come before any drawing, since the cells read their limits from here.
    role<RoleSiege>().exchangeCounts = r.exchanges;
    // A shop that is already open is only redrawn, so a new day doesn't throw the player back to
    // the first tab.
    if (auto* s = shownScreen<Siegelord_Bigmap_Exchange>()) return s->renew();
    // Asked before the shop's page comes up, which may itself change what is shown.
    const bool fromMap = isSiegeMapShown();
    if (auto* s = mainScene().page<Siegelord_Bigmap_Exchange>()) {
        s->show(fromMap);
        s->setVisible(true);
    }
}
static const SceneRows shown{showShop};
