// What one feature knows about the player. A plain struct with a header of its own:
//
//     auto& guild = role<RoleGuild>();        // made on first use; a log-out empties it in place, so keep the reference
//
// Its source file says ROLE_STATE(RoleGuild), from RoleStateOf.h.
#pragma once

template<class T> T& role();
