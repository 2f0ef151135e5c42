// A notice above everything, until the player taps it away. The game goes on meanwhile; a second one waits for its turn.
#pragma once

#include <string>

void showMessageBox(const std::string& title, const std::string& text);
bool isMessageBoxOpen();
