// A dialog with the player's line-up, in which two taps swap two heroes. Its layout embeds the cells as jifang1 to jifang8.
#pragma once

#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/kit/TwoPicks.h"
#include "protocol/hero.h"

class SwapBoard : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) { s.reply(&SwapBoard::swapped); }
    void touchLayer() override { letGo(); }    // a tap outside doesn't close it

protected:
    virtual void showLineUp();
    virtual void swapped(const STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE&) { showLineUp(); }
    void letGo();    // of a hero who was tapped

private:
    void choose(PVPHeroContrastListItem*);
    void mark();

    TwoPicks picks_;
    BoundList<PVPHeroContrastListItem> own{*this, "jifang%d", 1, 8};
};
