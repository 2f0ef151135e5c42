// Graves that are raided for jewels, twenty times a day. Each leads on to the next, or back to the first.
#include "Classes/public/JewelRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/exploration.h"
#include "server/Deeds.h"
#include "server/goods.h"

namespace server {

namespace {

struct Graves : RoleDaobao {
    // A player without a record yet begins at the first grave.
    Graves() { grave = 1; }
};

// The chance that a raid of this grave leads to the next, by grave number less 1. Grave 2 leads to
// 3 in 60 of 100 raids, else back to 1. The 0 of the last grave keeps raid from going beyond it.
constexpr int32_t leadsOn[graves::count] = {70, 60, 50, 45, 40, 0};    // per cent
constexpr int32_t jewelLevel[graves::count] = {1, 1, 2, 2, 3, 4};

}    // namespace

KEPT(Graves, "graves")

static int32_t anyJewel(int32_t level, Dice& dice) {
    static constexpr int32_t first[] = {20001, 20011, 20021, 20031};
    // Each kind has its levels one after the other, beginning at its first id. The kind of 20011
    // at level 3 is 20011 + 3 - 1 = 20013.
    return dice.oneOf(first) + level - 1;
}

static bool payFor(Player& p, const DaobaoTableData& row, bool jump, Answer& a) {
    // A jump costs ingots and works from wherever he stands, without regard to free raids.
    // Otherwise he can raid only the grave he has come to, and pays silver once the day's free
    // raids are used.
    if (jump) return row.canJump && pay(p, {ingots(row.ingotCost)}, a);
    const Graves& raids = p.kept<Graves>();
    return row.id == raids.grave && (raids.raids < graves::freeRaids || pay(p, {silver(row.coinCost)}, a));
}

static void raid(Player& p, const STRUCT_NC_ROLE_DAOBAO& ask, Answer& a) {
    Graves& raids = p.kept<Graves>();
    const auto* row = DaobaoTableData::getById(ask.grave);
    // payFor stands last because it alone takes something. The test against graves::count keeps
    // the two arrays above from being read past their end.
    if (!row || row->id > graves::count || raids.raids >= graves::raidsADay || !payFor(p, *row, ask.jump, a))
        return a.refuse(STRUCT_NS_ROLE_DAOBAO{std::as_const(p).kept<Graves>()});
    ++raids.raids;
    // The way on is counted from the grave just raided, which after a jump isn't the one where he
    // stood.
    raids.grave = uint8_t(a.dice.percent(leadsOn[row->id - 1]) ? row->id + 1 : 1);
    did(p, Deed::RaidGrave, 1, a);
    const Rewards finds = give(p, {inBag(anyJewel(jewelLevel[row->id - 1], a.dice), 1)}, a);
    a.reply(STRUCT_NS_ROLE_DAOBAO{raids, finds});
}

// The role sync lacks it.
static void tell(const Player& p, Answer& a) { a.push(STRUCT_NS_ROLE_DAOBAO{p.kept<Graves>()}); }

static void beginDay(Player& p, Answer& a) {
    // Only the count starts again. He stays at the grave he had reached.
    p.kept<Graves>().raids = 0;
    tell(p, a);
}

ANSWERS(raid)
HOOKS(afterRoleSync(tell), onNewDay(beginDay))

}    // namespace server
