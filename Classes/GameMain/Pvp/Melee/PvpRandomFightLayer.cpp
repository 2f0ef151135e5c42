// The three opponents of the day. Each can be fought once; three tries count for nothing.
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/Pvp/Melee/MeleePage.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MeleeRules.h"
#include "base/CountOn.h"

// Draws the page of the day's opponents from RoleMelee and leads from an opponent's card into a
// fight or a try. The page fills its own labels from the stored enter reply, then hands every card
// its record and its index, which is what the card later gives to the challenge layer. Tries are
// summed over the opponents, so the cards share one daily limit. A finished fight, a reply about
// the player's place and the opening of the page all end in the same setData, which redraws
// everything from the role.
static const RoleMelee& model() { return role<RoleMelee>(); }

// Adds up the tries of the first three opponents. Each count is clamped before it is added, so a
// negative one cannot make room for more tries: -4, 1 and 1 add up to 2.
static int triesUsed() {
    int tries = 0;
    for (size_t i = 0; i < model().enemies.size() && i < 3; ++i)
        tries += std::clamp(model().enemies[i].tries, 0, melee::triesADay);
    return tries;
}

// ---- An opponent

class PvpRandomFightEnemy : public Screen<PvpRandomFightEnemy> {
public:
    static void describe(Spec& s) {
        s.click("OnBattleBtnClick", &Self::OnBattleBtnClick, "battle_btn")
            .click("OnTryBtnClick", &Self::OnTryBtnClick, "try_btn");
    }
    void setData(int index, const CrossMeleeEnemyInfo&);

private:
    // The second argument of enterPvpRandomChallengeLayer: Try goes out as 1, Fight as 2.
    enum Way { Try = 1, Fight };
    // Compared with the number in enemy.outcome, so the order matters: 0 is not fought, 1 won, 2
    // lost.
    enum Outcome { NotFought, Won, Lost };
    void OnBattleBtnClick();
    void OnTryBtnClick();

    // Counts from 0, as in model().enemies, while the names of the card nodes count from 1.
    int index_ = 0;
    BIND(Label, enemyname, enemylv, lblSvrName, rank_txt, score_txt, rate_txt, scoreget_txt)
    BIND(Sprite, enemyhead)
    BIND(Node, NodeTitle, battle_node, fightResult_node, win_img, lose_img)
    BIND(BitmapLabel, enemyforce_txt)
    BIND(MenuItem, battle_btn)
};
SCREEN(PvpRandomFightEnemy)

void PvpRandomFightEnemy::setData(int index, const CrossMeleeEnemyInfo& enemy) {
    const CrossMeleeRoleInfo& lord = enemy.role;
    index_ = index;
    enemyname->setString(lord.name);
    enemylv->setString("%d", lord.level);
    crossServer::showZone(*lblSvrName, lord.zoneId);
    rank_txt->setString("%d", lord.rank);
    score_txt->setString("%d", lord.score);
    rate_txt->setString("%d%%", melee::winRate(enemy.wins, enemy.fights));
    enemyforce_txt->setString("%d", lord.power);
    showHeadById(*enemyhead, lord.headId, lord.headFrameId);
    showTitleById(*NodeTitle, lord.titleId);
    // Only outcome 0 leaves the fight open. Any other number shows the result node, and one beyond
    // Lost shows it with neither picture.
    battle_btn->setEnabled(enemy.outcome == NotFought);
    battle_node->setVisible(enemy.outcome == NotFought);
    fightResult_node->setVisible(enemy.outcome != NotFought);
    win_img->setVisible(enemy.outcome == Won);
    lose_img->setVisible(enemy.outcome == Lost);
    scoreget_txt->setString("+%d", enemy.scoreWon);
}

void PvpRandomFightEnemy::OnBattleBtnClick() {
    // The phase is asked for at the tap, since it may have changed since the card was drawn.
    if (melee::ExchangeTimeToState() == melee::Fights) mainScene().enterPvpRandomChallengeLayer(index_, Fight);
    else toast("CROSS_MELEE_NOT_FIGHT");
}

void PvpRandomFightEnemy::OnTryBtnClick() {
    // The phase comes first, so outside the fighting days the player hears of that and not of his
    // used tries.
    if (melee::ExchangeTimeToState() != melee::Fights) toast("CROSS_MELEE_NOT_FIGHT");
    else if (triesUsed() >= melee::triesADay) toast("CROSS_MELEE_TRY_OUT");
    else mainScene().enterPvpRandomChallengeLayer(index_, Try);
}

// ---- All three

class PvpRandomFightLayer : public Screen<PvpRandomFightLayer, MeleePage> {
public:
    static void describe(Spec& s) {
        MeleePage::describe(s);
        // The back button uses leaveForMain, which sets the count of open place requests to 0.
        // Otherwise placeCame would keep the reply for this page and the main page would not open.
        s.click("OnBattleInfoBtnClick", &Self::OnBattleInfoBtnClick, "battle_info")
            .click("OnScorelistBtnClick", &Self::OnScorelistBtnClick, "scorelist")
            .click("helpClick", &Self::helpClick, "help")
            .click("menuCallbackBack", &Self::leaveForMain, "miBack")
            .hear(meleeFought, &Self::setData)
            .dot("ccbRewardTip", &melee::logIsNew)
            .dot("rank_tips", &melee::rewardWaits);
    }
    void setData() override;

private:
    void beginDay() override;
    void OnBattleInfoBtnClick() { request(STRUCT_NCS_ROLE_CROSS_MELEE_LOG{}, {.wait = true}); }
    void OnScorelistBtnClick() { mainScene().enterPvpRandomRankLayer(); }
    void helpClick() { mainScene().enterPvpRandomHelpLayer(); }

    BoundList<PvpRandomFightEnemy> ccbEnemy{*this, "ccbEnemy%d", 1, 3};
    BIND(Label, lblMyRank, lblMyScore, lblCount, lblRate)
};
SCREEN(PvpRandomFightLayer)

void GameMainScene::enterPvpRandomFightAttackLayer() {
    if (auto* s = page<PvpRandomFightLayer>()) {
        s->setData();
        s->setVisible(true);
    }
}

void PvpRandomFightLayer::setData() {
    // The base notes the day being shown. Without it catchUp would take every return from a replay
    // for a new day.
    MeleePage::setData();
    const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN& entry = model().entry;
    lblMyRank->setString(rankText(entry.ownRank));
    lblMyScore->setString("%d", entry.ownScore);
    lblCount->setString("%d/%d", leftOf(melee::triesADay, triesUsed()), melee::triesADay);
    lblRate->setString("%d%%", melee::winRate(entry.wins, entry.fights));
    for (int i = 0; i < ccbEnemy.size(); ++i) {
        // With two opponents the third card is hidden and not filled, so nothing is read past the
        // end of the list.
        const bool present = size_t(i) < model().enemies.size();
        ccbEnemy[i]->setVisible(present);
        if (present) ccbEnemy[i]->setData(i, model().enemies[size_t(i)]);
    }
}

// With new opponents.
void PvpRandomFightLayer::beginDay() {
    // askForPlace checks for itself whether the page is shown; the request for the opponents needs
    // its own check.
    askForPlace();
    if (isShown()) request(STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK{});
}
