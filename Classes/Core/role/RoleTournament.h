// The arena tournament: bets, teams and formation.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/role.h"
#include "protocol/tournament.h"
#include "protocol/tournamentstate.h"

struct RoleTournament {
    STRUCT_NS_ROLE_PUSH_LEITAI_INFO arenaPlatformPush;
    CrossLeiTaiHistoryChampionClient arenaPlatformChampions;
    std::vector<CrossLeiTaiTeamInfoClient> arenaPlatformTeams;
    std::vector<int> arenaPlatformBets, arenaPlatformFormation;
    int64_t arenaPlatformId = 0;
    int arenaPlatformValues[4] = {}, arenaPlatformFlags[3] = {};
    int arenaPlatformBetValues[6] = {0, 0, 1, 0, 0, 0}, arenaPlatformFormationValue = 0;
    int packedFormation = 0;    // see FormationRules.h
};
