// A bet on one of two opponents, with one of three stakes. Each round allows one, and then shows it here.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/Pvp/LeiTai/heads.h"
#include "Classes/GameMain/Pvp/LeiTai/tournament.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/public/StaticData/ChampionshipTables.h"

using namespace tournament;

constexpr ConsumeTipsType placeBet = 76;
// An amount of 0 switches the question to its free text, and anything else to the one that names
// gold. The cost label is set in both cases, so it reads 0 for a free bet.
static void fillQuestion(ConsumeGroup& group, const Pay& bet) {
    group.label("lbl_LT_name").setString(bet.data.text);
    group.label("lbl_LT_cost").setString("%d", bet.amount);
    group.at("node_LT_stake_gold").setVisible(bet.amount != 0);
    group.at("node_LT_stake_free").setVisible(bet.amount == 0);
}
static const ConsumeKinds questions{{.kind = placeBet, .group = "TournamentQuestions.node_LT_stake", .fill = fillQuestion}};

class LT_stake : public Screen<LT_stake, PopLayerInterface> {
public:
    // The sides arrive in chooseSide as 0 and 1, which index every pair of arrays below. The stake
    // buttons arrive in chooseStake as 1 to 3 and are shifted there.
    static void describe(Spec& s) {
        s.click("closeClick", &Self::closeClick, "close")
            .click("okClick", &Self::okClick, "ok")
            .click("betClickL", &Self::chooseSide, "betL", 0)
            .click("betClickR", &Self::chooseSide, "betR", 1)
            .clickEach("betClick%d", 1, 3, &Self::chooseStake)
            .hear(tournamentChanged, &Self::leaveWithRound);
    }
    void setData(Stage, const Entrant& left, const Entrant& right);

private:
    void refresh();
    void showSides();
    void showPrices();
    void chooseSide(int side);
    void chooseStake(int button);
    void okClick();
    void place(bool);
    void closeClick() { dismiss(); }
    void leaveWithRound();

    // Matches the default of Entrant::stake, so an entrant without a stake reads as no choice.
    static constexpr int none = -1;
    Entrant sides_[2];
    Stage stage_{};
    // The round for which the dialog was filled. leaveWithRound compares it with the model's
    // round, so it has to be a copy.
    int round_ = 0;
    // Taken from the entrants when the dialog is filled. While true, refresh locks every button,
    // as a round takes one bet.
    bool placed_ = false;
    int side_ = none, stake_ = none;
    Bound<LT_head1> players[2] = {{*this, "head4L"}, {*this, "head4R"}};
    Bound<LT_head2> teams[2] = {{*this, "head8L"}, {*this, "head8R"}};
    Bound<Label> supporters[2] = {{*this, "lblNumL"}, {*this, "lblNumR"}};
    Bound<MenuItem> sideButtons[2] = {{*this, "betL"}, {*this, "betR"}};
    Bound<Node> sideLights[2] = {{*this, "lightBetL"}, {*this, "lightBetR"}};
    BoundList<MenuItem> stakeButtons{*this, "bet%d", 1, 3};
    BoundList<Node> stakeLights{*this, "lightBet%d", 1, 3};
    // The costs begin with the second stake, so costs[0] belongs to stake 1 and costs[1] to stake
    // 2. The wins cover all three, so wins[i] belongs to stake i.
    BoundList<Label> costs{*this, "lbl_%d_gold", 2, 3}, wins{*this, "lbl_%d_jh", 1, 3};
    BIND(Label, lbl_fail_jh)
    BIND(MenuItem, ok)
};
SCREEN(LT_stake)

static void open(Stage stage, const Entrant& left, const Entrant& right) {
    if (auto* s = mainScene().pop<LT_stake>(1)) {
        s->setOperatorState();
        s->setData(stage, left, right);
        s->setVisible(true);
    }
}
void GameMainScene::enterLeiTaiStakePlayer(const CrossLeiTaiPlayerInfoClient& left, const CrossLeiTaiPlayerInfoClient& right) {
    open(FourSeas, entrantOf(left), entrantOf(right));
}
void GameMainScene::enterLeiTaiStakeTeam(const CrossLeiTaiTeamInfoClient& left, const CrossLeiTaiTeamInfoClient& right) {
    open(EightWilds, entrantOf(left), entrantOf(right));
}

