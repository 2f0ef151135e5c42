// A number with a meaning of its own: takes a plain number, but not one that means something else.
//
//     using ActivityType = Kind<struct ActivityTypeTag>;
#pragma once

template<class Tag> struct Kind {
    constexpr Kind() = default;
    constexpr Kind(int v) : value(v) {}
    constexpr operator int() const { return value; }

    int value = 0;
};
