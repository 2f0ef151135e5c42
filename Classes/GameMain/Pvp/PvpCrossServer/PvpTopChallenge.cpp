// Before a challenge on the final ladder or in the melee: the player drags his eight heroes into the order in which they meet the
// other eight.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/finalladder.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "base/Cells.h"
#include "base/UserDefaults.h"

// Lets the player arrange his heroes and then sends their order with the challenge, to the final
// ladder or to the melee. Both forms of setData() end in show(), which stores the opponent and the
// mode; the mode later selects the skip setting and the request. On the ladder, an opponent who
// stands higher is first looked up again, and rankKnown() either fights at once or puts a question
// to the player. Both ways to a fight keep the order on the device, send it and close the dialog.
constexpr ConsumeTipsType hasFallen = 45;
// Saying no to the question broadcasts finalFightCancelled, which the dialog hears and answers
// with lookAgain().
static const ConsumeKinds questions{
    {.kind = hasFallen, .group = "PeakQuestions.pvptoptips", .cancel = [](const Pay&) { broadcast(finalFightCancelled); }}};

class PvpTopChallenge : public Screen<PvpTopChallenge, HeroOrderBoard> {
public:
    static void describe(Spec& s) {
        HeroOrderBoard::describe(s);
        s.click("menuCallbackFight", &Self::menuCallbackFight)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .click("menuCallbackSkipFight", &Self::menuCallbackSkipFight)
            .hear(finalFightCancelled, &Self::lookAgain)
            .reply(&Self::rankKnown);
    }
    void setData(const PVP_LIST_INFO& opponent, int zone);
    void setData(int meleeIndex, int kind);

private:
    enum Mode { FinalLadder, MeleeTry, MeleeFight };    // the latter two as the melee numbers them

    void show(const PVP_LIST_INFO& opponent, int zone, Mode);
    std::string orderKey() const;
    std::vector<int64_t> lastOrder() const;
    void keepOrder() const;
    bool skips() const { return mode_ == FinalLadder ? finalLadder::skipsFights() : crossServer::skipsMelee(); }
    void menuCallbackFight();
    void fightInMelee();
    void menuCallbackClose() { dismiss(); }
    void menuCallbackSkipFight();
    void fight();
    void lookAgain();
    void rankKnown(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE&);

    PVP_LIST_INFO opponent_;
    int zone_ = 0, meleeKey_ = 0;
    int place_ = 0;    // among the melee's opponents, from 1 on
    Mode mode_ = FinalLadder;
    BoundList<PVPHeroContrastListItem> theirs{*this, "difang%d", 1, 8};
    BIND(Node, spSkipFight)
};
SCREEN(PvpTopChallenge)

void GameMainScene::enterPvpTopChallenge(const PVP_LIST_INFO& opponent, int zone) {
    if (auto* s = pop<PvpTopChallenge>(1)) {
        s->setData(opponent, zone);
        s->setVisible(true);
    }
}

void GameMainScene::enterPvpRandomChallengeLayer(int index, int kind) {
    // The cast turns a negative index into a huge one, so this single comparison covers both ends
    // of the range.
    if (size_t(index) >= role<RoleMelee>().enemies.size()) return;
    if (auto* s = pop<PvpTopChallenge>(1)) {
        s->setData(index, kind);
        s->setVisible(true);
    }
}

void PvpTopChallenge::show(const PVP_LIST_INFO& opponent, int zone, Mode mode) {
    opponent_ = opponent;
    zone_ = zone;
    mode_ = mode;
    // The line-up is the fallback. A remembered order replaces it only if it holds exactly the
    // same heroes: for a line-up of 1, 2, 3 a kept 3, 1, 2 is used, but 3, 1, 4 is not.
    order_ = lineUpUuids();
    if (const auto last = lastOrder(); std::ranges::is_permutation(last, order_)) order_ = last;
    updateSelf();
    PVPHeroContrastItem{theirs}.setData(opponent);
    spSkipFight->setVisible(skips());
}

void PvpTopChallenge::setData(const PVP_LIST_INFO& opponent, int zone) {
    // Must be set before show(), which looks up the remembered order under a key that contains it.
    // 0 belongs to the ladder and the melee counts from 1, so their keys do not meet.
    place_ = 0;
    show(opponent, zone, FinalLadder);
}

