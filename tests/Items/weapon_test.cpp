// Divine weapons, as a player carries them, lets them grow and gets back what he has spent.
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/Items/DivineWeapon/closedPanels.h"
#include "Classes/GameMain/Items/DivineWeapon/weapons.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"
#include "tests/Items/Smithy.h"

namespace {

constexpr int dragonHeart = 170001, longbow = 736100, sunsetBow = 736201, greenDragon = 736203, meteorHeart = 736001,
              ink = 736002, starIron = weapons::starIron, whetstone = weapons::whetstone;

// The tests give him a weapon, set it to the state they need, open its page and tap the buttons by
// name. What the page then shows is compared with the weapon in the player's own data, so that
// neither can run ahead of the other unseen.
class DivineWeapons : public Smithy {
protected:
    // Looked up anew at each call, so a check after a tap sees the weapon as it is by then. An id
    // he doesn't have ends the test by a throw instead of a read through null.
    static const ShenBing& weapon(int64_t uuid) {
        if (const ShenBing* found = player().getShenBingByUUID(uuid)) return *found;
        throw play::Trouble("he has no such weapon");
    }
    // The unique id of the weapon that the first fighter carries. It is 0 once he has put it down.
    static int64_t zhaoYuns() { return hero(fighter(0)).shenBing; }
    static void open(int64_t uuid) {
        mainScene().enterSuperWeapon(uuid);
        play::wait(1);
    }
    // In the same order as valuesOf(), so that both can be compared whole: index 0 is attack, 1
    // defence, 2 HP, 3 speed.
    static std::vector<int> shownValues() {
        return {number("HeroAttack"), number("HeroDefend"), number("HeroHp"), number("HeroSpeed")};
    }
    // Opens the choice from the first material slot, ticks as many rows from the top and confirms.
    // Buttons of one name are numbered from 1, so choose(2) taps the first and the second miClick.
    // The material is only chosen here; the caller's next tap uses it.
    static void choose(int count) {
        tapAndWait("MaterialSlots.ItemBg1");
        for (int i = 1; i <= count; ++i) tap("miClick", i);
        tapAndWait("FightHeroInfo_Select.OK");
    }
    // Spirits are kept by hero, not by weapon. at() throws for a hero who has none.
    static const ShenBingInfoClient& spirit(int heroId) { return role<RoleEquipment>().shenBingInfos.at(heroId); }
};

}    // namespace

TEST_F(DivineWeapons, GrowInThreeWaysAndRebirthGivesAllOfItBack) {
    const int64_t uuid = gain(greenDragon);
    const std::map<int, int> before = stock();
    const int ingots = player().GetRoleValue(RV_YUANBAO);
    open(uuid);
    EXPECT_TRUE(shown("tips_forge") && !shown("tips_star"));    // a mark only for the pages that aren't up

    for (int star = 1; star <= weapons::starsOfStage; ++star) {
        const std::vector<int> old = valuesOf(weapon(uuid));
        // Read before the tap, which moves the weapon on to its next star and so to another price.
        const int cost = weapons::nextStarOf(weapon(uuid))->count, iron = held(starIron);
        tapAndWait("miAdvance", star < weapons::starsOfStage ? 0.6f : 5);
        EXPECT_EQ(weapon(uuid).info.starExp, star);
        EXPECT_EQ(iron - held(starIron), cost);
        EXPECT_NE(valuesOf(weapon(uuid)), old);
        EXPECT_EQ(shownValues(), valuesOf(weapon(uuid)));
    }
    look("SuperWeapon");
    // The values with all stars but before the stage. Index 2, HP, must appear in the old column
    // of SWLvUp, and the raised one in its new column.
    const std::vector<int> old = valuesOf(weapon(uuid));
    // The first tap comes with no material chosen and must bring only the notice. After choose(1)
    // the same button raises the stage.
    tapAndWait("miPromote");
    EXPECT_TRUE(says("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH"));
    choose(1);
    tapAndWait("miPromote", 1.5f);
    look("SWLvUp");
    EXPECT_EQ(number("heroAttrValue3"), old[2]);
    EXPECT_EQ(number("heropreviewAttrValue3"), valuesOf(weapon(uuid))[2]);
    EXPECT_EQ(weapon(uuid).info.level, 2);
    tapAndWait("SWLvUp.qianghuaBtn_handler");

    tapAndWait("step_btn");
    EXPECT_EQ(play::shownText("lblNewStage"), "Epic 2");
    choose(1);
    tapAndWait("menuCallbackPromote", 1.5f);
    look("SuperWeaponAdvanceCCB");
    tapAndWait("menuCallbackOK");
    EXPECT_EQ(weapon(uuid).info.jueXingLevel, 2);

    tapAndWait("forge_btn");
    // Four inscriptions fill what a forging asks for. Later tests set forgingStar to 4 to reach
    // the same state without the taps.
    for (int inscription = 0; inscription < 4; ++inscription) tapAndWait("miPromote_active", 1.5f);
    play::wait(3);
    look("SuperWeapon");
    tapAndWait("OnForgePreviewBtnClick");
    look("SuperWeaponForge_preview");
    tapAndWait("SuperWeaponForge_preview.qianghuaBtn");
    tapAndWait("menuCallbackPromote_forge", 3);
    look("SWForgeUp");
    tapAndWait("SWForgeUp.qianghuaBtn_handler");
    EXPECT_EQ(weapon(uuid).info.forgingStage, 1);
    EXPECT_EQ(shownValues(), valuesOf(weapon(uuid)));

    // All three materials must really have been used up, otherwise the empty difference after the
    // rebirth would prove nothing. at() throws if one of them hasn't changed at all.
    const std::map<int, int> spent = changeSince(before);
    for (const int item : {starIron, meteorHeart, ink}) EXPECT_LT(spent.at(item), 0) << item;
    tapAndWait("reburnClick");
    tapAndWait("FightHeroInfo_Reburn.OKClick", 2);
    EXPECT_EQ(changeSince(before), (std::map<int, int>()));
    // The things come back in full, but the ingots are lower by just the price in the weapon's
    // row.
    EXPECT_EQ(ingots - player().GetRoleValue(RV_YUANBAO), weapon(uuid).row->rebirthPrice);
    // Nothing grown is left on it, so it can't be reborn a second time.
    EXPECT_FALSE(weapons::canBeReborn(weapon(uuid).info));
}

