/*
 * Draws a god and his UR form side by side, with growth, rates and the form's second innate skill.
 * Both sides go through Side::show with the form's awakening level, so the figures compare like
 * with like. The god's rates come from the caller, while the form's are worked out from the hero
 * himself.
 */
#include "Classes/GameMain/Heroes/Growth/UrComparison.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"

SCREEN(UrComparison)

void showUrSkill(const Hero& hero, Sprite& icon, Label& name, Label& description) {
    // Index 1 is the second innate skill. A hero without a row gives null here and leaves the
    // three widgets untouched.
    const PvpSkillTableData* skill = hero.row ? PvpSkillTableData::getById(hero.row->innateSkills[1]) : nullptr;
    if (!skill) return;
    icon.initWithFile(skill->icon);
    name.setString(skill->name, hero.info.jueXingLevel);    // its texts may tell its rank
    description.setString(skill->description, hero.info.jueXingLevel);
}

void UrComparison::show(int godId, std::span<const float> ratesOfGod, const Hero& form) {
    god_.show(godId, form.info.jueXingLevel, ratesOfGod);
    form_.show(form.info.itemId, form.info.jueXingLevel, ratesOf(form));
    showUrSkill(form, *skill_old, *skillname_txt, *skillinfo_txt);
}

void UrComparison::Side::show(int heroId, int awakening, std::span<const float> figures) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    // Rates come with the call and need no row, so they are drawn even for an unknown hero; icon,
    // name, badge and growth then keep their old content.
    rates.show("%.2f%%", figures);
    showRarityMark(*mark, row ? row->rarity : 0);
    if (!row) return;
    initItemIconWithID(*icon, heroId, {.awakening = awakening});
    initHeroNameColorByItemId(*name, heroId, awakening);
    getHeroNToURByItemId(*badge, heroId, {.awakening = awakening, .large = true, .anchor = {0, 0.5f}});
    growth.show("%.1f", growthOf(*row, awakening));
}
