// The player, as the client mirrors him: the core, and the questions that screens ask. What belongs to one feature stands
// in a struct of its own: see RoleState.h. Lists come sorted by unique id unless they say otherwise.
#pragma once

#include "Classes/Core/role/RoleKeys.h"
#include "Classes/public/ItemRef.h"
#include "Classes/public/Kinds.h"

#include <cstdint>
#include <initializer_list>
#include <map>
#include <set>
#include <string>
#include <vector>

class ActivityCommonInfo;
class DoubleDutch;
class FlyUpSkill;
class FuWen;
class GiftBag;
class ItemPiece;
class Jewel;
class Material;
class PropStone;
class QianZhi;
class RoleItemsAttr;
struct ActivityRechargeDaysTableData;
struct DROPITEM;
struct FlyUpNeedItem;
struct ForgingShenBingCost;
struct HeroAssistantTableData;
struct HeroZhuHunTableData;
struct ItemExchange;
struct JueXingNeedItem;
struct PVPFightAttr;
struct QZGotValue;
struct ZhenrongTypeAll;
struct rewardStu;
using ShenBingJueXingNeedItem = rewardStu;
namespace protocol {
struct CampaignInfo;
struct PVEHeroInfo;
struct PVPFightInfo;
struct PVP_LIST_INFO;
struct PvpFightHeroInfo;
struct PvpLogClient;
struct PvpLogItemClient;
struct ROLE_ACTIVITY_INFO;
struct ROLE_ITEM_INFO;
struct ROLE_MAIL_INFO;
struct RoleHeadFrameInfo;
struct STRUCT_NCS_ROLE_DAILY_DATA_UPDATE_UPDATE_DATA;
struct STRUCT_NS_ROLE_COMBAT_POWER_SOARED_RTN;
struct STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK;
struct STRUCT_NS_ROLE_SELF_SYNC;
struct TowerLvInfo;
}    // namespace protocol

namespace stage {
class Sprite;
}

// A skill of the lord.
struct RoleSkill {
    int id = 0, cd = 0;
    bool open = false;
};

// The plain part of the core.
struct RoleCore {
    std::string name;
    int roleId = 0;
    int pvpRank = 0;
    int skillAId = 0, skillBId = 0, skillCId = 0;
    float skillACd = 0, skillBCd = 0, skillCCd = 0;
    std::vector<RoleSkill> roleSkillGroups[6];    // A, B, C, C_1, C_2, C_3
    std::set<int> forbidProtocols;                // modules that the server has switched off
    std::vector<HeroRef> lineup;                  // in the order of their places
    std::vector<HeroRef> relationHeroes;          // in assistant slots
    int valueBefore = 0;                          // that the number pushed last had before
};

class Role : public RoleCore, public RoleKeys {
public:
    static Role* self();      // the same object for the whole run
    static void delSelf();    // log-out: nothing of the old account stays

    // Time scales of battles. Which one runs is told by comparing with them.
    static constexpr float pveSpeedFactor = 1.8f, pveSpeedFactor3 = 2.3f, pveSpeedFactor4 = 2.8f;
    static constexpr float pvpSpeedFactor = 1.3f, pvpSpeedFactor2 = 1.6f;

    // ================================================================ The rest of the core
    RoleItemsAttr& bag;
    std::map<int64_t, protocol::ROLE_MAIL_INFO>& mails;
    std::map<uint16_t, protocol::CampaignInfo>& campaigns;
    ActivityCommonInfo& activities;    // which events are open

    int GetRoleValue(ROLE_ATTR_VALUES) const;    // 0 when the server hasn't sent it
    void SetRoleValue(ROLE_ATTR_VALUES, int value);
    int getValueByGiftType(DROP_TYPE, int itemId) const;    // how much of it the player holds
    int getRoleRecordData(int kind) const;                  // -1 when there is none

    // ================================================================ What the server says
    void initByProtocol(const protocol::STRUCT_NS_ROLE_SELF_SYNC&);
    void parseRoleBag(const std::vector<protocol::ROLE_ITEM_INFO>&);
    bool addItem(const protocol::ROLE_ITEM_INFO&);
    bool updateItem(const std::vector<protocol::ROLE_ITEM_INFO>&);
    bool deleteItem(int64_t uuid, int count);
    void setDailyData(const protocol::STRUCT_NCS_ROLE_DAILY_DATA_UPDATE_UPDATE_DATA&);
    void setActivityData(const protocol::ROLE_ACTIVITY_INFO&);
    void setForbidProtocols(const std::vector<int>&);
    void setHandbookLove(int heroId, int exp);    // and the level that follows from it

