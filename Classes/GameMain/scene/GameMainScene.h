// The scene of the game after login, and the way to every screen. Other code reaches it by mainScene().
//
// Each opener, getter and forwarder below is defined beside the screen that it opens. Until that is built, Unbuilt.cpp
// stands in for it, which only logs the name. After a change of these declarations run tools/openers.
#pragma once

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Core/net/MessageRow.h"
#include "Classes/GameMain/widgets/ExitLayer.h"
#include "Classes/public/Kinds.h"
#include "protocol/record.h"

namespace protocol {
enum class LuckyRunModelType;
struct BOOTY_LOG_CLIENT;
struct BrothersInviteInfo;
struct CAIQUAN_RESULT;
struct CFamilyCityFightCityAtlasRoleInfo;
struct CFamilyCityFightCityInfo;
struct CFamilyCityFightRoleDetails;
struct CFamilyCityFightTask;
struct CFamilyJunjiChuCityInfo;
struct CrossFinalLog;
struct CrossLeiTaiPlayerInfoClient;
struct CrossLeiTaiTeamInfoClient;
struct CrossLeiTaiTeamMemberInfoClient;
struct CrossMiningLog;
struct CSFamilyerData;
struct CSTimeHeroLog;
struct FAMILY_SS_FIGHT_ASK_DATA_ITEM;
struct FamilyCityFightCityFightLogClient;
struct FamilyFightBootyQueueClient;
struct FightBooties;
struct Hole;
struct InviteFriendList;
struct luckyrun_log;
struct mastershenxiangaddtion;
struct PVP_LIST_INFO;
struct PVP_LIST_INFO_HERO_INFO;
struct Ranklist_Role_Details;
struct RewardItem;
struct ROLE_ITEM_INFO;
struct ROLE_MAIL_INFO;
struct ROLE_REVENGE_REPORT;
struct ShenBingInfoClient;
struct sMallSaleData;
struct SPetSkill;
struct stFamilyCityFightBattleFieldInfo;
struct STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE;
struct STRUCT_LEITAI_TEAM_FIGHT_INFO;
struct STRUCT_NC_ROLE_GETGOODS_RESULE;
struct STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES;
struct STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE;
struct STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES;
struct STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_RES;
struct STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE;
struct STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN;
struct STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN;
struct STRUCT_NCS_CROSS_TIANTI_MATCH_RTN;
struct STRUCT_NCS_CROSS_TIANTI_RECOVER;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_RESPONSE;
struct STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_RESPONSE;
struct STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE;
struct STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE;
struct STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE;
struct STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN;
struct STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE;
struct STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN;
struct STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE;
struct STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN;
struct STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE;
struct STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE;
struct STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE;
struct STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE;
struct STRUCT_NCS_ROLE_FLAG_UP_REQUEST;
struct STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE;
struct STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN;
struct STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE;
struct STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE;
struct STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE;
struct STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE;
struct STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT;
struct STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE;
struct STRUCT_NCS_ROLE_PVP_SWEEP_RTN;
struct STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE;
struct STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE;
struct STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE;
struct STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST;
struct STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE;
struct STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE;
struct STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE;
struct STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE;
struct STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE;
struct STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE;
struct STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE;
struct STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE;
struct STRUCT_NS_ACTIVITY_LUCKYRUN_LOG;
struct STRUCT_NS_ACTIVITY_MOSHEN_INFO;
struct STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_LOG;
struct STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS;
struct STRUCT_NS_FAMILY_SS_ASK_FEED;
struct STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE;
struct STRUCT_NSC_ROLE_MASTER_PUSH_DATA;
struct TreamsureMapItems;
struct ZuiQiangBaoWuClinetInfo;
}    // namespace protocol
struct ActivityHeroExchangeTableData;
struct ActivityShenBingExchangeTableData;
struct BuildingOpenTableData;
struct CityFightMallExchangeTableData;
struct DROPITEM;
struct ExchangeTableData;
struct HeroStarTableData;
struct ItemExchange;
struct ItemStarTableData;
struct MallTableData;
struct PvpCrossSvrExchangeTableData;
struct ShenBingJueXingTableData;
class Equip;
class Gem;
class Hero;
class Item;
class Activity_FindTreasureLayer;
class Activity_xssjDetail;
class ActivityLayer_Limit;
class AssociationBattleExApplyDetail;
class AssociationLayer;
class AssociationMainLayer;
class BaoWuTransfer;
class EquipRecycleLayer;
class FightHeroInfo_assistant;
class FightHeroMain;
class FightHeroReplaceLayer;
class FightHeroUPAll;
class FightPveChapterCCB;
class FriendLayer;
class HorseTransform;
class IStrengthLayer;
class JiuGuanActionLayer;
class LT_Layer;
class NewTowerPvpFightInfoCCB;
class PveChoose1;
class PveChoose2;
class PveWorldMapLayer;
class PvpCityChooseLayer;
class PvpPeakExchangeLayer;
class PvpPeakHistory;
class PvpPeakLayer;
class PvpPeakRankLayer;
class PvpRankRewardLayer;
class RewardLayer;
class ShareLayer;
class TowerPvpDrop;
class TowerQuickFightInfo;
class WeaponInfoLayer;
class WeaponSoulWords;
namespace stage {
class FiniteTimeAction;
class Scene;
}    // namespace stage
class ScreenClass;
template<class S> const ScreenClass& screenClass();

// Which screen is up: picks the music, and leads back to it after a battle. A number that only one place knows has no name.
using GameMainLayerState = Kind<struct GameMainLayerStateTag>;
struct Page {
    static constexpr GameMainLayerState City{0}, HeroInfo{1}, HeroReplace{2}, Bag{3}, Campaign{5}, Arena{9}, Towers{14},
        HeroDetail{16}, Levy{18}, Recruitment{20}, Mall{22}, Contest{23}, Leaderboards{25}, Hub{26}, Mailbox{37}, DemonGod{53},
        PeachGarden{93}, HeroUpAll{121};
};
// What happens when the black curtain of an entry is gone: 6 nothing, 4 the entry of the guild list.
using RunActionTypeWithScene = Kind<struct RunActionTypeTag>;
using ConsumeTipsType = Kind<struct ConsumeTipsTypeTag>;    // what the shared dialog asks

// Choices of single screens.
using ActBigBannerState = Kind<struct ActBigBannerStateTag>;
using BagHeroLayerHeroBiaoQian = Kind<struct BagHeroLayerHeroBiaoQianTag>;
using BUY_TIME_TYPE = Kind<struct BuyTimeTypeTag>;
using CommTipType = Kind<struct CommTipTypeTag>;
using FORE_UP_TYPE = Kind<struct ForceUpTypeTag>;
using HeroFlyHelpType = Kind<struct HeroFlyHelpTypeTag>;
using HeroInfoShakeType = Kind<struct HeroInfoShakeTypeTag>;
using HeroReplaceState = Kind<struct HeroReplaceStateTag>;
using HeroType = Kind<struct HeroTypeTag>;
using ITEM_SELECT_TYPE = Kind<struct ItemSelectTypeTag>;
using MallType = Kind<struct MallTypeTag>;
using OPEN_BOX_TYPE = Kind<struct OpenBoxTypeTag>;
using ShenbingSkillType = Kind<struct ShenbingSkillTypeTag>;
using ShowBiaoQianIndex = Kind<struct ShowBiaoQianIndexTag>;
using StrengthenType = Kind<struct StrengthenTypeTag>;
using WeaponPowerUpType = Kind<struct WeaponPowerUpTypeTag>;

// A question before something is spent, or done for good: pay({.kind = 90, .amount = price, .data = left}, {this, &Self::buy})
struct ConsumeData {
    ConsumeData() = default;
    ConsumeData(int64_t n) : number(n) {}
    ConsumeData(std::string t) : text(std::move(t)) {}
    int64_t number = 0;
    std::string text;
};
struct Pay {
    ConsumeTipsType kind;
    int64_t amount = 0;                  // some kinds show or take another number here
    ROLE_ATTR_VALUES of = RV_YUANBAO;    // must cover the amount; 0 is not checked
    int layer = 2;
    ConsumeData data = {};
    bool* skip = nullptr;    // set: the player wants no such question
};
void pay(const Pay&, const Callback<bool>& confirmed = {});    // hands on whether "no more tips" was ticked

