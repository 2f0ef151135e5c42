// What is set into equipment and worn by heroes: jewels, gems and runes.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NC_ROLE_JEWEL_INSERT { int64_t equipUuid{}, jewelUuid{}; MESSAGE(5000029) };
// The jewel's uuid is enough here; the equipment that holds it is not sent, so the receiver has to
// find it.
struct STRUCT_NC_ROLE_JEWEL_CANCEL_INSERT { int64_t jewelUuid{}; MESSAGE(5000030) };
struct STRUCT_NC_ROLE_JEWEL_COM { int64_t jewelUuid{}; MESSAGE(5000031) };
struct STRUCT_NCS_ROLE_GEM_INSERT { int64_t equipUuid{}, gemUuid{}; int32_t slot{}; MESSAGE(5000379) };
struct STRUCT_NCS_ROLE_GEM_INSERT_RESPONSE { int32_t result{}; MESSAGE(5000379) };
// Names the gem by its uuid and sends no slot, unlike the insertion.
struct STRUCT_NCS_ROLE_GEM_UNLOAD { int64_t equipUuid{}, gemUuid{}; MESSAGE(5000380) };
struct STRUCT_NCS_ROLE_GEM_UNLOAD_RESPONSE { int32_t result{}; MESSAGE(5000380) };
struct STRUCT_NCS_ROLE_GEM_COM { int64_t gemUuid{}; int32_t count{}; MESSAGE(5000381) };
struct STRUCT_NCS_ROLE_GEM_COM_RESPONSE { int32_t result{}; MESSAGE(5000381) };

// All four are answered by the same.
struct STRUCT_NCS_ROLE_FUWEN_ADD { int64_t heroUuid{}, runeUuid{}; int32_t slot{}; MESSAGE(5000456) };
// The other way round than for gems: the rune is named by hero and slot, not by its uuid.
struct STRUCT_NCS_ROLE_FUWEN_DEL { int64_t heroUuid{}; int32_t slot{}; MESSAGE(5000457) };
// Takes a 32-bit item id, not a 64-bit uuid as the jewel and gem requests do.
struct STRUCT_NCS_ROLE_FUWEN_HECHENG { int32_t itemId{}; MESSAGE(5000458) };
struct STRUCT_NCS_ROLE_FUWEN_HECHENG_ALL { int32_t value1{}; MESSAGE(5000459) };

}        // namespace protocol
