// A hero's stars on the shared screen: screen->setStrategy(heroStarUpStrategy(hero, *screen)).
#pragma once

#include "Classes/GameMain/kit/Strengthen/IStrengthLayer.h"

std::unique_ptr<IStrengthStrategy> heroStarUpStrategy(int64_t hero, IStrengthLayer&);

bool starsWereFed(int result);    // of the server's answer; else he reads why not
