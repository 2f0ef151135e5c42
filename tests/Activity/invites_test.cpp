// Events among friends: envelopes, invitations, shares, and the welcome for players who come back.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "protocol/chat.h"
#include "protocol/friend.h"
#include "protocol/offer.h"
#include "protocol/returning.h"
#include "protocol/signin.h"
#include "server/BareLine.h"
#include "server/heroes.h"
#include "stage/EditBox.h"

using Invites = Events;

static constexpr int envelopeEvent = 752032, inviteEvent = 752042, codeEvent = 752043, gratitude = 752029, heroesReturn = 341,
                     shares = 752055, monthSign = 752026;

// The reference leads to the live record, so each call shows what the latest push from the server
// has left there. Copy a value to compare it with a later one.
static const STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE& envelopes() { return role<RoleRechargeEvents>().redEnvelope; }

// ================================================================ Envelopes

TEST_F(Invites, AnEnvelopeGoesToAFriendAndOneComesBack) {
    // The friend is a second player without a screen, whose requests and answers the test handles
    // directly. Both sides ask for the friendship before anything is sent.
    server::BareLine& friendly = server().bareLine("Ma Chao");
    friendly.logIn();
    mainScene().NCAddFriend(friendly.roleId());
    friendly.send(STRUCT_NC_FRIEND_ADD_FRIEDN{Role::self()->roleId});
    open(envelopeEvent);
    toHub();
    tap("ActivityChooseCCB.SendRedPacket");
    tap("Activity_RedPacket.send");
    EXPECT_TRUE(says("RED_ENVELOPE_SEND_NO_COUNT"));
    recharge(pay30);    // passes two thresholds
    EXPECT_EQ(text("RedPacketCount"), "3");

    tap("Activity_RedPacket.send");
    tap("Activity_RedPacket_FriendInfo.SendRedPacket");
    tap("NewEditBox");
    // The field already holds a greeting and the typing is added to its end, which is why the
    // message is later expected to end with "! And health!".
    stage::keyboard().type(" And health!");
    tap("SendRed");    // without a return
    EXPECT_TRUE(says("RED_ENVELOPE_SEND_SUCCEED"));
    EXPECT_TRUE(shown("SentRedPacket"));
    const auto news = friendly.last<STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE>();
    ASSERT_EQ(news.received.size(), 1u);
    EXPECT_EQ(news.received[0].name, Role::self()->name);
    EXPECT_TRUE(news.received[0].message.ends_with("! And health!")) << news.received[0].message;
    const auto opened =
        friendly.ask<STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE>(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST{});
    EXPECT_TRUE(opened.gold >= 10 && opened.gold <= 100);
    // His only envelope was opened by the request before, so a second one gets the result 1 and no
    // gold.
    EXPECT_EQ(friendly.ask<STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_RESPONSE>(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST{})
                  .result,
              1);

    // The friend has to pay first to have an envelope to send. An empty answer means that the
    // order was carried out.
    EXPECT_EQ(friendly.order("pay 5"), "");
    friendly.send(STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_REQUEST{Role::self()->roleId, "Thanks!"});
    play::wait(0.5f);
    tap("closeBtn");
    play::wait(0.5f);
    tap("Activity_RedPacket_Effect.click");
    EXPECT_EQ(text("lblMessage"), "Thanks!");
    // The gold shown isn't known beforehand, so it is checked against the growth of the purse,
    // whose old value must be read before the envelope opens.
    const int before = value(RV_YUANBAO);
    tap("OpenRedPacketClick");
    play::wait(1.5f);
    EXPECT_EQ(text("GetJBCount"), std::to_string(value(RV_YUANBAO) - before));
    // The player has already sent this friend one, so the offer to send one back is turned down.
    tap("menuCallbackSend");
    EXPECT_TRUE(says("RED_ENVELOPE_ALREADY_SENT"));
}

