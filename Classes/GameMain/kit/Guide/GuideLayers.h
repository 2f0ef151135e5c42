// What else the tutorial shows: a picture, a hero, and a story with a choice.
#pragma once

#include "Classes/GameMain/kit/Guide/GuideCallBack.h"

#include <string>
#include <vector>

struct GuideTableData;

// Any tap ends it. The caller adds it.
class GuideImgLayer : public GuideCallBack {
public:
    static GuideImgLayer* create(stage::Node* picture);
    static GuideImgLayer* create(const std::string& picture, stage::Point at);    // on a dimmed ground, with the adviser
    bool ccTouchBegan(stage::Touch&) override;
};

// In the middle of the running scene, above all.
void showIntroduction(const std::string& picture, const Callback<>& seen = {});
// The same on a first visit: the device remembers it under the key. False, and no call, on later ones.
bool showIntroductionOnce(const std::string& key, const std::string& picture, const Callback<>& seen = {});

// The caller adds it.
class GuideShowHeroLayer : public GuideCallBack {
public:
    static GuideShowHeroLayer* create(int heroId);
    void ccTouchEnded(stage::Touch&) override { finish(); }
};

// The player chooses, and hears the plots of that branch.
class GuideBranchStoryLayer : public GuideCallBack {
public:
    static GuideBranchStoryLayer* create(const GuideTableData& step);    // added to the main scene's scene
    void selectChooseFunc(int index);

private:
    void sayNext();

    int stepId_ = 0;
    std::vector<int> plots_;    // still to come
    Weak<stage::Node> choice_;
};
