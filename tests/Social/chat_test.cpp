// The chat: its button and panel as a player uses them, and what our server does with a message.
#include "Classes/GameMain/Social/Chat/MerryGoRound.h"

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/Announcements.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/UserDefaults.h"
#include "protocol/MessageId.h"
#include "protocol/account.h"
#include "protocol/flower.h"
#include "server/Clock.h"
#include "server/Rivals.h"
#include "server/answers/Social/friends.h"
#include "server/chat.h"
#include "server/guilds.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"

using namespace ChatChannel;

namespace {

using Request = STRUCT_NCS_ROLE_CHAT_REQUEST;
using Reply = STRUCT_NCS_ROLE_CHAT_RESPONSE;
using Unread = STRUCT_NCS_ROLE_CHATUnRead_RESPONSE;

// Neither of them is ever logged in. What they say is pushed straight to the game by a test, so
// our server knows nothing of it.
constexpr int stranger = 7000001, anotherStranger = 7000002;

std::string times(int count, const std::string& piece) {
    std::string all;
    while (count-- > 0) all += piece;
    return all;
}

// Each test starts with the veteran logged in to the running game and a second player, the
// comrade, who is a bare connection without a screen. A line can reach the game in two ways:
// comradeSays() goes through the server and its rules, arrives() goes past them.
class Chat : public Looks {
protected:
    Chat() : Looks(false) { enter("veteran"); }
    // The button's place is kept in the user defaults and would outlive the test. It goes back to
    // 240, 110, the spot where ANewcomerHasNoChatYet taps.
    ~Chat() override {
        userDefaults().setInt("TalkUIX", 240);
        userDefaults().setInt("TalkUIY", 110);
    }

    server::BareLine& comrade() { return server().bareLine("comrade"); }
    // Takes either a channel or, for a whisper, the role id of the one addressed. The empty answer
    // to the order means that the server had no complaint. The short wait lets the line reach the
    // game before the test looks.
    void comradeSays(int channelOrRole, const std::string& text) {
        EXPECT_EQ(comrade().order(format("say %d %s", channelOrRole, text)), "");
        play::wait(0.1f);
    }
    // Hands the game a finished line as if the server had sent it. No pause, block or cleaning
    // applies, so a test can push 31 lines in a row or use speakers who don't exist.
    void arrives(const ChatInfo& line) {
        server().push(line);
        play::wait(0.1f);
    }
    // The line is addressed to whoever is logged in at the time of the call, so it needs a role
    // that has entered.
    static ChatInfo whisper(int roleId, const std::string& name, const std::string& text) {
        return {.channel = Private, .text = text, .roleId = roleId, .name = name, .headId = 1, .targetRoleId = self()};
    }
    static int self() { return Role::self()->roleId; }

    // Without a tab the panel stays on the one it opens with, which is World. The wait comes
    // before the tap on a tab because the panel needs a moment to come in.
    static void open(const char* tab = nullptr) {
        tap("NoticeNode");
        play::wait(0.3f);
        if (tab) tap(tab);
    }
    static void close() {
        tap("miClose");
        play::wait(0.3f);
    }
    // Types and taps only, without waiting or checking that anything was sent. A private
    // conversation has its own field, so its name must be given there.
    static void say(const std::string& text, const char* field = "spAll") {
        play::type(field, text);
        tap("miSend");
    }
    static NewScrollViewV2& list() { return dynamic_cast<NewScrollViewV2&>(play::find("svList")); }
    static int rows() { return list().getItemCount(); }
    // Reads the game's own store and not the screen. There must be at least one World line, since
    // back() of an empty vector is undefined.
    static std::string lastWords() { return role<RoleChat>().chatMessages[World].back().text; }
};

// Here no game is running: bare connections talk to the server and the tests look at its answers.
// Whatever the server refuses here, it refuses without any help from the panel.
class ChatServer : public OnServer {
protected:
    server::BareLine& veteran() { return line("veteran"); }
    server::BareLine& comrade() { return line("comrade"); }
    static int say(server::BareLine& who, int channel, const std::string& text, int to = 0) {
        return who.ask<Reply>(Request{channel, text, to}).result;
    }
    // The server answers with the lines of all channels at once, oldest first, and the other
    // channels are dropped here. A player gets only what he may read, so an empty result can also
    // mean that he has no access.
    static std::vector<ChatInfo> history(server::BareLine& whose, int channel) {
        auto lines = whose.ask<STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE>(STRUCT_NCS_ROLE_CHAT_HISTORY_REQUEST{}).lines;
        std::erase_if(lines, [&](const ChatInfo& line) { return line.channel != channel; });
        return lines;
    }
};

}    // namespace

