// What the screens of the ascension share.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/AscensionRules.h"
#include "stage/Sprite.h"

#include <string>

inline constexpr int trainingButtonGlow = 100005;
inline constexpr HeroFlyHelpType potentialHelp{1}, trainingHelp{2};

Sitem_special trainingOf(int64_t hero);    // what he has saved; zeros without any
int stepOf(ascension::Value, int total);
std::string trainedText(ascension::Value, int amount);    // the speed is kept in hundredths: 1250 is "12.5", 1205 "12"

// The hero on his scenery, and the sign of his job. False without him.
bool showTrainee(int64_t hero, stage::Node& figure, stage::Sprite& job);

void returnToPotential(int64_t hero, GameMainLayerState returnState);
void openTraining(int64_t hero, GameMainLayerState returnState);
