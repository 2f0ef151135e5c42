// The quiz: questions with four answers, its reward texts and its ranking.
#pragma once

#include "protocol/record.h"

namespace protocol {

// Describes a run of the quiz: the client opens it and begins, the server sends a question with
// its four answers, and a submitted answer brings back a verdict together with the next question's
// number. Totals, rewards, chances and the ranking have records of their own. Requests and answers
// have different message numbers here, so a number names exactly one quiz record.
struct STRUCT_CLIENT_OPEN_ANSWER { MESSAGE(8000044) };

struct STRUCT_SERVER_PLAY_ANSWER {
    int32_t chancesLeft{}, chancesBought{};
    int32_t question{};                 // 0 before the first, above 20 when finished
    MESSAGE(8000045)
};

struct STRUCT_CLIENT_BEGINANSWER { int32_t time{}; MESSAGE(8000036) };
struct STRUCT_SERVER_INITANSWER { int32_t question{}; std::string text, answers[4]; MESSAGE(8000037) };
struct STRUCT_ANSWER_BEGINTIME { MESSAGE(8000049) };

struct STRUCT_SUBMIT_ANSWER {
    int32_t question{};
    // Counted from 1, while answers[4] is indexed 0 to 3, so a 4 used directly as an index would
    // run past the end.
    int32_t answer{};                   // 1 to 4
    int32_t seconds{};
    MESSAGE(8000038)
};

struct STRUCT_SERVER_ANSWER_RESULT {
    int32_t right{};                    // 1: the answer was right
    int32_t rightAnswer{};              // 1 to 4
    int32_t nextQuestion{}, score{};
    std::string text, answers[4];
    MESSAGE(8000039)
};

struct ANSWERDROPITEM { int32_t kind{}, id{}, count{}, value1{}; RECORD FIXED(16) };
struct STRUCT_SERVER_ANSWER_ITEM { std::vector<ANSWERDROPITEM> rewards; MESSAGE(8000048) EVENT };
struct STRUCT_SERVER_ANSWER_OVER { int32_t answered{}, score{}, rank{}; MESSAGE(8000046) };
struct STRUCT_SERVER_ANSWER_TIMES { int32_t chances{}; MESSAGE(8000047) };
struct STRUCT_ANSWER_GAMEOVER { int32_t closed{}; MESSAGE(8000050) };
struct STRUCT_NC_ANSWER_BYTIMES { MESSAGE(8000042) };

struct STRUCT_NS_ANSWER_BYTIMES {
    // Zero is the failure here, so success must not be tested as result == 0.
    int32_t result{};                   // 0: the purchase failed
    MESSAGE(8000043)
};

struct AnswerRanking { std::string name; int32_t level{}, score{}; RECORD };
struct STRUCT_NS_ANSWER_RANKING { MESSAGE(8000040) };

struct STRUCT_NC_ANSWER_RANKING {
    // A rank of 0 is a real one, so test for below 0.
    int32_t ownRank{};                  // below 0: none
    int32_t ownScore{};
    std::vector<AnswerRanking> ranks;
    MESSAGE(8000041) EVENT
};

}        // namespace protocol
