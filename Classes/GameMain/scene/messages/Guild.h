// The local messages of the room Guild, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

#include <optional>

namespace protocol {
struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA;
struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO;
struct STRUCT_NS_ROLE_VALUE;
struct TreamsureMapItems;
}    // namespace protocol

inline constexpr LocalMessage<const protocol::STRUCT_NS_ROLE_VALUE&> guildYuanbaoChanged{9000151};

inline constexpr LocalMessage<> guildChanged{9000021};
inline constexpr LocalMessage<> guildNewsChanged{9000152};    // or the player's guild coins

inline constexpr LocalMessage<> beastSummoned{9000025};

// ---- Treasure maps
inline constexpr LocalMessage<const protocol::TreamsureMapItems&> partyJoined{9000149}, partyAsked{9000150};
inline constexpr LocalMessage<> mapPublished{9000153}, treasureTaken{9000154};

// ---- The guild war
inline constexpr LocalMessage<> warChanged{9000048}, warLineupChanged{9000044};
inline constexpr LocalMessage<> lastWarSeasonCame{9000045};
inline constexpr LocalMessage<> warGuildRanksCame{9000046}, warMemberRanksCame{9000047};

// ---- The war for cities
inline constexpr LocalMessage<int> warCitySought{9000170};       // the map shall show it
inline constexpr LocalMessage<bool> warClockChanged{9000171};    // or, as it then says, the player has chosen his move
inline constexpr LocalMessage<> warPhaseChanged{9000172};        // comes before the clock's
inline constexpr LocalMessage<> warResourcesChanged{9000173};
inline constexpr LocalMessage<const protocol::STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA&> warBidsChanged{9000174};
inline constexpr LocalMessage<std::optional<protocol::STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO>> ownCityChanged{
    9000176};    // which city the player governs; nothing when it is about somebody else
inline constexpr LocalMessage<> warQuestionConfirmed{9000187};    // that the battle has asked
inline constexpr LocalMessage<> warTasksChanged{9000190};         // the model has them
inline constexpr LocalMessage<const protocol::STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO&> warGovernorChanged{9000198};
inline constexpr LocalMessage<> declaredByAnother{9000201};    // officer: the guild has a new target, or none
inline constexpr LocalMessage<> governorChallenged{9000203};
inline constexpr LocalMessage<> declaredByPlayer{9000204};
