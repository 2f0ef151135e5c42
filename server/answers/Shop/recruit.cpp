// The tavern: draws from the pools of server/world/recruit.txt, and the lucky box.
#include "protocol/recruit.h"

#include "Classes/public/BagRules.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/TaskType.h"
#include "base/Files.h"
#include "protocol/limitedevents.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/chat.h"
#include "server/goods.h"
#include "server/tasks.h"

#include <iterator>
#include <sstream>

namespace server {

using namespace recruiting;

namespace {

// A Prize of rarity rare or above is announced to the zone; both values serve as the floor that
// promise keeps for ten purple draws.
constexpr int32_t good = 3, rare = 4;    // rarities

// Once taken is set, openBox refuses from then on; nothing in here clears it.
struct LuckyBox {
    bool taken{};
    FIELDS(taken)
};

// Of each kind, as long as the tutorial leads him.
struct FirstDraws {
    // The count is also the place of the next hero in that kind's line of firstdraws.txt, see
    // firstDraw.
    std::map<int32_t, int32_t> made;
    FIELDS(made)
};

// Drawn but not yet announced: announceLater adds to it, tellZone empties it.
struct UntoldHeroes : std::vector<int32_t> {};

// One line of a pool: any hero of a rarity, or some of his tokens.
struct Lot {
    // With tokens at 0 the lot yields the hero himself, otherwise that many of his tokens. The
    // weight counts against the other lots of the same kind.
    int32_t kind{}, weight{}, rarity{}, tokens{};
    std::vector<const HeroTableData*> heroes;
};
using Pool = std::vector<Lot>;

struct Prize {
    int32_t itemId, count;
    int32_t rarity;    // 0 for tokens
};

}    // namespace

KEPT(LuckyBox, "luckyBox")
KEPT(FirstDraws, "firstDraws")
KEPT(UntoldHeroes, "untoldHeroes")

// ---- Pools

static Pool poolOf(int32_t kind) {
    // The file is read anew for each call, so an edit counts from the next draw on. If it can't be
    // read the pool stays empty, and recruit refuses before anything is paid.
    Pool pool;
    std::istringstream lines(files::read("server/world/recruit.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        Lot lot;
        // A line that doesn't begin with four numbers is skipped, so blank lines and remarks do no
        // harm.
        if (!(std::istringstream(line) >> lot.kind >> lot.weight >> lot.rarity >> lot.tokens) || lot.kind != kind) continue;
        // In a lot of tokens, a hero without a token item is left out, as there would be nothing
        // to hand over for him.
        for (const auto [id, hero] : HeroTableData::dataMap)
            if (hero->inHandbook && hero->rarity == lot.rarity && (!lot.tokens || hero->tokenItem)) lot.heroes.push_back(hero);
        // drawFrom relies on this: each lot in a pool has a positive weight and at least one hero.
        if (lot.weight > 0 && !lot.heroes.empty()) pool.push_back(lot);
    }
    return pool;
}

// The pool must not be empty. With weights 70, 25 and 5 the total is 100; a throw of 80 passes the
// first lot, leaving 10, which is below 25, so the second lot wins. The weight belongs to the
// whole lot, however many heroes share it.
static Prize drawFrom(const Pool& pool, Dice& dice) {
    int32_t total = 0;
    for (const Lot& lot : pool) total += lot.weight;
    auto lot = pool.begin();
    for (int32_t at = dice.below(total); at >= lot->weight; ++lot) at -= lot->weight;
    const HeroTableData& hero = *dice.oneOf(lot->heroes);
    return lot->tokens ? Prize{hero.tokenItem, lot->tokens, 0} : Prize{hero.id, 1, hero.rarity};
}

// No matter of luck: the first ones tell the story of the tutorial.
static std::optional<Prize> firstDraw(Player& p, int32_t kind) {
    // Once RV_GUIDE is past this group, draws come from the pool alone, even if heroes of the line
    // are left.
    constexpr int32_t lastGroup = 98;
    if (std::as_const(p).value(RV_GUIDE) > lastGroup) return {};
    std::istringstream lines(files::read("server/world/firstdraws.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        int32_t ofKind = 0;
        if (!(words >> ofKind) || ofKind != kind) continue;
        const std::vector<int32_t> heroes{std::istream_iterator<int32_t>(words), {}};
        // For a line "1 11 12", the first draw of kind 1 gives hero 11 and the second hero 12. The
        // third finds the list used up and falls back to the pool, as does an id that the hero
        // table doesn't know.
        const auto made = size_t(p.kept<FirstDraws>().made[kind]++);
        const HeroTableData* hero = made < heroes.size() ? HeroTableData::getById(heroes[made]) : nullptr;
        if (hero) return Prize{hero->id, 1, hero->rarity};
    }
    return {};
}

// If no prize reaches the rarity, one of them is replaced, so their number stays the same. The
// pool is a copy because it is cut down to the lots that qualify; if none do, the prizes stay as
// they are.
static void promise(std::vector<Prize>& prizes, int32_t rarity, Pool pool, Dice& dice) {
    if (std::ranges::any_of(prizes, [&](const Prize& prize) { return prize.rarity >= rarity; })) return;
    std::erase_if(pool, [&](const Lot& lot) { return lot.tokens || lot.rarity < rarity; });
    if (!pool.empty()) dice.oneOf(prizes) = drawFrom(pool, dice);
}

// ---- The zone hears of his luck once he has seen it himself

static void tellZone(int64_t roleId, Answer& a) {
    // The exchange empties the list as it is read, so no hero is announced twice.
    if (Player* p = a.world.player(int32_t(roleId)))
        for (const int32_t heroId : std::exchange(p->kept<UntoldHeroes>(), {})) announceRecruit(*p, heroId, a);
}
static const Alarm showEnds{"recruitNews", tellZone};

static void announceLater(Player& p, const std::vector<Prize>& prizes) {
    constexpr int32_t secondsOfShow = 15;
    // For heroes, itemId is the hero's id, and tokens have rarity 0, so only heroes get on the
    // list.
    for (const Prize& prize : prizes)
        if (prize.rarity >= rare) p.kept<UntoldHeroes>().push_back(prize.itemId);
    showEnds.set(p.worldToChange(), p.id, now() + secondsOfShow);
}

// ---- Draws

static Amount bonusOf(int32_t kind, int32_t draws) {
    // Ten draws bring 5000 silver, or for Purple ten times coinsForEachDraw.
    constexpr int32_t silverEach = 500;
    return kind == Purple ? points(RV_QIANZHI_COINS, draws * coinsForEachDraw) : silver(draws * silverEach);
}

static Price priceFor(const Player& p, int32_t kind, int32_t draws) {
    // priceOf isn't passed the player; the model, though not named again, is held while it runs.
    const AsRole model = asRole(p);
    return priceOf(kind, draws);
}

// Tokens go first. If 10 are needed and 3 are missing, 7 leave the bag and price.ingots() is
// charged as well. That takes mayBuy and a kind that has a price in ingots.
static bool payFor(Player& p, const Price& price, bool mayBuy, Answer& a) {
    if (price.missing() > 0 && (!mayBuy || price.ingotsEach == 0)) return false;
    return pay(p, {inBag(price.token, price.needed - price.missing()), ingots(price.ingots())}, a);
}

// Empty when it is refused.
static std::vector<Prize> recruit(Player& p, int32_t kind, int32_t draws, bool mayBuy, Answer& a) {
    // Paying comes last in the condition, so a missing pool or an overfull bag costs him nothing.
    const Pool pool = poolOf(kind);
    if (pool.empty() || p.items().size() > bagLimit || !payFor(p, priceFor(p, kind, draws), mayBuy, a)) return {};

    std::vector<Prize> prizes;
    // The argument of value_or is worked out in any case, so the dice are thrown for a tutorial
    // draw too, and that result is dropped.
    for (int32_t i = 0; i < draws; ++i) prizes.push_back(firstDraw(p, kind).value_or(drawFrom(pool, a.dice)));
    RoleZhaoxian& counters = p.role().recruit;
    if (draws == ten && kind == Green) counters.greenTenDrawn = 1;
    // The count from before this ten decides: when just one ten was left until the rare hero, this
    // is the one that must hold him. The others promise a good one.
    if (draws == ten && kind == Purple)
        promise(prizes, tensUntilRareHero(counters.purpleTenDraws++) == 1 ? rare : good, pool, a.dice);

    // Only now, since promise may have swapped a prize.
    for (const Prize& prize : prizes) give(p, {inBag(prize.itemId, prize.count)}, a);
    announceLater(p, prizes);
    give(p, {bonusOf(kind, draws)}, a);
    did(p, Deed::Recruit, draws, a, kind);
    return prizes;
}

static STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA_RTN boxOf(const Player& p) {
    return {p.role().recruit.purpleTenDraws, p.kept<LuckyBox>().taken};
}

// payCurrency tells whether ingots may stand in for missing tokens. The counters in the reply are
// read after the draw.
static void drawOne(Player& p, const STRUCT_NC_ROLE_ZHAOXIAN& ask, Answer& a) {
    const std::vector<Prize> prizes = recruit(p, ask.kind, 1, ask.payCurrency, a);
    if (prizes.empty()) return a.refuse(STRUCT_NS_ROLE_ZHAOXIAN{});
    a.reply(STRUCT_NS_ROLE_ZHAOXIAN{prizes[0].itemId, p.role().recruit, ask.kind, true, int32_t(bonusOf(ask.kind, 1).count),
                                    prizes[0].count});
}

// Unlike a single draw, ten may be filled up with ingots without asking.
static void drawTen(Player& p, const STRUCT_NC_ROLE_ZHAOXIAN_TEN& ask, Answer& a) {
    const std::vector<Prize> prizes = recruit(p, ask.kind, ten, true, a);
    if (prizes.empty()) return a.refuse(STRUCT_NS_ROLE_ZHAOXIAN_TEN{});
    // The field silver carries the amount of the bonus for any kind, so for Purple it counts
    // coins.
    STRUCT_NS_ROLE_ZHAOXIAN_TEN drawn{.recruit = p.role().recruit, .silver = int32_t(bonusOf(ask.kind, ten).count)};
    for (const Prize& prize : prizes) {
        drawn.itemIds.push_back(prize.itemId);
        drawn.counts.push_back(prize.count);
    }
    // The draw has moved purpleTenDraws, on which the box depends.
    if (ask.kind == Purple) a.push(boxOf(p));
    a.reply(drawn);
}

// ---- The lucky box

static void tellBox(const Player& p, const STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA&, Answer& a) { a.reply(boxOf(p)); }

static void openBox(Player& p, const STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX& ask, Answer& a) {
    const ZhaoxianTableData* row = ZhaoxianTableData::getById(Purple);
    // An item that isn't among the choices gives an index equal to their number, which the next
    // check turns down. That check also keeps the index within counts.
    const size_t choice = row ? size_t(std::ranges::find(row->choices, ask.itemId) - row->choices.begin()) : 0;
    const bool offered = row && choice < std::min(row->choices.size(), row->counts.size());
    if (!offered || boxOf(p).boxTaken || boxOf(p).purpleTenDraws < tensForTheBox)
        return a.refuse(STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX{});
    p.kept<LuckyBox>().taken = true;
    give(p, {inBag(ask.itemId, row->counts[choice])}, a);
    a.push(boxOf(p));
    a.reply(STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX{ask.itemId, row->counts[choice]});
}

static void tellBanner(const Player&, Answer& a) { a.push(STRUCT_NS_ACTIVITY_XIANSHIZHAOXIAN_UP_Data{.bannerId = 1}); }

ANSWERS(drawOne, drawTen, tellBox, openBox)
HOOKS(afterRoleSync(tellBanner), tasksCount(TaskType::TavernGifts, Deed::Recruit))

}    // namespace server
