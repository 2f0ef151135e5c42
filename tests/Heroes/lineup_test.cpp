// The line-up: its wheel, the three taps that equip a hero, and the prompt of the player's power.
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/kit/Heroes/SetWaves.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/public/Equip.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/ranklist.h"
#include "protocol/treasure.h"
#include "server/BareLine.h"
#include "stage/Audio.h"
#include "stage/Director.h"
#include "stage/Touch.h"
#include "tests/Heroes/Veteran.h"

namespace {

using stage::Point;

// The two swords compete for one slot. With both new and unworn, the one tap chooses setSword; a
// plainSword raised to level 40 keeps its place against a new setSword.
constexpr int plainSword = 10001, setSword = 10011, treasure = 12001;
// Both are touch points at the middle of the width, x 320: upright lies on the card in the middle
// of the wheel, at the height of the row, and figure lies lower. A drag from upright turns the
// wheel by distance, while a swipe from figure moves one place at most.
constexpr Point upright{320, 990}, figure{320, 620};

// The tests change the account through order, gain and happen, open the page, touch it and then
// read labels, so they compare what the player sees with what the client's own data says. After a
// change made in happen, most of them open the page again before they read it.
class LineUp : public Veteran {
protected:
    explicit LineUp(const std::string& account = "veteran") : Veteran(account) {}

    // Takes a place counted from 0, while the page and place() count from 1: after open(3) the
    // label reads 4. The wait lets the page settle before the first touch.
    static void open(int place) {
        mainScene().enterFightHeroInfo(place);
        play::wait(1);
    }
    static int place() { return number("CNum"); }
    // Gives item ids, not uuids, in the order of the hero's slots. A slot whose uuid finds no
    // equipment is left out, so the list has no gaps and is empty when nothing is worn.
    static std::vector<int> worn(int64_t uuid) {
        std::vector<int> ids;
        for (const int64_t piece : hero(uuid).equips)
            if (const Equip* equip = player().getEquipByUUID(piece)) ids.push_back(equip->info.itemId);
        return ids;
    }
    // Looks at the direct children of the main scene alone; a prompt put deeper in the tree would
    // not be counted.
    static size_t prompts() {
        return size_t(std::ranges::count_if(mainScene().getChildren(), [](const auto& child) {
            return play::nameOf(*child).ends_with("FightPointPromptLayer");
        }));
    }
};

// Of level 10, with two heroes: three more places are open.
class YoungLineUp : public LineUp {
protected:
    // Level and heroes have to be in place before open(0) at the end, because the tests read the
    // page as it was opened here and not all of them open it again.
    YoungLineUp() : LineUp("Zhao Yun") {
        order("value 0 10");
        const int64_t first = gain(zhaoYun), second = gain(guanYu);
        // fightPos counts from 1, so these two heroes become fighter(0) and fighter(1).
        happen([&](server::Player& p) {
            p.change(first)->fightPos = 1;
            p.change(second)->fightPos = 2;
        });
        taskBanner::clearTask();    // his level has finished some, and their banner would cover the wheel
        taskBanner::deleteSelf();
        open(0);
    }
};

// ---- The wheel

TEST_F(LineUp, TapsDragsAndSwipesChooseThePlace) {
    open(0);
    // The rows are one continuous walk, each starting where the one before ended, so they can't be
    // reordered. From place 1 the leftmost card is two back round the ring of eight, 8 and then 7.
    // Later a swipe to the left leads from 8 to 1 again, and dragging the wheel by -150 goes from
    // 8 over 1 to 2.
    const struct {
        Point from, way;
        int place;
    } touches[] = {
        {{140, 990}, {}, 7},                                // the leftmost card, round the ring
        {{420, 990}, {}, 8},                                // the right neighbour
        {figure, {-200, 0}, 1},                             // once, however far
        {figure, {15, 30}, 1},                              // too steep
        {figure, {15, 0}, 8},   {upright, {-150, 0}, 2},    // two cards on, and it snaps
        {upright, {20, 0}, 2},
    };
    for (const auto& [from, way, expected] : touches) {
        // A way of zero marks a tap.
        if (way == Point{}) play::tap(from);
        else play::drag(from, way);
        // Stops at the first wrong place, since all further rows would start from it and fail as
        // well.
        ASSERT_EQ(place(), expected) << from.x << " by " << way.x;
        EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), hero(fighter(size_t(expected - 1))).row->name);
    }
}

