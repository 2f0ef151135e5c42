// The city fights: line-ups, battles, sweeps and their rewards.
#include "server/answers/Pve/cityfights.h"

#include "Classes/public/BattleRules.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Lookup.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/Orders.h"
#include "server/battles.h"
#include "server/leftovers.h"
#include "server/mail.h"

namespace server {

using namespace cityfight;

// The number of each phase is how many cities are open by then, and follow() opens them up to it.
// The last phase begins after four days and lasts three.
const Mode citySeasons{
    "cities", 7 * 24h, {{"two", 0h, 2}, {"three", 24h, 3}, {"four", 48h, 4}, {"five", 72h, 5}, {"six", 96h, 6}}};

// Two chapters take turns: season 7 has chapter 2, season 8 chapter 1.
int32_t chapterOf(int32_t season) { return 1 + season % 2; }

namespace {

// One record serves both modes, so a new start in either replaces the battle under way. The season
// is noted because a new one may begin before the result comes in.
struct CityBattle {
    int32_t city{}, time{};    // 0: none is under way
    int32_t season{};
    bool daily{};
    bool lineWasLost{};    // since its start
    FIELDS(city, time, season, daily, lineWasLost)
};

// In the replies 0 means success.
constexpr int32_t refused = 1, noEnergy = 2;
enum : int32_t { Up = 1, Down = 2 };

}    // namespace

KEPT(CityBattle, "cityBattle")

static Period season() { return citySeasons.at(now()); }
static int32_t chapter() { return chapterOf(season().season); }

// ================================================================ Seasons

static int32_t starsWonIn(const RoleNewPveInfo& season) {
    int32_t stars = 0;
    for (const auto& [id, gate] : season.gates) stars += gate.stars;
    return stars;
}

// Rewards for first victories and for stars, which he takes himself.
static void sendRest(Player& p, Answer& a) {
    const RoleNewPveInfo& own = std::as_const(p).kept<NewCities>().state;
    const int32_t stars = starsWonIn(own);
    Amounts rest;
    const auto add = [&](int32_t dropId) { std::ranges::move(roll(dropId), std::back_inserter(rest)); };
    // The rewards that firstReward() and starReward() would still hand out, by the same marks:
    // cities won without their reward taken, then sums of stars reached but not claimed.
    for (const auto& [id, gate] : own.gates)
        if (const auto* row = NewPveGateTableData::getById(id); row && gate.stars > 0 && !gate.firstRewardTaken) add(row->dropId);
    for (const auto& [id, row] : NewPveStarRewardTableData::dataMap)
        if (stars >= row->stars && !own.starRewards.contains(id)) add(row->dropId);
    deliverRest(p, "Rewards of the city fight", rest, a);
}

static void beginNew(Player& p, Answer& a) {
    // Has to come first, since the stars and the marks of taken rewards are thrown away below.
    sendRest(p, a);
    RoleNewPveInfo& own = p.kept<NewCities>().state;
    // The best stars of each city outlive the season, as they decide later whether it may be
    // swept.
    for (const auto& [id, gate] : own.gates)
        if (gate.stars > 0) own.records[id].stars = std::max(own.records[id].stars, gate.stars);
    // Everything not named here is reset. The count of sweeps stays, because it belongs to the day
    // and beginDay() clears it. The hours are filled in by follow().
    own = {.open = true, .records = std::move(own.records), .sweeps = own.sweeps};
}

static void beginDaily(Player& p, const Period& period) {
    RoleFightPveInfo& own = p.kept<DailyCities>().state;
    for (auto& [id, city] : own.cities) {
        // The chapter is still that of the season which ends, so the new one may be set only after
        // this loop.
        int32_t& best = city.best[own.chapterId];
        best = std::max(best, city.stars);
        // Only the best stars by chapter are carried over. Stars, line-up and weather of the old
        // season go.
        city = {.best = std::move(city.best)};
    }
    own.open = true;
    own.chapterId = chapterOf(period.season);
}

// In another time zone a season begins some hours earlier or later, and goes on.
static bool isOfSeason(int32_t startTime, int32_t start) { return std::abs(startTime - start) < Seconds(Days(2)).count(); }

// Brings a player's cities up to this time. False when nothing was new.
static bool follow(Player& p, const Period& period, Answer& a) {
    const Player& before = p;
    const int32_t start = citySeasons.startOf(period.season), end = citySeasons.startOf(period.season + 1);
    // Compared exactly, unlike the season: if only the time zone has changed, the hours are
    // renewed while his progress stays.
    const bool hasNewHours = before.kept<DailyCities>().state.startTime != start;
    if (!isOfSeason(before.kept<NewCities>().state.startTime, start)) beginNew(p, a);
    if (!isOfSeason(before.kept<DailyCities>().state.startTime, start)) beginDaily(p, period);
    // The newest city is already open and the hours are right, so there is nothing to do or to
    // tell.
    if (!hasNewHours && valueIn(before.kept<DailyCities>().state.cities, period.number).open) return false;
    const auto takeHours = [&](auto& state) { state.startTime = start, state.endTime = end; };
    takeHours(p.kept<NewCities>().state);
    takeHours(p.kept<DailyCities>().state);
    // From the first one on, so that cities of days on which nobody followed are opened as well.
    for (int32_t id = 1; id <= period.number; ++id) {
        FightPveGateInfoClient& city = p.kept<DailyCities>().state.cities[id];
        city.open = true;
        // Weather is given only where there is none, or it would overwrite the player's choice.
        // With four kinds, city 3 in season 7 gets 1 + 10 % 4 = 3. An empty table counts as one
        // kind, since dividing by 0 must not happen.
        if (!city.weather)
            city.weather = 1 + (period.season + id) % std::max(int32_t(FightPveTianQiTableData::dataMap.size()), 1);
    }
    return true;
}

static STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD preview();
// To whom they aren't open yet, no entry shows them.
static void tell(const Player& p, Answer& a) {
    // These are copies, so closing them for a low level changes the message and not what is kept.
    STRUCT_NS_ROLE_NEW_PVE_PUSH_OPEN fresh{p.kept<NewCities>().state};
    STRUCT_NS_ROLE_FIGHT_PVE_PUSH_OPEN daily{p.kept<DailyCities>().state};
    if (p.level() < firstLevel) fresh.state.open = daily.state.open = false;
    a.push(fresh);
    a.push(daily);
}
// Exactly at this level, so the entries appear without a new login and aren't sent again later.
static void levelReached(Player& p, int32_t level, Answer& a) {
    if (level == firstLevel) tell(p, a);
}
static void tellAll(const Player& p, Answer& a) {
    tell(p, a);
    a.push(preview());
}

static void timePassed(const Period& ended, const Period& begun, Answer& a) {
    // Before anybody is followed: follow() clears the stars of the ended season.
    if (ended.season != begun.season) endCitySeason(ended.season, a);
    for (Player* p : a.world.accounts())
        if (follow(*p, begun, a)) {
            Answer his = a.to(*p);
            tell(*p, his);
        }
}

static void fillEnergy(Player& p, Answer&) { p.value(newCities.energy) = p.value(dailyCities.energy) = fullEnergy; }
static void arrive(Player& p, Answer& a) {
    // Whether something was new doesn't matter here, because tellAll() sends everything after the
    // bag.
    follow(p, season(), a);
    // A login during a battle means that the connection was gone in between. isUnderWay() needs
    // this mark to let him start again without paying.
    if (std::as_const(p).kept<CityBattle>().time) p.kept<CityBattle>().lineWasLost = true;
}
static void beginDay(Player& p, Answer& a) {
    // Both modes count their sweeps apart, each up to its own limit a day.
    p.kept<NewCities>().state.sweeps = p.kept<DailyCities>().state.sweeps = 0;
    tell(p, a);
}

template<class Reply> static void secondsLeft(Answer& a) {
    // A season ends where the next begins. Never negative, even if the clock has just passed it.
    a.reply(Reply{std::max(citySeasons.startOf(season().season + 1) - now(), 0)});
}
static void newTimeLeft(const Player&, const STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_REQUEST&, Answer& a) {
    secondsLeft<STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_RESPONSE>(a);
}
static void dailyTimeLeft(const Player&, const STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_REQUEST&, Answer& a) {
    secondsLeft<STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_RESPONSE>(a);
}

// ================================================================ One city

static int32_t starsOf(const Player& p, const CityMode& mode, int32_t city) {
    return mode.daily ? valueIn(p.kept<DailyCities>().state.cities, city).stars
                      : valueIn(p.kept<NewCities>().state.gates, city).stars;
}

// The one before it is won, and its day has come.
static bool isReached(const Player& p, const CityMode& mode, int32_t city) {
    // Each request for a city is checked here or by a method that calls this, sweeps included. An
    // id outside the present chapter is turned down before a record could be made for it.
    if (p.level() < firstLevel || !mode.city(chapter(), city)) return false;
    if (mode.daily && !valueIn(p.kept<DailyCities>().state.cities, city).open) return false;
    return city == 1 || starsOf(p, mode, city - 1) > 0;
}

// The record refers to the kept city, so writing to its fields changes the player, even through a
// const one. A missing city is created, hence the id must be checked before.
static CityRecord recordOf(Player& p, const CityMode& mode, int32_t city) {
    return mode.daily ? CityRecord(p.kept<DailyCities>().state.cities[city]) : CityRecord(p.kept<NewCities>().state.gates[city]);
}

// ================================================================ The line-up

namespace {
struct Move {
    int32_t operation, place, id;
};
}    // namespace

// Shared by heroes and tactics, which differ only in the rule that chooses a place. Taking down
// empties the place and leaves the others where they are.
template<class Choose>
static bool move(std::vector<int32_t>& places, size_t count, const std::vector<int>& offered, const Move& ask, Choose choose) {
    const auto there = std::ranges::find(places, ask.id);
    if (ask.operation == Down && there != places.end()) {
        *there = 0;
        return true;
    }
    // An id that isn't offered never reaches choose(). The same refusal serves for an unknown
    // operation and for taking down what isn't there.
    const Choice choice = ask.operation == Up && std::ranges::count(offered, ask.id) ? choose() : Choice{0, Refusal::There};
    // The server chooses the place itself, and the game must have come to the same one. Otherwise
    // the line-ups on both sides would differ from here on.
    if (choice.refusal != Refusal::None || choice.place != ask.place) return false;
    put(places, count, choice.place, ask.id);
    return true;
}

// The places in the record refer to the kept city, so a successful move() is already stored and
// needs no writing back.
static int32_t moveHero(Player& p, const CityMode& mode, int32_t city, const Move& ask) {
    if (!isReached(p, mode, city)) return refused;
    const CityRecord r = recordOf(p, mode, city);
    const AsRole model = asRole(p);
    const auto choose = [&] { return placeForHero(mode, model->bag, r, ask.id); };
    return move(r.heroes, heroPlaces, mode.heroes(), ask, choose) ? 0 : refused;
}
static int32_t moveTactic(Player& p, const CityMode& mode, int32_t city, const Move& ask) {
    if (!isReached(p, mode, city)) return refused;
    const CityRecord r = recordOf(p, mode, city);
    const AsRole model = asRole(p);
    const auto choose = [&] { return placeForTactic(mode, model->bag, r, ask.id); };
    return move(r.tactics, tacticPlaces, mode.tactics(), ask, choose) ? 0 : refused;
}

static void newHero(Player& p, const STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_REQUEST& ask, Answer& a) {
    const int32_t result = moveHero(p, newCities, ask.gateId, {ask.operation, ask.place, ask.heroId});
    a.reply(STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_RESPONSE{result, ask.operation, ask.place, ask.heroId});
}
static void dailyHero(Player& p, const STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_REQUEST& ask, Answer& a) {
    const int32_t result = moveHero(p, dailyCities, ask.city, {ask.operation, ask.place, ask.heroId});
    a.reply(STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_RESPONSE{result, ask.operation, ask.place, ask.heroId});
}
static void newTactic(Player& p, const STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_REQUEST& ask, Answer& a) {
    const int32_t result = moveTactic(p, newCities, ask.gateId, {ask.operation, ask.place, ask.tacticId});
    a.reply(STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_RESPONSE{result, ask.operation, ask.place, ask.tacticId});
}
static void dailyTactic(Player& p, const STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_REQUEST& ask, Answer& a) {
    const int32_t result = moveTactic(p, dailyCities, ask.city, {ask.operation, ask.place, ask.tacticId});
    a.reply(STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_RESPONSE{result, ask.operation, ask.place, ask.tacticId});
}

static bool sellCost(Player& p, const CityMode& mode, int32_t city, Answer& a) {
    if (!isReached(p, mode, city)) return false;
    const CityRecord r = recordOf(p, mode, city);
    // The limit is checked before paying, so he loses no silver when he has bought all that is
    // allowed.
    if (r.costBuys >= costBuysAllowed || !pay(p, {silver(moreCostPrice)}, a)) return false;
    ++r.costBuys;
    return true;
}
static void newCost(Player& p, const STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_RESPONSE{sellCost(p, newCities, ask.gateId, a) ? 0 : refused});
}
static void dailyCost(Player& p, const STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_RESPONSE{sellCost(p, dailyCities, ask.city, a) ? 0 : refused});
}

