// The week of the arena tournament. On Tuesday and Wednesday sixteen players of this server knock each other out; its last four
// are the team that fights those of the other servers on Friday and Saturday.
#include "server/answers/Pvp/tournament.h"

#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "protocol/role.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/mail.h"
#include "server/masters.h"
#include "server/whoIs.h"

namespace server {

using namespace tournament;

// Each number is a state and a round. Sign-up begins on Sunday at noon, and five minutes of fighting end each round.
const Mode tournamentWeek{"tournament",
                          168h,
                          {{"signup", 0h, 10},
                           {"closed", 34h, 20},
                           {"seas1", 36h, 31},
                           {"seas1fight", 48h + 30min, 41},
                           {"seas2", 48h + 35min, 32},
                           {"seas2fight", 57h + 30min, 42},
                           {"seas3", 57h + 35min, 33},
                           {"seas3fight", 72h + 30min, 43},
                           {"seas4", 72h + 35min, 34},
                           {"seas4fight", 81h + 30min, 44},
                           {"between", 81h + 35min, 50},
                           {"wilds1", 108h, 61},
                           {"wilds1fight", 120h + 30min, 71},
                           {"wilds2", 120h + 35min, 62},
                           {"wilds2fight", 129h + 30min, 72},
                           {"wilds3", 129h + 35min, 63},
                           {"wilds3fight", 144h + 30min, 73},
                           {"wilds4", 144h + 35min, 64},
                           {"wilds4fight", 153h + 30min, 74},
                           {"over", 153h + 35min, 80}},
                          156h};

// Number 43 splits into state 4 and round 3; 50 gives state 5 with round 0, since no round is on
// between the stages.
static TournamentTime timeOf(const Period& period) { return {period.number / 10, period.number % 10}; }
TournamentTime tournamentTime() { return timeOf(tournamentWeek.at(now())); }

// ---- Who is in a bracket

const Party* partyWith(const KnockOut& bracket, int32_t id) {
    // Empty places have the id 0, so a search for 0 would find one of them. It counts as not found
    // instead.
    const auto party = id ? std::ranges::find(bracket.places, id, &Party::id) : bracket.places.end();
    return party == bracket.places.end() ? nullptr : &*party;
}

const Party* ownTeamOf(const Player& p) {
    const std::vector<Party>& teams = p.world.kept<Tournament>().teams.places;
    const auto team = std::ranges::find_if(teams, [&](const Party& party) { return party.has(p.id); });
    return team == teams.end() ? nullptr : &*team;
}

// The pairs of a round are neighbouring blocks of slots, of which each has one survivor.
static const Party* survivorOf(const KnockOut& bracket, size_t block, int32_t round) {
    // A block doubles with each round: one slot in round 1, four in round 3, where block 1 covers
    // slots 4 to 7.
    const size_t size = size_t{1} << (round - 1);
    for (size_t slot = block * size; slot < (block + 1) * size; ++slot) {
        const auto place = size_t(slots[slot]);
        if (place >= bracket.places.size()) continue;
        const Party& party = bracket.places[place];
        // Whoever has won all rounds before this one has progress round - 1. Once the round is
        // fought its winner has more and is no longer found here, so both sides of a pair must be
        // looked up before progress is raised.
        if (party.id && party.progress == round - 1) return &party;
    }
    return nullptr;
}
// Sixteen places give eight pairs in round 1 and a single one in round 4.
static size_t pairsIn(int32_t round) { return size_t{places} >> round; }

// Parties are compared by address, so pass one that lies in this bracket's places, not a copy from
// a match. There is an answer only while the round is still to be fought, as survivorOf loses
// sight of the winner afterwards.
const Party* opponentOf(const KnockOut& bracket, const Party& party, int32_t round) {
    for (size_t pair = 0; pair < pairsIn(round); ++pair) {
        const Party *left = survivorOf(bracket, 2 * pair, round), *right = survivorOf(bracket, 2 * pair + 1, round);
        if (left == &party) return right;
        if (right == &party) return left;
    }
    return nullptr;
}

const TournamentEntry::Bet* betOf(const Player& p, TournamentStage stage, int32_t round) {
    const std::vector<TournamentEntry::Bet>& bets = p.kept<TournamentEntry>().bets;
    const auto bet = std::ranges::find_if(bets, [&](const auto& b) { return b.stage == stage && b.round == round; });
    return bet == bets.end() ? nullptr : &*bet;
}

// Rivals bet, too.
int32_t supportersOf(const World& world, TournamentStage stage, int32_t round, int32_t id) {
    const int32_t edition = world.kept<Tournament>().of(stage).edition;
    // The seed is made of the party, the bracket's edition and the round, so the rivals' share
    // stays the same from call to call and only the bets of accounts change the total.
    int32_t count = Dice(uint64_t(id) * 100 + uint64_t(edition * 10 + roundRow(stage, round))).between(20, 180);
    for (const Player* p : world.accounts())
        if (const auto* bet = betOf(*p, stage, round); bet && bet->target == id) ++count;
    return count;
}

// ---- Fights

Registered lineUpNow(const Player& p) { return {sideOf(p), profileOf(p).asListEntry(0).heroes}; }

// Works out one duel from the seed of the match and the registered line-ups, so the match needs to
// keep no more than who lost. The names are today's.
PVPFightInfo duelOf(const World& world, const TournamentLineUps& lineUps, TournamentStage stage, const Match& match,
                    size_t number) {
    const auto sideIn = [&](const Party& party) {
        // Fighters with the same index meet. An index beyond the list, or a fighter without a
        // line-up, yields an empty side.
        const Registered* lineUp = number < party.fighters.size() ? findIn(lineUps.of(stage), party.fighters[number]) : nullptr;
        return lineUp ? withTodaysName(lineUp->side, world) : Side{};
    };
    // Mixing in the number gives each duel of a match its own seed, which can be worked out again
    // later.
    return fight(sideIn(match.left), sideIn(match.right), FightType::Tournament, match.seed ^ int32_t(number));
}

// Takes the match by value and returns it with seed and results. The seed must be set before the
// first duel, because duelOf reads it.
static Match play(const World& world, const TournamentLineUps& lineUps, TournamentStage stage, Match match) {
    match.seed = newSeed();
    const size_t duels = stage == EightWilds ? teamSize : 1;
    const auto next = [&] { match.lost.push_back(!duelOf(world, lineUps, stage, match, match.lost.size()).isWin); };
    while (match.lost.size() < duels) next();
    // Two wins in four duels are a tie, 2 * 2 == 4, so a duel with number 4 follows, fought by the
    // extra entry that teamOf appends. A single duel can't tie, as neither 0 nor 2 equals 1. The
    // count thus ends odd, and leftWon has a clear answer.
    if (2 * std::ranges::count(match.lost, 0) == std::ssize(match.lost)) next();    // the decider
    return match;
}

// Must run once for each round, in order. A second run would no longer find the winners, and the
// losers would go on as if they had no opponent.
static void fightRound(World& world, TournamentStage stage, int32_t round) {
    KnockOut& bracket = world.kept<Tournament>().of(stage);
    const TournamentLineUps& lineUps = std::as_const(world).kept<TournamentLineUps>();
    for (size_t pair = 0; pair < pairsIn(round); ++pair) {
        const Party *left = survivorOf(bracket, 2 * pair, round), *right = survivorOf(bracket, 2 * pair + 1, round);
        const Party* winner = left ? left : right;    // whoever has no opponent goes on
        if (left && right) {
            // The parties are copied before progress is raised, so the match shows them as they
            // came into it. The supporters are stored as well, because endEdition later clears the
            // bets they are counted from.
            const Match match = play(world, lineUps, stage,
                                     {.round = round,
                                      .left = *left,
                                      .right = *right,
                                      .leftSupporters = supportersOf(world, stage, round, left->id),
                                      .rightSupporters = supportersOf(world, stage, round, right->id)});
            bracket.matches.push_back(match);
            winner = match.leftWon() ? left : right;
        }
        // The pointers are const, so the winner is reached again by index. They are still valid,
        // since only matches has grown and not places. The loser stays at round - 1, by which
        // lastFour ranks him.
        if (winner) bracket.places[size_t(winner - bracket.places.data())].progress = round;
    }
}

// ---- The players. Rivals fill the places: two who are stronger than the best account, and others ever weaker.

static size_t strongerThan(const World& world, const std::vector<int32_t>& byStrength, int32_t power) {
    // The list must run from the strongest to the weakest for this binary search. Equal power
    // doesn't count as stronger, so the result is also the index of the first one who isn't
    // stronger.
    const auto end = std::ranges::partition_point(byStrength, [&](int32_t id) { return powerOf(whoIs(world, id)) > power; });
    return size_t(end - byStrength.begin());
}

static std::vector<int32_t> opponentsNear(const World& world, int32_t power, size_t count) {
    constexpr size_t step = 7;
    const std::vector<int32_t> rivals = rivalsOf(world);
    // Starts at the first rival who isn't stronger, but early enough that count of them are left.
    // The list must hold at least that many, since the subtraction is unsigned.
    const size_t from = std::min(strongerThan(world, rivals, power), rivals.size() - count);
    std::vector<int32_t> chosen;
    // Both indexes are below from and differ from each other, so nobody is chosen twice.
    if (from > 3) chosen = {rivals[from / 4], rivals[from / 2]};
    // With 100 rivals, from = 40 and count = 15, the two stronger ones are at 10 and 20. Then 60 /
    // 15 gives steps of 4, and the other thirteen are at 40, 44 and so on up to 88. The quotient
    // keeps the last step inside the list, and the limit of 7 keeps a long list from spreading
    // them too far.
    const size_t apart = std::clamp<size_t>((rivals.size() - from) / count, 1, step);
    for (size_t i = from; chosen.size() < count; i += apart) chosen.push_back(rivals[i]);
    return chosen;
}

static std::vector<Player*> signedUp(const World& world) {
    std::vector<Player*> all = world.accounts();
    std::erase_if(all, [](const Player* p) { return !p->kept<TournamentEntry>().signedUp; });
    return all;
}

static Party single(const Player& p) { return {.id = p.id, .fighters = {p.id}}; }

// Two fights against rivals who don't reach the bracket. One victory lets him in.
static bool qualifies(const Player& p, const std::vector<int32_t>& inBracket, KnockOut& bracket, TournamentLineUps& lineUps) {
    constexpr size_t fights = 2;
    const std::vector<int32_t> rivals = rivalsOf(p.world);
    // The entrant's line-up must already be in the map, as the brackets would otherwise add an
    // empty one.
    const size_t weaker = strongerThan(p.world, rivals, lineUps.players[p.id].side.power);
    bool through = false;
    size_t fought = 0;
    // Begins at the middle of the list at the latest, so that weak players find rivals too: if 700
    // of 1000 are stronger, at 500. Without a single fight nobody gets through.
    for (size_t i = std::min(weaker, rivals.size() / 2); i < rivals.size() && fought < fights; ++i) {
        if (std::ranges::count(inBracket, rivals[i])) continue;
        const Player& rival = whoIs(p.world, rivals[i]);
        // duelOf looks up both sides in this map, so the rival has to be in it before the fight.
        lineUps.players[rival.id] = lineUpNow(rival);
        const Match match = play(p.world, lineUps, FourSeas, {.left = single(p), .right = single(rival)});
        through |= match.leftWon();
        bracket.matches.push_back(match);
        ++fought;
    }
    return through;
}

static void drawPlayers(World& world) {
    // One place stays empty, and whoever meets it wins round 1 without a fight.
    constexpr size_t filled = places - 1;
    KnockOut bracket{.edition = std::as_const(world).kept<Tournament>().edition};
    TournamentLineUps lineUps;
    std::vector<Player*> entrants = signedUp(world);
    int32_t best = 0;
    for (const Player* p : entrants) {
        // What counts is the strength as registered, not today's.
        lineUps.players[p->id] = p->kept<TournamentEntry>().lineUp;
        best = std::max(best, lineUps.players[p->id].side.power);
    }
    // Chosen before the preliminaries, because qualifies must leave these rivals out. Without
    // entrants, INT32_MAX means that nobody is stronger, and the choice starts at the top of the
    // list.
    std::vector<int32_t> rivals = opponentsNear(world, entrants.empty() ? INT32_MAX : best, filled);
    // The predicate does the fighting and also adds line-ups and matches; erase_if calls it once
    // per entrant.
    std::erase_if(entrants, [&](const Player* p) { return !qualifies(*p, rivals, bracket, lineUps); });
    std::ranges::sort(entrants, std::greater(), [&](const Player* p) { return lineUps.players[p->id].side.power; });
    entrants.resize(std::min(entrants.size(), filled));
    // The rivals are in order of strength, so the weakest make room: with 4 entrants through, the
    // first 11 stay.
    rivals.resize(filled - entrants.size());
    for (const Player* p : entrants) bracket.places.push_back(single(*p));
    for (const int32_t id : rivals) {
        const Player& rival = whoIs(world, id);
        lineUps.players[id] = lineUpNow(rival);
        bracket.places.push_back(single(rival));
    }
    // The index in places is what slots refers to, so this order must not change once the bracket
    // is in use.
    std::ranges::stable_sort(bracket.places, std::greater(),
                             [&](const Party& party) { return lineUps.players[party.id].side.power; });
    // Done after the sort, so that the empty party comes last.
    bracket.places.resize(places);
    world.kept<Tournament>().players = bracket;
    // Line-ups of entrants who failed, and of the rivals they met, stay in as well, since the
    // preliminary matches refer to them.
    world.kept<TournamentLineUps>().players = lineUps.players;
}

// ---- The teams

static std::string teamNameOf(int32_t server) {
    static constexpr const char* names[] = {"Iron Lances",  "White Wolves",  "River Dragons", "Red Banners",  "Night Herons",
                                            "Stone Tigers", "Storm Riders",  "Jade Archers",  "Black Cranes", "Thunder Oxen",
                                            "Silver Foxes", "Fire Sparrows", "Winter Bears",  "Cloud Horses", "Gold Carps"};
    // Servers 3 and 18 both come out as Red Banners, as there are fifteen names. The id tells
    // teams apart, not the name.
    return names[size_t(server) % std::size(names)];
}

static Party teamOf(int32_t server, std::vector<int32_t> members) {
    // The list mustn't be empty and has to begin with the best. After four members he gets index
    // 4, the number of the deciding duel.
    members.push_back(members.front());    // the best one fights the decider
    return {.id = server, .name = teamNameOf(server), .fighters = std::move(members)};
}

// The last four of the players, the champion first.
static std::vector<int32_t> lastFour(const KnockOut& bracket) {
    // Sorted as a copy, because slots relies on the order of the kept places.
    std::vector<Party> parties = bracket.places;
    // After the final the champion has 4 rounds, the other finalist 3 and two more have 2 each.
    // The stable sort leaves those two in order of strength.
    std::ranges::stable_sort(parties, std::greater(), &Party::progress);
    std::vector<int32_t> ids;
    for (const Party& party : parties)
        if (party.id && ids.size() < teamSize) ids.push_back(party.id);
    return ids;
}

// Each other server sends four who are about as strong as ours.
static std::map<int32_t, std::vector<int32_t>> teamsOfOthers(const World& world, int32_t power) {
    const std::vector<int32_t> foreigners = rivalsOfOtherServers(world);
    const size_t needed = otherServers(world).size() * teamSize, stronger = strongerThan(world, foreigners, power);
    // Begins a little above our strength: 15 other servers need 60 members, and if 200 foreigners
    // are stronger, the search starts at 200 - 60 / 8 = 193. The inner min keeps the unsigned
    // subtraction from going below 0, the outer one leaves at least as many ids as are needed.
    size_t next = std::min(stronger - std::min(stronger, needed / 8), foreigners.size() - needed);
    std::map<int32_t, std::vector<int32_t>> teams;
    for (size_t found = 0; found < needed && next < foreigners.size(); ++next) {
        std::vector<int32_t>& team = teams[serverOf(whoIs(world, foreigners[next]))];
        // Servers with a full team are passed over, so the search may go through far more ids than
        // are needed. If the list ends first, a team stays smaller.
        if (team.size() == teamSize) continue;
        team.push_back(foreigners[next]);
        ++found;
    }
    return teams;
}

static void formTeams(World& world) {
    const std::vector<int32_t> ours = lastFour(std::as_const(world).kept<Tournament>().players);
    // Without four of ours no teams are formed, and the bracket of the teams stays as it was.
    if (ours.size() < teamSize) return;
    std::vector<std::pair<int64_t, Party>> teams;    // with their power
    const auto add = [&](int32_t server, const std::vector<int32_t>& members) {
        int64_t power = 0;
        for (const int32_t id : members) power += powerOf(whoIs(world, id));
        teams.emplace_back(power, teamOf(server, members));
    };
    add(world.zone, ours);
    // Our average is worked out once, before the loop adds teams, which is why ours has to be
    // added first.
    for (const auto& [server, members] : teamsOfOthers(world, int32_t(teams.front().first / teamSize))) add(server, members);
    std::ranges::stable_sort(teams, std::greater(), &std::pair<int64_t, Party>::first);
    KnockOut bracket{.edition = std::as_const(world).kept<Tournament>().edition};
    for (const auto& [power, team] : teams) bracket.places.push_back(team);
    // Fills up with empty places, or drops the weakest beyond sixteen.
    bracket.places.resize(places);
    world.kept<Tournament>().teams = bracket;
}

// As they are registered when the stage begins.
static void registerTeams(World& world) {
    std::map<int32_t, Registered> lineUps;
    for (const Party& team : std::as_const(world).kept<Tournament>().teams.places)
        for (const int32_t id : team.fighters) {
            // The best member is listed twice because of the decider.
            if (lineUps.contains(id)) continue;
            const Player& member = whoIs(world, id);
            const Registered& own = member.kept<TournamentEntry>().lineUp;
            // Whoever has registered no heroes fights with those he has at this moment. The team
            // stage reads this copy, so a later registration doesn't change it.
            lineUps[id] = own.heroes.empty() ? lineUpNow(member) : own;
        }
    world.kept<TournamentLineUps>().teams = lineUps;
}

// ---- Champions

static std::string dayOfVictory(int32_t season) {
    std::tm date{};
    // Sunday noon plus 81 hours is Wednesday at nine in the evening, the day of the players'
    // final.
    const auto wednesday = Seconds(81h).count();
    machine->local(tournamentWeek.startOf(season) + wednesday, date);
    return format("%d/%d/%d", 1900 + date.tm_year, 1 + date.tm_mon, date.tm_mday);
}

static PastChampions championsOf(const World& world, const std::vector<int32_t>& players, const Party& team, int32_t season) {
    PastChampions champions{.teamId = team.id, .teamName = team.name};
    for (const int32_t id : players) {
        const Player& player = whoIs(world, id);
        champions.players.push_back({player.name(), dayOfVictory(season), player.value(RV_HEAD)});
    }
    // Stops after four, as the fifth fighter is the first one again.
    for (size_t i = 0; i < teamSize && i < team.fighters.size(); ++i) {
        const Player& member = whoIs(world, team.fighters[i]);
        champions.members.push_back({member.name(), masterOf(member)});
        champions.serverName = serverNameOf(member);
    }
    return champions;
}

static void crown(World& world, int32_t season) {
    const Tournament& now = std::as_const(world).kept<Tournament>();
    // A team that has won all rounds exists only after the final; until then nothing is recorded.
    const auto team = std::ranges::find(now.teams.places, rounds, &Party::progress);
    if (team == now.teams.places.end()) return;
    const PastChampions champions = championsOf(world, lastFour(now.players), *team, season);
    // Crowning again under the same number replaces the entry, as when last week is played over an
    // invented edition.
    world.kept<Tournament>().past[now.edition] = champions;
}

// Editions before anybody of this server has looked.
static void inventPast(World& world, int32_t editions, int32_t season) {
    const std::vector<int32_t> rivals = rivalsOf(world), foreigners = rivalsOfOtherServers(world);
    for (int32_t edition = 1; edition <= editions; ++edition) {
        // Each edition gets other champions: the first takes the rivals at 4 to 7, the third those
        // at 12 to 15.
        const auto first = size_t(edition) * teamSize;
        std::vector<int32_t> best(rivals.begin() + ptrdiff_t(first), rivals.begin() + ptrdiff_t(first + teamSize)), members;
        const int32_t server = serverOf(whoIs(world, foreigners[size_t(edition)]));
        // Begins with the very foreigner whose server was chosen, so he leads the team and fights
        // its decider.
        for (size_t i = size_t(edition); members.size() < teamSize; ++i)
            if (serverOf(whoIs(world, foreigners[i])) == server) members.push_back(foreigners[i]);
        world.kept<Tournament>().past[edition] = championsOf(world, best, teamOf(server, members), season - (editions - edition));
    }
}

// ---- The week turns

static void endEdition(Player& p, Answer& a) {
    if (const TournamentEntry& his = std::as_const(p).kept<TournamentEntry>(); !his.signedUp && his.bets.empty()) return;
    // Counted before the entry is cleared, since that removes the bets and the record of what was
    // already taken.
    const Amounts left = tournamentRewardsLeft(p);
    p.kept<TournamentEntry>() = {};
    if (left.empty()) return;
    ROLE_MAIL_INFO mail{.title = "What you left in the tournament",
                        .content = "A new tournament begins. These are the prizes of your fights and bets in the last one.",
                        .sender = "The court",
                        .annexes = annexes(left)};
    for (MailAnnexClient& annex : mail.annexes) annex.kind = MailAnnexClient::InBag;
    deliver(p, mail, a);
}

// Does what is due when a phase begins, and needs the phases in order, each once. The five minutes
// of fighting change nothing here: a round is settled when the phase after them begins, so round 1
// of the players is fought on entering seas2.
static void enter(const Period& phase, Answer& a) {
    World& world = a.world;
    const auto [state, round] = timeOf(phase);
    if (state == SignUp) {
        for (Player* p : world.accounts()) endEdition(*p, a);
        // The brackets aren't touched here, so the last edition can still be looked at during
        // sign-up.
        ++world.kept<Tournament>().edition;
    }
    if (state == Closed) drawPlayers(world);
    if (state == FourSeasBets && round > 1) fightRound(world, FourSeas, round - 1);
    if (state == BetweenStages) {
        // The final has to come first, since formTeams picks our four by rounds won.
        fightRound(world, FourSeas, rounds);
        formTeams(world);
    }
    // Line-ups that members register between the stages count up to this moment.
    if (state == EightWildsBets && round == 1) registerTeams(world);
    if (state == EightWildsBets && round > 1) fightRound(world, EightWilds, round - 1);
    if (state == Over) {
        fightRound(world, EightWilds, rounds);
        crown(world, phase.season);
    }
}

// ---- The first time

static void signUp(Player& p) {
    TournamentEntry& his = p.kept<TournamentEntry>();
    his.signedUp = true;
    his.lineUp = lineUpNow(p);
}

// Whoever had signed up before has bet in each round, by turns on the stronger and on the weaker one.
static void betAsUsual(Player& p, const TournamentTime& time) {
    const KnockOut& bracket = p.world.kept<Tournament>().of(time.stage());
    // Rounds 1 and 3 take block 1, rounds 2 and 4 block 0, which are the two sides of the first
    // pair. The round must not have been fought yet.
    const Party* target = survivorOf(bracket, size_t(time.round % 2), time.round);
    if (target) p.kept<TournamentEntry>().bets.push_back({time.stage(), time.round, target->id});
}

const Tournament& runningTournament(Answer& a) {
    const Tournament& known = std::as_const(a.world).kept<Tournament>();
    // Without rivals edition 0 comes back, so callers must be ready for it.
    if (known.edition > 0 || rivalsOf(a.world).empty()) return known;
    constexpr int32_t past = 3;
    const Period today = tournamentWeek.at(now());
    const int32_t earlier = timeOf(today).state == SignUp ? 1 : 0;    // then the last edition is still to be seen
    // Collected before any phase is played, because entering sign-up clears these entries.
    const std::vector<Player*> regulars = signedUp(a.world);
    inventPast(a.world, past, today.season - 1);
    // Entering sign-up adds one. During sign-up the count goes from 2 to 3 for last week and on to
    // 4 for the new edition; later in the week it goes from 3 to 4.
    a.world.kept<Tournament>().edition = past - earlier;
    for (const Period& phase : tournamentWeek.begunSince(today.season - earlier)) {
        enter(phase, a);
        // Comes after enter, which on sign-up has just cleared the entries. A betting phase that
        // is still open is left out, so players can place that bet themselves.
        for (Player* p : regulars) {
            if (timeOf(phase).state == SignUp) signUp(*p);
            else if (timeOf(phase).takesBets() && phase.end <= now()) betAsUsual(*p, timeOf(phase));
        }
    }
    return std::as_const(a.world).kept<Tournament>();
}

// ---- What online players hear

static void tellTime(const Player& p, Answer& a) {
    const Period phase = tournamentWeek.at(now());
    const auto [state, round] = timeOf(phase);
    const int32_t left = phase.secondsLeft();
    a.to(p).push(STRUCT_NS_ROLE_LEITAI_PUSH_TIME_STATUS{round, state, 0, left, left, left});
}

// The bracket only once somebody has looked at the tournament.
static void tell(Player& p, Answer& a) {
    tellTime(p, a);
    if (p.world.kept<Tournament>().edition == 0) return;
    tellBracket(p, a);
    tellTournamentDots(p, a);
}

static void turn(const Period&, const Period& begun, Answer& a) {
    // Until somebody has asked, phases pass unplayed, and runningTournament catches up on them
    // later. Otherwise the bracket is brought up to date before anyone is told.
    if (std::as_const(a.world).kept<Tournament>().edition > 0) enter(begun, a);
    for (Player* p : a.world.online()) tell(*p, a);
}

HOOKS(afterLogin(tell), onPhase(tournamentWeek, turn))

// As if this were the Nth edition. Before the first one there were no champions, and no brackets to look at.
static void setEdition(Player& p, const Words& w, Answer& a) {
    const int32_t edition = w.number(0);
    if (edition < 1) throw BadOrder("editions count from 1");
    if (runningTournament(a).edition == 0) throw BadOrder("nobody fights here");
    Tournament& running = a.world.kept<Tournament>();
    // Brackets keep their distance from the running edition: with 4 running and last week's teams
    // at 3, a change to 10 makes them 10 and 9. One that was never drawn stays at 0. The running
    // number may change only after this loop.
    for (KnockOut* bracket : {&running.players, &running.teams})
        bracket->edition += bracket->edition ? edition - running.edition : 0;
    running.edition = edition;
    std::erase_if(running.past, [=](const auto& entry) { return entry.first >= edition; });
    if (edition == 1 && tournamentTime().state <= Closed) running.players = running.teams = {};
    // When the week is over, its champions were recorded under the old number, so they are entered
    // again under the new one.
    if (tournamentTime().state == Over) crown(a.world, tournamentWeek.at(now()).season);
    tell(p, a);
}
static const Orders orders{{"edition", "N", setEdition}};

}    // namespace server
