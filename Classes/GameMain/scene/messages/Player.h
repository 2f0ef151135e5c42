// The local messages of the room Player, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

namespace protocol {
struct STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE;
}

inline constexpr LocalMessage<> tasksChanged{9000014};
inline constexpr LocalMessage<> livenessChanged{9000015};    // or one of its boxes
inline constexpr LocalMessage<const protocol::STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE&> renameAnswered{9000162};
inline constexpr LocalMessage<> sexChanged{9000268};
inline constexpr LocalMessage<> dayChanged{9000269};    // at the server's midnight, when the model has begun the new day
