// What game and server agree on about the walls on which players write about heroes.
#pragma once

namespace HeroComments {

inline constexpr int longest = 80;    // characters

enum Verdict : int { Refused = 1, HeroLiked = 6, CommentLiked = 9 };

}    // namespace HeroComments
