// The list of what a hero may be fed for his stars, in rows of five. Taps choose from a stack, and take back.
#pragma once

#include "Classes/GameMain/kit/Strengthen/RapidTap.h"
#include "Classes/GameMain/widgets/Screen.h"

class NewScrollViewV2;

class FightHeroUPAll_starItemCCB : public Screen<FightHeroUPAll_starItemCCB> {
public:
    static void describe(Spec& s) {
        s.click("iconClick", &Self::iconClick).click("shanchuClick", &Self::shanchuClick, "shanchu");
    }
    void setData(int64_t uuid, int count);
    void setChosen(int);

    int64_t uuid() const { return uuid_; }
    int chosen() const { return chosen_; }
    int left() const { return total_ - chosen_; }

    Callback<FightHeroUPAll_starItemCCB&, int> wanted;    // so many more, or fewer; the owner decides by setChosen

private:
    void iconClick();
    void shanchuClick();

    int64_t uuid_ = 0;
    int total_ = 0, chosen_ = 0;
    RapidTap taps_{*this};
    BIND(Sprite, icon)
    BIND(Label, name, num)
    BIND(MenuItem, shanchu)
};
using StarMaterialCell = FightHeroUPAll_starItemCCB;

// With all that the player has. It answers the cells, in their order.
std::vector<Ref<StarMaterialCell>> fillWithStarMaterials(NewScrollViewV2&);
