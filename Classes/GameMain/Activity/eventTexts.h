// How events tell their times, and that they are over.
#pragma once

#include "Classes/GameMain/kit/periods.h"

// Both go on below zero.
std::string daysText(int rest);           // "0d 05:03:09"
std::string daysOrHoursText(int rest);    // without the days on the last

bool orClosed(bool open);    // hands it on, and tells the player when it is false
