// The rules of the game that follow from tables and bag: levels, costs, prices, rewards, ranks. They change nothing
// unless they say so. A missing row gives null, 0 or -1, as each rule has it.
#pragma once

#include "Classes/public/Kinds.h"

#include <array>
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class Equip;
class Flag;
class Hero;
class Item;
class RoleItemsAttr;
struct ActivityKaiFuQingDianTableData;
struct ActivityKuangHuanTableData;
struct ActivityLoveMiBaoTableData;
struct ActivityTeHuiGiftTableData;
struct CrossRankDuanWeiTableData;
struct DROPITEM;
struct FamilyTableData;
struct FlagTableData;
struct HeroBeforeTuPoTableData;
struct HeroJueXingTableData;
struct HeroLoveTitleTableData;
struct HeroQualityTableData;
struct HeroStarTableData;
struct HeroZhenRongBuffTableData;
struct ItemCount;
struct ItemStarTableData;
struct ItemTableData;
struct MallTableData;
struct PVPFightAttr;
struct PromotionInfo;
struct SSStarTableData;
struct giftData;
struct stuActivityInfo;
namespace protocol {
struct DropRewardItem;
struct FAMILYRANKINFO;
struct FlowerTypeNeed;
struct ROLE_ACTIVITY_INFO;
struct RewardItem;
struct sMallSaleData;
}    // namespace protocol

// What a fight point is made of.
struct FightValues {
    int attack = 0, armor = 0, speed = 0, hp = 0, penetration = 0, penetrationResist = 0;
    float hit = 0, dodge = 0, critical = 0, antiCritical = 0, criticalDamage = 0, skill = 0;
    int awakening = 1, awakeningPoints = 0;
    float extraPoints = 0;
};

// Training for the fly-up; the speed is in hundredths.
struct Flyhero_AddData {
    int attack = 0, armor = 0, hp = 0, speed = 0, penetration = 0, penetrationResist = 0;
};

// The star of a piece of equipment, for its quality and grade.
struct EquipStarAttr {
    int exp = 0;
    float attack = 0, armor = 0, hp = 0, speed = 0;
};

// How far the lord's war flag has come. A stage has ten levels.
struct STRUCT_ZHANQI_CURZHANQIDATA {
    int stage = 0, level = 0, exp = 0;
};

using StrengthItemType = Kind<struct StrengthItemTypeTag>;    // 0 for hero stars, 1 for equipment and divine weapons
using HeroDataType = Kind<struct HeroDataTypeTag>;            // 1 to 4: what is trained for the fly-up
using OPEN_BOX_TYPE = Kind<struct OpenBoxTypeTag>;            // 1 bronze, 2 silver, 3 gold

class RoleAssist {
public:
    // ---- Fight points (FightPoint.cpp)
    static int calculateFightPoint_Hero_By_Value(const FightValues&);
    static int calculateFightPoint_Hero_By_ValueAndHeroId(int heroId, FightValues);    // above the hero's own row
    static int calculateFightPoint_Hero_By_PVPFightAttr(const PVPFightAttr&, bool pvp);
    static int calculateFightPoint_Hero_PvE(const Hero&, bool withRelation = true, bool withGuards = true);
    static int calculateFightPoint_Hero_PvP(const Hero&, bool withRelation = true, bool withGuards = true);
    static int calculateFightPoint(const RoleItemsAttr&, bool withRelation, bool withGuards);    // of the line-up
    static int calculateFightPoint_Equip(const Item*);
    static int calculateFightPoint_By_HeroAttrMap(const std::map<int, int>& byCode);
    static int calculateFightPoint_hero_By_Id(int heroId);
    static std::map<int, float> getSSBuffMap(const std::vector<int>& beastExp);    // by buff kind
    static SSStarTableData* getSSStarData(int exp);
    static int calculateFightPoint_Hero_With_SSBuff(const Hero&, const std::vector<int>& beastExp);
    static int calculateFightPoint_With_SSBuff(const RoleItemsAttr&, const std::vector<int>& beastExp);
    static Hero* getPveFightPointMaxHero(const std::vector<Hero*>&, bool pvp);
    // How much the weaker side is held down: factor and extra for both.
    static void getZhanLiYaZhi(int fightPointA, int fightPointB, float& a, float& b, float* extraA = nullptr,
                               float* extraB = nullptr);

