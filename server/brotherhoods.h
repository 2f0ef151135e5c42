// Sworn brotherhoods, as all features see them. Each is kept once, in its zone's world; its members are accounts and rivals.
#pragma once

#include "protocol/brotherhood.h"
#include "server/Hooks.h"

namespace server {

int32_t withBrothersBonus(const Player&, int32_t experience);    // sworn brothers learn more from a battle
// It strengthens the heroes of whoever has brothers. A new level may bring a master, too.
void giveReputation(Player&, int32_t amount, Answer&);

// ---- For the features of the peach garden

struct Brother {
    int32_t roleId{};    // 0: the place is free
    std::string title;
    int32_t leavesAt{}, loses{};    // after the oath he goes an hour after he said so, and loses so much reputation
    bool noticeWaits{};             // there is a new leader

    // In the running week.
    int32_t gained{};                // reputation by missions
    std::vector<int32_t> claimed;    // missions, as codeOf() gives them
    std::vector<int32_t> boxes;
    FIELDS(roleId, title, leavesAt, loses, noticeWaits, gained, claimed, boxes)
};

struct BrotherInvited {
    int32_t roleId{}, time{};
    FIELDS(roleId, time)

    bool stands() const;    // for a day
};

struct MissionWeek {
    int32_t week{};
    std::map<int32_t, AchievementStatus> days;    // from 1 on; nobody has claimed these
    int32_t refreshedOn{}, refreshes{};           // on that day
    std::map<int32_t, Brother> left;              // what those who have gone had of it, by role id
    FIELDS(week, days, refreshedOn, refreshes, left)
};

struct Brotherhood {
    int64_t id{};    // unique over all zones
    std::string name;
    bool sworn{};
    std::vector<Brother> brothers;    // three places; the leader has the first
    std::vector<BrotherInvited> invited;
    int32_t placeOfferedFrom{};    // a free one, after somebody has left
    int32_t swornValue{};
    int32_t voteAgainst{}, voteEnds{};
    int32_t renamed{};    // when; 0: never
    MissionWeek missions;
    std::vector<RefreshAchievement> refreshes;    // the oldest first
    FIELDS(id, name, sworn, brothers, invited, placeOfferedFrom, swornValue, voteAgainst, voteEnds, renamed, missions, refreshes)

    bool isLedBy(const Player&) const;
    int place(int32_t roleId) const;    // -1: he isn't in it
    int count() const;
    Brother* find(int32_t roleId);
    const Brother* find(int32_t roleId) const;
};

const std::map<int64_t, Brotherhood>& brotherhoodsOf(const World&);
const Brotherhood* brotherhoodOf(const Player&);    // null: he has none
const Brotherhood* brotherhoodWith(const World&, int64_t id);
Brotherhood& toChange(const Brotherhood&, Answer&);    // the same one, now part of the answer
Brotherhood& newBrotherhood(World&, const std::string& name);
void dissolve(const Brotherhood&, Answer&);

BrothersInfo infoOf(const Brotherhood&, const World&);
void tellBrothers(const Brotherhood&, Answer&, int32_t except = 0);    // those who play now
void tellStrength(const Player&, Answer&);    // when he joins, leaves or reaches a level: the game reckons his power anew

}    // namespace server
