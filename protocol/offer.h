// What players buy or get for paying and staying: recharge gifts, packs on sale, cards, the share event.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// Carries the claims and purchases a client asks for, the answers with what was granted, and the
// state of the offers. A claim and its answer usually share a message number, while state records
// such as the pack lists have numbers of their own. Result codes do not share one meaning: at
// least one answer counts 1 as success, and some answers have no result field at all. Rewards
// travel as a list, so a grant can hold several items or none.
struct STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT {
    int32_t gift{};    // 0, or 1 to 3 for a recharge of a hundred
    MESSAGE(5000446)
};

struct STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT_RTN { int32_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000446) };

// Here 1 is success.
struct STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT { MESSAGE(5000447) };
struct STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT_RTN { int32_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000447) };

struct totalCostList { int32_t cost{}; std::vector<RewardItem> rewards; RECORD };
struct STRUCT_NCS_ROLE_TOTAL_COST_SEND_DATA_RTN { std::vector<totalCostList> levels; MESSAGE(5000449) };
// The cost is the only field, so a level is claimed by its amount and not by its place in the
// list.
struct STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD { int32_t cost{}; MESSAGE(5000450) };
struct STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD_RTN { int32_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000450) };
struct STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT { int32_t level{}; MESSAGE(5000479) };
// There is no result code; the answer holds just the level and the rewards.
struct STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT_RTN { int32_t level{}; std::vector<RewardItem> rewards; MESSAGE(5000479) };

// Packs on sale.
struct TeHuiGiftStaticTableData { int32_t id{}; RECORD FIXED(4) };

struct TeHuiGiftData {
    bool boxTaken{};                      // today's free one
    std::map<int32_t, int32_t> counts;    // bought in their period, by recharge kind
    int32_t weekEnd{}, monthEnd{};
    RECORD
};

struct STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT { MESSAGE(5000451) };
struct STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT_RTN { int32_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000451) };
struct STRUCT_NCS_ROLE_TEHUI_STATICDATA_RTN { std::vector<TeHuiGiftStaticTableData> packs; MESSAGE(5000452) };
struct STRUCT_NCS_ROLE_TEHUI_RECHARGE_GIFT { std::vector<RewardItem> rewards; MESSAGE(5000453) };
struct STRUCT_NCS_ROLE_TEHUI_DATA_RTN { TeHuiGiftData state; MESSAGE(5000454) };
struct STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT { int32_t id{}; MESSAGE(5000532) };
struct STRUCT_NCS_ROLE_TEHUIGIFT_GETGIFT_RTN { int32_t result{}, id{}; std::vector<RewardItem> rewards; MESSAGE(5000532) };
// Two 4-byte numbers and one byte for bought make the 9, where sizeof would usually give 12.
struct LimitTimeGiftData { int32_t id{}, endTime{}; bool bought{}; RECORD FIXED(9) };
// The id is held twice, as the map key and inside the pack, so whoever fills the map must keep the
// two equal.
struct STRUCT_NCS_ROLE_LIMITTIMEGIFT_INFO { std::map<int32_t, LimitTimeGiftData> packs; MESSAGE(5000487) };
struct STRUCT_NCS_ROLE_LIMITTIMEGIFT_ADDNEW { LimitTimeGiftData pack; MESSAGE(5000488) };
struct STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY { int32_t id{}, option{}; MESSAGE(5000489) };
// The id and option come back, which lets the receiver match the answer to the pack and choice it
// was for.
struct STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN { int32_t result{}, id{}, option{}; MESSAGE(5000489) };

struct STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_REQUEST { MESSAGE(5000204) };
struct STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_RESPONSE { int32_t result{}; MESSAGE(5000204) };

struct STRUCT_NS_ROLE_ONLINEVIP_DATA {
    int32_t seconds{};    // online until now
    bool taken{};
    MESSAGE(5000528)
};

struct STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT { MESSAGE(5000529) };
struct STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT_RTN { int32_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000529) };

// In the answer an id of 0 means failure.
struct STRUCT_NCS_GET_SHARE_REWARD { int32_t id{}; MESSAGE(5000427) };
struct STRUCT_NCS_OPEN_FIRST_RECHARGE { RECORD };

}        // namespace protocol
