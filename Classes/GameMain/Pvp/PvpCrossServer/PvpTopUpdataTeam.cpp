// The order in which the player's heroes defend his place on the final ladder.
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"

class PvpTopUpdataTeam : public Screen<PvpTopUpdataTeam, HeroOrderBoard> {
public:
    static void describe(Spec& s) {
        HeroOrderBoard::describe(s);
        s.click("menuCallbackUpdate", &Self::menuCallbackUpdate)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::uploaded);
    }
    void setData();

private:
    void menuCallbackUpdate();
    void menuCallbackClose() { dismiss(); }
    void uploaded(const STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE&);
};
SCREEN(PvpTopUpdataTeam)

void GameMainScene::enterPvpTopUpdataTeam() {
    if (auto* s = pop<PvpTopUpdataTeam>(1, -1)) {
        s->setData();
        s->setVisible(true);
    }
}

void PvpTopUpdataTeam::setData() {
    order_ = role<RoleLadders>().finalLadder.lineUp;
    updateSelf();
}

void PvpTopUpdataTeam::menuCallbackUpdate() {
    request(STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_REQUEST{order_}, {.wait = true, .once = true});
}

void PvpTopUpdataTeam::uploaded(const STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE& r) {
    if (r.result != 0) return toast("CROSS_FINAL_UPLOAD_LINEUP_ERROR");
    role<RoleLadders>().finalLadder.lineUp = r.lineUp;
    toast("CROSS_FINAL_UPLOAD_LINEUP_OK");
    dismiss();
}
