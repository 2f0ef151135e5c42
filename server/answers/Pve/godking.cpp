// The god-king: a player of any of the servers, who holds the throne, against all others.
#include "protocol/godking.h"
#include "Classes/public/CMakeConfigInt.h"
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

static const Mode rounds{"godking", 3h, {{"prepare", 0h, 2}, {"fight", 10min, 3}, {"support", 2h, 1}}};
const Boss godKing{.hero = 150001,
                   .rounds = rounds,
                   .settings = "support",
                   .fightType = FightType::GodKing,
                   .booty = 743002,
                   .rivalFights = 0.625,    // five a day
                   .inspirePrice = RoleAssist::calculateNeedMoneyToCrossShenWangGuwu,
                   .inspireBonus = RoleAssist::calculateCrossShenWangGuwuAdditionFactor,
                   .guildInspires = &VipTableData::monsterInspires};
constexpr int32_t autoFee = 50, freeFights = 5;

static bool isOpen(const Player& p) { return FunctionInterface::isFunctionOpenByLevel(Building::GodKing, p.level()); }
static std::string holderName(const World& world) {
    const Player* holder = world.player(holderOf(world, godKing));
    return holder ? holder->name() : "";
}

// ---- What the game is told

static STRUCT_NS_CROSS_SHENWANG_STATUS statusFor(const Player& p) {
    const BossFighter his = fighterOf(p, godKing);
    return {.state = stateOf(p.world, godKing),
            .openTime = opened(p.world),
            .supported = hasSupported(p, godKing),
            .supportable = 1,
            .autoFight = isAutomatic(p, godKing),
            .usedFightTimes = his.fights,
            .boughtFightTimes = his.bought,
            .usedAddHpTimes = barsBoughtFor(p.world, godKing).steps};
}

static STRUCT_NS_CROSS_SHENWANG_NEWBOSSNAME_RESPONSE holderFor(const World& world) {
    const Player* holder = world.player(holderOf(world, godKing));
    if (!holder) return {};
    const int32_t frame = rivalWithId(holder->id) ? 0 : profileOf(*holder).headFrameId;
    return {holder->name(), holder->id, serverOf(*holder), holder->value(RV_HEAD), frame};
}

static void tell(const Player& p, Answer& a) {
    if (rivalWithId(p.id)) return;    // he plays no game
    a.push(statusFor(p));
    a.push(holderFor(p.world));
}

void tellGodKing(Answer& a) {
    for (const Player* p : a.world.online()) {
        Answer his = a.to(*p);
        tell(*p, his);
    }
}

// ---- The page

static CROSS_SHENWANG_DAMAGE_RANKINFO lineOf(const Player& p, int32_t rank, int64_t damage) {
    const Profile who = profileOf(p);
    return {.roleId = p.id,
            .serverId = serverOf(p),
            .rank = rank,
            .name = who.name,
            .fightPower = who.power,
            .level = who.level,
            .damage = toInt(double(damage)),
            .headId = who.headId,
            .titleId = who.titleId,
            .headFrame = who.headFrameId};
}

static std::vector<CROSS_SHENWANG_DAMAGE_RANKINFO> linesOf(const std::vector<BossRank>& ranked) {
    std::vector<CROSS_SHENWANG_DAMAGE_RANKINFO> lines;
    for (const BossRank& r : ranked) lines.push_back(lineOf(*r.who, int32_t(lines.size()) + 1, r.damage));
    return lines;
}

static CROSS_SHENWANG_DAMAGE_RANKINFO ownLine(const Player& p, const std::vector<CROSS_SHENWANG_DAMAGE_RANKINFO>& lines) {
    for (const auto& line : lines)
        if (line.roleId == p.id) return line;
    return lineOf(p, 0, 0);
}

static CROSS_SHENWANG_ROLEINFO kingFor(const World& world) {
    const Player* holder = world.player(holderOf(world, godKing));
    if (!holder) return {};
    const BossHealth health = healthOf(world, godKing);
    const SeatBars bought = barsBoughtFor(world, godKing);
    return {.roleId = holder->id,
            .serverId = serverOf(*holder),
            .name = holder->name(),
            .guildName = profileOf(*holder).guildName,
            .barHp = health.inBar,
            .barsLeft = health.bars,
            .barHpMax = health.ofBar,
            .addHpCount = bought.steps,
            .nextAddHpTime = bought.next};
}

static STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE infoFor(const Player& p) {
    STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE info;
    if (!isOpen(p)) return info;
    const BossFighter his = fighterOf(p, godKing);
    const std::vector<BossRank> day = ranking(p.world, godKing, Since::Day);
    info.state = stateOf(p.world, godKing);
    info.phaseSeconds = secondsLeft(p.world, godKing);
    info.selfInspireCount = his.inspires;
    info.guildInspireCount = his.guildInspires;
    info.guildInspireTotal = guildInspiresFor(p, godKing);
    info.days = daysHeld(p.world, godKing);
    info.reliveTime = his.deadUntil;
    info.autoFight = isAutomatic(p, godKing);
    info.autoInspireCount = his.autoInspires;
    info.king = kingFor(p.world);
    if (const Player* supported = hasSupported(p, godKing) ? p.world.player(his.supported) : nullptr)
        info.supportTarget = lineOf(*supported, 0, 0);
    info.todayRanks = linesOf(day);
    info.totalRanks = linesOf(ranking(p.world, godKing, Since::Week));
    info.myToday = ownLine(p, info.todayRanks);
    info.myTotal = ownLine(p, info.totalRanks);
    const std::string ownGuild = profileOf(p).guildName;
    for (const BossGuildRank& g : guildRanking(day)) {
        info.guildRanks.push_back({.guildId = g.guild.id,
                                   .serverId = g.guild.server,
                                   .rank = int32_t(info.guildRanks.size()) + 1,
                                   .name = g.guild.name,
                                   .damage = g.damage});
        if (g.guild.name == ownGuild) info.myGuild = info.guildRanks.back();
    }
    return info;
}

static void info(Player& p, const STRUCT_NCS_CROSS_SHENWANG_INFO_REQUEST&, Answer& a) {
    if (noteFall(godKing, a)) tellGodKing(a);
    look(p, godKing);
    a.reply(infoFor(p));
}

static void hall(const Player& p, const STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_REQUEST&, Answer& a) {
    STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_RESPONSE reply;
    for (const FormerHolder& f : hallOf(p.world, godKing)) {
        const Profile who = profileOf(*f.who);
        reply.entries.push_back({.roleId = who.roleId,
                                 .serverId = serverOf(*f.who),
                                 .rank = int32_t(reply.entries.size()) + 1,
                                 .name = who.name,
                                 .headId = who.headId,
                                 .level = who.level,
                                 .kingCount = f.times,
                                 .titleCount = f.bestDays,
                                 .headFrame = who.headFrameId,
                                 .titleId = who.titleId});
    }
    a.reply(reply);
}

// ---- Support

static void candidates(const Player& p, const STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_REQUEST&, Answer& a) {
    STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_RESPONSE reply;
    for (const Candidate& c : candidatesFor(p.world, godKing)) {
        const Profile who = profileOf(*c.who);
        reply.candidates.push_back({.roleId = who.roleId,
                                    .serverId = serverOf(*c.who),
                                    .name = who.name,
                                    .headId = who.headId,
                                    .guildName = who.guildName,
                                    .supportCount = c.supporters,
                                    .titleId = who.titleId,
                                    .headFrame = who.headFrameId});
    }
    a.reply(reply);
}

static void supportHim(Player& p, const STRUCT_NCS_CROSS_SHENWANG_SUPPORT_REQUEST& ask, Answer& a) {
    const std::optional<Candidate> chosen = isOpen(p) ? support(p, godKing, ask.roleId) : std::nullopt;
    if (!chosen || serverOf(*chosen->who) != ask.serverId)
        return a.refuse(STRUCT_NCS_CROSS_SHENWANG_SUPPORT_RESPONSE{.result = 1});
    CROSS_SHENWANG_DAMAGE_RANKINFO line = lineOf(*chosen->who, 0, 0);
    line.value3 = chosen->supporters;    // where the pop-up reads it
    a.push(statusFor(p));
    a.reply(STRUCT_NCS_CROSS_SHENWANG_SUPPORT_RESPONSE{ask.roleId, ask.serverId, 0, line});
}

// ---- Fighting

static void cheer(Player& p, const STRUCT_NCS_CROSS_SHENWANG_GUWU_REQUEST& ask, Answer& a) {
    const int32_t result = isOpen(p) ? inspire(p, godKing, ask.inspireKind, a) : int32_t(CannotInspire);
    if (result != Inspires) return a.refuse(STRUCT_NCS_CROSS_SHENWANG_GUWU_RESPONSE{.result = result});
    const BossFighter his = fighterOf(p, godKing);
    a.reply(STRUCT_NCS_CROSS_SHENWANG_GUWU_RESPONSE{0, 0, his.inspires, his.guildInspires, guildInspiresFor(p, godKing)});
}

