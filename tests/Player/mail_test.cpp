// The mailbox, as a player uses it.
#include "Classes/GameMain/Player/Mail/mail.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/names/Page.h"
#include "protocol/bag.h"
#include "server/mail.h"
#include "stage/ScrollView.h"
#include "stage/scrolling.h"
#include "tests/Looks.h"
#include "tests/Signs.h"

namespace {

// Uses the mailbox as a player does: mails are delivered on the server, reach the role, and are
// then opened, taken and deleted by taps. After each step the role's mails and bag are compared
// with the list and the prompts on the screen. Several tests make the server hold back, refuse,
// split or drop its answers, to see that nothing is paid wrongly and no waiting layer is left
// behind. Towards the end the rules for order and gifts are checked without taps, and pictures are
// taken of a mail with extreme contents.
constexpr int leg = 99, sword = 25001, giftBag = 5001;     // things; each sword takes a place of its own in the bag
constexpr int32_t item = 0, silver = 2, guildCoins = 4;    // kinds of annexes

class Mail : public Game {
protected:
    Mail() { mainScene().enterRewardLayer(Page::Mailbox); }

    // Delivers over the server, so that the mail exists there as well as with the player, and
    // waits until it has reached him.
    void arrives(const std::string& title, const std::vector<MailAnnexClient>& annexes = {}) {
        server().happen(
            [&](server::Player& p, server::Answer& a) { server::deliver(p, {.title = title, .annexes = annexes}, a); });
        play::wait(0.1f);
    }
    // Opens the mail with this title.
    void open(const std::string& title) {
        // Takes the first row with the title when several are equal. The loop has no end of its
        // own, so the title must be in the list.
        for (int i = 1;; ++i)
            if (play::shownText("EmailCCB.biaoti", i) == title) return tap("EmailCCB.emailbtn", i);
    }
    // The titles from top to bottom, each followed by a blank: "News Later ".
    std::string titles() {
        std::string all;
        for (int i = 1; i <= int(Role::self()->mails.size()); ++i) all += play::shownText("EmailCCB.biaoti", i) + " ";
        return all;
    }
    // The mail with the highest id, wherever it stands in the list. There must be at least one,
    // and after another arrival the call means that one.
    const ROLE_MAIL_INFO& last() { return Role::self()->mails.rbegin()->second; }
    int64_t legs() { return Role::self()->GetItemCountByItemId(leg); }
};

}    // namespace

TEST_F(Mail, GivesWhatItHolds) {
    // An annex is written as kind, count and thing: three legs, and 500 silver, which needs no
    // thing.
    arrives("Supplies", {{item, 3, leg}, {silver, 500}});
    const int before = Role::self()->GetRoleValue(RV_SILVER);
    open("Supplies");
    EXPECT_TRUE(last().isRead());
    EXPECT_EQ(play::shownText("EmailOpenLayerCCB.num", 2), "500");
    tap("lingqu");
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    EXPECT_TRUE(last().isTaken());
    EXPECT_EQ(legs(), 3);
    EXPECT_EQ(Role::self()->GetRoleValue(RV_SILVER), before + 500);
}

TEST_F(Mail, IsReadFromItsFirstLine) {
    // 0 when the text begins exactly at the top of the view, and more the further it has been
    // scrolled up.
    const auto above = [] {    // of the first line over the upper edge of the view
        const auto& text = play::find("neirong");
        const auto& view = dynamic_cast<stage::ScrollView&>(play::find("scrollview"));
        return text.convertToWorldSpace({0, text.getContentSize().height}).y - view.viewRect().top();
    };
    std::string text = "Short";
    // The first round has a short text, the second one of at least 5000 characters. Both must open
    // at their first line; after the drag only the long one has to stay 100 further on.
    for (const float scrolled : {0.f, 100.f}) {
        mainScene().OpenMailInfo({.content = text});
        play::wait(0.5f);
        EXPECT_FLOAT_EQ(above(), 0);
        play::drag("scrollview", {0, 100});
        play::wait(2);
        EXPECT_GE(above(), scrolled);
        while (text.size() < 5000) text += " and long";
    }
    play::tap({20, 20});
    play::wait(0.5f);
    EXPECT_FALSE(shown("EmailOpenLayer"));
}

