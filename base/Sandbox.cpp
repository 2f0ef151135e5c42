/*
 * Swaps the game's values for a thread's own copies: sandboxes form a chain through outer_, and
 * the innermost one makes and owns the copies.
 */
#include "base/Sandbox.h"

#include <unordered_map>

static thread_local Sandbox* innermost = nullptr;

struct Sandbox::Copies : std::unordered_map<const void*, Copy> {};

Sandbox::Sandbox() : outer_(innermost) { innermost = this; }

Sandbox::~Sandbox() {
    while (copies_) copies_.reset();    // a destructor that asks for a value must not get the game's
    innermost = outer_;
}

bool Sandbox::active() { return innermost; }

// Needs a live sandbox on this thread: innermost is used unchecked.
void* Sandbox::copyOf(const void* value, Copy (*make)()) {
    std::unique_ptr<Copies>& copies = innermost->copies_;
    if (!copies) copies = std::make_unique<Copies>();
    if (const auto found = copies->find(value); found != copies->end()) return found->second.get();
    return copies->emplace(value, make()).first->second.get();
}
