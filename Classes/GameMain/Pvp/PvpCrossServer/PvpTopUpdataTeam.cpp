// The order in which the player's heroes defend his place on the final ladder, or his score in the melee.
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"

class PvpTopUpdataTeam : public Screen<PvpTopUpdataTeam, HeroOrderBoard> {
public:
    static void describe(Spec& s) {
        // This describe hides the board's own one, so the board's part has to be called by name.
        HeroOrderBoard::describe(s);
        s.click("menuCallbackUpdate", &Self::menuCallbackUpdate)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::uploaded)
            .reply(&Self::changedInMelee);
    }
    void setData(bool melee);

private:
    void menuCallbackUpdate();
    void menuCallbackClose() { dismiss(); }
    void uploaded(const STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE&);
    void changedInMelee(const STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND_RTN&);
    void saved();

    // Chooses which request the button sends. It is set in the same call as order_, so an order is
    // sent to the mode it was read from.
    bool melee_ = false;
};
SCREEN(PvpTopUpdataTeam)

static void openDefence(bool melee) {
    if (auto* s = mainScene().pop<PvpTopUpdataTeam>(1)) {
        s->setData(melee);
        s->setVisible(true);
    }
}
void GameMainScene::enterPvpTopUpdataTeam() { openDefence(false); }
void GameMainScene::enterPvpRandomFightDefindLayer() { openDefence(true); }

void PvpTopUpdataTeam::setData(bool melee) {
    melee_ = melee;
    // Each opening starts again from the order stored in the role, so changes that were never
    // confirmed are gone. updateSelf has to follow, since it draws from what was just set.
    order_ = melee ? role<RoleMelee>().defence : role<RoleLadders>().finalLadder.lineUp;
    updateSelf();
}

void PvpTopUpdataTeam::menuCallbackUpdate() {
    // The screen stays open after sending. Only an answer with result 0 closes it, through
    // uploaded for the ladder or changedInMelee for the melee; after an error the player can try
    // again.
    if (melee_) request(STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND{order_}, {.wait = true, .once = true});
    else request(STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_REQUEST{order_}, {.wait = true, .once = true});
}

void PvpTopUpdataTeam::uploaded(const STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE& r) {
    if (r.result != 0) return toast("CROSS_FINAL_UPLOAD_LINEUP_ERROR");
    // Keeps the line-up of the answer rather than order_, so the next opening shows what the
    // server holds.
    role<RoleLadders>().finalLadder.lineUp = r.lineUp;
    saved();
}

// The model has stored it.
void PvpTopUpdataTeam::changedInMelee(const STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND_RTN& r) {
    if (r.result == 0) saved();
    else toast("CROSS_FINAL_UPLOAD_LINEUP_ERROR");
}

void PvpTopUpdataTeam::saved() {
    toast("CROSS_FINAL_UPLOAD_LINEUP_OK");
    dismiss();
}
