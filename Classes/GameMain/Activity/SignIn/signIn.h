// What the page of the monthly sign-in shares with the offer of its advanced track.
#pragma once

#include <vector>

struct SigninRewardTableData;

constexpr int daysInRow = 5;
using DayRow = std::vector<const SigninRewardTableData*>;
std::vector<DayRow> calendarRows();    // of the running period; the last may be shorter

bool buyTrack(int track);    // it needs a month card: who has none is told so, and gets false