static void challenge(Player& p, const STRUCT_NCS_CROSS_SHENWANG_FIGHT_REQUEST&, Answer& a) {
    enum : int32_t { Fights, NoFight, Dead, Himself, NoneLeft };
    const auto refuse = [&](int32_t why) { a.reply(STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE{.result = why}); };
    if (noteFall(godKing, a)) tellGodKing(a);
    const BossFighter his = fighterOf(p, godKing);
    if (!isOpen(p) || !isFighting(p.world, godKing) || isAutomatic(p, godKing)) return refuse(NoFight);
    if (p.id == holderOf(p.world, godKing)) return refuse(Himself);
    if (his.deadUntil > now()) return refuse(Dead);
    if (his.fights >= freeFights + his.bought) return refuse(NoneLeft);
    const Blow blow = strike(p, godKing, holderName(p.world), Since::Day, a);
    if (noteFall(godKing, a)) tellGodKing(a);
    a.reply(STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE{.fight = blow.fight,
                                                     .hero = {.heroId = godKing.hero, .power = blow.fight.enemyPower},
                                                     .rankBefore = blow.rankBefore,
                                                     .rankAfter = blow.rankAfter});
}

static void buyFight(Player& p, const STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_REQUEST&, Answer& a) {
    const std::vector<int> prices = CMakeConfigInt::GetValueToInts("crossShenWangBuyCost");
    const size_t bought = size_t(fighterOf(p, godKing).bought);
    if (!isOpen(p) || bought >= prices.size() || !pay(p, {ingots(prices[bought])}, a))
        return a.refuse(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE{1, int32_t(bought)});
    a.reply(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE{0, ++fighterToChange(p, godKing).bought});
}

static void addHisBars(Player& p, const STRUCT_NCS_CROSS_SHENWANG_ADD_HP_REQUEST&, Answer& a) {
    if (const int32_t result = addBars(p, godKing, a)) return a.refuse(STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE{result});
    a.reply(STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE{});
    a.push(infoFor(p));    // his page learns of the bars only from this
}

// ---- Automatic fighting

static void setAuto(Player& p, const STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_REQUEST& ask, Answer& a) {
    constexpr int32_t isGodKing = 6;
    using Reply = STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_RESPONSE;
    if (p.id == holderOf(p.world, godKing)) return a.refuse(Reply{isGodKing});
    const int32_t result =
        isOpen(p) ? setAutomatic(p, godKing, {.inspires = ask.autoInspireCount}, autoFee, a) : int32_t(WrongTime);
    if (result != IsSet) return a.refuse(Reply{result});
    a.push(statusFor(p));
    a.reply(Reply{});
}

static void cancelAuto(Player& p, const STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_REQUEST&, Answer& a) {
    int32_t refund = 0;
    const int32_t result = cancelAutomatic(p, godKing, refund, a);
    a.push(statusFor(p));
    a.reply(STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_RESPONSE{result, refund});
}

static void fightForThem(Answer& a) {
    const Period phase = rounds.at(now());
    if (phase.is("fight")) fightForAll(godKing, now() - phase.start, holderName(a.world), Since::Day, freeFights, a);
}

// ---- The calendar

static Amounts prizeOf(int32_t rank) {
    const auto* row = firstWhere<CrossShenWangRewardTableData>([=](const auto& band) { return band.lastRank >= rank; });
    return row ? roll(row->drop) : Amounts();
}
static Amounts guildPrizeOf(int32_t rank) {
    const auto* row = firstWhere<CrossShenWangFamilyRewardTableData>([=](const auto& band) { return band.lastRank >= rank; });
    return row ? amounts(row->rewards) : Amounts();
}

static void payDay(Answer& a) {
    payRanks(godKing, Since::Day, now() - 1, {"The day against the god-king", prizeOf, guildPrizeOf}, a);
}

static void changed(const Period& ended, const Period&, Answer& a) {
    if (ended.is("fight")) fightForAll(godKing, ended.end - ended.start - 1, holderName(a.world), Since::Day, freeFights, a);
    tellGodKing(a);
}

static void showBlows(Answer& a) {
    for (const Player* p : a.world.online())
        if (const auto blow = blowFor(*p, godKing, a.dice)) a.to(*p).push(STRUCT_NCS_CROSS_SHENWANG_HARM_RESPONSE{*blow});
}

ANSWERS(info, hall, candidates, supportHim, cheer, challenge, buyFight, addHisBars, setAuto, cancelAuto)
HOOKS(afterRoleSync(tell), onPhase(rounds, changed), onZoneNewDay(payDay), every(60s, fightForThem), every(2s, showBlows))

}    // namespace server
