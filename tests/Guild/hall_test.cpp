// The guild, as a player uses it.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleChat.h"
#include "Classes/Core/role/RoleKeys.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/ChatRules.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/chat.h"
#include "protocol/login.h"
#include "server/Profile.h"
#include "server/mail.h"
#include "stage/EditBox.h"
#include "tests/Guild/InGuild.h"

using play::reads, play::shownText, play::type, play::wait;

namespace {

// The comrade, who has no guild here, on the page where guilds are sought and founded. `join`
// types a name into the search and applies to the first guild that is left, so the text must lead
// to the right one.
struct Guildless : InGuild {
    Guildless() : InGuild("comrade") {}
    static void join(const std::string& guild) {
        type("shurukuang", guild);
        press("applyBtn");
    }
    static void found(const std::string& name, const std::string& word) {
        tap("creatBtn");
        type("shurukuangName", name);
        type("shurukuangFlag", word);
        press("chuangjianBtn");
    }
};

// The veteran in the hall of the guild that he leads.
struct Hall : InGuild {
    Hall() : InGuild("veteran") {}
    // Opens the box for officers unless it is open already, then presses one of its buttons. The
    // prefix is needed because a name like `manageBtn` is found on the page beneath, too.
    static void office(const char* button) {
        if (!shown("AssociationManage")) press("manageBtn");
        press(std::string("AssociationManage.") + button);
    }
};

// A member with just what the lists sort and show by. With 0 seconds offline he counts as present.
CSFamilyerData member(int id, int post, int level, int offline = 0) {
    return {
        .roleId = id, .post = post, .name = "Lord" + std::to_string(id), .level = level, .headId = 1, .offlineSeconds = offline};
}

}    // namespace

TEST(Worship, OnlyALeaderWhoIsAloneAtTheTopLooksDown) {
    // Asks the rule about each member in turn on behalf of `all[own]` and joins the ids that it
    // allows, so "2" means the second member alone.
    const auto allowed = [](const std::vector<CSFamilyerData>& all, size_t own) {
        std::string ids;
        for (const CSFamilyerData& other : all)
            if (guilds::Worshipable(all, all[own].roleId, all[own].level)(other)) ids += std::to_string(other.roleId);
        return ids;
    };
    using namespace GuildPost;
    // Nobody equals the leader's 90, so he may worship the next highest, the one of 80, but not
    // the one of 70.
    EXPECT_EQ(allowed({member(1, Leader, 90), member(2, Member, 80), member(3, Member, 70)}, 0), "2");
    // Another lord has 90 as well, so the leader has an equal.
    EXPECT_EQ(allowed({member(1, Leader, 90), member(2, Member, 90), member(3, Member, 70)}, 0), "2");
    // A plain member at the top gets no such exception. He may worship his leader, even at level
    // 50, but not the other member, who has 70.
    EXPECT_EQ(allowed({member(1, Leader, 50), member(2, Member, 90), member(3, Member, 70)}, 1), "1");
}

TEST_F(Guildless, PagesSearchesAndApplies) {
    EXPECT_EQ(shownText("Page"), "1/3");
    EXPECT_EQ(shownText("Name", 3), "Vermilion Bird") << "by experience, and without the closed one";
    EXPECT_FALSE(enabled("PageUp"));
    for (int i = 0; i < 2; ++i) tap("PageDown");
    EXPECT_EQ(shownText("Page"), "3/3");
    EXPECT_FALSE(enabled("PageDown"));
    // A search without a hit shows the notice and still counts one page, not "1/0".
    type("shurukuang", "Tiger");
    EXPECT_TRUE(shown("not"));
    EXPECT_EQ(shownText("Page"), "1/1");
    join("azure");
    EXPECT_TRUE(says("FAMILY_JOIN_LEVEL_ERR"));
    // The refusal is pushed by hand, because in this world a full guild can make room, as the last
    // step of the test shows.
    push(STRUCT_NS_FAMILY_JOIN_FAMILY{.result = -4});    // only players are left there
    EXPECT_TRUE(says("FAMILY_JOIN_PEOPLE_MAX"));
    // This guild decides on applications itself, so he only sees that he has applied. The next one
    // takes him at once.
    join("Old");
    EXPECT_TRUE(shown("yishenqing"));
    join("Full");
    EXPECT_EQ(shownText("associationName"), "Full House") << "one of its lords makes room";
    EXPECT_FALSE(enabled("manage"));
}

TEST_F(Hall, WhoMayNotLeaveKeepsHisTreasure) {
    // The flag is set on the client alone. The leader may not quit, so it has to survive the
    // refusal and may be cleared only when he has really left.
    role<RoleTreasureMap>().treasureWaits = true;
    mainScene().NCQuitFamily();
    wait(0.5f);
    EXPECT_TRUE(says("FAMILY_HUIZHANG_BUNENG_TUICHU"));
    EXPECT_TRUE(role<RoleTreasureMap>().treasureWaits);
}

