// What a player would miss, and the question before it is used up.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/BagRules.h"

bool isPrecious(const Item&);    // by its quality: he is asked before it is fed

void confirmUse(bool precious, const Callback<>& use);    // at once, unless it is

// Sends what uses up these things, which are unique ids or counts by them: at once, unless one of them has grown.
template<class Page, class Record>
void confirmUse(const auto& things, Page& page, const Record& record, const Ask& ask = {.wait = true, .once = true}) {
    const auto isMissed = [](const auto& thing) {
        if constexpr (requires { thing.first; }) return hasGrown(thing.first);
        else return hasGrown(thing);
    };
    confirmUse(std::ranges::any_of(things, isMissed), {&page, [record, ask](Page* p) { p->request(record, ask); }});
}
