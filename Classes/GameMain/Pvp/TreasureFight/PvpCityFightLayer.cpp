// A raid: its map in a scroll view, what the won stages add up to, and the sweep of the first three cities.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/TreasureFight/PvpCityCheng.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "base/Lookup.h"

// Draws the current raid from raidState() and starts its reset and its sweep. setZhangData puts
// the drawn map into the scroll view when the map changes, then fills the totals and the stages.
// The reset and the sweep pass their checks, ask the player where needed and send a request. The
// replies come back through redrawRaidMap, refreshRaidTotals and sweepRaidMap, which do nothing
// unless the page is shown. The sweep can pass through chooseCheng twice, with the drawing of
// opponents in between.
constexpr ConsumeTipsType resetEarly = 40, sweepCities = 80;
// The text is the stage name that menuCallbackReset hands to pay; here it is put into the
// question.
static void fillReset(ConsumeGroup& group, const Pay& ask) { group.complete("chengming", ask.data.text); }
static void fillSweep(ConsumeGroup& group, const Pay& ask) { group.complete("baowusaodangname", ask.data.text); }
static const ConsumeKinds questions{{.kind = resetEarly, .group = "RaidQuestions.duobaochongzhi", .fill = fillReset},
                                    {.kind = sweepCities, .group = "RaidQuestions.baowusaodang", .fill = fillSweep}};

class PvpCityFightLayer : public Screen<PvpCityFightLayer> {
public:
    static void describe(Spec&);
    void setZhangData();
    void updateBaseData();
    void chooseCheng();
    void playPassEffect(int city, int stage) {
        if (map_) map_->playPassEffect(city, stage);
    }
    void playDuoBaoSDpasst() {
        if (map_) map_->playDuoBaoSDpasst();
    }

private:
    void initIntroduce();
    void menuCallbackBack() { mainScene().enterPvpCityChooseLayer(); }
    void menuCallbackHelp() { mainScene().enterPvpCityHelp(); }
    void menuCallbackDropPreview() { mainScene().enterPvpCityDrop(); }
    void moreClick() { mainScene().enterPvpCityFightBuff(); }
    void menuCallbackReset();
    void menuSaodang();
    void reset() { mainScene().NCAskDuoBaoReset(raidState().zhangId); }

    int shownMap_ = 0;
    // Held weakly, so it has to be tested before use; shownMap_ alone doesn't tell that the drawn
    // map still exists.
    Weak<PvpCityCheng> map_;
    BIND(Label, Buff, CityNum)
    BIND(NewScrollView, svMap)
    BIND(Node, saodangTips)
};
SCREEN(PvpCityFightLayer)

void PvpCityFightLayer::describe(Spec& s) {
    s.click("menuCallbackBack", &Self::menuCallbackBack)
        .click("menuCallbackHelp", &Self::menuCallbackHelp)
        .click("menuCallbackDropPreview", &Self::menuCallbackDropPreview)
        .click("moreClick", &Self::moreClick)
        .click("menuCallbackReset", &Self::menuCallbackReset)
        .click("menuSaodang", &Self::menuSaodang);
}

void GameMainScene::enterPvpCityFightLayer() {
    if (auto* s = page<PvpCityFightLayer>()) {
        setCurrentLayerState(Page::RaidMap);
        s->setVisible(true);
        showBar(true);
        s->setZhangData();
    }
}

void GameMainScene::setDuoBaoPassEffect(int city, int stage) {
    if (auto* s = live<PvpCityFightLayer>()) s->playPassEffect(city, stage);
}
void GameMainScene::setDuoBaoSDpass() {
    if (auto* s = live<PvpCityFightLayer>()) s->playDuoBaoSDpasst();
}

void redrawRaidMap() {
    if (auto* s = shownScreen<PvpCityFightLayer>()) s->setZhangData();
}
void refreshRaidTotals() {
    if (auto* s = shownScreen<PvpCityFightLayer>()) s->updateBaseData();
}
void sweepRaidMap() {
    if (auto* s = shownScreen<PvpCityFightLayer>()) s->chooseCheng();
}

// ---- How it draws itself

