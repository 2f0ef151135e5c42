// The picture of a battle: the city's ground with its strongholds, the troops on the roads, and where the player stands. It is
// drawn anew from the state whenever that changes.
#pragma once

#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/hud.h"
#include "Classes/GameMain/Guild/SiegeBattle/roads.h"

// 130 x 150, with its foot in the middle of its lower edge.
class SiegeStronghold : public Screen<SiegeStronghold> {
public:
    static void describe(Spec& s) { s.click("strongholdClick", &Self::tap, "picture"); }
    void show(const SiegeState&, const CFamilyCityFightCityAtlasInfo&);
    int atlasId() const { return atlasId_; }

    Callback<int> tapped;

private:
    void loaded() override;
    void tap() { tapped(atlasId_); }

    int atlasId_ = 0;
    BIND(MenuItemImage, picture)
    BIND(Label, name)
    BIND(Node, hand, fight)
    BIND(Siegelord_Fight_Status, status)
};

class SiegeMap : public NodeNameLayer {
public:
    static SiegeMap* create() { return stage::create<SiegeMap>(); }

    void enter(const SiegeState&, const Callback<int>& tapped);    // another city: its ground and strongholds
    void refresh(const SiegeState&);                               // strongholds, markers, and the way ahead
    void march(const SiegeState&, int secondsLeft);                // the troops, as this phase has them
    void tellTime(int secondsLeft);                                // over the player's head, while he chooses his move

    void showPanel(const CFamilyCityFightCityAtlasInfo&, bool canMove);    // or takes it away
    Siegelord_Fight_MoreInfo* panel() const { return panel_.get(); }
    SiegeStronghold* stronghold(int atlasId) const;    // null: there is no such
    void openPicker(Node* picker, int atlasId);        // over it; one at a time
    void closePicker();

private:
    Point inView(Point at, Size) const;    // moved so that all of it can be seen now
    void placeMarkers(const SiegeState&);
    void drawRoad(const SiegeState&);

    SiegeGround ground_;
    std::vector<Weak<SiegeStronghold>> strongholds_;
    std::vector<Weak<Sprite>> troops_, steps_;
    Weak<Sprite> self_, target_;
    Weak<Siegelord_Fight_Time> clock_;
    Weak<Siegelord_Fight_MoreInfo> panel_;
    Weak<Node> picker_;
};
