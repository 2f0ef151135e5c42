// The two ends of a battle for a city.
#pragma once

#include "Classes/GameMain/kit/Results/DuelResult.h"

struct CityVictory {
    int stars, seconds, oldStars, oldSeconds;    // old: the best before, 0 for none
};
stage::Node* makeCityWon(const CityVictory&, const Callback<ResourceType>& leave);
stage::Node* makeCityLost(const Callback<ResourceType>& leave, const std::string& refusal);    // "": he was beaten
