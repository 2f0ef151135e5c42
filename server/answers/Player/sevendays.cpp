// The gifts for the first seven days on which a player comes. Each day has a task of its own.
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
    constexpr int32_t typeOfDays = 130;    // of tasks that name their day
    if (done.deed == Deed::LoginDay) advanceTasks(p, typeOfDays, 1, a, ++p.kept<SevenDays>().come);
}

HOOKS(onDeed(count))

}    // namespace server
