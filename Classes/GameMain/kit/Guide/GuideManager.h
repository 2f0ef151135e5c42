// The tutorial: numbered groups of steps out of GuideTableData. A step begins when its screen is shown
// (NodeNameLayer::enableGuide), and ends when its overlay calls back. Its switches and progress are in RoleTutorial.h.
#pragma once

#include "stage/Action.h"

class NodeNameLayer;
struct GuideTableData;

class GuideManager : public Counted {
public:
    static GuideManager* getInstance();

    void initData();           // the first group that the player hasn't finished begins, from its first step
    void dropOverlays();       // and their lock; the running step begins again with its screen
    bool beginGroupAgain();    // false: it is at its first step

    const GuideTableData* getRuningData() const;    // null: no step runs
    void setRunningNode(NodeNameLayer*);
    void runEnableGuide();           // on the running node
    void finishAGuide(bool next);    // next: the following step may begin at once
    // The group, when the player did it before it began, or has spent what it uses up. False: once the battle is over.
    bool passIfNeedless();
    void goodsCame(int afterGroup);               // what the next one uses up
    void passMarks(const std::string& screen);    // ends the steps that point at buttons there: they can't be tapped any more
    bool passStoryGuide();    // drops the dialogues that follow; false when the last of them starts nothing by itself

private:
    void begin(int group);
    void finishGroup();

    Weak<NodeNameLayer> runningNode_;
    bool goodsExpected_ = false;    // with the answer to the last group's end
};

// Between these two actions of a sequence nobody gets a touch, as long as the node that runs them is shown.
class GuideActionBegin : public stage::InstantAction {
public:
    static GuideActionBegin* create() { return stage::lend<GuideActionBegin>(); }
    void execute(stage::Node*) override;
};

class GuideActionEnd : public stage::InstantAction {
public:
    static GuideActionEnd* create(bool finishesStep) { return stage::lend<GuideActionEnd>(finishesStep); }
    explicit GuideActionEnd(bool finishesStep) : finishesStep_(finishesStep) {}
    void execute(stage::Node*) override;

private:
    bool finishesStep_;
};
