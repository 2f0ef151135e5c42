// The gifts that points earn in the draw of heroes, what each rank brings at its end, and its help.
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"

// ================================================================ Gifts for points

class Activity_XXSJRewardCCB : public Screen<Activity_XXSJRewardCCB> {
public:
    static void describe(Spec& s) {
        s.click("TakeButtonClick", &Self::take, "lingquBtn").click("menuCallbackDice", &Self::explain, "dice");
    }
    void setData(int id, const TimeHeroJFB&, int score);

private:
    void take();
    void explain() { mainScene().enterItemInfoSecondPop(itemId_); }

    // id_ is the key in timeHeroPoints and goes back to the server with a claim; itemId_ is only
    // for the item's info.
    int id_ = 0, itemId_ = 0;
    BIND(MenuItemImage, dice)
    BIND(Label, lblitem, Num, condition)
    BIND(Node, lingqu, yilingqu, buy, compoundEffect)
    BIND(MenuItem, lingquBtn)
};
SCREEN(Activity_XXSJRewardCCB)

class Activity_XXSJRewardLayer : public Screen<Activity_XXSJRewardLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss).reply(&Self::claimed); }
    void show(int score);

private:
    void loaded() override { setOperatorState(); }
    void claimed(const STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES&,
                 const STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE& asked);

    // Kept so that claimed can fill the list again for the same score.
    int score_ = 0;
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_XXSJRewardLayer)

void GameMainScene::enterTimeHeroJFB(int score) {
    if (auto* s = pop<Activity_XXSJRewardLayer>(1, 62)) {
        s->show(score);
        s->setVisible(true);
    }
}

// Some show only once he has come near to them, and hide all behind them until then. What he has taken stands last.
void Activity_XXSJRewardLayer::show(int score) {
    score_ = score;
    std::vector<std::pair<int, TimeHeroJFB>> gifts;
    for (const auto& gift : role<RoleHeroEvents>().timeHeroPoints) {
        // Leaves the loop instead of skipping one gift. With a score of 300 and gifts shown from
        // 0, 500 and 0, just the first gets into the list.
        if (gift.second.shownFromScore > 0 && gift.second.shownFromScore > score) break;
        gifts.push_back(gift);
    }
    // False sorts before true, and the stable sort keeps the role's order within both groups.
    std::ranges::stable_sort(gifts, {}, [](const auto& gift) { return gift.second.claimed; });
    const auto fill = [=](Activity_XXSJRewardCCB& cell, const auto& gift) { cell.setData(gift.first, gift.second, score); };
    fillList<Activity_XXSJRewardCCB>(*list, gifts, fill);
}

void Activity_XXSJRewardCCB::setData(int id, const TimeHeroJFB& gift, int score) {
    id_ = id;
    const ItemTableData* item = itemOf({.kind = gift.kind, .id = gift.id, .count = gift.count});
    if (!item) return;
    itemId_ = item->id;
    dressButtonAsItem(*dice, item->id);
    lblitem->setString(item->name);
    Num->setString("%d", gift.count);
    condition->setString("%d", gift.requiredScore);

    // Exactly one of lingqu, yilingqu and buy shows. For a gift at 200 points, a score of 150 is
    // short, 200 waits, and 200 after the claim shows yilingqu.
    const bool isShort = gift.requiredScore > score, waits = !isShort && !gift.claimed;
    lingqu->setVisible(waits);
    yilingqu->setVisible(!isShort && gift.claimed);
    buy->setVisible(isShort);
    compoundEffect->setVisible(waits);
    if (waits) frameInLight(*compoundEffect);
    // The button stays in view but dead while points are missing, and goes once the gift is taken.
    lingquBtn->setVisible(isShort || waits);
    lingquBtn->setEnabled(waits);
}

void Activity_XXSJRewardCCB::take() {
    // id_ is still 0 in a cell that setData has not filled, and such a cell sends nothing.
    if (orClosed(isNoticedOpen(EventType::TimeHero)) && id_ > 0)
        request(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE{id_}, {.once = true});
}

void Activity_XXSJRewardLayer::claimed(const STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES& r,
                                       const STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE& asked) {
    if (r.result != 0) return;
    // Reads the claim flags from the role, not from the reply, so they must be stored before this
    // runs. The gift just taken then moves to the end.
    show(score_);
    // The gift is found by the id that was asked for; find does not add an entry when the id is
    // unknown, as [] would.
    const auto& gifts = role<RoleHeroEvents>().timeHeroPoints;
    if (const auto gift = gifts.find(asked.rewardId); asked.rewardId > 0 && gift != gifts.end())
        mainScene().enterGiftBagPrompt({{.kind = gift->second.kind, .id = gift->second.id, .count = gift->second.count}});
}

