// The three things in which a tower is strengthened, as its screens show them.
#pragma once

#include "Classes/public/TowerRules.h"

#include <string>

std::string towerValueText(TowerAttribute, int level);
