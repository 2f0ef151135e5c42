/*
 * Maps the columns for the fighters, effects, formations, gates, tactics and rewards of battles
 * against the computer. The tables named FightPve and NewPve come in similar pairs, but their
 * gates are laid out differently. Some TABLE lines have no columns function of their own name
 * here.
 */
#include "Classes/public/StaticData/PveFightTables.h"

TABLE(NPCTableData)
void NPCTableData::columns(csv::Columns& c) {
    // The two resistances stand in reverse order, resistance1 in column 5 and resistance0 in
    // column 6.
    c(1, id)(2, name)(3, avatarId)(4, moveSpeed)(5, resistance1)(6, resistance0)(7, hp)(8, weight)(9, hpBarX)(10, hpBarY);
    c(11, width)(12, height)(13, sound)(14, energy)(15, type)(16, immune)(17, barnLoss)(18, buffId)(19, ability);
    // reportTexts spans columns 20 to 24, so reportLines follows at 25.
    c(20, reportTexts)(25, reportLines)(26, kindText)(27, picture)(28, warningAnimation);
}

TABLE(EffectTableData)
void EffectTableData::columns(csv::Columns& c) {
    c(1, id)(2, kind)(3, time)(4, file)(5, spineId)(6, animation)(7, anchorX)(8, anchorY)(9, followMode)(10, layer);
    c(11, mirror);
}

void FormationBuff::columns(csv::Columns& c) { c(1, count)(2, percent); }

TABLE(FormationTableData)
void FormationTableData::columns(csv::Columns& c) { c(1, id)(2, favouredType)(3, countedType)(4, bonuses)(5, name); }

// Has no TABLE line of its own; the numbers count the parts of one gate.
void FightPveGateTmpl::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, battleFile)(4, boss)(5, sweepStars)(6, price)(7, star)(8, time)(9, picture);
}

TABLE(FightPveChapterTableData)
void FightPveChapterTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, gates)(4, mapFile)(5, title); }

void CityFightHero::columns(csv::Columns& c) { c(1, id)(2, hidden)(3, cost)(4, costPercent)(5, order); }
TABLE(FightPveHeroTableData)
TABLE(NewPveHeroTableData)

void CityFightTactic::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, icon)(4, description)(5, quality)(6, unused6)(7, level)(8, kind)(9, value)(10, cost)(11, listed);
}
TABLE(FightPveZhanFaTableData)
TABLE(NewPveZhanFaTableData)

TABLE(FightPveTianQiTableData)
void FightPveTianQiTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, heroBuff)(4, enemyBuff)(5, heroTypes)(6, enemyTypes)(7, picture)(8, texts);
}

TABLE(FightPveRoleRankRewardTableData)

TABLE(FightPveDailyRewardTableData)
void FightPveDailyRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

// dropId in column 2 pushes the fields from name to time one column further than in
// FightPveGateTmpl. Column 9 is therefore time here, but picture there.
TABLE(NewPveGateTableData)
void NewPveGateTableData::columns(csv::Columns& c) {
    c(1, id)(2, dropId)(3, name)(4, battleFile)(5, boss)(6, sweepStars)(7, price)(8, star)(9, time);
}

TABLE(NewPveStarRewardTableData)
void NewPveStarRewardTableData::columns(csv::Columns& c) { c(1, id)(2, stars)(3, dropId); }

TABLE(NewPveRoleRankRewardTableData)

TABLE(NewPveFamilyRankRewardTableData)
