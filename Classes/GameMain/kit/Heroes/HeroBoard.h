// A dialog with the player's heroes in their places, of which he drags one onto another to swap them. Its layout embeds the cells
// as jifang1 to jifang8.
#pragma once

#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"

namespace protocol {
struct STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE;
}

class HeroBoard : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec&);
    virtual void updateSelf() = 0;    // draws these heroes

protected:
    void loaded() override;

    // Places count from 1, and the first eight are these cells. Heirs may have others.
    virtual int placeAt(Point world) const;            // 0: none
    virtual int heroAt(int place) const;               // his id; 0: nobody who could be dragged
    virtual void swapPlaces(int first, int second);    // here the server swaps them in the line-up
    virtual void putAside(int /*place*/) {}            // its hero was let go over none

    BoundList<PVPHeroContrastListItem> own{*this, "jifang%d", 1, 8};

private:
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override { endDrag(); }
    void endDrag();
    void swapped(const STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE&) { updateSelf(); }

    int draggedPlace_ = 0;
    Weak<Sprite> dragged_;
};

// Here he arranges them for one purpose, and the line-up itself stays as it is.
class HeroOrderBoard : public HeroBoard {
public:
    void updateSelf() override;

protected:
    void swapPlaces(int first, int second) override;

    std::vector<int64_t> order_;    // uuids
};

std::vector<int64_t> lineUpUuids();    // of the player, in its order
