// The one registry through which all layouts are read.
#pragma once

#include "stage/Layout.h"

class NodeLoaderLibrary : public stage::NodeLoaderLibrary {
public:
    static NodeLoaderLibrary* getInstance();        // filled on first use; lives for the whole run
    static Ref<NodeLoaderLibrary> library();        // a new, empty one
};
