/*
 * Turns the stored tournament into a Bracket and works out from it what the screens show.
 * bracketNow copies the entrants out of the role's model into two halves; the later functions work
 * on that copy. updateHalf and updateFinal then fill the matches in place, from the first round
 * towards the final, as later rounds build on the earlier ones. Most decisions rest on three
 * numbers: the state, the rounds shown, and the progress of an entrant. The states are compared by
 * size, so their order matters here.
 */
#include "Classes/GameMain/Pvp/LeiTai/bracket.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"

#include <algorithm>
#include <optional>
#include <span>

namespace tournament {

// ---- Out of the model

Entrant entrantOf(const CrossLeiTaiPlayerInfoClient& r) {
    return {.id = r.roleId,
            .present = r.roleId != 0,
            .own = r.roleId == Role::self()->roleId,
            .progress = r.progress,
            .bet = r.bet,
            .stake = r.stake,
            .supporters = r.supporters,
            .name = r.name,
            .headId = r.headId,
            .level = r.level,
            .power = r.power,
            .figureIds = {r.figureId}};
}

Entrant entrantOf(const CrossLeiTaiTeamInfoClient& r) {
    // A team counts as present by its server, where a player counts by his id. Level and power
    // keep their zeros.
    return {.id = r.teamId,
            .present = r.serverId != 0,
            .own = r.teamId == role<RoleTournament>().leiTaiMyTeamId,
            .progress = r.progress,
            .bet = r.bet,
            .stake = r.stake,
            .supporters = r.supporters,
            .server = r.serverName,
            .name = r.teamName,
            .headId = r.headId,
            .figureIds = {r.figureIds.begin(), r.figureIds.end()}};
}

// Slots run down the left half and then the right, and the table slots names the list entry for
// each. The remainder gives the place within the half. Where the list is too short, the place
// keeps its default Entrant, which is not present.
template<class List> static void place(Bracket& bracket, const List& list) {
    for (size_t slot = 0; slot < slots.size(); ++slot) {
        Half& half = slot < halfPlaces ? bracket.left : bracket.right;
        if (const auto entry = size_t(slots[slot]); entry < list.size()) half[slot % halfPlaces] = entrantOf(list[entry]);
    }
}

// A snapshot: a later push changes the model but not this copy, so screens have to call it again.
Bracket bracketNow(Stage stage) {
    const RoleTournament& now = role<RoleTournament>();
    Bracket bracket{.stage = stage,
                    .state = now.leiTaiState,
                    .round = now.leiTaiRound,
                    .shown = roundsShown(stage, now.leiTaiState, now.leiTaiRound, now.leiTaiEdition),
                    .mayManage = now.leiTaiBahuangFlag};
    if (stage == FourSeas) place(bracket, now.leiTaiSihaiPlayers);
    else place(bracket, now.leiTaiBahuangTeams);
    return bracket;
}

static int presentIn(const Half& half) { return int(std::ranges::count(half, true, &Entrant::present)); }
int Bracket::present() const { return presentIn(left) + presentIn(right); }

// ---- The state

static bool isPast(Stage stage, int state) { return state == SignUp || (state > fightsOf(stage) && state <= Over); }

// True while the stage takes bets or fights, and also once it is past. Sign-up counts as past,
// since the last edition's bracket is still on show then. For the first stage, the whole second
// stage is past as well.
static bool hasMatchesIn(Stage stage, int state) {
    return isPast(stage, state) || state == betsOf(stage) || state == fightsOf(stage);
}

// The teams stand as soon as the players have fought. During sign-up both brackets are those of the last edition.
bool isKnownIn(Stage stage, int state) { return state == SignUp || state >= (stage == FourSeas ? FourSeasBets : BetweenStages); }

// In the first edition there is no earlier bracket to show, so sign-up and closed times give 0.
// While the stage runs it is the current round, before that 0, and afterwards all of them.
int roundsShown(Stage stage, int state, int round, int edition) {
    if (state == SignUp || state == Closed) return edition == 1 ? 0 : rounds;
    if (state == betsOf(stage) || state == fightsOf(stage)) return round;
    return state > fightsOf(stage) ? rounds : 0;
}

// The states without rounds have fixed rows. The others take two rows for each round, bets first
// and fights second: round 2 of the first stage gives 5 + 2 * 1 = 7 for its bets and 8 for its
// fights.
int captionRowFor(int state, int round, int edition) {
    constexpr int firstOfFourSeas = 5, firstOfEightWilds = 14;    // two for each round
    if (state == SignUp) return edition == 1 ? 1 : 3;
    if (state == Closed) return 4;
    if (state == BetweenStages) return 13;
    if (state == Over) return 2;
    // The model lets the round run from 0 to rounds + 1, and neither end has a caption.
    if (state < FourSeasBets || state > Over || round < 1 || round > rounds) return 0;
    // BetweenStages has returned above, so whatever lies beyond the first stage's fights belongs
    // to the second.
    const Stage stage = state <= FourSeasFights ? FourSeas : EightWilds;
    return (stage == FourSeas ? firstOfFourSeas : firstOfEightWilds) + 2 * (round - 1) + (state == fightsOf(stage));
}

// While bets are open, and only for a team that is still in it.
bool offersManagement(const Bracket& bracket) {
    if (bracket.stage != EightWilds || bracket.state != EightWildsBets || !bracket.mayManage) return false;
    // Being in round 3 takes two wins, so a team with progress 1 is out of it by then.
    const auto isIn = [&](const Entrant& team) { return team.own && team.progress >= bracket.round - 1; };
    return std::ranges::any_of(bracket.left, isIn) || std::ranges::any_of(bracket.right, isIn);
}

// ---- Heads and lines

Fate fateOf(const Entrant& entrant, int shown) {
    // In the first round nobody has won or lost yet.
    if (shown == 1) return Fate::Open;
    // Round 2 takes one win and round 3 takes two. Any other count asks for three, the way into
    // the final. An entrant with progress 1 is thus Through while two rounds are shown and Out
    // once there are three.
    const int needed = shown == 2 || shown == 3 ? shown - 1 : 3;
    return entrant.progress >= needed ? Fate::Through : Fate::Out;
}
static bool isThrough(const Entrant& entrant, int shown) { return fateOf(entrant, shown) == Fate::Through; }

// The lines lie in one array: 0 to 7 for the slots, 8 to 11 for the pairs, 12 and 13 for the upper
// and lower way into the last match. An entrant in slot 5 with progress 2 lights 5 and 8 + 5 / 2 =
// 10; with progress 3 he lights 13 too.
std::array<bool, allLines> litLines(const Half& half) {
    std::array<bool, allLines> lit{};
    constexpr size_t pairs = slotLines, halves = slotLines + pairLines;
    for (size_t slot = 0; slot < half.size(); ++slot) {
        if (!half[slot].present) continue;
        const int progress = half[slot].progress;
        const bool lower = slot >= halfPlaces / 2;
        lit[slot] = progress > 0;
        // Two slots share this line. A plain assignment would let the lower one put out what the
        // upper one has lit.
        lit[pairs + slot / 2] |= progress > 1;
        if (progress > 2) lit[halves] = !lower, lit[halves + 1] = lower;
    }
    return lit;
}

// ---- What a match offers

static bool hasBet(std::span<const Entrant> entrants, int progress = 0) {
    // The minimum progress leaves out those who haven't come as far as the round in question.
    return std::ranges::any_of(entrants, [=](const Entrant& e) { return e.bet && e.progress >= progress; });
}

// Empty when the state says nothing about the stage's matches; updateHalf then keeps the old
// offer. The missing opponent is checked before the replay, as a bye has no fight to watch.
static std::optional<Offer> offerOfFirstRound(const Bracket& bracket, const Match& match) {
    if (!hasMatchesIn(bracket.stage, bracket.state)) return {};
    if (!match.left.present || !match.right.present) return Offer::Bye;
    if (isPast(bracket.stage, bracket.state) || bracket.round != 1) return Offer::Replay;
    if (bracket.state == fightsOf(bracket.stage)) return Offer::Fight;
    // One bet is allowed in a round. A bet on this very match keeps it at Bets, so that it can
    // still be opened, while a bet on another closes it.
    const bool elsewhere = !match.left.bet && !match.right.bet && (hasBet(bracket.left) || hasBet(bracket.right));
    return elsewhere ? Offer::BetsClosed : Offer::Bets;
}

// While the stage runs, the rounds shown decide. For round 2, three shown give a replay and one
// shown gives Undecided; with two it is the running round, and the state picks bets or fight.
static Offer offerOfRound(int round, const Bracket& bracket, bool hasBetElsewhere) {
    const bool bets = bracket.state == betsOf(bracket.stage), fights = bracket.state == fightsOf(bracket.stage);
    if ((!bets && !fights) || bracket.shown > round) return Offer::Replay;
    if (bracket.shown < round) return Offer::Undecided;
    if (fights) return Offer::Fight;
    return hasBetElsewhere ? Offer::BetsClosed : Offer::Bets;
}

// A match of the running round, whose winner isn't known yet.
static bool isOpen(const Match& match) {
    return match.offer == Offer::Bets || match.offer == Offer::BetsClosed || match.offer == Offer::Fight;
}

static Offer offerOfSecondRound(const Match& upper, const Match& lower, const Bracket& bracket, std::span<const Entrant> rest,
                                const Half& other) {
    // A bye with one entrant still sends him on. Only a pair of empty places leaves the next match
    // without an opponent.
    const auto isDeserted = [](const Match& match) { return match.offer == Offer::Bye && match.isDeserted; };
    if (isDeserted(upper) || isDeserted(lower)) return Offer::Bye;
    if (isOpen(upper)) return Offer::Undecided;
    // Bets are looked for in the other quarter and the other half. The own quarter is left out,
    // because a bet there is one on this match.
    return offerOfRound(2, bracket, hasBet(rest, 1) || hasBet(other, 1));
}

// It looks only at the upper match of the second round.
static Offer offerOfThirdRound(const Match& upper, const Bracket& bracket, const Half& half, const Half& other) {
    // Only the stage for teams checks for a half with fewer than two of them.
    if (bracket.stage == EightWilds && presentIn(half) < 2) return Offer::Bye;
    if (isOpen(upper) || upper.offer == Offer::Undecided) return Offer::Undecided;
    // This is the only match of its round in the half, so a bet elsewhere can only lie in the
    // other half.
    return offerOfRound(3, bracket, hasBet(other, 2));
}

// ---- Who meets

static Entrant winnerOf(const Match& match, int progress) {
    // Progress counts wins, so whoever has reached the number won this match. If neither has, the
    // place in the next match stays empty.
    if (match.right.progress >= progress) return match.right;
    return match.left.progress >= progress ? match.left : Entrant{};
}

// The order is fixed, as each round reads the offers and entrants that the one before has just
// written. Matches 0 and 1 lead to 4, 2 and 3 to 5, and 4 and 5 to 6.
void updateHalf(HalfMatches& matches, const Bracket& bracket, bool isRight) {
    const Half &half = bracket.half(isRight), &other = bracket.half(!isRight);
    const auto isIn = [&](const Entrant& entrant) { return isThrough(entrant, bracket.shown); };
    for (size_t i = 0; i < SecondRound; ++i) {
        Match& match = matches[i];
        match.left = half[2 * i];
        match.right = half[2 * i + 1];
        match.isLit = isIn(match.left) || isIn(match.right);
        const std::optional<Offer> offer = offerOfFirstRound(bracket, match);
        // Without an offer both this and isDeserted keep their former values, so the array must
        // live on between calls.
        match.offer = offer.value_or(match.offer);
        if (offer) match.isDeserted = !match.left.present && !match.right.present;
    }
    constexpr size_t quarter = halfPlaces / 2;
    const std::span<const Entrant> quarters[] = {{half.data(), quarter}, {half.data() + quarter, quarter}};
    for (size_t i = 0; i < 2; ++i) {
        Match &match = matches[SecondRound + i], &upper = matches[2 * i], &lower = matches[2 * i + 1];
        match.left = winnerOf(upper, 1);
        match.right = winnerOf(lower, 1);
        // With two rounds shown, being through only means having reached this match. From three on
        // it means having won it.
        match.isLit = bracket.shown != 2 && std::ranges::any_of(quarters[i], isIn);
        match.offer = offerOfSecondRound(upper, lower, bracket, quarters[1 - i], other);
    }
    Match& last = matches[LastOfHalf];
    last.left = winnerOf(matches[SecondRound], 2);
    last.right = winnerOf(matches[SecondRound + 1], 2);
    // Lit when no round or all of them are shown, provided that the half has anybody in it.
    last.isLit = (bracket.shown < 1 || bracket.shown > 3) && presentIn(half) > 0;
    last.offer = offerOfThirdRound(matches[SecondRound], bracket, half, other);
}

// The winner of the final has progress 4 and is still found, so both finalists stay in place
// afterwards.
static Entrant finalistOf(const Half& half) {
    Entrant finalist;
    for (const Entrant& entrant : half)
        if (entrant.progress > 2) finalist = entrant;
    return finalist;
}

// The final is the only match of its round, so there is no bet elsewhere to look for. It opens
// once all rounds are shown and is Undecided until then.
void updateFinal(Match& final, const Bracket& bracket) {
    final.left = finalistOf(bracket.left);
    final.right = finalistOf(bracket.right);
    final.isLit = true;
    const Offer now = bracket.state == betsOf(bracket.stage) ? Offer::Bets : Offer::Fight;
    if (isPast(bracket.stage, bracket.state)) final.offer = Offer::Replay;
    else if (hasMatchesIn(bracket.stage, bracket.state)) final.offer = bracket.shown == rounds ? now : Offer::Undecided;
    else if (bracket.state > Closed) final.offer = Offer::Undecided;
    // Comes last because it overrides the offer chosen above: fewer than two teams in the whole
    // bracket leave no final.
    if (bracket.stage == EightWilds && bracket.present() < 2) final.offer = Offer::Bye, final.isLit = false;
}

}    // namespace tournament
