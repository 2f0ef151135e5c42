// The one registry through which all layouts are read. Classes register themselves: see SCREEN and LAYOUT_CLASS in Screen.h.
#pragma once

#include "stage/Layout.h"

class NodeLoaderLibrary : public stage::NodeLoaderLibrary {
public:
    static NodeLoaderLibrary* getInstance();    // filled on first use; lives for the whole run
    static Ref<NodeLoaderLibrary> library();    // a new, empty one
};

bool isLaterClass(std::string_view name);    // of a feature that isn't built yet
