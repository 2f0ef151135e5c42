// A painted land with cities along one road, on which the lord rides. What a city stands for is its heirs' matter.
#pragma once

#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/Screen.h"

class NewScrollView;
struct GateFile;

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
    int riderFigure() const { return figure_; }
    void placeAt(int city);
    void walk(int city);
    void walkShowPath(int city);             // slowly, after the way there has been marked out
    void ShowWin(const Callback<>& done);    // banner and fireworks, where he stands
    void halt();                             // ends a ride at its goal, without telling anybody
    void loadRider();                        // anew, when the player has changed sex

    Callback<int> onCityTapped, onArrived;

    // ---- In the view that holds it
    void center(NewScrollView&, Point onMap, float seconds);    // not far from the middle is near enough
    void followRider(NewScrollView&);                           // several times a second

protected:
    // A banner comes from the right, stays and goes, and fireworks rise behind it.
    void celebrate(Point at, const char* banner, float fireworksAfter, const Callback<>& done);
    virtual void showCompanion(bool) {}    // what stands beside the lord while he rests

    // A layout may bring the land and its cities itself. Then a file gives only the road.
    void adoptBackground(Sprite&);
    void addCity(MenuItemImage&);
    void finishLayout(const std::string& roadFile);

private:
    struct City {
        Weak<MenuItemImage> button;
        int point = -1;    // of the road
    };
    void layRoad(const GateFile&);
    void ride(int city, float delay, float speed);
    int pointOfCity(int city) const;    // -1, with a line in the log, when there is none
    void rest();
    void onArriveCity();

    std::string backgroundFile_;
    Weak<Sprite> background_;
    std::vector<City> cities_;
    std::vector<Point> road_;
    std::vector<bool> marked_;    // by point: he has been there, or a stone shows it
    int figure_ = 0;
    Ref<GameObjAvataSpine> rider_ = GameObjAvataSpine::create();
    State state_ = State::Idle;
    int point_ = 0, goal_ = 0;    // where he is on the road, and the city that he rides to
};
