/*
 * Lays out a fixed grid of cells, fills it from a list of book ids and lets a finger drag the
 * picture of one book over the others. A touch first remembers the book under it; once the finger
 * has moved further than a click, a loose picture appears and the cell hides its own book. Letting
 * go tells the listener which cell lies underneath, or else the spot, after the book is shown in
 * its cell again. An id of 0 stands for no book.
 */
#include "Classes/GameMain/Heroes/ProfessionalBook/BookGrid.h"

#include "Classes/GameMain/Heroes/ProfessionalBook/BookCell.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/ItemTables.h"

LAYOUT_CLASS(BookGrid)

bool BookGrid::init() {
    if (!Layer::init()) return false;
    for (int i = 0; i < columns * rows; ++i) {
        auto* cell = ProfessionalBook_GoldPalaceCCB::createInstance();
        const Size size = cell->getContentSize();
        // Cells fill from the top while y grows upwards: with 7 columns and 4 rows, cell 9 goes to
        // column 2 and two heights up.
        cell->setPosition(size.width * float(i % columns), size.height * float(rows - 1 - i / columns));
        addChild(cell);
        cells_.emplace_back(cell);
    }
    setTouchEnabled(true);
    return true;
}

void BookGrid::show(const std::vector<int64_t>& books, bool inPalace) {
    for (size_t i = 0; i < cells_.size(); ++i) {
        cells_[i]->show(i < books.size() ? books[i] : 0, inPalace);
        // The list can change during a drag; the cell that holds the dragged book by then must
        // look empty.
        if (picture_ && cells_[i]->book() == dragged_) cells_[i]->showBook(false);
    }
}

ProfessionalBook_GoldPalaceCCB* BookGrid::cellWith(int64_t book) const {
    // Empty places are shown with 0, so a search for 0 must find nothing.
    const auto cell = std::ranges::find_if(cells_, [&](const auto& each) { return book && each->book() == book; });
    return cell == cells_.end() ? nullptr : cell->get();
}

ProfessionalBook_GoldPalaceCCB* BookGrid::cellUnder(Point world) const {
    const auto cell = std::ranges::find_if(cells_, [&](const auto& each) { return each->isUnderFinger(world); });
    return cell == cells_.end() ? nullptr : cell->get();
}

// ---- The finger

bool BookGrid::ccTouchBegan(stage::Touch& touch) {
    const auto* cell = isShown() && !picture_ ? cellUnder(touch.location) : nullptr;
    dragged_ = cell ? cell->book() : 0;
    return cell;
}

void BookGrid::ccTouchMoved(stage::Touch& touch) {
    if (!picture_ && !isClick(length(touch.location - touch.start))) startDrag(touch.start);
    if (picture_) picture_->setPosition(convertToNodeSpace(touch.location));
}

void BookGrid::startDrag(Point from) {
    const DoubleDutch* book = bookOf(dragged_);
    Sprite* picture = book ? Sprite::create(book->itemRow->icon) : nullptr;
    if (!picture) return;
    constexpr float likeInItsCell = 0.72f;
    picture->setScale(likeInItsCell);
    picture->setPosition(convertToNodeSpace(from));
    addChild(picture, 1);
    picture_ = picture;
    if (auto* cell = cellWith(dragged_)) cell->showBook(false);
}

void BookGrid::ccTouchEnded(stage::Touch& touch) {
    const bool wasDragged = bool(picture_);
    const int64_t book = dragged_;
    const auto* onto = wasDragged ? cellUnder(touch.location) : nullptr;
    // Clears both fields before a callback runs, hence the copies taken above.
    endDrag();
    if (onto) merged(book, onto->book());
    else if (wasDragged) dropped(book, touch.location);
}

void BookGrid::endDrag() {
    if (const Ref<Sprite> picture = std::exchange(picture_, {}).get()) picture->removeFromParent();
    if (auto* cell = cellWith(std::exchange(dragged_, 0))) cell->showBook(true);
}
