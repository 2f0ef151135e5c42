// Heroes on trips. The slots and whoever may go are the game's own rules.
#include "protocol/exploration.h"
#include "Classes/public/ExplorationRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/goods.h"

namespace server {

static constexpr int32_t refused = 1;

namespace {
struct Trips : std::map<int32_t, ExpoloreData> {};
}    // namespace
KEPT(Trips, "explorations")

static void tell(const Player& p, Answer& a) { a.push(STRUCT_NS_ROLE_EXPOLRE_DATA{p.kept<Trips>()}); }

static bool maySetOut(const Player& p, const ExploreTableData* row, const std::vector<int32_t>& heroes) {
    const AsRole model = asRole(p);
    // The row is checked before it is used, and the count before front is read: one hero goes, no
    // more and no fewer.
    return row && heroes.size() == 1 && exploration::maySetOut(*row, heroes.front());
}

static void start(Player& p, const STRUCT_NCS_ROLE_EXPOLRE_START& ask, Answer& a) {
    const ExploreTableData* row = ExploreTableData::getById(ask.exploreId);
    if (!maySetOut(p, row, ask.heroes)) return a.refuse(STRUCT_NCS_ROLE_EXPOLRE_START_RTN{refused, ask.exploreId});
    // An endTime of 0 marks a slot whose finds were collected but which may still name its hero.
    // Trips with an endTime are left as they are.
    for (auto& [slot, trip] : p.kept<Trips>())
        if (!trip.endTime) std::erase(trip.heroes, ask.heroes.front());    // he no longer waits in another
    // At 1000 with a duration of 600 he is back at 1600. Whatever the slot held before is
    // replaced.
    p.kept<Trips>()[row->id] = {row->id, now() + row->duration, ask.heroes, true};
    did(p, Deed::Explore, 1, a);
    a.reply(STRUCT_NCS_ROLE_EXPOLRE_START_RTN{0, row->id, ask.heroes});
}

// What the slot shows; twice for ingots.
static Rewards giveFinds(Player& p, const ExploreTableData& row, const std::vector<int32_t>& heroes, int32_t times, Answer& a) {
    Amounts finds = roll(row.dropId, times);
    // Tokens go in front of the rolled finds: a tokenCount of 5 gives 10 when times is 2. A hero
    // without a row or a token adds nothing.
    for (const int32_t id : heroes)
        if (const HeroTableData* hero = HeroTableData::getById(id); hero && hero->tokenItem)
            finds.insert(finds.begin(), inBag(hero->tokenItem, int64_t(hero->tokenCount) * times));
    return give(p, finds, a);
}

static void collect(Player& p, const STRUCT_NCS_ROLE_EXPOLRE_GETGIFT& ask, Answer& a) {
    const ExploreTableData* row = ExploreTableData::getById(ask.exploreId);
    const auto trip = p.kept<Trips>().find(ask.exploreId);
    // A slot with endTime 0 has been collected, so asking again is refused.
    const bool isBack = row && trip != p.kept<Trips>().end() && trip->second.endTime && trip->second.endTime <= now();
    // The plain way pays 0 ingots through the same call. pay comes last, so asking too early costs
    // nothing.
    if (!isBack || !pay(p, {ingots(ask.kind ? row->paidCollectCost : 0)}, a))
        return a.refuse(STRUCT_NCS_ROLE_EXPOLRE_GETGIFT_RTN{refused, ask.exploreId});
    // The heroes stay in the slot, and start removes one when he sets out elsewhere.
    trip->second.endTime = 0;
    trip->second.stateFlag = false;
    const Rewards finds = giveFinds(p, *row, trip->second.heroes, ask.kind ? 2 : 1, a);
    a.reply(STRUCT_NCS_ROLE_EXPOLRE_GETGIFT_RTN{.exploreId = row->id, .rewards = finds});
}

ANSWERS(start, collect)
HOOKS(afterRoleSync(tell))

}    // namespace server
