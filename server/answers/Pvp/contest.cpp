// The contest for coins: six rivals to beat or to plunder, and rivals who come for the player's own.
#include "Classes/public/ContestRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "protocol/contestlist.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/doubling.h"
#include "server/goods.h"
#include "server/titles.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Kept for each player. The rivals are the ids that drawRivals last put there; the list stays
// empty until the first draw, and opponentOf accepts no id from outside it.
struct Contest {
    std::vector<int32_t> rivals;                 // on the ring
    std::vector<ROLE_REVENGE_REPORT> reports;    // the newest last
    // Set when report() adds an attack and cleared by reportsRead, so it outlasts a logout.
    bool news{};
    FIELDS(rivals, reports, news)
};

}    // namespace

KEPT(Contest, "contest")

using Fought = STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE;
// The night rider's 40 is held against the plain tenth, before doubling and the card, so the rival
// must have had 400 coins or more.
constexpr int32_t coinsOfTheCard = 10, coinsOfANightRider = 40;

static bool isOpen(const Player& p) { return FunctionInterface::isFunctionOpenByLevel(Building::Contest, p.level()); }

// ---- The opponents

constexpr ptrdiff_t ring = 6, choices = 3;

// Those who are about as strong, the weakest first, since a beginner is led to him: a third of them above the player.
static std::vector<int32_t> rivalsNear(const Player& p) {
    // Eighteen candidates, six of them above the player, which later makes six groups of three.
    constexpr ptrdiff_t all = ring * choices, above = all / 3;
    const std::vector<int32_t> rivals = rivalsOf(p.world);    // by strength, roughly
    const int32_t power = powerOf(p);
    // The search expects the stronger ones in front. As the list is sorted only roughly, the
    // border it finds is approximate too.
    const auto first = std::ranges::partition_point(rivals, [&](int32_t id) { return powerOf(whoIs(p.world, id)) > power; });
    // Moves the window back inside the list at either end. With the border at 30 it covers 24 to
    // 41; with the border at 2 it starts at 0 and reaches further down instead. The list must hold
    // at least 18 rivals, or the clamp's upper bound falls below its lower one.
    const auto from = rivals.begin() + std::clamp(first - rivals.begin() - above, ptrdiff_t{0}, std::ssize(rivals) - all);
    std::vector<int32_t> near(from, from + all);
    // The window comes strongest first, so it is turned round here. drawRivals relies on the
    // ascending order for its groups, and robbed for taking the weakest from the front.
    std::ranges::sort(near, {}, [&](int32_t id) { return powerOf(whoIs(p.world, id)); });
    return near;
}

// The least that a rival brings to the ring. outfit starts from the same figure, which puts a new
// rival into the band that drawRivals clamps to.
static int32_t coinsOf(const Rival& rival) { return 20 + rival.upTo(480); }
constexpr int32_t more = 100;    // that he may hold

// Whoever comes to the ring has made up for what he lost there, and spent what he took.
static void drawRivals(Player& p, Dice& dice) {
    // The eighteen are cut into six groups of three, and one is drawn from each: place 0 from
    // near[0] to near[2], place 5 from near[15] to near[17]. So the ring rises in strength, and as
    // the groups don't overlap, no candidate is drawn for two places.
    const std::vector<int32_t> near = rivalsNear(p);
    std::vector<int32_t>& rivals = p.kept<Contest>().rivals;
    rivals.clear();
    for (ptrdiff_t place = 0; place < ring; ++place) {
        const int32_t id = near[place * choices + dice.below(choices)];
        Player& rival = whoIs(p.world, id);
        // With 200 earned, a rival who holds 150 is raised to 200, one with 450 is cut to 300, and
        // one with 250 is left as he is. The purse is read as const and opened for writing only
        // when the sum changes.
        const int32_t earned = coinsOf(rivalWithId(id).value()), held = std::as_const(rival).value(RV_CONTEST_COINS);
        if (const int32_t brought = std::clamp(held, earned, earned + more); brought != held)
            rival.value(RV_CONTEST_COINS) = brought;
        rivals.push_back(id);
    }
}

