// The tribute. The court wants two goods that the player's campaign drops, and pays for them ten times a day.
#include "protocol/tribute.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/TributeRules.h"
#include "Classes/public/names/Building.h"
#include "protocol/MessageId.h"
#include "protocol/reward.h"
#include "server/AsRole.h"
#include "server/goods.h"

namespace server {

namespace {

struct Tribute {
    // The kept state is the message itself, so tell can send it as it stands.
    STRUCT_NCS_CHAOGONG_INFO wanted;
    FIELDS(wanted)
};

}    // namespace

KEPT(Tribute, "tribute")

static void tell(const Player& p, Answer& a) { a.push(p.kept<Tribute>().wanted); }

// Two others, if there are so many.
static void chooseGoods(Player& p, Answer& a) {
    constexpr int32_t mostOfOne = 3;
    STRUCT_NCS_CHAOGONG_INFO& wanted = p.kept<Tribute>().wanted;
    std::vector<const GongPinTableData*> goods;
    for (const auto& [id, good] : GongPinTableData::dataMap)
        if (id != wanted.good1 && id != wanted.good2) goods.push_back(good);
    // With fewer than two other goods the whole wish stays as it was, counts and reward included.
    if (goods.size() < 2) return;
    const auto take = [&] {
        const auto at = goods.begin() + a.dice.below(int(goods.size()));
        const GongPinTableData* good = *at;
        // Taken out of the list, so the second good cannot be the same as the first.
        goods.erase(at);
        return good;
    };
    const GongPinTableData* first = take();
    wanted.good1 = first->id;
    wanted.good2 = take()->id;
    wanted.count1 = a.dice.between(1, mostOfOne);
    wanted.count2 = a.dice.between(1, mostOfOne);
    // An index into the rewards of the first good, so it has to be drawn again whenever that good
    // changes.
    wanted.reward = a.dice.below(int(first->rewards.size()));
}

static void renew(Player& p, Answer& a) {
    // Both counters go back to 0 before the state is sent, so the client sees the new day at once.
    p.kept<Tribute>().wanted.times = p.kept<Tribute>().wanted.refreshes = 0;
    chooseGoods(p, a);
    tell(p, a);
}
static void begin(Player& p, Answer& a) {
    // Good 0 means that nothing has been chosen yet. On later logins the wish stays; nothing is
    // sent here, as the hook after the role sync does that.
    if (std::as_const(p).kept<Tribute>().wanted.good1 == 0) chooseGoods(p, a);
}

static bool mayOffer(const Player& p) {
    // Held in a named local so that it lives until the end of the return statement; a temporary
    // would be gone before the calls below.
    const AsRole model = asRole(p);
    return FunctionInterface::isFunctionOpened(Building::Tribute, false) &&
           p.kept<Tribute>().wanted.times < tribute::offersPerDay();
}

// The state alone is a refusal.
static void refuse(const Player& p, Answer& a) {
    a.undo();
    tell(p, a);
}

static Amount offered(int32_t good, int32_t count) {
    const GongPinTableData* row = GongPinTableData::getById(good);
    // A good without a row in the table is asked for as item 0, which avoids reading through a
    // null pointer.
    return inBag(row ? row->itemId : 0, count);
}

// What it pays is shown by the goods that the game still knows: the new ones come after the reply.
static void offer(Player& p, const STRUCT_NCS_CHAOGONG_JINGONG& ask, Answer& a) {
    STRUCT_NCS_CHAOGONG_INFO& wanted = p.kept<Tribute>().wanted;
    // Worked out before chooseGoods overwrites the wish, since the reward belongs to the goods
    // that are handed in now.
    const RewardItem reward = tribute::rewardFor(wanted);
    // The goods in the request must still be the wanted ones, so a click on an outdated page does
    // not cost him other goods. Payment is tried last, after everything that could refuse.
    if (!mayOffer(p) || reward.count < 1 || ask.good1 != wanted.good1 || ask.good2 != wanted.good2 ||
        !pay(p, {offered(wanted.good1, wanted.count1), offered(wanted.good2, wanted.count2)}, a))
        return refuse(p, a);
    ++wanted.times;
    give(p, {reward}, a);
    chooseGoods(p, a);
    a.empty();
    tell(p, a);
}

static void change(Player& p, const STRUCT_NCS_CHAOGONG_REFRESH_GONGPIN&, Answer& a) {
    constexpr int32_t token = 806, sale = 206;
    const MallTableData* price = MallTableData::getById(sale);
    // The token is tried first, and ingots only if that payment fails; one of the two is enough.
    // The price in ingots is the first of the sale's list, and without one only the token counts.
    // Once the day's offers are used up, changing the goods is refused too.
    if (!mayOffer(p) ||
        (!pay(p, {inBag(token, 1)}, a) && (!price || price->prices.empty() || !pay(p, {ingots(price->prices.front())}, a))))
        return refuse(p, a);
    ++p.kept<Tribute>().wanted.refreshes;
    chooseGoods(p, a);
    a.empty();
    tell(p, a);
}

ANSWERS(offer, change)
HOOKS(onLogin(begin), afterRoleSync(tell), onNewDay(renew))

}    // namespace server
