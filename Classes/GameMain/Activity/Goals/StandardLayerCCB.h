// A task of an event as a goal: what it asks, how far it is, its first reward, and a button that claims it or leads there.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

enum class StandardCCBType : uint8_t { Goals, GoldenEggs, LuckyRun, LuckyRoll, StrawBoats };    // the list that holds it

class StandardLayerCCB : public Screen<StandardLayerCCB> {
public:
    static void describe(Spec&);
    void showByAchiId(StandardCCBType, int taskId);

private:
    void loaded() override;
    void showButtons(int taskType, bool reached);
    void lingquBtnClick();
    void icon1handler();

    int taskId_ = 0, itemId_ = 0;
    BIND(Label, needMoreRMBLabel, progress, itemNum, score_txt)
    BIND(Sprite, itemIcon)
    BIND(Node, NodeScore, lingquLabel, yilingquLabel, qianwangLabel)
    BIND(MenuItem, lingquBtn, qianwangBtn)
};
