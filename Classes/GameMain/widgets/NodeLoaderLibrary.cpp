#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"

#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Screen.h"

Ref<NodeLoaderLibrary> NodeLoaderLibrary::library() { return make<NodeLoaderLibrary>(); }

static Ref<stage::NodeLoader> standIn(const std::string& name) {
    return isLaterClass(name) ? Ref<stage::NodeLoader>(make<stage::LoaderOf<NodeNameLayer>>()) : nullptr;
}

static Ref<NodeLoaderLibrary> fill() {
    Ref<NodeLoaderLibrary> all = NodeLoaderLibrary::library();
    all->registerLoader("text", make<LabelTTFLoader>());    // the first of a name stays
    all->registerLoader("TipChooseHeroCCB", make<stage::LoaderOf<Node, stage::NodeLoader>>());
    all->registerDefaults();
    for (const ScreenClass* one : ScreenClass::all())
        for (const std::string& name : one->layoutNames) all->registerLoader(name, one->makeLoader());
    all->late = standIn;
    return all;
}

NodeLoaderLibrary* NodeLoaderLibrary::getInstance() {
    static auto& one = *new Ref<NodeLoaderLibrary>(fill());
    return one.get();
}
