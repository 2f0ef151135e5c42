// Frames, grounds and effects that screens embed: all they are stands in their layouts.
#include "Classes/GameMain/widgets/Screen.h"

namespace {

struct Panel : NodeNameLayer {
    static Panel* create() { return stage::create<Panel>(); }
};

}    // namespace

LAYOUT_CLASS(Panel, "CommBg1", "CommBg2", "CommBg3", "CommBg4", "CommBg5", "CommBg6", "CommBg7", "CommBg8", "CommBg9",
             "CommBg_Main_1", "CommBg_Main_2", "CommBg_Main_3", "CommBg_Title1", "CommBg_Title1a", "CommBg_Title2",
             "CommBg_Title2a", "CommBg_Windows_1", "CommBg_Windows_2", "CommBg_Windows_3", "UIBtnEffectCCB")