// ================================================================ The button

TEST_F(Game, ANewcomerHasNoChatYet) {
    EXPECT_FALSE(shown("NoticeNode"));
    // The button isn't there, so the tap goes to the place where it would be. Opening a
    // conversation directly is the second way in, and the check at the end covers both.
    play::tap({240, 110});
    mainScene().openPrivateChat(stranger, "Ma Su");
    EXPECT_TRUE(play::reads(textOf("MAIN_BUILDING_OPEN_BY_LEVEL", PveCampaignTableData::getById(2)->name, 1)));
    play::wait(0.5f);
    EXPECT_FALSE(shown("ScrollBarCCB"));
}

TEST_F(Chat, TheButtonIsDraggedAndKeepsItsPlace) {
    // Four points are already a drag, while the three at the end of this test still count as a tap
    // and open the panel.
    play::drag("NoticeNode", {4, 0});
    EXPECT_FALSE(shown("ScrollBarCCB")) << "a drag is no tap";
    play::drag("NoticeNode", {-20, -100});
    const Point place = play::find("NoticeNode").getPosition();
    // From 240, 110 the two drags lead to 240 + 4 - 20 = 224 and 110 - 100 = 10. The height is
    // then raised to 28, so that the button doesn't stick out below.
    EXPECT_EQ(place, (Point{224, 28})) << "wholly in the window";

    // The strip is built anew, as happens when the scene is. The button must take its place from
    // the user defaults, or it would jump back each time.
    calls::removeChatStrip(mainScene());
    calls::addChatStrip(mainScene(), 118, -256);
    EXPECT_EQ(play::find("NoticeNode").getPosition(), place);
    play::drag("NoticeNode", {3, 0});
    EXPECT_TRUE(shown("ScrollBarCCB"));
}

TEST_F(Chat, TheButtonCountsWhatIsUnread) {
    // Pushes a new unread state, which replaces the one before, and gives the number on the
    // button, or an empty string if there is no mark.
    const auto counts = [&](const Unread& unread) {
        server().push(unread);
        play::wait(0.1f);
        return shown("newMark") ? play::shownText("lblNum") : "";
    };
    EXPECT_EQ(counts({}), "");
    EXPECT_EQ(counts({{{World, 90}, {CrossServer, 9}}}), "99");
    EXPECT_FALSE(shown("Notice.NodePersonal"));
    // 90 + 9 from the channels and 1 whisper make 100, and from there on the button shows "100+".
    // The last two values are the newest whisperer and his head, whose picture is shown beside the
    // number.
    EXPECT_EQ(counts({{{World, 90}, {CrossServer, 9}}, {{stranger, 1}}, stranger, 2}), "100+");
    EXPECT_EQ(play::picture("IMGHeadPic"), RoleHeadTableData::getById(2)->picture);
    order("level 20");
    EXPECT_EQ(counts({{{World, 90}, {CrossServer, 9}}}), "90") << "he can't read the other servers";
}

// ================================================================ Reading

TEST_F(Chat, TabsExplainTheirLocksAndLeaveTheListAlone) {
    comradeSays(World, "Good morning");
    open();
    // The tap must bring the explanation and leave the World list as it was. The three seconds let
    // one notice go before the next is looked for.
    const auto refuses = [](const char* tab, const std::string& words) {
        tap(tab);
        EXPECT_TRUE(play::reads(words)) << words;
        EXPECT_TRUE(play::reads("Good morning")) << words;
        play::wait(3);
    };
    EXPECT_FALSE(shown("LockMark") || shown("LockMarkSrv"));
    role<RoleLadders>().scoreFightClosed = true;
    refuses("kuafuBnt", textOf("CROSS_ERROR"));
    role<RoleGuild>().guild = {};
    refuses("menuCallbackFamily", textOf("TALKUI_ALL_FAMILY_OPEN_TUAN"));
    // The closed fight and the missing guild haven't been taken back, yet both tabs now speak of
    // the level. So the level is looked at first, and the other reasons only come up once it is
    // high enough.
    order("level 11");
    refuses("menuCallbackFamily", textOf("TALKUI_ALL_FAMILY_OPEN"));
    refuses("kuafuBnt", textOf("PVP_BUTTON_OPEN_BY_LEVEL", 30));
    EXPECT_TRUE(shown("LockMark") && shown("LockMarkSrv"));
}