    // ================================================================ Fight points
    int getFightPoint() const;    // as last computed
    void recaluateFightPoint();
    int getRelationFightPoint() const;        // what the assistants add
    int getJinWeiFightPoint() const;          // what the guards add
    int getRelationFightPointAttr() const;    // what the bonuses of relations give alone
    int getFightPoint_with_SS() const;        // with the guild's beasts
    std::vector<int> getSSExp() const;        // of the three beasts
    int getCurrentSSZhaohuanTimes(int row, int column) const;

    // ================================================================ Things in the bag
    int GetItemCountByItemId(int itemId) const;
    Hero* getHeroByUUID(int64_t uuid) const;
    Equip* getEquipByUUID(int64_t uuid) const;
    ShenBing* getShenBingByUUID(int64_t uuid) const;
    FlyUpSkill* getFlyUpSkillByUUID(int64_t uuid) const;
    const std::map<int64_t, Equip*>& getAllEquip() const;
    const std::map<int64_t, Jewel*>& getAllJewel() const;
    const std::map<int64_t, Flag*>& getAllFlag() const;
    const std::map<int64_t, ItemPiece*>& getAllItemPieces() const;
    const std::map<int64_t, Treasure*>& getAllTreasure() const;
    const std::map<int64_t, FuWen*>& getAllFuWen() const;
    const std::map<int64_t, ShenBing*>& getAllShenBing() const;
    bool getHeroByStaticId(int heroId) const;    // whether he is owned, in whatever form
    int getHeroCurrentStaticIdByMaxQianZhiId(int heroId) const;
    int getMaxHeroLevel() const;
    int getMaxEquipLevel() const;
    Flag* getFlagByPos(int place) const;
    std::vector<int64_t> getCanSellEquip() const;
    std::vector<int64_t> getCanCompoundPiece(int itemType) const;
    std::map<int64_t, FuWen*> getFuWenInOrNot(int mode) const;    // 0: those with a place of their own, 1: the others, else all
    bool hasAvaliabeGift() const;
    std::vector<Flag*> getPvpFightFlag() const;     // by place in the line-up, null for none
    std::vector<int> getPvpFightFlagIds() const;    // their items, 0 for none
    void deleteNewEquipUUIDByUUID(int64_t uuid);    // no longer new
    void deleteAllNewEquipUUIDByType(int slot);

    // ================================================================ Line-up and assistants
    void resetClosedHeroList();    // the line-up anew from the bag
    void resetRelationHeroList();
    std::vector<Hero*> getChosedHeroArray() const;
    std::vector<Hero*> getRelationHeroList() const;
    std::vector<Hero*> getAllHeroArray() const;
    std::vector<Hero*> getCandidateHeroArray() const;    // neither in the line-up nor assistants
    Hero* getHeroByPos(int place) const;
    bool isHeroChosed(int64_t uuid) const;
    bool getCanAddFightByHeroId(int heroId) const;                  // true when some form of him is in the line-up already
    bool getCanAssistantFightByHeroId(int heroId) const;            // the same for the assistants
    bool chooseHero(int64_t oldUuid, int64_t newUuid, int kind);    // 1 line-up, 5 guards, else assistants; false: refused
    void assign(Hero*, int group, int slot);                        // to a tower of the running battle
    void dismiss(Hero*);
    void dismiss(int group);
    void dismiss();
    std::map<int, Hero*> getOccupiedLayout() const;                      // by group
    std::vector<Hero*> getIdleHeroArrayByType(int battleClass) const;    // placed on no tower; 5: of any class
    bool hasNewHeroStaticIds(int64_t uuid) const;
    bool isCommMarkNewTip(int64_t uuid) const { return hasNewHeroStaticIds(uuid); }
    void deleteNewHeroStaticIds(int64_t uuid);
    void deleteNewHeroStaticIdsAfterColse();
    int getHeroMaxJXLvByHeroId(int heroId) const;
    std::vector<HeroZhuHunTableData*> getHeroZhuHunTableDataByStaticID(int heroId) const;
    std::vector<HeroAssistantTableData*> getSortHeroAssistantTableData() const;
    int getHeroAssistantStateById(int id) const;    // 1 unlocked, 2 locked
    int getUnlockHeroAssistantNum() const;
    std::map<int, bool> getChosedHeroRelation();    // active relations of the line-up, by row
    void getZhengrongAdd(std::map<int, ZhenrongTypeAll>& byRarity, std::map<int, int>& byType) const;
    int64_t getUUIDbyStaticId(int heroId) const;                    // an owned hero of the same base hero
    int getHeroIsGet(int baseHeroId) const;                         // 0 to 4: see HeroCollection.cpp
    void setHeroValueByStasicId(int& heroId, QZGotValue&) const;    // the id becomes that of his rarest variant
    // Five sprites show up to five stars; each star comes in several colours.
    static void setStarShowByJXLevelAndStarLevel(int stars, std::initializer_list<stage::Sprite*>, bool hideEmpty);
    void setStarShowByUUID(int64_t heroUuid, std::initializer_list<stage::Sprite*>) const;

