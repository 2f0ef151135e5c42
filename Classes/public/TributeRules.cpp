/*
 * Prices a tribute and decides whether the player can make it. The reward comes from the rows of
 * the two wanted goods, while the stars compare their combined worth with the ranges set for the
 * player's campaign progress. Both read the player's shared state or the static tables and change
 * nothing. A good without a row, or a place outside its rewards, yields an empty result and not an
 * error.
 */
#include "Classes/public/TributeRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "base/Whole.h"
#include "protocol/campaign.h"

#include <cmath>

int tribute::offersPerDay() { return CMakeConfigInt::GetValueToInt("tribute_daily"); }

// The pointer leads into the table row itself; null covers both an unknown good and a place out of
// range.
static const GongPinReward* priceOf(int good, int place) {
    const GongPinTableData* row = GongPinTableData::getById(good);
    return row && place >= 0 && place < std::ssize(row->rewards) ? &row->rewards[size_t(place)] : nullptr;
}

// The first good alone decides what is paid; the second only adds to the amount. With 3 at factor
// 1.5 and 2 at 0.4 the sum is 5.3, which rounds up to 6.
RewardItem tribute::rewardFor(const STRUCT_NCS_CHAOGONG_INFO& wanted) {
    const GongPinReward *first = priceOf(wanted.good1, wanted.reward), *second = priceOf(wanted.good2, wanted.reward);
    if (!first || !second) return {};
    const float amount = float(wanted.count1) * first->factor + float(wanted.count2) * second->factor;
    return {.kind = uint8_t(first->type), .id = first->itemId, .count = toInt(std::ceil(amount))};
}

// The farthest campaign of the main map, not counting the first.
static int reachedCampaign() {
    constexpr int first = 1, lastOfMap = 999;
    int reached = first;
    // Ids above 999 or without a table row are skipped, so they can't raise the progress.
    for (const auto& [id, record] : Role::self()->campaigns)
        if (id > reached && id <= lastOfMap && PveCampaignTableData::getById(id)) reached = id;
    return reached;
}

static bool hasItem(const GongPinTableData* good) { return good && ItemTableData::getById(good->itemId); }

int tribute::starsOf(const STRUCT_NCS_CHAOGONG_INFO& wanted) {
    const int campaign = reachedCampaign();
    const auto* standard = firstWhere<ChaoGongTableData>(
        [&](const auto& row) { return row.firstCampaign <= campaign && campaign <= row.lastCampaign; });
    const GongPinTableData *first = GongPinTableData::getById(wanted.good1), *second = GongPinTableData::getById(wanted.good2);
    if (!standard || standard->stars.size() < 2 || !hasItem(first) || !hasItem(second)) return 0;

    const int64_t worth = int64_t(first->star) * wanted.count1 + int64_t(second->star) * wanted.count2;
    const ChaoGongXingConfig &one = standard->stars[0], &two = standard->stars[1];
    // With ranges 0 to 10 and 11 to 20, a worth of 10 gives 1 star, 15 gives 2 and 21 gives 3. The
    // first range leaves out its lower bound, the second includes both.
    if (one.low < worth && worth <= one.high) return 1;
    return worth >= two.low && worth <= two.high ? 2 : 3;
}

static bool holdsGood(int good, int count) {
    const GongPinTableData* row = GongPinTableData::getById(good);
    return hasItem(row) && Role::self()->GetItemCountByItemId(row->itemId) >= count;
}

// The count of offers made must still be below the daily limit.
bool tribute::canOffer() {
    const STRUCT_NCS_CHAOGONG_INFO& wanted = role<RoleGameEvents>().tribute;
    return FunctionInterface::isFunctionOpened(Building::Tribute, false) && wanted.times < offersPerDay() &&
           holdsGood(wanted.good1, wanted.count1) && holdsGood(wanted.good2, wanted.count2);
}
