// Invite codes. Each player has one for good, valid in all zones, and everybody may enter one once. Simulated lords enter his,
// too.
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/invitation.h"
#include "server/Rivals.h"
#include "server/codes.h"
#include "server/events.h"
#include "server/preview.h"
#include "server/shares.h"

namespace server {

namespace {

struct InviteCodes {
    // From the code to the role id of its owner. It is kept for all worlds together and not with a
    // player, which is why a code works across zones and must be unique among all of them.
    std::map<std::string, int32_t> owners;
    FIELDS(owners)
};

struct Invited {
    int32_t roleId{};    // 0: he is simulated, and the rest tells who he is
    int32_t zone{}, joined{};
    std::string server, name;
    FIELDS(roleId, zone, joined, server, name)
};

struct Invitations {
    std::string code;    // empty until he first looks at it
    std::vector<Invited> invited;
    // Ids of tiers already claimed. Nothing here empties the set, so each tier pays once, even
    // over several runs.
    std::set<int32_t> tiersTaken;
    std::string codeUsed;
    int32_t inviter{};
    FIELDS(code, invited, tiersTaken, codeUsed, inviter)
};

// Results for the client. The handler take uses -3 and -4 with meanings of its own, so OwnCode
// must not be read into its replies.
enum : int32_t { Closed = -1, UnknownCode = -2, OwnCode = -3, UsedOneBefore = -5 };
enum TierState : int32_t { NotReached, Claimable, Claimed };

using Tier = HerosInvitedRwardTableData;

}    // namespace

KEPT(InviteCodes, "inviteCodes")
KEPT(Invitations, "invitations")

// ---- The invited, and the tiers that they fill

static int32_t levelOf(const Player& p, const Invited& who) {
    constexpr int32_t first = 8, aDay = 9, highest = 80;
    // A real player counts with his present level, so he can fill a tier long after he joined.
    if (const Player* player = who.roleId ? p.world.player(who.roleId) : nullptr) return player->level();
    // Worked out from the days since he joined, so nothing has to be updated: 8 on the first day,
    // 8 + 9 * 3 = 35 after three days, and 80 from the eighth day on.
    return std::min(first + aDay * (today() - dayOf(who.joined)), highest);
}

static ClientInviteTaskData taskOf(const Player& p, const Tier& tier) {
    const Invitations& his = p.kept<Invitations>();
    // Counted afresh on each call, because the levels go on rising. One invited player counts for
    // every tier whose level he has reached.
    const auto reached = std::ranges::count_if(his.invited, [&](const Invited& who) { return levelOf(p, who) >= tier.level; });
    // A claimed tier is checked first; otherwise it would show as claimable again, as its players
    // are still there.
    const TierState state = his.tiersTaken.contains(tier.id) ? Claimed : reached >= tier.players ? Claimable : NotReached;
    return {state, int32_t(reached)};
}

static std::map<int32_t, ClientInviteTaskData> tasksOf(const Player& p) {
    std::map<int32_t, ClientInviteTaskData> tasks;
    for (const auto& [id, tier] : Tier::dataMap) tasks[id] = taskOf(p, *tier);
    return tasks;
}

static void tellTiers(const Player& p, const Run&, Answer& a) {
    STRUCT_NS_ACTIVITY_HEROSINVITE_INFO info;
    for (const auto& [id, tier] : Tier::dataMap) {
        activity_herosinvite_reward& entry = info.tiers[id];
        entry = {.targetCount = tier->players, .conditionValue = tier->level, .task = taskOf(p, *tier)};
        for (const DROPITEM& gift : tier->rewards)
            entry.rewards.push_back({.kind = uint8_t(gift.type), .id = gift.id, .count = gift.count});
        // One claimable tier is enough for the dot, and later tiers cannot put it out.
        info.redDot |= entry.task.state == Claimable;
    }
    a.push(info);
}

static void tellGifts(const Player& p, const Run& run, Answer& a) {
    const ActivityTableData* event = ActivityTableData::getById(run.event);
    // The dot stays until he has entered a code.
    STRUCT_NS_ACTIVITY_HEROSREPLY_INFO info{.redDot = p.kept<Invitations>().codeUsed.empty()};
    if (event) info.tiers[1].rewards = previewOf(event->prize);
    a.push(info);
}

// ---- The inviter

static std::string newCode(Answer& a, int32_t owner) {
    std::map<std::string, int32_t>& owners = a.worlds.kept<InviteCodes>().owners;
    std::string code;
    do {
        code.clear();
        while (code.size() < 8) code += char('A' + a.dice.below(26));
    } while (!owners.emplace(code, owner).second);
    return code;
}

static void open(Player& p, const STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI&, Answer& a) {
    if (!eventRuns(p, EventType::InviteCode)) return a.refuse(STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI{Closed});
    Invitations& his = p.kept<Invitations>();
    // Drawn at the first opening only; later ones find the same code, as friends may already have
    // it.
    if (his.code.empty()) his.code = newCode(a, p.id);
    a.reply(STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI{
        .ownCode = his.code, .useCount = int32_t(his.invited.size()), .tasks = tasksOf(p)});
}

static void list(const Player& p, const STRUCT_NC_ACTIVITY_GET_HEROSINVITE_LIST&, Answer& a) {
    STRUCT_NS_ACTIVITY_GET_HEROSINVITE_LIST r;
    for (const Invited& who : p.kept<Invitations>().invited) {
        const Player* player = who.roleId ? p.world.player(who.roleId) : nullptr;
        // The name of a real player is read from him now, so a change of name shows. Zone and
        // server are those from the time he joined.
        r.roles.push_back({who.zone, who.server, player ? player->name() : who.name, levelOf(p, who)});
    }
    a.reply(r);
}

static void take(Player& p, const STRUCT_NC_ACTIVITY_GET_HEROSINVITE_REWARD& ask, Answer& a) {
    constexpr int32_t refused = -3, tooFew = -4;
    using Reply = STRUCT_NS_ACTIVITY_GET_HEROSINVITE_REWARD;
    const Tier* tier = Tier::getById(ask.tierId);
    // An unknown tier is treated like a claimed one. It is thus refused below, and the lines after
    // that can use the pointer.
    const int32_t state = tier ? taskOf(p, *tier).state : Claimed;
    if (!eventRuns(p, EventType::InviteCode)) return a.refuse(Reply{Closed});
    if (state != Claimable) return a.refuse(Reply{state == NotReached ? tooFew : refused});
    // Recorded before the gift is given, so that a second request finds the tier claimed.
    p.kept<Invitations>().tiersTaken.insert(tier->id);
    a.reply(Reply{.rewards = give(p, amounts(tier->rewards), a)});
}

// Used for real and simulated players alike. The inviter is not always the one whose request is
// being answered, so his messages go into an answer addressed to him. The guest is stored first,
// since tellTiers counts from that list; he is stored even if the event is not running, and only
// the message is left out.
static void join(Player& inviter, const Invited& who, Answer& a) {
    inviter.kept<Invitations>().invited.push_back(who);
    Answer his = a.to(inviter);
    countGuest(inviter, his);
    if (const Run run = runOf(inviter, EventType::InviteCode)) tellTiers(inviter, run, his);
}

// One a day, for whoever has looked at his code. Every third plays on a server for Apple's phones.
static void simulatedLordJoins(Player& p, Answer& a) {
    constexpr int32_t firstOfApple = 5000;
    const Invitations& his = std::as_const(p).kept<Invitations>();
    if (his.code.empty() || !eventRuns(p, EventType::InviteCode)) return;
    const std::vector<int32_t> lords = rivalsOfOtherServers(p.world);
    const size_t number = his.invited.size();
    // Steps of seven spread the choice over the list. With ten lords the indices are 0, 7, 4, 1, 8
    // and so on, and each comes once before the first returns, as long as the list stays the same
    // and its length is not a multiple of seven.
    const Player* lord = lords.empty() ? nullptr : a.world.player(lords[number * 7 % lords.size()]);
    if (!lord) return;
    // `number` is the count before this one joins, so 2, 5 and 8 are the third, sixth and ninth.
    // From server 12 such a lord is listed with zone 5012.
    const int32_t zone = serverOf(*lord) + (number % 3 == 2 ? firstOfApple : 0);
    join(p, {.zone = zone, .joined = now(), .server = serverNameOf(*lord), .name = lord->name()}, a);
}

// ---- Whom he invites

static void openEntry(const Player& p, const STRUCT_NC_ACTIVITY_OPEN_HEROSREPLY_UI&, Answer& a) {
    if (!eventRuns(p, EventType::EnterInviteCode)) return a.refuse(STRUCT_NS_ACTIVITY_OPEN_HEROSREPLY_UI{Closed});
    const Invitations& his = p.kept<Invitations>();
    const Player* inviter = his.inviter ? p.world.player(his.inviter) : nullptr;
    // Having no inviter yet is not an error: he gets a reply with its default values.
    if (!inviter) return a.reply(STRUCT_NS_ACTIVITY_OPEN_HEROSREPLY_UI{});
    a.reply(STRUCT_NS_ACTIVITY_OPEN_HEROSREPLY_UI{0, serverOf(*inviter), serverNameOf(*inviter), inviter->name(), his.codeUsed});
}

static void useCode(Player& p, const STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY& ask, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_HEROSREPLY_USE_KEY;
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::EnterInviteCode).event);
    // Without a run there is no row, so this one check covers a closed event and a missing row;
    // the prize at the end needs the row.
    if (!event) return a.refuse(Reply{Closed});
    // Nothing here clears `codeUsed`, so one code is all he can enter, even in a later run.
    if (!std::as_const(p).kept<Invitations>().codeUsed.empty()) return a.refuse(Reply{UsedOneBefore});
    // Codes are made of capital letters only, so one typed in small letters is found too.
    const std::string code = inCapitals(ask.code);
    Player* inviter = a.worlds.player(valueIn(std::as_const(a.worlds).kept<InviteCodes>().owners, code));
    // A code without an owner leads to no player and ends here.
    if (!inviter) return a.refuse(Reply{UnknownCode});
    if (inviter == &p) return a.refuse(Reply{OwnCode});
    // Written after the last refusal, so a wrong code does not use up his only try.
    p.kept<Invitations>().codeUsed = code;
    p.kept<Invitations>().inviter = inviter->id;
    // The inviter gets his guest and his new tiers before the reply to this player is made, which
    // then carries the gift.
    join(*inviter, {p.id, serverOf(p), now(), serverNameOf(p), p.name()}, a);
    a.reply(Reply{0, serverOf(*inviter), serverNameOf(*inviter), inviter->name(), giveDrop(p, event->prize, a)});
}

ANSWERS(open, list, take, openEntry, useCode)
HOOKS(afterNotice(EventType::InviteCode, tellTiers), afterNotice(EventType::EnterInviteCode, tellGifts),
      onNewDay(simulatedLordJoins))

}    // namespace server
