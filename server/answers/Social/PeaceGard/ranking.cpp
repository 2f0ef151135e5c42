// The brotherhoods with which a zone begins, their place among all, and what lords do in the garden.
#include "server/Clock.h"
#include "server/Rivals.h"
#include "server/answers/Social/PeaceGard/joining.h"
#include "server/answers/Social/friends.h"
#include "server/whoIs.h"
#include "server/worldfiles.h"

namespace server {

// ---- The first ones

namespace {

struct FirstBrotherhood {
    std::string name;
    int32_t swornValue{};
    std::vector<std::string> titles;    // one for each brother; of some a place is free
    FIELDS(name, swornValue, titles)
};

// Once a day somebody asks a player who has none.
struct LonelyVisit {
    int32_t invitedOn{};
    FIELDS(invitedOn)
};

}    // namespace

KEPT(LonelyVisit, "lonelyvisit")

// Every third lord has brothers already: enough are left to be asked by players.
static std::vector<int32_t> lordsWithBrothers(const World& world) {
    std::vector<int32_t> lords;
    int number = 0;
    for (const int32_t id : rivalsOf(world))
        if (!isRobot(id) && ++number % 3 == 0) lords.push_back(id);
    return lords;
}

static void foundFirst(Answer& a) {
    const std::vector<int32_t> lords = lordsWithBrothers(a.world);
    auto lord = lords.begin();
    for (const FirstBrotherhood& first : readWorldList<FirstBrotherhood>("brotherhoods")) {
        Brotherhood& one = newBrotherhood(a.world, first.name);
        one.sworn = true;
        one.swornValue = first.swornValue;
        for (size_t i = 0; i < std::min(first.titles.size(), one.brothers.size()) && lord != lords.end(); ++i)
            one.brothers[i] = {.roleId = *lord++, .title = first.titles[i]};
    }
}

static void arrive(Player&, Answer& a) {
    if (brotherhoodsOf(a.world).empty()) foundFirst(a);
}

// They gain a little each day, the best ones most.
static void growOn(Answer& a) {
    for (const auto& [id, known] : std::map(brotherhoodsOf(a.world))) {
        if (!known.sworn || isAccount(known.brothers.front().roleId)) continue;
        Brotherhood& one = toChange(known, a);
        one.swornValue += a.dice.below(10 + one.swornValue / 50);
        tellBrothers(one, a);    // a player may be the third
    }
}

// ---- The ranking

static std::vector<const Brotherhood*> ranked(const World& world) {
    std::vector<const Brotherhood*> all;
    for (const auto& [id, one] : brotherhoodsOf(world))
        if (one.sworn) all.push_back(&one);
    std::ranges::stable_sort(all, std::greater(), &Brotherhood::swornValue);
    return all;
}

static FirstTeam asFirst(const Brotherhood& one, const World& world) {
    const BrothersInfo info = infoOf(one, world);
    FirstTeam team{.name = one.name};
    for (size_t i = 0; i < std::size(info.members); ++i) {
        const BrothersInfo::Member& member = info.members[i];
        team.titles[i] = member.title;
        team.playerNames[i] = member.playerName;
        team.levels[i] = member.level;
        team.masterIds[i] = member.masterId;
    }
    return team;
}

static void rank(const Player& p, const STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_REQ&, Answer& a) {
    STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES r{.time = now()};
    for (const Brotherhood* one : ranked(a.world)) {
        if (r.ranks.empty()) r.first = asFirst(*one, a.world);
        r.ranks.push_back({one->name, one->swornValue});
        if (one->place(p.id) >= 0) r.ownRank = int32_t(r.ranks.size()), r.ownScore = one->swornValue;
    }
    a.reply(r);
}

// ---- Lords who are asked, and who ask

constexpr int32_t secondsToDecide = 60;

static void decide(int64_t lordId, Answer& a) {
    Player& lord = whoIs(a.world, int32_t(lordId));
    for (const auto& [id, one] : std::map(brotherhoodsOf(a.world)))
        if (isInvited(one, lord.id) && !brotherhoodOf(lord)) join(toChange(one, a), lord, "Brother", a);
}
static const Alarm decision{"brotherslorddecides", decide};

static void declineSoon(int64_t lordId, Answer& a) { declineAll(int32_t(lordId), a); }
static const Alarm refusal{"brotherslordrefuses", declineSoon};

// Of a player's friends one always refuses.
static bool isProud(const Player& leader, const Player& lord) {
    for (const int32_t id : leader.kept<Friends>().ids)
        if (!isAccount(id) && !isRobot(id)) return id == lord.id;
    return false;
}

static void ponder(const Player& leader, const Player& invited, Answer& a) {
    if (invited.account().empty())
        (isProud(leader, invited) ? refusal : decision).set(a.world, invited.id, now() + secondsToDecide);
}

static void inviteLonely(const Player& p, Answer& a) {
    if (p.kept<LonelyVisit>().invitedOn == today()) return;
    for (const auto& [id, one] : std::map(brotherhoodsOf(a.world))) {
        if (!one.sworn || one.count() == int(one.brothers.size()) || isAccount(one.brothers.front().roleId)) continue;
        whoIs(a.world, p.id).kept<LonelyVisit>().invitedOn = today();
        if (!isInvited(one, p.id)) invite(toChange(one, a), p, a);
        return;
    }
}

ANSWERS(rank)
HOOKS(onLogin(arrive), onZoneNewDay(growOn), onLonelyVisit(inviteLonely), onFriendInvited(ponder))

}    // namespace server
