/*
 * Keeps the rules of the hunt apart from its screens, working on the state stored with the role.
 * The waiting event and its reward decide which timeline is played. The road is set with `show`,
 * lengthened with `lead` by the cells ahead, and then shortened from the front by `walkOn` until
 * only the steps of the board are left.
 */
#include "Classes/GameMain/Activity/Hunt/hunt.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/HubEntry.h"

ROLE_STATE(TreasureHunt)

namespace hunt {

int mostLaps() {
    // Starting at 1 keeps the answer positive even when there are no boxes.
    int most = 1;
    for (const auto& [id, box] : role<TreasureHunt>().board.boxes) most = std::max(most, box.lapsNeeded);
    return most;
}

const ItemTableData* waitingItem() {
    return RoleAssist::getItemDataByDropType(DROP_TYPE{state().eventDropType}, state().eventItemId);
}

std::string landing() {
    // A guess has a reward only once it is answered, so this tells the question from its result.
    // For Lucky, no item means another roll.
    const bool rewarded = waitingItem();
    switch (state().eventType) {
        case Box: return "News_box";
        case Item: return "News_item";
        case Guess: return rewarded ? "guessresult" : "News_guess";
        case Lucky: return rewarded ? "News_lucky" : "News_again";
        case Double: return "News_double";
        default: return "News_money";
    }
}

bool succeeded(int result) { return passed(result, {{-1, "ACTIVITY_CLOSED"}, otherwise("EQUIP_LVUP_GOLD_UNKNOWN")}); }

// ---- The road

void Road::fillUp(size_t count) {
    while (cells_.size() < count) cells_.push_back({.cellType = Blank});
}

void Road::show(Cells cells) {
    cells_ = std::move(cells);
    fillUp(steps);
}

void Road::lead(const Cells& ahead, int points) {
    constexpr int sides = 6;
    // The length is taken before the insertion. Seven cells and 4 points make 11; if only two
    // cells come, two blanks follow them. Longer input is not cut.
    const size_t all = cells_.size() + size_t(std::clamp(points, 0, sides));
    cells_.insert(cells_.end(), ahead.begin(), ahead.end());
    fillUp(all);
}

bool Road::walkOn() {
    // With 11 cells the first three calls return true and the fourth, which leaves 7, returns
    // false: four steps for 4 points.
    if (cells_.size() > steps) cells_.erase(cells_.begin());
    return cells_.size() > steps;
}

// ---- Rock, paper, scissors: each beats the one before it.

Hand against(Hand own, bool won) { return Hand((own + won) % Paper + 1); }

}    // namespace hunt

// ---- News that come at any time

static void newsCame(const STRUCT_NS_ACTIVITY_TREASUREHUNT_INFO& r) {
    role<RoleGameEvents>().treasureHunt = r;
    // The mark needs both the server's wish and the level at which the hunt opens.
    Role::self()->setActivityNotification(HubEntry::TreasureHunt, r.showTip && levelFrom(r.openLevel, nullptr));
}
static const ModelRows stored{newsCame};
