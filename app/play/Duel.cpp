/*
 * Works out duels on the program's own server and shows them as replays, for the script steps
 * "duel" and "watch". sampleDuel() picks an enemy by the fight type and computes the fights;
 * startDuel() hands them to the role's data and waits until the battle is up. Between the two,
 * duel() may overwrite the outcome or add booty; watch() waits for the end. A wait that takes too
 * long throws Trouble.
 */
#include "app/play/Duel.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/FightPVP/PVPFightScene.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/FightType.h"
#include "app/play/OwnServer.h"
#include "platform/Driver.h"
#include "platform/PlayScript.h"
#include "server/Fight.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/Server.h"

namespace play {

// Needs at least one rival, since min() has no answer for an empty range. With a power of 5000,
// rivals of 4200 and 5600 are 800 and 600 away, so the second is taken; of equal gaps, the first.
static server::Side evenRival(const server::Player& p) {
    const auto gap = [&, own = server::powerOf(p)](int32_t id) { return std::abs(server::powerOf(*p.world.player(id)) - own); };
    return server::sideOf(*p.world.player(std::ranges::min(server::rivalsOf(p.world), {}, gap)));
}

static server::Side enemyOf(const server::Player& p, int32_t fightType) {
    constexpr int demonGod = 150000, godKing = 150001, beast = 200001, bossHp = 5000;    // in thousands
    if (fightType == FightType::GuildBeast) {
        server::Side side = server::sideOf("Flame Dragon", {{beast, p.level()}});
        // Assigns from the right: the maximum grows a hundredfold, then the health is set to it,
        // so the beast starts unhurt.
        for (PVPFightAttr& dragon : side.fighters) dragon.m_hp = dragon.m_maxHp *= 100;
        return side;
    }
    if (!fightTypeRow(fightType).has(FightTypeRow::Boss)) return evenRival(p);
    PVPFightAttr boss;
    boss.initCrossMonster(fightType == FightType::DemonGod ? demonGod : godKing, p.level(), p.level(), bossHp, bossHp);
    return server::sideOfFighters(boss.m_name, {boss});
}

std::vector<PVPFightInfo> sampleDuel(int32_t fightType, int32_t seed) {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    std::vector<PVPFightInfo> fights;
    OwnServer::get()->happen([&](server::Player& p, server::Answer&) {
        const FightTypeRow& type = fightTypeRow(fightType);
        const server::Side own = server::sideOf(p), enemy = enemyOf(p, fightType);
        if (type.has(FightTypeRow::Series)) fights = server::fightInPairs(own, enemy, fightType, seed);
        else fights = {server::fight(own, enemy, fightType, seed, {.killAt = type.has(FightTypeRow::Boss) ? 3 : 0})};
    });
    // Callers may count on at least one fight: duel() and startDuel() take the first.
    if (fights.empty()) throw Trouble("he can't fight so");
    return fights;
}

void startDuel(const std::vector<PVPFightInfo>& fights, int contestWinMode) {
    Role::self()->resetPvp();
    role<RolePvp>().opponentName = fights.at(0).enemyName;
    role<RolePvp>().opponentFightPoint = fights.at(0).enemyPower;
    // Only a single fight passes contestWinMode on; a series ignores it.
    if (fights.size() > 1) Role::self()->setPvpTopResult(fights, 0);
    else Role::self()->setPvpResult(fights.at(0), contestWinMode);
    mainScene().startPvp();
    for (int tenths = 0; !shown("PvpBattle"); ++tenths) {
        if (tenths == 300) throw Trouble("the replay doesn't begin");
        wait(0.1f);
    }
}

static void duel(const Words& w) {
    std::vector<PVPFightInfo> fights = sampleDuel(int32_t(w.number(0)), int32_t(w.number(1, 1)));
    const std::string end = w.count() > 2 ? w.text(2) : "";
    const bool told = end == "won" || end == "lost";    // whatever the replay shows
    // The third word is read as a number only when it isn't won or lost. So "duel TYPE 7 won" has
    // seed 7, no chest, and every fight marked as won.
    const int chest = told ? 0 : int(w.number(2, 0));
    for (PVPFightInfo& fight : fights)
        if (told) fight.isWin = end == "won";
    if (chest) fights.front().booties = {{.kind = DropKind::Silver, .count = 700}, {.kind = DropKind::Ingots, .count = 5}};
    startDuel(fights, chest);
}

static void watch(const Words&) {
    // As long as no scene is running, the duel counts as not ended, so this step may follow "duel"
    // at once. It gives up after 600 waits of a second.
    for (int seconds = 0; !PVPFightScene::running() || !PVPFightScene::running()->hasEnded(); ++seconds) {
        if (seconds == 600) throw Trouble("no duel comes to its end");
        wait(1);
    }
}

static const Steps steps{{"duel", "TYPE [SEED [CHEST, won or lost]]", duel}, {"watch", "", watch}};

}    // namespace play
