#include "Classes/GameMain/Heroes/ProfessionalBook/RewardWalk.h"

#include "Classes/public/BookRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"

int PalaceCounts::light() const { return books::lightAt(sequence, position); }

std::optional<RewardItem> RewardWalk::next() {
    while (at_ < rewards_.size()) {
        const RewardItem& reward = rewards_[at_++];
        if (draw_ == ByLights) {
            const int price = books::priceOfLight(counts_.light(), discount_);
            countOn(counts_.jade, -price);
            countOn(counts_.quota, -price);
            counts_.position = books::lightAfter(counts_.position);
        }
        if (reward.kind == DropKind::Luck) countOn(counts_.luck, reward.count);
        if (RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.id)) return reward;
    }
    return {};
}