void PvpCityFightLayer::setZhangData() {
    const int map = raidState().zhangId;
    // The drawn map is kept while the raid stays on it, and built again when the id differs or the
    // old one is gone.
    if (map != shownMap_ || !map_) {
        map_ = PvpCityCheng::ofMap(map);
        // An unknown map ends here before shownMap_ is set, and as map_ is empty the next call
        // tries again.
        if (!map_) return;
        svMap->setContainer(map_.get());
        svMap->setDirection(ScrollView::Both);
        shownMap_ = map;
    }
    updateBaseData();
    initIntroduce();
    map_->setZhangData();
}

void PvpCityFightLayer::updateBaseData() {
    // Under the key raid::wonStages lies the bonus for the number of won stages, apart from the
    // single kinds of buff.
    const int bonus = valueIn(raid::buffsOn(raidState()), raid::wonStages);
    CityNum->setString("%d", raid::wonOn(raidState()));
    Buff->setString("%d%%", bonus);
    saodangTips->setVisible(raidState().canSkip);
}

void PvpCityFightLayer::initIntroduce() {
    const auto point = [](Self* s) {    // at the first stage, while the map shows it
        // The state is looked at when the callback runs, not when it is made: by then the map may
        // be gone or a stage won.
        if (s->map_ && s->shownMap_ == 1 && raid::wonOn(raidState()) == 0) pointAt(*s->map_->firstStage());
    };
    // The steps are chained: the first picture, then this second one, then the pointer. point is
    // captured by value because it is a local that ends with this method.
    const auto second = [point](Self* s) { showIntroduction("newHandUI/instruction/intrPic_baowu3.png", {s, point}); };
    showIntroductionOnce("PvpCityFightLayerIntrPic", "newHandUI/instruction/intrPic_baowu2.png", {this, second});
}

// ---- The reset

void PvpCityFightLayer::menuCallbackReset() {
    const std::vector<int> cities = raid::citiesOf(raidState().zhangId);
    if (cities.empty()) return;
    if (!raid::isTouched(raidState())) return toast("DUOBAO_UNTOUCHED");
    // With the main stage of the last city conquered the raid is complete, and the reset needs no
    // question. Earlier than that the player is asked, and the question names that last stage.
    if (raid::stageOf(raidState(), cities.back(), raid::mainStage).conquered) return reset();
    pay({.kind = resetEarly, .data = nameOfStage(cities.back(), raid::mainStage)}, {this, &Self::reset});
}

// ---- The sweep: an opponent in each city, a token for each, and it begins

void PvpCityFightLayer::menuSaodang() {
    const std::vector<int> cities = raid::citiesOf(raidState().zhangId);
    if (cities.size() < raid::sweptCities) return;
    // The sweep is for an untouched raid: a single won stage rules it out. The refusals come
    // before the question, so he isn't asked about a sweep he can't have.
    if (raid::wonOn(raidState()) > 0) return toast("DUOBAOSAODANG_NOCITY");
    if (!raidState().canSkip) return toast("DUOBAOSAODANG_NOTYET");
    if (!bagRoom(0)) return;
    // The question names the last stage that the sweep reaches; with three swept cities that is
    // the one at index 2.
    pay({.kind = sweepCities, .layer = 1, .data = nameOfStage(cities[raid::sweptCities - 1], raid::mainStage)},
        {this, &Self::chooseCheng});
}

void PvpCityFightLayer::chooseCheng() {
    const raid::State& state = raidState();
    const std::vector<int> cities = raid::citiesOf(state.zhangId);
    if (cities.size() < raid::sweptCities) return;
    // Each swept city needs an opponent before the tokens are counted. This request starts the
    // drawing; showOpponent goes on with it and calls back here through sweepRaidMap when none is
    // missing.
    if (cityWithoutOpponent()) return mainScene().NCAskDuoBaoChangeHero(state.zhangId, cities.front(), raid::mainStage, true);
    int tokens = 0;
    // A stage that was already fought needs no new token: if one of three was fought, the sum is
    // 2, and a player with 1 token is sent to buy more.
    for (size_t i = 0; i < raid::sweptCities; ++i) tokens += !raid::stageOf(state, cities[i], raid::mainStage).fought;
    if (tokensHeld() < tokens) return mainScene().enterPvpCityNeedCZL();
    // One request covers the whole sweep; the true at its end marks it as such, where a single
    // fight sends false.
    mainScene().NCAskDuoBaoFight(state.zhangId, cities.front(), raid::mainStage, true);
}
