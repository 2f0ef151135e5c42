// Sweeps: whoever has won a city well enough in an earlier season may take it again for ingots, several at once.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/kit/Results/SweepRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "stage/Timeline.h"

// ================================================================ Rules

namespace {
// Lets the player choose cities to sweep, sends them off and then shows what came of it. stateOf
// puts each city in one of three states, which decide how its cell looks and whether it can be
// chosen. The choice lives in the cells themselves, and calculateInfo works out price and
// remaining sweeps from them after a change. sureBtn writes the chosen ids to the role's
// sweptCities, and the result page later reads that same list, so it must stay as it is between
// the two.
enum class CityState { Sweepable = 1, Conquered, Locked };
}

// The order of the tests matters. Stars make a city conquered at once; without them it is locked
// unless the record allows a sweep; and one that has the captured flag counts as conquered. A
// captured city whose record doesn't allow a sweep is therefore locked.
static CityState stateOf(const CityMode& mode, const City& city) {
    const RoleCityFight& fights = role<RoleCityFight>();
    if (starsOf(mode, city.id) > 0) return CityState::Conquered;
    if (!recordAllowsSweep(mode, city)) return CityState::Locked;
    const bool captured =
        mode.daily ? valueIn(fights.fightPve.cities, city.id).captured : valueIn(fights.newPve.gates, city.id).captured;
    return captured ? CityState::Conquered : CityState::Sweepable;
}

// The two modes use up their sweeps separately, but against the same daily number.
static int sweepsLeft(const CityMode& mode) {
    const RoleCityFight& fights = role<RoleCityFight>();
    return leftOf(cityfight::sweepsADay, mode.daily ? fights.fightPve.sweeps : fights.newPve.sweeps);
}

// ================================================================ A city

class PveNewCitySaoDangCCD : public Screen<PveNewCitySaoDangCCD> {
public:
    static void describe(Spec& s) { s.click("buttonClick", &Self::buttonClick, "button"); }
    void setType(const City&, CityState);
    // The arrow is the choice: there is no other flag, so whatever hides it also takes the city
    // out of the price and the request.
    void choose(bool on) { Arrow1->setVisible(on); }
    bool isChosen() const { return Arrow1->isVisible(); }
    CityState state() const { return state_; }
    const City& city() const { return city_; }
    Callback<int> tapped;

private:
    void buttonClick() { tapped(city_.id); }

    City city_;
    CityState state_ = CityState::Locked;
    BIND(Sprite, City1)
    BIND(Label, CityName1)
    BIND(Node, Arrow1, Noget, kesaodang, yigongke)
    BIND(MenuItem, button)
};
SCREEN(PveNewCitySaoDangCCD, "PveNewCitySaoDangCCD", "PveDailySaoDangCCD")

void PveNewCitySaoDangCCD::setType(const City& city, CityState state) {
    // A copy of its own, because chosen hands out pointers to it. They hold until the cell gets
    // its next city.
    city_ = city;
    state_ = state;
    // Clears what was chosen when the page was last filled.
    choose(false);
    City1->initWithFile(city.picture);
    City1->setGrey(state == CityState::Locked);
    CityName1->setString(city.name);
    Noget->setVisible(state == CityState::Locked);
    kesaodang->setVisible(state == CityState::Sweepable);
    yigongke->setVisible(state == CityState::Conquered);
    // A locked city can still be tapped, so that cityTapped can tell the player why it is refused.
    button->setEnabled(state != CityState::Conquered);
}

// ================================================================ The choice

class PveNewCitySaoDang : public Screen<PveNewCitySaoDang, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::dismiss)
            .click("canselBtn", &Self::dismiss)
            .click("sureBtn", &Self::sureBtn)
            .hear(citySeasonBegan, &Self::dismiss);
    }
    void setData(const CityMode&);

