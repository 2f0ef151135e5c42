/*
 * Takes players into a brotherhood and out of it again, from founding and inviting through the
 * oath to leaving and renaming. A handler finds the asker's brotherhood by searching the store,
 * reads it as const, and changes it through toChange, which leads to the same object, so what is
 * told afterwards is already the new state. The asker mostly reads the result in his reply, while
 * tellBrothers informs the others. Before the oath quitting works at once; after it an alarm calls
 * go an hour later, and release then empties the place, unless stay has cancelled it.
 */
#include "server/answers/Social/PeaceGard/joining.h"

#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/Renaming.h"
#include "Classes/public/StaticData/LordTables.h"
#include "server/Clock.h"
#include "server/Profile.h"
#include "server/answers/Social/channels.h"
#include "server/answers/Social/friends.h"
#include "server/mail.h"
#include "server/titles.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Kept with the player and not with the brotherhood, because it must outlast his place there and
// even the brotherhood itself.
struct GardenVisitor {
    int32_t barredUntil{};    // from founding or joining, after he has left
    bool newInvitation{};
    FIELDS(barredUntil, newInvitation)
};

// The values are row ids of PeachGardenConsumeTableData, as priceOf looks them up, so they must
// agree with the table.
enum Cost : int { OfFounding = 1, OfJoining };

}    // namespace

KEPT(GardenVisitor, "peachgarden")

constexpr int32_t day = 86400, hour = 3600;

// Never negative: 60 when barredUntil is 1060 and it is 1000 now, and 0 from 1060 on, which
// callers read as not barred.
static int32_t secondsBarred(const Player& p) { return std::max(p.kept<GardenVisitor>().barredUntil - now(), 0); }

// Compares with every brotherhood, the asker's own included, so a rename to the present name is
// refused as taken.
static bool isNameTaken(const World& world, const std::string& name) {
    return std::ranges::any_of(brotherhoodsOf(world), [&](const auto& entry) { return entry.second.name == name; });
}

// Without a row in the table the list is empty. The same amounts are taken by accept and sent back
// by quit, so both must come from here.
static Amounts priceOf(Cost cost) {
    const PeachGardenConsumeTableData* row = PeachGardenConsumeTableData::getById(cost);
    Amounts costs;
    if (row)
        for (const auto& [item, count] : row->costs) costs.push_back(inBag(item, count));
    return costs;
}

// ---- Invitations

bool isInvited(const Brotherhood& one, int32_t roleId) {
    return std::ranges::any_of(one.invited, [&](const BrotherInvited& i) { return i.roleId == roleId && i.stands(); });
}

// Needed before places are counted, because inviteFriend goes by the length of the list, in which
// old invitations would still hold a place.
static void dropOldInvitations(Brotherhood& one) {
    std::erase_if(one.invited, [](const BrotherInvited& i) { return !i.stands(); });
}

// The newest brotherhood first: lords', who ask everybody, are as old as the world.
static std::vector<BrothersInviteInfo> invitationsOf(const Player& p) {
    std::vector<BrothersInviteInfo> all;
    for (const auto& [id, one] : brotherhoodsOf(p.world)) {
        if (!isInvited(one, p.id)) continue;
        const BrothersInfo info = infoOf(one, p.world);
        // The second place can be empty while the third is filled, once somebody has left; then
        // the third brother is named. If the leader is alone, the name stays empty.
        const auto& [leader, second, third] = info.members;
        all.push_back({.brothersId = id,
                       .inviterHeadId = leader.headId,
                       .brothersName = one.name,
                       .member1Name = leader.playerName,
                       .member2Name = second.roleId ? second.playerName : third.playerName});
    }
    // The map runs by rising id, so the list is turned round to begin with the highest.
    std::ranges::reverse(all);
    return all;
}

static void listInvitations(const Player& p, Answer& a) {
    if (const auto all = invitationsOf(p); !all.empty()) a.to(p).push(STRUCT_NS_BROTHERS_GET_INVITE_INFO{all});
}

