// A number with a meaning of its own: takes a plain number, but not one that means something else.
//
//     using MallType = Kind<struct MallTypeTag>;
#pragma once

#include <concepts>

template<class Tag, bool named = false> struct Kind {
    constexpr Kind() = default;
    constexpr explicit(named) Kind(int v) : value(v) {}
    template<std::same_as<bool> B> Kind(B) = delete;    // an answer to another question
    constexpr operator int() const { return value; }

    int value = 0;
};

// One whose numbers have names, and that takes no bare one. What a table or the server says becomes ActivityType{row.type}.
template<class Tag> using NamedKind = Kind<Tag, true>;
