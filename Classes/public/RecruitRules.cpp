/*
 * Works out what a draw of heroes costs and which extras wait for the player. inTokens copies the
 * bag's count into the Price, so a Price must be asked for anew once tokens are spent. The card's
 * days are counted by date on the server's clock.
 */
#include "Classes/public/RecruitRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"

namespace recruiting {

static Price inTokens(int token, int needed, int ingotsEach = 0) {
    return {token, needed, Role::self()->GetItemCountByItemId(token), ingotsEach};
}

Price priceOf(int kind, int draws) {
    constexpr int pointsEach = 50, ingotsEach = 288, tenWithCard = 8;
    if (kind == Green) return inTokens(greenToken, draws);
    if (kind == Blue) return inTokens(friendshipPoint, draws * pointsEach);
    // With the card, five tokens held for ten draws leave 3 missing, or 864 ingots.
    return inTokens(purpleToken, draws == ten && superMonthCardRuns() ? tenWithCard : draws, ingotsEach);
}

Price eventPriceOf(int draws, int ingotsEach) {
    return inTokens(CMakeConfigInt::GetValueToInt("limit_hero_itemId"), draws, ingotsEach);
}

static int daysSince(int second) { return RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), second); }

bool superMonthCardRuns() {
    constexpr int days = 30;
    return daysSince(role<RoleEvents>().activityBlock.superMonthCardTime) < days;
}

bool superMonthCardGiftWaits() {
    return superMonthCardRuns() && daysSince(role<RoleEvents>().activityBlock.superMonthCardTaken) > 0;
}

int tensUntilRareHero(int purpleTens) {
    const int period = std::max(CMakeConfigInt::GetValueToInt("CONFIG_ZHAOXIAN_PURPLE_TENCHOU_NUM"), 1);
    // With a period of 10, 9 tens give 1, and 10 give 10 again.
    return period - std::max(purpleTens, 0) % period;
}

bool luckyBoxWaits() {
    const auto& box = role<RoleRecruit>().box;
    return !box.boxTaken && box.purpleTenDraws >= tensForTheBox;
}

}    // namespace recruiting
