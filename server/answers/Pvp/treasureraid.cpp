// Raids for treasures. Each map has a state of its own, which lasts until the player resets it.
#include "protocol/treasureraid.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RaidRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "protocol/strongesttreasure.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/goods.h"

namespace server {

namespace {

// Keeps each player's raids by map, and lets him fight through the stages of a map's cities. A
// stage needs an opponent from drawOpponent before start can fight him. A win stores an offer of
// buffs on the stage, chooseBuff picks one of them, and the picks on the map strengthen the
// player's side in his next fights there. Once he has won in the last city, a sweep wins the main
// stages of the first cities without fighting. Tokens pay for the fights and are topped up once a
// day. Apart from the raids, tellStrongest searches all players' bags for the best treasure.
struct Raids {
    std::map<int32_t, raid::State> maps;
    int32_t tokensFilled{};    // on that day
    FIELDS(maps, tokensFilled)
};

constexpr int32_t refused = 1;

}    // namespace

KEPT(Raids, "raids")

// Null: the map is closed to him.
static raid::State* stateOf(Player& p, int32_t map) {
    // The checks come before the lookup below, which creates a state on first use, so an unknown
    // or closed map leaves no entry behind.
    const TreasureFightTableData* row = TreasureFightTableData::getById(map);
    if (!row || p.level() < row->level || !FunctionInterface::isFunctionOpenByLevel(Building::TreasureRaid, p.level()))
        return nullptr;
    raid::State& state = p.kept<Raids>().maps[map];
    // A state that was just created doesn't know its map yet, and win and chooseForSweep read the
    // map from here.
    state.zhangId = map;
    return &state;
}

// Checks neither city nor stage, so callers test them against the map first.
static raid::Stage& stageOf(raid::State& state, int32_t city, int32_t stage) { return state.zhang.cities[city].stages[stage]; }

// An open stage that isn't won yet, or null.
static raid::Stage* openStage(raid::State* state, int32_t city, int32_t stage) {
    // The request names a city by its id, while isOpen wants its place on the map, hence placeOf.
    if (!state || !raid::isOpen(*state, {raid::placeOf(*state, city), stage})) return nullptr;
    raid::Stage& found = stageOf(*state, city, stage);
    return found.conquered ? nullptr : &found;
}

static void info(Player& p, const STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_REQUEST& ask, Answer& a) {
    // A closed map is answered with an empty state, not with a refusal.
    const raid::State* state = stateOf(p, ask.zhangId);
    a.reply(state ? *state : raid::State{});
}

// An untouched map stays as it is: it would only bring new free draws.
static void reset(Player& p, const STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_REQUEST& ask, Answer& a) {
    raid::State* state = stateOf(p, ask.zhangId);
    // Clears the stages and the count of draws with them, but canSkip lies outside zhang: who has
    // earned the sweep keeps it after a reset.
    if (state && raid::isTouched(*state)) state->zhang = {};
    a.reply(STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_RESPONSE{state ? *state : raid::State{}});
}

// ---- Opponents

static int32_t draw(int32_t city, int32_t before, Answer& a) {
    // Picks a defender's index, but not the one who stands there now. With three defenders and
    // before = 1 it is 0 or 2; with before = -1 nobody is left out. If there is no other, or no
    // such city, before comes back unchanged.
    const TreasureCityTableData* row = TreasureCityTableData::getById(city);
    std::vector<int32_t> others;
    for (int32_t i = 0; row && i < std::ssize(row->defenders); ++i)
        if (i != before) others.push_back(i);
    return others.empty() ? before : a.dice.oneOf(others);
}

// A sweep draws for nothing, and only where nobody stands yet.
static void drawOpponent(Player& p, const STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_RESPONSE;
    raid::State* state = stateOf(p, ask.zhangId);
    // The cast to unsigned makes a huge number of a negative place, so a city that isn't on the
    // map fails the same comparison as one beyond the swept ones.
    const bool toSweep = state && state->canSkip && ask.sweep && ask.stage == raid::mainStage &&
                         unsigned(raid::placeOf(*state, ask.cityId)) < raid::sweptCities;
    // A sweep goes past openStage, so it may prepare cities that he hasn't reached in this round.
    // A sweep that fails the test above is judged like a plain draw.
    raid::Stage* stage = toSweep ? &stageOf(*state, ask.cityId, ask.stage) : openStage(state, ask.cityId, ask.stage);
    if (!stage) return a.refuse(Reply{.result = refused, .sweep = ask.sweep});

    // Only replacing an opponent counts as a refresh. The first draw on a stage is free and leaves
    // refreshCount alone.
    const bool another = stage->opponent >= 0 && !ask.sweep;
    // This row exists, since stateOf returns null without it and the stage would have been
    // refused.
    const TreasureFightTableData& map = *TreasureFightTableData::getById(ask.zhangId);
    // The count belongs to the whole map, not to the stage. If freeRefreshes were 3, counts 0, 1
    // and 2 would cost nothing and the fourth replacement would be the first to cost ingots.
    if (another && state->zhang.refreshCount >= map.freeRefreshes && !pay(p, {ingots(map.refreshPrice)}, a))
        return a.refuse(Reply{.result = refused});
    if (another) ++state->zhang.refreshCount;
    // A sweep that finds an opponent standing changes nothing and just reports him.
    if (another || stage->opponent < 0) stage->opponent = draw(ask.cityId, stage->opponent, a);
    a.reply(Reply{.cityId = ask.cityId,
                  .stage = ask.stage,
                  .opponent = stage->opponent,
                  .refreshCount = state->zhang.refreshCount,
                  .sweep = ask.sweep});
}

// Builds the hero at his level, then scales his values by the opponent's factors.
static Side sideOf(const TreasureHero& opponent) {
    Side side = sideOf("", {{opponent.heroId, opponent.level}});
    for (PVPFightAttr& fighter : side.fighters) {
        const auto [attack, armour, hp, speed] = opponent.factors;
        // Only the difference is added: a factor of 1.5 on an attack of 200 adds 100, and a factor
        // of 1 adds nothing.
        addFraction(fighter.m_attack, float(fighter.m_attack) * (attack - 1));
        addFraction(fighter.m_armor, float(fighter.m_armor) * (armour - 1));
        // He starts at full health, so both fields get the scaled maximum, cut to a whole number.
        fighter.m_hp = fighter.m_maxHp = int64_t(double(fighter.m_maxHp) * hp);
        fighter.m_speed *= speed;
    }
    // The name must be copied before the fighters are moved away below.
    const std::string name = side.fighters.empty() ? "" : side.fighters.front().m_name;
    return sideOfFighters(name, std::move(side.fighters));
}

// ---- Buffs

static std::vector<int32_t> offerBuffs(Answer& a) {
    // Draws without putting back, so no buff is offered twice. A table with fewer rows than
    // buffsOffered gives a shorter offer.
    std::vector<int32_t> all, offered;
    for (const auto [id, row] : TreasureFightBuffTableData::dataMap) all.push_back(id);
    while (!all.empty() && std::ssize(offered) < raid::buffsOffered) {
        const auto chosen = all.begin() + a.dice.below(int(all.size()));
        offered.push_back(*chosen);
        all.erase(chosen);
    }
    return offered;
}

// The treasures' share of the HP is in already, and counts once.
static Side strengthened(Side side, const std::map<int, int>& buffs) {
    constexpr int hp = 7;
    for (PVPFightAttr& fighter : side.fighters) {
        // Works on a copy in which the fighter's own share of kind 7 is dropped while a buff of
        // that kind still counts: with 10 of his own and 5 from buffs, 5 is passed on. Other kinds
        // add up.
        std::map<int, int> special = fighter.m_specialAttr;
        special.erase(hp);
        for (const auto& [kind, value] : buffs) special[kind] += value;
        fighter.initDuoBaoBuff(special);
        fighter.addFightFlag();
    }
    return side;
}

// A negative choice turns into a huge size_t and fails the comparison. Before a win there is
// nothing to choose.
static bool mayChoose(const raid::Stage& stage, int32_t buff) {
    return stage.conquered && size_t(buff) < stage.buffOptions.size();
}

static void chooseForSweep(Player& p, raid::State* state, const std::vector<int32_t>& buffs, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_RESPONSE;
    const std::vector<int> cities = raid::citiesOf(state ? state->zhangId : 0);
    // The choices carry no city ids: the first belongs to the first city of the map and so on, so
    // there must be exactly one for each swept city.
    if (buffs.size() != raid::sweptCities || cities.size() < raid::sweptCities) return a.refuse(Reply{.result = refused});
    for (size_t i = 0; i < buffs.size(); ++i) {
        raid::Stage& stage = stageOf(*state, cities[i], raid::mainStage);
        // Unlike chooseBuff, this doesn't sell a change: a stage whose buff is already chosen
        // refuses the sweep's choices.
        if (!mayChoose(stage, buffs[i]) || stage.buffChoice >= 0) return a.refuse(Reply{.result = refused});
        stage.buffChoice = buffs[i];
    }
    a.reply(Reply{.cityId = cities.front(), .buffChoice = -1, .sweep = true, .buffChoices = buffs});
}

static void chooseBuff(Player& p, const STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_RESPONSE;
    raid::State* state = stateOf(p, ask.zhangId);
    if (ask.sweep) return chooseForSweep(p, state, ask.buffChoices, a);
    if (!state || raid::placeOf(*state, ask.cityId) < 0) return a.refuse(Reply{.result = refused});
    raid::Stage& stage = stageOf(*state, ask.cityId, ask.stage);
    if (!mayChoose(stage, ask.buffChoice)) return a.refuse(Reply{.result = refused});
    // The first choice is free, and so is sending the same one again. After choice 0, asking for 2
    // costs otherBuffPrice.
    const bool another = stage.buffChoice >= 0 && stage.buffChoice != ask.buffChoice;
    if (another && !pay(p, {ingots(raid::otherBuffPrice)}, a)) return a.refuse(Reply{.result = refused});
    stage.buffChoice = ask.buffChoice;
    a.reply(Reply{.cityId = ask.cityId, .stage = ask.stage, .buffChoice = ask.buffChoice});
}

// ---- Fights

static std::vector<FightBooties> giveBooty(Player& p, int32_t dropId, Answer& a) {
    // Each thing is rolled on its own, so one fight may drop several or none. The roll is below
    // raid::certain, so a chance of that size always hits and a chance of 0 never does. An unknown
    // drop id gives nothing.
    Amounts fallen;
    if (const DropTableData* drop = DropTableData::getById(dropId))
        for (const auto& group : drop->groups)
            for (const DROPITEM& thing : group)
                if (a.dice.below(raid::certain) < thing.chance) fallen.emplace_back(thing);
    return asBooties(give(p, fallen, a));
}

// Shared by real fights, sweeps and the order below. The choice goes back to -1 because the new
// offer hasn't been answered yet, and the offer is kept on the stage since mayChoose checks
// against it.
static std::vector<int32_t> win(raid::State& state, int32_t city, raid::Stage& stage, Answer& a) {
    stage.fought = stage.conquered = true;
    stage.buffChoice = -1;
    stage.buffOptions = offerBuffs(a);
    if (raid::isLastCity(state.zhangId, city)) state.canSkip = true;
    return stage.buffOptions;
}

// A stage costs one token for its first fight. After a defeat he may try again for nothing, until
// a reset clears the mark.
static bool payToken(Player& p, const raid::Stage& stage, Answer& a) {
    return stage.fought || pay(p, {items(raid::token, 1)}, a);
}

static void sweep(Player& p, int32_t map, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE;
    raid::State* state = stateOf(p, map);
    const std::vector<int> cities = raid::citiesOf(map);
    // A later city may fail after earlier ones were paid for and won, hence the undo before the
    // refusal is pushed.
    const auto refuse = [&] { a.undo(), a.push(Reply{.result = refused}); };
    // A single win on the map rules the sweep out: he has to reset first.
    if (!state || !state->canSkip || raid::wonOn(*state) > 0 || cities.size() < raid::sweptCities || p.items().size() > bagLimit)
        return refuse();
    Reply reply;
    // Fights and offers are filled in the order of citiesOf, the same in which chooseForSweep
    // expects the choices.
    for (size_t i = 0; i < raid::sweptCities; ++i) {
        // The sweep draws nobody itself: the opponents have to be drawn by drawOpponent
        // beforehand, and each decides the booty of his city.
        const TreasureHero* opponent = raid::opponentOf(*state, cities[i], raid::mainStage);
        raid::Stage& stage = stageOf(*state, cities[i], raid::mainStage);
        if (!opponent || !payToken(p, stage, a)) return refuse();
        reply.fights[i] = {.isWin = true, .fightType = FightType::TreasureRaid};
        reply.fights[i].booties = giveBooty(p, opponent->dropId, a);
        reply.buffOptions[i] = win(*state, cities[i], stage, a);
    }
    did(p, Deed::TreasureRaidFight, raid::sweptCities, a);
    a.push(reply);
}

static void start(Player& p, const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE;
    if (ask.sweep) return sweep(p, ask.zhangId, a);
    raid::State* state = stateOf(p, ask.zhangId);
    raid::Stage* stage = openStage(state, ask.cityId, ask.stage);
    // A stage is found only if there is a state, so state isn't null where it is used here.
    const TreasureHero* opponent = stage ? raid::opponentOf(*state, ask.cityId, ask.stage) : nullptr;
    // The token comes last, so that a missing opponent or a full bag costs nothing.
    if (!opponent || p.items().size() > bagLimit || !payToken(p, *stage, a)) return a.refuse(Reply{.result = refused});

    Reply reply{.zhangId = ask.zhangId, .cityId = ask.cityId, .stage = ask.stage};
    reply.fight = fight(strengthened(sideOf(p), raid::buffsOn(*state)), sideOf(*opponent), FightType::TreasureRaid, newSeed());
    if (reply.fight.timeline.empty()) return a.refuse(Reply{.result = refused});    // he has no heroes
    // Set for a defeat too, which is what makes the next try free.
    stage->fought = true;
    if (reply.fight.isWin) {
        reply.fight.booties = giveBooty(p, opponent->dropId, a);
        reply.buffOptions = win(*state, ask.cityId, *stage, a);
    }
    did(p, Deed::TreasureRaidFight, 1, a);
    a.reply(reply);
}

// ---- The strongest treasure of the zone

namespace {

struct Owned {
    const Player* owner;
    Treasure treasure;
    ItemFightAttr values;
    int quality;

