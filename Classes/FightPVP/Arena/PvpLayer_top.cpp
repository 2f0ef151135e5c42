// The arena's podium: the three best, and where the player stands.
#include "Classes/FightPVP/Arena/arena.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"

// Shows up to three leading players beside the player's own rank, likes, coins and challenges, and
// passes the taps on to the arena functions or the main scene. show keeps a copy of the entries in
// best_, and the taps, the replies to likes and the change of day all work from it. Buttons count
// their places from 1, while best_ and the bound lists count from 0. After the first fill,
// messages change single labels and buttons only.
class PvpLayer_top : public Screen<PvpLayer_top> {
public:
    static void describe(Spec& s) {
        s.clickEach("click%d", 1, places, &Self::click)
            .clickEach("goodBtn%dClick", 1, places, &Self::goodBtnClick)
            .click("addClick", &Self::addClick, "addBtn")
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .click("shopBtnClick", &Self::shopBtnClick, "shopBtn")
            .click("gotoJJCClick", &Self::gotoJJCClick, "gotoJJC")
            .reply(&Self::liked)
            .hear(roleValueChanged, &Self::valueChanged)
            .hear(dayChanged, &Self::showLikes);
    }
    void show(int ownRank, int likes, int challenges, const std::vector<PVP_LIST_INFO>& best);

    // Public because the scene's entry function runs the entering action on it.
    BIND(Node, actionNode)

private:
    static constexpr int places = 3;
    void showPlace(int index);
    void showLikes();

    void click(int place);
    void goodBtnClick(int place);
    void addClick();
    void backBtnClick() { mainScene().enterMainPage(); }
    void shopBtnClick() { mainScene().enterShopLayer(arena::shop); }
    void gotoJJCClick() { mainScene().selectPvp(true); }

    // The result tells whether the reply is used up here; false leaves it to the main scene as
    // well.
    bool liked(const STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE&);
    void valueChanged(const std::optional<STRUCT_NS_ROLE_VALUE>&);

    // An entry's index here is also its index in the bound lists below.
    std::vector<PVP_LIST_INFO> best_;
    BIND(Label, JJCNum, lblRank_me, lblGoodCount_me, lblCoin_me)
    BoundList<Node> NodeQ{*this, "NodeQ%d", 1, places}, NodeKing{*this, "NodeKing%d", 1, places};    // heroes, lords
    BoundList<Node> NodeTitle{*this, "NodeTitle%d", 1, places}, selfNode{*this, "selfNode%d", 1, places};
    BoundList<Label> name{*this, "playerplayerName%d", 1, places}, level{*this, "playerplayerLevel%d", 1, places};
    BoundList<Label> guild{*this, "pveBangName%d", 1, places}, goodCount{*this, "goodCount%d", 1, places};
    BoundList<BitmapLabel> power{*this, "playerplayerFightPoint%d", 1, places};
    BoundList<MenuItem> goodBtn{*this, "goodBtn%d", 1, places};
};
SCREEN(PvpLayer_top)

void GameMainScene::enterPvpLayer_top(int ownRank, int likes, int challenges, const std::vector<PVP_LIST_INFO>& topThree) {
    if (auto* s = page<PvpLayer_top>()) {
        s->show(ownRank, likes, challenges, topThree);
        s->setVisible(true);
        // Runs after show, so the page comes in with its content already in place.
        runEnterAction(s->actionNode.get(), true);
        setCurrentLayerState(Page::ArenaTop);
    }
}

// ---- How it draws itself

void PvpLayer_top::show(int ownRank, int likes, int challenges, const std::vector<PVP_LIST_INFO>& best) {
    lblRank_me->setString(rankText(ownRank));
    lblGoodCount_me->setString("%d", likes);
    JJCNum->setString(arena::challengesText(challenges));
    lblCoin_me->setString("%d", Role::self()->GetItemCountByItemId(arena::coinItem));
    best_ = best;
    // The bound lists have three nodes each and showPlace indexes them unchecked, so a longer list
    // has to be cut before the loop.
    if (best_.size() > places) best_.resize(places);
    for (int i = 0; i < int(best_.size()); ++i) showPlace(i);
    // Needs best_, so it comes after the copy.
    showLikes();
}

void PvpLayer_top::showLikes() {
    // Asks for the day's likes afresh on each call. Hearing dayChanged can therefore enable the
    // buttons again once those likes have been cleared.
    for (int i = 0; i < int(best_.size()); ++i) goodBtn[i]->setEnabled(!arena::isLiked(best_[size_t(i)].roleId));
}

void PvpLayer_top::showPlace(int i) {
    const PVP_LIST_INFO& entry = best_[size_t(i)];
    selfNode[i]->setVisible(arena::isOwn(entry.roleId));
    name[i]->setString(entry.name);
    level[i]->setString("%d", entry.level);
    power[i]->setString("%d", entry.power);
    showTitleById(*NodeTitle[i], entry.rankTitleId);
    showRoleSpineByHeadId(NodeQ[i].get(), NodeKing[i].get(), entry.headId);
    // Without a guild the label gets a text of its own, rather than the prefix with nothing behind
    // it.
    guild[i]->setString(entry.guildName.empty() ? textOf("PANGHANGBANG_ZANWU")
                                                : textOf("PANGHANGBANG_GONGHUI") + entry.guildName);
    goodCount[i]->setString("+%d", entry.likes);
}

// ---- What each tap does

void PvpLayer_top::click(int place) {
    // The place counts from 1, hence the minus one. With two entries, a tap on place 3 fails the
    // test and does nothing.
    if (size_t(place) <= best_.size()) arena::askForDetails(best_[size_t(place - 1)].roleId);
}

void PvpLayer_top::goodBtnClick(int place) {
    // Whether the like is allowed is decided in arena::like, which refuses the player himself and
    // a like beyond the daily number.
    if (size_t(place) <= best_.size()) arena::like(best_[size_t(place - 1)].roleId);
}

void PvpLayer_top::addClick() {
    // The VIP tip is the second choice: it opens only if offerReset had nothing to offer and some
    // VIP level would allow more resets.
    if (const int vip = arena::vipLevelWithMoreResets(); !arena::offerReset() && vip > 0) mainScene().enterMall_VIPLow_tip(vip);
}

// ---- What each reply does

bool PvpLayer_top::liked(const STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE& r) {
    const auto entry = std::ranges::find(best_, r.roleId, &PVP_LIST_INFO::roleId);
    // The liked player may not be among these three; then nothing on the page changes.
    if (r.result == 0 && entry != best_.end()) {
        const int i = int(entry - best_.begin());
        // Shows the new like at once: 12 becomes +13. The sum is made in 64 bits, so adding one
        // can't overflow.
        goodCount[i]->setString("+%d", int64_t(entry->likes) + 1);
        // Set directly instead of through isLiked, so it doesn't matter whether noteLike has
        // stored the like yet.
        goodBtn[i]->setEnabled(false);
    }
    return false;    // the main scene tells what it has earned
}

void PvpLayer_top::valueChanged(const std::optional<STRUCT_NS_ROLE_VALUE>& changed) {
    // The message only says what has changed; the count itself is read from the role. An empty
    // message or another kind leaves the label alone.
    if (changed && changed->kind == RV_ARENA_CHALLENGES)
        JJCNum->setString(arena::challengesText(Role::self()->GetRoleValue(RV_ARENA_CHALLENGES)));
}
