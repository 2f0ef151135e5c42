// Somebody speaks, by a row of GuidePlotTableData. A tap shows the rest of his words, the next one ends them.
// A plot without a row is logged, and ends with the next frame.
#pragma once

#include "Classes/GameMain/kit/Guide/GuideCallBack.h"

#include <string>

class GuideRing;
class Typewriter;
struct GuideTableData;

struct PlotStyle {
    bool withMask = true, animateIn = true;
    std::string sound = {};
    bool hideSkip = false;
};

class GuidePlot : public GuideCallBack {
public:
    enum SkipMode { Plain, Tutorial, FirstBattle };    // what its skip button passes over: itself, or a whole story

    static GuidePlot* create(int plotId, const PlotStyle& = {});    // the caller adds it
    void setSkipMode(SkipMode mode) { skipMode_ = mode; }
    void setPlotNodePos(stage::Point);
    void jumpGuideStory();

    bool ccTouchBegan(stage::Touch&) override;

protected:
    void initData(int plotId, const PlotStyle&);
    virtual void finishTTFUpdate() {}    // all is said
    bool isSpeaking() const;             // or about to
    void hurry();

private:
    void startText(int plotId, const std::string& sound);

    Weak<stage::Node> panel_;
    Weak<Typewriter> typewriter_;
    SkipMode skipMode_ = Plain;
    bool started_ = false;
};

// In the first battle: lets all touches through, and stays until the battle's script removes it.
class GuidePlotSpecial : public GuidePlot {
public:
    static GuidePlotSpecial* create(int plotId, const PlotStyle& = {.withMask = false});
    bool ccTouchBegan(stage::Touch&) override { return true; }
    void ccTouchEnded(stage::Touch&) override { hurry(); }

private:
    void finishTTFUpdate() override;
};

// A step's words, and after them its mark on a button.
class GuideMarkPlotLayer : public GuidePlot {
public:
    static GuideMarkPlotLayer* create(const GuideTableData& step, stage::Node& button, const stage::Node* label);    // added
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;

private:
    void finishTTFUpdate() override;

    Weak<GuideRing> ring_;
    Weak<stage::Node> label_;
    bool hurried_ = false;    // by the touch under way
};