    // ---- A hero's level, stars, and what it gives back (HeroLevel.cpp)
    static int getHeroLevelUpNeedExp(int level, int rarity, int heroType);
    static int getLevelByExp(int exp, int rarity, int heroType);
    static int getNeedExpToNextLevel(int level, int exp, int rarity, int heroType);
    static int getBeginExpByLevel(int level, int rarity, int heroType);
    static int qianghuaHero(int64_t uuid, int exp, RoleItemsAttr&);    // changes the hero; gives its level
    static int getQianghuaGiveExp(const Hero*);
    static int getHeroEatReturnLevelItem(int exp, bool reborn);
    static int getHeroEatReturnStarItem(int starExp, bool reborn);
    static std::vector<ItemCount> getHeroEatReturnStarItem2(int starRowId, int rarity, bool reborn, int heroType);
    static std::map<int, int> getHeroRebornReturnItems(const Hero*, bool reborn);
    static std::map<int, int> getHeroRebornReturnAllItems(const Hero*, bool reborn);
    static int getHeroStarExpByQualityAndData(const HeroStarTableData&, int rarity, int heroType);    // -1: the top
    static const std::vector<ItemCount>& getHeroStarItemByQualityAndData(const HeroStarTableData&, int rarity, int heroType);
    static HeroStarTableData* getHeroStarData(int starExp, int rarity, int heroType);
    static HeroStarTableData* getHeroStarDataByStarLevel(int star);
    static HeroStarTableData* getHeroStarDataLimitJie(int starExp, int rarity, int limitRowId, int heroType);
    static int getHeroMaxExpByQuality(int star, int rarity, int heroType);
    static bool isHeroStarFull(int starRowId, int rarity, int heroType);
    static bool isHeroCanTransform(int starExp, int rarity, int heroType,
                                   int stage = -1);    // the stage is the rarity unless given
    static int getHeroStarUpMaxStrExp(int count) { return 5 * count; }
    static int getStrengthItemExp(int itemId);
    static bool isStrengthItem(int itemId, StrengthItemType);

    // ---- A hero's fly-up, awakening and break-through; slots; stars of equipment (HeroGrowth.cpp)
    static int getHeroFlyStep(HeroDataType, int value);
    static bool getHeroFlyIsMaxStep(HeroDataType, int value);
    static int getHeroFlyCurrentStepExp(int step, HeroDataType, int value);
    static int getHeroFlyMaxValueByStep(HeroDataType, int step);
    static int getHeroFlyTotalStep(int a, int b, int c, int d);
    static Flyhero_AddData getHeroFlyTotalData(int a, int b, int c, int d);
    static HeroJueXingTableData* getJueXingPData(int heroId, int awakening);
    static HeroBeforeTuPoTableData* getHeroBeforeTuPoData(int heroId, int stage);
    static HeroQualityTableData* GetHeroQualityTData(int rarity, int heroType);
    static HeroZhenRongBuffTableData* GetHeroZhenRongBuffTData(int kind, int count);
    static HeroLoveTitleTableData* GetHeroTuJianLoveTitleTableData(int first, int second);
    // How an awakening shows: a quality in place of the item's own (-1: no change), and marks beside it.
    static void getHeroJuexingSpliter(int heroId, int awakening, int& quality, int& marks);
    static int getHeroPvpSkillId(int heroId, int awakening);
    static int getHeroPveSkillId(int heroId, int awakening);
    static int getSSSRGodHeroIdByURGodHeroId(int heroId);
    static int getURGodHeroIdBySSSRGodHeroId(int heroId);
    static void GetHeroTuJianLoveLevelInfo(int exp, int& level, int& expInLevel);    // may leave both as they are
    static int GetHeroTuJianLoveAddExp(int heroId, int itemId);
    static int getHeroCountOpenByPlayerLevel(int level);
    static int getNeedLevelByHeroOpenCount(int count);
    static int getRelationCountOpenByPlayerLevel(int level);
    static int getNeedLevelByRelationOpenCount(int count);
    static int getAllCampaignStarNum();
    static Hero* getHeroUpById(int heroId, const RoleItemsAttr&);
    static bool isHeroUpById(const Hero*, int heroId, const RoleItemsAttr&);
    static EquipStarAttr getItemStarQualityPinJieDataMap(int starRowId, int quality, int equipGrade);
    static int getItemStarExpByQualityAndData(const ItemStarTableData*, int quality, int equipGrade);
    static int getItemMaxExpByQuality(int quality, int equipGrade);
    static ItemStarTableData* getItemStarData(int starExp, int quality, int equipGrade);