TEST_F(Chat, WhatHeHasSeenStaysReadAfterALogin) {
    open();
    EXPECT_TRUE(shown("miFamilyTip") && shown("miSrvTip"));
    comradeSays(World, "Before his eyes");
    tap("menuCallbackFamily");
    // The World line came while its tab was open, so it counts as read and leaves no mark when he
    // turns to another tab.
    EXPECT_FALSE(shown("miAllTip"));
    // The server makes a writer wait between two messages in the same channel. Without this the
    // comrade's next line would be refused.
    play::wait(chat::pause);
    comradeSays(World, "Behind his back");
    EXPECT_TRUE(shown("miAllTip"));
    EXPECT_FALSE(play::reads("Behind his back"));
    // The guild tab has been open already. With World and the other servers looked at as well
    // nothing is left unread, and the mark on the button must go.
    tap("miAll");
    tap("kuafuBnt");
    close();
    EXPECT_FALSE(shown("newMark"));

    // The new login takes its unread counts from the server. The mark stays away only if the game
    // has told the server what was read.
    enter("veteran");
    EXPECT_FALSE(shown("newMark"));
    open();
    EXPECT_TRUE(play::reads("Behind his back"));
}

TEST_F(Chat, AConversationIsUnreadUntilItIsOpened) {
    open("menuCallbackPrivate");
    comradeSays(World, "A public word");
    // A public line makes no conversation, so the hint that there is none stays. There is no send
    // button either, as long as nobody has been chosen to write to.
    EXPECT_TRUE(shown("lblPrivateNo"));
    EXPECT_FALSE(shown("miSend"));
    comradeSays(self(), "Are you there?");
    EXPECT_FALSE(shown("lblPrivateNo"));
    EXPECT_TRUE(shown("newSign"));
    arrives(whisper(stranger, "Ma Su", "The hill is safe"));
    EXPECT_EQ(play::shownText("lblName_personal", 1), "Ma Su") << "the newest on top";

    // Rows are counted from 1 and the newest conversation is on top: Ma Su came last and is first,
    // so the comrade is the second.
    tap("menuclick", 2);
    EXPECT_EQ(play::shownText("lblPrivate"), "Wei Yan");
    say("I am", "spPrivte");
    EXPECT_EQ(comrade().last<ChatInfo>().text, "I am");
    play::wait(chat::pause);
    comradeSays(self(), "Good");
    arrives(whisper(stranger, "Ma Su", "The hill is lost"));
    EXPECT_EQ(rows(), 3);
    tap("menuCallbackPrivate");
    EXPECT_EQ(play::shownText("ScrollBarInfoPersonalList.lblMsg", 2), "Good");
    EXPECT_TRUE(chat::conversationWith(comrade().roleId())->read);
    EXPECT_FALSE(chat::conversationWith(stranger)->read);

    enter("veteran");
    EXPECT_FALSE(shown("Notice.NodePersonal")) << "the server knows it, too";
}

TEST_F(Chat, TheOldestOfTooManyMessagesGoes) {
    mainScene().openPrivateChat(stranger, "Ma Su");
    // With 31 lines for 30 places "Word 1" falls out, so the first row is "Word 2" and the
    // thirtieth is "Word 31".
    for (int i = 1; i <= 31; ++i) arrives(whisper(stranger, "Ma Su", format("Word %d", i)));
    EXPECT_EQ(rows(), 30);
    EXPECT_EQ(list().getContainer()->getPositionY(), 0) << "the newest is in sight";
    EXPECT_EQ(play::shownText("ScrollBarInfo.lblMsg", 1), "Word 2");
    EXPECT_EQ(play::shownText("ScrollBarInfo.lblMsg", 30), "Word 31");
}

TEST_F(Chat, WhoReadsOlderLinesGoesOnReadingThem) {
    const auto hears = [&](int line) {
        arrives({.channel = World, .text = format("Line %d", line), .roleId = stranger, .name = "Ma Dai"});
    };
    // Finds the line in the stored messages and takes the row with the same index, so rows and
    // messages must run in step. The text must be among them, or the index would lie past the end.
    // The height is measured on the screen, because a place within the list would hide a scroll.
    const auto placeOf = [](const std::string& text) {
        const std::vector<ChatInfo>& lines = role<RoleChat>().chatMessages[World];
        const auto at = std::ranges::find(lines, text, &ChatInfo::text) - lines.begin();
        return list().getNodeContainer()->getChildren()[size_t(at)]->convertToWorldSpace({}).y;
    };
    // These 29 and the two that follow make 31, one more than is kept. So the last one pushes an
    // old line out, however many were there at the start.
    for (int line = 0; line < 29; ++line) hears(line);
    open();
    const float newest = placeOf("Line 28");
    hears(29);
    EXPECT_NEAR(placeOf("Line 29"), newest, 1) << "who stands at the end sees what comes";

    // Offset 0 is the end of the list, so this scrolls back to older lines. From here on neither a
    // new line, nor the loss of the oldest, nor a whole new history may move what he is reading.
    list().setContentOffsetNew({0, -500});
    const float read = placeOf("Line 20");
    hears(30);    // the oldest goes
    EXPECT_NEAR(placeOf("Line 20"), read, 1);
    server().push(STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE{role<RoleChat>().chatMessages[World]});    // he has blocked somebody
    play::wait(0.1f);
    EXPECT_NEAR(placeOf("Line 20"), read, 1);
    close();
}