// ================================================================ What the ranks bring

class Activity_XXSJRankRewardCCB : public Screen<Activity_XXSJRankRewardCCB> {
public:
    void setData(const std::vector<DROPITEM>& rewards, int tier);

private:
    BIND(Label, rewardLevel)
    BoundList<CommItemCCB> reward{*this, "reward%d", 1, 5};
};
SCREEN(Activity_XXSJRankRewardCCB)

class Activity_XXSJRankRewardLayer : public Screen<Activity_XXSJRankRewardLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss); }
    void setData(const std::vector<std::vector<DROPITEM>>& tiers) {
        int tier = 0;
        // The counter gives each row its rank, so it relies on fillList calling in the order of
        // tiers: the first gets 0, the second 1.
        const auto fill = [&](Activity_XXSJRankRewardCCB& cell, const auto& rewards) { cell.setData(rewards, tier++); };
        fillList<Activity_XXSJRankRewardCCB>(*list, tiers, fill);
    }

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_XXSJRankRewardLayer)

void GameMainScene::enterTimeHeroJLYL(const std::vector<std::vector<DROPITEM>>& tiers) {
    if (auto* s = pop<Activity_XXSJRankRewardLayer>(1)) {
        s->setData(tiers);
        s->setVisible(true);
    }
}

void Activity_XXSJRankRewardCCB::setData(const std::vector<DROPITEM>& rewards, int tier) {
    static constexpr const char* tiers[] = {"XSSJ_RANKREWARDLEVEL_0", "XSSJ_RANKREWARDLEVEL_1", "XSSJ_RANKREWARDLEVEL_2",
                                            "XSSJ_RANKREWARDLEVEL_3", "XSSJ_RANKREWARDLEVEL_4", "XSSJ_RANKREWARDLEVEL_5",
                                            "XSSJ_RANKREWARDLEVEL_6", "XSSJ_RANKREWARDLEVEL_7"};
    // There are titles for tiers 0 to 7. From tier 8 on the title is empty while the rewards are
    // still handed to the cells, and a negative tier turns into a huge size_t and ends up the
    // same.
    rewardLevel->setString(size_t(tier) < std::size(tiers) ? textOf(tiers[tier]) : "");
    std::vector<RewardItem> shown;
    for (const DROPITEM& entry : rewards) RoleAssist::dropItemToRewardItem(entry, shown.emplace_back());
    showInCells(reward, shown);
}

// ================================================================ The help

class ActivityxssjHelpWords : public Screen<ActivityxssjHelpWords> {
public:
    void setData(const std::vector<std::string>& texts) {
        // Blanks the labels that have no text, so three texts leave five of the eight empty. Texts
        // after the eighth are not shown.
        for (int i = 0; i < lblReward.size(); ++i) lblReward[i]->setString(size_t(i) < texts.size() ? texts[size_t(i)] : "");
    }

private:
    BoundList<Label> lblReward{*this, "lblReward%d", 1, 8};
};
SCREEN(ActivityxssjHelpWords)

class ActivityxssjHelp : public Screen<ActivityxssjHelp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
    void setData(const ActivityTableData&);

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, xssjHelp)
};
SCREEN(ActivityxssjHelp)

void GameMainScene::enterTimelimitHeroHelp(int activityId) {
    const ActivityTableData* event = ActivityTableData::getById(activityId);
    // An unknown activity opens nothing; pop is not even called, so no empty popup is left behind.
    if (auto* s = event ? pop<ActivityxssjHelp>(1, 61) : nullptr) {
        s->setData(*event);
        s->setVisible(true);
    }
}

// Turns a drop into a line such as "Sword x3, Shield": a count of 1 is not written, rewards that
// are no items are left out, and nothing left gives an empty text.
static std::string getAwardString(int dropId) {
    std::string text;
    for (const RewardItem& reward : drops(dropId)) {
        const ItemTableData* item = reward.kind == DropKind::Item ? ItemTableData::getById(reward.id) : nullptr;
        if (!item) continue;
        // Tests the text, not the position, so a skipped first reward leaves no comma in front.
        if (!text.empty()) text += ", ";
        text += item->name;
        if (reward.count > 1) text += format(" x%d", reward.count);
    }
    return text;
}

void ActivityxssjHelp::setData(const ActivityTableData& event) {
    std::vector<std::string> texts;
    // A drop with no items still adds its empty text; without it the later ones would slide up to
    // the wrong label.
    for (const int dropId : event.timeHeroGift) texts.push_back(getAwardString(dropId));
    // All texts share one cell, and clearing first keeps a second call from adding another.
    xssjHelp->clearItem();
    addCell<ActivityxssjHelpWords>(*xssjHelp).setData(texts);
    xssjHelp->align({});
}
