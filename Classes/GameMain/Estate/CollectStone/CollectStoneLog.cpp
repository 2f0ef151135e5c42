// What has happened to the player's mining.
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Displays.h"

class CollectStoneLogTime : public Screen<CollectStoneLogTime> {
public:
    void show(int64_t time);

private:
    BIND(Label, timeyue, timeri)
};
SCREEN(CollectStoneLogTime)

class CollectStoneLogCCB : public Screen<CollectStoneLogCCB> {
public:
    // Shows the words for the entry's type and hides those of the other kinds.
    void setData(const CrossMiningLog&);

private:
    static constexpr int kinds = 5;

    // Each kind of line has words of its own, around the other player's server and name.
    struct Line {
        Bound<Node> words;
        Bound<Label> time, server, name;
    };
    // The place in this table is the entry's type less one, and the names of the nodes do not
    // follow it: type 1 shows win2 and type 4 shows win1. Changing the order would put wrong words
    // to the entries. The third kind names no labels for server and player.
    Line line_[kinds] = {{{*this, "win2"}, {*this, "time1"}, {*this, "serversName3"}, {*this, "Name3"}},
                         {{*this, "lose1"}, {*this, "time2"}, {*this, "serversName2"}, {*this, "Name2"}},
                         {{*this, "win3"}, {*this, "time3"}, {*this, nullptr}, {*this, nullptr}},
                         {{*this, "win1"}, {*this, "time4"}, {*this, "serversName1"}, {*this, "Name1"}},
                         {{*this, "lose2"}, {*this, "time5"}, {*this, "serversName5"}, {*this, "Name5"}}};
    BIND(Label, itemNum)
};
SCREEN(CollectStoneLogCCB)

class CollectStoneLog : public Screen<CollectStoneLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::close, "closeBtn"); }
    void setData(const std::vector<CrossMiningLog>& log) {
        fillDatedList<CollectStoneLogCCB, CollectStoneLogTime>(*svLog, log, &CollectStoneLogCCB::setData);
        // Set on every fill, so the note for an empty log goes away again when entries come.
        nothing->setVisible(log.empty());
    }

private:
    void close() { dismiss(); }
    BIND(NewScrollViewV2, svLog)
    BIND(Node, nothing)
};
SCREEN(CollectStoneLog)

void GameMainScene::enterMiningLog(const std::vector<CrossMiningLog>& log) {
    if (auto* s = showLocked<CollectStoneLog>(1)) s->setData(log);
}

// Two digits each, so the third of July reads 07 and 03.
void CollectStoneLogTime::show(int64_t time) {
    timeyue->setString(dateText("%02d", time, DateFrom::Month));
    timeri->setString(dateText("%02d", time, DateFrom::Day));
}

void CollectStoneLogCCB::setData(const CrossMiningLog& entry) {
    for (int kind = 1; kind <= kinds; ++kind) {
        // Types count from 1, the table from 0.
        Line& line = line_[kind - 1];
        // All kinds are gone through, not just the matching one, so each of the others is hidden.
        // An entry of a type outside 1 to 5 shows no words at all, only its item count.
        line.words->setVisible(entry.type == kind);
        if (entry.type != kind) continue;
        line.time->setString(dateText("%02d:%02d", entry.time, DateFrom::Hour));
        line.server->setString(entry.serverName);
        line.name->setString(entry.name);
    }
    // Outside the loop, because one label serves all kinds.
    itemNum->setString("%d", entry.itemCount);
}
