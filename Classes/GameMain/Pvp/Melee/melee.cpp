// What the server says about the melee: what is stored, which screen it opens, and how fights and tries end.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/CountOn.h"

namespace melee {

static RoleMelee& model() { return role<RoleMelee>(); }

// ---- What is stored

static void noteSeason(const STRUCT_NS_ROLE_CROSS_MELEE_PUSH_STATE& r) { model().season = r.state; }

static void noteEntry(const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN& r) {
    model().entry = r;
    if (!r.changedHeroIds.empty()) model().changedHeroes = r.changedHeroIds;
}
static void noteJoined(const STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN& r) { model().entry.joined |= r.result == 0; }

static void noteNews(const STRUCT_NS_ROLE_CROSS_MELEE_ONLINEDATA_RTN& r) {
    model().entry.joined = r.joined;
    model().newLog = r.newLog;
    model().attacksToday = r.attacks;
}
static void noteLogged(const STRUCT_NS_ROLE_CROSS_MELEE_NEW_LOG_RTN&) { model().newLog = true; }

static void noteEnemies(const STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK_RTN& r) { model().enemies = r.enemies; }
static void noteDefence(const STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND_RTN& r) { model().defence = r.heroUuids; }
static void noteNewDefence(const STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND_RTN& r) {
    if (r.result == 0) model().defence = r.heroUuids;
}

static int boutsWon(const std::vector<PVPFightInfo>& rounds) {
    return int(std::ranges::count(rounds, true, &PVPFightInfo::isWin));
}

static CrossMeleeEnemyInfo* enemyOf(const auto& r) {
    const auto isHe = [&](const CrossMeleeEnemyInfo& enemy) {
        return enemy.role.roleId == r.roleId && enemy.role.zoneId == r.zoneId && enemy.role.key == r.key;
    };
    const auto enemy = std::ranges::find_if(model().enemies, isHe);
    return enemy == model().enemies.end() ? nullptr : &*enemy;
}

static void noteFight(const STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT_RTN& r) {
    enum Outcome { Beaten = 1, Lost };
    if (r.result != 0) return;
    const int won = boutsWon(r.rounds);
    if (CrossMeleeEnemyInfo* enemy = enemyOf(r)) {
        enemy->outcome = won >= boutsToWin ? Beaten : Lost;
        enemy->scoreWon = attackersScore(won);
    }
    model().attacksToday = std::min(model().attacksToday, fightsADay) + 1;
    model().entry.ownScore = r.score;
    model().entry.ownRank = r.rank;
    model().entry.fights = r.fights;
    model().entry.wins = r.wins;
}
static void noteTry(const STRUCT_NCS_ROLE_CROSS_MELEE_TRY_RTN& r) {
    if (CrossMeleeEnemyInfo* enemy = r.result == 0 ? enemyOf(r) : nullptr) countOn(enemy->tries);
}

static const ModelRows stored{noteSeason,  noteEntry,   noteJoined,     noteNews,  noteLogged,
                              noteEnemies, noteDefence, noteNewDefence, noteFight, noteTry};

// ---- What is shown

static void tellSeason(const STRUCT_NS_ROLE_CROSS_MELEE_PUSH_STATE&) { broadcast(meleeChanged); }

static void showEntry(const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN& r) {
    const int phase = ExchangeTimeToState();
    if (phase == SignUp || phase == Draw) return mainScene().enterPvpRandomFightSignLayer(r.joined);
    if (phase < Fights) return;
    if (r.joined) mainScene().enterPvpRandomFightLayer();
    else toast("CROSS_MELEE_NOT_SIGN");
}

// The melee may have ended while they were asked for.
static void showEnemies(const STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK_RTN&) {
    if (ExchangeTimeToState() >= Fights) mainScene().enterPvpRandomFightAttackLayer();
}
static void showLogs(const STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN& r) { mainScene().enterPvpRandomLogLayer(r); }

// Who is new among his defenders is named once.
static void showDefence(const STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND_RTN&) {
    constexpr int setTheTeam = 4;
    std::string names;
    for (const int id : std::exchange(model().changedHeroes, {}))
        if (const HeroTableData* hero = HeroTableData::getById(id)) names += (names.empty() ? "" : ", ") + hero->name;
    if (names.empty()) mainScene().enterPvpRandomFightDefindLayer();
    else mainScene().enterCommonConsumeTips1(setTheTeam, nullptr, names);
}

static void keep(const std::vector<PVPFightInfo>& rounds, bool counts) {
    model().lastFightCounts = counts;
    Role::self()->resetPvp();
    Role::self()->setPvpTopResult(rounds, 0);
}

// A skipped fight is kept, too: its result can still lead to the replay.
static void showFight(const std::vector<PVPFightInfo>& rounds, bool counts) {
    keep(rounds, counts);
    broadcast(meleeFought);    // before the replay hides who listens
    const int won = boutsWon(rounds), score = std::max(model().entry.ownScore, 0);
    if (crossServer::skipsMelee())
        mainScene().enterCrossMeleeQuickFight(won, counts ? score - attackersScore(won) : score, score);
    else mainScene().startPvp();
}
static void showOwnFight(const STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT_RTN& r) {
    if (r.result == 0) showFight(r.rounds, true);
    else toast("OPERATION_FAILED");
}
static void showTry(const STRUCT_NCS_ROLE_CROSS_MELEE_TRY_RTN& r) {
    if (r.result == 0) showFight(r.rounds, false);
    else toast("OPERATION_FAILED");
}
static void showReplay(const STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA_RTN& r) {
    if (r.result != 0) return toast("OPERATION_FAILED");
    keep(r.rounds, true);
    mainScene().startPvp();
}

static void showPlayer(const STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS_RTN& r) {
    if (r.success) mainScene().enterPlayerOtherInfoUI(r.details, true, 0);
}

static const SceneRows shown{tellSeason,   showEntry, showEnemies, showLogs,  showDefence,
                             showOwnFight, showTry,   showReplay,  showPlayer};

}    // namespace melee

// ---- The rules

struct PvpRandomLayerHelp : Help<PvpRandomLayerHelp> {};
SCREEN(PvpRandomLayerHelp)

void GameMainScene::enterPvpRandomHelpLayer() {
    if (auto* s = pop<PvpRandomLayerHelp>(1)) s->setVisible(true);
}