// The heroes and flags come from the same list entry that the other rankings show; 0 is passed as
// the rank because the ring has none.
static CONTEST_ENEMY_DATA asOpponent(const Player& rival) {
    const PVP_LIST_INFO entry = profileOf(rival).asListEntry(0);
    auto opponent = about<CONTEST_ENEMY_DATA>(rival);
    opponent.heroes = entry.heroes;
    opponent.flags = entry.flags;
    opponent.money = rival.value(RV_CONTEST_COINS);
    return opponent;
}

static void opponents(Player& p, const STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST& ask, Answer& a) {
    // A ring is drawn on request or when there is none yet. While the contest is still closed to
    // the player nothing is drawn, and he gets the list as it is kept.
    if (isOpen(p) && (ask.refresh || p.kept<Contest>().rivals.empty())) drawRivals(p, a.dice);
    STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE reply;
    for (const int32_t id : p.kept<Contest>().rivals)
        if (const Player* rival = a.world.player(id)) reply.enemies.push_back(asOpponent(*rival));
    a.reply(reply);
}

// Null unless he stands on the player's ring.
static Player* opponentOf(const Player& p, int32_t roleId) {
    // The id comes from the request, so it is looked up on the ring first. details, challenge and
    // plunder all go through here; revenge doesn't, since its rival need not stand there.
    return std::ranges::count(p.kept<Contest>().rivals, roleId) ? p.world.player(roleId) : nullptr;
}

static void details(const Player& p, const STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO& ask, Answer& a) {
    STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO_RTN reply;
    if (const Player* rival = opponentOf(p, ask.roleId))
        reply = {profileOf(*rival), std::as_const(*rival).value(RV_CONTEST_COINS)};
    a.reply(reply);
}

// ---- Fights

static void noteLastPoint(Player& p) {
    // Rounds the time down to a whole multiple of secondsAPoint by integer division: if a point
    // took 300 seconds, 1000 would become 900.
    p.value(contest::enduranceTime) = now() / contest::secondsAPoint * contest::secondsAPoint;
}

// Takes the endurance and counts the fight. The level is checked first, so a closed contest costs
// nothing. Progress rises before the result is known, so lost fights bring the boxes of openBox
// nearer as well.
static bool spend(Player& p, int32_t endurance, Answer& a) {
    if (!isOpen(p) || !pay(p, {points(RV_ENDURANCE, endurance)}, a)) return false;
    noteLastPoint(p);
    ++p.value(RV_CONTEST_PROGRESS);
    did(p, Deed::ContestFight, 1, a);
    return true;
}

// Division drops the rest: 437 coins lose 43, and 9 or fewer lose nothing and leave the purse
// unwritten.
static int32_t takeTenth(Player& victim) {
    const int32_t coins = std::as_const(victim).value(RV_CONTEST_COINS) / 10;
    if (coins > 0) victim.value(RV_CONTEST_COINS) -= coins;
    return coins;
}

// What he takes from the rival, and what the contest adds.
static void reward(Player& p, Player& rival, Fought& reply, Answer& a) {
    // Only the looted part is doubled, and the rival still loses it once. If he held 437, the
    // player gets 43 * 2 + 10 = 96 on a double day with the card, and the rival is 43 poorer.
    const int32_t times = paysDouble(p, Doubled::Contest) ? 2 : 1;
    const int32_t taken = takeTenth(rival);
    reply.money = taken * times + (p.role().activity.foreverCard > 0 ? coinsOfTheCard : 0);
    if (taken >= coinsOfANightRider) earn(p, Title::NightRider, a);
    Rewards all = give(p, {points(RV_CONTEST_COINS, reply.money)}, a);
    // The drop is joined to the coins, so that the fight's booty shows both in one list.
    std::ranges::copy(giveDrop(p, contest::dropAtLevel(p.level()), a), std::back_inserter(all));
    reply.fight.booties = asBooties(all);
    did(p, Deed::ContestWon, 1, a);
}

