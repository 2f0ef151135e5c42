// Proposes names for roles.
#pragma once

#include <string>

struct NamesManager {
    static std::string getName(bool female);    // a family name and a given name, drawn by their weights
};
