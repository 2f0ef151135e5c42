/*
 * Finds the next gift for the player's star total, and keeps the list of taken gifts in
 * RoleCampaign as the server reports it: whole in one message, one more id in the other.
 */
#include "Classes/GameMain/Pve/Campaign/starGifts.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"

int totalStars() { return std::max(0, role<RoleCampaign>().pveStars.stars); }

int itemIdOf(const rewardStu& reward) {
    const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{reward.type}, reward.id);
    return item ? item->id : 0;
}

StarGift nextStarGift() {
    StarGift gift;
    // If the gifts for 10 and 20 stars are taken, the loop stops at 30. If none is left it runs
    // out, and the last row stays with taken set.
    for (const auto& [stars, row] : PveStarGiftTableData::dataMap) {
        gift = {.row = row, .taken = has(role<RoleCampaign>().pveStarBoxes, stars)};
        if (!gift.taken) break;
    }
    if (!gift.row) return gift;
    gift.ready = !gift.taken && totalStars() >= gift.row->id;
    if (!gift.row->rewards.empty()) {
        gift.itemId = itemIdOf(gift.row->rewards.front());
        gift.count = gift.row->rewards.front().count;
    }
    return gift;
}

static void giftsCame(const STRUCT_NCS_ROLE_SENDTOCLIENT_PVESTAR_GIFT& r) { role<RoleCampaign>().pveStarBoxes = r.giftIds; }
static void giftTaken(const STRUCT_NCS_ROLE_PVESTAR_GIFT_RTN& r) {
    // An id of 0 or less adds nothing.
    if (r.giftId > 0) role<RoleCampaign>().pveStarBoxes.push_back(r.giftId);
}
static const ModelRows stored{giftsCame, giftTaken};
