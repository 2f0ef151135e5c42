#include "Classes/Fight/StartNotice.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/TimeOffSetManager.h"

#include <utility>

static uint64_t messagesHeard() { return ClientNetwork::traffic(SOCKET_GAME).received; }

// A dead line takes messages as a sound one does. The answer to a ping behind it tells them apart.
void StartNotice::sent() {
    late_ = std::exchange(lost_, false);
    sentAt_ = TimeOffSetManager::getServerUTCSecond();
    heardBefore_ = messagesHeard();
    ClientNetwork::SendPing();
}

void StartNotice::listen() {
    if (heardBefore_ && messagesHeard() > *heardBefore_) heardBefore_.reset();
}

void StartNotice::lineBroke() {
    if (isUnderWay()) lost_ = true;
    heardBefore_.reset();
}

int StartNotice::age() const { return int(TimeOffSetManager::getServerUTCSecond() - sentAt_); }
