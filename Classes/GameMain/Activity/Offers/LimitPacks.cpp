// Packs that are offered for some time: which of them the city shows, which pops up by itself, and how they are bought.
#include "Classes/GameMain/Activity/Offers/LimitPacks.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Activity/CityButton.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/CitySigns.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "base/Whole.h"

// ================================================================ Which are shown

const LimitTimeGiftTableData* currentPack(int kind) {
    // Null in two cases: limitPack gives no pack of this kind, or the static table has no row for
    // its id. Callers have to test for both at once.
    const LimitTimeGiftData* pack = limitPack(kind);
    return pack ? LimitTimeGiftTableData::getById(pack->id) : nullptr;
}

// A pack the role doesn't hold gives the endTime of a default-built LimitTimeGiftData, so the call
// needs no check beforehand.
int packEnd(int pack) { return valueIn(role<RoleShops>().limitTimeGifts, pack, LimitTimeGiftData()).endTime; }

// The role's id leads the key, so two roles on one device keep separate marks. Role 12 and pack 7
// give "12limitPackFirst7".
static std::string poppedKey(int pack) { return format("%dlimitPackFirst%d", AccountData::s_iRoleID, pack); }
static std::string unseenKey(int pack) { return format("%dlimitTipsFirst%d", AccountData::s_iRoleID, pack); }

void notePackShown(int kind) {
    // False means it has popped up already. mayPop reads a missing key as true, so a pack nobody
    // has noted may still pop up.
    if (const LimitTimeGiftData* pack = limitPack(kind)) userDefaults().setBool(poppedKey(pack->id), false);
}
bool isPackUnseen(int pack) { return userDefaults().getBool(keyOf(unseenKey, pack), true); }
void notePackSeen(int pack) { userDefaults().setBool(unseenKey(pack), false); }

// Passes the state of every kind on, with null and an end of 0 for a kind that has no pack.
// Replies about packs and a countdown that has run out both lead here.
void GameMainScene::checkLimitTimePackState() {
    role<RoleShops>().limitLimitPackId = 0;
    for (int kind = 0; kind < PackKind::count; ++kind) {
        const LimitTimeGiftData* pack = limitPack(kind);
        setLimitPackState(kind, pack, pack ? pack->endTime : 0);
    }
}

// One for a level pops up only while the player has just that level.
static bool mayPop(int kind) {
    const LimitTimeGiftTableData* pack = currentPack(kind);
    if (!pack || !userDefaults().getBool(poppedKey(pack->id), true)) return false;
    // The level must match exactly: a pack whose first condition is 30 pops up at level 30 but not
    // at 31. The test for empty comes first because front() on an empty list is undefined.
    return kind != PackKind::Level ||
           (!pack->conditions.empty() && pack->conditions.front().value == Role::self()->GetRoleValue(RV_LEVEL));
}

// One at most. Which: 0 any, else the kind, from 1.
void GameMainScene::autoShowLimitPack(int which) {
    // The kind is the index here, so the order has to follow the values of PackKind. A new kind
    // needs its opener in the same place, or the loop below would read past the array.
    constexpr void (GameMainScene::* openers[])() = {&GameMainScene::enterLimitLevelPack, &GameMainScene::enterLimitLimitPack,
                                                     &GameMainScene::enterLimitHeroPack, &GameMainScene::enterLimitHeroGrowPack};
    // The return ends the search at the first kind that may pop up, so with 0 the lower kinds win.
    // With 3 only kind 2 is tried.
    for (int kind = 0; kind < PackKind::count; ++kind)
        if ((which == 0 || which == kind + 1) && mayPop(kind)) return (this->*openers[kind])();
}

// ================================================================ Their buttons in the city

template<int kind> static bool isOffered() { return limitPack(kind); }
// Goes through all packs the role holds, not just the one limitPack picks, so a second pack of the
// kind that is on sale and unseen also counts.
template<int kind> static bool hasUnseen() {
    return std::ranges::any_of(role<RoleShops>().limitTimeGifts,
                               [](const auto& pack) { return isPackOnSale(pack.first, kind) && isPackUnseen(pack.first); });
}
static const CitySigns signs{
    {.node = "LevelPackBtn", .shown = isOffered<PackKind::Level>},
    {.node = "LimitPackBtn", .shown = isOffered<PackKind::Limited>},
    {.node = "HeroPackBtn", .shown = isOffered<PackKind::Hero>, .waits = hasUnseen<PackKind::Hero>},
    {.node = "GrowthPackBtn", .shown = isOffered<PackKind::Growth>, .waits = hasUnseen<PackKind::Growth>}};

// Shared by the four city buttons: a countdown to the end of the kind's pack, which asks the scene
// to work out the packs again once the time has passed.
template<class S, const ButtonKind& button, int kind> class PackButton : public CityButton<S, button> {
protected:
    void refresh() override {
        // When the pack is gone, end_ keeps its last value and the countdown runs on to that
        // moment. If there never was one, end_ is 0 and the scene is asked straight away.
        if (const LimitTimeGiftData* pack = limitPack(kind)) end_ = pack->endTime;
        const int rest = toInt(double(end_ - this->now()));
        // Zero seconds are still shown; the scene is first asked when the rest is negative, and
        // again at each refresh as long as it stays so.
        if (rest >= 0) clock->setString(hoursText(rest));
        else mainScene().checkLimitTimePackState();
    }

private:
    int end_ = 0;
    Bound<Label> clock{*this, "daojishi"};
};