// A null rival stands for a target that the caller has turned down. The price is paid before the
// fight, so the exit for an empty fight has to be a refusal, which takes the payment back, and not
// a plain reply.
static void duel(Player& p, Player* rival, Answer& a) {
    if (!rival || !spend(p, contest::fightCost, a)) return a.refuse(Fought{});
    Fought reply{
        .success = true, .fight = fight(sideOf(p), sideOf(*rival), FightType::Contest, newSeed()), .name = rival->name()};
    if (reply.fight.timeline.empty()) return a.refuse(Fought{});    // a side has no heroes
    if (reply.fight.isWin) reward(p, *rival, reply, a);
    a.reply(reply);
}

static void challenge(Player& p, const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST& ask, Answer& a) {
    duel(p, opponentOf(p, ask.roleId), a);
}

// Whoever is weaker gives way without a duel.
static void plunder(Player& p, const STRUCT_NCS_ROLE_LUEDUO_FIVE& ask, Answer& a) {
    Player* rival = opponentOf(p, ask.roleId);
    // An equally strong rival may be plundered too. spend stands last because it changes the
    // player; the checks before it must have passed by then.
    if (!rival || powerOf(*rival) > powerOf(p) || !spend(p, contest::plunderCost, a)) return a.refuse(Fought{});
    Fought reply{.success = true, .name = rival->name()};
    // No fight is run, so the win is set by hand and the timeline stays empty.
    reply.fight.isWin = true;
    reward(p, *rival, reply, a);
    a.reply(reply);
}

// ---- Rivals who come for his coins

static void tellReports(const Player& p, Answer& a) {
    // Sends the reports together with a list entry for each rival who can still be avenged. A
    // revenged report stays in the list but brings no target, and neither does one whose rival the
    // world doesn't know. It is a push, so it can also go out unasked after an attack or a sync.
    const Contest& contest = p.kept<Contest>();
    STRUCT_NCS_ROLE_GET_REVENGE_LIST_RESPONSE list{.reports = contest.reports, .news = contest.news};
    for (const ROLE_REVENGE_REPORT& report : contest.reports)
        if (const Player* rival = report.revenged ? nullptr : p.world.player(report.roleId))
            list.targets.push_back(profileOf(*rival).asListEntry(0));
    a.to(p).push(list);
}

static void reports(Player& p, const STRUCT_NCS_ROLE_GET_REVENGE_LIST_REQUEST&, Answer& a) { tellReports(p, a); }

static void reportsRead(Player& p, const STRUCT_NCS_ROLE_LEITAI_READ_ZHANBAO&, Answer&) { p.kept<Contest>().news = false; }

static void report(Player& p, const Player& rival, contest::ReportKind kind, int32_t coins, Answer& a) {
    constexpr size_t reportsKept = 20;
    Contest& contest = p.kept<Contest>();
    contest.reports.push_back({.roleId = rival.id, .time = now(), .name = rival.name(), .kind = kind, .money = coins});
    // New reports go to the back, so the first is the oldest. The twenty-first pushes it out, and
    // with it the chance to avenge or buy back.
    if (contest.reports.size() > reportsKept) contest.reports.erase(contest.reports.begin());
    contest.news = true;
    tellReports(p, a);
}

// The rival stands on the attacking side, so a win of that fight is the player's loss. Whoever
// loses hands a tenth of his coins to the other; neither doubling nor the card applies here.
static void attack(Player& rival, Player& p, Answer& a) {
    const bool lost = fight(sideOf(rival), sideOf(p), FightType::Contest, newSeed()).isWin;
    const int32_t coins = takeTenth(lost ? p : rival);
    if (coins > 0) (lost ? rival : p).value(RV_CONTEST_COINS) += coins;
    // A lost fight counts as a robbery only if coins went with it: a player with 9 coins or fewer
    // gets the kind Lost, which buyBack doesn't accept.
    report(p, rival, !lost ? contest::BeatenOff : coins ? contest::Robbed : contest::Lost, coins, a);
}

