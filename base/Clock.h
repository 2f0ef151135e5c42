// Time and chance for whoever drives the game himself: tests and play scripts.
#pragma once

// The wall clock goes on by so much. Whoever plays faster than time passes calls it with each frame, so that countdowns,
// days and events follow the game.
void passTime(double seconds);

// Sets the wall clock to Wednesday, 7 January 2026, 10:00 in UTC+8. From then on only passTime moves it.
void driveClock();
bool clockIsDriven();

void seedRandom(unsigned);    // the machine's random numbers, on the calling thread
