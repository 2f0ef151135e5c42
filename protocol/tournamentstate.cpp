#include "protocol/tournamentstate.h"

#include "protocol/Catalogue.h"

WALK(CrossLTChampionTeamMemberInfoClient) { w(roleId, name, figureId); }
WALK(CrossLeiTaiHistoryChampionClient) { w(id, name1, name2, members); }
WALK(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_REQUEST) {}

WALK(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_RESPONSE) {
    w(result);
    if (result == 0) {
        w(edition, phase, round, signUpSeconds, siHaiSeconds, baHuangSeconds, signUps, signedUp, value1, canUpdateLineup);
        w(champion);
    }
}

#include "protocol/tournamentstate.ids"
