// What the model asks of the game above it. The game sets these when it starts; without them nothing happens.
#pragma once

#include "base/Format.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct GameHooks {
    // Texts and notices.
    std::string (*text)(std::string_view key) = [](std::string_view) { return std::string(); };
    void (*toast)(const std::string& text) = [](const std::string&) {};
    // Tells the player why something can't be done: a text by its key, with what it names.
    template<class... A> void refuse(std::string_view key, const A&... a) const { toast(format(text(key), a...)); }

    // Screens.
    void (*startPvpFight)() = [] {};    // a fight is stored and its resources are loaded
    void (*placeHero)(int64_t uuid, int place, int kind) = [](int64_t, int, int) {};    // after the checks of chooseHero
    std::vector<int> (*toweredHeroes)(bool newMode) = [](bool) {
        return std::vector<int>();
    };    // placed in the running city fight
    void (*titlesSeen)() = [] {};
    void (*offerRecharge)(int64_t price) = [](int64_t) {};    // the player lacks ingots
    void (*showItem)(int itemId, int popLayer) = [](int, int) {};

    // Statistics of the distribution firm.
    void (*roleKnown)(bool newLevel) = [](bool) {};    // the role has entered, or reached a new level
    void (*itemUsed)(const std::string& name, int count) = [](const std::string&, int) {};
    void (*itemGained)(int itemType, int qualityOrId, int count) = [](int, int, int) {};
};
extern GameHooks game;