// Stars and stages name base values, which an awakening raises. It doesn't raise those of inscriptions.
TEST_F(DivineWeapons, EachStepGivesWhatItsPageNamed) {
    // What awakening level 10, set below, makes of base values. A star that names +100 must
    // therefore add 140 to the number on the page.
    constexpr float awakened = 1.4f;
    const std::vector<std::string> kinds{"Attack", "Armour", "HP", "Speed"};
    const int64_t uuid = gain(greenDragon);
    gain(longbow, 2);
    change(uuid, [](ROLE_ITEM_INFO& w) { w.jueXingLevel = 10; });
    open(uuid);
    std::vector<int> before = shownValues();
    // Compares the rise since the last call and then takes the present values as the new start, so
    // there must be one call after each step, in their order. The page shows whole numbers: a rise
    // of 12.6 may appear as 12 or 13, hence a tolerance of just over 1.
    const auto expectGains = [&](const char* step, const std::vector<float>& gains) {
        const std::vector<int> now = shownValues();
        for (size_t i = 0; i < kinds.size(); ++i)
            EXPECT_NEAR(float(now[i] - before[i]), gains[i], 1.01f) << step << ": " << kinds[i];
        before = now;
    };
    // Has to be called before the step is taken, because the page names the next gain and moves on
    // afterwards.
    const auto named = [](std::initializer_list<const char*> labels, float factor) {
        std::vector<float> gains;
        for (const char* label : labels) gains.push_back(float(number(label)) * factor);
        return gains;
    };

    for (int star = 1; star <= weapons::starsOfStage; ++star) {
        const std::string gift = play::shownText(format("Attr%d", star));
        std::vector<float> gains(kinds.size());
        // A gift reads like "HP +120". The kind at its start picks the column, and the number is
        // read from the plus sign on: 120 * 1.4 = 168. The other columns stay 0, so a star that
        // raised a second value as well would fail.
        for (size_t i = 0; i < kinds.size(); ++i)
            if (gift.starts_with(kinds[i])) gains[i] = std::stof(gift.substr(gift.find('+'))) * awakened;
        tapAndWait("miAdvance", star < weapons::starsOfStage ? 0.6f : 5);
        expectGains(gift.c_str(), gains);
    }
    const std::vector<float> ofStage = named({"atk_txt", "def_txt", "hp_txt", "spd_txt"}, awakened);
    choose(1);
    tapAndWait("miPromote", 1.5f);
    tapAndWait("SWLvUp.qianghuaBtn_handler");
    expectGains("stage", ofStage);

    tapAndWait("step_btn");
    std::vector<float> ofAwakening(before.begin(), before.end());
    // The page names the rise in percent of the base values, while the shown ones already hold the
    // factor 1.4. With 1400 shown and 10 named, the base is 1000 and the gain 100. This works only
    // before the inscriptions, whose values aren't multiplied and would spoil the division.
    for (float& value : ofAwakening) value *= float(number("weaponbuff_txt")) / 100 / awakened;
    choose(2);
    tapAndWait("menuCallbackPromote", 1.5f);
    tapAndWait("menuCallbackOK");
    expectGains("awakening", ofAwakening);

    tapAndWait("forge_btn");
    // These labels name the sum of all four inscriptions, so they are read before the first and
    // compared after the last.
    const std::vector<float> ofInscriptions = named({"atknum_txt", "defnum_txt", "hpnum_txt", "spdnum_txt"}, 1);
    for (int inscription = 0; inscription < 4; ++inscription) tapAndWait("miPromote_active", 1.5f);
    expectGains("inscriptions", ofInscriptions);
}