    // ---- Purchases: kinds, prices, limits (Recharge.cpp)
    static bool bChongZhiTypeIsShangCheng(CHONGZHI_TYPE);
    static bool bChongZhiTypeIsKaiFuQingDian(CHONGZHI_TYPE);
    static bool bChongZhiTypeIsTeHuiGift(CHONGZHI_TYPE);
    static bool bChongZhiTypeIsKuangHuan(CHONGZHI_TYPE);
    static bool bChongZhiTypeIsLimitTimeGift(CHONGZHI_TYPE);
    static bool bChongZhiTypeIsLoveMiBao(CHONGZHI_TYPE);
    static MallTableData* getMallDataByChongZhiType(CHONGZHI_TYPE);
    static ActivityKaiFuQingDianTableData* getQingDianDataByChongZhiType(CHONGZHI_TYPE);
    static ActivityTeHuiGiftTableData* getTeHuiDataByChongZhiType(CHONGZHI_TYPE);
    static ActivityKuangHuanTableData* getKuangHuanDataByChongZhiType(CHONGZHI_TYPE);
    static ActivityLoveMiBaoTableData* getLoveMiBaoDataByChongZhiType(CHONGZHI_TYPE);
    static int getLimitTimeGiftNeedRMB(CHONGZHI_TYPE);
    static std::string getChongzhiName(CHONGZHI_TYPE);                    // GBK, as the channel wants it
    static int getMoneyOfChongzhiType(CHONGZHI_TYPE, int boughtToday);    // -1: not for sale
    static int getFreeJinbiByChongzhiType(CHONGZHI_TYPE);
    static bool isChongzhiTypeAvailable(CHONGZHI_TYPE, const protocol::ROLE_ACTIVITY_INFO&);
    static int getChongzhiDailyLeftTimes(CHONGZHI_TYPE, const protocol::ROLE_ACTIVITY_INFO&);    // days of a card
    static int getBuyTotalPrice(const MallTableData*, int bought, int count);
    static int getBuyTotalPrice2(const protocol::sMallSaleData&, int count);
    static int getCanBuyCountPerDay(const MallTableData*, int vip);
    static int getQiangZhengNum(int vip);
    static int getJingyingChuangguanNum(int vip);
    static int getPvpChallengeReset(int vip);
    static int getFamilyMallRefreshTimes(int vip);
    static int getSsFeedTimes(int vip);
    static int getBossFightFamilyGuWu(int vip);
    static int getPvpTowerBuyCount(int vip, int tower);
    // Envelopes earned between two totals, and what the next one takes and brings.
    static int CalculateRedEnvelopeFromCost(int before, int after, int& toNext, int& nextEnvelopes);
    static int CalculateRedEnvelopeFromSave(int before, int after, int& toNext, int& nextEnvelopes);
    static int getNeedYuanbaoByOpenBox(OPEN_BOX_TYPE, int count, const RoleItemsAttr&, std::map<int, int>* used = nullptr);
    static int calculateFamilyXingyunzhiFromFamilyBuyCount(int count);
    static int calculateXingyunzhiFromCrossMiningBuyCount(int count);

