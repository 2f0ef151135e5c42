// Fills any record with values of its own making.
#pragma once

#include "base/Walk.h"

#include <cstring>
#include <random>

// start() enters a record, fields() passes its fields on one by one, and one() picks a value by
// the kind of field, entering nested records in turn. A subclass learns through filled() that a
// nested record is complete.
class RandomWalk : public wire::Walk {
public:
    RandomWalk() : Walk(wire::newest) {}
    void start(const wire::Field& record) { enter(record); }

protected:
    // Small numbers, on which most conditions hang, and some large ones.
    virtual uint64_t number() { return dice() % 4 ? dice() % 6 : uint64_t(dice()) << 32 | dice(); }
    virtual void filled(const wire::Field& /*record*/, bool /*inList*/) {}

    // Shared by all walks, so a new walk continues the sequence instead of repeating the last
    // one's values.
    static inline std::mt19937 dice{7};    // every run of a test draws the same

private:
    void fields(const wire::Field* f, size_t count) override {
        for (const wire::Field* end = f + count; f != end; ++f) one(*f);
    }

    void one(const wire::Field& f) {
        const wire::Type& t = *f.type;
        // Cleared while this field is handled, so that the fields of a record in a list don't
        // count as elements themselves. It is put back at the end for the next element.
        const bool inList = std::exchange(inContainer_, false);
        if (t.kind == wire::Type::Record) {
            enter(f);
            filled(f, inList);
        } else if (t.kind == wire::Type::Array) {
            t.walk(f.at, *this);
        } else if (t.kind == wire::Type::Text) {
            static_cast<std::string*>(f.at)->assign(dice() % 4, char('a' + dice() % 26));
        } else if (t.kind == wire::Type::Container) {
            // Three nested containers get up to two elements each; a fourth stays empty, which
            // ends types that contain themselves.
            const int size = ++depth_ > 3 ? 0 : int(dice() % 3);
            inContainer_ = true;
            t.fill(f.at, *this, size);
            inContainer_ = false;
            --depth_;
        } else if (t.kind == wire::Type::Bool) {
            *static_cast<bool*>(f.at) = dice() % 2;
        } else if (t.kind == wire::Type::Real) {
            // Quarters are exact in binary, so no value is rounded.
            if (t.width == 4) *static_cast<float*>(f.at) = float(dice() % 100) / 4;
            else *static_cast<double*>(f.at) = dice() % 100 / 4.0;
        } else {
            const uint64_t value = number();
            // Takes the first bytes of the number: on a little-endian machine a field of width 2
            // gets the lowest 16 bits.
            std::memcpy(f.at, &value, size_t(t.width));
        }
        inContainer_ = inList;
    }

    bool inContainer_ = false;
    int depth_ = 0;
};
