// How each kind of name becomes files. Planning is quick, and tells whether the slow drawing is needed.
#pragma once

#include "tools/pack/Recipes.h"

struct Plan {
    std::vector<std::string> files;    // none: the name isn't ours to make
    std::string source;                // the same source gives the same files
    std::function<void(const std::filesystem::path& package)> draw;
};

Plan planFor(const std::string& name, const Values* row, const Recipes&);
Plan planOwn(const std::string& name, const std::string& svg, const Recipes&);
