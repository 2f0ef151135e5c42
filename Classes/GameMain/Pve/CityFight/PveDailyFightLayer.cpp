// The daily city fight: a chapter whose cities open day by day. The lord rides to the one that the player taps.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/CityFightStatus.h"
#include "Classes/GameMain/Pve/CityFight/FightPveChapterCCB.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"

// Draws the map of the daily chapter and moves the lord over it. Opening or a new season goes
// through initData, which shows the status, loads the map and then looks for a newly opened city.
// A tap goes through selectCityCallback to the map's walk, and the map calls arriveCityCallback at
// its end, which opens the city's review. After a battle or a sweep, showCityReview redraws the
// cities and may start that same walk by itself. The map's calls count cities from 0, while city_
// and the role's data count them from 1.
class PveDailyFightLayer : public Screen<PveDailyFightLayer> {
public:
    static void describe(Spec& s) {
        s.click("backToTheCity", &Self::backToTheCity)
            .click("menuCallbackHelp", &Self::openIfRunning, {}, 0)
            .click("menuCallbackFamous", &Self::openIfRunning, {}, 1)
            .click("menuCallbackYZCM", &Self::openIfRunning, {}, 2)
            .click("menuCallbackRewardPreview", &Self::openIfRunning, {}, 3)
            .click("menuSaoDang", &Self::menuSaoDang)
            .hear(citiesSwept, &Self::showCityReview);
    }
    void initData(int secondsLeft);
    void showCityReview();
    void ShowOpenCity();
    void setHeroCenter();

private:
    // The view is moved after the rider five times a second, apart from the jumps that
    // setHeroCenter makes.
    void loaded() override { every(0.2f, &Self::updateHero); }
    void backToTheCity() { mainScene().enterMainPage(); }
    void updateHero();
    void loadMap();
    void openIfRunning(int screen);
    void menuSaoDang() { mainScene().enterDailyPveSweep(map_.get()); }
    void selectCityCallback(int city);
    void arriveCityCallback(int city);

    // Stays empty until loadMap has succeeded once, so the methods that draw on it test it first.
    Weak<FightPveChapterCCB> map_;
    int city_ = 0;    // where the lord stands, from 1
    BIND(CityFightStatus, status)
    BIND(NewScrollView, svMap)
    BIND(Sprite, spTitle)
};
SCREEN(PveDailyFightLayer)

// ---- How it opens

static bool runs() {
    if (isCityFightOpen(dailyCities)) return true;
    toast("PVE_NEW_TWO_TIME_OFF");
    // A refusal also leaves for the main page, so a caller has nothing more to do after false.
    mainScene().enterMainPage();
    return false;
}

void GameMainScene::OpenFightPveFightLayer(int secondsLeft) {
    if (!runs() || !levelFrom(cityfight::firstLevel, "PVE_FIGHT_HERO_LEVEL")) return;
    if (auto* s = page<PveDailyFightLayer>()) {
        setCurrentLayerState(Page::DailyCityFight);
        showBar(true);
        s->initData(secondsLeft);
        s->setVisible(true);
    }
}

// A live page isn't given to initData again: that would set city_ anew, and showCityReview must
// still find the city where the lord stood before the battle.
void GameMainScene::OutOfFightPve() {
    if (!live<PveDailyFightLayer>()) return OpenFightPveCityFight();
    auto* s = page<PveDailyFightLayer>();
    s->setVisible(true);
    s->showCityReview();
    setCurrentLayerState(Page::DailyCityFight);
}

void GameMainScene::setFightpveheroCenter() {
    if (auto* s = live<PveDailyFightLayer>()) s->setHeroCenter();
}

// A new season has another land.
void showDailyCities(bool newSeason) {
    auto* s = mainScene().live<PveDailyFightLayer>();
    // A new season needs the whole of initData, since the chapter and its map may differ.
    // Otherwise the loaded map is kept and just looks for a new city.
    if (s && newSeason) s->initData(secondsLeft(dailyCities));
    else if (s) s->ShowOpenCity();
}

// ---- Where the player is. Cities count from 1.

static int lastOpenCity() {
    // Stays 0 when no city is open. The highest id counts and not the number of open cities.
    int last = 0;
    for (const auto& [id, city] : role<RoleCityFight>().fightPve.cities)
        if (city.open) last = std::max(last, id);
    return last;
}
static int lastWonCity() {
    int last = 0;
    for (const auto& [id, city] : role<RoleCityFight>().fightPve.cities)
        if (city.open && city.stars > 0) last = std::max(last, id);
    return last;
}
// The city after the last one won, but no further than the last open one. With 3 won and 5 open it
// is 4; with 5 won and 5 open it stays 5. The inner max keeps the upper bound at 1 or more when
// nothing is open, as clamp needs bounds in order.
static int currentCity() { return std::clamp(plus(lastWonCity(), 1), 1, std::max(lastOpenCity(), 1)); }

// ---- How it draws itself

