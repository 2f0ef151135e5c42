// The quiz, as far as the player has come.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/quiz.h"

struct RoleQuiz {
    int chancesLeft = 0, chancesBought = 0;    // today
    int question = 0;                          // 0 before the first, above 20 after the last
    std::string text, answers[4];              // of that question
    STRUCT_SERVER_ANSWER_RESULT verdict;       // on the last answer
    int score = 0, answered = 0;
    int rank = 0, rankedScore = 0;    // 0: he has no rank
    std::vector<AnswerRanking> ranks;
};
