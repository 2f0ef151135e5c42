// A row of the events that pay in tiers: up to four rewards, how far the player is, and the button that asks for them.
// The list that holds it reads the reply, and fills itself anew.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

class NewScrollViewV2;

enum class TierKind : uint8_t { OpeningRebate, Rebate, TotalCost, RechargeDays, LevelRush, TotalLogin, DailyRebate, Share };

struct RewardTier {
    TierKind kind{};
    int id = 0;      // what the claim names; for all but the three rebates that is `need`
    int need = 0;    // of a rebate without what was recharged before it
    std::vector<RewardItem> rewards;
    bool taken = false;
};

class Activity_chongzhi_chengzhangItemCCB : public Screen<Activity_chongzhi_chengzhangItemCCB> {
public:
    static void describe(Spec&);
    void setData(const RewardTier&);

private:
    void showitems(const std::vector<RewardItem>&);
    void lingquBtnClick();
    void iconClick(int slot);

    static constexpr int slots = 4;
    TierKind kind_{};
    int id_ = 0, items_[slots] = {};
    BoundList<Node> bg{*this, "bg%d", 1, slots};
    BoundList<MenuItemImage> icon{*this, "icon%d", 1, slots};
    BoundList<Label> num{*this, "num%d", 1, slots};
    BIND(MenuItem, lingquBtn)
    BIND(Label, needMoreRMBLabel, progress)
    BIND(Node, lingquLabel, yilingquLabel)
};

void fillTiers(NewScrollViewV2&, const std::vector<RewardTier>&);
void showFirstOpen(NewScrollViewV2&, const std::vector<RewardTier>&);    // of them, when their page opens

int itemShownFor(const RewardItem&);    // a currency is shown as an item; 0: there is none
