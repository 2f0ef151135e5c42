// A strip of the heads of a line-up, from which the player picks a hero. Pages embed it, 600 x 120:
// <include file="UI/FightHeroListLayer"/>. It hears taps only while the main scene is on the page that it was filled for.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/Kinds.h"

namespace protocol {
struct Ranklist_Hero_Details;
}
class FightHeroHead;

class FightHeroListLayer : public Screen<FightHeroListLayer> {
public:
    // Unless `ownOnly`, a free place follows the heroes, or the next locked one.
    void initData(GameMainLayerState page, int chooseIndex, bool ownOnly);
    void initOtherData(GameMainLayerState page, const std::vector<protocol::Ranklist_Hero_Details>&);    // another player's
    void turnToChooseHeroPos(int index);    // marks it, and scrolls there
    // Gets the place from 0, also the free one. Without it a tap opens that hero on the line-up or among the gems.
    void setChooseCallback(const Callback<int>& chosen) { chosen_ = chosen; }

private:
    void loaded() override;
    void begin(GameMainLayerState);
    FightHeroHead& addHead();
    void addNextPlace();
    void setChooseIcon(int index);

    bool ccTouchBegan(stage::Touch&) override;
    void clickHeroHead(int index);

    GameMainLayerState page_;
    Callback<int> chosen_;
    BIND(NewScrollViewV2, m_FightHero)
};