class GameMainScene : public ExitLayer, public MessageHandlerInterface {
public:
    static GameMainScene* GetSingleton();    // made on first use
    static stage::Scene* scene();            // what the director runs: this layer, and what stands above all
    static void delParentScene();
    static std::string OnCrashExtMessageNotify();

    static bool doMsg;              // closed until the first bag after a login: no message is handled before
    static bool recvRoleSync;       // the player's whole state has come since a loading screen asked for it
    static bool sShowFirstLayer;    // something has popped up by itself since the login

    GameMainScene();
    ~GameMainScene() override;
    bool init() override;
    void update(float dt);
    void onEnter() override;
    void onExit() override;
    void onEnterTransitionDidFinish() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(stage::Touch&) override { return true; }
    void ccTouchEnded(stage::Touch&) override;

    bool onMessage(NetworkMsg&) override;
    void onLocalMessage(LOCAL_MESSAGE, const void* payload) override;
    Standing standing() const override { return Standing::Last; }
    bool hasRow(uint32_t id) const override;

    struct Interface;    // known to the sources of this folder
    Ref<Interface> ui;

    // ---- For openers. Each finds the screen while it lives, else makes it; null, and nothing changes, without its layout.
    // A dialog: resets pop layer 1 to 3 and puts it there, hidden. The mark goes into crash reports.
    template<class S> S* pop(int layer, int mark) { return dynamic_cast<S*>(pop(screenClass<S>(), layer, mark)); }
    // A full screen: hides what is up, and puts it into the page container, hidden.
    template<class S> S* page() { return dynamic_cast<S*>(page(screenClass<S>())); }
    // One that lives, shown or not, or null.
    template<class S> S* live() { return dynamic_cast<S*>(live(screenClass<S>())); }

    void setHeroNodeHide();    // all screens and dialogs
    void setCurrentLayerState(GameMainLayerState);
    GameMainLayerState m_nLayerState;                             // some openers write it: then music and red dots stay
    void showBar(bool);                                           // the player's values at the top
    void showMenu(bool);                                          // the bottom menu
    void runEnterAction(stage::Node* panel, bool withCurtain);    // slides in
    void runEnterActionByBlackLayer(RunActionTypeWithScene);
    void runExitAction(stage::Node* panel, const Callback<>& gone);
    void resetPopNode(int mark);
    void resetSecondPopNode(int mark);
    void resetThirdPopNode(int mark);
    void setPopNodeSpriteShow(bool);    // the backdrop of pop layer 1

    // ---- Waiting for the server. Requests with `wait` do this by themselves.
    void showWaittingLayer(bool spinner, bool timeout);
    void hideWaittingLayer();
    bool isWaittingLayerOn() const;

    // ---- The interface is built piece by piece, so that no frame reads more than one layout. True when all stands.
    bool initBaseMainInterface();
    bool loadCanReleaseItemInterface();
    bool initNoReleaseItemInterface();
    void clearCanReleaseItemInterface();    // before a battle
    void reloginCleanup();                  // leaves no piece and no screen: the next player gets his own

    // ---- City, login and log-out
    void enterMainPage(bool = true, bool withAction = true, bool noAutoPopup = false);
    void exitPve();
    void dealLoginOut();
    void reloginConfirm();
    void onSwitchUser(int kind);
    void showPlayTimeNotice(stage::Node* over);    // when the player has one to read
    bool checkLevelOpenAction();
    void quit();

    // ---- Requests. The replies go to the screen that shows them, or to message rows.
    void NCSelectEquip(int64_t hero, int64_t equip);
    void NCCancelEquip(int64_t equip, int64_t hero);
    void quickEquip(const STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST&);
    void removeAllEquip(int64_t hero);
    void NCEquipQuickStrength(int64_t hero);
    void NCSelectHero(int64_t uuid, int slot);
    void NCHeroJobUp(int64_t hero);
    void NCHeroMake(int id);
    void NCHeroResolve(int64_t uuid);
    void NCSelectPet(int64_t uuid);
    void NCSelectFlag(const STRUCT_NCS_ROLE_FLAG_UP_REQUEST&, int64_t hero);
    void NCCancelFlag(int64_t flag, int64_t hero);
    void NCSelectJewel(int64_t equip, int64_t jewel);
    void NCCancleJewel(int64_t jewel);
    void NCSelectBaowu(int64_t hero, int64_t treasure);
    void NCCancelBaowu(int64_t treasure, int64_t hero);
    void NCAskBestBaoWu();
    void NCTakeAchievement(int id);
    void NCFinishGuide(int group, int step);
    void NCReadEMail(int64_t mail);
    void NCTakeEMail(int64_t mail);
    void NCTakeExchangeActivity(int id, int option);
    void NCUseCodeGift(const std::string& code);
    void NCTlog(const std::string& event, const std::vector<std::string>& values);
    void NCSRoleShareSuccess();
    void updateProffTime(float dt);
    void getMasterPatrolInfo(float dt = 0);

    void NCAskDuoBaoZhangData(int zhang);
    void NCAskDuoBaoChangeHero(int zhang, int city, int stage, bool sweep);
    void NCAskDuoBaoChangeBuff(int zhang, int city, int stage, int buff, bool sweep, int first, int second, int third);
    void NCAskDuoBaoFight(int zhang, int city, int stage, bool sweep);
    void NCAskDuoBaoReset(int zhang);
    void ChallengeEnemy(int roleId, int zone, const std::vector<int64_t>& lineUp);
    void getRealRank(int roleId, int zone);
    void GetPvpPeakInfo(int floor);
    void GetPvpTopRank();
    void GetPeakLastChampoin();
    void aksEnterPveNewRankListHistory();
    void getNewPveFirstReward(int gate);
    void getNewPveStarReward(int reward);
    void newPveSweepStart(const std::vector<int>& gates);
    void dailyPveSweepStart(const std::vector<int>& cities);
    void OpenNewPveCityFight();
    void OpenFightPveCityFight();
    void startFightCity(int story, int key, int);
    void onWuJiangLieZhuanTiaoZhan();
    void resetHeroStoryReq(int story);
    void reLive(int story, int hero);
    void requestBossLayerInfo();
    void NCOpenPetBoss(int returnState);
    void sendLT_enterMsg();
    void LT_SignUp();
    void LT_Update();
    void getLeiTaiInfo(int which);
    void checkMyHero();
    void checkTeamInfo();
    void startMining(int cave);
    void refreshCave();
    void refreshEnemy();
    void getMiningInfo(int cave);
    void getMiningLogInfo();
    void getFighterInfo(int ownRoleId, int roleId, int crossKey);
    void getStoreInfo();

    void NCAskActivityMallExchange(int entry);
    void NCAskActivityMallLastTime();
    void NCAskShenJiangLog(int activity);
    void NCMeiRiChongZhiTake();
    void NCAskWalkMallOpen();
    void sendCaiQuanMessage();
    void sendStartCaiquanMessage(int opponent, int hand, int count);
    void endCaiQuanExchangeMessage(int, int);
    void sendCaiQuanLog();
    void sendCaiQuanMv(const std::vector<int>&);
    void sendStartAnswer();
    void sendAnswer(int answer, int question, int seconds);
    void askAnswerRank();
    void buyAnswerTimes();
    void ClickActivityAnswer();
    void openBowrrowArrow();
    void sendShootOnce();
    void sendShootMany();
    void exchangeDaocao(int exchange, int count);
    void sendCaochuanExchangeMsg();
    void sendHeroExchangeMsg();
    void openICEGift();
    void getRewardFirst();
    void getRewardSecond();
    void signRequest(int day);
    void openBoxReward(int box, ActivityType);
    void openOldFridBack();
    void askActivity_FindTreasureLayer();
    void getQiXingXuYuanInfo(float dt = 0);
    void MoneyGetRewardHandler(int gift);
    void getrewardSale(int sale, int count);
    void getBirthGift(int tier);

