// The page on which missed rewards are bought back, kind by kind or all at once, and the city's button that leads to it.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/BuyBack/offer.h"
#include "Classes/GameMain/kit/CitySigns.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/Page.h"
#include "base/Whole.h"

// One row of the page. It keeps just the number of its kind and looks up rewards, price and units
// left anew at each tap, so it acts on the current counts even if it was drawn earlier.
class ZhuihuiCCB : public Screen<ZhuihuiCCB> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::buy, "mibackBack").clickEach("spResources%d", 1, 2, &Self::explain);
    }
    void setData(int kind);

private:
    void buy();
    void explain(int slot);

    int kind_ = 0;
    BIND(Sprite, spIcon)
    BIND(Label, lblTimes)
    BIND(Node, lblFree, lblGold, lblGot)
    BIND(MenuItem, mibackBack)
    BoundList<MenuItemImage> slots{*this, "miResources%d", 1, 2};
    // Runs parallel to the slots: index 0 stands for the members whose names end in 1.
    BoundList<Label> counts{*this, "lblNum%d", 1, 2};
};
SCREEN(ZhuihuiCCB)

class ZhuihuiLayer : public Screen<ZhuihuiLayer> {
public:
    static void describe(Spec& s) { s.click("backBtnClick", &Self::leave, "miBack").click("menuCallbackBack", &Self::buyAll); }
    void show();

private:
    // The timer moves only the clock; the rows are rebuilt by show.
    void loaded() override { every(1, &Self::showTime); }
    void showTime();
    void buyAll();
    void leave() { mainScene().enterMainPage(); }

    BIND(NewScrollViewV2, List)
    Purse purse_{*this};
    BIND(Label, lblDay, txt_daoJiShi)
    BIND(Node, lblNone, nodeBtn, lblTimeEnd, ziyuanbaoliuTime)
};
SCREEN(ZhuihuiLayer)

class ZhuiHuiBtn : public Screen<ZhuiHuiBtn> {
public:
    // The city's button. Its own timer keeps the clock going and withdraws the button when the
    // time is up.
    static void describe(Spec& s) { s.click("click", &Self::click); }
    void setVisible(bool) override;

private:
    void loaded() override { every(1, &Self::tick); }
    void showTime();
    void tick();
    void click() { mainScene().enterZhuiHuiLayer(true); }

    BIND(Label, daojishi)
};
SCREEN(ZhuiHuiBtn)

void GameMainScene::enterZhuiHuiLayer(bool visible) {
    auto* s = page<ZhuihuiLayer>();
    if (!s) return;
    s->setVisible(visible);
    s->show();
    setCurrentLayerState(Page::BuyBack);
    // Reads the flag and clears it in one step, so the message goes out on the first visit after a
    // new offer and not on later ones.
    if (std::exchange(role<RoleShops>().buyBack.isNew, false)) request(STRUCT_ROLE_GETGOODSBACK_POING{});
}

void buyBack::refreshPage() {
    if (auto* s = shownScreen<ZhuihuiLayer>()) s->show();
}

// Becomes negative once the offer has ended; callers that show a clock clamp it to 0.
static int secondsLeft() { return toInt(double(buyBack::end() - TimeOffSetManager::getServerUTCSecond())); }

// ================================================================ The page

// What is left comes first.
static std::vector<int> kindsInOrder() {
    std::vector<int> kinds;
    for (const auto& [index, units] : buyBack::counts()) kinds.push_back(buyBack::kindAt(index));
    // Stable, so both groups keep the order of counts(): if kinds 1 to 4 have 0, 2, 0 and 1 units
    // left, the page lists 2, 4, 1, 3.
    std::stable_partition(kinds.begin(), kinds.end(), [](int kind) { return buyBack::unitsLeft(kind) > 0; });
    return kinds;
}

// Redraws the whole page from the model. It runs on entering and through refreshPage, after a
// purchase or a new offer.
void ZhuihuiLayer::show() {
    const bool anyLeft = buyBack::anyLeft(buyBack::counts());
    lblDay->setString("%d", role<RoleShops>().buyBack.day);
    purse_.show();
    nodeBtn->setVisible(anyLeft);
    lblNone->setVisible(!anyLeft);
    fillList<ZhuihuiCCB>(*List, kindsInOrder(), &ZhuihuiCCB::setData);
    // Sets the clock at once, instead of leaving the old text until the next tick.
    showTime();
}

void ZhuihuiLayer::showTime() {
    // With 5 seconds left the time and its clock show; at exactly 0 the clock is hidden but its
    // surroundings stay; from -1 on the notice of the end takes their place.
    const int left = secondsLeft();
    lblTimeEnd->setVisible(left < 0);
    ziyuanbaoliuTime->setVisible(left >= 0);
    txt_daoJiShi->setVisible(left > 0);
    txt_daoJiShi->setString(clockText(std::max(left, 0)));
}

// Ties the question that buyAll asks to its row in the table below; both must use the same value.
constexpr ConsumeTipsType buyAllBack{50};

