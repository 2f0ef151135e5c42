// One mail: its text, what it brings, and the button that takes it.
#include "Classes/GameMain/Player/Mail/mail.h"

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"

// The text is a screen of its own so that it can serve as the container of the scroll view.
class EmailOpenTxt : public Screen<EmailOpenTxt> {
public:
    BIND(Label, neirong)
};
SCREEN(EmailOpenTxt)

class EmailOpenLayerCCB : public Screen<EmailOpenLayerCCB> {
public:
    void initData(const RewardItem& gift) {
        initItemIconWithID(*icon, gift.id);
        name->setString(ItemTableData::getById(gift.id)->name);
        num->setString("%d", gift.count);
    }

private:
    BIND(Sprite, icon)
    BIND(Label, name, num)
};
SCREEN(EmailOpenLayerCCB)

class EmailOpenLayer : public Screen<EmailOpenLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("lingquclick", &Self::lingquclick, "lingqu"); }
    void show(const ROLE_MAIL_INFO&);

private:
    void loaded() override;
    void lingquclick();

    // A copy, so the button acts on the mail as it was shown, even if the mailbox changes
    // meanwhile.
    ROLE_MAIL_INFO mail_;
    Ref<EmailOpenTxt> text_;
    BIND(Label, biaoti, fajianren, lblDate, lblConfirm, lblTake)
    BIND(ScrollView, scrollview)
    BIND(NewScrollViewV2, svItem)
    BIND(Node, GiftNode)
};
SCREEN(EmailOpenLayer)

void GameMainScene::OpenMailInfo(const ROLE_MAIL_INFO& mail) {
    if (auto* s = pop<EmailOpenLayer>(2, 1004)) {
        s->show(mail);
        s->setVisible(true);
    }
}

void EmailOpenLayer::loaded() {
    text_ = EmailOpenTxt::createInstance();
    scrollview->setContainer(text_.get());
}

void EmailOpenLayer::show(const ROLE_MAIL_INFO& mail) {
    mail_ = mail;
    biaoti->setString(mail.title);
    fajianren->setString(mail.sender);
    lblDate->setString(dateText("%d/%d/%d", mail.time));
    text_->neirong->setString(mail.content);
    // The container takes the size of the new text, and so has to come after setString() and
    // before toTop(); with the old size the scroll range would fit the previous mail.
    text_->setContentSize(text_->neirong->getContentSize());
    scrollview->toTop();
    fillList<EmailOpenLayerCCB>(*svItem, mailGifts(mail), &EmailOpenLayerCCB::initData, {.flow = Flow::Across});

    // One button has two captions. A mail whose gifts are still there shows lblTake; one without
    // gifts, or with gifts already taken, shows lblConfirm.
    const bool gifts = svItem->getItemCount() > 0, takes = gifts && !mail.isTaken();
    GiftNode->setVisible(gifts);
    lblTake->setVisible(takes);
    lblConfirm->setVisible(!takes);
}

// Closes the mail first, whatever follows. If a check below fails, nothing is sent and the gifts
// stay in the mail, to be tried again from the mailbox.
void EmailOpenLayer::lingquclick() {
    dismiss();
    // Nothing is left to take, so the mailbox is merely redrawn.
    if (svItem->getItemCount() == 0 || (mail_.isRead() && mail_.isTaken())) return mainScene().updateRewardLayer(Page::Mailbox);
    // Room in the bag is asked for only when the gifts need new entries; a mail that needs none
    // passes even with a full bag.
    if (const int64_t entries = getAnnexNeedStackNum(mail_.annexes); entries > 0 && !bagRoom(entries)) return;
    const auto coins = std::ranges::count(mail_.annexes, MailAnnexClient::GuildCoins, &MailAnnexClient::kind);
    // A guildId of 0 means no guild. A single gift of guild coins then holds back the whole mail,
    // as its gifts are taken together.
    if (coins > 0 && role<RoleGuild>().guild.common.guildId == 0) return toast("BUNENGLINGQU_JUNTUANBI_MEIYOU_JUNTUAN");
    mainScene().NCTakeEMail(mail_.id);    // the answer shows the gifts
}
