// What red dots ask of features that aren't built yet. Dots are asked for after nearly every message, so until then each of
// these answers silently that nothing waits. The feature defines the real one beside its other rules, with the same name:
// it then takes the place of the weak one in LaterRules.cpp, and nothing else has to be edited.
#pragma once

// ---- Tasks, welfare and the opening of the server
namespace tasks {
bool isCanTakeTask(), isCanTakeRiChang();
}    // namespace tasks
namespace continuousLogin {
int CheckNeewShowWeekNum();
}    // namespace continuousLogin
namespace celebration {
int getOpenDays();    // 1 to 7; 8: it is over
int getMaxQiShu();    // its last period
bool taskIsCanTake(int day), taskXinRenIsCanTake(int day), taskJinJieIsCanTake(int day);
}    // namespace celebration
namespace mission {
bool updateTaskRedPoint(int tab), getGiftRed();
}
namespace greatGift {
bool isShowTips(int kind);
}    // namespace greatGift
namespace stepHero {
bool isAllTakeGift();
}

// ---- Draws and small games
namespace luckyRun {
bool isShowTips(), isshowRedPoint();
}    // namespace luckyRun
namespace strawBoats {
bool isShowShovelGetRedPoint();
}
namespace guessGame {
bool CheckRedTip();
}
namespace tribute {
bool canOffer();
}    // namespace tribute

// ---- Heroes and divine weapons
namespace handbook {
bool isAllHeroCanActive(), isCanAddLoveNum(int heroType);
}    // namespace handbook
namespace heroTrial {
bool getHeroShiLianBoxCanGet(int event), getHeroShiLianCurrGateCanFight(int event);
}    // namespace heroTrial

// ---- Fights across servers
namespace peak {
int CheckTopPeakState();
}    // namespace peak
namespace melee {
int ExchangeTimeToState();
}    // namespace melee
namespace crossMonster {
bool IsFunctionOpen(), IsCanFight(), IsHaveFreeReliveTimes();
}

// What the weak ones answer. Only tests change it, and learn from it which of them are still in force.
struct LaterAnswer {
    int value = 0;
    bool asked = false;
    operator int() {
        asked = true;
        return value;
    }
};
struct LaterAnswers {
    LaterAnswer task, dailyTask, loginWeek, celebrationDay{8}, celebrations, mustDo, newcomer, advanced, mission, missionGift,
        greatGift, stepGifts, luckyRun, luckySteps, strawBoats, guessGame, tribute, newHero, lovedType{-1}, trialBox, trialGate,
        peak, melee, crossMonster, crossFight, crossRelive;
};
extern LaterAnswers laterAnswers;