TEST_F(Chat, ASystemMessageShowsWhatThereIs) {
    // Joins the pieces into one string and puts those that aren't white in angle brackets, so that
    // a single comparison checks words and colours.
    const auto words = [](int id, const std::vector<std::string>& parts) {
        std::string all;
        for (const AnnouncedWords& piece : announcementText(id, parts))
            all += piece.color == stage::white ? piece.text : '<' + piece.text + '>';
        return all;
    };
    EXPECT_EQ(words(1, {"Ma Su", "Lu Bu", "spare"}), "<Ma Su> has recruited <Lu Bu>!");
    // Names are put in as they are: "%s%n" isn't taken for a format. A missing part leaves a gap,
    // and a spare one, as above, is ignored.
    EXPECT_EQ(words(1, {"%s%n"}), "<%s%n> has recruited !");
    // An unknown id is reported as an error, which must be announced before the call. The player
    // still gets the parts, each followed by a blank.
    expectError("no announcement 999");
    EXPECT_EQ(words(999, {"Ma Su"}), "Ma Su ");

    open();
    order("announce 4 midnight");
    EXPECT_EQ(play::shownText("ScrollBarInfo_system.lblTime"), "10:00");
    EXPECT_EQ(play::find("ScrollBarInfo_system.lblMsg").getChildren().size(), 3u);
}

TEST_F(Chat, AHeadLeadsToThePlayerWhoCanBeBlocked) {
    open();
    say("My own words");
    tap("ScrollBarInfoSelf.miIcon");
    EXPECT_FALSE(shown("PlayerOtherInfo"));
    comradeSays(World, "Buy my horse");
    // His line is the last one. The player's own row is of another kind, ScrollBarInfoSelf, and
    // isn't counted among the ScrollBarInfo rows, so the index is one less than the number of
    // rows.
    const int his = rows() - 1;    // of the rows that aren't the player's own
    // Waits first, so that a whisper which went through before can't spoil the result with its
    // pause. What comes back is then only about the block.
    const auto writes = [&] {
        play::wait(chat::pause);
        return comrade().ask<Reply>(Request{Private, "A fine horse", self()}).result;
    };

    tap("ScrollBarInfo.miIcon", his);
    EXPECT_EQ(play::shownText("lblRoleName"), "Wei Yan");
    tap("miBlacklist");
    EXPECT_TRUE(play::reads(textOf("ADD_BLACKLIST")));
    EXPECT_FALSE(play::reads("Buy my horse"));
    EXPECT_EQ(writes(), chat::Blocked);

    // After a new login the block must still be known. The blocked player's lines are hidden, so
    // there is no head to tap and his details are asked for by his id.
    const int blocked = comrade().roleId();
    enter("veteran");
    mainScene().request(STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST{blocked}, {.wait = true});
    play::wait(0.5f);
    EXPECT_TRUE(shown("lblCancelBlackList"));
    tap("miBlacklist");
    EXPECT_EQ(writes(), chat::Sent);

    open();
    tap("kuafuBnt");    // his words arrive while the finger is down
    tap("ScrollBarInfo.miIcon");
    EXPECT_TRUE(shown("lblZoneName"));
    EXPECT_FALSE(shown("NodeBtn"));
}

// ================================================================ Writing

TEST(ChatInput, ShowsTheBeginningOfALongText) {
    const auto shows = [](int channel, const std::string& text) { return chat::preview({.channel = channel, .text = text}); };
    // Whole characters are counted and not bytes: 41 times "é" keeps 40, with the dots on top. The
    // private list is narrower, and there ten "马" fit, but with an "a" before them the last one
    // gives way to the dots.
    EXPECT_EQ(shows(World, times(40, "a")), times(40, "a"));
    EXPECT_EQ(shows(World, times(41, "é")), times(40, "é") + "...");
    EXPECT_EQ(shows(Private, times(10, "马")), times(10, "马"));
    EXPECT_EQ(shows(Private, 'a' + times(10, "马")), 'a' + times(9, "马") + "...");
}

