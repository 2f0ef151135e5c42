// Guesses on the final ladder: who will be among its first ten, and who will stand on top. They are open from Friday noon until
// Sunday begins, and what they are worth is paid until the next Thursday ends. Whoever hasn't taken it by then gets it by mail.
#include "Classes/public/FinalGuesses.h"
#include "server/Rivals.h"
#include "server/goods.h"
#include "server/leftovers.h"
#include "server/peak.h"
#include "server/whoIs.h"

namespace server {

namespace {

// One record per account, stamped with the season it belongs to. Code that wants the current guess
// reads it through guesser(), which treats a record of another season as blank, so no step has to
// clear old guesses.
struct Guesser {
    bool knowsBest{};    // of a sample account in its first week: he has picked the favourites
    int32_t season{-1};
    bool committed{}, paid{};
    CrossFinalGuessInfo guess;
    FIELDS(knowsBest, season, committed, paid, guess)
};

constexpr int32_t askedRank = 1, refused = 1;
constexpr int32_t ingotPool = 300, coinPool = 600;
constexpr size_t perPage = 10;

}    // namespace

KEPT(Guesser, "guesses")

static const Mode guessing{
    "guessing",
    168h,
    {{"ready", 0h, 1}, {"answers", 1h, 2}, {"ladder", 36h, 3}, {"prizes", 58h + 5min, 4}, {"none", 156h, 0}},
    108h};

// The phases count from the opening at Friday noon: 36h later Sunday begins, 58h and 5min is
// Sunday 22:05, and 156h is the end of Thursday.
static Period phase() { return guessing.at(now()); }

// This gives a copy. Whoever changes it has to store it back with p.kept<Guesser>(), or the change
// is lost.
static Guesser guesser(const Player& p) {
    const Guesser& his = p.kept<Guesser>();
    return his.season == phase().season ? his : Guesser{.season = phase().season};
}

GuessState guessStateOf(const Player& p) {
    const Guesser his = guesser(p);
    return {.stage = phase().number, .guessed = !his.guess.picks.empty(), .paid = his.paid};
}

// With their ranks in the place of a score.
static std::vector<PVPCSScoreRank> entriesOf(const World& world, const std::vector<int32_t>& places, size_t from, size_t count) {
    std::vector<PVPCSScoreRank> entries;
    // A rank follows from the place in the list, not from the number of entries so far, so a lord
    // who isn't found leaves a gap and the ranks behind him stay right. From 10 with 16 places,
    // the ranks are 11 to 16; a start behind the end gives an empty list.
    for (size_t i = from; i < from + count && i < places.size(); ++i)
        if (const Player* lord = world.player(places[i])) entries.push_back(crossEntryOf(*lord, int32_t(i) + 1));
    return entries;
}
static std::vector<PVPCSScoreRank> finalTen(const World& world) {
    return entriesOf(world, finalLadder(world), 0, guesses::picksAllowed);
}

static void look(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_REQUEST& ask, Answer& a) {
    const Period stage = phase();
    const Guesser his = guesser(p);
    STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE reply{
        .moneyPool = ingotPool, .secondPool = coinPool, .askedRank = askedRank, .phase = stage.number};
    // Without a round under way the reply carries only the refusal, not the pools and the phase
    // filled in above.
    if (stage.is("none")) return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE{.result = refused});
    if (stage.is("ready")) reply.readySeconds = stage.secondsLeft();
    if (stage.is("answers")) reply.answerSeconds = stage.secondsLeft();
    const size_t candidates = stage.is("prizes") ? 1 : finalLadderStart(a.world).size();
    // Rounded up: 16 candidates make (16 + 9) / 10 = 2 pages. At least one page is reported even
    // without candidates, because the clamp below needs an upper bound that isn't less than 1.
    reply.pageCount = std::max(int32_t((candidates + perPage - 1) / perPage), 1);
    reply.page = std::clamp(ask.page, 1, reply.pageCount);
    reply.players = stage.is("prizes") ? finalTen(a.world)
                                       : entriesOf(a.world, finalLadderStart(a.world), size_t(reply.page - 1) * perPage, perPage);
    // A committed guess is locked until reopen() clears the flag.
    reply.editing = !his.committed && (stage.is("ready") || stage.is("answers"));
    reply.guess = his.guess;
    a.reply(reply);
}

// Ten of the candidates, and one of these ten.
static bool isWhole(const CrossFinalGuessInfo& guess, const World& world) {
    // The picks are a map, so the same lord can't fill two of the places. The lord named as the
    // winner has to be one of the picks.
    if (guess.picks.size() != guesses::picksAllowed || !guess.picks.contains(guesses::keyOf(guess.zoneId, guess.roleId)))
        return false;
    // This counts the candidates who were picked. One key that belongs to no candidate leaves 9 of
    // 10, and the guess is refused.
    size_t known = 0;
    for (const int32_t id : finalLadderStart(world))
        known += guess.picks.contains(guesses::keyOf(serverOf(whoIs(world, id)), id));
    return known == guess.picks.size();
}

