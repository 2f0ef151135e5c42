// What officers decide about people: who comes in, who holds which post, and who must go.
#include "base/Lookup.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/citywar.h"
#include "server/mail.h"
#include "server/whoIs.h"

namespace server {

// ---- Applicants

static STRUCT_NS_FAMILY_ASK_APPLY_LIST applicantsFor(const Player& officer) {
    // The list stays empty for anybody whom guildRunBy gives no guild. An applicant whom the world
    // does not know is left out here, but keeps his entry in the guild.
    STRUCT_NS_FAMILY_ASK_APPLY_LIST list;
    if (const Guild* guild = guildRunBy(officer))
        for (const auto& [roleId, since] : guild->applicants)
            if (const Player* applicant = officer.world.player(roleId)) list.applicants.push_back(asMember(*applicant));
    return list;
}

static void listApplicants(const Player& p, const STRUCT_NC_FAMILY_ASK_APPLY_LIST&, Answer& a) { a.reply(applicantsFor(p)); }

static void decide(Player& p, const STRUCT_NC_FAMILY_EDIT_APPLY& ask, Answer& a) {
    enum : int32_t { NoRight = -2, Unknown = -3, HasGuild = -4, HasNotApplied = -5, Full = -7 };
    using Reply = STRUCT_NS_FAMILY_EDIT_APPLY;
    const Guild* guild = guildRunBy(p);
    if (!guild) return a.refuse(Reply{NoRight});

    Player* applicant = a.world.player(ask.roleId);
    int32_t result = 0;
    // The first test that fits decides, and each leans on those before it: the applicant is
    // dereferenced only once he is known, and findSeat, which may cost a lord his seat, runs only
    // for somebody who has applied and has no guild yet. Turning an applicant down needs no seat
    // and leaves the result at 0.
    if (!applicant) result = Unknown;
    else if (guildOf(*applicant)) result = HasGuild;
    else if (!guild->applicants.contains(ask.roleId)) result = HasNotApplied;
    else if (ask.accept && !findSeat(ask.roleId, *guild, a)) result = Full;
    else if (ask.accept) admit(*applicant, *guild, GuildPost::Member, a);
    else if (toChange(*guild, a).applicants.erase(ask.roleId)) tellMembers(*guild, a);
    a.reply(Reply{result});
    a.push(applicantsFor(p));    // also after a refusal, which shows that his list was out of date
}

// ---- Members

enum : int32_t { NoOfficer = -2, NoSuchPost = -4, NoMember = -5, NotBelowHim = -6, PostTooHigh = -7 };

// Gives 0 if the officer may act on this member, or else the code to refuse with. After a 0 the
// callers rely on his guild, the member's entry and the member himself being there, and
// dereference them without another test.
static int32_t refusalToTouch(const Player& officer, int32_t roleId) {
    const Guild* guild = guildRunBy(officer);
    if (!guild) return NoOfficer;
    const GuildMember* member = findIn(guild->members, roleId);
    if (!member || !officer.world.player(roleId)) return NoMember;
    // Posts are numbered from the top, so a greater number is a lower post. Equals are refused as
    // well, which also keeps an officer from acting on himself.
    return member->post > guild->postOf(officer) ? 0 : NotBelowHim;
}

static int32_t refusalToGive(const Guild& guild, const Player& officer, int32_t post) {
    enum : int32_t { HasStrategist = -9, HasAllElites = -10 };
    constexpr int mostElites = 5;
    // The count includes the member who is to get the post, if he holds it already.
    const auto holders = std::ranges::count(guild.members, post, [](const auto& entry) { return entry.second.post; });
    if (post < GuildPost::Leader || post > GuildPost::Member) return NoSuchPost;
    // The leader may give any post, even his own. Another officer may give only posts below his:
    // if his is numbered n, then n + 1 passes and n does not.
    if (!guildLedBy(officer) && post <= guild.postOf(officer)) return PostTooHigh;
    if (post == GuildPost::Strategist && holders >= 1) return HasStrategist;
    if (post == GuildPost::Elite && holders >= mostElites) return HasAllElites;
    return 0;
}

static void givePost(Player& p, const STRUCT_NC_FAMILY_EDIT_JOB& ask, Answer& a) {
    using Reply = STRUCT_NS_FAMILY_EDIT_JOB;
    if (const int32_t refusal = refusalToTouch(p, ask.roleId)) return a.refuse(Reply{refusal});
    Guild& guild = toChange(*guildOf(p), a);
    if (const int32_t refusal = refusalToGive(guild, p, ask.post)) return a.refuse(Reply{refusal});

    Player& member = whoIs(a.world, ask.roleId);
    const std::string& name = member.name();
    // refusalToTouch has found this entry, so the index never adds a member. The old post is kept
    // to tell a rise from a fall further down.
    const int32_t before = std::exchange(guild.members[ask.roleId].post, ask.post);
    if (ask.post == GuildPost::Leader) {
        // Only the leader gets this far, since refusalToGive lets nobody else give a post as high
        // as his own. He steps down in the same go, or the guild would have two leaders.
        guild.members[p.id].post = GuildPost::Member;
        guild.note(GuildEvent::BecameLeader, {name});
        deliver(member,
                {.title = "Your guild is yours to lead",
                 .content = "From now on you are the leader of " + guild.name + ".",
                 .sender = p.name()},
                a);
    } else if (ask.post != before) {
        // A smaller number than before is a rise. Giving somebody the post that he already holds
        // leaves no note.
        guild.note(ask.post < before ? GuildEvent::Promoted : GuildEvent::Demoted, {name, std::to_string(ask.post)});
    }
    // The new holder may be a lord, and applicants may be waiting already.
    remindLordInOffice(guild, a);
    tellMembers(guild, a);
    a.reply(Reply{});
    a.push(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{membersOf(guild, a.world)});
}

static void expel(Player& p, const STRUCT_NC_FAMILY_EDIT_REMOVE& ask, Answer& a) {
    constexpr int32_t inBattle = -8;
    using Reply = STRUCT_NS_FAMILY_EDIT_REMOVE;
    if (const int32_t refusal = refusalToTouch(p, ask.roleId)) return a.refuse(Reply{refusal});
    if (isHeldByBattle(ask.roleId, a.world)) return a.refuse(Reply{inBattle});
    const Guild& guild = *guildOf(p);
    Player& member = whoIs(a.world, ask.roleId);
    deliver(member,
            {.title = "You have no guild any more",
             .content = p.name() + " has expelled you from " + guild.name + ".",
             .sender = p.name()},
            a);
    // This comes before the member list is put together, so that the list no longer shows him.
    release(member, guild, GuildEvent::Expelled, a);
    a.reply(Reply{});
    a.push(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{membersOf(guild, a.world)});
}

ANSWERS(listApplicants, decide, givePost, expel)

}    // namespace server
