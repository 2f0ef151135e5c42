// Gems. In the bag they are stacks; one that is set into equipment is a thing of its own, whose owner is that piece.
#pragma once

struct GemMasterTableData;
struct GemTableData;

namespace gems {

inline constexpr int holes = 3, topLevel = 10, anySpecial = 10;    // the last is a kind of hole: it takes the kinds 4 to 7

const GemTableData* nextOf(const GemTableData&);    // what two equal ones make; null at the top
bool fits(const GemTableData&, int holeKind);
const GemMasterTableData* masterAt(int allLevels);    // of all set gems together; null below the first row

}    // namespace gems
