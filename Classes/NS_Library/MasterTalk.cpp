#include "Classes/NS_Library/MasterTalk.h"

#include "stage/Timeline.h"

SCREEN(MasterTalk)

bool MasterTalk::setData(const std::string& text) {
    maopao->setString(text);
    stage::TimelinePlayer* player = stage::timelineOf(this);
    if (player) player->run("talk");
    return player;
}

void MasterTalk::setCallBack(const Callback<>& ended) {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->setCompletion(ended);
}
