/*
 * Reads a hero's saved training out of the role's data, turns totals into steps and texts, and
 * draws the hero for both ascension screens. The handlers at the end bring the role info up to
 * date when replies arrive.
 */
#include "Classes/GameMain/Heroes/Ascension/training.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "base/Lookup.h"

Sitem_special trainingOf(int64_t hero) {
    const Sitem_special* saved = findIn(role<RoleHeroes>().flyUpSpecials, hero);
    return saved ? *saved : Sitem_special{};
}

int stepOf(ascension::Value kind, int total) { return RoleAssist::getHeroFlyStep(int(kind), total); }

std::string trainedText(ascension::Value kind, int amount) {
    if (kind != ascension::Speed) return format("%d", amount);
    // A gain drops less than a tenth, a loss only exact hundreds: 1205 gives "12" but -1205 gives
    // "-12.1". The 0.1 pushes halves away from zero, so 1225 becomes "12.3".
    const bool whole = amount < 0 ? amount % 100 == 0 : amount % 100 < 10;
    return whole ? format("%d", amount / 100) : format("%.1f", (amount + (amount < 0 ? -0.1 : 0.1)) / 100);
}

bool showTrainee(int64_t uuid, stage::Node& figure, stage::Sprite& job) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    if (!hero || !hero->row) return false;
    // Otherwise a second hero would be drawn over the first.
    figure.removeAllChildren();
    if (stage::Node* scenery = SpineMaker::createHeroSpine(hero->info.itemId)) figure.addChild(scenery);
    job.initWithFile(HeroJobManager::getHeroJobIcon(hero->info.itemId));
    return true;
}

// The model has these already.
static void showTrainings(const STRUCT_NS_ROLE_HERO_FEISHENG_DATA&) { mainScene().RefreshRoleInfoLayer(); }
static void showSaved(const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE&) {    // when its screen has gone
    Role::self()->recaluateFightPoint();
    mainScene().RefreshRoleInfoLayer();
}
static const SceneRows shown{showTrainings, showSaved};
