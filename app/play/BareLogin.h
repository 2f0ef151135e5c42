// The way into the game without the login's screens: for tests, play scripts and measurements.
#pragma once

#include <string>

// Connects, logs the account in, makes it a role when it has none, and shows the city once the player is there.
void enterGame(const std::string& address, uint16_t port, const std::string& account);

bool reachCity();    // plays on until it shows; false when that takes more than ten seconds of the game
