/*
 * Shows a raid map of cities, stages and roads, and moves the view across it. setZhangData redraws
 * it all from the raid state, scrolls to the current city and opens a choice of buffs if one is
 * due. Taps on the stages arrive in choose, with their place on the map. After a won fight
 * playPassEffect hides the way to the next city and walkOn reveals it again, with pass_ carrying
 * the city from one to the other.
 */
#include "Classes/GameMain/Pvp/TreasureFight/PvpCityCheng.h"

#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Timeline.h"
#include "stage/Touch.h"

SCREEN(RaidStage)
SCREEN(PvpCityCheng)

// ---- A stage

void RaidStage::show(const raid::State& state, raid::Place place) {
    constexpr Color closed{166, 166, 166};
    place_ = place;
    const raid::Stage& stage = raid::stageAt(state, place);
    const bool open = raid::isOpen(state, place);
    miCity->setColor(open ? white : closed);
    zhanling->setVisible(open && stage.conquered);
    // A closed stage is grey and has no mark. An open one shows that it is conquered or, if it is
    // a main stage, the flag of the fight.
    fight->setVisible(open && !stage.conquered && place.stage == raid::mainStage);
    const std::vector<int> cities = raid::citiesOf(state.zhangId);
    // A place holds the index of a city on this map, while names go by the city's id. An index
    // past the list gives an empty name.
    lblCity->setString(size_t(place.city) < cities.size() ? nameOfStage(cities[size_t(place.city)], place.stage) : "");
}

void RaidStage::cast() {
    zhanling->setVisible(true);
    if (auto* player = stage::timelineOf(this)) player->run("cast");
}

// ---- The map

PvpCityCheng* PvpCityCheng::ofMap(int map) {
    static constexpr const char* layouts[raid::maps] = {"UI/PvpCityFightChangAn", "UI/PvpCityFightZhuLu",
                                                        "UI/PvpCityFightTongGuan", "UI/PvpCityFight4"};
    // Maps count from 1 and layouts from 0, so map 4 reads layouts[3]. Any other number gives
    // null, as does a layout whose root is of another class, and the caller has to expect it.
    if (map < 1 || map > raid::maps) return nullptr;
    return dynamic_cast<PvpCityCheng*>(stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(layouts[map - 1]));
}

void PvpCityCheng::loaded() {
    for (const auto& city : stages_)
        for (const auto& stage : city) stage->tapped = {this, &Self::choose};
}

void PvpCityCheng::setZhangData() {
    const raid::State& state = raidState();
    const raid::Front front = raid::frontOf(state);
    for (int city = 0; city < raid::cities; ++city)
        for (int stage = 0; stage < stages_[city].size(); ++stage) stages_[city][stage]->show(state, {city, stage});
    // With 2 open, the roads 0 and 1 are shown.
    for (int road = 0; road < roads_.size(); ++road) roads_[road]->setVisible(road < front.open);
    // A negative focus would lie outside the stages, so the view then goes to the first city.
    if (NewScrollView* scroll = view()) scroll->setContentOffsetNew(offsetTo({std::max(front.focus(), 0), raid::mainStage}));
    openWaiting(front);
}

// Won stages whose buffs wait for a choice.
void PvpCityCheng::openWaiting(const raid::Front& front) {
    if (front.waiting.empty()) return;
    // A sweep leaves several choices, which one popup takes together. Otherwise just the last
    // waiting stage opens, and the ones before it have to wait for another call.
    if (front.isAfterSweep()) return mainScene().enterPvpCityFightChooseSD(raidState().zhangId);
    const raid::Place last = front.waiting.back();
    mainScene().enterPvpCityFightChoose(raid::citiesOf(raidState().zhangId)[size_t(last.city)], last.stage);
}

// ---- What a tap does

