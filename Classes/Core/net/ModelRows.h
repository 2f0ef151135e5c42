// What must be stored when it arrives, whether a screen shows it or not. Rows stand beside their feature:
//
//     static const ModelRows stored{arrived, opened, taken};
#pragma once

#include "Classes/Core/net/MessageRow.h"

class ModelRows {
public:
    ModelRows(std::initializer_list<MessageRow>, std::string_view file = __builtin_FILE());
    static bool has(uint32_t id);
    static bool call(const NetworkMsg&);    // all rows for it; the pump does this, and tests of the model

    // Only the rows that stand in Classes/Core/role, and so know no screen. Our server fills its own model by them.
    static bool roleHas(uint32_t id);
    static void callRole(const NetworkMsg&);
};