TEST_F(Chat, AMessageIsCleanedAndEachChannelPauses) {
    // Logs the comrade in before anything is said, so that he is there to hear it.
    comrade();
    open();
    say("   ");
    say(" You idiot ");
    EXPECT_EQ(comrade().last<ChatInfo>().text, "You **") << "blanks began no pause";
    EXPECT_EQ(play::shownText("ScrollBarInfoSelf.lblMsg"), "You **");

    say("Too soon");
    EXPECT_EQ(lastWords(), "You **");
    // Either number is right, depending on whether a second has gone by since the first message.
    EXPECT_TRUE(play::reads("Please wait 10 s") || play::reads("Please wait 9 s"));
    // The pause in World is still running, but the guild has a pause of its own, so this goes out
    // at once.
    tap("menuCallbackFamily");
    say("To my brothers");
    EXPECT_EQ(play::shownText("ScrollBarInfoSelf.lblFamilyName"), "[Leader]");

    tap("miAll");
    play::wait(chat::pause);
    // 60 characters are cut to 50, again counted as characters, although each "马" takes three
    // bytes.
    say(times(60, "马"));
    EXPECT_EQ(lastWords(), times(50, "马"));
}

TEST_F(Chat, TheReturnKeySends) {
    open();
    tap("spAll");
    stage::keyboard().type("Who holds Hulao Pass?");
    stage::keyboard().enter();
    play::wait(0.5f);
    EXPECT_EQ(lastWords(), "Who holds Hulao Pass?");
    EXPECT_FALSE(shown("nodePrice")) << "it cost nothing";
}

TEST_F(Chat, ATextGoesOnlyOnceAndOnlyWhereItWasTyped) {
    // The test answers in the server's place and notes each request, so the list shows exactly
    // what left the game.
    std::vector<std::string> sent;
    server().answer([&](const Request& ask, server::Answer& a) {
        sent.push_back(ask.text);
        a.reply(Reply{});
    });
    mainScene().openPrivateChat(stranger, "Ma Su");
    play::wait(0.3f);
    play::type("spPrivte", "For Ma Su alone");
    // Going to another conversation empties the field, so the tap on send has nothing to send. The
    // same holds for the change to the World tab further down.
    mainScene().openPrivateChat(anotherStranger, "Ma Dai");
    play::wait(0.3f);
    tap("miSend");
    play::type("spPrivte", "For Ma Dai alone");
    tap("miAll");
    tap("miSend");
    say("For all");
    // Without this wait the second tap would be stopped by the pause, and the test wouldn't show
    // that the field is empty after sending.
    play::wait(chat::pause);
    tap("miSend");
    EXPECT_EQ(sent, std::vector<std::string>{"For all"});
}

TEST_F(Chat, ARefusalIsShownAndKeepsTheText) {
    // The answer above reads this variable by reference. It goes from 1 to 6 in step with the
    // keys, so their order must follow the server's result codes.
    int result = 0;
    server().answer([&](const Request&, server::Answer& a) { a.reply(Reply{result}); });
    open();
    // The text is typed only once. Each of the six taps can send something only because the
    // refusal before it left the text in the field.
    play::type("spAll", "Hear me");
    for (const char* key :
         {"ZHENGSHOU_NO_YUANBAO", "CHAT_CD", "CHAT_OFFLINE", "CHAT_BLACKLIST", "CHAT_SERVERCLOSE", "FAMILY_MAIL_FEIFAZIFU"}) {
        ++result;
        tap("miSend");
        EXPECT_TRUE(play::reads(textOf(key))) << key;
        play::wait(chat::pause);
    }
}

TEST_F(Chat, AllServersAreReadEarlierThanWrittenTo) {
    order("level 30");
    open("kuafuBnt");
    say("Hello");
    EXPECT_TRUE(play::reads(textOf("CROSS_CHAT_SEND_LEVEL", 40)));
    // He is still at level 30, but now the missing campaign is named. So the campaign is looked at
    // before the level.
    Role::self()->campaigns.erase(4);
    tap("miSend");
    EXPECT_TRUE(play::reads(textOf("CROSS_CHAT_SEND_PVE", "Luoyang", 4)));
    EXPECT_FALSE(shown("ScrollBarInfoSelf"));
}