// A longbow with three stars is fed to the awakening of another weapon. Its star iron must come
// back to the bag, and the bow itself must be gone.
TEST_F(DivineWeapons, AnotherThatIsUsedUpLeavesWhatItHadCost) {
    const int64_t grown = gain(greenDragon);
    // Spare weapons of other kinds go first, so that the one row that choose(1) ticks is the bow
    // gained next.
    loseSpare([](int itemId) { return ShenBingTableData::getById(itemId) && itemId != greenDragon; });
    const int64_t eaten = gain(longbow);
    change(eaten, [](ROLE_ITEM_INFO& bow) { bow.starExp = 3; });
    const int iron = held(starIron);
    open(grown);
    tapAndWait("step_btn");
    choose(1);
    tapAndWait("menuCallbackPromote");
    tapAndWait("OKButton", 1.5f);    // it has stars
    EXPECT_TRUE(shown("SuperWeaponAdvanceCCB.NodeBack"));
    EXPECT_GT(held(starIron), iron);
    look("SuperWeaponAdvanceCCB");
    // What was fed is remembered by item id and count, as the bow's unique id leads nowhere
    // afterwards.
    EXPECT_EQ(weapon(grown).info.fedWeapons, (std::map<int32_t, int32_t>{{longbow, 1}}));
    EXPECT_FALSE(player().getShenBingByUUID(eaten));
}

// Its end of each way, and a page that can't go on yet.
TEST_F(DivineWeapons, PagesSayWhenNothingIsLeftToDo) {
    const int64_t uuid = gain(dragonHeart);
    change(uuid, [&](ROLE_ITEM_INFO& w) {
        // Built only to reach the table row of this weapon. The ends of stages and awakenings come
        // from the tables' own sizes, so the test still reaches the top when they get longer.
        const ShenBing fresh(w, nullptr);
        w.level = uint8_t(fresh.row->stages.size());
        w.starExp = weapons::starsOfStage;
        w.jueXingLevel = int(ShenBingUtils::GetVecShenBingJueXingTableData(dragonHeart).size());
        w.forgingStage = 3;
    });
    open(uuid);
    EXPECT_TRUE(shown("NodeStarTop"));
    tapAndWait("step_btn");
    EXPECT_TRUE(shown("NodeJieTop"));
    look("SuperWeapon");
    tapAndWait("forge_btn");
    EXPECT_TRUE(shown("NodeForgeTop"));

    // A second weapon has its four inscriptions but too low an awakening. The page must name the
    // missing "Epic 2", and the tap must bring a notice and leave forgingStage at 0.
    const int64_t young = gain(dragonHeart);
    change(young, [&](ROLE_ITEM_INFO& w) { w.forgingStar = 4; });
    open(young);
    tapAndWait("forge_btn");
    EXPECT_EQ(play::shownText("forgecondition_txt"), textOf("SW_FORGE_JIE_LIMIT", "Epic 2"));
    tapAndWait("menuCallbackPromote_forge");
    EXPECT_TRUE(says("SW_FORGE_JIE_NOT"));
    EXPECT_EQ(weapon(young).info.forgingStage, 0);
    tapAndWait("reburnClick");
    look("FightHeroInfo_Reburn");    // inscriptions can be given back

    set(RV_LEVEL, 49);
    // At level 49 the tap on the forge tab must not open its page.
    open(gain(dragonHeart));
    tapAndWait("forge_btn");
    EXPECT_FALSE(shown("WeaponForgePage"));
}

