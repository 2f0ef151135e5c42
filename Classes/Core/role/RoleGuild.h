// The player's guild, and what its screens show. The city war, the rank list and the beasts stand apart.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "Classes/public/GuildRules.h"
#include "protocol/guildcampaign.h"
#include "protocol/guildmall.h"
#include "protocol/rolestate.h"

struct RoleGuild {
    CSFamilyData guild;    // common.guildId 0: the player has none
    int guildJob = GuildPost::Member;
    int guildCoins = 0;
    std::map<int, int> guildSciences;    // levels, by science
    bool news[GuildNews::Count] = {};
    std::vector<CSFamilyerData> guildMembers, guildApplicants;
    bool leavesByChoice = false;    // from his request to its reply

    // ---- While he has none
    std::vector<CSFamilyCommon> guildList;
    std::vector<int64_t> appliedTo;
    int64_t mayJoinAt = 0;    // a server second

    // ---- Today
    int donationToday = 0;    // its kind, or guilds::noDonation
    std::vector<int> boxesTaken;
    int worshipsDone = 0, timesWorshipped = 0, worshipSilver = 0;
    std::vector<CSFamilyHeroStar> stagePlaces;
    int stageRounds = 0;
    bool stageBarred = false;        // he stands there, or has had his rounds
    bool steppingOnStage = false;    // from his request to its reply
    CSFamilyerMall mall;

    // ---- Campaign and war
    std::map<int, RoleFamilyPveTeamInfo> guildPveTeams;
    int guildPveGate = 0;                                   // being fought, 0 for none
    std::vector<SCFamilyFightEnemyInfo> guildPveEnemies;    // who still live there; the battle wounds them
    bool campaignNewsSeen = false, summonsSeen = false;
    int secondsToWar = 0;     // until a new guild may take part
    int guildWarScore = 0;    // that the replayed fight of the war brings
};