private:
    using Cells = BoundList<PveNewCitySaoDangCCD>;
    void loaded() override { setOperatorState(); }
    // The two sets of cells differ in size: 10 for the new cities and 6 for the daily ones.
    const Cells& cells() const { return mode_->daily ? B : P; }
    std::vector<const City*> chosen() const;
    void calculateInfo();
    void cityTapped(int id);
    void sureBtn();

    const CityMode* mode_ = &newCities;
    // Set by calculateInfo and checked by sureBtn, so a change of the choice must be followed by
    // calculateInfo.
    int price_ = 0;
    BIND(Node, chibi, baizhan)
    BIND(Label, MonetNum, starNum, QiNum, Star, Star2)
    Cells P{*this, "P%d", 1, 10}, B{*this, "B%d", 1, 6};
};
SCREEN(PveNewCitySaoDang)

static void openSweep(const CityMode& mode) {
    if (!isCityFightOpen(mode)) return toast("ACTIVITY_CLOSED");
    if (auto* s = mainScene().pop<PveNewCitySaoDang>(1)) {
        s->setData(mode);
        s->setVisible(true);
    }
}
void GameMainScene::enterNewPveSweep() { openSweep(newCities); }
void GameMainScene::enterDailyPveSweep(FightPveChapterCCB*) { openSweep(dailyCities); }

// The three texts below are the same for all cities.
void PveNewCitySaoDang::setData(const CityMode& mode) {
    mode_ = &mode;
    chibi->setVisible(!mode.daily);
    baizhan->setVisible(mode.daily);
    int i = 0;
    for (const City& city : citiesOf(mode)) {
        QiNum->setString("%d", city.sweepStars);
        Star->setString("%d", city.stars);
        Star2->setString(textOf("SWEEP_RESULT_FEN", city.seconds / 60));
        // Cells are filled in the order of the list, while cityTapped finds them by id - 1. The
        // cities must therefore come as 1, 2, 3 and so on, without gaps.
        const auto& cell = cells()[i++];
        cell->setType(city, stateOf(mode, city));
        cell->tapped = {this, &Self::cityTapped};
    }
    // Comes last, because it counts the cells that are chosen, and setType has just cleared them.
    calculateInfo();
}

std::vector<const City*> PveNewCitySaoDang::chosen() const {
    std::vector<const City*> cities;
    for (const auto& cell : cells())
        if (cell->isChosen()) cities.push_back(&cell->city());
    return cities;
}

void PveNewCitySaoDang::calculateInfo() {
    // Added up anew each time, so choosing and dropping can't leave a remainder.
    price_ = 0;
    for (const City* city : chosen()) price_ += city->price;
    MonetNum->setString("%d", price_);
    // Shows what would be left after this sweep: with 5 left and 2 chosen it says 3, and it
    // doesn't go below 0.
    starNum->setString(textOf("HEROSTORYCOST", std::max(sweepsLeft(*mode_) - int(chosen().size()), 0), cityfight::sweepsADay));
}

// Cities go in their order: without one, those behind it go, too.
void PveNewCitySaoDang::cityTapped(int id) {
    const auto &cell = cells()[id - 1], &before = cells()[id - 2];
    const bool open = !mode_->daily || valueIn(role<RoleCityFight>().fightPve.cities, id).open;
    if (!open) return toast("PVE_FIGHT_CITY_NO_OPEN", id);
    // City 3 can be chosen if 2 is conquered or chosen along with it.
    if (id > 1 && before->state() != CityState::Conquered && !before->isChosen())
        return toast("PVE_FIGHT_CITY_PASS_ID", before->city().name);
    if (cell->state() != CityState::Sweepable) return toast("SWEEP_NOT_YET");    // with it, the server would refuse them all
    if (cell->isChosen()) {
        // With 2, 3 and 4 chosen, a tap on 3 drops 3 and 4 and leaves 2. Index id - 1 is the
        // tapped cell itself.
        for (int i = id - 1; i < cells().size(); ++i) cells()[i]->choose(false);
    } else if (int(chosen().size()) >= sweepsLeft(*mode_)) {
        return toast("SWEEP_NOTENOUGTH");
    } else {
        cell->choose(true);
    }
    calculateInfo();
}