static constexpr ButtonKind levelButton{"LevelPackClick", opens<&GameMainScene::enterLimitLevelPack>};
class Activity_Limit_LevelPack : public PackButton<Activity_Limit_LevelPack, levelButton, PackKind::Level> {
    void refresh() override {
        PackButton::refresh();
        const LimitTimeGiftTableData* pack = currentPack(PackKind::Level);
        // std::exchange stores the new id and returns the old one, so the pictures are set once
        // for each change of pack. With pack 5, the first refresh gets 0 back and goes on; the
        // next gets 5 and stops there.
        if (pack && std::exchange(pictured_, pack->id) != pack->id && !pack->picture.empty() && !pack->selectedPicture.empty())
            setPictures(*LevelPack, pack->picture, pack->selectedPicture);
    }

    int pictured_ = 0;
    BIND(MenuItemImage, LevelPack)
};
SCREEN(Activity_Limit_LevelPack)

static constexpr ButtonKind limitedButton{"LimitPackClick", opens<&GameMainScene::enterLimitLimitPack>};
class Activity_Limit_LimitPack : public PackButton<Activity_Limit_LimitPack, limitedButton, PackKind::Limited> {};
SCREEN(Activity_Limit_LimitPack)

static constexpr ButtonKind heroButton{"HeroPackClick", opens<&GameMainScene::enterLimitHeroPack>};
class Activity_Limit_HeroPack : public PackButton<Activity_Limit_HeroPack, heroButton, PackKind::Hero> {};
SCREEN(Activity_Limit_HeroPack)

static constexpr ButtonKind growthButton{"OnGrowthPackClick", opens<&GameMainScene::enterLimitHeroGrowPack>};
class Activity_Limit_GrowthPack : public PackButton<Activity_Limit_GrowthPack, growthButton, PackKind::Growth> {};
SCREEN(Activity_Limit_GrowthPack)

// ================================================================ Buying

void PackPrice::show(const LimitTimeGiftBuyData& tier) const {
    money->setVisible(tier.payKind == paidWithMoney);
    ingots->setVisible(tier.payKind != paidWithMoney);
    number->setString("%d", tier.price);
}

void showPackContents(NewScrollViewV2& list, const LimitTimeGiftBuyData& tier) {
    // The icon is what itemShownFor makes of the reward, while the count is the reward's own.
    const auto fill = [](CommItemCCB& cell, const RewardItem& thing) { cell.setData(itemShownFor(thing), thing.count); };
    fillList<CommItemCCB>(list, drops(tier.dropId), fill, {.flow = Flow::Across, .gap = 10});
}

static const LimitTimeGiftBuyData* tierOf(int pack, int tier) {
    const LimitTimeGiftTableData* row = LimitTimeGiftTableData::getById(pack);
    // A negative tier turns into a huge size_t and fails the same comparison as one past the end,
    // so both give null.
    return row && size_t(tier) < row->purchases.size() ? &row->purchases[size_t(tier)] : nullptr;
}

// A pack or tier without a row does nothing. Money goes to doBuy with the tier's recharge kind and
// sends no request from here; any other way of paying first needs enough ingots.
void buyPack(int pack, int option) {
    const LimitTimeGiftBuyData* tier = tierOf(pack, option);
    if (!tier) return;
    if (tier->payKind == paidWithMoney) doBuy(tier->rechargeKind, tier->price);
    else if (holds(RV_YUANBAO, tier->price, "FAMILY_JINBI_BUZU"))
        mainScene().request(STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY{pack, option}, {.wait = true, .once = true});
}

static void markBought(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN& r) {
    auto& packs = role<RoleShops>().limitTimeGifts;
    // Uses find and not [], so a reply about a pack the role doesn't hold adds no empty entry to
    // the map.
    if (const auto pack = packs.find(r.id); r.result == 0 && pack != packs.end()) pack->second.bought = true;
}
static const ModelRows stored{markBought};

// What money has bought is shown with the payment.
static void showBought(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN& r) {
    if (r.result != 0) return toast("ASSOCIATION_MALL_BUY_FAIL");
    mainScene().checkLimitTimePackState();
    const LimitTimeGiftBuyData* tier = tierOf(r.id, r.option);
    if (!tier) return;
    // The row can't be null here, because tierOf has just found a tier in it. The comparison leans
    // on the order of PackKind: every kind up to Limited counts as single.
    const bool single = LimitTimeGiftTableData::getById(r.id)->kind <= PackKind::Limited;
    // For a single pack bought with money only a flag is left behind; one paid otherwise shows its
    // rewards now. For the other kinds the prompt comes from here only when payKind is 0.
    if (single && tier->payKind == paidWithMoney) role<RoleShops>().limitPackWaits = true;
    else if (single || tier->payKind == 0) mainScene().enterGiftBagPrompt(drops(tier->dropId));
}

static void showPacks(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_INFO&) { mainScene().checkLimitTimePackState(); }
static void showNewPack(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_ADDNEW&) { mainScene().checkLimitTimePackState(); }
static const SceneRows shown{showBought, showPacks, showNewPack};
