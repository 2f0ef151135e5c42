// A new name for the player, typed or left to the dice.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NamesManager.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Renaming.h"
#include "Classes/public/names/Module.h"
#include "protocol/account.h"

// OkClick turns away what can be refused at once and sends the rest; answered reports the outcome
// and closes the window. refresh must run at each opening, since it sets the price display and
// empties the field, while loaded only builds the parts.
class PlayerChangeName : public Screen<PlayerChangeName, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkClick", &Self::OkClick)
            .click("CancelClick", &Self::dismiss)
            .click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("RedC", &Self::RedC, "Red")
            .hear(renameAnswered, &Self::answered);
    }
    void refresh();

private:
    void loaded() override;
    void RedC();
    void OkClick();
    void answered(const STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE&);

    Ref<NewEditBox> input_;
    BIND(Node, shurukuang, lblFree, nodeGold)
    BIND(Label, name, jinbi)
};
SCREEN(PlayerChangeName)

void GameMainScene::enterPlayerChangeName() {
    if (!serverAllows(Module::ChangeName)) return;
    if (auto* s = pop<PlayerChangeName>(2, 1025)) {
        s->refresh();
        s->setVisible(true);
    }
}

// As long as this is 0 the change is free: refresh shows lblFree instead of the price, and OkClick
// leaves out the check of RV_YUANBAO.
static int lastChange() { return role<RoleEvents>().activityBlock.nameChangeTime; }

void PlayerChangeName::loaded() {
    setOperatorState();
    input_ = NewEditBox::inside(*shurukuang, {111, 58, 2});
    // The label of the layout lends its text to the input box as the placeholder, so it has to be
    // read before the label is removed.
    input_->setPlaceHolder(name->getString());
    name->removeFromParent();
    jinbi->setString("%d", renaming::price);
}

void PlayerChangeName::refresh() {
    lblFree->setVisible(lastChange() == 0);
    nodeGold->setVisible(lastChange() != 0);
    input_->setString("");
}

void PlayerChangeName::RedC() { input_->setString(NamesManager::getName(Role::self()->GetRoleValue(RV_SEX) != 0)); }

// An hour that has begun counts whole.
static void tellToWait(int64_t seconds) {
    // 3601 seconds become 7200 / 3600 = 2 hours. 90000 seconds become 25 hours, which the text
    // gets as 1 day and 1 hour.
    const int64_t hours = (seconds + 3599) / 3600;
    toast("CHANGE_NAME_TIME", hours / 24, hours % 24);
}

// The first check that fails decides the message, and nothing is sent. The waiting time comes
// before the price, so somebody who is both too early and too poor reads about the waiting.
void PlayerChangeName::OkClick() {
    const std::string& wanted = input_->getString();
    if (wanted.empty() || wanted == Role::self()->name) return toast("CHANGE_NAME_EMPTY");
    if (const int wait = renaming::secondsToWait(lastChange(), TimeOffSetManager::getServerUTCSecond())) return tellToWait(wait);
    if (lastChange() != 0 && Role::self()->GetRoleValue(RV_YUANBAO) < renaming::price) return toast("PVP_TOWER_NO_YUANBAO");
    if (getUTF8Length(wanted) > renaming::longest) return toast("ROLE_NAME_OVER_LENGTH");
    if (!StringManager::checkStringByKey(wanted)) return toast("ROLE_NAME_BAD_TEXT");
    request(STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST{wanted}, {.wait = true, .once = true});
}

// Here the waiting time comes from the response, not from the clock used in OkClick. A result
// without a case of its own is told as a name conflict. The window closes after a refusal too, and
// a new try starts with an empty field.
void PlayerChangeName::answered(const STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE& r) {
    switch (r.result) {
        case renaming::Done: toast("CHANGE_NAME_SUCCEED"); break;
        case renaming::TooEarly: tellToWait(r.secondsLeft); break;
        case renaming::TooPoor: toast("PVP_TOWER_NO_YUANBAO"); break;
        case renaming::BadName: toast("ROLE_NAME_BAD_TEXT"); break;
        default: toast("CREATE_ROLE_NAME_CONFLICT");
    }
    dismiss();
}
