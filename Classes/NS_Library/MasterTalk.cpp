#include "Classes/NS_Library/MasterTalk.h"

#include "stage/Timeline.h"

SCREEN(MasterTalk)

// Those who are farther away speak in letters as large as anybody's. The bubble's tip stays where it points.
void MasterTalk::standOut() {
    const Node* who = getParent();
    if (!who || who->getScaleY() == 0) return;
    const float size = 0.85f / std::abs(who->getScaleY());
    setScale(size);
    setPosition(maopaobg->getPosition() * (1 - size));
}

bool MasterTalk::setData(const std::string& text) {
    standOut();
    maopao->setString(text);
    stage::TimelinePlayer* player = stage::timelineOf(this);
    if (player) player->run("talk");
    return player;
}

void MasterTalk::setCallBack(const Callback<>& ended) {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->setCompletion(ended);
}