TEST_F(Guildless, ALateListIsDrawnAndOthersNewsOpenNoHall) {
    own().guildList.clear();
    // A list comes in parts, and an empty one ends it. Until then the waiting layer stays on,
    // although a guild has arrived.
    push(STRUCT_NS_FAMILY_ASK_FAMILY_LIST{{{.guildId = 5, .name = "Latecomers"}}});
    EXPECT_TRUE(mainScene().isWaittingLayerOn());
    push(STRUCT_NS_FAMILY_ASK_FAMILY_LIST{});
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
    EXPECT_EQ(shownText("Name"), "Latecomers");
    // Guild data for somebody who isn't in the hall must leave him on the page where he is.
    push(STRUCT_NS_FAMILY_ASK_FAMILY_DATA{});
    EXPECT_TRUE(shown("AssociationLayer"));
}

TEST_F(Guildless, FindsWhatAFriendHasJustFoundedAndLosesWhatIsGone) {
    // The friend founds his guild through a line of his own, after the list on the screen was
    // loaded. It can be found only by asking the server.
    server::BareLine& his = server().bareLine("founder");
    EXPECT_EQ(his.order("level 60"), "");
    EXPECT_EQ(his.order("give 20 99999"), "");
    EXPECT_EQ(his.ask<STRUCT_NS_FAMILY_CREATE_FAMILY>(STRUCT_NC_FAMILY_CREATE_FAMILY{"Peach Owls", "梟"}).result, 0);
    type("shurukuang", "Peach");    // which he finds in the list that he has, too
    // Leaves time for the question to the server and its answer; what the client has in its own
    // list is shown in any case.
    wait(0.5f);
    EXPECT_EQ(shownText("Name", 2), "Peach Owls");
    type("shurukuang", "Owls");
    wait(0.5f);

    // The guild dissolves with its founder's departure, but it is still on the screen. Applying
    // must then explain what happened and take it off the list.
    his.send(STRUCT_NC_FAMILY_QUIT_FAMILY{});
    press("applyBtn");
    EXPECT_TRUE(says("FAMILY_GONE"));
    EXPECT_TRUE(shown("not"));
}

TEST_F(Guildless, TheGuildThatHeTouchesTakesHimThoughHeStillTypes) {
    // The place of the third button is worked out before he types, since the search will rearrange
    // the list.
    const Node& apply = play::find("applyButton", 3);
    const stage::Size size = apply.getContentSize();
    const stage::Point finger = apply.convertToWorldSpace({size.width / 2, size.height / 2});
    tap("shurukuang");
    stage::keyboard().type("Peach");
    // The finger goes down while the text is being typed and stays for a moment in which the list
    // could change. On release, the guild that was under it at the beginning must be the one that
    // takes him.
    stage::touches().began(0, finger);
    wait(0.3f);
    stage::touches().ended(0, finger);
    wait(0.5f);
    EXPECT_EQ(shownText("associationName"), "Vermilion Bird");
}

