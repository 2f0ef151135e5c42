// The rankings of the season, of guilds and of their members, and who won the last one.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "protocol/MessageId.h"

// ---- Rows: a medal for the first three, a number for all others

class WarRankRow : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&) {}

protected:
    // Both kinds of row share this for the medal, the number and the mark on the player's own row.
    // rank counts from 1, and the number appears from rank 4 on.
    void showPlace(int rank, bool own);

private:
    Medals medals_{*this};
    BIND(Node, selfNode)
    BIND(Label, lblRank)
};

class AssociationWarRankInfo1 : public Screen<AssociationWarRankInfo1, WarRankRow> {
public:
    void setData(int rank, const CSFamilyWarRankFamilyData&);

private:
    BIND(GuildFlag, flag)
    BIND(Label, name, ATKNum)
};
SCREEN(AssociationWarRankInfo1)

class AssociationWarRankInfo3 : public Screen<AssociationWarRankInfo3, WarRankRow> {
public:
    void setData(int rank, const CSFamilyWarRankRoleData&);

private:
    BIND(Sprite, heroicon1)
    BIND(Label, lblName, lblFamilyName, lblLevel, lblDamage)
};
SCREEN(AssociationWarRankInfo3)

void WarRankRow::showPlace(int rank, bool own) {
    medals_.show(rank);
    lblRank->setVisible(rank > 3);
    lblRank->setString("%d", rank);
    selfNode->setVisible(own);
}

void AssociationWarRankInfo1::setData(int rank, const CSFamilyWarRankFamilyData& guild) {
    // The own guild is told by its name, so the name held in RoleGuild has to match the one in the
    // ranking for the mark to show.
    showPlace(rank, guild.guildName == role<RoleGuild>().guild.common.name);
    flag->show(guild.flagWord, guild.guildExp);
    name->setString(guild.guildName);
    ATKNum->setString("%d", guild.score);
}

void AssociationWarRankInfo3::setData(int rank, const CSFamilyWarRankRoleData& member) {
    showPlace(rank, member.name == Role::self()->name);
    showHeadById(*heroicon1, member.headId, member.prestigeId);
    lblName->setString(member.name);
    lblFamilyName->setString(member.guildName);
    lblLevel->setString("%d", member.level);
    lblDamage->setString("%d", member.score);
}

// ---- The last season

class AssociationWarRankInfo5 : public Screen<AssociationWarRankInfo5> {
public:
    void setData(const STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON&);

private:
    BIND(GuildFlag, flag)
    BIND(Label, lblFamilyName, lblMasterName, lblCostTime)
    BoundList<Node> places{*this, "place0%d", 1, 3};
    BoundList<Sprite> heads{*this, "Head0%d", 1, 3};
    BoundList<Label> names{*this, "lblRoleName0%d", 1, 3}, levels{*this, "lblRoleLv0%d", 1, 3};
    BoundList<Label> guilds{*this, "lblRoleFamilyName0%d", 1, 3}, scores{*this, "lblWinTime0%d", 1, 3};
};
SCREEN(AssociationWarRankInfo5)

void AssociationWarRankInfo5::setData(const STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON& season) {
    flag->show(season.champion.flagWord, season.champion.guildExp);
    lblFamilyName->setString(season.champion.guildName);
    lblMasterName->setString(season.champion.leaderName);
    lblCostTime->setString("%d", season.champion.score);
    // The loop runs over the places, not over the members, so a place without a member counts on
    // an entry with an empty name. With three places last is 2: place 0 takes member 2, place 1
    // takes member 1 and place 2 takes member 0, the best.
    for (int i = 0, last = places.size() - 1; i <= last; ++i) {
        const CSFamilyWarRankRoleData& member = season.members[last - i];    // the server names the best one first
        places[i]->setVisible(!member.name.empty());
        showHeadById(*heads[i], member.headId, member.prestigeId);
        names[i]->setString(member.name);
        levels[i]->setString("%d", member.level);
        guilds[i]->setString(member.guildName);
        scores[i]->setString("%d", member.score);
    }
}

