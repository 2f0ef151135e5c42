// The gifts for the first seven days on which a player comes. Each day has a task of its own.
#include "Classes/public/names/TaskType.h"
#include "server/Deeds.h"
#include "server/Kept.h"
#include "server/tasks.h"

namespace server {

namespace {
struct SevenDays {
    int32_t come{};    // on so many days
    FIELDS(come)
};
}    // namespace

KEPT(SevenDays, "sevenDays")

static void count(Player& p, const Done& done, Answer& a) {
    if (done.deed == Deed::LoginDay) advanceTasks(p, TaskType::DayOfLogin, 1, a, ++p.kept<SevenDays>().come);
}

HOOKS(onDeed(count))

}    // namespace server