    // Orders: true when the first goes before the second.
    static bool SortHeroFunction(const Hero*, const Hero*);
    static bool SortHeroFunctionByRelation(const Hero*, const Hero*);
    static bool SortHeroFunctionByQuality(const Hero*, const Hero*);
    static bool SortHeroFunctionByPower(const Hero*, const Hero*);
    static bool SortOtherFunction(const Item*, const Item*);
    static bool SortPetFunction(const Pet*, const Pet*);
    static bool SortShenBingFunction(const ShenBing*, const ShenBing*);
    static bool SortShenBingFunctionByPower(const ShenBing*, const ShenBing*);
    static bool SortEquipFunction(const Equip*, const Equip*);

    // Sorted lists.
    std::vector<Hero*> getSortHeroVector(int64_t firstUuid = 0) const;
    std::vector<Hero*> getSortNewHeroVector() const;
    std::vector<Hero*> getSortHeroForUseWake() const;    // material, the weakest first
    std::vector<Pet*> getSortPetVector() const;
    std::vector<ShenBing*> getSortShenBingForUseUp() const;
    std::vector<Equip*> getSortEquipVector() const;
    std::vector<Equip*> getQualityEquip(int strengthId) const;

    // ================================================================ Fights between players
    void resetPvp();    // before a challenge
    void setPvpResult(const protocol::PVPFightInfo&, int tag = 0, int extra = 0);
    void setQuickPvp(const protocol::PVPFightInfo&, int tag);    // without a replay
    void setHeroStoryFightResult(protocol::PVPFightInfo);
    void setPvpCrossSvrResult(protocol::PVPFightInfo, int a, int b);
    void setPvpTopResult(const std::vector<protocol::PVPFightInfo>&, int tag);
    void pvpResReady();    // the resources of the fight are loaded
    bool getPvpFightWinOrLose() const;
    std::vector<protocol::PvpFightHeroInfo> getPvPFightHeroInfo() const;    // of all pending fights
    std::vector<PVPFightAttr> getPvpFightAttr() const;                      // the own line-up
    std::vector<protocol::PvpFightHeroInfo> getPvpFightHeroInfo(bool withBeasts) const;
    protocol::PVP_LIST_INFO getPvpListInfo(bool useVariant) const;    // the own entry in lists
    void addPVPLog(const protocol::PvpLogItemClient&);
    void setPVPLog(const protocol::PvpLogClient&);
    void setRankScoreAndRank(const protocol::STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK&);
    const protocol::STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK& getRankScoreAndRank() const;