static void commit(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_REQUEST& ask, Answer& a) {
    Guesser his = guesser(p);
    // In "ready" the candidates can be seen already, but nothing is accepted before "answers".
    if (!phase().is("answers") || his.committed || !isWhole(ask.guess, a.world))
        return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE{refused});
    his.committed = true;
    his.guess = ask.guess;
    p.kept<Guesser>() = his;
    a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE{});
}

static void reopen(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_REQUEST&, Answer& a) {
    Guesser his = guesser(p);
    // Payment stands last, so that ingots are taken only when there is a committed guess to reopen
    // and the time is right.
    if (!phase().is("answers") || !his.committed || !pay(p, {ingots(guesses::changePrice)}, a))
        return a.refuse(STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_RESPONSE{refused});
    // The guess itself stays. If he never sends in another, the earlier one still counts, since
    // the prizes don't ask for this flag.
    his.committed = false;
    p.kept<Guesser>() = his;
    a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_RESPONSE{});
}

// Those whom he has picked, also before he sends them in.
static void lookAtOwn(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_REQUEST& ask, Answer& a) {
    if (phase().is("none")) return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_RESPONSE{.result = refused});
    const Guesser his = guesser(p);
    const std::map<int64_t, int32_t>& picks = ask.picks.empty() ? his.guess.picks : ask.picks;
    STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_MY_GUESS_RESPONSE reply{.zoneId = his.guess.zoneId, .roleId = his.guess.roleId};
    // The rank shown is the place at the start while the ladder is open, and the final place once
    // prizes are paid.
    const std::vector<int32_t>& places = phase().is("prizes") ? finalLadder(a.world) : finalLadderStart(a.world);
    for (size_t i = 0; i < places.size(); ++i) {
        const Player& lord = whoIs(a.world, places[i]);
        if (picks.contains(guesses::keyOf(serverOf(lord), lord.id))) reply.players.push_back(crossEntryOf(lord, int32_t(i) + 1));
    }
    a.reply(reply);
}

// Taking the prize and getting it by mail both calculate it here, so the two ways pay the same for
// the same guess.
static Amounts prizeOf(const Guesser& his, const World& world) {
    const guesses::Points won = guesses::pointsOf(his.guess, finalTen(world), askedRank);
    return {ingots(won.shareOf(ingotPool)), points(RV_PEAK_COINS, won.shareOf(coinPool))};
}

static void takePrize(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_REQUEST&, Answer& a) {
    Guesser his = guesser(p);
    if (!phase().is("prizes") || his.paid) return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_RESPONSE{refused});
    // The same flag keeps sendPrizes() from mailing what has been taken here.
    his.paid = true;
    p.kept<Guesser>() = his;
    give(p, prizeOf(his, a.world), a);
    a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_RESPONSE{});
}

// This acts on entering "none", the last 12 of the 168 hours. The round is still the one that was
// guessed on, so guesser() finds the records.
static void sendPrizes(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("none")) return;
    for (Player* p : a.world.accounts()) {
        Guesser his = guesser(*p);
        // Whoever made no guess gets no mail, and whoever is marked as paid is passed over, also
        // if this runs twice.
        if (his.guess.picks.empty() || his.paid) continue;
        his.paid = true;
        p->kept<Guesser>() = his;
        deliverRest(*p, "Your guesses on the final ladder", prizeOf(his, a.world), a);
    }
}

ANSWERS(look, commit, reopen, lookAtOwn, takePrize)

static void pickFavourites(Player& p, Answer& a) {
    if (!std::as_const(p).kept<Guesser>().knowsBest) return;
    // The new record has knowsBest unset, so storing it below makes this happen once per account.
    Guesser his{.season = phase().season};
    // Before the ladder is fought he gets an empty guess and can still choose for himself.
    if (phase().is("ladder") || phase().is("prizes")) {
        // Of the places 0 to 12, those at 3, 7 and 11 are left out, which leaves the ten picks a
        // whole guess has.
        constexpr size_t looksAt = 13, missed = 4;    // each fourth
        const std::vector<PVPCSScoreRank> favourites = entriesOf(a.world, finalLadderStart(a.world), 0, looksAt);
        for (size_t i = 0; i < favourites.size(); ++i)
            if (i % missed != missed - 1) his.guess.picks[guesses::keyOf(favourites[i])] = 0;
        // The first place is never left out, so the winner named here is among the picks.
        if (!favourites.empty()) his.guess.zoneId = favourites.front().zoneId, his.guess.roleId = favourites.front().roleId;
        his.committed = true;
    }
    p.kept<Guesser>() = his;
}
HOOKS(onLogin(pickFavourites),    // behind the ladder, which has been set up by then
      onPhase(guessing, sendPrizes))

}    // namespace server
