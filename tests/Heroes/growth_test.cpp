// The upgrade screen: its strip, and the floors of levels, stars and awakening.
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/Heroes/Details/AwakeningGifts.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/hero.h"
#include "stage/Audio.h"
#include "tests/Heroes/Veteran.h"

namespace {

using Counts = std::map<int, int>;

// The pearls have five consecutive ids, 255 to 259, which chosenPearls() relies on; pearl + 2 is
// the kind that riseInStars() hands out.
constexpr int pearl = 255, starJade = 722010, heavenSeal = 722011;

// Base of the tests that go through the upgrade screen. info() and power() read the hero whose
// uuid is in hero_, so a test has to call open(), or set hero_ itself, before it uses them.
class Upgrade : public Veteran {
protected:
    // The uuid is stored in hero_ in the same expression that opens the screen, so the helpers and
    // the screen speak of the same hero. Without a tab the screen stays on the page it opens with.
    void open(int64_t uuid, const char* tab = nullptr) {
        mainScene().enterFightHeroUPAll(hero_ = uuid);
        play::wait(1);
        if (tab) tap(tab);
    }
    // Looks the hero up anew at each call, so a value read after a tap is the current one. Copy
    // what must be compared later, as the loops below do with level and power.
    const ROLE_ITEM_INFO& info() const { return hero(hero_).info; }
    int power() const { return RoleAssist::calculateFightPoint_Hero_PvP(hero(hero_)); }
    static std::string shownName() { return play::shownText("FightHeroUPAll.HeroName"); }

    // The name is a format with one %d. The floors number their labels from 0 and the result
    // windows from 1, hence the parameter: first = 1 reads labels 1 to 4.
    static Texts four(const char* name, int first = 0) {
        Texts texts;
        for (int i = first; i < first + 4; ++i) texts.push_back(play::shownText(format(name, i)));
        return texts;
    }
    // Side is "old" or "new", which gives names such as old_attackGrow. The order of the four has
    // to match the numbered labels of the result window, because awakenFully() compares the two
    // lists place by place.
    static Texts growth(const char* side) {
        Texts texts;
        for (const char* of : {"attack", "defense", "HP", "speed"})
            texts.push_back(play::shownText(format("%s_%sGrow", side, of)));
        return texts;
    }

    // Looks up to 50 times, 0.1 s apart, so it waits at most about 5 s for the window and then 1.2
    // s more. It doesn't fail when the window stays away; the checks of the caller do.
    static void awaitAwakeningResult() {
        for (int i = 0; i < 50 && !shown("FightHeroEffect_WakeUp"); ++i) play::wait(0.1f);
        play::wait(1.2f);
    }

    int64_t hero_ = 0;
};

// ---- From the first step to the last

class WholeLife : public Upgrade, public testing::WithParamInterface<std::pair<int, bool>> {
protected:
    // Takes the first row met with the wanted rarity and god flag, leaving out Zhao Yun. A table
    // without such a row ends the test with an exception instead of a hero of id 0.
    static int heroOfParam() {
        constexpr int god = 6;
        for (const auto& [id, row] : HeroTableData::dataMap)
            if (std::pair(row->rarity, row->heroType == god) == GetParam() && id != zhaoYun) return id;
        throw play::Trouble("the table has no such hero");
    }

    // Raises the hero until he has the player's level. Each tap must bring five levels or reach
    // 100: from 98 the least is min(103, 100) = 100.
    void riseInLevels() {
        gain(802, 20000);
        while (info().level < player().GetRoleValue(RV_LEVEL)) {
            const int level = info().level, before = power();
            tap("BtnLvUPB");
            // Fatal on purpose: if a tap raised nobody, the loop condition would stay true for
            // good.
            ASSERT_GE(info().level, std::min(level + 5, 100));
            EXPECT_GT(power(), before);
        }
        // The label runs after the real level, so it gets time to arrive before it is compared.
        play::wait(3);
        EXPECT_EQ(info().level, 100);
        EXPECT_EQ(play::shownText("HeroLevelFloor.HeroLevel"), textOf("LEVEL_FORMAT", 100));
        EXPECT_EQ(number("FightHeroUPAll.heroFightpoint"), power());
    }