static void rivalsAttack(Answer& a) {
    for (Player* p : a.world.accounts()) {
        if (!isOpen(*p)) continue;
        const std::vector<int32_t> near = rivalsNear(*p);
        attack(whoIs(a.world, a.dice.oneOf(near)), *p, a);
    }
}

// One rival may have come several times, so the time picks the report. Attacks that were beaten
// off are passed over, as they leave nothing to avenge or to buy back. The pointer holds only
// until the list of reports changes.
static ROLE_REVENGE_REPORT* reportOf(Player& p, int32_t roleId, int32_t time) {
    for (ROLE_REVENGE_REPORT& report : p.kept<Contest>().reports)
        if (report.roleId == roleId && report.time == time && report.kind != contest::BeatenOff) return &report;
    return nullptr;
}

static void revenge(Player& p, const STRUCT_NCS_ROLE_REVENGE_REQUEST& ask, Answer& a) {
    ROLE_REVENGE_REPORT* report = reportOf(p, ask.roleId, ask.time);
    // A rival is set only if there is a report, so the next line may follow that pointer. A
    // missing or already avenged report gives null, which duel refuses.
    Player* rival = report && !report->revenged ? a.world.player(ask.roleId) : nullptr;
    // One try is all he gets: the mark stays even if the duel is lost.
    if (rival) report->revenged = true;
    duel(p, rival, a);    // a refusal undoes that
    tellReports(p, a);
}

static void buyBack(Player& p, const STRUCT_NCS_ROLE_RESOURCE_SHUHUI& ask, Answer& a) {
    ROLE_REVENGE_REPORT* report = reportOf(p, ask.roleId, ask.time);
    // pay comes last, so that a wrong, repeated or unknown request takes no ingots. The coins
    // handed back are new ones; the robber's purse isn't touched.
    if (!report || report->kind != contest::Robbed || report->boughtBack ||
        !pay(p, {ingots(contest::ransomOf(report->money))}, a))
        return a.refuse(STRUCT_NCS_ROLE_RESOURCE_SHUHUI_RTN{});
    report->boughtBack = true;
    give(p, {points(RV_CONTEST_COINS, report->money)}, a);
    a.reply(STRUCT_NCS_ROLE_RESOURCE_SHUHUI_RTN{ask.roleId, ask.time});
    tellReports(p, a);
}

// ---- Boxes, and the old exchange

static void openBox(Player& p, const STRUCT_NCS_ROLE_LEITAI_BOX_GIFT& ask, Answer& a) {
    const std::vector<FightBox>& boxes = contest::boxes();
    // A negative number becomes a huge one by this cast, so the single comparison with the size
    // catches both ends.
    const auto box = size_t(ask.box);
    // Holds the indices of the boxes opened since beginDay last cleared it.
    std::vector<int32_t>& opened = p.role().contestList;
    if (box >= boxes.size() || std::as_const(p).value(RV_CONTEST_PROGRESS) < boxes[box].fights ||
        std::ranges::count(opened, ask.box))
        return a.refuse(STRUCT_NCS_ROLE_LEITAI_BOX_GIFT_RTN{.box = -1});
    opened.push_back(ask.box);
    a.reply(STRUCT_NCS_ROLE_LEITAI_BOX_GIFT_RTN{ask.box, giveDrop(p, boxes[box].dropId, a)});
}

static void offer(Player& p, const STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_REQUEST& ask, Answer& a) {
    constexpr size_t offers = 4;
    // Only a refresh is paid for; the first list, drawn because there is none, is free.
    if (ask.refresh && !pay(p, {ingots(contest::refreshPrice)}, a))
        return a.refuse(STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_RESPONSE{});
    RoleContestExchangeList& list = p.role().contestExchange;
    if (ask.refresh || list.ids.empty()) {
        // Replacing the whole list empties the counts as well, so a paid refresh also renews the
        // limits of the rows.
        list = {.time = now()};
        // Starts from the whole table and throws out random rows until four are left. That way no
        // row is offered twice, the table's order is kept, and a table of four or fewer is offered
        // entire.
        for (const auto [id, row] : PvpContestExchangeTableData::dataMap) list.ids.push_back(id);
        while (list.ids.size() > offers) list.ids.erase(list.ids.begin() + a.dice.below(int(list.ids.size())));
    }
    a.reply(STRUCT_NCS_ROLE_REFRESH_CONTEST_EXCHANGE_LIST_RESPONSE{true, list});
}

