// Beside a slot: the free heroes of one class, the strongest first. A tap on one places him; any tap closes it.
#pragma once

#include "Classes/GameMain/widgets/NodeNameLayer.h"

class HeroPickerItem;
struct FreeHero;

class HeroPicker : public NodeNameLayer {
public:
    static HeroPicker* create() { return stage::create<HeroPicker>(); }
    bool init() override;

    void setHeroList(std::vector<FreeHero>);
    void adjustPos(stage::Point slotPoint);
    int slot = 0;

    bool ccTouchBegan(stage::Touch&) override { return isShown(); }
    void ccTouchEnded(stage::Touch&) override;

private:
    std::vector<Ref<HeroPickerItem>> items_;
    Ref<stage::Label> title_;
    Ref<stage::Sprite> titleGround_;
};
