// The ladder across servers. A rival is found, both ban and pick heroes against the clock, and the three who are left fight.
// A draft goes on without the player's line: where he doesn't choose, the server does.
#include "server/ladder.h"
#include "server/Deeds.h"
#include "server/about.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/LadderDraft.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/FightType.h"
#include "protocol/MessageId.h"
#include "protocol/crossladder.h"
#include "server/Clock.h"
#include "server/Fight.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/goods.h"
#include "server/mail.h"
#include "server/whoIs.h"

namespace server {

namespace {

// The standing of an account. The wins of the day and the box start anew each day, the score is
// halved when a season begins, and the rest carries on. Rivals have no such record:
// ladderScoreOf() derives their scores.
struct Ladder {
    int32_t score{}, fights{}, wins{}, streak{};
    int32_t winsToday{};
    bool boxTaken{};
    bool actedFirst{};    // in the last match
    std::vector<TianTiZhanBao> log;
    FIELDS(score, fights, wins, streak, winsToday, boxTaken, actedFirst, log)
};

// A match from the search to the fight.
struct LadderMatch {
    // Set only during the search, while rival is still 0. Once a rival is found it is unset and
    // rival is filled; with neither, there is no match.
    bool sought{};
    int32_t rival{};    // 0: there is none
    LadderDraft draft;
    // When the turn runs out. On the rival's turn the alarm rings on its own schedule, but this
    // still holds the full time for the turn.
    int32_t deadline{};
    Side own, theirs;    // as they were when it began
    FIELDS(sought, rival, draft, deadline, own, theirs)
};

}    // namespace

KEPT(Ladder, "ladder")
KEPT(LadderMatch, "ladderMatch")

constexpr int32_t pointsWon = 20, pointsLost = 10;
constexpr int32_t boxWins = 10, boxDrop = 9;
constexpr int32_t levelNeeded = 30;
constexpr size_t heroesNeeded = 8;

// ---- Scores

// The weakest lords have fewer heroes than a draft may take from them.
static std::vector<int32_t> rivalsOnLadder(const World& world) {
    // Forty are spread evenly over the first 120: every third, at 0, 3, 6 and so on up to 117.
    // With only 50 to choose from, the places are 0, 1, 2, 3, 5 and so on.
    constexpr size_t count = 40, withAllHeroes = 120;
    const std::vector<int32_t> all = rivalsOfOtherServers(world);
    const size_t eligible = std::min(all.size(), withAllHeroes);
    std::vector<int32_t> chosen;
    // The multiplication has to come before the division, as i / count alone would be 0
    // throughout. An empty list ends the loop at once, before all[0] is read.
    for (size_t i = 0; i < count && eligible; ++i) chosen.push_back(all[i * eligible / count]);
    return chosen;
}

// Scores rise with strength, so that whoever climbs meets ever better lords.
int32_t ladderScoreOf(const Player& p) {
    // The square keeps most of the range for the strong: strength 0.5 gives 20 + 420 = 440,
    // strength 1 gives 1700. As this is calculated anew each time, a rival's score doesn't move
    // with the matches he wins or loses; an account's score is the stored one.
    constexpr float best = 1680;
    const std::optional<Rival> rival = rivalWithId(p.id);
    return rival ? 20 + int32_t(best * rival->strength * rival->strength) : p.kept<Ladder>().score;
}

// On weekday 6 this gives 1, the value at which look() sets showTime.
static int32_t daysOfSeasonLeft() { return 7 - weekdayOf(now()); }

// ---- Who plays

static bool mayPlay(const Player& p) { return p.level() >= levelNeeded && profileOf(p).heroes.size() >= heroesNeeded; }

// The rivals are sorted by how far their scores are from the player's, and one of the nearest five
// is drawn, so that he doesn't meet the same lord each time. Null when there are no rivals;
// beginDraft() then ends the search.
static const Player* findRival(const Player& p, Dice& dice) {
    constexpr size_t nearest = 5;
    std::vector<int32_t> rivals = rivalsOnLadder(p.world);
    const int32_t score = ladderScoreOf(p);
    std::ranges::stable_sort(rivals, {}, [&](int32_t id) { return std::abs(ladderScoreOf(whoIs(p.world, id)) - score); });
    rivals.resize(std::min(rivals.size(), nearest));
    return rivals.empty() ? nullptr : p.world.player(dice.oneOf(rivals));
}

static STRUCT_NCS_CROSS_TIANTI_MATCH_RTN matchOf(const Player& p) {
    const LadderMatch& match = p.kept<LadderMatch>();
    const Player* rival = p.world.player(match.rival);
    if (!rival) return {};
    const Profile lord = profileOf(*rival);
    // This is whoever acts first in the draft, which may be the rival, and not simply the player
    // who gets the message.
    STRUCT_NCS_CROSS_TIANTI_MATCH_RTN reply{.roleId = match.draft.first,
                                            .enemyId = rival->id,
                                            .headId = lord.headId,
                                            .name = lord.name,
                                            .serverName = serverNameOf(*rival)};
    // The heroes come from the side kept at the start of the match, so they agree with what can be
    // banned and picked.
    for (const PVPFightAttr& fighter : match.theirs.fighters) reply.heroes.push_back({.heroId = baseHeroOf(fighter.m_heroId)});
    return reply;
}

// ---- The draft's clock

static void goOn(int64_t roleId, Answer& a);
// One alarm per player drives the whole match: the end of the search, the rival's turns, the turns
// the player lets pass and the fight. It is declared this early because the steps that goOn()
// starts set the alarm again.
static const Alarm nextStep{"ladder", goOn};

// To be called after each change of turn, since it reads from the draft who acts next and for how
// long.
static void setClock(Player& p, Answer& a) {
    LadderMatch& match = p.kept<LadderMatch>();
    match.deadline = now() + match.draft.secondsToAct();
    const int32_t presentation = match.draft.phase == LadderDraft::FirstBan ? LadderDraft::presentation : 0;
    const bool rivalActs = match.draft.actor() == match.rival;
    // The rival acts after one to three seconds, and before the first ban he also waits until the
    // presentation is over. On the player's turn the alarm rings at the deadline, and the server
    // then chooses for him.
    nextStep.set(a.world, p.id, rivalActs ? now() + presentation + a.dice.between(1, 3) : match.deadline);
}

static void beginSearch(Player& p, const STRUCT_NCS_CROSS_TIANTI_MATCH&, Answer& a) {
    constexpr int32_t search = 3;
    // A match under way can't be overwritten by a new search. Asking again while searching just
    // starts the three seconds anew.
    if (!mayPlay(p) || p.kept<LadderMatch>().rival) return;
    p.kept<LadderMatch>() = {.sought = true};
    nextStep.set(a.world, p.id, now() + search);
}

// This touches only a search. Once a rival is found, neither cancelling nor logging out stops the
// match.
static void endSearch(Player& p, Answer&) {
    if (!std::as_const(p).kept<LadderMatch>().sought) return;
    p.kept<LadderMatch>() = {};
    nextStep.cancel(p.worldToChange(), p.id);
}

static void cancelSearch(Player& p, const STRUCT_NCS_CROSS_TIANTI_CANCEL_MATCH&, Answer& a) { endSearch(p, a); }

static void beginDraft(Player& p, Answer& a) {
    const Player* rival = findRival(p, a.dice);
    if (!rival) return endSearch(p, a);
    // Who begins alternates from match to match. The flag starts out false, so the player acts
    // first in his first match.
    bool& actsFirst = p.kept<Ladder>().actedFirst;
    actsFirst = !actsFirst;
    const LadderDraft draft{.first = actsFirst ? p.id : rival->id, .second = actsFirst ? rival->id : p.id};
    // Replacing the whole record also unsets sought, which ends the search. It has to be stored
    // before matchOf() and setClock(), as both read it from the player.
    p.kept<LadderMatch>() = {.rival = rival->id, .draft = draft, .own = sideOf(p), .theirs = sideOf(*rival)};
    a.push(matchOf(p));
    setClock(p, a);
}

// ---- Choices

static int32_t bestLeft(const Side& side, const LadderDraft& draft) {
    // The strongest hero not yet banned or picked, the earlier one on a tie. Starting from -1 lets
    // a hero with power 0 be chosen, too. The result is 0 when none is left.
    const PVPFightAttr* best = nullptr;
    double most = -1;
    for (const PVPFightAttr& fighter : side.fighters) {
        const double power = RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(fighter, true);
        if (draft.isTaken(baseHeroOf(fighter.m_heroId)) || power <= most) continue;
        best = &fighter;
        most = power;
    }
    return best ? baseHeroOf(best->m_heroId) : 0;
}

static bool has(const Side& side, int32_t hero) {
    return std::ranges::any_of(side.fighters, [=](const auto& fighter) { return baseHeroOf(fighter.m_heroId) == hero; });
}

static void take(Player& p, int32_t hero, Answer& a) {
    LadderDraft& draft = p.kept<LadderMatch>().draft;
    // The actor is read and the choice announced before draft.take(), which moves the draft on:
    // afterwards both actor() and bansNow() could speak of the next turn.
    const int32_t actor = draft.actor();
    if (draft.bansNow()) a.push(STRUCT_NCS_CROSS_TIANTI_FORBID_HERO_RTN{actor, hero});
    else a.push(STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO_RTN{actor, hero});
    draft.take(hero);
    setClock(p, a);
}

// Bans meet the other side's best, picks are one's own.
static void takeBest(Player& p, Answer& a) {
    const LadderMatch& match = p.kept<LadderMatch>();
    // Four cases in one comparison: the player picks from his own side and bans from theirs, while
    // the rival bans from the player's side and picks from his own. If the player bans, true !=
    // true gives false, so the rival's side is searched.
    const bool ofPlayer = (match.draft.actor() == p.id) != match.draft.bansNow();
    take(p, bestLeft(ofPlayer ? match.own : match.theirs, match.draft), a);
}

// A player's own heroes can be banned, too, even by himself. What he can't take is ignored.
static bool mayTake(const Player& p, int32_t hero, bool asBan) {
    const LadderMatch& match = p.kept<LadderMatch>();
    // The kind of choice has to fit the turn, so a ban that arrives late can't pass as a pick.
    return match.rival && match.draft.actor() == p.id && match.draft.bansNow() == asBan && !match.draft.isTaken(hero) &&
           (has(match.own, hero) || (asBan && has(match.theirs, hero)));
}

static void ban(Player& p, const STRUCT_NCS_CROSS_TIANTI_FORBID_HERO& ask, Answer& a) {
    if (mayTake(p, ask.heroId, true)) take(p, ask.heroId, a);
}
static void pick(Player& p, const STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO& ask, Answer& a) {
    if (mayTake(p, ask.heroId, false)) take(p, ask.heroId, a);
}

static void reorder(Player& p, const STRUCT_NCS_CROSS_TIANTI_ADJUST_HERO& ask, Answer& a) {
    const LadderMatch& match = p.kept<LadderMatch>();
    if (match.rival && match.draft.phase == LadderDraft::Order) p.kept<LadderMatch>().draft.reorder(p.id, ask.heroIds);
    // The reply is sent in either case and shows the order that now holds, so a request outside
    // the ordering phase gets the unchanged one back.
    a.reply(STRUCT_NCS_CROSS_TIANTI_ADJUST_HERO{p.id, match.draft.picksOf(p.id)});
}

// ---- The end

static int32_t finish(Player& p, bool won) {
    // Each match ends here, fought out or given up: the result is booked, the match cleared and
    // the change in score returned for the messages. What is needed of the draft or the sides has
    // to be read before.
    constexpr size_t linesKept = 20;
    const Player& rival = whoIs(p.world, std::as_const(p).kept<LadderMatch>().rival);
    Ladder& ladder = p.kept<Ladder>();
    // A defeat takes no more than there is: with a score of 6 the change is -6 and not -10, so the
    // score doesn't fall below 0 and the log shows what was really lost.
    const int32_t change = won ? pointsWon : -std::min(pointsLost, ladder.score);
    ladder.score += change;
    ++ladder.fights;
    ladder.wins += won;
    ladder.winsToday += won;
    ladder.streak = won ? ladder.streak + 1 : 0;

    const Profile lord = profileOf(rival);
    // The score in the log is the change by this match, while the tier is that of the rival.
    ladder.log.push_back({.serverName = serverNameOf(rival),
                          .name = lord.name,
                          .headId = lord.headId,
                          .level = lord.level,
                          .score = change,
                          .tier = RoleAssist::getTianTiDuanWei(ladderScoreOf(rival))});
    // Only one line is added per match, so removing the oldest one is enough to stay at 20.
    if (ladder.log.size() > linesKept) ladder.log.erase(ladder.log.begin());
    p.kept<LadderMatch>() = {};
    // When someone gives up, the alarm for the next turn may still be set.
    nextStep.cancel(p.worldToChange(), p.id);
    return change;
}

// Whoever is away reads later how it went on without him.
static void writeOfEnd(Player& p, bool won, Answer& a) {
    // The last line of the log is this match only because finish() has written it before payFor()
    // is called.
    const TianTiZhanBao& match = p.kept<Ladder>().log.back();
    deliver(
        p,
        {.title = won ? "Won on the ladder" : "Lost on the ladder",
         .content = format("Your match against %s went on without you, and your heroes have %s. Your score changes by %+d. You "
                           "have received %d Season Medals.",
                           match.name, won ? "won" : "lost", match.score, ladderCoins(won)),
         .sender = "The ladder"},
        a);
}

static void payFor(bool won, Player& p, Answer& a) {
    give(p, {points(RV_LADDER_COINS, ladderCoins(won))}, a);
    if (!p.world.isOnline(p)) writeOfEnd(p, won, a);
    // A fight counts as a deed whether won or lost, a victory as a second one. Giving up oneself
    // doesn't lead here and counts as neither.
    did(p, Deed::LadderFight, 1, a);
    if (won) did(p, Deed::LadderWon, 1, a);
}

// The side is a copy, so the kept one isn't changed. The fighters are lined up in the order of the
// picks, which is how reordering takes effect in the fight. A pick that isn't found, such as the 0
// for no hero left, is passed over.
static Side withPicks(Side side, const std::vector<int32_t>& picks) {
    std::vector<PVPFightAttr> chosen;
    for (const int32_t hero : picks) {
        const auto fighter = std::ranges::find(side.fighters, hero, [](const auto& f) { return baseHeroOf(f.m_heroId); });
        if (fighter != side.fighters.end()) chosen.push_back(*fighter);
    }
    side.fighters = std::move(chosen);
    side.mounts.clear();    // their places are those of eight
    return side;
}

static void fightItOut(Player& p, Answer& a) {
    const LadderMatch match = p.kept<LadderMatch>();
    // The fight has to be calculated before finish() clears the match.
    const PVPFightInfo result = fight(withPicks(match.own, match.draft.picksOf(p.id)),
                                      withPicks(match.theirs, match.draft.picksOf(match.rival)), FightType::Ladder, newSeed());
    const int32_t change = finish(p, result.isWin);
    payFor(result.isWin, p, a);
    a.push(STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN{ladderScoreOf(p), change});
    a.push(STRUCT_NCS_CROSS_TIANTI_FIGHT_RESULT{result});
}

// Only the rival's giving up pays: else nothing would bring more than to give up again and again.
static void giveUp(Player& p, int32_t who, Answer& a) {
    const bool won = who != p.id;
    // Giving up is booked like any other defeat or victory, with points, log and streak.
    const int32_t change = finish(p, won);
    if (won) payFor(won, p, a);
    a.push(STRUCT_NCS_CROSS_TIANTI_QUIT_RTN{who, change});
}

static void quit(Player& p, const STRUCT_NCS_CROSS_TIANTI_QUIT&, Answer& a) {
    if (std::as_const(p).kept<LadderMatch>().rival) giveUp(p, p.id, a);
    else a.reply(STRUCT_NCS_CROSS_TIANTI_QUIT_RTN{p.id, 0});    // it is over already
}

// Whatever the match has waited for.
static void goOn(int64_t roleId, Answer& a) {
    constexpr int rivalGivesUp = 1;    // of a hundred turns
    Player* p = a.world.player(int32_t(roleId));
    if (!p) return;
    // The alarm comes without a request of the player's, so what follows is addressed to him
    // explicitly.
    Answer his = a.to(*p);
    const LadderMatch& match = std::as_const(*p).kept<LadderMatch>();
    // The search is asked for first, because its rival is still 0 and the next test would take it
    // for no match at all.
    if (match.sought) beginDraft(*p, his);
    else if (!match.rival) return;
    else if (match.draft.phase >= LadderDraft::Order) fightItOut(*p, his);
    else if (match.draft.actor() == match.rival && a.dice.percent(rivalGivesUp)) giveUp(*p, match.rival, his);
    else takeBest(*p, his);
}

// ---- Around it

// Whoever has a match under way is led into it, also after a broken line.
static void recover(const Player& p, Answer& a) {
    const LadderMatch& match = p.kept<LadderMatch>();
    if (!match.rival) return;
    // A match can be resumed at any point of the draft, so there may be no, one or two bans yet;
    // those not made are sent as 0.
    const LadderDraft& draft = match.draft;
    a.push(STRUCT_NCS_CROSS_TIANTI_RECOVER{.roleId = draft.first,
                                           .phase = draft.phase,
                                           .endTime = match.deadline,
                                           .forbidden1 = draft.bans.empty() ? 0 : draft.bans[0],
                                           .forbidden2 = draft.bans.size() < 2 ? 0 : draft.bans[1],
                                           .picks = draft.firstPicks,
                                           .otherPicks = draft.secondPicks,
                                           .match = matchOf(p)});
}

static void look(const Player& p, const STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA&, Answer& a) {
    const Ladder& ladder = p.kept<Ladder>();
    a.reply(STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN{.showTime = daysOfSeasonLeft() == 1,
                                                     .endTime = daysOfSeasonLeft(),
                                                     .fights = ladder.fights,
                                                     .wins = ladder.wins,
                                                     .winFigure = ladder.streak,
                                                     .score = ladder.score,
                                                     .boxProgress = ladder.winsToday,
                                                     .boxTaken = ladder.boxTaken,
                                                     .log = ladder.log});
    recover(p, a);
}

static void ranks(const Player& p, const STRUCT_NCS_CROSS_TIANTI_ASK_RANK&, Answer& a) {
    std::vector<const Player*> players;
    // Accounts are listed from their first fight on. They come in before the rivals, and as the
    // sort is stable, an account stands ahead of a rival with the same score.
    for (const Player* other : a.world.accounts())
        if (other->kept<Ladder>().fights > 0) players.push_back(other);
    for (const int32_t id : rivalsOnLadder(a.world)) players.push_back(a.world.player(id));
    std::ranges::stable_sort(players, std::greater<>(), [](const Player* other) { return ladderScoreOf(*other); });

    STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN reply;
    for (const Player* other : players) {
        reply.players.push_back(about<TianTiScoreRankPlayerInfo>(*other));
        reply.players.back().score = ladderScoreOf(*other);
        // The size after adding is the rank, counted from 1. Whoever hasn't fought isn't in the
        // list, and his ownRank stays as it was.
        if (other == &p) reply.ownRank = int32_t(reply.players.size());
    }
    a.reply(reply);
}

static void openBox(Player& p, const STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD&, Answer& a) {
    Ladder& ladder = p.kept<Ladder>();
    // The exchange marks the box as taken and returns the former value, so a second request is
    // refused. With too few wins it isn't reached, and the box stays available.
    if (ladder.winsToday < boxWins || std::exchange(ladder.boxTaken, true))
        return a.refuse(STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD_RTN{});
    a.reply(STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD_RTN{true, giveDrop(p, boxDrop, a)});
}

ANSWERS(beginSearch, cancelSearch, ban, pick, reorder, quit, look, ranks, openBox)

// ---- The calendar

static void beginDay(Player& p, Answer&) {
    p.kept<Ladder>().winsToday = 0;
    p.kept<Ladder>().boxTaken = false;
}

// Whoever stands high has to defend it.
static void beginSeason(Answer& a) {
    // Halves are dropped, so 35 becomes 17. Only accounts are affected, as the rivals' scores
    // follow from their strength.
    for (Player* p : a.world.accounts()) p->kept<Ladder>().score /= 2;
}

// At logout only a search ends. A match goes on by its alarm, and after the next login the player
// is led back into it if it still runs.
HOOKS(onNewDay(beginDay), onZoneNewWeek(beginSeason), onLogout(endSearch),
      afterLogin([](Player& p, Answer& a) { recover(p, a); }))

static void rivalQuits(Player& p, const Words&, Answer& a) {
    // The id is copied out because giveUp() clears the match while it still needs to name who gave
    // up.
    const int32_t rival = std::as_const(p).kept<LadderMatch>().rival;
    if (!rival) throw BadOrder("he has no match");
    giveUp(p, rival, a);
}
static void wonToday(Player& p, const Words& w, Answer&) { p.kept<Ladder>().winsToday = w.number(0); }
static const Orders orders{{"rivalquits", "", rivalQuits}, {"ladderwins", "N", wonToday}};

}    // namespace server
