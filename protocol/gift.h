// Opening gifts and boxes of the bag, codes, pieces and books; claiming the rewards of tasks.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// What the player picked from a gift that lets him choose.
struct RewardChooseItem { int32_t choice{}, count{}; uint8_t kind{}; RECORD FIXED(9) };

// The item is named by its 64-bit uuid, and there is no count of gifts beside it; 5000033 below
// has one. The rewards travel under a third number, 5000034.
struct STRUCT_NC_ROLE_OPEN_GIFTBAG { int64_t itemUuid{}; RewardChooseItem choice; MESSAGE(5000032) };
// Two counts travel here: the message's own and the one inside choice. They are separate fields,
// so setting one leaves the other at 0.
struct STRUCT_NC_ROLE_OEPN_GIFTBAG_MANY { int64_t itemUuid{}; int32_t count{}; RewardChooseItem choice; MESSAGE(5000033) };
// Has no message number of its own, unlike the request above it.
struct STRUCT_NS_ROLE_OEPN_GIFTBAG_MANY { uint8_t value1{}; RECORD };
struct STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE { std::vector<RewardItem> rewards; MESSAGE(5000034) };
struct STRUCT_NS_ROLE_GIFTBAG_CHONGZHI_ITEMS { std::vector<RewardItem> rewards; RECORD };

// Several items and several choices go in one message, but there is one count for the whole of it.
struct STRUCT_NC_ROLE_OPEN_BOXCHOOSE {
    std::vector<int64_t> itemUuids;
    int32_t count{};
    std::vector<RewardChooseItem> choices;
    MESSAGE(5000285)
};

// Shares 5000285 with the request above, so the number alone does not tell which of the two
// layouts applies.
struct STRUCT_NS_ROLE_OPEN_BOXCHOOSE { int32_t result{}; MESSAGE(5000285) };
struct STRUCT_NCS_ROLE_OPEN_BOX_REQUEST { int32_t kind{}, count{}; MESSAGE(5000120) };

// There is no result field: count does that work. A reply of kind 2 with count 0 is a refusal, not
// a success without rewards, so test count before using the list.
struct STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE {
    int32_t kind{};
    int32_t count{};    // 0: refused
    std::vector<RewardItem> rewards;
    int32_t money{};    // shown with them
    MESSAGE(5000120)
};

struct STRUCT_NC_USE_CODE_GIFT { std::string code; MESSAGE(5000104) };
// Judge success by result and not by the list, since an empty list is a state of its own.
struct STRUCT_NS_USE_CODE_GIFT { int32_t result{}; std::vector<RewardItem> rewards; MESSAGE(5000104) };

// A skill book, used in a battle of the campaign.
struct STRUCT_NCS_USE_BOOK_REQUEST { int32_t elite{}, campaignId{}, gateIndex{}, itemId{}; MESSAGE(5000124) };
// Repeats the itemId of the request, but not the campaign or gate; a caller that needs those must
// remember them.
struct STRUCT_NCS_USE_BOOK_RESPONSE { int32_t result{}, itemId{}; MESSAGE(5000124) };

struct STRUCT_NC_ROLE_PIECE_COMPOUND { int64_t itemUuid{}; MESSAGE(5000053) };
struct STRUCT_NS_ROLE_PIECE_COMPOUND { std::vector<RewardItem> rewards; RECORD };

// Tasks and achievements.
struct STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT { uint16_t achievementId{}; MESSAGE(5000045) };
// The id has 16 bits here and 32 bits in the batch below, so an id above 65535 fits only the
// batch.
struct STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE { uint16_t achievementId{}; bool success{}; MESSAGE(5000045) };
struct STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT { std::vector<int32_t> achievementIds; MESSAGE(5000584) };

// One success flag covers the whole list; there is no result for a single id.
struct STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT_RTN {
    std::vector<int32_t> achievementIds;
    bool success{};
    MESSAGE(5000584)
};

struct STRUCT_NC_TAKE_ACHIEVEMENT_BOX { int32_t box{}; MESSAGE(5000140) };
// The box number comes back beside the result, so the answer can be matched with the box asked
// for.
struct STRUCT_NS_TAKE_ACHIEVEMENT_BOX { int32_t result{}, box{}; std::vector<RewardItem> rewards; MESSAGE(5000140) };

struct STRUCT_NCS_ROLE_OFFICER_PROMOTE_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_OFFICER_PROMOTE_RESPONSE { bool success{}; RECORD };

}        // namespace protocol
