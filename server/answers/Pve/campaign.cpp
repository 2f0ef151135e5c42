// Each campaign's three boxes for stars, and what the chapter map offers only once.
#include "protocol/campaign.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "protocol/MessageId.h"
#include "protocol/offer.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/goods.h"
#include "server/shares.h"

namespace server {

static bool mayOpen(const Player& p, const STRUCT_NCS_ROLE_PVE_BONUS_REQUEST& ask) {
    const AsRole model = asRole(p);
    return model->canGetBonus(ask.campaignId, ask.box) && !model->alreadyGetBonus(ask.campaignId, ask.box);
}

// Answers in either case, and the first field tells whether the box has opened. It is marked as
// taken before its content is given.
static void openBox(Player& p, const STRUCT_NCS_ROLE_PVE_BONUS_REQUEST& ask, Answer& a) {
    const bool opens = mayOpen(p, ask);
    if (opens) {
        p.role().campaigns[uint16_t(ask.campaignId)].boxesTaken[ask.box] = true;
        did(p, Deed::OpenStarBox, 1, a, ask.campaignId);
        // Boxes count from 1: box 3 has the drop at index 2, whereas boxesTaken above goes by the
        // box's own number.
        giveDrop(p, PveCampaignTableData::getById(ask.campaignId)->starBoxDrops[size_t(ask.box - 1)], a);
    }
    a.reply(STRUCT_NCS_ROLE_PVE_BONUS_RESPONSE{opens, ask.campaignId, ask.box});
}

// The record also tells that something was shared.
static void firstRechargeSeen(Player& p, const STRUCT_NCS_OPEN_FIRST_RECHARGE&, Answer& a) {
    // Two messages share this record, so only the message id tells them apart. Whatever isn't the
    // first one counts as a share.
    if (a.id == MessageId::FirstRechargeSeen) p.value(RV_FIRST_RECHARGE_SEEN) = 1;
    else countShare(p, a);
}

ANSWERS(openBox, firstRechargeSeen)

}    // namespace server