void PvpTopChallenge::setData(int meleeIndex, int kind) {
    // The index must be valid already; enterPvpRandomChallengeLayer() has compared it with the
    // size of the list.
    const CrossMeleeEnemyInfo& enemy = ::role<RoleMelee>().enemies[size_t(meleeIndex)];
    place_ = meleeIndex + 1;
    meleeKey_ = enemy.role.key;
    // No rank is filled in. Within this class it is read only on the ladder's way, in
    // menuCallbackFight() and rankKnown().
    show({.roleId = enemy.role.roleId, .name = enemy.role.name, .heroes = enemy.heroes}, enemy.role.zoneId,
         kind == MeleeTry ? MeleeTry : MeleeFight);
}

// ---- The device remembers in which order they went last: on the ladder, and against each of the melee's three

std::string PvpTopChallenge::orderKey() const { return format("attackorder_%d_%d", Role::self()->roleId, place_); }

// Reads back the comma-separated list that keepOrder() writes. Whether the heroes still fit the
// line-up is not decided here but in show().
std::vector<int64_t> PvpTopChallenge::lastOrder() const {
    std::vector<int64_t> order;
    const std::string kept = userDefaults().getText(orderKey());
    csv::Cells uuids(kept);
    for (std::string_view uuid; uuids.next(uuid);) order.push_back(csv::toInt64(uuid));
    return order;
}

// Unless he has left them as they stand in the line-up, which may change.
void PvpTopChallenge::keepOrder() const {
    if (order_ == lineUpUuids()) return userDefaults().remove(orderKey());
    std::string uuids;
    for (const int64_t uuid : order_) uuids += (uuids.empty() ? "" : ",") + std::to_string(uuid);
    userDefaults().setText(orderKey(), uuids);
}

// ---- What each tap does

void PvpTopChallenge::menuCallbackSkipFight() {
    (mode_ == FinalLadder ? finalLadder::setSkipsFights : crossServer::setSkipsMelee)(!skips());
    spSkipFight->setVisible(skips());
}

// Whoever stands above him may have fallen since he looked.
void PvpTopChallenge::menuCallbackFight() {
    if (mode_ != FinalLadder) return fightInMelee();
    // A smaller number is a higher place. For a player at 20, an opponent at 25 is fought at once,
    // while one at 12 has his present rank asked for first.
    if (opponent_.rank >= role<RoleLadders>().finalLadder.ownRank) fight();
    else mainScene().getRealRank(opponent_.roleId, zone_);
}

// Reached directly, from rankKnown(), or after a yes to its question. The opponent's name, level
// and power are put into RolePvp before the challenge goes out.
void PvpTopChallenge::fight() {
    RolePvp& duel = role<RolePvp>();
    duel.opponentName = opponent_.name;
    duel.opponentLevel = opponent_.level;
    duel.opponentFightPoint = opponent_.power;
    keepOrder();
    mainScene().ChallengeEnemy(opponent_.roleId, zone_, order_);
    dismiss();
}

void PvpTopChallenge::fightInMelee() {
    keepOrder();
    // This local name hides the function template role<>() for the rest of the body.
    const int32_t role = opponent_.roleId;
    if (mode_ == MeleeTry)
        mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_TRY{zone_, role, meleeKey_, order_}, {.wait = true, .once = true});
    else mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT{zone_, role, meleeKey_, order_}, {.wait = true, .once = true});
    dismiss();
}

// The rank on which the dialog was opened no longer holds, so it closes and finalLadderMoved is
// pushed.
void PvpTopChallenge::lookAgain() {
    dismiss();
    push(finalLadderMoved);
}

// ---- What the reply does

void PvpTopChallenge::rankKnown(const STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE& r) {
    if (r.result != 0) return finalLadder::refused(r.result);
    // An equal or smaller number means that he has not fallen. If he was shown at 12, a reply of
    // 12 or 9 leads straight to the fight, while 15 brings up the question.
    if (r.rank <= opponent_.rank) return fight();
    // The amount carries the new rank into the question and is not a price, hence noPrice. A yes
    // goes on to fight().
    pay({.kind = hasFallen, .amount = r.rank, .of = noPrice}, {this, &Self::fight});
}