    void NCGetFamilyData();
    void NCGetFamilyList();
    void NCGetFamilyerList();
    void NCCreateFamily(const std::string& name, const std::string& flagWord);
    void NCApplyFamily(int64_t guild);
    void NCQuitFamily();
    void NCEditFamilyPublic(const std::string& notice);
    void NCEditFamilySet(int joinLevel, int joinMode);
    void NCEditFamilyApply(int roleId, bool accept);
    void NCEditFamilyRemove(int roleId);
    void NCEditFamilyJob(int roleId, int post);
    void NCAskApplyList();
    void NCFansRole(int roleId, bool silver);
    void NCAskFansData();
    void NCGetFans();
    void NCAskHeroStarData();
    void NCJoinHeroStar(int position, int64_t hero);
    void NCAskFamilyRankData();
    void NCAskFamilySSData();
    void NCAskFamilySSFeedData(int type);
    void NCFamilySSFeed(int type, int kind);
    void NCFamilySSTakeBox(int box);
    void NCAskFamilyLog();
    void NCAskFamilyMail();
    void NCSendFamilyMail(const std::string& text);
    void NCAskFamilyChangeNameData();
    void NCFamilyChangeName(const std::string& name);
    void NCAskFamilyChangeFlagData();
    void NCFamilyChangeFlag(const std::string& flagWord);
    void SiegelordJunxianReward();
    void NCAddFriend(int roleId);
    void NCDelFriend(int roleId);
    void NCGetFirends();
    void NCFindFriend(const std::string& name);
    void NCAskFriendWork();
    void getPeachGardenInfo();
    void OpenHoleRqs(int hole);
    void LvlUpHoleRqs(int hole, int grade);
    void BookFillInHoleRqs(int hole, int64_t book);
    void TakeOffBook(int hole, int64_t book);
    void BookLvlUpRqs(int64_t book, int64_t material);
    void QuickBookLvlUpRqs(int64_t book, const std::vector<int64_t>& materials);
    void LockBookRqs(int64_t item);
    void unLockRqs(int64_t item);
    void lotteryBook();

    // ---- Battles
    int m_nFightKind = 0;      // the last one: 0 campaign, 1 players, 2 guild, 3 new city fight, 4 daily city fight
    bool bFighting = false;    // from its loading to the return
    void startPve();
    void startPvp();
    void startFamilyPve();
    void startNewPve();
    void startFightPve();
    void startActivityDaPve();
    void fightResourceLoaded();
    void exitPvp();
    void exitActivityDaPve();
    void exitPveLvSelect();
    void restartPveGame();
    void restartFightPveGame();
    void restartNewPveGame();
    void OutOfFightPve();
    void OutOfNewPve();
    void endBattleForLogOut();       // the scene of a battle ends what it has begun, without a question to the server
    void showCityMenuPveAfter();     // the chapter map, after a battle
    void showCityMenuCondition();    // the same, opened by its button
    void runPveQuickFight(int campaign, int gate, int times, bool multi, int count);
    void onPveQuickFightEnd(int);

    // ---- What screens do for others
    void RefreshRoleInfoLayer();
    void RefreshFightHeroTopInfoLayer();
    void updateUIWithItem();
    void selectMallTab(int tab);           // in the mall, when it is open; counted with the tab of special offers
    void addSpineAfterFly(bool silver);    // silver or ingots have flown to the player's values
    void addLableAfterFly(int amount, bool silver);
    void refreshMenuTips();
    void refreshCityTips();
    void refreshOpenBuilding();
    void showCityPage();
    void showJiuBaCenter();    // scrolls it to the tavern
    void setMoveScroll();
    void playOpenSpine(const BuildingOpenTableData&);
    void locateButton(const std::string& name);
    void showMallVip(int level);    // the page of its privileges, in the mall, when it is open
    void updateRewardLayer(GameMainLayerState);
    void updateTaskLayer(bool);
    void refreshBagLayer();
    void RefreshBagLayerEquip();
    void refreshHeroAssistantLayer();
    void refreshHeroDetail();    // the hero that the assistant's details show, when they are open
    void refreshActivityDaLvLayer(ActivityType);
    void showGuildListEntry();
    void showPveStar();
    void setZhuiHuiBtn();
    void showZhuceJiangLiN();
    void runToZhuGongFu();
    void runToPeachGarden();
    void setFightpveheroCenter();
    void setDuoBaoPassEffect(int, int, int);
    void setDuoBaoSDpass();
    void ChooseWeaponCollect(int id, int kind, int level);
    void setChoosedshenbingID(int);
    void exitPvpDetail1Layer();
    void enterCampaignGate(int campaign, int gate, bool elite);    // on the chapter map, which is open
    void enableChapterGuide();                                     // on the chapter map, when it is open
    void enterTowerDoor(int door);                                 // 1 to 4, of the tower climb, when it is open
    void showMansionGuards();                                      // in the mansion, when it is open
    int runningGuide();                                            // the tutorial's step under way, 0 for none
    void returnEnterLayer(int target);                             // to the screen from which a way to an item led
    void exitBugSubmitLayer();
    void clickSingleHeroReplace(int64_t hero, int kind);
    void onRecvMasterData(const STRUCT_NSC_ROLE_MASTER_PUSH_DATA&);
    void updateTimeHero(float dt = 0);
    void onShowCaifutong(float dt = 0);
    void showHappyPointRedPoint();
    void setTreasureMapTaskLayerOpen(bool);
    void setGiftBagCallBack(const Callback<>&);    // right after enterGiftBagPrompt: runs once, when the player has seen all
    void skipGiftBagPainting();                    // right after it, too: no painting of a hero follows
    void openPrivateChat(int roleId, const std::string& name);
    void popTipsAfterUnlockRelation();
    void checkLimitTimePackState();
    void setLimitPackState(int kind, bool shown, int endTime);
    void autoShowLimitPack(int kind);
    void autoShowLimitPackCallback();
    stage::Layer* checkAnimationLayer();
    void flyAnimation_RewardItem(const RewardItem&, stage::Point from);
    void PlayGetGoodsEffct(const STRUCT_NC_ROLE_GETGOODS_RESULE&);
    void showWeaponSoulWords(const STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE&);
    void setWeaponSoulWords(WeaponSoulWords*);
    int GetBagOverGoldQualityNum();
    HeroInfoShakeType getHeroInfoShakeType(const std::vector<ROLE_ITEM_INFO>&);

    // ---- Kept screens; null when there is none
    FightHeroMain* getFightHeroInfoLayer();
    FightHeroUPAll* getFightHeroUPAll();
    FightHeroInfo_assistant* getFightHeroInfoAssistant();
    FightHeroReplaceLayer* getFightHeroReplaceLayer(bool);
    FriendLayer* getFriendLayer();
    HorseTransform* getHorseTransform();
    IStrengthLayer* getHorseStrength();
    PvpPeakLayer* getPvpPeakLayer();
    PvpPeakHistory* getPvpPeakHistory();
    PvpPeakExchangeLayer* getPvpPeakExchangeLayer();
    PvpPeakRankLayer* getPvpPeakRankLayer();
    PvpCityChooseLayer* getPvpCityChooseLayer();
    EquipRecycleLayer* getEquipRecycleLayer();
    AssociationLayer* getAssociationLayer();
    AssociationMainLayer* getAssociationMainLayer();
    AssociationBattleExApplyDetail* getAssociationBattleExApplyDetail();
    JiuGuanActionLayer* getJiuGuanActionLayer();
    WeaponInfoLayer* getWeaponInfoLayer();
    TowerQuickFightInfo* getTowerQuickFightInfo();
    TowerPvpDrop* getTowerPvpDrop();
    NewTowerPvpFightInfoCCB* getTowerFightInfoCCB();
    ActivityLayer_Limit* getActivityLayer_limit();
    RewardLayer* getRewardLayer();
    LT_Layer* getLeiTaiLayer();
    ShareLayer* getShareLayer();
    PveChoose1* getPveChooseNormal();
    PveChoose2* getPveChooseElite();
    PveWorldMapLayer* getPveWorldMapLayer();