static void exchange(Player& p, const STRUCT_NCS_ROLE_CONTEST_EXCHANGE_REQUEST& ask, Answer& a) {
    RoleContestExchangeList& list = p.role().contestExchange;
    // A row that isn't on offer now counts as missing, even if the table has it.
    const PvpContestExchangeTableData* row =
        std::ranges::count(list.ids, ask.id) ? PvpContestExchangeTableData::getById(ask.id) : nullptr;
    // A limit of 0 means none. With a limit of 2 the counts 0 and 1 pass, and 2 is refused.
    if (!row || (row->limit > 0 && valueIn(list.counts, ask.id) >= row->limit) ||
        !pay(p, {points(RV_CONTEST_COINS, row->price)}, a))
        return a.refuse(STRUCT_NCS_ROLE_CONTEST_EXCHANGE_RESPONSE{});
    ++list.counts[ask.id];
    a.reply(STRUCT_NCS_ROLE_CONTEST_EXCHANGE_RESPONSE{true, ask.id, asBooties(give(p, {items(row->itemId, 1)}, a))});
}

ANSWERS(opponents, details, challenge, plunder, reports, reportsRead, revenge, buyBack, openBox, offer, exchange)

// ---- The day

static void beginDay(Player& p, Answer&) {
    // Progress and opened boxes go together: clearing only the boxes would let yesterday's fights
    // open them again. The offered rows stay, and just their counts start anew.
    p.value(RV_CONTEST_PROGRESS) = 0;
    p.role().contestList.clear();
    p.role().contestExchange.counts.clear();
}

static void noteLastPoints(Answer& a) {
    for (Player* p : a.world.online()) noteLastPoint(*p);
}
static void noteAtLogin(Player& p, Answer&) { noteLastPoint(p); }

// Adds 0 to 99 coins, so that equal rivals don't hold equal sums.
static void outfit(Player& p, const Rival& rival, Dice& dice) { p.value(RV_CONTEST_COINS) = coinsOf(rival) + dice.below(more); }

// A sample account's reports name the rival by his id, and the time as so many seconds ago. Others have come before he first
// does.
static void completeReports(Player& p, Answer&) {
    for (ROLE_REVENGE_REPORT& report : p.kept<Contest>().reports) {
        // A stored -3600 becomes an hour before now. Positive times are taken as real ones and
        // left alone.
        if (report.time <= 0) report.time += now();
        if (const Player* rival = p.world.player(report.roleId)) report.name = rival->name();
    }
}

// The refill, the timer and the rounding in noteLastPoint all use secondsAPoint. They have to keep
// the same step, or the noted time would no longer match the refills.
HOOKS(onFirstLogin(completeReports), refills(RV_ENDURANCE, std::chrono::seconds(contest::secondsAPoint), contest::mostEndurance),
      everyWhileOn(std::chrono::seconds(contest::secondsAPoint), noteLastPoints), onLogin(noteAtLogin),
      afterRoleSync(tellReports), onNewDay(beginDay), onRivalMade(outfit), everyWhileOn(7h, rivalsAttack))

// The next rival comes at once. What he carries off decides how strong he is.
static void robbed(Player& p, const Words& w, Answer& a) {
    // near is sorted from the weakest up, so its front is the weakest candidate.
    const std::vector<int32_t> near = rivalsNear(p);
    const int32_t coins = w.number(0);
    Player& rival = whoIs(a.world, near.front());
    report(p, rival, coins > 0 ? contest::Robbed : contest::Lost, coins, a);
    // The purse stops at 0: with 30 coins held, an order for 50 leaves none.
    if (coins > 0) p.value(RV_CONTEST_COINS) = std::max(std::as_const(p).value(RV_CONTEST_COINS) - coins, 0);
}
static const Orders orders{{"robbed", "COINS", robbed}};

}    // namespace server
