// What the server says about single features, and what the player's copy of it needs no rule for.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBag.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleGuildBeast.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/RoleAssist.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"
#include "protocol/campaign.h"
#include "protocol/dungeon.h"
#include "protocol/equipment.h"
#include "protocol/eventstate.h"
#include "protocol/hero.h"
#include "protocol/holidayroll.h"
#include "protocol/rechargereturn.h"
#include "protocol/role.h"

// ---- Whole records: keep<&RoleShops::monthCard> is the function that stores one

template<class T, class V> T ownerOf(V T::*);
// Neither this nor ownerOf has a body, because they are only named inside decltype. From
// &RoleShops::monthCard the compiler deduces RoleShops as T and the type of monthCard as V.
template<class T, class V> V kindOf(V T::*);
// The message must have exactly the type of the field, which it replaces as a whole. Nothing is
// broadcast and no fight point is counted, so a record that needs either must have a function of
// its own.
template<auto member> void keep(const decltype(kindOf(member))& r) { role<decltype(ownerOf(member))>().*member = r; }

// ---- The player

static void framesCame(const STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA& r) {
    role<RoleAppearance>().headFrames = r.frames;
    // The arrival is noted by the server's clock, so that a reader can tell how old the frames
    // are.
    role<RoleAppearance>().framesCameAt = TimeOffSetManager::getServerUTCSecond();
    role<RoleAppearance>().unlockedHeads = r.headIds;
}
static void titlesCame(const STRUCT_NCS_ROLE_GET_TITLE_DATA& r) {
    role<RoleAppearance>().titles = r.titles;
    role<RoleAppearance>().titlesCameAt = TimeOffSetManager::getServerUTCSecond();
    Role::self()->recaluateFightPoint();    // they raise it
}
static void recordCame(const STRUCT_NCS_ROLE_ROLE_RECORD_DATA& r) {
    role<RoleScreens>().roleRecords.emplace(r.kind, r.value);    // whoever changes a known one writes it himself
}
static void serverOpened(const STRUCT_NS_ROLE_OPEN_SERVER_TIME& r) { role<RoleEvents>().openServerTime = r.time; }
static void heroTypesOpened(const STRUCT_NCS_ROLE_HEROUR_OPEN& r) {
    role<RoleHeroes>().isUrLightHeroOpen = r.lightOpen;
    role<RoleHeroes>().isUrDarkHeroOpen = r.darkOpen;
}

static void heroesOwned(const STRUCT_NCS_ROLE_HAVENT_HEROS& r) { role<RoleHandbook>().handbookActiveHeroes = r.heroIds; }
static void loveCame(const STRUCT_NCS_ROLE_HEROTUJIAN_DATA& r) {
    // A hero that the message leaves out must lose its points, so the list is emptied before it is
    // filled.
    role<RoleHandbook>().handbookLove.clear();
    for (const auto& [heroId, exp] : r.lovePoints) Role::self()->setHandbookLove(heroId, exp);
    Role::self()->recaluateFightPoint();
}
static void heroesCame(const STRUCT_NCS_ROLE_ADD_NEW_HEROS& r) {
    // A uuid that is already known keeps its mark, even one that has become false.
    for (const int64_t uuid : r.heroUuids) role<RoleHeroes>().newHeroMarks.emplace(uuid, true);
}
// This replaces the whole RoleBag, not two fields of it: another member added there would be reset
// by each of these messages. The order of the two counts must match RoleBag's.
static void foodCounted(const STRUCT_ASK_CLIENT_ROUBAO_JITUI_COUNT& r) { role<RoleBag>() = {r.buns, r.chickenLegs}; }

// ---- Purchases

