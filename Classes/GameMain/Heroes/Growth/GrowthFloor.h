// A panel of the upgrade screen, below one of its tabs.
#pragma once

#include "Classes/public/ItemRef.h"
#include "base/Callback.h"

class GrowthFloor {
public:
    virtual ~GrowthFloor() = default;
    virtual void setShowByUUID(int64_t hero) = 0;    // all anew: nothing is chosen, nothing moves

    // What it tells its owner.
    Callback<> rises;    // it begins to show a step that takes its time
    Callback<> grown;    // a step is done

protected:
    Hero* hero() const;    // null when he is gone, or unknown to the tables

    HeroRef hero_;
};

void offerInMall(int mallRow);                        // nothing without that row
void tellWhereToGet(int itemId, int64_t heroUuid);    // from there a way leads back to him

namespace MallRow {
inline constexpr int StarMaterial = 202, StarItem = 203, ExpItem = 204;
}
