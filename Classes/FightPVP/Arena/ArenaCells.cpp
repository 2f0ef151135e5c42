/*
 * Fills the cells of the arena's opponents, ranks and rewards. An opponent cell keeps the entry it
 * shows, and its buttons pass that on to the fight, the sweep or the comparison. The player's own
 * cell also redraws itself when the role changes. A rank cell keeps the role's id and likes, so
 * that a like can be counted in place without asking for the list again.
 */
#include "Classes/FightPVP/Arena/ArenaCells.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"

SCREEN(PVPTargetSelectorItem, "PvpEnemyInfoCCB2")
SCREEN(PvpEnemyInfoCCB3)
SCREEN(PVPSelfItem, "PvpEnemyInfoCCB1")
SCREEN(PvpLayerRankCCB1)
SCREEN(PvpLayerRankCCB2)
SCREEN(PvpJJCgzCCB1)
SCREEN(PvpJJCgzCCB2)

static void showMedal(std::initializer_list<Node*> medals, int rank) {
    // Places count from 1 in the order given: rank 2 shows the second medal alone, and rank 0 or 4
    // hides all three.
    for (int place = 1; Node * medal : medals) medal->setVisible(place++ == rank);
}

// ---- Opponents

void PVPTargetSelectorItem::describe(Spec& s) {
    s.file("PvpEnemyInfoCCB2")
        .click("fight_handler", &Self::fight_handler)
        .click("playerheadimage_handler", &Self::playerheadimage_handler, "playerheadimage");
}

void PVPTargetSelectorItem::loaded() {
    constexpr int afterTheList = 2;
    setMenuChildrenTouchPriority(this, afterTheList);
}

void PVPTargetSelectorItem::setRole(const PVP_LIST_INFO& entry) {
    // Kept before anything is drawn, for the taps come later and read it from here.
    entry_ = entry;
    showMedal({&*first, &*second, &*third}, entry.rank);
    name->setString(entry.name);
    rank->setString("%d", entry.rank);
    level->setString("%d", entry.level);
    HeroAbility->setString("%d", entry.power);
    showHeadOnButton(*playerheadimage, entry.headId, entry.headFrameId);
    showTitleById(*NodeTitle, entry.titleId);
}

void PVPTargetSelectorItem::playerheadimage_handler() {
    // There is nothing to compare with oneself, so the player's own head gives just a message.
    if (arena::isOwn(entry_.roleId)) toast("PVP_SELF");
    else mainScene().enterPvpContrast(entry_, false, false, false);
}

void PvpEnemyInfoCCB3::describe(Spec& s) {
    // The button has another name in this layout but runs the base cell's fight handler.
    s.click("oneTimesClick", &Self::fight_handler)
        .click("manyTimesClick", &Self::manyTimesClick)
        .click("playerheadimage_handler", &Self::playerheadimage_handler, "playerheadimage");
}

void PVPSelfItem::describe(Spec& s) {
    s.file("PvpEnemyInfoCCB1")
        .click("exchangeHandler", &Self::exchangeHandler)
        .click("playerheadimage_handler", &Self::playerheadimage_handler, "playerheadimage")
        .hear(roleChanged, &Self::refresh);
}

void PVPSelfItem::setRole(const PVP_LIST_INFO& entry) {
    // The base fills the common labels and stores the entry; the coin count is the part that this
    // cell adds.
    PVPTargetSelectorItem::setRole(entry);
    if (const ItemTableData* coin = ItemTableData::getById(arena::coinItem))
        itemNum->setString("%s %d", coin->name, Role::self()->GetItemCountByItemId(coin->id));
}

void PVPSelfItem::refresh() {
    // The role can change while another page is showing, and then there is nothing to redraw.
    if (mainScene().m_nLayerState != Page::Arena) return;
    PVP_LIST_INFO own = Role::self()->getPvpListInfo(false);
    // Rank, head, frame and title come from the entry shown before, the rest from the role.
    // setRole then stores the mixture as the new entry, so these four also last through the next
    // change.
    own.rank = entry_.rank;
    own.headId = entry_.headId;
    own.headFrameId = entry_.headFrameId;
    own.titleId = entry_.titleId;
    setRole(own);
}

void PVPSelfItem::exchangeHandler() { mainScene().enterExchangeLayer(arena::coinItem); }

// ---- Ranks

void PvpLayerRankCCB1::describe(Spec& s) { s.click("click", &Self::click).click("goodBtnClick", &Self::goodBtnClick, "goodBtn"); }

void PvpLayerRankCCB1::setPvpData(const PVP_LIST_INFO& entry) {
    roleId_ = entry.roleId;
    likes_ = entry.likes;
    pvpInfo->setVisible(true);
    selfNode->setVisible(arena::isOwn(entry.roleId));
    showMedal({&*first, &*second, &*third}, entry.rank);
    pvpplayername->setString(entry.name);
    pvpplayerlv->setString("%d", entry.level);
    pvpfightpoint->setString("%d", entry.power);
    showHeadById(*pvpplayericon, entry.headId, entry.headFrameId);
    // The ranks use rankTitleId, where the opponents' cells use titleId.
    showTitleById(*NodeTitle, entry.rankTitleId);
    goodCount->setString("+%d", likes_);
    // Somebody already liked starts with the button off.
    goodBtn->setEnabled(!arena::isLiked(entry.roleId));
}

void PvpLayerRankCCB1::updateGoodBtnState() {
    goodBtn->setEnabled(false);
    // Counts on from the stored number: 12 likes become "+13". The label holds only text and
    // couldn't be counted up.
    goodCount->setString("+%d", ++likes_);
}

void PvpLayerRankCCB2::setPvpData(const PVP_LIST_INFO& entry) {
    PvpLayerRankCCB1::setPvpData(entry);
    // Hidden in the player's own row.
    other->setVisible(!arena::isOwn(entry.roleId));
    pvprank->setString("%d", entry.rank);
}

void PvpLayerRankCCB2::goodBtnClick() {
    // The button goes off as soon as arena::like returns true, ahead of updateGoodBtnState. If it
    // returns false the player can tap again.
    if (arena::like(roleId())) goodBtn->setEnabled(false);
}

// ---- Rewards

void PvpJJCgzCCB1::setData(int place, const std::vector<RewardItem>& rewards) {
    // The place is the rank itself, 1 to 3, though the list of medals is indexed from 0.
    showMedal({&*medals[0], &*medals[1], &*medals[2]}, place);
    arena::showFromTheRight(cells, rewards);
}

void PvpJJCgzCCB2::setRank(const arena::Band& band, const std::vector<RewardItem>& rewards) {
    lblRank->setString(band.text());
    arena::showFromTheRight(cells, rewards);
}
