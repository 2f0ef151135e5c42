// Openers and calls that nobody defines yet have stand-ins, which only log their names. The build lists them (tools/openers).
#pragma once

#include <string>
#include <vector>

// Those that somebody has called since this was asked last.
std::vector<std::string> takeUnbuiltOpeners();

// What a stand-in remembers.
struct Unbuilt {
    const char* name;
    bool told = false, called = false;

    void note();
};