void invite(Brotherhood& one, const Player& p, Answer& a) {
    // Tests nothing: the caller must see that a place is left and that he isn't asked twice.
    one.invited.push_back({p.id, now()});
    // A lord has no account and no game to tell, so for him the entry in the list is all.
    if (p.account().empty()) return;
    a.world.player(p.id)->kept<GardenVisitor>().newInvitation = true;
    a.to(p).push(STRUCT_NS_BROTHERS_RECIEVE_NEW_INVITE{});
}

static void decline(Brotherhood& one, int32_t roleId, Answer& a) {
    std::erase_if(one.invited, [&](const BrotherInvited& i) { return i.roleId == roleId; });
    tellBrothers(one, a);
}

// Also when he has brothers now: he keeps no place among others.
void declineAll(int32_t roleId, Answer& a) {
    // The loop runs over a copy of the store, and toChange finds the stored brotherhood by id, so
    // the changes don't touch what is being walked through.
    for (const auto& [id, one] : std::map(brotherhoodsOf(a.world)))
        if (isInvited(one, roleId)) decline(toChange(one, a), roleId, a);
}

// ---- The garden

// Whoever comes alone hears of his invitations, and so learns that there are brotherhoods.
static void show(Player& p, const STRUCT_NC_BROTHERS_GET_BROTHERS_INFO&, Answer& a) {
    if (const Brotherhood* own = brotherhoodOf(p)) {
        STRUCT_NS_BROTHERS_GET_BROTHERS_INFO r{.inBrotherhood = true, .info = infoOf(*own, a.world)};
        if (own->find(p.id)->noticeWaits) {
            // One bit for each place: 1 for the first, 2 for the second, 4 for the third. release
            // sets noticeWaits when the leader has changed, and it's cleared here so that the
            // notice is shown once.
            r.info.noticeMask = 1 << own->place(p.id);
            toChange(*own, a).find(p.id)->noticeWaits = false;
        }
        return a.reply(r);
    }
    // Runs before the invitations are listed, so that one made by the hook is already among them.
    if (p.level() >= brotherhood::lowestLevel && !secondsBarred(p)) onLonelyVisit.run(p, a);
    a.reply(STRUCT_NS_BROTHERS_GET_BROTHERS_INFO{.quitCooldown = secondsBarred(p)});
    // Cleared only after the hook, which may have set it again through invite; otherwise look
    // would announce what is listed here.
    p.kept<GardenVisitor>().newInvitation = false;
    listInvitations(p, a);
}

// The city asks, too, and then tells of a new one; once.
static void look(Player& p, const STRUCT_NC_BROTHERS_UI& ask, Answer& a) {
    if (ask.forming || !std::as_const(p).kept<GardenVisitor>().newInvitation) return;
    // Cleared even if he has found brothers meanwhile; the list is then not sent.
    p.kept<GardenVisitor>().newInvitation = false;
    if (!brotherhoodOf(p)) listInvitations(p, a);
}

static void found(Player& p, const STRUCT_NC_BROTHERS_CREATE_BROTHERS& ask, Answer& a) {
    const auto refuse = [&](int32_t why) { a.refuse(STRUCT_NS_BROTHERS_CREATE_BROTHERS{why}); };
    if (p.level() < brotherhood::lowestLevel) return refuse(BrotherError::LevelTooLow);
    if (brotherhoodOf(p)) return refuse(BrotherError::IsBrother);
    if (secondsBarred(p)) return refuse(BrotherError::TooSoon);
    if (!renaming::isName(ask.name, brotherhood::longestName) || !renaming::isName(ask.title, brotherhood::longestTitle))
        return refuse(BrotherError::BadName);
    if (isNameTaken(a.world, ask.name)) return refuse(BrotherError::NameTaken);
    // The last of the tests, so that a refusal for any other reason comes before anything is paid.
    if (!pay(p, priceOf(OfFounding), a)) return refuse(BrotherError::LacksItems);

    Brotherhood& founded = newBrotherhood(a.world, ask.name);
    // The first place makes him the leader, as isLedBy looks at nothing else.
    founded.brothers.front() = {.roleId = p.id, .title = ask.title};
    declineAll(p.id, a);
    a.reply(STRUCT_NS_BROTHERS_CREATE_BROTHERS{0, infoOf(founded, a.world)});
    tellStrength(p, a);
}

