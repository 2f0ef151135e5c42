// Many frames in one picture, and the list that says where each is.
#pragma once

#include "tools/pack/Draw.h"

void saveSheet(const std::vector<Frame>&, const std::filesystem::path& stem);    // STEM.png and STEM.plist

void saveText(const std::string&, const std::filesystem::path&);
