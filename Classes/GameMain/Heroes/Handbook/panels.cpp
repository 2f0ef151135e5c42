/*
 * Fills the handbook's panels with skills, descriptions, bonds and the large card. The skill
 * panels all take the same path: heroSkill() looks a skill up, and SkillFace::show() writes it
 * into three widgets. setData() starts from a hero of the player and setStaticData() from a table
 * id alone. Where nothing is found, the panel is left untouched, so whoever reuses one may still
 * see its former contents.
 */
#include "Classes/GameMain/Heroes/Handbook/panels.h"

#include "Classes/GameMain/Heroes/Details/FightHeroInfo_showCard.h"
#include "Classes/GameMain/Heroes/Details/HeroPages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"

SCREEN(FamousHeroDetail0)
SCREEN(FamousHeroDetail1)
SCREEN(FamousHeroDetail2)
SCREEN(FamousHeroDetail3)
SCREEN(FamousHeroDetail4)
SCREEN(FamousHeroDetail7)
SCREEN(FamousHeroDetail_showCard)

// ---- Skills

void SkillFace::show(const std::optional<ShownSkill>& skill) {
    if (!skill) return;
    icon->initWithFile(skill->icon);
    name->setString(skill->name);
    detail->setString(skill->description);
}

using Skills = FightHeroDetail3;

void FamousHeroDetail1::setData(const Hero& hero) { setStaticData(hero.info.itemId); }
// The skill in battles is looked up without an awakening level, which is why setData() can simply
// pass on the id.
void FamousHeroDetail1::setStaticData(int heroId) { inBattles_.show(heroSkill(heroId, Skills::InBattles)); }

void FamousHeroDetail2::setData(const Hero& hero) {
    // Only the duel skill takes the awakening level; setStaticData() has no hero to read it from
    // and leaves it out.
    inDuels_.show(heroSkill(hero.info.itemId, Skills::InDuels, hero.info.jueXingLevel));
    inBattles_.show(heroSkill(hero.info.itemId, Skills::InBattles));
}

void FamousHeroDetail2::setStaticData(int heroId) {
    inDuels_.show(heroSkill(heroId, Skills::InDuels));
    inBattles_.show(heroSkill(heroId, Skills::InBattles));
}

void FamousHeroDetail7::setStaticData(int heroId) {
    inDuels_.show(heroSkill(heroId, Skills::InDuels));
    inBattles_.show(heroSkill(heroId, Skills::InBattles));
    innate_.show(heroSkill(heroId, Skills::FirstInnate));
}

// ---- Texts

void FamousHeroDetail3::setData(int itemId) {
    if (const ItemTableData* item = ItemTableData::getById(itemId)) herodetail->setString(item->description);
}

void FamousHeroDetail4::loaded() {
    // Every line starts hidden, and initWithData() reveals just those that get a bond, so a hero
    // with two bonds shows no empty lines.
    for (const auto& line : lines_) line->setVisible(false);
}

void FamousHeroDetail4::initWithData(const RelationTableData* relation, int index) {
    if (!relation) return;
    // A negative index also falls to the last line: with four lines, both -1 and 6 give the one at
    // index 3. A later bond sent there replaces the earlier text.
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
