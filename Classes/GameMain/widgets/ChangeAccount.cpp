/*
 * Shows a modal question and keeps a weak pointer to it, so that a second Show can close the first
 * dialog before adding its own.
 */
#include "Classes/GameMain/widgets/ChangeAccount.h"

SCREEN(ChangeAccount)

void ChangeAccount::describe(Spec& s) {
    s.click("OkButtonClick", &Self::OkButtonClick, "OKButton")
        .click("CancelButtonClick", &Self::Close, "CancelButton")
        .modal(-900);
}

static Weak<ChangeAccount>& shown() {
    static auto& one = *new Weak<ChangeAccount>;
    return one;
}

void ChangeAccount::Show(const Callback<int>& confirmed, int argument, Node* parent) {
    if (!parent) return;
    if (shown()) shown()->Close();
    ChangeAccount* dialog = createInstance();
    dialog->confirmed_ = confirmed;
    dialog->argument_ = argument;
    parent->addChild(dialog, 65535);
    shown() = dialog;
}

void ChangeAccount::OkButtonClick() {
    // The callback goes first, since leaving the parent may delete the dialog, and confirmed_ and
    // argument_ with it.
    confirmed_(argument_);
    Close();
}

void ChangeAccount::Close() { removeFromParent(); }
