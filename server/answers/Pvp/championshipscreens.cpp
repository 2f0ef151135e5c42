// What the screens of the championship ask: where it stands, line-ups, reports and replays, the brackets, bets and champions.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/names/FightType.h"
#include "protocol/championship.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/answers/Pvp/championship.h"
#include "server/goods.h"
#include "server/heroes.h"
#include "server/rankings.h"
#include "server/whoIs.h"

namespace server {

using namespace championship;

namespace {

// The divisions whose envelopes a player has opened on one day. The list counts only while day
// equals today(), so nothing has to clear it when the day changes: championsOf compares the day
// first, and openEnvelope starts a new list.
struct OpenedEnvelopes {
    int32_t day{-1};
    std::vector<int32_t> divisions;
    FIELDS(day, divisions)
};

// Goes into most refusals below; openEnvelope looks up its own code by name.
constexpr int32_t refused = 1;

}    // namespace

KEPT(OpenedEnvelopes, "championshipenvelopes")

static bool isDivision(int32_t division) { return division >= 1 && division <= divisions; }

// Role id 0 stands for nobody. It gives an empty brief, as does an id the world has no player for,
// so callers need no check of their own.
static ZhengBaRoleCommonData briefOf(const World& world, int32_t roleId) {
    const Player* lord = roleId ? world.player(roleId) : nullptr;
    return lord ? about<ZhengBaRoleCommonData>(*lord) : ZhengBaRoleCommonData();
}

// ---- The gate

static std::vector<CrossZhengBaGuanJunInfoClient> championsOf(const Player& p, int32_t season) {
    std::vector<CrossZhengBaGuanJunInfoClient> list;
    const auto& known = p.world.kept<Championship>().champions;
    const auto champions = known.find(season);
    if (champions == known.end()) return list;
    const OpenedEnvelopes& opened = p.kept<OpenedEnvelopes>();
    // Champions are stored by division from 1 at index 0. One whose player isn't found is skipped,
    // so the place in the list doesn't tell the division and area has to carry it.
    for (int32_t division = 1; size_t(division) <= champions->second.size(); ++division) {
        const Player* lord = p.world.player(champions->second[size_t(division) - 1]);
        if (!lord) continue;
        auto& champion = list.emplace_back(about<CrossZhengBaGuanJunInfoClient>(*lord));
        champion.area = division;
        champion.taken = opened.day == today() && std::ranges::count(opened.divisions, division) > 0;
    }
    return list;
}

// The newest season that has its champions.
static int32_t lastSeason(const World& world) {
    // season() is 9 in the first week. Until season 9 has its champions this gives 8, and from
    // then on 9.
    const Championship& now = world.kept<Championship>();
    return now.champions.contains(now.season()) ? now.season() : now.season() - 1;
}

static void summary(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST&, Answer& a) {
    // Comes before the entry and the status are read, since it plays the week up to now.
    const Championship& now = runningChampionship(a);
    const ChampionshipEntry& entry = championshipEntryOf(p);
    const int32_t status = championshipStatus();
    STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE reply{
        .edition = now.season(), .step = status, .champions = championsOf(p, lastSeason(a.world))};
    for (int32_t division = 1; division <= divisions; ++division) {
        // pairs is empty while he takes no part, and indexing it then would run past its end. He
        // gets a row without heroes for each division instead.
        const ChampionshipPair pair = entry.pairs.empty() ? ChampionshipPair{} : entry.pairs[size_t(division) - 1];
        reply.lineUps.push_back({division, pair.uuids, pair.heroes});
        // The mark for a changed line-up compares statuses, so it lapses by itself once the
        // championship moves on to the next one.
        reply.areas.push_back(
            {.area = division, .inBracket = isStillIn(p, division), .lineUpChanged = entry.changedIn == status, .open = true});
    }
    tellNews(p, a);
    a.reply(reply);
}

// ---- Line-ups

// Four divisions with up to two heroes each, all of them in the line-up, and nobody twice.
static bool isSound(const Player& p, const std::vector<CrossZhengBaUpHeroHero>& pairs) {
    // A copy of the line-up from which each hero named is struck. With 11, 12 and 13 in it, 11 and
    // 12 for division 1 pass, but 12 again for division 2 finds nothing to erase and fails the
    // whole request.
    std::vector<int64_t> free = lineUpOf(p);
    if (pairs.size() != size_t(divisions)) return false;
    for (size_t i = 0; i < pairs.size(); ++i) {
        // The divisions must come in order from 1, without gaps, which lets join use area - 1 as
        // an index. A pair with one hero or none is allowed.
        if (pairs[i].area != int32_t(i) + 1 || pairs[i].heroUuids.size() > size_t(heroesOfPair)) return false;
        for (const int64_t uuid : pairs[i].heroUuids)
            if (std::erase(free, uuid) == 0) return false;
    }
    return true;
}

// In the knock-out a division in which he doesn't fight keeps what it has.
static void join(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST& ask, Answer& a) {
    // Called for its effect alone: the entry and the standing in the knock-out have to be up to
    // date before they are read below.
    runningChampionship(a);
    const int32_t status = championshipStatus();
    const bool signUp = status == SignUp1 || status == SignUp2;
    if (!(signUp || isPreparation(status)) || !isSound(p, ask.areas))
        return a.refuse(STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE{refused});
    // The changes are made to a copy, so a refusal further down leaves his entry as it was.
    std::vector<ChampionshipPair> pairs = championshipEntryOf(p).pairs;
    bool any = false;
    // Somebody who took no part has no pairs yet; this makes room for every division before they
    // are indexed.
    pairs.resize(size_t(divisions));
    for (const CrossZhengBaUpHeroHero& wish : ask.areas) {
        // While signing up, each division is taken over. In a preparation only those where he is
        // still in are, and the others are passed over without an error.
        if (!signUp && !isStillIn(p, wish.area)) continue;
        pairs[size_t(wish.area) - 1] = pairFor(p, wish.heroUuids);
        any = true;
    }
    // Only reached in a preparation by somebody who is out in all divisions, since a sound request
    // while signing up sets at least one pair.
    if (!any) return a.refuse(STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE{refused});
    ChampionshipEntry& entry = toChangeChampionshipEntry(p);
    entry.pairs = pairs;
    entry.changedIn = status;
    tellNews(p, a);
    a.reply(STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE{});
}

// ---- Qualifying

static CrossZhengBaChangFightInfoClient reportOf(const World& world, const ChampionshipEntry::Report& report) {
    // Without a rival, or if he isn't found, zone and name stay empty, but the outcome and the
    // fight are still told.
    const Player* rival = report.rival ? world.player(report.rival) : nullptr;
    return {.number = report.number,
            .outcome = report.outcome,
            .zoneId = rival ? serverOf(*rival) : 0,
            .name = rival ? rival->name() : "",
            .fightId = report.fight};
}

static int32_t rankIn(const std::vector<ChampionshipRank>& ranks, int32_t roleId) {
    return rankAmong(ranks, roleId, &ChampionshipRank::id);
}

static void qualifying(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE;
    runningChampionship(a);
    // The division is checked before any score or rank is asked for it.
    if (!isQualifying(championshipStatus()) || !isDivision(ask.area)) return a.reply(Reply{.area = ask.area, .result = refused});
    Reply reply{.area = ask.area,
                .score1 = qualifyingScore(p, ask.area, 0),
                .score2 = qualifyingScore(p, ask.area, 1),
                .ownRank = rankIn(qualifyingRanks(a.world, ask.area), p.id)};
    // The reports of a stage exist from its beginning, so those not yet due must be held back or
    // he would see outcomes ahead of time. With 3 fights due, number 4 is left out.
    for (const ChampionshipEntry::Report& report : championshipEntryOf(p).reports)
        if (report.division == ask.area && report.number <= fightsDue(report.stage, now()))
            (report.stage == 0 ? reply.fights1 : reply.fights2).push_back(reportOf(a.world, report));
    a.reply(reply);
}

// The game's clock may be a little ahead.
static void report(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ZHENGBA_GET_FIGHT_REPORT_RESPONSE;
    // Added to the time, so that a fight about to fall due is already told. The list in qualifying
    // has no such allowance.
    constexpr int32_t ahead = 5;
    // Relies on the order of the statuses: everything up to and including Results1 belongs to the
    // first stage, whatever comes later to the second.
    const int32_t stage = championshipStatus() <= Results1 ? 0 : 1;
    for (const ChampionshipEntry::Report& known : championshipEntryOf(p).reports)
        if (known.division == ask.area && known.stage == stage && known.number == ask.number &&
            ask.number <= fightsDue(stage, now() + ahead))
            return a.reply(Reply{.area = ask.area, .number = ask.number, .fight = reportOf(a.world, known)});
    // Also the answer to a division or number that doesn't exist, as these match no report, and to
    // a fight not yet due.
    a.reply(Reply{.area = ask.area, .number = ask.number, .result = refused});
}

static void scores(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ZHENGBA_SCORE_RANK_RESPONSE;
    runningChampionship(a);
    // Answered with an empty page rather than with a refusal.
    if (!isDivision(ask.area)) return a.reply(Reply{.area = ask.area});
    const std::vector<ChampionshipRank> ranks = qualifyingRanks(a.world, ask.area);
    const RankPage page = tenOf(ranks.size(), ask.page);
    // His own rank and score come from the whole ranking, so they are told on every page. The
    // score is the sum of both stages.
    Reply reply{.area = ask.area,
                .page = page.number,
                .lastPage = page.last,
                .ownRank = rankIn(ranks, p.id),
                .ownScore = qualifyingScore(p, ask.area, 0) + qualifyingScore(p, ask.area, 1)};
    for (size_t i = page.begin; i < page.end; ++i) {
        const Player& lord = whoIs(a.world, ranks[i].id);
        auto& place = reply.players.emplace_back(about<CrossZhengBaScoreRank>(lord));
        place.value2 = lord.id;
        place.score = ranks[i].score;
    }
    a.reply(reply);
}

// ---- The knock-out

// Of 64 players only what the bracket shows.
static CrossZhengBaMemberInfoClient memberOf(const World& world, const ChampionshipPlace& place) {
    // A place without a player gives an empty member, which bracket still counts.
    const Player* lord = place.id ? world.player(place.id) : nullptr;
    if (!lord) return {};
    // For a rival the head frame is 0, and his profile isn't asked for.
    return {.zoneId = serverOf(*lord),
            .roleId = place.id,
            .name = lord->name(),
            .headId = lord->value(RV_HEAD),
            .headFrameId = rivalWithId(place.id) ? 0 : profileOf(*lord).headFrameId,
            .wins = place.wins,
            .fightIds = place.fights,
            .gaveUp = place.gaveUp};
}

static void bracket(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE;
    const Championship& now = runningChampionship(a);
    // The round that comes next or is under way: with 2 decided it is 3. A bet on it is the
    // current one; other bets count as past.
    const int32_t round = roundsDecided(championshipStatus()) + 1;
    // There are no brackets until they are drawn, so both tests must precede the index below.
    if (!isDivision(ask.area) || now.brackets.empty()) return a.reply(Reply{.area = ask.area, .result = refused});
    Reply reply{.area = ask.area};
    for (const ChampionshipPlace& place : now.brackets[size_t(ask.area) - 1].places) {
        reply.members.push_back(memberOf(a.world, place));
        // The number is the position in the bracket, from 1. Empty places must be pushed too, or
        // all after them would move up.
        reply.members.back().place = int32_t(reply.members.size());
    }
    for (int32_t division = 1; division <= divisions; ++division) reply.inBracket[division] = isStillIn(p, division);
    // Bets are appended as they are made, and each one already fought overwrites the one before,
    // so lastBet ends as the latest.
    for (const ChampionshipEntry::Bet& bet : championshipEntryOf(p).bets) {
        const ZhengBaRoleCommonData backed = briefOf(a.world, bet.backsFirst ? bet.first : bet.second);
        if (bet.round == round) {
            reply.betArea = bet.division;
            reply.betZoneId = backed.zoneId;
            reply.betRoleId = backed.roleId;
        } else if (const ChampionshipFight* fight = fightOf(a.world, bet)) {
            reply.lastBet = backed;
            // Rounds count from 1 here and from 0 in the reply: round 3 is sent as 2.
            reply.lastBetRound = bet.round - 1;
            // Takes the first of the bet for the left of the fight. If he backed the second and
            // the right won, both are false and the bet is won.
            reply.lastBetWon = fight->leftWon == bet.backsFirst;
        }
    }
    a.reply(reply);
}

static CrossZhengBaFightBriefInfoClient sideFor(const World& world, const ChampionshipFight& fight, bool left, const Side& side) {
    const Player& lord = whoIs(world, left ? fight.left : fight.right);
    auto info = about<CrossZhengBaFightBriefInfoClient>(lord);
    info.power = side.power;
    info.heroes = (left ? fight.leftPair : fight.rightPair).heroes;
    // A registered pair is shown as it was stored. Without heroes, as with rivals, they are taken
    // from the list entry below.
    if (!info.heroes.empty()) return info;
    const std::vector<PVP_LIST_INFO_HERO_INFO> heroes = profileOf(lord).asListEntry(0).heroes;
    // With two heroes to a pair, division 3 starts at index 4 and takes 4 and 5. A shorter line-up
    // gives fewer or none.
    const auto first = size_t(fight.division - 1) * heroesOfPair;
    for (size_t i = first; i < first + heroesOfPair && i < heroes.size(); ++i) info.heroes.push_back(heroes[i]);
    return info;
}

static void watch(Player&, const STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE;
    const auto& fights = std::as_const(a.world).kept<ChampionshipFights>().all;
    const auto known = std::ranges::find(fights, ask.fightId, &ChampionshipFight::id);
    if (known == fights.end()) return a.reply(Reply{.fightId = ask.fightId, .result = refused});
    // The replay is played again from both sides and the stored seed, as the course of a fight
    // isn't kept. Either one changed could give another fight than the one that was decided.
    const Side left = championshipSide(a.world, *known, true), right = championshipSide(a.world, *known, false);
    a.reply(Reply{.fightId = ask.fightId,
                  .first = sideFor(a.world, *known, true, left),
                  .second = sideFor(a.world, *known, false, right),
                  .fight = fight(left, right, FightType::Championship, known->seed)});
}

// ---- Bets

static int32_t backersOf(const World& world, const ChampionshipOffer& offer, int32_t round, bool first) {
    // Seeded by role id and round, so the number stays the same however often it is asked: role
    // 1234 in round 2 gives 123402. The cast comes before the multiplication, which could overflow
    // 32 bits for large ids.
    Dice dice(uint64_t(first ? offer.first : offer.second) * 100 + uint64_t(round));
    int32_t count = dice.between(20, 180);    // rivals, who are never seen doing so
    for (const Player* p : world.accounts())
        for (const ChampionshipEntry::Bet& bet : championshipEntryOf(*p).bets)
            count += bet.round == round && bet.backsFirst == first;
    return count;
}

static void bets(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_REQUEST&, Answer& a) {
    runningChampionship(a);
    const int32_t status = championshipStatus(), round = roundsDecided(status) + 1;
    STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE reply;
    // Outside the knock-out, and once it is over, the offer stays empty and its first is 0, which
    // skips the block. The log below is sent regardless.
    if (const ChampionshipOffer offer = isKnockOut(status) && status < Over ? offeredMatch(a.world, round) : ChampionshipOffer{};
        offer.first) {
        reply.area = offer.division;
        reply.number = offer.group;
        reply.first = briefOf(a.world, offer.first);
        reply.second = briefOf(a.world, offer.second);
        reply.firstBets = backersOf(a.world, offer, round, true);
        reply.secondBets = backersOf(a.world, offer, round, false);
    }
    // Bets whose fight is still to come are left out of the log.
    for (const ChampionshipEntry::Bet& bet : championshipEntryOf(p).bets)
        if (const ChampionshipFight* fight = fightOf(a.world, bet))
            reply.log.push_back({.round = bet.round - 1,
                                 .first = briefOf(a.world, bet.first),
                                 .second = briefOf(a.world, bet.second),
                                 .firstWon = fight->leftWon,
                                 .choseFirst = bet.backsFirst,
                                 .fightId = fight->id});
    a.reply(reply);
}

static void bet(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_GUESS_REQUEST& ask, Answer& a) {
    runningChampionship(a);
    const int32_t status = championshipStatus(), round = roundsDecided(status) + 1;
    const auto* row = CrossZhengBaRoundTableData::getById(round - 1);
    // Bets are taken only in a preparation, although the match is shown throughout the knock-out.
    const ChampionshipOffer offer = isPreparation(status) ? offeredMatch(a.world, round) : ChampionshipOffer{};
    // offer.first is tested too, since a request for role id 0 would otherwise match an empty
    // offer.
    const bool known = offer.first && (ask.roleId == offer.first || ask.roleId == offer.second);
    const bool again = std::ranges::count(championshipEntryOf(p).bets, round, &ChampionshipEntry::Bet::round) > 0;
    // pay has to stay last: it is reached only when all else holds, so no silver is taken for a
    // bet that is refused.
    if (!row || !known || again || !pay(p, {silver(row->stake)}, a))
        return a.refuse(STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE{.result = refused});
    // Both role ids are stored with the bet, so later screens can name the pair without asking for
    // the offer again.
    toChangeChampionshipEntry(p).bets.push_back({round, offer.division, offer.first, offer.second, ask.roleId == offer.first});
    tellNews(p, a);
    a.reply(STRUCT_NCS_ROLE_ZHENGBA_GUESS_RESPONSE{});
}

// ---- Champions

static void hall(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_HISTORY_REQUEST& ask, Answer& a) {
    runningChampionship(a);
    // Edition 0 asks for the newest season with champions. One that isn't known gives an empty
    // list.
    const int32_t season = ask.edition == 0 ? lastSeason(a.world) : ask.edition;
    a.reply(STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE{.edition = season, .champions = championsOf(p, season)});
}

// Over the weekend each champion has one for everybody, every day.
static void openEnvelope(Player& p, const STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_RESPONSE;
    constexpr int32_t drop = 750030;
    const Championship& now = runningChampionship(a);
    // Worked on as a copy and written back only once the envelope is granted, so a refusal changes
    // nothing.
    OpenedEnvelopes opened = std::as_const(p).kept<OpenedEnvelopes>();
    if (opened.day != today()) opened = {.day = today()};
    // Needs the champions of the running season itself; those of the season before, which the gate
    // may still show, don't count.
    const bool open = championshipStatus() == Resting && now.champions.contains(now.season()) && isDivision(ask.area);
    if (!open || std::ranges::count(opened.divisions, ask.area) > 0)
        return a.refuse(Reply{.area = ask.area, .result = ErrorCode::getIdByType("FAILED", 1)});
    opened.divisions.push_back(ask.area);
    p.kept<OpenedEnvelopes>() = opened;
    a.reply(Reply{.area = ask.area, .rewards = giveDrop(p, drop, a)});
}

ANSWERS(summary, join, qualifying, report, scores, bracket, watch, bets, bet, hall, openEnvelope)

}    // namespace server
