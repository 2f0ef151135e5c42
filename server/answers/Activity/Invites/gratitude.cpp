// The thanks to players who were away: their own history, and a gift by level for whoever shares it.
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/returning.h"
#include "server/Profile.h"
#include "server/answers/Activity/Invites/absence.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/heroes.h"
#include "server/leftovers.h"
#include "server/shares.h"

namespace server {

namespace {

struct Gratitude {
    // A claim needs `shared`, and `claimed` bars a second one; `comicSeen` has no part in it.
    bool comicSeen{}, shared{}, claimed{};
    FIELDS(comicSeen, shared, claimed)
};

}    // namespace

KEPT(Gratitude, "gratitude")

// The rows are in the order of the levels from which they hold.
static const OldPlayerBackTableData* tierOf(const Player& p) {
    // The last row that fits wins, which is the highest only because of that order. With rows from
    // levels 1, 30 and 60, level 45 gets the second. Below the first row the result is null, and
    // callers must check it.
    const OldPlayerBackTableData* best = nullptr;
    for (const auto& [id, tier] : OldPlayerBackTableData::dataMap)
        if (p.level() >= tier->level) best = tier;
    return best;
}
// 0 stands for no tier, as the client gets an id and not a row.
static int32_t tierIdOf(const Player& p) { return tierOf(p) ? tierOf(p)->id : 0; }

// The flags hold for one run; with a new one he can share and claim again.
static void begin(Player& p, const Run&, Answer&) { p.kept<Gratitude>() = {}; }

// Also called by share, so the client learns at once that the gift can be claimed.
static void tell(const Player& p, const Run& run, Answer& a) {
    const Gratitude& his = p.kept<Gratitude>();
    a.push(STRUCT_NS_ACTIVITY_OLDPLAYERBACK_INFO{.beginTime = run.begin,
                                                 .lengthSeconds = run.length,
                                                 .claimed = his.claimed,
                                                 .tierId = tierIdOf(p),
                                                 .comicSeen = his.comicSeen,
                                                 .shared = his.shared});
}

static int32_t furthestCampaign(const Player& p) {
    constexpr int32_t lastOfMainMap = 999;
    int32_t furthest = 0;
    // Only campaigns with stars count, and ids above 999 are passed over. With stars in 12 and
    // 1001 but none in 13, the result is 12; without any it is 0.
    for (const auto& [id, campaign] : p.role().campaigns)
        if (id <= lastOfMainMap && !campaign.stars.empty()) furthest = std::max<int32_t>(furthest, id);
    return furthest;
}

// The first of the line-up.
static int64_t championOf(const Player& p) {
    // The line-up may be empty, and front must not be called then; 0 goes out in place of a hero.
    const std::vector<int64_t> lineUp = lineUpOf(p);
    return lineUp.empty() ? 0 : lineUp.front();
}

static void history(Player& p, const STRUCT_NC_ACTIVITY_OPEN_OLDPLAYERBACK_UI&, Answer& a) {
    // Sample players are made today, and have been away all the same.
    const int32_t registered = std::min(p.role().base.createTime, now() - p.kept<Absence>().longest);
    Gratitude& his = p.kept<Gratitude>();
    // The exchange further down sends the old value of `comicSeen` and sets it in one step: the
    // first opening in a run reports false, later ones true. For that reason the handler changes
    // the player although it mostly reads.
    a.reply(STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI{.days = today() - dayOf(registered),
                                                     .registerTime = registered,
                                                     .heroUuid = championOf(p),
                                                     .rank = p.role().pvpRank,
                                                     .power = powerOf(p),
                                                     .gateId = furthestCampaign(p),
                                                     .claimed = his.claimed,
                                                     .tierId = tierIdOf(p),
                                                     .comicSeen = std::exchange(his.comicSeen, true),
                                                     .shared = his.shared});
}

static void share(Player& p, const STRUCT_NC_ACTIVITY_OLDPLAYERBACK_NOTIFY_SHARE&, Answer& a) {
    // Stands before the check of the event, so the share is counted even when the event is not
    // running.
    countShare(p, a);
    const Run run = runOf(p, EventType::OldFriends);
    if (!run) return;
    p.kept<Gratitude>().shared = true;
    tell(p, run, a);
}

static void take(Player& p, const STRUCT_NC_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const OldPlayerBackTableData* tier = tierOf(p);
    Gratitude& his = p.kept<Gratitude>();
    // The tier must be the one for his present level. If he has risen into another since the page
    // was filled, the old id is refused and nothing is used up.
    if (!eventRuns(p, EventType::OldFriends) || !tier || tier->id != ask.tierId || !his.shared || his.claimed)
        return a.refuse(STRUCT_NS_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD{.result = refused});
    // Also read by end, which would otherwise deliver the gift a second time.
    his.claimed = true;
    a.reply(STRUCT_NS_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD{.rewards = giveDrop(p, tier->dropId, a)});
}

static void end(Player& p, const Run& run, Answer& a) {
    const Gratitude& his = std::as_const(p).kept<Gratitude>();
    // Only a gift that he has earned by sharing and not claimed is delivered. The tier is looked
    // up anew, so his level at the end of the run decides and not that on the day he shared.
    if (const OldPlayerBackTableData* tier = tierOf(p); tier && his.shared && !his.claimed)
        deliverRest(p, run, std::vector{tier->dropId}, a);
}

ANSWERS(history, share, take)
HOOKS(onRunBegins(EventType::OldFriends, begin), onRunEnds(EventType::OldFriends, end), afterNotice(EventType::OldFriends, tell))

}    // namespace server
