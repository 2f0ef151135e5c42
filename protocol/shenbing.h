// Divine weapons of two kinds: SHEN_BING, known by id, belong to the role; SHENBING are items of the bag that heroes wear.
#pragma once

#include "protocol/reward.h"
#include "protocol/rolestate.h"

namespace protocol {

// The whole record with its id inside, enough to replace one entry of the map that the role sync
// holds by id.
struct STRUCT_NS_ROLE_SHEN_BING_PUSH_DATA { ShenBingInfoClient shenBing; MESSAGE(5000251) };
struct STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_REQUEST { int32_t id{}, count{}; MESSAGE(5000252) };
// Until it is filled, shenBing has id 0 and its slots at -1, closed; stored by id, such a record
// would make an entry 0.
struct STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_RESPONSE { int32_t result{}; ShenBingInfoClient shenBing; MESSAGE(5000252) };
// The fields are the same as in 5000382, so the type picked decides whether skill B or skill C is
// chosen.
struct STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLB_REQUEST { int32_t id{}, skillId{}; MESSAGE(5000287) };
struct STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLB_RESPONSE { int32_t result{}; ShenBingInfoClient shenBing; MESSAGE(5000287) };
struct STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLC_REQUEST { int32_t id{}, skillId{}; MESSAGE(5000382) };
struct STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLC_RESPONSE { int32_t result{}; ShenBingInfoClient shenBing; MESSAGE(5000382) };
struct STRUCT_NCS_ROLE_SHEN_BING_COLLECT_OPEN { bool open{}; MESSAGE(5000290) };
struct STRUCT_NCS_ROLE_SHEN_BING_COLLECT_REFRESH { bool open{}; MESSAGE(5000291) };
// This record and the next three have no message number, and the two requests among them name an
// item uuid where those above name the id.
struct STRUCT_NCS_ROLE_SHEN_BING_ADD_STAR_EXP_REQUEST { int64_t itemUuid{}; int32_t count{}; RECORD };
struct STRUCT_NCS_ROLE_SHEN_BING_ADD_STAR_EXP_RESPONSE { int32_t result{}; ShenBingInfoClient shenBing; RECORD };
struct STRUCT_NCS_ROLE_SHEN_BING_TUPO_REQUEST { int64_t itemUuid{}; RECORD };
struct STRUCT_NCS_ROLE_SHEN_BING_TUPO_RESPONSE { int32_t result{}; ShenBingInfoClient shenBing; RECORD };

// Both uuids are int64_t, so swapped values compile without complaint; the hero comes first.
struct STRUCT_NCS_ROLE_SHENBING_UP_REQUEST { int64_t heroUuid{}, shenBingUuid{}; MESSAGE(5000498) };
// Repeats both uuids, so hero and weapon can be updated without remembering the request.
struct STRUCT_NCS_ROLE_SHENBING_UP_RESPONSE { int32_t result{}; int64_t heroUuid{}, shenBingUuid{}; MESSAGE(5000498) };
struct STRUCT_NCS_ROLE_SHENBING_DOWN_REQUEST { int64_t heroUuid{}, shenBingUuid{}; MESSAGE(5000499) };
struct STRUCT_NCS_ROLE_SHENBING_DOWN_RESPONSE { int32_t result{}; int64_t heroUuid{}, shenBingUuid{}; MESSAGE(5000499) };
struct STRUCT_NCS_ROLE_SHENBING_STAR_REQUEST { int64_t shenBingUuid{}; MESSAGE(5000500) };
// The uuid comes before result here, the other way round from 5000498 and 5000499.
struct STRUCT_NCS_ROLE_SHENBING_STAR_RESPONSE { int64_t shenBingUuid{}; int32_t result{}; MESSAGE(5000500) };
// Materials are plain uuids without counts, unlike the maps of 5000591.
struct STRUCT_NCS_ROLE_SHENBING_JIE_REQUEST { int64_t shenBingUuid{}; std::vector<int64_t> materials; MESSAGE(5000501) };

struct STRUCT_NCS_ROLE_SHENBING_JIE_RESPONSE {
    int64_t shenBingUuid{};
    int32_t result{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000501)
};

// The two material lists stay apart in the message, so it matters which one a uuid goes into.
struct STRUCT_NCS_ROLE_SHENBING_JUEXING { int64_t shenBingUuid{}; std::vector<int64_t> materials1, materials2; MESSAGE(5000581) };

struct STRUCT_NCS_ROLE_SHENBING_JUEXING_RESPONSE {
    int64_t shenBingUuid{};
    int32_t result{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000581)
};

struct STRUCT_NCS_ROLE_SHENBING_INSCRIPTION { int64_t shenBingUuid{}; MESSAGE(5000590) };
struct STRUCT_NCS_ROLE_SHENBING_INSCRIPTION_RTN { int64_t shenBingUuid{}; int32_t result{}; MESSAGE(5000590) };

struct STRUCT_NCS_ROLE_SHENBING_FORGING {
    int64_t shenBingUuid{};
    // A map holds a uuid once, so amounts of one stack must be added up first: 3 and 2 make one
    // entry of 5, while a second insert of the same key would be ignored.
    std::map<int64_t, int32_t> materials1, materials2;
    std::map<int64_t, int32_t> materials3;    // counts by uuid
    MESSAGE(5000591)
};

// rewards comes before result here, unlike in 5000581 and 5000502.
struct STRUCT_NCS_ROLE_SHENBING_FORGING_RTN {
    int64_t shenBingUuid{};
    std::vector<RewardItem> rewards;
    int32_t result{};
    MESSAGE(5000591)
};

struct STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_REQUEST { int64_t shenBingUuid{}; MESSAGE(5000502) };

struct STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_RESPONSE {
    int64_t shenBingUuid{};
    int32_t result{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000502)
};

// Several weapons go in one request, and the answer has one result and one list of rewards for all
// of them.
struct STRUCT_NCS_ROLE_SHENBING_FENJIE_REQUEST { std::vector<int64_t> shenBingUuids; MESSAGE(5000503) };
// No uuids come back, so the receiver must know from elsewhere which weapons are meant.
struct STRUCT_NCS_ROLE_SHENBING_FENJIE_RESPONSE { int32_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000503) };

