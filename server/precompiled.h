// What nearly every answer of the server needs, compiled once.
#pragma once
#include "base/precompiled.h"

#include "server/Answers.h"
#include "server/Clock.h"
#include "server/Hooks.h"
#include "server/goods.h"
