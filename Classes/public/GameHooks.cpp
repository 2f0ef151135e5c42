#include "Classes/public/GameHooks.h"

constinit GameHooks game;    // others set it before main
