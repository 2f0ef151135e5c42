// A pack for each day with a login during the run, one a day and in their order.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "protocol/logingifts.h"
#include "server/events.h"
#include "server/preview.h"

namespace server {

namespace {

struct LoginRewards {
    std::map<int32_t, int32_t> taken;    // when, by the number of the pack
    int32_t lastDay{};
    FIELDS(taken, lastDay)
};
constexpr int32_t closed = -1, refused = 1;

}    // namespace

KEPT(LoginRewards, "loginRewards")

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::ContinuousLogin).event);
}

static bool hasTakenToday(const Player& p) { return p.kept<LoginRewards>().lastDay == today(); }

static bool waits(const Player& p, const ActivityTableData& event) {
    // The packs are taken in order without gaps, so the size of the map is also the number of the
    // last one. A missed day skips no pack, but moves the rest back by a day.
    return !hasTakenToday(p) && p.kept<LoginRewards>().taken.size() < event.timeHeroGift.size();
}

static void tell(const Player& p, Answer& a) {
    if (const ActivityTableData* event = eventOf(p)) a.push(STRUCT_NS_ACTIVITY_LOGINREWARD__INFO{waits(p, *event), event->level});
}
static void tellAtNotice(const Player& p, const Run&, Answer& a) { tell(p, a); }
// The last day no longer equals today, so a pack may wait again.
static void beginDay(Player& p, Answer& a) { tell(p, a); }
// Clearing the last day too lets him take the first pack of a new run on a day when he took one of
// the old.
static void begin(Player& p, const Run&, Answer&) { p.kept<LoginRewards>() = {}; }

static void open(const Player& p, const STRUCT_NC_ACTIVITY_OPEN_LOGINREWARD_UI&, Answer& a) {
    constexpr int32_t levelTooLow = -2;
    const ActivityTableData* event = eventOf(p);
    if (!event) return a.refuse(STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI{closed});
    if (p.level() < event->level) return a.refuse(STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI{levelTooLow, event->level});
    STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI r{
        .level = event->level, .takenToday = hasTakenToday(p), .takenDays = p.kept<LoginRewards>().taken};
    int32_t day = 0;
    for (const int32_t drop : event->timeHeroGift) {
        // Packs are numbered from 1 by their place in the list, the same numbers that take
        // accepts.
        ++day;
        r.packs[day] = {day, previewOf(drop)};
    }
    a.reply(r);
}

static void take(Player& p, const STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD& ask, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_GET_LOGIN_REWARD;
    const ActivityTableData* event = eventOf(p);
    if (!event) return a.refuse(Reply{closed});
    LoginRewards& his = p.kept<LoginRewards>();
    // With 3 packs taken only day 4 passes. As waits has shown that the list holds more than 3,
    // the index 4 - 1 = 3 below is within it.
    if (!waits(p, *event) || p.level() < event->level || ask.day != int32_t(his.taken.size()) + 1)
        return a.refuse(Reply{refused});
    his.taken[ask.day] = now();
    // Set before tell, which then reports that nothing waits until the next day.
    his.lastDay = today();
    const Rewards rewards = giveDrop(p, event->timeHeroGift[size_t(ask.day - 1)], a);
    tell(p, a);
    a.reply(Reply{0, rewards, true, his.taken});
}

ANSWERS(open, take)
HOOKS(onRunBegins(EventType::ContinuousLogin, begin), afterNotice(EventType::ContinuousLogin, tellAtNotice), onNewDay(beginDay))

}    // namespace server