void PveNewCitySaoDang::sureBtn() {
    // A reference to the role's own list, emptied before the first test, so that a refusal for
    // want of ingots leaves no cities of an earlier sweep in it.
    std::vector<int>& cities = role<RoleCityFight>().sweptCities;
    cities.clear();
    if (!holds(RV_YUANBAO, price_, "ZHENGSHOU_NO_YUANBAO")) return;
    for (const City* city : chosen()) cities.push_back(city->id);
    if (cities.empty()) return toast("SWEEP_NULL");
    // The choice was already held to this number, but the sweeps left may have changed since the
    // tap.
    if (sweepsLeft(*mode_) < int(cities.size())) return toast("SWEEP_NOTENOUGTH");
    // A sweep takes one point of the mode's energy for each city.
    if (Role::self()->GetRoleValue(mode_->energy) < int(cities.size())) return toast("PVE_NEW_NO_JINGLI");
    if (mode_->daily) mainScene().dailyPveSweepStart(cities);
    else mainScene().newPveSweepStart(cities);
}

// ================================================================ The result

class PveNewCitySaoDangResultCCB : public Screen<PveNewCitySaoDangResultCCB> {
public:
    static void describe(Spec& s) { s.timelines("Default Timeline"); }
    void show(const City& row) {
        city->initWithFile(row.picture);
        guanname->setString(row.name);
        star->setString("%d", row.stars);
        time->setString(textOf("SWEEP_RESULT_FEN", row.seconds / 60));
    }
    void playAnimation() {
        if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run("Default Timeline");
    }

private:
    BIND(Sprite, city)
    BIND(Label, guanname, star, time)
};
SCREEN(PveNewCitySaoDangResultCCB)

class PveNewCitySaoDangResult : public Screen<PveNewCitySaoDangResult, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss, "btnclose"); }
    void setData(const CityMode&);

private:
    void loaded() override { setOperatorState(); }
    void onUpdateTime();

    const CityMode* mode_ = &newCities;
    // Index of the next city in sweptCities, and so also the number of rows shown.
    size_t rows_ = 0;
    BIND(NewScrollViewV2, ScrollView)
    BIND(MenuItem, btnclose)
};
SCREEN(PveNewCitySaoDangResult)

void GameMainScene::enterSweepResult(int mode) {
    constexpr int ofNewCities = 1;
    if (auto* s = pop<PveNewCitySaoDangResult>(1)) {
        s->setVisible(true);
        s->setData(mode == ofNewCities ? newCities : dailyCities);
    }
}

void PveNewCitySaoDangResult::setData(const CityMode& mode) {
    mode_ = &mode;
    // Must be reset before onUpdateTime runs, or a second result would begin where the last one
    // ended.
    rows_ = 0;
    ScrollView->clearItem();
    every(0.5f, &Self::onUpdateTime);
    // Shows the first row at once instead of after half a second.
    onUpdateTime();
}

// One after the other, and then the end.
void PveNewCitySaoDangResult::onUpdateTime() {
    const std::vector<int>& cities = role<RoleCityFight>().sweptCities;
    if (rows_ < cities.size()) {
        auto* row = PveNewCitySaoDangResultCCB::createInstance();
        // The count goes up even if the city isn't found, so the run still comes to its end; that
        // row just keeps its default look.
        if (const std::optional<City> city = cityOf(*mode_, cities[rows_++])) row->show(*city);
        appendSweepRow(*ScrollView, row);
        row->playAnimation();
    } else {
        auto* end = PveGateEndCCB::createInstance();
        end->tapped = {this, &Self::dismiss};
        appendSweepRow(*ScrollView, end);
        // Without the stop, another end row would be added every half second. Three cities appear
        // at 0, 0.5 and 1 second, and the end at 1.5.
        stop(&Self::onUpdateTime);
    }
}
