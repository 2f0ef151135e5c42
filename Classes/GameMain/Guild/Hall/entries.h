// The places to which the hall leads.
#pragma once

#include "Classes/GameMain/scene/calls/Guild.h"

#include <optional>
#include <span>

struct HallEntry {
    struct Gate {
        int (*level)() = nullptr;      // of the guild; null: open to all
        const char* note = nullptr;    // the text that names it while it is too high
        const char* refusal = "ASSOCIATION_OPEN_LEVEL_ERR";
    };
    struct Dot {
        const char* name = nullptr;
        bool (*holds)() = nullptr;
    };

    const char* selector;
    Gate gate;
    Dot dot;
    void (*enter)();
    void (*seen)() = nullptr;    // at each tap, also before a closed gate
    std::optional<GuildPlace> shortcut;

    bool isOpen() const;
    void tap() const;
};

std::span<const HallEntry> hallEntries();
