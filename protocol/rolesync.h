// The player's whole state without the bag, as it comes after the login.
#pragma once

#include "protocol/achievement.h"
#include "protocol/activity.h"
#include "protocol/arena.h"
#include "protocol/campaign.h"
#include "protocol/contest.h"
#include "protocol/mail.h"
#include "protocol/mall.h"
#include "protocol/rolestate.h"
#include "protocol/tower.h"

namespace protocol {

struct STRUCT_NS_ROLE_SELF_SYNC {
    ROLE_BASE_INFO base;
    std::vector<ROLE_MAIL_INFO> mails;
    std::map<uint16_t, CampaignInfo> campaigns;
    std::map<uint16_t, uint8_t> skillStars;             // those lit, by chapter of skill stars
    RoleAchievementList achievements;
    BoxAchievement boxAchievements;
    RoleZhaoxian recruit;
    RoleShangcheng mall;
    int32_t pvpRank{};
    RoleTower towers;
    RoleContestExchangeList contestExchange;
    ROLE_ACTIVITY_INFO activity;
    PvpLogClient pvpLog;
    std::map<int32_t, RoleFamilyPveTeamInfo> guildPveTeams;
    std::map<int32_t, std::string> texts;
    int32_t juniorWarBooks{}, seniorWarBooks{};
    std::vector<int32_t> friendInvitations;
    std::map<int32_t, ShenBingInfoClient> shenBings;    // by id
    TreasureMapInfo treasureMap;
    RoleExchangeQZJHInfo qianZhiExchange;
    std::map<int32_t, int32_t> records;                 // kept for the client, by kind
    std::vector<int32_t> value1, contestList;
    int32_t contestValue{};
    std::map<int32_t, int32_t> guildSciences;           // levels
    MESSAGE(5000001)
};

}        // namespace protocol
