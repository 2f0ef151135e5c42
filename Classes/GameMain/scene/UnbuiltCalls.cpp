// Stands in for the functions of calls/ that nobody defines yet. Apart from the openers, since these change often.
#include "Classes/GameMain/scene/Unbuilt.h"

#define CALL(name, parameters, ...)                                  \
    __attribute__((weak)) auto calls::name parameters->__VA_ARGS__ { \
        static Unbuilt call{#name};                                  \
        call.note();                                                 \
        return std::type_identity_t<__VA_ARGS__>();                  \
    }
#include "generated/Calls.inc"