TEST_F(Chat, APriceIsAgreedOnceForAllServersButEachTimeForTheWorld) {
    int sent = 0;
    server().answer([&](const Request&, server::Answer& a) {
        ++sent;
        a.reply(Reply{});
    });
    // Sends at a given price without waiting for a real one to fall due, and tells whether the
    // question about the price came up.
    const auto asksFor = [](int price) {
        play::type("spAll", "Hear me");
        dynamic_cast<MerryGoRound&>(play::find("ScrollBarCCB")).sendFor(price);
        play::wait(0.5f);
        return shown("ScrollBarTip");
    };
    open();
    // Who can't pay is told so at once and isn't asked first.
    EXPECT_FALSE(asksFor(muchMoney));
    EXPECT_TRUE(play::reads(textOf("ZHENGSHOU_NO_YUANBAO")));
    ASSERT_TRUE(asksFor(5));
    EXPECT_EQ(play::shownText("lblSmall"), "5");
    look("ScrollBarTip");
    tap("miUse");
    ASSERT_TRUE(asksFor(5));
    EXPECT_THROW(tap("miSend"), play::Trouble) << "the question stands in the way";
    // Despite its name this button closes the question without sending: the count stays at 1, from
    // the first message that was agreed to.
    tap("menuCallbackBuy");
    EXPECT_EQ(sent, 1);

    tap("kuafuBnt");
    ASSERT_TRUE(asksFor(20));
    EXPECT_EQ(play::shownText("kuafu_money"), "20");
    tap("miUse");
    // For all servers the agreement to 20 holds, so this goes out unasked: one World message and
    // two here make 3. A price of 30 wasn't agreed to and brings the question back.
    EXPECT_FALSE(asksFor(20));
    EXPECT_EQ(sent, 3);
    EXPECT_TRUE(asksFor(30));
}

TEST_F(Chat, HasRoomForTheLongestTexts) {
    open();
    // Each tab gets its longest lines from a stranger and from the player himself, because their
    // rows are laid out differently. 50 characters is the most a message can have, and "W" is a
    // wide letter.
    for (const auto& [channel, tab] : {std::pair{World, "miAll"}, {Guild, "menuCallbackFamily"}, {CrossServer, "kuafuBnt"}}) {
        tap(tab);
        for (const int speaker : {stranger, self()})
            arrives({.channel = channel,
                     .text = times(50, "W"),
                     .roleId = speaker,
                     .name = longName,
                     .headId = 1,
                     .level = highest,
                     .guildName = longName,
                     .titleId = 1,
                     .serverName = "Land of Abundance"});
        // Announcements belong to World, so each of the templates is shown there once, with long
        // names in its gaps.
        for (const auto [id, row] : PublicTableData::dataMap)
            if (channel == World) arrives({.templateId = id, .parts = {longName, "Huang Yueying"}});
        look("ScrollBarCCB");
    }
    arrives(whisper(stranger, longName, times(50, "W")));
    tap("menuCallbackPrivate");
    look("ScrollBarCCB");
    tap("menuclick");
    look("ScrollBarCCB");
}

TEST_F(Chat, TheLongestGuildNameEndsBeforeTheTitle) {
    open();
    // No channel is given, and such a line lands in World, which the count in the next line relies
    // on.
    arrives({.roleId = stranger, .name = longName, .headId = 1, .guildName = "Wanderers of the West", .titleId = 1});
    const int last = int(role<RoleChat>().chatMessages[World].size());
    ASSERT_EQ(play::shownText("ScrollBarInfo.lblFamilyName", last), "[Wanderers of the West]");
    const stage::Node& guild = play::find("ScrollBarInfo.lblFamilyName", last);
    // A title is placed by its middle, so its left edge is this much before its position. The
    // guild's name must end before that edge.
    constexpr float halfATitle = 45;
    EXPECT_LT(guild.getPositionX() + guild.getContentSize().width,
              play::find("ScrollBarInfo.NodeTitle", last).getPositionX() - halfATitle);
}

// ================================================================ Our server

TEST_F(ChatServer, AMessageReachesItsChannelAndNobodyElse) {
    server::BareLine& abroad = server().bareLine("abroad", 2);
    // Forgets what was heard before, speaks, and gives the number of lines that reached the
    // comrade and the player on the second server. The speaker gets his own line back, too. Each
    // channel is used once, so no pause gets in the way.
    const auto reaches = [&](int channel) {
        for (server::BareLine* listener : {&comrade(), &abroad}) listener->forget();
        EXPECT_EQ(say(veteran(), channel, "Hear me"), chat::Sent);
        EXPECT_EQ(veteran().last<ChatInfo>().name, "Huang Zhong");
        return std::pair(comrade().heard<ChatInfo>().size(), abroad.heard<ChatInfo>().size());
    };
    using Heard = std::pair<size_t, size_t>;
    EXPECT_EQ(reaches(World), Heard(1, 0));
    EXPECT_EQ(reaches(Guild), Heard(0, 0));
    EXPECT_EQ(reaches(CrossServer), Heard(1, 1));
    EXPECT_TRUE(history(comrade(), Guild).empty());
}

