// The demon god: a player of the server, who holds the seat, against all others.
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "base/Whole.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/answers/Pve/seats.h"

namespace server {

static const Mode rounds{"demongod", 3h, {{"prepare", 0h, 2}, {"fight", 10min, 3}, {"support", 25min, 1}}};
const Boss demonGod{.hero = 150000,
                    .rounds = rounds,
                    .settings = "support",
                    .fightType = FightType::DemonGod,
                    .booty = 743001,
                    .rivalFights = 3,
                    .inspirePrice = RoleAssist::calculateNeedMoneyToGuwu,
                    .inspireBonus = RoleAssist::calculateMoshenGuwuAdditionFactor,
                    .guildInspires = &VipTableData::guildBossInspires};
constexpr int32_t autoFee = 50, noLimit = 1000;

static bool isOpen(const Player& p) { return FunctionInterface::isFunctionOpenByLevel(Building::DemonGod, p.level()); }
static std::string holderName(const World& world) {
    const Player* holder = world.player(holderOf(world, demonGod));
    return holder ? holder->name() : "";
}

// ---- What the game is told

static NS_ACTIVITY_MOSHEN_STATUS statusFor(const Player& p) {
    return {.state = stateOf(p.world, demonGod),
            .openTime = opened(p.world),
            .supported = hasSupported(p, demonGod),
            .supportable = 1,
            .autoFight = isAutomatic(p, demonGod)};
}

static STRUCT_NCS_ACTIVITY_MOSHEN_NEWBOSSNAME_RTN holderFor(const World& world) {
    const Player* holder = world.player(holderOf(world, demonGod));
    if (!holder) return {};
    const int32_t frame = rivalWithId(holder->id) ? 0 : profileOf(*holder).headFrameId;
    return {.name = holder->name(), .roleId = holder->id, .headId = holder->value(RV_HEAD), .headFrameId = frame};
}

static void tell(const Player& p, Answer& a) {
    if (rivalWithId(p.id)) return;    // he plays no game
    a.push(statusFor(p));
    a.push(holderFor(p.world));
}

void tellDemonGod(Answer& a) {
    for (const Player* p : a.world.online()) {
        Answer his = a.to(*p);
        tell(*p, his);
    }
}

// ---- The page

static ACTIVITY_MOSHEN_DAMAGE_RANKINFO lineOf(const Player& p, const std::string& guild, int32_t rank, int64_t damage,
                                              int32_t share) {
    return {.roleId = p.id,
            .rank = rank,
            .name = p.name(),
            .guildName = guild,
            .damage = toInt(double(damage)),
            .damageShare = share};
}

static std::vector<ACTIVITY_MOSHEN_DAMAGE_RANKINFO> linesOf(const std::vector<BossRank>& ranked) {
    std::vector<ACTIVITY_MOSHEN_DAMAGE_RANKINFO> lines;
    const int64_t whole = sumOf(ranked);
    for (const BossRank& r : ranked)
        lines.push_back(lineOf(*r.who, r.guild.name, int32_t(lines.size()) + 1, r.damage, shareOf(r.damage, whole)));
    return lines;
}

static ACTIVITY_MOSHEN_DAMAGE_RANKINFO ownLine(const Player& p, const std::vector<ACTIVITY_MOSHEN_DAMAGE_RANKINFO>& lines) {
    for (const auto& line : lines)
        if (line.roleId == p.id) return line;
    return lineOf(p, profileOf(p).guildName, 0, 0, 0);
}

static ACTIVITY_MOSHEN_ROLEINFO bossFor(const World& world) {
    const Player* holder = world.player(holderOf(world, demonGod));
    if (!holder) return {};
    const BossHealth health = healthOf(world, demonGod);
    const SeatBars bought = barsBoughtFor(world, demonGod);
    return {.roleId = holder->id,
            .name = holder->name(),
            .guildName = profileOf(*holder).guildName,
            .level = holder->level(),
            .barHp = health.inBar,
            .barsLeft = health.bars,
            .barHpMax = health.ofBar,
            .addHpCount = bought.steps,
            .nextAddHpTime = bought.next};
}

static STRUCT_NS_ACTIVITY_MOSHEN_INFO infoFor(const Player& p) {
    STRUCT_NS_ACTIVITY_MOSHEN_INFO info;
    if (!isOpen(p)) return info;
    const BossFighter his = fighterOf(p, demonGod);
    const std::vector<BossRank> week = ranking(p.world, demonGod, Since::Week);
    info.state = stateOf(p.world, demonGod);
    info.phaseSeconds = secondsLeft(p.world, demonGod);
    info.selfInspireCount = his.inspires;
    info.guildInspireCount = his.guildInspires;
    info.guildInspireTotal = guildInspiresFor(p, demonGod);
    info.days = daysHeld(p.world, demonGod);
    info.reliveTime = his.deadUntil;
    info.autoFight = isAutomatic(p, demonGod);
    info.autoInspireCount = his.autoInspires;
    info.autoReliveCount = his.autoRelives;
    info.boss = bossFor(p.world);
    if (const Player* supported = hasSupported(p, demonGod) ? p.world.player(his.supported) : nullptr)
        info.supportTarget = lineOf(*supported, "", 0, 0, 0);
    info.todayRanks = linesOf(ranking(p.world, demonGod, Since::Day));
    info.totalRanks = linesOf(week);
    info.myToday = ownLine(p, info.todayRanks);
    info.myTotal = ownLine(p, info.totalRanks);
    const int64_t whole = sumOf(week);
    for (const BossGuildRank& g : guildRanking(week)) {
        info.guildRanks.push_back({.guildId = g.guild.id,
                                   .rank = int32_t(info.guildRanks.size()) + 1,
                                   .guildName = g.guild.name,
                                   .damage = g.damage,
                                   .damageShare = shareOf(g.damage, whole)});
        if (g.guild.name == info.myTotal.guildName) info.myGuild = info.guildRanks.back();
    }
    return info;
}

static void info(Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_INFO&, Answer& a) {
    if (noteFall(demonGod, a)) tellDemonGod(a);
    look(p, demonGod);
    a.reply(infoFor(p));
}

static void hall(const Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA&, Answer& a) {
    STRUCT_NS_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA reply;
    for (const FormerHolder& f : hallOf(p.world, demonGod)) {
        const Profile who = profileOf(*f.who);
        reply.entries.push_back({.roleId = who.roleId,
                                 .rank = int32_t(reply.entries.size()) + 1,
                                 .name = who.name,
                                 .headId = who.headId,
                                 .guildName = who.guildName,
                                 .level = who.level,
                                 .kingCount = f.times,
                                 .titleCount = f.bestDays,
                                 .headFrameId = who.headFrameId,
                                 .titleId = who.titleId});
    }
    a.reply(reply);
}

// ---- Support

static void candidates(const Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_GET_SUPPORT_DATA&, Answer& a) {
    STRUCT_NS_ACTIVITY_MOSHEN_GET_SUPPORT_DATA reply;
    for (const Candidate& c : candidatesFor(p.world, demonGod)) {
        const Profile who = profileOf(*c.who);
        reply.candidates.push_back({.roleId = who.roleId,
                                    .name = who.name,
                                    .headId = who.headId,
                                    .guildName = who.guildName,
                                    .supportCount = c.supporters,
                                    .titleId = who.titleId,
                                    .headFrameId = who.headFrameId});
    }
    a.reply(reply);
}

static void supportHim(Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT& ask, Answer& a) {
    const std::optional<Candidate> chosen = isOpen(p) ? support(p, demonGod, ask.roleId) : std::nullopt;
    if (!chosen) return a.refuse(STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT{.result = 1});
    ACTIVITY_MOSHEN_DAMAGE_RANKINFO line = lineOf(*chosen->who, "", 0, 0, 0);
    line.value3 = chosen->supporters;    // where the pop-up reads it
    a.push(statusFor(p));
    a.reply(STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT{.value1 = ask.roleId, .supportTarget = line});
}

// ---- Fighting

static void cheer(Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_GUWU& ask, Answer& a) {
    const int32_t result = isOpen(p) ? inspire(p, demonGod, ask.inspireKind, a) : int32_t(CannotInspire);
    if (result != Inspires) return a.refuse(STRUCT_NS_ACTIVITY_MOSHEN_GUWU{.result = result});
    const BossFighter his = fighterOf(p, demonGod);
    a.reply(STRUCT_NS_ACTIVITY_MOSHEN_GUWU{0, 0, his.inspires, his.guildInspires, guildInspiresFor(p, demonGod)});
}

static void challenge(Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_FIGHT&, Answer& a) {
    enum : int32_t { NoFight, Dead, Fights };
    if (noteFall(demonGod, a)) tellDemonGod(a);
    const bool his = p.id == holderOf(p.world, demonGod);
    if (!isOpen(p) || his || !isFighting(p.world, demonGod) || isAutomatic(p, demonGod))
        return a.reply(STRUCT_NS_ACTIVITY_MOSHEN_FIGHT{.result = NoFight});
    if (fighterOf(p, demonGod).deadUntil > now()) return a.reply(STRUCT_NS_ACTIVITY_MOSHEN_FIGHT{.result = Dead});
    const Blow blow = strike(p, demonGod, holderName(p.world), Since::Day, a);
    did(p, Deed::DemonGodFight, 1, a);
    if (noteFall(demonGod, a)) tellDemonGod(a);
    a.reply(STRUCT_NS_ACTIVITY_MOSHEN_FIGHT{.result = Fights,
                                            .fight = blow.fight,
                                            .hero = {.heroId = demonGod.hero, .power = blow.fight.enemyPower},
                                            .rankBefore = blow.rankBefore,
                                            .rankAfter = blow.rankAfter});
}

static void addHisBars(Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_ADD_HP&, Answer& a) {
    if (const int32_t result = addBars(p, demonGod, a)) return a.refuse(STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP{result});
    a.reply(STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP{});
    a.push(infoFor(p));    // his page learns of the bars only from this
}

static void rise(Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_REBORN&, Answer& a) {
    if (!revive(p, demonGod, a)) return a.refuse(STRUCT_NS_ACTIVITY_MOSHEN_REBORN{1});
    a.reply(STRUCT_NS_ACTIVITY_MOSHEN_REBORN{});
    a.push(infoFor(p));    // his page learns of it only from this
}

// ---- Automatic fighting

static void setAuto(Player& p, const STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST& ask, Answer& a) {
    constexpr int32_t isDemonGod = 6;
    using Reply = STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE;
    if (p.id == holderOf(p.world, demonGod)) return a.refuse(Reply{isDemonGod});
    const AutoFight wish{.inspires = ask.autoInspireCount, .relives = ask.autoReliveCount};
    const int32_t result = isOpen(p) ? setAutomatic(p, demonGod, wish, autoFee, a) : int32_t(WrongTime);
    if (result != IsSet) return a.refuse(Reply{result});
    a.push(statusFor(p));
    a.reply(Reply{});
}

static void cancelAuto(Player& p, const STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_REQUEST&, Answer& a) {
    int32_t refund = 0;
    const int32_t result = cancelAutomatic(p, demonGod, refund, a);
    a.push(statusFor(p));
    a.reply(STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_RESPONSE{result, refund});
}

static void fightForThem(Answer& a) {
    const Period phase = rounds.at(now());
    if (phase.is("fight")) fightForAll(demonGod, now() - phase.start, holderName(a.world), Since::Day, noLimit, a);
}

// ---- The calendar

static Amounts prizeOf(int32_t rank) {
    const auto* row = firstWhere<BossFightRewardTableData>([=](const auto& band) { return band.lastRank >= rank; });
    return row ? roll(row->drop) : Amounts();
}
static Amounts guildPrizeOf(int32_t rank) {
    const auto* row = firstWhere<BossFightFamilyRewardTableData>([=](const auto& band) { return band.lastRank >= rank; });
    return row ? amounts(row->rewards) : Amounts();
}

static void payWeek(Answer& a) {
    payRanks(demonGod, Since::Week, now() - 1, {"The week against the demon god", prizeOf, guildPrizeOf}, a);
}

static void changed(const Period& ended, const Period&, Answer& a) {
    if (ended.is("fight")) fightForAll(demonGod, ended.end - ended.start - 1, holderName(a.world), Since::Day, noLimit, a);
    tellDemonGod(a);
}

static void showBlows(Answer& a) {
    for (const Player* p : a.world.online())
        if (const auto blow = blowFor(*p, demonGod, a.dice)) a.to(*p).push(STRUCT_NCS_ACTIVITY_MOSHEN_HARM_RTN{*blow});
}

ANSWERS(info, hall, candidates, supportHim, cheer, challenge, addHisBars, rise, setAuto, cancelAuto)
HOOKS(afterRoleSync(tell), onPhase(rounds, changed), onZoneNewWeek(payWeek), every(60s, fightForThem), every(2s, showBlows))

}    // namespace server
