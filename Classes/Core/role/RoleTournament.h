// The arena tournament as the server has told of it. TournamentRules.h says what its states are.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/role.h"
#include "protocol/tournament.h"
#include "protocol/tournamentstate.h"

struct RoleTournament {
    int leiTaiEdition = 0;    // 1 is the first
    int leiTaiState = 0, leiTaiRound = 0;
    int64_t leiTaiSignupCount = 0;
    CrossLeiTaiHistoryChampionClient leiTaiChampion;    // of the last edition
    STRUCT_NS_ROLE_PUSH_LEITAI_INFO leiTaiTips;         // red dots

    std::vector<CrossLeiTaiPlayerInfoClient> leiTaiSihaiPlayers;    // the bracket of players
    std::vector<CrossLeiTaiTeamInfoClient> leiTaiBahuangTeams;      // the bracket of teams

    // ---- The player
    bool leiTaiSignedUp = false;
    bool leiTaiCanUpdateLineup = false;    // between the stages
    int leiTaiMyTeamId = 0;
    bool leiTaiBahuangFlag = false;                         // he may manage that team
    std::vector<PVP_LIST_INFO_HERO_INFO> leiTaiMyLineup;    // as registered
    int leiTaiMyFormation = 0;                              // its formation, packed: see FormationRules.h
    int leiTaiMyFightPoint = 0;
};
