#include "Classes/GameMain/Heroes/Handbook/panels.h"

#include "Classes/GameMain/Heroes/Details/FightHeroInfo_showCard.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"

SCREEN(FamousHeroDetail0)
SCREEN(FamousHeroDetail1)
SCREEN(FamousHeroDetail2)
SCREEN(FamousHeroDetail3)
SCREEN(FamousHeroDetail4)
SCREEN(FamousHeroDetail7)
SCREEN(FamousHeroDetail_showCard)

// ---- Skills

void SkillFace::show(const std::string& picture, const std::string& title, const std::string& description) {
    icon->initWithFile(picture);
    name->setString(title);
    detail->setString(description);
}

static void showBattleSkill(SkillFace& face, int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (const SkillTableData* skill = hero ? SkillTableData::getById(hero->pveSkill) : nullptr)
        face.show(skill->icon, skill->name, skill->description);
}

// As a hero has it who hasn't awakened yet.
static void showDuelSkill(SkillFace& face, int skillId) {
    constexpr int rank = 1;
    if (const PvpSkillTableData* skill = PvpSkillTableData::getById(skillId))
        face.show(skill->icon, format(skill->name, rank), format(skill->description, rank));
}

void FamousHeroDetail1::setData(const Hero& hero) { setStaticData(hero.info.itemId); }
void FamousHeroDetail1::setStaticData(int heroId) { showBattleSkill(inBattles_, heroId); }

void FamousHeroDetail2::setData(const Hero& hero) {
    if (!hero.row) return;
    const HeroJueXingTableData* awake = RoleAssist::getJueXingPData(hero.info.itemId, hero.info.jueXingLevel);
    const int rank = std::max(hero.info.jueXingLevel, 1);
    if (const auto* skill = PvpSkillTableData::getById(awake && awake->pvpSkill > 0 ? awake->pvpSkill : hero.row->pvpSkill))
        inDuels_.show(skill->icon, format(skill->name, rank), format(skill->description, rank));
    showBattleSkill(inBattles_, hero.info.itemId);
}

void FamousHeroDetail2::setStaticData(int heroId) {
    if (const HeroTableData* hero = HeroTableData::getById(heroId)) showDuelSkill(inDuels_, hero->pvpSkill);
    showBattleSkill(inBattles_, heroId);
}

void FamousHeroDetail7::setStaticData(int heroId) {
    if (const HeroTableData* hero = HeroTableData::getById(heroId)) {
        showDuelSkill(inDuels_, hero->pvpSkill);
        showDuelSkill(innate_, hero->innateSkills[0]);
    }
    showBattleSkill(inBattles_, heroId);
}

// ---- Texts

void FamousHeroDetail3::setData(int itemId) {
    if (const ItemTableData* item = ItemTableData::getById(itemId)) herodetail->setString(item->description);
}

void FamousHeroDetail4::loaded() {
    for (const auto& line : lines_) line->setVisible(false);
}

void FamousHeroDetail4::initWithData(const RelationTableData* relation, int index) {
    if (!relation) return;
    const auto& line = lines_[index >= 0 && index < lines_.size() ? index : lines_.size() - 1];
    line->setVisible(true);
    line->setString(relation->description);
}

// ---- The card

void FamousHeroDetail_showCard::setDataByHeroId(int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return;
    showCardFigure(*hero, *NodeSpine, *HeroImg);
    cvInfo->setString(hero->voiceActor);
    HeroName->setString(hero->name);
}

void FamousHeroDetail_showCard::goBack() { mainScene().updateFarmousHeroDetail(); }