TEST_F(Guildless, OneTapLeavesWhileHeStillTypes) {
    tap("shurukuang");
    stage::keyboard().type("Old");
    // One press must both end the typing and close the page. If the field swallowed the first
    // touch, he would still be here.
    press("closeBtnClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
}

TEST_F(Guildless, FoundsAGuildAndDissolvesIt) {
    // Each row has one fault, and the key says which one must be reported. Length isn't counted in
    // bytes: the eight Chinese characters take 24 in UTF-8 and are too long, while the Cyrillic
    // name further down takes 36 and is accepted.
    const struct {
        std::string name, word;
        const char* key;
    } refused[] = {{std::string(22, 'x'), "孤", "FAMILY_NAME_LENGTH_ERR"},
                   {"刘关张赵马黄魏延", "孤", "FAMILY_NAME_LENGTH_ERR"},
                   {"Wolves", "We", "FAMILY_FLAG_ONLY_ONE"},
                   {"Old Guard", "孤", "FAMILY_NAME_HAD"},
                   {"Wolves", "龍", "FAMILY_FLAG_HAD"},
                   {"admin", "孤", "ROLE_NAME_BAD_TEXT"}};
    // Read before the refused attempts, so the difference of 200 below also proves that none of
    // them cost anything.
    const int ingots = value(RV_YUANBAO);
    for (const auto& attempt : refused) {
        found(attempt.name, attempt.word);
        EXPECT_TRUE(says(attempt.key)) << attempt.key;
    }
    found("Волки Западной Хань", "W");
    EXPECT_EQ(value(RV_YUANBAO), ingots - 200);
    EXPECT_TRUE(shown("leftDay"));
    // A guild just founded hasn't the level for these yet, so the buttons are off or name the
    // level that is needed.
    EXPECT_FALSE(enabled("juntuanzhan"));
    EXPECT_FALSE(enabled("gongfeng"));
    EXPECT_EQ(shownText("beastPKOpenNode"), "Guild level 5");
    EXPECT_FALSE(shown("worshipOpenNode")) << "members worship each other from the first day on";
    tap("storeBtn");
    EXPECT_TRUE(reads("Your guild must reach level 2"));
    look("AssociationMainLayer", 3);

    tap("memberBtn");
    press("playericonBtn");
    EXPECT_TRUE(shown("AssociationMemberInfoDetails.quitBtn"));
    EXPECT_FALSE(shown("nodeChat")) << "nobody talks to himself";
    press("AssociationMemberInfoDetails.close");
    press("quitBtnClick");
    look("AssociationMessageTip");
    press("queding");
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
    // That message is for those who were expelled; he left by his own will.
    EXPECT_FALSE(says("FAMILY_REMOVE"));
    open();
    join("Peach");
    // An hour must pass after leaving, and as some seconds of it have gone, 59 full minutes are
    // left.
    EXPECT_TRUE(reads("You may join or found a guild again in 59 min"));
    // Gives the first notice time to go, so that the second check reads the answer to the founding
    // and not the one before.
    wait(5);
    found("Wolves of Western Han", "孤");
    EXPECT_TRUE(reads("You may join or found a guild again in 59 min"));
}

TEST_F(Guildless, WhatTheOldGuildHasSaidStaysThere) {
    join("Old");
    server().bareLine("veteran").send(STRUCT_NC_FAMILY_EDIT_APPLY{Role::self()->roleId, true});
    wait(0.5f);
    server().bareLine("veteran").send(STRUCT_NCS_ROLE_CHAT_REQUEST{.channel = ChatChannel::Guild, .text = "Ours alone"});
    wait(0.5f);
    // A reference to the live map and not a copy, so the same name shows the change after he has
    // quit.
    const auto& lines = role<RoleChat>().chatMessages;
    ASSERT_EQ(lines.at(ChatChannel::Guild).back().text, "Ours alone");

    mainScene().NCQuitFamily();
    wait(0.5f);
    EXPECT_FALSE(lines.contains(ChatChannel::Guild));
}

TEST_F(Guildless, ANewMemberReadsWhatHasBeenSaidBeforeHim) {
    server::BareLine& leader = server().bareLine("veteran");
    // Said before he even applies, so he can't have heard it at the time. It has to be sent to him
    // when he is admitted.
    leader.send(STRUCT_NCS_ROLE_CHAT_REQUEST{.channel = ChatChannel::Guild, .text = "The gate opens at dawn"});
    join("Old");
    leader.send(STRUCT_NC_FAMILY_EDIT_APPLY{Role::self()->roleId, true});
    wait(0.5f);
    ASSERT_TRUE(role<RoleChat>().chatMessages.contains(ChatChannel::Guild));
    EXPECT_EQ(role<RoleChat>().chatMessages.at(ChatChannel::Guild).back().text, "The gate opens at dawn");
}

TEST_F(Hall, WhoIsExpelledWhileHeIsAwayReadsItInAMail) {
    // The id is taken while he is still there, since the expulsion must name him after he has
    // logged out.
    const int his = comrade().roleId();
    comrade().logOut();
    mainScene().request(STRUCT_NC_FAMILY_EDIT_REMOVE{his}, {.wait = true});
    wait(0.5f);
    server().bareLine("comrade").happen([](const server::Player& p, server::Answer&) {
        // Exactly one mail: none would leave him in the dark, and two would mean that the
        // expulsion was told twice.
        EXPECT_EQ(std::ranges::count(server::mailsOf(p), "You have no guild any more", &ROLE_MAIL_INFO::title), 1);
    });
}

TEST_F(Guildless, WhoIsExpelledHearsItAndStandsInTheCity) {
    server::BareLine& leader = server().bareLine("veteran");
    order("phase citywar peace");
    // He is expelled once on each of two pages, and must end in the city from both. The second
    // round applies to the guild again at once, so the hour that follows a departure of his own
    // doesn't hold here.
    for (const char* page : {"donateBtn", "homeBtn"}) {
        SCOPED_TRACE(page);
        open();
        join("Old");
        leader.send(STRUCT_NC_FAMILY_EDIT_APPLY{Role::self()->roleId, true});
        wait(0.5f);
        press(page);
        leader.send(STRUCT_NC_FAMILY_EDIT_REMOVE{Role::self()->roleId});
        wait(0.5f);
        EXPECT_TRUE(says("FAMILY_REMOVE"));
        EXPECT_EQ(mainScene().m_nLayerState, Page::City);
    }
}

TEST_F(Hall, ShowsTheGuildAndItsDots) {
    // The donation is made and three rewards are taken, and below there are no applicants, so that
    // no other reason lights a dot. What is lit in the loop comes from `flags` alone.
    STRUCT_NS_FAMILY_ASK_FAMILY_DATA data{.guild = own().guild, .donationToday = 1, .activityTaken = {1, 2, 3}};
    data.guild.common.applicantCount = 0;
    data.guild.common.exp = 150007;
    data.guild.notice.clear();
    // 66 characters is the most that a notice may have, so the page is looked at with a full one.
    for (int i = 0; i < 66; ++i) data.guild.notice += "義";
    // The names stand in the order of the flags: number `news` must light the dot of the same
    // number and no other.
    const char* dots[] = {"bubble_worship", "jiangxingtaiTips", "fubenTips", "gongfengTips", "juntuanzhanTips"};
    for (size_t news = 0; news < std::size(dots); ++news) {
        std::ranges::fill(data.flags, false);
        data.flags[news] = true;
        push(data);
        for (size_t i = 0; i < std::size(dots); ++i) EXPECT_EQ(shown(dots[i]), i == news) << dots[i];
    }
    EXPECT_FALSE(shown("nonateTips") || shown("applytips"));
    EXPECT_EQ(shownText("exp"), "Highest");
    look("AssociationMainLayer");

    userDefaults().setInt(RoleKeys::getAssociationWarMainBtnKey(), 0);    // other tests have been there today
    // The last round of the loop has left the flag of the war set. The exchange turns it into the
    // one that is shown once a day.
    std::swap(data.flags[GuildNews::War], data.flags[GuildNews::WarOnceADay]);
    data.flags[GuildNews::Campaign] = true;
    push(data);
    EXPECT_TRUE(shown("juntuanzhanTips"));
    press("juntuanzhanBtn");
    press("AssociationWarMainLayer.backBtn");
    tap("fubenBtn");
    press("ReturnClick");
    // The very same data comes again. The dots stay dark because the client remembers that he has
    // visited both pages.
    push(data);
    EXPECT_FALSE(shown("juntuanzhanTips") || shown("fubenTips"));

    // Full days are rounded up by one: 86400 seconds are one day and count as 2.
    data.warSeconds = 86400;
    push(data);
    EXPECT_EQ(shownText("leftDay"), textOf("FAMILYER_WAR_BEGIN_LEFT_DAY", 2));
}

TEST_F(Hall, TheChatGroupFollowsStatusAndPost) {
    // Status, post and the one button that should be seen, or none if the caption is empty. With
    // status 2, for example, post 0 may unbind the group while post 3 may join it.
    const std::tuple<int, int, std::string> cases[] = {{1, 0, "lblBindGroup"}, {1, 3, ""}, {2, 0, "lblUnbindGroup"},
                                                       {2, 3, "lblJoin"},      {3, 3, ""}, {3, 0, "lblUnbindGroup"}};
    EXPECT_FALSE(shown("AssociationChatGroup.all")) << "nothing is known yet";
    for (const auto& [status, post, caption] : cases) {
        // The post has to be set first, because the broadcast is what makes the page draw its
        // buttons again.
        own().guildJob = post;
        broadcast(chatGroupChanged, status);
        for (const char* name : {"lblBindGroup", "lblUnbindGroup", "lblJoin"})
            EXPECT_EQ(shown(std::string("AssociationChatGroup.") + name), name == caption) << status << post;
        EXPECT_EQ(shown("lblNoGroup"), status == 1);
    }
}

TEST_F(Hall, WorshipsUpToTheLimitAndCollectsSilver) {
    const int silver = value(RV_SILVER), coins = own().guildCoins;
    press("mobaiBtn");
    // The amount is read from the page before he collects it, so the purse is checked against what
    // he was promised.
    const int waiting = std::stoi(shownText("silvernumber"));
    press("getBtn");
    EXPECT_EQ(value(RV_SILVER), silver + waiting);
    EXPECT_FALSE(shown("bubble_worship"));
    press("mobaiBtn");
    press("getBtn");
    EXPECT_TRUE(says("FAMILY_HAD_NO_GIFTS"));
    EXPECT_EQ(shownText("time"), "3/3");
    press("gotoBtn");
    // Uses up all three worships of the day. The silver way brings 50 coins and the golden one
    // 150, in all 250.
    for (const char* way : {"silverprayBtn", "goldprayBtn", "silverprayBtn"}) {
        press("memberpray");
        press(way);
    }
    EXPECT_EQ(own().guildCoins, coins + 50 + 150 + 50);
    EXPECT_FALSE(enabled("memberpray"));
}

TEST_F(Hall, OfficersSeeWhoIsAwayAndHandOver) {
    office("manageBtn");
    using namespace GuildPost;
    // Those present come first, then those away for the shortest time. Begun hours and days count
    // as whole ones: 3599 seconds are 1 h, and 86400, a full day, are already 2 d.
    push(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{
        {member(1, Strategist, 80, 3599), member(2, Elite, 70, 86400), member(3, Member, 30)}});
    EXPECT_EQ(shownText("Time", 1), "Online");
    EXPECT_EQ(shownText("Time", 2), "Away for 1 h");
    EXPECT_EQ(shownText("Time", 3), "Away for 2 d");
    // The second row is the Strategist who has been away for an hour, hence the button that takes
    // this post from him.
    press("AssociationManageMember.playericonBtn", 2);
    EXPECT_TRUE(shown("UNjunshiBtn") && shown("jingyingBtn"));
    // Changes the post on the client alone. A Strategist may not expel another, and the client has
    // to say so itself, since the server would still see a leader.
    own().guildJob = Strategist;
    press("tichu");
    EXPECT_TRUE(says("FAMILY_JOB_ERR"));
    own().guildJob = Leader;
    press("closeBtnClick");

    // Opened anew, so that the list holds the real members again and not the three pushed ones,
    // whom the server doesn't know.
    office("manageBtn");
    press("AssociationManageMember.playericonBtn", 30);
    press("changeLeader");
    press("confirm");
    EXPECT_EQ(own().guildJob, Member);
    EXPECT_FALSE(shown("AssociationManage") || enabled("manage"));
}

TEST_F(Hall, ArrowsLeadOfficersThroughTheMembers) {
    office("manageBtn");
    std::vector<CSFamilyerData> members;
    // Levels fall from 99 to 88, which gives the twelve rows a fixed order.
    for (int id = 1; id <= 12; ++id) members.push_back(member(id, GuildPost::Member, 100 - id));
    push(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{members});
    const auto& list = dynamic_cast<const NewScrollViewV2&>(play::find("AssociationManageMember.scrollview"));
    // How many rows are hidden above the view. At the top the offset equals the smallest one and
    // the result is 0; otherwise the distance is divided by the height of one row, a twelfth of
    // the content.
    const auto rowsAbove = [&] {
        return (list.getContentOffset().y - list.minContainerOffset().y) * float(members.size()) / list.getContentSize().height;
    };
    const auto leads = [](const char* arrow) { return enabled(std::string("AssociationManageMember.") + arrow); };
    EXPECT_TRUE(!leads("PageUp") && leads("PageDown"));
    press("AssociationManageMember.PageDown");
    EXPECT_NEAR(rowsAbove(), 5, 0.01);
    // The list is sent again after each change by an officer. It must not jump back to the top
    // while he works in it.
    push(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{members});
    EXPECT_NEAR(rowsAbove(), 5, 0.01) << "somebody has been appointed";
    press("AssociationManageMember.PageDown");
    EXPECT_TRUE(leads("PageUp") && !leads("PageDown"));
    press("AssociationManageMember.PageUp");
    // An empty list leaves nothing to scroll, and neither arrow may stay on from the state before.
    push(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{});
    EXPECT_FALSE(leads("PageUp") || leads("PageDown")) << "nobody is left";
}

TEST_F(Hall, ANoticeThatWasOnlyReadIsNotWritten) {
    server::BareLine& his = comrade();
    // Makes the comrade an officer directly in the world, since writing a notice needs a post.
    his.happen(
        [](server::Player& p, server::Answer& a) { toChange(*guildOf(p), a).members.at(p.id).post = GuildPost::Strategist; });
    // The editor opens with the old notice. The comrade then writes a new one, and saving the
    // untouched old text must not undo it.
    office("publishNoticeBtn");
    EXPECT_EQ(his.ask<STRUCT_NS_FAMILY_EDIT_PUBLIC>(STRUCT_NC_FAMILY_EDIT_PUBLIC{"Feast tonight"}).result, 0);
    wait(0.5f);
    press("saveBtn");
    EXPECT_EQ(own().guild.notice, "Feast tonight");
}

TEST_F(Hall, WhoIsWorshippedWhileHeReadsIsToldAllThatHeGets) {
    const auto worship = [&] {
        const STRUCT_NC_FAMILY_FANS ask{Role::self()->roleId, true};
        EXPECT_EQ(comrade().ask<STRUCT_NS_FAMILY_FANS>(ask).result, 0);
    };
    // Once before the page opens and once after, so that the number on the page is too low when he
    // collects. The message must name what the purse really gained.
    worship();
    press("mobaiBtn");
    worship();
    const int before = value(RV_SILVER);
    press("getBtn");
    EXPECT_GT(value(RV_SILVER), before);
    EXPECT_TRUE(reads(textOf("FAMILY_TAKE_FANS", value(RV_SILVER) - before)));
}

TEST_F(Hall, WhoBecomesLeaderIsTold) {
    server::BareLine& his = comrade();
    mainScene().request(STRUCT_NC_FAMILY_EDIT_JOB{his.roleId(), GuildPost::Leader});
    wait(0.5f);
    // Checked first, as there would be no last mail to read from an empty list.
    ASSERT_FALSE(his.heard<STRUCT_NS_ROLE_MAIL_ADD>().empty());
    EXPECT_EQ(his.last<STRUCT_NS_ROLE_MAIL_ADD>().mail.title, "Your guild is yours to lead");
}

TEST_F(Hall, SettingsNoticeNameAndFlag) {
    office("setBtn");
    for (int i = 0; i < 9; ++i) tap("leftGrade");
    tap("rightType");
    tap("rightType");
    press("guanbi");
    EXPECT_EQ(own().guild.common.joinLevel, 12);
    EXPECT_EQ(own().guild.common.joinMode, JoinMode::Closed);

    office("publishNoticeBtn");
    // Four characters more than the limit; the field cuts the text instead of refusing it.
    type("shurukuangname", std::string(70, 'n'));
    EXPECT_EQ(shownText("WordNum"), "66/66");
    press("saveBtn");
    EXPECT_EQ(shownText("publish"), std::string(66, 'n'));
    // A notice of full length is opened and saved without a change, and must come back neither cut
    // nor emptied.
    office("publishNoticeBtn");
    EXPECT_EQ(shownText("WordNum"), "66/66");
    press("saveBtn");
    EXPECT_EQ(shownText("publish"), std::string(66, 'n')) << "he has changed nothing";

    // Remembered for the last line of the test: the first change of the flag and the first change
    // of the name are free, so no ingots may be missing.
    const int ingots = value(RV_YUANBAO);
    office("changeFlagBtn");
    EXPECT_TRUE(shown("free"));
    type("shurukuang", "老");
    press("OkClick");
    EXPECT_EQ(shownText("AssociationMain.flagWord"), "老");
    office("changeFlagBtn");
    // The second change comes too soon and would cost 500. The notice names the full seven days
    // that he has to wait.
    type("shurukuang", "新");
    press("OkClick");
    EXPECT_TRUE(reads(textOf("FAMILY_CHANGE_NAME_TIME", 7, 0)));
    EXPECT_EQ(shownText("goldNumber"), "500");
    press("CancelClick");
    office("changeNameBtn");
    // The name belongs to another guild. A refusal must not use up the free change, as the next
    // attempt shows.
    type("shurukuang", "Red Cliffs");
    press("OkClick");
    EXPECT_TRUE(says("FAMILY_NAME_AGAIN"));
    type("shurukuang", "New Guard");
    press("OkClick");
    EXPECT_EQ(shownText("associationName"), "New Guard");
    EXPECT_EQ(value(RV_YUANBAO), ingots);
}

TEST_F(Hall, TheLogTellsEventsUnderTheirDates) {
    press("logBtn");
    look("AssociationLog");
    EXPECT_EQ(shownText("timeri", 4), "4");
    // The hour is rounded down and ten are taken off, because the tests' day stands at ten
    // o'clock. The events below lie just before and just after this midnight.
    const int midnight = int(TimeOffSetManager::getServerUTCSecond()) / 3600 * 3600 - 10 * 3600;
    // The newest comes first and each day gets its own date, so today's 7 stands before
    // yesterday's 6 and the promotion is fourth, at 23:59. The last two events come without
    // arguments and still must not break the page. The "1" of the promotion is a post and is shown
    // by its name.
    push(STRUCT_NS_FAMILY_ASK_LOG{{{midnight - 60, GuildEvent::Promoted, {longName, "1"}},
                                   {midnight + 60, GuildEvent::NameChanged, {std::string(21, 'M')}},
                                   {midnight + 90, 13, {}},
                                   {midnight + 99, GuildEvent::MemberRenamed, {}}}});
    EXPECT_EQ(shownText("timeri", 1) + shownText("timeri", 2), "76");
    EXPECT_EQ(shownText("logTime", 4), "23:59");
    EXPECT_TRUE(reads("Strategist"));
}

TEST_F(Hall, TheThirdOnTheStageBringsTheShowAndThePay) {
    const int silver = value(RV_SILVER), coins = own().guildCoins;
    press("jiangxingtaiBtn");
    EXPECT_EQ(shownText("loginTimes"), "3/3");
    // What the page promises is read before he joins, and must arrive in full.
    const int promised = std::stoi(shownText("AssociationLogin.lblGold"));
    press("joinClick");
    // While the show is on it can't be closed. The pay doesn't wait for the end of it.
    EXPECT_FALSE(shown("AssociationLogin.CloseBtn"));
    EXPECT_EQ(value(RV_SILVER), silver + promised);
    EXPECT_EQ(own().guildCoins, coins + 100);
    wait(1.5f);
    EXPECT_TRUE(shown("ccbEffect"));
    wait(2.5f);
    EXPECT_EQ(shownText("loginTimes"), "2/3");

    // On the second stage he is the first to come, so there is neither a show nor pay yet.
    press("joinClick", 2);
    wait(2);
    EXPECT_FALSE(shown("ccbEffect")) << "he stands alone";
    press("AssociationLogin.CloseBtn");
    // In three minutes two others join him and the round is complete. The pay reaches him although
    // he has closed the page.
    order("skip 3m");
    EXPECT_EQ(own().guildCoins, coins + 200) << "two lords have come";
}

TEST_F(Hall, OneDonationADayUntilMidnight) {
    // Sets the guild up on the server to be 120 short of what the donation brings it to, with
    // nothing gained today and activity too low for the first chest. `tellGuild` then sends this
    // to the client, which would go on showing the old numbers.
    server().happen([](server::Player& p, server::Answer& a) {
        server::Guild& guild = toChange(*guildOf(p), a);
        guild.exp = 41950;
        guild.activity = guild.expGains = {};
        guild.activity.add(20);
        tellGuild(p, a);
    });
    press("donateBtn");
    // The chest can't be opened yet, so pressing it only shows what it holds.
    press("item1_btn");
    EXPECT_TRUE(shown("AssociationBeastRewardCheck"));
    mainScene().enterAssociationDonateLayer();
    tap("donate_btn3");
    wait(2);
    EXPECT_EQ(shownText("BagGiftOpenInfoCCB.num", 3), "50");
    press("OK");
    // The donation brings 120 experience, from 41950 to 42070, which reaches level 7. The same 120
    // stand against the day's limit of 2200.
    EXPECT_EQ(shownText("lv"), "7");
    EXPECT_EQ(shownText("daymaxexp_txt"), "120/2200");
    EXPECT_FALSE(enabled("donate_btn1"));
    const int coins = own().guildCoins;
    // The donation has also raised the activity, so the same button now opens the chest.
    press("item1_btn");
    EXPECT_EQ(own().guildCoins, coins + 50);
    wait(1);
    press("OK");
    EXPECT_TRUE(shown("itemgot_img1"));

    // The message of midnight gives the donation and the chest back and sets the activity to 0,
    // without the page being opened again.
    push(STRUCT_NS_ROLE_SERVER_ZERO{});
    EXPECT_TRUE(enabled("donate_btn1") && shown("item1_btn"));
    EXPECT_EQ(shownText("active_txt"), "0");
}

TEST_F(Hall, AChestThatHeOpensAtOnceHidesNothingOfTheDonation) {
    server().happen([](server::Player& p, server::Answer& a) {
        // With this much activity the chest can be opened at once, before the donation has shown
        // its gains.
        toChange(*guildOf(p), a).activity.add(100);
        tellGuild(p, a);
    });
    press("donateBtn");
    tap("donate_btn1");
    wait(0.2f);
    // Two rewards are now due almost together. They must be shown one after the other, and closing
    // the first must bring the second.
    tap("item1_btn");
    wait(2);
    EXPECT_TRUE(shown("itemgot_img1") && !reads("Guild Experience")) << "first what the chest holds";
    press("BagGiftOpenInfo.OK", 1, 2);
    EXPECT_TRUE(reads("Guild Experience"));
}

TEST_F(Hall, ADonationSaysWhenTheDaysExperienceIsFull) {
    server().happen([](server::Player& p, server::Answer& a) {
        server::Guild& guild = toChange(*guildOf(p), a);
        // Fills the day's allowance exactly, so the donation's experience has nowhere to go and he
        // must be told.
        guild.expGains.add(guild.level().dailyExp);
        tellGuild(p, a);
    });
    press("donateBtn");
    press("donate_btn1");
    EXPECT_TRUE(says("FAMILY_DONATE_EXP_FULL"));
}

TEST_F(Hall, MidnightGivesBackDonationWorshipsAndRounds) {
    press("jiangxingtaiBtn");
    press("joinClick");
    wait(4);
    EXPECT_EQ(shownText("loginTimes"), "2/3");
    // From ten o'clock 14 hours lead just to midnight, and the open page must show the new rounds
    // by itself.
    order("skip 14h");
    play::wait(0.5f);
    EXPECT_EQ(shownText("loginTimes"), "3/3") << "while he looks";
    // Uses a round, a worship and a donation on the new day, so that each of the three has
    // something to get back at the next midnight.
    press("joinClick");
    wait(4);
    press("AssociationLogin.CloseBtn");
    press("memberBtn");
    press("memberpray");
    press("silverprayBtn");
    press("homeBtn");
    press("donateBtn");
    tap("donate_btn1");
    wait(2);
    press("OK");

    order("skip 1d");
    EXPECT_EQ(own().worshipsDone, 0);
    tap("donate_btn1");
    // Only the 20 of this donation count. Had yesterday's gain stayed, the number would be higher.
    EXPECT_EQ(shownText("daymaxexp_txt"), "20/1800");
    open();
    press("jiangxingtaiBtn");
    EXPECT_EQ(shownText("loginTimes"), "3/3");
}

TEST_F(Hall, SciencesRaiseThePowerOnBothSidesUpToTheCap) {
    order("guildexp 1000");
    const int power = Role::self()->getFightPoint();
    press("sienceBtn");
    // One tap more than the guild's level allows: the science stops at 4 and the rest is refused.
    for (int i = 0; i < 5; ++i) tap("OnLvupBtnClick");
    EXPECT_TRUE(says("FAMILY_SCIENCE_MAX_LEVEL"));
    EXPECT_EQ(shownText("lv"), "Lv. 4");
    tap("hit_btn");
    tap("OnLvupBtnClick");
    EXPECT_EQ(shownText("percent", 5), "+0.30%");
    EXPECT_GT(Role::self()->getFightPoint(), power);
    // Counted from before the first tap, so the label has to add up the gains of both sciences.
    EXPECT_EQ(shownText("forceadd_txt"), textOf("FIGHT_POINT_INCREASE", Role::self()->getFightPoint() - power));
    int onServer = 0;
    // Client and server each work out the power for themselves. If a science counted on one side
    // alone, the two numbers would part here.
    server().happen([&](server::Player& p, server::Answer&) { onServer = powerOf(p); });
    EXPECT_EQ(onServer, Role::self()->getFightPoint());
    push(NS_ROLE_FAMILY_JUNTUANBI_CHANGE_RESPON{77});
    EXPECT_EQ(shownText("cionTotal_txt"), "77");
}

TEST_F(Hall, TheMallSellsForItsPricesAndRefreshesUpToTheLimit) {
    press("storeBtn");
    // Guild coins, silver and ingots, in the order in which the goods are sold, so that a purchase
    // can be compared with all three at once.
    const auto purse = [] { return std::array{own().guildCoins, value(RV_SILVER), value(RV_YUANBAO)}; };
    for (size_t sold = 0; sold < 6; ++sold) {    // two for each currency, in the order of the purse
        auto expected = purse();
        // `sold / 2` gives 0, 0, 1, 1, 2, 2 and so the currency of the next article. Its price is
        // read before each purchase, because what is sold leaves the list and another takes the
        // first place.
        expected[sold / 2] -= std::stoi(shownText("Price"));
        tap("BuyBtn");
        EXPECT_EQ(purse(), expected);
    }
    EXPECT_TRUE(shown("noItemsTip"));
    EXPECT_EQ(shownText("currentXingyunzhi"), "130%");

    order("value 6 0");
    for (int i = 0; i < 2; ++i) {    // what VIP 0 allows
        press("menuCallbackRefreshExchange");
        press("OKButton");
        EXPECT_TRUE(shown("item6"));
    }
    press("menuCallbackRefreshExchange");
    EXPECT_TRUE(shown("Mall_VIPLow_tip"));
    // The client refuses the third refresh without asking, so the server is asked directly to show
    // that it keeps the same limit.
    EXPECT_NE(server().bareLine("veteran").ask<STRUCT_NS_FAMILY_REFRESH_MALL_DATA>(STRUCT_NC_FAMILY_REFRESH_MALL_DATA{}).result,
              0);
}

TEST_F(Hall, TheRankingKeepsAHundredInEachOrder) {
    press("rankBtn");
    EXPECT_EQ(shownText("own.AssociationName"), "Old Guard");
    STRUCT_NS_FAMILY_ASK_RANK ranking{.expRank = 149, .powerRank = 7, .weekExpRank = -1};
    // The last two numbers are the power, which falls with `i`, and the week's experience, which
    // is highest for 149 and 0 for 150. Each of the three orders therefore has another guild or
    // another end of the list on top.
    for (int i = 1; i <= 150; ++i) ranking.guilds.push_back({i, "G" + std::to_string(i), "旗", i, 1, -i, i % 150});
    // The first guild becomes his own: last by experience, first by power and, with 1, nearly last
    // in the week.
    ranking.guilds[0].guildId = own().guild.common.guildId;
    ranking.own = ranking.guilds[0];
    push(ranking);
    EXPECT_EQ(shownText("list.AssociationName"), "G150");
    // He isn't among the hundred that are kept, so the rank sent with the answer is used. It
    // counts from 0, and 149 is shown as 150.
    EXPECT_EQ(shownText("own.AssociationRank"), "150");
    tap("PageDown");
    EXPECT_EQ(shownText("Page"), "2/10");
    tap("ATKRank");
    EXPECT_EQ(shownText("Page"), "1/10");
    // Here he is in the list and his place there counts: 1, although `powerRank` was sent as 7.
    // Changing the order also leads back to the first page.
    EXPECT_EQ(shownText("own.AssociationRank"), "1");
    tap("ActiveRank");
    EXPECT_EQ(shownText("list.AssociationName"), "G149");
    // Place 149 of the week is beyond the hundred, and the -1 that was sent means that he has no
    // rank.
    EXPECT_EQ(shownText("own.AssociationRank"), "No rank");
}

TEST_F(Hall, HasRoomForTheLongestTexts) {
    CSFamilyerData great{.roleId = 1, .post = GuildPost::Strategist, .contribution = 999999, .name = longName, .level = highest};
    great.power = great.offlineSeconds = muchMoney;
    great.headId = great.titleId = 1;
    great.heroIds.assign(9, 25001);
    // Opens a screen by its button, pushes the answers that fill it, if there are some, and looks
    // at it. The push has to follow the press, or the server's own answer would replace it.
    const auto lookAt = [&](const char* button, const char* screen, const auto&... pushed) {
        press(button);
        (push(pushed), ...);
        look(screen, 0);
    };
    lookAt("memberBtn", "AssociationMainLayer", STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{{great}});
    lookAt("playericonBtn", "AssociationMemberInfoDetails");
    open();
    press("manageBtn");
    lookAt("AssociationManage.manageBtn", "AssociationManageMember", STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{{great}});
    lookAt("AssociationManageMember.playericonBtn", "AssociationManageMemberDetails");
    const std::pair<const char*, const char*> places[] = {{"donateBtn", "AssociationDonateLayer"},
                                                          {"sienceBtn", "AssociationSienceLayer"},
                                                          {"storeBtn", "AssociationBattleMall"},
                                                          {"jiangxingtaiBtn", "AssociationLogin"}};
    // Each of these is reached from the hall, so the hall is opened again before the next.
    for (const auto& [button, screen] : places) {
        open();
        lookAt(button, screen);
    }
}

// Whoever lacks the ingots is asked whether he wants to buy some.
TEST_F(Hall, AQuestionTakesNobodysText) {
    // Takes his ingots away, so that sending the mail leads to the question instead.
    order("value 3 0");
    mainScene().enterAssociationMail();
    wait(0.6f);
    type("AssociationManageMail.shurukuangname", "We meet at dawn");
    press("AssociationManageMail.saveBtn");
    ASSERT_TRUE(shown("CommonConsumeTip"));
    // When the question is refused, the page beneath must still be there with the text that he
    // typed, or he would have to write it again.
    press("CancelButton");
    EXPECT_TRUE(shown("AssociationManageMail"));
    EXPECT_TRUE(reads("We meet at dawn"));
}
