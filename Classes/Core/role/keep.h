// What a message brings and the player's copy of it keeps as it is: keep<&RoleShops::monthCard> is the function that stores one.
#pragma once

#include "Classes/Core/role/RoleState.h"

template<class T, class V> T ownerOf(V T::*);
template<class T, class V> V kindOf(V T::*);
template<auto member> void keep(const decltype(kindOf(member))& r) { role<decltype(ownerOf(member))>().*member = r; }
