// The items that stand for money where it is shown among things.
#pragma once

inline constexpr int silverItem = 16, ingotItem = 20;