static void changeWeather(Player& p, const STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_REQUEST& ask, Answer& a) {
    if (!isReached(p, dailyCities, ask.city) || !FightPveTianQiTableData::getById(ask.weather))
        return a.refuse(STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_RESPONSE{refused});
    // Costs nothing and lasts for the season: follow() leaves a weather that is set alone, and
    // beginDaily() clears it.
    p.kept<DailyCities>().state.cities[ask.city].weather = ask.weather;
    a.reply(STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_RESPONSE{0, ask.weather});
}

// ================================================================ The battle

template<class Team> static bool areHired(const Team& team, const CityRecord& r) {
    // Each fighter must be among the heroes hired for this city and may stand in one place only,
    // since a second insert of the same id fails. An empty team is refused.
    std::set<int32_t> seen;
    return !team.empty() && std::ranges::all_of(team, [&](const auto& place) {
        return std::ranges::count(r.heroes, place.second.heroId) && seen.insert(place.second.heroId).second;
    });
}

// Whoever asks again, since the line has lost the answer, doesn't pay again.
static bool isUnderWay(const Player& p, const CityMode& mode, int32_t city) {
    // In seconds since the start. A login must have come in between, and city and mode must be the
    // same. Starting again clears the mark, so the next free start needs another lost line.
    constexpr int32_t lostAnswer = 20;
    const CityBattle& battle = p.kept<CityBattle>();
    return battle.lineWasLost && battle.city == city && battle.daily == mode.daily && now() - battle.time < lostAnswer;
}

