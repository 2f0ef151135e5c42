// What a hero for hire can do.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/CityFights.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/SkillTables.h"

// Shows one hero's values and city fight skill in a popup shared by the two fights. Both openers
// go through openHero, which fills the popup by setData before making it visible. The mode passed
// along decides the popup's number and how the hero's cost is worked out; the rest follows from
// the hero's id alone.
class PveNewHeroDetail : public Screen<PveNewHeroDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss).click("OkButtonClick", &Self::dismiss, "OKButton"); }
    void setData(int heroId, const CityMode&);

private:
    BIND(Label, heroname, heropro, herozhanli, herotongshuaili, heroattack, herodefand, herohp, herospeed)
    BIND(Label, pveskillname, pveskilldetail)
    BIND(Sprite, herobighead, HeroProIcon, pvpskillicon)
    BIND(MenuItem, OKButton)
};
SCREEN(PveNewHeroDetail)

static void openHero(int heroId, const CityMode& mode) {
    if (auto* s = mainScene().pop<PveNewHeroDetail>(2, mode.daily ? 1046 : 1044)) {
        s->setData(heroId, mode);
        s->setVisible(true);
    }
}
void GameMainScene::OpenNewPveHeroDetail(int heroId) { openHero(heroId, newCities); }
void GameMainScene::OpenFightPveHeroDetail(int heroId) { openHero(heroId, dailyCities); }

void PveNewHeroDetail::setData(int heroId, const CityMode& mode) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return;
    heroname->setString(hero->name);
    heroname->setColor(getItemColorByItemId(heroId));
    heropro->setString(heroTypeName(hero->battleClass));
    herozhanli->setString("%d", RoleAssist::calculateFightPoint_hero_By_Id(heroId));
    // The cost is asked of the mode and takes the player's bag into account, so it can differ
    // between the two fights, unlike the table values below.
    herotongshuaili->setString("%d", mode.costOf(Role::self()->bag, heroId));
    const std::pair<Label*, float> values[] = {{&*heroattack, hero->baseAttack},
                                               {&*herodefand, hero->baseArmor},
                                               {&*herohp, hero->baseHp},
                                               {&*herospeed, hero->baseSpeed}};
    // The table values are handled as floats; the cast cuts the fraction off, so 120.9 is shown as
    // 120.
    for (const auto& [label, value] : values) label->setString("%d", int(value));
    initHeroIconWithID(*herobighead, heroId);
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(heroId));
    // Without a skill row the icon and both skill texts stay as they were.
    if (const SkillTableData* skill = SkillTableData::getById(hero->pveSkill)) {
        pvpskillicon->initWithFile(skill->icon);
        pveskillname->setString(skill->name);
        pveskilldetail->setString(skill->description);
    }
}
