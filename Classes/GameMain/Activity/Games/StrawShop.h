// The goods for straw. This question about one exchange no button asks at present.
#pragma once

namespace protocol {
struct DaoCaoExchangeInfo;
}

void askForOneExchange(const protocol::DaoCaoExchangeInfo&);
