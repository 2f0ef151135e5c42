#include "Classes/GameMain/Heroes/Handbook/HeroDetailLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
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
    heroattack->setString("%d", toInt(row.baseAttack));
    herodefand->setString("%d", toInt(row.baseArmor));
    herohp->setString("%d", toInt(row.baseHp));
    herospeed->setString("%.1f", row.baseSpeed);
    heroexp->setString("%d/%d", info.exp, RoleAssist::getNeedExpToNextLevel(info.level, 0, row.rarity, row.heroType));
    herodetail->setString(hero->itemRow->description);
    showSkills(*hero);
}

static void reveal(const SkillFace& face, bool on) {
    face.icon->setVisible(on);
    face.name->setVisible(on);
    face.detail->setVisible(on);
}

void HeroDetailLayer::showSkills(const Hero& hero) {
    const SkillTableData* battle = SkillTableData::getById(hero.row->pveSkill);
    reveal(inBattles_, battle);
    if (battle) inBattles_.show(battle->icon, battle->name, battle->description);

    const HeroJueXingTableData* awake = RoleAssist::getJueXingPData(hero.info.itemId, hero.info.jueXingLevel);
    const PvpSkillTableData* duel =
        PvpSkillTableData::getById(awake && awake->pvpSkill > 0 ? awake->pvpSkill : hero.row->pvpSkill);
    const int rank = std::max(hero.info.jueXingLevel, 1);
    reveal(inDuels_, duel);
    if (duel) inDuels_.show(duel->icon, format(duel->name, rank), format(duel->description, rank));
    nopvpskillicon->setVisible(!duel);
    nopvpskillname->setVisible(!duel);
}

void HeroDetailLayer::transform() { mainScene().selectTowerStrength(); }