// Whoever has been asked stands here until he answers, friend or not: else nobody could take it back.
static void listFriends(const Player& p, const STRUCT_NC_BROTHERS_GET_CAN_INVITE_INFO&, Answer& a) {
    std::vector<const Player*> listed;
    if (const Brotherhood* own = brotherhoodOf(p))
        for (const BrotherInvited& invited : own->invited)
            if (invited.stands()) listed.push_back(&whoIs(a.world, invited.roleId));
    for (const int32_t id : p.kept<Friends>().ids) {
        const Player* other = neighbour(p, id);
        // These are the tests that inviteFriend makes of the other, so the list offers nobody whom
        // it would refuse for his own sake. Change both together.
        if (!other || other->level() < brotherhood::lowestLevel || brotherhoodOf(*other) || hasBlocked(*other, p.id)) continue;
        // A friend who has been invited already stands in the list from the loop above.
        if (!std::ranges::count(listed, other)) listed.push_back(other);
    }
    STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO r;
    for (const Player* other : listed) {
        const Profile lord = profileOf(*other);
        r.friends.push_back({.roleId = other->id,
                             .level = lord.level,
                             .fightPower = lord.power,
                             .playerName = lord.name,
                             .headId = lord.headId,
                             .online = seemsOnline(*other),
                             .reputation = other->value(RV_PRESTIGE)});
    }
    a.reply(r);
}

static void inviteFriend(Player& p, const STRUCT_NC_BROTHERS_INVITE& ask, Answer& a) {
    const auto refuse = [&](int32_t why) { a.refuse(STRUCT_NS_BROTHERS_INVITE{why}); };
    const Brotherhood* own = brotherhoodOf(p);
    const Player* other = neighbour(p, ask.roleId);
    if (!own || !own->isLedBy(p) || !other || std::ranges::count(p.kept<Friends>().ids, ask.roleId) == 0 ||
        hasBlocked(*other, p.id))
        return refuse(BrotherError::Failed);
    // Asked before the next test, which would also hold for a brother of his own and give the
    // wrong reason.
    if (own->place(other->id) >= 0) return refuse(BrotherError::IsBrother);
    if (brotherhoodOf(*other)) return refuse(BrotherError::HasBrothers);
    if (other->level() < brotherhood::lowestLevel) return refuse(BrotherError::LevelTooLow);

    Brotherhood& one = toChange(*own, a);
    dropOldInvitations(one);
    // An open invitation holds a place. A leader alone may have two out (1 + 1 < 3 lets the second
    // go), and with one brother a single one (2 + 1 is full).
    const bool full = one.count() + std::ssize(one.invited) >= brotherhood::places;
    // Full also answers when the place of one who left is still held back, and when the other has
    // been asked already.
    if (full || one.placeOfferedFrom > now() || isInvited(one, other->id)) return refuse(BrotherError::Full);
    invite(one, *other, a);
    onFriendInvited.run(p, *other, a);
    a.reply(STRUCT_NS_BROTHERS_INVITE{0, infoOf(one, a.world)});
    tellBrothers(one, a, p.id);
}

static void withdraw(Player& p, const STRUCT_NC_BROTHERS_CANCEL_INVITE& ask, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    if (!own || !own->isLedBy(p)) return a.refuse(STRUCT_NS_BROTHERS_CANCEL_INVITE{BrotherError::Failed});
    Brotherhood& one = toChange(*own, a);
    // If there is no such invitation nothing is removed, and the answer is still a success with
    // the present state.
    std::erase_if(one.invited, [&](const BrotherInvited& i) { return i.roleId == ask.roleId; });
    a.reply(STRUCT_NS_BROTHERS_CANCEL_INVITE{0, infoOf(one, a.world)});
    tellBrothers(one, a, p.id);
}

