// A painted land with cities along one road, on which the lord rides. What a city stands for is its heirs' matter.
#pragma once

#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/Screen.h"

class RoadMap : public NodeNameLayer {
public:
    enum class State { Idle, Riding, Celebrating };

    void initWithXml(const std::string& file);
    void setBGShow(bool);    // the picture is large: a hidden map lets go of it

    int cityCount() const { return int(cities_.size()); }
    MenuItemImage* cityButton(int city) const;    // null when there is no such
    void colorCity(int city);                     // they begin grey

    State state() const { return state_; }
    Point getHeroPosition() const { return rider_->getPosition(); }
    void placeAt(int city);
    void walk(int city);
    void ShowWin(const Callback<>& done);    // banner and fireworks, where he stands
    void halt();                             // ends a ride at its goal, without telling anybody
    void loadRider();

    Callback<int> onCityTapped, onArrived;

protected:
    virtual void showCompanion(bool) {}    // what stands beside the lord while he rests
    GameObjAvataSpine& rider() const { return *rider_; }

private:
    struct City {
        Weak<MenuItemImage> button;
        int point = -1;    // of the road
    };
    void addCity(stage::Menu&, const std::string& picture, Point at);
    int pointOfCity(int city) const;    // -1, with a line in the log, when there is none
    void rest();
    void onArriveCity();

    std::string backgroundFile_;
    Weak<Sprite> background_;
    std::vector<City> cities_;
    std::vector<Point> road_;
    Ref<GameObjAvataSpine> rider_ = GameObjAvataSpine::create();
    State state_ = State::Idle;
    int point_ = 0, goal_ = 0;    // where he is on the road, and the city that he rides to
};
