// What the stars of the campaign bring: each campaign's three boxes, and a place in the ranking.
#include "protocol/campaign.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "server/AsRole.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/goods.h"

namespace server {

static bool mayOpen(const Player& p, const STRUCT_NCS_ROLE_PVE_BONUS_REQUEST& ask) {
    const AsRole model = asRole(p);
    return model->canGetBonus(ask.campaignId, ask.box) && !model->alreadyGetBonus(ask.campaignId, ask.box);
}

static void openBox(Player& p, const STRUCT_NCS_ROLE_PVE_BONUS_REQUEST& ask, Answer& a) {
    const bool opens = mayOpen(p, ask);
    if (opens) {
        p.role().campaigns[uint16_t(ask.campaignId)].boxesTaken[ask.box] = true;
        giveDrop(p, PveCampaignTableData::getById(ask.campaignId)->starBoxDrops[size_t(ask.box - 1)], a);
    }
    a.reply(STRUCT_NCS_ROLE_PVE_BONUS_RESPONSE{opens, ask.campaignId, ask.box});
}

// As the leaderboard counts them. A whole profile of everybody would make each login slow.
static int32_t starsOf(const Player& p) {
    int32_t sum = 0;
    for (const auto& [id, record] : p.role().campaigns)
        for (const auto* gates : {&record.stars, &record.eliteStars})
            for (const auto& [gate, stars] : *gates) sum += id < 1000 ? stars : 0;
    return sum;
}

static void tellStarRank(Player& p, Answer& a) {
    const int32_t own = starsOf(p);
    int32_t others = 0, better = 0, worse = 0;
    for (const Player* other : everybodyIn(a.world)) {
        if (other->id == p.id) continue;
        const int32_t stars = starsOf(*other);
        ++others;
        better += stars > own;
        worse += stars < own;
    }
    a.push(STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER{others ? float(worse) / float(others) : 1, own, better + 1});
}

static void rankAnew(Player& p, const Done& done, Answer& a) {
    if (done.deed == Deed::GateWon || done.deed == Deed::EliteGateWon) tellStarRank(p, a);
}

ANSWERS(openBox)
HOOKS(afterLogin(tellStarRank), onDeed(rankAnew))

}    // namespace server
