// The tab of the equipment's screen on which a piece is fed for its stars, 544 x 400.
#pragma once

#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/public/ItemRef.h"

namespace protocol {
struct STRUCT_NS_ROLE_ITEM_UP_STAR;
}

// As a MaterialTaker it owns the selection, and the material list works on it through the three
// overrides below.
class WeaponStarTab : public Screen<WeaponStarTab>, public MaterialTaker {
public:
    static void describe(Spec&);
    void show(int64_t equip);    // with nothing chosen

    Callback<> changed;    // the piece has

private:
    void loaded() override { bar_ = gauge(*expProgressSprite, Grow::Right); }
    void showOutlook();
    // Put off by a zero delay, so that the redraw does not run inside the notification itself.
    void bagChanged() { later(0, &Self::followBag); }
    void followBag();
    const Selection& selection() const override { return chosen_; }
    int addUUID(int64_t uuid, int count, bool tip) override;
    void removeUUID(int64_t uuid, int count) override;
    void addAll();
    // Precious materials in the choice make confirmUse ask first; send is the step that follows.
    void feed() { confirmUse(chosen_.holdsPrecious(), {this, &Self::send}); }
    void send();
    void tellOfStones();
    void fed(const protocol::STRUCT_NS_ROLE_ITEM_UP_STAR&);

    ItemRef<Equip> equip_;
    // What the list shows now; followBag compares it with a fresh reckoning to see whether a
    // redraw is due.
    std::vector<Stack> offers_;
    Selection chosen_;
    // Stars and main value before feeding, written by send and read by fed.
    int starsAtRequest_ = 0, valueAtRequest_ = 0;
    Gauge bar_;
    BIND(Node, starNodeMax, NodeStarBtn, NodeNULL, spAttrNext, heropreiewarrow1, star2b)
    BIND(Label, lblAttrName, lblAttrCur, lblAttrNext, lblNumStar1, lblNumStar2, lblyinbi, expNum)
    BIND(Sprite, expProgressSprite)
    BIND(MaterialList, list)
};