    // ================================================================ Campaign, towers, the lord's skills
    protocol::TowerLvInfo& getTowerInfoByTowerType(int battleClass);
    int getTowerStrengthLevel(int battleClass);
    bool canUpgradeTower(int battleClass, int track) const;
    bool canUpgradeTower() const;
    std::map<uint8_t, protocol::PVEHeroInfo> getPveTeamInfo(int campaign) const;
    void savePveTeamInfo(const std::map<uint8_t, protocol::PVEHeroInfo>&);    // of the battle under way
    void pveFightEnd(int campaign, int gate, int stars, bool elite);
    int getMaxChapter() const;    // which one to show first
    bool isPassTheGampaignGate(int campaign, int gate, bool elite) const;
    bool canGetBonus(int campaign, int box) const;    // enough stars for a box, 1 to 3
    bool alreadyGetBonus(int campaign, int box) const;
    bool isChapterRedPoint(int campaign) const;
    std::vector<int> getFightPveIdleHeroArrayByType(int battleClass) const;
    std::vector<int> getNewPveIdleHeroArrayByType(int battleClass) const;
    int getSkillaId() const;    // for the battle under way
    int getSkillbId() const;
    void OpenRoleSkill(int id);
    bool isRoleSkillOpen(int id) const;
    const RoleSkill* GetRoleSkill(int id, int* group = nullptr) const;
    void setSkillC(int id);      // with the cool-down of its group
    void initShenQiEquipID();    // the skill of slot C, from the divine artifact
    std::vector<DROPITEM> getDropVecByDropId(int dropId) const;
    static std::string utf8_to_charset(const std::string&);    // one character below the other

    // ================================================================ What is open, and where a task is done
    bool clientModuleOpen(ClientModule) const;    // not switched off by the server
    static bool isFunctionOpened(BuildingType, bool showTip, bool checkGuild);
    void taskJumpLayer(int taskId);    // opens its screen; built by the game

    // ================================================================ Achievements: all tasks are such
    bool getAchievementProgress(int id, int& progress, int& target) const;    // whether it is finished
    bool isAchievementFinished(int id) const;
    bool canTakeAchievementReward(int id) const;

    // ================================================================ Titles and head frames
    int getUsedTitle() const;
    int getUsedHeadFrame() const;
    protocol::RoleHeadFrameInfo getTitleData(int id) const;
    protocol::RoleHeadFrameInfo getFrameData(int id) const;
    int isTopHeadRedPoint() const;    // the first new title, -1 for none
    int isTopHeadFrameRedPoint() const;
    void deleteHeadRedPointByStaticId(int id);    // it was seen
    void deleteAllHeadRedPoint();

    // ================================================================ Purchases
    bool canBuyChaojiyueka() const;
    bool isBuyMonthCard(int achievementId) const;
    int getChongzhiDailyFromStaticData(int achievementType) const;
    int isTotalCostByLevel(int cost) const;                // 1 can be taken, 2 not reached, 3 taken
    int getRechargeDaysRewardIsGetByID(int days) const;    // the same
    std::vector<ActivityRechargeDaysTableData*> getRechargeDaysTableDataByType(int type) const;
    int getExchangeTimesByData(const ItemExchange&) const;
    int getExchangeStateByData(const ItemExchange&) const;    // 1 yes, 2 too little, 3 no exchange left
    int isCanBuyByType(int pack, int limit) const;            // how often; may be below 0
    int getNeedRMBToNextVipLevel() const;
    int getNeedYuanbaoByOpenBox(int box, int count) const;
    bool hasBoxToOpenWithoutYuanbao() const;
    int getVipLvByType(int allowance) const;    // the next VIP level that allows more, or -1
    int getNextActBigBannerState();             // 1 to 23, or 24 for none
    int getTodayZhengshouCount() const;
    bool hasEnoughMaterialToMakeSuit() const;
    bool hasEnoughMaterialToMakeSuit(int tier) const;
    bool getEquipSpineBySuitid(int suit) const;

    // ================================================================ Red dots of the activity hub: kept, and computed anew
    void setActivityNotification(ActivityChooseCCB_Type, bool on);
    bool hasActivityNotification(ActivityChooseCCB_Type) const;
    void updateChengzhangjihua();    // all of them
    void updateVipDayGift();
    void updateJijinRedPoint();
    void updateSuperMonthCard();
    void setCaiShenLaiLeTips();
    void setCaiShenLaiLeCostLimitTips();
    void setTotalCostTips();
    void setDailyShouCiChongZhiTips();
    void refreshRechargeDaysRedPoint();
    void refreshLimitDropRedPoint();
    void refreshLimitExchangeRedPoint();
    bool isActivityZJDTaskRedPoint() const;
    int isActivityChengZhangState(int level) const;    // 0 can be taken, 1 not yet, 2 taken

