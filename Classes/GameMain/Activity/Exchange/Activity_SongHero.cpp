// Two exchanges: tickets buy heroes, and the points of the smith's boxes buy divine weapons. Each has a plain tab, and one that
// only owners of a card may use.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/held.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "protocol/coinshop.h"
#include "protocol/shenbing.h"

// ================================================================ What differs

namespace {

// Runs two exchanges through one page by describing what differs between them in a table of
// Exchange rows. Opening the page picks a row, whose functions turn static table data and counts
// into a list of Offer, and the page filters these by tab, sorts them and gives one to each cell.
// A cell checks the run, the card and the price before it opens the buying window. The answers
// return to the page, which redraws its list. Heroes get their remaining counts from the server's
// answers, weapons from the counts kept in RoleHeroEvents.
enum Tab { Basic = 1, Advanced };
using Counts = std::map<int32_t, int32_t>;    // by row

// A row of either table.
struct Offer {
    int id = 0, tab = Basic, price = 0;
    RewardItem reward;
    int remaining = 0, oldPrice = 0, discount = 0;
    std::string unmetCondition;    // empty: he may have it
};

// What one exchange needs: its place in the hub, its event, the item it is paid with, its card,
// and the two functions that list the offers and open the window. The rest of the code reaches an
// exchange through these fields, with a few tests of entry for the heroes.
struct Exchange {
    ActivityChooseCCB_Type entry;
    ActivityType event;
    int currency, sourceScreen;
    const char* cardOffered;    // the key under which this is noted, once for each run
    bool (*cardRuns)();
    // A member of the scene, so it is called through mainScene() with the .* operator.
    void (GameMainScene::*offerCard)();
    std::vector<Offer> (*offers)(int event, const Counts& remaining);
    void (*choose)(const Offer&);
};

}    // namespace

// Works for both tables because their rows name these fields alike. The row's condition is copied
// only when it is not met, which is how a cell tells a locked offer from an open one.
template<class Row> static Offer offerOf(const Row& row, int remaining, bool mayHave) {
    const RewardItem reward{.kind = uint8_t(row.rewardType), .id = row.rewardId, .count = row.rewardCount};
    return {row.id, row.tab, row.price, reward, remaining, row.oldPrice, row.discount, mayHave ? "" : row.condition};
}

static std::vector<Offer> heroOffers(int event, const Counts& remaining) {
    std::vector<Offer> offers;
    // Rows of other events are skipped. A campaign below 1 asks for nothing, and otherwise it must
    // be cleared.
    for (const auto [id, row] : ActivityHeroExchangeTableData::dataMap)
        if (row->activity == event)
            offers.push_back(offerOf(*row, valueIn(remaining, id), row->campaign < 1 || isCampaignClear(row->campaign)));
    return offers;
}

static bool isFinished(int task) {
    // The call demands both numbers, but only its return value matters here.
    int progress = 0, target = 0;
    return Role::self()->getAchievementProgress(task, progress, target);
}
static std::vector<Offer> weaponOffers(int event, const Counts&) {
    // The second parameter is left unused, since for weapons the server's counts of exchanges made
    // are kept with the role. What is left comes from these and the limit of the row.
    const auto& used = role<RoleHeroEvents>().divineWeaponScore.exchanges;
    std::vector<Offer> offers;
    for (const auto [id, row] : ActivityShenBingExchangeTableData::dataMap)
        if (row->activity == event)
            offers.push_back(
                offerOf(*row, leftOf(row->limit, valueIn(used, id)), row->achievement == 0 || isFinished(row->achievement)));
    return offers;
}

static void chooseHero(const Offer& offer) {
    // The window gets the table row itself, looked up again by id, because an Offer holds only
    // part of it.
    mainScene().enterActivityHeroExchange(ActivityHeroExchangeTableData::getById(offer.id), offer.remaining);
}
static void chooseWeapon(const Offer& offer) {
    mainScene().enterActivityShenBingExchange(ActivityShenBingExchangeTableData::getById(offer.id), offer.remaining);
}

// The order counts: exchangeAt takes heroes from index 0 and weapons from index 1, and cells and
// page start out pointing at the first.
static const Exchange exchanges[] = {
    {HubEntry::HeroExchange, EventType::HeroExchange, 229, 21, "HeroExchange%d", recruiting::superMonthCardRuns,
     &GameMainScene::enterBagHeroLayer_Card, heroOffers, chooseHero},
    {HubEntry::WeaponExchange, EventType::WeaponExchange, 964, 22, "ShenBingScoreExchange%d",
     [] { return mall::weaponCardDaysLeft() > 0; }, &GameMainScene::enterSongWeaponLayer_Card, weaponOffers, chooseWeapon},
};

