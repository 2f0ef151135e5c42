// What follows the last question of the quiz: the score under fireworks. And the day's ranking, and the help.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleQuiz.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"

class Activity_ContestEnd : public Screen<Activity_ContestEnd, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("okClick", &Self::close).click("CloseClick", &Self::close); }
    void setData();

private:
    void loaded() override { setOperatorState(); }
    // Called by the timer that setData() starts, not at once.
    void addHanabi();
    void close();

    BIND(Label, datiNum, rankSelf, wencaiNum)
    BIND(Node, fireworks)
};
SCREEN(Activity_ContestEnd)

void GameMainScene::openAnswerEnd() {
    if (role<RoleQuiz>().answered == 0) return;    // he has logged out since
    if (auto* s = pop<Activity_ContestEnd>(2, 1032)) {
        s->setVisible(true);
        s->setData();
    }
}

void Activity_ContestEnd::setData() {
    // The fireworks start 1.6 seconds after the numbers are set, so they do not go off while the
    // window is still coming in.
    constexpr float afterPopIn = 1.6f;
    datiNum->setString("%d", role<RoleQuiz>().answered);
    // Rank 0 stands for no rank, as ranked() in quiz.cpp stores it; the key names the text for
    // that case.
    rankSelf->setString(rankText(role<RoleQuiz>().rank, "ANSWER_NO_PANGL"));
    wencaiNum->setString("%d", role<RoleQuiz>().score);
    later(afterPopIn, &Activity_ContestEnd::addHanabi);
}

void Activity_ContestEnd::addHanabi() {
    constexpr int rockets = 727001;
    // Sound and rockets start in the same call, so that they stay together.
    Sound::playSound("Sound/firework.ogg");
    playOnceIn(*fireworks, rockets);
}

void Activity_ContestEnd::close() {
    // The window goes first, then the hub is asked for, and both buttons take this way.
    dismiss();
    mainScene().ClickActivityAnswer();    // the hub shows how many rounds are left
}

// ================================================================ The ranking

class Activity_ContestRankInfo : public Screen<Activity_ContestRankInfo> {
public:
    // The rank is handed in, for the cell takes only name, level and score from the player's
    // entry.
    void setData(int rank, const AnswerRanking& player) {
        lblRank->setString("%d", rank);
        playerName->setString(player.name);
        lblLevel->setString("%d", player.level);
        lblDamage->setString("%d", player.score);
    }

private:
    BIND(Label, lblRank, playerName, lblLevel, lblDamage)
};
SCREEN(Activity_ContestRankInfo)

class Activity_ContestRank : public Screen<Activity_ContestRank, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CloseClick", &Self::dismiss); }
    void setData();

private:
    void loaded() override {
        m_bPopAction = false;
        setOperatorState();
    }

    BIND(NewScrollViewV2, list)
    BIND(Label, rankSelf, wencaiNum, LV)
};
SCREEN(Activity_ContestRank)

void GameMainScene::enterAnswerRank() {
    if (auto* s = pop<Activity_ContestRank>(1, 101)) {
        s->setVisible(true);
        s->setData();
    }
}

void Activity_ContestRank::setData() {
    const RoleQuiz& quiz = role<RoleQuiz>();
    // The ranks are counted here while the list is filled: the first entry gets 1, the second 2.
    // This holds only as long as the entries come sorted and the cells are filled in their order.
    int rank = 0;
    const auto fill = [&](Activity_ContestRankInfo& cell, const AnswerRanking& player) { cell.setData(++rank, player); };
    fillList<Activity_ContestRankInfo>(*list, quiz.ranks, fill);
    // An own rank counts only beside a list that has entries. With rank 12 and an empty list, the
    // player is shown as unranked and with score 0.
    const bool isRanked = quiz.rank > 0 && !quiz.ranks.empty();
    rankSelf->setString(rankText(isRanked ? quiz.rank : 0, "ANSWER_NO_PANGL"));
    // Takes rankedScore and not score, which belongs to the current round and goes back to 0 at
    // its first question. The rank is tested as well, since an old ranked score can outlive it.
    wencaiNum->setString("%d", isRanked ? quiz.rankedScore : 0);
    // The level is the player's own of this moment and does not come from the ranking.
    LV->setString("%d", Role::self()->GetRoleValue(RV_LEVEL));
}

// ================================================================ The help

class Activity_ContestHelp : public Help<Activity_ContestHelp> {
private:
    void loaded() override { m_bPopAction = false; }
};
SCREEN(Activity_ContestHelp)

void GameMainScene::openAnswerHelp() {
    if (auto* s = pop<Activity_ContestHelp>(1, 100)) s->setVisible(true);
}
