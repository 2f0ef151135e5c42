/*
 * Fills the parts of the tournament bracket from data handed in by the caller: lines and bet
 * buttons for a half, a placeholder, and the two cards of the final. A card first stores its match
 * in the shared base, then builds the figures from that stored copy, and last writes its own
 * labels. The attack and win animations work on the figures made in that step, so they have
 * nothing to move before the card has its data. A tap on either side also reads the stored match
 * and leaves it to the concrete card what to ask for.
 */
#include "Classes/GameMain/Pvp/LeiTai/BracketCells.h"

#include "Classes/GameMain/Pvp/LeiTai/tournament.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "stage/Skeleton.h"

SCREEN(LT_quarter_head_4)
SCREEN(LT_quarter_head_8)
SCREEN(LT_quarter_lines)
SCREEN(LT_quarter_empty)
SCREEN(LT_quarter_finals_4)
SCREEN(LT_quarter_finals_8)

// ---- A half

void LT_quarter_lines::setData(tournament::Stage stage, const tournament::Half& half, const tournament::HalfMatches& matches) {
    // Lines and matches are paired with their nodes by index alone, so litLines and HalfMatches
    // must keep the order of the arrays in the header.
    const auto lit = litLines(half);
    for (size_t i = 0; i < lit.size(); ++i) lines[i]->setVisible(lit[i]);
    for (size_t i = 0; i < matches.size(); ++i) buttons[i]->setData(stage, matches[i]);
}

// ---- The final

void LT_quarter_empty::setType(tournament::Stage stage) {
    constexpr int heroine = 25002;
    // Each pair of nodes belongs to one stage, and both pairs are set on every call, so a change
    // of stage leaves nothing of the other behind.
    for (Node* node : {&*node4, &*bg4}) node->setVisible(stage == tournament::FourSeas);
    for (Node* node : {&*node8, &*bg8}) node->setVisible(stage == tournament::EightWilds);
    if (const HeroTableData* hero = HeroTableData::getById(heroine)) spHeroine->initWithFile(hero->headIcon);
}

void FinalCard::describe(Spec& s) {
    s.click("clickPlayerL", &FinalCard::clickPlayerL).click("clickPlayerR", &FinalCard::clickPlayerR);
}

void FinalCard::setData(const tournament::Bracket& bracket, const tournament::Match& match) {
    // Has to be stored before showFigures, which takes the figure ids from match_ and not from an
    // argument.
    match_ = match;
    bet->setData(bracket.stage, match);
    // At most one mark shows: if both sides carried a bet, the right one would win.
    spBetL->setVisible(match.left.bet && !match.right.bet);
    spBetR->setVisible(match.right.bet);
    // A card may be filled again after a fight, so the marks of the former winner go.
    showWinner(false, false);
}

// Those on the left look to the right.
void FinalCard::showFigures(const BoundList<Node>& left, const BoundList<Node>& right) {
    for (const bool isRight : {false, true}) {
        const BoundList<Node>& places = isRight ? right : left;
        const std::vector<int>& ids = (isRight ? match_.right : match_.left).figureIds;
        // The list is emptied along with the places, or play would go on addressing figures of the
        // former match.
        figures_[isRight].clear();
        for (int i = 0; i < places.size(); ++i) {
            places[i]->removeAllChildren();
            // Places beyond the ids stay empty: with two ids and four places, the last two are
            // cleared and get no figure. An id without a row ends the same way.
            const MasterTableData* master = size_t(i) < ids.size() ? MasterTableData::getById(ids[size_t(i)]) : nullptr;
            stage::SkeletonNode* figure = master ? SpineMaker::createSpine(master->figure) : nullptr;
            if (!figure) continue;
            constexpr float size = 0.5f;
            figure->setScale(size);
            // Must follow setScale, which sets both axes and would undo the mirroring.
            if (!isRight) figure->setScaleX(-size);
            places[i]->addChild(figure, -1);
            // Skipped places add nothing here, so an index in figures_ need not be the index of a
            // place.
            figures_[isRight].push_back(figure);
        }
    }
}

void FinalCard::showWinner(bool left, bool right) {
    nodeLeftWin->setVisible(left);
    nodeRightWin->setVisible(right);
}

void FinalCard::play(bool ofRight, const char* animation) {
    // The list holds weak references, so a figure that has gone since is passed over. The
    // animation loops until another is set.
    for (const Weak<stage::SkeletonNode>& figure : figures_[ofRight])
        if (figure) figure->setAnimation(0, animation, true);
}

void FinalCard::setAttackAnimation() {
    play(false, "attack");
    play(true, "attack");
}

// With rightWon true the right side plays victory, the left goes idle, and nodeRightWin alone is
// shown.
void FinalCard::setWinAnimation(bool rightWon) {
    play(rightWon, "victory");
    play(!rightWon, "idle");
    showWinner(!rightWon, rightWon);
}

void LT_quarter_finals_4::setData(const tournament::Bracket& bracket, const tournament::Match& match) {
    FinalCard::setData(bracket, match);
    showFigures(nodePlayer1, nodePlayer2);
    lblNum1->setString("%d", match.left.supporters);
    lblNum2->setString("%d", match.right.supporters);
    lblPlayer1->setString(match.left.name);
    lblPlayer2->setString(match.right.name);
    lblFightPointL->setString("%d", match.left.power);
    lblFightPointR->setString("%d", match.right.power);
    // Progress equal to rounds means the player has won through to the end. The right side takes
    // precedence, so two titles never show together.
    spTitleL->setVisible(match.left.progress == tournament::rounds && match.right.progress != tournament::rounds);
    spTitleR->setVisible(match.right.progress == tournament::rounds);
}

void LT_quarter_finals_4::explain(const tournament::Entrant& player) {
    // An empty side has no id worth asking about, so a tap there does nothing.
    if (player.present) tournament::askForLineUp(player.id);
}

void LT_quarter_finals_8::setData(const tournament::Bracket& bracket, const tournament::Match& match) {
    FinalCard::setData(bracket, match);
    showFigures(nodePlayerL, nodePlayerR);
    lblNumL->setString("%d", match.left.supporters);
    lblNumR->setString("%d", match.right.supporters);
    lblTeamL->setString(match.left.name);
    lblTeamR->setString(match.right.name);
    lblServerL->setString(match.left.server);
    lblServerR->setString(match.right.server);
    blackL->setVisible(bracket.present() > 0);
    balckR->setVisible(bracket.present() > 1);
}

void LT_quarter_finals_8::explain(const tournament::Entrant& team) {
    if (team.present) tournament::askForTeam(team.id);
}
