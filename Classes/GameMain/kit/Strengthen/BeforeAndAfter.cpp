/*
 * Fills a panel that compares a hero before and after a change: two icons with coloured names, and
 * figures with their gains. Whole and fractional figures go through one template and differ only
 * in type and format.
 */
#include "Classes/GameMain/kit/Strengthen/BeforeAndAfter.h"

#include "Classes/GameMain/widgets/Icons.h"

SCREEN(BeforeAndAfter)

void BeforeAndAfter::showHero(Look before, Look after) {
    initItemIconWithID(*oldImage, before.heroId, {.awakening = before.awakening});
    initHeroNameColorByItemId(*oldName, before.heroId, before.awakening);
    initItemIconWithID(*newImage, after.heroId, {.awakening = after.awakening});
    initHeroNameColorByItemId(*newName, after.heroId, after.awakening);
}

template<class T> void BeforeAndAfter::show(const char* form, std::span<const T> before, std::span<const T> after) {
    if (std::ssize(before) < gain_.size() || std::ssize(after) < gain_.size()) return;
    for (int i = 0; i < gain_.size(); ++i) {
        const T from = before[size_t(i)], to = after[size_t(i)];
        before_[i]->setString(form, from);
        after_[i]->setString(form, to);
        // Widened before the subtraction, so that two ints far apart do not overflow. A double
        // stays a double: 10.0 to 12.5 shows 2.5.
        gain_[i]->setString(form, std::common_type_t<T, int64_t>(to) - from);
    }
}

void BeforeAndAfter::showValues(std::span<const int> before, std::span<const int> after) { show("%d", before, after); }
void BeforeAndAfter::showGrowth(std::span<const double> before, std::span<const double> after) { show("%.1f", before, after); }
