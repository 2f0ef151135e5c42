/*
 * Builds the two screens that end a battle for a city and hands them out as plain nodes. Both
 * share one base, which takes the taps and answers the OK button by calling leave with a fixed
 * resource type. The makers set leave and the contents before they return the screen, and the
 * button relies on that, as it calls leave without a test.
 */
#include "Classes/GameMain/Pve/CityFight/results.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"

constexpr ResourceType backFromCityFight{1};

// S is the finished screen itself, passed on to Screen, so each end is bound as its own type while
// sharing button and touch handling.
template<class S> class CityFightEnd : public Screen<S> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &CityFightEnd::menuCallbackOk, "OkBtn"); }
    Callback<ResourceType> leave;

private:
    void loaded() override { this->setTouchEnabled(true); }
    bool ccTouchBegan(stage::Touch&) override { return this->isShown(); }    // nothing below hears a tap
    void menuCallbackOk() { leave(backFromCityFight); }

    Bound<MenuItem> OkBtn{*this, "OkBtn"};
};

class PveNewCityWinLayer : public CityFightEnd<PveNewCityWinLayer> {
public:
    void setData(const CityVictory&);

private:
    BIND(Label, starNumNow, timenow, starNumHistory, timeHistory)
    BIND(Node, NodeHistoryMost, bestrecord, winwords)
};
SCREEN(PveNewCityWinLayer)

class PveNewCityLoseLayer : public CityFightEnd<PveNewCityLoseLayer> {
public:
    void setRefusal(const std::string& words) {
        beaten->setVisible(words.empty());
        refusal->setString(words);
    }

private:
    BIND(Node, beaten)
    BIND(Label, refusal)
};
SCREEN(PveNewCityLoseLayer)

void PveNewCityWinLayer::setData(const CityVictory& v) {
    const auto timeOf = [](int seconds) { return textOf("PVE_NEW_TIME", seconds / 60, seconds % 60); };
    // More stars win, and with equal stars less time: 3 stars in 90 seconds beat 3 in 100. Equal
    // in both is no record.
    const bool record = v.stars > v.oldStars || (v.stars == v.oldStars && v.seconds < v.oldSeconds);
    starNumNow->setString("%d", v.stars);
    timenow->setString(timeOf(v.seconds));
    starNumHistory->setString("%d", v.oldStars);
    timeHistory->setString(timeOf(v.oldSeconds));
    NodeHistoryMost->setVisible(v.oldStars > 0);
    bestrecord->setVisible(record);
    winwords->setVisible(!record);
}

Node* makeCityWon(const CityVictory& victory, const Callback<ResourceType>& leave) {
    auto* screen = PveNewCityWinLayer::createInstance();
    screen->leave = leave;
    screen->setData(victory);
    return screen;
}

Node* makeCityLost(const Callback<ResourceType>& leave, const std::string& refusal) {
    auto* screen = PveNewCityLoseLayer::createInstance();
    screen->leave = leave;
    screen->setRefusal(refusal);
    return screen;
}
