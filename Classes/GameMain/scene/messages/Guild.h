// The local messages of the room Guild, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

namespace protocol {
struct STRUCT_NS_ROLE_VALUE;
}

inline constexpr LocalMessage<const protocol::STRUCT_NS_ROLE_VALUE&> guildYuanbaoChanged{9000151};

inline constexpr LocalMessage<> guildChanged{9000021};
inline constexpr LocalMessage<> guildNewsChanged{9000152};    // or the player's guild coins
