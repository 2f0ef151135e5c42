// The way from a dialog into the mall.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"

enum class MallTab { Recharge = 1, Cards = 4 };

inline void openMall(MallTab tab) {
    mainScene().enterShangchengLayer();
    mainScene().selectMallTab(int(tab));
}
