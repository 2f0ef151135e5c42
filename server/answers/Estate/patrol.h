// The patrols of the mansion's guards.
#pragma once

#include "protocol/mansion.h"
#include "server/Hooks.h"

namespace server {

STRUCT_NS_ROLE_PARTROL_DATA patrolOf(const Player&);

}    // namespace server
