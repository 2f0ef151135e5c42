// A new name for the guild, or a new word on its flag.
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/GameMain/widgets/NewEditBox.h"

namespace {

// One dialog serves both uses, and a Sign holds what differs between them: the texts, the test for
// the input and the request to send. The last is a pointer to a member of GameMainScene, so it is
// called on the main scene.
struct Sign {
    const char* title;
    const char* hint;
    bool (*fits)(std::string_view);
    const char* misfit;    // what the player reads then
    const char* missing;
    void (GameMainScene::*send)(const std::string&);
};

}    // namespace

constexpr Sign guildName{.title = "FAMILY_RENAME_TITLE",
                         .hint = "FAMILY_RENAME_HINT",
                         .fits = guilds::isShortName,
                         .misfit = "FAMILY_NAME_LENGTH_ERR",
                         .missing = "FAMILY_CHANGNAME_NULL",
                         .send = &GameMainScene::NCFamilyChangeName};
constexpr Sign guildFlag{.title = "FAMILY_REFLAG_TITLE",
                         .hint = "FAMILY_REFLAG_HINT",
                         .fits = guilds::isFlagWord,
                         .misfit = "FAMILY_FLAG_ONLY_ONE",
                         .missing = "FAMILY_CHANGFLAG_NULL",
                         .send = &GameMainScene::NCFamilyChangeFlag};

class AssociationManageChangeName : public Screen<AssociationManageChangeName, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkClick", &Self::OkClick)
            .click("CancelClick", &Self::dismiss)
            .click("closeBtnClick", &Self::dismiss, "closeBtn")
            .reply(&Self::showPrice<STRUCT_NS_FAMILY_ASK_CHANGE_NAME_DATA>)
            .reply(&Self::showPrice<STRUCT_NS_FAMILY_ASK_CHANGE_FLAG_DATA>);
    }
    void show(const Sign&);

private:
    void loaded() override;
    void typed(stage::EditBox*);
    void OkClick();
    // A template because the two price replies are separate structs that share the fields free and
    // price. With free at 1 or more the cost is hidden and the free mark shown; at 0 it is the
    // other way round.
    template<class Terms> void showPrice(const Terms& terms) {
        cost->setVisible(terms.free < 1);
        free->setVisible(terms.free >= 1);
        goldNumber->setString("%d", terms.price);
    }

    // Kept by address and compared by address with guildFlag, so show() must get one of the two
    // constants above. A copy with equal texts would be treated as a name.
    const Sign* sign_ = &guildName;
    Ref<NewEditBox> input_;
    BIND(GuildFlag, flagIcon)
    BIND(Label, title, Message, goldNumber)
    BIND(Node, shurukuang, cost, free)
};
SCREEN(AssociationManageChangeName)

void GameMainScene::enterAssociaitonChangeName() {
    if (auto* s = showLocked<AssociationManageChangeName>(2, 1028)) {
        s->show(guildName);
        // Asked after the dialog is up, since the reply is drawn by the dialog's own showPrice. If
        // the dialog was not opened, nothing is asked.
        NCAskFamilyChangeNameData();
    }
}

void GameMainScene::enterAssociationChangeName00() {
    if (auto* s = showLocked<AssociationManageChangeName>(2, 1029)) {
        s->show(guildFlag);
        NCAskFamilyChangeFlagData();
    }
}

void AssociationManageChangeName::loaded() {
    input_ = NewEditBox::inside(*shurukuang);
    // The hint and the input share one place, so the hint goes as soon as typing begins.
    input_->onBegan({this, [](Self* s, stage::EditBox*) { s->Message->setVisible(false); }});
    input_->onEnded({this, &Self::typed});
}

void AssociationManageChangeName::show(const Sign& sign) {
    sign_ = &sign;
    title->setString(textOf(sign.title));
    Message->setString(textOf(sign.hint));
    Message->setVisible(true);
    input_->setString("");
    // A new flag word starts from an empty sample, while a rename shows the flag the guild has
    // now.
    if (sign_ == &guildFlag) flagIcon->showSample("");
    else flagIcon->show(ownGuild().flagWord, ownGuild().exp);
}

// ---- What each tap does

void AssociationManageChangeName::typed(stage::EditBox* box) {
    const std::string text = box->getString();
    // Empty text counts as fitting, so leaving the box untouched brings no complaint about length;
    // OkClick deals with that case. Both tests are run, so one text can bring both toasts.
    const bool fits = text.empty() || sign_->fits(text), decent = StringManager::checkStringByKey(text);
    if (!fits) toast(sign_->misfit);
    if (!decent) toast("ROLE_NAME_BAD_TEXT");
    // Clearing the box is what keeps a refused text from being sent, as OkClick tests for nothing
    // but emptiness.
    if (!fits || !decent) box->setString("");
    // Reads the box again and not text, because a word that does not fit has just been cleared and
    // the sample must be empty then too.
    if (decent && sign_ == &guildFlag) flagIcon->showSample(box->getString());
}

void AssociationManageChangeName::OkClick() {
    // Empty means that nothing was typed or that typed() threw it out. Otherwise the request in
    // sign_ decides whether this is a name or a flag word.
    if (input_->getString().empty()) toast(sign_->missing);
    else (mainScene().*sign_->send)(input_->getString());
}

// ---- What each reply does

static void showChanged(int result, int secondsLeft, const char* taken, const char* notAllowed) {
    constexpr int tooSoon = -5, hour = 3600, hoursADay = 24;
    if (result == tooSoon) {
        // Rounded up to whole hours, so a wait never reads as shorter than it is: 90001 seconds
        // are 25 hours and a rest, thus 26, shown as 1 day and 2 hours.
        const int hours = secondsLeft / hour + (secondsLeft % hour > 0);
        toast("FAMILY_CHANGE_NAME_TIME", hours / hoursADay, hours % hoursADay);
    } else if (passed(result,
                      {{-4, "FAMILY_MAIL_JINBIBUZU"}, {-6, notAllowed}, {-7, taken}, otherwise("FAMILY_MAIL_QUANXIANBUZU")})) {
        toast("FAMILY_MAIL_SUCCEED");
        // Closed on success alone; after a refusal the dialog stays open for another try.
        closeIfShown<AssociationManageChangeName>();
    }
}

static void showName(const STRUCT_NS_FAMILY_CHANGE_NAME& r) {
    showChanged(r.result, r.secondsLeft, "FAMILY_NAME_AGAIN", "FAMILY_CHANGE_NAME_ERR");
}
static void showFlag(const STRUCT_NS_FAMILY_CHANGE_FLAG& r) {
    showChanged(r.result, r.secondsLeft, "FAMILY_FLAG_AGIN", "FAMILY_CHANGE_FLAG_ERR");
}
static const SceneRows shown{showName, showFlag};
