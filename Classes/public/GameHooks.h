// What the model asks of the game above it. The game sets these when it starts.
#pragma once

#include "base/Format.h"
#include "base/Sandbox.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Does nothing while it isn't set, and in a sandbox.
template<class F> class GameHook;
template<class R, class... A> class GameHook<R(A...)> {
public:
    void operator=(R (*function)(A...)) { function_ = function; }
    R operator()(A... a) const { return !Sandbox::active() && function_ ? function_(a...) : R(); }

private:
    R (*function_)(A...) = nullptr;
};

struct GameHooks {
    // Texts and notices.
    GameHook<std::string(std::string_view key)> text;
    GameHook<void(const std::string& text)> toast;
    // Tells the player why something can't be done: a text by its key, with what it names.
    template<class... A> void refuse(std::string_view key, const A&... a) const { toast(format(text(key), a...)); }

    // Screens.
    GameHook<void()> startPvpFight;                                 // a fight is stored and its resources are loaded
    GameHook<void(int64_t uuid, int place, int kind)> placeHero;    // after the checks of chooseHero
    GameHook<std::vector<int>(bool newMode)> toweredHeroes;         // placed in the running city fight
    GameHook<void()> titlesSeen;
    GameHook<void(int64_t price)> offerRecharge;    // the player lacks ingots
    GameHook<void(int itemId, int popLayer)> showItem;

    // Statistics of the distribution firm.
    GameHook<void(bool newLevel)> roleKnown;    // the role has entered, or reached a new level
    GameHook<void(const std::string& name, int count)> itemUsed;
    GameHook<void(int itemType, int qualityOrId, int count)> itemGained;
};
extern GameHooks game;
