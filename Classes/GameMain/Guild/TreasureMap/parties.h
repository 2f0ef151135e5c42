// The parties of a guild that look for treasures, as its members see them. Rules without a screen.
#pragma once

#include "protocol/treasuremap.h"

struct ItemTableData;
struct TreasureMapTableData;

using Party = protocol::TreamsureMapItems;

bool isPublisher(const Party&);    // the player
bool isIn(const Party&);           // he has published it, or joined
bool isFull(const Party&);
int freeSeats(const Party&);
bool treasureWaits(const std::vector<Party>&);    // for the player, in any of them

// A map with its row, and what its grade looks like: 0 plain, 1 better, 2 best, -1 unknown.
struct MapInfo {
    explicit MapInfo(int mapItemId);
    explicit operator bool() const { return item && map; }
    int treasuresFor(const Party&) const;    // of the player

    const ItemTableData* item;
    const TreasureMapTableData* map;
    int grade = -1;
};

// ---- The board

struct PartyLists {
    std::vector<Party> joinedFull, open, ownOpen;    // shown in this order; full ones of others aren't
    std::vector<Party> shown(bool onlyOwn) const;
};
PartyLists listed(const std::vector<Party>&);

enum PartyOrder { NewestFirst, OldestFirst, FewestSeatsFirst };
void sortBy(PartyOrder, std::vector<Party>&);
