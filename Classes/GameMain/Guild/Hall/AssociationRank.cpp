// The guilds of the server by level, by power and by the week's activity.
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleGuildRank.h"
#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "base/Whole.h"

namespace {

// Used as an index into the lists and positions of RoleGuildRank and into the arrays in ranked(),
// so a change of order here must be made there too.
enum Order { ByLevel, ByPower, ByActivity };

}    // namespace

// One guild: a row of the list, and above it the player's own.
class AssociationRankInfo : public Screen<AssociationRankInfo> {
public:
    void show(const FAMILYRANKINFO&, int place, int order);    // from 0; -1: it has none

private:
    BIND(GuildFlag, flag)
    BIND(Label, AssociationName, AssociationRank, memberNum, ATKNum)
    Medals medals_{*this};
    BIND(Node, LvInfo, ATKInfo, selfNode)
};
SCREEN(AssociationRankInfo)

class AssociationRank : public Screen<AssociationRank, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("LvRankBtn", &Self::choose, "LvRank", ByLevel)
            .click("ATKRankBtn", &Self::choose, "ATKRank", ByPower)
            .click("ActiveRankBtn", &Self::choose, "ActiveRank", ByActivity)
            .click("closeBtnClick", &Self::dismiss, "closeBtn");
    }
    // The dialog opens on the ranking by level. Nothing else here draws the list, so the first
    // drawing depends on this selection reaching choose().
    void show() { biaoqian->defaultSelect(ByLevel, true); }

private:
    void refresh();
    void choose(int order);
    void turn(int by);

    int order_ = ByLevel;
    Pages pages_{guilds::listPage};
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, list)
    BIND(AssociationRankInfo, own)
};
SCREEN(AssociationRank)

void GameMainScene::enterAssociationRank() {
    if (auto* s = showLocked<AssociationRank>(2, 1013)) s->show();
}

// ---- How it draws itself

void AssociationRank::refresh() {
    const RoleGuildRank& ranking = role<RoleGuildRank>();
    const std::vector<FAMILYRANKINFO>& guilds = ranking.guildRankLists[order_];
    // Before the test for an empty list, so the player's own guild is drawn even when there is no
    // ranking.
    own->show(ranking.ownGuildRank, ranking.guildRankOwnPositions[order_], order_);
    list->clearItem();
    if (guilds.empty()) return;
    // i counts through the whole list and not the page, so it is also the place: with ten to a
    // page the second one starts at i = 10, which reads as rank 11.
    for (size_t i = pages_.first(guilds.size()); i < pages_.end(guilds.size()); ++i) {
        auto* row = AssociationRankInfo::createInstance();
        row->show(guilds[i], int(i), order_);
        list->addItem(row);
    }
    // Added after the rows, since the bar for turning pages is itself part of the list and
    // clearItem takes it away with them.
    addPageBar(*list, pages_, guilds.size(), {this, &Self::turn});
    list->align({});
}

void AssociationRankInfo::show(const FAMILYRANKINFO& guild, int place, int order) {
    // Places count from 0 and ranks from 1, so -1 turns into 0, which stands for no rank. Adding
    // 1.0 makes the sum in floating point, where the largest int does not overflow.
    medals_.show(toInt(place + 1.0));
    AssociationRank->setString(rankText(toInt(place + 1.0), "FAMILY_RANK_NULL"));
    AssociationName->setString(guild.name);
    selfNode->setVisible(guild.guildId == ownGuild().guildId);
    // Level and power each have a node of their own; by activity both are hidden.
    LvInfo->setVisible(order == ByLevel);
    ATKInfo->setVisible(order == ByPower);
    ATKNum->setString("%d", guild.power);
    // The limit of members comes from the guild's level, which the flag finds from its exp.
    // Without a level the label is left alone.
    if (const FamilyTableData* level = flag->show(guild.flagWord, guild.exp))
        memberNum->setString("%d/%d", guild.memberCount, level->memberLimit);
}

// ---- What each tap does

void AssociationRank::choose(int order) {
    order_ = order;
    // Back to the first page, as the page number of one ranking means nothing in another.
    pages_.open(*list);
    refresh();
}

void AssociationRank::turn(int by) {
    if (pages_.turn(*list, by, role<RoleGuildRank>().guildRankLists[order_].size())) refresh();
}

// ---- What each reply does

// The server's place of the own guild counts only where the list ends before it.
static void ranked(const STRUCT_NS_FAMILY_ASK_RANK& r) {
    constexpr size_t longest = 100;
    constexpr std::array before{SortFamilyRankByExp, SortFamilyRankByFightPoint, SortFamilyRankBy7DayExp};
    const std::array places{r.expRank, r.powerRank, r.weekExpRank};
    RoleGuildRank& ranking = role<RoleGuildRank>();
    for (const Order order : {ByLevel, ByPower, ByActivity}) {
        // The reply brings one list of guilds; each ranking gets a copy of its own to sort. The
        // reference is to the stored list, so sorting and cutting below change that one directly.
        std::vector<FAMILYRANKINFO>& guilds = ranking.guildRankLists[order] = r.guilds;
        // Stable, so guilds with equal values stay in the order the server sent.
        std::ranges::stable_sort(guilds, before[order]);
        // Cut after sorting, otherwise good guilds from the end of the reply would be lost. The
        // min keeps a short list from being filled up with empty guilds.
        guilds.resize(std::min(guilds.size(), longest));
        const auto own = std::ranges::find(guilds, ownGuild().guildId, &FAMILYRANKINFO::guildId);
        // Found at index 4, the place is 4 and the row reads 5. A guild beyond the first hundred
        // has just been cut off, so its place is the server's.
        ranking.guildRankOwnPositions[order] = own == guilds.end() ? places[order] : int(own - guilds.begin());
    }
    ranking.ownGuildRank = r.own;
}
static const ModelRows stored{ranked};

// Opens the dialog on the reply and not on the tap; it draws from RoleGuildRank, which ranked()
// must have filled by then.
static void showRanking(const STRUCT_NS_FAMILY_ASK_RANK&) { mainScene().enterAssociationRank(); }
static const SceneRows shown{showRanking};