TEST_F(Mail, IsScrolledByTheMousesWheelUntilSomethingLiesOverTheList) {
    for (int i = 0; i < 20; ++i) arrives("News");
    auto& list = dynamic_cast<stage::ScrollView&>(play::find("RewardLayer.ScrollView"));
    // Turns the wheel over the lower part of the list and returns how far the list has moved; 0
    // means that it took no notice.
    const auto turn = [&] {
        const stage::Rect view = list.viewRect();
        const float before = list.getContentOffset().y;
        stage::turnWheel(view.origin + Point{view.size.width / 2, 50}, -1);
        return list.getContentOffset().y - before;
    };
    EXPECT_GT(turn(), 0);
    open("News");
    EXPECT_EQ(turn(), 0);
    play::tap({20, 20});
    play::wait(0.5f);
    EXPECT_GT(turn(), 0);
    showIntroduction("newHandUI/instruction/intrPic_bookLove1.png");
    play::wait(0.5f);
    EXPECT_EQ(turn(), 0);
    // The wheel must not have closed the introduction either, or the 0 above would prove little.
    EXPECT_TRUE(shown("GuideImgLayer"));
}

TEST_F(Mail, IsKeptByTheServer) {
    arrives("Supplies", {{item, 3, leg}});
    open("Supplies");
    tap("lingqu");
    OwnServer::stop();
    play::wait(0.5f);
    // Drops what the player's side remembers, so that the marks and the legs after entering can
    // come only from the server's store.
    Role::delSelf();
    OwnServer::start("players-IsKeptByTheServer");
    enter();
    EXPECT_TRUE(last().isRead() && last().isTaken());
    EXPECT_EQ(legs(), 3);
}

TEST_F(Mail, IsTakenAndDeletedAllAtOnce) {
    arrives("Legs", {{item, 1, leg}});
    arrives("More legs", {{item, 2, leg}});
    arrives("News");
    tap("fastGetClick");
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    EXPECT_EQ(legs(), 3);
    tap("OK");
    play::wait(0.5f);
    // All gifts are taken by now, so a second tap brings a notice instead of a prompt.
    tap("fastGetClick");
    EXPECT_TRUE(play::reads(textOf("EMAIL_NO_GET")));
    arrives("Later", {{item, 1, leg}});
    open("Later");
    play::tap({20, 20});    // read, and its leg left for another day
    play::wait(0.5f);
    tap("fastDeleteClick");
    // Only mails that are read and have nothing left to take are deleted. News is still unread,
    // and Later still has its leg. The unread one stands first although it is older.
    EXPECT_EQ(titles(), "News Later ");
    open("Later");
    tap("lingqu");
    EXPECT_EQ(legs(), 4);
    tap("OK");
    play::wait(0.5f);
    tap("fastDeleteClick");
    EXPECT_EQ(titles(), "News ");    // unread
    tap("fastDeleteClick");
    EXPECT_TRUE(play::reads(textOf("EMAIL_NO_DELETE")));
    open("News");
    tap("lingqu");
    play::wait(0.5f);
    tap("fastDeleteClick");
    EXPECT_TRUE(shown("nodeNoMail"));
}

// The prompt shows four things at a time: he would tap on and on.
TEST_F(Mail, EqualThingsOfManyComeAsOne) {
    for (int i = 0; i < 13; ++i) arrives("Pay", {{silver, 500}, {item, 1, leg}, {silver, 100}, {item, 1, sword}});
    const int before = Role::self()->GetRoleValue(RV_SILVER);
    tap("fastGetClick");
    play::wait(1);
    const auto shownCount = [](int cell) { return play::shownText("BagGiftOpenInfoCCB.num", cell); };
    // Thirteen mails with 500 and 100 silver make 7800; the other 1000 come from the welcome. The
    // two amounts in each mail are joined as well.
    EXPECT_EQ(shownCount(1), "8800");    // the welcome has silver, too, and buns
    EXPECT_EQ(shownCount(2), "5");
    EXPECT_EQ(shownCount(3), "13");
    EXPECT_EQ(shownCount(4), "1");    // each sword is one of its own
    EXPECT_EQ(Role::self()->GetRoleValue(RV_SILVER), before + 8800);
    EXPECT_EQ(legs(), 13);
}

