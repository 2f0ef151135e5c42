// The local messages of duels, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"
