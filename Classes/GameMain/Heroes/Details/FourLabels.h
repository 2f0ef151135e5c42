// The labels of a group of four figures (public/HeroFigures.h), as a member of a page:
//
//     FourLabels before_{*this, "atk_before", "def_before", "hp_before", "spd_before"};
//     before_.show("%d", mainValuesOf(hero));
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class FourLabels {
public:
    FourLabels(ScreenCore& page, const char* first, const char* second, const char* third, const char* fourth)
        : labels_{{page, first}, {page, second}, {page, third}, {page, fourth}} {}

    // A shorter list changes nothing.
    template<class List> void show(const char* form, const List& figures) const {
        if (std::size(figures) < std::size(labels_)) return;
        for (size_t i = 0; i < std::size(labels_); ++i) labels_[i]->setString(form, figures[i]);
    }
    const Bound<Label>* begin() const { return std::begin(labels_); }
    const Bound<Label>* end() const { return std::end(labels_); }

private:
    Bound<Label> labels_[4];
};
