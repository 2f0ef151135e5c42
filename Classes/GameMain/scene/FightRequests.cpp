// What the main scene asks for fights of all kinds.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleScreens.h"
#include "base/UserDefaults.h"
#include "protocol/cityfight.h"
#include "protocol/crossmonster.h"
#include "protocol/finalladder.h"
#include "protocol/herostory.h"
#include "protocol/mining.h"
#include "protocol/tournament.h"
#include "protocol/tournamentstate.h"
#include "protocol/treasureraid.h"
#include "protocol/worldboss.h"

// Sends what the player asks for in treasure raids, the cross-server final, the new campaign, hero
// stories, bosses, tournaments and mining. Each method fills one protocol struct and passes it to
// request() with wait, so the waiting layer covers the screen until the server is heard. Starting
// a fight, a sweep or a dig, resetting, and taking a reward also set once. Most values come as
// arguments, but the hero story and the player's own id are read from the role at the moment of
// the call.
void GameMainScene::NCAskDuoBaoZhangData(int zhang) {
    request(STRUCT_NCS_ROLE_TREASURE_FIGHT_INFO_REQUEST{zhang}, {.wait = true});
}

void GameMainScene::NCAskDuoBaoChangeHero(int zhang, int city, int stage, bool sweep) {
    request(STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST{zhang, city, stage, sweep}, {.wait = true});
}

void GameMainScene::NCAskDuoBaoChangeBuff(int zhang, int city, int stage, int buff, bool sweep, int first, int second,
                                          int third) {
    // The three choices count only for a sweep. Otherwise they are dropped and buffChoices keeps
    // its default: with sweep false and choices 1, 2, 3 only the single buff goes out, with sweep
    // true the list {1, 2, 3} goes along with it.
    STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_BUFF_REQUEST r{zhang, city, stage, buff, sweep, {}};
    if (sweep) r.buffChoices = {first, second, third};
    request(r, {.wait = true});
}

void GameMainScene::NCAskDuoBaoFight(int zhang, int city, int stage, bool sweep) {
    request(STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST{zhang, city, stage, sweep}, {.wait = true, .once = true});
}

void GameMainScene::NCAskDuoBaoReset(int zhang) {
    request(STRUCT_NCS_ROLE_TREASURE_FIGHT_RESET_REQUEST{zhang}, {.wait = true, .once = true});
}

void GameMainScene::ChallengeEnemy(int roleId, int zone, const std::vector<int64_t>& lineUp) {
    // Zone and role change places on the way into the struct. Both are ints, so a mix-up compiles:
    // ChallengeEnemy(1001, 3, lineUp) must send {3, 1001, lineUp}.
    request(STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_REQUEST{zone, roleId, lineUp}, {.wait = true, .once = true});
}

void GameMainScene::getRealRank(int roleId, int zone) {
    // Zone comes before role here too, behind a first field that is fixed at 0.
    request(STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_REQUEST{0, zone, roleId}, {.wait = true});
}

void GameMainScene::GetPvpPeakInfo(int floor) { request(STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_REQUEST{0, floor}, {.wait = true}); }

void GameMainScene::GetPvpTopRank() { request(STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_REQUEST{}, {.wait = true}); }

void GameMainScene::GetPeakLastChampoin() { request(STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION{}, {.wait = true}); }

void GameMainScene::aksEnterPveNewRankListHistory() { request(STRUCT_NC_NEW_PVE_OPENUI{2}, {.wait = true}); }

void GameMainScene::getNewPveFirstReward(int gate) {
    request(STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_REQUEST{gate}, {.wait = true, .once = true});
}

void GameMainScene::getNewPveStarReward(int reward) {
    request(STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_REQUEST{reward}, {.wait = true, .once = true});
}

// All chosen gates go out in one message, so with once a whole sweep is one request and not one
// for each gate.
void GameMainScene::newPveSweepStart(const std::vector<int>& gates) {
    request(STRUCT_NCS_NEW_PVE_SWEEP_REQUEST{gates}, {.wait = true, .once = true});
}

