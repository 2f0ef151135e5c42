/*
 * Shows what rank fights between servers earn, in three tabs, and sends the player's claims. The
 * opener fills one layer, and enterPvpRankReward copies its summary into the layer that is really
 * shown. For wins and divisions, refreshRewardList joins a table with the summary into offers, one
 * cell each; the season tab instead lists bands of ranks and the player's own reward. A tap on a
 * cell sends a request, and an accepted reply adds the id to the summary and draws the tab again.
 * Since every tab reads the summary, setData has to run before a tab is chosen.
 */
#include "Classes/GameMain/Pvp/Ladder/PvpRankRewardLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/ItemTables.h"

using enum RankRewards;

namespace {

// One cell of the first two tabs. The two flags are never both set by offersOf; with neither set,
// the reward is still out of reach or claims are not allowed.
struct Offer {
    RankRewards kind;
    int value;    // wins, or the division
    std::vector<RewardItem> rewards;
    bool claimable, claimed;
};

// Ranks 1 to 3 are drawn with a title and up to two rewards, and later ranks with a single reward
// and no title.
constexpr int withTitles = 3;

// Goes from the rank to its prize row, and from there to the item whose icon is drawn. If either
// row is missing, the picture stays unchanged.
void showTitle(Sprite& picture, int rank) {
    const auto* prize = CrossRankBeforeThreeRewardTableData::getById(rank);
    const ItemTableData* title = prize ? ItemTableData::getById(prize->item) : nullptr;
    if (title) picture.initWithFile(title->icon);
}

}    // namespace

class PvpRankRewardCCB : public Screen<PvpRankRewardCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackTake", &Self::menuCallbackTake, "miTake"); }
    void setData(const Offer&);

private:
    // Only sends the claim. The cell itself does not change; the layer rebuilds the list when the
    // reply arrives.
    void menuCallbackTake();

    RankRewards kind_ = ByWins;
    // The id of the table row, which is also what the claim sends to the server.
    int value_ = 0;
    BIND(Node, everyNode, lvupNode, Nodeyilingqu)
    BIND(Label, lblWinCount, lbldadao, lblRank)
    BIND(MenuItemImage, miTake)
    RewardPlaces gifts_{*this, 1, 4, {.holder = "item%d", .icon = "sp%d", .count = "num%d", .button = "miIcon%d"}};
};
SCREEN(PvpRankRewardCCB)

class PvpRankRewardSeasonCCB : public Screen<PvpRankRewardSeasonCCB> {
public:
    void setData(const RankBand&);

private:
    BIND(Label, lblSeason)
    BIND(Node, NodeFirst, Node4th)
    BIND(Sprite, title)
    BoundList<Sprite> icons{*this, "sp%d", 1, 3};
    // The three places serve two layouts: indexes 0 and 1 belong to the top ranks, and index 2 to
    // the others.
    BoundList<Label> counts{*this, "num%d", 1, 3};
    BoundList<MenuItem> buttons{*this, "miIcon%d", 1, 3};
};
SCREEN(PvpRankRewardSeasonCCB)

SCREEN(PvpRankRewardLayer)

// Whoever opens it has filled one; what is shown is a screen of the pop layer.
void GameMainScene::enterPvpRankReward(PvpRankRewardLayer* filled) {
    if (!filled) return;
    // A copy, so nothing after this line depends on the layer that was passed in.
    const PvpRankRewardLayer::Summary summary = filled->summary();
    if (auto* s = pop<PvpRankRewardLayer>(1)) {
        s->setVisible(true);
        s->setData(summary);
        s->defaultSelect();
    }
}

// ---- How it draws itself

void PvpRankRewardLayer::setData(const Summary& summary) {
    summary_ = summary;
    everyCount->setString("%d", Role::self()->getRankScoreAndRank().winsToday);
    // A score without a division leaves the picture as it was.
    if (const auto* division = RoleAssist::getDuanWeiTableDataByScore(summary.score)) lvupCount->initWithFile(division->picture);
    sesonCount->setString(rankText(summary.rank, "PVP_RANK_NO_PAIMING"));
}

// Puts the open offers first and the claimed ones last: with rows 1, 2 and 3 in the table and 1
// taken, the cells show 2, 3, 1 if the table runs in order of id. A taken id that the table no
// longer has is left out. isReached is asked only about open offers.
template<class Table, class F>
static std::vector<Offer> offersOf(RankRewards kind, const std::vector<int32_t>& taken, F isReached) {
    std::vector<Offer> offers;
    for (const auto [id, row] : Table::dataMap)
        if (!std::ranges::count(taken, id)) offers.push_back({kind, id, rewardsOf(*row), isReached(*row), false});
    for (const int32_t id : taken)
        if (const auto* row = Table::getById(id)) offers.push_back({kind, id, rewardsOf(*row), false, true});
    return offers;
}

