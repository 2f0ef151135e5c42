// Prices beside each other: nobody asks many times what another takes for the same, and nothing brings back what it has cost.
#include "Classes/public/BagRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/contestlist.h"
#include "protocol/limitedevents.h"
#include "protocol/merchant.h"
#include "server/goods.h"
#include "tests/OnServer.h"

namespace server {
namespace {

// Named by their items.
enum Coin : int {
    Silver = 16,
    Ingots = 20,
    ContestCoins = 94,
    GuildCoins = 150,
    PeakCoins = 231,
    DemonHorns = 235,
    GodslayerSeals = 1201,
    Merit = 900112,
    SiegeCoins = 2000000,
    StarOre = 2300001
};

// The price is in the offer's own coin; offers in different coins can be compared only after
// inIngots.
struct Offer {
    std::string shop;
    int coin, item;
    double price;    // of one
};

// Brings the tables of all these shops into one form. The order matters: worthOf takes the first
// offer that it finds for a thing, so the mall has to come first.
std::vector<Offer> offers() {
    std::vector<Offer> all;
    const auto add = [&](const char* shop, int row, int coin, int item, double price, int count) {
        // The price comes in as a double, so the division keeps fractions: 5 coins for 10 pieces
        // make 0.5 for one.
        all.push_back({format("%s, row %d", shop, row), coin, item, price / count});
    };
    // Indexed by each table's own currency column, and the same number means different coins: 0 is
    // silver in the mall but ingots for the guild. A new currency in a table needs an entry here,
    // or the index runs past the end.
    constexpr int ofTheMall[] = {Silver, Ingots}, ofTheGuild[] = {Ingots, Silver, GuildCoins},
                  ofTheMines[] = {Ingots, Silver, StarOre};
    // Of the mall only the props count, each with the first of its prices.
    for (const auto [id, row] : MallTableData::dataMap)
        if (row->tab == mall::Props) add("the mall", id, ofTheMall[row->currency], row->itemId, row->prices.at(0), 1);
    for (const auto [id, row] : FamilyMallItemTableData::dataMap)
        add("the guild's mall", id, ofTheGuild[row->currency], row->itemId, row->price, row->count);
    for (const auto [id, row] : CrossMiningMallItemTableData::dataMap)
        add("the mining shop", id, ofTheMines[row->currency], row->itemId, row->price, row->count);
    for (const auto [id, row] : TreasureMiDaoShopTableData::dataMap)
        add("the secret path", id, Ingots, row->itemId, row->price, row->count);
    for (const auto [id, row] : CityFightMallExchangeTableData::dataMap)
        add("the siege shop", id, SiegeCoins, row->item, row->price, row->count);
    for (const auto [id, row] : PvpCrossSvrExchangeTableData::dataMap)
        add("the peak shop", id, row->shop < 2 ? Merit : PeakCoins, row->itemId, row->price, row->count);
    for (const auto [id, row] : PvpContestExchangeTableData::dataMap)
        add("the contest", id, ContestCoins, row->itemId, row->price, 1);
    // Here the coin is whatever item the row asks for, so it need not be one of those named above.
    for (const auto [id, row] : ExchangeTableData::dataMap)
        add("the market", id, row->costItemId, row->itemId, row->price, row->count);
    return all;
}

// Most coins buy what an ingot does. These two only buy things of their own guild or mine.
bool hasAWorth(int coin) { return coin != GuildCoins && coin != StarOre; }
// 400 silver make an ingot. The point after 400 matters, as whole numbers would give 0.
double inIngots(int coin) { return coin == Silver ? 1 / 400. : coin == DemonHorns || coin == GodslayerSeals ? 10 : 1; }

struct Prices : OnServer {
    // Filled once for each test and never changed, so tests may keep pointers to its offers.
    const std::vector<Offer> all = offers();

