#include "Classes/Core/role/RoleStateOf.h"

#include <vector>

static std::vector<RoleStateBase*>& all() {
    static auto& list = *new std::vector<RoleStateBase*>;
    return list;
}

RoleStateBase::RoleStateBase() { all().push_back(this); }

void RoleStateBase::emptyAll() {
    for (RoleStateBase* state : all()) state->empty();
}