TEST_F(Mail, GuildCoinsWaitForAGuildWhenAllIsTaken) {
    arrives("Coins", {{guildCoins, 10}});
    arrives("Legs", {{item, 1, leg}});
    tap("fastGetClick");
    EXPECT_EQ(legs(), 1);
    // The mail with the coins is passed over, and it doesn't keep the others from being taken.
    for (const auto& [id, mail] : Role::self()->mails) EXPECT_EQ(mail.isTaken(), mail.title != "Coins");
}

// What is refused isn't shown as received.
TEST_F(Mail, StaysUntakenWhenItIsRefused) {
    // Whatever the reason, the open mail and the waiting layer must go, no prompt may show gifts,
    // and the mail must stay untaken. It is the newest one, so last() finds it.
    const auto refuses = [this](const char* why, const std::vector<MailAnnexClient>& annexes) {
        arrives(why, annexes);
        open(why);
        tap("lingqu");
        play::wait(0.5f);
        EXPECT_FALSE(shown("EmailOpenLayer") || shown("BagGiftOpenInfo") || mainScene().isWaittingLayerOn()) << why;
        EXPECT_FALSE(last().isTaken()) << why;
    };
    // The leg could be taken without a guild, but a mail is given whole or not at all.
    refuses("No guild", {{item, 1, leg}, {guildCoins, 10}});
    EXPECT_TRUE(play::reads(textOf("BUNENGLINGQU_JUNTUANBI_MEIYOU_JUNTUAN")));
    // Each sword needs a place of its own, so 901 of them ask for 901 places.
    refuses("No room", {{item, 901, sword}});
    EXPECT_TRUE(play::reads(textOf("BAG_NEAR_FULL")));
    // From here on the server answers with error 1, so this case has to come after those that need
    // its own checks.
    server().answer([](const STRUCT_NC_ROLE_MAIL_TAKE&, server::Answer& a) { a.reply(STRUCT_NS_ROLE_MAIL_TAKE{1}); });
    refuses("No luck", {{item, 1, leg}});
    EXPECT_TRUE(play::reads(StringManager::getErrorCodeDec(1)));
}

TEST_F(Mail, ArrivesWhileAnotherIsAskedFor) {
    arrives("First", {{item, 1, leg}});
    // Kept now, because last() will mean the second mail as soon as that has arrived.
    const int64_t first = last().id;
    open("First");
    // The request to take is held until the second mail is there, so the answer comes when the
    // list has already changed.
    server().hold(STRUCT_NC_ROLE_MAIL_TAKE::message_id_);
    tap("lingqu");
    arrives("Second", {{item, 2, leg}});
    server().release();
    play::wait(1);
    EXPECT_TRUE(Role::self()->mails.at(first).isTaken());
    EXPECT_FALSE(last().isTaken());
    // One leg from the first mail; a 2 would mean that the gifts of the newcomer were shown.
    EXPECT_EQ(play::shownText("BagGiftOpenInfoCCB.num"), "1");
    EXPECT_NE(titles().find("Second"), std::string::npos);
}

TEST_F(Mail, ComesAboveThoseToWhichHeHasScrolled) {
    for (int i = 1; i <= 12; ++i) arrives(format("No. %d", i));
    // Returns the height on the screen at which the row with this title stands. The title must be
    // in the list, as the search has no end of its own.
    const auto placeOf = [](const std::string& title) {    // without scrolling there
        for (int row = 1;; ++row)
            if (auto& label = dynamic_cast<stage::TextNode&>(play::find("EmailCCB.biaoti", row)); label.getString() == title)
                return label.convertToWorldSpace({}).y;
    };
    play::wait(1);
    const float top = placeOf(mailsInOrder().front().title);
    arrives("At the top");
    // He was at the top, so the new mail takes the place where the first one stood.
    EXPECT_NEAR(placeOf("At the top"), top, 1);
    play::drag("RewardLayer.ScrollView", {0, 200});
    play::wait(2);
    const float read = placeOf("No. 7");
    arrives("Out of sight");
    // He has scrolled down, so the row he reads must keep its place although the list has grown
    // above it.
    EXPECT_NEAR(placeOf("No. 7"), read, 1);
}

