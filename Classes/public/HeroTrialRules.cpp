/*
 * Answers questions about a trial by joining three sources: the role's record of the event, the
 * event's row with its list of gates, and the player's bag. Progress is an index into that list,
 * and the gate after it is the one tested against what the player owns. Nothing here changes the
 * role; a missing record or row leads to -1, 0, null or false.
 */
#include "Classes/public/HeroTrialRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"

#include <algorithm>

namespace heroTrial {

static const HeroShiLianClientData* recordOf(int event) { return findIn(role<RoleHeroEvents>().heroTrials, event); }

int gateCount(int event) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    return row ? int(row->gates.size()) : 0;
}

const HeroShiLianGateTableData* gateAt(int event, int index) {
    if (index < 0 || index >= gateCount(event)) return nullptr;
    return HeroShiLianGateTableData::getById(ActivityTableData::getById(event)->gates[size_t(index)]);
}

// The recorded index is held between -1 and the last gate, so a list that has become shorter can't
// be overrun. Without a row the range shrinks to -1 alone.
int lastCleared(int event) {
    const HeroShiLianClientData* record = recordOf(event);
    return record ? std::clamp(record->lastGate, -1, gateCount(event) - 1) : -1;
}

// With 10 gates and index 9 cleared, min(10, 9) stays on 9. An event without gates gives -1, for
// which gateAt returns null.
int gateToShow(int event) { return std::min(lastCleared(event) + 1, gateCount(event) - 1); }

int boxTime(int event) {
    const HeroShiLianClientData* record = recordOf(event);
    return record ? record->idleBoxTime : 0;
}

int countFor(const HeroShiLianGateTableData& gate) {
    const RoleItemsAttr& bag = Role::self()->bag;
    // Mind the order: conditions 2, 3, 4, 6 and 7 pass b before a, while 9 and 10 pass a before b.
    const int a = gate.parameter1, b = gate.parameter2;
    switch (gate.condition) {
        case 1: return bag.GetVioletHeroCountEx(a);
        case 2: return bag.getNumHeroJueXingLevelEx(b, a);
        case 3: return bag.getNumHeroStarEx(b, a);
        case 4: return bag.getNumHeroFlyUpLevelEx(b, a);
        case 5: return bag.getShengBingSelfCount(a);
        case 6: return bag.getShengBingSelfCountEx(b, a);
        case 7: return bag.getShengBingSelfCountJueXingLv(b, a);
        case 8: return bag.getEquipQualityNum(a);
        case 9: return bag.getEquipStarQualityNum(a, b);
        case 10: return bag.getEquipStrengthQualityNum(a, b);
        default: return 0;
    }
}

bool isReadyFor(const HeroShiLianGateTableData& gate) { return countFor(gate) >= gate.needed; }

int boxFactor(int seconds) {
    // The second taken off leaves a full hour in the step below: 28800 seconds give 7 and factor
    // 1, 28801 give 8 and factor 2.
    const int hours = minus(seconds, 1) / 3600;
    return hours < 8 ? 1 : hours < 12 ? 2 : 3;
}

bool getHeroShiLianBoxCanGet(int event) {
    const int start = boxTime(event);
    // A start of 0 means that the box isn't filling yet; without this test the time since 1970
    // would open it.
    return start > 0 && TimeOffSetManager::getServerUTCSecond() - int64_t(start) >= firstOpening;
}

bool getHeroShiLianCurrGateCanFight(int event) {
    // After the last gate the index equals gateCount, gateAt returns null, and the answer is
    // false.
    const HeroShiLianGateTableData* next = gateAt(event, lastCleared(event) + 1);
    return next && isReadyFor(*next);
}

}    // namespace heroTrial
