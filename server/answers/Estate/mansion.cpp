// The lord's mansion: its renovation, the statues that it opens, and the war flag before it.
#include "protocol/mansion.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/MansionRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Building.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "protocol/master.h"
#include "protocol/mount.h"
#include "server/goods.h"

namespace server {

namespace {

// The flag keeps its experience as one running total; positionOf turns it into stage, level and
// remainder.
struct Mansion {
    int32_t level{};    // 0: the renovation hasn't begun
    std::vector<MasterShenXiangInfo> statues;
    int32_t flagExp{};
    FIELDS(level, statues, flagExp)
};

}    // namespace

KEPT(Mansion, "mansion")

constexpr int32_t refused = 1;

// ---- Renovation

static void begin(Player& p, const STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK&, Answer& a) {
    // The level is tested before the record is touched, so a refused player's mansion stays at 0.
    if (p.level() < mansion::lowestLevel) return a.refuse(STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK_RESPONSE{refused});
    int32_t& level = p.kept<Mansion>().level;
    // Beginning twice does no harm: 0 becomes 1, but a mansion at level 5 stays at 5.
    level = std::max(level, 1);
    a.reply(STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK_RESPONSE{0, level});
}

static void renovate(Player& p, const STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL&, Answer& a) {
    int32_t& level = p.kept<Mansion>().level;
    // The row of the present level holds the price of leaving it. The next row must exist as well,
    // or the mansion is already at its highest.
    const ZhuGongLevelTableData* row = ZhuGongLevelTableData::getById(level);
    const bool may = row && ZhuGongLevelTableData::getById(level + 1) && p.level() >= mansion::lowestLevel;
    // A missing row makes may false, so row->materials is never read through a null pointer.
    if (!may || !pay(p, {items(mansion::timber, row->materials)}, a))
        return a.refuse(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE{refused});
    a.reply(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE{0, ++level});
}

// ---- Statues

static MasterShenXiangDBBlob statuesOf(const Player& p) { return {p.kept<Mansion>().statues}; }

// The pointer leads into the vector of statues, so it holds only until one is added or they are
// sorted.
static MasterShenXiangInfo* openStatue(Player& p, int32_t id) {
    for (MasterShenXiangInfo& statue : p.kept<Mansion>().statues)
        if (statue.id == id && statue.open) return &statue;
    return nullptr;
}

// The page asks only for the highest: those before it open, too.
static void open(Player& p, const STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG& ask, Answer& a) {
    Mansion& mansion = p.kept<Mansion>();
    // The mansion's level sets the highest id that may open; a request beyond it opens nothing,
    // not even the lower ones.
    if (ask.id < 1 || ask.id > RoleAssist::getMasterShenXiangOpenId(mansion.level))
        return a.refuse(STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG{ask.id, refused});
    // With statue 1 open, asking for 3 adds 2 and 3. Asking again adds nothing, because open ones
    // are skipped.
    for (int32_t id = 1; id <= ask.id; ++id)
        if (!openStatue(p, id)) mansion.statues.push_back({.id = id, .open = true});
    std::ranges::sort(mansion.statues, {}, &MasterShenXiangInfo::id);
    a.reply(STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG{ask.id, 0, statuesOf(p)});
}

// Adds up the steps of one statue: steps of 100, 200 and 300 make 600, the total at which it is
// finished. An unknown statue gives 0, which offer takes as finished and refuses.
static int32_t highestExp(int32_t statue) {
    int32_t sum = 0;
    for (const auto [id, row] : MasterShenXiangTableData::dataMap)
        if (row->statue == statue) sum += row->exp;
    return sum;
}

static void offer(Player& p, const STRUCT_NC_ROLE_MASTER_LEVELUP_SHENXIANG& ask, Answer& a) {
    using Reply = STRUCT_NS_ROLE_MASTER_LEVELUP_SHENXIANG;
    constexpr int32_t tooFewOfferings = 164;
    MasterShenXiangInfo* statue = openStatue(p, ask.id);
    const int32_t highest = highestExp(ask.id);
    // All this is tested before pay, so a finished or closed statue uses up no incense.
    if (!statue || ask.points < 1 || statue->exp >= highest) return a.refuse(Reply{ask.id, refused});
    if (!pay(p, {items(mansion::incense, ask.points)}, a)) return a.refuse(Reply{ask.id, tooFewOfferings});
    // Multiplied and added in 64 bits, then capped: a statue at 950 of 1000 that gains 120 ends at
    // 1000. The incense is paid for all points asked for.
    const int64_t gained = int64_t(ask.points) * mansion::expOfOffering();
    statue->exp = int32_t(std::min<int64_t>(statue->exp + gained, highest));
    a.reply(Reply{ask.id, 0, statuesOf(p)});
}

// Whole numbers; dodge and hit are told in percent.
static void sumUp(const Player& p, const STRUCT_NC_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION&, Answer& a) {
    // Kinds 6 and 7 come as shares in the special bonus and are multiplied by 100 there: 0.05
    // counts as 5. The statue's own values are added as they are.
    constexpr size_t kinds = 8, firstShare = 6;
    std::array<float, kinds> totals{};
    for (const MasterShenXiangInfo& statue : p.kept<Mansion>().statues) {
        if (!statue.open) continue;
        const int level = RoleAssist::getMasterShenXiangLevelByExp(statue.id, statue.exp);
        const auto own = RoleAssist::getShenXiangAttr(statue.id, level);
        const auto special = RoleAssist::getShenXiangSprcialAdditionAttr(statue.id, statue.exp);
        for (size_t kind = 0; kind < kinds; ++kind) {
            // The statue's own list may be shorter than eight kinds, and a negative value in it
            // counts as 0.
            if (kind < own.size()) totals[kind] += std::max(own[kind], 0.f);
            totals[kind] += special[kind] * (kind < firstShare ? 1 : 100);
        }
    }
    STRUCT_NS_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION sum;
    // The 0.01 lifts a sum that float arithmetic has left just beneath a whole number, such as
    // 6.999999. Kinds that come to 0 aren't sent.
    for (size_t kind = 0; kind < kinds; ++kind)
        if (const int32_t value = toInt(totals[kind] + 0.01); value > 0) sum.additions.push_back({int32_t(kind), value});
    a.reply(sum);
}

// ---- The war flag

static STRUCT_ZHANQI_CURZHANQIDATA positionOf(int32_t flagExp) {
    STRUCT_ZHANQI_CURZHANQIDATA position{};
    RoleAssist::GetCurZhanQiData(flagExp, position);
    return position;
}

static bool mayFeed(const Player& p) {
    constexpr int32_t levelsForAStage = 4;
    // The division drops the rest: a player of level 47 may feed the flag up to stage 11, and
    // stage 12 needs level 48.
    return positionOf(p.kept<Mansion>().flagExp).stage <= p.level() / levelsForAStage;
}

static STRUCT_NCS_ROLE_ZHANQI_ADDEXP_RESPONSE flagOf(const Player& p) { return {0, {p.kept<Mansion>().flagExp, mayFeed(p)}}; }

// What lights the next ball; 0 when all shine.
static int32_t expToNextBall(int32_t flagExp) {
    // A ball that takes 300, with 120 already gathered, still needs 180. A stage without a row
    // gives 0 as well, and feed then refuses.
    const STRUCT_ZHANQI_CURZHANQIDATA now = positionOf(flagExp);
    const ZhanQiTableData* row = ZhanQiTableData::getById(now.stage);
    return row && size_t(now.level) < row->levels.size() ? row->levels[size_t(now.level)].exp - now.exp : 0;
}

static void feed(Player& p, const STRUCT_NCS_ROLE_ZHANQI_ADDEXP_REQUEST& ask, Answer& a) {
    const auto refuse = [&] { a.refuse(STRUCT_NCS_ROLE_ZHANQI_ADDEXP_RESPONSE{refused}); };
    // Both gates come before the materials are looked at: the function must be open at his level,
    // and the flag's stage mustn't be ahead of him.
    if (!FunctionInterface::isFunctionOpenByLevel(Building::WarFlag, p.level()) || !mayFeed(p)) return refuse();

    Amounts costs;
    int64_t exp = 0;
    int32_t largest = 0;    // that a single thing gives
    // The whole list is checked and added up before anything is paid, so a single bad entry
    // refuses all of it. The experience comes from the item's row, never from the request.
    for (const auto& [uuid, count] : ask.materials) {
        const ROLE_ITEM_INFO* thing = p.item(uuid);
        const ItemTableData* row = thing ? ItemTableData::getById(thing->itemId) : nullptr;
        if (!row || row->feedExp < 1 || count < 1) return refuse();
        costs.push_back(piece(uuid, count));
        exp += int64_t(row->feedExp) * count;
        largest = std::max(largest, row->feedExp);
    }
    // No more than the next ball takes: the last thing lights it.
    if (exp < 1 || exp - largest >= expToNextBall(p.kept<Mansion>().flagExp)) return refuse();
    // The silver goes into the same list as the things, so one call pays for both.
    costs.push_back(silver(exp * mansion::silverForExp));
    if (!pay(p, costs, a)) return refuse();
    p.kept<Mansion>().flagExp += int32_t(exp);
    a.reply(flagOf(p));
}

// A higher level may allow the next stage, as at 8, 12 or 16, so the game is told again at each
// level-up.
static void grown(Player& p, int32_t, Answer& a) { a.push(STRUCT_NSC_ROLE_ZHANQI_BCANADDEXP{mayFeed(p)}); }

// ---- The login

static void tell(const Player& p, Answer& a) {
    // The reply types of the flag serve here as news, too; flagOf builds both.
    a.push(STRUCT_NS_ROLE_ZHUGONGFU_DATA{p.kept<Mansion>().level});
    a.push(STRUCT_NS_ROLE_MASTER_SHENXIANG_INFO{statuesOf(p)});
    a.push(flagOf(p));
}

ANSWERS(begin, renovate, open, offer, sumUp, feed)
HOOKS(afterRoleSync(tell), onLevelUp(grown))

}    // namespace server
