/*
 * Answers yes-or-no questions and small lookups about the campaign, events, cards and fights from
 * the state of the player's role, joined with static tables. Nothing here changes that state, so
 * an answer holds only until the next change of the role. Events are judged from two sources that
 * may differ: the flags in RoleEvents, read by isNoticedOpen, and the role's own list of
 * activities, which the other checks ask.
 */
#include "Classes/public/EventRules.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/TaskType.h"
#include "protocol/campaign.h"

// ================================================================ The campaign

bool isCampaignClear(int campaign) {
    const Role& player = *Role::self();
    const auto record = player.campaigns.find(uint16_t(campaign));
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    if (record == player.campaigns.end() || !row || player.GetRoleValue(RV_LEVEL) < row->level) return false;
    // Each gate of the table, counted from 0, needs an entry with stars; a missing entry and one
    // of zero stars both mean not clear. A gate added to the table therefore makes a finished
    // campaign unfinished again.
    for (size_t gate = 0; gate < row->gates.size(); ++gate)
        if (const auto stars = record->second.stars.find(uint8_t(gate)); stars == record->second.stars.end() || !stars->second)
            return false;
    return true;
}

bool getCampaignTotalStar(int campaign, int& stars, int& gates, bool elite) {
    const auto& campaigns = Role::self()->campaigns;
    const auto record = campaigns.find(uint16_t(campaign));
    if (record == campaigns.end()) return false;
    stars = gates = 0;
    for (const auto& [gate, count] : elite ? record->second.eliteStars : record->second.stars) {
        // A count outside 1 to 3 adds neither stars nor a gate. Gates with 3, 0 and 2 stars give 5
        // stars in 2 gates.
        if (count < 1 || count > 3) continue;
        stars += count;
        ++gates;
    }
    return gates > 0;
}

// ================================================================ Events

const JiJinChongZhiFreeTableData& getJijinFreeTableDataByJijinNum(int total) {
    // The result is a reference, so the empty row must outlive the call.
    static const JiJinChongZhiFreeTableData none;
    const JiJinChongZhiFreeTableData* reached = lastAtMost(&JiJinChongZhiFreeTableData::fund, total);
    return reached ? *reached : none;
}

bool isNoticedOpen(ActivityType eventType) {
    const auto& flags = role<RoleEvents>().openFlags;
    const auto found = flags.find(eventType);
    return found != flags.end() && found->second;
}

ActivityType openOneOf(std::span<const ActivityType> types) {
    // The order of the list is the priority: when several run, the first one wins.
    for (const ActivityType type : types)
        if (Role::self()->activities.getOpenActivityInfo(type).open) return type;
    return ActivityType{0};
}

ActivityType doubledEvent() {
    for (const ActivityType type : {EventType::DoubleMoneyTree, EventType::DoubleCampaign, EventType::DoubleOther})
        if (isNoticedOpen(type)) return type;
    return Role::self()->activities.checkActivityOpenByType(EventType::DoublePvp) ? EventType::DoublePvp : ActivityType{0};
}

// The role's id is part of the key, so each role has its own seen mark. The key is built anew on
// each call and follows a change of role.
static std::string ofPlayer(const char* key) { return format("%s%d", key, AccountData::s_iRoleID); }
std::string heroExchangeSeenKey() { return ofPlayer("heroexchangeactivity"); }
std::string weaponExchangeSeenKey() { return ofPlayer("ShenbingExchangeactivity"); }
std::string merchantSeenKey() { return ofPlayer("mysterymerchantseen"); }
std::string enterCodeSeenKey() { return ofPlayer("entercodeseen"); }
std::string oldMerchantSeenKey() { return ofPlayer("oldmerchantseen"); }

bool canTakeLevelRushReward() {
    const int event = Role::self()->activities.getOpenActivityIdByType(EventType::LevelRush);
    if (!ActivityTableData::getById(event)) return false;
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    const bool card = hasMonthCard();
    // Here open means that the level is not yet in the list of rewards taken.
    const auto open = [](const std::vector<int>& taken, int level) { return std::ranges::find(taken, level) == taken.end(); };
    // One row is enough: its level is reached, and either the plain reward is still there or, with
    // a month card, the card's reward.
    return firstWhere<ActivityLimitLevelTableData>([&](const auto& row) {
        return row.activity == event && row.level <= Role::self()->GetRoleValue(RV_LEVEL) &&
               (open(info.levelRushTaken, row.level) || (card && open(info.levelRushCardTaken, row.level)));
    });
}

bool hasOpenCardBag() {
    const auto& info = role<RoleDrawEvents>().collectCardInfo;
    const CardBagTableData* row = CardBagTableData::getById(info.cardBagId);
    // At most four bags can be opened, and never more than the row has costs. The unsigned cast
    // also turns away a negative count, which would otherwise index before the start of the costs.
    if (!info.hasData || !row || unsigned(info.bagsOpened) > 3 || size_t(info.bagsOpened) >= row->costs.size()) return false;
    int points = 0;
    for (const COLLECT_CARD_POINT_INFO& task : info.tasks)
        if (const auto* taskRow = CollectCardTableData::getById(task.taskId); taskRow && task.taken) points += taskRow->points;
    const size_t next = size_t(info.bagsOpened);
    // With costs of 10, 20 and 30, two bags opened and 50 points, 50 - 20 = 30 meets the third
    // cost. For the first bag nothing is taken off, since there is no cost before it.
    return points - (next ? row->costs[next - 1] : 0) >= row->costs[next];    // only the last one is counted as paid
}

int lastContinuousLoginAchievement() {
    static TableCache<int> last([](int& id) {
        // This is the answer when no achievement for login days lies from 1000 to 1999. Otherwise
        // each match overwrites the one before, and the last in the order of the map stays.
        id = 1000;
        for (auto [key, row] : AchievementTableData::dataMap)
            if (row->type == TaskType::LoginDays && key >= 1000 && key < 2000) id = key;
    });
    return *last;
}

bool isOnlineZone() { return Servers::ownZone() >= 8 && Servers::ownZone() <= 10; }

bool hasMonthCard() { return mall::daysLeft(mall::monthCard.kind) > 0; }
bool hasLifetimeCard() { return mall::daysLeft(mall::lifetimeCard.kind) > 0; }

bool canRecruitTen() {
    using namespace recruiting;
    // Either kind of recruiting is enough, provided that nothing is missing from its price for
    // ten.
    return priceOf(Green, ten).missing() == 0 || priceOf(Purple, ten).missing() == 0;
}

bool canFightDemonGod() {
    constexpr int taken = 3;
    const RoleBosses& bosses = role<RoleBosses>();
    // The seat must be taken, the automatic fight off, and the holder's name different from the
    // player's own, so that nobody is sent against himself.
    return bosses.demonGodStatus.state == taken && !bosses.demonGodStatus.autoFight &&
           bosses.demonGodBossName.name != Role::self()->name;
}

bool canFightOnFinalLadder() {
    return finalLadder::CheckTopPeakState() == finalLadder::Fights && role<RoleLadders>().qualified &&
           role<RoleLadders>().finalFightsLeft > 0;
}
