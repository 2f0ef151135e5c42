// The local messages of the room Activity, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

namespace protocol {
struct STRUCT_NS_ACTIVITY_REFRESH;
}

inline constexpr LocalMessage<int> hubEntryChosen{9000007};        // the activity hub shall show this entry
inline constexpr LocalMessage<> activityRecordChanged{9000008};    // what the player has bought and taken in events
inline constexpr LocalMessage<const protocol::STRUCT_NS_ACTIVITY_REFRESH&> eventChanged{9000018};    // one has opened or closed
inline constexpr LocalMessage<> guessingResultClosed{9000049};    // or refused: the player may choose his hand
inline constexpr LocalMessage<> dailyRechargeChanged{9000058};
inline constexpr LocalMessage<> quizOpened{9000059};          // his chances, and the question at which he is, have come
inline constexpr LocalMessage<> quizQuestionCame{9000060};    // the next question shall show
inline constexpr LocalMessage<> quizJudged{9000061};          // his answer is right or wrong
inline constexpr LocalMessage<> moneyHomeChanged{9000128};
inline constexpr LocalMessage<> coinShopChanged{9000163};    // the old merchant has sold something
inline constexpr LocalMessage<> iceGiftCame{9000072};        // what the ice gift's page shows
inline constexpr LocalMessage<> signInOpened{9000075};       // the hub shall show the monthly sign-in
inline constexpr LocalMessage<> signInChanged{9000077};      // all that the player has signed there
inline constexpr LocalMessage<> daySigned{9000079};
inline constexpr LocalMessage<> historyTold{9000094};    // that of a player who was away: the hub shows its page
inline constexpr LocalMessage<> envelopesChanged{9000100};
inline constexpr LocalMessage<> wishesChanged{9000145};        // to the seven stars
inline constexpr LocalMessage<> divinationChanged{9000147};    // what was recharged for it, or taken
inline constexpr LocalMessage<> strawBoatsCame{9000067};
inline constexpr LocalMessage<> skyGiftsChanged{9000169};
inline constexpr LocalMessage<> specialOffersChanged{9000238};    // or the VIP level, on which they depend
inline constexpr LocalMessage<> mealsChanged{9000247};
inline constexpr LocalMessage<> loginDaysChanged{9000255};
inline constexpr LocalMessage<bool> heroGoalsChanged{9000264};    // of the hero for a limited time; false: only their boxes
inline constexpr LocalMessage<> heroGoalsLeft{9000265};
