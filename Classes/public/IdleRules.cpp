/*
 * Finds how far the player has won in the campaign and turns it into idle rewards. idleGate reads
 * a place from the role's records, tierAt picks the tier which that place has reached, and
 * baseRewards multiplies the tier's amounts by the hours and the card's factor. A place below all
 * tiers pays zeros.
 */
#include "Classes/public/IdleRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "base/CountOn.h"
#include "base/Whole.h"
#include "protocol/campaign.h"

#include <algorithm>

// The records of dungeons stand among those of the campaign, and don't count.
GatePlace idleGate() {
    // Somebody who has won nothing is treated as if he had won the first gate of campaign 1.
    GatePlace last{1, 1, 0};
    for (const auto& [id, record] : Role::self()->campaigns) {
        // Gates count up to the first without stars: 3, 2, 0, 1 make two won, so the gate stored
        // is 1.
        const auto unwon = std::ranges::find_if(record.stars, [](const auto& gate) { return gate.second == 0; });
        const int won = int(std::distance(record.stars.begin(), unwon));
        const PveCampaignTableData* row = PveCampaignTableData::getById(id);
        if (won > 0 && !isDungeonCampaign(id)) last = {row ? row->chapterId : 1, id, won - 1};
    }
    return last;
}

namespace idle {

bool hasWeekCard() { return mall::daysLeft(mall::weekCard.kind) > 0; }

bool isReached(const GuaJiTableData& tier, const GatePlace& place) {
    // A tier counts its gates from 1 and a place from 0: place 4 reaches tier gate 5 of the same
    // campaign.
    return tier.campaignId < place.campaign || (tier.campaignId == place.campaign && tier.gate <= plus(place.gate, 1));
}

const GuaJiTableData* tierAt(const GatePlace& place) {
    // The last match wins, so the table has to list its tiers from low to high.
    const GuaJiTableData* highest = nullptr;
    for (const auto& [id, tier] : GuaJiTableData::dataMap)
        if (isReached(*tier, place)) highest = tier;
    return highest;
}

std::array<int, 3> baseRewards(const GatePlace& place, bool withCard) {
    // An amount of 10 makes 10 * 12 * 100 / 100 = 120, and 144 with the card.
    constexpr int64_t hours = 12;
    std::array<int, 3> rewards{};
    if (const GuaJiTableData* tier = tierAt(place))
        for (size_t i = 0; i < rewards.size(); ++i)
            rewards[i] = toInt(double(tier->amounts[i] * hours * (withCard ? 120 : 100) / 100));
    return rewards;
}

}    // namespace idle
