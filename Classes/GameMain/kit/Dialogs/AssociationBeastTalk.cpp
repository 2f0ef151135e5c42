/*
 * Each line is put in the bubble by speak, which also runs the timeline "talk". When the timeline
 * completes, completedAni picks a random idle line, and so the chatter keeps itself going. setSay
 * ends that for good by clearing chats_: a later setType speaks one line and stops.
 */
#include "Classes/GameMain/kit/Dialogs/AssociationBeastTalk.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "stage/Timeline.h"

SCREEN(AssociationBeastTalk)

void AssociationBeastTalk::loaded() {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->setCompletion({this, &Self::completedAni});
}

void AssociationBeastTalk::completedAni() {
    if (chats_) setType(SSTalkType::Idle, beastType_);
}

void AssociationBeastTalk::setType(SSTalkType type, int beastType) {
    beastType_ = beastType;
    // Beast types count from 0 and the table's ids from 1, so type 0 reads row 1.
    const SSTableData* beast = SSTableData::getById(plus(beastType, 1));
    const auto* lines = beast ? &beast->speeches[size_t(type)] : nullptr;
    if (!lines || lines->empty()) return logError("guild", "beast %d has nothing to say", beastType);
    speak((*lines)[size_t(FunctionInterface::getRand(int(lines->size())))]);
}

void AssociationBeastTalk::setSay(const std::string& text) {
    chats_ = false;
    speak(text);
}

void AssociationBeastTalk::speak(const std::string& text) {
    stopAllActions();
    maopao->setString(text);
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run("talk");
}
