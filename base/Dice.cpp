/*
 * Draws repeatable numbers from a seed, and lets a scope redirect randomNumber() to its own dice
 * for the current thread.
 */
#include "base/Dice.h"

#include "base/Machine.h"

// SplitMix64: seeds that are neighbours give unrelated numbers.
long Dice::next() {
    uint64_t z = state_ += 0x9e3779b97f4a7c15;
    z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9;
    z = (z ^ z >> 27) * 0x94d049bb133111eb;
    return long((z ^ z >> 31) >> 33);
}

// Without a valid range nothing is drawn, so the sequence doesn't move on.
int Dice::below(int n) { return n > 0 ? int(next() % n) : 0; }
int Dice::between(int low, int high) { return low + below(high - low + 1); }

static thread_local Dice* inUse = nullptr;

Dice::Use::Use(Dice& dice) : outer_(inUse) { inUse = &dice; }
// Uses nest, so they must end in the reverse order of their making.
Dice::Use::~Use() { inUse = outer_; }

long randomNumber() { return inUse ? inUse->next() : machine->random(); }
