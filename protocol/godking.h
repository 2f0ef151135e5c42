// The god king: a player of one server, fought by players of all servers.
#pragma once

#include "protocol/demongod.h"

namespace protocol {

// One player as the boss. The walk stops after roleId when it is 0, so the defaults here are what
// a reader of a fresh record then finds.
struct CROSS_SHENWANG_ROLEINFO {
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    int32_t serverId{};
    std::string name;
    int64_t value1{};
    std::string guildName;
    int32_t value2{};
    // Covers the current bar only, so it must be read with barHpMax and barsLeft. With barHp 400
    // and barHpMax 1000 the current bar stands at 40 %, however many bars are left.
    int32_t barHp{};                    // left in the current bar
    int32_t barsLeft{}, barHpMax{}, addHpCount{}, nextAddHpTime{};
    RECORD
};

// One player in a damage list; also used for the supported player and for one's own places, where
// roleId 0 stands for no entry.
struct CROSS_SHENWANG_DAMAGE_RANKINFO {
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    int32_t serverId{}, rank{};
    std::string name;
    int64_t value1{};
    std::string value2;
    int32_t fightPower{}, supporters{}, level{}, damage{}, value4{}, headId{}, titleId{}, headFrameId{};
    RECORD
};

// One guild in a damage list. Its damage has 64 bits, while that of a single player above has 32;
// keep the wider type when adding up or comparing the two.
struct CROSS_SHENWANG_DAMAGE_ARMY_RANKINFO {
    int64_t guildId{};                  // 0: none, and nothing else follows
    int32_t serverId{}, rank{};
    std::string guildName;
    int64_t damage{};
    int32_t value1{};
    RECORD
};

struct STRUCT_NCS_CROSS_SHENWANG_INFO_REQUEST { MESSAGE(12000023) };

// The whole picture of the event in one answer: phase, inspiration, boss, lists and the player's
// own places. It shares its number with the empty request above.
struct STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE {
    int32_t state{};                    // 0 no data, 1 support, 2 preparation, 3 fight
    int32_t phaseSeconds{}, selfInspireCount{}, guildInspireCount{}, guildInspireTotal{}, days{}, reliveTime{};
    int32_t value1{};
    // Decides whether the two fields after it travel. When it is false they keep their defaults in
    // a fresh object.
    bool autoFight{};
    int32_t autoInspireCount{}, value2{};
    CROSS_SHENWANG_ROLEINFO boss;
    CROSS_SHENWANG_DAMAGE_RANKINFO supportTarget;
    // Two lists of the same record type, walked today's first. Swapping them would still compile
    // and would exchange the lists unnoticed.
    std::vector<CROSS_SHENWANG_DAMAGE_RANKINFO> todayRanks, totalRanks;
    std::vector<CROSS_SHENWANG_DAMAGE_ARMY_RANKINFO> guildRanks;
    // Own places come apart from the lists, so a player need not be found in todayRanks or
    // totalRanks to learn his standing.
    CROSS_SHENWANG_DAMAGE_RANKINFO myToday, myTotal;
    CROSS_SHENWANG_DAMAGE_ARMY_RANKINFO myGuild;
    MESSAGE(12000023) EVENT
};

// A short state of the event without boss or lists. There is no request with this number here.
struct STRUCT_NS_CROSS_SHENWANG_STATUS {
    int32_t state{};
    int32_t openTime{};                 // 0 or less: not planned
    bool supported{};
    // A number tested as above 0, not a flag like supported before it; a negative value therefore
    // also forbids.
    int32_t supportable{};              // above 0: supporting is allowed
    bool autoFight{};
    // These count upwards, what was used and what was bought. The limit is not in the message, so
    // what is left cannot be had from these fields alone.
    int32_t usedFightTimes{}, boughtFightTimes{}, usedAddHpTimes{};
    MESSAGE(12000030)
};

// Brings openTime alone, a field that the status above also has, so the other seven status fields
// are not touched by it.
struct STRUCT_NCS_CROSS_SHENWANG_UPDATEOPENTIME { int32_t openTime{}; MESSAGE(12000036) };

// Names the boss without the rule of the zero key: all five fields are walked whatever roleId is.
struct STRUCT_NS_CROSS_SHENWANG_NEWBOSSNAME_RESPONSE {
    std::string name;
    int32_t roleId{}, serverId{}, headId{}, headFrameId{};
    MESSAGE(12000033)
};

struct STRUCT_NCS_CROSS_SHENWANG_HARM_RESPONSE { MoShenHarmData harm; MESSAGE(12000034) };

// The hall of former god kings.
struct CROSS_SHENWANG_GET_MOSHENDIAN_DATA {
    // The key of the entry, tested before the rest is walked. The 0 entry can stand within the
    // list, so test it before showing a name.
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    int32_t serverId{}, rank{};
    std::string name;
    int32_t headId{};
    int64_t value1{};
    std::string value2;
    int32_t level{}, kingCount{}, titleCount{}, headFrameId{}, titleId{};
    RECORD
};

// Has no fields; the number is the whole question, and the answer has the same one.
struct STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_REQUEST { MESSAGE(12000024) };

struct STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_RESPONSE {
    std::vector<CROSS_SHENWANG_GET_MOSHENDIAN_DATA> entries;
    MESSAGE(12000024) EVENT
};

// Supporting a player.
struct CROSS_SHENWANG_SUPPORT_ROLE_INFO {
    // The same key, with serverId, goes into the support request.
    int32_t roleId{};                   // 0: nobody, and nothing else follows
    int32_t serverId{};
    std::string name;
    int32_t headId{};
    int64_t value1{};
    std::string guildName;
    int32_t value2{}, value3{}, value4{}, supportCount{}, titleId{}, headFrameId{};
    RECORD
};

struct STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_REQUEST { MESSAGE(12000025) };

struct STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_RESPONSE {
    std::vector<CROSS_SHENWANG_SUPPORT_ROLE_INFO> candidates;
    MESSAGE(12000025) EVENT
};

// A player is named by roleId together with serverId, since players of all servers take part.
struct STRUCT_NCS_CROSS_SHENWANG_SUPPORT_REQUEST { int32_t roleId{}, serverId{}; MESSAGE(12000026) };

struct STRUCT_NCS_CROSS_SHENWANG_SUPPORT_RESPONSE {
    int32_t roleId{}, serverId{}, result{};
    // Filled only with result 0. After a refusal it holds its defaults in a fresh object, and its
    // roleId 0 then reads as nobody.
    CROSS_SHENWANG_DAMAGE_RANKINFO supportTarget;
    MESSAGE(12000026)
};

// Fighting.
struct STRUCT_NCS_CROSS_SHENWANG_GUWU_REQUEST {
    int32_t inspireKind{};              // 0 for the player, 1 for the guild
    MESSAGE(12000027)
};

// value1 and result are walked in any case, the three counters only with result 0. They are totals
// to be taken over as they stand in selfInspireCount and its neighbours of the big answer.
struct STRUCT_NCS_CROSS_SHENWANG_GUWU_RESPONSE {
    int32_t value1{}, result{}, selfInspireCount{}, guildInspireCount{}, guildInspireTotal{};
    MESSAGE(12000027)
};

struct STRUCT_NCS_CROSS_SHENWANG_FIGHT_REQUEST { MESSAGE(12000028) };

// Everything after result belongs to a fight that took place and is absent otherwise. Test result
// before reading the ranks, as 0 and 0 may just be defaults.
struct STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE {
    int32_t result{};
    PVPFightInfo fight;
    PVP_LIST_INFO_HERO_INFO hero;
    int32_t rankBefore{}, rankAfter{};
    MESSAGE(12000028)
};

struct STRUCT_NCS_CROSS_SHENWANG_ADD_HP_REQUEST { MESSAGE(12000029) };
struct STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE { int32_t result{}; MESSAGE(12000029) };
struct STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_REQUEST { MESSAGE(12000035) };
struct STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE { int32_t result{}, boughtFightTimes{}; MESSAGE(12000035) };
// The request has the number of inspirations but no on or off flag; switching off is a message of
// its own, 12000032.
struct STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_REQUEST { int32_t autoInspireCount{}; MESSAGE(12000031) };
struct STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_RESPONSE { int32_t result{}; MESSAGE(12000031) };
struct STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_REQUEST { MESSAGE(12000032) };
// The refund is walked whatever the result is, so look at result first.
struct STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_RESPONSE { int32_t result{}, refund{}; MESSAGE(12000032) };

}        // namespace protocol
