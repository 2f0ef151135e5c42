// The sign-in stage: three members each place a hero, and all three are paid.
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/Building.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/Profile.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/whoIs.h"

namespace server {

namespace {

struct Place {
    int32_t roleId{};
    int32_t heroId{}, power{};    // as they were when he came
    FIELDS(roleId, heroId, power)
};
using Stage = std::map<int32_t, Place>;         // the places that are taken
// A stage holds only taken places, keyed by their number from 0. It never stays full: whoever
// fills the last place calls payWhenFull, which removes it.
struct Stages : std::map<int64_t, Stage> {};    // by guild

// Counts the rounds that a player was paid for today, not the times he stepped up.
struct StageRounds {
    int32_t today{};
    FIELDS(today)
};

}    // namespace

KEPT(Stages, "guildstages")
KEPT(StageRounds, "guildstage")

static Stage stageOf(const Guild& guild, const World& world) { return valueIn(world.kept<Stages>(), guild.id); }

static bool standsOn(const Stage& stage, int32_t roleId) {
    return std::ranges::any_of(stage, [&](const auto& place) { return place.second.roleId == roleId; });
}

static bool mayStepUp(const Player& p) {
    const Guild* guild = guildOf(p);
    const VipTableData* vip = VipTableData::getById(p.value(RV_VIP));
    // He can stand on one place at a time, and has as many paid rounds a day as his VIP level
    // grants.
    return guild && guild->hasOpened(Building::GuildStarStage) && !standsOn(stageOf(*guild, p.world), p.id) && vip &&
           p.kept<StageRounds>().today < vip->guildSignIns;
}

static STRUCT_NS_FAMILY_ASK_HERO_STAR_DATA stageFor(const Player& p) {
    // joined says that he can't step up now, for whatever reason: he stands there already, has
    // used up his rounds, or has no guild or no stage.
    STRUCT_NS_FAMILY_ASK_HERO_STAR_DATA shown{.joins = p.kept<StageRounds>().today, .joined = !mayStepUp(p)};
    // Free places are sent too, as empty records, so that each record's index is the number of its
    // place.
    shown.places.resize(guilds::stagePlaces);
    const Guild* guild = guildOf(p);
    const Stage stage = guild ? stageOf(*guild, p.world) : Stage();
    for (const auto& [number, place] : stage) {
        const Player* member = p.world.player(place.roleId);
        if (!member) continue;
        // True only in what stepUp pushes between taking the last place and payWhenFull, which
        // clears the stage.
        const bool paid = stage.size() == guilds::stagePlaces;
        shown.places.at(size_t(number)) = {member->name(), member->level(),           place.power, place.heroId,
                                           paid,           profileOf(*member).titleId};
    }
    return shown;
}

static void payWhenFull(const Guild& guild, Answer& a) {
    const Stage stage = stageOf(guild, a.world);
    if (stage.size() < guilds::stagePlaces) return;
    // The loops below work on a copy. The stage is cleared before anybody is paid and told, so
    // that the news already finds it free for another round.
    a.world.kept<Stages>().erase(guild.id);
    int32_t highest = 0;
    for (const auto& [number, place] : stage) highest = std::max(highest, place.power);
    for (const auto& [number, place] : stage) {
        // Lords earn nothing, but their power has counted towards the highest, on which the pay of
        // the players depends.
        Player* member = isLord(place.roleId) ? nullptr : a.world.player(place.roleId);
        if (!member) continue;
        const guilds::StagePay earned = guilds::stagePay(highest, place.power);
        // What he earns goes into an answer of his own, since the one who filled the stage may be
        // somebody else.
        Answer toHim = a.to(*member);
        give(*member, {guildCoins(earned.coins), silver(earned.silver), experience(earned.exp)}, toHim);
        ++member->kept<StageRounds>().today;
        tellGuild(*member, a);
    }
}

// ---- Lords keep players company, but never fill the stage by themselves

static bool lordStepsUp(const Guild& guild, Answer& a) {
    const Stage stage = stageOf(guild, a.world);
    const auto lords = std::ranges::count_if(stage, [](const auto& place) { return isLord(place.second.roleId); });
    // With three places no more than two lords stand there at once, so a round always needs a
    // player. In a guild without players none step up.
    if (lords >= guilds::stagePlaces - 1 || accountsIn(guild, a.world).empty()) return false;
    std::vector<int32_t> idle;
    for (const auto& [roleId, member] : guild.members)
        if (isLord(roleId) && !standsOn(stage, roleId)) idle.push_back(roleId);
    if (idle.empty()) return false;

    const Profile lord = profileOf(whoIs(a.world, a.dice.oneOf(idle)));
    // Without heroes this gives end(), and nobody steps up. The hero is only for show: the power
    // stored is the lord's whole power, as stepUp stores that of a player.
    const auto best = std::ranges::max_element(lord.heroes, {}, &Ranklist_Hero_Details::power);
    if (best == lord.heroes.end()) return false;
    // With 0 taken it is 2, and with both taken 1, which must be free because a full stage has
    // been cleared.
    const int32_t number = !stage.contains(0) ? 0 : !stage.contains(2) ? 2 : 1;    // the middle is left to the last
    a.world.kept<Stages>()[guild.id][number] = {lord.roleId, best->heroId, lord.power};
    payWhenFull(guild, a);
    return true;
}

// Declared ahead because the two need each other: the alarm calls this function, which sets the
// alarm again.
static void nextLordComes(int64_t guildId, Answer&);
static const Alarm nextLord{"guildstage", nextLordComes};

static void callNextLord(const Guild& guild, Answer& a) {
    constexpr Seconds pause = 1min;
    nextLord.set(a.world, guild.id, now() + int32_t(pause.count()));
}

static void nextLordComes(int64_t guildId, Answer& a) {
    // The guild is looked up anew, as it may be gone after the pause. The chain ends when no lord
    // can step up; stepUp, stepDown and a lord who joins start it again.
    if (const Guild* guild = findIn(guildsOf(a.world), guildId); guild && lordStepsUp(*guild, a)) callNextLord(*guild, a);
}

// A new player finds them there already; a new lord takes his time.
static void welcome(Player& p, const Guild& guild, Answer& a) {
    // For a player the loop below ends at two lords. If a waiting member's stage fills up on the
    // way, he is paid, and the cleared stage again takes two.
    if (isLord(p.id)) return callNextLord(guild, a);
    while (lordStepsUp(guild, a)) {}
}

static void stepDown(Player& p, const Guild& guild, Answer& a) {
    // Without this, everybody who leaves would call a lord and might add an empty stage. Who does
    // stand there loses his place unpaid.
    if (!standsOn(stageOf(guild, a.world), p.id)) return;
    std::erase_if(a.world.kept<Stages>()[guild.id], [&](const auto& place) { return place.second.roleId == p.id; });
    callNextLord(guild, a);
}

// ---- Players

static void look(const Player& p, const STRUCT_NC_FAMILY_ASK_HERO_STAR_DATA&, Answer& a) { a.reply(stageFor(p)); }

static void stepUp(Player& p, const STRUCT_NC_FAMILY_JOIN_HERO_STAR& ask, Answer& a) {
    enum : int32_t { NoGuild = -1, NotNow = -3 };
    using Reply = STRUCT_NS_FAMILY_JOIN_HERO_STAR;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{NoGuild});
    const ROLE_ITEM_INFO* hero = p.item(ask.heroUuid);
    // The range is checked here because the number comes from the game and becomes a key of the
    // stage, which stageFor uses as an index.
    const bool free = ask.position >= 0 && ask.position < guilds::stagePlaces && !stageOf(*guild, a.world).contains(ask.position);
    if (!free || !mayStepUp(p) || !hero || !HeroTableData::getById(hero->itemId)) {
        a.refuse(Reply{NotNow});
        return a.push(stageFor(p));    // somebody may have been quicker
    }
    a.world.kept<Stages>()[guild->id][ask.position] = {p.id, hero->itemId, powerOf(p)};
    a.push(stageFor(p));    // his landing plays only while the game waits for the reply; it counts the round by itself
    a.reply(Reply{});
    payWhenFull(*guild, a);
    // Also after a full round, so that lords come to the cleared stage.
    callNextLord(*guild, a);
}

static void tell(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) { data.flags[GuildNews::Stage] = mayStepUp(p); }

// Only the count starts anew. Who still stands there from yesterday keeps his place, and his pay
// then counts for the new day.
static void newDay(Player& p, Answer&) { p.kept<StageRounds>().today = 0; }

ANSWERS(look, stepUp)
HOOKS(completesGuildData(tell), onNewDay(newDay), onGuildJoined(welcome), onGuildLeft(stepDown))

}    // namespace server
