// Messages with one field changed. Fields count in the order of the wire, from 0; of a list only the first entry has any.
#pragma once

#include "base/Walk.h"

#include <random>

namespace play {

struct Twist {
    int field;
    std::string value;    // a number; for a list its length; for a text "empty", "odd" or "long"
};

std::string emptyBody(const wire::Type& record);
std::string twisted(const wire::Type& record, const std::string& body, const Twist&);

// At most so many of all that there are. The likeliest to do harm come first: a refusal, and other lengths of filled lists.
std::vector<Twist> drawTwists(const wire::Type& record, const std::string& body, size_t count, std::mt19937& dice);

// Equal for two bodies in which the same numbers mean the same fields, and which both grant or both refuse.
std::string shapeOf(const wire::Type& record, const std::string& body);

}    // namespace play