template<class Team> static int32_t begin(Player& p, const CityMode& mode, int32_t city, const Team& team, Answer& a) {
    if (!isReached(p, mode, city)) return refused;
    const CityRecord r = recordOf(p, mode, city);
    {
        const AsRole model = asRole(p);
        if (!areHired(team, r) || mode.costOf(model->bag, r) > capacityOf(r)) return refused;
    }
    // Energy is taken after the line-up has been checked, so a refused team costs nothing.
    if (!isUnderWay(p, mode, city) && !pay(p, {points(mode.energy, 1)}, a)) return noEnergy;
    // Time and season are the server's own, and judge() measures the result by them.
    p.kept<CityBattle>() = {.city = city, .time = now(), .season = season().season, .daily = mode.daily};
    // The same stars after a new battle are a new result. With the old one still remembered they
    // could pass for a repetition.
    p.kept<LastResult>() = {};
    return 0;
}

static void newStart(Player& p, const STRUCT_NCS_ROLE_NEW_PVE_START_REQUEST& ask, Answer& a) {
    STRUCT_NCS_ROLE_NEW_PVE_START_RESPONSE reply{begin(p, newCities, ask.gateId, ask.team, a)};
    // A team is kept only if the battle begins. Otherwise the reply brings back the one kept
    // before.
    if (reply.result == 0) p.kept<NewCities>().state.gates[ask.gateId].team = ask.team;
    else reply.team = valueIn(std::as_const(p).kept<NewCities>().state.gates, ask.gateId).team;
    a.reply(reply);
}
static void dailyStart(Player& p, const STRUCT_NCS_ROLE_FIGHT_PVE_START_REQUEST& ask, Answer& a) {
    STRUCT_NCS_ROLE_FIGHT_PVE_START_RESPONSE reply{begin(p, dailyCities, ask.city, ask.team, a)};
    if (reply.result == 0) p.kept<DailyCities>().state.cities[ask.city].team = ask.team;
    else reply.team = valueIn(std::as_const(p).kept<DailyCities>().state.cities, ask.city).team;
    a.reply(reply);
}

