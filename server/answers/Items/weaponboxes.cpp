// The smith's boxes of divine weapons. Some of them are sure to hold one that belongs to a hero.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "server/Deeds.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/weaponscore.h"

namespace server {

namespace {

// Sells boxes of divine weapons, one or ten at a time, and keeps how many a player has opened and
// which hero he hopes for. open takes the price, raises the counter for each box and asks
// contentsOf, which compares the counter with two configured cycles to choose between the hoped
// weapon, some bound weapon and the ordinary drop. hopeFor sets the hero that contentsOf looks up.
struct WeaponBoxes {
    int32_t opened{}, hero{};
    FIELDS(opened, hero)
};

}    // namespace

KEPT(WeaponBoxes, "weaponboxes")

static constexpr int32_t pool = 736091;    // a drop

static void tell(const Player& p, Answer& a) {
    const WeaponBoxes& boxes = p.kept<WeaponBoxes>();
    a.push(STRUCT_NCS_ROLE_SHENBINGBOX_HERO{boxes.hero});
    a.push(STRUCT_NCS_ROLE_SHENGBINGBOX{boxes.opened});
}

static int32_t anyBoundWeapon(Dice& dice) {
    std::vector<int32_t> bound;
    for (const auto& [hero, weapon] : ShenBingUtils::mapHeroShenBing()) bound.push_back(weapon);
    return bound.empty() ? 0 : dice.oneOf(bound);
}

// That of the man himself, whichever form of him was picked.
static int32_t weaponFor(int32_t heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const auto& all = ShenBingUtils::mapHeroShenBing();
    // An unknown hero, or none chosen, ends in 0, and contentsOf then falls back to any bound
    // weapon.
    const auto found = hero ? all.find(hero->weaponKey) : all.end();
    return found == all.end() ? 0 : found->second;
}

static Amounts contentsOf(const WeaponBoxes& boxes, Answer& a) {
    // With a cycle of 10 the 10th and 20th box are sure. A cycle below 1 counts as 1, which avoids
    // a division by zero and makes every box sure.
    const auto isSure = [&](const char* cycle) { return boxes.opened % std::max(CMakeConfigInt::GetValueToInt(cycle), 1) == 0; };
    const int32_t hoped = isSure("shenbingbox_JinJieBiChu") ? weaponFor(boxes.hero) : 0;
    if (hoped) return {inBag(hoped, 1)};
    if (isSure("shenbingbox_JinJieBiChu") || isSure("shenbingbox_BiChu")) return {inBag(anyBoundWeapon(a.dice), 1)};
    return roll(pool);
}

static void open(Player& p, const STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX& ask, Answer& a) {
    const STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX_RTN refusal;
    if ((ask.count != 1 && ask.count != weaponBox::ten) ||
        !FunctionInterface::isFunctionOpenByLevel(Building::DivineWeapons, p.level()))
        return a.refuse(refusal);
    const int64_t embers = held(p, inBag(weapons::ember, 0));
    const weaponBox::Price price = weaponBox::priceOf(ask.count, embers, eventRuns(p, EventType::WeaponDiscount));
    if (!pay(p, {inBag(weapons::ember, std::min<int64_t>(price.embers, embers)), ingots(price.ingots)}, a))
        return a.refuse(refusal);

    Amounts won;
    for (int32_t i = 0; i < ask.count; ++i) {
        // Raised box by box and before the draw, so each box sees its own number: after 8 opened,
        // ten more are numbers 9 to 18, and a cycle of 10 falls on the second of them.
        ++p.kept<WeaponBoxes>().opened;
        const Amounts one = contentsOf(p.kept<WeaponBoxes>(), a);
        won.insert(won.end(), one.begin(), one.end());
    }
    p.kept<WeaponScore>().score += ask.count * weaponBox::scoreOfBox();
    did(p, Deed::OpenWeaponBox, ask.count, a);
    a.reply(STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX_RTN{ask.count, give(p, won, a)});
}

static void hopeFor(Player& p, const STRUCT_NCS_ROLE_SHENBINGBOX_HERO& ask, Answer& a) {
    const HeroTableData* hero = HeroTableData::getById(ask.choice);
    const bool his = std::ranges::any_of(p.items(), [&](const auto& entry) { return entry.second.itemId == ask.choice; });
    // A choice of 0 clears the hope. Any other must be a hero he holds and may hope for; otherwise
    // the old one stays and the reply tells it again.
    if (!ask.choice || (his && hero && weaponBox::canBeHopedFor(*hero))) p.kept<WeaponBoxes>().hero = ask.choice;
    a.reply(STRUCT_NCS_ROLE_SHENBINGBOX_HERO{p.kept<WeaponBoxes>().hero});
}

ANSWERS(open, hopeFor)
HOOKS(afterRoleSync(tell))

}    // namespace server
