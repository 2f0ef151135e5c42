// The city: its events, what waits in it, and the building that opens with a level.
#include "tests/Allocations.h"
#include "tests/Game.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/scene/Unbuilt.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "base/UserDefaults.h"
#include "protocol/campaign.h"
#include "protocol/eventstate.h"
#include "stage/ScrollView.h"

namespace {

// The events pushed here share this start. A look at an event is remembered by its start, so a
// test can mark one as looked at by storing this number.
constexpr int eventBegin = 1000;

class City : public Game {
protected:
    // Tests that are about a level set a lower one themselves.
    City() { Role::self()->SetRoleValue(RV_LEVEL, 100); }

    void event(int id, bool open) {
        // The event comes as a push, the way the game learns of it, and the wait gives the city
        // time to arrange its buttons anew.
        server().push(STRUCT_NS_ACTIVITY_REFRESH{id, open, eventBegin, 1 << 30});
        play::wait(0.2f);
    }
    static stage::Point placeOf(const char* name) { return play::find(name).getPosition(); }
    // 0 at the left end and negative towards the right, because the content moves left under the
    // view.
    static float scrolled() { return dynamic_cast<stage::ScrollView&>(play::find("moveScroll")).getContentOffset().x; }
    GameMainScene& scene = mainScene();
};

// Ids that the game itself knows. Tests that add rows of their own count from 900000 on.
constexpr int limitedHero = 301, risingHeroes = 370, risingBlades = 371, strawBoats = 213;

// As the events bring them: with a dot of its own that the city lights.
class EventButton : public Screen<EventButton> {
    void loaded() override {
        Node* dot = Node::create();
        dot->setVisible(false);
        addChild(dot);
        // The city finds the dot by this name, so a button without the entry couldn't be lit.
        getMapNode()["Tip"] = dot;
    }
};

}    // namespace
// One class answers to all these names, so whichever button the city asks for comes with the dot.
SCREEN(EventButton, "Activity_caochuan_btn", "Activity_ForceUp_btn", "Activity_ForceUpWeapon_btn", "Activity_Holiday_btn",
       "Activity_superKind_btn", "Activity_superMonth_btn", "Activity_LuckyRun_btn", "Activity_LuckyRoll_btn",
       "Activity_herotrial_btn", "Activity_Limit_LevelPack", "Activity_HolidayRoll_btn", "Activity_PvpTB_btn",
       "Activity_AmassRecharge_btn")

TEST_F(City, EventsCloseUpWhenOneOfThemEnds) {
    EXPECT_FALSE(shown("ClubSSR"));
    event(limitedHero, true);
    tap("ClubSSR");        // our server answers
    // Still on, the waiting layer would mean that the tap's request got no answer.
    EXPECT_FALSE(scene.isWaittingLayerOn());
    // Where ClubSSR stands alone. The blades take this place when they come and the heroes stand
    // left of ClubSSR; once the blades end, the heroes move up to it.
    const stage::Point first = placeOf("ClubSSR");
    event(risingHeroes, true);
    event(risingBlades, true);
    EXPECT_EQ(placeOf("weapondevelop_btn"), first);
    EXPECT_LT(placeOf("herodevelop_btn").x, placeOf("ClubSSR").x);
    event(risingBlades, false);
    EXPECT_FALSE(shown("weapondevelop_btn"));
    EXPECT_EQ(placeOf("herodevelop_btn"), first);
}

