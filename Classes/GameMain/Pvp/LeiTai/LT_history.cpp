// The player's own fights, or his bets: a row for each, with its reward and the way to its replay.
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/TournamentRules.h"
#include "stage/Texture.h"

using namespace tournament;

namespace {

// One form for players and teams, so that a row draws both alike. What a kind lacks keeps its
// default: a player has no server here, a team no level.
struct Opponent {
    int32_t id = 0;    // a role or a team; 0: nobody came
    std::string server, name;
    int level = 0, headId = 0, supporters = 0, stake = 0;
    bool bet = false, won = false;
};

// A decided match.
struct Bout {
    // What a row needs for drawing itself and for its two requests. Both histories are made of
    // these, and isBet tells them apart.
    Stage stage{};
    bool isBet = false;    // else it is a fight of the player's
    bool preliminary = false;
    int round = 0;
    Opponent left, right;    // the player, or whom he has bet on, stands left
    bool canTake = false;
};

}    // namespace

// ---- A row

class LT_historyCCB : public Screen<LT_historyCCB> {
public:
    static void describe(Spec& s) {
        s.click("claimClick", &Self::claimClick, "claim").click("playClick", &Self::playClick, "play");
    }
    void setData(const Bout&);

private:
    struct SideView {
        Bound<Sprite> head;
        Bound<Node> winner, bet;
        Bound<Label> supporters, level, name, server, team;
        Bound<Node> levelCaption;
        void show(const Opponent&, bool isBet) const;
    };
    void loaded() override { stage::frames().addFile("UI/LT_pic2.plist"); }
    void showResult();
    void showPrize();
    void claimClick();
    void playClick();

    // A copy of its own, as the taps come later and build their requests from it.
    Bout bout_;
    BIND(Label, battleName, lblBattleWin, lblBattleLose)
    BIND(Node, lblBetWin, lblBetLose, node4, node8)
    BIND(MenuItem, play, claim)
    BoundList<Node> nodeItem{*this, "nodeItem%d", 1, 3};
    BoundList<Sprite> spItem{*this, "spItem%d", 1, 3};
    BoundList<Label> lblItem{*this, "lblItem%d", 1, 3};
    SideView left{{*this, "spHeadL"},  {*this, "nodeLeftWin"}, {*this, "spBetL"},   {*this, "lblNumL"}, {*this, "lblLvL"},
                  {*this, "lblNameL"}, {*this, "lblServerL"},  {*this, "lblTeamL"}, {*this, "lblLvL1"}},
        right{{*this, "spHeadR"},  {*this, "nodeRightWin"}, {*this, "spBetR"},   {*this, "lblNumR"}, {*this, "lblLvR"},
              {*this, "lblNameR"}, {*this, "lblServerR"},   {*this, "lblTeamR"}, {*this, "lblLvR1"}};
};
SCREEN(LT_historyCCB)

static std::string nameOf(const Bout& bout) {
    // Round 1 takes the first name and round 4 the last. The check below goes by rounds, so this
    // array must have at least that many entries.
    static constexpr const char* roundNames[] = {"LEITAI_BATTLE_BATTLE_NAME_SHILIU", "LEITAI_BATTLE_BATTLE_NAME_BA",
                                                 "LEITAI_BATTLE_BATTLE_NAME_SI", "LEITAI_BATTLE_BATTLE_NAME_JUESAI"};
    const std::string stage = textOf(bout.stage == FourSeas ? "LEITAI_BATTLE_SIHAI_NAME" : "LEITAI_BATTLE_BAHUANG_NAME");
    // A preliminary is named before its round is looked at. For other matches a round outside 1 to
    // rounds leaves the bare name of the stage.
    if (bout.preliminary) return stage + textOf("LEITAI_BATTLE_SIHAI_NAME_YUXUANSAI");
    return bout.round >= 1 && bout.round <= rounds ? stage + textOf(roundNames[bout.round - 1]) : stage;
}

void LT_historyCCB::setData(const Bout& bout) {
    bout_ = bout;
    battleName->setString(nameOf(bout));
    node4->setVisible(bout.stage == FourSeas);
    node8->setVisible(bout.stage == EightWilds);
    left.show(bout.left, bout.isBet);
    right.show(bout.right, bout.isBet);
    showResult();
    showPrize();
    claim->setEnabled(bout.canTake);
}

void LT_historyCCB::SideView::show(const Opponent& side, bool isBet) const {
    winner->setVisible(side.won);
    // The mark needs both flags: in the list of fights it stays hidden even if the side carries a
    // bet.
    bet->setVisible(isBet && side.bet);
    const RoleHeadTableData* row = RoleHeadTableData::getById(side.headId);
    // A head without a row in the table, such as the default 0 if the table has none, falls back
    // to the empty frame.
    if (row) head->initWithFile(row->picture);
    else head->initWithFrame("LT_head_empty");
    supporters->setString("%d", side.supporters);
    // Id 0 means that nobody came, so the level and its caption go. The cast gives the list a
    // single element type, as a Label pointer and a Node pointer wouldn't be deduced together.
    for (Node* node : {static_cast<Node*>(&*level), &*levelCaption}) node->setVisible(side.id != 0);
    level->setString("%d", side.level);
    name->setString(side.name);
    server->setString(side.server);
    team->setString(side.name);
}

