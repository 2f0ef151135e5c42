// The monthly sign-in, for the game and its server. Each period has a gift for every day on three tracks.
#pragma once

#include "Classes/public/Kinds.h"
#include "protocol/signin.h"

namespace signIn {

enum Track : int { Normal = 1, Advanced, Extreme };    // the last two are bought
inline constexpr int tracks = 3;

inline constexpr CHONGZHI_TYPE advancedTrack{32}, extremeTrack{33};
inline constexpr CHONGZHI_TYPE kindOf(int track) { return track == Advanced ? advancedTrack : extremeTrack; }

template<class Info> auto& signedDays(Info& info, int track) {
    return track == Normal ? info.normalDays : track == Advanced ? info.advancedDays : info.extremeDays;
}
inline bool isOpen(const protocol::RoleSignInInfo& info, int track) {
    return track == Normal || (track == Advanced ? info.advancedOpen : info.extremeOpen);
}

}    // namespace signIn
