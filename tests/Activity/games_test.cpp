// The quiz and the three meals of a day.
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleQuiz.h"
#include "Classes/public/MealRules.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "protocol/event.h"
#include "protocol/quiz.h"
#include "server/BareLine.h"
#include "tests/Activity/Events.h"

namespace {

// ================================================================ The quiz

class Quiz : public Events {
protected:
    static constexpr int everyday = 211, holiday = 212;

    void openQuiz() { toEntry(toHub, "Contestjieri"); }
    // Finds the question on the screen by its text, as texts[0] holds the question and the later
    // ones its answers. It returns 0 if no row matches, a number for which there is no button.
    static int rightAnswer() {
        const RoleQuiz& quiz = role<RoleQuiz>();
        for (const auto [id, row] : AnswerQuestionTableData::dataMap)
            if (row->texts[0] == quiz.text) return row->rightAnswer;
        return 0;
    }
    static void answer(int number) { tap(format("question%02d", number)); }
    // The wait covers the time in which the answer is marked, so the next question is up when this
    // returns and calls can follow one another.
    static void answerRight() {
        answer(rightAnswer());
        play::wait(2.3f);
    }
};

TEST_F(Quiz, AnAnswerIsMarkedAndTheNextQuestionFollows) {
    open(holiday);
    openQuiz();
    look("Activity_Contest");
    EXPECT_EQ(text("freeTimes"), "1/1");
    // Worked out before the tap, while the start button still exists. The second touch then falls
    // on whatever the question page has at that place.
    const stage::Point there = play::find("StartBtn").convertToWorldSpace({115, 38});
    tap("StartBtn");
    stage::touches().tap(0, there);
    play::wait(0.5f);
    look("Activity_ContestStart");
    EXPECT_EQ(text("questionNum"), "1");
    EXPECT_TRUE(enabled("question01")) << "his second tap is no answer";
    // The remainder keeps the wrong number within 1 to 4 and off the right one: 2 gives 3, and 4
    // gives 1.
    const int right = rightAnswer(), wrong = right % 4 + 1, silver = value(RV_SILVER);
    answer(wrong);
    EXPECT_TRUE(shown(format("wrong%02d", wrong)) && shown(format("choose%02d", right)));
    EXPECT_FALSE(enabled("question01"));
    play::wait(2.3f);
    EXPECT_EQ(text("questionNum"), "2");
    EXPECT_EQ(text("wencaiNum"), "0");
    EXPECT_EQ(value(RV_SILVER), silver);

    const int second = rightAnswer();
    answer(second);
    EXPECT_TRUE(shown(format("right%02d", second)));
    EXPECT_EQ(text("wencaiNum"), "15");
    EXPECT_GT(value(RV_SILVER), silver);
    play::wait(2.3f);
    // Lets the time for the bonus run out. The first right answer brought 15 points and this one
    // brings 10, so the total is 25.
    play::wait(12);
    answerRight();
    EXPECT_EQ(text("wencaiNum"), "25") << "he took too long for the bonus";

    // Three questions are answered by now, and a fresh login must get the fourth from the server
    // and not start the round again.
    logInAgain();
    openQuiz();
    EXPECT_EQ(text("questionNum"), "4") << "it goes on where he left it";
}

TEST_F(Quiz, ARoundEndsInItsScoreAndASecondOneIsBought) {
    open(holiday);
    setValue(RV_YUANBAO, 700);
    openQuiz();
    tap("StartBtn");
    play::wait(0.5f);
    // Twenty quick answers at 15 points each make the 300 that the end page must show.
    for (int i = 0; i < 20; ++i) answerRight();
    play::wait(2);
    look("Activity_ContestEnd");
    EXPECT_EQ(text("Activity_ContestEnd.wencaiNum"), "300");
    EXPECT_EQ(text("Activity_ContestEnd.rankSelf"), "1");
    tap("okClick");
    play::wait(0.5f);
    EXPECT_EQ(text("freeTimes"), "0/1");

    // Level 3 is refused and level 4 is let through, which pins the limit from both sides. The
    // second round costs 700 - 400 = 300 ingots and starts again from question 1 and no points.
    setValue(RV_VIP, 3);
    tap("StartBtn");
    EXPECT_TRUE(says("AnswerVIPLevel"));
    setValue(RV_VIP, 4);
    tap("StartBtn");
    confirm();
    EXPECT_EQ(ingots(), 400);
    EXPECT_EQ(text("questionNum"), "1");
    EXPECT_EQ(text("wencaiNum"), "0");

    for (int i = 0; i < 20; ++i) answerRight();
    play::wait(2);
    tap("okClick");
    play::wait(4);
    tap("StartBtn");
    // The free round and the bought one are both used up, so the third try is turned down.
    EXPECT_TRUE(says("AnswerCounts"));
    tap("RankBtn");
    play::wait(0.5f);
    look("Activity_ContestRank");
    EXPECT_EQ(count("Activity_ContestRankInfo"), 21);
    EXPECT_EQ(text("Activity_ContestRank.rankSelf"), "1");
    tap("CloseClick");

    // The day changes while the page is open, so the counts must renew themselves without his
    // coming in again. The ranking starts anew as well, and he has no place in it yet.
    order("skip 1d");
    play::wait(0.5f);
    EXPECT_EQ(text("freeTimes"), "1/1") << "at midnight, too, while he looks at it";
    EXPECT_EQ(text("buyTimes"), "1/1");
    tap("RankBtn");
    play::wait(0.5f);
    EXPECT_EQ(text("Activity_ContestRank.rankSelf"), textOf("ANSWER_NO_PANGL"));
}

TEST_F(Quiz, AClosedOneRefusesUnderAnotherId) {
    open(everyday);    // the hub never lists it
    toHub();
    EXPECT_FALSE(shown("Contest"));
    // With no button in the hub to tap, the entry is chosen by its kind.
    choose(HubEntry::Quiz);
    play::wait(0.5f);
    EXPECT_TRUE(shown("Activity_Contest"));
    close(everyday);
    tap("StartBtn");
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
    // A refusal must also take away the layer that waits for the answer, or the player could tap
    // nothing more.
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
}

TEST_F(Quiz, WhoAnswersTooLateIsLedBackToTheHub) {
    open(holiday);
    openQuiz();
    tap("StartBtn");
    play::wait(0.5f);
    // Closed with a question on the screen, so the refusal meets an answer and not a start.
    close(holiday);
    answer(1);
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
    play::wait(0.5f);
    EXPECT_FALSE(shown("Activity_ContestStart"));
}

TEST_F(Quiz, EveryQuestionHasFourAnswersAndOneIsRight) {
    EXPECT_EQ(AnswerQuestionTableData::dataMap.size(), 60u);
    for (const auto [id, row] : AnswerQuestionTableData::dataMap) {
        EXPECT_TRUE(row->rightAnswer >= 1 && row->rightAnswer <= 4) << id;
        // A set drops duplicates, so equal sizes mean that the question and its answers all
        // differ. Two equal answers would make it unclear which one is right.
        EXPECT_EQ(std::set(row->texts.begin(), row->texts.end()).size(), row->texts.size()) << id;
        EXPECT_FALSE(row->texts[4].empty()) << id;
    }
}

// ================================================================ Meals

class Meals : public Events {
protected:
    void openMeals() { toEntry(toHub, "Chibaozi"); }
};

// The clock starts at ten, so the skips lead to noon for the first meal, to 21:00 for the third
// with the second missed, and to midnight, when the day's list empties. A missed meal costs 100 -
// 80 = 20 ingots.
TEST_F(Meals, ABunIsFreeInItsHoursAndSoldAfterwards) {
    setValue(RV_STAMINA, 10);
    setValue(RV_YUANBAO, 100);
    openMeals();    // at ten
    look("Activity_chibaoziCCB");
    tap("menuCallbackEat1");
    EXPECT_TRUE(says("ACTIVITY_WRONG_TIME"));

    order("skip 2h");
    EXPECT_TRUE(Role::self()->hasActivityNotification(HubEntry::Buns));
    EXPECT_TRUE(shown("NodeEffect1") && !shown("NodeEffect2"));
    // Read after the skip, so that stamina regained in those two hours isn't counted as part of
    // the bun's 50.
    const int before = value(RV_STAMINA);
    tap("menuCallbackEat1");
    EXPECT_EQ(value(RV_STAMINA), before + 50);
    EXPECT_TRUE(shown("Out1") && !shown("eating1"));
    EXPECT_FALSE(Role::self()->hasActivityNotification(HubEntry::Buns));

    order("skip 9h");    // the evening's meal is missed
    openMeals();
    look("Activity_chibaoziCCB");
    EXPECT_TRUE(shown("Buy2") && shown("NodeEffect3"));
    const int hungry = value(RV_STAMINA);
    tap("BtnBuy2Click");
    EXPECT_EQ(ingots(), 80);
    EXPECT_GE(value(RV_STAMINA), hungry + 50);
    EXPECT_TRUE(shown("Out2"));

    server::BareLine& other = server().bareLine("veteran");
    using Eaten = STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_RESPONSE;
    // At 21:00 the third meal gives 50 and then 0, as it is eaten already. The first is over, and
    // 0 and 4 are no meals, so these give -1. The order matters, since the second request relies
    // on the first.
    for (const auto& [meal, stamina] : {std::pair{3, 50}, {3, 0}, {1, -1}, {0, -1}, {4, -1}})
        EXPECT_EQ(other.ask<Eaten>(STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_REQUEST{meal}).stamina, stamina) << meal;

    order("skip 3h");
    EXPECT_TRUE(role<RoleEvents>().activityBlock.buns.eaten.empty()) << "a new day";
}

}    // namespace
