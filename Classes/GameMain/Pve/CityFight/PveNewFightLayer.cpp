// The new city fight: ten cities on one land, to be conquered in their order.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/CityFight/CityFightStatus.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"

// The land.
class PveNewCityFight : public Screen<PveNewCityFight> {
public:
    // Each of the ten city buttons leads to newPveReview with its own number, and the citiesSwept
    // signal redraws the land while it stands open.
    static void describe(Spec& s) {
        s.clickEach("menuCallbackCity%d", 1, 10, &Self::newPveReview).hear(citiesSwept, &Self::upData).timelines("moren");
    }
    void upData();

private:
    void newPveReview(int city);

    BoundList<Label> lblCity{*this, "lblCity%d", 1, 10}, starNum{*this, "starNum%d", 1, 10};
    BoundList<MenuItemImage> miCity{*this, "miCity%d", 1, 10};
    BoundList<Node> best{*this, "zuijiazhanjicity%d", 1, 10}, fight{*this, "fight%d", 1, 10};    // its record; the next one
};
SCREEN(PveNewCityFight)

class PveNewFightLayer : public Screen<PveNewFightLayer> {
public:
    static void describe(Spec&);
    void initData(int secondsLeft);
    void showSeason();
    void showCityReview();

private:
    void backToTheCity() { mainScene().enterMainPage(); }
    void openSweep() { mainScene().enterNewPveSweep(); }
    void openRewards() { mainScene().enterNewPveReward(); }
    void openPreview() { mainScene().enterNewPveReward2(); }
    void openRanks() { mainScene().enterPveNewRankList(); }
    void openHistory() { mainScene().aksEnterPveNewRankListHistory(); }
    void openHelp() { mainScene().OpenNewPveCityHelp(); }

    // The cell sits in svMap and initData replaces it, so this handle is weak and gets tested
    // before a later redraw.
    Weak<PveNewCityFight> land_;
    BIND(CityFightStatus, status)
    BIND(NewScrollViewV2, svMap)
};
SCREEN(PveNewFightLayer)

void PveNewFightLayer::describe(Spec& s) {
    s.click("backToTheCity", &Self::backToTheCity)
        .click("menuCallbackHelp", &Self::openHelp)
        .click("menuCallbackQice", &Self::openHistory)
        .click("menuCallbackReward", &Self::openRewards)
        .click("menuCallbackTop", &Self::openRanks)
        .click("menuCallbackRewardPreview", &Self::openPreview)
        .click("menuSaoDang", &Self::openSweep)
        .dot("TipGQHD", &cityRewardsWait);
}

// Below the needed level nothing past the gate runs. Otherwise the tips key is set and the hub's
// notification cleared before the page is fetched, so both happen even if no page comes back.
void GameMainScene::OpenNewPveFightLayer(int timeLeft) {
    if (!levelFrom(cityfight::firstLevel, "PVE_NEW_HERO_LEVEL")) return;
    userDefaults().setBool(Role::getNewPveTipsKey(), true);
    Role::self()->setActivityNotification(HubEntry::NewCities, false);
    if (auto* s = page<PveNewFightLayer>()) {
        s->initData(timeLeft);
        s->setVisible(true);
        showBar(true);
    }
}

void GameMainScene::OutOfNewPve() {
    // Coming back refreshes a page that is still alive without initData, so the map is neither
    // rebuilt nor scrolled down again. With no such page the way in starts over from
    // OpenNewPveCityFight.
    if (!live<PveNewFightLayer>()) return OpenNewPveCityFight();
    auto* s = page<PveNewFightLayer>();
    s->showCityReview();
    s->setVisible(true);
}

void showNewCities() {
    if (auto* s = mainScene().live<PveNewFightLayer>()) s->showSeason();
}

// ---- How it draws itself

void PveNewFightLayer::initData(int secondsLeft) {
    status->show(newCities, secondsLeft);
    svMap->clearItem();
    // clearItem has just dropped the land of an earlier visit, so land_ has to be set anew here;
    // the later redraws reach the map through it.
    land_ = &addCell<PveNewCityFight>(*svMap);
    land_->upData();
    svMap->align({});
    svMap->scrollContainerToBottom();
}

void PveNewFightLayer::showCityReview() {
    status->refresh();
    if (land_) land_->upData();
}

void PveNewFightLayer::showSeason() {
    status->show(newCities, secondsLeft(newCities));
    if (land_) land_->upData();
}

// Those behind the next one are grey.
void PveNewCityFight::upData() {
    // The count of conquered cities is also the zero-based index of the next one. With 3
    // conquered, index 3 (city 4) gets the marker and indexes 4 to 9 turn grey; with 10 conquered
    // there is neither marker nor grey.
    const int next = totalOf(newCities).cities;
    for (int i = 0; i < miCity.size(); ++i) {
        const std::optional<City> city = cityOf(newCities, i + 1);
        const int stars = starsOf(newCities, i + 1);
        if (city) lblCity[i]->setString(city->name);
        best[i]->setVisible(stars > 0);
        starNum[i]->setString("%d", stars);
        fight[i]->setVisible(i == next);
        miCity[i]->setColor(i > next ? Color{128, 128, 128} : white);
    }
}

// ---- What a tap does

void PveNewCityFight::newPveReview(int city) {
    // Counted from 1 here, unlike in upData. With 3 cities conquered next is 4, so cities 1 to 4
    // open, while a tap on city 7 names city 4 as the one to beat first. With ten conquered next
    // is 11 and no city is refused for its order.
    const int next = totalOf(newCities).cities + 1;
    if (!isCityFightOpen(newCities)) return toast("PVE_NEW_CLOSE");
    if (!levelFrom(cityfight::firstLevel, "PVE_NEW_HERO_LEVEL")) return;
    if (city <= next) return mainScene().OpenNewPveRereiw(city);
    const std::optional<City> before = cityOf(newCities, next);
    toast("PVE_NEW_CITY_PASS_ID", before ? before->name : "");
}