    // ---- Rewards, things in the bag, mounts (Drops.cpp)
    static ItemTableData* getItemDataByDropType(DROP_TYPE, int id);
    static int getDropTypeByItemId(int itemId);
    static void dropItemToRewardItem(const DROPITEM&, protocol::RewardItem&);
    static void dropItemToDropRewardItem(const DROPITEM&, protocol::DropRewardItem&);
    static void getRewardItemFromGiftData(const giftData&, protocol::RewardItem&);
    // Both leave the list as it is when there is no such drop.
    static void getRewardItemFromDropId(std::vector<protocol::RewardItem>& out, int dropId);
    static void getItemById(std::vector<Item*>& out, int itemId, const RoleItemsAttr&);    // adds them
    static int getItemCountByItemId(int itemId, const RoleItemsAttr&);
    static int getItemStandAloneCountByItemId(int itemId, const RoleItemsAttr&);    // without those in use
    static bool canMakeSuit(int equipId, const RoleItemsAttr&);
    static const std::vector<FlagTableData*>& flagChain(int flagType);        // by level, from 1; entry 0 is null
    static std::map<int, int> getUpFlags(const std::map<int64_t, Flag*>&);    // one of each type: its item
    static int getFlagIdByTypeAndLevel(int flagType, int level, bool last);
    static int getZhuanLingIdByTypeAndLevel(int flagType, int level);
    static int getFlagIdByStaticIdAndLevel(int flagId, int levels);
    static int getFlagStaticLevel(int flagId);
    static int getFlagLevelUpNeedExp(int level);
    static int getFlagZhuanLingUpNeedExp(int level);
    static int GetJieLvByExp(int exp);

    // ---- Costs and small rewards of events, bosses and shops (EventCosts.cpp)
    static int calculateNeedMoneyToGuwu(int done, int currency);
    static int calculateNeedMoneyToCrossMonsterGuwu(int done, int currency);
    static int calculateNeedMoneyToCrossShenWangGuwu(int done, int currency);
    static float calculateMoshenGuwuAdditionFactor(int step, int count);
    static float calculateCrossMonsterGuwuAdditionFactor(int step, int count);
    static float calculateCrossShenWangGuwuAdditionFactor(int step, int count);
    static float calculateNeedMoneyToAddMoshenHp(int done);
    static int getCrossShenWangFreeAddHpTimes();
    static int getFamilyBuyNeedCoinNum(int goodsId, int price);
    static int getCrossMiningBuyNeedCoinNum(int goodsId, int price);
    static int getRefreshChaoGongNeedYinbiByCount(int count);
    static int getBuGuaAllNeedMoney();
    static int getChatNeedJinbi(int) { return 0; }
    static int getCrossChatNeedJinbi(int) { return 0; }
    static int getMaxEquipLevelOverRole(int roleLevel) { return roleLevel; }
    static int getPvpBestRankRewardJinbi(int newRank, int oldBest);
    static int getRewardByArenaLevel(int arenaLevel, int rank);
    static int getFlowerRankReward(int place);
    static int getFamilyFlowerRankReward(int place);
    static int getTowerStrengthCostNum(int index);
    static int getZhengShouLingQuByLevelAndTime(int level, int hours);
    static int getZhongTianSliverByLevel(int level);
    static int getMaxZhengShouSliverByLevel(int level);
    static int getJinWeiOpenCountByMasterLv(int level);
    static int getNeedMasterLvByJinWeiCount(int count);
    static int getTufeiExp(int itemId);
    static std::vector<int> getMissionBuyLevelNeedYuanBao();
    static std::vector<int> getMissionBuyLevels();
    static int getMissionLevelByExp(int exp);
    static int getSSLastTime(int beastKind, int index);
    static int getSSCallTimesLimit(int beastKind, int index);
    static int getSSZhaohuanjiangli(int beastKind, int way, int levelBand);
    static int getSSCDYuanbao(int seconds);
    static int getFamilyWar_ss_id(int beastKind, int n);
    static int GetRoleFightPveHeroCost(const RoleItemsAttr&, int heroId);
    static int GetRoleNewPveHeroCost(const RoleItemsAttr&, int heroId);
    static int GetRoleFightPveTotleCost(const RoleItemsAttr&, const std::vector<int>& heroIds, const std::vector<int>& tacticIds);
    static int GetRoleNewPveTotleCost(const RoleItemsAttr&, const std::vector<int>& heroIds, const std::vector<int>& tacticIds);

