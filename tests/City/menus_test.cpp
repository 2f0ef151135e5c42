// What stands around the city: the player's values, the menu at the bottom, the side panel, and their signs.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/Page.h"
#include "platform/Phone.h"
#include "protocol/account.h"
#include "protocol/mail.h"
#include "protocol/role.h"
#include "tests/Allocations.h"
#include "tests/Game.h"

namespace {

using Texts = std::vector<std::string>;

// The notices on the screen.
Texts notices() {
    // Only labels hanging directly on the running scene are taken. Texts deeper inside layers and
    // buttons are left out.
    Texts texts;
    for (const auto& child : stage::director().running()->getChildren())
        if (const auto* label = dynamic_cast<const Label*>(child.get())) texts.push_back(label->getString());
    return texts;
}

class Menus : public Game {
protected:
    // The value arrives as a message from the server, so whatever listens to the change runs as in
    // play, which writing to the role directly would not prove.
    void become(ROLE_ATTR_VALUES value, int now) {
        server().push(STRUCT_NS_ROLE_VALUE{uint8_t(int(value)), now});
        play::wait(0.1f);
    }
    // What a tap makes the player read.
    Texts told(const char* button) {
        // The result holds all notices on the screen, and the tests compare the whole list, so a
        // notice left from an earlier tap would make them fail.
        play::wait(3);    // until earlier ones are gone
        tap(button);
        return notices();
    }

    GameMainScene& scene = mainScene();
    Role& player = *Role::self();
};

}    // namespace

TEST_F(Menus, TheDistributionFirmHearsOfNewLevels) {
    const int level = player.GetRoleValue(RV_LEVEL);
    // Only a rise counts, and a jump is one report: from level 5, the values 5, 7 and 6 give 0, 1
    // and 0.
    for (const auto& [now, reports] : {std::pair{level, 0}, {level + 2, 1}, {level + 1, 0}}) {
        // Emptied in each round, or the report of the second would be counted again in the third.
        simulatedPhone().calls.clear();
        become(RV_LEVEL, now);
        EXPECT_EQ(std::ranges::count_if(simulatedPhone().calls,
                                        [](auto& call) { return call.starts_with("tovuSdkRecordUserRole 4 "); }),
                  reports)
            << now;
    }
}

TEST_F(Menus, TheBarFollowsWhatTheServerSays) {
    // The rows build on each other, since each value stays until another row replaces it. Large
    // sums are cut to whole ten thousands: 12345678 gives 1234 of them and reads 12340k, 100000
    // gives 10 and reads 100k, while 99999 is still written in full.
    const struct {
        ROLE_ATTR_VALUES value;
        int now;
        const char *label, *text;
    } pushes[] = {
        {RV_LEVEL, 57, "lblPlayerLv", "57"},        {RV_SILVER, 99999, "JinBi", "99999"},
        {RV_SILVER, 100000, "JinBi", "100k"},       {RV_YUANBAO, 12345678, "YuanBao", "12340k"},
        {RV_STAMINA, 150, "lblCurTili", "150/120"}, {RV_VIP, 8, "PlayerVip", "VIP 8"},
        {RV_LEVEL, 9999, "expNum", "0%"},           {RV_EXP, 1, "expNum", "99%"},    // a level without a row
        {RV_LEVEL, 120, "expNum", "Highest"},
    };
    for (const auto& p : pushes) {
        become(p.value, p.now);
        EXPECT_EQ(play::shownText(p.label), p.text);
    }
    server().push(STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE{.result = 0, .name = "Zhang He"});
    play::wait(0.1f);
    EXPECT_EQ(play::shownText("RoleName"), "Zhang He");
}

TEST_F(Menus, ClosedButtonsTellWhatIsMissing) {
    EXPECT_FALSE(shown("SelectHeroBtn") || shown("SelectBagBtn") || shown("closedCampaign"));
    EXPECT_EQ(told("closedHeroes"), Texts{"Win Zhuo County, gate 1, to open this"});
    EXPECT_EQ(told("closedBag"), Texts{"Opens at level 3"});
    EXPECT_EQ(told("closedArtifacts"), Texts{"Opens at level 8"});
    EXPECT_EQ(told("closedContest"), Texts{"Opens at level 20"});
    EXPECT_EQ(told("closedTrials"), Texts{"Opens at level 20"});
    // Level 3 opens the bag alone. The heroes stay closed because they wait for a won gate, which
    // no level replaces.
    become(RV_LEVEL, 3);
    EXPECT_TRUE(shown("SelectBagBtn") && shown("StartPveBtn"));
    EXPECT_FALSE(shown("closedBag") || shown("SelectHeroBtn") || shown("StartPvpBtn"));
    become(RV_LEVEL, 20);
    EXPECT_FALSE(shown("closedArtifacts") || shown("closedContest") || shown("closedTrials"));
}

// Closed buildings are grey and take taps all the same; each refusal is one text.
TEST_F(Menus, BuildingsTellWhatIsMissing) {
    // Refreshes the buildings first, so the count fits the player as he is now. Items that are no
    // image buttons, or whose picture is no sprite, are passed over.
    const auto grey = [&] {
        int count = 0;
        scene.refreshOpenBuilding();
        for (const auto& item : play::find("UIBtnMenu").getChildren())
            if (const auto* button = dynamic_cast<MenuItemImage*>(item.get()))
                if (const auto* picture = dynamic_cast<Sprite*>(button->getNormalImage())) count += picture->isGrey();
        return count;
    };
    EXPECT_GT(grey(), 8);
    EXPECT_EQ(told("arena"), Texts{"Opens at level 10"});
    EXPECT_EQ(told("chaoGong"), Texts{"Win Julu, gate 4, to open this"});
    EXPECT_EQ(told("thief"), Texts{"Opens at level 18"});
    // Three days of 86400 seconds, 259200 in all, counted from the server's clock and not the
    // device's, as the notice has to say 3.
    role<RoleBosses>().demonGodStatus.openTime = int(TimeOffSetManager::getServerUTCSecond()) + 3 * 86400;
    EXPECT_EQ(told("MS"), Texts{"Days until the demon god wakes: 3"});
    scene.dealLoginOut();
    enter("veteran");
    EXPECT_EQ(grey(), 0);
}