// Three brothers have a title, whichever comes last: the oath or the third.
static void honour(const Brotherhood& one, Answer& a) {
    // Called by swear and by join, since either can complete the condition. With three counted no
    // place is empty, so each roleId below is a real one.
    if (!one.sworn || one.count() < 3) return;
    for (const Brother& brother : one.brothers)
        if (Player* sworn = a.world.player(brother.roleId)) earn(*sworn, Title::SilverTongue, a);
}

// Of two who ask for the last place, the second reads that it's taken.
int32_t join(Brotherhood& one, Player& p, const std::string& title, Answer& a) {
    // The invitation and a free place are all that is tested here. Level, bar, title, price and
    // other brotherhoods are the caller's business.
    if (!isInvited(one, p.id)) return BrotherError::InvitationOver;
    const auto free = std::ranges::find(one.brothers, 0, &Brother::roleId);
    if (free == one.brothers.end()) return BrotherError::PlaceTaken;
    *free = {.roleId = p.id, .title = title};
    // Only after the place is filled, because the earlier record is looked up by the roleId in it.
    rejoinMissions(one, *free);
    // His own invitation goes first and silently, so declineAll touches only other brotherhoods,
    // and the brothers here hear once, with him already among them.
    std::erase_if(one.invited, [&](const BrotherInvited& i) { return i.roleId == p.id; });
    declineAll(p.id, a);
    tellBrothers(one, a, p.id);
    honour(one, a);
    return 0;
}

static void accept(Player& p, const STRUCT_NC_BROTHERS_OK_INVITE& ask, Answer& a) {
    const auto refuse = [&](int32_t why) { a.refuse(STRUCT_NS_BROTHERS_OK_INVITE{why}); };
    const Brotherhood* asked = brotherhoodWith(a.world, ask.brothersId);
    if (!asked) return refuse(BrotherError::Gone);
    if (brotherhoodOf(p)) return refuse(BrotherError::IsBrother);
    if (secondsBarred(p)) return refuse(BrotherError::TooSoon);
    if (!renaming::isName(ask.title, brotherhood::longestTitle)) return refuse(BrotherError::BadName);
    if (!pay(p, priceOf(OfJoining), a)) return refuse(BrotherError::LacksItems);
    if (const int32_t why = join(toChange(*asked, a), p, ask.title, a)) return refuse(why);
    // asked still points to the stored brotherhood, so the picture includes him.
    a.reply(STRUCT_NS_BROTHERS_OK_INVITE{0, infoOf(*asked, a.world)});
    tellStrength(p, a);
    tellMissions(p, a);
}

static void refuseInvitation(Player& p, const STRUCT_NC_BROTHERS_NO_INVITE& ask, Answer& a) {
    // A brotherhood that has ended is no error: he gets the list of what remains either way.
    if (const Brotherhood* asked = brotherhoodWith(a.world, ask.brothersId)) decline(toChange(*asked, a), p.id, a);
    a.reply(STRUCT_NS_BROTHERS_NO_INVITE{.invitations = invitationsOf(p)});
}

static void swear(Player& p, const STRUCT_NC_BROTHERS_DONE&, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    if (!own || own->sworn || !own->isLedBy(p)) return a.refuse(STRUCT_NS_BROTHERS_DONE{BrotherError::Failed});
    // Two are enough for the oath; a third can still join afterwards, and then honour runs from
    // join.
    if (own->count() < 2) return a.refuse(STRUCT_NS_BROTHERS_DONE{BrotherError::OathNeedsTwo});
    Brotherhood& one = toChange(*own, a);
    // Set before the picture is made and before honour, which does nothing without the oath.
    one.sworn = true;
    a.reply(STRUCT_NS_BROTHERS_DONE{0, infoOf(one, a.world)});
    tellBrothers(one, a, p.id);
    honour(one, a);
}

