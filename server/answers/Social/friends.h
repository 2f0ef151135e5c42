// A player's friends, and the red signs of his logs. Friendship is one-sided.
#pragma once

#include "protocol/friend.h"
#include "server/Hooks.h"

namespace server {

struct Friends {
    std::vector<int32_t> ids;
    std::vector<CSVisitLog> visits;    // the oldest first
    STRUCT_NCS_FRIEND_SEND_REDSIGN signs;
    FIELDS(ids, visits, signs)
};
KEPT(Friends, "friends")

// Of the same server, and no robot. Null: there is no such.
Player* neighbour(const Player&, int32_t roleId);

bool seemsOnline(const Player&);    // rivals come and go by the clock

std::vector<CSFriendRoleBase> recommendedTo(const Player&);    // none to somebody with a page full of friends

// In the logs of both.
void noteVisit(Player& visitor, Player& host, int32_t time, Answer&);

void raiseSign(Player&, bool STRUCT_NCS_FRIEND_SEND_REDSIGN::* sign, Answer&);

// The oldest entry goes when the log is full.
template<class Entry> void addToLog(std::vector<Entry>& log, Entry entry) {
    constexpr size_t longest = 30;
    log.push_back(std::move(entry));
    if (log.size() > longest) log.erase(log.begin());
}

}    // namespace server
