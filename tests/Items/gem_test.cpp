// Gems, as a player sets them, takes them out and makes better ones.
#include "protocol/gem.h"
#include "Classes/public/Equip.h"
#include "Classes/public/GemRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "server/heroes.h"
#include "tests/Hands.h"
#include "tests/Owning.h"

namespace {

// These are the first levels of ten kinds, ten ids apart. Adding n to one gives its level n + 1,
// so tigerEye + 9 is the tenth and last.
constexpr int tigerEye = 24001, moonstone = 24011, agate = 24021, topaz = 24031, coral = 24041, opal = 24051, sunstone = 24061,
              beryl = 24071, obsidian = 24081, garnet = 24091;
constexpr int zhaoYun = 25001, mythicSword = 116003, epicSword = 114003;

// Sets gems into the equipment of one hero, who stands in the first place before each test begins.
// Some tests use the pages as a player does, others send the requests themselves to reach what no
// page would offer. Both then read the client's copy of the bag, the holes and the power, so an
// answer of the server has to arrive before a check makes sense.
class Gems : public Owning {
protected:
    int64_t fighter(int heroId, int place) {
        const int64_t uuid = own(heroId);
        server().happen([&](server::Player& p, server::Answer&) { p.change(uuid)->fightPos = uint8_t(place); });
        return uuid;
    }
    // Gives the hero a new piece and lets the server put it on, then waits until the client has
    // heard of it, since power and attributes are read from the client's copy.
    int64_t dress(int itemId) {
        const int64_t uuid = own(itemId);
        server().happen([&](server::Player& p, server::Answer&) { EXPECT_TRUE(server::giveToHero(p, hero, uuid)); });
        play::wait(0.2f);
        return uuid;
    }
    // Sends the bare request without the checks of the page, so a test may name a closed hole or
    // even -1. It reports no result: whether the server agreed is seen in the holes afterwards.
    static void set(int64_t equip, int64_t gem, int hole) {
        mainScene().request(STRUCT_NCS_ROLE_GEM_INSERT{equip, gem, hole});
        play::wait(0.2f);
    }
    // Returns 0 for an empty hole and also for one past the end of the list, which is empty as
    // long as nothing was set. A negative hole becomes a huge size_t and gives 0 as well.
    static int64_t gemIn(int64_t equip, int hole) {
        const std::vector<int64_t>& holes = thing(equip)->info.gemHoles.gems;
        return size_t(hole) < holes.size() ? holes[size_t(hole)] : 0;
    }
    static void openPage() {
        mainScene().enterGemMainUILayer(0);
        play::wait(1);
    }
    static int power() { return Role::self()->getFightPoint(); }

    // Initialised after the base class, whose server it needs, and before the body of a test.
    const int64_t hero = fighter(zhaoYun, 1);
};

}    // namespace

TEST_F(Gems, AreSetLevelledAndTakenOutOnTheirPage) {
    const int64_t sword = dress(mythicSword);
    const int bare = power();
    own(tigerEye, 2);
    own(tigerEye + 1);
    own(sunstone);
    openPage();
    look("GemstoneMainUi");
    EXPECT_EQ(play::shownText("LvNum"), "0");
    press("gemUpgradeBtn");
    EXPECT_TRUE(says("GemLvup_not_select"));
    press("GemTeacherButton");
    EXPECT_EQ(play::shownText("conditionLv1"), "4") << "what the first master level takes";
    press("closeSelector");

    press("gemIconClick", 1);
    look("GemstoneBag");
    EXPECT_EQ(play::shownText("GemstoneBag.GemName"), "Tiger Eye 2") << "the best comes first, and no sunstone";
    press("pickOffGem", 2);
    EXPECT_FALSE(shown("GemstoneBag"));
    EXPECT_EQ(play::shownText("GemAttributeNum"), "20");
    EXPECT_EQ(held(tigerEye), 2) << "one of them is set";
    const int withOne = power();
    EXPECT_GT(withOne, bare);

    press("gemUpgradeBtn");
    look("GemstoneLVUP");
    // One gem sits in the hole and one lies in the bag; levelling counts both, so the two make one
    // of the next level and held() falls to 0.
    EXPECT_EQ(play::shownText("gemstoneNum1"), "2");
    press("upgradeBtn");
    EXPECT_EQ(play::shownText("GemName"), "Tiger Eye 2");
    EXPECT_EQ(held(tigerEye), 0);
    EXPECT_GT(power(), withOne);
    look("GemstoneMainUi");

    press("pickOffGemBtn");
    EXPECT_EQ(gemIn(sword, 0), 0);
    EXPECT_EQ(held(tigerEye + 1), 2);
    // One stack for the two gems of level 2 and one for the sunstone. A gem that kept an entry of
    // its own would make three.
    EXPECT_EQ(Role::self()->bag.gems.size(), 2u) << "it has joined its stack";
    EXPECT_EQ(power(), bare);

    press("HeroEquipIcon2.equipIconClick");
    EXPECT_TRUE(shown("noEquipTips"));
}

