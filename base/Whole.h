// Fractions made whole: toward zero. What lies outside the range becomes its nearest end, and not-a-number 0, so that no
// row of a table can stop the program.
#pragma once

#include <cstdint>
#include <limits>

template<class T> constexpr T whole(double v) {
    constexpr double end = -double(std::numeric_limits<T>::min());
    if (v < end && v > -end) return T(v);
    return v != v ? 0 : v > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}
constexpr int toInt(double v) { return whole<int>(v); }
constexpr int64_t toInt64(double v) { return whole<int64_t>(v); }

// Adds a fraction to a whole number as fight values do: the sum in single precision, then made whole.
constexpr void addFraction(int& n, float v) { n = toInt(float(n) + v); }
constexpr void addFraction(int64_t& n, float v) { n = toInt64(float(n) + v); }
constexpr void addFraction(float& n, float v) { n += v; }
