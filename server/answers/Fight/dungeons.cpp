// The result of a dungeon's battle. It costs stamina only, and every level is open.
#include "Classes/public/BattleRules.h"
#include "protocol/campaign.h"
#include "protocol/dungeon.h"
#include "server/battles.h"

namespace server {

static void sweep(Player& p, const STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST& ask, Answer& a) {
    const Gate gate{ask.campaignId, ask.gateIndex};
    STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE r{.campaignId = ask.campaignId, .gateIndex = ask.gateIndex};
    if (!entryOf(gate) || !isDungeonCampaign(gate.campaignId) || !canAfford(p, gate)) r.result = ResultImpossible;
    else if (!isMastered(p, gate)) r.result = StarsImpossible;
    if (r.result == ResultAccepted) {
        r.stars = 3;
        r.booties = sweepGate(p, gate, a);
    }
    a.reply(r);
}

namespace {

struct DungeonStars : std::map<int32_t, int32_t> {};    // the most, by level

}    // namespace

KEPT(DungeonStars, "dungeonstars")

static void tellStars(const Player& p, Answer& a) { a.push(STRUCT_NCS_JIAOFEI_XINGJI{p.kept<DungeonStars>()}); }

static void result(Player& p, const STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST& ask, Answer& a) {
    if (ask.sweep) {
        sweep(p, ask, a);
        return;
    }
    replyOnce(p, ask, a, [&] {
        const Gate gate{ask.campaignId, ask.gateIndex};
        STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE r{.campaignId = ask.campaignId, .gateIndex = ask.gateIndex};
        r.result = judgeTime(p, gate, ask.stars > 0);
        if (r.result != ResultAccepted || !isDungeonCampaign(gate.campaignId) || !canAfford(p, gate)) r.result = ResultImpossible;
        else if (ask.stars > 3) r.result = StarsImpossible;
        if (r.result != ResultAccepted || ask.stars == 0) return r;
        r.stars = ask.stars;
        r.booties = winGate(p, gate, ask.stars, a);
        int32_t& best = p.kept<DungeonStars>()[gate.campaignId];
        best = std::max<int32_t>(best, ask.stars);
        tellStars(p, a);
        return r;
    });
}

ANSWERS(result)
HOOKS(afterRoleSync(tellStars))

}    // namespace server