TEST_F(Mail, WaitsForTheLastOfSeveralAnswers) {
    // The true says that more answers follow. The waiting layer may go only with the one that says
    // false.
    server().answer([](const STRUCT_NC_ROLE_MAIL_TAKE&, server::Answer& a) { a.reply(STRUCT_NS_ROLE_MAIL_TAKE{0, true}); });
    open("Welcome");
    tap("lingqu");
    EXPECT_TRUE(mainScene().isWaittingLayerOn());
    server().push(STRUCT_NS_ROLE_MAIL_TAKE{0, false});
    play::wait(0.1f);
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
}

// Whatever was asked: a line that ends leaves nothing that waits or is locked.
TEST_F(Mail, WorksAgainAfterACutLine) {
    arrives("Legs", {{item, 1, leg}});
    // The server is silent while something is asked, so the line ends with the answer still owed.
    // Its silence is lifted before he enters again, or the login would wait as well.
    const auto cutAfter = [this](const std::function<void()>& asks) {
        server().setSilent(true);
        asks();
        server().cut();
        play::wait(1);
        server().setSilent(false);
        EXPECT_FALSE(mainScene().isWaittingLayerOn());
        enter();
        mainScene().enterRewardLayer(Page::Mailbox);
        play::wait(0.5f);
    };
    cutAfter([this] { open("Legs"); });
    cutAfter([] { tap("fastGetClick"); });
    cutAfter([] { tap("fastDeleteClick"); });
    // The button to take lies on the open mail, so the mail is opened while the server still
    // answers.
    open("Legs");
    cutAfter([] { tap("lingqu"); });
    // None of the requests that were cut off has paid; the leg is paid once, when it is asked for
    // again.
    EXPECT_EQ(legs(), 0);
    open("Legs");
    tap("lingqu");
    EXPECT_EQ(legs(), 1);
}

TEST_F(Mail, ShowsItsStateInTheList) {
    struct Case {
        int32_t flags;
        bool gifts;
        const char* shown;
    };
    constexpr int32_t read = ROLE_MAIL_INFO::Read, taken = ROLE_MAIL_INFO::Taken;
    // Gifts not yet taken keep their icon even when the mail is read, and a taken mail looks read
    // even without the flag for it. The names must stand in the order in which the loop below asks
    // for them.
    constexpr Case cases[] = {{0, false, "spUnread ReadTip "}, {read, false, "spRead "}, {0, true, "spIcon spUnread ReadTip "},
                              {read, true, "spIcon "},         {taken, true, "spRead "}, {read | taken, true, "spRead "}};
    for (const Case& c : cases) {
        // The bool becomes the size of the list: one empty annex for true, none for false.
        Role::self()->mails = {{1, {.id = 1, .flags = c.flags, .annexes = std::vector<MailAnnexClient>(c.gifts)}}};
        mainScene().updateRewardLayer(Page::Mailbox);
        std::string seen;
        for (const char* name : {"spIcon", "spRead", "spUnread", "ReadTip"})
            if (shown(name)) seen += std::string(name) + " ";
        EXPECT_EQ(seen, c.shown) << c.flags << c.gifts;
    }
    Role::self()->mails = {{1, {.id = 1}}};
    mainScene().updateRewardLayer(Page::Mailbox);
    tap("emailbtn");
    EXPECT_TRUE(shown("spRead") && !shown("ReadTip")) << "behind the open mail";
}

// ---- Rules