TEST_F(ChatServer, AGuildHearsItsMembersAndNoOthers) {
    server::Guild guild;
    // This is a copy and doesn't follow later changes. It serves for the id and the posts; whoever
    // joins or leaves must do so in the live guild, which hisGuild fetches by that id.
    veteran().happen([&](server::Player& p, server::Answer&) { guild = *server::guildOf(p); });
    const std::vector<ChatInfo> talk = history(veteran(), Guild);
    ASSERT_FALSE(talk.empty());
    // at() throws for somebody who isn't a member, so a line by an outsider would fail the test as
    // well.
    for (const ChatInfo& line : talk) EXPECT_EQ(line.guildJob, guild.members.at(line.roleId).post);

    const auto hisGuild = [&](const server::Answer& a) -> const server::Guild& { return server::guildsOf(a.world).at(guild.id); };
    comrade().happen([&](server::Player& p, server::Answer& a) { server::admit(p, hisGuild(a), GuildPost::Member, a); });
    say(veteran(), Guild, "Welcome");
    EXPECT_EQ(comrade().last<ChatInfo>().text, "Welcome");
    comrade().happen([&](server::Player& p, server::Answer& a) { server::release(p, hisGuild(a), GuildEvent::Left, a); });
    EXPECT_TRUE(history(comrade(), Guild).empty());
}

TEST_F(ChatServer, WhoIsBlockedIsSilentAlsoInPublic) {
    const auto block = [&](bool add) {
        const STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_REQUEST ask{comrade().roleId(), "", add};
        EXPECT_EQ(veteran().ask<STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE>(ask).result, 0);
    };
    const auto hears = [&](const std::string& words) {
        return std::ranges::count(history(veteran(), World), words, &ChatInfo::text) > 0;
    };
    history(veteran(), World);
    const int before = veteran().last<Unread>().channels[World];
    block(true);
    // From here on only what came after the block counts: no line may arrive, and the unread
    // number must be a fresh one that is no higher than before.
    veteran().forget();
    EXPECT_EQ(say(comrade(), World, "Buy my horse"), chat::Sent);
    EXPECT_TRUE(veteran().heard<ChatInfo>().empty());
    EXPECT_FALSE(hears("Buy my horse"));
    EXPECT_EQ(veteran().last<Unread>().channels[World], before);
    block(false);
    // The server kept the line all along and only left it out for him. Once the block is lifted,
    // it is there to read.
    EXPECT_TRUE(hears("Buy my horse"));
}

TEST_F(ChatServer, RefusesWhatMustNotBeSaid) {
    // He logs in once so that the server knows him, then leaves. That differs from role 42, who
    // doesn't exist, but the result is the same.
    const int absent = line("absent").roleId();
    line("absent").logOut();
    const struct {
        Request ask;
        chat::Result result;
    } cases[] = {
        {{Guild, "He has none"}, chat::NotAllowed},
        {{CrossServer, "He hasn't come so far"}, chat::NotAllowed},
        {{3, "No such channel"}, chat::NotAllowed},
        {{World, " \t "}, chat::BadText},
        {{World, "Two\nlines"}, chat::BadText},
        {{Private, "To nobody", 42}, chat::Offline},
        {{Private, "To himself", comrade().roleId()}, chat::Offline},
        {{Private, "Wake up", absent}, chat::Offline},
        {{Private, "A refusal began no pause", veteran().roleId()}, chat::Sent},
        {{Private, "But this did", veteran().roleId()}, chat::TooEarly},
    };
    // One player asks all of these in turn, so their order matters. The refused whispers began no
    // pause and the first good one is sent; only that one makes the next too early.
    for (const auto& [ask, result] : cases) EXPECT_EQ(comrade().ask<Reply>(ask).result, result) << ask.text;

    // The text is cut before it is cleaned: "idiot " has 6 characters, and with 44 times "a" that
    // makes 50. The stars then shorten it to 47.
    say(comrade(), World, "idiot " + times(60, "a"));
    EXPECT_EQ(veteran().last<ChatInfo>().text, "** " + times(44, "a")) << "whatever the game did";
}

