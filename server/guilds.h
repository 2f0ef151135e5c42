// Guilds, as all features see them. Each is kept once, in its zone's world; its members are accounts and rivals.
//
//     const Guild* guild = guildOf(p);
//     if (!guild || guild->postOf(p) != GuildPost::Leader) return a.refuse(...);
//     toChange(*guild, a).note(GuildEvent::WroteNotice, {p.name()});
//     tellMembers(*guild, a);
//
// A feature keeps its own state of guilds by their id, and its own of members with the player.
#pragma once

#include "Classes/public/GuildRules.h"
#include "server/Hooks.h"

struct FamilyTableData;

namespace server {

// What was gained on each of the last seven days.
struct WeekOfGains {
    std::map<int32_t, int32_t> byDay;
    FIELDS(byDay)

    void add(int32_t amount);
    int32_t today() const;
    int32_t sum() const;
};

struct GuildMember {
    int32_t post{GuildPost::Member};
    int32_t contribution{};    // all the activity that he has brought
    WeekOfGains activity;
    FIELDS(post, contribution, activity)
};

struct Guild {
    int64_t id{};    // unique over all zones
    std::string name, flagWord, notice;
    int32_t exp{}, joinMode{JoinMode::Open}, joinLevel{guilds::lowestJoinLevel};
    int32_t founded{};
    std::map<int32_t, GuildMember> members;    // by role id
    std::map<int32_t, int32_t> applicants;     // since when, by role id
    std::vector<csFamilyLogData> log;          // the oldest first
    WeekOfGains expGains, activity;
    int32_t funds{};                    // for beginning campaigns anew
    std::string groupKey, groupName;    // of its chat group
    FIELDS(id, name, flagWord, notice, exp, joinMode, joinLevel, founded, members, applicants, log, expGains, activity, funds,
           groupKey, groupName)

    int32_t postOf(const Player&) const;    // a stranger has no more rights than a plain member
    int32_t leader() const;
    const FamilyTableData& level() const;
    bool isFull() const;
    bool hasOpened(BuildingType) const;    // by its level
    void note(int32_t event, std::vector<std::string> texts);
};

// ---- Finding and changing

const std::map<int64_t, Guild>& guildsOf(const World&);
const Guild* guildOf(const Player&);                            // null: he has none
const Guild* guildLedBy(const Player&);                         // null unless he is the leader
const Guild* guildRunBy(const Player&);                         // null unless he is an officer
Guild& toChange(const Guild&, Answer&);                         // the same guild, now part of the answer
std::vector<Player*> accountsIn(const Guild&, const World&);    // its members who are no rivals

Guild& newGuild(World&);    // with nothing but its id and the time
void admit(Player&, const Guild&, int32_t post, Answer&);
// The last one takes the guild with him. `event` is Left or Expelled.
void release(Player&, const Guild&, int32_t event, Answer&);
// A member's gift, which also fills the funds. What comes back is the experience that counted: a day's ends at the level's cap.
int32_t contribute(Guild&, int32_t roleId, int32_t activity, int32_t exp);

// ---- Telling

CSFamilyCommon summaryOf(const Guild&);
CSFamilyerData asMember(const Player&);    // also one who only applies
std::vector<CSFamilyerData> membersOf(const Guild&, const World&);
void tellGuild(const Player&, Answer&);     // what he sees of his own, or that he has none
void tellMembers(const Guild&, Answer&);    // the same to all who play now

// ---- For HOOKS

inline constinit Hook<const Player&, STRUCT_NS_FAMILY_ASK_FAMILY_DATA&> completesGuildData;    // his counters and red dots
inline constinit Hook<Player&, const Guild&, Answer&> onGuildJoined, onGuildLeft;              // in both he counts as a member
inline constinit Hook<Player&, Answer&> onExpelled;                                            // and here no longer

}    // namespace server
