// Skeletal animations: nested pictures moved by named animations.
#pragma once

#include "stage/Node.h"

#include <memory>
#include <string>

namespace stage {

struct SkeletonData;        // parsed once, shared by many nodes
std::shared_ptr<SkeletonData> readSkeleton(const std::string& skeletonFile, const std::string& atlasFile, float scale);

class SkeletonNode : public Node {
public:
    static SkeletonNode* create(const std::string& skeletonFile, const std::string& atlasFile, float scale, int id);        // null without files
    static SkeletonNode* create(const std::shared_ptr<SkeletonData>&, int id);
    static int getSpineRefCount(int id);        // live nodes

    // An unknown animation has length 0 and reports its end once, looping or not; the queue goes on.
    bool setAnimation(int track, const std::string& name, bool loop);
    bool addAnimation(int track, const std::string& name, bool loop, float delay = 0);
    bool hasAnimation(const std::string& name) const;
    float getDuration(const std::string& name) const;
    void setMix(const std::string& from, const std::string& to, float seconds);
    void clearTracks();
    void clearTrack(int track);
    void setToSetupPose();
    void applyNow();
    void setTimeScale(float s) { timeScale_ = s; }
    float getTimeScale() const { return timeScale_; }
    void setFrozen(bool on) { frozen_ = on; }
    void setFlipX(bool on) { flipX_ = on; }
    const std::string& currentAnimation(int track = 0) const;

    // Runs on the frame after an end, at the end of each loop, and also when it was set while playing.
    void setCompletion(const Callback<>&);
    void setCompletion(const Callback<int, const std::string&>&);        // track and animation

    SkeletonNode();
    ~SkeletonNode() override;
    using Node::init;
    bool init(const std::shared_ptr<SkeletonData>&, int id);
    bool hasOpacity() const override { return true; }
    Rect boundingBox() const override;
    void onEnter() override;
    void draw(Canvas&) override;

private:
    struct State;
    std::unique_ptr<State> state_;
    float timeScale_ = 1;
    bool frozen_ = false, flipX_ = false;
};

}        // namespace stage
