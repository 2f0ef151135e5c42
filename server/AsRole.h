// The server writes no rule a second time: it asks the game's own model, filled with one of its players.
//
//     const AsRole model = asRole(p);
//     const Hero* hero = model->getHeroByUUID(ask.uuid);
//     if (!hero || !Role::isFunctionOpened(arena, false, true)) return a.refuse(...);
//
// While the guard lives, Role::self(), role<T>() and all rules mean this player, as he was when it was made. What is changed in
// the model is lost with it. Filling takes milliseconds: rules that only read tables need none.
//
// The model hears what the login pushes (afterBagSync, afterRoleSync), by the rows that stand in Classes/Core/role. So whatever
// strengthens heroes in the game does so here. A hook that asks for a model while one is being filled gets an empty one.
#pragma once

#include "Classes/Core/role/Role.h"
#include "base/Sandbox.h"

namespace server {

class Player;

class AsRole {
public:
    explicit AsRole(const Player&);
    Role* operator->() const { return Role::self(); }

    static bool isFilling();

private:
    Sandbox sandbox_;
};

[[nodiscard]] inline AsRole asRole(const Player& p) { return AsRole(p); }

}    // namespace server
