/*
 * Stores what the server says about the quiz in RoleQuiz and tells the screens what to show. A
 * round opens with the number of its question, goes on with question and verdict in turn, and ends
 * with score and rank. Each verdict already brings the next question along. The handlers come in
 * two groups, one that changes the state and one that sends signals, messages or windows. Two
 * entries of the hub share this one state, and quiz::isOf() tells which of them it belongs to at
 * present.
 */
#include "Classes/GameMain/Activity/Games/quiz.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleQuiz.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "stage/Action.h"

static RoleQuiz& state() { return role<RoleQuiz>(); }

// Both ends count: 1 and 20 are under way, 0 and 21 are not.
bool quiz::isUnderWay() { return state().question >= 1 && state().question <= questions; }

// The stored id decides alone. Whatever is not EventId::Quiz belongs to the holiday entry, so
// exactly one of the two entries fits at any time.
bool quiz::isOf(ActivityChooseCCB_Type entry) {
    return entry == (role<RoleEvents>().quizActivityId == EventId::Quiz ? HubEntry::Quiz : HubEntry::HolidayQuiz);
}

// ================================================================ Stored

static void opened(const STRUCT_SERVER_PLAY_ANSWER& r) {
    // Brings only numbers. The text of the question comes with a message of its own, in asked().
    state().chancesLeft = r.chancesLeft;
    state().chancesBought = r.chancesBought;
    state().question = r.question;
}

static void setQuestion(int number, const std::string& text, const std::string (&answers)[4]) {
    state().question = number;
    state().text = text;
    std::ranges::copy(answers, state().answers);
}

static void asked(const STRUCT_SERVER_INITANSWER& r) {
    // Only the first question starts a new score. A round taken up again at question 8 keeps what
    // it had.
    if (r.question == 1) state().score = 0;
    setQuestion(r.question, r.text, r.answers);
}

static void judged(const STRUCT_SERVER_ANSWER_RESULT& r) {
    // Kept whole, because the lines below replace the question. From here on text and answers are
    // those of the next one, and what concerns the last answer is found in the verdict.
    state().verdict = r;
    state().score = r.score;
    setQuestion(r.nextQuestion, r.text, r.answers);
}

static void ended(const STRUCT_SERVER_ANSWER_OVER& r) {
    state().answered = r.answered;
    state().score = r.score;
    state().rank = r.rank;
}

static void ranked(const STRUCT_NC_ANSWER_RANKING& r) {
    // A negative rank means that the player has none and is stored as 0. His ranked score is then
    // left as it was, so the rank must be looked at before that score is used.
    state().rank = std::max(r.ownRank, 0);
    if (r.ownRank >= 0) state().rankedScore = r.ownScore;
    state().ranks = r.ranks;
}

static void chancesCame(const STRUCT_SERVER_ANSWER_TIMES& r) {
    Role& player = *Role::self();
    for (const auto& [entry, event] :
         {std::pair{HubEntry::Quiz, EventType::Quiz}, {HubEntry::HolidayQuiz, EventType::HolidayQuiz}})
        player.setActivityNotification(entry,
                                       quiz::isOf(entry) && r.chances > 0 && player.activities.checkActivityOpenByType(event));
}

static const ModelRows stored{opened, asked, judged, ended, ranked, chancesCame};

// ================================================================ Shown

static void showOpened(const STRUCT_SERVER_PLAY_ANSWER&) { broadcast(quizOpened); }
static void showQuestion(const STRUCT_SERVER_INITANSWER&) { push(quizQuestionCame); }
static void showVerdict(const STRUCT_SERVER_ANSWER_RESULT&) { push(quizJudged); }
static void showRanking(const STRUCT_NC_ANSWER_RANKING&) { mainScene().enterAnswerRank(); }

static void showPurchase(const STRUCT_NS_ANSWER_BYTIMES& r) {
    // Here 0 is the failure, unlike the results in guessing.cpp, where 0 is success.
    constexpr int failed = 0;
    if (r.result == failed) toast("ASSOCIATION_MALL_BUY_FAIL");
    else mainScene().sendStartAnswer();
}

static void showEnd(const STRUCT_SERVER_ANSWER_OVER&) {
    // The end comes close upon the last verdict, so the window waits 3 seconds and then until the
    // scene is free.
    constexpr float lastVerdict = 3;    // is read before
    const auto show = [](GameMainScene* scene) { showWhenFree(2, [scene] { scene->openAnswerEnd(); }); };
    mainScene().runAction(
        stage::Sequence::create({stage::DelayTime::create(lastVerdict), stage::CallFunc::create(&mainScene(), show)}));
}

static void showRewards(const STRUCT_SERVER_ANSWER_ITEM& r) {
    std::string text;
    for (const ANSWERDROPITEM& reward : r.rewards) {
        const ItemTableData* item = ItemTableData::getById(reward.id);
        // The kind is tested first, since the id is an item's id only for that kind. Everything
        // else goes by the name of money, and an unknown item has no name but keeps its count.
        const std::string name = reward.kind != DropKind::Item ? textOf("ROLE_VALUE_MONEY") : item ? item->name : "";
        text += format("%s x%d", name, reward.count);
    }
    toast("AnswerCorroct", text);
}

// It comes in the place of a verdict, for which the question's page would wait for ever.
static void showClosed(const STRUCT_ANSWER_GAMEOVER& r) {
    if (r.closed != 1) return;
    toast("ACTIVITY_CLOSED");
    // Only a player who has one of the two entries open is led back to the list; anyone else stays
    // where he is.
    if (calls::hubShows(HubEntry::Quiz) || calls::hubShows(HubEntry::HolidayQuiz)) calls::showHubList();
}

static const SceneRows shown{showOpened, showQuestion, showVerdict, showRanking, showPurchase, showEnd, showRewards, showClosed};
