// The local messages of the room Shop, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

#include <optional>

namespace protocol {
struct STRUCT_NS_MALL_BUY_ITEM_RES;
}

// A purchase in the mall, or nothing when the day's counts have ended.
inline constexpr LocalMessage<std::optional<protocol::STRUCT_NS_MALL_BUY_ITEM_RES>> mallChanged{9000003};
inline constexpr LocalMessage<> drawResultClosed{9000005};
inline constexpr LocalMessage<> paymentNeedsLogin{9000017};
inline constexpr LocalMessage<> paymentAsked{9000019};    // and the answer is still due
inline constexpr LocalMessage<> paymentFailed{9000027};
inline constexpr LocalMessage<> rechargeListClosed{9000099};
inline constexpr LocalMessage<> saleChanged{9000129};
inline constexpr LocalMessage<> weaponCardShown{9000270};     // its pop-up has been drawn anew
inline constexpr LocalMessage<> paymentEnded{9028001};        // the server has said all about it
inline constexpr LocalMessage<> exchangesChanged{9028002};    // what the player has bought today in the shops for coins
