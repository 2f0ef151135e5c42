// The switch of a boss's page that skips replays.
#pragma once

#include <string>

// It opens at a level or a VIP level; the device remembers it for each player.
struct SkipSwitch {
    std::string (*key)();
    const char* refusal;    // names both
    int level, vip;

    bool isOn() const;
    bool flip() const;    // how it stands then; whoever may not is told so
};
