// Stands in for openers whose screens aren't built yet: each logs its name, once.
#include "Classes/GameMain/scene/Unbuilt.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "base/Machine.h"

namespace {

struct Unbuilt {
    const char* name;
    bool told = false, called = false;
};

std::vector<Unbuilt*>& everCalled() {
    static auto& all = *new std::vector<Unbuilt*>;
    return all;
}

template<class R> R note(Unbuilt& opener) {
    opener.called = true;
    if (!std::exchange(opener.told, true)) {
        logInfo("scene", "not built yet: %s", opener.name);
        everCalled().push_back(&opener);
    }
    return R();
}

}    // namespace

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
        return note<Result>(opener);                                \
    }
#include "Classes/GameMain/scene/Openers.inc"