TEST_F(LineUp, AChosenHeroSpeaksHisTwoLinesInTurn) {
    open(0);
    const std::vector<std::string>& lines = hero(fighter(0)).row->voiceLines;
    for (const size_t line : {0, 1, 0}) {
        play::tap(upright);
        EXPECT_EQ(stage::audio().played.back(), "effect " + lines.at(line));
    }
}

TEST_F(LineUp, ShowsNobodyFromOutsideAndTakesNoTouchUnderADialog) {
    // This uuid belongs to a hero without a place in the line-up, so the page shows place 1. The
    // same request made at place 4 leaves the page at 4.
    mainScene().enterFightHeroInfo(gain(guanYu), 0);
    EXPECT_EQ(place(), 1);
    open(3);
    mainScene().enterFightHeroInfo(gain(liaoHua), 0);
    EXPECT_EQ(place(), 4);
    mainScene().enterFightHeroInfo_Reburn(fighter(3), 0);
    play::wait(0.5f);
    // One drag on the wheel and one on the figure, as each of them can turn the page by itself.
    // Without the dialog either would have left place 4.
    play::drag({320, 1000}, {-150, 0});
    play::drag(figure, {-50, 0});
    EXPECT_EQ(place(), 4);
}

TEST_F(LineUp, IsFoundAgainAsItWasLeft) {
    open(3);
    mainScene().enterMainPage();
    calls::returnToLineUp();
    EXPECT_EQ(place(), 4);

    // The second half leaves the page by another way: the list of replacements is opened from it,
    // and the prompt of a gift then takes the list's layer.
    mainScene().enterFightHeroReplace(fighter(3), 0, 0);
    mainScene().enterGiftBagPrompt({{.kind = DropKind::Item, .id = plainSword, .count = 1}});    // takes the list's layer
    play::wait(1);
    tap("BagGiftOpenInfo.OK");
    play::wait(1);
    // The swipe proves two things at once: the page came back at place 4, and it takes touches
    // again, so it moves on to 5.
    play::drag(figure, {-50, 0});
    EXPECT_EQ(place(), 5);
}

TEST_F(LineUp, StaysWithTheNextHeroWhenTheLastOneGetsHisTreasureLate) {
    const int64_t given = gain(treasure), wearer = fighter(2);
    // The third hero wears the treasure at first. The request below gives it to the second, so the
    // answer changes two heroes, one of whom is on the page when it comes.
    happen([&](server::Player& p) { p.change(given)->ownerUuid = wearer; });
    open(1);
    // Has to stand before the request, or the answer could come before the swipe and the late case
    // would not occur.
    server().hold(STRUCT_NCS_ROLE_TREASURE_UP_REQUEST::message_id_);
    mainScene().NCSelectBaowu(fighter(1), given);
    play::drag(figure, {-50, 0});
    // Until the answer is released the client still shows the treasure on its old wearer.
    EXPECT_TRUE(shown("NodeTreasureWorn"));
    server().release();
    play::wait(0.5f);
    EXPECT_EQ(place(), 3);
    EXPECT_FALSE(shown("NodeTreasureWorn")) << "he wears it no longer";
}

