// A tap on the bandits' sign on the map beats them, and brings their loot.
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/citywarcamp.h"

// Plays an endless effect for a while, then asks the server for the fight. No button is bound
// here, so the code itself has to close the page when the sending, the fight or the connection
// fails.
class Siegelord_Mission_JiaoFeiAnimation : public Screen<Siegelord_Mission_JiaoFeiAnimation, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.reply(&Self::beaten).listens(); }
    void show();

private:
    void strike();
    bool beaten(const STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_RESPONSE&);
    bool onSocketClose(SOCKET_TAG) override;

    BIND(Node, Animation)
};
SCREEN(Siegelord_Mission_JiaoFeiAnimation)

class Siegelord_Mission_JiaoFeiSuccess : public Screen<Siegelord_Mission_JiaoFeiSuccess, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.clickEach("menuCallbackItem%d", 1, 5, &Self::showItemInfo).click("RefreashAllBtn", &Self::dismiss);
    }
    void show(const std::vector<RewardItem>&);

private:
    void showItemInfo(int number);

    // A copy, since taps come after show has returned and the caller's list may be gone by then.
    std::vector<RewardItem> rewards_;
    BoundList<Node> slots_{*this, "Reward%d", 1, 5};
    BoundList<Sprite> icons_{*this, "Item%d", 1, 5};
    BoundList<Label> counts_{*this, "num%d", 1, 5};
};
SCREEN(Siegelord_Mission_JiaoFeiSuccess)

void GameMainScene::enterSiegelordLiuKouAnimation() {
    if (auto* s = showLocked<Siegelord_Mission_JiaoFeiAnimation>(1, 1089)) s->show();
}

void GameMainScene::enterSiegelordLiuKouRward(const std::vector<RewardItem>& rewards, const std::map<int, int>&) {
    if (auto* s = pop<Siegelord_Mission_JiaoFeiSuccess>(1, 1090)) {
        s->show(rewards);
        s->setVisible(true);
    }
}

// ---- How they draw themselves

void Siegelord_Mission_JiaoFeiAnimation::show() {
    constexpr int scuffle = 9027;
    constexpr float lasts = 3;
    // Clears an effect left by an earlier show, so that two don't run at once.
    Animation->removeAllChildren();
    Animation->addChild(FightEffect::endless(scuffle));
    // The request waits these 3 seconds, so the loot can't cut the effect short.
    later(lasts, &Self::strike);
}

void Siegelord_Mission_JiaoFeiSuccess::show(const std::vector<RewardItem>& rewards) {
    rewards_ = rewards;
    tellOfHiddenRewards(rewards.size(), size_t(slots_.size()), slots_[0].get());
    for (size_t i = 0; i < size_t(slots_.size()); ++i) {
        // A slot is hidden when it lies past the end of the list or its reward has no item: 3
        // rewards with items fill slots 0 to 2 and hide 3 and 4.
        const ItemTableData* item = i < rewards.size() ? itemOf(rewards[i]) : nullptr;
        slots_[int(i)]->setVisible(item);
        if (!item) continue;
        initItemIconWithID(*icons_[int(i)], item->id);
        counts_[int(i)]->setString("%d", rewards[i].count);
    }
}

// ---- What each tap does

void Siegelord_Mission_JiaoFeiAnimation::strike() {
    // Without a sent request no reply would come to close the page.
    if (!request(STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_REQUEST{})) dismiss();
}

void Siegelord_Mission_JiaoFeiSuccess::showItemInfo(int number) {
    // Buttons count from 1 and the list from 0. A number of 0 would wrap to a huge index, which
    // the size check rejects like that of any slot without a reward.
    const auto reward = size_t(number) - 1;
    if (const ItemTableData* item = reward < rewards_.size() ? itemOf(rewards_[reward]) : nullptr)
        mainScene().enterItemInfo(item->id, 1, 1);
}

// ---- What each reply does

// The loot takes the animation's place. When there is none, nothing else would end it.
bool Siegelord_Mission_JiaoFeiAnimation::beaten(const STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_RESPONSE& r) {
    if (r.result != 0) dismiss();
    // False leaves the reply to other handlers too: showSpoils in citywar.cpp opens the loot from
    // it.
    return false;
}

bool Siegelord_Mission_JiaoFeiAnimation::onSocketClose(SOCKET_TAG) {
    // The reply may be lost with the connection, and the effect would then run on.
    dismiss();
    return false;
}
