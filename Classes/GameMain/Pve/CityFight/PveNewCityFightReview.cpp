// A city before its battle: the enemies, the record, the line-up and, in the daily fight, the weather.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/Pve/CityFight/heroCells.h"
#include "Classes/GameMain/Pve/CityFight/tacticCells.h"
#include "Classes/GameMain/kit/Enemies/AssociationBattleRole.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"

// Prepares the player for one city's battle, for the new cities as well as the daily ones.
// openReview finds the city and its battle file, and InitWith draws everything from them and from
// the role's record. From there the player may change the line-up, change the weather through a
// request whose reply redraws it, or start the fight. The start checks cost, energy and heroes,
// closes this page and runs the battle, with the story before it unless that is skipped. mode_ and
// city_ decide throughout whose record, texts and saved keys are used.
class PveNewCityFightReview : public Screen<PveNewCityFightReview, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::dismiss)
            .click("NoAniButtonClick", &Self::NoAniButtonClick, "NoAniButton")
            .click("buzhenClick", &Self::buzhenClick, "buzhen")
            .click("tiaozhanClick", &Self::tiaozhanClick, "tiaozhan")
            .click("menuCallBackChange", &Self::menuCallBackChange)
            .hear(citySeasonBegan, &Self::dismiss)
            .reply(&Self::weatherChanged);
    }
    void InitWith(const CityMode&, const City&, const GateFile&);

private:
    void loaded() override;
    void showEnemies(const GateFile&);
    void showRecord(const City&);
    void showLineUp();
    void setWeather(int id);
    void updateCounterdown();

    void NoAniButtonClick() { NoAniSelect->setVisible(!NoAniSelect->isVisible()); }
    void buzhenClick();
    void menuCallBackChange();
    void tiaozhanClick();
    void weatherChanged(const STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_RESPONSE&);
    std::string storyKey() const;

    // A pointer, so that InitWith can turn it to another mode. It isn't owned and must outlive the
    // page.
    const CityMode* mode_ = &newCities;
    int city_ = 0, weather_ = 0;
    BIND(Label, newcityname, starNum, time, lblWeather, lblme, lblother)
    BIND(NewScrollViewV2, guanqiaEnemy)
    BIND(Node, spLeft, spRight, NodeRecord, benci, SaoDangOk, gongkeOk, nodeWeather, nodeLand, tiaoguojuqing, NoAniSelect)
    BIND(Sprite, spWeather, spCity)
    BIND(MenuItem, buzhen, tiaozhan, NoAniButton)
    HeroPlaces hero{*this, "hero%d", 1, cityfight::heroPlaces};
    BoundList<PveNewZhanfaSkillCCB> zhanfa{*this, "zhanfa%d", 1, cityfight::tacticPlaces};
};
SCREEN(PveNewCityFightReview, "PveNewCityFightReview", "PveDailyCityFightReview")

static void openReview(const CityMode& mode, int id) {
    const std::optional<City> city = cityOf(mode, id);
    // Without a city the file is a default one. The city is dereferenced further down on the
    // strength of the test for levels, so a default file must have none.
    const GateFile file = city ? GateFile::read(city->battleFile) : GateFile();
    if (mode.daily && !city && !citiesOf(mode).empty()) return;    // the chapter is too short for it
    if (!file.levels) return toast(textsOf(mode).noData);
    if (auto* s = mainScene().pop<PveNewCityFightReview>(1, mode.daily ? 144 : 133)) {
        s->m_bPopAction = false;
        s->InitWith(mode, *city, file);
        s->setVisible(true);
    }
}
void GameMainScene::OpenNewPveRereiw(int city) { openReview(newCities, city); }
void GameMainScene::OpenFightPveRereiw(int city) { openReview(dailyCities, city); }

void PveNewCityFightReview::loaded() {
    setOperatorState();
    // The arrows are set by polling the list's offset, so no scroll event is needed.
    every(0, &Self::updateCounterdown);
}

// ---- How it draws itself

void PveNewCityFightReview::InitWith(const CityMode& mode, const City& city, const GateFile& file) {
    // Mode and city come first, because the record, the line-up and storyKey below are looked up
    // by them.
    mode_ = &mode;
    city_ = city.id;
    newcityname->setString(city.name);
    showEnemies(file);
    showRecord(city);
    showLineUp();
    nodeWeather->setVisible(mode.daily);
    nodeLand->setVisible(!mode.daily);
    spCity->initWithFile(city.picture);
    if (mode.daily) setWeather(weatherOf(city.id));
    // The key is true by default, which means that the story hasn't been seen. The choice to skip
    // it appears once tiaozhanClick has saved false.
    tiaoguojuqing->setVisible(!userDefaults().getBool(storyKey(), true));
}

void PveNewCityFightReview::showEnemies(const GateFile& file) {
    // Adds up the releases of all levels by enemy. If enemy 7 comes twice on one level and once on
    // another, it gets a single cell with 3. The map also puts the cells in the order of the ids.
    std::map<int, int> counts;
    for (const auto& [level, releases] : *file.levels)
        for (const GateFile::Release& release : releases) ++counts[release.enemyId];
    guanqiaEnemy->clearItem();
    for (const auto& [enemy, count] : counts) {
        auto& cell = addCell<AssociationBattleRole>(*guanqiaEnemy);
        cell.setData(enemy, count);
        cell.PveNewRoleBG->setVisible(true);
    }
    guanqiaEnemy->align({.flow = Flow::Across});
}

