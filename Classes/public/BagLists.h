// What the lists of the bag hold, each in its order. The pointers are good until the next message.
#pragma once

#include <vector>

class Item;

namespace bagLists {

using Items = std::vector<Item*>;

inline constexpr int anyHeroType = 5;
inline constexpr int anyKind = 4;    // of treasures and their stones

Items getHeroByType(int heroType);
Items getWeapon();
Items getStuff();    // materials, stones for treasures, and gifts
Items getGift();
Items getFuWen();
Items getBaowu(int kind);
Items getPropStone(int kind);
Items getHorse();

Items getBagPiece();    // those that are complete come first
// Pieces of a hero of another type are left out.
Items getPieceByType(int itemType, bool composable, int heroType = anyHeroType);
Items getPiecesToCompose();
bool hasBagPieceCanCompouned();

Items getFastSellItems();    // variant pieces, then spare heroes; of each the cheapest first

}    // namespace bagLists
