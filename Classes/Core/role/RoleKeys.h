// The names under which a role's own settings are stored on the device. Each holds the role's id, so they outlive a
// log-out and are shared by nobody. A seen-time is the server second at which the player opened an event.
#pragma once

#include <string>

struct RoleKeys {
    // ---- Battles: chosen speeds, skipped replays
    static std::string getPVPSpeedKey();    // float
    static std::string getPVESpeedKey();
    static std::string getIsSkipFight();    // int, city raid
    static std::string getIsSkipTowerFight(int tower);
    static std::string getIsDianFengTiaoguo();      // int, top ladder
    static std::string getWorldBossSkipBattle();    // bool
    static std::string getSkepBuguaState();         // int, card animation of the divination

    // ---- Towers that stand in a battle, by slot: 0 none, 1 built
    static std::string getTowerStateKey(int slot);
    static std::string getFightPveTowerStateKey(int slot);
    static std::string getNewPveTowerStateKey(int slot);

    // ---- City fights. Those for tips change every day.
    static std::string getFightPveTipsKey();                  // bool
    static std::string getFightPveKey(int city, int gate);    // bool: the challenge was confirmed
    static std::string getFightPveOpenKey();                  // int, -1: the opening is still to be shown
    static std::string getFightPveOpenTimeKey();
    static std::string getNewPveKey(int id);    // bool
    static std::string getNewPveTipsKey();      // bool

    // ---- Seen-times of events
    static std::string getChengzhangjihuaTimeKey();
    static std::string getChongzhi_ChengzhangjihuaKey();
    static std::string getchaozhiyuekaKey();
    static std::string getxianshidoubleKey();
    static std::string getxianshidoubleKey_50();
    static std::string getxianshidoubleKey_100();
    static std::string getcaishenlaileKey();
    static std::string getcaishenlaileCostLimitKey();
    static std::string getkaifucaishenlaileKey();
    static std::string getShenBingDiscountKey();
    static std::string getZJDKey();
    static std::string getChongjiTimeKey();
    static std::string getChongZhiHuiKuiKey();
    static std::string getChongZhiHuiEveryDayKuiKey();
    static std::string getJijinKey();
    static std::string getJijinGetKey();
    static std::string getMonthSign();
    static std::string getPKPvpKey();
    static std::string getDoubleTreeKey();
    static std::string getDoublePveKey();
    static std::string getDoublePvpKey();
    static std::string getDoubleThiefKey();
    static std::string getTotalCostKey();
    static std::string getTotalRMBDaysKey();
    static std::string getLimitDropKey();
    static std::string getLimitExchangeKey();
    static std::string getActivityDoubleKey();
    static std::string getCollectCard();
    static std::string getQuanMinChongjiKey();
    static std::string getCangJingGe();
    static std::string getSkyGift();
    static std::string getActivityQiXingXuYuanKey();
    static std::string getActivityPveStar();
    static std::string getTotalLoginKey();

    // ---- Server seconds of other visits
    static std::string getPvpLogKey();
    static std::string getShareLayerKey();
    static std::string getAssociationWarMainBtnKey();
    static std::string getBirthdayLayerOpenTime();
    static std::string getHeroStoryKey();
    static std::string getPvpTopBattleClickKey();

    // ---- Marks and last seen values
    static std::string getshenxiangshowid();
    static std::string getPvpJJCKey();    // int, not 0 once the arena was entered
    static bool hasEnteredPVPJJC();
    static std::string getKaiXiangZiKey();
    static std::string getZhuceJiangliKey();
    static std::string getJijinAnimationKey();    // bool
    static std::string getIceGiftKey();
    static std::string getQiXingXuYuan();    // bool
    static std::string getIsClickBahuang();
    static std::string getActivityBuGua();    // bool
    static std::string getLuckyRunIndexKey(int id);
    static std::string getShouChongKey();    // bool
    static std::string getDailyShouCiChongZhi();
    static std::string getPvpCityKey();
    static std::string getPvpcsScoreKey();
    static std::string getSalePackVipLevel();
    static std::string getSalePackPlayerLevel();
    static std::string getCombatPowerSoared(int tab);
    static std::string getStandardLayerStr();
    static std::string getActLuckyRollStr();
    static std::string getActLoveGodStr();
    static std::string vipDayGiftKey();     // seen-time of the daily gift
    static std::string superMonthKey();     // bool
    static std::string redEnvelopeKey();    // bool
};
