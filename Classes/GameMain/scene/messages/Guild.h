// The local messages of the room Guild, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

namespace protocol {
struct STRUCT_NS_ROLE_VALUE;
struct TreamsureMapItems;
}    // namespace protocol

inline constexpr LocalMessage<const protocol::STRUCT_NS_ROLE_VALUE&> guildYuanbaoChanged{9000151};

inline constexpr LocalMessage<> guildChanged{9000021};
inline constexpr LocalMessage<> guildNewsChanged{9000152};    // or the player's guild coins

inline constexpr LocalMessage<> beastSummoned{9000025};

// ---- Treasure maps
inline constexpr LocalMessage<> mapWasShown{9000148};    // that the player has just gained
inline constexpr LocalMessage<const protocol::TreamsureMapItems&> partyJoined{9000149}, partyAsked{9000150};
inline constexpr LocalMessage<> mapPublished{9000153}, treasureTaken{9000154};
