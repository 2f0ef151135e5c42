// Four rows of seven books, of which the player drags one onto another, or away from them. In a layout: 609 x 380.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class ProfessionalBook_GoldPalaceCCB;

class BookGrid : public stage::Layer {
public:
    static BookGrid* create() { return stage::create<BookGrid>(); }
    bool init() override;

    void show(const std::vector<int64_t>& books, bool inPalace);
    ProfessionalBook_GoldPalaceCCB* cellWith(int64_t book) const;    // null: it isn't there
    ProfessionalBook_GoldPalaceCCB* cellUnder(Point world) const;    // null: no book lies there

    Callback<int64_t, int64_t> merged;    // the dragged book, and the one that it was dropped on
    Callback<int64_t, Point> dropped;     // anywhere else, in the world

private:
    static constexpr int columns = 7, rows = 4;

    void registerWithTouchDispatcher() override { stage::touches().add(this, getTouchPriority(), false); }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override { endDrag(); }
    void startDrag(Point from);
    void endDrag();

    std::vector<Ref<ProfessionalBook_GoldPalaceCCB>> cells_;
    int64_t dragged_ = 0;
    Weak<Sprite> picture_;
};