static const Exchange& exchangeAt(ActivityChooseCCB_Type entry) {
    // An entry other than the weapons' gets the heroes' exchange.
    return entry == HubEntry::WeaponExchange ? exchanges[1] : exchanges[0];
}
static ActivityCommonInfo::Notice runOf(const Exchange& exchange) {
    // Asked anew each time and not kept, since the event may end while the page is up. Callers
    // take an activityId above 0 as running.
    return Role::self()->activities.getOpenActivityInfo(exchange.event);
}

// ================================================================ An offer

class Activity_SongHeroCCB : public Screen<Activity_SongHeroCCB> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackExchange", &Self::menuCallbackExchange, "miExchange")
            .click("menuCallbackItem", &Self::menuCallbackItem, "miItem");
    }
    void setData(const Exchange&, const Offer&);

private:
    void menuCallbackExchange();
    void menuCallbackItem();

    // Points into the static table and owns nothing. It starts at the first row, so it is never
    // null.
    const Exchange* exchange_ = exchanges;
    Offer offer_;
    BIND(MenuItem, miExchange)
    BIND(MenuItemImage, miItem)
    BIND(Label, lblName, lblCount, lblRestCount, condition_txt, costbefore_txt, costafter_txt, discount)
    BIND(Node, NodeDiscount, soldOut)
};
SCREEN(Activity_SongHeroCCB)

void Activity_SongHeroCCB::setData(const Exchange& exchange, const Offer& offer) {
    exchange_ = &exchange;
    offer_ = offer;
    const bool isOpen = offer.unmetCondition.empty(), isLeft = offer.remaining > 0;
    // A locked offer keeps its button, greyed, and shows its condition. A sold out one hides the
    // button and shows soldOut instead.
    miExchange->setEnabled(isOpen && isLeft);
    miExchange->setVisible(isLeft);
    soldOut->setVisible(!isLeft);
    lblRestCount->setString("%d", offer.remaining);
    condition_txt->setVisible(!isOpen);
    condition_txt->setString(offer.unmetCondition);
    if (const ItemTableData* item = itemOf(offer.reward)) {
        dressButtonAsItem(*miItem, item->id);
        lblName->setString(item->name);
        lblCount->setString("%d", offer.reward.count);
    }
    const bool isCheaper = offer.discount > 0;
    costbefore_txt->setString("%d", offer.oldPrice);
    costafter_txt->setString("%d", offer.price);
    NodeDiscount->setVisible(isCheaper);
    // The discount counts the tenths still to be paid: 8 gives 100 - 80 = 20. At 0 the text is
    // still written, but its node is hidden.
    discount->setString(textOf("EXCHANGE_DISCOUNT", 100 - 10 * offer.discount));
}

void Activity_SongHeroCCB::menuCallbackExchange() {
    // The checks run from the widest to the narrowest: the event, the card, then the price. The
    // first that fails answers the tap, and nothing is bought before the window opens.
    if (!orClosed(runOf(*exchange_).activityId > 0)) return;
    // Here the card is offered at each tap, unlike in choose, which offers it once for a run.
    if (offer_.tab == Advanced && !exchange_->cardRuns()) return (mainScene().*exchange_->offerCard)();
    // Holding exactly the price is enough: 30 held pays for 30.
    if (heldOf(exchange_->currency) < offer_.price) return toast("HERO_EXCHANGE_JIFEN_BUZU");
    exchange_->choose(offer_);
}

void Activity_SongHeroCCB::menuCallbackItem() {
    constexpr int fromExchange = 1;
    const ItemTableData* item = itemOf(offer_.reward);
    if (!item) return;
    // The reward's id is tried as a hero first. If the hero table has no such id, the plain item
    // window opens.
    if (HeroTableData::getById(item->id)) mainScene().enterFarmousHeroDetail(item->id, fromExchange);
    else mainScene().enterItemInfoSecondPop(item->id);
}

// ================================================================ The page

class Activity_SongHero : public Screen<Activity_SongHero>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("OnFoundationRewardBtnClick", &Self::choose, "foundationreward_btn", Basic)
            .click("OnAdvancedRewardBtnClick", &Self::choose, "advancedreward_btn", Advanced)
            .click("menuCallbackJoin", &Self::showSources, "miJoin")
            .reply(&Self::heroBought)
            .reply(&Self::weaponBought);
    }
    // For the heroes' exchange, whose counts come with the answer that opens the page. The list is
    // filled again, because opening filled it with the counts known before.
    void setRemaining(const Counts& remaining) {
        remaining_ = remaining;
        refreshList();
    }

