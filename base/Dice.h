// Random numbers that follow from a seed, and are the same on every machine.
#pragma once

#include <cstdint>
#include <iterator>

class Dice {
public:
    explicit Dice(uint64_t seed) : state_(seed) {}

    long next();                       // 0 to 2^31 - 1
    int below(int n);                  // 0 when n is below 1
    int between(int low, int high);    // with both ends
    bool percent(int chance) { return below(100) < chance; }
    auto& oneOf(auto& list) { return list[below(int(std::size(list)))]; }    // it must not be empty

    // While it lives, the game's rules draw from these dice on this thread.
    class Use {
    public:
        explicit Use(Dice&);
        ~Use();
        Use(const Use&) = delete;
        Use& operator=(const Use&) = delete;

    private:
        Dice* const outer_;
    };

private:
    uint64_t state_;
};

long randomNumber();    // 0 to 2^31 - 1: of the dice in use, else of the machine
