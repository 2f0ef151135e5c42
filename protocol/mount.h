// Mounts, which these records call flags, and the lord's war flag, called ZHANQI.
#pragma once

#include "protocol/record.h"

namespace protocol {

// Defines the requests and answers for putting a mount in a position, taking it down and improving
// it, and for adding experience to the war flag. A request and its answer carry the same message
// number, so the number alone does not tell which of the two has arrived. Mounts are named by a
// 64-bit uuid, while the war flag has none in its records.
struct STRUCT_NCS_ROLE_FLAG_UP_REQUEST { int64_t mountUuid{}; uint8_t position{}; MESSAGE(5000025) };
struct STRUCT_NCS_ROLE_FLAG_UP_RESPONSE { int64_t mountUuid{}; uint8_t position{}; MESSAGE(5000025) };
struct STRUCT_NCS_ROLE_FLAG_DOWN_REQUEST { int64_t mountUuid{}; MESSAGE(5000026) };
struct STRUCT_NCS_ROLE_FLAG_DOWN_RESPONSE { int64_t mountUuid{}; MESSAGE(5000026) };

struct STRUCT_NCS_ROLE_FLAG_COM_REQUEST {
    int64_t mountUuid{};
    std::map<int64_t, int32_t> materials;    // counts by uuid
    MESSAGE(5000028)
};

struct STRUCT_NCS_ROLE_FLAG_COM_RESPONSE { int64_t mountUuid{}; bool success{}; MESSAGE(5000028) };

struct STRUCT_ROLE_FLAGE_SHENGJIE_REQUEST {
    int64_t mountUuid{};
    std::map<int64_t, int32_t> materials;    // counts by uuid
    MESSAGE(5000249)
};

struct STRUCT_ROLE_FLAGE_SHENGJIE_RESPONSE { int64_t mountUuid{}; bool success{}; MESSAGE(5000249) };
struct STRUCT_ROLE_FLAGE_SET_SHUXING { int64_t mountUuid{}; int32_t attribute{}; MESSAGE(5000250) };
// Unlike in the two success answers above, the result comes before mountUuid.
struct STRUCT_ROLE_FLAGE_SET_SHUXING_RES { int32_t result{}; int64_t mountUuid{}; MESSAGE(5000250) };
struct STRUCT_NC_ROLE_USE_ITEM_HORSE { int64_t itemUuid{}; MESSAGE(5000286) };
struct STRUCT_NS_ROLE_USE_ITEM_HORSE { int32_t result{}; MESSAGE(5000286) };

// The 5 is four bytes for exp and one for canAddExp, with no padding, so it is less than sizeof
// would usually give.
struct RoleZhanQiInfo { int32_t exp{}; bool canAddExp{true}; RECORD FIXED(5) };

struct STRUCT_NCS_ROLE_ZHANQI_ADDEXP_REQUEST {
    std::map<int64_t, int32_t> materials;    // counts by uuid
    MESSAGE(5000198)
};

struct STRUCT_NCS_ROLE_ZHANQI_ADDEXP_RESPONSE { int32_t result{}; RoleZhanQiInfo zhanQi; MESSAGE(5000198) };
struct STRUCT_NSC_ROLE_ZHANQI_BCANADDEXP { bool canAddExp{true}; MESSAGE(5000199) };

}        // namespace protocol
