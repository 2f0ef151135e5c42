// Who has done most in a campaign: in the guild, on the whole server, and which guild was first to finish it.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/TopItemPage.h"

namespace {

// Each tab's button passes its value to choose, and setData opens the screen with OfGuild.
enum Tab { OfGuild, Finishers, OfServer };

}    // namespace

// A place. The first three have a medal, and the ranking of the server also names the guild.
class AssociationBattleDamageRankInfo : public Screen<AssociationBattleDamageRankInfo> {
public:
    static void describe(Spec& s) { s.click("menuCallbackHead", &Self::menuCallbackHead); }
    void setData(int rank, const FamilyCampDamage&, const std::string& guild = "");

private:
    void menuCallbackHead();

    // A copy, kept so that a tap on the head can open the member's panel later.
    FamilyCampDamage member_;
    Medals medals_{*this};
    BIND(Node, selfNode, NodeTitle)
    BIND(Sprite, heroicon1)
    BIND(BitmapLabel, lblRank)
    BIND(Label, lblName, lblLevel, lblDamage, lblFamilyName)
};
SCREEN(AssociationBattleDamageRankInfo)

class AssociationBattleDamageRank : public Screen<AssociationBattleDamageRank, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackDamageRank", &Self::choose, {}, OfGuild)
            .click("menuCallbackFinishRank", &Self::choose, {}, Finishers)
            .click("menuCallbackServierDamageRank", &Self::choose, {}, OfServer)
            .click("jumpToMyPageClick", &Self::jumpToMyPageClick)
            .click("playericonBtn", &Self::playericonBtn)
            .click("closeBtnClick", &Self::dismiss, "closeBtn");
    }
    void setData(const STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE&);

private:
    void choose(int tab);
    // A sought place counts from 0 in members_, not within the page. The default of -1 matches no
    // row, so nothing is scrolled to.
    void setPage(int soughtPlace = -1);
    void turn(int by);
    void jumpToMyPageClick();
    void playericonBtn();
    void showOwn();
    void showServer();
    void showFinisher();

    std::vector<FamilyCampDamage> members_;    // in their order
    // The whole reply is kept, because the tabs are drawn from it when they are chosen, with no
    // new request.
    STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE ranking_;
    Pages pages_;
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, list, list1)
    BIND(Node, AssociationNode, serverNode, nodeMyRank, nodeFinishRank, lblMessage, nobody, NodeTitle_me, NodeTitle_first)
    BIND(Sprite, myPic, spHead)
    BIND(Label, myName, lblRank, lblDamage, lblLevel)
    BIND(Label, lblFamilyName, lblFlag, lblMasterName, lblCostTime, lblRoleName, lblRoleFamilyName, lblRoleLv, lblFinishTime)
};
SCREEN(AssociationBattleDamageRank)

void GameMainScene::enterAssociationBattleDamageRank(int, const STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE& r) {
    if (auto* s = showLocked<AssociationBattleDamageRank>(1, 65)) s->setData(r);
}

// ---- Rules

static void sortByDamage(std::vector<FamilyCampDamage>& members) {
    // More damage comes first, and at equal damage the lower order: 900 with order 1, then 900
    // with order 2, then 500. The two damages are swapped between the pairs and the orders are
    // not, which makes one fall and the other rise.
    std::ranges::stable_sort(
        members, [](const auto& a, const auto& b) { return std::pair(b.damage, a.order) < std::pair(a.damage, b.order); });
}

static int placeOf(const std::vector<FamilyCampDamage>& members, int roleId) {    // from 0; their number: none
    return int(std::ranges::find(members, roleId, &FamilyCampDamage::roleId) - members.begin());
}

// ---- How it draws itself

void AssociationBattleDamageRank::setData(const STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE& r) {
    ranking_ = r;
    members_.clear();
    for (const auto& [key, member] : r.members) members_.push_back(member);
    sortByDamage(members_);
    biaoqian->defaultSelect(OfGuild, true);
}

// Shows the parts of one tab and hides those of the others. Both lists are emptied before the
// branches, so no tab keeps rows of the one before. Only the guild's ranking has pages, and each
// choice of its tab starts them from the first.
void AssociationBattleDamageRank::choose(int tab) {
    AssociationNode->setVisible(tab == OfGuild);
    serverNode->setVisible(tab == OfServer);
    nodeMyRank->setVisible(tab == OfGuild);
    nodeFinishRank->setVisible(tab == Finishers && !ranking_.finished.empty());
    lblMessage->setVisible(tab == Finishers && ranking_.finished.empty());
    list->clearItem();
    list1->clearItem();
    if (tab == Finishers) return showFinisher();
    if (tab == OfServer) return showServer();
    pages_.open(*list);
    setPage();
    showOwn();
}

void AssociationBattleDamageRank::setPage(int soughtPlace) {
    nobody->setVisible(members_.empty());
    list->clearItem();
    // The index runs through all members and not just the page, so the rank is right on later
    // pages too: index 10 is rank 11 wherever it stands.
    for (size_t i = pages_.first(members_.size()); i < pages_.end(members_.size()); ++i) {
        auto& row = addCell<AssociationBattleDamageRankInfo>(*list);
        row.setData(int(i) + 1, members_[i]);
        if (int(i) == soughtPlace) list->showItem(row);
    }
    // With a single page there is nothing to turn, and the bar is left out.
    if (pages_.count(members_.size()) > 1) addPageBar(*list, pages_, members_.size(), {this, &Self::turn});
    list->align({});
}