// City 3 has the drop 742063. The preview uses the same rule, so it shows what the mail will
// bring.
static int32_t dropOfDailyCity(int32_t city) { return 742060 + city; }

static void mailDailyReward(Player& p, const City& city, Answer& a) {
    deliver(p,
            {.title = "A city is yours",
             .content = format("%s has opened its gates to you.", city.name),
             .sender = "The city fight",
             .annexes = annexes(roll(dropOfDailyCity(city.id)))},
            a);
}

// A victory, or a sweep that counts as one.
static void conquer(Player& p, const CityMode& mode, const City& city, int32_t stars, int32_t seconds, Answer& a) {
    const CityRecord r = recordOf(p, mode, city.id);
    // Noted before the stars are written, since the record refers to the kept city and would no
    // longer be 0.
    const bool first = r.stars == 0;
    // A worse victory leaves stars and time as they were, but still counts as a deed below.
    if (isBetter(stars, seconds, r)) {
        r.stars = stars;
        r.bestSeconds = seconds;
    }
    // Only daily cities send their first reward by mail. For the others the player claims it
    // through firstReward().
    if (first && mode.daily) mailDailyReward(p, city, a);
    // The last city of a chapter has no next one to carry anything on to.
    if (first && mode.city(chapter(), city.id + 1)) carryOn(mode, r, recordOf(p, mode, city.id + 1));
    did(p, Deed::CityFightWon, 1, a, city.id);
}