TEST_F(Gems, AddWhatTheirTextsName) {
    // The other pieces of the set lie 100000 ids apart, as each gem needs a piece with a fitting
    // hole.
    const int64_t sword = dress(mythicSword), helmet = dress(mythicSword + 100000), armour = dress(mythicSword + 200000),
                  shoes = dress(mythicSword + 300000);
    const auto values = [&] { return Role::self()->getHeroByUUID(hero)->getPvpFightAttr(true, true); };
    const struct {
        int64_t equip;
        int hole, gem;
        double adds;
        // A plain function pointer is enough, as the lambdas below capture nothing. Turning each
        // field into a double lets one comparison serve whole numbers and fractions.
        double (*of)(const PVPFightAttr&);
    } cases[] = {
        {sword, 0, tigerEye, 20, [](const PVPFightAttr& f) { return double(f.m_attack); }},
        {helmet, 0, moonstone, 8, [](const PVPFightAttr& f) { return double(f.m_armor); }},
        {armour, 0, agate, 150, [](const PVPFightAttr& f) { return double(f.m_maxHp); }},
        {helmet, 2, coral, 1, [](const PVPFightAttr& f) { return double(f.m_criticalWeight); }},    // the first master level
        {shoes, 0, topaz, 1, [](const PVPFightAttr& f) { return double(f.m_speed); }},
        {armour, 2, opal, 0.01, [](const PVPFightAttr& f) { return double(f.m_dodge); }},
        {sword, 2, sunstone, 0.01, [](const PVPFightAttr& f) { return double(f.m_hit); }},
        {shoes, 2, beryl, 1, [](const PVPFightAttr& f) { return double(f.m_skillWeight); }},
        {sword, 1, obsidian, 10, [](const PVPFightAttr& f) { return double(f.m_penetration); }},
        {helmet, 1, garnet, 10, [](const PVPFightAttr& f) { return double(f.m_penetrationResist); }}};
    // The gems stay in, so each row is measured against the state just before it. The order of the
    // rows counts too: with the fourth gem the levels add up to four, which reaches the first
    // master level.
    for (const auto& c : cases) {
        const double before = c.of(values());
        const int powerBefore = power();
        set(c.equip, own(c.gem), c.hole);
        EXPECT_NEAR(c.of(values()) - before, c.adds, 0.0001) << GemTableData::getById(c.gem)->name;
        EXPECT_GT(power(), powerBefore) << GemTableData::getById(c.gem)->name;
    }
    const int last = power();
    openPage();
    EXPECT_EQ(play::shownText("LvNum"), "2") << "ten levels";
    EXPECT_EQ(play::shownText("att1"), "60");
    press("GemTeacherButton");
    look("GemstoneMasterDetail");
    EXPECT_EQ(play::shownText("gemStoneLv"), "10");
    press("leftBtn");
    EXPECT_FALSE(shown("leftBtn"));
    // The left button has led to the first level and vanished there; nine steps to the right must
    // end at the last one, where the right button vanishes.
    for (int i = 0; i < 9; ++i) press("rightBtn");
    EXPECT_TRUE(shown("masterUpgradeMax") && !shown("rightBtn"));
    look("GemstoneMasterDetail");
    press("closeSelector");
    press("menuCallbackHelp");
    look("GemstoneMainHelp");

    // Throws away the client's copy, so that the power is worked out anew from what the server has
    // kept.
    Role::delSelf();
    enter();
    EXPECT_EQ(power(), last) << "after a new login";
}

