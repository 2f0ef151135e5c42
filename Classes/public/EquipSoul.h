// The soul of equipment has a kind for each slot. Its first part grows with the number of suit pieces that heroes wear in that
// slot, its second with their promotion.
#pragma once

#include <array>
#include <cstdint>

class RoleItemsAttr;
struct EquipSoulTableData;
namespace protocol {
struct STRCUT_EQUIPMENTSOUL_INFO;
}

inline constexpr int soulKinds = 4, soulFromLevel = 60;

constexpr int soulEntryOf(int kind) { return kind < 2 ? 1 - kind : kind; }    // messages and flags have the first two swapped

// The worn suit pieces of one slot.
class SoulPieces {
public:
    SoulPieces(const RoleItemsAttr&, int slot);
    int countFor(const EquipSoulTableData&) const;    // what the row compares with its need

    // The later levels of the first part also ask for an earlier one: `known` by the role's value, or `last` among the rows.
    bool reach(const EquipSoulTableData&, int known, int last) const;

private:
    int fromGold_ = 0, fromOrange_ = 0, red_ = 0, promotions_ = 0;
};

struct SoulPart {
    uint8_t level = 0, nextLevel = 0;    // the same at its last
    uint8_t need = 0, progress = 0, attribute = 0;
    int32_t value = 0, nextValue = 0;
};
std::array<SoulPart, 2> partsOf(const protocol::STRCUT_EQUIPMENTSOUL_INFO&);
protocol::STRCUT_EQUIPMENTSOUL_INFO soulOf(const RoleItemsAttr&, int kind);    // both parts, each with the level that follows
