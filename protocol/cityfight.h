// The two city fights against computer enemies: the new one, with gates, and the daily one, with the cities of a chapter.
#pragma once

#include "protocol/pvestats.h"
#include "protocol/reward.h"

namespace protocol {

// Four bytes of heroId and one of towerState make the fixed 5. In memory the struct is usually
// padded to 8, so sizeof must not stand in for that number.
struct NewPveTowerHeroInfo { int32_t heroId{}; uint8_t towerState{}; RECORD FIXED(5) };
// Same fields as the type above but a separate type, so the compiler keeps the teams of the two
// modes from being mixed up.
struct FightPveTowerHeroInfo { int32_t heroId{}; uint8_t towerState{}; RECORD FIXED(5) };

// Heroes and tactics stand at their place in the list; 0 is an empty place.
struct NewPveGateInfoClient {
    int32_t stars{}, bestSeconds{};
    std::map<int32_t, NewPveTowerHeroInfo> team;    // by tower slot
    // Taking a hero down must put 0 in its place and not erase the entry. With {0, 12}, hero 12
    // stands at place 1; erasing the 0 would move it to place 0.
    std::vector<int32_t> heroes, tactics;
    int32_t costBuys{};
    bool firstRewardTaken{}, captured{};
    RECORD
};

struct RoleNewPveInfo {
    bool open{};
    int32_t startTime{}, endTime{};
    // Has the same type as gates but is a separate map, so a change to a gate's team in one does
    // not show in the other.
    std::map<int32_t, NewPveGateInfoClient> records;    // what was captured
    std::map<int32_t, NewPveGateInfoClient> gates;
    // A missing key means not taken. Look it up with find, since operator[] would add a false
    // entry for each reward that is asked about.
    std::map<int32_t, bool> starRewards;                // those taken
    int32_t sweeps{};                                   // today
    RECORD
};

struct FightPveGateInfoClient {
    // Belongs to this city alone; the mode has an open flag of its own one level up.
    bool open{};
    int32_t stars{}, bestSeconds{};
    std::map<int32_t, FightPveTowerHeroInfo> team;    // by tower slot
    std::vector<int32_t> heroes, tactics;
    int32_t weather{}, costBuys{};
    bool captured{};
    std::map<int32_t, int32_t> best;                  // by chapter
    RECORD
};

// One chapter is current at a time, and cities holds its gates; results by chapter are kept inside
// each city, in best.
struct RoleFightPveInfo {
    bool open{};
    int32_t chapterId{}, startTime{}, endTime{};
    std::map<int32_t, FightPveGateInfoClient> cities;
    int32_t sweeps{};    // today
    RECORD
};

struct STRUCT_NS_ROLE_NEW_PVE_PUSH_OPEN { RoleNewPveInfo state; MESSAGE(5000241) };
struct STRUCT_NS_ROLE_FIGHT_PVE_PUSH_OPEN { RoleFightPveInfo state; MESSAGE(5000281) };
struct STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_REQUEST { MESSAGE(5000242) };
struct STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_RESPONSE { int32_t secondsLeft{}; MESSAGE(5000242) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_REQUEST { MESSAGE(5000282) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_RESPONSE { int32_t secondsLeft{}; MESSAGE(5000282) };

// The battle. When the start is refused, the answer carries the team that the server holds.
struct STRUCT_NCS_ROLE_NEW_PVE_START_REQUEST { int32_t gateId{}; std::map<int32_t, NewPveTowerHeroInfo> team; MESSAGE(5000236) };
// team is filled only when result is not 0. After a success it is empty, which must not be taken
// for an empty team on the server.
struct STRUCT_NCS_ROLE_NEW_PVE_START_RESPONSE { int32_t result{}; std::map<int32_t, NewPveTowerHeroInfo> team; MESSAGE(5000236) };

struct STRUCT_NCS_ROLE_FIGHT_PVE_START_REQUEST {
    int32_t city{};
    std::map<int32_t, FightPveTowerHeroInfo> team;
    MESSAGE(5000278)
};

// Follows the same rule: replace the local team with this one only after a refusal.
struct STRUCT_NCS_ROLE_FIGHT_PVE_START_RESPONSE {
    int32_t result{};
    std::map<int32_t, FightPveTowerHeroInfo> team;
    MESSAGE(5000278)
};

// Carries a gate and a whole team like the start request, but has RECORD where that one has a
// number.
struct STRUCT_NCS_ROLE_NEW_PVE_SAVE_TEAM_INFO_REQUEST { int32_t gateId{}; std::map<int32_t, NewPveTowerHeroInfo> team; RECORD };
struct STRUCT_NCS_ROLE_NEW_PVE_SAVE_TEAM_INFO_RESPONSE { int32_t result{}; RECORD };

// Reports a finished battle. The team is keyed by tower slot and powers by hero id, so the two are
// joined through heroId: slot 3 holding hero 12 leads to powers[12].
struct STRUCT_NCS_ROLE_NEW_PVE_RESULT_REQUEST {
    int32_t gateId{};
    uint8_t granaryLeft{};
    std::map<int32_t, NewPveTowerHeroInfo> team;
    std::map<int32_t, int32_t> powers;    // by hero id
    std::string digest;
    int32_t seconds{};
    STRUCT_NC_ROLE_SEC_ROUND_END_FLOW flow;
    MESSAGE(5000237)
};

struct STRUCT_NCS_ROLE_NEW_PVE_RESULT_RESPONSE {
    int32_t gateId{};
    uint8_t stars{};     // 0: lost
    int32_t seconds{};
    // This and oldSeconds are walked only after a win, so a lost battle says nothing about the
    // earlier record.
    uint8_t oldStars{};
    int32_t oldSeconds{};
    // Must be checked even when stars is not 0, because a reply can carry stars and a refusal
    // together.
    int32_t result{};    // -1: the mode has ended; others: cheated
    MESSAGE(5000237)
};

// The daily mode's report, with the same join from slots through heroId to powers.
struct STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_REQUEST {
    int32_t city{};
    uint8_t granaryLeft{};
    std::map<int32_t, FightPveTowerHeroInfo> team;
    std::map<int32_t, int32_t> powers;    // by hero id
    std::string digest;
    int32_t seconds{}, maxSkillDamage{};
    STRUCT_NC_ROLE_SEC_ROUND_END_FLOW flow;
    MESSAGE(5000279)
};

// stars decides here too: at 0, seconds and both old values stay unset, and only city, stars and
// result have meaning.
struct STRUCT_NCS_ROLE_FIGHT_PVE_RESULT_RESPONSE {
    int32_t city{};
    uint8_t stars{};     // 0: lost
    int32_t seconds{};
    uint8_t oldStars{};
    int32_t oldSeconds{};
    int32_t result{};    // -1: the mode has ended; others: cheated
    MESSAGE(5000279)
};

// Heroes and tactics up (1) and down (2), at a place from 0.
struct STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_REQUEST { int32_t gateId{}, operation{}, place{}, heroId{}; MESSAGE(5000233) };
// Repeats operation and place so that the change can be applied from the reply: up at place 2
// writes the hero to index 2 of the list.
struct STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_RESPONSE { int32_t result{}, operation{}, place{}, heroId{}; MESSAGE(5000233) };
// Works on the tactics list in the same way, with its own places, so place 0 here is not the place
// 0 of the heroes.
struct STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_REQUEST { int32_t gateId{}, operation{}, place{}, tacticId{}; MESSAGE(5000234) };
struct STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_RESPONSE { int32_t result{}, operation{}, place{}, tacticId{}; MESSAGE(5000234) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_REQUEST { int32_t city{}, operation{}, place{}, heroId{}; MESSAGE(5000276) };
// Has no city, so two open requests for different cities could not be told apart by their replies.
struct STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_RESPONSE { int32_t result{}, operation{}, place{}, heroId{}; MESSAGE(5000276) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_REQUEST { int32_t city{}, operation{}, place{}, tacticId{}; MESSAGE(5000277) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_RESPONSE { int32_t result{}, operation{}, place{}, tacticId{}; MESSAGE(5000277) };
struct STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_REQUEST { int32_t gateId{}; MESSAGE(5000238) };
struct STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_RESPONSE { int32_t result{}; MESSAGE(5000238) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_REQUEST { int32_t city{}; MESSAGE(5000280) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_RESPONSE { int32_t result{}; MESSAGE(5000280) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_REQUEST { int32_t city{}, weather{}; MESSAGE(5000283) };
struct STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_RESPONSE { int32_t result{}, weather{}; MESSAGE(5000283) };

// Rewards and sweeps.
struct STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_REQUEST { int32_t gateId{}; MESSAGE(5000239) };
struct STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_RESPONSE { int32_t result{}; MESSAGE(5000239) };
struct STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_REQUEST { int32_t rewardId{}; MESSAGE(5000240) };
struct STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_RESPONSE { int32_t result{}; MESSAGE(5000240) };
// Several gates go into one request and a single result comes back for them all.
struct STRUCT_NCS_NEW_PVE_SWEEP_REQUEST { std::vector<int32_t> gateIds; MESSAGE(5000288) };
struct STRUCT_NCS_NEW_PVE_SWEEP_RESPONSE { int32_t result{}; MESSAGE(5000288) };
struct STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_REQUEST { std::vector<int32_t> cities; MESSAGE(5000289) };
struct STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_RESPONSE { int32_t result{}; MESSAGE(5000289) };

struct FightPvePreviewReward { std::vector<DropRewardItem> drops; RECORD };

struct STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD {
    std::map<int32_t, FightPvePreviewReward> cities;
    // The reward for a rank is under the first key not below it. With keys 1, 3 and 10, rank 2
    // gets the entry of 3 and rank 11 gets none; lower_bound finds this directly.
    std::map<int32_t, FightPvePreviewReward> ranks;    // by the last rank that gets it
    MESSAGE(5000284)
};

// Ranks, ten to a page. Kind 0 lists players, 1 guilds. Seconds below 0: none.
struct NewPVERoleRank {
    int32_t roleId{}, figureId{}, level{};
    std::string name, guildName;
    // As a negative time means none, check the sign before comparing: -1 would otherwise count as
    // faster than any real time.
    int32_t stars{}, seconds{}, value1{};
    RECORD
};

struct FightPVERoleRank {
    int32_t roleId{}, figureId{}, level{};
    std::string name, guildName;
    int32_t stars{}, seconds{}, value1{};
    RECORD
};

struct NewPVEFamilyRank { int32_t value1{}; std::string value2, value3; int32_t value4{}, value5{}, value6{}; RECORD };

// kind has a wider range here than in the rank lists, where 0 and 1 choose between players and
// guilds.
struct STRUCT_NC_NEW_PVE_OPENUI {
    int32_t kind{};    // 2: the history of ranks
    MESSAGE(5000230)
};

struct STRUCT_NS_NEW_PVE_OPENUI { int32_t result{}, kind{}; MESSAGE(5000230) };
struct STRUCT_NC_FIGHT_PVE_OPENUI { int32_t kind{}; RECORD };
struct STRUCT_NS_FIGHT_PVE_OPENUI { int32_t result{}, kind{}; RECORD };
struct STRUCT_NC_ASK_NEW_PVE_RANKLIST { int32_t page{}, kind{}; MESSAGE(5000231) };

// One struct serves both kinds. Kind 0 fills players and the three own values, kind 1 fills guilds
// and value2 to value4; the unused half keeps its defaults. With ten to a page, 25 players need
// three pages.
struct STRUCT_NS_ASK_NEW_PVE_RANKLIST {
    int32_t value1{}, kind{}, page{}, lastPage{};
    std::vector<NewPVERoleRank> players;
    int32_t ownRank{};    // 0 or less: none
    int32_t ownStars{}, ownSeconds{};
    std::vector<NewPVEFamilyRank> guilds;
    int32_t value2{}, value3{}, value4{};
    MESSAGE(5000231)
};

struct STRUCT_NC_ASK_NEW_PVE_HISTORY {
    int32_t kind{};
    int32_t season{};    // 0: the newest
    MESSAGE(5000232)
};

// Unlike the current ranks, the history has neither pages nor own values; kind still decides which
// of the two lists is filled.
struct STRUCT_NS_ASK_NEW_PVE_HISTORY {
    int32_t value1{}, kind{}, season{};
    std::vector<NewPVERoleRank> players;
    std::vector<NewPVEFamilyRank> guilds;
    MESSAGE(5000232)
};

struct STRUCT_NC_ASK_FIGHT_PVE_RANKLIST { int32_t page{}, kind{}; MESSAGE(5000274) };

// Has no list for guilds, so only kind 0 brings any content.
struct STRUCT_NS_ASK_FIGHT_PVE_RANKLIST {
    int32_t value1{}, kind{}, page{}, lastPage{};
    std::vector<FightPVERoleRank> players;
    int32_t ownRank{};    // 0 or less: none
    int32_t ownStars{}, ownSeconds{};
    MESSAGE(5000274)
};

struct STRUCT_NC_ASK_FIGHT_PVE_HISTORY {
    int32_t kind{};
    int32_t season{};    // 0: the newest
    MESSAGE(5000275)
};

// players is filled only for kind 0; an empty list under another kind does not mean that the
// season had no ranks.
struct STRUCT_NS_ASK_FIGHT_PVE_HISTORY {
    int32_t value1{}, kind{}, season{};
    std::vector<FightPVERoleRank> players;
    MESSAGE(5000275)
};

}        // namespace protocol