static int32_t judge(const CityBattle& battle, const CityMode& mode, const City& city, int32_t grainLeft) {
    constexpr int32_t seasonOver = -1;
    // The result must belong to the battle that was started, in city and mode. A time of 0 means
    // that there is none.
    if (!battle.time || battle.city != city.id || battle.daily != mode.daily) return ResultImpossible;
    if (battle.season != season().season) return seasonOver;
    const GateFile file = GateFile::read(city.battleFile);
    const std::vector<GateFile::Release>* waves = file.releases(1);
    // Stars are the grain left, so there can't be more than the barn held at the start. A file
    // without a barn has the default one.
    if (!waves || grainLeft > file.barn.value_or(GateFile::Barn()).grain) return StarsImpossible;
    // A defeat may come at any time. A victory needs as much time as all waves take to appear.
    return grainLeft == 0 || leavesTimeForWaves(now() - battle.time, lastReleaseTime(*waves)) ? ResultAccepted : ResultImpossible;
}

// The game takes off its pauses, which the server doesn't see. But all waves have to fit in.
static int32_t secondsFought(const CityBattle& battle, const City& city, int32_t told) {
    const int32_t passed = now() - battle.time;
    const GateFile file = GateFile::read(city.battleFile);
    const std::vector<GateFile::Release>* waves = file.releases(1);
    // The game's time is taken if it is shorter than the server's and long enough for the waves:
    // of 300 seconds passed, 240 told count as 240. If it tells 310, the 300 count.
    return waves && told < passed && leavesTimeForWaves(told, lastReleaseTime(*waves)) ? told : passed;
}