TEST_F(YoungLineUp, PlacesThatCannotBeChosenSayWhy) {
    // From place 1 a swipe to the right would lead round the ring to place 8, which this level has
    // not opened. The page says so and stays at 1.
    play::drag(figure, {50, 0});
    EXPECT_TRUE(play::reads("Opens at level 30"));
    EXPECT_EQ(place(), 1);

    // Sent touch by touch, in steps of 5, so that the wheel passes the places one after another.
    // The finger travels 400, far beyond place 3, and yet the wheel stops there, because only
    // places 1 and 2 are filled.
    stage::touches().began(0, {520, 990});
    for (float x = 520; x > 120; x -= 5) stage::touches().moved(0, {x, 990});    // it stops at the first empty place
    stage::touches().ended(0, {120, 990});
    EXPECT_TRUE(play::reads(ConfigIntTableData::getById(166 + 3)->message));
    EXPECT_EQ(place(), 3);
    EXPECT_TRUE(shown("AddHeroBtn"));
    EXPECT_FALSE(shown("UPAllBtn"));
    play::wait(4);
    // The right neighbour is place 4, empty like place 3. The tap is refused with a message and
    // the wheel doesn't turn.
    play::tap({420, 990});
    EXPECT_TRUE(says("QIANZHI_NOT_ENJOY_HERO"));
    EXPECT_EQ(place(), 3);
}

// ---- The three taps

TEST_F(YoungLineUp, OneTapPutsOnTheBestAndOneTakesAllOff) {
    // With nothing worn and nothing to put on, both taps answer with a message alone.
    tap("yijianzhuangbei");
    EXPECT_TRUE(says("QUICK_EQUIP_ERROR"));
    tap("yijianqianghua");
    EXPECT_TRUE(says("EQUIP_QUICK_STRENGTH_NO_EQUIP"));

    // Two swords and a helmet, but no shoes: the signs must appear at the weapon and the helmet
    // and stay away from the shoes.
    for (const int piece : {plainSword, setSword, 10002}) gain(piece);
    EXPECT_TRUE(shown("weaponSign") && shown("helmetSign") && !shown("shoeSign"));
    tap("yijianzhuangbei");
    EXPECT_EQ(worn(fighter(0)), (std::vector{setSword, 10002}));
    EXPECT_EQ(play::shownText("AttackLv"), "+1");
    EXPECT_FALSE(shown("weaponSign"));

    open(1);    // he gets what is left
    tap("yijianzhuangbei");
    EXPECT_EQ(worn(fighter(1)), std::vector{plainSword});
    open(0);
    tap("BtnEquipAllOFF");
    // What he takes off is free for others. That is why the second hero, who wears the plain
    // sword, is offered the set sword and the helmet next.
    EXPECT_TRUE(worn(fighter(0)).empty());
    EXPECT_TRUE(shown("empty_weapon"));
    open(1);
    EXPECT_FALSE(shown("BtnEquipAllOFF")) << "there is something better again";
    tap("yijianzhuangbei");
    EXPECT_EQ(worn(fighter(1)), (std::vector{setSword, 10002}));
}

TEST_F(YoungLineUp, TheBestNeverCostsPower) {
    const int64_t grown = gain(plainSword);
    tap("yijianzhuangbei");
    // The sword grows while it is worn. The page is then opened again before the power is noted,
    // so that before already contains the 40 levels.
    happen([&](server::Player& p) { p.change(grown)->level = 40; });
    open(0);
    const int before = player().getFightPoint();
    gain(setSword);    // of a better grade, but new
    // The choice goes by power and not by grade: the new sword would make him weaker, so no tip is
    // given. The button that takes all off is shown just when there is nothing better to wear.
    EXPECT_FALSE(player().isYijianzhuangbeiTip(fighter(0)));
    EXPECT_TRUE(shown("BtnEquipAllOFF"));
    open(1);
    tap("yijianzhuangbei");
    // For the second hero, whose slot is empty, the same sword is a gain, and the total power
    // rises.
    EXPECT_EQ(worn(fighter(1)), std::vector{setSword});
    EXPECT_GT(player().getFightPoint(), before);
}