TEST_F(Invites, TheDotOfTheEnvelopesGoesWithThem) {
    // A lambda rather than a value, so that each use reads the flag afresh after the event has
    // opened or closed.
    const auto dot = [] { return Role::self()->hasActivityNotification(HubEntry::RedEnvelopes); };
    open(envelopeEvent);
    play::wait(1);
    EXPECT_TRUE(dot());
    close(envelopeEvent);
    play::wait(1);
    EXPECT_FALSE(dot());
}

TEST_F(Invites, TheServerChecksWhoGetsAnEnvelope) {
    server::BareLine& stranger = server().bareLine("Ma Chao");
    stranger.logIn();
    // The request goes straight to the server and so avoids whatever the page would refuse by
    // itself.
    const auto send = [&](int to, const std::string& message) {
        mainScene().request(STRUCT_NCS_ACTIVITY_SEND_RED_ENVELOPE_REQUEST{to, message});
        play::wait(0.3f);
    };
    open(envelopeEvent);
    recharge(pay30);
    toHub();
    tap("ActivityChooseCCB.SendRedPacket");
    // Someone who isn't a friend, the player himself, and two numbers that belong to nobody all
    // get the same answer.
    for (const int to : {stranger.roleId(), Role::self()->roleId, 0, -1}) {
        send(to, "Hello");
        EXPECT_TRUE(says("RED_ENVELOPE_NOENTRY")) << to;
    }
    mainScene().NCAddFriend(stranger.roleId());
    play::wait(0.3f);
    // A message may have 50 characters. With 51 nothing is sent and all three envelopes remain.
    send(stranger.roleId(), std::string(51, 'x'));
    EXPECT_EQ(envelopes().sendable, 3);
    stranger.ask<STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE>(
        STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_REQUEST{Role::self()->roleId, "", true});
    // Being blocked doesn't stop the envelope, only its text: the friend receives it with an empty
    // message and it is used up.
    send(stranger.roleId(), std::string(50, 'x'));
    EXPECT_EQ(stranger.last<STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE>().received.back().message, "") << "he has blocked him";
    // A second envelope to the same friend is refused, so of three envelopes two remain and one
    // counts as sent.
    send(stranger.roleId(), "Again");
    EXPECT_EQ(envelopes().sendable, 2);
    EXPECT_EQ(envelopes().totalSent, 1);
}

TEST_F(Invites, NewEnvelopesShineAtTheNextVisitOnly) {
    open(envelopeEvent);
    recharge(pay6);
    // The payment brings one envelope. On the first visit the count starts at the old 0 and
    // reaches 1 within two seconds, with the light and the added number shown. The second visit
    // starts at 1 with neither.
    for (const bool first : {true, false}) {
        mainScene().enterMainPage();
        play::wait(0.5f);
        toHub();
        tap("ActivityChooseCCB.SendRedPacket");
        EXPECT_EQ(shown("CZLight"), first);
        EXPECT_FALSE(shown("JBLight"));
        EXPECT_EQ(shown("lblAddCount"), first);
        EXPECT_EQ(text("RedPacketCount"), first ? "0" : "1");
        play::wait(2);
        EXPECT_EQ(text("RedPacketCount"), "1");
    }
}

TEST_F(Invites, AnyNumbersCanBeShown) {
    open(envelopeEvent);
    order(format("event open %d 30d", monthSign));
    for (const char* page : {"ActivityChooseCCB.SendRedPacket", "qiandao"}) {
        mainScene().enterMainPage();
        play::wait(0.5f);
        toHub();
        tap(page);
        // The extreme values are pushed while each page is open, and both records go to both
        // pages. Nothing is compared: the test holds if the pages can draw such numbers at all.
        for (const int n : {INT_MIN, INT_MAX}) {
            server().push(
                STRUCT_NS_ACTIVITY_SYNC_RED_ENVELOPE{.sendable = n, .receivedCount = n, .goldSpent = n, .recharged = n});
            server().push(STRUCT_NS_AVTIVITY_SIGNIN_ROLE_INFO{{.period = 1, .currentDay = n}});
            play::wait(0.3f);
        }
    }
}