TEST_F(DivineWeapons, AForgingTellsOfItsOwnWeaponWhenHeHasTurnedToAnother) {
    const int64_t forged = gain(greenDragon), other = gain(sunsetBow);
    // Four inscriptions and awakening level 2, the "Epic 2" that the test above finds missing,
    // make the forging possible at once.
    change(forged, [](ROLE_ITEM_INFO& w) {
        w.forgingStar = 4;
        w.jueXingLevel = 2;
    });
    open(forged);
    tapAndWait("forge_btn");
    // Only 0.3 seconds, where the first test waits 3, so that the result appears when the page
    // already belongs to the other weapon. It must still name the awakening of the forged one.
    tapAndWait("menuCallbackPromote_forge", 0.3f);
    open(other);
    play::wait(1);
    EXPECT_EQ(play::shownText("SWForgeUp.newName"), weapons::awakeningOf(weapon(forged))->name);
}

TEST_F(DivineWeapons, AreTakenUpChangedAndPutDown) {
    const int64_t worn = zhaoYuns(), other = gain(dragonHeart);
    const int power = player().getFightPoint();
    mainScene().enterFightHeroInfo(fighter(0), 0);
    play::wait(0.5f);
    tapAndWait("menuCallBackSuperWeapon");
    look("SuperWeaponInfo");
    EXPECT_EQ(number("heroattack"), valuesOf(weapon(worn))[0]);
    ShenBing awakened = weapon(worn);    // a skill for each five levels
    // The levels lie on both sides of the steps: the count is (level + 4) / 5 in whole numbers, so
    // 5 gives 1, 6 gives 2 and 20 gives 4. All four skills are listed at each level, reached or
    // not.
    for (const auto& [level, reached] : {std::pair(0, 0), {1, 1}, {5, 1}, {6, 2}, {20, 4}}) {
        awakened.info.jueXingLevel = level;
        const std::vector<WeaponSkill> skills = skillsOf(awakened);
        EXPECT_EQ(skills.size(), 4u);
        EXPECT_EQ(std::ranges::count(skills, true, &WeaponSkill::reached), reached) << level;
    }
    tapAndWait("BtnTakeOff");
    EXPECT_EQ(zhaoYuns(), 0);
    EXPECT_LT(player().getFightPoint(), power);

    // Now that he carries nothing, the button that opened SuperWeaponInfo before leads straight to
    // the choice.
    tapAndWait("menuCallBackSuperWeapon");
    look("CommChangeLayer");
    tapAndWait("BagSuperWeapon.EquipClick");    // the best of those that suit him
    EXPECT_EQ(zhaoYuns(), worn);
    tapAndWait("menuCallBackSuperWeapon");
    tapAndWait("BtnChange");
    tapAndWait("BagSuperWeapon.EquipClick");
    EXPECT_EQ(zhaoYuns(), other);
    // The bond is kept on both sides, as the hero's shenBing and the weapon's ownerUuid. A change
    // must also clear it on the weapon that was put down.
    EXPECT_EQ(weapon(worn).info.ownerUuid, 0);

    // An id that belongs to none of his weapons brings a notice and no page.
    mainScene().enterSuperWeapon(int64_t(12345));
    EXPECT_TRUE(says("NO_HAVE_TIPS3"));
    EXPECT_FALSE(shown("SuperWeapon"));
}

// ---- Spirits and the collection

TEST_F(DivineWeapons, ASpiritStaysWhenTheWeaponIsGone) {
    const int64_t bow = gain(sunsetBow);
    happen([&](server::Player& p) { p.remove(bow); });
    // The spirit is found by the hero to whom the table binds the weapon, which still works when
    // the bow is gone.
    const int huangZhong = ShenBingTableData::getById(sunsetBow)->boundTo;
    mainScene().enterSuperWeaponQuickLvLayer(whetstone);
    play::wait(1);
    look("SuperWeaponLvUp");
    const int stones = held(whetstone);
    const std::vector<std::string> names = everyText("SuperWeaponLvUpCCB.HeroName");
    // The buttons have no names of their own, so the row of the bow is found by its label. The
    // index counts from 0 and the taps from 1.
    const int row = int(std::ranges::find(names, "Sunset Bow") - names.begin()) + 1;
    for (int i = 0; i < 4; ++i) tapAndWait("TuFeiBtn", 0.8f, row);
    play::wait(2);
    // The expected spirit is reckoned by the rule from the stones really spent, so the test
    // doesn't depend on how many one tap uses.
    const auto grown = weapons::spiritAfter({.id = sunsetBow, .level = 1}, stones - held(whetstone));
    EXPECT_GT(grown.level, 1);
    EXPECT_EQ(std::pair(spirit(huangZhong).level, spirit(huangZhong).exp), std::pair(grown.level, grown.exp));
    EXPECT_EQ(play::shownText("HeroLevel", row), format("Lv. %d", grown.level));

    logInAnew();
    EXPECT_EQ(spirit(huangZhong).level, grown.level);
}