TEST_F(ChatServer, KeepsThirtyMessagesAndWhatIsUnreadOverARestart) {
    const int reader = line("reader").roleId(), writer = comrade().roleId();
    // Both channels fit into one round because each has its own pause, and the wait comes only
    // after the pair. 31 rounds are one more than the server keeps.
    for (int i = 1; i <= 31; ++i, wait(chat::pause))
        for (const int channel : {World, Private}) say(comrade(), channel, format("Word %d", i), reader);
    restart();

    for (const int channel : {World, Private}) {
        const std::vector<ChatInfo> lines = history(line("reader"), channel);
        ASSERT_EQ(lines.size(), 30u);
        EXPECT_EQ(lines.front().text, "Word 2");
    }
    Unread unread = line("reader").last<Unread>();
    // 31 were written, but the count stops at 30 along with the messages that are kept. The newest
    // whisperer must survive the restart, too.
    EXPECT_EQ(unread.channels[World], 30);
    EXPECT_EQ(unread.roles[writer], 30);
    EXPECT_EQ(unread.roleId, writer);
}

TEST_F(ChatServer, OldLinesAndLogsBearTodaysNames) {
    veteran().happen(
        [&](server::Player& p, server::Answer& a) { noteVisit(*p.world.player(comrade().roleId()), p, server::now(), a); });
    comrade().send(STRUCT_NCS_FRIEND_SEND_FLOWER_REQ{veteran().roleId()});
    // One whisper in each direction, so that the comrade is once the speaker and once the one
    // addressed. His new name must appear in both places.
    say(comrade(), Private, "Hello", veteran().roleId());
    say(veteran(), Private, "Hello", comrade().roleId());
    EXPECT_EQ(comrade().ask<STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE>(STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST{"Wolf"}).result, 0);
    const std::vector<ChatInfo> lines = history(veteran(), Private);
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].name, "Wolf");
    EXPECT_EQ(lines[1].targetName, "Wolf");
    const auto visits = veteran().ask<STRUCT_NCS_FRIEND_ASK_VISIT_LOG_RTN>(STRUCT_NCS_FRIEND_ASK_VISIT_LOG{});
    EXPECT_EQ(visits.logs.back().name, "Wolf");
    // The flower log comes with the login, so he has to log in again to see it with the new name.
    veteran().logIn();
    EXPECT_EQ(veteran().last<STRUCT_NCS_ROLE_FLOWER_INFO>().log.back().name, "Wolf");
}

TEST_F(ChatServer, RivalsTalkInEachChannelAndAnswer) {
    const int rival = history(veteran(), World).back().roleId;
    veteran().forget();
    // 18 minutes pass in steps of one, and nobody but the rivals speaks. In that time each public
    // channel must be heard, no text may come twice, and nobody may whisper unasked.
    for (int minute = 0; minute < 18; ++minute) wait(60);
    std::set<int> channels;
    std::set<std::string> words;
    for (const ChatInfo& line : veteran().heard<ChatInfo>()) {
        channels.insert(line.channel);
        EXPECT_TRUE(words.insert(line.text).second) << "again: " << line.text;
    }
    EXPECT_EQ(channels, (std::set{World, Guild, CrossServer}));

    std::string before;
    for (int i = 0; i < 12; ++i) {
        EXPECT_EQ(say(veteran(), Private, "Well met", rival), chat::Sent);
        // Twelve seconds are enough for the rival's answer and also for the player's own pause, so
        // the next greeting isn't refused.
        wait(12);
        const ChatInfo answer = history(veteran(), Private).back();
        EXPECT_EQ(answer.roleId, rival);
        // exchange() stores the new answer and gives back the one before, so each answer is
        // compared with its predecessor. The first is compared with an empty string.
        EXPECT_NE(std::exchange(before, answer.text), answer.text);
    }
}

TEST_F(ChatServer, AnnouncesOnlyARareRecruit) {
    const auto announces = [&](int rarity) {
        // Takes the first hero of this rarity in the table. There must be one, since the result is
        // used without a check.
        const int heroId = firstWhere<HeroTableData>([&](const auto& hero) { return hero.rarity == rarity; })->id;
        comrade().forget();
        veteran().happen([&](server::Player& p, server::Answer& a) { server::announceRecruit(p, heroId, a); });
        // A rare recruit reaches the others twice, as a public announcement and as a line in the
        // chat, so both messages must have come.
        return comrade().ids({STRUCT_NS_ROLE_PUBLIC_TO_ROLE::message_id_, ChatInfo::message_id_}).size() == 2;
    };
    EXPECT_FALSE(announces(3));
    EXPECT_TRUE(announces(4));
    EXPECT_EQ(comrade().last<ChatInfo>().parts.front(), "Huang Zhong");
}
