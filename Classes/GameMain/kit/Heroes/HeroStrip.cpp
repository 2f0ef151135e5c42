/*
 * Keeps a row of cells that grows behind the list of heroes. fill() starts it anew and a timer
 * adds a cell every 0.1 seconds until all are there, while choose() may need some sooner. cells_
 * matches the beginning of heroes_, so one index serves both and the size of cells_ is the next
 * hero to add.
 */
#include "Classes/GameMain/kit/Heroes/HeroStrip.h"

LAYOUT_CLASS(HeroStrip)

void HeroStrip::fill(HERO_UP_CCB_TYPE type, std::vector<HeroRef> heroes, const Callback<int64_t>& tapped) {
    constexpr int atOnce = 7;
    type_ = type;
    heroes_ = std::move(heroes);
    tapped_ = tapped;
    cells_.clear();
    clearItem();
    // If the chosen hero has index 9, ten cells are made at once, so that his own is among them.
    addCells(std::max(atOnce, chosenIndex() + 1));
    schedule(&HeroStrip::addNextCell, {.interval = 0.1f});
}

void HeroStrip::choose(int64_t uuid) {
    chosen_ = uuid;
    addCells(chosenIndex() + 1);
    keepChosenInView();
}

int64_t HeroStrip::neighbour(int by) const {
    // One step before the first gives -1, which as a size_t is beyond any row, so both ends return
    // 0.
    const size_t index = size_t(chosenIndex() + by);
    return index < heroes_.size() ? heroes_[index].uuid : 0;
}

int HeroStrip::chosenIndex() const {
    // For an absent uuid the search ends at the size: among five heroes that is 5, cut to 4, and
    // in an empty row 0 becomes -1.
    return std::min(int(std::ranges::find(heroes_, chosen_, &HeroRef::uuid) - heroes_.begin()), int(heroes_.size()) - 1);
}

// It leaves the row where the player has drawn it.
void HeroStrip::addCells(int upTo) {
    while (cells_.size() < std::min(size_t(upTo), heroes_.size())) {
        auto* cell = FightHeroUPAllCCB::createInstance();
        cell->setData(type_, heroes_[cells_.size()].uuid);
        cell->onHero = tapped_;
        cells_.emplace_back(cell);
        addItem(cell);
    }
    const int chosen = chosenIndex();
    for (int i = 0; i < std::ssize(cells_); ++i) cells_[size_t(i)]->setMarkSelect(i == chosen);
    const Point offset = getContentOffset();
    align({.flow = Flow::Across});
    setContentOffsetNew(offset);
}

void HeroStrip::addNextCell(float) {
    if (cells_.size() < heroes_.size()) addCells(int(cells_.size()) + 1);
    else unschedule(&HeroStrip::addNextCell);
}

void HeroStrip::keepChosenInView() {
    if (cells_.empty()) return;
    const Rect cell = cells_[size_t(chosenIndex())]->boundingBox();
    const Point offset = getContentOffset();
    // Moves the row no further than needed. In a view 500 wide at offset 0, a cell from 600 to 700
    // needs 500 - 700 = -200, while a cell already in view leaves the offset alone.
    setContentOffsetNew({std::min(std::max(offset.x, -cell.origin.x), getViewSize().width - cell.right()), offset.y});
}

int swipedBy(Point way) {
    constexpr float shortest = 50, steepest = 0.5f;
    // A way of 80 across and 30 down counts, as 30 is within half of 80; with 50 down it doesn't.
    if (std::abs(way.x) < shortest || std::abs(way.y) > steepest * std::abs(way.x)) return 0;
    return way.x > 0 ? -1 : 1;
}