void LT_historyCCB::showResult() {
    // Looking at the left side is enough, because append puts the player, or the one he has bet
    // on, there. For a bet, "won" thus means that the chosen side won.
    const bool won = bout_.left.won;
    lblBetWin->setVisible(bout_.isBet && won);
    lblBetLose->setVisible(bout_.isBet && !won);
    lblBattleWin->setVisible(!bout_.isBet && won);
    lblBattleLose->setVisible(!bout_.isBet && !won);
    // Both texts are filled in, though at most one of the labels is visible. Without a row they
    // are emptied, so that nothing from an earlier match stays.
    const auto* row = CrossLeiTaiRoundTableData::getById(roundRow(bout_.stage, bout_.round));
    lblBattleWin->setString(row ? row->winText : "");
    lblBattleLose->setString(row ? row->loseText : "");
}

void LT_historyCCB::showPrize() {
    // A preliminary is looked up as round 0 in fightPrize, whatever round it carries. A bet's
    // prize depends on the stake as well.
    const int round = bout_.preliminary ? 0 : bout_.round;
    const std::vector<DROPITEM> prize = bout_.isBet ? betPrize(bout_.stage, bout_.round, bout_.left.stake, bout_.left.won)
                                                    : fightPrize(bout_.stage, round, bout_.left.won);
    // There are three places. Of five prizes the first three are drawn, and both counts are passed
    // on here before that.
    tellOfHiddenRewards(prize.size(), size_t(nodeItem.size()), nodeItem[0].get());
    for (int i = 0; i < nodeItem.size(); ++i) {
        const bool filled = size_t(i) < prize.size();
        nodeItem[i]->setVisible(filled);
        // With two prizes the third place is hidden, and this keeps prize[2] from being read.
        if (!filled) continue;
        initItemIconWithID(*spItem[i], prize[size_t(i)].id);
        lblItem[i]->setString("%d", prize[size_t(i)].count);
    }
}

void LT_historyCCB::claimClick() {
    // The server's brackets count one higher than Stage: a stage of value 0 is sent as 1. The
    // handlers of the replies add the same 1 when they compare.
    const int bracket = bout_.stage + 1;
    // Only a Four Seas fight names the opponent. Several preliminaries can share a round, and
    // fightTaken tells them apart by this id.
    const int32_t opponent = bout_.stage == FourSeas ? bout_.right.id : 0;
    if (bout_.isBet) request(STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_REQUEST{bracket, bout_.round}, {.wait = true, .once = true});
    else
        request(STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_REQUEST{bracket, bout_.preliminary, bout_.round, opponent},
                {.wait = true, .once = true});
}

void LT_historyCCB::playClick() {
    const int32_t first = bout_.left.id, second = bout_.right.id;
    // A missing player and a missing team both have id 0 by now, so one check covers both stages.
    // Nothing is requested then.
    if (!first || !second) return toast("FAMILY_WAR_WATCH_FAIL");
    if (bout_.stage == FourSeas)
        request(STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_REQUEST{first, second, bout_.round}, {.wait = true});
    else request(STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_REQUEST{first, second}, {.wait = true});
}

// ---- The list

class LT_history : public Screen<LT_history> {
public:
    static void describe(Spec& s) {
        // The rows send the requests, but the page takes the replies, since it owns the list that
        // has to change.
        s.click("Back", &Self::Back).reply(&Self::betTaken).reply(&Self::fightTaken).reply(&Self::teamFight);
    }
    void setFightData(const STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE&);
    void setBetData(const STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE&);

private:
    // Chooses the heading and fills the list anew from bouts_. It doesn't change bouts_ itself.
    void refresh(bool ofBets);
    void take(const std::function<bool(const Bout&)>& isIt);
    void Back() { mainScene().enterLT_mainLayer(role<RoleTournament>().leiTaiState); }
    void betTaken(const STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_RESPONSE&);
    void fightTaken(const STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_RESPONSE&);
    void teamFight(const STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_RESPONSE&);

    std::vector<Bout> bouts_;    // the latest first
    BIND(NewScrollViewV2, battles)
    BIND(Node, myBattle, myStake)
};
SCREEN(LT_history)

void GameMainScene::enterLeiTaiFightHistory(const STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE& reply) {
    if (auto* s = page<LT_history>()) {
        s->setVisible(true);
        s->setFightData(reply);
    }
}

