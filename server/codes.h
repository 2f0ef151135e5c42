// Codes that players type. They may leave out the capitals.
#pragma once

#include <string>

namespace server {

inline std::string inCapitals(std::string code) {
    for (char& c : code)
        if (c >= 'a' && c <= 'z') c = char(c - 'a' + 'A');
    return code;
}

}    // namespace server
