// A hero, his bonds and the stories of all his variants, as one list of 548 x 700. No page embeds it.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

class FightHeroStory : public Screen<FightHeroStory> {
public:
    void setData(int64_t uuid);

private:
    BIND(NewScrollViewV2, wjStory)
};