    // Quality outweighs the other values as long as they stay below a billion together. Quality 4
    // with 100 attack and 500 HP is worth 4,000,000,150.
    double worth() const { return quality * 1e9 + values.attack + values.armor + values.speed + values.hp / 10; }
};

}    // namespace

static std::optional<Owned> strongestTreasure(const World& world) {
    std::optional<Owned> best;
    for (const Player* p : everybodyIn(world)) {
        for (const auto& [uuid, thing] : p->items()) {
            const TreasureTableData* row = TreasureTableData::getById(thing.itemId);
            // A lower quality can't win, so its values needn't be worked out.
            if (!row || (best && row->quality < best->quality)) continue;
            Treasure treasure(thing, nullptr);
            Owned owned{p, treasure, treasure.getAttr(), row->quality};
            // Of two with equal worth the one found first stays.
            if (!best || owned.worth() > best->worth()) best.emplace(std::move(owned));
        }
    }
    return best;
}

static void tellStrongest(const Player&, const STRUCT_NCS_GET_ZUIQIANGBAOWU_REQUEST&, Answer& a) {
    const std::optional<Owned> best = strongestTreasure(a.world);
    if (!best) return a.reply(STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE{});
    const ROLE_ITEM_INFO& info = best->treasure.info;
    a.reply(STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE{1,
                                                  {.treasureId = info.itemId,
                                                   .level = info.level,
                                                   .attack = toInt(best->values.attack),
                                                   .armor = toInt(best->values.armor),
                                                   .hp = toInt(best->values.hp),
                                                   .speed = toInt(best->values.speed),
                                                   .buffId = info.treasure.buffId,
                                                   .roleId = best->owner->id,
                                                   .name = best->owner->name(),
                                                   .guildName = profileOf(*best->owner).guildName}});
}

ANSWERS(info, reset, drawOpponent, chooseBuff, start, tellStrongest)

// ---- The day

static void fillTokens(Player& p, Answer& a) {
    // Must come before the day is marked: if his level opens the raids later today, onLevelUp
    // still fills his tokens.
    if (!FunctionInterface::isFunctionOpenByLevel(Building::TreasureRaid, p.level())) return;
    // Marks today and compares the day that stood there before, so whichever hook comes first does
    // the filling and the others do nothing.
    if (std::exchange(p.kept<Raids>().tokensFilled, today()) == today()) return;
    // Tops up rather than adds: with 5 a day, who holds 2 gets 3, and who holds 7 keeps them and
    // gets none.
    const int64_t missing = raid::tokensADay - held(p, items(raid::token, 0));
    if (missing > 0) give(p, {items(raid::token, missing)}, a);
}
static void fillForLevel(Player& p, int32_t, Answer& a) { fillTokens(p, a); }

HOOKS(onFirstLogin(fillTokens), onNewDay(fillTokens), onLevelUp(fillForLevel))

// He has won the main stages of so many cities, and chosen the first buff each time, or this one.
static void conquer(Player& p, const Words& w, Answer& a) {
    raid::State* state = stateOf(p, w.number(0));
    if (!state) throw BadOrder("the map is closed to him");
    const std::vector<int> cities = raid::citiesOf(state->zhangId);
    // A negative number becomes huge here and is turned down by the next check.
    const auto count = size_t(w.number(1));
    if (count > cities.size()) throw BadOrder("it has not so many cities");
    for (size_t i = 0; i < count; ++i) {
        raid::Stage& stage = stageOf(*state, cities[i], raid::mainStage);
        stage.opponent = 0;
        // Has to come before the two lines below, since it draws its own offer and clears the
        // choice.
        win(*state, cities[i], stage, a);
        if (w.count() > 2) stage.buffOptions = {w.number(2)};
        stage.buffChoice = 0;
    }
}
static const Orders orders{{"raid", "MAP CITIES [BUFF]", conquer}};

}    // namespace server
