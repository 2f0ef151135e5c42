/*
 * Answers whether an entry or event is new by comparing a stored number with the server's second
 * or the event's begin. The questions read through storedMark, which gets its key from a cache
 * that belongs to the current role.
 */
#include "Classes/Core/role/StoredMarks.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/RoleAssist.h"
#include "base/UserDefaults.h"

#include <unordered_map>

template<class Key, class... Of> static const std::string& builtOnce(Key key, Of... of) {
    thread_local std::unordered_map<Key, std::map<std::tuple<Of...>, std::string>> keys;
    thread_local int roleId = 0;
    // Another role's keys must not be used, so a change of role empties the cache. References
    // handed out before then dangle; merely adding keys leaves them valid.
    if (roleId != AccountData::s_iRoleID) keys.clear();
    roleId = AccountData::s_iRoleID;
    std::string& text = keys[key][{of...}];
    if (text.empty()) text = key(of...);
    return text;
}
const std::string& keyOf(RoleKey key) { return builtOnce(key); }
const std::string& keyOf(std::string (*key)(int), int of) { return builtOnce(key, of); }

int storedMark(RoleKey key, int never) { return userDefaults().getInt(keyOf(key), never); }
int storedMark(std::string (*key)(int), int event, int never) { return userDefaults().getInt(builtOnce(key, event), never); }

bool isNewEntry(RoleKey key) {
    const int now = int(TimeOffSetManager::getServerUTCSecond());
    // Without a mark the default is now itself, so the entry is new. A mark of 100 is still new at
    // second 100, but not at 101.
    return storedMark(key, now) >= now;
}

bool isNewToday(RoleKey key) {
    const int now = int(TimeOffSetManager::getServerUTCSecond()), seen = storedMark(key, now);
    return seen >= now || RoleAssist::getSpanDays(seen, now) != 0;
}

bool isNewEvent(RoleKey key, ActivityType eventType) {
    return storedMark(key, 0) != Role::self()->activities.getOpenActivityInfo(eventType).beginTime;
}

void noteVisit(const std::string& key) { userDefaults().setInt(key, int(TimeOffSetManager::getServerUTCSecond())); }
