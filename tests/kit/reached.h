// Where a button has led, whether or not that screen is built yet.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/Unbuilt.h"

#include <algorithm>

// The page is up, or its opener's stand-in has been called since this was asked last.
inline bool reached(GameMainLayerState page, const std::string& opener) {
    const std::vector<std::string> unbuilt = takeUnbuiltOpeners();
    return mainScene().m_nLayerState == page || std::ranges::count(unbuilt, opener);
}