    // Infinite if nobody sells the item for a coin that has a worth. A limit made from it then
    // holds for any price.
    double cheapest(int item) const {    // in ingots
        double price = HUGE_VAL;
        for (const Offer& offer : all)
            if (offer.item == item && hasAWorth(offer.coin)) price = std::min(price, offer.price * inIngots(offer.coin));
        return price;
    }
    // What the mall asks, else the cheapest; nothing for heroes, who have no price.
    double worthOf(const auto& thing) const {
        // Two hero souls count as an ingot. A thing that no shop offers is worth 0, which means
        // unknown and not free.
        if (thing.kind == DropKind::Silver) return thing.count * inIngots(Silver);
        if (thing.kind == DropKind::Ingots) return thing.count;
        if (thing.kind == DropKind::HeroSouls) return thing.count / 2.;
        const auto offer = std::ranges::find(all, thing.id, &Offer::item);
        return offer == all.end() ? 0 : thing.count * offer->price * inIngots(offer->coin);
    }
};

}    // namespace

// Scrolls, books and canons are all experience for heroes.
TEST_F(Prices, ForOneCoinTheSameCostsTwiceAsMuchAtMost) {
    // For each coin and item the cheapest offer with its unit price. All that gives experience
    // shares item 0 and is compared by the price of one point: a book at 100 with 500 points costs
    // 0.2. For other items the divisor is 1.
    std::map<std::pair<int, int>, std::pair<const Offer*, double>> lowest;
    const auto unitPrice = [](const Offer& offer) { return offer.price / std::max(RoleAssist::getTufeiExp(offer.item), 1); };
    const auto key = [](const Offer& offer) {
        return std::pair(offer.coin, RoleAssist::getTufeiExp(offer.item) > 0 ? 0 : offer.item);
    };
    for (const Offer& offer : all) {
        // The first offer of a key sets the entry, and later ones only replace it when they are
        // cheaper.
        auto& [cheap, price] = lowest.try_emplace(key(offer), &offer, unitPrice(offer)).first->second;
        if (unitPrice(offer) < price) cheap = &offer, price = unitPrice(offer);
    }
    // A second round is needed, as the lowest price is known only after all offers were seen. The
    // 0.001 above 2 leaves room for rounding.
    for (const Offer& offer : all) {
        const auto& [cheap, price] = lowest.at(key(offer));
        EXPECT_LE(unitPrice(offer), 2.001 * price) << offer.shop << " beside " << cheap->shop;
    }
}

// If 10 pieces at 30 ingots make a thing, that is 300, so the thing itself must cost 150 or more
// at its cheapest. A thing that is sold nowhere sets no limit.
TEST_F(Prices, PiecesCostTwiceTheWholeAtMost) {
    for (const Offer& offer : all) {
        // Offers in coins without a worth are passed over, as are items that are no pieces.
        const PieceTableData* piece = hasAWorth(offer.coin) ? PieceTableData::getById(offer.item) : nullptr;
        if (piece)
            EXPECT_LE(piece->needed * offer.price * inIngots(offer.coin), 2 * cheapest(getFirstDropItemId(piece->dropId)))
                << offer.shop;
    }
}

TEST_F(Prices, NothingThatIsSoldAgainBringsBackMoreThanHalf) {
    for (const Offer& offer : all) {
        const ItemTableData* row = hasAWorth(offer.coin) ? ItemTableData::getById(offer.item) : nullptr;
        if (!row) continue;
        // Runes and pieces are sold for power coins, each counted as a whole ingot here;
        // everything else brings silver. So what costs 10 ingots may bring back 5 power coins or
        // 2000 silver.
        const bool forPowerCoins = row->type == ItemType::Rune || PieceTableData::getById(offer.item);
        EXPECT_LE(row->sellPrice * (forPowerCoins ? 1 : inIngots(Silver)), offer.price * inIngots(offer.coin) / 2) << offer.shop;
    }
}

// The common ones come for tokens that are sold for silver each day, and tokens of whoever explores with every trip.
TEST_F(Prices, ARareHeroTakesManyCommonOnesOrManyTrips) {
    // The index is the rarity, and common heroes and those below are skipped, so the first three
    // are never used. A rarity above 6 would need another entry.
    constexpr int common = 2, makes[] = {0, 0, 0, 7, 20, 35, 75};    // by rarity
    int souls = 0;
    // The common hero that yields the most souls sets the measure, as a player would pick him. If
    // he yields 10, a hero of rarity 5 has to cost 350 or more.
    for (const auto [id, hero] : HeroTableData::dataMap)
        if (hero->inHandbook && hero->rarity == common) souls = std::max(souls, hero->resolveYield);
    for (const auto [id, hero] : HeroTableData::dataMap) {
        if (!hero->inHandbook || hero->rarity <= common) continue;
        EXPECT_GE(hero->makeCost, makes[hero->rarity] * souls) << hero->name;
        // From rarity 5 on a hero needs more than 20 times his tokenCount: with 3 it must be 61 or
        // more.
        if (const PieceTableData* token = PieceTableData::getById(hero->tokenItem); token && hero->rarity >= 5)
            EXPECT_GT(token->needed, 20 * hero->tokenCount) << hero->name;
    }
}

TEST_F(Prices, ForcedLeviesAndDoubledFindsAreWorthTheirIngots) {
    constexpr int level = 40, levies = 9, meanLuck = 3;
    double asked = 0;
    // Sums the rows 2 to 10, nine levies; the first is left out.
    for (int levy = 2; levy < 2 + levies; ++levy) asked += ZhengShouTableData::getById(levy)->cost;
    // The limit is twice what nine levies bring with a mean luck of 3. At 4000 silver a levy,
    // which is 10 ingots, that makes 540 ingots.
    EXPECT_LE(asked, 2 * levies * meanLuck * RoleAssist::getZhengShouLingQuByLevelAndTime(level, 1) * inIngots(Silver));

    // Five tokens of this hero are added to the finds of every trip. They have to be on sale for a
    // coin with a worth, or the sum is infinite and the check below says nothing.
    const double tokens = 5 * cheapest(HeroTableData::getById(25001)->tokenItem);
    for (const auto [id, trip] : ExploreTableData::dataMap) {
        double found = tokens;
        std::vector<RewardItem> finds;
        RoleAssist::getRewardItemFromDropId(finds, trip->dropId);
        for (const RewardItem& find : finds) found += worthOf(find);
        EXPECT_LE(trip->paidCollectCost, 1.5 * found) << id;
    }
}

// Stamina comes back for 48 victories a day, at whichever gate he likes.
TEST_F(Prices, NoGateDropsARareHeroWithinFiveDays) {
    // Each drop is rolled for 20 lords with 240 victories each, 4800 times in all, so that luck
    // evens out.
    constexpr int victories = 5 * 48, lords = 20;
    std::map<int, const HeroTableData*> rare;
    for (const auto [id, hero] : HeroTableData::dataMap)
        if (hero->inHandbook && hero->rarity >= 5) rare[hero->tokenItem] = hero;
    // Gates may share a drop, and the set has each rolled only once.
    std::set<int> drops;
    for (const auto [id, campaign] : PveCampaignTableData::dataMap)
        for (const CampaignLevel& gate : campaign->gates) drops.insert({gate.dropId, gate.secondDrop});
    // The tokens of all lords together must stay below 20 whole heroes. If one needs 50 tokens,
    // then fewer than 1000 may drop in 4800 rolls.
    for (const int drop : drops)
        for (const Amount& find : roll(drop, lords * victories))
            if (const PieceTableData* token = rare.contains(int(find.id)) ? PieceTableData::getById(int(find.id)) : nullptr)
                EXPECT_LT(find.count, lords * token->needed) << rare[int(find.id)]->name;
}

// He may shoot whole boards four times a day, for some 300 ingots each.
TEST_F(Prices, NoBalloonHoldsAWholeHero) {
    constexpr int board = 755500;
    std::vector<RewardItem> prizes;
    RoleAssist::getRewardItemFromDropId(prizes, board);
    // Guards the loop below, which would pass without a word if the board were missing or empty.
    EXPECT_GT(prizes.size(), 5u);
    for (const RewardItem& prize : prizes) EXPECT_EQ(HeroTableData::getById(prize.id), nullptr) << prize.id;
}

// Endurance allows 24 plunders.
TEST_F(Prices, NoRareHeroIsPlunderedInADay) {
    using Rivals = STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE;
    double coins = 0;
    // Ten draws instead of one, so that the result hangs less on which rivals happen to come.
    for (int draw = 0; draw < 10; ++draw)
        for (const CONTEST_ENEMY_DATA& rival :
             line("veteran").ask<Rivals>(STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST{true}).enemies)
            coins += rival.money / 10. / 6 / 10;
    const HeroTableData& simaYi = *HeroTableData::getById(25013);
    // A contest coin is counted as an ingot here, and the right side is the price of all the
    // tokens that the hero needs.
    EXPECT_LT(24 * coins, PieceTableData::getById(simaYi.tokenItem)->needed * cheapest(simaYi.tokenItem));
}

TEST_F(Prices, MerchantsAskForTwiceTheWorthAtMost) {
    BareLine& his = line("veteran");
    order("event open 753009 30d");
    order("event open 753038 30d");
    // Serves both kinds of merchants, whose records share these names. Only the first reward is
    // valued, and a trade whose reward has no known worth is passed over.
    const auto check = [&](const auto& trade) {
        double asked = 0;
        for (const auto& cost : trade.costs) asked += worthOf(cost);
        const double worth = worthOf(trade.rewards.at(0));
        if (worth > 0) EXPECT_LE(asked, 2.001 * worth) << trade.id;
    };
    for (const auto& [id, trade] : his.last<STRUCT_NS_ACTIVITY_GET_XIANSHIDUIHUAN_INFO>().entries) check(trade);

    std::map<int32_t, activity_walkshop_data> seen;
    // Gathers different trades until there are 20, and gives up after 100 refreshes so that a
    // small stock can't keep the loop going.
    for (int refresh = 0; seen.size() < 20 && refresh < 100; ++refresh) {
        // Refilled before each refresh, so that the player doesn't run out however many follow.
        his.happen([](Player& p, Answer&) { p.value(RV_YUANBAO) = 1000; });
        // Takes over only ids that it hasn't got yet, so a trade that turns up again isn't counted
        // twice.
        seen.merge(his.ask<STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH>(STRUCT_NC_ACTIVITY_WALKSHOP_REFRESH{}).goods);
        // A day goes by after refresh 6, 13, 20 and so on, that is after every seventh.
        if (refresh % 7 == 6) wait(86400);
    }
    for (const auto& [id, trade] : seen) check(trade);
}

}    // namespace server
