// Two taps swap two cells: the first says which, the second where to. The same cell again lets go.
//
//     if (const std::optional<int> other = picks_.tap(place)) askToSwap(*other, place);
//     for (Cell* cell : cells_) picks_.dress(*cell, cell->place());
//
// The cells' layouts have the timelines "moren", "xuanze" for the chosen one, and "daixuan" for where it could go.
#pragma once

#include "stage/Timeline.h"

#include <optional>

class TwoPicks {
public:
    // What was chosen before, once this is the second. It stays chosen until clear().
    std::optional<int> tap(int place) {
        if (first_ && *first_ != place) return first_;
        first_ = first_ ? std::nullopt : std::optional(place);
        return {};
    }
    void clear() { first_.reset(); }
    std::optional<int> first() const { return first_; }

    void dress(stage::Node& cell, int place) const {
        if (stage::TimelinePlayer* looks = stage::timelineOf(&cell))
            looks->run(!first_ ? "moren" : *first_ == place ? "xuanze" : "daixuan");
    }

private:
    std::optional<int> first_;
};
