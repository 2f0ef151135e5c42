/*
 * Gives the walk order of the quiz records, from opening and starting through each answer to the
 * final score and ranking.
 */
#include "protocol/quiz.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_CLIENT_OPEN_ANSWER) {}
WALK(STRUCT_SERVER_PLAY_ANSWER) { w(chancesLeft, chancesBought, question); }
WALK(STRUCT_CLIENT_BEGINANSWER) { w(time); }
WALK(STRUCT_SERVER_INITANSWER) { w(question, text, answers); }
WALK(STRUCT_ANSWER_BEGINTIME) {}
WALK(STRUCT_SUBMIT_ANSWER) { w(question, answer, seconds); }
WALK(STRUCT_SERVER_ANSWER_RESULT) { w(right, rightAnswer, nextQuestion, score, text, answers); }
WALK(ANSWERDROPITEM) { w(kind, id, count, value1); }
WALK(STRUCT_SERVER_ANSWER_ITEM) { w(rewards); }
WALK(STRUCT_SERVER_ANSWER_OVER) { w(answered, score, rank); }
WALK(STRUCT_SERVER_ANSWER_TIMES) { w(chances); }
WALK(STRUCT_ANSWER_GAMEOVER) { w(closed); }
WALK(STRUCT_NC_ANSWER_BYTIMES) {}
WALK(STRUCT_NS_ANSWER_BYTIMES) { w(result); }
WALK(AnswerRanking) { w(name, level, score); }
WALK(STRUCT_NS_ANSWER_RANKING) {}
// The NC record carries the ranking and the NS one is empty, the reverse of the BYTIMES pair, so
// the prefix does not tell which one holds data.
WALK(STRUCT_NC_ANSWER_RANKING) { w(ownRank, ownScore, ranks); }

#include "protocol/quiz.ids"
