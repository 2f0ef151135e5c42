// What gives whoever wears it attack, armor, speed and HP.
#pragma once

#include "Classes/public/Item.h"
#include "Classes/public/ItemFightAttr.h"
#include "base/Whole.h"

// Derives the four whole-number values of a worn item from one getAttr(), which a subclass must
// supply. Each getter calls it anew, so it should give consistent results.
template<class T> class WornItem : public ItemOf<T> {
public:
    using ItemOf<T>::ItemOf;

    virtual ItemFightAttr getAttr() const = 0;
    int getAttack() const override { return toInt(getAttr().attack); }
    int getArmor() const override { return toInt(getAttr().armor); }
    int getSpeed() const override { return toInt(getAttr().speed); }
    int getHp() const override { return toInt(getAttr().hp); }
};
