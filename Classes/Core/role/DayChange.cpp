// What the server's midnight resets without another message. A feature with a screen does this in its own folder.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RoleScreens.h"
#include "protocol/login.h"

#include <algorithm>

static int raised(int count, int by) { return std::min(count, INT_MAX - by) + by; }

static void bosses() {
    STRUCT_NS_CROSS_SHENWANG_STATUS& godKing = role<RoleBosses>().crossGodKingStatus;
    role<RoleBosses>().demonGodStatus.supported = godKing.supported = false;
    godKing.usedFightTimes = godKing.boughtFightTimes = godKing.usedAddHpTimes = 0;
    role<RoleBosses>().worldBoss.challengeCount = 3;    // for the red dot; his page asks the server
}

static void fightsAcrossServers() {
    constexpr int finalFightsADay = 10;
    RoleLadders& ladders = role<RoleLadders>();
    ladders.finalFightsLeft = ladders.qualified ? raised(ladders.finalFightsLeft, finalFightsADay) : 0;
    role<RoleMelee>().attacksToday = 0;
}

// What can be done once more each day is marked again, as after a login.
static void firstVisits() {
    RoleScreens& screens = role<RoleScreens>();
    screens.firstVisit = {};
    screens.seen.tribute = screens.seen.demonGodSupport = role<RoleBosses>().godKingSupportSeen = false;
    role<RoleGuild>().campaignNewsSeen = role<RoleGuild>().summonsSeen = false;
    std::ranges::fill(role<RoleDailyDungeon>().dailyEventButtons, true);
}

static void heroEvents() {
    RoleHeroEvents& events = role<RoleHeroEvents>();
    for (auto* surges : {&events.heroRushes, &events.weaponRushes})
        for (auto& [event, surge] : *surges) surge.unlocked = raised(surge.unlocked, 1);
    events.heroTrialsTried.clear();
}

static void beginDay(const STRUCT_NS_ROLE_SERVER_ZERO&) {
    role<RoleContest>().contestList.clear();
    role<RoleDailyDungeon>().challengesBought.clear();
    bosses();
    fightsAcrossServers();
    firstVisits();
    heroEvents();
}
static const ModelRows stored{beginDay};
