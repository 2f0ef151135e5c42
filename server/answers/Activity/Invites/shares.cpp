/*
 * Counts shares and guests for a player and pays rewards in tiers for the number reached.
 * countShare lets one share a day through to count, while countGuest adds one at every call. The
 * number and the tiers taken lie in the role's activity info, which begin resets; take pays a tier
 * on request, and end hands the reached but untaken ones to deliverRest.
 */
#include "server/shares.h"
#include "server/Deeds.h"

#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/offer.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

struct ShareDay {
    int32_t last{};    // on which he shared something
    FIELDS(last)
};

}    // namespace

KEPT(ShareDay, "shareDay")

static void count(Player& p, Answer& a) {
    ++p.role().activity.shareCount;
    did(p, Deed::Share, 1, a);
}

// The game has counted it already, and so hears the right number in any case.
void countShare(Player& p, Answer& a) {
    // The exchange stores today and returns the day before it, so a second share on the same day
    // compares equal and isn't counted.
    if (std::exchange(p.kept<ShareDay>().last, today()) != today()) count(p, a);
    pushActivityInfo(p, a);
}

void countGuest(Player& p, Answer& a) {
    count(p, a);
    pushActivityInfo(p, a);
}

static void begin(Player& p, const Run&, Answer&) {
    // This forgets the day too, so a share made earlier on the day the run begins doesn't block
    // one made after.
    p.kept<ShareDay>() = {};
    p.role().activity.shareCount = 0;
    p.role().activity.shareTaken.clear();
}

// A refusal names no tier.
static void take(Player& p, const STRUCT_NCS_GET_SHARE_REWARD& ask, Answer& a) {
    const ShareTableData* tier = ShareTableData::getById(ask.id);
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    if (!tier || !eventRuns(p, EventType::Share) || info.shareCount < tier->count || std::ranges::count(info.shareTaken, ask.id))
        return a.refuse(STRUCT_NCS_GET_SHARE_REWARD{});
    info.shareTaken.push_back(ask.id);
    give(p, amounts(tier->rewards), a);
    a.reply(ask);
}

static void end(Player& p, const Run& run, Answer& a) {
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    Amounts rest;
    for (const auto& [id, tier] : ShareTableData::dataMap) {
        if (info.shareCount < tier->count || std::ranges::count(info.shareTaken, id)) continue;
        // Marking the tier as it is collected keeps take from paying it again.
        info.shareTaken.push_back(id);
        std::ranges::move(amounts(tier->rewards), std::back_inserter(rest));
    }
    deliverRest(p, run, rest, a);
}

ANSWERS(take)
HOOKS(onRunBegins(EventType::Share, begin), onRunEnds(EventType::Share, end))

}    // namespace server
