#pragma once

#include "base/Format.h"
#include "server/World.h"

#include <stdexcept>

namespace server {

inline bool isAccount(int32_t roleId) { return roleId >= Worlds::firstAccountId; }    // else he is a rival

// Him whom a stored list names. Somebody may have edited it to name nobody: that undoes the answer, and no more.
inline Player& whoIs(const World& world, int32_t roleId) {
    if (Player* p = world.player(roleId)) return *p;
    throw std::out_of_range(format("nobody has the role id %d", roleId));
}

// A stored line calls somebody what he was called then. Whoever reads it looks for him by the name that he has now.
inline void nameAsToday(std::string& name, int32_t roleId, const World& world) {
    if (const Player* p = world.player(roleId)) name = p->name();
}

}    // namespace server
