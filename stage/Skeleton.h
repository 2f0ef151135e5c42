// Skeletal animations: nested pictures moved by named animations. "a.json" leads to a.skel.xml, "a.atlas" to the frame
// list a.plist:
//
//     <skeleton>
//       <part name="body" frame="body.png" pivot="0.5 0" at="0 40">
//         <part name="head" frame="head.png" at="0 90"/>
//       </part>
//       <animation name="idle" length="1"><track of="head" prop="rotation" keys="0:0 0.5:5 1:0"/></animation>
//     </skeleton>
//
// A part may have scale, rotation, opacity, color and visible, as in layouts. Parts are drawn in the order of the file, and pass
// their colour and opacity on; one with blend="additive" is light. With <skeleton density="2">, two pixels of a picture make one
// unit. An animation called "*" stands in for every name that the file lacks.
#pragma once

#include "stage/Node.h"

#include <memory>
#include <string>
#include <vector>

namespace stage {

struct SkeletonData;    // parsed once, shared by many nodes
std::shared_ptr<SkeletonData> readSkeleton(const std::string& skeletonFile, const std::string& atlasFile,
                                           float scale);    // null without files

class SkeletonNode : public Node {
public:
    static SkeletonNode* create(const std::string& skeletonFile, const std::string& atlasFile, float scale,
                                int id);    // null without files
    static SkeletonNode* create(const std::shared_ptr<SkeletonData>&, int id);
    static int getSpineRefCount(int id);    // live nodes

    // Both answer whether the animation is known. An unknown one has length 0 and reports its end once, looping or not;
    // the queue goes on.
    bool setAnimation(int track, const std::string& name, bool loop);
    bool addAnimation(int track, const std::string& name, bool loop,
                      float delay = 0);    // after the one before, or so long after its start
    bool hasAnimation(const std::string& name) const;
    std::vector<std::string> animationNames() const;
    float getDuration(const std::string& name) const;
    void setMix(const std::string& from, const std::string& to, float seconds);
    void clearTracks();    // the parts stay where they are
    void setToSetupPose();
    void applyNow();        // what would show with the next frame
    void tick(float dt);    // on the stage, every frame does this
    void setTimeScale(float s) { timeScale_ = s; }
    void setFrozen(bool on) { frozen_ = on; }
    void setLit(bool on) { lit_ = on; }                          // all of it shines, as what is picked
    const std::string& currentAnimation(int track = 0) const;    // also when it has ended; empty when there is none

    // Runs on the frame after an end, at the end of each loop, and also when it was set while playing. It may leave out
    // track and name. A new animation on the track drops an end that hasn't been reported yet.
    void setCompletion(const Callback<int, const std::string&>&);

    SkeletonNode();
    ~SkeletonNode() override;
    using Node::init;
    bool init(const std::shared_ptr<SkeletonData>&, int id);
    bool hasOpacity() const override { return true; }
    Rect boundingBox() const override;
    void onEnter() override;
    void draw(Canvas&) override;

private:
    Transform outer() const;    // from the skeleton to the node
    struct State;
    std::unique_ptr<State> state_;
    float timeScale_ = 1;
    bool frozen_ = false, lit_ = false;
};

}    // namespace stage