// ---- Leaving

static void go(int64_t roleId, Answer& a);
// go is declared above because the two need each other: the alarm calls go, go calls release, and
// release cancels the alarm.
static const Alarm departure{"brotherleaves", go};

void release(const Brotherhood& left, Player& p, Answer& a) {
    Brotherhood& one = toChange(left, a);
    // Read before his place is emptied, after which the front would no longer name him.
    const bool led = one.isLedBy(p);
    // Must come while he still has his place, because his unclaimed rewards are worked out from
    // his entry there.
    leaveMissions(one, p, a);
    *one.find(p.id) = {};
    // He may leave by another way than the alarm; left standing, it could later take him out of a
    // new brotherhood.
    departure.cancel(a.world, p.id);
    one.voteAgainst = 0;    // it takes three: who proposed it, whom it is about, and who decides
    // After dissolve neither one nor left may be used, so everything that needs them is in the
    // other branch.
    if (one.count() == 0) dissolve(one, a);
    else {
        if (led) {
            const auto next = std::ranges::find_if(one.brothers, &Brother::roleId);
            // The first brother left moves to the front and leaves his own place empty: 0, 8, 9
            // becomes 8, 0, 9. There is one to find, since the count isn't 0.
            one.brothers.front() = std::exchange(*next, {});
            // Each who remains is to be shown a notice when he next opens the garden.
            for (Brother& brother : one.brothers) brother.noticeWaits = brother.roleId != 0;
        }
        if (one.sworn) one.placeOfferedFrom = now() + hour;
        tellBrothers(one, a);
    }
    // He has no place any more, so this sends him the empty picture.
    tellStrength(p, a);
}

static void go(int64_t roleId, Answer& a) {
    Player* p = a.world.player(int32_t(roleId));
    const Brotherhood* own = p ? brotherhoodOf(*p) : nullptr;
    if (!own) return;
    // The loss was fixed when he asked to leave, but he may have spent reputation since: of 300
    // with 250 left, 250 are taken.
    const int32_t reputation = p->value(RV_PRESTIGE), loses = std::min(own->find(p->id)->loses, reputation);
    if (loses > 0 && !pay(*p, {points(RV_PRESTIGE, loses)}, a)) return;
    // Only this way out sets the bar; whoever quits before the oath may join others at once.
    p->kept<GardenVisitor>().barredUntil = now() + day;
    release(*own, *p, a);
    a.to(*p).push(STRUCT_NS_BROTHERS_QUIT{0, day});
}

// Before the oath it happens at once, and without the leader there is no brotherhood. After it he has an hour to think again: the
// refusal only makes the game draw what it has just heard.
static void quit(Player& p, const STRUCT_NC_BROTHERS_QUIT&, Answer& a) {
    constexpr int32_t notYet = 1;
    const Brotherhood* own = brotherhoodOf(p);
    if (!own) return a.refuse(STRUCT_NS_BROTHERS_QUIT{notYet});
    if (own->sworn) {
        Brotherhood& one = toChange(*own, a);
        Brother& brother = *one.find(p.id);
        // Asking again doesn't start the hour anew, and while the vote is about him he can't set a
        // departure.
        if (!brother.leavesAt && one.voteAgainst != p.id) {
            brother.leavesAt = now() + hour;
            brother.loses = brotherhood::lostByLeaving(one.count(), p.value(RV_PRESTIGE));
            departure.set(a.world, p.id, brother.leavesAt);
            tellBrothers(one, a);
        }
        return a.reply(STRUCT_NS_BROTHERS_QUIT{notYet});
    }
    if (own->isLedBy(p)) {
        // Copied because dissolve destroys the list that the loop needs.
        const std::vector<Brother> all = own->brothers;
        // Before anybody is told, so that tellStrength finds no brotherhood and sends the empty
        // picture.
        dissolve(*own, a);
        for (const Brother& brother : all) {
            Player* other = brother.roleId && brother.roleId != p.id ? a.world.player(brother.roleId) : nullptr;
            if (!other) continue;
            deliverGoods(*other, "No oath was sworn",
                         format("%s has left, and your brotherhood ends. What you brought is yours again.", p.name()),
                         priceOf(OfJoining), a, "The peach garden");
            a.to(*other).push(STRUCT_NS_BROTHERS_INFO_CHANGE{});
            tellStrength(*other, a);
        }
        tellStrength(p, a);
    } else release(*own, p, a);
    a.reply(STRUCT_NS_BROTHERS_QUIT{});
}

