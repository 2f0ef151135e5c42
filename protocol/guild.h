// Guilds: the hall, members and posts, applicants, prayers, the stage of heroes, ranks, the log, mail, name and flag.
#pragma once

#include "protocol/chat.h"

namespace protocol {

// Called "family" here. Posts: 0 leader, 1 strategist, 2 elite, 3 member. The flag word is the one character on the banner.

struct CSFamilyCommon {
    // 64 bits, unlike the 32-bit roleId of a player; do not store it in an int32_t.
    int64_t guildId{};
    std::string name, flagWord;
    // joinMode and joinLevel are what the leader's settings message changes, and there they stand
    // in the opposite order.
    int32_t exp{}, joinMode{}, joinLevel{}, memberCount{}, funds{}, applicantCount{};
    int32_t groupId{};    // of the guild's chat
    std::string groupKey, groupName;
    int32_t activity{}, expToday{};    // both of today
    RECORD
};

// The hall's view of a guild: the common part plus the notice, which the guild list leaves out.
struct CSFamilyData { CSFamilyCommon common; std::string notice; RECORD };

// One person, as a member or as an applicant. Since both lists use it, a filled post does not by
// itself prove membership; the list it came in does.
struct CSFamilyerData {
    int32_t roleId{}, post{}, contribution{};
    std::string name;
    int32_t level{}, power{}, headId{}, headFrameId{};
    // The sign carries meaning: 3600 is an hour away, while 0 and -1 both mean online. Test for
    // above 0 before turning it into a time.
    int32_t offlineSeconds{};        // 0 or less: online
    int32_t value1{};
    std::vector<int32_t> heroIds;    // the line-up
    int32_t weekActivity{}, titleId{};
    RECORD
};

// One place on the stage. Places are sent whether taken or not, and a free one has the same fields
// as a taken one.
struct CSFamilyHeroStar {
    std::string name;
    int32_t level{}, power{};
    // The hero's kind of id, not the 64-bit heroUuid that a player sends to join.
    int32_t heroId{};    // 0: a free place
    bool taken{};
    int32_t titleId{};
    RECORD
};

struct FAMILYRANKINFO { int64_t guildId{}; std::string name, flagWord; int32_t exp{}, memberCount{}, power{}, weekExp{}; RECORD };

struct STRUCT_NC_FAMILY_ASK_FAMILY_DATA { MESSAGE(10000000) };

// Everything the hall needs in one answer, with the player's own state of today next to the
// guild's data.
struct STRUCT_NS_FAMILY_ASK_FAMILY_DATA {
    CSFamilyData guild;
    int32_t post{};
    int32_t prayers{};                     // used today
    int32_t guildCoins{};
    // The index is the meaning, so entries cannot be reordered. For example flags[2] is news of
    // the campaign and flags[5] is news of the war.
    bool flags[7]{};                       // news: 0 prayers, 1 stage, 2 campaign, 3 beasts, 4 to 6 war
    int32_t warSeconds{};                  // until the guild war
    bool rankPay{};                        // for his military rank, today
    // The default is -1 because a plain 0 would not mean none; a fresh object thus says that
    // nothing was donated.
    int32_t donationToday{-1};             // its kind; -1: none
    std::vector<int32_t> activityTaken;    // ids of rewards
    MESSAGE(10000000)
};

struct STRUCT_NC_FAMILY_ASK_FAMILY_LIST { MESSAGE(10000001) };

// The same answer tells which of these guilds the player has applied to, by matching applied with
// the guildId of each entry.
struct STRUCT_NS_FAMILY_ASK_FAMILY_LIST {
    std::vector<CSFamilyCommon> guilds;
    std::vector<int64_t> applied;    // guild ids
    int32_t joinSeconds{};           // until the player may apply again
    MESSAGE(10000001)
};

struct STRUCT_NC_FAMILY_ASK_FAMILYER_LIST { MESSAGE(10000002) };
struct STRUCT_NS_FAMILY_ASK_FAMILYER_LIST { std::vector<CSFamilyerData> members; MESSAGE(10000002) };
struct STRUCT_NC_FAMILY_CREATE_FAMILY { std::string name, flagWord; MESSAGE(10000003) };
// Only a result comes back, without the id of the new guild; that is found in the guild data,
// 10000000.
struct STRUCT_NS_FAMILY_CREATE_FAMILY { int32_t result{}; MESSAGE(10000003) };
struct STRUCT_NC_FAMILY_JOIN_FAMILY { int64_t guildId{}; MESSAGE(10000004) };
struct STRUCT_NS_FAMILY_JOIN_FAMILY { int32_t result{}; MESSAGE(10000004) };
struct STRUCT_NC_FAMILY_QUIT_FAMILY { MESSAGE(10000005) };
struct STRUCT_NS_FAMILY_QUIT_FAMILY { int32_t result{}; MESSAGE(10000005) };
// The flow record is of a type that reaches this header through chat.h, which is why chat.h is
// included.
struct STRUCT_NC_FAMILY_EDIT_PUBLIC { std::string notice; STRUCT_NC_ROLE_SEC_TALK_FLOW flow; MESSAGE(10000006) };
struct STRUCT_NS_FAMILY_EDIT_PUBLIC { int32_t result{}; MESSAGE(10000006) };
// Level and mode are always sent together, so a caller that changes one must fill in the present
// value of the other, or it goes out as 0.
struct STRUCT_NC_FAMILY_EDIT_SET { int32_t joinLevel{}, joinMode{}; MESSAGE(10000007) };
struct STRUCT_NS_FAMILY_EDIT_SET { int32_t result{}; MESSAGE(10000007) };
// accept is false by default: a request where it was forgotten is a rejection.
struct STRUCT_NC_FAMILY_EDIT_APPLY { int32_t roleId{}; bool accept{}; MESSAGE(10000008) };
struct STRUCT_NS_FAMILY_EDIT_APPLY { int32_t result{}; MESSAGE(10000008) };
struct STRUCT_NC_FAMILY_EDIT_REMOVE { int32_t roleId{}; MESSAGE(10000009) };
struct STRUCT_NS_FAMILY_EDIT_REMOVE { int32_t result{}; MESSAGE(10000009) };
// post uses the numbers above, where 0 is the leader. That is also the default, so a forgotten
// post names the highest one.
struct STRUCT_NC_FAMILY_EDIT_JOB { int32_t roleId{}, post{}; MESSAGE(10000010) };
struct STRUCT_NS_FAMILY_EDIT_JOB { int32_t result{}; MESSAGE(10000010) };
struct STRUCT_NC_FAMILY_ASK_APPLY_LIST { MESSAGE(10000011) };
struct STRUCT_NS_FAMILY_ASK_APPLY_LIST { std::vector<CSFamilyerData> applicants; MESSAGE(10000011) };

struct STRUCT_NC_FAMILY_FANS {
    int32_t roleId{};
    // False by default, which means gold.
    bool silver{};    // rather than gold
    MESSAGE(10000012)
};

struct STRUCT_NS_FAMILY_FANS { int32_t result{}; MESSAGE(10000012) };
struct STRUCT_NC_FAMILY_ASK_FANS_DATA { MESSAGE(10000013) };

// Three separate counts: prayers made, prayers received, and gifts not yet fetched. Only the last
// tells whether there is something to take with 10000014.
struct STRUCT_NS_FAMILY_ASK_FANS_DATA {
    int32_t prayers{};    // used today
    int32_t received{};
    int32_t gifts{};      // that wait
    MESSAGE(10000013)
};

struct STRUCT_NC_FAMILI_GET_FANS { MESSAGE(10000014) };
struct STRUCT_NS_FAMILI_GET_FANS { int32_t result{}; MESSAGE(10000014) };
struct STRUCT_NC_FAMILY_ASK_HERO_STAR_DATA { MESSAGE(10000015) };

struct STRUCT_NS_FAMILY_ASK_HERO_STAR_DATA {
    std::vector<CSFamilyHeroStar> places;
    int32_t joins{};
    bool joined{};
    MESSAGE(10000015)
};

// Names the hero by uuid, as a player may own heroes that a plain id would not tell apart.
struct STRUCT_NC_FAMILY_JOIN_HERO_STAR { int32_t position{}; int64_t heroUuid{}; MESSAGE(10000016) };
struct STRUCT_NS_FAMILY_JOIN_HERO_STAR { int32_t result{}; MESSAGE(10000016) };
// Has a number from the 5000000 range, though it stands among guild messages; it brings the new
// amount and not a difference.
struct NS_ROLE_FAMILY_JUNTUANBI_CHANGE_RESPON { int32_t guildCoins{}; MESSAGE(5000272) };
// The numbers 10000017 to 10000022 that are passed over here belong to the guild's campaign, so
// look in guildcampaign.h before giving out a new one.
struct STRUCT_NC_FAMILY_ASK_RANK { MESSAGE(10000023) };

struct STRUCT_NS_FAMILY_ASK_RANK {
    std::vector<FAMILYRANKINFO> guilds;
    int32_t expRank{}, powerRank{};
    // Add 1 to show it: 0 is the first place and 4 the fifth. Test for -1 first, or a guild
    // without a rank would be shown as place 0.
    int32_t weekExpRank{};    // from 0; -1: none
    FAMILYRANKINFO own;
    MESSAGE(10000023)
};

// The texts are a list and kind says which sort of entry they belong to, so neither is complete
// without the other.
struct csFamilyLogData {
    int32_t time{};
    int32_t kind{};    // 1 to 12
    std::vector<std::string> texts;
    RECORD
};

struct STRUCT_NC_FAMILY_ASK_LOG { MESSAGE(10000057) };

struct STRUCT_NS_FAMILY_ASK_LOG {
    // The newest entry is the last one; a view with the newest on top must go through the list
    // backwards.
    std::vector<csFamilyLogData> logs;    // oldest first
    MESSAGE(10000057)
};

struct STRUCT_NC_FAMILY_ASK_MAIL_DATA { MESSAGE(10000058) };
struct STRUCT_NS_FAMILY_ASK_MAIL_DATA { int32_t left{}, price{}; MESSAGE(10000058) };
struct STRUCT_NC_FAMILY_SEND_MAIL { std::string text; MESSAGE(10000059) };
struct STRUCT_NS_FAMILY_SEND_MAIL { int32_t result{}; MESSAGE(10000059) };
struct STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA { RECORD };

// Look at free before price: while free is above 0 the change costs nothing, whatever price says.
struct STRUCT_NS_FAMILY_ASK_CHANGE_NAME_DATA {
    int32_t value1{};
    int32_t free{};    // changes left that cost nothing
    int32_t price{};
    MESSAGE(10000060)
};

struct STRUCT_NC_FAMILY_CHANGE_NAME { std::string name; MESSAGE(10000061) };

struct STRUCT_NS_FAMILY_CHANGE_NAME {
    int32_t result{};
    // Sent with success and refusal alike, so result must be read to know which of them it goes
    // with.
    int32_t secondsLeft{};    // until the next change
    MESSAGE(10000061)
};

struct STRUCT_NC_FAMILY_ASK_CHANGE_FLAG_DATA { MESSAGE(10000062) };
// The same three fields as for the name, but counted for the flag.
struct STRUCT_NS_FAMILY_ASK_CHANGE_FLAG_DATA { int32_t value1{}, free{}, price{}; MESSAGE(10000062) };
struct STRUCT_NC_FAMILY_CHANGE_FLAG { std::string flagWord; MESSAGE(10000063) };
struct STRUCT_NS_FAMILY_CHANGE_FLAG { int32_t result{}, secondsLeft{}; MESSAGE(10000063) };

}        // namespace protocol
