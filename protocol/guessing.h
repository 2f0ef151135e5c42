// Finger-guessing against heroes. Hands: 1 paper, 2 scissors, 3 rock, 4 a sure win.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NC_OPENSHENJIANG_UI { MESSAGE(8000020) };

// A map and a list are among the fields, so the length varies with their contents, unlike the
// single game's result.
struct STRUCT_NS_OPENSHENJIANG {
    int32_t value1{};
    std::map<int32_t, int32_t> value2;
    int32_t value3{};
    std::vector<int32_t> value4;
    MESSAGE(8000023) EVENT
};

// The box list says which boxes were taken, so a box that is missing from it is still unclaimed.
struct STRUCT_NS_ACTIVITY_CAIQUAN_INFO {
    int32_t gamesPlayed{}, purchases{}, wins{};
    std::vector<int32_t> claimedBoxes;
    MESSAGE(8000193) EVENT
};

// One game with one hand. The outcome comes under another number, 8000024.
struct STRUCT_NC_CAIQUAN_GAMESTART { int32_t opponentId{}, hand{}; MESSAGE(8000021) };

// outcome tells how the game ended, result is a separate field; do not read one for the other.
struct STRUCT_NS_CAIQUAN_RESULT {
    int32_t outcome{};                  // 1: won
    int32_t result{};
    MESSAGE(8000024)
};

// The same hand is given once for all count games, so it cannot change between them.
struct STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE { int32_t opponentId{}, hand{}, count{}; MESSAGE(8000166) };

// Three 32-bit integers make the fixed 12 bytes; a new field must change that figure too. Hand 2
// against opponentHand 1 is scissors against paper, which is outcome 1.
struct CAIQUAN_RESULT {
    int32_t outcome{};                  // 1: won
    int32_t hand{}, opponentHand{};
    RECORD FIXED(12)
};

struct STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE_RESULT {
    int32_t value1{};
    std::vector<CAIQUAN_RESULT> games;
    int32_t opponentId{}, result{};
    MESSAGE(8000166) EVENT
};

struct STRUCT_NC_ACTIVITY_CAIQUAN_BUYTIME { MESSAGE(8000191) };
// Answers with 8000192, not with the 8000191 of the request.
struct STRUCT_NS_CAIQUAN_BUYTIMES_RESULT { int32_t purchases{}, value1{}, value2{}, result{}; MESSAGE(8000192) };
struct STRUCT_NC_CAIQUANSHENGJIANG_DUIHUAN { int32_t value1{}, value2{}; MESSAGE(8000022) };

// Four 32-bit integers make the fixed 16 bytes.
struct CaiQuanLog {
    int32_t time{};
    // Does double duty: 0 marks a lost game, and a value such as 3 marks a win that is the third
    // in a row.
    int32_t winStreak{};                // 0: lost
    int32_t souls{}, opponentId{};
    RECORD FIXED(16)
};

struct STRUCT_NCS_ACTIVITY_CAIQUAN_LOG { MESSAGE(8000026) };
struct STRUCT_NS_ACTIVITY_CAIQUAN_LOG { std::vector<CaiQuanLog> entries; MESSAGE(8000027) EVENT };
struct STRUCT_NS_ACTIVITY_CAIQUAN_MTV { std::vector<int32_t> value1; MESSAGE(8000028) EVENT };
struct STRUCT_ASK_CLIENT_GAME_COUNT { int32_t value1{}; MESSAGE(8000029) };

}        // namespace protocol
