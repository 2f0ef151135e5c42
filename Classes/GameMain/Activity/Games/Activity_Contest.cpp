// The quiz in the hub: the page that opens it, and a page for each question.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleQuiz.h"
#include "Classes/GameMain/Activity/Games/quiz.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/HubEntry.h"
#include "stage/SecondTap.h"

// ================================================================ Before the first question

class Activity_ContestInfo : public Screen<Activity_ContestInfo> {
public:
    // An id that the item table lacks gives a row with a hidden icon and an empty name. The icon
    // is loaded only for a known item, and the result of that call decides whether it is shown.
    void setData(const ActivityGift& gift) {
        const ItemTableData* item = ItemTableData::getById(gift.id);
        icon->setVisible(item && initItemIconWithID(*icon, gift.id));
        name->setString(item ? item->name : "");
    }

private:
    BIND(Sprite, icon)
    BIND(Label, name)
};
SCREEN(Activity_ContestInfo)

class Activity_Contest : public Screen<Activity_Contest>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("StartBtn", &Self::StartBtn)
            .click("RankBtn", &Self::RankBtn)
            .click("helpClick", &Self::helpClick)
            .hear(dayChanged, &Self::countRounds);
    }

private:
    void open(ActivityChooseCCB_Type) override { setData(); }
    void setData();
    void StartBtn();
    void RankBtn() { mainScene().askAnswerRank(); }
    void helpClick() { mainScene().openAnswerHelp(); }
    void countRounds() { mainScene().ClickActivityAnswer(); }    // a new day has a free one

    BIND(NewScrollViewV2, giftItems)
    BIND(Label, freeTimes, buyTimes)
};
SCREEN(Activity_Contest)

constexpr ConsumeTipsType buyRound{38};

// The balance is checked here, at the moment of paying: a player with 299 sends no purchase, one
// with 300 does.
static void payForRound(const Pay&) {
    constexpr int price = 300;
    if (holds(RV_YUANBAO, price)) mainScene().buyAnswerTimes();
}
// Ties the kind that StartBtn hands to pay to its text and to payForRound. Both places must use
// the same kind, or the question would not lead to this purchase.
static const ConsumeKinds questions{{.kind = buyRound, .group = "QuizQuestions.shuijindati", .ok = payForRound}};

// Without the event in the table the gift list is simply empty, and both counters are still
// written from the role's quiz data.
void Activity_Contest::setData() {
    const ActivityTableData* event = ActivityTableData::getById(EventId::HolidayQuiz);    // shows what both can bring
    fillList<Activity_ContestInfo>(*giftItems, event ? event->gifts : std::vector<ActivityGift>(), &Activity_ContestInfo::setData,
                                   {.flow = Flow::Across});
    // The label tells what can still be bought, not what was: 0 bought reads "1/1", and after a
    // purchase it reads "0/1".
    buyTimes->setString(role<RoleQuiz>().chancesBought == 0 ? "1/1" : "0/1");
    freeTimes->setString("%d/1", role<RoleQuiz>().chancesLeft);
}

// The order of the cases matters: a round in hand is started first, then a used purchase is
// reported, and only then does the VIP level count. With no round left and none bought, level 3
// gets a toast and level 4 gets the question about the price.
void Activity_Contest::StartBtn() {
    constexpr int firstVipWhoBuys = 4;
    if (role<RoleQuiz>().chancesLeft > 0) mainScene().sendStartAnswer();
    else if (role<RoleQuiz>().chancesBought > 0) toast("AnswerCounts");
    else if (Role::self()->GetRoleValue(RV_VIP) < firstVipWhoBuys) return toast("AnswerVIPLevel");
    else pay({.kind = buyRound});
    // Sent in each case except the refusal for the VIP level, which returns before it.
    request(STRUCT_ANSWER_BEGINTIME{});
}

// ================================================================ A question

class Activity_ContestStart : public Screen<Activity_ContestStart>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.clickEach("questionBtn%02d", 1, answers, &Self::choose).hear(quizJudged, &Self::showVerdict);
    }

