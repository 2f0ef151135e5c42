// The wall clock goes on by so much. Whoever plays faster than time passes calls it with each frame, so that countdowns,
// days and events follow the game.
#pragma once

void passTime(double seconds);
