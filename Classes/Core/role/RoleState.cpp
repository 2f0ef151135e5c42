#include "Classes/Core/role/RoleStateOf.h"

#include <mutex>
#include <vector>

static std::mutex listLock;    // our server's thread may be the first to ask for a state

static std::vector<void (*)()>& all() {
    static auto& list = *new std::vector<void (*)()>;
    return list;
}

void RoleStates::add(void (*empty)()) {
    const std::lock_guard lock(listLock);
    all().push_back(empty);
}

void RoleStates::emptyAll() {
    std::unique_lock lock(listLock);
    const std::vector<void (*)()> states = all();
    lock.unlock();
    for (const auto empty : states) empty();
}
