// The lord's constellations: chapters of stars that are lit one after the other, and what they open.
#pragma once

#include "Classes/public/StaticData/CampaignTables.h"

namespace skillStars {

std::vector<const PveSkillStarTableData*> chapters();    // in their order
int lit(const PveSkillStarTableData&);
bool isComplete(const PveSkillStarTableData&);
int completeFromTheFirst();    // chapters without a gap

// "Attack", or with a plus behind it beside the star itself.
enum class Words { OnPage, OnStar };
std::string attributeName(int kind, Words);    // empty for an unknown one

}    // namespace skillStars