TEST_F(Menus, ABuildingIsGreyIfAndOnlyIfItRefuses) {
    // Names are kept instead of nodes, because the taps below lead to other pages. Each round
    // looks its button up again.
    std::vector<std::string> names;
    for (const auto& item : play::find("UIBtnMenu").getChildren())
        if (item->isVisible() && item->getOrigin()) names.push_back(item->getOrigin()->name);
    // Guards against a loop over too few buildings, which would pass without proving much.
    ASSERT_GT(names.size(), 15u);
    for (const std::string& name : names) {
        // The building before may have let the player in, so each round starts from the city
        // again.
        scene.enterMainPage();
        play::wait(1);
        scene.refreshOpenBuilding();
        const auto* picture = dynamic_cast<Sprite*>(dynamic_cast<MenuItemImage&>(play::find(name)).getNormalImage());
        // Read before the tap, as the answer must be known while the city is still on the screen.
        const bool grey = picture->isGrey();
        tap(name);
        play::wait(0.5f);
        // Whoever is still in the city after the tap was refused, so the picture and the refusal
        // are checked in both directions.
        EXPECT_EQ(grey, scene.m_nLayerState == Page::City) << name;
    }
}

TEST_F(Menus, NobodyLeavesWhileAMatchIsSought) {
    // Stands for a search under way, set on the client alone.
    role<RoleLadders>().idle = false;
    const Texts refusal{textOf("TIANTISAI_CAN_NOT_REPLACE")};
    // A closed button names its own condition even during the search, so these two are asked
    // before the level rises.
    EXPECT_EQ(told("closedTrials"), Texts{"Opens at level 20"});    // these ask other things
    EXPECT_EQ(told("closedBag"), Texts{"Opens at level 3"});
    become(RV_LEVEL, 20);
    for (const char* button : {"MainPageBtn", "StartPvp", "SelectMixBtn", "SelectGodEquipBtn", "SelectShopBtn", "addDemondBtn"})
        EXPECT_EQ(told(button), refusal) << button;
}

TEST_F(Menus, TheFoldedPanelStillTellsOfMail) {
    // With these flags no mail asks for attention any more. The one added below has its flags at
    // their default and lights the sign.
    for (auto& [id, mail] : player.mails) mail.flags = 3;
    scene.refreshCityTips();
    EXPECT_FALSE(shown("TipMail"));
    player.mails[77] = {.id = 77};
    scene.refreshCityTips();
    EXPECT_TRUE(shown("TipMail"));
    EXPECT_FALSE(shown("Tip_Arrow"));
    // Folds the panel, and the arrow takes over the sign. The second tap unfolds it, which puts
    // the arrow's sign out and brings the mail button back for the last tap.
    tap("qiehuanBtn");
    EXPECT_TRUE(shown("Tip_Arrow"));
    tap("qiehuanBtn");
    EXPECT_FALSE(shown("Tip_Arrow"));
    tap("miMail");
    EXPECT_TRUE(shown("RewardLayer"));
}

TEST_F(Menus, SignsAllocateNothing) {
    scene.dealLoginOut();
    enter("veteran");
    // These two show that the veteran's data has arrived. A role still empty would have little to
    // work out, and the count of 0 would say nothing.
    EXPECT_EQ(play::shownText("RoleName"), "Huang Zhong");
    EXPECT_EQ(role<RoleGuild>().guild.common.name, "Old Guard");
    scene.refreshMenuTips();    // fills what is kept
    EXPECT_EQ(allocationsOf([&] { scene.refreshMenuTips(); }), 0u);
}

namespace {

// A screen with one dot that counts how often its condition is worked out.
class CountedDot : public Screen<CountedDot> {
public:
    static inline int asked = 0;
    void watch(Node& sign) {
        // The comma counts first and then gives the comparison as the answer, so asked rises
        // whether or not the dot is to shine.
        dot(sign, [] { return ++asked, Role::self()->GetRoleValue(RV_SILVER) == 99; });
    }
};

}    // namespace
SCREEN(CountedDot)

TEST_F(Menus, DotsAreWorkedOutOnceAfterAllMessagesOfAFrame) {
    CountedDot* screen = CountedDot::create();
    Node* sign = Node::create();
    screen->addChild(sign);
    screen->watch(*sign);
    // Hidden beforehand, so that being visible at the end can only come from the dot's own
    // refresh.
    sign->setVisible(false);
    scene.addChild(screen);

    // Silver runs from 0 to 99, so only the last of the hundred messages makes the dot's condition
    // true. The loop below waits until all are queued, without running a frame that would take
    // some of them early.
    for (int silver = 0; silver < 100; ++silver) server().push(STRUCT_NS_ROLE_VALUE{uint8_t(int(RV_SILVER)), silver});
    while (ClientNetwork::queued() < 100) std::this_thread::yield();
    // Set to 0 only now, because creating and adding the screen may already have asked.
    CountedDot::asked = 0;
    // One frame takes in the whole queue. Working the dot out after each message would give 100
    // instead of 1, and doing it before the last would leave the sign hidden.
    stage::director().step(0);
    EXPECT_EQ(CountedDot::asked, 1);
    EXPECT_TRUE(sign->isVisible());
    EXPECT_EQ(play::shownText("JinBi"), "99");
}
