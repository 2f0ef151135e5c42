// What the server says about the draw of heroes for a limited time, whatever is on screen.
#include "Classes/GameMain/Activity/Draws/timeHero.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/role.h"

const ActivityTableData* timeHero::event() { return ActivityTableData::getById(role<RoleHeroEvents>().timeHeroActivityId); }

bool timeHero::giftWaits() {
    const RoleHeroEvents& events = role<RoleHeroEvents>();
    // A gift for 100 points waits from exactly 100 points on, until it is claimed.
    return std::ranges::any_of(events.timeHeroPoints, [&](const auto& gift) {
        return gift.second.requiredScore <= events.timeHeroScore && !gift.second.claimed;
    });
}

// ---- Gifts for points

static void showGiftDot() { Role::self()->setActivityNotification(HubEntry::TimeHero, timeHero::giftWaits()); }

static void pointsCame(const STRUCT_NCS_ACTIVITY_SHENJIANG_GETGIFT_DATA& r) {
    // Gifts and score are both stored before the dot is set, because giftWaits compares the two.
    role<RoleHeroEvents>().timeHeroPoints = r.rewards;
    role<RoleHeroEvents>().timeHeroScore = r.score;
    showGiftDot();
}

static void markClaimed(const std::map<int32_t, bool>& claimed) {
    // Changes only the gifts named in the message; the others keep their flag.
    for (const auto& [id, isClaimed] : claimed) role<RoleHeroEvents>().timeHeroPoints[id].claimed = isClaimed;
}
static void claimsCame(const STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_STATICDATA_RES& r) { markClaimed(r.claimed); }
static void claimed(const STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES& r) {
    if (r.result != 0) return;
    markClaimed(r.claimed);
    showGiftDot();
}

// ---- The free draw

static void showFreeDraw() {
    const int64_t free = role<RoleHeroEvents>().timeHeroFreeTime;
    const ActivityTableData* event = timeHero::event();
    // A time of 0 means that none has come yet. This function can only light the dot, so a call
    // that comes too early leaves it as it was.
    if (free > 0 && free <= TimeOffSetManager::getServerUTCSecond() && event &&
        Role::self()->GetRoleValue(RV_LEVEL) >= event->level)
        Role::self()->setActivityNotification(HubEntry::TimeHero, true);
}
void GameMainScene::updateTimeHero(float) { showFreeDraw(); }

static void freeDrawPlanned(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_FREE_TIME& r) {
    // Kept as a moment on the server's clock, not as a countdown: 600 seconds left at 10000 gives
    // 10600. Below zero counts as free now.
    role<RoleHeroEvents>().timeHeroFreeTime = TimeOffSetManager::getServerUTCSecond() + std::max(r.secondsLeft, 0);
}
static void grown(const STRUCT_NS_ROLE_VALUE& r) {
    // The free time may have passed before he reached the event's level, so a new level asks
    // again.
    if (ROLE_ATTR_VALUES{r.kind} == RV_LEVEL) showFreeDraw();
}

static const ModelRows stored{pointsCame, claimsCame, claimed, freeDrawPlanned, grown};

static void awaitFreeDraw(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_FREE_TIME& r) {
    // Checks again when the wait is over, at the moment that freeDrawPlanned stored.
    mainScene().scheduleOnce(&GameMainScene::updateTimeHero, float(std::max(r.secondsLeft, 0)));
}
static const SceneRows shown{awaitFreeDraw};
