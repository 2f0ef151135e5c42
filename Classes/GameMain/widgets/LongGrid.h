// A grid of any length that has cells only for the rows in view. Those that scroll out come in again at the other end, so a
// cell keeps nothing: `fill` shows all of an entry in it. Layouts say <scroll class="LongGrid" dir="vertical">.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"

class LongGrid : public NewScrollViewV2 {
public:
    static LongGrid* create() { return stage::create<LongGrid>(); }

    struct Cells {
        stage::Node* (*make)() = nullptr;
        Callback<stage::Node*, size_t> fill;    // the cell, and the number of its entry
        stage::Size pitch;                      // from one cell to the next
        size_t columns = 1;
    };
    void setCells(const Cells&);

    void show(size_t entries);      // from the first on
    void update(size_t entries);    // of the same list: it keeps its place
    void refill();                  // the entries have changed, but not their number
    void setContentOffsetNew(stage::Point) override;

private:
    struct Pooled {
        Weak<stage::Node> cell;
        std::optional<size_t> entry;
    };
    float above();    // how much of it lies above the view
    void follow(float = 0);
    void place(Pooled&, size_t entry);

    Cells cells_;
    size_t entries_ = 0;
    std::vector<Pooled> pool_;    // an entry's cell is the one of its number, counted round
};
