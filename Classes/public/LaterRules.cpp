/*
 * Defines rule functions of several namespaces weakly, each answering from the one global
 * laterAnswers. Where an ordinary definition of the same function is linked as well, the linker
 * takes that one and callers needn't change. HeroTrialRules.cpp has such definitions for the two
 * functions of heroTrial.
 */
#include "Classes/public/LaterRules.h"

// Without this attribute, a function defined both here and in its own source would be a duplicate
// symbol and fail to link.
#define LATER __attribute__((weak))

// Shared by all the functions below, so a change to a field shows at the next call.
LaterAnswers laterAnswers;

LATER bool tasks::isCanTakeTask() { return laterAnswers.task; }
LATER bool tasks::isCanTakeRiChang() { return laterAnswers.dailyTask; }
LATER int continuousLogin::CheckNeewShowWeekNum() { return laterAnswers.loginWeek; }
LATER int celebration::getOpenDays() { return laterAnswers.celebrationDay; }
LATER int celebration::getMaxQiShu() { return laterAnswers.celebrations; }
// True for a single day: with mustDo at 3, day 3 gives true and day 4 false.
LATER bool celebration::taskIsCanTake(int day) { return laterAnswers.mustDo == day; }
LATER bool celebration::taskXinRenIsCanTake(int day) { return laterAnswers.newcomer == day; }
LATER bool celebration::taskJinJieIsCanTake(int day) { return laterAnswers.advanced == day; }
LATER bool mission::updateTaskRedPoint(int tab) { return laterAnswers.mission == tab; }
LATER bool mission::getGiftRed() { return laterAnswers.missionGift; }
LATER bool greatGift::isShowTips(int kind) { return laterAnswers.greatGift == kind; }
// Inverted: stepGifts set means that not all the gifts are taken.
LATER bool stepHero::isAllTakeGift() { return !laterAnswers.stepGifts; }
LATER bool luckyRun::isShowTips() { return laterAnswers.luckyRun; }
LATER bool luckyRun::isshowRedPoint() { return laterAnswers.luckySteps; }
LATER bool strawBoats::isShowShovelGetRedPoint() { return laterAnswers.strawBoats; }
LATER bool guessGame::CheckRedTip() { return laterAnswers.guessGame; }
LATER bool tribute::canOffer() { return laterAnswers.tribute; }
LATER bool handbook::isAllHeroCanActive() { return laterAnswers.newHero; }
LATER bool handbook::isCanAddLoveNum(int heroType) { return laterAnswers.lovedType == heroType; }
// The event is ignored here, so all trials get the same answer.
LATER bool heroTrial::getHeroShiLianBoxCanGet(int) { return laterAnswers.trialBox; }
LATER bool heroTrial::getHeroShiLianCurrGateCanFight(int) { return laterAnswers.trialGate; }
LATER int peak::CheckTopPeakState() { return laterAnswers.peak; }
LATER int melee::ExchangeTimeToState() { return laterAnswers.melee; }
LATER bool crossMonster::IsFunctionOpen() { return laterAnswers.crossMonster; }
LATER bool crossMonster::IsCanFight() { return laterAnswers.crossFight; }
LATER bool crossMonster::IsHaveFreeReliveTimes() { return laterAnswers.crossRelive; }
