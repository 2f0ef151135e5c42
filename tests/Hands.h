// What the tests of all rooms do, and ask about what they see and what the player has.
#pragma once

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "platform/Driver.h"
#include "stage/Menu.h"

inline void press(const play::Target& button, int which = 1, float seconds = 0.6f) {    // until what it opens or closes rests
    play::tap(button, which);
    play::wait(seconds);
}

inline bool says(const char* key, auto... values) { return play::reads(textOf(key, values...)); }    // anywhere on the screen
inline std::string text(const play::Target& label, int which = 1) { return play::shownText(label, which); }
inline int number(const play::Target& label, int which = 1) { return std::stoi(play::shownText(label, which)); }
inline bool enabled(const play::Target& button, int which = 1) {
    return dynamic_cast<stage::MenuItem&>(play::find(button, which)).isEnabled();
}

inline int held(int itemId) { return Role::self()->GetItemCountByItemId(itemId); }
inline int value(ROLE_ATTR_VALUES kind) { return Role::self()->GetRoleValue(kind); }
