// Skeletal figures and effects, by their row in the table of skeletons. Each is read once, and kept until room is made.
#pragma once

#include <set>

namespace stage {
class Node;
class SkeletonNode;
}    // namespace stage

class SpineMaker {
public:
    enum class Idle { None, Once, Loops };
    static stage::SkeletonNode* createSpine(int id,
                                            Idle = Idle::Loops);    // null without row or files: callers count that as ended
    static stage::Node* createHeroSpine(int heroId);                // on his own scenery; null when he has none

    // Keeps a skeleton that a coming screen or battle needs. What still moves somewhere isn't freed.
    static void InsertPreLoad(int id);
    static void ErasePreLoad(int id);
    static void ClearPreLoad(const std::set<int>& kept = {});
    static void removeUnused();    // those that were only read for a node that has gone
};
