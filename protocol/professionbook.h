// Books of the professions: the holes they are set into, and the gold palace where they are found.
#pragma once

#include "protocol/bookhole.h"
#include "protocol/reward.h"

namespace protocol {

// Carries the requests for opening, raising, filling and emptying book holes and for merging
// books, then those of the gold palace where books are found. Books are named by a 64-bit uuid and
// holes by a 32-bit id, and a numbered request shares its message number with its answer. The hole
// answers return only a result code, and the holes themselves travel in a HoleDBBlob record.
struct STRUCT_NCS_BOOKHOLE_OPENHOLE { int32_t holeId{}; MESSAGE(14000000) };

struct STRUCT_NCS_BOOKHOLE_OPENHOLE_RETURN {
    int32_t result{};                   // 110: another hole comes first
    MESSAGE(14000000)
};

struct STRUCT_NCS_BOOKHOLE_HOLEUP { int32_t holeId{}, grade{}; MESSAGE(14000001) };
struct STRUCT_NCS_BOOKHOLE_HOLEUP_RETURN { int32_t result{}; MESSAGE(14000001) };
struct STRUCT_NCS_BOOKHOLE_FILLHOLE { int32_t holeId{}; int64_t uuid{}; MESSAGE(14000002) };
struct STRUCT_NCS_BOOKHOLE_FILLHOLE_RETURN { int32_t result{}; MESSAGE(14000002) };
struct STRUCT_NCS_BOOKHOLE_UNLOAD { int32_t holeId{}; int64_t uuid{}; MESSAGE(14000003) };
struct STRUCT_NCS_BOOKHOLE_UNLOAD_RETURN { int32_t result{}; MESSAGE(14000003) };
// Both are uuids of the same type, so swapping them still compiles but names the wrong book as the
// one eaten.
struct STRUCT_NCS_BOOKHOLE_BOOKUP { int64_t eater{}, eaten{}; MESSAGE(14000004) };
struct STRUCT_NCS_BOOKHOLE_BOOKUP_RETURN { int32_t result{}; MESSAGE(14000004) };
// One eater takes a whole list, and the single result in the answer does not tell the entries
// apart.
struct STRUCT_NCS_BOOKHOLE_BOOKUP_ALL { int64_t eater{}; std::vector<int64_t> eaten; MESSAGE(14000005) EVENT };
struct STRUCT_NCS_BOOKHOLE_BOOKUP_ALL_RETURN { int32_t result{}; MESSAGE(14000005) };
struct STRUCT_NS_BOOKHOLE_GOlDPALACE { HoleDBBlob holes; MESSAGE(14000007) };

// The gold palace.
struct STRUCT_NCS_BOOKHOLE_GOlDPALACE_ACTIVITY_TIME { MESSAGE(14000006) };
struct STRUCT_NCS_BOOKHOLE_GOlDPALACE_ACTIVITY_TIME_RETURN { int32_t discountTime{}; MESSAGE(14000006) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_GEZI { RECORD };
// The request has no message number, while this answer has one.
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_GEZI_RETURN { int32_t lightSequenceId{}, lightPosition{}; MESSAGE(14000009) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN { MESSAGE(14000010) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_RETURN { int32_t result{}; RewardItem reward; MESSAGE(14000010) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL { MESSAGE(14000011) };

struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL_RETURN {
    int32_t result{};                   // means something only when nothing was found
    // Look here first: a map that is not empty means a find, whatever result says.
    std::map<int32_t, RewardItem> found;
    MESSAGE(14000011) EVENT
};

struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_REQUEST { int64_t uuid{}; MESSAGE(14000012) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_RESPONSE { int32_t result{}; MESSAGE(14000012) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_All_REQUEST { MESSAGE(14000013) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_All_RESPONSE { int32_t result{}; MESSAGE(14000013) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK { int64_t uuid{}; MESSAGE(14000014) };
// The lock and unlock answers have the same fields, so only the message number tells which was
// asked for.
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK_RETURN { int32_t result{}, locked{}; MESSAGE(14000014) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK { int64_t uuid{}; MESSAGE(14000015) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK_RETURN { int32_t result{}, locked{}; MESSAGE(14000015) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_REQUEST { int32_t rowId{}, count{}; MESSAGE(14000016) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_RESPONSE { int32_t result{}; RewardItem reward; MESSAGE(14000016) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE { MESSAGE(14000018) };

struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE_RETURN {
    int32_t result{};
    std::vector<RewardItem> rewards;
    int32_t secretCount{};
    MESSAGE(14000018) EVENT
};

// Sends alone the count that also closes the choice answer.
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_POSITION { int32_t secretCount{}; MESSAGE(14000017) };
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_INFO_REQUEST { RECORD };

// Neither this answer nor its request has a message number.
struct STRUCT_NSC_BOOKHOLE_GOlDPALACE_INFO_RESPONSE {
    std::map<int32_t, int64_t> value1;
    int32_t value2{}, value3{}, value4{}, value5{}, value6{};
    RECORD EVENT
};

}        // namespace protocol
