/*
 * Builds a chapter's map from its table row, hangs a title under the button of each city it finds,
 * and keeps titles and buttons in step by index. refresh() then reads stars and open cities from
 * the player model, setfight() moves the mark of the present city, and ShowOpen() celebrates a
 * newly opened one. Indices start at 0, city ids at 1.
 */
#include "Classes/GameMain/Pve/CityFight/FightPveChapterCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"

class PveDailyTitleBG : public Screen<PveDailyTitleBG> {
public:
    void initdata(const City& city) { lblCity->setString(city.name); }
    void setzhangji(int stars) {
        zuijiazhanjicity10->setVisible(stars > 0);
        starNum->setString("%d", stars);
    }
    void setfight(bool on) { fight->setVisible(on); }

private:
    BIND(Label, lblCity, starNum)
    BIND(Node, zuijiazhanjicity10, fight)
};
SCREEN(PveDailyTitleBG)

FightPveChapterCCB* FightPveChapterCCB::loadChapterMap(int chapter) {
    const FightPveChapterTableData* row = FightPveChapterTableData::getById(chapter);
    if (!row) {
        logError("map", "FightPveChapterTableData not found id:%d", chapter);
        return nullptr;
    }
    auto* map = stage::create<FightPveChapterCCB>();
    map->initWithXml(row->mapFile);
    for (const ::City& city : dailyCities.cities(chapter)) {
        // The number of titles so far is the index of the next button. At the first city without a
        // button the loop ends, so a title's index has a button too, which refresh() relies on.
        const MenuItemImage* button = map->cityButton(int(map->titles_.size()));
        if (!button) break;
        auto* title = PveDailyTitleBG::createInstance();
        title->initdata(city);
        title->setPosition(button->getPosition() - Point{0, button->getContentSize().height / 2});
        map->addChild(title, 2);
        map->titles_.emplace_back(title);
    }
    map->setfight(-1);
    return map;
}

// Grey until they open, and darker until they are won.
void FightPveChapterCCB::refresh() {
    for (int i = 0; i < int(titles_.size()); ++i) {
        // Title 0 belongs to city 1.
        const int stars = starsOf(dailyCities, i + 1);
        if (titles_[size_t(i)]) titles_[size_t(i)]->setzhangji(stars);
        if (!valueIn(role<RoleCityFight>().fightPve.cities, i + 1).open) continue;
        colorCity(i);
        cityButton(i)->setColor(stars > 0 ? white : Color{180, 180, 180});
    }
}

void FightPveChapterCCB::setfight(int city) {
    // This takes an index, not a city id: 0 marks the first city, and -1 matches none and clears
    // the mark.
    for (int i = 0; i < int(titles_.size()); ++i)
        if (titles_[size_t(i)]) titles_[size_t(i)]->setfight(i == city);
}

void FightPveChapterCCB::ShowOpen(int city) {
    const MenuItemImage* button = cityButton(city - 1);
    // While one celebration runs, a further call is dropped and its city isn't stored.
    if (opening_ || !button) return;
    opening_ = true;
    // Stored before the fireworks, so leaving the map midway doesn't lose it.
    userDefaults().setInt(Role::getFightPveOpenKey(), city);
    constexpr float withTheBanner = 0.44f;
    celebrate(button->getPosition(), "UI/CityFight/opened.png", withTheBanner, {this, [](FightPveChapterCCB* map) {
                                                                                    map->opening_ = false;
                                                                                    mainScene().setFightpveheroCenter();
                                                                                }});
}
