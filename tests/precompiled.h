// What every test program needs, compiled once.
#pragma once
#include <gtest/gtest.h>
#include "base/precompiled.h"
