// The three things in which a tower is strengthened, as its screens show them.
#pragma once

#include "Classes/public/TowerRules.h"

#include <string>

struct HeroJobTableData;

const HeroJobTableData* towerJob();    // name, picture and values of every tower; null without the row
std::string towerValueText(TowerAttribute, int step);
