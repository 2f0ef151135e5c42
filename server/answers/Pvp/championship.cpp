// The week of the championship. In each of four divisions a hundred rivals and the players score in two stages; the best 64 go
// into a knock-out of six rounds. All fights of a player are real duels, and so are those of the knock-out.
#include "server/answers/Pvp/championship.h"
#include "Classes/public/StaticData/bandOf.h"

#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/names/FightType.h"
#include "protocol/championship.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/heroes.h"
#include "server/mail.h"
#include "server/rankings.h"
#include "server/whoIs.h"

namespace server {

using namespace championship;

// Plays a week's championship from qualifying to the final. runningChampionship starts a new week
// and catches up on the phases already begun; turn enters later ones as they come. enter does the
// work of a phase: fight a stage, pay the qualifying, draw the brackets or decide a round. The
// brackets hold places whose wins tell who goes on, the fights are kept apart for replays and
// bets, and a player's pairs, reports and bets lie in his own entry, which counts just for its
// week. A stage is fought at once, but its scores come out bit by bit.
static std::vector<Phase> phasesOfWeek() {
    std::vector<Phase> phases;
    for (const Step& step : week) phases.push_back({step.name, Seconds(step.start), step.status});
    return phases;
}
const Mode championshipWeek{"championship", Seconds(lengthOfWeek), phasesOfWeek()};

int32_t championshipStatus() { return championshipWeek.at(now()).number; }

// ---- Who takes part

const ChampionshipPlace* Championship::placeOf(int32_t division, int32_t roleId) const {
    // Divisions count from 1. Before the draw the list is empty, so the answer is null.
    if (size_t(division) > brackets.size()) return nullptr;
    const std::vector<ChampionshipPlace>& all = brackets[size_t(division) - 1].places;
    const auto place = std::ranges::find(all, roleId, &ChampionshipPlace::id);
    return place == all.end() ? nullptr : &*place;
}

const ChampionshipEntry& championshipEntryOf(const Player& p) {
    static const ChampionshipEntry none;
    const ChampionshipEntry& his = p.kept<ChampionshipEntry>();
    // An entry of an earlier week is left as it is but reads as empty. none is static, so the
    // reference outlives the call.
    return his.week == championshipWeek.at(now()).season ? his : none;
}

ChampionshipEntry& toChangeChampionshipEntry(Player& p) {
    const int32_t season = championshipWeek.at(now()).season;
    ChampionshipEntry& his = p.kept<ChampionshipEntry>();
    if (his.week != season) his = {.week = season};
    return his;
}

static std::vector<Player*> entrantsOf(const World& world) {
    std::vector<Player*> all = world.accounts();
    std::erase_if(all, [](const Player* p) { return championshipEntryOf(*p).pairs.empty(); });
    return all;
}

// The best enter the first division; the last one is for those who have nothing to fear there.
static std::vector<int32_t> rivalsIn(const World& world, int32_t division) {
    constexpr size_t count = 100, firsts[] = {0, 4, 14, 45};
    const std::vector<int32_t> all = rivalsOfOtherServers(world);
    // With 200 rivals, division 2 has positions 4 to 103 and division 4 has 45 to 144, so one
    // rival can stand in several. With fewer, min cuts the range short instead of running off the
    // end.
    const size_t from = std::min(firsts[division - 1], all.size()), end = std::min(from + count, all.size());
    return {all.begin() + ptrdiff_t(from), all.begin() + ptrdiff_t(end)};
}

// ---- Pairs

static Side pairOf(const Side& whole, const std::vector<size_t>& fighters) {
    std::vector<PVPFightAttr> chosen;
    for (const size_t i : fighters)
        if (i < whole.fighters.size()) chosen.push_back(whole.fighters[i]);
    Side pair = sideOfFighters(whole.name, std::move(chosen));
    pair.roleId = whole.roleId;
    pair.level = whole.level;
    pair.mounts = whole.mounts;
    pair.formation = whole.formation;
    return pair;
}

ChampionshipPair pairFor(const Player& p, const std::vector<int64_t>& uuids) {
    if (uuids.empty()) return {};
    const std::vector<int64_t> lineUp = lineUpOf(p);
    const std::vector<PVP_LIST_INFO_HERO_INFO> heroes = profileOf(p).asListEntry(0).heroes;
    ChampionshipPair pair{.uuids = uuids};
    std::vector<size_t> fighters;
    for (const int64_t uuid : uuids) {
        // The place in the line-up also serves as index into heroes and into the fighters of
        // sideOf, so the three must share one order. In a line-up 11, 12, 13, 14 the pair 13, 14
        // becomes 2, 3.
        fighters.push_back(size_t(std::ranges::find(lineUp, uuid) - lineUp.begin()));
        if (fighters.back() < heroes.size()) pair.heroes.push_back(heroes[fighters.back()]);
    }
    pair.side = pairOf(sideOf(p), fighters);
    return pair;
}

// His heroes fight as strong as they are by now. Those who have left his line-up fight as they were when he chose them.
static ChampionshipPair pairToday(const Player& p, const ChampionshipPair& chosen) {
    const std::vector<int64_t> lineUp = lineUpOf(p);
    const auto stands = [&](int64_t uuid) { return std::ranges::count(lineUp, uuid) > 0; };
    // One missing hero is enough to keep the old pair whole; today's strength and the old one
    // aren't mixed.
    return std::ranges::all_of(chosen.uuids, stands) ? pairFor(p, chosen.uuids) : chosen;
}

static void registerRival(World& world, int32_t id) {
    // Stored with his first fight and not renewed until runningChampionship clears the fights, so
    // his strength stays the same through the week and in replays.
    if (!rivalWithId(id) || std::as_const(world).kept<ChampionshipFights>().rivals.contains(id)) return;
    const Side side = sideOf(whoIs(world, id));
    world.kept<ChampionshipFights>().rivals[id] = side;
}

Side championshipSide(const World& world, const ChampionshipFight& fight, bool left) {
    const ChampionshipPair& pair = left ? fight.leftPair : fight.rightPair;
    const auto& rivals = world.kept<ChampionshipFights>().rivals;
    const auto rival = rivals.find(left ? fight.left : fight.right);
    // A player's pair travels in the fight itself. For a rival it's empty, and his two are cut
    // from the stored side instead.
    if (!pair.uuids.empty() || rival == rivals.end()) return withTodaysName(pair.side, world);
    // Division 3 takes the heroes at 4 and 5 of his line, counted from 0.
    const auto first = size_t(fight.division - 1) * heroesOfPair;
    return pairOf(rival->second, {first, first + 1});
}

// It is kept for replays.
static ChampionshipFight play(World& world, ChampionshipFight fight) {
    // Both must be stored before championshipSide looks for them; for a player this does nothing.
    registerRival(world, fight.left);
    registerRival(world, fight.right);
    // lastFight isn't reset when a new week begins, so ids go on rising from week to week.
    fight.id = ++world.kept<Championship>().lastFight;
    fight.seed = newSeed();
    fight.leftWon = server::fight(championshipSide(world, fight, true), championshipSide(world, fight, false),
                                  FightType::Championship, fight.seed)
                        .isWin;
    world.kept<ChampionshipFights>().all.push_back(fight);
    return fight;
}

// ---- Qualifying

int32_t fightsDue(int32_t stage, int64_t time) {
    // Steps 1 and 4 of the week are where the two stages begin, so inserting a step before them
    // means changing these numbers.
    const Step& begins = week[stage == 0 ? 1 : 4];
    const int64_t since = time - championshipWeek.startOf(championshipWeek.at(now()).season) - begins.start;
    // Two and a half fight lengths after the start, 2 are due. Before the start the clamp gives 0,
    // long after it the full number.
    return int32_t(std::clamp<int64_t>(since / secondsOfFight, 0, fightsOfStage));
}

int32_t qualifyingScore(const Player& p, int32_t division, int32_t stage) {
    // Same order as in fightStage, which writes these numbers into the reports.
    enum Outcome { Bye, Won, Lost };
    const int32_t due = fightsDue(stage, now());
    int32_t score = 0;
    // The reports of a stage are there from its beginning, so the number holds back those whose
    // time hasn't come. A bye scores like a victory.
    for (const ChampionshipEntry::Report& report : championshipEntryOf(p).reports)
        if (report.division == division && report.stage == stage && report.number <= due)
            score += report.outcome == Lost ? pointsForLoss : pointsForWin;
    return score;
}

// Of rivals nobody sees the fights.
static int32_t scoreOfRival(int32_t id, size_t place, int32_t division) {
    const int32_t season = championshipWeek.at(now()).season;
    int32_t score = 0;
    for (const int32_t stage : {0, 1}) {
        // The same seed on each call, so that his score doesn't change from one look at the
        // ranking to the next except by fights falling due.
        Dice dice(uint64_t(id) * 1000 + uint64_t(season * 10 + division * 2 + stage));
        // The further down he stands, the fewer he wins: 9 at the top, 9 - 28 / 14 = 7 at place
        // 28, before the dice move it by one at most.
        const int32_t due = fightsDue(stage, now()),
                      won = std::clamp(9 - int32_t(place) / 14 + dice.between(-1, 1), 0, fightsOfStage);
        const int32_t wonNow = won * due / fightsOfStage;
        score += wonNow * pointsForWin + (due - wonNow) * pointsForLoss;
    }
    return score;
}

std::vector<ChampionshipRank> qualifyingRanks(const World& world, int32_t division) {
    std::vector<ChampionshipRank> ranks;
    const std::vector<int32_t> rivals = rivalsIn(world, division);
    for (size_t i = 0; i < rivals.size(); ++i) ranks.push_back({rivals[i], scoreOfRival(rivals[i], i, division)});
    // The index needs a slot for each division in an entry that has pairs; a division he doesn't
    // enter has a slot without heroes.
    for (const Player* p : entrantsOf(world))
        if (!championshipEntryOf(*p).pairs[size_t(division) - 1].uuids.empty())
            addByStrength(world, ranks, {p->id, qualifyingScore(*p, division, 0) + qualifyingScore(*p, division, 1)});
    std::ranges::stable_sort(ranks, std::greater(), &ChampionshipRank::score);
    return ranks;
}

// The same few rivals come for everybody, from the strongest down.
static std::vector<int32_t> opponentsIn(const World& world, int32_t division) {
    constexpr size_t first = 6, apart = 7, count = 14;
    const std::vector<int32_t> all = rivalsOfOtherServers(world), here = rivalsIn(world, division);
    std::vector<int32_t> chosen;
    // Takes positions 6, 13, 20 and so on to 97, and keeps those who play in this division. With
    // enough rivals the first division has 14 of them, and the fourth, which begins at 45, has 8.
    for (size_t i = 0; i < count && first + i * apart < all.size(); ++i)
        if (std::ranges::count(here, all[first + i * apart])) chosen.push_back(all[first + i * apart]);
    return chosen;
}

static void fightStage(Player& p, int32_t division, int32_t stage) {
    enum Outcome { Bye, Won, Lost };
    World& world = p.worldToChange();
    const ChampionshipPair pair = pairToday(p, championshipEntryOf(p).pairs[size_t(division) - 1]);
    const std::vector<int32_t> opponents = opponentsIn(world, division);
    if (pair.uuids.empty() || opponents.empty()) return;
    const int32_t bye = 1 + (division * 3 + stage * 4) % fightsOfStage;
    for (int32_t number = 1; number <= fightsOfStage; ++number) {
        ChampionshipEntry::Report report{.division = division, .stage = stage, .number = number, .outcome = Bye};
        if (number != bye) {
            // With 14 opponents the first stage goes through 3, 6, 9, 12 and then 15 % 14 = 1, so
            // fights in a row bring different strength.
            report.rival = opponents[size_t(number * 3 + stage) % opponents.size()];
            const ChampionshipFight fight =
                play(world, {.division = division, .left = p.id, .right = report.rival, .leftPair = pair});
            report.fight = fight.id;
            report.outcome = fight.leftWon ? Won : Lost;
        }
        p.kept<ChampionshipEntry>().reports.push_back(report);
    }
}

static void write(const Player& p, const std::string& title, const std::string& content, const Amounts& prizes, Answer& a) {
    deliver(whoIs(a.world, p.id), {.title = title, .content = content, .sender = "The court", .annexes = annexes(prizes)}, a);
}

static const char* nameOf(int32_t division) {
    static constexpr const char* names[divisions] = {"Dragon", "Tiger", "Phoenix", "Tortoise"};
    return names[division - 1];
}

static void payBands(Answer& a) {
    std::array<std::vector<ChampionshipRank>, divisions> ranks;
    for (int32_t division = 1; division <= divisions; ++division)
        ranks[size_t(division) - 1] = qualifyingRanks(a.world, division);
    for (const Player* p : entrantsOf(a.world)) {
        std::string places;
        Amounts prizes;
        for (int32_t division = 1; division <= divisions; ++division) {
            const int32_t rank = rankAmong(ranks[size_t(division) - 1], p->id, &ChampionshipRank::id);
            const int32_t drop = dropOfRank<CrossZhengBaRankRewardTableData>(rank);
            if (!drop) continue;
            places += format("%s%s: No. %d of %d", places.empty() ? "" : "\n", nameOf(division), rank,
                             ranks[size_t(division) - 1].size());
            std::ranges::copy(roll(drop), std::back_inserter(prizes));
        }
        if (!places.empty()) write(*p, "The qualifying is over", places, prizes, a);
    }
}

// ---- The knock-out

// In each group the first meets the last, and so on; the best of all groups meet late.
static void draw(World& world) {
    std::vector<ChampionshipBracket> brackets;
    for (int32_t division = 1; division <= divisions; ++division) {
        const std::vector<ChampionshipRank> ranks = qualifyingRanks(world, division);
        std::vector<ChampionshipPlace>& all = brackets.emplace_back().places;
        for (int group = 0; group < groups; ++group)
            for (const int row : seats) {
                // Even rows run through the groups forwards, odd ones backwards. With eight
                // groups, group 0 gets ranks 0 and 15 from rows 0 and 1, group 7 gets 7 and 8, so
                // that strength is shared out evenly.
                const auto rank = size_t(row * groups + (row % 2 ? groups - 1 - group : group));
                // Seats beyond the ranking get id 0, which pairsOf passes over.
                all.push_back({.id = rank < ranks.size() ? ranks[rank].id : 0});
            }
        // One of each division doesn't come.
        for (size_t i = all.size(); i-- > 0;)
            if (rivalWithId(all[i].id) && rivalWithId(all[i ^ 1].id)) {
                // i ^ 1 is the other seat of the same first-round match, 6 for 7 and 7 for 6. As
                // both are rivals, no player gets past this round without a fight because of it.
                all[i].gaveUp = true;
                break;
            }
    }
    world.kept<Championship>().brackets = brackets;
}

// The places that fight each other, as positions in the list; -1: nobody. It can be asked again after the round.
static std::vector<std::array<int, 2>> pairsOf(const ChampionshipBracket& bracket, int32_t round) {
    constexpr int32_t roundsOfGroup = 3;
    std::vector<int> order;
    // Up to round 3 matches stay within a group, so the groups come in their own order. From round
    // 4 the groups themselves are put in the order of seats, and their winners meet as places do
    // within a group.
    for (int group = 0; group < groups; ++group)
        for (int i = 0; i < placesOfGroup; ++i)
            order.push_back((round > roundsOfGroup ? seats[size_t(group)] : group) * placesOfGroup + i);
    // In round 3 block is 4: whoever is left of order 0 to 3 meets whoever is left of 4 to 7.
    const size_t block = size_t{1} << (round - 1);
    const auto holder = [&](size_t from) {
        for (size_t i = from; i < from + block; ++i) {
            const ChampionshipPlace& place = bracket.places[size_t(order[i])];
            // The one place of the block which has won the rounds before. Later wins don't hurt,
            // hence >= and not ==, and the pairs of a past round can still be read.
            if (place.id && place.wins >= round - 1) return order[i];
        }
        return -1;
    };
    std::vector<std::array<int, 2>> pairs;
    for (size_t i = 0; i < order.size(); i += 2 * block) pairs.push_back({holder(i), holder(i + block)});
    return pairs;
}

// Whoever has nobody in his seats gives up.
static ChampionshipPair pairIn(const World& world, int32_t roleId, int32_t division) {
    if (rivalWithId(roleId)) return {};
    const Player& p = whoIs(world, roleId);
    const ChampionshipEntry& entry = championshipEntryOf(p);
    return entry.pairs.empty() ? ChampionshipPair{} : pairToday(p, entry.pairs[size_t(division) - 1]);
}
static bool comes(const ChampionshipPlace& place, const ChampionshipPair& pair) {
    return !place.gaveUp && (rivalWithId(place.id) || !pair.uuids.empty());
}

static void fightRound(World& world, int32_t division, int32_t round) {
    const auto placeAt = [&](int i) -> ChampionshipPlace& {
        return world.kept<Championship>().brackets[size_t(division) - 1].places[size_t(i)];
    };
    const auto pairs = pairsOf(std::as_const(world).kept<Championship>().brackets[size_t(division) - 1], round);
    for (const auto& [left, right] : pairs) {
        ChampionshipPair heroes[2];
        bool come[2] = {};
        for (const int side : {0, 1})
            if (const int i = side ? right : left; i >= 0) {
                heroes[side] = pairIn(world, placeAt(i).id, division);
                come[side] = comes(placeAt(i), heroes[side]);
                // Once true this stays true, since comes refuses a place that has given up.
                placeAt(i).gaveUp = !come[side];
            }
        // Neither gets a win, so pairsOf finds nobody there in the next round, and whoever should
        // have met the winner goes on without a fight.
        if (!come[0] && !come[1]) continue;
        int32_t fight = 0;
        // If one of them is alone he wins without a fight, and 0 is noted as its id.
        bool leftWins = come[0];
        if (come[0] && come[1]) {
            // A player stands on the left, so that its replay ends for him as the fight did.
            const bool turned = rivalWithId(placeAt(left).id) && !rivalWithId(placeAt(right).id);
            const ChampionshipFight played = play(world, {.division = division,
                                                          .round = round,
                                                          .left = placeAt(turned ? right : left).id,
                                                          .right = placeAt(turned ? left : right).id,
                                                          .leftPair = heroes[turned],
                                                          .rightPair = heroes[!turned]});
            fight = played.id;
            // Turns the result back: if the sides were swapped and left won, the place on the
            // right has won.
            leftWins = played.leftWon != turned;
        }
        for (const int i : {left, right})
            if (i >= 0) placeAt(i).fights.push_back(fight);
        ++placeAt(leftWins ? left : right).wins;
    }
}

static void payLine(const Player& p, int32_t division, int32_t wins, Answer& a) {
    const auto* row = CrossZhengBaRoundTableData::getById(wins);
    if (!row) return;
    Amounts prizes = roll(row->drop);
    const auto* champion = wins == rounds ? CrossZhengBaSaiQuTableData::getById(division) : nullptr;
    if (champion)
        for (const int32_t item : champion->prizes) prizes.push_back(inBag(item, 1));
    write(p, champion ? "Champion of all servers!" : format("The %s division is over for you", nameOf(division)),
          format("In the %s division you have won %d of %d rounds.", nameOf(division), wins, rounds), prizes, a);
}

static void payPlayers(int32_t round, Answer& a) {
    for (const Player* p : a.world.accounts())
        for (int32_t division = 1; division <= divisions; ++division) {
            const ChampionshipPlace* place = std::as_const(a.world).kept<Championship>().placeOf(division, p->id);
            // After round 3, places with 2 wins have just lost and are paid now. Those with fewer
            // were paid earlier, and 3 wins mean he goes on; the second test is for the champion,
            // who loses to nobody.
            if (place && (place->wins == round - 1 || place->wins == rounds)) payLine(*p, division, place->wins, a);
        }
}

// ---- Bets

ChampionshipOffer offeredMatch(const World& world, int32_t round) {
    // Hides the function now() in here.
    const Championship& now = world.kept<Championship>();
    for (int32_t i = 0; i < divisions && !now.brackets.empty(); ++i) {
        // Round 1 looks in division 2 first, then in 3, 4 and 1.
        const int32_t division = (round + i) % divisions + 1;
        const ChampionshipBracket& bracket = now.brackets[size_t(division) - 1];
        for (const auto& [left, right] : pairsOf(bracket, round)) {
            if (left < 0 || right < 0) continue;
            const ChampionshipPlace &first = bracket.places[size_t(left)], &second = bracket.places[size_t(right)];
            const bool certain = first.gaveUp || second.gaveUp;
            // A match with a player in it isn't offered. Between rivals fightRound leaves the
            // sides as they are, so fightOf can find the fight by first and second.
            if (!certain && rivalWithId(first.id) && rivalWithId(second.id))
                return {division, left / placesOfGroup + 1, first.id, second.id};
        }
    }
    return {};
}

const ChampionshipFight* fightOf(const World& world, const ChampionshipEntry::Bet& bet) {
    const auto& fights = world.kept<ChampionshipFights>().all;
    const auto fight = std::ranges::find_if(fights, [&](const ChampionshipFight& f) {
        return f.round == bet.round && f.division == bet.division && f.left == bet.first && f.right == bet.second;
    });
    return fight == fights.end() ? nullptr : &*fight;
}

static void payBets(int32_t round, Answer& a) {
    constexpr int32_t wagerCoin = 341;
    for (const Player* p : a.world.accounts())
        for (const ChampionshipEntry::Bet& bet : championshipEntryOf(*p).bets) {
            const ChampionshipFight* fight = bet.round == round ? fightOf(a.world, bet) : nullptr;
            // The row for a round's bets is that of round - 1, the same that pays those who lose
            // in this round.
            const auto* row = CrossZhengBaRoundTableData::getById(round - 1);
            if (!fight || !row) continue;
            const bool right = fight->leftWon == bet.backsFirst;
            write(*p, right ? "You have won your bet" : "You have lost your bet",
                  right ? "Whoever you backed has won." : "Whoever you backed has lost. Take this for your trouble.",
                  {inBag(wagerCoin, right ? row->rightReward : row->wrongReward)}, a);
        }
}

// ---- The week turns

static void decide(int32_t round, Answer& a) {
    if (std::as_const(a.world).kept<Championship>().brackets.empty()) return;
    // The fights of the round come before the payments: payPlayers reads the wins and payBets the
    // kept fights.
    for (int32_t division = 1; division <= divisions; ++division) fightRound(a.world, division, round);
    payPlayers(round, a);
    payBets(round, a);
    if (round < rounds) return;
    Championship& now = a.world.kept<Championship>();
    // Emptied first, so that the list has one entry per division at the end; a division without a
    // winner holds its place with 0.
    std::vector<int32_t>& champions = now.champions[now.season()] = {};
    for (const ChampionshipBracket& bracket : now.brackets) {
        const auto champion = std::ranges::find(bracket.places, rounds, &ChampionshipPlace::wins);
        champions.push_back(champion == bracket.places.end() ? 0 : champion->id);
    }
}

static void enter(const Period& phase, Answer& a) {
    const int32_t status = phase.number;
    if (status == Fights1 || status == Fights2)
        for (Player* p : entrantsOf(a.world))
            for (int32_t division = 1; division <= divisions; ++division) fightStage(*p, division, status == Fights1 ? 0 : 1);
    if (status == Results2) payBands(a);
    // The draw takes the final qualifying scores, so it has to wait until both stages are due in
    // full.
    if (status == FirstRound) draw(a.world);
    if (status > FirstRound && isKnockOut(status) && !isFought(status)) decide(roundsDecided(status), a);
}

// Seasons at which nobody of this zone has looked were won by rivals.
static void fillHistory(World& world) {
    const std::vector<int32_t> best = rivalsOfOtherServers(world);
    Championship& now = world.kept<Championship>();
    // The highest index is 9 + 30 = 39, so fewer than 40 rivals give no history. Season 3,
    // division 2 takes (21 + 10) % 10 + 10 = 11.
    for (int32_t season = 1; season < now.season() && best.size() >= 40; ++season)
        if (!now.champions.contains(season))
            for (int32_t division = 1; division <= divisions; ++division)
                now.champions[season].push_back(best[size_t(season * 7 + division * 5) % 10 + size_t(division - 1) * 10]);
}

static void signUpRegulars(World& world) {
    for (Player* p : world.accounts()) {
        // Read before toChangeChampionshipEntry, which replaces an entry of an earlier week.
        if (!std::as_const(*p).kept<ChampionshipEntry>().isRegular) continue;
        const std::vector<int64_t> lineUp = lineUpOf(*p);
        ChampionshipEntry& entry = toChangeChampionshipEntry(*p);
        // Heroes 0 and 1 enter division 1, 2 and 3 enter division 2, and so on. A short line-up
        // still yields a pair for the later divisions, an empty one, so that the list is complete.
        for (size_t first = 0; first < divisions * heroesOfPair; first += heroesOfPair) {
            std::vector<int64_t> uuids;
            for (size_t i = first; i < first + heroesOfPair && i < lineUp.size(); ++i) uuids.push_back(lineUp[i]);
            entry.pairs.push_back(pairFor(*p, uuids));
        }
    }
}

const Championship& runningChampionship(Answer& a) {
    const Championship& known = std::as_const(a.world).kept<Championship>();
    const Period today = championshipWeek.at(now());
    if (known.week == today.season) return known;
    const bool isFirst = known.week < 0;
    Championship& running = a.world.kept<Championship>();
    if (isFirst) running.firstWeek = today.season;
    running.week = today.season;
    running.brackets.clear();
    a.world.kept<ChampionshipFights>() = {};
    fillHistory(a.world);
    // Has to come before the phases, as the stages are fought for those who have entered by then.
    if (isFirst) signUpRegulars(a.world);
    // If nobody asked until midweek, the stages and rounds so far are played now, in the order of
    // the phases.
    for (const Period& phase : championshipWeek.begunSince(today.season)) enter(phase, a);
    return std::as_const(a.world).kept<Championship>();
}

// ---- What online players hear

bool isStillIn(const Player& p, int32_t division) {
    const Championship& known = p.world.kept<Championship>();
    // Brackets of an earlier week don't count. This just reads, and doesn't start the new week.
    const ChampionshipPlace* place = known.week == championshipWeek.at(now()).season ? known.placeOf(division, p.id) : nullptr;
    return place && place->wins == roundsDecided(championshipStatus()) && !place->gaveUp;
}

void tellNews(const Player& p, Answer& a) {
    const int32_t status = championshipStatus();
    const ChampionshipEntry& entry = championshipEntryOf(p);
    const int32_t round = roundsDecided(status) + 1;
    bool fights = false;
    for (int32_t division = 1; division <= divisions; ++division) fights |= isStillIn(p, division);
    const bool prepares = isPreparation(status),
               hasBet = std::ranges::count(entry.bets, round, &ChampionshipEntry::Bet::round) > 0;
    a.to(p).push(STRUCT_NS_ROLE_ZHENGBA_REDSIGN{
        .canCheck = isFought(status), .update = prepares && fights && entry.changedIn != status, .bet = prepares && !hasBet});
}

void tellChampionship(const Player& p, Answer& a) {
    tellNews(p, a);
    a.to(p).push(STRUCT_NS_ROLE_ZHENGBA_PUSH_TIME_STATUS{championshipStatus()});
}

static void turn(const Period&, const Period& begun, Answer& a) {
    // Until runningChampionship has begun this week, the phase is left to it; entering it here as
    // well would play its fights and pay its prizes twice.
    if (std::as_const(a.world).kept<Championship>().week == begun.season) enter(begun, a);
    for (const Player* p : a.world.online()) tellChampionship(*p, a);
}

HOOKS(afterRoleSync(tellChampionship), onPhase(championshipWeek, turn))

}    // namespace server
