// The check of a player's real name: a dialog that leads to the form or pays the reward, and the form itself. No request takes
// name and number yet, so these stay in their boxes: nothing sends, stores or logs them.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/MessageId.h"
#include "protocol/profile.h"

// These values travel in the state field of the messages and are kept in the role, so their
// numbers must stay as the server has them.
enum : int { Unchecked, Checked, Paid };

// The dialog shows one of two faces: Go leads to the form, Get asks for the reward. The form
// switches it from the first to the second after a successful check.
class Accreditation : public Screen<Accreditation, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss)
            .click("AccreditationBtn", &Self::AccreditationBtn)
            .click("GetBtn", &Self::GetBtn, "GetGray")
            .reply(&Self::paid);
    }
    void show(int state);

private:
    void AccreditationBtn() { mainScene().OpenAccreditationTips(); }
    // Asks for the state Paid; isPaid later expects the same state back, together with result 0.
    void GetBtn() { request(STRUCT_NCS_ROLE_ACCREDITATION_GET{0, Paid}, {.wait = true, .once = true}); }
    bool paid(const STRUCT_NCS_ROLE_ACCREDITATION_GET&);

    BIND(Node, Get, Go)
    BIND(MenuItem, GetGray)
};
SCREEN(Accreditation)

class AccreditationTips : public Screen<AccreditationTips, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("CreatClick", &Self::CreatClick, "CreatU")
            .reply(&Self::checked, MessageId::RealNameCheck);
    }

private:
    void loaded() override;
    void endNumber(stage::EditBox*);
    void CreatClick();
    bool checked(const STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE&);

    Ref<NewEditBox> name_, number_;
    BIND(Node, shurukuangName, shurukuangName2)
    BIND(Label, Message, Name)    // hints for name and number
};
SCREEN(AccreditationTips)

void GameMainScene::OpenAccreditation(int state) {
    if (auto* s = showLocked<Accreditation>(1, 200)) s->show(state);
}
void GameMainScene::OpenAccreditationTips() { showLocked<AccreditationTips>(2, 1050); }

// ---- The dialog

void Accreditation::show(int state) {
    // Paid or an unknown state leaves both nodes as they were.
    if (state != Unchecked && state != Checked) return;
    Go->setVisible(state == Unchecked);
    Get->setVisible(state == Checked);
}

// The dialog, the stored state and the reward popup share this test, so they can't disagree about
// whether the reward was paid.
static bool isPaid(const STRUCT_NCS_ROLE_ACCREDITATION_GET& r) { return r.result == 0 && r.state == Paid; }

bool Accreditation::paid(const STRUCT_NCS_ROLE_ACCREDITATION_GET& r) {
    if (isPaid(r)) GetGray->setEnabled(false);
    // False lets the message go on, and showPay still has to see it.
    return false;
}

// ---- The form

void AccreditationTips::loaded() {
    name_ = NewEditBox::inside(*shurukuangName);
    number_ = NewEditBox::inside(*shurukuangName2);
    // Despite their names, the label Message holds the hint for the name and the label Name the
    // one for the number. Both texts must be read before the labels are removed below, and neither
    // label may be used afterwards.
    name_->setPlaceHolder(Message->getString());
    number_->setPlaceHolder(Name->getString());
    for (Node* hint : {&*Message, &*Name}) hint->removeFromParent();
    number_->onEnded({this, &Self::endNumber});
}

// Seventeen digits, and one that proves them: a digit, or X for ten.
static bool isNumberOfACard(std::string_view number) {
    constexpr size_t length = 18;
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    // The length is tested first, so back() below never meets an empty text. Only the form counts:
    // 12345678901234567X passes, while an X in any earlier place fails.
    if (number.size() != length || !std::ranges::all_of(number.substr(0, length - 1), isDigit)) return false;
    return isDigit(number.back()) || number.back() == 'X' || number.back() == 'x';
}

void AccreditationTips::endNumber(stage::EditBox*) {
    // An empty box is let through, so leaving it untouched brings no complaint here; CreatClick
    // asks for the number instead.
    if (number_->getString().empty() || isNumberOfACard(number_->getString())) return;
    toast("Accreditation_NUM_ERR");
    // Emptying the box makes a malformed number count as a missing one from here on.
    number_->setString("");
}

void AccreditationTips::CreatClick() {
    // One toast at a time: a missing name is reported before a missing number.
    if (name_->getString().empty()) toast("Accreditation_NULL_NAME");
    else if (number_->getString().empty()) toast("Accreditation_NULL_NUM");
}

bool AccreditationTips::checked(const STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE& r) {
    mainScene().hideWaittingLayer();
    // Both boxes are emptied whatever the result is, so a refused player types them again and
    // nothing personal stays on the screen.
    for (NewEditBox* box : {name_.get(), number_.get()}) box->setString("");
    // Results 5 and 6 have texts of their own, three negative ones share a text, and the last
    // entry catches the remaining failures.
    if (!passed(r.result, {{5, "Accreditation_Pass_ALREADY"},
                           {6, "Accreditation_Pass_OVER50"},
                           {-2, "Accreditation_Pass_SEVERDOWN"},
                           {-3, "Accreditation_Pass_SEVERDOWN"},
                           {-100, "Accreditation_Pass_SEVERDOWN"},
                           otherwise("Accreditation_Pass_FAIL")}))
        return false;
    // Result 0 alone isn't enough: the state must be Checked too, or the form stays open with the
    // failure text.
    if (r.state != Checked) return toast("Accreditation_Pass_FAIL"), false;
    // The form closes first and no member is used after that. The dialog below may be gone
    // already, hence the test for null; if it is there, it turns to its reward face.
    dismiss();
    if (auto* dialog = shownScreen<Accreditation>()) dialog->show(Checked);
    return false;
}

// ---- What the server says

static int& state() { return role<RoleEquipment>().accreditation; }

// This message is stored as it comes, since the handler has no result to weigh.
static void refreshed(const STRUCT_NS_ROLE_ACCREDITATION_REFRESH& r) { state() = r.state; }
static void passedCheck(const STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE& r) {
    if (r.result == 0) state() = r.state;
}
// Same structure as in passedCheck, but stricter: an accepted answer with another state than
// Checked leaves the stored state alone, just as the form treats it as a failure.
static void formChecked(const STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE& r) {
    if (r.result == 0 && r.state == Checked) state() = Checked;
}
static void gotPaid(const STRUCT_NCS_ROLE_ACCREDITATION_GET& r) {
    if (isPaid(r)) state() = Paid;
}
// Two rows take the same structure, so the message id has to tell the status query from the answer
// to the form.
static const ModelRows stored{
    refreshed, {passedCheck, MessageId::RealNameChecked}, {formChecked, MessageId::RealNameCheck}, gotPaid};

// The dialog opens only from this answer, with the state it carries; on failure there is just a
// toast.
static void showCheck(const STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE& r) {
    mainScene().hideWaittingLayer();
    if (r.result == 0) mainScene().OpenAccreditation(r.state);
    else toast("Accreditation_Pass_SEVERDOWN");
}
static void showPay(const STRUCT_NCS_ROLE_ACCREDITATION_GET& r) {
    // The amounts in the popup are written here and not read from the answer, so they must change
    // along with what the server pays.
    constexpr int each = 500;
    if (isPaid(r))
        mainScene().enterGiftBagPrompt(
            {{.kind = uint8_t(DropKind::Ingots), .count = each}, {.kind = uint8_t(DropKind::HeroSouls), .count = each}});
}
static const SceneRows shown{{showCheck, MessageId::RealNameChecked}, showPay};
