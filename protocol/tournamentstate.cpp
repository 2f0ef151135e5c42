/*
 * Walks the summary with which the tournament hub opens. Nothing follows a result other than 0; on
 * success the last champion team closes the record, with its members at the end.
 */
#include "protocol/tournamentstate.h"

#include "protocol/Catalogue.h"

WALK(CrossLTChampionTeamMemberInfoClient) { w(roleId, name, spineId); }
WALK(CrossLeiTaiHistoryChampionClient) { w(teamId, serverName, teamName, members); }
WALK(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_REQUEST) {}

WALK(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_RESPONSE) {
    w(result);
    if (result == 0) {
        w(edition, state, round, signUpSeconds, playersSeconds, teamsSeconds, signUps, signedUp, value1, canUpdateLineUp);
        w(champion);
    }
}

#include "protocol/tournamentstate.ids"