    // Reads what AllSelectBtn has chosen, as negative changes that can be compared with
    // changeSince(). Cells are counted from 1 in the order of the pearls in stock, and only a
    // chosen one has a slash in its text: "3/200" on the cell of 257 becomes {257: -3}.
    Counts chosenPearls() {
        Counts chosen;
        int cell = 0;
        for (const auto& [item, count] : stock())
            if (item >= pearl && item < pearl + 5)
                if (const std::string text = play::shownText("FightHeroUPAll_starItemCCB.num", ++cell);
                    text.find('/') != text.npos)
                    chosen[item] = -std::stoi(text);
        return chosen;
    }

    // Reads the price of a star step, which stands after the slash: "200/30" in the first place
    // becomes -30 of starJade. The loop ends at the first hidden node, so a step that takes jade
    // alone gives one entry.
    Counts shownStarItems() {
        Counts costs;
        for (int i = 1; i <= 2 && shown(format("nodeItem%d", i)); ++i) {
            const std::string text = play::shownText(format("starItem%d_num", i));
            costs[i == 1 ? starJade : heavenSeal] = -std::stoi(text.substr(text.find('/') + 1));
        }
        return costs;
    }

    void riseInStars() {
        for (const int item : {starJade, heavenSeal, pearl + 2}) gain(item, 200);
        tap("buttonTab_star");
        // A step may raise the hero by different amounts, so the loop goes on until the floor says
        // that he is at the top. The limit of 12 ends it when a step has no effect.
        for (int steps = 0; !shown("Tip_highest"); ++steps) {
            ASSERT_LT(steps, 12);
            // Two kinds of step alternate on this floor: one feeds pearls, the other pays with
            // jade and seals. Each has its own button and its own way of showing the price.
            const bool feeds = shown("AllSelectBtn");
            if (feeds) tap("AllSelectBtn");
            // Stock, price and both rows of values have to be read before the tap, for afterwards
            // the floor shows the next step.
            const Counts before = stock(), costs = feeds ? chosenPearls() : shownStarItems();
            const Texts now = four("heroAttrValue%d"), promised = four("heropreviewAttrValue%d");
            const int weaker = power();
            tap(feeds ? "FightHeroInfo_starCCB.qianghuaBtn" : "StarBtn");
            play::wait(0.4f);
            EXPECT_EQ(four("HorseLvUp.heroAttrValue%d", 1), now);
            EXPECT_EQ(four("HorseLvUp.heropreviewAttrValue%d", 1), promised);
            tap("HorseLvUp.qianghuaBtn");
            play::wait(0.4f);
            EXPECT_EQ(four("heroAttrValue%d"), promised);
            // Compares whole maps, so an item that was taken without being shown fails as well as
            // a wrong count.
            EXPECT_EQ(changeSince(before), costs);
            EXPECT_GT(power(), weaker);
        }
        EXPECT_EQ(number("lblNumStar1"), 6);
    }

