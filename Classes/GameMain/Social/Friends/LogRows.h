// The entries of the logs of flowers and of visits.
#pragma once

#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Screen.h"

namespace protocol {
// Declared only: the rows take their entries by reference, so whoever includes this header does
// not need the full definitions.
struct CSVisitLog;
struct FLOWER_LOG_ITEM;
}    // namespace protocol

// A log comes with its oldest entry first.
template<class Entry> std::vector<Entry> newestFirst(const std::vector<Entry>& log) { return {log.rbegin(), log.rend()}; }

// One way to word an entry. It is hidden until it is shown.
struct LogWording {
    using Name = const char*;
    // The wordings for visits leave out the name of count, as they have no number to tell.
    LogWording(ScreenCore& s, Name whole, Name time, Name name, Name words, Name count = nullptr)
        : whole(s, whole), time(s, time), name(s, name), count(s, count), words(s, words) {}
    // Shows this wording but hides no other. The row has to hide the rest first, or two would
    // stand in it together.
    void show(int32_t when, const std::string& who, int32_t howMany = 0);

    Bound<Node> whole;
    Bound<Label> time, name, count;
    Bound<NodeContainer> words;
};

class FriendLogInfo : public Screen<FriendLogInfo> {
public:
    static void describe(Spec& s) { s.click("flowerBackBtn", &Self::flowerBackBtn); }
    // With ownLog false, flowers received are worded by receivedByOther. Flowers given read the
    // same in either log.
    void setData(const protocol::FLOWER_LOG_ITEM&, bool ownLog);

private:
    void flowerBackBtn();

    // Stays 0 until setData() is called, and flowerBackBtn() ignores a tap while it is.
    int32_t otherRoleId = 0;
    LogWording given{*this, "songchu", "tologTime", "toPlayerName", "NodeLabelGive", "toFlowerNum"};
    LogWording received{*this, "shoudao", "logTime", "PlayerName", "NodeLabelGet", "FlowerNum"};
    LogWording receivedByOther{
        *this, "shoudao_other", "logTime_other", "PlayerName_other", "NodeLabelGet_other", "FlowerNum_other"};
};

class FriendLogInfo_visit : public Screen<FriendLogInfo_visit> {
public:
    static void describe(Spec& s) { s.click("homeBackBtn", &Self::homeBackBtn); }
    void setData(const protocol::CSVisitLog&);

private:
    void homeBackBtn();

    // Decides what the button does: a friend is visited at once, and for anyone else the player is
    // first asked about adding him.
    int32_t otherRoleId = 0;
    LogWording went{*this, "go", "tologTime", "toPlayerName", "NodeLabelGo"};
    LogWording came{*this, "come", "logTime", "PlayerName", "NodeLabelCome"};
};