TEST_F(City, ButtonsComeWithTheirEvents) {
    constexpr int straw = 7304;
    const auto waits = [](const char* button) {
        // The dots follow the role's data only when the city looks round, so each question starts
        // with that.
        mainScene().refreshCityTips();
        return dynamic_cast<EventButton&>(play::find(button)).getMapNode()["Tip"]->isVisible();
    };
    EXPECT_FALSE(shown("CaochuanBtn"));
    event(strawBoats, true);
    EXPECT_FALSE(waits("CaochuanBtn"));
    // The event alone doesn't light the dot; something to spend in it does.
    Role::self()->addItem({.uuid = 5, .itemId = straw, .count = 1});
    EXPECT_TRUE(waits("CaochuanBtn"));

    event(risingHeroes, true);
    auto& gifts = role<RoleHeroEvents>().combatPowerSoaredA[risingHeroes];
    EXPECT_TRUE(waits("ForceUpBtn"));    // he hasn't looked at it
    // Storing the start of the running event counts as having looked. A later run with another
    // start would differ from it.
    userDefaults().setInt(Role::getCombatPowerSoared(risingHeroes), eventBegin);
    EXPECT_FALSE(waits("ForceUpBtn"));
    // Three gifts are unlocked and two taken, so one waits. Once the third is taken the button
    // goes altogether, and not just its dot.
    gifts = {.unlocked = 3, .bought = true, .taken = {1, 2}};
    EXPECT_TRUE(waits("ForceUpBtn"));
    gifts.taken = {1, 2, 3};
    scene.refreshCityTips();
    EXPECT_FALSE(shown("ForceUpBtn"));
    EXPECT_FALSE(shown("LoveGodBtn"));    // nobody has built it yet
}

template <class Row>
static Row& addRow(int id) {
    // The table is static and keeps this pointer, so the row is not deleted with the test. The id
    // must be free, or the insert fails the test.
    auto* row = new Row;
    row->id = id;
    EXPECT_TRUE(Row::dataMap.index.insert(id, row));
    return *row;
}

// The buttons of one row take its places in their order, whichever comes first.
TEST_F(City, EachEventHasItsButton) {
    constexpr int own = 900000;    // ids of the test's events
    const int now = int(TimeOffSetManager::getServerUTCSecond());
    const auto runs = [&](int type) {
        // The id is made from the type, so type 83 gets row 900083 and no two types share one.
        addRow<ActivityTableData>(own + type).type = type;
        // Copies type, because this runs long after runs() has returned.
        return [=, this] { event(own + type, true); };
    };
    addRow<LimitTimeGiftTableData>(own);
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"LuckyRollBtn", runs(83)},
        {"LuckyRunBtn", runs(45)},
        {"ForceUpWeaponBtn", [&] { runs(71)(), role<RoleHeroEvents>().combatPowerSoaredB[own + 71] = {}; }},
        {"SuperMonthBtn", [&] { role<RoleShops>().monthCard.offerTime = now; }},
        {"SuperKindBtn", [&] { role<RoleShops>().lifeCard.offerTime = now; }},
        {"HolidayBtn", runs(65)},
        {"herotrial_btn4", runs(75)},
        {"herotrial_btn1", runs(72)},
        {"Mission", runs(64)},
        {"HolidayRollBtn", runs(85)},
        {"LevelPackBtn", [&] { role<RoleShops>().limitTimeGifts[own] = {.id = own, .endTime = now + 60}; }},
        {"AmassRechargeBtn", runs(79)},
        {"PvpTBBtn", [] { role<RoleChampionship>().championshipValue = 2; }},
    };
    for (const auto& [button, happens] : cases) {
        scene.refreshCityTips();
        // Hidden just before and shown just after ties the button to its own cause, though the
        // earlier ones are still running.
        EXPECT_FALSE(shown(button)) << button;
        happens();
        scene.refreshCityTips();
        EXPECT_TRUE(shown(button)) << button;
    }
    // From left to right. The cases above bring these six in just the opposite order, LuckyRollBtn
    // first, so their places can't come from the order of arrival.
    const char* const order[] = {"HolidayBtn", "SuperKindBtn", "SuperMonthBtn", "ForceUpWeaponBtn", "LuckyRunBtn", "LuckyRollBtn"};
    for (size_t i = 1; i < std::size(order); ++i) EXPECT_LT(placeOf(order[i - 1]).x, placeOf(order[i]).x) << order[i];
    EXPECT_EQ(placeOf("herotrial_btn1").y, placeOf("herotrial_btn4").y);
}

