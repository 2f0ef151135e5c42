// The player's name and his gift codes, and what he sees of others.
#include "server/Profile.h"
#include "Classes/public/Renaming.h"
#include "base/Files.h"
#include "base/Utf8.h"
#include "protocol/account.h"
#include "protocol/crossscore.h"
#include "protocol/gift.h"
#include "protocol/login.h"
#include "server/Clock.h"
#include "server/Orders.h"
#include "server/Rivals.h"
#include "server/codes.h"
#include "server/goods.h"

#include <sstream>

namespace server {

namespace {

// Answers three kinds of requests: a new name, a gift code, and a look at another player. Each
// refuses or replies with a default before anything changes, and does its paying or counting late.
// Codes stand in a text file, while their use is remembered twice: by player, so that he has each
// once, and for all together, to limit the total.
struct GiftCode {
    std::string code;
    int32_t drop{}, uses{};    // by all players together
};

struct UsedCodes : std::vector<std::string> {};
// Lives with a.worlds and not with a player, so all of them draw on the same count.
struct CodeUses : std::map<std::string, int32_t> {};

}    // namespace

KEPT(UsedCodes, "usedCodes")
KEPT(CodeUses, "codeUses")

// ---- The name

static void rename(Player& p, const STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE;
    // A reference into the role, so setting it below is what starts the next wait. At 0 he has
    // never changed his name.
    int32_t& lastTime = p.role().activity.nameChangeTime;
    if (const int wait = renaming::secondsToWait(lastTime, now())) return a.refuse(Reply{renaming::TooEarly, "", wait});
    if (!renaming::isName(ask.name)) return a.refuse(Reply{renaming::BadName});
    if (anybodyNamed(p.world, ask.name)) return a.refuse(Reply{renaming::NameTaken});
    // The first change is free, as the time is still 0 then. Payment is the last of the checks, so
    // a bad or taken name costs nothing.
    if (!pay(p, {ingots(lastTime ? renaming::price : 0)}, a)) return a.refuse(Reply{renaming::TooPoor});
    // Copied before the change, because those who listen to onRenamed get the old name along with
    // the player.
    const std::string before = p.name();
    p.rename(ask.name);
    lastTime = now();
    onRenamed.run(p, before, a);
    a.reply(Reply{renaming::Done, ask.name});
}

// ---- Gift codes

static std::optional<GiftCode> findCode(const std::string& code) {
    std::istringstream lines(files::read("server/world/giftcodes.txt").value_or(""));
    // The first line that fits wins, whatever the case of its letters. It returns the code as the
    // file spells it, so "abc" and "ABC" count as one in both records.
    for (std::string line; std::getline(lines, line);)
        if (GiftCode row;
            std::istringstream(line) >> row.code >> row.drop >> row.uses && inCapitals(row.code) == inCapitals(code))
            return row;
    return {};
}

static void redeem(Player& p, const STRUCT_NC_USE_CODE_GIFT& ask, Answer& a) {
    constexpr int32_t unknown = -1, usedUp = -2, hadIt = -3;
    const std::optional<GiftCode> gift = findCode(ask.code);
    if (!gift) return a.refuse(STRUCT_NS_USE_CODE_GIFT{unknown});
    // Stands before the count below, so a player who tries again doesn't use up a turn of somebody
    // else.
    if (std::ranges::count(p.kept<UsedCodes>(), gift->code)) return a.refuse(STRUCT_NS_USE_CODE_GIFT{hadIt});
    // Compares the count from before this use: with 2 uses, the counts 0 and 1 pass and 2 is
    // refused. A new code starts at 0, as the map makes the entry.
    if (a.worlds.kept<CodeUses>()[gift->code]++ >= gift->uses) return a.refuse(STRUCT_NS_USE_CODE_GIFT{usedUp});
    p.kept<UsedCodes>().push_back(gift->code);
    a.reply(STRUCT_NS_USE_CODE_GIFT{0, giveDrop(p, gift->drop, a)});
}

// ---- Others

static void details(const Player&, const STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST& ask, Answer& a) {
    const Player* other = a.world.player(ask.roleId);
    // For an unknown id he gets an empty reply, not a refusal.
    a.reply(other ? STRUCT_NCS_ROLE_ROLE_DETAILS_RESPONSE{true, profileOf(*other)} : STRUCT_NCS_ROLE_ROLE_DETAILS_RESPONSE{});
}

static void detailsAcrossServers(const Player&, const STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_RESPONSE;
    const Player* other = a.world.player(ask.roleId);
    // The asker's value1 goes back in both cases, found or not.
    a.reply(other ? Reply{ask.value1, true, serverOf(*other), profileOf(*other)} : Reply{ask.value1});
}

// The notice that he has played for long.
static void remind(Player&, const Words& w, Answer& a) { a.push(STRUCT_NS_ROLE_ENTHRALLMENT_TIPS{w.number(0)}); }

ANSWERS(rename, redeem, details, detailsAcrossServers)
static const Orders orders{{"remind", "KIND", remind}};

}    // namespace server
