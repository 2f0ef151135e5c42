// What the screens of the guild share.
#pragma once

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"

#include <climits>

class Gauge;

inline CSFamilyCommon& ownGuild() { return role<RoleGuild>().guild.common; }
inline int ownPost() { return role<RoleGuild>().guildJob; }
bool isPlayer(const CSFamilyerData&);

std::string postText(int post);    // empty for an unknown one
std::string joinModeText(int mode);

std::vector<CSFamilyerData> sortedByPost(std::vector<CSFamilyerData>);    // then by level and power

void showGuildExp(Gauge&, Label&);    // how far it is to the next level

// For `passed`, behind the results that have a text of their own.
constexpr Code otherwise(const char* key) { return {INT_MIN, INT_MAX, key}; }

// Null unless it is up, and not closing.
template<class S> S* shownScreen() {
    S* screen = mainScene().live<S>();
    return screen && screen->isShown() && !screen->isDeaf() ? screen : nullptr;
}

// A dialog that only its own buttons close. One that is up already doesn't pop in again.
template<class S> S* showLocked(int layer, int mark) {
    if (S* dialog = shownScreen<S>()) return dialog;
    S* dialog = mainScene().pop<S>(layer, mark);
    if (!dialog) return nullptr;
    dialog->setOperatorState();
    dialog->setVisible(true);
    return dialog;
}

template<class S> void closeIfShown() {
    if (S* dialog = shownScreen<S>()) dismiss(*dialog);
}

// Asked across the hall's files; each is defined beside its screen.
bool isGuildListShown();
bool isHallShown();
bool isStageShown();
