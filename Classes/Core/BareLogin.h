// The way into the game without a login screen, until there is one.
#pragma once

#include <string>

// Connects, logs the account in, makes it a role when it has none, and shows the city once the player is there.
void enterGame(const std::string& address, uint16_t port, const std::string& account);