TEST_F(Gems, TheServerRefusesWhatDoesntFitAndLosesNone) {
    const int64_t epic = dress(epicSword), other = own(mythicSword), eye = own(tigerEye, 3), stone = own(moonstone);
    set(epic, stone, 0);
    set(epic, eye, 1);    // closed
    set(epic, eye, -1);
    set(hero, eye, 0);
    // The wrong kind, the closed hole, the hole -1 and the hero in place of a piece were all
    // refused, so the list has not even been begun.
    EXPECT_EQ(thing(epic)->info.gemHoles.gems.size(), 0u);

    set(epic, eye, 0);
    const int64_t worn = gemIn(epic, 0);
    set(other, worn, 0);                                                      // it isn't free
    mainScene().request(STRUCT_NCS_ROLE_GEM_UNLOAD{other, worn});             // nor there
    mainScene().request(STRUCT_NCS_ROLE_GEM_COM{worn, 2});                    // one at a time
    // One of the three eyes is set, which leaves two on the stack, but two batches take four.
    mainScene().request(STRUCT_NCS_ROLE_GEM_COM{eye, 2});                     // too few
    mainScene().request(STRUCT_NCS_ROLE_GEM_COM{own(tigerEye + 9, 2), 1});    // at the top
    play::wait(0.3f);
    EXPECT_EQ(gemIn(epic, 0), worn);
    // The one in the hole counts too, so neither the refusals nor the setting have lost a gem.
    EXPECT_EQ(held(tigerEye), 3);

    own(tigerEye + 1);
    set(epic, Role::self()->bag.getItemByID(tigerEye + 1)->info.uuid, 0);    // in the place of the first
    EXPECT_EQ(Role::self()->bag.getItemByID(tigerEye)->info.count, 3) << "which is back on its stack";
    lose(epic);
    EXPECT_EQ(held(tigerEye + 1), 1) << "it comes back when its equipment is used up";
    EXPECT_EQ(Role::self()->bag.getItemByID(tigerEye + 1)->info.ownerUuid, 0);
}

TEST_F(Gems, TheBagPagesAndLevelsInBatches) {
    // Thirty stacks of seven. The bag sorts by level from the top, so the ten stacks of level 1
    // come last and fill the second page after twenty on the first.
    for (int kind = 0; kind < 10; ++kind)
        for (int level = 0; level < 3; ++level) own(tigerEye + 10 * kind + level, 7);
    tap("gemstoneBagBtn");
    play::wait(0.6f);
    look("GemstoneMainBag");
    EXPECT_EQ(play::shownText("pageNum"), "1/2");
    EXPECT_EQ(play::shownText("gemstoneName"), "Tiger Eye 3");
    EXPECT_FALSE(enabled("leftBtn"));
    press("rightBtn");
    EXPECT_EQ(play::buttons("list").size(), 10u);
    press("iconClick", 1);
    look("GemstoneMainBagInfo");
    EXPECT_EQ(play::shownText("GemstoneMainBagInfo.gemstoneName"), "Tiger Eye 1");

    press("upgradeBtn");
    look("GemstoneBatchLVUP");
    press("maxSelector");
    // Two gems make one, so seven allow three batches, which use six and leave one over.
    EXPECT_EQ(play::shownText("currentNum"), "3");
    EXPECT_EQ(play::shownText("gemstoneUpNum2"), "6");
    press("minSelector");
    EXPECT_EQ(play::shownText("currentNum"), "1");
    press("plusSelector");
    press("upgradeBtn");
    // Plus has raised the count from 1 to 2: two batches take four of the seven and add two to the
    // seven of the next level.
    EXPECT_EQ(held(tigerEye), 3);
    EXPECT_EQ(held(tigerEye + 1), 9);
    EXPECT_TRUE(says("Gem_lvup_success"));
    EXPECT_EQ(play::shownText("pageNum"), "2/2") << "where he was";

    press("insetGemstoneBtn");
    EXPECT_TRUE(shown("GemstoneMainUi"));
}

TEST(GemRules, TheMasterLevelIsTheLastThatIsReached) {
    loadStaticData();
    // Below the first threshold there is no row at all, so callers have to expect null. From 4 to
    // 9 the first row holds, and a total beyond the table gives its last row.
    EXPECT_EQ(gems::masterAt(3), nullptr);
    EXPECT_EQ(gems::masterAt(4)->id, 1);
    EXPECT_EQ(gems::masterAt(9)->id, 1);
    EXPECT_EQ(gems::masterAt(9999)->id, GemMasterTableData::dataMap.last()->id);
}