// Boxes of divine weapons: the weapon wished for, and opening 1 or 10.
struct STRUCT_NCS_ROLE_SHENBINGBOX_HERO { int32_t choice{}; MESSAGE(5000504) };
struct STRUCT_NCS_ROLE_SHENGBINGBOX { int32_t opened{}; MESSAGE(5000507) };
struct STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX { int32_t count{}; MESSAGE(5000505) };
// count and the length of rewards are separate values; loop over rewards by its own size.
struct STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX_RTN { int32_t count{}; std::vector<RewardItem> rewards; MESSAGE(5000505) };

// The event in which boxes give a score to exchange.
struct STRUCT_NCS_ROLE_SHENBINGSCORE_DATA { RECORD };

struct STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN {
    int32_t score{};
    std::map<int32_t, int32_t> exchanges;    // times by row
    // With times in seconds, 30 days are 30 * 86400 = 2592000, so the card ends at monthCardTime +
    // 2592000.
    int32_t monthCardTime{};                 // bought then; runs 30 days
    // A time instead of a flag: whether today's gift is taken follows from comparing days, with no
    // reset at midnight.
    int32_t monthCardTaken{};                // time of the last daily gift
    MESSAGE(5000580)
};

// count lets one request make the same exchange several times.
struct STRUCT_NCS_ROLE_SHENBINGSCORE { int32_t id{}, count{}; MESSAGE(5000579) };

struct STRUCT_NCS_ROLE_SHENBINGSCORE_RTN {
    int32_t result{}, value1{}, value2{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000579)
};

struct STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT { MESSAGE(5000582) };

// Brings monthCardTaken back, so the value from 5000580 can be renewed without asking for all the
// data again.
struct STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT_RTN {
    int32_t result{}, monthCardTaken{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000582)
};

}        // namespace protocol
