// For the source files that own a feature's part of the player; everybody else needs only its header.
#pragma once

#include "Classes/Core/role/RoleState.h"

class RoleStateBase {
public:
    static void emptyAll();    // a log-out leaves nothing of the old account

protected:
    RoleStateBase();
    virtual ~RoleStateBase() = default;
    virtual void empty() = 0;
};

template<class T> T& role() {
    struct State : RoleStateBase {
        void empty() override { value = T(); }
        T value{};
    };
    static State& state = *new State;    // never destroyed: screens may still ask when the program ends
    return state.value;
}

#define ROLE_STATE(T) template T& role<T>();