static void onlineVipCame(const STRUCT_NS_ROLE_ONLINEVIP_DATA& r) {
    role<RoleShops>().onlineVip = r;
    // The time is stored before the broadcast, so that listeners find the record and its time
    // already matching.
    role<RoleShops>().onlineVipTime = int(TimeOffSetManager::getServerUTCSecond());
    broadcast(onlineVipChanged);
}
static void onlineVipTaken(const STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT_RTN& r) {
    if (r.result != 0) return;
    // The reply says only whether it worked, so the kept record is changed here instead of waiting
    // for a new one. On failure nothing changes and nobody is told.
    role<RoleShops>().onlineVip.taken = true;
    broadcast(onlineVipChanged);
}
static void artifactsCame(const STRUCT_NCS_ROLE_ROLE_SHENQI_DATA& r) {
    // Stored first, so that the skill and the fight point are worked out with the new artifact
    // already in place.
    role<RoleEquipment>().artifact = r;
    // Its skill, unless he has chosen another since he equipped it.
    if (const int chosen = Role::self()->GetRoleValue(RV_SKILL_C); chosen > 0) Role::self()->setSkillC(chosen);
    else Role::self()->initShenQiEquipID();
    Role::self()->recaluateFightPoint();
}
static void dungeonStarsCame(const STRUCT_NCS_JIAOFEI_XINGJI& r) { role<RoleDailyDungeon>().dailyEventLevels = r.stars; }
static void dungeonsBought(const STRUCT_NS_ROLE_CIYUANZHIMEN_BUY_DATA& r) {
    role<RoleDailyDungeon>().challengesBought = r.bought;
}
static void timedPacksCame(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_INFO& r) { role<RoleShops>().limitTimeGifts = r.packs; }
static void timedPackAdded(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_ADDNEW& r) {
    // A pack with a known id is overwritten and a new id is added. The other packs stay, whereas
    // timedPacksCame replaces them all.
    role<RoleShops>().limitTimeGifts[r.pack.id] = r.pack;
}

// ---- Exploration and idle time

static void explored(const STRUCT_NS_ROLE_EXPOLRE_DATA& r) { role<RoleLevy>().explorations = r.explorations; }
static void idled(const STRUCT_NS_ROLE_GUAJI_DATA_RTN& r) {
    role<RoleBosses>().idleReward = r;
    broadcast(idleRewardChanged);
}

// ---- The hero stories

static void storiesCame(const STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE& r) { role<RoleBosses>().heroStory = r; }
// The same record in another wrapping, so it replaces the kept one in full, just like the answer
// to a request.
static void storiesCameUnasked(const STRUCT_NS_ROLE_REDSYGN_DATA& r) { storiesCame(r.info); }
static void storiesBegan(const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_RESPONSE& r) {
    // A refused start keeps the stories as they were; the record inside such a reply is ignored.
    // storyRevived does the same.
    if (r.result == 0) storiesCame(r.info);
}
static void storyRevived(const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE& r) {
    if (r.result == 0) storiesCame(r.info);
}
static void storyChanged(const STRUCT_NCS_ROLE_HEROSTORY_BOSSINFO& r) {
    // Only this boss's entry changes; the other bosses and the count of fights bought stay.
    role<RoleBosses>().heroStory.bosses[r.boss.bossId] = r.boss;
}
static void storyFightBought(const STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN& r) {
    if (r.result == 0) countOn(role<RoleBosses>().heroStory.fightsBought);
}

// ---- Events

static void celebrationCame(const STRUCT_NCS_ROLE_QINGDIAN_GET_DATA_RTN& r) {
    RoleEvents& events = role<RoleEvents>();
    events.openCelebrationList = r.finalTaken;
    events.openCelebration = r.days;
    int week = 0, weekStart = 0;
    // The week is worked out from the opening time known at this moment. serverOpened doesn't work
    // it out again, so the opening time has to be there first.
    RoleAssist::getKaiFuQingDianTime(events.openServerTime, week, weekStart);
    events.openCelebrationWeek = week;
}

