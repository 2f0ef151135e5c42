/*
 * Fills a card with one of the player's heroes, found by his uuid. setHeroInfo() writes his
 * picture and labels and then hands him to showSkills(), which shows or hides the two skills. The
 * two state methods switch the transform button and the tip in opposite ways, after the base class
 * has done its part. An unknown uuid, or a hero without a row, leaves the card as it was.
 */
#include "Classes/GameMain/Heroes/Handbook/HeroDetailLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/HeroPages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Whole.h"

SCREEN(HeroDetailLayer)

void HeroDetailLayer::setOperatorState() {
    PopLayerInterface::setOperatorState();
    cantransformbutton->setEnabled(true);
    tipstext->setVisible(false);
}

void HeroDetailLayer::setCheeckState() {
    PopLayerInterface::setCheeckState();
    cantransformbutton->setEnabled(false);
    tipstext->setVisible(true);
}

void HeroDetailLayer::setHeroInfo(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    if (!hero || !hero->row) return;
    const HeroTableData& row = *hero->row;
    const ROLE_ITEM_INFO& info = hero->info;
    initHeroIconWithID(*herobighead, row.id);
    cantransformbutton->setVisible(false);
    heroname->setString(row.name);
    heroname->setColor(getItemColorByQuality(hero->itemRow->quality));
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(row.id));
    heropro->setString(HeroJobManager::getHeroJobName(row.id));
    herolevel->setString("%d", info.level);
    herozhanli->setString("%d", hero->getHeroFightPointWithoutEquip(true));
    // Attack, armour, life and speed come from the table row, so his level does not alter them
    // here, while the level and experience are his own.
    heroattack->setString("%d", toInt(row.baseAttack));
    herodefand->setString("%d", toInt(row.baseArmor));
    herohp->setString("%d", toInt(row.baseHp));
    herospeed->setString("%.1f", row.baseSpeed);
    heroexp->setString("%d/%d", info.exp, RoleAssist::getNeedExpToNextLevel(info.level, 0, row.rarity, row.heroType));
    herodetail->setString(hero->itemRow->description);
    showSkills(*hero);
}

// SkillFace::show() changes nothing when there is no skill, so the widgets have to be hidden here.
// Otherwise the card would go on showing the skill of the hero before.
static void showOrHide(SkillFace& face, const std::optional<ShownSkill>& skill) {
    face.icon->setVisible(skill.has_value());
    face.name->setVisible(skill.has_value());
    face.detail->setVisible(skill.has_value());
    face.show(skill);
}

void HeroDetailLayer::showSkills(const Hero& hero) {
    using Skills = FightHeroDetail3;
    // Kept in a variable because it decides both the duel skill and the two widgets that stand in
    // for it when he has none.
    const auto inDuels = heroSkill(hero.info.itemId, Skills::InDuels, hero.info.jueXingLevel);
    showOrHide(inBattles_, heroSkill(hero.info.itemId, Skills::InBattles));
    showOrHide(inDuels_, inDuels);
    nopvpskillicon->setVisible(!inDuels);
    nopvpskillname->setVisible(!inDuels);
}

void HeroDetailLayer::transform() { mainScene().selectTowerStrength(); }