TEST_F(LineUp, OneTapStrengthensInTheOrderOfTheSlotsWhileSilverLasts) {
    gain(treasure);
    open(0);
    tap("yijianzhuangbei");
    open(0);    // the soul of his equipment has shown itself
    // The one tap puts on the treasure too, not just the four pieces.
    EXPECT_NE(hero(fighter(0)).treasure, 0);
    const auto levels = [] { return std::vector{number("AttackLv"), number("DefindLv"), number("HpLv"), number("SpeedLv")}; };
    // Reads the price from the level the piece has now, so the silver ordered below pays for
    // exactly one step of one slot.
    const auto priceOfNext = [](int slot) {
        return player().getEquipByUUID(hero(fighter(0)).equips[slot])->getCurrentEquipLvData()->money;
    };

    order(format("value 2 %d", priceOfNext(0)));
    tap("yijianqianghua");
    // The silver was the price of a single step for slot 0, so the first piece goes from 1 to 2,
    // the others stay at 1 and nothing is left. The next tap can't pay for any step and opens the
    // tip about silver.
    EXPECT_EQ(levels(), (std::vector{2, 1, 1, 1}));
    EXPECT_EQ(player().GetRoleValue(RV_SILVER), 0);
    tap("yijianqianghua");
    EXPECT_TRUE(shown("CommGoldTip"));

    open(0);
    // Two thousand million still fits a signed 32-bit number, whose highest value is 2147483647.
    // With so much silver it is the limit of levels that ends the strengthening.
    order("value 2 2000000000");
    tap("yijianqianghua");
    EXPECT_GT(levels()[3], 10);
    // All four must end at the same level, whatever that limit is; the test takes it from the last
    // slot and doesn't fix a number.
    EXPECT_EQ(levels(), std::vector(4, levels()[3]));
    tap("yijianqianghua");
    EXPECT_TRUE(says("EQUIP_QUICK_STRENGTH_EQUIP_TOP"));
}

// ---- Power

TEST_F(LineUp, EachChangeOfPowerIsToldOnceAndALoginIsNone) {
    order("value 0 59");    // before the soul of equipment, which would add to it
    EXPECT_EQ(prompts(), 0u);
    open(0);
    const int before = player().getFightPoint();
    tap("yijianzhuangbei");
    const int gained = player().getFightPoint() - before;
    EXPECT_EQ(prompts(), 1u);
    EXPECT_EQ(play::shownText("zengjia"), textOf("FIGHT_POINT_INCREASE", gained));
    EXPECT_EQ(number("FightHeroMain.lblFightPoint"), before + gained);
    play::wait(2);
    EXPECT_EQ(prompts(), 0u);

    server().cut();
    play::wait(0.5f);
    // His star is raised over a second line while the game is cut off, so the client learns of the
    // greater power only through the new login.
    server().bareLine("veteran").happen(
        [](server::Player& p, server::Answer&) { p.change(server::lineUpOf(p)[0])->heroStar = 4; });
    tap("miOK");
    // Looks fifteen times, 0.2 apart, because a prompt is gone again after a wait of 2 and a
    // single look at the end could miss it.
    for (int i = 0; i < 15; ++i, play::wait(0.2f)) ASSERT_EQ(prompts(), 0u);
    EXPECT_GT(player().getFightPoint(), before + gained);
    // The server works out the power by itself for the ranking, and it has to agree with the
    // client's figure.
    const auto board = server().bareLine("veteran").ask<STRUCT_NS_RANKLIST_RESPONSE>(STRUCT_NC_RANKLIST_REQUEST{});
    EXPECT_EQ(board.powerSelf.power, player().getFightPoint());
}

TEST_F(LineUp, ALossOfPowerIsToldAMomentLater) {
    open(0);
    tap("yijianzhuangbei");
    // The prompt of the gain must have gone first, or the count of prompts at the end would
    // include it.
    play::wait(2);
    open(0);
    const int before = player().getFightPoint();
    tap("BtnEquipAllOFF");
    EXPECT_FALSE(shown("jianshao"));
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("jianshao"), textOf("FIGHT_POINT_DECREASE", before - player().getFightPoint()));
    play::wait(1.5f);
    EXPECT_EQ(prompts(), 0u);
}

