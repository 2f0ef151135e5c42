// Four ways to grow, offered after a defeat. 560 x 150, for a paper ground:
//
//     <include name="stronger" file="UI/GetStronger" at="20 120"/>
//     stronger->chosen = {this, [](Self* s, Growth way) { s->leave(loadingTypeOf(way, true)); }};
#pragma once

#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/widgets/Screen.h"

enum class Growth { HeroClub, HeroLvUP, EquipAdd, EquipLvUp, HeroStar, HeroWake, EquipStar, EquipOn, HeroOn, Recharge };

std::array<Growth, 4> suggestedGrowth();              // for the player as he is, the most pressing first
ResourceType loadingTypeOf(Growth, bool fromDuel);    // leaves a battle for its screen
void openScreenOf(Growth);                            // where no battle has to be left

class GetStronger : public Screen<GetStronger> {
public:
    static void describe(Spec&);
    void setMenuShow();    // anew, for a screen that is shown again

    Callback<Growth> chosen;

private:
    void loaded() override;
    void choose(int growth);
    Node& buttonOf(Growth);

    std::array<float, 4> slotX_{};
    Weak<Node> shine_;
    BIND(Node, Btn_HeroClub, Btn_HeroLvUP, Btn_EquipAdd, Btn_EquipLvUp, Btn_HeroStar, Btn_HeroWake, Btn_EquipStar, Btn_EquipOn,
         Btn_HeroOn, Btn_Recharge)
};