    // Awakens the hero to his highest level, and for each step gains just the heroes it consumes.
    // Heroes of rarity 2 have a highest level of 1, so they skip the loop and only the last two
    // checks tell about them.
    void awakenFully() {
        const int highest = player().getHeroMaxJXLvByHeroId(info().itemId);
        EXPECT_EQ(highest > 1, GetParam().first >= 3);
        if (GetParam().second) EXPECT_EQ(highest, 7);
        while (info().jueXingLevel < highest) {
            const int level = info().jueXingLevel, weaker = power();
            int needed = 0;
            for (const JueXingNeedItem& need : RoleAssist::getJueXingPData(info().itemId, level)->materials) {
                // The hero's own id is left out, so where another kind fits the need, the material
                // is of that kind.
                const auto fits = [&](int id) { return id != info().itemId && fitsAwakening({.itemId = id}, need); };
                // Stays as it is when no other row fits, as with a need that names the hero
                // himself. Among several fitting rows the last one met wins.
                int material = need.heroId;
                for (const auto& [id, row] : HeroTableData::dataMap)
                    if (fits(id)) material = id;
                gain(material, need.count);
                needed += need.count;
            }
            tap("buttonTab_wakeUp");
            fillSlots();
            const Texts now = growth("old"), promised = growth("new");
            const size_t heroes = player().bag.heroes.size();
            // A step brings either a skill or a gift, and each has its own label. The name is kept
            // to be compared with the one in the result window.
            const std::string news = play::shownText(shown("NodeSkill") ? "new_skillName" : "lblGift_Name");
            tap("Transform");
            // Fatal for the same reason as in riseInLevels(): without a new level the loop would
            // begin the same step again without end.
            ASSERT_EQ(info().jueXingLevel, level + 1);
            awaitAwakeningResult();
            EXPECT_EQ(four("NodeAttr.heroAttrValue%d", 1), now);
            EXPECT_EQ(four("NodeAttr.heropreviewAttrValue%d", 1), promised);
            // The first page of the result shows the values; this tap leads on to the skill or
            // gift.
            play::tap({320, 600});
            const bool skill = shown("FightHeroEffect_WakeUp.NodeSkill");
            EXPECT_EQ(play::shownText(skill ? "FightHeroEffect_WakeUp.new_skillName" : "FightHeroEffect_WakeUp.lblGift_Name"),
                      news);
            tap("FightHeroEffect_WakeUp.qianghuaBtn");
            play::wait(0.4f);
            EXPECT_EQ(growth("old"), promised);
            // Each hero put into a slot is used up, and the awakened one stays. With needs of 2
            // and 1, three heroes fewer are left.
            EXPECT_EQ(player().bag.heroes.size(), heroes - size_t(needed));
            EXPECT_GT(power(), weaker);
        }
        tap("buttonTab_wakeUp");
        EXPECT_TRUE(shown("Tip_Highest"));
        EXPECT_FALSE(shown("Transform"));
    }

