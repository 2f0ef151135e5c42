// The local messages of the room Items, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

namespace protocol {
struct ShenBingInfoClient;
struct STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE;
}    // namespace protocol

inline constexpr LocalMessage<> petComposed{9000144};
inline constexpr LocalMessage<> weaponForged{9000159};             // the page of its growth has shown that
inline constexpr LocalMessage<int> weaponSpiritSkillB{9000155};    // its second skill is this one now
inline constexpr LocalMessage<int> weaponSpiritSkillC{9000156};    // its third
inline constexpr LocalMessage<const protocol::ShenBingInfoClient&> weaponSpiritSeen{
    9000161};    // the player has seen what it gained
inline constexpr LocalMessage<> heroesSold{9000237};
inline constexpr LocalMessage<> runesChanged{9000241};    // one was put on or taken off
inline constexpr LocalMessage<> runesComposed{9000242};
inline constexpr LocalMessage<> weaponBoxHeroChosen{9000245};
inline constexpr LocalMessage<> equipmentComposed{9036001};    // in the smithy
inline constexpr LocalMessage<> piecesComposed{9000246};       // or divine weapons have changed
