/*
 * Runs both sides of an invitation code: the inviter sees his own code and can share it, and
 * whoever he invites either types a code or sees who invited him. loaded() hides everything, then
 * showOwn() or showEntry() turns one side on. On the second side useBtn() sends the typed code and
 * used() gets the answer together with the request. showInviter() draws the final look, both for a
 * code entered earlier and for one accepted just now.
 */
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/Invites/ActivationCode.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"

SCREEN(ActivationCodeSendTopInfo)

constexpr int usedOneAlready = 30;    // its error code

void ActivationCodeSendTopInfo::describe(Spec& s) {
    s.click("useBtn", &Self::useBtn, "use")
        .click("copyshareBtn", &Self::copyshareBtn)
        .click("wholistBtn", &Self::wholistBtn)
        .reply(&Self::used);
}

void ActivationCodeSendTopInfo::loaded() {
    constexpr int lord = 541315, lady = 541316;
    for (const auto* part : {&layerone, &layertwo, &addactivitycodeuse}) (*part)->setVisible(false);
    addactivitycode->setVisible(false);
    loopIn(*firstview, Role::self()->GetRoleValue(RV_SEX) == 0 ? lord : lady);
    firstview->setScaleX(-1);
}

// ---- The inviter's side

void ActivationCodeSendTopInfo::showOwn(const std::string& code, int used) {
    layerone->setVisible(true);
    Code->setString(code);
    TXT->setString(textOf("USE_MY_CODE", used));
    LittleTitleName->setString(textOf("AVTIVATION_CODE_INVITE_TITLE_2"));
}

void ActivationCodeSendTopInfo::copyshareBtn() { mainScene().enterActivitionCodeShare(Code->getString()); }
void ActivationCodeSendTopInfo::wholistBtn() { mainScene().enterActivitionCodeInviteList(); }

// ---- The side of whom he has invited

void ActivationCodeSendTopInfo::showEntry(const std::string& usedCode, const Inviter& inviter) {
    usedCode_ = usedCode;
    layertwo->setVisible(true);
    LittleTitleName->setString(textOf("AVTIVATION_CODE_REPLAY_TITLE_2"));
    // Neither a server nor a name means that there is no inviter to show yet, so the player gets
    // the box to type in; either one alone is enough to show the inviter.
    if (inviter.server.empty() && inviter.name.empty()) makeInput();
    else showInviter(usedCode, inviter);
}

void ActivationCodeSendTopInfo::makeInput() {
    constexpr int longest = 64;
    NewEditBox* input = NewEditBox::inPlaceOf(*acitivtycode, {200, 40});
    input->setMaxLength(longest);
    input->setPlaceHolder(textOf("USED_CODE_NOT"));
    input_ = input;
}

void ActivationCodeSendTopInfo::showInviter(const std::string& code, const Inviter& inviter) {
    showPlatform(*antriod, *apple, inviter.zone);
    addactivitycodeuse->setVisible(true);
    addactivitycode->setVisible(true);
    use->setVisible(false);
    kuangkuang->setVisible(false);
    // input_ exists only if makeInput() ran, which is not so when showEntry() comes straight here.
    if (input_) input_->setVisible(false);
    addactivitycodeseiver->setString(inviter.server);
    addactivitycodename->setString(inviter.name);
    // Aligned only after both strings are set, because the padding is laid out around their
    // widths.
    addactivitycode->alignItemsHorizontallyWithPadding(8);
    whatcode->setString(textOf("USED_CODE_TITLE", code));
}

// The code goes out exactly as it was typed: the server decides.
void ActivationCodeSendTopInfo::useBtn() {
    const std::string code = input_ ? input_->getString() : "";
    // An empty box is refused first, then a player who has used a code before; neither case
    // reaches the server.
    if (code.empty()) toast("INPUT_CODE_EMPTY");
    else if (!usedCode_.empty()) toastError(usedOneAlready);
    else request(STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY{code}, {.wait = true, .once = true});
}

void ActivationCodeSendTopInfo::used(const STRUCT_NS_ACTIVITY_HEROSREPLY_USE_KEY& r,
                                     const STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY& asked) {
    // Result -5 becomes 30, the same error that useBtn() shows by itself when usedCode_ is filled.
    if (!accepted(r.result, {{-1, 36}, {-2, 27}, {-3, 28}, {-4, 29}, {-5, usedOneAlready}}, 31)) return;
    // The code comes from the request that was sent, the inviter from the reply.
    showInviter(asked.code, {r.inviterZone, r.serverName, r.roleName});
    mainScene().enterGiftBagPrompt(r.rewards);
}
