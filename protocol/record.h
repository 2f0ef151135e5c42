// What every family of message records includes.
#pragma once

#include "base/Walk.h"

#include <cstdint>
#include <list>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace protocol {

// The body of a message that carries nothing, or nothing that anybody reads.
struct None {
    RECORD
};

}        // namespace protocol

// Records are used without prefix. Names that the game has too (Hole, ItemData) are written protocol::Hole.
using namespace protocol;
