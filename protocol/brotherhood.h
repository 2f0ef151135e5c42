// The sworn brotherhood: up to three players with a common name, its daily missions and its ranking.
#pragma once

#include "protocol/record.h"

namespace protocol {

// A message of its own, and also the payload of many replies below. It is a full snapshot each
// time, with all member places, both invitees and the counters, not just what changed.
struct BrothersInfo {
    int64_t brothersId{};             // 0: none
    int32_t state{};                  // 0 forming, 1 sworn, 2 dissolved
    std::string name;
    int32_t value1{};
    // The founder stands first. A free place has role 0.
    struct Member {
        // Test this before using the rest of the place, since free places are walked like taken
        // ones.
        int32_t roleId{};
        std::string title, playerName;
        int32_t level{}, headId{}, masterId{};
        int32_t leaveMark{};          // above 0: is leaving
        // The founder's isn't walked and stays 0 in a fresh struct.
        int32_t kickCountdown{};      // seconds left of a vote against this member; the founder has none
        int32_t reputation{};
    } members[3];
    // Friends who were invited and haven't answered.
    int32_t invitee1RoleId{}, invitee1Time{}, invitee2RoleId{}, invitee2Time{};
    int32_t inviteCooldown{};         // in seconds
    int32_t swornValue{};             // gives the brotherhood's level
    bool quickKick2{}, quickKick3{};  // the member can be removed without a vote
    // Test single bits, not the whole value: 5 has bits 0 and 2 set, so two members have something
    // to see.
    int32_t noticeMask{};             // a bit for each member who has a notice to see
    MESSAGE(15000026)
};

struct STRUCT_NC_BROTHERS_GET_BROTHERS_INFO { MESSAGE(15000000) };

// inBrotherhood tells which of the other two fields counts. If it is false, info keeps its
// defaults; if it is true, quitCooldown does.
struct STRUCT_NS_BROTHERS_GET_BROTHERS_INFO {
    bool inBrotherhood{};
    BrothersInfo info;
    int32_t quitCooldown{};
    MESSAGE(15000000)
};

struct STRUCT_NS_BROTHERS_INFO_CHANGE { BrothersInfo info; MESSAGE(15000025) };
struct STRUCT_NC_BROTHERS_UI { bool forming{}; MESSAGE(15000010) };

// Founding and inviting.
struct STRUCT_NC_BROTHERS_CREATE_BROTHERS { std::string name, title; MESSAGE(15000001) };
// After a refusal info isn't filled, and its brothersId of 0 reads as no brotherhood. Check result
// before storing info over a known state; the same holds for the other replies that pair the two.
struct STRUCT_NS_BROTHERS_CREATE_BROTHERS { int32_t result{}; BrothersInfo info; MESSAGE(15000001) };
struct STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO { MESSAGE(15000006) };

struct InviteFriendList {
    int32_t roleId{}, level{}, fightPower{};
    std::string playerName;
    int32_t headId{};
    bool online{};
    int32_t reputation{};
    RECORD
};

struct STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO { std::vector<InviteFriendList> friends; MESSAGE(15000006) EVENT };
struct STRUCT_NC_BROTHERS_INVITE { int32_t roleId{}; MESSAGE(15000002) };
struct STRUCT_NS_BROTHERS_INVITE { int32_t result{}; BrothersInfo info; MESSAGE(15000002) };
struct STRUCT_NC_BROTHERS_CANCEL_INVITE { int32_t roleId{}; MESSAGE(15000003) };
struct STRUCT_NS_BROTHERS_CANCEL_INVITE { int32_t result{}; BrothersInfo info; MESSAGE(15000003) };
struct STRUCT_NS_BROTHERS_RECIEVE_NEW_INVITE { MESSAGE(15000008) };

// brothersId is what OK_INVITE and NO_INVITE send back to say which invitation they answer.
struct BrothersInviteInfo {
    int64_t brothersId{};
    int32_t inviterHeadId{};
    std::string brothersName, member1Name, member2Name, value1;
    RECORD
};

struct STRUCT_NC_BROTHERS_GET_INVITE_INFO { RECORD };
struct STRUCT_NS_BROTHERS_GET_INVITE_INFO { std::vector<BrothersInviteInfo> invitations; MESSAGE(15000007) EVENT };
// Whoever joins brings only a title; the common name was given in CREATE_BROTHERS.
struct STRUCT_NC_BROTHERS_OK_INVITE { int64_t brothersId{}; std::string title; MESSAGE(15000004) };
struct STRUCT_NS_BROTHERS_OK_INVITE { int32_t result{}; BrothersInfo info; MESSAGE(15000004) };
struct STRUCT_NC_BROTHERS_NO_INVITE { int64_t brothersId{}; MESSAGE(15000005) };

// Carries two things on success: the brotherhood's state and the list that is left, which takes
// the place of the earlier list.
struct STRUCT_NS_BROTHERS_NO_INVITE {
    int32_t result{};
    BrothersInfo info;
    std::vector<BrothersInviteInfo> invitations;        // those still open
    MESSAGE(15000005) EVENT
};

// Swearing the oath, and leaving.
struct STRUCT_NC_BROTHERS_DONE { int64_t brothersId{}; MESSAGE(15000009) };
struct STRUCT_NS_BROTHERS_DONE { int32_t result{}; BrothersInfo info; MESSAGE(15000009) };
struct STRUCT_NC_BROTHERS_QUIT { int64_t brothersId{}; MESSAGE(15000011) };
// Success brings only the cooldown and no BrothersInfo, while CANCEL_QUIT brings the info back.
// After a refusal the cooldown stays 0, which doesn't mean that there is none.
struct STRUCT_NS_BROTHERS_QUIT { int32_t result{}, quitCooldown{}; MESSAGE(15000011) };
struct STRUCT_NC_BROTHERS_CANCEL_QUIT { int64_t brothersId{}; MESSAGE(15000012) };
struct STRUCT_NS_BROTHERS_CANCEL_QUIT { int32_t result{}; BrothersInfo info; MESSAGE(15000012) };

// Voting a member out.
struct STRUCT_NC_BROTHERS_KICK {
    int32_t roleId{};
    int64_t brothersId{};
    bool quickKick{};
    MESSAGE(15000013)
};

// Says only how the request went. The changed state isn't in it, whereas KICK_ONE and KICK_RESULT
// carry a BrothersInfo.
struct STRUCT_NS_BROTHERS_KICK { int32_t result{}; MESSAGE(15000013) };
struct STRUCT_NC_BROTHERS_CANCEL_KICK { int32_t roleId{}; int64_t brothersId{}; MESSAGE(15000014) };
struct STRUCT_NS_BROTHERS_CANCEL_KICK { int32_t result{}; MESSAGE(15000014) };

// brothersId stands before roleId here, the other way round from KICK and CANCEL_KICK. Set the
// fields by name rather than by position.
struct STRUCT_NC_BROTHERS_KICK_OK_NO {
    int64_t brothersId{};
    int32_t roleId{};
    bool agree{};
    MESSAGE(15000015)
};

struct STRUCT_NS_BROTHERS_KICK_OK_NO { int32_t result{}; MESSAGE(15000015) };
struct STRUCT_NS_BROTHERS_KICK_ONE { int32_t roleId{}; BrothersInfo info; MESSAGE(15000016) };

struct STRUCT_NS_BROTHERS_KICK_RESULT {
    // Look at kind before info: outside 0 to 2 info is at its defaults and would read as no
    // brotherhood.
    int32_t kind{}, roleId{};
    int64_t value1{};
    BrothersInfo info;                  // there for the kinds 0 to 2
    MESSAGE(15000017)
};

// Daily missions.
struct STRUCT_NC_GET_BROTHER_ACTIVITY_INFO { MESSAGE(15000018) };

struct AchievementInfo {
    int32_t kind{};
    int32_t grade{};                    // 1 green, 2 blue, 3 violet
    int32_t progress{};
    bool claimed{};
    // The sum of the field sizes without padding: three int32_t and a bool make 4 + 4 + 4 + 1 =
    // 13. sizeof is usually 16, so it can't stand in for this number.
    RECORD FIXED(13)
};

struct AchievementStatus { std::vector<AchievementInfo> missions; RECORD EVENT };

struct STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO {
    int32_t result{};
    int32_t currentDay{};               // 1 to 6
    int32_t reputation{}, refreshesUsed{};
    // Only boxes already claimed are listed; a box that isn't here is still unclaimed.
    std::vector<int32_t> claimedBoxes;
    // A day may be missing. Look it up with find, because operator[] would add an empty entry.
    std::map<int32_t, AchievementStatus> days;
    RECORD EVENT
};

// A mission has no id of its own, so it is named by its day together with its kind and grade.
struct STRUCT_NCS_BROTHERS_RECEIVE_ACHIEVEMENT { int32_t day{}, kind{}, grade{}; MESSAGE(15000019) };
struct STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_REQ { int32_t box{}; MESSAGE(15000020) };
struct STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES { int32_t result{}, box{}; MESSAGE(15000020) };
struct NC_BROTHERS_REFRESH_ACHIEVEMENT_INFO { MESSAGE(15000021) };
struct AchievementUp { int32_t kind{}, grade{}; RECORD FIXED(8) };

struct RefreshAchievement {
    bool upgraded{};
    int32_t time{};
    std::string name;
    // Walked only if upgraded is set; otherwise it stays empty.
    std::vector<AchievementUp> raised;
    RECORD EVENT
};

struct STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_REQ { MESSAGE(15000022) };

struct STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_RES {
    std::vector<RefreshAchievement> refreshes;
    MESSAGE(15000022) EVENT
};

// The ranking.
struct FirstTeam {
    std::string name;
    // Index i means the same member in all four arrays. Check masterIds[i] first: at 0 or below,
    // the other entries of that index describe nobody.
    std::string titles[3], playerNames[3];
    int32_t levels[3]{};
    int32_t masterIds[3]{};           // 0 or less: no member there
    RECORD
};

struct RankList { std::string name; int32_t score{}; RECORD };
struct STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_REQ { MESSAGE(15000023) };

// Only the first team comes with its members; the entries of ranks have just a name and a score.
// The role's own rank and score stand apart, so they needn't be searched for in ranks.
struct STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES {
    int32_t time{};
    FirstTeam first;
    std::vector<RankList> ranks;
    int32_t ownRank{}, ownScore{};
    std::string value1;
    MESSAGE(15000023) EVENT
};

// Renaming.
struct STRUCT_NC_BROTHERS_GET_CHANGE_NAME_TIME_DATA { MESSAGE(15000027) };

struct STRUCT_NS_BROTHERS_GET_CHANGE_NAME_TIME_DATA {
    int32_t renameCooldown{}, renameFree{}, renameCost{};
    MESSAGE(15000027)
};

struct STRUCT_NC_BROTHERS_CHANGE_NAME { std::string name; MESSAGE(15000028) };
// renameCooldown is filled whatever result says, so it can be used after a refusal too.
struct STRUCT_NS_BROTHERS_CHANGE_NAME { int32_t result{}, renameCooldown{}; MESSAGE(15000028) };

}        // namespace protocol