    // ---- Help and details
    void addPvp5TimesResult(const STRUCT_NCS_ROLE_PVP_SWEEP_RTN&);
    void HeroTransformEffectLayer(int hero);
    void NCPlayerCodeExchange();
    void OpenAccreditation(int type);
    void OpenAccreditationTips();
    void openActivity7StarHelp();
    void openAnswerEnd();
    void openAnswerHelp();
    void OpenBalloonShootHelp();
    void openBossHelp();
    void openBossRankLayer(int group);
    void openBossRewardLayer();
    void openCaochuanTip(int costItem, int gainItem, int cost, int gain, int timesLeft, int exchange);
    void openFighterLayer();
    void openFightHeroInfo_flySkill(int64_t hero, int64_t skill, int slot);
    void openFightHeroInfo_flySkillChoose(int64_t hero, int64_t skill, int slot);
    void OpenFightPveBuyCost(int);
    void OpenFightPveFightLayer(int gate);
    void OpenFightPveBuZhen(int chapter, int city);
    void OpenFightPveBuZhenHelp();
    void OpenFightPveHeroDetail(int);
    void OpenFightPveRereiw(int);
    void OpenGoldPalace();
    void openHeroExchangeHelp();
    void OpenHeroSkillGuid();
    void OpenHeroStoryRank(int);
    void openIceHelp();
    void openJiuGuanHelp(int kind);
    void OpenLuckyRunHelp();
    void OpenMailInfo(const ROLE_MAIL_INFO&);
    void openMeiRiChongZhiHelp();
    void openMiningHelp();
    void openMiningInfoLayer();
    void openMiningLayer();
    void openMiningSelectLayer();
    void openMonthHelp();
    void OpenNewPveBuyCost(int);
    void OpenNewPveBuZhen(int gate);
    void OpenNewPveBuZhenHelp();
    void OpenNewPveCityHelp();
    void OpenNewPveFightLayer(int timeLeft);
    void OpenNewPveHeroDetail(int);
    void OpenNewPveRereiw(int);
    void openProInfoLayer(int profession);
    void OpenPveDailyHelp();
    void OpenPveNewRankHelp();
    void openPvpCityChooseLayer(const STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE&);
    void openPvpQuickEnemy();
    void OpenPvpTopGuessHelp();
    void OpenSuperWeaponCollectHelp();
    void OpenSuperWeaponCollectPreview(int, int, int kind);
    void OpenSuperWeaponHelp();
    void OpenSuperWeaponShow();
    void OpenWeaponSoulHelp();
    void OpenWeaponSoulPrewiew(int index, int level);
    void openZhouNianQing();
    void showInfoDetailPet(int64_t hero);
    void singleCaochuanReward(int);

