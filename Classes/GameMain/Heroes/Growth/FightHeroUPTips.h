// Asks whether universal materials may go into an awakening or a star. No screen opens it.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class FightHeroUPTips : public Screen<FightHeroUPTips, PopLayerInterface> {
public:
    enum Purpose { Awakening, Stars };

    static void describe(Spec&);
    void setData(int purpose, const std::array<int, 4>& countsByRarity);
    void setCallBack(const Callback<>& agreed) { agreed_ = agreed; }    // after the opener; it runs once

private:
    void loaded() override { setOperatorState(); }
    void agree();

    Callback<> agreed_;
    BIND(Label, lbl, lblName1, lblName2, lblOK)
};
