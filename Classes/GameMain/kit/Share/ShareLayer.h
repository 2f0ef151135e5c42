// The pop-up in which the player shares something: a card, with one button for his friends and one for everybody. What they
// do is up to whoever opens it; nothing leaves the device.
//
//     auto* card = Activity_RedPacket_Share::createInstance();
//     card->setData(true);
//     shareCard(*card);
#pragma once

#include "base/Callback.h"

namespace stage {
class Node;
}

// The card stands on its place's middle, up to 500 x 600. `shared` hears whether it was for everybody, which goes once.
void shareCard(stage::Node& card, const Callback<bool>& shared = {}, const Callback<>& closed = {});
