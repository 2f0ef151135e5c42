/*
 * Fills a boss podium, with the leaders and the player's own line, and works the switch for
 * skipping battles. Both podium methods pass a drop id to one helper, which shows a single reward.
 * The switch holds no state: isOn and flip share one user default, stored under key().
 */
#include "Classes/GameMain/Pve/WorldBoss/BossPage.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/UserDefaults.h"

SCREEN(BossPodium)

static void showFirstDrop(int dropId, Sprite& icon, Label& count, Node* holder = nullptr) {
    const RewardSlot slot{.holder = holder, .icon = &icon, .count = &count};
    showRewards({&slot, 1}, drops(dropId, 1));
}

void BossPodium::showTop(std::span<const RankedPlayer> top, const std::vector<int>& dropsByPlace) {
    for (int i = 0; i < place.size(); ++i) {
        const auto n = size_t(i);
        const bool taken = n < top.size();
        place[i]->setVisible(taken);
        NullTip[i]->setVisible(!taken);
        if (!taken) continue;
        lblName[i]->setString(top[n].name);
        lblHurt[i]->setString("%d", top[n].damage);
        showFirstDrop(n < dropsByPlace.size() ? dropsByPlace[n] : 0, *spDropIcon[i], *DropNum[i]);
    }
}

void BossPodium::showOwn(int rank, int damage, int dropId) {
    lblRank_me->setString(rank == 0 ? textOf("TOP_LAYER_RANK_OUT") : format("%d", rank));
    lblHurt_me->setString("%d", damage);
    showFirstDrop(dropId, *spDropIcon_me, *DropNum_me, NodeGift_me.get());
}

bool SkipSwitch::isOn() const { return userDefaults().getBool(key()); }

bool SkipSwitch::flip() const {
    const Role& player = *Role::self();
    // Either condition is enough, since only failing both refuses: if level 50 or VIP 3 is asked,
    // a level 20 player with VIP 3 may flip it.
    if (player.GetRoleValue(RV_LEVEL) < level && player.GetRoleValue(RV_VIP) < vip) {
        toast(refusal, level, vip);
        return isOn();
    }
    userDefaults().setBool(key(), !isOn());
    return isOn();
}
