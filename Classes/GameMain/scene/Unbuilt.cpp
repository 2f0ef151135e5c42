// Stands in for openers whose screens aren't built yet: each logs its name, once.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "base/Machine.h"

template<class R> static R unbuilt(const char* name, bool& told) {
    if (!std::exchange(told, true)) logInfo("scene", "not built yet: %s", name);
    return R();
}

#define REQUEST(...)
#define OPENER(Result, name, ...)                                              \
    __attribute__((weak)) Result GameMainScene::name(__VA_ARGS__) {            \
        static bool told = false;                                              \
        return unbuilt<Result>(#name, told);                                   \
    }
#include "Classes/GameMain/scene/Openers.inc"
