// Heroes and weapons that a step of growth uses up, as red dots count them: without a new list at every question.
#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <vector>

// Takes as many as the step needs, the weakest first, so that its next need finds what is left. False when too few fit.
template<class T, class Fits, class Weaker>
bool takeWeakest(const std::map<int64_t, T*>& items, std::vector<int64_t>& used, int count, Fits fits, Weaker weaker) {
    const auto free = [&](const T& item) { return fits(item) && std::ranges::find(used, item.info.uuid) == used.end(); };
    if (std::ranges::count_if(items, [&](const auto& entry) { return free(*entry.second); }) < count) return false;
    for (int i = 0; i < count; ++i) {
        const T* weakest = nullptr;
        for (const auto& [uuid, item] : items)
            if (free(*item) && (!weakest || weaker(item, weakest))) weakest = item;
        used.push_back(weakest->info.uuid);
    }
    return true;
}

// An empty list for one dot. It keeps its memory for the next.
inline std::vector<int64_t>& noneUsed() {
    thread_local std::vector<int64_t> used;
    used.clear();
    return used;
}
