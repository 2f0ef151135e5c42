// Books, stones and keys for luck, which the draws of the gold palace bring.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/ItemTables.h"

constexpr ConsumeTipsType buyForLuck{66};
enum { TooLittleLuck = 75, BagFull = 81 };

static int luck() { return role<RoleBooks>().luck; }

static const ItemTableData* goodsOf(const ProfessionalBookShopTableData& row) {
    const std::vector<RewardItem> first = drops(row.dropId, 1);
    return first.empty() ? nullptr : ItemTableData::getById(first.front().id);
}

static std::string titleOf(const ProfessionalBookShopTableData& row, const ItemTableData& item) {
    const RewardItem first = drops(row.dropId, 1).front();
    return first.count > 1 ? generateStrFromRewardItem(first) : item.name;
}

class ProfessionalBook_ShopCCB : public Screen<ProfessionalBook_ShopCCB> {
public:
    static void describe(Spec& s) { s.click("HeadClick", &Self::explain, "Head").click("BuyBtnClick", &Self::ask, "BuyBtn"); }
    void show(const ProfessionalBookShopTableData*);

private:
    void explain();
    void ask();
    void buy() { request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_REQUEST{shopId_, 1}, {.wait = true, .once = true}); }

    int shopId_ = 0, itemId_ = 0, price_ = 0;
    BIND(MenuItemImage, Head)
    BIND(Label, Name, Price)
};
SCREEN(ProfessionalBook_ShopCCB)

class ProfessionalBook_Shop : public Screen<ProfessionalBook_Shop> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::leave, "close").reply(&Self::bought).hear(bookShelfChanged, &Self::showLuck);
    }
    void show();

private:
    void showLuck() { currentXingyunzhi->setString("%d", luck()); }
    void leave();
    void bought(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_RESPONSE&);

    BIND(NewScrollViewV2, View)
    BIND(Label, currentXingyunzhi)
};
SCREEN(ProfessionalBook_Shop)

// How many of one thing. No screen asks that today.
class ProfessionalBook_ShopExchange : public Screen<ProfessionalBook_ShopExchange, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::close)
            .click("quxiao", &Self::close)
            .click("queding", &Self::buy)
            .click("addBuyNumOne", &Self::change, {}, 1)
            .click("addBuyNumTen", &Self::change, {}, 10)
            .click("decBuyNumOne", &Self::change, {}, -1)
            .click("decBuyNumTen", &Self::change, {}, -10);
    }
    void show(int shopId, int itemId, int price, const std::string& name);

private:
    void close() { dismiss(); }
    void change(int by);
    void buy();

    int shopId_ = 0, price_ = 0, count_ = 1, most_ = 0;
    BIND(Label, itemname, hasCount, buyNum, Price)
    BIND(Sprite, yongshiIMG)
};
SCREEN(ProfessionalBook_ShopExchange)

// ---- How they open

void GameMainScene::enterGoldPalaceShopLayer() {
    if (auto* s = page<ProfessionalBook_Shop>()) {
        s->setVisible(true);
        s->show();
    }
}

void GameMainScene::enterGoldPalaceShopExchangeLayer(int shopId, int itemId, int price, const std::string& name) {
    if (auto* s = pop<ProfessionalBook_ShopExchange>(1, 1097)) {
        s->show(shopId, itemId, price, name);
        s->setVisible(true);
    }
}

// ---- How they draw themselves

void ProfessionalBook_Shop::show() {
    showLuck();
    std::vector<const ProfessionalBookShopTableData*> goods;
    for (const auto& [id, row] : ProfessionalBookShopTableData::dataMap) goods.push_back(row);
    fillList<ProfessionalBook_ShopCCB>(*View, goods, &ProfessionalBook_ShopCCB::show, {.flow = Flow::Grid, .columns = 3});
}

void ProfessionalBook_ShopCCB::show(const ProfessionalBookShopTableData* row) {
    shopId_ = row->id;
    price_ = row->price;
    Price->setString("%d", price_);
    const ItemTableData* item = goodsOf(*row);
    if (!item) return;
    itemId_ = item->id;
    dressButtonAsItem(*Head, itemId_);
    Name->setString(titleOf(*row, *item));
    Name->setColor(getItemColorByItemId(itemId_));
}

static void fillQuestion(ConsumeGroup& group, const Pay& question) {
    const auto* row = ProfessionalBookShopTableData::getById(int(question.data.number));
    const ItemTableData* item = row ? goodsOf(*row) : nullptr;
    Label& name = group.label("daojuName");
    name.setString(item ? textOf("GOLDPALACE_TIPS_FUHAO1", titleOf(*row, *item)) : std::string());
    if (item) name.setColor(getItemColorByQuality(item->quality));
    group.complete("ProfessionalBookExp10", question.amount);
}
static const ConsumeKinds questions{{.kind = buyForLuck, .group = "BookQuestions.GoldPalaceTips", .fill = fillQuestion}};

void ProfessionalBook_ShopExchange::show(int shopId, int itemId, int price, const std::string& name) {
    const int room = books::room - int(Role::self()->bag.bagBooks.size());
    shopId_ = shopId;
    price_ = price;
    count_ = 1;
    most_ = std::max(std::min(price > 0 ? luck() / price : room, room), 0);
    itemname->setString(name);
    initItemIconWithID(*yongshiIMG, itemId);
    hasCount->setString("%d", Role::self()->GetItemCountByItemId(itemId));
    change(0);
}

void ProfessionalBook_ShopExchange::change(int by) {
    if (by > 0) count_ = std::min(count_ + by, most_);    // none when he can't pay for one
    if (by < 0) count_ = std::max(count_ + by, 1);
    showCount(*buyNum, count_);
    Price->setString("%d", count_ * price_);
}

// ---- Taps and replies

void ProfessionalBook_ShopCCB::explain() {
    if (DoubleDutchTableData::getById(itemId_)) mainScene().enterBookInfoInBag(0, itemId_, 1);
    else mainScene().enterItemInfo(itemId_, 1, 1);
}

void ProfessionalBook_ShopCCB::ask() {
    if (bookRefused(luck() < price_ ? TooLittleLuck : 0) || !hasRoomForBook(BagFull)) return;
    pay({.kind = buyForLuck, .amount = price_, .of = noPrice, .data = shopId_}, {this, &Self::buy});
}

void ProfessionalBook_ShopExchange::buy() {
    mainScene().request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_REQUEST{shopId_, count_}, {.wait = true, .once = true});
    dismiss();
}

void ProfessionalBook_Shop::leave() {
    mainScene().enterGoldPalaceLayer();
    role<BookShelf>().back = BookShelf::City;
}

void ProfessionalBook_Shop::bought(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_RESPONSE& r) {
    if (!passed(r.result)) return;
    showLuck();
    toast("EXCHANGE_SUCCEED");
}