// One at a time, each only once; one for a level just while the player has that level.
TEST_F(City, OfferedPacksPopUpByThemselves) {
    constexpr int forLevel = 900201, limited = 900202, forHero = 900203;
    for (const int id : {forLevel, limited, forHero}) {
        // The ids follow each other, so the kinds come out as 0 for the level pack, 1 for the
        // limited one and 2 for the hero's.
        addRow<LimitTimeGiftTableData>(id).kind = id - forLevel;
        role<RoleShops>().limitTimeGifts[id] = {.id = id, .endTime = int(TimeOffSetManager::getServerUTCSecond()) + 60};
    }
    // The fixture's player has level 100, so this pack stays out until he is set to 50.
    LimitTimeGiftTableData::getById(forLevel)->conditions = {{.value = 50}};
    const auto popped = [&](int which) {
        // Empties the list of openers that were called for screens still unbuilt, so the second
        // call returns those of this one pop-up alone.
        takeUnbuiltOpeners();
        scene.autoShowLimitPack(which);
        return takeUnbuiltOpeners();
    };
    using Openers = std::vector<std::string>;
    EXPECT_EQ(popped(0), Openers{"enterLimitLimitPack"});
    EXPECT_EQ(popped(4), Openers());
    // False means that the first look is over, so the limited pack is passed over and the hero's
    // has its turn.
    userDefaults().setBool(limitPackFirstKey(limited), false);    // as its opener does
    EXPECT_EQ(popped(0), Openers{"enterLimitHeroPack"});
    // Now the level pack fits and goes before the hero's, while 3 still asks for the hero's by
    // itself.
    Role::self()->SetRoleValue(RV_LEVEL, 50);
    EXPECT_EQ(popped(0), Openers{"enterLimitLevelPack"});
    EXPECT_EQ(popped(3), Openers{"enterLimitHeroPack"});
}

// Each offer leads on to the next, and the column at the right fills from below.
TEST_F(City, OffersLeadTheirBuyerOn) {
    Role& player = *Role::self();
    FirstRechargeData& recharge = role<RoleEvents>().activityBlock.firstRecharge;
    auto& bought = role<RoleEvents>().activityBlock.purchases;
    // He starts today, since some offers depend on how long he has played.
    role<RoleEvents>().roleStartTime = int(TimeOffSetManager::getServerUTCSecond());
    const char* const offers[] = {"firstRecharge", "sumRecharge", "monthCard", "foreverCard", "clubVip", "Vip7", "VipA", "VipH"};
    // Joins the visible offers in the order of the list, so one comparison tells both what is
    // there and what isn't.
    const auto offered = [&] {
        scene.refreshCityTips();
        std::string all;
        for (const char* name : offers)
            if (shown(name)) all += std::string(all.empty() ? "" : " ") + name;
        return all;
    };
    EXPECT_EQ(offered(), "firstRecharge");
    const stage::Point lowest = placeOf("firstRecharge");
    // The first payment adds the month card. Only when its gift is taken does sumRecharge replace
    // firstRecharge, at the same lowest place.
    recharge.firstTime = int(TimeOffSetManager::getServerUTCSecond());
    EXPECT_EQ(offered(), "firstRecharge monthCard");
    recharge.firstTaken = {1};
    EXPECT_EQ(offered(), "sumRecharge monthCard");
    EXPECT_EQ(placeOf("sumRecharge"), lowest);
    EXPECT_GT(placeOf("monthCard").y, lowest.y);
    // Each purchase gives way to the next offer: 1 turns the month card into foreverCard, and 23
    // turns that into Vip7.
    bought[1] = 1;
    EXPECT_EQ(offered(), "sumRecharge foreverCard");
    bought[23] = 1;
    EXPECT_EQ(offered(), "sumRecharge Vip7");
    // 40 days of 86400 seconds. For a player of that age clubVip stands where Vip7 was.
    role<RoleEvents>().roleStartTime -= 40 * 86400;
    EXPECT_EQ(offered(), "sumRecharge clubVip");
    // With its three gifts taken and VIP 7 reached, neither sumRecharge nor clubVip is left. From
    // VipA at 7 to VipH at 14 it is seven levels and seven letters.
    recharge.hundred = 1, recharge.hundredTaken = {1, 2, 3};
    player.SetRoleValue(RV_VIP, 7);
    EXPECT_EQ(offered(), "VipA");
    player.SetRoleValue(RV_VIP, 14);
    EXPECT_EQ(offered(), "VipH");
}