void PveDailyFightLayer::initData(int secondsLeft) {
    status->show(dailyCities, secondsLeft);
    // The map comes before ShowOpenCity, which does nothing without one.
    loadMap();
    ShowOpenCity();
}

void PveDailyFightLayer::loadMap() {
    const int chapter = role<RoleCityFight>().fightPve.chapterId;
    const FightPveChapterTableData* row = FightPveChapterTableData::getById(chapter);
    spTitle->setVisible(row);
    if (row) spTitle->initWithFile(row->title);
    FightPveChapterCCB* map = FightPveChapterCCB::loadChapterMap(chapter);
    // Without a map for the chapter, map_ and city_ keep their former values.
    if (!map) return;
    map_ = map;
    map->onCityTapped = {this, &Self::selectCityCallback};
    map->onArrived = {this, &Self::arriveCityCallback};
    svMap->setContainer(map);
    // The place is worked out from the victories, so a reload forgets where he had ridden in
    // between.
    city_ = currentCity();
    map->placeAt(city_ - 1);
    map->refresh();
    map->setfight(city_ - 1);
    // Has to follow placeAt, because it centres on the position that the hero has by then.
    setHeroCenter();
}

// After a battle or a sweep. A first victory sends him on to the next city.
void PveDailyFightLayer::showCityReview() {
    status->refresh();
    if (!map_) return;
    map_->refresh();
    // Reading the gate also resets it to -1, so a second call for the same victory finds nothing
    // and doesn't send him off again.
    const bool wasNew = std::exchange(role<RoleCityFight>().fightPveLastGate, -1) > 0;
    // If he stands in 3 and has just won it, currentCity is 4 and the map gets index 3. While 4 is
    // still closed, currentCity stays 3 and so does he.
    if (wasNew && starsOf(dailyCities, city_) > 0 && currentCity() != city_) selectCityCallback(currentCity() - 1);
}

// Once for each city.
void PveDailyFightLayer::ShowOpenCity() {
    const int newest = lastOpenCity();
    if (!map_) return;
    map_->refresh();
    // Nothing is shown if the newest city is already won or the saved number has reached it. With
    // no open city both sides are 0, and it ends here, too.
    if (lastWonCity() >= newest || userDefaults().getInt(Role::getFightPveOpenKey()) >= newest) return;
    map_->ShowOpen(newest);
    // Comes after loadMap has centred on the lord, so on opening the page the new city has the
    // last word.
    if (const Node* city = map_->cityButton(newest - 1)) map_->center(*svMap, city->getPosition(), 0);
}

void PveDailyFightLayer::setHeroCenter() {
    if (map_) map_->center(*svMap, map_->getHeroPosition(), 0);
}

void PveDailyFightLayer::updateHero() {
    if (map_) map_->followRider(*svMap);
}

// ---- What each tap does

void PveDailyFightLayer::openIfRunning(int screen) {
    using Opener = void (GameMainScene::*)();
    // The order must match the numbers 0 to 3 that describe gives to the four clicks.
    constexpr Opener openers[] = {&GameMainScene::OpenPveDailyHelp, &GameMainScene::enterPveDailyRankList,
                                  &GameMainScene::enterPveDailyRankListHistory, &GameMainScene::enterPveDailyReward};
    // Tested at the tap, since the fight may have closed while the page stood open.
    if (runs()) (mainScene().*openers[screen])();
}

// Whether the lord may go there. Else the player reads why not.
static bool CheckCamp(int id) {
    // Unlike runs, this leaves the player on the map.
    if (!isCityFightOpen(dailyCities)) {
        toast("PVE_Fight_FIGHT_CLOSE");
        return false;
    }
    if (!levelFrom(cityfight::firstLevel, "PVE_FIGHT_HERO_LEVEL")) return false;
    if (!valueIn(role<RoleCityFight>().fightPve.cities, id).open) {
        toast("PVE_FIGHT_CITY_NO_OPEN", id);
        return false;
    }
    // With 3 as the last one won, cities 1 to 4 pass, and 5 is refused with the name of 4. An open
    // city may thus still have to wait for those before it.
    const int next = plus(lastWonCity(), 1);
    if (id <= next) return true;
    if (const std::optional<City> city = cityOf(dailyCities, next)) toast("PVE_FIGHT_CITY_PASS_ID", city->name);
    return false;
}

void PveDailyFightLayer::selectCityCallback(int city) {
    // Taps are ignored while the map shows an opening. The index counts from 0, hence the 1 added
    // for CheckCamp.
    if (!map_ || map_->isOpening() || !CheckCamp(city + 1)) return;
    // No city has the index -1, so the mark is on none of them while he rides.
    map_->setfight(-1);
    map_->walk(city);
}

void PveDailyFightLayer::arriveCityCallback(int city) {
    if (!map_) return;
    // Changed on arrival and not at the tap, so during a ride it still names the city he left.
    city_ = city + 1;
    map_->refresh();
    map_->setfight(city);
    // Tested again, because the fight may have closed or the page been hidden during the ride.
    if (isShown() && CheckCamp(city + 1)) mainScene().OpenFightPveRereiw(city + 1);
}
