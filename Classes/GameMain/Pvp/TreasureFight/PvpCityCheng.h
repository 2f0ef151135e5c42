// The drawn map of a raid: four cities in a chain, the first three with side stages, and the roads between them. Each of the four
// maps has a layout of its own, such as UI/PvpCityFightChangAn.
#pragma once

#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/widgets/Screen.h"

class NewScrollView;

// A place to fight for.
class RaidStage : public Screen<RaidStage> {
public:
    static void describe(Spec& s) { s.click("menuCallbackCity", &Self::menuCallbackCity, "miCity").timelines("cast"); }
    void show(const raid::State&, raid::Place);
    void showFight(bool on) { fight->setVisible(on); }
    void cast();    // plants the flag
    Node& button() const { return *miCity; }

    Callback<raid::Place> tapped;

private:
    void menuCallbackCity() { tapped(place_); }

    raid::Place place_{};
    BIND(MenuItemImage, miCity)
    BIND(Label, lblCity)
    BIND(Node, zhanling, fight)
};

class PvpCityCheng : public Screen<PvpCityCheng> {
public:
    static void describe(Spec& s) { s.file("PvpCityFightChangAn").timelines("rote1", "rote2", "rote3"); }
    static PvpCityCheng* ofMap(int map);    // null for an unknown one
    void setZhangData();
    void playPassEffect(int cityId, int stage);
    void playDuoBaoSDpasst();
    Node* firstStage() const { return &stages_[0][0]->button(); }

private:
    void loaded() override;
    void choose(raid::Place);
    void openWaiting(const raid::Front&);
    NewScrollView* view() const;
    Point offsetTo(raid::Place) const;    // that brings it to its place in the view
    void walkOn();

    int pass_ = 0;    // the city from which the road runs on
    BoundList<Node> roads_{*this, "rote_%d", 1, raid::cities - 1};
    BoundList<RaidStage> stages_[raid::cities] = {
        {*this, "city_1_%d", 0, 2}, {*this, "city_2_%d", 0, 2}, {*this, "city_3_%d", 0, 2}, {*this, "city_4_%d", 0, 0}};
};
