// What a world begins with, as a list in server/world/NAME.txt; lines that begin with # explain it.
//
//     for (const FirstGuild& first : readWorldList<FirstGuild>("guilds")) ...
#pragma once

#include "base/WalkText.h"

#include <string>
#include <vector>

namespace server {

bool readWorldFile(const std::string& name, const wire::Field& list);    // false, and logged: there is no sound file

template<class T> std::vector<T> readWorldList(const std::string& name) {
    std::vector<T> list;
    if (!readWorldFile(name, wire::field(list))) list.clear();
    return list;
}

}    // namespace server
