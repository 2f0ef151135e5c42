// What the palace counts while the rewards of a draw fly in, one by one. The server's own numbers follow at the end.
#pragma once

#include "protocol/reward.h"

#include <optional>
#include <vector>

struct PalaceCounts {
    int jade = 0, quota = 0, luck = 0;
    int sequence = 0, position = 0;    // of the lights
    int light() const;                 // that is lit, 1 to 5
};

class RewardWalk {
public:
    enum Draw { ByLights, BySecretKey };    // each draw by lights costs jade, and moves them on

    RewardWalk() = default;
    RewardWalk(Draw draw, const PalaceCounts& from, bool discount, std::vector<RewardItem> rewards)
        : draw_(draw), discount_(discount), counts_(from), rewards_(std::move(rewards)) {}

    std::optional<RewardItem> next();    // what nobody knows is passed over
    const PalaceCounts& counts() const { return counts_; }

private:
    Draw draw_ = ByLights;
    bool discount_ = false;
    PalaceCounts counts_;
    std::vector<RewardItem> rewards_;
    size_t at_ = 0;
};