private:
    static constexpr int answers = 4;

    void open(ActivityChooseCCB_Type) override { initData(); }
    void initData();
    void choose(int answer);
    void showVerdict();
    // Pushes the event under which the hub's panels ask nextPage, so the following question comes
    // as a new page and this one is not filled again.
    void enterNextQuestion() { push(quizQuestionCame); }

    // Set when the page is built. As nextPage makes a new page for each question, the difference
    // in choose is the time spent on this question alone: built at 1000 and answered at 1007 gives
    // 7 seconds.
    const int64_t start_ = TimeOffSetManager::getServerUTCSecond();
    int chosen_ = 0;
    BIND(Label, questionContent, questionNum, wencaiNum)
    BoundList<Label> text_{*this, "answerContent%02d", 1, answers};
    BoundList<MenuItem> button_{*this, "question%02d", 1, answers};
    BoundList<Node> choice_{*this, "choose%02d_1", 1, answers};
    BoundList<Node> right_{*this, "right%02d", 1, answers}, wrong_{*this, "wrong%02d", 1, answers};
    BoundList<Node> trueAnswer_{*this, "choose%02d", 1, answers};    // after a wrong choice
};
SCREEN(Activity_ContestStart)

void Activity_ContestStart::initData() {
    stage::skipSecondTap();    // an answer lies on "Begin"
    const RoleQuiz& quiz = role<RoleQuiz>();
    questionNum->setString("%d", quiz.question);
    wencaiNum->setString("%d", quiz.score);
    questionContent->setString(quiz.text);
    for (int i = 0; i < answers; ++i) {
        text_[i]->setString(quiz.answers[i]);
        // The marks of all four answers start hidden; choose and showVerdict only ever turn them
        // on.
        for (const auto* marks : {&choice_, &right_, &wrong_, &trueAnswer_}) (*marks)[i]->setVisible(false);
    }
}

// Answers are numbered from 1 to 4, as in the names of the nodes, while the lists count from 0:
// answer 3 marks choice_[2], and 3 is what the server gets.
void Activity_ContestStart::choose(int answer) {
    chosen_ = answer;
    choice_[answer - 1]->setVisible(true);
    // One answer for each question: the buttons stay off while the verdict is awaited and shown,
    // and nothing on this page turns them on again.
    for (const auto& button : button_) button->setEnabled(false);
    mainScene().sendAnswer(answer, role<RoleQuiz>().question, int(TimeOffSetManager::getServerUTCSecond() - start_));
}

// Needs chosen_ from choose, since the mark goes beside the answer that the player tapped. The
// score is read again from the role, and the page stays for two seconds before it moves on.
void Activity_ContestStart::showVerdict() {
    constexpr float timeToRead = 2;
    const STRUCT_SERVER_ANSWER_RESULT& verdict = role<RoleQuiz>().verdict;
    if (verdict.right == 1) {
        right_[chosen_ - 1]->setVisible(true);
    } else {
        wrong_[chosen_ - 1]->setVisible(true);
        trueAnswer_[std::max(verdict.rightAnswer, 0) - 1]->setVisible(true);
        toast("AnswerFalse");
    }
    wencaiNum->setString("%d", role<RoleQuiz>().score);
    later(timeToRead, &Activity_ContestStart::enterNextQuestion);
}

// ================================================================ Which page the hub shows

// A round that is under way goes on at once, and so does one that he has bought.
static Node* firstPage(ActivityChooseCCB_Type entry) {
    if (!quiz::isOf(entry)) return nullptr;
    const bool bought = role<RoleQuiz>().question == 0 && role<RoleQuiz>().chancesBought > 0;
    // With a round under way this returns no page, and the question that follows brings its own
    // through nextPage. With a bought round that has not begun, the request goes out too, but the
    // opening page is shown meanwhile.
    if (quiz::isUnderWay() || bought) mainScene().sendStartAnswer();
    return quiz::isUnderWay() ? nullptr : Activity_Contest::createInstance();
}
// After the last question no round is under way, so the same event yields no page from here.
static Node* nextPage(ActivityChooseCCB_Type entry) {
    return quiz::isOf(entry) && quiz::isUnderWay() ? Activity_ContestStart::createInstance() : nullptr;
}

// Both entries share the two functions: quizOpened leads to the opening page, quizQuestionCame to
// a question.
static const HubPanels panels{{HubEntry::Quiz, firstPage, quizOpened.id},
                              {HubEntry::HolidayQuiz, firstPage, quizOpened.id},
                              {HubEntry::Quiz, nextPage, quizQuestionCame.id},
                              {HubEntry::HolidayQuiz, nextPage, quizQuestionCame.id}};
