/*
 * Fills the three places of the podium and the player's own place, hiding each place that the list
 * doesn't reach and showing its empty note instead.
 */
#include "Classes/GameMain/Pve/Bosses/BossPodium.h"

#include "Classes/GameMain/widgets/Lists.h"

SCREEN(BossPodium)

static void showPrize(const PodiumPlace& shown, Sprite& icon, Label& count, Node* holder = nullptr) {
    const RewardSlot slot{.holder = holder, .icon = &icon, .count = &count};
    // Adding the bool to begin() makes a range of one reward, or an empty one if there is no
    // prize, so an empty vector is never read.
    showRewards({&slot, 1}, {shown.prize.begin(), shown.prize.begin() + !shown.prize.empty()});
}

void BossPodium::showTop(const std::vector<PodiumPlace>& top) {
    for (int i = 0; i < place.size(); ++i) {
        const bool taken = size_t(i) < top.size();
        place[i]->setVisible(taken);
        NullTip[i]->setVisible(!taken);
        if (!taken) continue;
        const PodiumPlace& shown = top[size_t(i)];
        lblName[i]->setString(shown.name);
        lblServer[i]->setString(shown.server);
        lblHurt[i]->setString(shown.damage);
        showPrize(shown, *spDropIcon[i], *DropNum[i]);
    }
}

void BossPodium::showOwn(const std::string& rank, const PodiumPlace& own) {
    lblRank_me->setString(rank);
    lblHurt_me->setString(own.damage);
    showPrize(own, *spDropIcon_me, *DropNum_me, NodeGift_me.get());
}
