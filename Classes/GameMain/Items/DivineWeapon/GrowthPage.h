// The pages on which a divine weapon grows: by stars and stages, by awakening, by inscriptions and forging. The main view hosts
// them, and reads the replies to what they ask.
#pragma once

#include "Classes/GameMain/Items/DivineWeapon/weapons.h"
#include "Classes/public/ItemRef.h"

class GrowthPage {
public:
    virtual ~GrowthPage() = default;
    virtual void show(const ShenBing&) = 0;                             // as it is now
    virtual void celebrate(const ShenBing& weapon) { show(weapon); }    // a step has succeeded; it ends with show()
};

// So much of an item, of which the player may have less.
struct ItemCost {
    Bound<Sprite> icon;
    Bound<Label> number;
    int itemId = 0, count = 0;

    void show(int item, int needed);
    bool isMet() const;
    void tellSource() const;
};
