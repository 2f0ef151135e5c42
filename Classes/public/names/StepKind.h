// What a step of the tutorial does: the `kind` of its row.
#pragma once

namespace StepKind {
enum : int {
    Mark = 1,
    Dialogue = 3,
    EnterGate,
    MarkDialogue,
    AwaitGate,
    SevenDays,
    ScreensOwnMark,
    Delay,
    SecondMark,
    BranchStory,
    EnterCity,
    WinBattle,
    CityDialogue,
    ShowHero
};
}