void GameMainScene::dailyPveSweepStart(const std::vector<int>& cities) {
    request(STRUCT_NCS_NEW_FIGHT_PVE_SWEEP_REQUEST{cities}, {.wait = true, .once = true});
}

void GameMainScene::OpenNewPveCityFight() {
    // The log text names its message, which keeps this request and its twin in
    // OpenFightPveCityFight apart in the log.
    request(STRUCT_NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME_REQUEST{},
            {.wait = true, .log = "NCS_ROLE_NEW_PVE_REQ_END_LEFT_TIME error!"});
}

void GameMainScene::OpenFightPveCityFight() {
    request(STRUCT_NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME_REQUEST{},
            {.wait = true, .log = "NCS_ROLE_FIGHT_PVE_REQ_END_LEFT_TIME error!"});
}

void GameMainScene::onWuJiangLieZhuanTiaoZhan() {
    // The story isn't an argument: it is whichever one heroStoryId holds now, so the caller's
    // screen has to set that before the challenge.
    request(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST{role<RoleBosses>().heroStoryId}, {.wait = true, .once = true});
}

void GameMainScene::requestBossLayerInfo() { request(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO{}, {.wait = true}); }

void GameMainScene::NCOpenPetBoss(GameMainLayerState returnState) {
    // A state of -1 means "keep the way back that is known". Opened first with a page's state and
    // later with -1, the boss screen still has that page as its return. It is stored before the
    // request, so it stands when the answer comes.
    if (returnState != -1) role<RoleScreens>().petBossReturn = returnState;
    request(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_REQUEST{}, {.wait = true});
}

void GameMainScene::sendLT_enterMsg() { request(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_REQUEST{}, {.wait = true}); }

void GameMainScene::LT_SignUp() { request(STRUCT_NCS_ROLE_LEITAI_JION_REQUEST{}, {.wait = true}); }

void GameMainScene::LT_Update() { request(STRUCT_NCS_ROLE_LEITAI_UPDATE_LINEUP_REQUEST{}, {.wait = true}); }

void GameMainScene::getLeiTaiInfo(int which) {
    // 0 asks for the first arena, and every other value for the second.
    if (which == 0) request(STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_REQUEST{}, {.wait = true});
    else request(STRUCT_NCS_ROLE_LEITAI_ENTER_BAHUANG_LEITAI_REQUEST{}, {.wait = true});
}

void GameMainScene::checkMyHero() { request(STRUCT_NCS_ROLE_LEITAI_LOOK_SELF_LINEUP_REQUEST{}, {.wait = true}); }

void GameMainScene::checkTeamInfo() { request(STRUCT_NCS_ROLE_LEITAI_LOOK_MY_TEAM_MEMBER_FIGHT_POS_REQUEST{}, {.wait = true}); }

void GameMainScene::startMining(int cave) {
    request(STRUCT_NCS_ROLE_CROSS_MINING_START_REQUEST{cave}, {.wait = true, .once = true});
}

void GameMainScene::refreshCave() { request(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_REQUEST{}, {.wait = true}); }

void GameMainScene::refreshEnemy() {
    // The server is told the player's own id, read at each call, so it stays right after a change
    // of account.
    request(STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_REQUEST{Role::self()->roleId}, {.wait = true});
}

void GameMainScene::getMiningInfo(int cave) { request(STRUCT_NCS_ROLE_CROSS_MINING_GET_MINI_INFO_REQUEST{cave}, {.wait = true}); }

void GameMainScene::getMiningLogInfo() { request(STRUCT_NCS_ROLE_CROSS_MINING_GET_LOGS_REQUEST{}, {.wait = true}); }

void GameMainScene::getFighterInfo(int ownRoleId, int roleId, int crossKey) {
    // The player's own id goes first and the other's second, in the order of the parameters; both
    // are ints.
    request(STRUCT_NCS_ROLE_CROSS_MINING_GET_ROLE_INFO_REQUEST{ownRoleId, roleId, crossKey}, {.wait = true});
}

void GameMainScene::getStoreInfo() { request(STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_REQUEST{}, {.wait = true}); }
