// Single events, whose own row of ActivityTableData counts: `type` alone doesn't tell them from others.
#pragma once

namespace EventId {

inline constexpr int Quiz = 211;    // on every day
inline constexpr int HolidayQuiz = 212;
inline constexpr int StrawBoats = 213;
inline constexpr int IceGift = 216;
inline constexpr int GoldPalace = 252;    // its discount
inline constexpr int HeroesReturn = 341;

}    // namespace EventId