    // ---- Full screens
    void enterActicityMissionMain();
    void enterActivity_FindTreasureLayer();
    void enterActivity_GreatGift(int);
    void enterActivity_HeroDivineLayer(int);
    void enterActivity_HeroDivineLayerOld();
    void enterActivity_LoveGod();
    void enterActivityDaLayer();
    void enterActivityDaLvLayer(ActivityType);
    void enterActivityHoliday();
    void enterActivityLayer();
    void enterActivityLayer_limit();
    void enterAssociationBeastMainLayer(bool);
    void enterAssociationCamp(const STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE&);
    void enterAssociationDonateLayer();
    void enterAssociationLayer();
    void enterAssociationMainNoRefresh();
    void enterAssociationMall();
    void enterAssociationPve(const STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE&);
    void enterAssociationScienceLayer(const STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN&);
    void enterAssociationShengshou_Tiaozhan();
    void enterBaoWuMysteryLayer();
    void enterBaowuShenhua(int64_t);
    void enterBossLayer();
    void enterCaiQuan();
    void enterCollectLayer(bool);
    void enterContestPvpChooseLayer();
    void enterCrossMonsterLayer();
    void enterDuanZaoBen(int64_t, WeaponPowerUpType);
    void enterEquipRecycle(bool, int, int);
    void enterEquipStarUpLayer(int64_t);
    void enterExchangeLayer(int);
    void enterFarmousHeroDetail(int, const std::vector<int>&);
    void enterFarmousHeroDetail(int, int);
    void enterFarmousHeroLayer();
    void enterFightHeroDetailNewGame(int64_t, bool);
    void enterFightHeroInfo(int64_t, HeroInfoShakeType, bool);
    void enterFightHeroInfo_RuneInfo(int64_t);
    void enterFightHeroUPAll(int64_t);
    void enterFindChooseLayer();
    void enterFriends(int);
    void enterFriendsOldPos(bool);
    void enterGodEquipLayer(int);
    void enterGodEquipUPLayer();
    void enterGoldPalaceLayer();
    void enterGoldPalaceShopLayer();
    void enterHeroAwakeLayer(int64_t);
    void enterHeroBreakthroughLayer(int64_t);
    void enterHeroFlyLayer(int64_t);
    void enterHeroFlyQinali(int64_t);
    void enterHeroFlyXiuLian(int64_t);
    void enterHeroShiLian(int);
    void enterHeroStarUpLayer(int64_t);
    void enterHeroStoryLayer(int);
    void enterHeroTransformLayer(int64_t);
    void enterHolidayRoll();
    void enterHorseStrengthLayer(int64_t);
    void enterHorseTransForm(int64_t);
    void enterKaiFuQingDian();
    void enterKaiFuQingDianInfoUI(int);
    void enterLeiTai(int);
    void enterLeiTaiBetHistory(const STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_RESPONSE&);
    void enterLeiTaiFightHistory(const STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_RESPONSE&);
    void enterLeiTaiRank(const STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE&);
    void enterLeiTaiShop();
    void enterLT_mainLayer(int);
    void enterLuckyRoll();
    void enterLuckyRun();
    void enterm_pPeachGardenWinePartyEnter();
    void enterMainCaiQuan(int);
    void enterMasterFlagLayer();
    void enterMonsterLayer();
    void enterNewPveReward();
    void enterOrangeBtn(int64_t);
    void enterPayTributeLayer();
    void enterPeachGardenDailyMission();
    void enterPeachGradenLayer(bool);
    void enterPeachGradenRankList(const STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES&);
    void enterPetBossMainLayer(int);
    void enterPetMainPanel(int);
    void enterProfesionalBook(int);
    void enterPveLayer(bool, bool);
    void enterPveNewRankList();
    void enterPveNewRankListHistory();
    void enterPvpCityFightLayer(int);
    void enterPvpContest(int, bool);
    void enterPvpLayer_top(int, int, int, const std::vector<PVP_LIST_INFO>&);
    void enterPvpPeakExchangeLayer();
    void enterPvpPeakFight();
    void enterPvpPeakFightLayer(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE&);
    void enterPvpPeakHistory(const STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE&);
    void enterPvpPeakKingLayer(const STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN&);
    void enterPvpPeakLayer(int);
    void enterPvpPeakPreLayer();
    void enterPvpRandomFightAttackLayer();
    void enterPvpRandomFightLayer();
    void enterPvpRandomFightSignLayer(bool);
    void enterPvpRank();
    void enterPvpRankHistory(const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE&);
    void enterPvpRankStandbySuccess(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN&);
    void enterPvpRankStandbySuccessByRecover(const STRUCT_NCS_CROSS_TIANTI_RECOVER&);
    void enterPvpTopBattleFight64Layer();
    void enterPvpTopBattleFightLayer(const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE&);
    void enterPvpTopBattleKingLayer(const STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE&);
    void enterPvpTopBattleLayer(int);
    void enterPvpTopGuessLayer(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE&);
    void enterPvpTowerFightLayer(int);
    void enterRankList(int);
    void enterRecommendLayer();
    void enterRedBtn(int64_t);
    void enterRewardLayer(GameMainLayerState);
    void enterSalePackClickLayer();
    void enterShangchengLayer();
    void enterShopLayer(int);
    void enterSiegelordCampInfo(int, const std::vector<CFamilyCityFightTask>&);
    void enterSiegelordDefenseInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE&);
    void enterSiegelordInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE&);
    void enterStoneStore();
    void enterSuitPromotionLayer(int64_t);
    void enterSuperWeapon(int64_t);
    void enterSuperWeaponStrengthen(StrengthenType, const ShenBingInfoClient&, int64_t);
    void enterSystemSetupLayer();
    void enterTaskLayer(bool, int);
    void enterTreasureMapTask(const std::vector<TreamsureMapItems>&);
    void enterWeaponSoulLayer(const STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT&);
    void enterXianShiShenJiang(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE&);
    void enterZhaoxianLayer(BagHeroLayerHeroBiaoQian);
    void enterZhuiHuiLayer(bool);
    void selectBag(ShowBiaoQianIndex, bool);
    void selectBaowuBag(bool);
    void selectBaowuYancheng(int64_t, int, int64_t);
    void selectHorse(int64_t);
    void selectPet(int64_t);
    void selectPvp(bool);
    void selectTowerStrength();

    // ---- Pop-ups
    void enter7DayLayer(bool);
    void enter7DayLogin();
    void enterAct_freeVIP();
    void enterActBigBannerLayer(ActBigBannerState);
    void enterActicityMissionBuyLV();
    void enterActicityMissionGiveGift();
    void enterActivitionCodeHelp(bool);
    void enterActivitionCodeInviteList();
    void enterActivitionCodeShare(const std::string&);
    void enterActivity_AllMalesReturnHelp();
    void enterActivity_ForceUp(FORE_UP_TYPE);
    void enterActivity_HeroDivineChooseCCB();
    void enterActivity_HeroDivineHelp();
    void enterActivity_HeroDivineLog(const STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES&);
    void enterActivity_LoveGod_preview();
    void enterActivity_month_advanced();
    void enterActivity_SongHeroTip(const ActivityHeroExchangeTableData*);
    void enterActivity_SuperKind();
    void enterActivity_SuperMonthNew();
    void enterActivity_ZJD_CCB();
    void enterActivityBalloonShootHep();
    void enterActivityBalloonShootProgress();
    void enterActivityChouKaEffect(int, const std::vector<int>&);
    void enterActivityFindLog();
    void enterActivityFindTreasureBuy(int, int, int);
    void enterActivityFindTreasureGuess(Activity_FindTreasureLayer*);
    void enterActivityFindTreasureHelp();
    void enterActivityFindTreasureMap();
    void enterActivityFindTreasureTips();
    void enterActivityHeroExchange(const ActivityHeroExchangeTableData*, int);
    void enterActivityMall();
    void enterActivityMallTip(int, MallType);
    void enterActivityMissionHelp();
    void enterActivityMissionUpSuc(int);
    void enterActivityShenBingExchange(const ActivityShenBingExchangeTableData*, int);
    void enterActivityZhenJi();
    void enterAnswerRank();
    void enterAssociaitonChangeName();
    void enterAssociationBattleBooty(int, const std::map<int, FamilyFightBootyQueueClient>&);
    void enterAssociationBattleBootyDetail(int, const FamilyFightBootyQueueClient&);
    void enterAssociationBattleBootyLog(int, const std::list<BOOTY_LOG_CLIENT>&);
    void enterAssociationBattleDamageRank(int, const STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE&);
    void enterAssociationBattleHelp();
    void enterAssociationBeaseHelp(bool);
    void enterAssociationBeastDetail(int);
    void enterAssociationBeastPray(const STRUCT_NS_FAMILY_SS_ASK_FEED&);
    void enterAssociationChangeName00();
    void enterAssociationDonateHelp();
    void enterAssociationFightRefresh(int, int, const std::string&, bool);
    void enterAssociationHelp();
    void enterAssociationLog();
    void enterAssociationLogin();
    void enterAssociationMail();
    void enterAssociationManage();
    void enterAssociationManageApply();
    void enterAssociationManageMember();
    void enterAssociationManageMemberDetails(const CSFamilyerData&);
    void enterAssociationManageMemberDetailsMessage(int);
    void enterAssociationManageSet();
    void enterAssociationMemberInfoDetailsSecond(const CSFamilyerData&);
    void enterAssociationMemberPray(const CSFamilyerData&);
    void enterAssociationMessageTip();
    void enterAssociationNotice();
    void enterAssociationOutTip();
    void enterAssociationPray();
    void enterAssociationRank();
    void enterAssociationScienceHelp();
    void enterAssociationShengshou_Zhaohuan(const FAMILY_SS_FIGHT_ASK_DATA_ITEM&);
    void enterAwakeLayer(int64_t);
    void enterBagBoxChoose(int64_t, int);
    void enterBagHeroLayer_Card();
    void enterBagHeroLayer_freeGift();
    void enterBagLayer_fastSellTip(const std::map<int64_t, int>&);
    void enterBagLayer_RuneCompose();
    void enterBagOneBtnSell();
    void enterBagSailLayer(int64_t, int);
    void enterBagUse(int64_t);
    void enterBaoWuCheck(const ZuiQiangBaoWuClinetInfo&);
    void enterBaowuFenjie();
    void enterBaowuFenjiePreview(int64_t);
    void enterBaoWuMysteryGiftLayer();
    void enterBaoWuMysteryHelp();
    void enterBaoWuMysteryLog();
    void enterBaoWuMysteryMall();
    void enterBaoWuPowerful();
    void enterBaoWuTransferEffect(BaoWuTransfer*);
    void enterBaowuUseHufu(int64_t, bool);
    void enterBirthHelp();
    void enterBookInfoInBag(int64_t, int, int);
    void enterBorrowExchange();
    void enterBowrrowHelp();
    void enterBoxEffect(const std::vector<RewardItem>&);
    void enterCaiQuanAnimation(bool);
    void enterCaiQuanHelp();
    void enterCaiQuanHeroDetail(int, bool);
    void enterCaiQuanLog();
    void enterCaiQuanMore(const std::vector<CAIQUAN_RESULT>&, int);
    void enterCaiQuanTip(int, int, const Callback<>&);
    void enterCaishenlaileEnd(int, int);
    void enterCaochuan_shovelGet();
    void enterChangeHeadFrame();
    void enterChangeHeadImage();
    void enterChangeTitleFrame();
    void enterChouKaHelp();
    void enterCollectDaGongItem(const RewardItem&);
    void enterCollectHelpLayer();
    void enterCommChangeLayer(int64_t, int64_t, int);
    void enterCommGoldTip();
    void enterCommonConsumeTip_new(CommTipType, int, int);
    void enterCommonConsumeTips(const Pay&, const Callback<bool>& confirmed);
    void enterCommRewardLayer(int);
    void enterContestPvpBack(const ROLE_REVENGE_REPORT&);
    void enterContestPvpFast_Result(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE&);
    void enterContestPvpLayerHelp();
    void enterContestReport(const std::vector<ROLE_REVENGE_REPORT>&);
    void enterContinuousLoginLayerPreview(int);
    void enterCreatPeachGraden(const std::string&, int64_t);
    void enterCrossMeleeQuickFight(int, int, int);
    void enterCrossMonsterAutoSetGuwu(bool, int);
    void enterCrossMonsterAutoSetRevive();
    void enterCrossMonsterAutoText();
    void enterCrossMonsterHelp();
    void enterCrossMonsterPalace();
    void enterCrossMonsterRankLayer(const STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE&);
    void enterDailyPveSweep(FightPveChapterCCB*);
    void enterEquipBatchCompound();
    void enterEquipCompoundSelect(const std::vector<int64_t>&, int);
    void enterEquipCompoundShowLayer();
    void enterEquipRecycle_SW1(const std::vector<RewardItem>&);
    void enterEquipRecycle_SW10(const std::vector<RewardItem>&);
    void enterEquipRecycleLayer_fastSell();
    void enterEquipRecycleLayer_fastSellTip(const std::vector<int64_t>&);
    void enterEquipRecycleLayer_Select();
    void enterEquipRecycleTip(int);
    void enterEquipStarUp(const ItemStarTableData*, const ItemStarTableData*, int, int, int);
    void enterEquipSuitMakeEffect(int);
    void enterFamousHero_LoveUP(const STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN&);
    void enterFarmousHeroAttribute(int);
    void enterFarmousHeroMake(int);
    void enterFarmousHeroResolve(int64_t);
    void enterFastSkipFightResultLayerFail();
    void enterFastSkipFightResultLayerWin(const std::vector<FightBooties>&, const std::vector<FightBooties>&, int);
    void enterFightChouQiZhi();
    void enterFightCommentNoMessage(int);
    void enterFightHeroAttribute(int64_t);
    void enterFightHeroBreak(int64_t);
    void enterFightHeroBreak_preview(int64_t);
    void enterFightHeroCompany();
    void enterFightHeroDetail(int64_t);
    void enterFightHeroEffect_Break(int64_t, const std::vector<float>&);
    void enterFightHeroEffect_BreakStep(int64_t, const std::vector<int>&);
    void enterFightHeroInfo_flySkillBuy(const ExchangeTableData*);
    void enterFightHeroInfo_Reburn(int64_t, int);
    void enterFightHeroInfo_Rune(int64_t, int, int);
    void enterFightHeroInfo_RuneChoose(int64_t, int);
    void enterFightHeroInfo_RuneTip();
    void enterFightHeroInfoLayer(int, int);
    void enterFightHeroInfoLayer(int64_t, HeroReplaceState, int64_t, int);
    void enterFightHeroInfoLayer(int64_t, int, int);
    void enterFightHeroReplace(int64_t, int, int);
    void enterFightHeroReplacePet(int64_t, int64_t, int);
    void enterFightHeroShowCardById(int, const std::string&);
    void enterFightHeroTip(int, int, int, int, int);
    void enterFightHeroUpStar(int);
    void enterFightMarkGot(int);
    void enterFightUnLockQiZhi(int);
    void enterFindSelectLayer(int);
    void enterFirstRechargeLayer();
    void enterFlowerBox(int);
    void enterFlowerHelp();
    void enterFriendAdd();
    void enterFriendsBonus();
    void enterGameCenterVip();
    void enterGemInsertBag();
    void enterGemLvLayer(int, Gem*);
    void enterGemMainBag();
    void enterGemMainBagInfo(Gem*);
    void enterGemMainUIHelpLayer();
    void enterGemMaster(int);
    void enterGiftBagPrompt(const std::vector<RewardItem>&, int animation, int mark);
    void enterGiftPreview();
    void enterGodEquipHelp();
    void enterGodEquipSkillOpen(int);
    void enterGoldPalaceHelpLayer(int);
    void enterGoldPalaceShopExchangeLayer(int, int, int, int, int, const std::string&, const std::string&);
    void enterGoldPalaceXishouLayer(int);
    void enterGubiExchange(int);
    void enterHappyPointAward(const std::vector<RewardItem>&);
    void enterHappyPointHelp();
    void enterHappyPointSure(int);
    void enterHeroAssistantHelp();
    void enterHeroAssistantLayer(int, bool);
    void enterHeroChat(int, const Callback<>&);
    void enterHeroFlyHelp(HeroFlyHelpType);
    void enterHeroFlyTips(int64_t);
    void enterHeroInfoStory(int64_t);
    void enterHeroQuickLvLayer(int);
    void enterHeroShiLianOnTime(int);
    void enterHeroStarUp(const HeroStarTableData*, const HeroStarTableData*, const std::vector<int>&, const std::vector<int>&,
                         int, int, bool, bool);
    void enterHeroStoryInHelp();
    void enterHeroStoryOutHelp();
    void enterHeroTransformEffect(int, bool);
    void enterHeroTransformEffectSecond(int, bool);
    void enterHeroTransformSkill(int, int, Hero*, bool, bool);
    void enterHeroTypeAddLayer();
    void enterHeroWakeSelect(const std::vector<int64_t>&, const std::vector<int64_t>&, int, ITEM_SELECT_TYPE, int);
    void enterHeroWakeUp(int64_t);
    void enterHolidayRollHelp();
    void enterHorseExtraArrt(int64_t);
    void enterHorseInfoLayer(int64_t);
    void enterHorseInfoNewLayer(int64_t);
    void enterHorseLvUp(const ROLE_ITEM_INFO&, int64_t);
    void enterHorseLvUpNew(const ROLE_ITEM_INFO&, int64_t);
    void enterIdleDropLayer(int, int, int);
    void enterIdleLayer(int, int, int);
    void enterItemInfoNewPop(Item*, int);
    void enterItemInfoPropNewPop(int, int);
    void enterItemInfoSecondPop(int);
    void enterJijinHelp();
    void enterJJCLog();
    void enterKaiFuQingDianHelpUI();
    void enterKaixiangziChoose(OPEN_BOX_TYPE);
    void enterKaixiangziEffect(const STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE&);
    void enterLeiTaiArrayOne(const std::string&, const std::vector<PVP_LIST_INFO_HERO_INFO>&, int);
    void enterLeiTaiArrayTeam(const std::vector<CrossLeiTaiTeamMemberInfoClient>&);
    void enterLeiTaiExchangeBuy(const ExchangeTableData*);
    void enterLeiTaiHelp();
    void enterLeiTaiStakePlayer(const CrossLeiTaiPlayerInfoClient&, const CrossLeiTaiPlayerInfoClient&);
    void enterLeiTaiStakeTeam(const CrossLeiTaiTeamInfoClient&, const CrossLeiTaiTeamInfoClient&);
    void enterLeiTaiTeamFightDetail(const STRUCT_LEITAI_TEAM_FIGHT_INFO&);
    void enterLeiTaiTeamManager(bool, const std::string&, const std::vector<CrossLeiTaiTeamMemberInfoClient>&);
    void enterLeiTaiTeamRename();
    void enterLetTaiShangCheng(const ExchangeTableData*);
    void enterLimitExchange(const ItemExchange*);
    void enterLimitHeroGrowPack();
    void enterLimitHeroPack();
    void enterLimitLevelPack();
    void enterLimitLimitPack();
    void enterLT_ZhenRong(int, int);
    void enterLuckyRoll_damoGet();
    void enterLuckyRoll_lucky1(int, const std::vector<RewardItem>&);
    void enterLuckyRoll_lucky10(int, const std::vector<RewardItem>&);
    void enterLuckyRollHelp();
    void enterLuckyRollLuckyList(const std::vector<luckyrun_log>&);
    void enterLuckyRun_damoGet();
    void enterLuckyRun_lucky1(int, LuckyRunModelType, const std::vector<RewardItem>&);
    void enterLuckyRun_lucky10(int, LuckyRunModelType, const std::vector<RewardItem>&);
    void enterLuckyRunXYB(const STRUCT_NS_ACTIVITY_LUCKYRUN_LOG&);
    void enterm_pPeachGardenBooking();
    void enterm_pPeachGardenGo();
    void enterMall_VIPLow_tip(int);
    void enterMallBuyGiftLayer(const MallTableData*, int);
    void enterMallBuyLayer(const MallTableData*, int, bool);
    void enterMallBuyLayer2(const sMallSaleData&, int);
    void enterMallFirstRecharge();
    void enterMallVIPLevelUp(int);
    void enterMasterFlagHelp();
    void enterMasterPatrolHelp();
    void enterMasterPatrolXunLuo();
    void enterMasterShenXiangHelp();
    void enterMasterStatuesAddition(const std::vector<mastershenxiangaddtion>&);
    void enterMasterXiuShanHelp();
    void enterMHXiushanLvup(int, int);
    void enterMiningLog(const std::vector<CrossMiningLog>&);
    void enterMoneyHelp();
    void enterMoneyTreeHelp();
    void enterMonsterAutoInfo();
    void enterMonsterAutoSet(bool, int, int);
    void enterMonsterHelp();
    void enterMonsterInspire(int, int, int, bool);
    void enterMonsterPalace();
    void enterMonsterRankLayer(const STRUCT_NS_ACTIVITY_MOSHEN_INFO&);
    void enterMonsterSupport(int, int, bool);
    void enterNationalDay();
    void enterNewPvePreview(int);
    void enterNewPveReward2();
    void enterNewPveSweep();
    void enterOldPlayerBackUI();
    void enterOldPlayerShareUI();
    void enterOtherHeroInfo(const Ranklist_Role_Details&, int);
    void enterPaintLayer(int, bool, bool);
    void enterPayTributeLayerDetails(int);
    void enterPayTributeTips();
    void enterPeachGardenChangeName();
    void enterPeachGardenEffect();
    void enterPeachGardenHelp(int);
    void enterPeachGardenReflashRecord(const STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_RES&);
    void enterPeachGradenFirendList(const std::vector<InviteFriendList>&);
    void enterPeachGradenInvite(const std::vector<BrothersInviteInfo>&);
    void enterPeachGradenMingWang();
    void enterPeachGradenMoreInfo();
    void enterPeachGradenMyInfo();
    void enterPet_SkillInfo(const SPetSkill&, int);
    void enterPet_SkillList(int);
    void enterPetBossAutoFight();
    void enterPetBossAutoSet(bool, int, int, int, int);
    void enterPetBossHelp();
    void enterPetBossInspire(int, int, int, int);
    void enterPetCollect();
    void enterPetHelp();
    void enterPetJinhuaAni(int);
    void enterPetTrainWay(int64_t);
    void enterPlayerChangeHeadTip(int);
    void enterPlayerChangeName();
    void enterPlayerLayer();
    void enterPlayerLevelUp(bool);
    void enterPlayerOtherInfoUI(const Ranklist_Role_Details&, bool, int);
    void enterPlayerOtherInfoUI(const Ranklist_Role_Details&, int);
    void enterProfesionalHole(int, const protocol::Hole&);
    void enterProfessionlInfo(int, int, int, bool, const protocol::Hole&);
    void enterPropsGetDetails(int, int);
    void enterPveDailyRankList();
    void enterPveDailyRankListHistory();
    void enterPveDailyReward();
    void enterPveNeedHp(int);
    void enterPveStarBoxInfo(bool, int);
    void enterPveStarReward(int, int);
    void enterPveTalkPopLayer(int, int, const Callback<>&);
    void enterPveWorldMap(int, int);
    void enterPvpBestRankChange(int, int);
    void enterPvpCityDrop();
    void enterPvpCityFightBuff();
    void enterPvpCityFightChoose(int, int);
    void enterPvpCityFightChooseSD(int);
    void enterPvpCityHelp();
    void enterPvpCityNeedCZL();
    void enterPvpCityResert();
    void enterPvpContrast(const PVP_LIST_INFO&, bool, bool, bool);
    void enterPvpDetail1Layer(int, const Callback<>&);
    void enterPvpeDailyRankHelp();
    void enterPVPJJCgz(int, int, int);
    void enterPvpPeakBuyTimes(int, int, const Callback<int>&, BUY_TIME_TYPE);
    void enterPvpPeakChallenge(const PVP_LIST_INFO&, int, const Callback<int, int, bool>&, int);
    void enterPvpPeakExchangeBuy(const PvpCrossSvrExchangeTableData*);
    void enterPvpPeakGroup(const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE&);
    void enterPvpPeakHelp();
    void enterPvpPeakPreviewLayer(int);
    void enterPvpPeakQuickFight(bool, int, int);
    void enterPvpPeakRankLayer(const STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE&);
    void enterPvpPeakRespect();
    void enterPvpPeakRewardLayer(int);
    void enterPvpRandomChallengeLayer(int, int);
    void enterPvpRandomFightDefindLayer();
    void enterPvpRandomHelpLayer();
    void enterPvpRandomLogLayer(const STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN&);
    void enterPvpRandomRankLayer();
    void enterPvpRankContrast(const STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE&, int);
    void enterPvpRankGiveUpResult(bool, int);
    void enterPvpRankGiveUpTip();
    void enterPvpRankGroup(const STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE&);
    void enterPvpRankHelp();
    void enterPvpRankPHB(const STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN&, int);
    void enterPvpRankRandom(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN&);
    void enterPvpRankReward(PvpRankRewardLayer*);
    void enterPvpRankShopLayer(int);
    void enterPvpTalk2Layer(int);
    void enterPvpTopBattleGiftLayer();
    void enterPvpTopBattleGuessLayer(const STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE&);
    void enterPvpTopBattleGuessResult(int);
    void enterPvpTopBattleHelpLayer();
    void enterPvpTopBattleRankLayer(int);
    void enterPvpTopBattleRedPack(int);
    void enterPvpTopBattleReplayLayer(const STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE&);
    void enterPvpTopBattleResult(int, const Callback<>&);
    void enterPvpTopBattleSetLayer(bool);
    void enterPvpTopChallenge(const PVP_LIST_INFO&, int, int);
    void enterPvpTopLog(const std::list<CrossFinalLog>&);
    void enterPvpTopPreviewLayer();
    void enterPvpTopQuickFight(int, int, int);
    void enterPvpTopRankLayer();
    void enterPvpTopUpdataTeam();
    void enterPvpTowerAddTimes(int, int);
    void enterPvpTowerChooseLayer();
    void enterPvpTowerRankCCB(int, const STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE&);
    void enterPvpTowerSaoDangLayer(int, int);
    void enterQQVipLayer();
    void enterQZGot(int);
    void enterQZGotS(int);
    void enterRankLog(const STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN&);
    void enterRecruitLuckyBoxLayer();
    void enterRecruitTipLayer(int);
    void enterRedEnvelopeFriend(const STRUCT_NCS_ACTIVITY_GET_FRIEND_RED_ENVELOPE_RESPONSE&);
    void enterRedEnvelopeHelp();
    void enterRedEnvelopeLog(bool);
    void enterRedEnvelopeOpen();
    void enterRedEnvelopeSend(int, const std::string&);
    void enterRedEnvelopeShare(bool);
    void enterReLoginLayer();
    void enterRewardItemInfo(int, int, bool, int64_t);
    void enterSendFriendsPresent();
    void enterSetPaintLayer(int, const Callback<>&, bool);
    void enterShareFriendPveRank(int);
    void enterShenBingStarUp(int64_t, const std::vector<int>&);
    void enterShenJiangLog(const std::vector<CSTimeHeroLog>&);
    void enterShopHeroItemTip(int);
    void enterShowBigCollectCard(int);
    void enterShowByRwardItems(const std::vector<RewardItem>&, int);
    void enterSiegelord_Bigmap_ChengchiInfo(const std::vector<CFamilyCityFightCityInfo>&);
    void enterSiegelordBuy(const CityFightMallExchangeTableData*, int);
    void enterSiegelordCampJunjichu(const std::vector<CFamilyJunjiChuCityInfo>&, const CFamilyJunjiChuCityInfo&, int, int, int);
    void enterSiegelordCampJunxiechu(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_RESPONSE&);
    void enterSiegelordCampJunxiechuBuild(int, int, int, int);
    void enterSiegelordCampProductionInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_RESPONSE&);
    void enterSiegelordCityInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE&);
    void enterSiegelordCityXuanZhan(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE&, int);
    void enterSiegelordCityXuanZhanConsume(int, bool, int, int, int);
    void enterSiegelordDefenseBuildSet(int, int, stage::Point);
    void enterSiegelordDefenseChengfangExchange(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE&, int, int);
    void enterSiegelordDefenseLvUp(int, int);
    void enterSiegelordDefenseLvUpInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE&);
    void enterSiegelordDefenseLvUpInfoByFight(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE&);
    void enterSiegelordDefenseRemoveorInfo(int, int, stage::Point);
    void enterSiegelordDenfenseMainCity(const std::vector<CFamilyCityFightCityAtlasRoleInfo>&, int, int, int);
    void enterSiegelordFamilyRank(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_RESPONSE&);
    void enterSiegelordFightingSetFodderPlus(int, int, int, int);
    void enterSiegelordFightingSetZhenrongSet();
    void enterSiegelordFightiongSetFight(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS&);
    void enterSiegelordFightResultList(const STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_RESPONSE&, int);
    void enterSiegelordHelp(int);
    void enterSiegelordJunxian();
    void enterSiegelordLiuKouAnimation();
    void enterSiegelordLiuKouRward(const std::vector<RewardItem>&, const std::map<int, int>&);
    void enterSiegelordPlayerInfo(int, int, int);
    void enterSiegelordPlayerPositionSet(const std::vector<CFamilyCityFightCityAtlasRoleInfo>&);
    void enterSiegelordPlayerZhanchangSet(const std::vector<stFamilyCityFightBattleFieldInfo>&);
    void enterSiegelordResultListAllZhanbao(const std::map<int, FamilyCityFightCityFightLogClient>&);
    void enterSiegelordResultListZhanbao(const STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_RESPONSE&);
    void enterSiegelordStartAlastinfoormove(stage::Point, int);
    void enterSiegelordTask(const std::vector<CFamilyCityFightTask>&);
    void enterSiegelordTimeHelp();
    void enterSiegelordWin(bool);
    void enterSkipBaoWuShow(const FightBooties&);
    void enterSkipTreasureFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_RESPONSE&);
    void enterSongWeaponLayer_Card();
    void enterSongWeekLayer_Card();
    void enterStandardLayer();
    void enterStarUpLayer(int64_t);
    void enterStepHeroGiftUI();
    void enterSuitPromoteSucceedLayer(int, int, int);
    void enterSumRechargeLayer();
    void enterSuperWeaponAdvanceCCB(int64_t, const std::vector<RewardItem>&);
    void enterSuperWeaponForge_preview(int64_t);
    void enterSuperWeaponInfo(int64_t, int64_t);
    void enterSuperWeaponQuickLvLayer(int);
    void enterSuperWeaponSkill(const ShenBingJueXingTableData*, bool);
    void enterSuperWeaponSkillLayer(const ShenBingInfoClient&, int);
    void enterSuperWeaponStrengthenCCB(const ShenBingInfoClient&, int64_t, int, int, ShenbingSkillType, bool);
    void enterSuperWeaponSure(int, int, int, int, int, int, int);
    void enterSweepResult(int);
    void enterSWForgeUp(int64_t, const std::vector<RewardItem>&);
    void enterTimeHeroJFB(int, Activity_xssjDetail*);
    void enterTimeHeroJLYL(const std::vector<std::vector<DROPITEM>>&);
    void enterTimelimitHeroHelp(int);
    void enterTowerLvUpNeedMaterial();
    void enterTowerLvUpPrompt(const STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE&);
    void enterTowerPreview(HeroType, int);
    void enterTowerPvpadd(int);
    void enterTreasureMap();
    void enterTreasureMapHelp();
    void enterTreasureMapinfo(const TreamsureMapItems&);
    void enterTreasureMapItem(int);
    void enterTreasureMapLog();
    void enterTreasureMapPutTask(int64_t, int);
    void enterVipGiftYulan(int);
    void enterVipTequan(int);
    void enterWalkMall();
    void enterWeaponForgeHelp();
    void enterWeaponForgeRedHelp();
    void enterWeaponGet(int, const Callback<>&);
    void enterWeaponInfoLayer(int64_t);
    void enterWeaponInfoLayerByItemId(int);
    void enterWeaponStrengthen(Equip*, bool);
    void enterXianShiChouJiangEffect(const std::vector<RewardItem>&, bool, int);
    void enterXianShiChouJiangXYB(const STRUCT_NS_ACTIVITY_XIANSHICHOUJIANG_LOG&);
    void enterXianzhengying();
    void enterYulan();
    void enterZhaoxianChooseTypeLayer();
    void enterZhaoxianSuccess(int, int, int, const Callback<>&);
    void enterZhaoxianTenSuccess(const std::vector<int>&, const std::vector<int>&, int, const Callback<>&);
    void enterZhuihuiBuy(int);
    void enterZJDBg(int, int, stage::Point);
    void enterZJDHelp();
    void runPvpCityQuickFight(const STRUCT_NCS_ROLE_TREASURE_FIGHT_START_Saodang_RESPONSE&);
    void runPvpQuickFight(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE&);
    void selectBaowu(int64_t);
    void selectBaowu_zhuanyi(int64_t);
    void selectCollectDagong(int);
    void selectEquip(int64_t, int);
    void selectRoleFlower(int);

    // ---- Openers that ask or check first, choose, or only hand on
    void enterActivity_EnterAllMalesBack();
    void enterActivity_HeroDivineLayerBack();
    void enterActivityHeroDivineLayer();
    void enterActivityLayerFindTreasure();
    void enterAssociationBeastRewardCheck(int);
    void enterAssociationMemberInfoDetails(const CSFamilyerData&, int);
    void enterBaowuInfo(int64_t, int);
    void enterCommDarkBG();
    void enterCommonConsumeTips1(int, stage::Node*, const std::string&);
    void enterContestPvpChooseLayerRequest();
    void enterEquipDetail(Equip*, bool);
    void enterFightComment(int);
    void enterFightHeroByVerticalSwitch(bool);
    void enterFightHeroInfo(int, bool);
    void enterFriendHeadMessage(int, const std::string&, bool);
    void enterGemMainHero(int);
    void enterGubiShop();
    void enterHeroStory();
    void enterHeroStoryReq(int);
    void enterItemInfo(int, int, int);
    void enterMallRecharge(bool);
    void enterMallVIPLevelUpCallBack();
    void enterMonthSign();
    void enterPveByCamp(int, int);
    void enterPveElite(int);
    void enterPveNormal(int);
    void enterPvpCityChooseLayer();
    void enterPvpExchangeBuy(const ExchangeTableData*, int, bool);
    void enterPvpTopBattleLayerReq();
    void enterPvpTowerDropInfo(int);
    void enterShareLayer(stage::Node*);
    void enterShenqiUnlockCallBack();
    void enterShowDropId(int, int);
    void enterSiegelordCampMengjiangying(const std::vector<STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE>&, int, int);
    void enterSiegelordCityXuanZhanConsume(bool);
    void enterSiegelordLiuKou(int);
    void enterSiegelordRoleInfo(const CFamilyCityFightRoleDetails&);
    void enterSiegelordScrollView(const std::map<int, std::string>&, float);
    void enterSiegelordShop();
    void enterSignTipCallBack();
    void enterSuperWeapon(int);
    void enterTowerPvpFightInfoCCB(int, int);
    void enterTowerQuickFightInfo();
    bool enterZhouNianQing();    // whether it opened
    void selectHero();
    void selectPeachGradenLayer();

    // ---- Without effect
    void enterGemMainUILayer(int) {}
    void selectJewel(int, int64_t) {}
    void enterSkillInfo(int, bool) {}
    void enterPvpFlagUI(int) {}
    void enterEquipTransform(Equip*, bool) {}
    void enterSkillStarLayer(bool) {}
    void enterLvUp(int, int) {}
    void enterMasterhouseLayer(int) {}
    void enterActivity_HeroDivineHeroCCB() {}
    void enterPvpRandomSkipLayer(bool) {}
    void openPopFarmousHeroLayer() {}
    void OpenHeroStoryReward() {}
    void OpenHeroStoryPush() {}
    void OpenHeroStoryPushCCB() {}
    void getMiningReq() {}
    void playEnterCaiQuan() {}
    void fightReady(int) {}
    void herostoryComplete() {}
    void resetTips(int) {}
    void FirstShenbing() {}
    void checkPieces() {}
    void playHeroSound(int) {}
    void updateFarmousHeroDetail() {}
    void ReturnVisble() {}
    void checkTaskCompleteState() {}    // will announce finished tasks

private:
    void everySecond();
    bool build(int from, int to);
    stage::Node* pop(const ScreenClass&, int layer, int mark);
    stage::Node* page(const ScreenClass&);
    stage::Node* live(const ScreenClass&) const;
    stage::Node* obtain(const ScreenClass&, stage::Node* place);
    void resetPopLayer(int number, int mark);
    void hideEmptyPopLayers();
    void stopVideo(float);
    bool popFirstRecharge(bool guided, bool popped);
    bool returnFromBattle();
    void dropCurtain(const std::vector<stage::FiniteTimeAction*>& fades);
    void runEnterActionCallFunc();
};

inline GameMainScene& mainScene() { return *GameMainScene::GetSingleton(); }
inline void pay(const Pay& question, const Callback<bool>& confirmed) { mainScene().enterCommonConsumeTips(question, confirmed); }

// Lets a node and all below it take over colour and opacity from above, or no longer.
void setEnableRecursiveCascading(stage::Node*, bool on);

// What the main scene shows when a message comes that no screen took: free functions beside their feature.
//
//     static const SceneRows shown{showArrived, showTaken};
class SceneRows {
public:
    SceneRows(std::initializer_list<MessageRow>);
};
