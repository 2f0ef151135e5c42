// A battle for a city of the day: the weather strengthens some of the heroes, and some of the enemies.
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleState.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/Weather/WeatherEffect.h"
#include "Classes/GameMain/Pve/CityFight/NewPveFightScene.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Whole.h"
#include "stage/Director.h"

namespace {

// An empty list concerns everyone; {2, 3} concerns types 2 and 3 alone.
bool concerns(const std::vector<int>& types, int type) { return types.empty() || std::ranges::count(types, type); }

// Lays the weather over the common city fight by overriding four steps: opening, points, hiring
// and the release of enemies. The weather comes from city_, so it can be asked for only once
// open() has set that.
class FightPveFightScene : public NewPveFightScene {
public:
    FightPveFightScene() : NewPveFightScene(dailyCities) {}
    stage::Scene* open(const City&);

private:
    int pointsWithoutTactics(int heroId) const override;
    // Null when the weather has no row; the callers then leave heroes and enemies as they are.
    const FightPveTianQiTableData* weather() const { return FightPveTianQiTableData::getById(weatherOf(city_.id)); }
    Tower* hire(int heroId, int slot, int form, bool rises) override;
    void onGateLvTimeEvt(const GateLvTimelineEvt&) override;
};

stage::Scene* FightPveFightScene::open(const City& city) {
    // The base sets city_ and builds the saved team first; the two weather layers follow, the
    // still one on the ground and the moving one over the battle.
    stage::Scene* scene = NewPveFightScene::open(city);
    const int chapter = role<RoleCityFight>().fightPve.chapterId;
    for (const bool moves : {false, true})
        addChild(WeatherEffect::createParticle(chapter, city.id, Weather_Type(weatherOf(city.id)), moves),
                 moves ? WeatherEffect::zOverBattle : WeatherEffect::zOnGround);
    return scene;
}

int FightPveFightScene::pointsWithoutTactics(int heroId) const {
    const int points = NewPveFightScene::pointsWithoutTactics(heroId);
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const BuffTableData* buff = weather() ? BuffTableData::getById(weather()->heroBuff) : nullptr;
    // 1000 points and a param of 1.5 give 1500. The base's fightPointOf() starts from this result,
    // so a tactic multiplies what the weather has already raised.
    const bool stronger =
        hero && buff && BuffType(buff->type) == BuffType::FightPoint && concerns(weather()->heroTypes, hero->battleClass);
    return stronger ? toInt(float(points) * buff->param) : points;
}

// It shows on those whom the weather names.
Tower* FightPveFightScene::hire(int heroId, int slot, int form, bool rises) {
    Tower* tower = NewPveFightScene::hire(heroId, slot, form, rises);
    const BuffTableData* buff = tower && weather() ? BuffTableData::getById(weather()->heroBuff) : nullptr;
    // Unlike concerns(), this takes an empty list as nobody: a weather that strengthens every hero
    // shows its effect on none.
    if (buff && std::ranges::count(weather()->heroTypes, tower->getHeroType())) tower->playTowerEffect(buff->effect);
    return tower;
}

void FightPveFightScene::onGateLvTimeEvt(const GateLvTimelineEvt& event) {
    if (event.kind == GateLvTimelineEvt::End) return NewPveFightScene::onGateLvTimeEvt(event);
    // Events other than End bring an enemy. He must be on the field before he can carry the buff,
    // and release() may give none.
    Enemy* enemy = release(event);
    if (enemy && weather() && concerns(weather()->enemyTypes, enemy->row().type))
        Buff::createBuff(weather()->enemyBuff, 0, *enemy, true);
}

bool enterDailyCity(float fade) {
    const RoleCityFight& fights = role<RoleCityFight>();
    const std::optional<City> city = dailyCities.city(fights.fightPve.chapterId, fights.fightPveCityId);
    // Without such a city the present scene stays, and the caller gets false.
    if (city) stage::director().replace(stage::create<FightPveFightScene>()->open(*city), fade);
    return bool(city);
}
const Battle battle{FightKind::DailyCityFight, [] { return enterDailyCity(0); }, PveFightScene::endForLogOut};

}    // namespace

void GameMainScene::startFightPve() {
    constexpr ResourceType pveBattle = 3;
    goToBattle(FightKind::DailyCityFight, ResourceLoaderLayer::scene(pveBattle));
}

// A restart is a new scene, so nothing of the old fight carries over but what the player model and
// the user defaults hold.
void GameMainScene::restartFightPveGame() { enterDailyCity(0.5f); }