    // ---- Texts, days, guilds, brotherhood, ladders (GeneralRules.cpp)
    static std::vector<std::string> split(std::string_view text, std::string_view separator);
    static std::vector<int> splitStrToVecInt(std::string_view text, std::string_view separator);
    static std::string convertFloatToPercentInt(float);    // 1.25 gives 125%
    static int getMaxPageNum(int count, int perPage);
    static std::string getPromotionImg(int n);
    static int getSpanDays(int64_t later, int64_t earlier);                    // between the local dates
    static void getKaiFuQingDianTime(int start, int& week, int& weekStart);    // may leave both as they are
    static int isInChibaoziTime(int64_t time, int meal);
    static int GetCrossZhengBaOpenTimeDays(int64_t start, int64_t now);
    static int GetCrossPeakTimeDays(int64_t start, int64_t now);
    static int encodePveCamGate(int campaign, int gate, bool elite);
    static void decodePveGamGate(int code, int& campaign, int& gate, bool& elite);
    static int getNpcTypeById(int npcId);
    static FamilyTableData* getFamilyDataByExp(int exp);
    static int getFamilyLevelByExp(int exp);
    static int getPeachGardenJieYiLv(int exp);
    static int getPeachGardenMyJieYiLv(int prestige);
    static int getAddMingWangbyLv(int prestige, int level, int ownLevel);
    static stuActivityInfo* getPeachActivityData(int group, int id);
    static CrossRankDuanWeiTableData* getDuanWeiTableDataByScore(int score);
    static int getTianTiDuanWei(int score);
    static protocol::FlowerTypeNeed getFlowerTypeNeed(int kind);
    static int GetExploreBaoJiPrecent(const std::set<int>& heroIds);
    static int getFuWenYuanItemId(int itemId);
    static std::string MD5_KEY();    // signs results: a setting, never logged

    // ---- Statues, the lord's war flag, profession books, refining, promotion (ItemGrowth.cpp)
    static int getMasterShenXiangOpenId(int mansionLevel);
    static int getMasterShenXiangLevelByExp(int statue, int exp);
    static void getMasterShenXiangCurLvExpByExp(int statue, int exp, int& expInLevel, int& toNext);
    static std::array<float, 4> getShenXiangAttr(int statue, int level);    // attack, armour, HP, speed; -1 without a row
    static std::array<float, 8> getShenXiangSprcialAdditionAttr(int statue, int exp);    // then critical, skill, dodge, hit
    static bool GetCurZhanQiData(int exp, STRUCT_ZHANQI_CURZHANQIDATA&);                 // false past the last level
    static std::map<int, int> GetZhanQiTotlePropVal(int exp);                            // by property kind
    static std::map<int, int> GetZhanQiBuffVal(int exp);
    static int getDoubleDutchType(int bookId);
    static int getDoubleDutchLevelUpNeedExp(int level, int color);
    static int getDoubleDutchSupplyAttr(int bookId, int level);
    static int getHongZhuangJingLianStep(int refineExp);
    static int getHongZhuangJingLianMaxJIE();
    static int getHongZhuangJingLianAttrValue(PropertyType, int step);
    static PromotionInfo* getSuitPromotionByExp(int promotionId, int exp);
    static int getPromotionByExp(int promotionId, int exp, PromotionInfo* step = nullptr);
    static PromotionInfo* getPromotionInfo(int promotionId, int step);
};

// Orders for lists of guilds, the highest first.
bool SortFamilyRankByExp(const protocol::FAMILYRANKINFO&, const protocol::FAMILYRANKINFO&);
bool SortFamilyRankByFightPoint(const protocol::FAMILYRANKINFO&, const protocol::FAMILYRANKINFO&);
bool SortFamilyRankBy7DayExp(const protocol::FAMILYRANKINFO&, const protocol::FAMILYRANKINFO&);