// Restores a bet already placed in this round from the two entrants, or starts with nothing
// chosen. With a bet on the left at stake 2, side_ is 0, stake_ is 2 and placed_ is true. refresh
// reads all three, so it comes after them.
void LT_stake::setData(Stage stage, const Entrant& left, const Entrant& right) {
    stage_ = stage;
    round_ = role<RoleTournament>().leiTaiRound;
    sides_[0] = left;
    sides_[1] = right;
    side_ = right.bet ? 1 : left.bet ? 0 : none;
    placed_ = side_ != none;
    stake_ = placed_ ? sides_[side_].stake : none;
    showSides();
    showPrices();
    refresh();
}

// ---- How it draws itself

void LT_stake::showSides() {
    for (size_t i = 0; i < std::size(sides_); ++i) {
        const Entrant& side = sides_[i];
        // Each side has a head for a player and one for a team at the same spot. Only the one that
        // fits the stage is visible and filled.
        players[i]->setVisible(stage_ == FourSeas);
        teams[i]->setVisible(stage_ == EightWilds);
        if (stage_ == FourSeas) {
            players[i]->setData(side.headId, side.level, side.name, side.power);
            players[i]->setTapped({this, [](Self*, int roleId) { askForLineUp(roleId); }}, side.id);
            players[i]->markBet(side.bet);
        } else {
            teams[i]->setData(side);
            teams[i]->markBet(side.bet);
        }
        supporters[i]->setString("%d", side.supporters);
    }
}

// Outside of the hours for bets they are those of the preliminary fights.
static const CrossLeiTaiGuessTableData* stakeNow(int stake) {
    const RoleTournament& now = role<RoleTournament>();
    const bool ofPlayers = now.leiTaiState == FourSeasBets, ofTeams = now.leiTaiState == EightWildsBets;
    // Row 0 stands in when neither stage takes bets. Otherwise the row follows from the stage and
    // the running round, and the stake picks the entry within it.
    return stakeRow(ofPlayers || ofTeams ? roundRow(ofTeams ? EightWilds : FourSeas, now.leiTaiRound) : 0, stake);
}
static int costOf(int stake) {
    const CrossLeiTaiGuessTableData* row = stakeNow(stake);
    return row ? row->cost : 0;
}

void LT_stake::showPrices() {
    for (int i = 0; i < costs.size(); ++i) costs[i]->setString("%d", costOf(i + 1));    // the first is free
    for (int i = 0; i < wins.size(); ++i) {
        const CrossLeiTaiGuessTableData* row = stakeNow(i);
        wins[i]->setString("%d", row ? row->reward : 0);
    }
    lbl_fail_jh->setString("%d%%", 50);
}

// Before a bet is placed, all buttons show and the lights follow the choice. Afterwards the chosen
// buttons give way to their lights and the others stay visible but disabled. A placed bet on the
// left with stake 1 hides betL and bet2, and leaves betR, bet1 and bet3 without effect.
void LT_stake::refresh() {
    for (int i = 0; i < int(std::size(sideButtons)); ++i) {
        sideLights[i]->setVisible(side_ == i);
        sideButtons[i]->setVisible(!placed_ || side_ != i);
        sideButtons[i]->setEnabled(!placed_);
    }
    for (int i = 0; i < stakeButtons.size(); ++i) {
        stakeLights[i]->setVisible(stake_ == i);
        stakeButtons[i]->setVisible(!placed_ || stake_ != i);
        stakeButtons[i]->setEnabled(!placed_);
    }
    // okClick indexes sides_ with side_, which would be -1 without this condition.
    ok->setEnabled(!placed_ && side_ != none && stake_ != none);
}

// ---- What each tap does

void LT_stake::chooseSide(int side) {
    side_ = side;
    refresh();
}

void LT_stake::chooseStake(int button) {
    // Buttons count from 1 and stakes from 0, so bet3 gives stake 2. The same number goes to the
    // server and comes back in Entrant::stake.
    stake_ = button - 1;
    refresh();
}

// The name travels as the data of the payment and returns in fillQuestion, and place follows as
// its callback.
void LT_stake::okClick() { pay({.kind = placeBet, .amount = costOf(stake_), .data = sides_[side_].name}, {this, &Self::place}); }

// Sends the index of the stake, not its price. The dialog closes without waiting for the answer,
// which showBetPlaced reports in tournament.cpp.
void LT_stake::place(bool) {
    request(STRUCT_NCS_ROLE_LEITAI_GUESS_REQUEST{Role::self()->roleId, sides_[side_].id, stake_}, {.wait = true, .once = true});
    dismiss();
}

// The two don't meet again, and the next round has other prices.
void LT_stake::leaveWithRound() {
    // The message also comes when only the state changes, for instance from bets to fights. The
    // dialog then stays, as long as the round is the same.
    if (role<RoleTournament>().leiTaiRound != round_) dismiss();
}