void PveNewCityFightReview::showRecord(const City& city) {
    const std::optional<CityRecord> record = recordOf(*mode_, city.id);
    const bool won = record && record->stars > 0;
    // In the new cities, a city without a record may still count as taken through its captured
    // flag. A record with no stars doesn't count.
    const bool taken = won || (!record && !mode_->daily && valueIn(role<RoleCityFight>().newPve.records, city.id).captured);
    NodeRecord->setVisible(won);
    gongkeOk->setVisible(taken);
    benci->setVisible(!taken);
    // A taken city gets no sweep mark, even if its record would allow one.
    SaoDangOk->setVisible(!taken && recordAllowsSweep(*mode_, city));
    starNum->setString(won ? std::to_string(record->stars) : "-");
    // 125 seconds become 2 minutes and 5 seconds.
    time->setString(won ? textOf(textsOf(*mode_).time, record->bestSeconds / 60, record->bestSeconds % 60)
                        : textOf("PVE_NEW_TIME_0"));
}

void PveNewCityFightReview::showLineUp() {
    const std::optional<CityRecord> record = recordOf(*mode_, city_);
    // A place beyond the end of a saved list counts as 0, the same as an empty place, so short
    // lists and a missing record clear the remaining cells.
    const auto idAt = [](const std::vector<int32_t>& places, int i) { return size_t(i) < places.size() ? places[size_t(i)] : 0; };
    for (int i = 0; i < hero.size(); ++i) hero[i]->setData(*mode_, record ? idAt(record->heroes, i) : 0);
    for (int i = 0; i < zhanfa.size(); ++i) zhanfa[i]->setData(*mode_, record ? idAt(record->tactics, i) : 0);
}

void PveNewCityFightReview::setWeather(int id) {
    // Kept even if the table has no such row, so the next change goes on from this id. Picture and
    // texts then stay as they were.
    weather_ = id;
    const FightPveTianQiTableData* row = FightPveTianQiTableData::getById(id);
    if (!row) return;
    spWeather->initWithFile(row->picture);
    lblWeather->setString(row->name);
    lblme->setString(row->texts[0]);
    lblother->setString(row->texts[1]);
}

// The arrows tell that there is more.
void PveNewCityFightReview::updateCounterdown() {
    // The offset falls from 0 to the least value as the list is scrolled. With a least value of
    // -300, an offset of 0 shows the right arrow, -100 both and -300 the left one.
    const float x = guanqiaEnemy->getContentOffset().x, least = guanqiaEnemy->minContainerOffset().x;
    const bool some = guanqiaEnemy->getItemCount() > 0;
    spLeft->setVisible(some && x < 0);
    spRight->setVisible(some && x > least);
}

// ---- What each tap does

void PveNewCityFightReview::buzhenClick() {
    if (mode_->daily) mainScene().OpenFightPveBuZhen(role<RoleCityFight>().fightPve.chapterId, city_);
    else mainScene().OpenNewPveBuZhen(city_);
}

// The next one of the table, and after the last the first. A refusal doesn't turn the cycle back.
void PveNewCityFightReview::menuCallBackChange() {
    const auto& all = FightPveTianQiTableData::dataMap;
    if (all.size() == 0) return;
    // Takes the first id above the present one, which needs the table in rising order. With ids 1,
    // 2 and 4, weather 2 leads to 4, and 4 finds none and starts again at 1.
    const auto next = std::ranges::find_if(all, [this](const auto& entry) { return entry.first > weather_; });
    weather_ = next == all.end() ? (*all.begin()).first : (*next).first;
    // The picture doesn't change yet; weatherChanged draws it when the reply has passed.
    request(STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_REQUEST{city_, weather_},
            {.wait = true, .log = "SendData NCS_ROLE_FIGHT_PVE_SET_TIANQI Error!"});
}

std::string PveNewCityFightReview::storyKey() const {
    // Daily cities have the same numbers in every chapter, so their key needs the chapter as well.
    return mode_->daily ? Role::getFightPveKey(role<RoleCityFight>().fightPve.chapterId, city_) : Role::getNewPveKey(city_);
}

void PveNewCityFightReview::tiaozhanClick() {
    const CityRecord record = recordToChange(*mode_, city_);
    const CityTexts& texts = textsOf(*mode_);
    // The three tests come before anything is saved or closed, so a refusal leaves the page as it
    // was.
    if (mode_->costOf(Role::self()->bag, record) > cityfight::capacityOf(record)) return toast(texts.tooDear);
    if (Role::self()->GetRoleValue(mode_->energy) < 1) return toast(texts.noEnergy);
    if (std::ranges::none_of(record.heroes, [](int id) { return id != 0; })) return toast(texts.noHero);

    // Must be read before the key is set to false below; otherwise a first visit would look like a
    // story already seen.
    const bool skipsStory = !userDefaults().getBool(storyKey(), true) && NoAniSelect->isVisible();
    // Chapter 2 and city 5 give story 2005; the new cities use their id alone.
    const int story = mode_->daily ? plus(product(role<RoleCityFight>().fightPve.chapterId, 1000), city_) : city_;
    // Holds the mode object itself and a copy of the city, and nothing of this page, because it
    // may run long after the page has closed.
    const Callback<> fight{&mainScene(), [&mode = *mode_, city = city_](GameMainScene* scene) {
                               chooseCityToFight(mode, city);
                               mode.daily ? scene->startFightPve() : scene->startNewPve();
                           }};
    userDefaults().setBool(storyKey(), false);
    dismiss();
    if (skipsStory) fight();
    else mainScene().enterHeroChat(story, fight);
}

// ---- What the reply does

void PveNewCityFightReview::weatherChanged(const STRUCT_NCS_ROLE_FIGHT_PVE_SET_TIANQI_RESPONSE& r) {
    if (!passed(r.result, {otherwise("PVE_FIGHT_WEATHER_ERROR")})) return;
    role<RoleCityFight>().fightPve.cities[city_].weather = r.weather;
    // Also sets weather_ to the id that the server sent, so the cycle goes on from there.
    setWeather(r.weather);
}
