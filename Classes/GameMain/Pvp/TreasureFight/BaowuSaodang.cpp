// After a sweep: a buff for each of its three cities, all chosen together. It can't be left without.
#include "Classes/GameMain/Pvp/TreasureFight/BuffChoice.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"

// A row for one city with its buffs. It keeps only the id of the city and reads the stage from the
// raid state each time, so it compares with the current choice.
class BaowuSaodangCCB : public Screen<BaowuSaodangCCB> {
public:
    void setData(int city) {
        city_ = city;
        PlayerLv->setString(textOf("DUOBAOSAODANG_CityName", nameOfStage(city, raid::mainStage)));
        buffs->show(state());
    }
    // The stored choice is already marked when the row opens, so it doesn't count as a new one. If
    // choice 1 is stored, picking 0 or 2 passes, while 1 or nothing doesn't.
    bool isChosen() const { return buffs->picked() >= 0 && buffs->picked() != state().buffChoice; }
    int picked() const { return buffs->picked(); }

private:
    const raid::Stage& state() const { return raid::stageOf(raidState(), city_, raid::mainStage); }

    int city_ = 0;
    BIND(Label, PlayerLv)
    BIND(BuffChoice, buffs)
};
SCREEN(BaowuSaodangCCB)

class BaowuSaodang : public Screen<BaowuSaodang, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("sureClick", &Self::checkClose, "sure").click("close", &Self::checkClose, "btnclose");
    }
    void setData(int map);

private:
    void checkClose();

    BoundList<BaowuSaodangCCB> rows_{*this, "item%d", 1, raid::sweptCities};
};
SCREEN(BaowuSaodang)

void GameMainScene::enterPvpCityFightChooseSD(int map) {
    if (auto* s = showLocked<BaowuSaodang>(1, 110)) s->setData(map);
}

void BaowuSaodang::setData(int map) {
    const std::vector<int> cities = raid::citiesOf(map);
    // Stops at the shorter of the two lists, so a map with fewer cities than rows leaves the last
    // rows unfilled.
    for (int i = 0; i < std::min(rows_.size(), int(cities.size())); ++i) rows_[i]->setData(cities[size_t(i)]);
}

void BaowuSaodang::checkClose() {
    for (const auto& row : rows_)
        if (!row->isChosen()) return toast("DUOBAO_CHOOSE_BUFF");
    const std::vector<int> cities = raid::citiesOf(raidState().zhangId);
    // Without cities there is none to name in the request, so nothing is sent and the popup stays.
    if (cities.empty()) return;
    // One request carries the picks of all rows, in their order and counted from 0, under the
    // first city.
    mainScene().NCAskDuoBaoChangeBuff(raidState().zhangId, cities.front(), raid::mainStage, -1, true, rows_[0]->picked(),
                                      rows_[1]->picked(), rows_[2]->picked());
    mainScene().setDuoBaoSDpass();
    dismiss();
}
