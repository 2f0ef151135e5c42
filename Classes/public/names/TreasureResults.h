// What the checks of TreasureAssist and the server say about a treasure that is to grow.
#pragma once

#include "Classes/public/Treasure.h"

// Of strengthening, too.
namespace ForgeResult {
inline constexpr TREASURE_STRENGTH_RET Done{0}, Failed{1}, NoIngots{2}, AtTop{3}, AboveRoleLevel{4}, NotForgeable{5}, Refused{8};
}

namespace RefineResult {
inline constexpr TREASURE_REFINE_RET Done{0}, AtLimit{1}, QualityTooLow{2}, ForgeTooLow{3}, MaterialWorn{4}, OtherLine{5},
    MaterialForged{6}, MaterialQuality{7}, Failed{8};
}

namespace TransferResult {
inline constexpr TREASURE_TRANSFORM_RET Done{0}, NoSilver{1}, OtherClass{2}, NotGrown{3}, QualityTooLow{4}, Worn{5}, Itself{6},
    Gone{12};
}
