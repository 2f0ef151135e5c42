/*
 * Shows a long list with a small pool of cells, moved and refilled as the content scrolls.
 * setCells comes first and sizes the pool; show and update set the height of the content, and
 * follow then compares the entries in view with those the pool holds. place makes a cell when it
 * is first needed and fills it only if its entry has changed or refill has cleared it.
 */
#include "Classes/GameMain/widgets/LongGrid.h"

#include "Classes/GameMain/widgets/Screen.h"

#include <cmath>

LAYOUT_CLASS(LongGrid)

void LongGrid::setCells(const Cells& cells) {
    cells_ = cells;
    clearItem();
    // One row more than fits, as a scrolled view cuts rows at both ends: a height of 500 with a
    // pitch of 120 gives 5 + 1 rows. The pitch must be above zero.
    const auto rows = size_t(std::ceil(getViewSize().height / cells.pitch.height)) + 1;
    pool_.assign(rows * cells.columns, {});
    schedule(&LongGrid::follow);    // others move the content, too
}

void LongGrid::show(size_t entries) {
    entries_ = entries;
    const size_t rows = (entries + cells_.columns - 1) / cells_.columns;
    getNodeContainer()->setContentSize({getViewSize().width, float(rows) * cells_.pitch.height});
    scrollContainerToTop();
    rest();
    refill();
}

float LongGrid::above() {
    const Node& content = *getNodeContainer();
    // With a view of 500 and content of 1200, y is -700 at the top and gives 0; y of -460 gives
    // 240. Content pulled below the top counts as 0, so follow never gets a negative row.
    return std::max(content.getPositionY() + content.getContentSize().height - getViewSize().height, 0.f);
}

void LongGrid::update(size_t entries) {
    const float before = above();
    show(entries);
    Node& content = *getNodeContainer();
    const float most = std::max(content.getContentSize().height - getViewSize().height, 0.f);
    // show() has gone to the top, so the old distance is added again, but no more than a shorter
    // list allows.
    content.setPositionY(content.getPositionY() + std::min(before, most));
    follow();
}

void LongGrid::refill() {
    for (Pooled& pooled : pool_) pooled.entry.reset();
    follow();
}

void LongGrid::setContentOffsetNew(Point offset) {
    NewScrollViewV2::setContentOffsetNew(offset);
    follow();
}

void LongGrid::follow(float) {
    if (pool_.empty()) return;
    const size_t first = size_t(above() / cells_.pitch.height) * cells_.columns;
    for (size_t entry = first; entry < first + pool_.size(); ++entry) {
        // As many entries in a row as the pool has cells never share one. In a pool of 18, entries
        // 6 to 23 use cells 6 to 17, then 0 to 5.
        Pooled& pooled = pool_[entry % pool_.size()];
        if (pooled.entry != entry) place(pooled, entry);
    }
}

void LongGrid::place(Pooled& pooled, size_t entry) {
    const bool exists = entry < entries_;
    // Noted even past the end of the list, so that an empty place isn't handled again in each
    // frame.
    pooled.entry = entry;
    if (exists && !pooled.cell) {
        Node* made = cells_.make();
        addItem(made);
        NodeNameLayer::setMenuChildrenTouchPriority(made, getTouchPriority() + 2);    // the view hears of a drag first
        pooled.cell = made;
    }
    Node* cell = pooled.cell.get();
    if (!cell) return;
    if (cell->isVisible() != exists) cell->setVisible(exists);
    if (!exists) return;
    const size_t column = entry % cells_.columns, row = entry / cells_.columns;
    // y grows upwards, so row 0 lies one pitch below the top edge of the content.
    cell->setPosition(float(column) * cells_.pitch.width,
                      getNodeContainer()->getContentSize().height - float(row + 1) * cells_.pitch.height);
    cells_.fill(cell, entry);
}
