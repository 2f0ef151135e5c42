// What tests of the whole game need, compiled once.
#pragma once
#include <gtest/gtest.h>
#include "Classes/GameMain/scene/precompiled.h"
#include "server/precompiled.h"
#include "tests/Game.h"