private:
    void open(ActivityChooseCCB_Type entry) override;
    void redraw() override { refreshList(); }
    void refreshList();
    void choose(int tab);
    void showSources() { mainScene().enterPropsGetDetails(exchange_->currency, exchange_->sourceScreen); }
    void heroBought(const STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE&);
    // Nothing is subtracted here, because the weapons' list takes its counts from RoleHeroEvents
    // and not from remaining_.
    void weaponBought(const STRUCT_NCS_ROLE_SHENBINGSCORE_RTN& r) { bought(r.result, r.rewards); }
    void bought(int result, const std::vector<RewardItem>&);

    const Exchange* exchange_ = exchanges;
    int tab_ = Basic;
    Counts remaining_;    // of the exchange that tells it
    BIND(Label, lblScore)
    BIND(Sprite, coin)
    BIND(NewScrollViewV2, svItem)
    BIND(MenuBiaoQian, tabs)
    BIND(MenuItem, foundationreward_btn, advancedreward_btn, miJoin)
};
SCREEN(Activity_SongHero)

static const HubPanels panels{{HubEntry::HeroExchange}, {HubEntry::WeaponExchange, newPanel<Activity_SongHero>}};

static void opened(const STRUCT_NS_ACTIVITY_ASK_HERO_EXCHANGE& r) {
    // A closed exchange ends here, before the hub is asked for a page. The counts can be set only
    // after showInHub has returned one.
    if (!orClosed(r.open > 0)) return;
    if (auto* s = showInHub<Activity_SongHero>(HubEntry::HeroExchange)) s->setRemaining(r.remaining);
}
static const SceneRows shown{opened};

// Only the heroes' page remembers its tab.
void Activity_SongHero::open(ActivityChooseCCB_Type entry) {
    exchange_ = &exchangeAt(entry);
    tab_ = entry == HubEntry::HeroExchange ? role<RoleHeroEvents>().heroExchangeTab : int(Basic);
    const ItemTableData* currency = ItemTableData::getById(exchange_->currency);
    if (currency) coin->initWithFile(currency->icon);
    // Tabs count from 1 but the menu from 0, so Advanced becomes 1. The list itself is filled by
    // choose on the next line.
    tabs->defaultSelect(tab_ - Basic, false);
    choose(tab_);
}

// What is sold out stands last.
void Activity_SongHero::refreshList() {
    lblScore->setString("%d", heldOf(exchange_->currency));
    // Built afresh each time, so that conditions met and counts changed since the last drawing are
    // seen.
    std::vector<Offer> offers = exchange_->offers(runOf(*exchange_).activityId, remaining_);
    std::erase_if(offers, [&](const Offer& offer) { return offer.tab != tab_; });
    // The sort key is false for goods still left and true for sold out ones, and false comes
    // first. Being stable, it turns remaining counts of 0, 3, 0, 1 into 3, 1, 0, 0.
    std::ranges::stable_sort(offers, {}, [](const Offer& offer) { return offer.remaining < 1; });
    const auto fill = [&](Activity_SongHeroCCB& cell, const Offer& offer) { cell.setData(*exchange_, offer); };
    fillList<Activity_SongHeroCCB>(*svItem, offers, fill);
}

void Activity_SongHero::choose(int tab) {
    // The key holds the role's id, so two roles on one device are offered the card separately.
    const std::string offered = format(exchange_->cardOffered, AccountData::s_iRoleID);
    const int begin = runOf(*exchange_).beginTime;
    // The note holds the begin time of the run in which the card was offered. A later run begins
    // at another time, no longer matches, and brings the offer once more.
    if (tab == Advanced && !exchange_->cardRuns() && userDefaults().getInt(offered) != begin) {
        userDefaults().setInt(offered, begin);
        (mainScene().*exchange_->offerCard)();
    }
    // The tab changes with or without the card, so its goods can be looked at. Buying them is
    // stopped in the cell.
    tab_ = tab;
    if (exchange_->entry == HubEntry::HeroExchange) role<RoleHeroEvents>().heroExchangeTab = tab;
    refreshList();
}

void Activity_SongHero::heroBought(const STRUCT_NS_ACTIVITY_EXCHANGE_HERO_EXCHANGE& r) {
    if (r.result == 0) {
        int& left = remaining_[r.rowId];
        // Takes off no more than is left and ignores a negative count: 3 left and 5 bought gives
        // 0. The inner max keeps the upper bound from falling below the lower one, which clamp
        // requires.
        left -= std::clamp(r.count, 0, std::max(left, 0));
    }
    // Called last, because it redraws the list and needs the lowered count.
    bought(r.result, r.rewards);
}

void Activity_SongHero::bought(int result, const std::vector<RewardItem>& rewards) {
    if (result != 0) {
        // A failure redraws nothing, and the player is told only if the cause is that the event
        // has ended.
        orClosed(runOf(*exchange_).activityId > 0);
        return;
    }
    // An answer without rewards skips the prompt, but the score and the list are still refreshed.
    if (!rewards.empty()) mainScene().enterGiftBagPrompt(rewards);
    refreshList();
}
