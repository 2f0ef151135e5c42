// The guild's campaign against computer enemies: fights at its gates, ranks, and the booty that members apply for.
#pragma once

#include "protocol/fight.h"
#include "protocol/pvestats.h"

namespace protocol {

// Used in both directions: the start answer gives the enemies and the end request returns them.
// Four 32-bit integers make the fixed 16 bytes.
struct SCFamilyFightEnemyInfo {
    int32_t npcId{};
    int32_t time{};    // when he comes, in milliseconds
    int32_t pathId{};
    int32_t health{};    // left
    RECORD FIXED(16)
};

// Fixed at 9 bytes, 8 for the uuid and 1 for form. sizeof is usually larger because of padding, so
// it cannot stand in for that figure.
struct FamilyPveTeamInfo { int64_t uuid{}; uint8_t form{}; RECORD FIXED(9) };

struct FamilyEnemySummary {
    int32_t npcId{};
    int32_t health{};    // left
    RECORD FIXED(8)
};

// How far a gate has come follows from two fields. If health is 1000 and two enemies have 300 and
// 200 left, half of it remains.
struct FamilyGateSummary {
    int32_t gateId{};
    // 64 bits because it is a sum, while the health of a single enemy has 32; add the enemies up
    // in 64 bits as well.
    int64_t health{};                           // of all its enemies at the start
    std::vector<FamilyEnemySummary> enemies;    // none: the gate is cleared
    RECORD
};

struct FamilyCampSummary {
    std::vector<FamilyGateSummary> gates;
    // Says whether name and secondsLeft were sent; when it is false they are defaults in a fresh
    // object.
    bool fighting{};
    std::string name;
    int32_t secondsLeft{};
    RECORD
};

struct FamilyPveSummary {
    // The locked states are not neighbours, so test for 1 and 3 singly and not for a range, which
    // would take in 2.
    int32_t state{};       // 1 and 3: locked
    // Divide by 100 for percent: 2550 is 25.5 %, and 10000 is the whole campaign.
    int32_t progress{};    // in 0.01 %
    int32_t bonusSeconds{};
    RECORD FIXED(12)
};

struct STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_REQUEST { MESSAGE(10000021) };

struct STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE {
    std::map<int32_t, FamilyPveSummary> campaigns;    // by id
    MESSAGE(10000021)
};

struct STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_REQUEST { int32_t campaignId{}; MESSAGE(10000022) };

struct STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_RESPONSE {
    int32_t result{}, funds{};
    // A complete answer of another message is used as a field here, so a change to 10000021 also
    // changes this one.
    STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE summary;    // there in any case
    MESSAGE(10000022)
};

struct STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_REQUEST { int32_t campaignId{}; MESSAGE(10000025) };

struct STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE {
    int32_t campaignId{}, result{};
    FamilyCampSummary summary;
    MESSAGE(10000025)
};

// Same fields as 10000025 but with its own number, so the two answers can be told apart.
struct STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_REQUEST { int32_t campaignId{}; MESSAGE(10000029) };

struct STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_RESPONSE {
    int32_t campaignId{}, result{};
    FamilyCampSummary summary;
    MESSAGE(10000029)
};

struct STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_REQUEST { MESSAGE(10000035) };
struct STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_RESPONSE { int32_t result{}; MESSAGE(10000035) };
struct STRUCT_NS_FAMILY_PVE_NO_FAMILY { MESSAGE(10000034) };

// Only the campaign is named. The heroes travel later in 10000019, and the outcome in 10000018.
struct STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_REQUEST { int32_t campaignId{}; MESSAGE(10000017) };

// Read result first: enemies is filled with 0 only, name with 3 only. An empty list of enemies
// after another result does not mean a cleared gate.
struct STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_RESPONSE {
    int32_t result{}, value1{}, gateId{};
    std::vector<SCFamilyFightEnemyInfo> enemies;
    std::string name;    // who fights there now
    MESSAGE(10000017)
};

// The line-up by slot. The keys have 32 bits here but 8 bits in the end request, so a slot above
// 255 would not survive there.
struct STRUCT_NC_FAMILY_REALLY_START_FAMILY_FIGHT {
    int32_t campaignId{};
    std::map<int32_t, FamilyPveTeamInfo> heroes;    // by tower slot
    MESSAGE(10000019)
};

// The one question that the server asks.
struct STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_REQUEST { MESSAGE(10000020) };
// Goes from the player to the server, against the usual way of an answer, and has the number of
// the question.
struct STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_RESPONSE { bool fighting{}; MESSAGE(10000020) };

// The report of a finished fight: which enemies are left, which heroes fought and with what power.
struct STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST {
    int32_t campaignId{}, gateId{};
    std::vector<SCFamilyFightEnemyInfo> enemies;
    std::map<uint8_t, PVEHeroInfo> heroes;    // by tower slot
    // Keyed by uuid and not by slot like heroes, so the two maps cannot be joined by key.
    std::map<int64_t, int32_t> powers;        // by hero uuid
    std::string digest;
    STRUCT_NC_ROLE_SEC_ROUND_END_FLOW flow;
    MESSAGE(10000018)
};

// damage has 64 bits and is walked whatever the result is.
struct STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE { int32_t result{}; int64_t damage{}; int32_t value1{}; MESSAGE(10000018) };

struct FamilyCampDamage {
    int32_t roleId{};
    std::string name;
    int32_t level{};
    int64_t damage{};
    // Settles ties: with 500 damage each, the member with order 2 stands before the one with order
    // 7. Leaving it out of a comparison would let equal members change places.
    int32_t order{};    // of equal damages the smaller comes first
    int32_t headId{};
    std::vector<int32_t> heroIds;
    int32_t power{}, post{}, headFrameId{}, titleId{};
    RECORD
};

// A member's record with the name of his server added, for the list that spans servers.
struct FamilyDamageServerRankItem { FamilyCampDamage member; std::string serverName; RECORD };
struct FamilyDamageServerRank { std::map<int32_t, FamilyDamageServerRankItem> members; RECORD };

// A guild that finished the campaign, with its leader and its best member.
struct FamilyPveFinishRank {
    std::string guildName, flagWord, leaderName;
    int32_t seconds{};    // taken
    int32_t value1{};
    std::string name;
    int32_t level{}, time{}, headId{};
    std::vector<int32_t> heroIds;
    int32_t power{}, post{};
    std::string bestGuildName;
    int32_t headFrameId{}, titleId{};
    RECORD
};

struct STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_REQUEST { int32_t campaignId{}; MESSAGE(10000033) };

// Three lists in one answer: the guild's members, players across servers, and guilds that
// finished. The middle one is wrapped in a record of its own.
struct STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE {
    int32_t campaignId{};
    std::map<int32_t, FamilyCampDamage> members;
    FamilyDamageServerRank servers;
    std::map<int32_t, FamilyPveFinishRank> finished;
    MESSAGE(10000033)
};

struct FamilyFightBootyRole { std::string name; int32_t headId{}, roleId{}, level{}, headFrameId{}, titleId{}; RECORD };

// One item's queue: how many are in store, and who has applied for them.
struct FamilyFightBootyQueueClient {
    int32_t count{};    // in store
    std::vector<FamilyFightBootyRole> applicants;
    int32_t secondsLeft{};
    RECORD
};

// hasText must be set together with text, because the walk leaves text out when the flag is false.
struct BOOTY_LOG_CLIENT { int32_t value1{}, itemId{}, time{}; bool hasText{}; std::string text, name; int32_t value2{}; RECORD };
struct STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST { int32_t campaignId{}; MESSAGE(10000030) };

struct STRUCT_NCS_FAMILY_GET_BOOTY_LIST_RESPONSE {
    int32_t campaignId{};
    // The key is what the next two requests send as itemId.
    std::map<int32_t, FamilyFightBootyQueueClient> queues;    // by item id, as in the next two
    MESSAGE(10000030)
};

struct STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_REQUEST { int32_t itemId{}; MESSAGE(10000024) };

struct STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_RESPONSE {
    int32_t result{};
    std::map<int32_t, FamilyFightBootyQueueClient> queues;
    MESSAGE(10000024)
};

// Names both the item and the member, while an application above needs the item alone.
struct STRUCT_NCS_FAMILY_MASTER_BOOTY_REQUEST { int32_t itemId{}, roleId{}; MESSAGE(10000031) };

struct STRUCT_NCS_FAMILY_MASTER_BOOTY_RESPONSE {
    int32_t result{};
    // Walked even when the result is a refusal, so it can replace the known queues in any case.
    std::map<int32_t, FamilyFightBootyQueueClient> queues;
    MESSAGE(10000031)
};

struct STRUCT_NCS_FAMILY_GET_BOOTY_LOG_REQUEST { MESSAGE(10000032) };
struct STRUCT_NCS_FAMILY_GET_BOOTY_LOG_RESPONSE { std::vector<BOOTY_LOG_CLIENT> logs; MESSAGE(10000032) };

}        // namespace protocol