void GameMainScene::enterLeiTaiBetHistory(const STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE& reply) {
    if (auto* s = page<LT_history>()) {
        s->setVisible(true);
        s->setBetData(reply);
    }
}

static Opponent opponentOf(const CrossLeiTaiSiHaiDuiZhanRoleInfoClient& r) {
    return {.id = r.roleId,
            .name = r.name,
            .level = r.level,
            .headId = r.headId,
            .supporters = r.supporters,
            .stake = r.stake,
            .bet = r.bet,
            .won = r.won};
}
static Opponent opponentOf(const CrossLeiTaiBaHuangDuiZhanTeamInfoClient& r) {
    // A team without a server counts as absent even if it has a team id. Its id becomes 0, which
    // hides the level and refuses the replay.
    return {.id = r.serverId ? r.teamId : 0,
            .server = r.serverName,
            .name = r.teamName,
            .headId = r.headId,
            .supporters = r.supporters,
            .stake = r.stake,
            .bet = r.bet,
            .won = r.won};
}

// Each list comes with its latest match last.
template<class Fights, class F>
static void append(std::vector<Bout>& bouts, Stage stage, bool isBet, const Fights& fights, F isLeft) {
    // Walking backwards turns rounds 1, 2, 3 into 3, 2, 1, as bouts_ wants the latest on top.
    for (auto fight = fights.rbegin(); fight != fights.rend(); ++fight) {
        // Only the first side is asked. If it doesn't match, the second is placed left without
        // being checked.
        const bool firstIsLeft = isLeft(fight->first);
        // The clamp keeps odd rounds just outside the valid range, at 0 or rounds + 1, where
        // nameOf finds no round name. The reference is used only until the next emplace_back,
        // which may move the elements.
        Bout& bout = bouts.emplace_back(
            Bout{.stage = stage, .isBet = isBet, .round = std::clamp(fight->round, 0, rounds + 1), .canTake = fight->canTake});
        // Decided at compile time: a kind of fight that has no such member leaves the flag false.
        if constexpr (requires { fight->preliminary; }) bout.preliminary = fight->preliminary;
        bout.left = opponentOf(firstIsLeft ? fight->first : fight->second);
        bout.right = opponentOf(firstIsLeft ? fight->second : fight->first);
    }
}

void LT_history::setFightData(const STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE& r) {
    bouts_.clear();
    // Team fights are appended first, so all Eight Wilds rows stand above the Four Seas ones. The
    // order holds within each stage, not across both.
    append(bouts_, EightWilds, false, r.teamFights, [&](const auto& team) { return team.teamId == r.ownTeamId; });
    append(bouts_, FourSeas, false, r.playerFights, [&](const auto& player) { return player.roleId == r.ownRoleId; });
    refresh(false);
}

void LT_history::setBetData(const STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE& r) {
    // The side he has bet on goes left, which is what showResult and betPrize rely on.
    const auto hasBet = [](const auto& side) { return side.bet; };
    bouts_.clear();
    append(bouts_, EightWilds, true, r.teamFights, hasBet);
    append(bouts_, FourSeas, true, r.playerFights, hasBet);
    refresh(true);
}

void LT_history::refresh(bool ofBets) {
    myBattle->setVisible(!ofBets);
    myStake->setVisible(ofBets);
    fillList<LT_historyCCB>(*battles, bouts_, &LT_historyCCB::setData);
}

// ---- What each reply does

void LT_history::take(const std::function<bool(const Bout&)>& isIt) {
    // Only the first match is marked. If none is found, there is neither a redraw nor a toast.
    const auto bout = std::ranges::find_if(bouts_, isIt);
    if (bout == bouts_.end()) return;
    bout->canTake = false;
    // The flag is cleared before the redraw, so that the row comes back with its claim button
    // disabled. The iterator stays valid, because refresh only reads bouts_. Any row's isBet tells
    // the kind of the whole list.
    refresh(bout->isBet);
    toast("PVE_BONUS_SUCCEED");
}

void LT_history::betTaken(const STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_RESPONSE& r) {
    // A bet is identified by bracket and round alone. Any other result leaves the list as it is.
    if (r.result == 0) take([&](const Bout& bout) { return bout.stage + 1 == r.bracket && bout.round == r.round; });
}

void LT_history::fightTaken(const STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_RESPONSE& r) {
    if (!passed(r.result)) return;
    // For a bracket fight the round is enough, and the opponent is not compared. Two preliminaries
    // of the same round differ only in the opponent's role id.
    take([&](const Bout& bout) {
        return bout.stage + 1 == r.bracket && bout.round == r.round && bout.preliminary == r.preliminary &&
               (!bout.preliminary || bout.right.id == r.opponentRoleId);
    });
}

void LT_history::teamFight(const STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterLeiTaiTeamFightDetail(r.fight);
}
