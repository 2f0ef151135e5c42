/*
 * Builds the registry that turns layout names into loaders. Classes are first gathered by layout
 * name, with clashes settled by the declared twins, and then registered after the fixed loaders
 * and the defaults. The shared registry is built on the first getInstance call, so classes and
 * twins must have announced themselves before that.
 */
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"

#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "base/Machine.h"

Ref<NodeLoaderLibrary> NodeLoaderLibrary::library() { return make<NodeLoaderLibrary>(); }

static std::map<std::string, std::vector<std::string_view>>& twins() {
    // Created on first use, because LayoutTwins objects may be static in other source files, whose
    // order of construction is not fixed.
    static auto& classesByName = *new std::map<std::string, std::vector<std::string_view>>;
    return classesByName;
}

LayoutTwins::LayoutTwins(const char* layoutName, std::initializer_list<const char*> classes) {
    twins()[layoutName].assign(classes.begin(), classes.end());
}

// Which of two classes with one name it stands for.
static const ScreenClass* elderTwin(const std::string& name, const ScreenClass* a, const ScreenClass* b) {
    // A name that was never declared gets an empty list here, so neither class is found and the
    // program ends.
    const std::vector<std::string_view>& listed = twins()[name];
    const auto placeOfA = std::ranges::find(listed, a->name), placeOfB = std::ranges::find(listed, b->name);
    if (placeOfA == listed.end() || placeOfB == listed.end()) {
        logError("layout", "two classes for \"%s\": %s in %s, and %s in %s", name, a->name, a->source, b->name, b->source);
        std::abort();
    }
    return placeOfA < placeOfB ? a : b;
}

Ref<NodeLoaderLibrary> NodeLoaderLibrary::ofAllClasses() {
    std::map<std::string, const ScreenClass*> classes;
    for (const ScreenClass* one : ScreenClass::all())
        for (const std::string& name : one->layoutNames) {
            const ScreenClass*& known = classes[name];
            // With three twins the winner so far meets the next one, so the first listed wins
            // whatever the order of the classes.
            known = known ? elderTwin(name, known, one) : one;
        }

    Ref<NodeLoaderLibrary> all = NodeLoaderLibrary::library();
    // Registering these before the defaults and the classes gives them precedence.
    all->registerLoader("text", make<LabelTTFLoader>());    // the first of a name stays
    all->registerLoader("TipChooseHeroCCB", make<stage::LoaderOf<Node, stage::NodeLoader>>());
    all->registerDefaults();
    for (const auto& [name, one] : classes) all->registerLoader(name, one->makeLoader());
    return all;
}

NodeLoaderLibrary* NodeLoaderLibrary::getInstance() {
    static auto& one = *new Ref<NodeLoaderLibrary>(ofAllClasses());
    return one.get();
}
