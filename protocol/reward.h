// What players receive. The kind is that of the drop tables: 5 is an item, the others are currencies and experience.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct RewardItem { uint8_t kind{}; int32_t id{}, count{}, bonusType{}, bonusId{}; int64_t uuid{}; RECORD FIXED(25) };

// What a fight gives. Only an item (kind 5) has an id.
struct FightBooties { uint8_t kind{}; int32_t count{}, itemId{}; int64_t uuid{}; RECORD };

// A reward as drop rules make it, or as a preview shows it.
struct DropRewardItem { uint8_t kind{}; int32_t id{}, count{}; RECORD FIXED(9) };

}        // namespace protocol