// ---- The dialog

class AssociationWarRank : public Screen<AssociationWarRank, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // The tabs just send a request. Drawing waits for the messages heard further down, and the
        // methods behind them read the ranking from warState() rather than from an argument.
        s.click("closeBtnClick", &Self::closeBtnClick, "closeBtn")
            .click("menuCallbackDamageRank", &Self::askForGuilds)
            .click("menuCallbackServierDamageRank", &Self::askForMembers)
            .click("menuCallbackFinishRank", &Self::askForLastSeason, "miFinishRank")
            .click("jumpToMyPageClick", &Self::jumpToMyPageClick)
            .hear(warGuildRanksCame, &Self::showGuilds)
            .hear(warMemberRanksCame, &Self::showMembers)
            .hear(lastWarSeasonCame, &Self::showLastSeason);
    }
    // Asks for nothing itself: selecting the tab has to set off askForGuilds(), whose answer draws
    // the first list.
    void setData() { biaoqian->defaultSelect(Guilds, true); }

private:
    // The values double as positions in biaoqian, since setData() and showLastSeason() pass them
    // to defaultSelect(). Their order has to follow that of the tabs.
    enum Kind : int { Guilds, Members, LastSeason };

    void showGuilds() { showFirstPage(Guilds); }
    void showMembers() { showFirstPage(Members); }
    void showFirstPage(Kind);
    void showLastSeason();
    // soughtPlace counts from 0 and is the entry to scroll to. The default of -1 matches no entry,
    // so a plain redraw doesn't scroll.
    void showPage(int soughtPlace = -1);
    void addRows(int soughtPlace);
    void showOwn();
    size_t count() const;
    int ownRank() const;    // from 0; -1: none

    void closeBtnClick() { dismiss(); }
    // The three rankings share one request struct, sent without values. The id tells the server
    // which one is meant.
    void ask(uint32_t id) { request(STRUCT_NC_FAMILY_WAR_ASK_LAST_SEASON{}, {.wait = true, .id = id}); }
    void askForGuilds() { ask(MessageId::GuildWarGuildRanks); }
    void askForMembers() { ask(MessageId::GuildWarMemberRanks); }
    void askForLastSeason() { ask(MessageId::GuildWarLastSeason); }
    void turn(int by);
    void jumpToMyPageClick();

    // Tells whose data is on show, not which tab was tapped last: it changes when an answer
    // arrives. showLastSeason() needs this to find the way back.
    Kind kind_ = Guilds;
    Pages pages_;
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, list)
    BIND(Node, lblMessage, nodeMyRank, juntuanpaiming, shengwangpaiming, jifenText, shengwangText)
    BIND(Label, lblRank, lblRankshengwang, lblLevel, lblDamage)
};
SCREEN(AssociationWarRank)

void enterWarRanking() {
    if (auto* s = showLocked<AssociationWarRank>(1, 129)) s->setData();
}

size_t AssociationWarRank::count() const {
    // The last season has no pages, so it counts as 0 here and as -1 in ownRank().
    return kind_ == Guilds ? warState().guildRanks.guilds.size() : kind_ == Members ? warState().memberRanks.members.size() : 0;
}

int AssociationWarRank::ownRank() const {
    return kind_ == Guilds ? warState().guildRanks.ownRank : kind_ == Members ? warState().memberRanks.ownRank : -1;
}

void AssociationWarRank::showFirstPage(Kind kind) {
    // Has to be set before showPage(), because count(), ownRank() and addRows() choose their
    // source by it.
    kind_ = kind;
    pages_.open(*list);
    showPage();
}