    // Undoes the whole growth and checks the account: the bag must gain just what was promised,
    // the ingots fall by the shown price, and the power return to that of the start. What is
    // promised has to be reckoned before the tap, while the hero is still grown.
    void beReborn(int powerAtFirst) {
        const Counts before = stock(), promised = RoleAssist::getHeroRebornReturnAllItems(&hero(hero_), true);
        const int ingots = player().GetRoleValue(RV_YUANBAO);
        tap("Btn_reburn");
        play::wait(0.4f);
        const int price = number("lblCost");
        EXPECT_GT(price, 0);
        EXPECT_EQ(play::buttons("FightHeroInfo_Reburn.list").size(), promised.size());
        tap("OKClick");
        EXPECT_TRUE(shown("BagGiftOpenInfo"));
        EXPECT_EQ(changeSince(before), promised);
        EXPECT_EQ(player().GetRoleValue(RV_YUANBAO), ingots - price);
        EXPECT_EQ(power(), powerAtFirst);
        // Nothing is left to give back, so a second rebirth would return no item twice.
        EXPECT_EQ(RoleAssist::getHeroRebornReturnAllItems(&hero(hero_), true), Counts());
    }
};

TEST_P(WholeLife, EachStepGivesWhatItShowed) {
    // The lambda returns a row pointer, which counts as true for each id in the hero table. Spare
    // heroes are gone before the tested one is gained, so he isn't lost with them.
    loseSpare([](int id) { return HeroTableData::getById(id); });
    open(gain(heroOfParam()));
    const int powerAtFirst = power();
    // A fatal check inside a helper leaves only that helper. This macro stops the test too, so
    // that later steps don't run on a hero who is half grown.
    ASSERT_NO_FATAL_FAILURE(riseInLevels());
    ASSERT_NO_FATAL_FAILURE(riseInStars());
    ASSERT_NO_FATAL_FAILURE(awakenFully());

    const int grown = power();
    const Counts owned = stock();
    // The new login makes the client build its data again from what the server kept. The uuid in
    // hero_ stays valid, so the same hero can be compared.
    logInAnew();
    open(hero_);
    EXPECT_EQ(number("FightHeroUPAll.heroFightpoint"), grown);
    EXPECT_EQ(stock(), owned);
    beReborn(powerAtFirst);
}

// Each pair is a rarity and whether the hero is a god: rarities 2 to 6 without gods, then a god of
// rarity 5.
INSTANTIATE_TEST_SUITE_P(OfEachRarity, WholeLife,
                         testing::Values(std::pair(2, false), std::pair(3, false), std::pair(4, false), std::pair(5, false),
                                         std::pair(6, false), std::pair(5, true)));

// ---- The screen

TEST_F(Upgrade, WalksThroughFiftyHeroesByStripArrowsAndSwipe) {
    const int64_t beyond = gain(liaoHua, 30);
    const std::vector<Hero*> all = player().getSortHeroVector();
    const auto nameAt = [&](size_t i) { return all[i]->row->name; };
    open(all[0]->info.uuid);
    EXPECT_FALSE(shown("pagePre"));
    tap("pageNext");
    EXPECT_EQ(shownName(), nameAt(1));
    // A drag to the left turns to the next hero. Of the two that follow, {60, 40} is too slanted
    // and {40, 0} too short to turn the page, and the long one goes back by just one hero.
    play::drag({420, 800}, {-60, 20});
    EXPECT_EQ(shownName(), nameAt(2));
    play::drag({220, 800}, {60, 40});
    play::drag({220, 800}, {40, 0});
    EXPECT_EQ(shownName(), nameAt(2));
    play::drag({220, 800}, {200, 0});
    EXPECT_EQ(shownName(), nameAt(1));

    play::wait(5);
    EXPECT_EQ(play::buttons("HeroList").size(), 49u) << "beside the chosen one";
    tap("HeroHead", 9);
    // Heads are counted from one and the vector from zero, so the ninth head is all[8].
    EXPECT_EQ(shownName(), nameAt(8));

    // Makes sure that the hero really lies past the first fifty; otherwise the checks below would
    // prove nothing about the far end of the strip.
    ASSERT_GE(std::ranges::find(all, &hero(beyond)) - all.begin(), 50);
    open(beyond);
    EXPECT_TRUE(shown("pagePre"));
    EXPECT_FALSE(shown("pageNext"));
    // A point inside the selection mark must lie within the strip, so the strip has moved to the
    // hero.
    EXPECT_TRUE(play::find("HeroList").isUnder(play::find("Mark_select").convertToWorldSpace({20, 20})));
}

TEST_F(Upgrade, LockedTabsSayWhyAndKeepTheFloor) {
    order("value 0 5");
    open(gain(luBu));
    for (const char* tab : {"buttonTab_star", "buttonTab_wakeUp", "buttonTab_fly"}) tap(tab);
    EXPECT_TRUE(says("PVE_NEW_HERO_LEVEL", 15));
    for (const char* lock : {"NodeLockStar", "NodeLockWake", "NodeLockFly", "BtnLvUPA"}) EXPECT_TRUE(shown(lock)) << lock;
    tap("Btn_reburn");
    EXPECT_TRUE(says("HERO_CAN_NOT_REBURN"));
    // Lu Bu has the flying tab, though locked; Liao Hua has none at all.
    open(gain(liaoHua));
    EXPECT_FALSE(shown("buttonTab_fly"));
}

// ---- Levels

TEST_F(Upgrade, TheBarRunsThroughEachLevel) {
    open(gain(liaoHua));
    // Sounds from opening the screen are dropped, so the count below covers only the five levels
    // from 2 to 6.
    stage::audio().played.clear();
    tap("BtnLvUPB");
    std::set<std::string> seen;
    // Samples the label 40 times in about 4 s. The set keeps each text once, so it doesn't matter
    // how long a level stays on the screen.
    for (int i = 0; i < 40; ++i, play::wait(0.1f)) seen.insert(play::shownText("HeroLevelFloor.HeroLevel"));
    for (int level = 2; level <= 6; ++level) EXPECT_TRUE(seen.contains(textOf("LEVEL_FORMAT", level))) << level;
    EXPECT_EQ(std::ranges::count(stage::audio().played, "effect Sound/tufei_levelup.ogg"), 5);
    EXPECT_EQ(number("expItem0_num"), player().GetItemCountByItemId(800));
}

TEST_F(Upgrade, LevelsSpendTheSmallestItemsFirstAndStopAtThePlayers) {
    open(fighter(1));    // of level 98
    const Counts before = stock();
    tap("BtnLvUPB");
    EXPECT_EQ(info().level, 100);
    // All of the smallest item goes while some of 802 remains, which shows the order of spending.
    EXPECT_EQ(changeSince(before)[800], -before.at(800));
    EXPECT_GT(stock()[802], 0);
    tap("BtnLvUPA");
    EXPECT_TRUE(says("HERO_ENOUGH_LEVEL"));

    // With no training item left, the next hero can't be raised and the shop window is offered
    // instead.
    loseSpare({800, 801, 802});
    tap("pageNext");
    tap("BtnLvUPA");
    EXPECT_TRUE(says("HERO_LVUP_NOT_ENOUGH_TUFEILING"));
    EXPECT_EQ(play::shownText("MallBuy.itemname"), "Training Book");    // a scroll raises nobody
    tap("MallBuy.QueDing");
    EXPECT_EQ(number("expItem1_num"), 1);
    loseSpare({801});

    // One such item gives experience but not enough for a new level, which has a message of its
    // own.
    gain(800);
    open(gain(liaoHua));
    tap("BtnLvUPA");
    EXPECT_TRUE(play::reads(textOf("HERO_EXP_WITHOUT_LEVEL", 5)));
}

// ---- Stars

TEST_F(Upgrade, PearlsAreChosenAndTakenBackUntilTheStarIsFull) {
    open(fighter(0), "buttonTab_star");
    tap("FightHeroInfo_starCCB.qianghuaBtn");
    EXPECT_TRUE(says("HERO_STARUP_NO_MATERIAL"));
    tap("iconBtn", 3);    // 250 of the 200 that a step takes
    // The chosen 250 fill one step of 200 and leave 50 for the next, hence "50/200" and one step
    // in the preview.
    EXPECT_EQ(play::shownText("expNum"), "50/200");
    EXPECT_EQ(number("lblNumStep"), 1);
    EXPECT_TRUE(shown("heropreviewAttrValue0"));
    tap("shanchu");
    EXPECT_FALSE(shown("heropreviewAttrValue0") || shown("shanchu"));

    tap("iconBtn", 1);
    tap("FightHeroInfo_starCCB.qianghuaBtn");
    EXPECT_TRUE(says("HERO_UPSTAR_SUCCEED"));
    EXPECT_EQ(play::shownText("expNum"), "10/200");

    // The first tap fills the star, so the second finds no room. Feeding then ends at 600, three
    // steps of 200, and heroStar stands at 3.
    tap("iconBtn", 5);
    tap("iconBtn", 1);
    EXPECT_TRUE(says("HERO_UPSTAR_STAR_FULL"));
    tap("FightHeroInfo_starCCB.qianghuaBtn");
    EXPECT_EQ(std::pair(info().heroStar, info().starExp), std::pair(3, 600));
}

TEST_F(Upgrade, AStarThatWasRefusedIsNoSuccess) {
    // After three steps of pearls the next one is paid with star items, so StarBtn is there to
    // tap.
    happen([](server::Player& p) { p.change(server::lineUpOf(p)[0])->heroStar = 3; });
    server().answer([](server::Player&, const STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE& ask, server::Answer& a) { a.refuse(ask); });
    open(fighter(0), "buttonTab_star");
    tap("StarBtn");
    EXPECT_FALSE(says("HERO_UPSTAR_SUCCEED") || shown("HorseLvUp"));

    loseSpare({starJade});
    tap("buttonTab_star");
    EXPECT_FALSE(shown("heropreviewAttrValue0"));
    // The server would keep its answer back, so a request sent here would leave the waiting layer
    // up. Its absence shows that nothing was sent without jade.
    server().hold(STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE::message_id_);
    tap("StarBtn");
    EXPECT_FALSE(shown("WaitingLayer"));
}

// ---- Awakening

TEST_F(Upgrade, AwakeningTellsWhatIsMissing) {
    open(gain(zhaoYun), "buttonTab_wakeUp");
    tap("Transform");
    EXPECT_TRUE(says("HERO_MAIN_LEVEL_TIP", 15));
    open(fighter(0), "buttonTab_wakeUp");
    tap("Transform");
    EXPECT_TRUE(says("SHENQIITEM_NOHAVE"));

    // Now level and materials are no longer what is missing: the step from awakening 2 asks for a
    // first star, which he is just short of.
    happen([&](server::Player& p) {
        ROLE_ITEM_INFO& grown = *p.change(hero_);
        grown.jueXingLevel = 2;
        grown.heroStar = 3;    // the last step before his first star
        grown.starExp = 600;
    });
    tap("buttonTab_wakeUp");
    EXPECT_FALSE(shown("HeroWakeBubble"));
    tap("Transform");
    EXPECT_TRUE(says("HERO_MAIN_STAR_LEVEL_TIP", 1));
}

TEST_F(Upgrade, ThePickerKeepsToTheCountAndSparesTheAwakened) {
    loseSpare({zhaoYun});
    const int64_t precious = gain(zhaoYun), plain = gain(zhaoYun), other = gain(zhaoYun);
    // Both the gained hero and the one in the line-up are awakened to 2: the first to be spared as
    // material, the second to have a step that takes one Zhao Yun.
    happen([&](server::Player& p) { p.change(precious)->jueXingLevel = p.change(server::lineUpOf(p)[0])->jueXingLevel = 2; });
    open(fighter(0), "buttonTab_wakeUp");
    EXPECT_EQ(play::shownText("UseHeroHeadNum0"), "1/1");
    tap("ItemBg1");
    EXPECT_EQ(play::buttons("FightHeroInfo_Select.list").size(), 3u + 1);
    // The slot was filled by itself, so one hero is already chosen and a second is too many. Once
    // the first is let go, the awakened third is refused for another reason and the count stays 0.
    tap("miClick", 2);
    EXPECT_TRUE(says("HERO_WAKE_ITEM_FALL"));
    tap("miClick", 1);
    tap("miClick", 3);
    EXPECT_TRUE(says("HERO_WAKE_UP_TIP"));
    EXPECT_EQ(number("lblSelectNum"), 0);
    tap("FightHeroInfo_Select.close");
    play::wait(0.4f);
    // Closing the picker keeps the choice that the slot had before, though nobody was selected in
    // the list.
    EXPECT_EQ(play::shownText("UseHeroHeadNum0"), "1/1");
    EXPECT_TRUE(player().getHeroByUUID(plain));

    happen([&](server::Player& p) {
        for (const int64_t uuid : {plain, other}) p.change(uuid)->qianZhi = {{zhaoYun}, {1}};
    });
    open(fighter(0), "buttonTab_wakeUp");
    EXPECT_EQ(play::shownText("UseHeroHeadNum0"), "0/1") << "nobody loses by itself what he has paid for";
}

TEST_F(Upgrade, TheResultOfAnAwakeningAlwaysLetsTheTutorialGoOn) {
    open(gain(liaoHua));    // who has no second page
    mainScene().enterHeroWakeUp(hero_);
    play::wait(0.4f);
    EXPECT_FALSE(role<RoleTutorial>().m_CanGuild);
    tap("FightHeroEffect_WakeUp.qianghuaBtn");
    play::wait(0.4f);
    EXPECT_TRUE(role<RoleTutorial>().m_CanGuild);
}

TEST_F(Upgrade, ARefusedOrInterruptedAwakeningLeavesTheScreenUsable) {
    open(fighter(0), "buttonTab_wakeUp");
    fillSlots();
    // The slots still hold heroes whom the server no longer has, so it refuses, and the page must
    // count its materials anew.
    loseSpare([](int id) { return HeroTableData::getById(id) && HeroTableData::getById(id)->rarity == 2; });
    tap("Transform");
    EXPECT_TRUE(says("EQUIP_LVUP_GOLD_UNKNOWN"));
    EXPECT_EQ(play::shownText("UseHeroHeadNum0"), "0/2");

    gain(liaoHua, 2);
    tap("buttonTab_wakeUp");
    fillSlots();
    tap("Transform");
    ASSERT_FALSE(shown("FightHeroEffect_WakeUp"));    // the effect still plays
    // The connection breaks after the awakening was sent and before its result is shown. The page
    // must open again afterwards.
    server().cut();
    play::wait(2);
    tap("miOK");
    play::wait(3);
    EXPECT_FALSE(shown("ReconnectLayer"));
    open(hero_, "buttonTab_wakeUp");
    EXPECT_EQ(number("old_wakeLv"), 1);
}

TEST_F(Upgrade, AnAbsurdLevelOfAwakeningCountsAsTheFirstOrLast) {
    expectError("no picture");
    // The smallest number must be taken for the first level and the greatest for the last, so only
    // the second shows the tip.
    for (const int level : {INT32_MIN, INT32_MAX}) {
        happen([&](server::Player& p) { p.change(server::lineUpOf(p)[0])->jueXingLevel = level; });
        open(fighter(0), "buttonTab_wakeUp");
        EXPECT_EQ(shown("Tip_Highest"), level > 0);
    }
}

TEST_F(Upgrade, TheFloorsWorkAsDialogsToo) {
    // No hero has the uuid 0, so no dialog may open.
    mainScene().enterAwakeLayer(0);
    EXPECT_FALSE(shown("HeroFloorDialog"));
    mainScene().enterAwakeLayer(hero_ = fighter(0));
    look("HeroFloorDialog");
    EXPECT_TRUE(shown("Transform"));
    mainScene().enterStarUpLayer(hero_);
    look("HeroFloorDialog");
    tap("AllSelectBtn");
    tap("FightHeroInfo_starCCB.qianghuaBtn");
    EXPECT_EQ(info().heroStar, 3);
    EXPECT_TRUE(shown("HorseLvUp"));
}

TEST_F(Upgrade, TheGiftsOfAwakeningAreListedWithThoseHeHas) {
    EXPECT_TRUE(awakeningGiftRows(liaoHua, 1).empty());
    const std::vector<stage::Node*> rows = awakeningGiftRows(zhaoYun, 3);
    ASSERT_EQ(rows.size(), 1u + 4);
    for (stage::Node* row : rows) mainScene().addChild(row);
    EXPECT_EQ(play::shownText("lblCompany1", 1), "Keen Edge");
    EXPECT_EQ(play::shownText("openLimit1", 1), textOf("JUEXING_JIHUO", 3));
}

TEST_F(Upgrade, LooksRightWithTheGreatestNumbers) {
    const int64_t god = gain(luBu);
    happen([&](server::Player& p) {
        // The assignment yields the player's own item, so the lines below change that and not the
        // temporary. The new item replaces the uuid too, which has to be put back for open(god) to
        // find him.
        ROLE_ITEM_INFO& grown = *p.change(god) = server::newItem(luBu, 100);
        grown.uuid = god;
        grown.jueXingLevel = 4;
        grown.heroStar = 20;
    });
    becomeGreat(longName);
    open(god);
    look("FightHeroUPAll");
    tap("buttonTab_star");
    tap("AllSelectBtn");
    look("FightHeroUPAll", 4);
    tap("buttonTab_wakeUp");
    look("FightHeroUPAll");
    tap("ItemBg2");
    look("FightHeroInfo_Select");
    mainScene().enterHeroWakeUp(god);
    look("FightHeroEffect_WakeUp");
    mainScene().enterFightHeroInfo_Reburn(god, 0);
    look("FightHeroInfo_Reburn");
}

}    // namespace
