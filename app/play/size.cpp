// The step "sameSize": nodes, textures and memory are no more than when a script said so first. It belongs where the same is on
// screen each time. "size" only logs them.
#include "base/Format.h"
#include "platform/PlayScript.h"
#include "stage/Director.h"
#include "stage/Layer.h"
#include "stage/Texture.h"

#include <malloc.h>

using namespace play;

extern "C" [[gnu::weak]] size_t __sanitizer_get_current_allocated_bytes();    // a checked build has its own heap

namespace {

struct Size {
    size_t nodes, textures, memory;
};

size_t countNodes(const stage::Node& node) {
    size_t count = 1;
    for (const auto& child : node.getChildren()) count += countNodes(*child);
    return count;
}

Size sizeNow() {
    stage::textures().removeUnused();
    const size_t memory =
        __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : mallinfo2().uordblks;
    const Size now{countNodes(*stage::director().running()), size_t(stage::textures().bytes()), memory};
    logInfo("size", "%d nodes, %d kB of textures, %d kB of memory", now.nodes, now.textures >> 10, now.memory >> 10);
    return now;
}

void sameSize(const Words& w) {
    static std::optional<Size> first;
    const Size now = sizeNow();
    if (!first) first = now;
    const double allowed = 1 + double(w.number(0, 10)) / 100;
    const auto check = [=](const char* what, size_t before, size_t after) {
        if (double(after) > double(before) * allowed) throw Trouble(format("%s have grown from %d to %d", what, before, after));
    };
    check("nodes", first->nodes, now.nodes);
    check("bytes of textures", first->textures, now.textures);
    check("bytes of memory", first->memory, now.memory);
}

const Steps steps{{"sameSize", "[PERCENT that it may differ]", sameSize}, {"size", "", [](const Words&) { sizeNow(); }}};

}    // namespace
