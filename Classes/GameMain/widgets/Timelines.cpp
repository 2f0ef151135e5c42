/*
 * Plays a named timeline of a node's layout, or calls ended at once when the node has no player.
 */
#include "Classes/GameMain/widgets/Timelines.h"

#include "stage/Timeline.h"

void runTimeline(stage::Node& root, const std::string& name, const Callback<>& ended) {
    stage::TimelinePlayer* player = stage::timelineOf(&root);
    if (!player) {
        ended();
        return;
    }
    player->setCompletion(ended);
    player->run(name);
}
