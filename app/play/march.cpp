// Steps for a lord on his way through the campaign:
//
//     march 8         # fights the next gates, as the map shows them: so many, or until one holds
//     cleared 6       # has he won every gate of this campaign?
#include "Classes/Core/role/Role.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "app/play/WayHome.h"
#include "app/play/battle.h"
#include "base/Format.h"
#include "base/Machine.h"
#include "platform/PlayScript.h"

namespace play {

// Leads the lord from the city to the newest gate, fights there and reports the stars, again and
// again until a gate holds or can't be tried. Progress is read anew before each fight, because a
// victory moves the newest gate on. march ends quietly when it has to stop early, so a script that
// needs the campaign won asks cleared afterwards.
static void openNewestGate() {
    goHome();
    tap("StartPveBtn");
    playLine("settle");
    constexpr int longestRide = 12;
    for (int seconds = 0; !shown("PveChoose1.pvejinru"); ++seconds) {
        if (seconds == longestRide) throw Trouble("the newest gate doesn't open");
        // Taps the city at 0, 4 and 8 seconds, in case a tap had no effect, and gives up at 12.
        // Cities count from 0 but their buttons from 1: city 2 is menuCity3.
        if (seconds % 4 == 0) tap(format("menuCity%d", cityOf(newestGate(false).campaign) + 1));
        wait(1);
    }
    playLine("settle");
}

static int fightAtNewestGate() {
    // Taken before the fight, so that the log names the gate fought and not the one after it.
    const GatePlace place = newestGate(false);
    openNewestGate();
    tap("PveChoose1.pvejinru");
    awaitBattle();
    if (shown("closezhanbao")) tap("closezhanbao");
    tap("buzhenBtn");
    tap("BtnStart");
    wait(3);
    if (shown("1speedbtn")) tap("1speedbtn");
    fightToTheEnd();
    // Read while the battle is still there, before the tap on OK leaves it. No stars means defeat,
    // which also chooses the button.
    const int stars = battle().stars();
    logInfo("march", "%d stars at gate %d-%d, level %d, power %d of %d", stars, place.campaign, place.gate + 1,
            Role::self()->GetRoleValue(RV_LEVEL), Role::self()->getFightPoint(), PveFightScene::gateEntry()->fightPoint);
    wait(2);
    tap(stars ? "FightWinLayer.OkBtn" : "FightLoseLayer.OkBtn");
    playLine("settle");
    return stars;
}

static void march(const Words& w) {
    for (int gates = int(w.number(0)); gates > 0; --gates) {
        const GatePlace place = newestGate(false);
        const CampaignLevel* gate = gateOf(place.campaign, place.gate, false);
        const bool waitsForLevel = isClear(place.campaign, false);
        // The order matters: a missing gate is caught before its stamina is read, and the fight
        // comes last, as it runs within the condition.
        if (!gate || waitsForLevel || Role::self()->GetRoleValue(RV_STAMINA) < gate->stamina || !fightAtNewestGate()) return;
    }
}

static void cleared(const Words& w) {
    if (!isClear(int(w.number(0)), false)) {
        const GatePlace place = newestGate(false);
        // Gates count from 0, so gate 4 of campaign 6 is told as 6-5.
        throw Trouble(format("he stands before gate %d-%d", place.campaign, place.gate + 1));
    }
}

static const Steps steps{{"march", "GATES", march}, {"cleared", "CAMPAIGN", cleared}};

}    // namespace play
