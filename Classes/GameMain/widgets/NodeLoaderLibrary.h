// The one registry through which all layouts are read. Classes register themselves: see SCREEN and LAYOUT_CLASS in Screen.h.
#pragma once

#include "stage/Layout.h"

class NodeLoaderLibrary : public stage::NodeLoaderLibrary {
public:
    static NodeLoaderLibrary* getInstance();         // filled on first use; lives for the whole run
    static Ref<NodeLoaderLibrary> library();         // a new, empty one
    static Ref<NodeLoaderLibrary> ofAllClasses();    // a new one that knows every class
};

// Two classes for one name end the program, unless they are declared as twins. Each of those is then made from its own file, by
// `page`, `pop` or `createInstance`; an <include> of the name gets the first one listed.
//     static const LayoutTwins twins{"MemberDialog", {"MemberDetails", "MemberHandOver"}};
struct LayoutTwins {
    LayoutTwins(const char* layoutName, std::initializer_list<const char*> classes);
};
