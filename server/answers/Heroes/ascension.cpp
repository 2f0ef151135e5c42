// The training of heroes of the highest quality.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/AscensionRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Lookup.h"

namespace server {

using namespace ascension;

// Training has two stages: train overwrites the roll, then save adds it to the hero's sums or drop
// throws it away. Only the sums in heroes count as reached.
struct Ascension {
    std::map<int64_t, Sitem_special> heroes;
    Sitem_special roll;    // the last one, until it is saved or dropped
    FIELDS(heroes, roll)
};
KEPT(Ascension, "ascension")

static constexpr int32_t refused = 1;

static void tell(const Player& p, Answer& a) {
    const auto& [heroes, roll] = p.kept<Ascension>();
    a.push(STRUCT_NS_ROLE_HERO_FEISHENG_DATA{heroes});
    // A roll not yet decided on is shown again after login, unless its hero is gone.
    if (heroOf(p, roll.heroUuid)) a.push(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE{0, roll});    // it is paid for
}

// A value that is at the top stays there.
static int32_t rollChange(Value value, int32_t total, int32_t mode, Dice& dice) {
    const HeroDataType kind{int(value)};
    const HeroFlyLvTableData* top = HeroFlyLvTableData::getById(topStep);
    if (!top || RoleAssist::getHeroFlyIsMaxStep(kind, total)) return 0;
    // Never below 0, or the lower bound of the dice would lie above the upper.
    const int span = std::max(RoleAssist::getHeroFlyMaxValueByStep(kind, RoleAssist::getHeroFlyStep(kind, total)), 0);
    // With a span of 200 the advanced way gives 0 to 60, the ordinary one -10 to 30, so only the
    // ordinary one can lose.
    const int change = mode == Advanced ? dice.between(0, span * 30 / 100) : dice.between(-span * 5 / 100, span * 15 / 100);
    // The sum stays between 0 and the last threshold: at a total of 5 a change of -10 becomes -5.
    // Values count from 1, the thresholds from 0.
    return std::clamp(change, -total, top->thresholds[value - 1] - total);
}

static void train(Player& p, const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN& ask, Answer& a) {
    const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE refusal{refused};
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    const ItemTableData* item = hero ? ItemTableData::getById(hero->itemId) : nullptr;
    if (!item || item->quality < quality || (ask.mode != Ordinary && ask.mode != Advanced)) return a.refuse(refusal);
    if (p.level() < playerLevel) return a.refuse(refusal);
    Amounts costs{inBag(pill, 1)};
    if (ask.mode == Advanced) costs.push_back(inBag(advancedPill, 1));
    // Paying is the last check, so the refusals above cost nothing.
    if (!pay(p, costs, a)) return a.refuse(refusal);

    Ascension& state = p.kept<Ascension>();
    const Sitem_special* saved = findIn(state.heroes, ask.heroUuid);
    // Sets the hero and clears all values, so an undecided roll is lost when the next one is paid
    // for.
    state.roll = {ask.heroUuid};
    // Only changes are rolled, measured against the saved sums; a hero never saved before starts
    // from 0.
    for (const Value kind : values)
        valueOf(state.roll, kind) = rollChange(kind, saved ? valueOf(*saved, kind) : 0, ask.mode, a.dice);
    did(p, Deed::HeroTrain, 1, a, item->id);
    a.reply(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE{0, state.roll});
}

static void save(Player& p, const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE& ask, Answer& a) {
    Ascension& state = p.kept<Ascension>();
    if (!heroOf(p, ask.heroUuid) || state.roll.heroUuid != ask.heroUuid)
        return a.refuse(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE{refused});
    // The roll is emptied as it is read, so a second save finds no match and can't add it twice.
    const Sitem_special roll = std::exchange(state.roll, {});
    // The first save creates the entry with its values at zero, which is why the id is set
    // afterwards.
    Sitem_special& saved = state.heroes[ask.heroUuid];
    saved.heroUuid = ask.heroUuid;
    for (const Value kind : values) valueOf(saved, kind) += valueOf(roll, kind);
    a.reply(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE{0, state.heroes});
}

static void drop(Player& p, const STRUCT_NC_ROLE_HERO_FEISHENG_XIULIAN_DROP&, Answer&) { p.kept<Ascension>().roll = {}; }

ANSWERS(train, save, drop)
HOOKS(afterRoleSync(tell))

}    // namespace server