void PvpCityCheng::choose(raid::Place place) {
    const raid::State& state = raidState();
    const std::vector<int> cities = raid::citiesOf(state.zhangId);
    if (size_t(place.city) >= cities.size()) return;
    const int city = cities[size_t(place.city)];
    if (!raid::isOpen(state, place)) {
        // A main stage opens after the main stage of the city before, and any other stage after
        // that of its own city. So the main stage of city 2 names city 1 in the toast, while a
        // side stage there names city 2.
        const int before = std::max(place.stage == raid::mainStage ? place.city - 1 : place.city, 0);
        return toast("DUOBAO_CHENG_OPEN", nameOfStage(cities[size_t(before)], raid::mainStage));
    }
    // A negative opponent means that there is none yet, so the server is asked for one before the
    // fight can be entered.
    if (raid::stageAt(state, place).opponent < 0) mainScene().NCAskDuoBaoChangeHero(state.zhangId, city, place.stage, false);
    else mainScene().enterPvpCityFightChoose(city, place.stage);
}

// ---- How it moves

NewScrollView* PvpCityCheng::view() const { return dynamic_cast<NewScrollView*>(getParent()); }

// The nearer the last city, the further right and up the player looks on.
Point PvpCityCheng::offsetTo(raid::Place place) const {
    const NewScrollView* scroll = view();
    if (!scroll) return getPosition();
    // The share of the view at which the city comes to rest: city 1 at a fifth, city 2 at two
    // fifths, all others in the middle.
    const float share = place.city == 1 ? 0.2f : place.city == 2 ? 0.4f : 0.5f;
    const Node& button = stages_[place.city][place.stage]->button();
    const Size size = scroll->getViewSize();
    const Point target = scroll->convertToWorldSpace({size.width * share, size.height * share});
    // Both points are in world coordinates, and the map moves by the gap between them. With the
    // button at x 500 and the target at 300, it goes 200 to the left.
    return getPosition() + (target - button.convertToWorldSpaceAR({}));
}

// After a main stage the road runs on to the next city, where the flag of the next fight appears.
void PvpCityCheng::playPassEffect(int cityId, int stage) {
    const int city = raid::placeOf(raidState(), cityId);
    if (city < 0 || stage < 0 || stage >= stages_[city].size()) return;
    stages_[city][stage]->cast();
    // Side stages open no road, and after the last city there is none.
    if (stage != raid::mainStage || city == raid::cities - 1) return;
    // walkOn runs a second later and takes no argument, so the city waits here.
    pass_ = city;
    // The flag and the road are hidden at first, though the state may already show them, so that
    // walkOn can bring them in.
    stages_[city + 1][raid::mainStage]->showFight(false);
    roads_[city]->setVisible(false);
    runAction(Sequence::create({GuideActionBegin::create(), DelayTime::create(1), CallFunc::create(this, &Self::walkOn)}));
}

void PvpCityCheng::walkOn() {
    const raid::Place next{pass_ + 1, raid::mainStage};
    roads_[pass_]->setVisible(true);
    // The animations count from 1: the road out of city 0 is rote1.
    if (auto* player = stage::timelineOf(this)) player->run(format("rote%d", pass_ + 1));
    // Takes a copy of next, because it runs only after the scroll, when walkOn has long returned.
    const auto arrive = [next](Self* map) { map->stages_[next.city][next.stage]->showFight(true); };
    NewScrollView* scroll = view();
    // Without a scroll view there is no way to wait for, so the flag appears at once.
    if (!scroll) return arrive(this);
    scroll->runAction(Sequence::create(
        {NewScrollViewMoveTo::create(2, offsetTo(next)), GuideActionEnd::create(false), CallFunc::create(this, arrive)}));
}

void PvpCityCheng::playDuoBaoSDpasst() {
    // As an index, the number of swept cities points to the first city after them: with three
    // swept, 0 to 2, the view goes to 3.
    if (NewScrollView* scroll = view())
        scroll->runAction(NewScrollViewMoveTo::create(0.5f, offsetTo({raid::sweptCities, raid::mainStage})));
}
