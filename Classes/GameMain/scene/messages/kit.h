// The local messages of the kit, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"
