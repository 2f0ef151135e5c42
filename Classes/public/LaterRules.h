// What red dots ask of features that aren't built yet. Dots are asked for after nearly every message, so until then each of
// these answers silently that nothing waits. The feature defines the real one beside its other rules, with the same name:
// it then takes the place of the weak one in LaterRules.cpp, whose line goes, as does that in tests/game/signs_test.cpp.
#pragma once

// ---- Tasks, welfare and the opening of the server
namespace tasks { bool isCanTakeTask(), isCanTakeRiChang(); }                          // the second: daily ones
namespace continuousLogin { int CheckNeewShowWeekNum(); }                              // the week whose gifts show, from 1; 0 for none
namespace celebration {
int getOpenDays();                                                                     // 1 to 7; 8: it is over
int getMaxQiShu();                                                                     // its last period
bool taskIsCanTake(int day), taskXinRenIsCanTake(int day), taskJinJieIsCanTake(int day);
}
namespace mission { bool updateTaskRedPoint(int tab), getGiftRed(); }
namespace greatGift { bool isShowTips(int kind); }                                     // 1 heroes, 2 divine weapons
namespace stepHero { bool isAllTakeGift(); }

// ---- Draws and small games
namespace luckyRun { bool isShowTips(), isshowRedPoint(); }                            // the run, and what its steps bring
namespace strawBoats { bool isShowShovelGetRedPoint(); }
namespace guessGame { bool CheckRedTip(); }
namespace tribute { bool canOffer(); }                                                 // a tribute of today is left, and its items are there

// ---- Heroes and divine weapons
namespace handbook { bool isAllHeroCanActive(), isCanAddLoveNum(int heroType); }       // the first: one who was won isn't entered yet
namespace weaponBox { bool isShenBingBoxTen(); }                                       // ten can be opened

// ---- Exploration
namespace exploration { int ChechFindChooseRedTip(); }                                 // 1 a place is free, 2 a reward is ready

// ---- Fights across servers
namespace peak { int CheckTopPeakState(); }                                            // phase 0 to 5 of the final ladder; fights in 3
namespace melee { int ExchangeTimeToState(); }                                         // 2 sign-up, 4 fights
namespace crossMonster { bool IsFunctionOpen(), IsCanFight(), IsHaveFreeReliveTimes(); }