// Returns whether the request succeeded, so that packTaken can send its second broadcast only
// then. The list is stored before anyone is told. packsCame stores it without a broadcast.
static bool packsChanged(int result, const std::vector<sCZLiBao>& packs) {
    if (result != 0) return false;
    role<RoleGameEvents>().birthdayGiftList = packs;
    broadcast(birthdayPacksChanged);
    return true;
}
static void packsCame(const STRUCT_NS_ACTIVITY_CHONGZHILIBAO_DATA& r) { role<RoleGameEvents>().birthdayGiftList = r.packs; }
static void packBought(const STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_CHONGZHI_RESULT& r) { packsChanged(r.result, r.packs); }
static void packTaken(const STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO_RESULT& r) {
    if (packsChanged(r.result, r.packs)) broadcast(birthdayPackTaken);
}

static void heroesReturned(const STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA& r) {
    role<RoleLoginEvents>().heroesReturn = r;
    role<RoleLoginEvents>().heroesReturn.rechargeRefresh = 0;    // it only says that a payment has just come
    constexpr int rechargePage = 3;
    // The test reads the message, since the kept copy was set to 0 above. A record that comes
    // without a payment is stored silently.
    if (r.rechargeRefresh > 0) broadcast(heroesReturnChanged, rechargePage);
}
static void trialsCame(const STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA& r) { role<RoleHeroEvents>().heroTrials = r.trials; }

template<class Record, Rebate RoleRechargeEvents::*which> static void rebateCame(const Record& r) {
    Rebate& rebate = role<RoleRechargeEvents>().*which;
    rebate.startTotal = r.startTotal;
    // The steps taken are replaced as a whole and belong to no particular activity id, while the
    // table below is filed under its id and leaves other activities' tables in place. The hub's
    // dots wait until the table of the running event is here.
    rebate.taken = {r.taken.begin(), r.taken.end()};
    rebate.tiers[r.table.activityId] = r.table;
}
static void wheelDotCame(const NCS_ACTIVITY_HOLIDAY_ROLL_REDDOT_RESPONSE& r) {
    role<RoleDrawEvents>().holidayWheelDot = r.redDot != 0;
}

// ---- Friends, brothers and the guild

static void visitsCame(const STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD& r) { role<RoleLevy>().visitRewards = r.visitRewards; }
static void visitLogged(const STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN& r) {
    role<RoleLevy>().workLogSign = r.workLogSign;
    broadcast(visitLogChanged);
}
static void guildCoinsCame(const NS_ROLE_FAMILY_JUNTUANBI_CHANGE_RESPON& r) { role<RoleGuild>().guildCoins = r.guildCoins; }
static void guildCame(const STRUCT_NS_FAMILY_ASK_FAMILY_DATA& r) {
    RoleGuild& own = role<RoleGuild>();
    // Everything the role keeps about its guild comes in one message and is overwritten together.
    // The coins can also change alone, through guildCoinsCame.
    own.guild = r.guild;
    own.guildJob = r.post;
    own.worshipsDone = r.prayers;
    own.guildCoins = r.guildCoins;
    // The copy doesn't check the target's size, so news must have room for every flag in the
    // message.
    std::ranges::copy(r.flags, own.news);
    own.secondsToWar = r.warSeconds;
    own.donationToday = r.donationToday;
    own.boxesTaken = r.activityTaken;
}

// ---- The soul of equipment

static void soulsKnown(const STRUCT_NCS_ROLE_EQUIPSOUL_OPENUI& r) {
    // The target must hold at least as many flags as the message brings; the copy doesn't check
    // this.
    std::ranges::copy(r.open, role<RoleEquipment>().weaponSoulOpen);
    Role::self()->recaluateFightPoint();
}
static void soulOpened(const STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS& r) {
    // On success the flags are repacked as the message that soulsKnown takes, so both ways store
    // them and count the fight point alike. A refusal leaves them alone.
    if (r.result == 0 && r.kind < std::ssize(r.open)) soulsKnown({{r.open[0], r.open[1], r.open[2], r.open[3]}});
}

// ---- Demon god, god king and demon bosses

