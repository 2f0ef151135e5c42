/*
 * Keeps the player's levy and his workers in step with the server, and works out from them which
 * farms to show and which marks to light. Replies are written into RoleLevy; after a change of the
 * workers, lookAt goes through the farms and stores two flags there. The marks read those flags
 * instead of building the list again. Farm values are copies, so a list on screen has to go
 * through renewFarms to see new data.
 */
#include "Classes/GameMain/Estate/Levy/farms.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/GameMain/services/TalkingData.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/Building.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "platform/Analytics.h"

static RoleZhengShou& state() { return role<RoleLevy>().levy; }
static STRUCT_NS_FRIEND_ASK_WORK& work() { return role<RoleLevy>().work; }

// ---- The player's farm

std::array<int, levy::bubbles> dealBubbles(int64_t stored, int capacity) {
    std::array<int, levy::bubbles> amounts{}, places{0, 1, 2, 3, 4};
    if (capacity <= 0) return amounts;
    // A shuffle that stops when the silver is used up: each round draws one of the first left
    // places and swaps it to the end, so no place comes twice. With 250 stored and a capacity of
    // 100, three places get 100, 100 and 50, and the others stay 0.
    for (int left = levy::bubbles; left > 0 && stored > 0; --left) {
        std::swap(places[size_t(FunctionInterface::getRand(left))], places[size_t(left - 1)]);
        int& amount = amounts[size_t(places[size_t(left - 1)])];
        amount = int(std::min<int64_t>(capacity, stored));
        stored -= amount;
    }
    return amounts;
}

static bool workersOpen() { return functionOpen(Building::FriendWorkers, nullptr); }
bool workGiftWaits() { return state().workGiftReady && workersOpen(); }
bool workerHasPlace() { return levy::canSendWorker(state()) && role<RoleLevy>().farmHasPlace; }
// A waiting gift goes first, so workGiftWaits and workerCanGo are never true together.
bool workerCanGo() { return !state().workGiftReady && workerHasPlace() && workersOpen(); }
bool workersWait() { return workGiftWaits() || workerCanGo(); }

// ---- Friends' farms

int Farm::sortClass() const {
    // With 5 places, 0 free gives -5 and 5 free give 0, so these values stay below Working and
    // Finished. The clamp keeps odd counts from running into them.
    if (worker.startTime == 0) return std::clamp(owner.freePlaces, 0, levy::placesOfFarm) - levy::placesOfFarm;
    return int64_t(TimeOffSetManager::getServerUTCSecond()) - worker.startTime > levy::workSeconds ? Finished : Working;
}
// True only without a worker of the player's on the farm and with at least one place: -4 to 0.
bool Farm::hasFreePlace() const { return sortClass() > -levy::placesOfFarm && sortClass() <= 0; }

static Farm farmOf(const CSFriendRoleWorkData& owner, int32_t highlighted) {
    return {owner, valueIn(work().workers, owner.roleId), owner.roleId == highlighted};
}

static std::map<int32_t, CSFriendRoleWorkData> owners() {
    // A copy, so that the built-in farm doesn't get into the data from the server.
    auto all = work().farms;
    all[levy::builtInFarm] = {.roleId = levy::builtInFarm,
                              .level = Role::self()->GetRoleValue(RV_LEVEL),
                              .name = CMakeConfigInt::GetValueToString("workerNpc_name"),
                              .headId = 1,
                              .freePlaces = 1};
    return all;
}

std::vector<Farm> farmsInOrder(int32_t highlighted) {
    std::vector<Farm> farms;
    for (const auto& [roleId, owner] : owners()) farms.push_back(farmOf(owner, highlighted));
    // False sorts before true, so the highlighted farm leads. The negative numbers put higher
    // levels first, then higher ids; they are widened first, so that the minus can't overflow.
    std::ranges::stable_sort(farms, {}, [](const Farm& farm) {
        return std::tuple(!farm.highlighted, Role::self()->getCollectState(farm.sortClass()), -int64_t{farm.owner.level},
                          -int64_t{farm.owner.roleId});
    });
    return farms;
}

static void lookAt(const std::vector<Farm>& farms) {
    // Judged from the given list alone, so a list with only some of the farms would give flags for
    // just those.
    role<RoleLevy>().farmHasPlace = std::ranges::any_of(farms, &Farm::hasFreePlace);
    state().workGiftReady = std::ranges::any_of(farms, [](const Farm& farm) { return farm.sortClass() == Farm::Finished; });
}

void renewFarms(std::vector<Farm>& farms) {
    const auto all = owners();
    // Passing the farm's own id back to farmOf keeps its highlight.
    for (Farm& farm : farms)
        if (const auto* owner = findIn(all, farm.owner.roleId)) farm = farmOf(*owner, farm.highlighted ? owner->roleId : 0);
    lookAt(farms);
}

// ---- What the server says

static void stateCame(const STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA& r) { state() = r.levy; }

static void forced(const STRUCT_NS_ROLE_ZHENGSHOU& r) {
    state() = r.levy;
    if (r.silverGained <= 0) return;
    const int today = TalkingDataAssist::TD_AddCount("ZhengshouPay", true, 1);
    // Reported only when the levy has brought silver.
    TDCCTalkingDataGA::onEvent("ZhengShou", {{"ZhengshouPay", std::to_string(today)}});
}

static void taken(const STRUCT_NS_ROLE_TAKE_ZHENGSHOU_LIANG& r) {
    uint32_t& stored = state().storedSilver;
    // storedSilver is unsigned, so both bounds matter: with 100 stored, a reply of 150 leaves 0
    // instead of wrapping round, and one of -5 takes nothing.
    stored -= std::min(stored, uint32_t(std::max(r.taken, 0)));
}

static void rewardTaken(const STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD_RTN& r) {
    std::erase_if(role<RoleLevy>().visitRewards, [&](const auto& reward) { return reward.entryId == r.entryId; });
    role<RoleLevy>().visitBubbleFree = true;
}

static void workCame(const STRUCT_NS_FRIEND_ASK_WORK& r) {
    // Has to come before lookAt, because farmsInOrder reads the farms and workers from here.
    work() = r;
    role<RoleLevy>().workerFree = r.workers.size() < levy::workers;
    lookAt(farmsInOrder(0));
}
static void workerSent(const STRUCT_NS_FRIEND_USE_WORKER& r) {
    if (r.result != 0) return;
    // These counts belong to the levy state, which workCame doesn't count for itself, so they are
    // kept here.
    countOn(state().workUsesToday);
    countOn(state().idleWorkers, -1);
    workCame(r.work);
}
static void giftTaken(const STURCT_NS_FRIEND_TAKE_WORK_GIFT& r) {
    if (r.result != 0) return;
    countOn(state().idleWorkers);
    workCame(r.work);
}
static void allGiftsTaken(const STURCT_NS_FRIEND_TAKE_ALL_WORK_GIFT& r) {
    if (r.result != 0) return;
    // Set outright instead of counted, as all the workers are taken to be home.
    state().idleWorkers = levy::workers;
    workCame(r.work);
}

static const ModelRows stored{stateCame, forced, taken, rewardTaken, workCame, workerSent, giftTaken, allGiftsTaken};
