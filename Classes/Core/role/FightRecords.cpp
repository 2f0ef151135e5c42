// What the server says about fights: dungeons, hero stories, the great bosses, and the gains of idle time.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/keep.h"
#include "base/CountOn.h"
#include "protocol/campaign.h"
#include "protocol/crossmonster.h"
#include "protocol/demongod.h"
#include "protocol/dungeon.h"
#include "protocol/exploration.h"
#include "protocol/godking.h"
#include "protocol/herostory.h"

static void dungeonStarsCame(const STRUCT_NCS_JIAOFEI_XINGJI& r) { role<RoleDailyDungeon>().dailyEventLevels = r.stars; }
static void dungeonsBought(const STRUCT_NS_ROLE_CIYUANZHIMEN_BUY_DATA& r) {
    role<RoleDailyDungeon>().challengesBought = r.bought;
}
// The reward is stored before the broadcast, so whoever listens can already read the new one.
static void idled(const STRUCT_NS_ROLE_GUAJI_DATA_RTN& r) {
    role<RoleBosses>().idleReward = r;
    broadcast(idleRewardChanged);
}

// ---- The hero stories

static void storiesCame(const STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE& r) { role<RoleBosses>().heroStory = r; }
// The same story data wrapped in another message; it is unpacked and takes the same path.
static void storiesCameUnasked(const STRUCT_NS_ROLE_REDSYGN_DATA& r) { storiesCame(r.info); }
static void storiesBegan(const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_RESPONSE& r) {
    // A refused request leaves the stored stories untouched, and so does a refused revival below.
    if (r.result == 0) storiesCame(r.info);
}
static void storyRevived(const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE& r) {
    if (r.result == 0) storiesCame(r.info);
}
static void storyChanged(const STRUCT_NCS_ROLE_HEROSTORY_BOSSINFO& r) {
    // Replaces a single boss under its id, where storiesCame replaces the whole record.
    role<RoleBosses>().heroStory.bosses[r.boss.bossId] = r.boss;
}
static void storyFightBought(const STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN& r) {
    // Only the result is read from the answer, so the number of fights bought is counted on here,
    // and only after a success.
    if (r.result == 0) countOn(role<RoleBosses>().heroStory.fightsBought);
}

// ---- Demon god, god-king and demon boss

static void addHarm(std::vector<MoShenHarmData>& harms, const MoShenHarmData& harm) {
    // With 100 entries stored, the first and oldest is erased before the new one is added, so the
    // list stays at 100.
    constexpr size_t most = 100;    // nobody takes them while the fight isn't shown
    // The player's own hits are left out, told apart by name. This comes before the limit, so they
    // don't push out anyone else's.
    if (harm.name == Role::self()->name) return;
    if (harms.size() >= most) harms.erase(harms.begin());
    harms.push_back(harm);
}
static void demonGodHurt(const STRUCT_NCS_ACTIVITY_MOSHEN_HARM_RTN& r) { addHarm(role<RoleBosses>().demonGodHarms, r.harm); }
static void godKingHurt(const STRUCT_NCS_CROSS_SHENWANG_HARM_RESPONSE& r) {
    // The god-king has a list of its own, so his fight and the demon god's don't use up each
    // other's room.
    addHarm(role<RoleBosses>().crossGodKingHarms, r.harm);
}
static void demonBossCame(const STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW&) {}    // its page asks when it opens
static void godKingPlanned(const STRUCT_NCS_CROSS_SHENWANG_UPDATEOPENTIME& r) {
    // Changes the opening time alone; the rest of the status stays.
    role<RoleBosses>().crossGodKingStatus.openTime = r.openTime;
}

// crossGodKingStatus is reached in two ways, through its keep entry and through godKingPlanned, so
// its opening time has two sources.
static const ModelRows stored{
    dungeonStarsCame,
    dungeonsBought,
    idled,
    storiesCame,
    storiesCameUnasked,
    storiesBegan,
    storyRevived,
    storyChanged,
    storyFightBought,
    demonGodHurt,
    godKingHurt,
    demonBossCame,
    godKingPlanned,
    keep<&RoleArena::arenaBoxes>,
    keep<&RoleLadders::crossLadderFightEnd>,
    keep<&RoleBosses::demonGodStatus>,
    keep<&RoleBosses::demonGodBossName>,
    keep<&RoleBosses::crossGodKingStatus>,
    keep<&RoleBosses::crossGodKingBossName>,
};
