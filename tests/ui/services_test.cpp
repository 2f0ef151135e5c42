/*
 * Checks what the game passes to outside services and what it announces to the player: analytics
 * counts and gains, SHA-1 digests and signed requests, and the queue of banners. Apart from the
 * digests, the cases run in the Ui fixture, where they move the time themselves, through
 * device.second or director().advance, and hand in protocol messages with arrive(). Results are
 * read back from return values, from the list in reported(), or from the labels in the scene.
 */
#include "Classes/GameMain/services/Digests.h"
#include "Classes/GameMain/services/OpenApi.h"
#include "Classes/GameMain/services/TalkingData.h"
#include "Classes/GameMain/widgets/NewPublicManager.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "base/UserDefaults.h"
#include "platform/Analytics.h"
#include "platform/Phone.h"
#include "protocol/analytics.h"
#include "protocol/chat.h"
#include "tests/ui/Ui.h"

using namespace stage;

// ---- Counts for the analytics service

TEST_F(Ui, DailyCountsBeginAnewWithTheDay) {
    AccountData::s_AccountName = "counted";
    const auto hours = [&](int n) { device.second += n * 3600; };
    EXPECT_EQ(TalkingDataAssist::TD_AddCount("keys", true, 2), 2);
    hours(23);
    // 23 hours on, the count still goes on, 2 + 3 = 5, so the fixture's clock has to start where
    // those hours stay within one day.
    EXPECT_EQ(TalkingDataAssist::TD_AddCount("keys", true, 3), 5);
    hours(1);
    EXPECT_EQ(TalkingDataAssist::TD_AddCount("keys", true, 4), 4);    // 24 hours after the first, 1 after the second
    // 365 days later the count must not go on to 4 + 1 = 5, as it would if days were compared
    // without their year.
    hours(24 * 365);
    EXPECT_EQ(TalkingDataAssist::TD_AddCount("keys", true, 1), 1);    // the same day of another year
    EXPECT_EQ(TalkingDataAssist::TD_AddCount("wins", false, 1), 1);
    // With false the count has no daily end: two days later it goes on from 1 to 2. It belongs to
    // the account, so the next name starts at 1 again.
    hours(48);
    EXPECT_EQ(TalkingDataAssist::TD_AddCount("wins", false, 1), 2);
    AccountData::s_AccountName = "another";
    EXPECT_EQ(TalkingDataAssist::TD_AddCount("wins", false, 1), 1);
}

TEST_F(Ui, GainsAndPurchasesAreReported) {
    AccountData::s_AccountName = "reporter";
    // The whole list is compared below, so earlier reports have to be out of it.
    reported().clear();
    TalkingDataAssist::TD_AddHero(6, 2);
    TalkingDataAssist::TD_AddEquip(1, 1);
    TalkingDataAssist::TD_AddTreasureBox(7, 3);
    TalkingDataAssist::TD_Zhaoxian(2, false);
    TalkingDataAssist::TD_Zhaoxian(3, true);
    // 0 and 8 lie just outside the accepted values; these eight calls must add nothing to the
    // expected list.
    for (const int beyond : {0, 8}) {
        TalkingDataAssist::TD_AddHero(beyond, 1);
        TalkingDataAssist::TD_AddEquip(beyond, 1);
        TalkingDataAssist::TD_AddTreasureBox(beyond, 1);
        TalkingDataAssist::TD_Zhaoxian(beyond, true);
    }
    // The report carries the price of one piece: 100 for 4 gives 25.00. An item with a count of 0
    // has no such price and is left out.
    arrive(STRUCT_NS_TALKINGDATA_ONPURCHASE{{{"bun", 4, 100}, {"nothing", 0, 10}}});
    arrive(STRUCT_NS_TALKINGDATA_ONREWARD{30, "login"});
    EXPECT_EQ(Texts(reported().begin(), reported().end()),
              (Texts{"onEvent Hero HeroRed=2", "onEvent Equip EquipGreen=1", "onEvent TreasureBox BoxGold=3",
                     "onEvent ZhaoXian zxIntermediateFree=1", "onEvent ZhaoXian zxSenior=1", "onPurchase bun 4 25.00",
                     "onReward 30.00 login"}));
}

// ---- Signatures

