/*
 * Fills the heads of players and teams from an Entrant. showInBracket is the shared path: it
 * handles the empty place, calls the virtual fill for what differs between the two kinds, and then
 * sets the marks and the colour. setData fills a head without a bracket, and loaded has hidden the
 * marks for that case.
 */
#include "Classes/GameMain/Pvp/LeiTai/heads.h"

#include "Classes/GameMain/Pvp/LeiTai/tournament.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "stage/Timeline.h"

SCREEN(LT_head1)
SCREEN(LT_head2)

// Outside of a bracket there is only the face.
void TournamentHead::loaded() {
    for (Node* mark : {&*spBet, &*spBye, &*spWin, &*spMe}) mark->setVisible(false);
}

void TournamentHead::showFace(int headId) {
    // An id without a row leaves the picture as it was.
    if (const RoleHeadTableData* head = RoleHeadTableData::getById(headId)) spHead->initWithFile(head->picture);
}

void TournamentHead::showInBracket(const tournament::Entrant& entrant, int roundsShown) {
    // Despite its name, nodeEmpty is visible while the place is taken, and spBye takes over when
    // it is not.
    nodeEmpty->setVisible(entrant.present);
    spBye->setVisible(!entrant.present);
    if (!entrant.present) return;
    fill(entrant);
    const tournament::Fate fate = fateOf(entrant, roundsShown);
    // The colour is set both ways, since the same head may have been grey before.
    spHead->setColor(fate == tournament::Fate::Out ? Color{128, 128, 128} : white);
    spMe->setVisible(entrant.own);
    spOthers->setVisible(!entrant.own);
    spWin->setVisible(fate == tournament::Fate::Through);
    markBet(entrant.bet);
}

void LT_head1::setData(int headId, int level, const std::string& name, int power) {
    showFace(headId);
    lblLv->setString("%d", level);
    lblName->setString(name);
    lblFightPoint->setString("%d", power);
}

void LT_head1::fill(const tournament::Entrant& player) {
    setData(player.headId, player.level, player.name, player.power);
    setTapped({this, [](Self*, int roleId) { tournament::askForLineUp(roleId); }}, player.id);
}

void LT_head1::setTapped(const Callback<int>& tapped, int value) {
    tapped_ = tapped;
    value_ = value;
}

void LT_head1::play(const char* timeline) {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(timeline);
}

void LT_head2::setData(const tournament::Entrant& team) {
    teamId_ = team.id;
    showFace(team.headId);
    lblServer->setString(team.server);
    lblTeam->setString(team.name);
}

void LT_head2::infoClick() { tournament::askForTeam(teamId_); }
