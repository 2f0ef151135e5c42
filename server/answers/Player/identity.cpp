// The check of real names, which pays once. Nobody checks any here: tests say "identify" for a player who has passed.
#include "Classes/public/names/DropKind.h"
#include "protocol/MessageId.h"
#include "protocol/profile.h"
#include "server/Kept.h"
#include "server/Orders.h"
#include "server/goods.h"

namespace server {

namespace {

// Pays a reward once, by a state that only rises: the order "identify" lifts it from Unchecked to
// Checked, and the player's request from Checked to Paid. The numbers must keep this order, since
// pass compares them. The game hears the state after the role sync and with both answers.
enum : int32_t { Unchecked, Checked, Paid };
struct RealName {
    int32_t state = Unchecked;
    FIELDS(state)
};

}    // namespace

KEPT(RealName, "realName")

static void tell(const Player& p, Answer& a) { a.push(STRUCT_NS_ROLE_ACCREDITATION_REFRESH{p.kept<RealName>().state}); }

static void pass(Player& p, const Words&, Answer& a) {
    int32_t& state = p.kept<RealName>().state;
    // Keeps Paid (2) from falling back to Checked (1), which would let him be paid again.
    state = std::max<int32_t>(state, Checked);
    a.push(MessageId::RealNameChecked, STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE{0, state});
}

static void thank(Player& p, const STRUCT_NCS_ROLE_ACCREDITATION_GET&, Answer& a) {
    constexpr int32_t refused = 1, each = 500;
    int32_t& state = p.kept<RealName>().state;
    // Refuses who isn't checked yet as well as who has been paid; the state in the answer tells
    // which.
    if (state != Checked) return a.refuse(STRUCT_NCS_ROLE_ACCREDITATION_GET{refused, state});
    state = Paid;
    give(p, {ingots(each), {DropKind::HeroSouls, 0, each}}, a);
    a.reply(STRUCT_NCS_ROLE_ACCREDITATION_GET{0, state});
}

ANSWERS(thank)
HOOKS(afterRoleSync(tell))
static const Orders orders{{"identify", "", pass}};

}    // namespace server
