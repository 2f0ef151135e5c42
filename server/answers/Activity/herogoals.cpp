// The goals of the hero for a limited time. A claimed one raises the score, and the score opens three boxes.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/timehero.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/leftovers.h"
#include "server/tasks.h"

namespace server {

namespace {

struct HeroGoals {
    std::vector<int32_t> boxes;    // those opened
    int32_t score{};
    FIELDS(boxes, score)
};
constexpr int32_t heroGoals = 12;

}    // namespace

KEPT(HeroGoals, "heroGoals")

static void tell(const Player& p, const Run&, Answer& a) {
    const HeroGoals& goals = p.kept<HeroGoals>();
    a.push(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_PROGRESS_RTN{goals.boxes, goals.score});
}

static void begin(Player& p, const Run&, Answer&) { p.kept<HeroGoals>() = {}; }

static void addScore(Player& p, const AchievementTableData& task, Answer& a) {
    // The hook reports claimed tasks of other groups too, so these are left out here.
    if (task.group != heroGoals) return;
    p.kept<HeroGoals>().score += task.exp;
    tell(p, {}, a);
}

static void openBox(Player& p, const STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX& ask, Answer& a) {
    constexpr int32_t opened = 0, refused = 1;
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::TimeHero).event);
    HeroGoals& goals = p.kept<HeroGoals>();
    // A negative number turns into a huge one here and fails the range check below.
    const auto box = size_t(ask.box);
    // In a gift's row, id is the score it needs and count is the drop it gives. The order matters:
    // the event and the range are checked before gifts[box] is read.
    if (!event || box >= event->gifts.size() || goals.score < event->gifts[box].id || std::ranges::count(goals.boxes, ask.box))
        return a.refuse(STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX_RTN{refused});
    // Noted before the drop is given, so a second request for the same box is refused.
    goals.boxes.push_back(ask.box);
    a.reply(STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX_RTN{opened, ask.box, giveDrop(p, event->gifts[box].count, a)});
}

static void end(Player& p, const Run& run, Answer& a) {
    const std::vector<ActivityGift>& boxes = ActivityTableData::getById(run.event)->gifts;
    HeroGoals& goals = p.kept<HeroGoals>();
    // Collects the boxes he had the score for but did not open. With needs of 20, 40 and 60, a
    // score of 50 and box 0 opened, the drop of box 1 alone is sent.
    std::vector<int32_t> rest;
    for (int32_t box = 0; box < std::ssize(boxes); ++box) {
        if (goals.score < boxes[size_t(box)].id || std::ranges::count(goals.boxes, box)) continue;
        // Marked as opened, so openBox will not give it again after it has gone out by mail.
        goals.boxes.push_back(box);
        rest.push_back(boxes[size_t(box)].count);
    }
    deliverRest(p, run, rest, a);
}

ANSWERS(openBox)
HOOKS(taskGroup(heroGoals, {.events = {EventType::TimeHero}}), onTaskClaimed(addScore), onRunBegins(EventType::TimeHero, begin),
      onRunEnds(EventType::TimeHero, end), afterNotice(EventType::TimeHero, tell))

}    // namespace server