TEST_F(City, TellsWhereSomethingWaits) {
    static const struct {
        const char* sign;
        void (*happens)();
    } cases[] = {
        {"Tip_collect", [] { role<RoleLevy>().levy.storedSilver = 5; }},
        {"Tip_Bang",
         [] { role<RoleGuild>().guild.common = {.guildId = 7, .applicantCount = 1}, role<RoleGuild>().guildJob = 1; }},
        {"Tip_door", [] { role<RoleDailyDungeon>().dailyEventInfo.coinOpen = true; }},
        {"Tip_trust", [] { role<RoleScreens>().seenFlags[5] = false; }},
        {"Tip_JJC", [] { role<RoleArena>().arenaBoxes.fights = 5; }},
        {"Tip_tower", [] { Role::self()->SetRoleValue(ROLE_ATTR_VALUES{10}, 1); }},
        {"IMGCanPK", [] { role<RoleBosses>().demonGodStatus.state = 3, role<RoleBosses>().demonGodBossName.name = "Lu Bu"; }},
        {"Tip_club", [] { Role::self()->addItem({.uuid = 6, .itemId = 10, .count = 1}); }},
        {"Tip_smith", [] { Role::self()->setActivityNotification(33, true); }},
        {"ClubBubble", [] { Role::self()->addItem({.uuid = 7, .itemId = 133, .count = 10}); }},
        {"IMGCanSupport", [] { role<RoleBosses>().demonGodStatus = {.state = 1, .supportable = 1}; }},
        {"Tip", [] { role<RoleTasks>().boxAchievements.liveness = 1000000; }},
        {"TipHD", [] { Role::self()->setActivityNotification(5, true); }},
        {"TipLimitAct", [] { Role::self()->setActivityNotification(26, true); }},
        {"TipMail", [] { Role::self()->mails[1]; }},
        {"TipRecharge", [] { role<RoleEvents>().activityBlock.vipFreeGiftTaken = false; }},
        {"TipSalePack", [] { role<RoleShops>().salePackLists[0] = {1}; }},
        {"7days", [] { role<RoleTasks>().achievements[1000] = {.id = 1000}; }},
    };
    // From here to the loop the role is put into a state in which nothing waits. A sign that was
    // already lit would fail its first check.
    role<RoleScreens>().seenFlags[5] = true;    // the tributes were looked at
    role<RoleEvents>().notifications.clear();
    role<RoleEvents>().activityBlock.vipFreeGiftTaken = true;
    Role::self()->mails.clear();
    for (const auto& [id, chapter] : PveCampaignTableData::dataMap)
        Role::self()->campaigns[uint16_t(id)].stars = {{0, 3}, {1, 3}, {2, 3}, {3, 3}};
    // What a case does isn't undone. Each sign must therefore be dark with the earlier causes
    // still there, which shows that they don't light it.
    for (const auto& c : cases) {
        scene.refreshCityTips();
        EXPECT_FALSE(shown(c.sign)) << c.sign;
        c.happens();
        scene.refreshCityTips();
        EXPECT_TRUE(shown(c.sign)) << c.sign;
    }
    // The boss was given a name but no roleId, and without one the city says that there is no
    // monster.
    EXPECT_EQ(play::shownText("MonsterName"), textOf("NO_MONSTER_TIP"));
    role<RoleBosses>().demonGodBossName.roleId = 9;
    scene.refreshCityTips();
    EXPECT_EQ(play::shownText("MonsterName"), "Lu Bu");
}

