// The modes of duels, as PVPFightInfo::fightType tells them.
#pragma once

#include <cstdint>

namespace FightType {

inline constexpr int32_t Arena{1};
inline constexpr int32_t GuildBeast{2};
inline constexpr int32_t DemonGod{3};
inline constexpr int32_t GuildWar{4};
inline constexpr int32_t GuildWarBeast{5};
inline constexpr int32_t TreasureRaid{6};
inline constexpr int32_t ScoreFight{7};
inline constexpr int32_t FinalLadder{8};    // a series
inline constexpr int32_t HeroStory{10};
inline constexpr int32_t Sparring{11};    // within a guild
inline constexpr int32_t Tournament{12};
inline constexpr int32_t Governor{13};    // of a city on the siege map
inline constexpr int32_t Siege{14};
inline constexpr int32_t GodKing{15};    // and the demon boss
inline constexpr int32_t Ladder{16};
inline constexpr int32_t Mining{17};
inline constexpr int32_t BranchStory{18};
inline constexpr int32_t Contest{19};
inline constexpr int32_t TowerClimb{20};
inline constexpr int32_t Championship{21};
inline constexpr int32_t Melee{22};    // a series
inline constexpr int32_t WorldBoss{23};
inline constexpr int32_t HeroTrial{24};

}    // namespace FightType
