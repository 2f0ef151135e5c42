/*
 * Shows a round of rock, paper, scissors on the nodes of the screen it was given. Before the
 * answer both sides hold a fist. Afterwards only the player's hand is passed in: whether he won is
 * read from the shared hunt state, and the opponent's hand follows from the two.
 */
#include "Classes/GameMain/Activity/Hunt/GuessHands.h"

#include "Classes/Core/role/Role.h"

using namespace hunt;

GuessHands::GuessHands(ScreenCore& s, const char* winWords)
    : left_{{s, "jiandaoL"}, {s, "shitouL"}, {s, "buL"}}, right_{{s, "jiandaoR"}, {s, "shitouR"}, {s, "buR"}}, win_(s, "win"),
      lose_(s, "lose"), winWords_(s, winWords), loseWords_(s, "LoseTXT"), consolation_(s, "wordsLose"), name_(s, "playerName") {}

static void showOne(const Bound<Node> (&hands)[3], Hand hand) {
    // Hands count from 1 and the array from 0: Rock (2) shows hands[1].
    for (int i = 0; i < std::ssize(hands); ++i) hands[i]->setVisible(i + 1 == hand);
}

void GuessHands::raise() {
    hideResult();
    showOne(left_, Rock);
    showOne(right_, Rock);
    name_->setString(Role::self()->name);
}

// Who comes back to a guess that was made before has no hand any more: any that fits the result will do.
void GuessHands::showResult(Hand own) {
    const Hand shown = own == NoHand ? Rock : own;
    const bool won = state().guessWon;
    showOne(left_, shown);
    // A won Rock (2) gives (2 + 1) % 3 + 1 = 1, Scissors; a lost one gives 2 % 3 + 1 = 3, Paper.
    showOne(right_, against(shown, won));
    for (const auto* each : {&win_, &winWords_}) (*each)->setVisible(won);
    for (const auto* each : {&lose_, &loseWords_, &consolation_}) (*each)->setVisible(!won);
    name_->setString(Role::self()->name);
}

void GuessHands::hideResult() {
    for (const auto* each : {&win_, &winWords_, &lose_, &loseWords_, &consolation_}) (*each)->setVisible(false);
}
