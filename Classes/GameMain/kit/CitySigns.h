// When the city shows a feature's button, ring of light or red dot. A feature says so beside its rules:
//
//     static const CitySigns signs{{.node = "LuckyRunBtn", .shown = isRunning, .waits = hasGifts}};
//
// Such a row takes the place of the city's own for that node. Its rules are asked after nearly every message: they may not
// allocate or send anything.
#pragma once

#include <initializer_list>
#include <string_view>

struct CitySign {
    std::string_view node;         // its name in the city's layouts
    bool (*shown)() = nullptr;     // null: it shows itself
    bool (*shines)() = nullptr;    // an event's button, with a ring of light
    bool (*waits)() = nullptr;     // the red dot in that button's own layout
    bool (*isRed)() = nullptr;     // null: always. Else that layout has <news dot="waits">
};

class CitySigns {
public:
    CitySigns(std::initializer_list<CitySign>);
    static CitySign orElse(const CitySign& own);    // a feature's row for the same node, if there is one
};
