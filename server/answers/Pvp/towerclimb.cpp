// The tower climb: floors won one after the other, resets, and sweeps of what is mastered. How far a player is stands in his
// role values; towers::tower() names them.
#include "Classes/public/BagRules.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/TowerClimbRules.h"
#include "Classes/public/names/FightType.h"
#include "protocol/tower.h"
#include "protocol/towerrank.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/Orders.h"
#include "server/Rivals.h"
#include "server/goods.h"

namespace server {

namespace {

// Runs the climb from the fight for the next floor to the ranks. For each tower the role values
// hold the floor he stands on, his best, and the resets he has left and has bought; this struct
// adds the floors whose gift is gone. A won fight and the order at the end both move him through
// rise, which lifts the best but does not lower it, while reset and sweep set the floor
// themselves. Requests name a tower by the id of their message, which towerThat turns into its
// number, or by that number itself.
struct TowerGifts {
    std::map<int32_t, pvpTowerGiftFloor> taken;    // by tower
    FIELDS(taken)
};

constexpr uint8_t refused = 1, soldOut = 2;

}    // namespace

KEPT(TowerGifts, "towerGifts")

static int towerThat(uint32_t towers::Messages::* action, uint32_t id) {
    // The last tower is never compared: an id that belongs to none before it ends there.
    int type = 0;
    while (type < towers::last && towers::tower(type).ask.*action != id) ++type;
    return type;
}

// The last tower has no door of its own: it opens to those who have mastered the one before.
static bool isOpen(const Player& p, int type) {
    if (type == towers::last) return p.value(towers::tower(type - 1).best) >= towers::lastFloor(type - 1);
    return FunctionInterface::isFunctionOpenByLevel(towers::tower(type).door, p.level());
}

static void tellGifts(const Player& p, Answer& a) { a.push(STRUCT_NCS_ROLE_SEND_PVP_TOWER_GIFT{p.kept<TowerGifts>().taken}); }

// ---- Fights

static Side guardsOf(const towers::Floor& floor) {
    std::vector<PVPFightAttr> guards;
    for (const towers::Enemy& enemy : floor.enemies)
        for (PVPFightAttr& guard : sideOf("", {{enemy.heroId, enemy.level}}).fighters) {
            // The guard is built from hero and level alone, so his pet has to be added afterwards.
            guard.SetFifthTowerPet(enemy.pet);
            guards.push_back(std::move(guard));
        }
    return sideOfFighters(guards.empty() ? "" : guards.front().m_name, std::move(guards));
}

static std::vector<FightBooties> giveDrops(Player& p, const std::vector<int>& drops, Answer& a) {
    std::vector<FightBooties> booties;
    // Each drop is given to the player at once; what comes back is gathered only to be shown.
    for (const int drop : drops) std::ranges::copy(asBooties(giveDrop(p, drop, a)), std::back_inserter(booties));
    return booties;
}

static void rise(Player& p, int type, int floor, Answer& a) {
    const towers::Tower& tower = towers::tower(type);
    p.value(tower.floor) = floor;
    // After a reset he climbs floors he has won before. They move him up again but count for
    // neither the best nor a reward.
    if (floor <= p.value(tower.best)) return;
    p.value(tower.best) = floor;
    // Only the last tower goes on, and only on each rewardEvery-th floor: were that 5, floor 10
    // would count and floor 12 would not.
    if (type != towers::last || floor % towers::rewardEvery != 0) return;
    // Noted as taken at once, as takeGift does not serve this tower.
    pvpTowerGiftFloor& taken = p.kept<TowerGifts>().taken[type];    // there the fight itself brings the floor's reward
    taken.floors.push_back(floor);
    tellGifts(p, a);
}

template<class Reply> static void climb(Player& p, int type, Answer& a) {
    // The next floor is one above where he stands, and a value below zero counts as the ground:
    // from 12 he fights for 13, from -1 for 1.
    const towers::Floor floor = towers::floorOf(type, std::max(p.value(towers::tower(type).floor), 0) + 1);
    // A floor without a number does not exist, as above the top. A bag filled exactly to the limit
    // still lets him fight.
    if (!floor.number || !isOpen(p, type) || p.items().size() > bagLimit) return a.refuse(Reply{.result = refused});
    PVPFightInfo result = fight(sideOf(p), guardsOf(floor), FightType::TowerClimb, newSeed());
    // Left before anything is counted, so this try is no deed either.
    if (result.timeline.empty()) return a.refuse(Reply{.result = refused});    // he has no heroes
    if (result.isWin) {
        rise(p, type, floor.number, a);
        result.booties = giveDrops(p, floor.fightDrops, a);
    }
    // Counts a lost fight as well as a won one.
    did(p, Deed::TowerClimbFight, 1, a);
    a.reply(Reply{.fight = std::move(result)});
}

static void fightFirst(Player& p, const STRUCT_NCS_ROLE_TOWER_FIGHT_REQUEST&, Answer& a) {
    climb<STRUCT_NCS_ROLE_TOWER_FIGHT_RESPONSE>(p, 0, a);
}
static void fightOther(Player& p, const STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_REQUEST&, Answer& a) {
    climb<STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_RESPONSE>(p, towerThat(&towers::Messages::fight, a.id), a);
}

// ---- Resets and sweeps

// It is free for who stands below the first floor already, and still has to climb back.
static void reset(Player& p, const STRUCT_NCS_ROLE_RESET_PVP_TOWER_REQUEST&, Answer& a) {
    const towers::Tower& tower = towers::tower(towerThat(&towers::Messages::reset, a.id));
    // A reset must be at hand even when none will be spent, and a tower in which he never won a
    // floor has nothing to reset.
    if (p.value(tower.resets) < 1 || p.value(tower.best) < 1) return a.refuse(STRUCT_NCS_ROLE_RESET_PVP_TOWER_RESPONSE{refused});
    if (p.value(tower.floor) > 0) --p.value(tower.resets);
    p.value(tower.floor) = 0;
    a.reply(STRUCT_NCS_ROLE_RESET_PVP_TOWER_RESPONSE{});
}

static void sellReset(Player& p, int type, Answer& a) {
    const towers::Tower& tower = towers::tower(type);
    // The price follows the number bought so far, which beginDay sets back to 0.
    const int bought = p.value(tower.bought), price = towers::resetPrice(type, bought);
    // The VIP level sets how many are for sale. A price below 1 is treated as sold out too, so
    // none goes for nothing.
    if (bought >= towers::resetsForSale(type, p.value(RV_VIP)) || price < 1)
        return a.refuse(STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_RESPONSE{soldOut});
    // Both counters move only after the payment went through.
    if (!pay(p, {ingots(price)}, a)) return a.refuse(STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_RESPONSE{refused});
    ++p.value(tower.bought);
    ++p.value(tower.resets);
    a.reply(STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_RESPONSE{});
}

static void buyFirstReset(Player& p, const STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_REQUEST&, Answer& a) { sellReset(p, 0, a); }
static void buyOtherReset(Player& p, const STRUCT_NCS_ROLE_BUG_PVP_NEW_TOWER_RESET_COUNT_REQUEST&, Answer& a) {
    sellReset(p, towerThat(&towers::Messages::buyReset, a.id), a);
}

// Who is behind his best climbs back to it for nothing. Else a reset pays for the booty of the floor on which he stands.
static void sweep(Player& p, int type, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE;
    const towers::Tower& tower = towers::tower(type);
    const int best = p.value(tower.best), from = std::max(p.value(tower.floor), 0);
    // Some towers name a setting for the lowest floor that may be swept again; the others begin at
    // 1.
    const int least = tower.sweptFrom ? CMakeConfigInt::GetValueToInt(tower.sweptFrom, 1) : 1;
    const bool behind = from < best;
    // Whoever is behind needs only room in his bag. At his best he needs a reset and a floor of at
    // least 1, so a player who has won nothing is refused even if the setting is 0.
    if (p.items().size() > bagLimit || (!behind && (from < std::max(least, 1) || p.value(tower.resets) < 1)))
        return a.refuse(Reply{});
    if (!behind) --p.value(tower.resets);
    Reply reply{.success = true};
    // With a best of 30, one who stands on 12 gets the drops of 13 to 30; one who stands on 30
    // pays a reset and gets those of 30 alone.
    for (int floor = behind ? from + 1 : from; floor <= best; ++floor)
        reply.floors.push_back({floor, giveDrops(p, towers::floorOf(type, floor).sweepDrops, a)});
    p.value(tower.floor) = best;
    // Each floor swept counts like a fight of its own.
    did(p, Deed::TowerClimbFight, int32_t(reply.floors.size()), a);
    a.reply(reply);
}

static void sweepFirst(Player& p, const STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_REQUEST&, Answer& a) { sweep(p, 0, a); }
static void sweepOther(Player& p, const STRUCT_NCS_ROLE_AUTO_NEW_TOWER_FIGHT_REQUEST&, Answer& a) {
    sweep(p, towerThat(&towers::Messages::sweep, a.id), a);
}

// ---- Rewards of floors, and ranks

static void takeGift(Player& p, const STRUCT_NCS_ROLE_PVP_TOWER_GIFT& ask, Answer& a) {
    const STRUCT_NCS_ROLE_PVP_TOWER_GIFT_RTN refusal{.tower = ask.tower};
    // The last tower is left out because its fights bring the rewards. The bounds are checked
    // before the map is touched, which would otherwise make an entry for any number sent.
    if (ask.tower < 0 || ask.tower >= towers::last || ask.floor < 1 || ask.floor % towers::rewardEvery != 0)
        return a.refuse(refusal);
    std::vector<int32_t>& taken = p.kept<TowerGifts>().taken[ask.tower].floors;
    // The best floor decides, not the present one, so a reset does not cost him a gift he has not
    // fetched.
    if (ask.floor > p.value(towers::tower(ask.tower).best) || std::ranges::count(taken, ask.floor)) return a.refuse(refusal);
    taken.push_back(ask.floor);
    Rewards rewards;
    for (const int drop : towers::floorOf(ask.tower, ask.floor).rewardDrops)
        std::ranges::copy(giveDrop(p, drop, a), std::back_inserter(rewards));
    a.reply(STRUCT_NCS_ROLE_PVP_TOWER_GIFT_RTN{ask.tower, ask.floor, rewards});
}

// Without making the rivals whom nobody sees.
static std::vector<std::pair<int32_t, int32_t>> placesIn(const World& world, int type) {    // floor and role id, the best first
    std::vector<std::pair<int32_t, int32_t>> places;
    // Players count by their best floor. Rivals have no role values here; their floor is worked
    // out from the height of the tower.
    for (const Player* p : world.accounts()) places.emplace_back(p->value(towers::tower(type).best), p->id);
    for (const int32_t id : rivalsOf(world)) places.emplace_back(rivalWithId(id)->upTo(towers::lastFloor(type)), id);
    // Whoever has no floor yet gets no rank at all.
    std::erase_if(places, [](const auto& place) { return place.first < 1; });
    // Equal floors keep the order in which they were added, so players stand before rivals and the
    // ranks do not change between two calls.
    std::ranges::stable_sort(places, std::greater<>(), &std::pair<int32_t, int32_t>::first);
    return places;
}

static void ranks(const Player& p, const STRUCT_NCS_ROLE_GET_TOWER_RANK_REQUEST& ask, Answer& a) {
    constexpr size_t listed = 50;
    STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE reply{.tower = ask.tower};
    int32_t rank = 0;
    for (const auto& [floor, id] : placesIn(a.world, ask.tower)) {
        ++rank;
        if (id == p.id) reply.ownRank = rank;
        // The loop runs on past the listed places to find his own rank, but looks nobody up any
        // more, so rivals further down are not made for it.
        if (const Player* other = reply.players.size() < listed ? a.world.player(id) : nullptr)
            reply.players.push_back({other->name(), floor});
    }
    a.reply(reply);
}

// ---- The day

static void beginDay(Player& p, Answer&) {
    for (int type = 0; type < towers::count; ++type) {
        // Set and not added, so unused resets do not pile up from day to day. The floor and the
        // best stay as they are.
        p.value(towers::tower(type).resets) = towers::resetsADay;
        p.value(towers::tower(type).bought) = 0;
    }
}

ANSWERS(fightFirst, fightOther, reset, buyFirstReset, buyOtherReset, sweepFirst, sweepOther, takeGift, ranks)
HOOKS(onFirstLogin(beginDay), onNewDay(beginDay), afterRoleSync(tellGifts))

// He stands on that floor, as if he had just won it.
static void stand(Player& p, const Words& w, Answer& a) {
    const int type = w.number(0), floor = w.number(1);
    // Floor 0 is allowed: it puts him back at the bottom and leaves his best alone. A bad number
    // is thrown out before any value changes.
    if (type < 0 || type >= towers::count || floor < 0 || floor > towers::lastFloor(type))
        throw BadOrder("there is no such floor");
    // He gets no drops from this, but a new best on a reward floor of the last tower is noted as
    // it would be after a fight.
    rise(p, type, floor, a);
}
static const Orders orders{{"tower", "TYPE FLOOR", stand}};

}    // namespace server
