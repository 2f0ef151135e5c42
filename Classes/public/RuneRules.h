// Runes. A free one is a stack under its row's id; a worn one is a thing of its own, under the row's worn id.
#pragma once

#include <cstdint>
#include <functional>

struct FuWenTableData;
namespace protocol {
struct ROLE_ITEM_INFO;
}

namespace runes {

inline constexpr int slots = 5, perCompose = 3;

const FuWenTableData* rowOf(int itemId);                           // of either form; null for what is no rune
int levelFor(int slot);                                            // that a hero needs
int64_t wornIn(const protocol::ROLE_ITEM_INFO& hero, int slot);    // 0: none

// A hero wears only one rune of each attribute. `find` gives a thing of the same bag, or null.
using Finder = std::function<const protocol::ROLE_ITEM_INFO*(int64_t uuid)>;
bool fits(const protocol::ROLE_ITEM_INFO& rune, const protocol::ROLE_ITEM_INFO& hero, int slot, const Finder& find);

bool canCompose(const protocol::ROLE_ITEM_INFO& stack);

}    // namespace runes