void AssociationBattleDamageRank::showOwn() {
    const Role& player = *Role::self();
    // For a player without a place this is the size of members_, so it must not be used as an
    // index until ranked has been tested.
    const size_t place = size_t(placeOf(members_, player.roleId));
    const bool ranked = place < members_.size();
    // A ranked player is shown as the server recorded him. Otherwise the row is made from his own
    // role, with no damage set.
    const FamilyCampDamage own = ranked ? members_[place]
                                        : FamilyCampDamage{.name = player.name,
                                                           .level = player.GetRoleValue(RV_LEVEL),
                                                           .headId = player.GetRoleValue(RV_HEAD),
                                                           .headFrameId = player.getUsedHeadFrame(),
                                                           .titleId = player.getUsedTitle()};
    // Places count from 0 and ranks from 1, which leaves 0 to mean no rank.
    lblRank->setString(rankText(ranked ? int(place) + 1 : 0));
    myName->setString(own.name);
    lblDamage->setString("%lld", own.damage);
    lblLevel->setString("%d", own.level);
    showHeadById(*myPic, own.headId, own.headFrameId);
    showTitleById(*NodeTitle_me, own.titleId);
}

// Sorts the server's entries by the same rule as the guild's, but puts them all into one list
// without pages.
void AssociationBattleDamageRank::showServer() {
    std::vector<FamilyCampDamage> all;
    for (const auto& [key, entry] : ranking_.servers.members) all.push_back(entry.member);
    sortByDamage(all);
    for (int rank = 0; const FamilyCampDamage& member : all) {
        // Only the member went into the sorted vector, so the name that belongs to him is fetched
        // again by role id. If the id isn't found, the name stays empty.
        const auto entry = ranking_.servers.members.find(member.roleId);
        const std::string guild = entry == ranking_.servers.members.end() ? "" : entry->second.serverName;
        addCell<AssociationBattleDamageRankInfo>(*list1).setData(++rank, member, guild);
    }
    list1->align({});
}

void AssociationBattleDamageRank::showFinisher() {
    if (ranking_.finished.empty()) return;
    // Only the first entry of the map is shown, even if there are more. The test above has to come
    // first, because an empty map has no first entry.
    const FamilyPveFinishRank& first = ranking_.finished.begin()->second;
    const int minutes = first.seconds / 60;
    lblFamilyName->setString(first.guildName);
    lblFlag->setString(first.flagWord);
    lblMasterName->setString(first.leaderName);
    // Splits the minutes into days, hours and minutes; seconds left over are dropped. 93784
    // seconds are 1563 minutes: 1 day, 2 hours and 3 minutes.
    lblCostTime->setString(textOf("family_pve_date_1", minutes / 1440, minutes / 60 % 24, minutes % 60));
    lblRoleName->setString(first.name);
    lblRoleFamilyName->setString(first.bestGuildName);
    lblRoleLv->setString("%d", first.level);
    lblFinishTime->setString(dateText(textOf("family_pve_date_2"), first.time));
    showHeadById(*spHead, first.headId, first.headFrameId);
    showTitleById(*NodeTitle_first, first.titleId);
}

void AssociationBattleDamageRankInfo::setData(int rank, const FamilyCampDamage& member, const std::string& guild) {
    member_ = member;
    medals_.show(rank);
    // The number begins at rank 4, where the medals end.
    lblRank->setVisible(rank > 3);
    lblRank->setString("%d", rank);
    // Marks the player's own row.
    selfNode->setVisible(member.roleId == Role::self()->roleId);
    lblName->setString(member.name);
    lblLevel->setString("%d", member.level);
    lblDamage->setString("%lld", member.damage);
    lblFamilyName->setString(guild);
    showHeadById(*heroicon1, member.headId, member.headFrameId);
    showTitleById(*NodeTitle, member.titleId);
}

// ---- What each tap does

void AssociationBattleDamageRank::turn(int by) {
    // Draws again only if the page really changed; at either end turn can leave it as it was.
    if (pages_.turn(*list, by, members_.size())) setPage();
}

void AssociationBattleDamageRank::jumpToMyPageClick() {
    const int place = placeOf(members_, Role::self()->roleId);
    // placeOf gives the number of members when the player isn't among them.
    if (place == std::ssize(members_)) return toast("RANK_NONE_YET");
    // Whole division finds the page, from 0: with 10 to a page, place 23 is on page 2. setPage
    // then gets the place itself and brings that row into view.
    pages_.open(*list, place / pages_.perPage);
    setPage(place);
}

// Either of the two records of a member, as his panel wants it.
template<class Member> static void openPanel(const Member& m, int roleId) {
    mainScene().enterAssociationMemberInfoDetailsSecond({.roleId = roleId,
                                                         .post = m.post,
                                                         .name = m.name,
                                                         .level = m.level,
                                                         .power = m.power,
                                                         .headId = m.headId,
                                                         .headFrameId = m.headFrameId,
                                                         .heroIds = m.heroIds,
                                                         .titleId = m.titleId});
}

void AssociationBattleDamageRankInfo::menuCallbackHead() { openPanel(member_, member_.roleId); }

void AssociationBattleDamageRank::playericonBtn() {
    // Before any guild has finished there is no entry to open, and the tap does nothing.
    if (!ranking_.finished.empty()) openPanel(ranking_.finished.begin()->second, 0);
}
