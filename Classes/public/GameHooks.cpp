#include "Classes/public/GameHooks.h"

GameHooks game;