TEST_F(Invites, UnopenedEnvelopesComeByMail) {
    logInAgain("veteran");
    order(format("event open %d 10d", envelopeEvent));
    EXPECT_EQ(envelopes().received.size(), 2u) << "from simulated friends";
    order("skip 1d");
    EXPECT_EQ(envelopes().received.size(), 4u);
    // At two a day the four would grow to ten in three days, but the simulated friends stop at
    // six.
    for (int day = 0; day < 3; ++day) order("skip 1d");
    EXPECT_EQ(envelopes().received.size(), 6u) << "they leave room for real friends";
    // Counted before the event closes, so the check shows that all the unopened envelopes arrive
    // in a single mail.
    const size_t mails = Role::self()->mails.size();
    close(envelopeEvent);
    EXPECT_EQ(Role::self()->mails.size(), mails + 1);
}

// ================================================================ Invitations

TEST_F(Invites, ACodePaysBothSides) {
    server::BareLine& host = server().bareLine("Ma Chao");
    host.logIn();
    open(inviteEvent);
    open(codeEvent);
    const std::string code = host.ask<STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI>(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI{}).ownCode;
    EXPECT_EQ(code.size(), 8u);
    // Asking again must not make a new code, since guests may already have been given the first.
    EXPECT_EQ(host.ask<STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI>(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI{}).ownCode, code);

    toHub();
    tap("ActivityCodeAccept");
    tap("useBtn");
    EXPECT_TRUE(says("INPUT_CODE_EMPTY"));
    // This goes past the page, so the refusal of a second use must come from the server.
    const auto enterCode = [&](const std::string& text) {
        mainScene().request(STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY{text});
        play::wait(0.3f);
    };
    play::type("NewEditBox", "xyz");
    tap("useBtn");
    EXPECT_TRUE(play::reads(StringManager::getErrorCodeDec(27)));
    std::string small = code;
    // The shift turns 'A' to 'a' and works for capital letters only, so it relies on codes having
    // nothing else. The server must accept the code in small letters too.
    for (char& letter : small) letter = char(letter - 'A' + 'a');
    play::type("NewEditBox", small);
    tap("useBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(text("addactivitycodename"), "Ma Chao");
    enterCode(code);
    EXPECT_FALSE(gotAGift());

    const auto list = host.ask<STRUCT_NS_ACTIVITY_GET_HEROSINVITE_LIST>(STRUCT_NC_ACTIVITY_GET_HEROSINVITE_LIST{});
    ASSERT_EQ(list.roles.size(), 1u);
    EXPECT_EQ(list.roles[0].level, 60);
    const auto take = [&](int tier) {
        return host.ask<STRUCT_NS_ACTIVITY_GET_HEROSINVITE_REWARD>(STRUCT_NC_ACTIVITY_GET_HEROSINVITE_REWARD{tier}).result;
    };
    // With one guest the first tier pays once. The third is refused with -4 for want of a second
    // guest, and a tier that doesn't exist is refused as well.
    EXPECT_EQ(take(1), 0);
    EXPECT_NE(take(1), 0) << "twice";
    EXPECT_EQ(take(3), -4) << "it needs two guests";
    EXPECT_NE(take(99), 0);
}

TEST_F(Invites, GuestsComeAndGrow) {
    open(inviteEvent);
    order(format("event open %d 7d", shares));
    toHub();
    tap("ActivityCode");
    const std::string own = text("Code");
    // His own code must not make him his own guest: after two days the count is two, one guest for
    // each day.
    mainScene().request(STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY{own});
    order("skip 1d");
    order("skip 1d");
    EXPECT_EQ(text("ActivationCodeSendTopInfo.TXT"), "Guests so far: 2") << "he still looks at the page";
    tap("wholistBtn");
    EXPECT_EQ(count("heroName"), 2);
    EXPECT_EQ(role<RoleEvents>().activityBlock.shareCount, 2) << "guests count as shares";
    // Cuts off the prefix, so "Lv. 45" gives 45. Rows count from 1, and std::stoi throws if no
    // number follows.
    const auto level = [](int row) { return std::stoi(text("heroLevel", row).substr(strlen("Lv. "))); };
    EXPECT_GT(level(1), level(2)) << "the highest first";
    tap("ActivationCodeAcceptList.close");
    play::wait(0.5f);
    // Two guests have come, but the first tier shows no more than the one it asks for.
    EXPECT_EQ(text("prog", 1), "1/1");
    tap("get", 1);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(count("ActivationCodeSendItem.taken"), 1);
    tap("copyshareBtn");
    EXPECT_TRUE(shown("ShareLayer"));
}

// ================================================================ Shares, and who comes back

TEST_F(Invites, SharesArePaidInTiers) {
    open(shares);
    toHub();
    tap("Share");
    EXPECT_FALSE(enabled("lingquBtn"));
    mainScene().enterShareLayer();
    play::wait(0.5f);
    tap("miZone");
    tap("menuCallbackClose");
    play::wait(0.5f);
    EXPECT_EQ(text("ShareCount"), "1");
    EXPECT_EQ(text("nextNeedCount"), "2");
    // The two quick taps must end in one gift. After that the first tier is asked for again
    // without the button, and that has to fail too.
    play::tapTwice("lingquBtn");
    EXPECT_TRUE(gotAGift());
    mainScene().request(STRUCT_NCS_GET_SHARE_REWARD{1});
    EXPECT_FALSE(gotAGift());
    EXPECT_TRUE(says("Activity_ALLMalesReturn_GetGiftFail"));
}

TEST_F(Invites, WhatSharesHaveEarnedIsNotLostWithTheirEvent) {
    open(shares);
    // The share is reported but its gift is never claimed, so closing the event has to send it by
    // mail.
    mainScene().NCSRoleShareSuccess();
    play::wait(0.5f);
    close(shares);
    // The mails are ordered by key, and the last one is taken as the newest.
    EXPECT_EQ(Role::self()->mails.rbegin()->second.title, "Share the Joy");
}

TEST_F(Invites, WhoWasNeverAwayHearsOfNoWelcome) {
    open(gratitude);
    open(heroesReturn);
    // The events have been opened on the server, yet for a player who wasn't away they must not
    // count as open.
    EXPECT_FALSE(Role::self()->activities.checkActivityOpenByid(gratitude));
    EXPECT_FALSE(Role::self()->activities.checkActivityOpenByid(heroesReturn));
    // The absence is made by logging out first and letting the two days pass before the next
    // login. With the player still logged in, the skipped days wouldn't be an absence.
    mainScene().dealLoginOut();
    play::wait(0.2f);
    order("skip 2d");
    enter("comrade");
    EXPECT_TRUE(Role::self()->activities.checkActivityOpenByid(gratitude));
    EXPECT_TRUE(Role::self()->activities.checkActivityOpenByid(heroesReturn));
}

TEST_F(Invites, WhoSharesHisStoryGetsHisGift) {
    logInAgain("veteran");
    open(gratitude);
    open(shares);
    toHub();
    tap("gratitude");
    play::wait(0.3f);
    EXPECT_TRUE(shown("Activity_gratitudeComic"));
    play::wait(2);
    EXPECT_EQ(play::shownText("Day"), "3") << "from Sunday to Wednesday";
    // The comic starts at its first page, so three taps lead to the fourth. Each follows a pause
    // that gives the page time to appear. The third page names a campaign, which has to be one
    // from the table.
    for (int page = 2; page <= 4; ++page) {
        play::wait(2);
        tap("next");
        if (page == 3) EXPECT_TRUE(firstWhere(&PveCampaignTableData::name, text("Pve"))) << text("Pve");
    }
    play::wait(2);
    tap("CancelButton");
    play::wait(0.5f);
    // The gift is tried before anything is shared, to see that it is refused and that the player
    // is told to share.
    tap("buy");
    EXPECT_TRUE(says("MASTER_FLAG_SHARE"));
    tap("share");
    // Two ways of sharing on the same day, which must still count as one share further down.
    for (const char* with : {"miFriend", "miZone"}) tap(with);
    tap("menuCallbackClose");
    play::wait(0.5f);
    tap("buy");
    EXPECT_TRUE(gotAGift());
    EXPECT_FALSE(enabled("buy"));
    EXPECT_EQ(role<RoleEvents>().activityBlock.shareCount, 1) << "one a day";
    // The page is left and entered again, because only a new visit shows whether the comic is
    // skipped.
    mainScene().enterMainPage();
    play::wait(0.5f);
    toHub();
    tap("gratitude");
    play::wait(0.3f);
    EXPECT_TRUE(shown("Activity_gratitudeGift") && !shown("Activity_gratitudeComic")) << "he has seen it";
}

TEST_F(Invites, TheWelcomeHasFivePages) {
    logInAgain("veteran");
    open(heroesReturn);
    toHub();
    tap("AllMalesReturn");
    EXPECT_EQ(text("dayNum"), "3");
    // The second tap must not spoil the success of the first, and the button is disabled
    // afterwards until the next day.
    play::tapTwice("claimBtn");
    EXPECT_TRUE(says("Activity_ALLMalesReturn_GetGiftOK"));
    EXPECT_FALSE(enabled("claimBtn"));
    order("skip 1d");
    play::wait(0.5f);
    EXPECT_TRUE(enabled("claimBtn")) << "the open page has heard of the new day";
    EXPECT_TRUE(shown("tips2"));
    tap("tabs2");
    tap("tabs3");
    EXPECT_FALSE(shown("tips2")) << "he has looked at it";
    // The payment leads to the page of recharge gifts although another tab was tapped last. It is
    // enough for the first row but not for the third.
    recharge(pay6);
    EXPECT_TRUE(shown("rechargeGiftInfo")) << "whichever tab is marked";
    EXPECT_TRUE(enabled("Activity_AllMalesReturnRechargeGift.claimBtn", 1));
    EXPECT_FALSE(enabled("Activity_AllMalesReturnRechargeGift.claimBtn", 3));
    tap("Activity_AllMalesReturnRechargeGift.claimBtn", 1);
    EXPECT_TRUE(says("Activity_ALLMalesReturn_GetGiftOK"));
    // One gift for the payment has been taken by hand. The one that was left must come by mail
    // when the event closes, and the count before that shows it is exactly one mail.
    const size_t mails = Role::self()->mails.size();
    close(heroesReturn);
    EXPECT_EQ(Role::self()->mails.size(), mails + 1) << "the second gift for that payment";
}

// A mount stands in the same place as its rider.
TEST_F(Invites, OldFriendsSeeTheFirstHeroThoughHisMountIsOlder) {
    constexpr int horse = 30201, luBu = 25017;
    server::BareLine& veteran = server().bareLine("veteran");
    int64_t rider = 0;
    veteran.happen([&](server::Player& p, server::Answer&) {
        // The former first hero is moved out of the line-up to free place 1. The horse is then
        // added before its rider, so a search that took the first item at that place would find
        // the horse.
        p.change(server::lineUpOf(p).front())->fightPos = 0;
        p.add(server::newItem(horse)).fightPos = 1;
        ROLE_ITEM_INFO& hero = p.add(server::newItem(luBu));
        hero.fightPos = 1;
        // The number is copied out because the reference is of use only inside the lambda, while
        // the comparison comes after it.
        rider = hero.uuid;
    });
    EXPECT_EQ(veteran.ask<STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI>(STRUCT_NC_ACTIVITY_OPEN_OLDPLAYERBACK_UI{}).heroUuid, rider);
}
