// Lists of cells, and lists of rewards.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"

#include <functional>
#include <span>

namespace protocol {
struct RewardItem;
}
namespace stage {
class MenuItem;
class Sprite;
class TextNode;
}    // namespace stage

// Shows one cell for each entry of a list that a rule has already sorted and filtered. `fill` is a member function of the
// cell, or takes the cell first. A click inside may fill the same list anew. It stays where the player has scrolled it.
template<class Cell, class List, class F> void fillList(NewScrollViewV2& view, const List& list, F fill, const Rows& rows = {}) {
    view.clearItem();
    for (const auto& entry : list) {
        Cell* cell = Cell::createInstance();
        std::invoke(fill, *cell, entry);
        view.addItem(cell);
    }
    view.align(rows);
}

// For a list of mixed cells: a new one at its end, to be filled before the list is aligned.
template<class Cell> Cell& addCell(NewScrollViewV2& view) {
    Cell* cell = Cell::createInstance();
    view.addItem(cell);
    return *cell;
}

// A list that the client cuts into pages itself. The number of its entries may change at any time.
class Pages {
public:
    explicit Pages(int perEach = 10, const char* textWhenEmpty = "1/1") : perPage(perEach), empty(textWhenEmpty) {}

    // Each page, and what another filter finds, begins at the top of the list. So nothing else changes the number.
    void open(stage::Node& list, int page = 0);
    bool turn(stage::Node& list, int by, size_t entries);    // false: it ends there

    int page() const { return page_; }         // from 0
    int count(size_t entries) const;           // at least one
    size_t first(size_t entries) const;        // the entries that the page shows: from this one
    size_t end(size_t entries) const;          // to the one before this
    std::string text(size_t entries) const;    // "2/5"

    int perPage;

private:
    const char* empty;
    int page_ = 0;
};

// ---- Rewards

// For whoever has a fixed number of places. Rewards that the player gets and doesn't see are a fault of the layout, or of the
// data: it stands in the log as an error. `place` is any node of that layout.
void tellOfHiddenRewards(size_t rewards, size_t places, const stage::Node* place);

// The things in a drop: all, or as many as there are places.
std::vector<protocol::RewardItem> drops(int dropId, size_t n = size_t(-1));
// Whether one of these drops holds an item, and so needs room in the bag.
bool checkDropItemByDropID(const std::vector<int>& dropIds);

// The nodes of a layout that show one reward. Each may be missing.
struct RewardSlot {
    stage::Node* holder = nullptr;    // hidden without a reward; else icon, texts and button are
    stage::Sprite* icon = nullptr;
    stage::TextNode* count = nullptr;
    stage::TextNode* name = nullptr;
    stage::MenuItem* button = nullptr;    // tells about the item
};

enum class From : uint8_t { Left, Right, Middle };
struct Slots {
    From from = From::Left;
    const char* count = "%d";
    int countFrom = 0;    // smaller counts aren't shown
    int infoLayer = 2;    // the pop layer in which a tap tells about the item; 0: it doesn't
};
// Rewards that have no item are left out.
void showRewards(std::span<const RewardSlot>, const std::vector<protocol::RewardItem>&, const Slots& = {});