TEST_F(LineUp, OnlyLossesThatComeTogetherWaitForEachOther) {
    const auto told = [] { return everyText("jianshao").size(); };
    // Three losses in the same moment. They are told at about 0.6, 0.8 and 1.0, so the number of
    // texts grows by one at each look.
    for (const int loss : {1, 2, 3}) calls::promptFightPoint(-loss);
    for (const size_t count : {1u, 2u, 3u}) {
        play::wait(count == 1 ? 0.6f : 0.2f);
        EXPECT_EQ(told(), count);
    }
    play::wait(1.1f);    // the first has gone
    calls::promptFightPoint(-4);
    play::wait(0.6f);
    // Only the new text may be there: the three before have ended, and the fourth loss has not
    // been put in a queue behind them.
    EXPECT_EQ(everyText("jianshao"), Texts{textOf("FIGHT_POINT_DECREASE", 4)});
}

TEST_F(LineUp, TheLightOverASuitPausesOnceItHasPassed) {
    constexpr int azureSword = 115003, azureHelmet = 215003;
    Node *first = Node::create(), *second = Node::create();
    for (Node* anchor : {first, second}) mainScene().addChild(anchor);
    playSetWaves(std::array{WaveSlot{first, azureSword}, WaveSlot{second, azureHelmet}});
    const double begin = stage::director().now();
    std::vector<double> moments;
    // Keeps hold of the last light seen. Were it freed, a new one could get the same address and
    // be taken for the old one.
    Ref<Node> light;
    // now is read before the wait, so a moment is noted up to one step of 0.1 early. The tolerance
    // of 0.2 below covers that.
    for (double now = begin; now < begin + 11; now = stage::director().now()) {
        play::wait(0.1f);
        if (first->getChildrenCount() == 0 || light == first->getChildren().front()) continue;
        light = first->getChildren().front();
        moments.push_back(now - begin);
    }
    // Must stop the test here, since the next line reads moments by index up to 2.
    ASSERT_EQ(moments.size(), 3u);
    for (const auto& [which, moment] : {std::pair{0, 0.5}, {1, 6.0}, {2, 10.0}}) EXPECT_NEAR(moments[which], moment, 0.2);
}

TEST_F(LineUp, LooksRightWithAllThatAHeroCanHave) {
    gain(treasure);
    const int64_t spear = gain(170001), rune = gain(27101);
    happen([&](server::Player& p) {
        ROLE_ITEM_INFO& grown = *p.change(server::lineUpOf(p)[0]);
        // The spear has to be given before it is changed; the rune is tied from both sides, by its
        // owner and by its place in the hero's list.
        EXPECT_TRUE(server::giveToHero(p, grown.uuid, spear));
        p.change(rune)->ownerUuid = grown.uuid;
        p.change(spear)->level = 2;
        p.change(spear)->forgingStage = 1;
        // The rune lies at index 1, which the page calls 2. So RuneIcon2 is expected together with
        // RuneAdd1 for the empty place before it, and RuneAdd2 must be absent.
        grown.runes = {0, rune, 0, 0, 0};
        grown.jueXingLevel = 5;
        grown.heroStar = 24;
        grown.flyUp.flyUpClass = 1;
    });
    open(0);
    tap("yijianzhuangbei");
    open(0);
    tap("yijianqianghua");
    becomeGreat(longName);
    look("FightHeroMain", 4);
    for (const char* worn :
         {"SW_icon", "superweapon_forge_img", "RuneIcon2", "RuneAdd1", "Spine_BaoWuIcon", "IMGFly", "awakeNode"})
        EXPECT_TRUE(shown(worn)) << worn;
    EXPECT_FALSE(shown("RuneAdd2") || shown("SWAdd"));
}

}    // namespace
