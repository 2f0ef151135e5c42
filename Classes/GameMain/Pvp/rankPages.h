// Rankings, ten places to a page.
#pragma once

#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "base/Callback.h"

#include <functional>
#include <string>

inline constexpr int ranksPerPage = 10;

// Of one that has come whole. Shows a page, from 1, with the bar that turns them at its end; false when there is no such page.
// `addPlaces` adds the rows of the places from one on, counted from 0, up to before another. A ranking of no more than
// `withoutBar` places has no bar.
bool showRankPage(NewScrollViewV2&, int page, size_t places, const std::function<void(size_t from, size_t end)>& addPlaces,
                  const Callback<int>& turn, size_t withoutBar = 0);

int rankPageOf(int rank);    // 0 for nobody's
