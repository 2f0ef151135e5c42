// Stands in for openers whose screens aren't built yet: each logs its name, once.
#include "Classes/GameMain/scene/Unbuilt.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "base/Machine.h"

static std::vector<Unbuilt*>& everCalled() {
    // Allocated once and not freed, so it is ready at the first call from anywhere and still there
    // while statics are destroyed.
    static auto& all = *new std::vector<Unbuilt*>;
    return all;
}

void Unbuilt::note() {
    called = true;
    if (std::exchange(told, true)) return;
    logInfo("scene", "not built yet: %s", name);
    everCalled().push_back(this);
}

std::vector<std::string> takeUnbuiltOpeners() {
    std::vector<std::string> names;
    for (Unbuilt* opener : everCalled())
        if (std::exchange(opener->called, false)) names.push_back(opener->name);
    return names;
}

#define REQUEST(...)
#define OPENER(Result, name, ...)                                   \
    __attribute__((weak)) Result GameMainScene::name(__VA_ARGS__) { \
        static Unbuilt opener{#name};                               \
        opener.note();                                              \
        return std::type_identity_t<Result>();                      \
    }
#include "generated/Openers.inc"
