// What a fight has brought in coins of the peak. No fight ends in these two today.
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/widgets/Screen.h"

class PvpTOPWin : public Screen<PvpTOPWin> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::leaveFor, "OkBtn", int(backFromDuel)); }
    void setData(int coins) { douhunNum->setString("%d", coins); }

    Callback<ResourceType> leave;

protected:
    void leaveFor(int screen) { std::exchange(leave, {})(ResourceType{screen}); }

private:
    BIND(Label, douhunNum)
};
SCREEN(PvpTOPWin)

// With ways to grow stronger.
class PvpTopLose : public Screen<PvpTopLose, PvpTOPWin> {
public:
    static void describe(Spec& s) {
        constexpr int growth = 7, mount = 8, equipment = 11;
        PvpTOPWin::describe(s);
        s.click("qianghua", &Self::leaveFor, {}, growth)
            .click("horseLv", &Self::leaveFor, "HorseBtn", mount)
            .click("zuangbeiqianghua", &Self::leaveFor, {}, equipment)
            .click("zhuangbeishengxing", &Self::leaveFor, {}, equipment);
    }
};
SCREEN(PvpTopLose)