void PvpRankRewardLayer::refreshRewardList(int chosen) {
    constexpr int closed = 2;
    // The buttons pass the values of the enum as plain numbers, so the cast gives back the tab.
    const RankRewards tab{chosen};
    everydayNode->setVisible(tab == ByWins);
    lvupNode->setVisible(tab == ByDivision);
    seasonNode->setVisible(tab == BySeason);
    // Without having joined, or in the closed state, the offers are still listed but none can be
    // claimed.
    const bool mayClaim = summary_.joined && role<RolePvp>().pvpRankState != closed;
    // The wins are those of today, from the role. For divisions the best score counts and not the
    // present one, so a division once reached stays claimable after the score has dropped.
    const int wins = Role::self()->getRankScoreAndRank().winsToday, best = summary_.bestScore;
    // The season has no offers to claim, so it leaves before the lists below are built.
    if (tab == BySeason) return showSeason();
    // Reaching the exact number is enough: with 5 wins, rows for 3 and 5 wins can be claimed and
    // one for 10 cannot.
    std::vector<Offer> offers =
        tab == ByWins ? offersOf<CrossRankDailyWinNumTableData>(tab, summary_.winRewardsTaken,
                                                                [=](const auto& row) { return mayClaim && wins >= row.wins; })
                      : offersOf<CrossRankDuanWeiTableData>(tab, summary_.tierRewardsTaken,
                                                            [=](const auto& row) { return mayClaim && best >= row.score; });
    // A row without rewards would make an empty cell.
    std::erase_if(offers, [](const Offer& offer) { return offer.rewards.empty(); });
    fillList<PvpRankRewardCCB>(*svItem, offers, &PvpRankRewardCCB::setData);
}

void PvpRankRewardLayer::showSeason() {
    std::vector<RankBand> bands = rankBands<CrossRankRankRewardTableData>();
    // A list of its own, so erasing bands below cannot change it.
    const std::vector<RewardItem> own = rewardsOfRank(bands, summary_.rank);
    std::erase_if(bands, [](const RankBand& band) { return band.rewards.empty(); });
    fillList<PvpRankRewardSeasonCCB>(*svItem, bands, &PvpRankRewardSeasonCCB::setData);
    showSelfReward(own);
}

// Fills the part for the player's own rank, in one of two layouts. A rank of 0 would also pass as
// top, so it is the test for an empty reward that hides both layouts.
void PvpRankRewardLayer::showSelfReward(const std::vector<RewardItem>& own) {
    const bool top = summary_.rank <= withTitles;
    NodeFirst->setVisible(!own.empty() && top);
    Node4th->setVisible(!own.empty() && !top);
    if (own.empty()) return;
    if (top) {
        showTitle(*icon1, summary_.rank);
        // The title occupies icon1, so the rewards go to icon3 first and then to icon2.
        showRewards(std::array{RewardSlot{.icon = icon3.get(), .count = num3.get()},
                               RewardSlot{.icon = icon2.get(), .count = num2.get()}},
                    own);
    } else {
        showRewards(std::array{RewardSlot{.icon = icon4.get(), .count = num4.get()}}, own);
    }
}

void PvpRankRewardCCB::setData(const Offer& offer) {
    kind_ = offer.kind;
    value_ = offer.value;
    everyNode->setVisible(kind_ == ByWins);
    lvupNode->setVisible(kind_ == ByDivision);
    lblWinCount->setString("%d", value_);
    lbldadao->setString(textOf("PVP_RANK_DADAO"));
    // The value is a division's id only in that tab; for wins no division is looked up.
    if (const auto* division = kind_ == ByDivision ? CrossRankDuanWeiTableData::getById(value_) : nullptr)
        lblRank->setString(division->name);
    // Three looks follow from the two flags: a button that works, a visible but disabled one for
    // what is not reached, and the mark Nodeyilingqu in place of the button once claimed.
    miTake->setEnabled(offer.claimable);
    miTake->setVisible(!offer.claimed);
    Nodeyilingqu->setVisible(offer.claimed);
    gifts_.show(offer.rewards);
}

void PvpRankRewardSeasonCCB::setData(const RankBand& band) {
    // The end of the band decides the layout, so a band from 3 to 5 would be drawn without a
    // title.
    const bool top = band.to <= withTitles;
    // A band from 4 to 10 reads "4~10". One of a single rank, such as 3 to 3, reads "3", and one
    // that starts at 1 shows only its end.
    lblSeason->setString(band.from > 1 && band.from < band.to ? format("%d~%d", band.from, band.to) : format("%d", band.to));
    NodeFirst->setVisible(top);
    Node4th->setVisible(!top);
    if (top) showTitle(*title, band.to);
    const auto slot = [this](int i) {
        return RewardSlot{.icon = icons[i].get(), .count = counts[i].get(), .button = buttons[i].get()};
    };
    // The number of slots follows the layout: slots 0 and 1 beside the title, or slot 2 alone.
    if (top) showRewards(std::array{slot(0), slot(1)}, band.rewards);
    else showRewards(std::array{slot(2)}, band.rewards);
}

// ---- Claims

void PvpRankRewardCCB::menuCallbackTake() {
    constexpr const char* logs[] = {"SendData NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD Error!",
                                    "SendData NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD Error!"};
    // Each kind has its own request, but both send the row's id and have a waiting layer asked
    // for.
    if (kind_ == ByWins)
        request(STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_REQUEST{value_}, {.wait = true, .once = true, .log = logs[0]});
    else request(STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_REQUEST{value_}, {.wait = true, .once = true, .log = logs[1]});
}

// The reply names the row that was paid. Noting it in the summary is what moves the offer to the
// claimed ones when the list is rebuilt.
void PvpRankRewardLayer::winsPaid(const STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_RESPONSE& r) {
    if (!passed(r.result)) return;
    summary_.winRewardsTaken.push_back(r.id);
    refreshRewardList(int(ByWins));
}

void PvpRankRewardLayer::divisionPaid(const STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_RESPONSE& r) {
    // A refused claim leaves the summary untouched, so the offer stays as it was.
    if (!passed(r.result)) return;
    summary_.tierRewardsTaken.push_back(r.id);
    refreshRewardList(int(ByDivision));
}