TEST(Digests, AreTheStandardOnes) {
    // The million bytes fill exactly 15625 blocks of 64, so the padding needs a block of its own;
    // the empty text consists of padding alone.
    const std::pair<std::string, const char*> texts[] = {
        {"", "DA 39 A3 EE 5E 6B 4B 0D 32 55 BF EF 95 60 18 90 AF D8 07 09"},
        {"abc", "A9 99 3E 36 47 06 81 6A BA 3E 25 71 78 50 C2 6C 9C D0 D8 9D"},
        {std::string(1000000, 'a'), "34 AA 97 3C D4 C4 DA A4 F6 1E EB 2B DB AD 27 31 65 34 01 6F"},
    };
    for (const auto& [text, digest] : texts) {
        CSHA1 hash;
        // Pieces of 1, 3, 9 and so on, 729, then 2187 % 1001 = 185, cross the block borders at
        // changing places. The length never becomes 0, since 3 and 1001 share no factor. The
        // position has to advance before the length changes, or bytes would be skipped.
        for (size_t at = 0, piece = 1; at < text.size(); at += piece, piece = piece * 3 % 1001)
            hash.Update(std::string_view(text).substr(at, piece));
        hash.Final();
        std::string report = "= ";
        // The digest is appended, so what the string held before must still stand in front of it.
        hash.ReportHash(report, 0);
        EXPECT_EQ(report, std::string("= ") + digest);
    }
    // The last key has 80 bytes, more than a block of 64, and HMAC hashes such a key before use.
    // Comparing the first and last byte is enough to tell a wrong digest here.
    const struct {
        std::string key, text;
        uint8_t first, last;
    } signedTexts[] = {
        {std::string(20, '\x0b'), "Hi There", 0xb6, 0x00},
        {"Jefe", "what do ya want for nothing?", 0xef, 0x79},
        {std::string(80, '\xaa'), "Test Using Larger Than Block-Size Key - Hash Key First", 0xaa, 0x12},
    };
    for (const auto& c : signedTexts) {
        const Sha1Digest digest = CHMAC_SHA1::HMAC_SHA1(c.text, c.key);
        EXPECT_EQ(digest.front(), c.first) << c.text;
        EXPECT_EQ(digest.back(), c.last) << c.text;
    }
}

TEST_F(Ui, RequestsAreSignedBeforeTheyAreEncoded) {
    simulatedPhone().metaData["OPEN_API_KEY"] = "0123456789abcdef";
    const auto request = [](bool post, std::initializer_list<const char*> names) {
        OpenApiParams params("/v3/a", post);
        for (const char* name : names) params.insertParam(name, "x & y");
        return params.getParam();
    };
    // Parameters go out sorted by name, whatever the order of insertion, so both orders must give
    // the same signature too.
    const std::string sent = request(false, {"b", "a"});
    EXPECT_EQ(sent.substr(0, sent.find("&sig=")), "a=x%20%26%20y&b=x%20%26%20y");
    EXPECT_EQ(sent, request(false, {"a", "b"}));
    // Names and values are the same, so the difference has to come from the request method.
    EXPECT_NE(sent, request(true, {"a", "b"}));
    EXPECT_TRUE(request(false, {}).starts_with("&sig="));
    simulatedPhone().reset();
}

// ---- Announcements

TEST_F(Ui, AnnouncementsFollowEachOther) {
    row<PublicTableData>(1) = {{}, 1, "%s has %s!", 0, {7}, 1, ""};
    row<ColorTableData>(7).red = 255;
    // Joins the labels in the banner's last child, as a message is split into several parts.
    // Without a banner the text is empty.
    const auto banner = [&] {
        std::string text;
        if (Node* shown = scene->getChildByTag(1893))
            for (const auto& part : shown->getChildren().back()->getChildren())
                text += dynamic_cast<const Label&>(*part).getString();
        return text;
    };
    // While a node with this tag is in the scene, arriving announcements are queued and not shown.
    Node* loading = Node::create();
    scene->addChild(loading, 0, NewPublicManager::loadingTag);
    for (const char* who : {"Zhao", "Guan", "Zhang"}) arrive(STRUCT_NS_ROLE_PUBLIC_TO_ROLE{1, {who, "won"}});
    EXPECT_EQ(banner(), "");    // they wait until all is loaded
    loading->removeFromParent();
    NewPublicManager::onShowPublic();
    EXPECT_EQ(banner(), "Zhao has won!");
    // The change falls between 6.4 and 6.7 seconds after the banner appeared.
    director().advance(6.4f);
    EXPECT_EQ(banner(), "Zhao has won!");
    director().advance(0.3f);
    EXPECT_EQ(banner(), "Guan has won!");
    // A further call doesn't wait for Guan's time to run out but moves on to the next in the
    // queue.
    NewPublicManager::onShowPublic();    // the city shows again
    EXPECT_EQ(banner(), "Zhang has won!");
    arrive(STRUCT_NS_ROLE_PUBLIC_TO_ROLE{1, {"Zhao", "lost"}});
    Role::delSelf();    // the next account hears nothing of it
    // 7 seconds are longer than a banner stays, so the last message would be visible by now if it
    // were still queued.
    director().advance(7);
    EXPECT_EQ(banner(), "");
}
