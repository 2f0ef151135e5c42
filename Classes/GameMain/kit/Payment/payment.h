// The one way to a purchase with real money. The server opens an order, the phone takes the money, and what was bought arrives
// in the server's pushes: screens redraw on `activityRecordChanged`. The game itself credits nothing.
#pragma once

#include "Classes/public/Kinds.h"

void doBuy(CHONGZHI_TYPE, int price);
void doBuy(CHONGZHI_TYPE);    // at the price that the rules give it

// For a firm that answers with a number: 0 waits for the server, any other cancels the order. Ours doesn't.
void onPayCallback(int code, int extra);