TEST_F(DivineWeapons, WhetstonesRaiseASpiritLevelByLevel) {
    struct Case {
        ShenBingInfoClient spirit;
        int stones, level, exp, used;
    };
    const int top = weapons::highestSpiritLevel();
    // A whetstone gives 200 here. Four give 800: level 1 takes 200, level 2 takes 400, and 200
    // remain in level 3. At the highest level no stone is used and exp is 0, so from 9500 just
    // below it one stone of 99 is enough and the others are kept.
    for (const Case& c : {Case{{.level = 1}, 1, 1, 200, 1},    // what just fills a level doesn't raise it yet
                          {{.level = 1}, 2, 2, 200, 2},
                          {{.level = 1}, 4, 3, 200, 4},
                          {{.level = 1}, 0, 1, 0, 0},
                          {{.level = top}, 5, top, 0, 0},
                          {{.level = INT32_MIN}, 0, 0, 0, 0},    // a false one
                          {{.level = top - 1, .exp = 9500}, 99, top, 0, 1}}) {
        const weapons::SpiritGrowth grown = weapons::spiritAfter(c.spirit, c.stones);
        EXPECT_EQ(std::tuple(grown.level, grown.exp, grown.whetstones), std::tuple(c.level, c.exp, c.used)) << c.spirit.level;
    }
}

TEST_F(DivineWeapons, TheCollectionTellsHowEachOfThemStands) {
    // Diao Chan doesn't fight; three others do.
    server().happen([](server::Player& p, server::Answer& a) { server::give(p, {server::inBag(736207, 1)}, a); });
    play::wait(0.2f);
    const auto isHis = [](int hero) { return role<RoleEquipment>().shenBingInfos.contains(hero); };
    open(zhaoYuns());
    EXPECT_TRUE(shown("guide"));
    tapAndWait("ShenBingShowClick");
    look("SuperWeaponCollect");
    size_t owned = 0;
    for (const auto& [hero, weapon] : ShenBingUtils::mapHeroShenBing()) owned += isHis(hero);
    EXPECT_EQ(everyText("lv").size(), size_t(3));    // of those whose heroes fight
    EXPECT_GT(owned, 3u);
    // More than three are owned but only three of their heroes fight, so the button with the
    // number of the owned ones has to belong to a hero who stays at home.
    tapAndWait("CheckClick", 1, int(owned));
    EXPECT_TRUE(shown("weishangzhen"));
    tapAndWait("SuperWeaponCollect.closeBtnClick");
    EXPECT_FALSE(shown("guide"));    // he has found it
}

TEST_F(DivineWeapons, PanelsToWhichNoButtonLeads) {
    // skillC is left out on purpose: the broadcast below brings it, and the open panel must follow
    // without another setData().
    const ShenBingInfoClient known{.id = dragonHeart, .level = 8, .exp = 300, .slotB = 1, .skillB = 1, .slotC = 1};
    auto& detail = alone<SuperWeaponDetail>();
    detail.setData(known);
    look("SuperWeaponDetail");
    EXPECT_TRUE(shown("NodeAfterOrange") && shown("NodeEXRed"));
    broadcast(weaponSpiritSkillC, 2);
    EXPECT_TRUE(shown("NodeAfterRed"));
    detail.removeFromParent();

    auto& none = alone<SuperWeaponWithout>();
    none.setData(dragonHeart, fighter(0));
    look("SuperWeaponWithout");
    none.removeFromParent();

    mainScene().enterSuperWeaponStrengthenCCB(known, 0, 1, 3, ShenbingSkillType(1), false);
    play::wait(0.5f);
    look("SuperWeaponStrengthenCCB");
    tapAndWait("SuperWeaponStrengthenCCB.menuCallbackOK");

    mainScene().enterSuperWeaponSure(whetstone, 5, dragonHeart, 1, 2, 3, 2);
    play::wait(0.5f);
    look("SuperWeaponSure");
    tapAndWait("SuperWeaponSure.Sure");
    // Checked on the spirit in his data, not on the panel: the tap on Sure must really have
    // carried the change through.
    EXPECT_EQ(spirit(zhaoYun).skillB, 2);
}
