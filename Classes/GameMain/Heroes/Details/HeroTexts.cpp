/*
 * Fills rows of text about a hero from the tables, by his id or, in one case, by the slot of a
 * story. Rows with one long text pass it through showLongText, which makes the row taller to fit.
 * The two weapon rows write nothing: they hide their skill nodes if RoleEquipment has no entry for
 * the hero's weapon. No row keeps its id, so another hero means another call.
 */
#include "Classes/GameMain/Heroes/Details/HeroTexts.h"

#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(FightHeroDetail4, "FightHeroDetail4", "HeroDetail4")
SCREEN(FightHeroDetail5, "FightHeroDetail5", "HeroDetail5")
SCREEN(FightHeroDetail5a, "FightHeroDetail5a", "HeroDetail5a")
SCREEN(FightHeroDetail7, "FightHeroDetail7", "HeroDetail7")
SCREEN(FightHeroDetail10, "FightHeroDetail10", "HeroDetail10")
SCREEN(FightHeroDetail11, "FightHeroDetail11", "HeroDetail11")
SCREEN(FightHeroDetail12)
SCREEN(FamousHeroDetail5)

// The text stands on the row's lower edge and flows upwards; all else in the row moves up with it.
static void showLongText(Node& row, Label& label, const std::string& text) {
    // The growth is measured against the text the label holds now, not against an empty one, so
    // filling a row twice doesn't add the height twice. A label going from 20 to 80 makes a row of
    // 100 into 160; a shorter text shrinks it again.
    const float before = label.getContentSize().height;
    label.setString(text);
    const float more = label.getContentSize().height - before;
    row.setContentSize({row.getContentSize().width, row.getContentSize().height + more});
    for (const auto& child : row.getChildren())
        if (child.get() != &label) child->setPositionY(child->getPositionY() + more);
}

void FightHeroDetail4::setData(int heroId) {
    // The text comes from the item table, in which a hero stands under the same id.
    if (const ItemTableData* item = ItemTableData::getById(heroId)) showLongText(*this, *herodetail, item->description);
}

void FightHeroDetail5::setData(int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return;
    storyName->setString(textOf("HERO_STORY_COMMON"));
    showLongText(*this, *storyDes, hero->story);
}

void FightHeroDetail5a::setData(int slot) {
    static constexpr const char* names[] = {"HERO_STORY_ONE", "HERO_STORY_TWO", "HERO_STORY_THREE", "HERO_STORY_FOUR"};
    static constexpr const char* rarities[] = {"HERO_QUILTLY_N", "HERO_QUILTLY_R", "HERO_QUILTLY_SR", "HERO_QUILTLY_SSR"};
    // The two lists run in step, so slot 2 takes the third name and the third rarity. The cast
    // also turns away a negative slot.
    if (size_t(slot) >= std::size(names)) return;
    storyName->setString(textOf(names[slot]));
    unlockDes->setString(textOf(rarities[slot]));
}

void FightHeroDetail7::setData(int heroId) {
    const HeroJobTableData* job = HeroJobTableData::getById(heroId);
    if (!job) return;
    towerCareer01->setString(job->career1);
    towerCareer02->setString(job->career2);
    towerCareer03->setString(job->career3);
    towerCareer04->setString(job->career4);
}

static void hideWithoutWeapon(int heroId, std::initializer_list<const Bound<Node>*> skills) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    // The nodes are only hidden here and never shown again, so use a fresh cell for another hero.
    // A hero whom the table lacks leaves them as they are.
    if (!hero || role<RoleEquipment>().shenBingInfos.contains(hero->weaponKey)) return;
    for (const Bound<Node>* skill : skills) (*skill)->setVisible(false);
}

void FightHeroDetail10::setData(int heroId) {
    hideWithoutWeapon(heroId, {&NodeSkillA, &NodeSkillB, &NodeNoSkillA, &NodeNoSkillB});
}

void FightHeroDetail11::setData(int heroId) {
    hideWithoutWeapon(heroId, {&NodeSkillA, &NodeSkillB, &NodeSkillC, &NodeNoSkillA, &NodeNoSkillB, &NodeNoSkillC});
}

void FamousHeroDetail5::setStaticData(int heroId) {
    if (const HeroTableData* hero = HeroTableData::getById(heroId)) showLongText(*this, *lbl_details01, hero->details);
}
