/*
 * Stands between the arena's screens and the server: it checks bag room, challenges left and the
 * cool-down, offers to sell what is lacking, and sends the requests. A call returns before its
 * answer arrives; answers come through the two tables at the end. The handlers in stored keep
 * likes, fights and boxes in RoleArena, and those in shown tell the player. RoleArena also
 * supplies the time of the last challenge and carries the sweep count.
 */
#include "Classes/FightPVP/Arena/arena.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"
#include "protocol/login.h"
#include "protocol/playerdetails.h"

namespace arena {

// The rows of questions and the calls to pay both use these values, which ties each payment to its
// question.
constexpr ConsumeTipsType endCoolDown = 7, buyReset = 18;

// The number is what offerReset passes as data: the resets still left today.
static void showResetsLeft(ConsumeGroup& group, const Pay& question) {
    group.complete("JJCResetTimes", question.data.number);
    group.complete("price", question.amount);
}
static const ConsumeKinds questions{{.kind = endCoolDown, .group = "ArenaQuestions.pvpChallengeCDTip"},
                                    {.kind = buyReset, .group = "ArenaQuestions.JJCNum", .fill = showResetsLeft}};

// The raw value from the server. Pass it through challengesLeft or resetsLeft; it isn't itself the
// number of challenges left.
static int counter() { return Role::self()->GetRoleValue(RV_ARENA_CHALLENGES); }
static int vipLevel() { return Role::self()->GetRoleValue(RV_VIP); }
static bool holdsIngots(int price) { return holds(RV_YUANBAO, price, "PVP_TOWER_NO_YUANBAO"); }

std::string challengesText(int counter) { return format("%d/%d", challengesLeft(counter), challengesADay); }
bool isOwn(int32_t roleId) { return roleId == Role::self()->roleId; }
// Coins join those already in the bag, so room for one more item is needed only while the player
// has none.
bool hasRoomForCoins() { return bagRoom(Role::self()->GetItemCountByItemId(coinItem) > 0 ? 0 : 1); }

static int secondsToRest() {
    const int64_t waited = TimeOffSetManager::getServerUTCSecond() - int64_t(role<RoleArena>().lastChallenge);
    // A last challenge that lies ahead of the server's clock counts as no time waited, so the rest
    // can't exceed the full cool-down. With a cool-down of 600 seconds, 200 waited leave 400, 700
    // leave 0, and -5 leave 600.
    return int(std::max<int64_t>(coolDown(vipLevel()) - std::max<int64_t>(waited, 0), 0));
}
bool isCoolDownOver() { return secondsToRest() == 0; }

// ---- Challenges

int vipLevelWithMoreResets() {
    constexpr int arenaResets = 5;
    return Role::self()->getVipLvByType(arenaResets);
}

bool offerReset() {
    const int left = resetsLeft(counter(), vipLevel());
    if (left < 1) return false;
    const auto buy = [](GameMainScene* scene) {
        // Runs when the player agrees, so the ingots are checked then and not when the question
        // opens.
        if (holdsIngots(resetPrice)) scene->request(STRUCT_NC_PVP_RESET_CHALLENGE_TIMES_REQUEST{}, {.wait = true, .once = true});
    };
    pay({.kind = buyReset, .amount = resetPrice, .data = left}, {&mainScene(), buy});
    // Means that the question is open, not that anything was bought. Buying only resets the count;
    // the player starts the challenge again himself.
    return true;
}

// Makes no checks of its own, so callers must have dealt with room, count and cool-down first.
static void sendChallenge(const PVP_LIST_INFO& opponent) {
    mainScene().request(STRUCT_NCS_PVP_START_REQUEST{opponent.roleId}, {.wait = true, .once = true});
    // Comes before the opponent's details are written, so that the reset can't wipe them.
    Role::self()->resetPvp();
    RolePvp& pvp = role<RolePvp>();
    pvp.opponentName = opponent.name;
    pvp.opponentLevel = opponent.level;
    pvp.opponentFightPoint = opponent.power;
    role<RoleArena>().sweepCount = 0;
    role<RoleArena>().isArenaChallengeFight = true;
}

// While it runs he is asked to buy it off, which challenges at once.
static bool passesCoolDown(const PVP_LIST_INFO& opponent) {
    if (isCoolDownOver()) return true;
    // Copies the opponent, because the answer may come long after the caller's reference has gone.
    const auto buyOff = [opponent](GameMainScene* scene) {
        if (!holdsIngots(coolDownPrice)) return;
        // Goes out ahead of the challenge, which would otherwise reach the server while the
        // cool-down still runs.
        scene->request(STRUCT_NC_PVP_CLEAR_CHALLENGE_TIME{});
        sendChallenge(opponent);
    };
    pay({.kind = endCoolDown, .amount = coolDownPrice, .data = minutesText(secondsToRest())}, {&mainScene(), buyOff});
    // The caller must stop here: if the player pays, buyOff sends the challenge itself.
    return false;
}

// The cool-down is checked last, so nobody is asked to pay for a shorter wait while he lacks bag
// room or has no challenges left.
void challenge(const PVP_LIST_INFO& opponent) {
    if (!hasRoomForCoins()) return;
    if (challengesLeft(counter()) < 1) {
        if (offerReset()) return;
        // Reached only when today's resets are used up. The player is pointed to a VIP level that
        // allows more, or told that there is none.
        if (const int vip = vipLevelWithMoreResets(); vip > 0) mainScene().enterMall_VIPLow_tip(vip);
        else toast("TEHUI_NO_BUY_TIME");
        return;
    }
    if (!passesCoolDown(opponent)) return;
    sendChallenge(opponent);
}

void beginSweeps(const PVP_LIST_INFO& opponent) {
    if (!hasRoomForCoins()) return;
    if (challengesLeft(counter()) < 1) {
        if (offerReset()) return;
        if (const int vip = vipLevelWithMoreResets(); vip > 0) toast("PVP_RESET_TIMES_EXCEED", vip);
        else toast("TEHUI_NO_BUY_TIME");
        return;
    }
    if (!passesCoolDown(opponent)) return;
    // Starts the series afresh. sendSweep counts before it sends, so the first sweep is number 1.
    role<RoleArena>().sweepCount = 0;
    sendSweep(opponent.roleId);
}

bool sendSweep(int32_t roleId) {
    countOn(role<RoleArena>().sweepCount);
    return mainScene().request(STRUCT_NCS_ROLE_PVP_SWEEP{roleId}, {.wait = true, .once = true});
}

// ---- Other players

bool isLiked(int32_t roleId) { return std::ranges::count(role<RoleArena>().likedToday, roleId); }

// True only says that the request went out. The like is stored by noteLike once the server has
// confirmed it.
bool like(int32_t roleId) {
    if (isOwn(roleId)) toast("PVP_DIANZANSELF_TIPS");
    else if (!mayLikeMore(role<RoleArena>().likedToday.size())) toast("PVP_DIANZANCOUNT_TIPS", likesADay());
    else return mainScene().request(STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_REQUEST{roleId}, {.wait = true, .once = true});
    return false;
}

void askForDetails(int32_t roleId) {
    mainScene().request(
        STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_REQUEST{roleId},
        {.wait = true, .id = MessageId::ArenaRankedPlayer, .log = "SendData NCS_ROLE_GET_ARENA_RANKLIST_ROLE_DETAILS Error!"});
}

// ---- Rewards by rank

std::string Band::text() const {
    // A band of a single rank shows one number, such as 3 instead of 3-3.
    return textOf("PVP_RANK_LIST_GZ_RANK_FORMAT", from == to ? format("%d", to) : format("%d-%d", from, to));
}

std::vector<Band> bands(int arenaLevel) {
    std::vector<Band> all;
    for (const auto& [id, row] : PvpRankRewardTableData::dataMap)
        if (row->arenaLevel == arenaLevel) all.push_back({all.empty() ? 1 : all.back().to + 1, row->rank});
    return all;
}

std::vector<RewardItem> rewardsOf(int arenaLevel, int rank) {
    // A rank below 1 means no rank, and is answered without a lookup.
    return rank < 1 ? std::vector<RewardItem>() : drops(RoleAssist::getRewardByArenaLevel(arenaLevel, rank));
}

void showFromTheRight(const BoundList<CommItemCCB>& cells, const std::vector<RewardItem>& rewards) {
    // Five cells and three rewards give two empty ones in front, so the rewards fill the last
    // three cells. With more rewards than cells, max holds the padding at 0; a negative number
    // would turn into a huge size.
    std::vector<RewardItem> placed(size_t(std::max(cells.size() - int(rewards.size()), 0)));    // empty ones to their left
    placed.insert(placed.end(), rewards.begin(), rewards.end());
    showInCells(cells, placed);
}

// ---- What arrives, whichever screen is up

static void noteRanks(const STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE& r) { role<RoleArena>().likedToday = r.liked; }

static void noteLike(const STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE& r) {
    // A repeated reply must not add the player twice, since like() measures the daily limit by the
    // length of this list.
    if (r.result == 0 && !isLiked(r.roleId)) role<RoleArena>().likedToday.push_back(r.roleId);
}

// The server tells the count only at the login and with a new day.
static void countChallenge(const STRUCT_NCS_PVP_START_RESPONSE& r) {
    // A reply without a timeline brought no fight and isn't counted.
    if (!r.fight.timeline.empty()) countOn(role<RoleArena>().arenaBoxes.fights);
}
// Follows the same rule for sweeps, with the booty as the sign that one took place.
static void countSweep(const STRUCT_NCS_ROLE_PVP_SWEEP_RTN& r) {
    if (!r.booties.empty()) countOn(role<RoleArena>().arenaBoxes.fights);
}
static void noteBox(const STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN& r) { role<RoleArena>().arenaBoxes.boxes.push_back(r.box); }

// Empties the list, which makes every player likeable again and gives back the full daily number.
static void beginDay(const STRUCT_NS_ROLE_SERVER_ZERO&) { role<RoleArena>().likedToday.clear(); }

// Nothing calls these handlers by name; this table connects them to their messages, so a new one
// has to be added here.
static const ModelRows stored{noteRanks, noteLike, countChallenge, countSweep, noteBox, beginDay};

static void showLike(const STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE& r) {
    // A refused like shows no message from here.
    if (r.result == 0) toast("PVP_DIANZANJINBI_TIPS", ingotsOfALike());
}

static void showNothing(const None&) {}    // what was bought has come as values

// Both purchase replies are handled as None, so the message id has to be given to tell them apart.
static const SceneRows shown{showLike, {showNothing, MessageId::ArenaClearWait}, {showNothing, MessageId::ArenaBuyChallenges}};

}    // namespace arena
