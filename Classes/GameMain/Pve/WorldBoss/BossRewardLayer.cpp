// What the best blow against the world boss has earned: the booty of each fight, which rises in tiers, and gifts to take once.
#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/EventTables.h"

using Achievement = WorldBossAchievementRewardTableData;
// The list is sorted by these values: gifts ready to take come on top, those still out of reach
// follow, and taken ones sink to the bottom. Moving an enumerator reorders the list on screen.
enum class GiftState { Claimable, Ahead, Taken };    // the list has this order

static const STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN& boss() { return role<RoleBosses>().worldBoss; }

// Taken has to be tested first, because a taken gift normally has its need met as well and would
// otherwise read as claimable again. Meeting the need exactly is enough: a progress of 500 makes a
// gift with a need of 500 claimable.
static GiftState stateOf(const Achievement& gift) {
    if (has(boss().takenAchievementIds, gift.id)) return GiftState::Taken;
    return boss().achievementProgress >= gift.need ? GiftState::Claimable : GiftState::Ahead;
}

class BossRewardLayerCCB : public Screen<BossRewardLayerCCB> {
public:
    static void describe(Spec& s) { s.click("TakeButtonClick", &Self::TakeButtonClick, "lingquBtn"); }
    void show(const Achievement*);

private:
    // Sends the id that show stored, and changes nothing in the row itself. The row is redrawn
    // when the reply reaches BossRewardLayer::taken.
    void TakeButtonClick() { request(STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD{id_}, {.wait = true, .once = true}); }

    int id_ = 0;
    BIND(Label, lblGoalNeed, lblGoalNow)
    BIND(Node, NodeBtn, yilingqu)
    BIND(MenuItem, lingquBtn)
    RewardPlaces gifts_{*this, 1, 3, {.holder = "nodeItem%d", .icon = "item%d", .count = "item%dNameNum", .name = "item%dName"}};
};
SCREEN(BossRewardLayerCCB)

class BossRewardLayer : public Screen<BossRewardLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::close).reply(&Self::taken); }
    void show();

private:
    void loaded() override { setOperatorState(); }
    void close() {
        dismiss();
        refreshAllDots();
    }
    void taken(const STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD_RTN&);

    BIND(Label, now_txt, next_txt)
    BIND(Node, common_node, max_node)
    BIND(NewScrollViewV2, scroll_common, scroll_max)
    BoundList<CommItemCCB> reached{*this, "item%d", 1, 3}, next{*this, "item%d", 4, 6};
};
SCREEN(BossRewardLayer)

void GameMainScene::openBossRewardLayer() {
    if (auto* s = pop<BossRewardLayer>(1)) {
        s->show();
        s->setVisible(true);
    }
}

// Draws everything from the role's data, so it serves both the opening and the redraw after a gift
// is taken. If the boss has no table row it returns before touching any widget.
void BossRewardLayer::show() {
    const WorldBossTableData* row = WorldBossTableData::getById(boss().bossId);
    if (!row) return;
    // The boss's own drop stands until the first tier is reached.
    int tierDrop = row->dropId;
    const Achievement* nextTier = nullptr;
    std::vector<const Achievement*> gifts;
    for (const auto& [id, each] : Achievement::dataMap) {
        if (each->kind == 0) gifts.push_back(each);
        if (each->kind != 1) continue;
        // This relies on the tiers coming in rising order of need: each tier reached overwrites
        // the one before, and the first one missed becomes the next. With needs of 100, 200 and
        // 300 and a progress of 250, tierDrop ends as that of 200 and nextTier is the tier of 300.
        if (boss().achievementProgress >= each->need) tierDrop = each->dropId;
        else if (!nextTier) nextTier = each;
    }
    // Stable, so that gifts in the same state keep the order of the table.
    std::ranges::stable_sort(gifts, {}, [](const Achievement* gift) { return stateOf(*gift); });

    now_txt->setString("%d", boss().achievementProgress);
    showInCells(reached, drops(tierDrop));
    common_node->setVisible(nextTier);
    max_node->setVisible(!nextTier);
    if (nextTier) {
        next_txt->setString("%d", nextTier->need);
        showInCells(next, drops(nextTier->dropId));
    }
    fillList<BossRewardLayerCCB>(nextTier ? *scroll_common : *scroll_max, gifts, &BossRewardLayerCCB::show);
}

void BossRewardLayerCCB::show(const Achievement* gift) {
    const GiftState state = stateOf(*gift);
    id_ = gift->id;
    lblGoalNeed->setString("%d", gift->need);
    lblGoalNow->setString("%d", boss().achievementProgress);
    gifts_.show(drops(gift->dropId));
    NodeBtn->setVisible(state != GiftState::Taken);
    yilingqu->setVisible(state == GiftState::Taken);
    // A gift still ahead keeps its button in view but disabled; only a taken one swaps it for
    // yilingqu.
    lingquBtn->setEnabled(state == GiftState::Claimable);
}

void BossRewardLayer::taken(const STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD_RTN& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    // The id must be recorded before show runs, since stateOf reads this list; otherwise the gift
    // would be drawn as claimable again.
    role<RoleBosses>().worldBoss.takenAchievementIds.push_back(r.rewardId);
    mainScene().enterGiftBagPrompt(r.rewards);
    show();
}
