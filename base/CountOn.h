// Sums with numbers that the server may have set to anything: they stay at the end of their range, and don't overflow.
#pragma once

#include <cstdint>
#include <limits>

template<class A, class B> constexpr auto plus(A a, B b) {
    using T = decltype(a + b);
    T sum{};
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}

template<class A, class B> constexpr auto minus(A a, B b) {
    using T = decltype(a - b);
    T difference{};
    if (!__builtin_sub_overflow(a, b, &difference)) return difference;
    return b < 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

template<class A, class B> constexpr auto product(A a, B b) {
    using T = decltype(a * b);
    T result{};
    if (!__builtin_mul_overflow(a, b, &result)) return result;
    return (a < 0) == (b < 0) ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

constexpr void countOn(int& n, int by = 1) { n = plus(n, by); }
constexpr void countOn(int64_t& n, int64_t by = 1) { n = plus(n, by); }

// What is left of so many: never less than nothing, nor more than there were.
constexpr int leftOf(int most, int used) { return used < 0 ? most : used < most ? most - used : 0; }
