// The war of the guilds: seasons of sign-ups, line-ups and four fights a day, ranks and prestige.
#pragma once

#include "protocol/fight.h"
#include "protocol/reward.h"

namespace protocol {

// Fights and line-ups are of four kinds: 1 vanguard, 2 beasts, 3 generals, 4 commander.

struct STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE {
    // One field serves as player id, empty mark and beast type, so it can't be read without the
    // kind of fight: 2 is a beast type in a fight of kind 2 and a player's id elsewhere. The
    // default 0 does not mark an empty place.
    int32_t roleId{};    // below 0: an empty place; 0 to 2 in a fight of beasts: their type
    int32_t level{};
    std::string name;
    // post starts at -1, so an unset post differs from post 0.
    int32_t headId{}, power{}, post{-1};
    RECORD
};

struct STRUCT_FAMILY_WAR_DETAILS {
    // warType and fightIndex together name a fight; a request to watch one sends the same pair.
    int32_t warType{}, fightIndex{}, addScore{};
    bool redWin{};
    STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE redSide, blackSide;
    RECORD
};

struct STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM {
    std::string guildName, flagWord, name;
    int32_t guildExp{}, score{}, vanguardScore{}, generalsScore{}, beastScore{}, commanderScore{};
    RECORD
};

struct FamilyWarSSCommonData {
    // 0 is a beast type, so only a negative value can stand for no beast, and a default record
    // means just that.
    int32_t type{-1};    // -1: none
    int32_t exp{};
    RECORD FIXED(8)
};

struct FamilyWarMakeData { int32_t roleId{}, lineupKind{}, position{}; RECORD FIXED(12) };
struct CSFamilyWarRankFamilyData { std::string flagWord, guildName, leaderName; int32_t guildExp{}, score{}; RECORD };

struct CSFamilyWarRankRoleData {
    std::string name, guildName;
    int32_t level{}, headId{};
    int32_t prestigeId{};    // of the badge on the head
    int32_t score{};
    RECORD
};

struct FamilyWarShengWangExchangeData {
    int32_t id{};
    int32_t prestige{};    // needed
    std::vector<RewardItem> rewards;
    RECORD
};

struct STRUCT_NC_FAMILY_WAR_ASK_MAIN_DATA { MESSAGE(10000048) };

struct STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA {
    int32_t result{};
    bool value1{};
    std::string guildName, flagWord, value2;
    // The first place is 0, so the rank to show is rank + 1, and a test against 0 would take the
    // leader for unranked.
    int32_t rank{};                    // from 0; -1: none
    int32_t score{}, seasonStart{};
    // A remaining time, not a clock time, so it has to be counted down from the moment the answer
    // arrives.
    int32_t signUpLeft{};              // in seconds
    FamilyWarSSCommonData leftBeast, rightBeast;
    int32_t vanguardCount{}, generalCount{}, commanderCount{};
    bool joined{}, truce{}, secondTip{}, reportReady{};
    // The index is the type: beastExps[2] belongs to type 2. The vector starts empty, so check its
    // size before indexing.
    std::vector<int32_t> beastExps;    // by type
    bool beastsKnown{};
    MESSAGE(10000048)
};

struct STRUCT_NC_FAMILY_WAR_ASK_JOIN { MESSAGE(10000051) };
struct STRUCT_NS_FAMILY_WAR_ASK_JOIN { int32_t result{}; MESSAGE(10000051) };
struct STRUCT_NC_FAMILY_WAR_ASK_LIST_DATA { int32_t lineupKind{}; MESSAGE(10000049) };

struct STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA {
    int32_t result{}, lineupKind{};
    std::vector<STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE> places;
    // The sides are told apart by position alone, so a left side without a beast needs an entry of
    // type -1; otherwise the right beast would move to index 0.
    std::vector<FamilyWarSSCommonData> beasts;    // left, then right
    MESSAGE(10000049)
};

// Both ends carry their own roleId, lineupKind and position, so the message can express a move
// from one line-up to another.
struct STRUCT_NC_FAMILY_WAR_ASK_MAKE_LIST { FamilyWarMakeData from, to; MESSAGE(10000050) };
struct STRUCT_NS_FAMILY_WAR_ASK_MAKE_LIST { int32_t result{}, value1{}; MESSAGE(10000050) };

// Asks for the last season and, under other ids, for the ranks.
struct STRUCT_NC_FAMILY_WAR_ASK_LAST_SEASON { RECORD };

struct STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON {
    CSFamilyWarRankFamilyData champion;
    // The array has three elements whatever was received, so its size does not tell how many
    // members were ranked.
    CSFamilyWarRankRoleData members[3]{};
    MESSAGE(10000052)
};

struct STRUCT_NC_FAMILY_WAR_ASK_RANK_FAMILIY { RECORD };

struct STRUCT_NS_FAMILY_WAR_ASK_RANK_FAMILIY {
    std::vector<CSFamilyWarRankFamilyData> guilds;
    int32_t ownRank{-1};    // from 0, as the next
    // Walked whatever ownRank says, so check ownRank for -1 before showing it.
    CSFamilyWarRankFamilyData own;
    MESSAGE(10000053)
};

struct STRUCT_NC_FAMILY_WAR_ASK_RANK_ROLE { RECORD };

struct STRUCT_NS_FAMILY_WAR_ASK_RANK_ROLE {
    std::vector<CSFamilyWarRankRoleData> members;
    int32_t ownRank{-1};
    CSFamilyWarRankRoleData own;
    MESSAGE(10000054)
};

struct STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA { MESSAGE(10000055) };

struct STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA {
    int32_t prestige{};
    std::string title;
    std::map<int32_t, FamilyWarShengWangExchangeData> offers;
    // Looking up an id with operator[] would insert it as false; find leaves the map as it is.
    std::map<int32_t, bool> exchanged;
    MESSAGE(10000055)
};

struct STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE { int32_t id{}; MESSAGE(10000056) };
// rewards is walked only when result is 0 and otherwise stays empty.
struct STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE { int32_t id{}, result{}; std::vector<RewardItem> rewards; MESSAGE(10000056) };
struct STRUCT_NC_FAMILY_WAR_AUTO_JOIN { bool enabled{}; RECORD };
struct STRUCT_NS_FAMILY_WAR_AUTO_JOIN { bool enabled{}; RECORD };
struct STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_REQUEST { bool yesterday{}; MESSAGE(10000045) };

struct STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE {
    bool yesterday{};
    int32_t result{};
    STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM leftItem, rightItem;
    // The next two fields hang on this one: they are walked only when it is -1. In other cases
    // warType keeps its default 0, which then does not mean that the fights are over.
    int32_t startTime{};      // -1: the fights have begun
    int32_t warType{};        // 0: all over
    int32_t secondsLeft{};    // of this fight
    MESSAGE(10000045)
};

struct STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_REQUEST { int32_t warType{}; MESSAGE(10000046) };

struct STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE {
    int32_t warType{};
    // When false, the names, values and fights below are not walked and keep their defaults.
    bool hasData{};
    std::string leftGuildName, leftFlagWord;
    int32_t leftGuildExp{};
    std::string rightGuildName, rightFlagWord;
    int32_t rightGuildExp{}, value1{}, value2{};
    std::vector<STRUCT_FAMILY_WAR_DETAILS> fights;
    MESSAGE(10000046)
};

struct STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_REQUEST { int32_t warType{}, fightIndex{}; MESSAGE(10000047) };

struct STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE {
    int32_t warType{}, fightIndex{};
    // When false, addScore is not walked, so its 0 is no score.
    bool success{};
    int32_t addScore{};
    PVPFightInfo fight;
    MESSAGE(10000047)
};

}        // namespace protocol
