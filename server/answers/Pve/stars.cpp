// The sum of a player's stars: his place by it, and the gifts for it.
#include "Classes/Core/role/Has.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/campaign.h"
#include "server/Rivals.h"
#include "server/battles.h"
#include "server/events.h"
#include "server/mail.h"

namespace server {

namespace {

// Adds up the stars a player has won in his campaigns, and works out his place and his gifts from
// that sum. Just the ids of the gifts he took are kept; sum and place are counted anew when they
// are asked for, so they can't fall out of step with the campaigns. The place goes out at login
// and when the stars change, the gifts taken after the role sync, and at the end of the race the
// place then held picks the prize.
struct StarGifts {
    std::vector<int32_t> taken;
    FIELDS(taken)
};

}    // namespace

KEPT(StarGifts, "starGifts")

// Dungeons have stars of their own.
static int32_t starsOf(const Player& p) {
    int32_t sum = 0;
    for (const auto& [id, record] : p.role().campaigns)
        if (!isDungeonCampaign(id))
            for (const auto* gates : {&record.stars, &record.eliteStars})
                for (const auto& [gate, stars] : *gates) sum += stars;
    return sum;
}

// As on the leaderboard, where of equals the older account comes first, and rivals last.
static STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER placeOf(const Player& p) {
    const int32_t own = starsOf(p);
    int32_t others = 0, ahead = 0, behind = 0;
    const auto compare = [&](int32_t stars, bool winsTie) {
        ++others;
        // With 50 stars against 60, an older account's 50 and 40, two are ahead and one is behind:
        // rank 3, ahead of a third. An equal who doesn't win the tie counts as neither.
        ahead += stars > own || (stars == own && winsTie);
        behind += stars < own;
    };
    for (const Player* other : p.world.accounts())
        if (other != &p) compare(starsOf(*other), other->id < p.id);
    for (const int32_t id : rivalsOf(p.world)) compare(starsOfRival(id), false);
    // With nobody to compare with, the share is 1 and nothing is divided by zero.
    return {others ? float(behind) / float(others) : 1, own, ahead + 1};
}
static void tellPlace(const Player& p, Answer& a) { a.push(placeOf(p)); }

// At the end of the race for stars each rank has its prize.
static void payRace(Player& p, const Run& run, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    const int32_t rank = placeOf(p).rank;
    const auto* prize =
        firstWhere<ActivityPveStarRankTableData>([=](const auto& row) { return rank >= row.firstRank && rank <= row.lastRank; });
    // Without stars he gets nothing, even if his rank falls into a prize row.
    if (event && prize && starsOf(p) > 0)
        deliverGoods(p, event->title, format("The race is over. You have come in as number %d. This is your prize.", rank),
                     amounts(prize->rewards), a);
}

static void tellGifts(const Player& p, Answer& a) {
    a.push(STRUCT_NCS_ROLE_SENDTOCLIENT_PVESTAR_GIFT{p.kept<StarGifts>().taken});
}

static void takeGift(Player& p, const STRUCT_NCS_ROLE_PVESTAR_GIFT& ask, Answer& a) {
    const PveStarGiftTableData* row = PveStarGiftTableData::getById(ask.giftId);
    // The row's id is also the number of stars it asks for: gift 30 is refused at 29 stars.
    if (!row || starsOf(p) < row->id || has(p.kept<StarGifts>().taken, row->id)) {
        a.reply(STRUCT_NCS_ROLE_PVESTAR_GIFT_RTN{});
        return;
    }
    p.kept<StarGifts>().taken.push_back(row->id);
    a.reply(STRUCT_NCS_ROLE_PVESTAR_GIFT_RTN{row->id, give(p, amounts(row->rewards), a)});
}

ANSWERS(takeGift)
HOOKS(afterRoleSync(tellGifts), afterLogin([](Player& p, Answer& a) { tellPlace(p, a); }), onStarsChanged(tellPlace),
      onRunEnds(EventType::CampaignStars, payRace))

}    // namespace server
