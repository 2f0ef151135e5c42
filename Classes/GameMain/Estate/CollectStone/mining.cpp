/*
 * Takes in what the server says about mining, in two steps with a table for each. The functions in
 * the first table write the messages into MiningState; those in the second open screens or
 * broadcast that something has changed. The screens draw from that state, so a message has to be
 * stored before it is shown. Replies with no entry in the second table, such as the start of a run
 * or a robbery, are answered by the screens themselves.
 */
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/MansionTables.h"

ROLE_STATE(MiningState)

int MiningState::secondsLeft() const { return int(std::max<int64_t>(ends - TimeOffSetManager::getServerUTCSecond(), 0)); }

// Whole minutes, but never 0 while time is left: 150 seconds give 2, 59 give 1, and 0 gives 0.
std::string minutesOf(int seconds) { return format("%d", seconds > 0 ? std::max(seconds / 60, 1) : 0); }

void showMinerFigure(stage::Node& holder, int master) {
    const MasterTableData* row = MasterTableData::getById(master);
    // Tested before the holder is emptied, so an unknown id leaves the old figure standing.
    if (!row) return;
    holder.removeAllChildren();
    addFigure(holder, row->figure);
}

// ---- What the server says

static void noteRun(int cave, int timesRobbed, int secondsLeft) {
    auto& mining = role<MiningState>();
    mining.cave = cave;
    mining.timesRobbed = timesRobbed;
    // The server sends a duration, which would go stale, so the moment of the end is kept: 90
    // seconds left at second 1000 give 1090. Zero means no run, and secondsLeft then returns 0.
    mining.ends = secondsLeft > 0 ? TimeOffSetManager::getServerUTCSecond() + secondsLeft : 0;
}

// The fullest of these messages, and the only one that sets both counts. It carries no result to
// test.
static void changed(const STRUCT_NSC_ROLE_CROSS_MINING_SYNC_MINING_DATA& r) {
    noteRun(r.caveId, r.timesRobbed, r.secondsLeft);
    role<MiningState>().runsLeft = r.runsLeft;
    role<MiningState>().robsLeft = r.robsLeft;
}
static void started(const STRUCT_NCS_ROLE_CROSS_MINING_START_RESPONSE& r) {
    if (r.result != 0) return;
    noteRun(r.caveId, r.timesRobbed, r.secondsLeft);
    // The start of a run brings a new count of runs; the robberies left are not touched.
    role<MiningState>().runsLeft = r.runsLeft;
}
static void told(const STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_RESPONSE& r) {
    if (r.result == 0) noteRun(r.caveId, r.timesRobbed, r.secondsLeft);
}
static void refreshed(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_RESPONSE& r) {
    if (r.result == 0) role<MiningState>().cave = r.caveId;
}
static void bought(const STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_RESPONSE& r) {
    if (r.result == 0) role<MiningState>().cave = r.caveId;
}
static void enemiesCame(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_RESPONSE& r) {
    if (r.result == 0) role<MiningState>().enemies = r.enemies;
}

// The list keeps the newest values.
static void enemyCame(const STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_RESPONSE& r) {
    if (r.result != 0) return;
    auto& mining = role<MiningState>();
    mining.enemy = r.enemy;
    for (CrossMiningEnemySimpleData& listed : mining.enemies) {
        // Both must match: the server key remembered from the tap and the role id from the reply.
        // A tap on another miner before the reply comes changes the key, and then the list may
        // stay as it was.
        if (listed.crossKey != mining.tapped || listed.roleId != r.enemy.roleId) continue;
        listed.power = r.enemy.power;
        listed.figureId = r.enemy.figureId;
        listed.level = r.enemy.level;
    }
}

static void fought(const STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE& r) {
    int& left = role<MiningState>().robsLeft;
    // Counted here, as this handler takes no new number from the reply. 3 becomes 2 and 1 becomes
    // 0; the max keeps 0 from turning into -1.
    if (r.result == 0) left = std::max(left, 1) - 1;
}

static void goodsCame(const STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE& r) {
    role<MiningState>().coins = r.miningCoins;
    role<MiningState>().mall = r.mall;
}
static void newGoodsCame(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_RESPONSE& r) {
    // The reply to a renewal holds a complete goods message, so it is stored the same way. After a
    // failure the old goods stay.
    if (r.result == 0) goodsCame(r.data);
}
static const ModelRows stored{changed, started, told, refreshed, bought, enemiesCame, enemyCame, fought, goodsCame, newGoodsCame};

static void showChanged(const STRUCT_NSC_ROLE_CROSS_MINING_SYNC_MINING_DATA&) { broadcast(miningChanged); }
static void showRun(const STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_RESPONSE& r) {
    if (passed(r.result)) mainScene().openMiningInfoLayer();
}
static void showLog(const STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterMiningLog(r.logs);
}
static void showEnemy(const STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_RESPONSE& r) {
    if (!passed(r.result)) return;
    mainScene().openFighterLayer();
    // Looking at a miner may have renewed his entry in the list, so the page is told to draw its
    // miners again.
    broadcast(minerCame);
}
static void showGoods(const STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE&) { broadcast(miningMallChanged); }
static void showNewGoods(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MALL_DATA_RESPONSE& r) {
    // A failed renewal ends here without a broadcast, and the shop keeps what it shows.
    if (!passed(r.result, {otherwise("COLLECTSTONE_MALL_REFRESH_FAILURE")})) return;
    toast("COLLECTSTONE_MALL_REFRESH_SUCCESS");
    broadcast(miningMallChanged);
}
static const SceneRows shown{showChanged, showRun, showLog, showEnemy, showGoods, showNewGoods};