static void confirmBuyingAll(const Pay&) {
    // The price is worked out again instead of taken from the question, as the counts may have
    // changed while it was open.
    if (!holds(RV_YUANBAO, buyBack::priceOfAll(buyBack::counts()), "PROMOTE_NO_BUY_RESULT")) return;
    mainScene().request(STRUCT_NCS_ROLE_GETGOODS_RECEIVE{.all = true}, {.once = true});
    // Reached only after the request is sent; without enough currency the function has returned
    // and the question is left as it is.
    closeConsumeTip();
}
static const ConsumeKinds questions{
    {.kind = buyAllBack, .group = "MallQuestions.resBack", .ok = confirmBuyingAll, .stays = true}};

void ZhuihuiLayer::buyAll() {
    // The amount covers all kinds at their present counts. With nothing left there is no question,
    // just the toast.
    if (buyBack::anyLeft(buyBack::counts())) pay({.kind = buyAllBack, .amount = buyBack::priceOfAll(buyBack::counts())});
    else toast("PROMOTE_NO_BUY_RESULT");
}

// ================================================================ A kind

void ZhuihuiCCB::setData(int kind) {
    kind_ = kind;
    const std::vector<RewardItem> rewards = buyBack::rewardsOf(kind, 1);
    tellOfHiddenRewards(rewards.size(), size_t(slots.size()), slots[0].get());
    for (int i = 0; i < slots.size(); ++i) {
        // Null both for a slot beyond the rewards and for a reward without an item; either way the
        // slot and its count are hidden, which also clears what an earlier kind left there.
        const ItemTableData* item = size_t(i) < rewards.size() ? itemOf(rewards[size_t(i)]) : nullptr;
        slots[i]->setVisible(item);
        counts[i]->setVisible(item);
        if (!item) continue;
        dressButtonAsItem(*slots[i], item->id);
        counts[i]->setString("%d", rewards[size_t(i)].count);
    }

    const GetGoodsBackTableData* row = GetGoodsBackTableData::getById(kind);
    const int left = buyBack::unitsLeft(kind);
    // Barred are a kind without a row and the guild's rewards for a player with no guild. Such a
    // row has its button disabled and shows none of the three labels.
    const bool barred = !row || (kind == buyBack::GuildRewards && role<RoleGuild>().guild.common.guildId == 0);
    if (row) spIcon->initWithFile(row->picture);
    lblTimes->setString("%d", left);
    mibackBack->setEnabled(!barred && left != 0);
    lblGot->setVisible(!barred && left == 0);
    // Reading the price is fine here because a missing row is already barred. With units left, a
    // price of 20 shows lblGold and a price of 0 shows lblFree; with none left only lblGot shows.
    lblGold->setVisible(!barred && left != 0 && row->price > 0);
    lblFree->setVisible(!barred && left != 0 && row->price == 0);
}

void ZhuihuiCCB::buy() {
    const GetGoodsBackTableData* row = GetGoodsBackTableData::getById(kind_);
    if (!row) return;
    // A kind with a price goes to the pop-up, where the count is chosen. A free one is asked for
    // at once, with all its units.
    if (row->price > 0) mainScene().enterZhuihuiBuy(kind_);
    else if (buyBack::unitsLeft(kind_) > 0) buyBack::ask(kind_, buyBack::unitsLeft(kind_));
    else toast("PROMOTE_NO_TIMES_BY_GOODS");
}

void ZhuihuiCCB::explain(int slot) {
    const std::vector<RewardItem> rewards = buyBack::rewardsOf(kind_, 1);
    // Slots count from 1 and rewards from 0: slot 2 reads reward 1, and with a single reward a tap
    // on slot 2 is dropped.
    if (size_t(slot) > rewards.size()) return;
    const RewardItem& reward = rewards[size_t(slot - 1)];
    if (const ItemTableData* item = itemOf(reward))
        mainScene().enterItemInfo(item->id, kind_ == buyBack::VipGift ? reward.count : 1, 1);
}

// ================================================================ The button

static bool isOffered() { return role<RoleShops>().buyBackButton && secondsLeft() > 0 && buyBack::anyLeft(buyBack::counts()); }
static bool isNew() { return role<RoleShops>().buyBack.isNew; }
static const CitySigns signs{{.node = "ZhuiHuiBtn", .shown = isOffered, .waits = isNew}};

// Takes the button away, whatever the name suggests: it drops the flag that isOffered reads and
// has the dots refreshed.
void GameMainScene::setZhuiHuiBtn() {
    role<RoleShops>().buyBackButton = false;
    ScreenCore::refreshAllDots();
}

void ZhuiHuiBtn::setVisible(bool on) {
    Screen::setVisible(on);
    // The clock is set as the button appears, so it doesn't show an old time until the next tick.
    if (on) showTime();
}

void ZhuiHuiBtn::showTime() { daojishi->setString(clockText(std::max(secondsLeft(), 0))); }

// The last second ends the offer on the client by itself, without waiting for a message from the
// server.
void ZhuiHuiBtn::tick() {
    if (secondsLeft() > 0) showTime();
    else mainScene().setZhuiHuiBtn();
}
