// The bracket of the arena tournament, without its pictures.
#include "Classes/GameMain/Pvp/LeiTai/bracket.h"

#include <gtest/gtest.h>

using namespace tournament;

namespace {

// Sixteen entrants, of whom none has won anything.
Bracket fresh(Stage stage = FourSeas, int round = 1) {
    // The page shown starts as the round under way and the state as that stage's bets, so a test
    // that moves on must change state, round and shown itself.
    Bracket b{.stage = stage, .state = betsOf(stage), .round = round, .shown = round};
    // Ids run on from the left half into the right, 1 to 8 and 9 to 16: left[3] is 4, right[6] is
    // 15.
    int id = 0;
    for (Half* half : {&b.left, &b.right})
        for (Entrant& entrant : *half) entrant.id = ++id, entrant.present = true;
    return b;
}

std::string offersOf(const Bracket& b, bool isRight = false) {
    HalfMatches matches;
    updateHalf(matches, b, isRight);
    std::string signs;
    // The value of the offer picks its sign by position, so a new value in the middle of Offer
    // would shift the signs after it.
    for (const Match& match : matches) signs += "?bc>-x"[int(match.offer)];
    return signs;
}

std::string linesOf(const Half& half) {
    std::string lit;
    for (const bool line : litLines(half)) lit += line ? '1' : '.';
    return lit;
}

}    // namespace

TEST(TournamentBracket, OnlyOneMatchOfARoundTakesTheBet) {
    Bracket b = fresh();
    EXPECT_EQ(offersOf(b), "bbbb???");
    // Entrant 2 sits in match 1, which keeps its offer; the one bet closes the other matches in
    // both halves.
    b.left[2].bet = true;
    EXPECT_EQ(offersOf(b), "cbcc???");
    EXPECT_EQ(offersOf(b, true), "cccc???");
    b.state = fightsOf(FourSeas);
    EXPECT_EQ(offersOf(b), "xxxx???");

    b = fresh(EightWilds, 2);
    for (const size_t i : {0, 2, 4, 6}) b.left[i].progress = b.right[i].progress = 1;
    EXPECT_EQ(offersOf(b), ">>>>bb?");
    b.left[4].bet = true;
    EXPECT_EQ(offersOf(b), ">>>>cb?");
    // Nobody has progress above 1, yet all seven matches read as decided: the state settles it.
    b.state = Over;
    b.shown = rounds;
    EXPECT_EQ(offersOf(b), ">>>>>>>");
}

TEST(TournamentBracket, AnEmptyPlaceIsABye) {
    Bracket b = fresh();
    b.left[1] = {};
    EXPECT_EQ(offersOf(b), "-bbb???");
    // Match 4 is fed by matches 0 and 1, so whoever wins match 1 has no rival there.
    b.left[0] = {};
    EXPECT_EQ(offersOf(b), "-bbb-??");    // nobody comes out of it
}

TEST(TournamentBracket, WinnersLightTheirWay) {
    Half half = fresh().left;
    half[5].progress = 2;
    EXPECT_EQ(linesOf(half), ".....1....1...");
    // Lines come as 8, 4 and 2. Entrant 5 lights 5, 8 + 5/2 = 10 and 12 + 5/4 = 13; entrant 1
    // would light 12, but only one of the last two can win.
    half[1].progress = half[5].progress = 3;
    EXPECT_EQ(linesOf(half), ".1...1..1.1..1");    // the later one decides
    EXPECT_EQ(fateOf(half[1], 1), Fate::Open);
    EXPECT_EQ(fateOf(half[1], 4), Fate::Through);
    EXPECT_EQ(fateOf(half[0], 2), Fate::Out);
}

TEST(TournamentBracket, TheFinalWaitsForBothHalves) {
    Bracket b = fresh(EightWilds, 2);
    b.state = fightsOf(EightWilds);
    Match final;
    // One Match serves all three calls, so updateFinal must overwrite what the call before left.
    updateFinal(final, b);
    EXPECT_EQ(final.offer, Offer::Undecided);
    b.round = b.shown = rounds;
    b.left[3].progress = b.right[6].progress = 3;
    updateFinal(final, b);
    EXPECT_EQ(final.offer, Offer::Fight);
    EXPECT_TRUE(final.left.id == 4 && final.right.id == 15);
    b.left = b.right = {};
    b.left[0].present = true;
    updateFinal(final, b);
    EXPECT_TRUE(final.offer == Offer::Bye && !final.isLit);
}

TEST(TournamentBracket, TheTeamsAreKnownBeforeTheirStage) {
    // Indexed by the stage itself, so the two stages must stay 0 and 1.
    std::string known[2];
    for (const Stage stage : {FourSeas, EightWilds})
        for (int state = NotYet; state <= Over; ++state) known[stage] += isKnownIn(stage, state) ? '1' : '.';
    EXPECT_EQ(known[FourSeas], ".1.111111");
    EXPECT_EQ(known[EightWilds], ".1...1111");
}

TEST(TournamentBracket, EachStateHasItsCaption) {
    // Each round has two rows, bets then fights. FourSeas starts at 5, so its third fights are 5 +
    // 2*2 + 1 = 10; EightWilds starts at 14, so its fourth are 14 + 3*2 + 1 = 21. A fifth round
    // has no row and gives 0.
    const struct {
        int state, round, edition, row;
    } cases[] = {{SignUp, 0, 1, 1},
                 {SignUp, 0, 2, 3},
                 {Closed, 0, 2, 4},
                 {FourSeasBets, 1, 2, 5},
                 {FourSeasFights, 3, 2, 10},
                 {BetweenStages, 0, 2, 13},
                 {EightWildsBets, 2, 2, 16},
                 {EightWildsFights, 4, 2, 21},
                 {Over, 0, 2, 2},
                 {FourSeasBets, 5, 2, 0},
                 {NotYet, 0, 2, 0}};
    for (const auto& c : cases) EXPECT_EQ(captionRowFor(c.state, c.round, c.edition), c.row) << c.state << " " << c.round;
}