static void addHarm(std::vector<MoShenHarmData>& harms, const MoShenHarmData& harm) {
    constexpr size_t most = 100;    // nobody takes them while the fight isn't shown
    // His own hits are left out, and they are recognised by name alone.
    if (harm.name == Role::self()->name) return;
    // The oldest goes first, so the latest hundred remain: at 100 entries one is erased and one
    // added, which makes 100 again.
    if (harms.size() >= most) harms.erase(harms.begin());
    harms.push_back(harm);
}
static void demonGodHurt(const STRUCT_NCS_ACTIVITY_MOSHEN_HARM_RTN& r) { addHarm(role<RoleBosses>().demonGodHarms, r.harm); }
static void godKingHurt(const STRUCT_NCS_CROSS_SHENWANG_HARM_RESPONSE& r) {
    addHarm(role<RoleBosses>().crossGodKingHarms, r.harm);
}
static void demonBossCame(const STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW&) {}    // its page asks when it opens
static void godKingPlanned(const STRUCT_NCS_CROSS_SHENWANG_UPDATEOPENTIME& r) {
    // Only the opening time changes. The rest of the status stays as the last whole record left
    // it.
    role<RoleBosses>().crossGodKingStatus.openTime = r.openTime;
}

// A new handler must be listed here, since nothing else hands it over. Some rows name their
// message id as well: celebrationCame serves two ids with one record type, so the type alone
// couldn't tell them apart. rebateCame and keep are listed once for each field they fill.
static const ModelRows stored{
    {framesCame, MessageId::HeadFrames},
    titlesCame,
    recordCame,
    serverOpened,
    heroTypesOpened,
    heroesOwned,
    loveCame,
    heroesCame,
    foodCounted,
    onlineVipCame,
    onlineVipTaken,
    artifactsCame,
    soulsKnown,
    soulOpened,
    dungeonStarsCame,
    dungeonsBought,
    timedPacksCame,
    timedPackAdded,
    explored,
    idled,
    storiesCame,
    storiesCameUnasked,
    storiesBegan,
    storyRevived,
    storyChanged,
    storyFightBought,
    {celebrationCame, MessageId::Celebration},
    {celebrationCame, MessageId::CelebrationDays},
    packsCame,
    packBought,
    packTaken,
    heroesReturned,
    trialsCame,
    rebateCame<STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUI_INFO, &RoleRechargeEvents::rebate>,
    rebateCame<STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO, &RoleRechargeEvents::dailyRebate>,
    wheelDotCame,
    visitsCame,
    visitLogged,
    guildCame,
    guildCoinsCame,
    demonGodHurt,
    godKingHurt,
    demonBossCame,
    godKingPlanned,
    keep<&RoleArena::arenaBoxes>,
    keep<&RoleGuildBeast::guildBeast>,
    keep<&RoleGuildBeast::guildBeastCallTimes>,
    keep<&RoleLadders::crossLadderFightEnd>,
    keep<&RoleShops::monthCard>,
    keep<&RoleShops::lifeCard>,
    keep<&RoleHeroEvents::divineWeaponScore>,
    keep<&RoleHeroEvents::weaponBoxHero>,
    keep<&RoleRechargeEvents::boxDiscountInfo>,
    keep<&RoleHeroEvents::weaponBoxes>,
    keep<&RoleDrawEvents::lottery>,
    keep<&RoleDrawEvents::luckyRollData>,
    keep<&RoleDrawEvents::luckyRollInfo>,
    keep<&RoleDrawEvents::loveFeedback>,
    keep<&RoleDrawEvents::loveTreasure>,
    keep<&RoleGameEvents::guessGame>,
    keep<&RoleFriends::friendRedSign>,
    keep<&RoleBosses::demonGodStatus>,
    keep<&RoleBosses::demonGodBossName>,
    keep<&RoleBosses::crossGodKingStatus>,
    keep<&RoleBosses::crossGodKingBossName>,
};
