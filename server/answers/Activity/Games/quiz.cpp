// The quiz: rounds of twenty questions, one free each day. The day's best rounds make a ranking.
#include "protocol/quiz.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/names/EventType.h"
#include "server/Rivals.h"
#include "server/events.h"
#include "server/goods.h"

namespace server {

namespace {

// The last number a question can have; a round whose counter has moved on to 21 is over.
constexpr int32_t length = 20;

struct Quiz {
    int32_t chances = 1, bought{};
    std::vector<int32_t> questions;    // of the round
    int32_t question{};                // from 1; 0: he can begin, above `length`: the round has ended
    int32_t score{}, shownAt{};        // the running question
    int32_t best{};                    // today
    FIELDS(chances, bought, questions, question, score, shownAt, best)
};

struct Place {
    int32_t level, score, roleId;
    std::string name;
};

}    // namespace

KEPT(Quiz, "quiz")

static bool runs(const Player& p) { return eventRuns(p, EventType::HolidayQuiz) || eventRuns(p, EventType::Quiz); }
// False both for 0 and for 21, so a caller that must tell "may begin" from "has ended" has to look
// at `question` itself, as start does.
static bool isUnderWay(const Quiz& quiz) { return quiz.question >= 1 && quiz.question <= length; }

// It comes under an id of its own, in the place of any reply.
static void refuse(const Player& p, Answer& a) {
    // What the handler has put into the answer so far is dropped first, so the client gets the
    // refusal without half of a result. The flag is true only when neither of the two quiz events
    // runs; for a wrong request during an event it is false.
    a.undo();
    a.push(STRUCT_ANSWER_GAMEOVER{!runs(p)});
}

static void tellChances(const Player& p, Answer& a) {
    if (runs(p)) a.push(STRUCT_SERVER_ANSWER_TIMES{p.kept<Quiz>().chances});
}

// ================================================================ The ranking

// Each rival plays well on some days.
static int32_t scoreOfRival(int32_t roleId) {
    constexpr int32_t points = 5, worst = 16, best = 56;
    // The seed is made of the id and the day, so the score need not be stored: each call on the
    // same day finds the same number, and the next day brings another. A throw of 40 gives 40 * 5
    // = 200 points, a multiple of five like the scores of real players.
    Dice dice(uint64_t(roleId) * 1000 + uint64_t(today()));
    return dice.between(worst, best) * points;
}

// Built anew for every request from the accounts and the simulated rivals. An account without
// points today is left out, and rankOf then finds no place for it.
static std::vector<Place> ranking(const World& world) {
    constexpr size_t rivalsWhoPlay = 20;
    std::vector<Place> places;
    for (const Player* p : world.accounts())
        if (const int32_t best = p->kept<Quiz>().best; best > 0) places.push_back({p->level(), best, p->id, p->name()});
    std::vector<int32_t> rivals = rivalsOf(world);
    // The minimum lets the resize only shorten the list. With 12 rivals a plain resize to 20 would
    // add eight ids of 0.
    rivals.resize(std::min(rivals.size(), rivalsWhoPlay));
    for (const int32_t id : rivals) places.push_back({levelOfRival(id), scoreOfRival(id), id, nameOfRival(id)});
    // Among equal scores the order of insertion stays, so real players stand before rivals with
    // the same score.
    std::ranges::stable_sort(places, std::greater(), &Place::score);
    return places;
}

static int32_t rankOf(const Player& p, const std::vector<Place>& places) {    // -1: none
    const auto own = std::ranges::find(places, p.id, &Place::roleId);
    // The place is the index plus one: the first entry has rank 1.
    return own == places.end() ? -1 : int32_t(own - places.begin()) + 1;
}

static void tellRanking(const Player& p, const STRUCT_NS_ANSWER_RANKING&, Answer& a) {
    const std::vector<Place> places = ranking(p.world);
    STRUCT_NC_ANSWER_RANKING reply{.ownRank = rankOf(p, places), .ownScore = p.kept<Quiz>().best};
    for (const Place& place : places) reply.ranks.push_back({place.name, place.level, place.score});
    a.reply(reply);
}

// ================================================================ A round

static const AnswerQuestionTableData* rowOf(const Quiz& quiz) {
    // One comparison covers both ends. Before a round, 0 - 1 becomes a huge unsigned number, and
    // after the last question 21 - 1 = 20 is no longer below the size of 20; both give no row.
    const auto at = size_t(quiz.question - 1);
    return at < quiz.questions.size() ? AnswerQuestionTableData::getById(quiz.questions[at]) : nullptr;
}

// Text and answers of the running question; both stay empty after the last.
template<class Record> static void putQuestion(const Quiz& quiz, Record& record) {
    const AnswerQuestionTableData* row = rowOf(quiz);
    if (!row) return;
    record.text = row->texts[0];
    // Text 0 is the question and the answers follow it, so a row needs one text more than the
    // record has answers.
    for (size_t i = 0; i < std::size(record.answers); ++i) record.answers[i] = row->texts[i + 1];
}

// Draws without putting back, so no question comes twice in a round. The test for an empty list
// also keeps the dice from being asked for a number below 0.
static void shuffleQuestions(Quiz& quiz, Dice& dice) {
    std::vector<int32_t> all;
    for (const auto [id, row] : AnswerQuestionTableData::dataMap) all.push_back(id);
    quiz.questions.clear();
    while (!all.empty() && quiz.questions.size() < size_t(length)) {
        const auto chosen = all.begin() + dice.below(int(all.size()));
        // The id is copied before the erase, which makes the iterator invalid.
        quiz.questions.push_back(*chosen);
        all.erase(chosen);
    }
}

static void open(const Player& p, const STRUCT_CLIENT_OPEN_ANSWER&, Answer& a) {
    if (!runs(p)) return refuse(p, a);
    const Quiz& quiz = p.kept<Quiz>();
    a.reply(STRUCT_SERVER_PLAY_ANSWER{quiz.chances, quiz.bought, quiz.question});
}

// Or goes on with the round that is under way.
static void start(Player& p, const STRUCT_CLIENT_BEGINANSWER&, Answer& a) {
    Quiz& quiz = p.kept<Quiz>();
    // `bought` stays 1 after the bought round has been played, to bar a second purchase on the
    // same day. Only together with question 0, which buyRound sets, does it mean a round still to
    // be played.
    const bool hasBought = quiz.question == 0 && quiz.bought > 0;
    // A round under way needs no chance: with 0 chances and question 7 running, he gets question 7
    // again.
    if (!runs(p) || (!isUnderWay(quiz) && !hasBought && quiz.chances < 1)) return refuse(p, a);
    if (!isUnderWay(quiz)) {
        if (!hasBought) --quiz.chances;
        shuffleQuestions(quiz, a.dice);
        quiz.question = 1;
        quiz.score = 0;
        // Set for a new round only. Whoever leaves and comes back keeps the old time, so a return
        // does not renew the bonus for speed.
        quiz.shownAt = now();
        tellChances(p, a);
    }
    STRUCT_SERVER_INITANSWER reply{.question = quiz.question};
    putQuestion(quiz, reply);
    a.reply(reply);
}

static void payAnswer(Player& p, Answer& a) {
    constexpr int32_t silverOfAnswer = 1000;
    for (const RewardItem& reward : give(p, {silver(silverOfAnswer)}, a))
        a.push(STRUCT_SERVER_ANSWER_ITEM{{{reward.kind, reward.id, reward.count}}});
}

static int32_t pointsFor(const Quiz& quiz) {
    constexpr int32_t points = 10, forSpeed = 5, fast = 10;
    // A question shown at second 100 brings 10 + 5 = 15 points up to second 110, and 10 from
    // second 111. Twenty fast right answers make 300.
    return points + (now() - quiz.shownAt <= fast ? forSpeed : 0);
}

static void answer(Player& p, const STRUCT_SUBMIT_ANSWER& ask, Answer& a) {
    constexpr int32_t answers = 4, verdictIsRead = 2;    // seconds
    Quiz& quiz = p.kept<Quiz>();
    // Taken before the counter moves on, as the reply names the right answer of this question but
    // carries the text of the next.
    const AnswerQuestionTableData* row = rowOf(quiz);
    // The number of the question must be the running one, so a submission that arrives twice is
    // refused the second time and cannot be paid again.
    if (!runs(p) || !isUnderWay(quiz) || !row || ask.question != quiz.question || ask.answer < 1 || ask.answer > answers)
        return refuse(p, a);

    const bool isRight = ask.answer == row->rightAnswer;
    if (isRight) {
        // The points depend on `shownAt`, so they are counted before it is set for the next
        // question.
        quiz.score += pointsFor(quiz);
        payAnswer(p, a);
    }
    ++quiz.question;
    // The clock of the next question starts when the verdict is gone. After an answer at second
    // 200 it starts at 202, and the bonus holds until 212.
    quiz.shownAt = now() + verdictIsRead;
    // The counter has already moved on, so this sees the end of the round right after question 20.
    // An unfinished round does not touch the best score.
    quiz.best = isUnderWay(quiz) ? quiz.best : std::max(quiz.best, quiz.score);

    STRUCT_SERVER_ANSWER_RESULT reply{isRight, row->rightAnswer, quiz.question, quiz.score};
    putQuestion(quiz, reply);
    a.reply(reply);
    // Comes after `best` is updated, so the ranking already holds this round. A player with no
    // points today has no place, and his -1 is sent as 0.
    if (!isUnderWay(quiz)) a.push(STRUCT_SERVER_ANSWER_OVER{length, quiz.score, std::max(rankOf(p, ranking(p.world)), 0)});
}

// The game only tells that somebody has pressed the button.
static void begun(const Player&, const STRUCT_ANSWER_BEGINTIME&, Answer&) {}

static void buyRound(Player& p, const STRUCT_NC_ANSWER_BYTIMES&, Answer& a) {
    constexpr int32_t failed = 0, done = 1, price = 300, firstVip = 4;
    Quiz& quiz = p.kept<Quiz>();
    // The payment stands last in the chain, so ingots are asked for only when all other conditions
    // hold.
    if (!runs(p) || isUnderWay(quiz) || quiz.chances > 0 || quiz.bought > 0 || p.value(RV_VIP) < firstVip ||
        !pay(p, {ingots(price)}, a))
        return a.refuse(STRUCT_NS_ANSWER_BYTIMES{failed});
    quiz.bought = 1;
    // A finished round has left 21 here; 0 is what lets start recognize the bought round.
    quiz.question = 0;
    a.reply(STRUCT_NS_ANSWER_BYTIMES{done});
}

// ================================================================ Days

// A round that is under way at midnight goes on.
static void beginDay(Player& p, Answer& a) {
    Quiz& quiz = p.kept<Quiz>();
    // Set and not added: a chance left from yesterday is not saved up.
    quiz.chances = 1;
    quiz.bought = quiz.best = 0;
    // Only a finished round goes back to 0. One that goes on past midnight counts for the best
    // score of the day on which it ends.
    if (!isUnderWay(quiz)) quiz.question = 0;
    tellChances(p, a);
}
// Unlike a new day, a new run of the event also drops a round that is under way.
static void beginRun(Player& p, const Run&, Answer&) { p.kept<Quiz>() = {}; }
static void tellRun(const Player& p, const Run&, Answer& a) { tellChances(p, a); }

ANSWERS(open, start, answer, begun, buyRound, tellRanking)
HOOKS(onNewDay(beginDay), onRunBegins(EventType::Quiz, beginRun), onRunBegins(EventType::HolidayQuiz, beginRun),
      afterNotice(EventType::Quiz, tellRun), afterNotice(EventType::HolidayQuiz, tellRun))

}    // namespace server
