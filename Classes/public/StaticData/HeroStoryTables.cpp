/*
 * Maps the csv columns of the story, trial and invitation tables to their row fields. Nothing is
 * computed here: the column number written beside a field alone decides what it receives, so a
 * change in a table's layout has to be matched in its columns() method.
 */
#include "Classes/public/StaticData/HeroStoryTables.h"

TABLE(HeroStoryNewTableData)
void HeroStoryNewTableData::columns(csv::Columns& c) {
    // rankBounds and rankDrops are separate lists in neighbouring columns, paired by index, so
    // entry 2 of one belongs to entry 2 of the other.
    c(1, id)(2, name)(3, heroId)(4, rewards)(5, moreRewards)(6, unused6)(7, rankBounds)(8, rankDrops)(9, levelHeroes);
}

TABLE(HeroStoryOpenTableData)
void HeroStoryOpenTableData::columns(csv::Columns& c) { c(1, id)(2, stories); }

TABLE(HeroStoryRankRewardTableData)
void HeroStoryRankRewardTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(HeroStoryBaseTableData)
void HeroStoryBaseTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, bosses)(6, unused6)(7, unused7)(8, unused8)(9, unused9)(10, unused10);
    c(11, unused11)(12, unused12)(13, unused13)(14, unused14)(15, unused15)(16, unused16);
}

// Describes one element of the list in column 10 of HeroStoryCityTableData. Its last field is an
// array of four floats, so it runs on from part 4 to part 7.
void HeroStoryNpc::columns(csv::Columns& c) { c(1, unused1)(2, unused2)(3, unused3)(4, unused4); }

TABLE(HeroStoryCityTableData)
void HeroStoryCityTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7)(8, unused8)(9, unused9)(10, unused10);
    c(11, unused11)(12, unused12)(13, unused13);
}

// The id doubles as an exclusive limit on the level difference: a row with id 5 covers a
// difference of 4, but not 5.
TABLE(HeroStoryFightFactorTableData)
void HeroStoryFightFactorTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, attack)(4, armor)(5, speed); }

TABLE(HeroStoryFightDamageFactorTableData)
void HeroStoryFightDamageFactorTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(HeroStoryFightRankFactorTableData)
void HeroStoryFightRankFactorTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(HeroStoryReliveTableData)
void HeroStoryReliveTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, unused3); }

TABLE(HeroStorySkillTableData)
void HeroStorySkillTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, unused3)(4, unused4)(5, unused5)(6, unused6)(7, unused7);
}

TABLE(HeroShiLianGateTableData)
void HeroShiLianGateTableData::columns(csv::Columns& c) {
    // condition, at column 7, is read together with needed and the two parameters, which come only
    // at columns 12 to 14.
    c(1, id)(2, heroId)(3, firstDrop)(4, boxDrop)(5, power)(6, secondPower)(7, condition)(8, conditionText)(9, linesPicture);
    c(10, titlePicture)(11, dropId)(12, needed)(13, parameter1)(14, parameter2)(15, unused15);
}

TABLE(HerosInvitedRwardTableData)
void HerosInvitedRwardTableData::columns(csv::Columns& c) {
    c(1, id)(2, players)(3, level)(4, unused4)(5, rewards)(6, description);
}
