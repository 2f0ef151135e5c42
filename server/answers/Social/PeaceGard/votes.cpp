// Removing a brother: the leader proposes it, and the third one decides within a day. Who has been away for long goes at once.
#include "server/Clock.h"
#include "server/answers/Social/PeaceGard/joining.h"
#include "server/mail.h"
#include "server/whoIs.h"

namespace server {

constexpr int32_t day = 86400, minute = 60;

// These numbers go out in the kick result as they stand, so the order counts: 0 for Removed, 1 for
// Refused, 2 for Ended. Ended covers both a vote withdrawn by the leader and one whose time ran
// out.
enum Outcome : int32_t { Removed, Refused, Ended };

static void close(int64_t brothersId, Answer& a);
// The alarm carries the brotherhood's id, so close looks it up again when the time comes and does
// nothing if it is gone.
static const Alarm ending{"brothersvote", close};

// Who is removed hears it with a record that is no longer his.
static void tellOutcome(const Brotherhood& one, int32_t roleId, Outcome outcome, Answer& a) {
    const BrothersInfo info = infoOf(one, a.world);
    for (const Brother& brother : one.brothers)
        if (const Player* p = brother.roleId ? a.world.player(brother.roleId) : nullptr)
            a.to(*p).push(STRUCT_NS_BROTHERS_KICK_RESULT{outcome, roleId, one.id, info});
}

static void lordVotes(int64_t brothersId, Answer& a);
static const Alarm lordsVote{"brotherslordvotes", lordVotes};

// Close, lordVotes, propose, withdraw and vote all end a vote here. The role is taken out of
// voteAgainst and both alarms are cancelled, so that a late alarm can't decide a later vote of the
// same brotherhood.
static void finish(const Brotherhood& voted, Outcome outcome, Answer& a) {
    Brotherhood& one = toChange(voted, a);
    const int32_t roleId = std::exchange(one.voteAgainst, 0);
    ending.cancel(a.world, one.id);
    lordsVote.cancel(a.world, one.id);
    // Stays null when the brother is kept, and also when his role is not found in this world; then
    // there is no mail and no release.
    if (Player* p = outcome == Removed ? a.world.player(roleId) : nullptr) {
        deliver(*p,
                {.title = "You have no sworn brothers any more",
                 .content = "The brothers of " + one.name + " go on without you. Your heroes lose what the oath has given them.",
                 .sender = "The peach garden"},
                a);
        release(one, *p, a);
        a.to(*p).push(STRUCT_NS_BROTHERS_KICK_RESULT{outcome, roleId, one.id});
    }
    tellOutcome(one, roleId, outcome, a);
}

static void close(int64_t brothersId, Answer& a) {
    const Brotherhood* one = brotherhoodWith(a.world, brothersId);
    if (one && one->voteAgainst) finish(*one, Ended, a);
}

// ---- The leader

static int32_t voterOf(const Brotherhood& one) {
    // The first place that is neither empty, nor the leader's at the front, nor the accused one's.
    // With 10, 20, 30 and a vote against 20 it gives 30. It needs voteAgainst to be set already:
    // without it the answer would be 20.
    for (const Brother& brother : one.brothers)
        if (brother.roleId && brother.roleId != one.voteAgainst && &brother != &one.brothers.front()) return brother.roleId;
    return 0;
}

// Lords don't ponder over it.
static void lordVotes(int64_t brothersId, Answer& a) {
    const Brotherhood* one = brotherhoodWith(a.world, brothersId);
    if (one && one->voteAgainst) finish(*one, Removed, a);
}

static void tellVote(const Brotherhood& one, const Player& to, Answer& a) {
    a.to(to).push(STRUCT_NS_BROTHERS_KICK_ONE{one.voteAgainst, infoOf(one, a.world)});
}

static void propose(Player& p, const STRUCT_NC_BROTHERS_KICK& ask, Answer& a) {
    const auto refuse = [&] { a.refuse(STRUCT_NS_BROTHERS_KICK{BrotherError::Failed}); };
    const Brotherhood* own = brotherhoodOf(p);
    // The leader stands at place 0, so asking for a place of at least 1 turns away strangers and
    // the leader himself in one test.
    const int place = own ? own->place(ask.roleId) : -1;
    if (place < 1 || !own->sworn || !own->isLedBy(p) || own->voteAgainst) return refuse();
    Brotherhood& one = toChange(*own, a);
    const BrothersInfo info = infoOf(one, a.world);
    // Place 1 goes by quickKick2, the one behind it by quickKick3. This comes before the count
    // below, so a pair can part this way too.
    if (place == 1 ? info.quickKick2 : info.quickKick3) {
        one.voteAgainst = ask.roleId;
        finish(one, Removed, a);
        return a.reply(STRUCT_NS_BROTHERS_KICK{});
    }
    // Of two brothers one is the leader and one the accused, and nobody would be left to vote.
    if (one.count() < 3) return refuse();
    one.voteAgainst = ask.roleId;
    one.voteEnds = now() + day;
    ending.set(a.world, one.id, one.voteEnds);
    const int32_t voter = voterOf(one);
    // A lord agrees after 60 seconds, long before the 86400 of the vote are over; a player has
    // until voteEnds.
    if (!isAccount(voter)) lordsVote.set(a.world, one.id, now() + minute);
    tellBrothers(one, a);
    for (const Brother& brother : one.brothers)
        if (const Player* other = brother.roleId != p.id ? a.world.player(brother.roleId) : nullptr) tellVote(one, *other, a);
    a.reply(STRUCT_NS_BROTHERS_KICK{});
}

static void withdraw(Player& p, const STRUCT_NC_BROTHERS_CANCEL_KICK& ask, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    // The role asked for must be the one voted on, or a late request could end a vote against
    // somebody else.
    if (!own || !own->isLedBy(p) || !own->voteAgainst || own->voteAgainst != ask.roleId)
        return a.refuse(STRUCT_NS_BROTHERS_CANCEL_KICK{BrotherError::Failed});
    finish(*own, Ended, a);
    a.reply(STRUCT_NS_BROTHERS_CANCEL_KICK{});
}

// ---- The third one

static void vote(Player& p, const STRUCT_NC_BROTHERS_KICK_OK_NO& ask, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    if (!own || !own->voteAgainst || own->voteAgainst != ask.roleId || voterOf(*own) != p.id)
        return a.refuse(STRUCT_NS_BROTHERS_KICK_OK_NO{BrotherError::Failed});
    finish(*own, ask.agree ? Removed : Refused, a);
    a.reply(STRUCT_NS_BROTHERS_KICK_OK_NO{});
}

static void remind(const Player& p, Answer& a) {
    // Tells the accused and the voter again, in case they were away when it was proposed. The
    // leader is left out, as in propose.
    const Brotherhood* own = brotherhoodOf(p);
    if (own && own->voteAgainst && !own->isLedBy(p)) tellVote(*own, p, a);
}

ANSWERS(propose, withdraw, vote)
HOOKS(afterRoleSync(remind))

}    // namespace server
