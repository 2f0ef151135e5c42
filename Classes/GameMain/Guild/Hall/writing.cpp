// What officers write: the guild's notice, and mails to all members.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "base/Utf8.h"

// The content that GuildTextEntry scrolls: a sheet with one label, sized to its text.
class AssociationManageMailWord : public Screen<AssociationManageMailWord> {
public:
    BIND(Label, tips)
};
SCREEN(AssociationManageMailWord)

// A sheet that takes a text, cuts it to its limit and hides banned words.
class GuildTextEntry : public Screen<GuildTextEntry> {
public:
    // Must come before setText(), which cuts to this limit; until then the limit is 0.
    void setLimit(size_t characters);
    void setText(const std::string&);
    const std::string& text() const { return text_; }

private:
    void loaded() override;
    void begin(stage::EditBox*);
    void end(stage::EditBox*);

    size_t limit_ = 0;
    std::string text_;
    Ref<AssociationManageMailWord> sheet_;
    BIND(Node, shurukuangname, tipMessage)
    BIND(ScrollView, scrollview)
    BIND(Label, WordNum)
};
SCREEN(GuildTextEntry)

class AssociationManageNotice : public Screen<AssociationManageNotice, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn").click("saveBtn", &Self::saveBtn); }
    void show();

private:
    // Set on loading, so that the limit stands before show() fills in the notice.
    void loaded() override { entry->setLimit(guilds::longestNotice); }
    void saveBtn();

    std::string before_;
    BIND(GuildTextEntry, entry)
};
SCREEN(AssociationManageNotice)

class AssociationManageMail : public Screen<AssociationManageMail, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::dismiss, "closeBtn").click("saveBtn", &Self::saveBtn).reply(&Self::show);
    }

private:
    void loaded() override { entry->setLimit(guilds::longestMail); }
    void show(const STRUCT_NS_FAMILY_ASK_MAIL_DATA&);
    void saveBtn();

    // The terms of the last reply; saveBtn() checks price and remaining mails against them before
    // it sends.
    STRUCT_NS_FAMILY_ASK_MAIL_DATA terms_;
    BIND(GuildTextEntry, entry)
    BIND(Label, leftTime, goldNumber)
};
SCREEN(AssociationManageMail)

void GameMainScene::enterAssociationNotice() {
    if (auto* s = showLocked<AssociationManageNotice>(2)) s->show();
}

void GameMainScene::enterAssociationMail() {
    // The price and the number left come only with the reply, which show() draws, so they are
    // asked for once the dialog is open.
    if (showLocked<AssociationManageMail>(2, 1027)) NCAskFamilyMail();
}

void GuildTextEntry::loaded() {
    sheet_ = AssociationManageMailWord::createInstance();
    scrollview->setContainer(sheet_.get());
    NewEditBox* input = NewEditBox::inside(*shurukuangname);
    input->onBegan({this, &Self::begin});
    input->onEnded({this, &Self::end});
}

// ---- How they draw themselves

void GuildTextEntry::setLimit(size_t characters) {
    limit_ = characters;
    WordNum->setString("%d/%d", 0, limit_);
}

void GuildTextEntry::setText(const std::string& text) {
    // Cutting comes before the replacing of banned words, and the counter counts the cut text.
    // With a limit of 5, "abcdefg" becomes "abcde" and shows 5/5, even if the replacement then has
    // another length.
    const std::string cut(firstCharacters(text, limit_));
    text_ = StringManager::replaceStringByKey(cut);
    WordNum->setString("%d/%d", countCharacters(cut), limit_);
    tipMessage->setVisible(text_.empty());
    sheet_->tips->setString(text_);
    // The sheet takes the size of its new text before the view goes back to the top; with the old
    // size the scrolling range would not fit the text.
    sheet_->setContentSize(sheet_->tips->getContentSize());
    scrollview->toTop();
}

void AssociationManageNotice::show() {
    entry->setText(role<RoleGuild>().guild.notice);
    // Taken from the entry and not from the guild, because setText() may have cut or replaced
    // something. Compared with the raw notice, that would look like a change by the player.
    before_ = entry->text();
}

void AssociationManageMail::show(const STRUCT_NS_FAMILY_ASK_MAIL_DATA& terms) {
    terms_ = terms;
    leftTime->setString("%d", terms.left);
    goldNumber->setString("%d", terms.price);
}

// ---- What each tap does

void GuildTextEntry::begin(stage::EditBox* input) {
    // While typing, the box shows the text itself, so the prompt and the sheet below make way.
    tipMessage->setVisible(false);
    sheet_->setVisible(false);
    // Typing goes on from the stored text, since end() leaves the box empty.
    input->setString(text_);
}

void GuildTextEntry::end(stage::EditBox* input) {
    // The text is read before the box is emptied. setText() also brings the prompt back if nothing
    // was written.
    setText(input->getString());
    input->setString("");
    sheet_->setVisible(true);
}

// Another officer may have written a new one meanwhile: only who has changed something overwrites it.
void AssociationManageNotice::saveBtn() {
    if (entry->text() != before_) mainScene().NCEditFamilyPublic(entry->text());
    dismiss();
}

void AssociationManageMail::saveBtn() {
    // Each refusal returns before dismiss(), so the dialog stays open with its text. A mail that
    // is sent closes it at once, without waiting for the server's answer.
    if (!holds(RV_YUANBAO, terms_.price)) return;
    if (terms_.left <= 0) return toast("FAMILY_MAIL_CISHUBUZU");
    if (entry->text().empty()) return toast("FAMILY_MAIL_NULL");
    mainScene().NCSendFamilyMail(entry->text());
    dismiss();
}

// ---- What each reply does

static void showNotice(const STRUCT_NS_FAMILY_EDIT_PUBLIC& r) {
    if (passed(r.result, {{-100, "FAMILY_MAIL_FEIFAZIFU"}, otherwise("FAMILY_JOB_ERR")})) toast("FAMILY_OPERATOR_SUCCEED");
}

static void showMail(const STRUCT_NS_FAMILY_SEND_MAIL& r) {
    // The dialog has closed by now, so the answer is only a message.
    if (passed(r.result, {{-4, "FAMILY_MAIL_CISHUBUZU"},
                          {-5, "FAMILY_MAIL_JINBIBUZU"},
                          {-6, "FAMILY_MAIL_FEIFAZIFU"},
                          otherwise("FAMILY_MAIL_QUANXIANBUZU")}))
        toast("FAMILY_MAIL_SUCCEED");
}
static const SceneRows shown{showNotice, showMail};
