// The local messages of the room Items, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

namespace protocol {
struct STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE;
}

inline constexpr LocalMessage<protocol::STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE> giftOpened{9000006};    // or refused: no rewards
inline constexpr LocalMessage<> petComposed{9000144};
inline constexpr LocalMessage<> heroesSold{9000237};
inline constexpr LocalMessage<> runesChanged{9000241};    // one was put on or taken off
inline constexpr LocalMessage<> runesComposed{9000242};
inline constexpr LocalMessage<> piecesComposed{9000246};    // or divine weapons have changed
