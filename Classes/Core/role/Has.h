// Whether a list holds a value: most rewards come with a list of those that were taken.
#pragma once

#include <algorithm>

template<class List, class T> bool has(const List& list, const T& value) {
    return std::ranges::find(list, value) != std::ranges::end(list);
}
