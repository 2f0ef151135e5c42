// For the source files that own a feature's part of the player; everybody else needs only its header.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "base/Sandbox.h"

class RoleStates {
public:
    static void add(void (*empty)());
    static void emptyAll();    // a log-out leaves nothing of the old account
};

template<class T> T& role() {
    static Sandboxed<T>& state = []() -> auto& {
        RoleStates::add([] { role<T>() = T(); });
        return *new Sandboxed<T>;    // never destroyed: screens may still ask when the program ends
    }();
    return state;
}

#define ROLE_STATE(T) template T& role<T>();