// It happens after nearly every message.
TEST_F(City, LooksRoundWithoutAllocatingOrAsking) {
    // The fixture has already logged a player in, and he has to leave before the veteran enters.
    scene.dealLoginOut();
    enter("veteran");
    for (const int id : {limitedHero, risingHeroes, risingBlades}) event(id, true);
    // What is made or fetched on the first look is not counted; the measure is for the looks that
    // follow.
    scene.refreshCityTips();
    // -5 serves as a mark in place of the last message sent. If it is still there after the look,
    // nothing was sent, and the second exchange puts the old value back.
    const int asked = ClientNetwork::lastSendPtl.exchange(-5);
    EXPECT_EQ(allocationsOf([&] { scene.refreshCityTips(); }), 0u);
    EXPECT_EQ(ClientNetwork::lastSendPtl.exchange(asked), -5);
}

// Panels lie over buildings, and shortcuts over people.
TEST_F(City, ATapIsForOneButtonOnly) {
    scene.refreshMenuTips();
    const auto buttons = play::buttons("GameMainScene");
    // With few or no buttons found, the loop below would prove little.
    EXPECT_GT(buttons.size(), 20u);
    for (const stage::Node* button : buttons) {
        const stage::Size size = button->getContentSize();
        // Only the beginning of a touch at the button's middle is played. It is cancelled
        // afterwards, so no tap is completed and the next button starts without a finger down.
        stage::touches().began(0, button->convertToWorldSpace({size.width / 2, size.height / 2}));
        const auto claimers = stage::touches().claimers(0);
        // Only menus are counted; other kinds of nodes may claim the touch as well.
        EXPECT_LE(std::ranges::count_if(claimers, [](auto* c) { return dynamic_cast<stage::Menu*>(c) != nullptr; }), 1)
            << play::nameOf(*button);
        stage::touches().cancelled(0);
    }
}

TEST_F(City, ScrollsFromEndToEnd) {
    // The city starts away from its left end, so the first drag has somewhere to go.
    const float start = scrolled();
    EXPECT_LT(start, 0);
    play::drag({320, 200}, {600, 0});
    play::wait(2);
    EXPECT_EQ(scrolled(), 0);
    // Three drags of 550 make 1650, more than the 632 that content 1272 wide can move in a view of
    // 640. The offset must still stop at the end.
    for (int i = 0; i < 3; ++i) play::drag({600, 200}, {-550, 0});
    play::wait(2);
    EXPECT_EQ(scrolled(), 640 - 1272);
}

// The animation holds all touches. Then the building stands in the middle, and the player can go on.
TEST_F(City, ShowsTheBuildingThatOpensWithALevel) {
    Role::self()->SetRoleValue(RV_LEVEL, 10);    // the arena's
    scene.setMoveScroll();
    EXPECT_TRUE(scene.checkLevelOpenAction());
    EXPECT_TRUE(stage::TouchLock::any());
    play::wait(3);
    EXPECT_FALSE(stage::TouchLock::any());
    // Half of the 640 wide view less the building's own x brings it to the middle.
    EXPECT_EQ(scrolled(), 320 - placeOf("arena").x);

    // The animation may be broken off. Its lock has to go with it, or the next screen would take
    // no touches.
    scene.checkLevelOpenAction();
    scene.setHeroNodeHide();    // another screen takes the city's place meanwhile
    EXPECT_FALSE(stage::TouchLock::any());
}

TEST_F(City, PointsAtOnceWhereNoAnimationBelongs) {
    // Only the button is named here. The place is checked without any wait, so the scroll has to
    // be finished when the call returns.
    scene.playOpenSpine({.button = "arena"});
    EXPECT_FALSE(stage::TouchLock::any());
    EXPECT_EQ(scrolled(), 320 - placeOf("arena").x);
}