    // ================================================================ Red dots answered on demand: events and services
    bool getRedPointByType(int timeType) const;
    bool isCanGetAchiReward() const;
    bool isCanSupportCrossShenWang() const;
    bool isCanSupportMonster() const;
    int getCollectState(int sortClass) const;    // order of the workers' fields
    bool getSignFloorBox() const;
    bool getSignRedPoint() const;
    bool canOpenBox() const;
    bool hasMailNotify() const;
    bool canZhaoxianWithoutSpeedJinbi() const;
    bool has7DayLoginToTake() const;
    bool hasContinusLoginToTakeGift() const;
    bool hasContinusLoginALLTakeGift() const;
    bool isActLoveGodRedPoint(bool& find, bool& treasure, bool& delegate, bool& feedback) const;
    bool isActLuckyRollRedPoint() const;
    bool isStandardLayerRedPoint() const;

    // ================================================================ Red dots of heroes
    bool isAddHeroBtnTip() const;
    bool isHelpHeroTip() const;
    bool canSetHeroUpByUUID(int64_t uuid) const;    // a new hero outranks this one
    bool canSetHeroByNewHero();                     // or the weakest of the line-up, which is noted
    static bool hasEmptyHeroPos();
    bool isHeroRedPoint() const;
    bool isHeroCardRedPoint(int64_t uuid) const;
    bool isHeroUpALLRedPoint(int64_t uuid) const;
    bool isNewAddEXPTip(int64_t uuid) const;
    bool isCanStarUpTip(int64_t uuid) const;
    bool isCanWakeUpTip(int64_t uuid) const;
    bool isCanTuPo(int64_t uuid) const;
    bool isCanFlyUp(int64_t uuid, bool& star, bool& classUp, bool& skill) const;
    int getHeroTupoIndex() const;    // place in the line-up from 0, or -1
    int getHeroWakeIndex() const;
    int getHeroFlyIndex() const;
    int getBubbleStateByHeroUUID(int& index) const;
    void getHeroStarCanUsedVector(std::vector<int64_t>& uuids, std::vector<int>& counts) const;
    std::vector<int64_t> getHeroUUIDs(int64_t heroUuid, const std::vector<int64_t>& used, const FlyUpNeedItem&) const;
    std::vector<int64_t> getHeroUUIDs(int64_t heroUuid, const std::vector<int64_t>& used, const JueXingNeedItem&) const;
    std::vector<int> getSameHeroStaticIdByBeforeQianZhiHeroId(int baseHeroId) const;
    int getHeroQZIsUnlock(int baseHeroId, bool (&variants)[4]) const;
    bool isTipCollectQZByIndex(int64_t uuid, int variant) const;
    bool isTipCollectQZ(int64_t uuid) const;

    // ================================================================ Red dots of equipment, runes and divine weapons
    Equip* getHightestPinjieEquip(int slot, bool includeWorn, int& fightPoint) const;    // the best new one
    int canSetEquipByNewEquip() const;                                                   // index in the line-up, or -1
    bool isYijianzhuangbeiTip(int64_t heroUuid) const;
    bool isYijianqianghuaTip(int64_t heroUuid) const;
    bool isNewEquipTip(int64_t heroUuid) const;
    bool getEquipStartLevelByHeroUUID(int64_t heroUuid, bool (&slots)[4]) const;
    int isCanCompoundEquip() const;    // the strength id, or -1
    bool isFuWenByIndex(int64_t heroUuid, int slot) const;
    bool isShenBingAddTip(int64_t heroUuid) const;
    bool isShenBingTip(int64_t heroUuid) const;
    bool isShenBingTipUp(int64_t weaponUuid, bool& awaken, bool& stageUp, bool& starUp, bool& inscription, bool& forge) const;
    int getSuperWeaponStarIndex() const;    // place in the line-up from 0, or -1
    int getSuperWeaponJieIndex() const;
    std::vector<int64_t> getCanSelectUUIDByLimit(int64_t weaponUuid, int kind, int value) const;
    std::vector<int64_t> getHeroUUIDs(int64_t weaponUuid, const std::vector<int64_t>& used, const ForgingShenBingCost&) const;
    std::vector<int64_t> getHeroUUIDs(int64_t weaponUuid, const std::vector<int64_t>& used, const ShenBingJueXingNeedItem&) const;

private:
    struct Own;
    explicit Role(Own&);
    static Role& instance();
    void readConfig();    // the skill groups, from config.xml

    Own& own_;
};

bool sortHeroCommon(const Hero*, const Hero*);    // the order that all lists of heroes end in
bool sortHeroAssistant(const HeroAssistantTableData*, const HeroAssistantTableData*);    // unlocked slots first
