/*
 * Draws one match of the bracket as a button and acts on a tap. setData has to come first: it
 * turns the match's offer into what is visible and keeps the stage and the two ids. The tap
 * handlers then use the ids for opening the stake dialog or requesting the fight.
 */
#include "Classes/GameMain/Pvp/LeiTai/LT_bet.h"

#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "stage/Timeline.h"

SCREEN(LT_bet)

void LT_bet::setData(tournament::Stage stage, const tournament::Match& match) {
    using tournament::Offer;
    stage_ = stage;
    left_ = match.left.id;
    right_ = match.right.id;
    const Offer offer = match.offer;
    // The offer decides which parts show. With BetsClosed, for instance, bet stays visible but
    // disabled, while play, spBye and fighting are hidden.
    spUnknow->setVisible(offer == Offer::Undecided);
    bet->setVisible(offer == Offer::Bets || offer == Offer::BetsClosed);
    bet->setEnabled(offer != Offer::BetsClosed);
    play->setVisible(offer == Offer::Replay);
    spBye->setVisible(offer == Offer::Bye);
    fighting->setVisible(offer == Offer::Fight);
    spLIght->setVisible(match.isLit);
    if (stage::TimelinePlayer* player = stage::timelineOf(this))
        player->run(offer == Offer::Fight ? "fighting" : "Default Timeline");
}

void LT_bet::betClick() {
    const RoleTournament& now = role<RoleTournament>();
    const auto& players = now.leiTaiSihaiPlayers;
    const auto& teams = now.leiTaiBahuangTeams;
    // The ids are looked up in the role's present lists, so the dialog gets current data. If
    // either opponent is no longer listed, the tap does nothing.
    if (stage_ == tournament::FourSeas) {
        const auto left = std::ranges::find(players, left_, &CrossLeiTaiPlayerInfoClient::roleId),
                   right = std::ranges::find(players, right_, &CrossLeiTaiPlayerInfoClient::roleId);
        if (left != players.end() && right != players.end()) mainScene().enterLeiTaiStakePlayer(*left, *right);
    } else {
        const auto left = std::ranges::find(teams, left_, &CrossLeiTaiTeamInfoClient::teamId),
                   right = std::ranges::find(teams, right_, &CrossLeiTaiTeamInfoClient::teamId);
        if (left != teams.end() && right != teams.end()) mainScene().enterLeiTaiStakeTeam(*left, *right);
    }
}

// In the bracket two opponents meet once, so that the round needn't be told.
void LT_bet::playClick() {
    if (stage_ == tournament::FourSeas)
        mainScene().request(STRUCT_NCS_ROLE_LEITAI_SIHAI_WATCH_FIGHT_REQUEST{left_, right_}, {.once = true});
    else mainScene().request(STRUCT_NCS_ROLE_LEITAI_LOOK_TEAM_FIGHT_DETAILS_REQUEST{left_, right_}, {.once = true});
}
