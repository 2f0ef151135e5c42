#include "Classes/public/LaterRules.h"

#define LATER __attribute__((weak))

LATER bool tasks::isCanTakeTask() { return false; }
LATER bool tasks::isCanTakeRiChang() { return false; }
LATER int continuousLogin::CheckNeewShowWeekNum() { return 0; }
LATER int celebration::getOpenDays() { return 8; }
LATER int celebration::getMaxQiShu() { return 0; }
LATER bool celebration::taskIsCanTake(int) { return false; }
LATER bool celebration::taskXinRenIsCanTake(int) { return false; }
LATER bool celebration::taskJinJieIsCanTake(int) { return false; }
LATER bool mission::updateTaskRedPoint(int) { return false; }
LATER bool mission::getGiftRed() { return false; }
LATER bool greatGift::isShowTips(int) { return false; }
LATER bool stepHero::isAllTakeGift() { return true; }

LATER bool luckyRun::isShowTips() { return false; }
LATER bool luckyRun::isshowRedPoint() { return false; }
LATER bool strawBoats::isShowShovelGetRedPoint() { return false; }
LATER bool guessGame::CheckRedTip() { return false; }
LATER bool tribute::canOffer() { return false; }

LATER bool handbook::isAllHeroCanActive() { return false; }
LATER bool handbook::isCanAddLoveNum(int) { return false; }
LATER bool weaponBox::isShenBingBoxTen() { return false; }
LATER int exploration::ChechFindChooseRedTip() { return 0; }

LATER int peak::CheckTopPeakState() { return 0; }
LATER int melee::ExchangeTimeToState() { return 0; }
LATER bool crossMonster::IsFunctionOpen() { return false; }
LATER bool crossMonster::IsCanFight() { return false; }
LATER bool crossMonster::IsHaveFreeReliveTimes() { return false; }
