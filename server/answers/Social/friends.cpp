// Friends: finding, adding and removing them, and who has visited whom.
#include "server/answers/Social/friends.h"
#include "server/Deeds.h"
#include "server/about.h"

#include "server/Clock.h"
#include "server/Rivals.h"
#include "server/answers/Estate/workers.h"
#include "server/whoIs.h"

#include "base/Utf8.h"

namespace server {

namespace {

// Only in a sample, and only until his first login.
struct FirstFriends {
    // How many rivals befriendSample() makes his friends. With 0 it does nothing.
    int32_t count{};
    FIELDS(count)
};

}    // namespace

KEPT(FirstFriends, "befriends")

Player* neighbour(const Player& p, int32_t roleId) {
    Player* other = isRobot(roleId) ? nullptr : p.world.player(roleId);
    // The player himself passes all of this if he has a name, so callers that mind must compare
    // the two, as add() does.
    return other && &other->world == &p.world && serverOf(*other) == serverOf(p) && !other->name().empty() ? other : nullptr;
}

void raiseSign(Player& p, bool STRUCT_NCS_FRIEND_SEND_REDSIGN::* sign, Answer& a) {
    // The sign is chosen by a pointer to member, but both are sent, so the game gets their whole
    // state. It stays up until clearSigns() takes it down.
    p.kept<Friends>().signs.*sign = true;
    a.to(p).push(p.kept<Friends>().signs);
}

// ---- Lists

static bool isFriendOf(const Player& p, int32_t roleId) { return std::ranges::count(p.kept<Friends>().ids, roleId) > 0; }

// Each hour another third of the rivals seems to play.
bool seemsOnline(const Player& p) { return p.account().empty() ? (p.id + now() / 3600) % 3 == 0 : p.world.isOnline(p); }

static CSFriendRoleBase entryOf(const Player& p) {
    auto entry = about<CSFriendRoleBase>(p);
    // For a rival this follows the clock: id 7 in hour 8 gives 15, which 3 divides, so he plays;
    // in hour 9 he doesn't.
    entry.online = seemsOnline(p);
    return entry;
}

static std::vector<CSFriendRoleBase> entriesOf(const std::vector<const Player*>& players, size_t most) {
    std::vector<CSFriendRoleBase> entries;
    // Bounded by both numbers, so a short list is simply taken whole.
    for (size_t i = 0; i < std::min(most, players.size()); ++i) entries.push_back(entryOf(*players[i]));
    return entries;
}

// Whom he could add, the nearest in level first.
static std::vector<const Player*> strangersTo(const Player& p) {
    std::vector<const Player*> others = everybodyIn(p.world);
    std::erase_if(others, [&](const Player* other) { return other == &p || isRobot(other->id) || isFriendOf(p, other->id); });
    // Only the distance counts, above or below: for level 20, levels 18 and 22 are equally near
    // and keep the order they had, and 25 comes after them.
    std::ranges::stable_sort(others, {}, [&](const Player* other) { return std::abs(other->level() - p.level()); });
    return others;
}

// The game shows no pager beside recommendations, so they end before the first page does.
std::vector<CSFriendRoleBase> recommendedTo(const Player& p) {
    constexpr size_t page = 10, recommendations = 5;
    // With 9 friends he still gets up to five recommendations, with 10 none.
    if (p.kept<Friends>().ids.size() >= page) return {};
    return entriesOf(strangersTo(p), recommendations);
}

static void list(const Player& p, const STRUCT_NC_FRIEND_GET_FRIENDS&, Answer& a) {
    // Holds the ids of all friends, while the entries below leave out those whose player isn't
    // found. The two lists can differ in length.
    STRUCT_NS_FRIEND_GET_FRIENDS r{.recommended = recommendedTo(p), .friendIds = p.kept<Friends>().ids};
    for (const int32_t id : p.kept<Friends>().ids)
        if (const Player* other = a.world.player(id)) {
            r.friends.push_back(entryOf(*other));
            r.friends.back().visiting = worksAt(p, id);
        }
    a.reply(r);
}

static void find(const Player& p, const STRUCT_NC_FRIEND_FIND_FRIEND& ask, Answer& a) {
    constexpr size_t mostFound = 20;
    const auto isMeant = [&](const Player* x) {
        return x != &p && !isRobot(x->id) && !ask.name.empty() && findIgnoringCapitals(x->name(), ask.name) != ask.name.npos;
    };
    std::vector<const Player*> found = everybodyIn(a.world);
    std::erase_if(found, std::not_fn(isMeant));
    // Each name found contains what was asked for, so the shorter it is, the less else is in it:
    // "ann" brings "Ann" before "Joanna". Sorted before the list is cut to twenty, or the best
    // match could be lost.
    std::ranges::stable_sort(found, {}, [](const Player* x) { return x->name().size(); });    // the very name first
    a.reply(STRUCT_NS_FRIEND_FIND_FRIEND{entriesOf(found, mostFound)});
}

// ---- Adding and removing

static void add(Player& p, const STRUCT_NC_FRIEND_ADD_FRIEDN& ask, Answer& a) {
    enum : int32_t { Nobody = -1, Himself = -2, Twice = -3, Full = -4 };
    constexpr size_t mostFriends = 50;
    const Player* other = neighbour(p, ask.roleId);
    // The first reason that applies is the one reported. Nobody has to be tested first, since the
    // next two use the pointer.
    const int32_t refusal = !other                                        ? Nobody
                            : other == &p                                 ? Himself
                            : isFriendOf(p, other->id)                    ? Twice
                            : p.kept<Friends>().ids.size() >= mostFriends ? Full
                                                                          : 0;
    if (refusal) return a.refuse(STRUCT_NS_FRIEND_ADD_FRIEDN{refusal});
    // Only his own list changes; the other isn't asked or told.
    p.kept<Friends>().ids.push_back(other->id);
    did(p, Deed::AddFriend, 1, a);
    // Recommended anew after the friend was added, so that he is no longer among the strangers.
    a.reply(STRUCT_NS_FRIEND_ADD_FRIEDN{0, entryOf(*other), recommendedTo(p)});
}

static void part(Player& p, const STRUCT_NC_FRIEND_DEL_FRIEND& ask, Answer& a) {
    constexpr int32_t noFriend = -1, workerThere = -3;
    // Tested before anything is removed: who works for him has to remain his friend.
    if (worksAt(p, ask.roleId)) return a.refuse(STRUCT_NS_FRIEND_DEL_FRIEND{workerThere});
    // Looks for the id and removes it in one step; nothing removed means that he was no friend.
    // The player behind the id needn't exist any more.
    if (!std::erase(p.kept<Friends>().ids, ask.roleId)) return a.refuse(STRUCT_NS_FRIEND_DEL_FRIEND{noFriend});
    a.reply(STRUCT_NS_FRIEND_DEL_FRIEND{0, ask.roleId, recommendedTo(p)});
}

// ---- Visits and signs

void noteVisit(Player& visitor, Player& host, int32_t time, Answer& a) {
    // Only accounts keep a log of visits. The flag tells the direction: true for a visit he made,
    // false for one he received.
    if (!visitor.account().empty()) addToLog(visitor.kept<Friends>().visits, {true, host.name(), time, host.id});
    // A rival as host needs neither log nor sign, though the visitor's own entry above is already
    // written.
    if (host.account().empty()) return;
    addToLog(host.kept<Friends>().visits, {false, visitor.name(), time, visitor.id});
    raiseSign(host, &STRUCT_NCS_FRIEND_SEND_REDSIGN::visitLogSign, a);
}

static void visitLog(const Player& p, const STRUCT_NCS_FRIEND_ASK_VISIT_LOG&, Answer& a) {
    // A copy, so that putting in today's names leaves the kept log alone.
    STRUCT_NCS_FRIEND_ASK_VISIT_LOG_RTN r{p.kept<Friends>().visits};
    for (CSVisitLog& visit : r.logs) nameAsToday(visit.name, visit.roleId, a.world);
    a.reply(r);
}

static void clearSigns(Player& p, const STRUCT_NCS_FRIEND_SEND_REDSIGN& left, Answer& a) {
    STRUCT_NCS_FRIEND_SEND_REDSIGN& signs = p.kept<Friends>().signs;
    // The game can only take signs down: a raised one stays if the game leaves it, and one that is
    // down stays down whatever the game sends.
    signs.flowerLogSign &= left.flowerLogSign;
    signs.visitLogSign &= left.visitLogSign;
    a.reply(signs);
}

static void tellSigns(const Player& p, Answer& a) { a.push(p.kept<Friends>().signs); }

// Rivals from the middle of the field. The last of them has visited him, and so has a stranger.
static void befriendSample(Player& p, Answer& a) {
    constexpr size_t firstRival = 40;
    constexpr int32_t hour = 3600;
    // A negative number would become a huge one as size_t, so it counts as 0.
    const auto count = size_t(std::max(0, std::as_const(p).kept<FirstFriends>().count));
    std::vector<int32_t> rivals = rivalsOf(a.world);
    std::erase_if(rivals, isRobot);
    // One rival more than the friends is needed, for the stranger who visits: with 3 friends at 40
    // to 42, the stranger is at 43, so there must be at least 44.
    if (count == 0 || firstRival + count >= rivals.size()) return;
    // Emptied before the work, so that a second call adds nobody twice.
    p.kept<FirstFriends>() = {};
    for (size_t i = 0; i < count; ++i) p.kept<Friends>().ids.push_back(rivals[firstRival + i]);
    // The older visit is noted first, because addToLog() appends and the log has the oldest first.
    noteVisit(*a.world.player(rivals[firstRival + count - 1]), p, now() - 30 * hour, a);
    noteVisit(*a.world.player(rivals[firstRival + count]), p, now() - 2 * hour, a);
}

ANSWERS(list, find, add, part, visitLog, clearSigns)
HOOKS(onFirstLogin(befriendSample), afterRoleSync(tellSigns))

}    // namespace server
