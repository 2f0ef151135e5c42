// The local messages of the room Pve, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

inline constexpr LocalMessage<> cityRewardTaken{9000103};    // of the new city fight
namespace protocol {
struct STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW;
}
struct BossCheers;
struct BossSupport;

inline constexpr LocalMessage<> newPveEnergyChanged{9000105};
inline constexpr LocalMessage<> citiesSwept{9000130};        // of either city fight
inline constexpr LocalMessage<> citySeasonBegan{9028003};    // of both: what a dialog shows of a city no longer holds
inline constexpr LocalMessage<> pveEnergyChanged{9000157};
inline constexpr LocalMessage<> branchFightLeft{9000230};       // of a story that branches
inline constexpr LocalMessage<> chapterTipsChanged{9000231};    // red dots of the campaign's chapters
inline constexpr LocalMessage<> starBoxAnnounced{9000244};

// ---- The great bosses
inline constexpr LocalMessage<BossCheers> cheersChanged{9000038};    // against the demon god or the god-king
inline constexpr LocalMessage<BossSupport> candidateSupported{9000039};
inline constexpr LocalMessage<> demonGodPhaseBegan{9000040};
inline constexpr LocalMessage<protocol::STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW> demonBossChanged{9000211};
inline constexpr LocalMessage<BossCheers> demonBossCheersChanged{9000212};
