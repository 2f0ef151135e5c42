// Profession books: their holes, and what the player has in the gold palace.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/bookhole.h"

struct RoleBooks : HoleDBBlob {};
