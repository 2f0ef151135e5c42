// The ranking of the world boss, as its page and its pop-up show it.
#pragma once

#include "Classes/GameMain/kit/Results/RankRows.h"

namespace protocol {
struct BossRankInfo;
}

RankedPlayer rankedBy(const protocol::BossRankInfo&);
std::string hoursText(const char* key, int rest);    // the text takes hours, minutes and seconds
