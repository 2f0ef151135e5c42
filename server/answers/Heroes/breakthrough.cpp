// The four steps of a god's breakthrough, and his change into his UR form.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/names/Building.h"
#include "protocol/hero.h"

namespace server {

static constexpr int32_t refused = 1;

// The hero, when he is ready for this kind of step and it is paid.
static ROLE_ITEM_INFO* payStep(Player& p, int64_t uuid, bool last, Answer& a) {
    // Null means refused, with nothing paid. Once a hero is returned the price is gone, so the
    // callers must carry out the step and may not refuse any more.
    const ROLE_ITEM_INFO* hero = heroOf(p, uuid);
    const std::optional<BreakthroughNeeds> needs = hero ? nextBreakthrough(*hero) : std::nullopt;
    // A hero with steps left passes only when last is false, one who has them all only when it is
    // true. So neither request can stand in for the other. His awakening must lie above the bound,
    // not on it.
    if (!needs || last != (hero->tuPoLevel >= breakthroughSteps) || hero->jueXingLevel <= needs->awakeningAbove ||
        !FunctionInterface::isFunctionOpenByLevel(Building::Breakthrough, p.level()))
        return nullptr;
    // A step without costs is free; otherwise the first cost of the list is paid.
    return needs->costs->empty() || pay(p, {needs->costs->front()}, a) ? p.change(uuid) : nullptr;
}

static void takeStep(Player& p, const STRUCT_NCS_ROLE_HERO_BEFORE_TUPO& ask, Answer& a) {
    ROLE_ITEM_INFO* hero = payStep(p, ask.heroUuid, false, a);
    if (!hero) return a.refuse(STRUCT_NCS_ROLE_HERO_BEFORE_TUPO_RTN{refused, ask.heroUuid});
    ++hero->tuPoLevel;
    did(p, Deed::HeroBreakThrough, 1, a, hero->itemId);
    a.reply(STRUCT_NCS_ROLE_HERO_BEFORE_TUPO_RTN{0, ask.heroUuid});
}

static void becomeUr(Player& p, const STRUCT_NCS_ROLE_HERO_TUPO_UR& ask, Answer& a) {
    ROLE_ITEM_INFO* hero = payStep(p, ask.heroUuid, true, a);
    if (!hero) return a.refuse(STRUCT_NCS_ROLE_HERO_TUPO_UR_RTN{refused, ask.heroUuid});
    // Noted before the change of form, because the deed is counted for the god he was.
    const int32_t god = hero->itemId;
    takeUrForm(*hero, RoleAssist::getURGodHeroIdBySSSRGodHeroId(god));
    did(p, Deed::HeroBreakThrough, 1, a, god);
    a.reply(STRUCT_NCS_ROLE_HERO_TUPO_UR_RTN{0, ask.heroUuid});
}

ANSWERS(takeStep, becomeUr)

}    // namespace server
