/*
 * Works out how far the player is in a tower, sums up the loot of a sweep, sends the request for
 * one and handles the replies about floor rewards and bought resets. The tables at the end tie
 * replies to handlers: one group writes the taken rewards into RoleTowerClimb, the other opens
 * prompts and toasts. The questions about floor rewards read the lists that the first group fills.
 */
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTowerClimb.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/services/TalkingData.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "platform/Analytics.h"
#include "protocol/MessageId.h"

// ---- Rules

Climb climbOf(int type) {
    const Role& player = *Role::self();
    const towers::Tower& tower = towers::tower(type);
    constexpr int more = 9999;    // than any tower has floors, or resets for sale: the screens count with these
    // A negative role value counts as 0 and a huge one as 9999. The resets that are left are
    // passed on as they are.
    return {.floor = std::clamp(player.GetRoleValue(tower.floor), 0, more),
            .best = std::clamp(player.GetRoleValue(tower.best), 0, more),
            .resets = player.GetRoleValue(tower.resets),
            .bought = std::clamp(player.GetRoleValue(tower.bought), 0, more),
            .forSale = towers::resetsForSale(type, player.GetRoleValue(RV_VIP))};
}

int vipWithMoreResets(int tower) {
    constexpr int firstOfTowers = 9;    // among the kinds of what VIP levels allow
    // Tower 0 asks for kind 9, tower 1 for kind 10 and so on. The last tower shares the kind of
    // the one before it, and a negative answer becomes 0.
    return std::max(Role::self()->getVipLvByType(firstOfTowers + std::min(tower, towers::last - 1)), 0);
}

// The first tower is always open, and the last one has no door.
std::string whenDoorOpens(int tower) {
    const BuildingType door = towers::tower(tower).door;
    if (tower == 0 || tower == towers::last || FunctionInterface::isFunctionOpened(door, false)) return "";
    const OpenCondition condition = FunctionInterface::getOpenCampGateByBuildingType(door);
    // The age of the server comes first, and the level is named only once that is reached. With a
    // condition of 3 days, counts up to 2 fail here and the text says 4.
    if (FunctionInterface::getOpenServerDays() < condition.openServerDays)
        return textOf("MAIN_OPEN_BYDAYS", condition.openServerDays + 1);
    return textOf("KAIFUQINGDIAN_NEEDLV", condition.level);
}

bool isFloorTaken(int tower, int floor) {
    // A tower from which nothing was taken may have no entry, which counts as not taken.
    const pvpTowerGiftFloor* taken = findIn(role<RoleTowerClimb>().towerPvpGifts, tower);
    return taken && std::ranges::count(taken->floors, floor);
}

bool floorRewardWaits() {
    const int tower = role<RoleTowerClimb>().tower;
    const pvpTowerGiftFloor* taken = findIn(role<RoleTowerClimb>().towerPvpGifts, tower);
    // Each full rewardEvery floors of the best climb earn one reward, so it is enough to compare
    // counts. If it were 10, a best floor of 35 would earn 3, and with 2 taken one still waits.
    return climbOf(tower).best / towers::rewardEvery > (taken ? std::ssize(taken->floors) : 0);
}

std::vector<FightBooties> lootOf(const std::vector<TowerBooties>& floors) {
    std::vector<FightBooties> loot;
    // The currencies go in first without a count, which fixes their order whatever the floors
    // bring first.
    for (const DROP_TYPE currency : {DropKind::Ingots, DropKind::Experience, DropKind::Silver})
        loot.push_back({.kind = uint8_t(currency)});
    for (const TowerBooties& floor : floors) {
        for (const FightBooties& booty : floor.booties) {
            // The same item from two floors, 2 and then 3 pieces, becomes one entry of 5. A kind
            // that is neither in the list yet nor an item is left out.
            const auto known = std::ranges::find_if(
                loot, [&](const FightBooties& one) { return one.kind == booty.kind && one.itemId == booty.itemId; });
            if (known != loot.end()) countOn(known->count, booty.count);
            else if (booty.kind == DropKind::Item) loot.push_back(booty);
        }
    }
    // Currencies that no floor has brought leave again, so a sweep without loot gives an empty
    // list.
    std::erase_if(loot, [](const FightBooties& booty) { return booty.count == 0; });
    return loot;
}

void reportSweep() {
    TDCCTalkingDataGA::onEvent("PvpTower",
                               {{"TowerQuickFight", format("%d", TalkingDataAssist::TD_AddCount("TowerQuickFight", true, 1))}});
}

void askForSweep(MessageHandlerInterface& asker, int tower) {
    // The towers above 0 share one request type that goes out with no field set here, so the id is
    // what tells them apart.
    const Ask ask{.wait = true, .once = true, .id = towers::tower(tower).ask.sweep};
    if (tower == 0) asker.request(STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_REQUEST{}, ask);
    else asker.request(STRUCT_NCS_ROLE_AUTO_NEW_TOWER_FIGHT_REQUEST{}, ask);
}

// ---- What the server says about the rewards of floors, and about resets that were bought

static void storeTaken(const STRUCT_NCS_ROLE_SEND_PVP_TOWER_GIFT& r) { role<RoleTowerClimb>().towerPvpGifts = r.towers; }

static void taken(const STRUCT_NCS_ROLE_PVP_TOWER_GIFT_RTN& r) {
    // A floor below 1 is a refusal and leaves the list alone. The index creates the entry when it
    // is the first reward taken in that tower.
    if (r.floor > 0) role<RoleTowerClimb>().towerPvpGifts[r.tower].floors.push_back(r.floor);
}
static const ModelRows stored{storeTaken, taken};

static void showTaken(const STRUCT_NCS_ROLE_PVP_TOWER_GIFT_RTN& r) {
    if (r.floor < 1) return;    // refused
    // The list of drops is entered again only if it is already up, so that it can show the reward
    // as taken.
    if (mainScene().getTowerPvpDrop()) mainScene().enterPvpTowerDropInfo(r.tower);
    mainScene().enterGiftBagPrompt(r.rewards);
}

static void showBought(const STRUCT_NCS_ROLE_BUG_PVP_TOWER_RESET_COUNT_RESPONSE& r) {
    constexpr int soldOut = 2;
    if (passed(r.result, {{soldOut, "TOWER_CANNOT_BUY_MORE"}, otherwise("PVP_TOWER_NO_YUANBAO")})) toast("MALL_BUY_SUCCEED");
}

// Five messages share one reply type, so showBought is entered once for each id.
static const SceneRows shown{showTaken,
                             {showBought, MessageId::Tower1BuyReset},
                             {showBought, MessageId::Tower2BuyReset},
                             {showBought, MessageId::Tower3BuyReset},
                             {showBought, MessageId::Tower4BuyReset},
                             {showBought, MessageId::Tower5BuyReset}};
