// What the server says about the lord's mansion.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"

// Copies the server's pushes and answers about the mansion into RoleMansion. An answer counts only
// when its result is 0; otherwise the mirror stays as it was. Masters, statues and patrols take
// the same path whether pushed or answered. New statues, a new level or a fed flag are stored
// first and the fight points worked out after, because outside the sandbox that number is kept,
// not computed when asked for.
static void mastersCame(const STRUCT_NSC_ROLE_MASTER_PUSH_DATA& r) {
    RoleMansion& mansion = role<RoleMansion>();
    // Must run before the list is replaced: with 3 masters known and 4 arriving, this keeps 3.
    mansion.mastersBefore = int(mansion.masters.size());
    mansion.chosenMaster = r.masterId;
    mansion.masters = r.masters;
}
static void masterBought(const STRUCT_NCS_ROLE_MASTER_BUY_RESPONSE& r) {
    if (r.result == 0) mastersCame(r.masters);
}
static void masterChosen(const STRUCT_NCS_ROLE_MASTER_CHOOSE_RESPONSE& r) {
    if (r.result == 0) mastersCame(r.masters);
}

static void setStatues(const MasterShenXiangDBBlob& all) {
    role<RoleMansion>().statues = all.statues;
    Role::self()->recaluateFightPoint();
}
static void statuesCame(const STRUCT_NS_ROLE_MASTER_SHENXIANG_INFO& r) { setStatues(r.statues); }
static void statueOpened(const STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG& r) {
    if (r.result == 0) setStatues(r.statues);
}
static void statueGrown(const STRUCT_NS_ROLE_MASTER_LEVELUP_SHENXIANG& r) {
    if (r.result == 0) setStatues(r.statues);
}

static void setLevel(int level) {
    role<RoleMansion>().level = level;
    Role::self()->recaluateFightPoint();
}
static void levelCame(const STRUCT_NS_ROLE_ZHUGONGFU_DATA& r) { setLevel(r.level); }
static void renovated(const STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE& r) {
    // An answer that doesn't raise the level changes nothing: with level 5 known, 5 or 4 is
    // dropped and 6 is stored.
    if (r.result == 0 && r.level > role<RoleMansion>().level) setLevel(r.level);
}
static void renovationBegun(const STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK_RESPONSE& r) {
    if (r.result == 0 && r.level > 0) setLevel(r.level);
}

static void flagFed(const STRUCT_NCS_ROLE_ZHANQI_ADDEXP_RESPONSE& r) {
    if (r.result != 0) return;
    role<RoleMansion>().warFlag = r.zhanQi;
    Role::self()->recaluateFightPoint();
}
static void flagHungers(const STRUCT_NSC_ROLE_ZHANQI_BCANADDEXP& r) { role<RoleMansion>().warFlag.canAddExp = r.canAddExp; }

static void patrolCame(const STRUCT_NS_ROLE_PARTROL_DATA& r) {
    role<RoleMansion>().patrol = r;
    // Turns a remainder into a fixed end on the server's clock: 600 seconds left at second 1000
    // gives 1600. The copied secondsLeft doesn't count down.
    role<RoleMansion>().patrolEnds = TimeOffSetManager::getServerUTCSecond() + r.secondsLeft;
}
static void patrolBegun(const STRUCT_NCS_ROLE_PARTROL_START_RESPONSE& r) {
    if (r.result == 0) patrolCame(r.patrol);
}
static void boxOpened(const STRUCT_NS_ROLE_PARTROL_OPEN_BOX_RESPONSE& r) {
    if (r.result == 0) role<RoleMansion>().patrol.state = 0;
}

static const ModelRows rows{mastersCame, masterBought,    masterChosen, statuesCame, statueOpened, statueGrown, levelCame,
                            renovated,   renovationBegun, flagFed,      flagHungers, patrolCame,   patrolBegun, boxOpened};
