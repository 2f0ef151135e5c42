// Openers whose screens aren't built yet only log their names.
#pragma once

#include <string>
#include <vector>

// Those that somebody has called since this was asked last.
std::vector<std::string> takeUnbuiltOpeners();