TEST_F(Game, MailsStandInTheirOrder) {
    // Replaces the role's mails and returns their ids in the order of the list, as one word; ids
    // of a single digit keep it readable.
    const auto order = [](const std::vector<ROLE_MAIL_INFO>& mails) {
        Role::self()->mails.clear();
        for (const ROLE_MAIL_INFO& mail : mails) Role::self()->mails[mail.id] = mail;
        std::string ids;
        for (const ROLE_MAIL_INFO& mail : mailsInOrder()) ids += std::to_string(mail.id);
        return ids;
    };
    constexpr int32_t now = 1800000000, read = ROLE_MAIL_INFO::Read;
    const ROLE_MAIL_INFO first{.id = 1, .time = now}, later{.id = 2, .time = now + 100}, sameTime{.id = 4, .time = now};
    // Unread mails come first, the later before the earlier, and equal times go by id: 2, 1, 4.
    // Mail 3 is the latest of all but read, so it is last.
    EXPECT_EQ(order({first, later, {.id = 3, .time = now + 200, .flags = read}, sameTime}), "2143");
    // The sender puts mail 5 on top, though it is read and old. The time of mail 6 is the lowest
    // there is: a difference of the two times wouldn't fit into 32 bits.
    EXPECT_EQ(order({first, {.id = 5, .time = 5, .flags = read, .sender = textOf("HanXianDi")}, {.id = 6, .time = INT32_MIN}}),
              "516");
}

TEST_F(Game, MailsKnowWhatTheyBring) {
    constexpr int unknown = 123456789;
    // The unknown thing below is reported as an error, which has to be announced or the test would
    // fail on it.
    expectError("cannot find item:123456789");
    std::string gifts;
    for (const RewardItem& gift :
         mailGifts({.annexes = {{item, 7, leg}, {silver, 500, 3}, {13, 9, leg}, {item, 1, unknown}, {-1, 2, leg}}}))
        gifts += format("%d*%d ", gift.id, gift.count);
    EXPECT_EQ(gifts, "99*7 16*500 99*1 99*2 ");

    // Seven legs share one place, while silver and the unknown thing need none.
    EXPECT_EQ(getAnnexNeedStackNum({{item, 7, leg}, {silver, 500, 0}, {item, 5, unknown}}), 1);
    // The sum is 4294967294, too much for 32 bits, so it must be reckoned in 64.
    EXPECT_EQ(getAnnexNeedStackNum({{item, INT32_MAX, sword}, {item, INT32_MAX, sword}}), 2 * int64_t(INT32_MAX));

    EXPECT_TRUE(isAnnexSingleGiftBag({.annexes = {{item, 1, giftBag}}}));
    EXPECT_FALSE(isAnnexSingleGiftBag({.annexes = {{item, 1, sword}}}));
    EXPECT_FALSE(isAnnexSingleGiftBag({.annexes = {{item, 1, giftBag}, {silver, 1}}}));
}

TEST_F(Signs, OfTheMail) {
    using signs::player;
    // A mail without flags lights the sign, and marking it as read puts it out.
    expect({{"TipMail", 0, [] { player().mails[1] = {}; }, {[] { player().mails[1].flags = ROLE_MAIL_INFO::Read; }}}});
}

TEST_F(Looks, Mail) {
    becomeGreat(longName);
    server().happen([](server::Player& p, server::Answer& a) {
        // A minute ahead of now, which sorts it above unread mails that came before. The content
        // tries the width with 200 letters without a blank, and the height with 200 line breaks.
        ROLE_MAIL_INFO mail{.time = int32_t(nowSeconds()) + 60,
                            .title = longTitle,
                            .content = std::string(200, 'W') + std::string(200, '\n'),
                            .sender = longName};
        for (int i = 0; i < 6; ++i) mail.annexes.push_back({.count = 9999, .itemId = 98});
        mail.annexes.push_back({.kind = 1, .count = muchMoney});
        server::deliver(p, mail, a);
    });
    mainScene().enterRewardLayer(Page::Mailbox);
    look("Scene");
    tap("EmailCCB.emailbtn");
    look("EmailOpenLayer");
    tap("lingqu");
    look("BagGiftOpenInfo", 2);
}
