/*
 * Binds the columns of the VIP and recruitment tables to their rows; the numbers jump where a
 * fixed array covers several columns.
 */
#include "Classes/public/StaticData/VipTables.h"

void libaoItemData::columns(csv::Columns& c) { c(1, unused1)(2, unused2); }

TABLE(VipTableData)
void VipTableData::columns(csv::Columns& c) {
    // The six mallAllowances cover columns 3 to 8, so the next field is at 9.
    c(1, id)(2, recharge)(3, mallAllowances)(9, unused9)(10, unused10)(11, forcedLevies)(12, eliteAttempts)(13, welfareDrop);
    c(14, freeWelfareDrop)(15, welfarePrice)(16, welfareFullPrice)(17, arenaResets)(18, arenaCoolDown)(19, guildPrayers);
    c(20, guildSignIns)(21, guildBattles)(22, guildMallRefreshes)(23, beastFeedings)(24, beastCoolDown);
    c(25, guildBossInspires)(26, buyBackItem)(27, stoneMallRefreshes)(28, levelPicture)(29, caption)(30, titlePicture);
    c(31, secondCaption)(32, towerPurchases)(33, heroStoryAttempts)(34, shownFrom)(35, guesses)(36, monsterInspires);
}

// Seven numbers from column 2 end at 8, hence choices at 9.
TABLE(ZhaoxianTableData)
void ZhaoxianTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(9, choices)(10, counts)(11, heroes); }

TABLE(ZhaoxianPurpleUpTableData)
void ZhaoxianPurpleUpTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(6, banner)(7, unused7); }
