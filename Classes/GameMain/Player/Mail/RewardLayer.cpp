// The mailbox: a row for each mail, and two buttons for all of them.
#include "Classes/GameMain/Player/Mail/mail.h"

#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/names/Module.h"

// A row keeps only the id of its mail and looks the mail up again when tapped, so it holds no
// pointer into a mailbox that may change.
class EmailCCB : public Screen<EmailCCB> {
public:
    static void describe(Spec& s) { s.click("emailbtnclick", &Self::emailbtnclick, "emailbtn"); }
    void setData(const ROLE_MAIL_INFO&);

private:
    void emailbtnclick();

    int64_t mail_ = 0;
    BIND(Label, biaoti, shijian, fajianren)
    BIND(Sprite, spIcon, spRead, spUnread, ReadTip)
};
SCREEN(EmailCCB)

class RewardLayer : public Screen<RewardLayer> {
public:
    static void describe(Spec& s) {
        s.click("fastGetClick", &Self::fastGetClick)
            .click("fastDeleteClick", &Self::fastDeleteClick)
            .click("ReturnClick", &Self::ReturnClick);
    }
    void refresh();

private:
    void fastGetClick();
    void fastDeleteClick();
    void ReturnClick();

    BIND(NewScrollViewV2, ScrollView)
    BIND(Node, nodeNoMail)
};
SCREEN(RewardLayer)

void GameMainScene::enterRewardLayer(GameMainLayerState state) {
    // Asked before the page is made, so a closed module leaves the present page as it is.
    if (!serverAllows(Module::Mail)) return;
    if (auto* s = page<RewardLayer>()) {
        s->setVisible(true);
        s->refresh();
        setCurrentLayerState(state);
        runEnterActionByBlackLayer();
    }
}

void GameMainScene::updateRewardLayer(GameMainLayerState) {
    // The state passed in isn't used. A hidden mailbox is skipped, since enterRewardLayer()
    // refreshes it anyway when it is next shown.
    if (auto* s = live<RewardLayer>(); s && s->isVisible()) s->refresh();
}

// ---- The list

// New mails come above those to which he has scrolled, and don't move them.
void RewardLayer::refresh() {
    const CrashFuncTracer trace("RewardLayer::showByMail");
    // The count and the offset are taken before fillList(), which replaces the rows.
    const int before = ScrollView->getItemCount();
    const Point place = ScrollView->getContentOffset();
    // The smallest offset is the top of the list. With 1000 of content in a view of 600 it is
    // -400, so -250 means scrolled; the 1 allows for rounding.
    const bool scrolled = place.y > ScrollView->minContainerOffset().y + 1;
    fillList<EmailCCB>(*ScrollView, mailsInOrder(), &EmailCCB::setData);
    // Offsets are measured from the bottom. If new rows raise the content to 1100, the top moves
    // to -500, but at -250 the same mails are still in view. At the top nothing is restored, so
    // new mails show at once.
    if (scrolled && ScrollView->getItemCount() > before) ScrollView->setContentOffsetNew(place);
    nodeNoMail->setVisible(ScrollView->getItemCount() == 0);
}

void RewardLayer::fastGetClick() { request(STRUCT_NCS_ROLE_MAIL_TAKE_ALL{}, {.once = true}); }

void RewardLayer::fastDeleteClick() { request(STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ{}, {.once = true}); }

void RewardLayer::ReturnClick() { mainScene().enterMainPage(); }

// ---- A row

void EmailCCB::setData(const ROLE_MAIL_INFO& mail) {
    mail_ = mail.id;
    biaoti->setString(mail.title);
    fajianren->setString(mail.sender);
    shijian->setString(dateText("%d/%d/%d", mail.time));

    // For a mail with gifts, taking them counts as done, not reading. Read but not taken, it shows
    // only spIcon; taken, it shows spRead even if it was never marked as read. Without gifts the
    // Read flag alone decides.
    const bool gifts = !mail.annexes.empty(), isNew = !mail.isRead() && !(gifts && mail.isTaken());
    spIcon->setVisible(gifts && !mail.isTaken());
    spRead->setVisible(gifts ? mail.isTaken() : mail.isRead());
    spUnread->setVisible(isNew);
    ReadTip->setVisible(isNew);
}

void EmailCCB::emailbtnclick() {
    const auto& mails = Role::self()->mails;
    const auto mail = mails.find(mail_);
    // The mail may have been deleted since the row was drawn; the tap then does nothing.
    if (mail == mails.end()) return;
    mainScene().NCReadEMail(mail_);
    // The Read flag is set on a copy just to draw this row; the mail in the role's data isn't
    // changed here.
    ROLE_MAIL_INFO read = mail->second;
    read.flags |= ROLE_MAIL_INFO::Read;
    setData(read);    // at once, and without moving the row
    mainScene().OpenMailInfo(mail->second);
}
