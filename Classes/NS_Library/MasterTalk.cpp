/*
 * Puts a text into a speech bubble and plays its talk animation, whose end can call back.
 */
#include "Classes/NS_Library/MasterTalk.h"

#include "stage/Timeline.h"

SCREEN(MasterTalk)

bool MasterTalk::setData(const std::string& text) {
    constexpr float size = 0.85f;    // also of what somebody far away says, who is drawn smaller
    const Node* who = getParent();
    // At a parent scale of 0.5 the tip gets 1.7. A mirrored parent has a negative scale, hence the
    // absolute value.
    if (who && who->getScaleY() != 0) tip->setScale(size / std::abs(who->getScaleY()));
    maopao->setString(text);
    stage::TimelinePlayer* player = stage::timelineOf(this);
    if (player) player->run("talk");
    return player;
}

void MasterTalk::setCallBack(const Callback<>& ended) {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->setCompletion(ended);
}
