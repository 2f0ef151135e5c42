/*
 * Ties the columns of the campaign, chapter, branch and story tables to fields. Structures without
 * a TABLE line, such as CampaignLevel or SkillStar, are not tables themselves and count their
 * parts from 1. As the fields are bound by number, a column added to the data in the middle of a
 * row means renumbering those after it.
 */
#include "Classes/public/StaticData/CampaignTables.h"

// The four drops lie side by side at 6 to 9, the ordinary pair before the first pair, so a swapped
// number is easy to overlook.
void CampaignLevel::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, unused3)(4, fightPoint)(5, stamina)(6, dropId)(7, secondDrop)(8, firstDrop)(9, firstSecondDrop);
    c(10, boss)(11, newEnemy);
}

TABLE(PveCampaignTableData)
void PveCampaignTableData::columns(csv::Columns& c) {
    // The numbering goes from 11 to 14: columns 12 and 13 have no binding of their own here.
    c(1, id)(2, chapterId)(3, name)(4, level)(5, battleFile)(6, gates)(7, eliteGates)(8, bossName)(9, bossTips);
    c(10, bossIcon)(11, starBoxDrops)(14, unused14)(15, mapFile)(16, heroDrops);
}

void spineData::columns(csv::Columns& c) { c(1, animation)(2, x)(3, y); }

// Same layout as spineData, with a file in place of the animation.
void particleData::columns(csv::Columns& c) { c(1, file)(2, x)(3, y); }

TABLE(PveChapterTableData)
void PveChapterTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, mapFile)(4, branches)(5, animations)(6, level)(7, particles);
}

TABLE(PveBranchTableData)
void PveBranchTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, markerAnimation)(5, events)(6, firstReward)(7, secondReward)(8, x)(9, y)(10, scale);
    c(11, unused11)(12, campaignId)(13, before);
}

TABLE(PveBranchEventTableData)
void PveBranchEventTableData::columns(csv::Columns& c) { c(1, id)(2, type)(3, ids); }

TABLE(PveNpcSayTableData)
void PveNpcSayTableData::columns(csv::Columns& c) {
    c(1, id)(2, story)(3, right)(4, unused4)(5, speaker)(6, unused6)(7, name)(8, mirrored)(9, x)(10, y)(11, scale);
    c(12, sound)(13, lines);
}

// Answers and events come in pairs: the answer at 4 belongs with the events at 6, the one at 5
// with those at 7.
TABLE(PveBranchStoryTableData)
void PveBranchStoryTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, text)(4, firstAnswer)(5, secondAnswer)(6, firstEvents)(7, secondEvents);
}

void PvpBranchMonster::columns(csv::Columns& c) { c(1, heroId)(2, level); }

TABLE(PvpBranchBattleTableData)
void PvpBranchBattleTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, description)(4, dropId)(5, opponents)(6, power);
}

void HelpHeroInfo::columns(csv::Columns& c) { c(1, heroId)(2, attack)(3, slot)(4, banner); }

TABLE(PveHelpHeroTableData)
void PveHelpHeroTableData::columns(csv::Columns& c) { c(1, id)(2, campaignId)(3, gate)(4, heroes); }

void landInfo::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3); }

TABLE(PveMainlandTableData)
void PveMainlandTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

void SkillStar::columns(csv::Columns& c) { c(1, attribute)(2, value)(3, skillId)(4, cost); }

TABLE(PveSkillStarTableData)
void PveSkillStarTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, stars)(4, layout); }

TABLE(PveStarGiftTableData)
void PveStarGiftTableData::columns(csv::Columns& c) { c(1, id)(2, rewards); }

TABLE(SweepCityTableData)
void SweepCityTableData::columns(csv::Columns& c) { c(1, id)(2, name)(3, picture); }
