// What the loading screen looks like: a picture, a bar along which a figure runs, and tips that take turns.
#pragma once

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

struct LoadingTipsTableData;
namespace stage {
class SkeletonNode;
}

// Before and after battles, with a picture that changes.
class GameLoadingNew : public Screen<GameLoadingNew> {
public:
    static void describe(Spec& s) { s.timelines("idle"); }
    virtual void showPicture();
    void showProgress(float bar, float figure);    // in percent; the number goes with the figure
    void showTips();

protected:
    void loaded() override;

private:
    void runAinimation();
    void loadingTipsReplace();

    std::vector<const LoadingTipsTableData*> tipsLeft_;
    Point tipsHome_;
    Gauge bar_;
    Weak<stage::SkeletonNode> runner_;

protected:
    BIND(Sprite, IMGBg)

private:
    BIND(Node, BackImg)
    BIND(Sprite, ProgressField, ProgressBar)
    BIND(ScrollView, ProgressBarEffectNode)
    BIND(Label, LoadingTips, TipText, Percentage)
};

// On the way into the game.
class GameLoading : public Screen<GameLoading, GameLoadingNew> {
public:
    static void describe(Spec&) {}

    void showPicture() override;

private:
    void loaded() override;
    BIND(Sprite, vorn_LOGO, plith_LOGO)
};
