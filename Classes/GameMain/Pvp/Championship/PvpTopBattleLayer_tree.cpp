/*
 * Fills a bracket page and the player cells on it from the championship model.
 * PvpTopBattleLayer_tree::setData has pageOf cut the page out, hands each member with the size of
 * his level to a cell, then lights the lines and starts the effect of the round to be decided
 * next. A cell first resets itself in setEmptyNum, then showLord puts the player in, and lookOf
 * decides which marks he bears. The same cell serves the bets through setGuessData.
 */
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleLayer_tree.h"

#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"

using namespace championship;

// ---- A player

SCREEN(PvpTopBattlePlayerCCB)

// Who comes out of a group, and the champion, have frames of their own.
void PvpTopBattlePlayerCCB::setEmptyNum(int size) {
    // After three decided rounds no place gets a special frame, whatever its size. Before that, a
    // level of as many places as there are groups gets NodeHigh, and the single last place
    // NodeKing.
    const bool last = roundsDecided(model().status) >= 3, high = !last && size == groups, king = last && size == 1;
    // Cells are filled again and again, so all that an earlier player may have switched on is
    // hidden here; setData and setGuessData therefore call this first.
    for (const auto* part : {&Node_guess, &Node_me, &Node_give}) (*part)->setVisible(false);
    for (const auto* button : {&InfoBtn, &playBtn}) (*button)->setVisible(false);
    PlayerHead->setVisible(false);
    name->setVisible(false);
    server->setVisible(false);
    NodeHigh->setVisible(high);
    NodeKing->setVisible(king);
    NodeComm->setVisible(!high && !king);
    num->setVisible(!high && !king);
    num->setString("%d", size);
    KingTitle->setVisible(king);
    if (king)
        KingTitle->initWithFile(format("UI/Icon/PvpTopBattleBg/PvpTB_bg%d.png", std::clamp(model().bracket.area, 1, divisions)));
}

void PvpTopBattlePlayerCCB::showLord(int zoneId, int roleId, const std::string& lordName, int headId, int headFrameId) {
    zoneId_ = zoneId;
    roleId_ = roleId;
    num->setVisible(false);
    KingTitle->setVisible(false);
    name->setString(lordName);
    crossServer::showZone(*server, zoneId, "[%s]");
    InfoBtn->setVisible(true);
    PlayerHead->setVisible(true);
    showHeadById(*PlayerHead, headId, headFrameId);
}

void PvpTopBattlePlayerCCB::setData(const Member& member, int size) {
    setEmptyNum(size);
    // Nobody has reached this place yet: the cell stays as setEmptyNum left it, showing the size
    // or the title.
    if (member.zoneId <= 0) return;
    showLord(member.zoneId, member.roleId, member.name, member.headId, member.headFrameId);
    const PlaceLook look = lookOf(member, size, model().status);
    const auto& saved = model().bracket;
    // A bet counts for one division only, and the player must match by zone as well as role id. A
    // betRoleId of 0 means no bet.
    const bool isBacked = saved.betRoleId != 0 && saved.betArea == saved.area && saved.betRoleId == member.roleId &&
                          saved.betZoneId == member.zoneId;
    name->setVisible(look.isNamed);
    server->setVisible(look.isNamed);
    Node_me->setVisible(look.isNamed && ladder::isOwn(member.zoneId, member.roleId));
    Node_give->setVisible(look.gaveUp);
    Node_guess->setVisible(look.isNamed && !look.isOut && isBacked);
    setGreyWithChildren(*PlayerHead, look.isOut);
    fightId_ = look.fightId;
    playBtn->setVisible(fightId_ > 0);
}

void PvpTopBattlePlayerCCB::setGuessData(const ZhengBaRoleCommonData& lord, bool isBacked) {
    constexpr int aboveTheBets = 2;
    setEmptyNum(places);
    showLord(lord.zoneId, lord.roleId, lord.name, lord.headId, lord.headFrameId);
    // The player's details have to open one layer higher than the default of 1, or they wouldn't
    // come out above the bets.
    popLayer_ = aboveTheBets;
    name->setVisible(true);
    server->setVisible(true);
    Node_guess->setVisible(isBacked);
    Node_me->setVisible(ladder::isOwn(lord.zoneId, lord.roleId));
}

void PvpTopBattlePlayerCCB::InfoBtnClick() { askForPlayer(zoneId_, roleId_, popLayer_); }
void PvpTopBattlePlayerCCB::playBtnClick() { askForReplay(fightId_); }

// ---- The bracket

SCREEN(PvpTopBattleLayer_tree)

void PvpTopBattleLayer_tree::setData(int number) {
    constexpr int firstEffect = 240;
    const BracketPage page = pageOf(model().bracket.members, model().status, number);
    NodeNo->setVisible(page.firstSize == places);
    lblNo->setString("%d", number);
    const Bound<PvpTopBattlePlayerCCB>* player = players;
    // Levels come widest first and each is half as wide as the last: 8, 4, 2 and 1 use up all 15
    // cells. The pointer isn't checked, so a page must not hold more members than that.
    for (int size = page.firstSize; const Members& level : page.levels) {
        for (const Member& member : level) (*player++)->setData(member, size);
        size /= 2;
    }
    const Bound<Node>* line = lines;
    for (const std::vector<bool>& level : litLines(page))
        for (const bool lit : level) (*line++)->setVisible(lit);
    for (const auto& effect : NodeLineEffect) effect->removeAllChildren();
    const bool known = !model().bracket.members.empty();
    // decided doubles as index and offset: with 1 round decided, the second node plays effect 241.
    // From 3 on there is no node left and nothing plays.
    if (known && page.decided < NodeLineEffect.size()) loopIn(*NodeLineEffect[page.decided], firstEffect + page.decided);
}
