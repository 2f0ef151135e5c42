// One donation a day, and the boxes that the day's activity opens.
#include "Classes/public/StaticData/GuildTables.h"
#include "protocol/guildmall.h"
#include "server/Deeds.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/answers/Guild/Hall/lords.h"

namespace server {

namespace {

// His own, so that another guild doesn't give him another day.
struct DonationDay {
    // This is also the mark of whether he has donated: anything but noDonation bars another
    // donation until newDay().
    int32_t kind{guilds::noDonation};
    std::vector<int32_t> boxes;
    FIELDS(kind, boxes)
};

}    // namespace

KEPT(DonationDay, "guilddonation")

constexpr int32_t refused = -1;

static void donate(Player& p, const STRUCT_NCS_FAMILY_DONATE_DONATE& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_DONATE_DONATE_RTN;
    const FamilyDonateTableData* row = FamilyDonateTableData::getById(ask.kind);
    DonationDay& day = p.kept<DonationDay>();
    const bool may = row && guildOf(p) && day.kind == guilds::noDonation;
    // pay() comes last, so nothing is taken from somebody without a guild, with an unknown kind or
    // with a donation already made. The refusal repeats the kind that stands for today.
    if (!may || !pay(p, {row->currency == 0 ? silver(row->cost) : ingots(row->cost)}, a))
        return a.refuse(Reply{.donationToday = day.kind, .result = refused});

    day.kind = ask.kind;
    Guild& guild = toChange(*guildOf(p), a);
    // What comes back may be less than row->exp, because the guild's daily limit cuts it; the
    // reply must carry this real gain.
    const int32_t exp = contribute(guild, p.id, row->activity, row->exp);
    give(p, {guildCoins(row->coins)}, a);
    did(p, Deed::GuildDonate, 1, a);
    a.reply(Reply{ask.kind, 0, guild.exp, guild.activity.today(), row->coins, exp});
    tellMembers(guild, a);    // only now: the game adds the reply's gain to what it has
}

static void openBox(Player& p, const STRUCT_NCS_FAMILY_DONATE_GET_BOX& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_DONATE_GET_BOX_RTN;
    const FamilyHuoYueRewardTableData* box = FamilyHuoYueRewardTableData::getById(ask.id);
    const Guild* guild = guildOf(p);
    std::vector<int32_t>& taken = p.kept<DonationDay>().boxes;
    // The activity is the whole guild's, not his own. A box he has opened stays in the list until
    // the next day, so each opens once.
    if (!box || !guild || guild->activity.today() < box->activity || std::ranges::count(taken, ask.id))
        return a.refuse(Reply{ask.id, refused});
    taken.push_back(ask.id);
    a.reply(Reply{ask.id, 0, giveDrop(p, box->dropId, a)});
}

// Most give the least.
static void lordDonates(int32_t lordId, const Guild& guild, Answer& a) {
    // Of ten equal chances six fall on kind 1, three on kind 2 and one on kind 3.
    static constexpr int32_t kinds[] = {1, 1, 1, 1, 1, 1, 2, 2, 2, 3};
    if (const FamilyDonateTableData* row = FamilyDonateTableData::getById(a.dice.oneOf(kinds)))
        contribute(toChange(guild, a), lordId, row->activity, row->exp);
}

// Runs for players without a guild too, which works because both values are kept with the player.
static void tell(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) {
    data.donationToday = p.kept<DonationDay>().kind;
    data.activityTaken = p.kept<DonationDay>().boxes;
}

// Clears donation and boxes together. The guild's own handler for the new day runs after all
// others, so the data it sends already shows this.
static void newDay(Player& p, Answer&) { p.kept<DonationDay>() = {}; }

ANSWERS(donate, openBox)
HOOKS(completesGuildData(tell), onNewDay(newDay), onLordVisits(lordDonates))

}    // namespace server