static void stay(Player& p, const STRUCT_NC_BROTHERS_CANCEL_QUIT&, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    if (!own || !own->find(p.id)->leavesAt) return a.refuse(STRUCT_NS_BROTHERS_CANCEL_QUIT{BrotherError::Failed});
    Brotherhood& one = toChange(*own, a);
    Brother& brother = *one.find(p.id);
    // A leavesAt of 0 means that he stays. The alarm must be cancelled as well, because go doesn't
    // look at leavesAt and would still take him out.
    brother.leavesAt = brother.loses = 0;
    departure.cancel(a.world, p.id);
    a.reply(STRUCT_NS_BROTHERS_CANCEL_QUIT{0, infoOf(one, a.world)});
    tellBrothers(one, a, p.id);
}

// ---- Another name: at first for free, then for ingots and a day apart

constexpr int32_t renamePrice = 500;

// Gives 0 while the free change is unused, the seconds left while it's too early, and -1 when only
// the price stands in the way. Renamed at 1000, it gives 36400 at 51000 and -1 from 87400 on.
static int32_t renameCooldown(const Brotherhood& one) {
    constexpr int32_t forItsPrice = -1;
    if (!one.renamed) return 0;
    const int32_t rest = one.renamed + day - now();
    return rest > 0 ? rest : forItsPrice;
}

static void renameTerms(const Player& p, const STRUCT_NC_BROTHERS_GET_CHANGE_NAME_TIME_DATA&, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    a.reply(STRUCT_NS_BROTHERS_GET_CHANGE_NAME_TIME_DATA{own ? renameCooldown(*own) : day, own && !own->renamed, renamePrice});
}

static void rename(Player& p, const STRUCT_NC_BROTHERS_CHANGE_NAME& ask, Answer& a) {
    // The numbers follow from the order and belong to this reply, not to BrotherError. Without
    // NoTimes, TooEarly would slip from 6 to 5.
    enum : int32_t { NotLeader = 1, BadName, NameTaken, TooPoor, NoTimes, TooEarly };
    const auto refuse = [&](int32_t why) { a.refuse(STRUCT_NS_BROTHERS_CHANGE_NAME{why}); };
    const Brotherhood* own = brotherhoodOf(p);
    if (!own || !own->isLedBy(p)) return refuse(NotLeader);
    if (renameCooldown(*own) > 0) return refuse(TooEarly);
    if (!renaming::isName(ask.name, brotherhood::longestNewName)) return refuse(BadName);
    if (isNameTaken(a.world, ask.name)) return refuse(NameTaken);
    // Must read renamed before it's set below: the first change costs nothing.
    if (own->renamed && !pay(p, {ingots(renamePrice)}, a)) return refuse(TooPoor);
    Brotherhood& one = toChange(*own, a);
    one.name = ask.name;
    one.renamed = now();
    tellBrothers(one, a);    // first: the game shows the name that it then has
    a.reply(STRUCT_NS_BROTHERS_CHANGE_NAME{0, renameCooldown(one)});
}

ANSWERS(show, look, found, listFriends, inviteFriend, withdraw, accept, refuseInvitation, swear, quit, stay, renameTerms, rename)

}    // namespace server