template<class Reply, class Ask> static Reply finish(Player& p, const CityMode& mode, int32_t id, const Ask& ask, Answer& a) {
    // Emptied at once, so each battle has one result, even if it is turned down below.
    const CityBattle battle = std::exchange(p.kept<CityBattle>(), {});
    // The chapter of the season in which the battle began, which may not be the present one.
    const std::optional<City> city = mode.city(chapterOf(battle.season), id);
    Reply reply{id};
    if (!city) {
        reply.result = ResultImpossible;
        return reply;
    }
    reply.result = ask.digest == digestOf(id, ask.granaryLeft, ask.powers) ? judge(battle, mode, *city, ask.granaryLeft)
                                                                           : int32_t(DigestWrong);
    // A lost battle is a valid result too, but it brings no stars and leaves the record alone.
    if (reply.result != ResultAccepted || ask.granaryLeft == 0) return reply;
    const CityRecord r = recordOf(p, mode, id);
    reply.stars = ask.granaryLeft;
    reply.seconds = secondsFought(battle, *city, ask.seconds);
    // The old values must be copied before conquer(), which writes the new ones into the same
    // record.
    reply.oldStars = uint8_t(r.stars);
    reply.oldSeconds = r.bestSeconds;
    conquer(p, mode, *city, reply.stars, reply.seconds, a);
    return reply;
}

// What is measured anew when a result is sent again doesn't make it another one.
template<class Ask> static Ask withoutTimes(Ask ask) {
    ask.seconds = 0;
    ask.flow = {};
    return ask;
}

static void newResult(Player& p, const STRUCT_NCS_ROLE_NEW_PVE_RESULT_REQUEST& ask, Answer& a) {
    // Times are left out only for recognising a repetition. finish() gets the request as it came,
    // with its seconds.
    replyOnce(p, withoutTimes(ask), a,
              [&] { return finish<STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE>(p, newCities, ask.gateId, ask, a); });
}
static void dailyResult(Player& p, const STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_REQUEST& ask, Answer& a) {
    replyOnce(p, withoutTimes(ask), a, [&] {
        auto reply = finish<STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_RESPONSE>(p, dailyCities, ask.city, ask, a);
        // After the first victory in city 2 the reply names city 3. A repeated one, or one in the
        // last city, keeps its own id.
        if (reply.stars && !reply.oldStars && dailyCities.city(chapter(), ask.city + 1)) ++reply.city;    // which it has opened
        return reply;
    });
}

// ================================================================ Sweeps

// Only cities that aren't won yet, and whose record from an earlier season is good enough.
static bool maySweep(const Player& p, const CityMode& mode, const City& city) {
    if (!isReached(p, mode, city.id) || starsOf(p, mode, city.id) > 0) return false;
    // Daily cities remember their best stars by chapter, so only what he did in the chapter now
    // running counts.
    const int32_t stars = mode.daily ? valueIn(valueIn(p.kept<DailyCities>().state.cities, city.id).best, chapter())
                                     : valueIn(p.kept<NewCities>().state.records, city.id).stars;
    return allowsSweep(mode, city, stars);
}

// The counter refers to the player's kept state, so raising it is already stored. A list longer
// than what is left for today is refused as a whole.
static int32_t sweep(Player& p, const CityMode& mode, int32_t& today, const std::vector<int32_t>& ids, Answer& a) {
    if (ids.empty() || int32_t(ids.size()) > sweepsADay - today) return refused;
    for (const int32_t id : ids) {
        const std::optional<City> city = mode.city(chapter(), id);
        // Checked one after the other, because each city won opens the next: 1, 2, 3 works in this
        // order but not backwards. An id given twice fails the second time, as it has stars by
        // then.
        if (!city || !maySweep(p, mode, *city) || !pay(p, {ingots(city->price), points(mode.energy, 1)}, a)) {
            // All or nothing: if the third city fails, the first two and their price are taken
            // back as well.
            a.undo();
            return refused;
        }
        // With the stars and seconds set for the city, not those of his own record.
        conquer(p, mode, *city, city->stars, city->seconds, a);
        ++today;
    }
    tell(p, a);
    return 0;
}