void AssociationWarRank::showPage(int soughtPlace) {
    list->clearItem();
    // Once the season is over the lists stay hidden, even if warState() still holds entries.
    const bool nothing = !count() || isWarSeasonOver();
    lblMessage->setVisible(nothing);
    nodeMyRank->setVisible(!nothing);
    if (nothing) return;
    addRows(soughtPlace);
    if (pages_.count(count()) > 1) addPageBar(*list, pages_, count(), {this, &Self::turn});
    list->align({});
    showOwn();
}

void AssociationWarRank::addRows(int soughtPlace) {
    // One loop serves both lists. Row can't be deduced from the entries, which is why the calls
    // below name it through operator().
    const auto add = [&]<class Row>(const auto& entries) {
        for (size_t i = pages_.first(entries.size()); i < pages_.end(entries.size()); ++i) {
            Row& row = addCell<Row>(*list);
            // The rank is the position in the whole list, not on the page: entry 0 is rank 1, and
            // a later page carries the count on.
            row.setData(int(i) + 1, entries[i]);
            if (int(i) == soughtPlace) list->showItem(row);
        }
    };
    // LastSeason can't get here, because its count() of 0 makes showPage() return first.
    if (kind_ == Guilds) add.template operator()<AssociationWarRankInfo1>(warState().guildRanks.guilds);
    else add.template operator()<AssociationWarRankInfo3>(warState().memberRanks.members);
}

void AssociationWarRank::showOwn() {
    const bool guilds = kind_ == Guilds;
    // The casts give the list a single element type; a Label pointer next to Node pointers
    // wouldn't compile.
    for (Node* node : {&*juntuanpaiming, &*jifenText, static_cast<Node*>(&*lblRank)}) node->setVisible(guilds);
    for (Node* node : {&*shengwangpaiming, &*shengwangText, static_cast<Node*>(&*lblRankshengwang)}) node->setVisible(!guilds);
    std::string rank = rankText(0), level = "--", score = "--";
    if (ownRank() >= 0) {
        const CSFamilyWarRankFamilyData& guild = warState().guildRanks.own;
        const CSFamilyWarRankRoleData& member = warState().memberRanks.own;
        // The ranking carries a guild's experience and not its level, so the level is looked up in
        // the table. Without a row there it shows as 0.
        const FamilyTableData* row = RoleAssist::getFamilyDataByExp(guild.guildExp);
        // ownRank() counts from 0, so 0 reads as 1. Widening first keeps the addition from
        // overflowing at the largest int.
        rank = std::to_string(int64_t(ownRank()) + 1);
        level = std::to_string(!guilds ? member.level : row ? row->id : 0);
        score = std::to_string(guilds ? guild.score : member.score);
    }
    (guilds ? lblRank : lblRankshengwang)->setString(rank);
    lblLevel->setString(level);
    lblDamage->setString(score);
}

// Without one the tab that was shown before comes back.
void AssociationWarRank::showLastSeason() {
    lblMessage->setVisible(false);
    if (warState().lastSeason.champion.guildName.empty()) {
        toast("FAMILY_WAR_NO_LAST_SEASON_INFO");
        // kind_ hasn't been touched yet and still names the tab before. Selecting that tab asks
        // for its ranking again, and the answer sets lblMessage anew.
        return biaoqian->defaultSelect(kind_, true);
    }
    kind_ = LastSeason;
    nodeMyRank->setVisible(false);
    list->clearItem();
    addCell<AssociationWarRankInfo5>(*list).setData(warState().lastSeason);
    list->align({});
}

void AssociationWarRank::turn(int by) {
    if (pages_.turn(*list, by, count())) showPage();
}

void AssociationWarRank::jumpToMyPageClick() {
    if (ownRank() < 0) return toast("RANK_NONE_YET");
    // Integer division gives the page, counted from 0. If perPage were 20, place 45 would be on
    // page 2, and showPage() then scrolls to its row.
    pages_.open(*list, ownRank() / pages_.perPage);
    showPage(ownRank());
}