static void newSweep(Player& p, const STRUCT_NCS_NEW_PVE_SWEEP_REQUEST& ask, Answer& a) {
    const int32_t result = sweep(p, newCities, p.kept<NewCities>().state.sweeps, ask.gateIds, a);
    a.reply(STRUCT_NCS_NEW_PVE_SWEEP_RESPONSE{result});
}
static void dailySweep(Player& p, const STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_REQUEST& ask, Answer& a) {
    const int32_t result = sweep(p, dailyCities, p.kept<DailyCities>().state.sweeps, ask.cities, a);
    a.reply(STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_RESPONSE{result});
}

// ================================================================ Rewards

static void firstReward(Player& p, const STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_RESPONSE;
    const NewPveGateTableData* row = NewPveGateTableData::getById(ask.gateId);
    const NewPveGateInfoClient gate = valueIn(std::as_const(p).kept<NewCities>().state.gates, ask.gateId);
    if (!row || gate.stars < 1 || gate.firstRewardTaken) return a.refuse(Reply{refused});
    // Marked before the drop is given. sendRest() reads the same mark and won't mail it again at
    // the season's end.
    p.kept<NewCities>().state.gates[ask.gateId].firstRewardTaken = true;
    giveDrop(p, row->dropId, a);
    a.reply(Reply{});
}

static void starReward(Player& p, const STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_RESPONSE;
    const NewPveStarRewardTableData* row = NewPveStarRewardTableData::getById(ask.rewardId);
    const RoleNewPveInfo& own = std::as_const(p).kept<NewCities>().state;
    // The stars of all cities in this season count together, and each reward can be taken once
    // until beginNew() clears the list.
    if (!row || starsWonIn(own) < row->stars || own.starRewards.contains(ask.rewardId)) return a.refuse(Reply{refused});
    p.kept<NewCities>().state.starRewards[ask.rewardId] = true;
    giveDrop(p, row->dropId, a);
    a.reply(Reply{});
}

// Shows the outcome of one roll(), the same call that makes up the rewards themselves.
static FightPvePreviewReward previewOf(int32_t dropId) {
    FightPvePreviewReward reward;
    for (const Amount& amount : roll(dropId))
        reward.drops.push_back({uint8_t(dropKindOf(amount)), int32_t(amount.id), int32_t(amount.count)});
    return reward;
}
static STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD preview() {
    STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD all;
    for (const City& city : dailyCities.cities(chapter())) all.cities[city.id] = previewOf(dropOfDailyCity(city.id));
    // Keyed by the last rank that gets the reward, so an entry stands for a range of ranks.
    for (const auto& [lastRank, row] : FightPveRoleRankRewardTableData::dataMap) all.ranks[lastRank] = previewOf(row->drop);
    return all;
}

ANSWERS(newTimeLeft, dailyTimeLeft, newHero, dailyHero, newTactic, dailyTactic, newCost, dailyCost, changeWeather, newStart,
        dailyStart, newResult, dailyResult, newSweep, dailySweep, firstReward, starReward)
HOOKS(onFirstLogin(fillEnergy), onLogin(arrive), afterBagSync(tellAll), onLevelUp(levelReached), onNewDay(beginDay),
      onPhase(citySeasons, timePassed), refills(newCities.energy, 30min, fullEnergy),
      refills(dailyCities.energy, 30min, fullEnergy))

// The first cities of this season count as won, with so many stars each.
static void winCities(Player& p, const Words& w, Answer& a) {
    // Any word but "daily" means the new cities.
    const CityMode& mode = w.text(0) == "daily" ? dailyCities : newCities;
    const int32_t stars = w.number(2);
    // Brings him into the present season first, or the stars would be wiped when follow() next
    // finds an old one.
    follow(p, season(), a);
    for (int32_t id = 1; id <= w.number(1); ++id) {
        const std::optional<City> city = mode.city(chapter(), id);
        if (!city || stars < 1 || stars > 10) throw BadOrder("there is no such city, or it has no such stars");
        // Takes the same way as a real victory, with first rewards, deeds and carrying on to the
        // next city. A better record stays. The 200 are the seconds fought.
        conquer(p, mode, *city, stars, 200, a);
    }
    tell(p, a);
}
static const Orders orders{{"conquer", "new|daily CITIES STARS", winCities}};

}    // namespace server
