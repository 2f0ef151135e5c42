// How the rarest heroes grow on: by breaking through, and by flying up.
#include "Classes/public/BagItems.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/ShopRules.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/ascension.h"
#include "protocol/hero.h"
#include "stage/Menu.h"
#include "tests/Heroes/Veteran.h"

namespace {

using Counts = std::map<int, int>;

constexpr int luBuAscended = 25018, feather = 731001, elixir = 731002, heart = 731004;
constexpr int cloudStep = 33001, thunderPalm = 33002, craneWing = 33003, tigerFang = 33004;    // of two types, in turn

// All tests follow one card through its growth. They change it on the server, open its page, note
// what the page promises, press the button, and compare the promise with what the card then has
// and what has left the bag.
class God : public Veteran {
protected:
    // He is put in a place that is already equipped, so the tests can see that his things stay
    // with him when he takes another form. The wait lets the change of places finish.
    God() {
        mainScene().NCSelectHero(uuid_, 2);    // he takes over a suit
        play::wait(4);
    }
    // Changes the card on the server; info() then reads it on the client.
    void change(const std::function<void(ROLE_ITEM_INFO&)>& how) {
        happen([&](server::Player& p) { how(*p.change(uuid_)); });
    }
    const ROLE_ITEM_INFO& info() const { return hero(uuid_).info; }
    void open(const char* button) {
        mainScene().enterFightHeroUPAll(uuid_);
        play::wait(1);
        press(button);
    }
    // The values are turned into texts, so they can be compared directly with the labels of a
    // page. Their order is attack, defence, health, speed.
    Texts values() const {
        Texts all;
        for (const int value : mainValuesOf(hero(uuid_))) all.push_back(std::to_string(value));
        return all;
    }

    // Set before the constructor's body runs, which already needs it. A spare card of this hero
    // must exist at that time.
    const int64_t uuid_ = spare(luBu);
};

// ---- Breakthrough

using Breakthrough = God;

// Reads one side of the comparison page: the four growth texts first, then the four values. Index
// 4 is therefore the first value, and any list compared with this one has to be read in the same
// order.
Texts comparison(const std::string& side) {
    Texts all;
    for (const char* end : {"grow", ""})
        for (int i = 1; i <= 4; ++i) all.push_back(play::shownText(format("UrComparison.%s%d%s", side, i, end)));
    return all;
}

TEST_F(Breakthrough, EachStepAndTheUrFormGiveWhatTheyShowed) {
    open("Btn_break");
    for (int step = 1; step <= 4; ++step) {
        // The promise has to be read before the button is pressed, because the page changes with
        // the step.
        const Texts before = values(), promised = texts({"new_atk1", "new_def1", "new_Hp1", "new_spd1"});
        const int cost = number("itemneed_txt"), power = player().getFightPoint();
        const Counts owned = stock();
        if (step == 2) look("FightHeroBreak", 4);
        press("OnBreakBtnClick");
        EXPECT_EQ(values(), promised);
        // The page that celebrates the step shows the old values beside the new ones, so the old
        // ones have to be those noted before it.
        EXPECT_EQ(texts({"heroAttrValue1", "heroAttrValue2", "heroAttrValue3", "heroAttrValue4"}), before);
        EXPECT_EQ(number("FightHeroEffect_BreakStep.heropreviewAttrValue1"), std::stoi(promised[0]));
        EXPECT_EQ(number("lblStepNum2"), step);
        // Only hearts may have gone, and exactly as many as the page asked for: any other item in
        // the difference would fail this.
        EXPECT_EQ(changeSince(owned), (Counts{{heart, -cost}}));
        EXPECT_GT(player().getFightPoint(), power);
        if (step == 2) look("FightHeroEffect_BreakStep", 4);
        press("FightHeroEffect_BreakStep.qianghuaBtn_handler");
    }
    look("FightHeroBreak", 4);
    const Texts promised =
        texts({"new_atkgrow", "new_defgrow", "new_hpgrow", "new_spdgrow", "new_atk", "new_def", "new_Hp", "new_spd"});
    press("OnBreakPreviewBtnClick");
    look("FightHeroBreak_preview");
    const Texts asGod = comparison("heroAttrValue");
    EXPECT_EQ(comparison("heropreviewAttrValue"), promised);
    EXPECT_NE(asGod[4], promised[4]);
    press("FightHeroBreak_preview.qianghuaBtn_handler");

    // What a card must carry over into its new form. The item number isn't among it, since that is
    // what changes.
    const auto kept = [&] {
        return std::tuple(info().fightPos, info().level, info().exp, info().heroStar, std::to_array(hero(uuid_).equips));
    };
    const auto asItWas = kept();
    const int power = player().getFightPoint();
    const Counts owned = stock();
    press("OnBreakBtnClick");
    look("FightHeroEffect_Break", 4);
    EXPECT_EQ(std::pair(comparison("heroAttrValue"), comparison("heropreviewAttrValue")), std::pair(asGod, promised));
    // The change swaps one card for another and takes 40 hearts, though the card keeps its uuid.
    EXPECT_EQ(changeSince(owned), (Counts{{luBu, -1}, {luBuAscended, 1}, {heart, -40}}));
    EXPECT_EQ(info().qianZhi.ids, std::vector{luBuAscended});
    EXPECT_EQ(kept(), asItWas);
    // Empty slots would also have passed the comparison above, so this makes sure that there was
    // something to keep.
    EXPECT_NE(hero(uuid_).equips[0], 0);
    EXPECT_GT(player().getFightPoint(), power);
    press("FightHeroEffect_Break.qianghuaBtn_handler");
    EXPECT_FALSE(shown("Btn_break"));

    const int grown = player().getFightPoint();
    // The page and the client could be right by themselves; after a new login the form and the
    // power come from what the server has kept.
    logInAnew();
    EXPECT_EQ(std::pair(info().itemId, player().getFightPoint()), std::pair(luBuAscended, grown));
}

TEST_F(Breakthrough, TheAwakeningMustBeAboveTheNeedAndTheMaterialThere) {
    const struct {
        int step, awakening;
        bool poor;
        std::string why;
    } cases[] = {{1, 2, false, textOf("FLYUP_NEED_LEVEL", 2)},
                 {4, 5, false, textOf("FLYUP_NEED_LEVEL", 5)},
                 {0, 1, true, textOf("FLYUP_NEED_LEVEL", 1)},
                 {0, 2, true, textOf("SHENBING_TUPO_NO_ITEM")}};
    for (const auto& each : cases) {
        // The hearts aren't given back, so the cases that need them gone come last.
        if (each.poor) loseSpare({heart});
        change([&](ROLE_ITEM_INFO& card) { std::tie(card.tuPoLevel, card.jueXingLevel) = std::pair(each.step, each.awakening); });
        open("Btn_break");
        tap("OnBreakBtnClick");
        EXPECT_TRUE(play::reads(each.why)) << each.why;
        // Both requests are sent in each case, past the page's own checks. One asks for the next
        // step and the other for the last form, and neither may change the card.
        mainScene().request(STRUCT_NCS_ROLE_HERO_BEFORE_TUPO{uuid_});    // the server agrees
        mainScene().request(STRUCT_NCS_ROLE_HERO_TUPO_UR{uuid_});
        play::wait(0.1f);
        EXPECT_TRUE(says("HERO_TUPO_SHIBAI"));
        EXPECT_EQ(std::pair(info().itemId, info().tuPoLevel), std::pair(luBu, each.step));
    }
}

// Else he would come out of the change weaker than he went in.
TEST_F(Breakthrough, EveryLaterFormHasAllRowsOfTheFirst) {
    for (const auto [id, row] : HeroTableData::dataMap) {
        if (!row->inHandbook) continue;    // a beast, or a guest
        // The form to compare with is the one before the last change where there is such a form,
        // and otherwise the base hero.
        const int god = RoleAssist::getSSSRGodHeroIdByURGodHeroId(id), first = god ? god : row->baseHero;
        EXPECT_GE(player().getHeroMaxJXLvByHeroId(id), player().getHeroMaxJXLvByHeroId(first)) << id;
        EXPECT_EQ(relationsOf(id).size(), relationsOf(first).size()) << id;
        // Reads as a condition: whoever can fly up at all must have a row for class 4.
        EXPECT_TRUE(HeroFlyUpAssist::getClass(id, 4) || !canFlyUp(*row)) << id;
        // A later form must count in the same bonds as the first, or a bond would break when a
        // partner changes.
        for (const auto [bond, relation] : RelationTableData::dataMap)
            EXPECT_EQ(std::ranges::count(relation->partners, id), std::ranges::count(relation->partners, first))
                << id << " in " << bond;
    }
}

// ---- Fly-up

class FlyUp : public God {
protected:
    // Begins at star 0 with the page open. A fatal failure in here ends only this method, so the
    // caller has to check for it.
    void lightStars() {
        for (int star = 1; star <= 5; ++star) {
            // The label has one character before the number, which is skipped.
            const int cost = std::stoi(play::shownText("ItemNumNew").substr(1)), power = player().getFightPoint();
            const Counts owned = stock();
            if (star == 3 && info().flyUp.flyUpClass == 1) look("FightHeroUPAll", 4);
            tap("UPBtn");
            ASSERT_EQ(info().flyUp.star, star);
            EXPECT_EQ(changeSince(owned), (Counts{{feather, -cost}}));
            EXPECT_GT(player().getFightPoint(), power);
            // The first four stars need only a short pause. The fifth starts a longer celebration,
            // which must still be there after 3.3 seconds and is given 0.6 more to end.
            play::wait(star < 5 ? 0.4f : 3.3f);
        }
        EXPECT_TRUE(shown("NodeUP"));    // still celebrating
        play::wait(0.6f);
    }
    // The page is opened anew so that it shows the card as it has just been changed.
    void stand(int flyUpClass, int star) {
        change([&](ROLE_ITEM_INFO& card) { std::tie(card.flyUp.flyUpClass, card.flyUp.star) = std::pair(flyUpClass, star); });
        open("buttonTab_fly");
    }
    // Gives the item number of the skill in each slot, or 0 for an empty one, because the card
    // itself holds only uuids.
    std::vector<int> skills(int64_t of) const {
        std::vector<int> ids;
        for (const int64_t uuid : hero(of).info.flyUp.skills)
            ids.push_back(uuid ? player().getFlyUpSkillByUUID(uuid)->info.itemId : 0);
        return ids;
    }
};

TEST_F(FlyUp, EachStarAndClassGivesWhatItShowedUpToTheTop) {
    const Counts atFirst = stock();
    // Awakening 4 is enough for the first three classes. The fourth asks for more, which the tip
    // says, so it is raised to 5 in the last round and the page opened again.
    change([](ROLE_ITEM_INFO& card) { card.jueXingLevel = 4; });
    open("buttonTab_fly");
    EXPECT_EQ(play::shownText("AddAttr"), "0%");
    for (int next = 1; next <= 4; ++next) {
        ASSERT_NO_FATAL_FAILURE(lightStars());
        if (next == 4) {
            EXPECT_EQ(play::shownText("Tip_highest"), textOf("HERO_FLY_UP_OPEN", 4));
            look("FightHeroUPAll");
            change([](ROLE_ITEM_INFO& card) { card.jueXingLevel = 5; });
            open("buttonTab_fly");
        }
        if (next == 1) look("FightHeroUPAll");
        // The slots have to be filled first, as the class can't rise without its materials.
        fillSlots();
        const Texts promised = texts({"atk_after", "def_after", "hp_after", "apd_after"});
        const int power = player().getFightPoint();
        const Counts owned = stock();
        tap("FlyBtnClick");
        ASSERT_EQ(std::pair(info().flyUp.flyUpClass, info().flyUp.star), std::pair(next, 0));
        EXPECT_EQ(values(), promised);
        EXPECT_GT(player().getFightPoint(), power);
        // Only the totals are compared, since some needs may be met with different heroes. Each
        // item that has gone has a negative change, hence the subtraction.
        int gone = 0, needed = 0;
        for (const auto& [item, count] : changeSince(owned)) gone -= count;
        for (const FlyUpNeedItem& need : flyUpNeedsOf(luBu, next)) needed += need.count;
        EXPECT_EQ(gone, needed);
    }
    EXPECT_TRUE(shown("flytop_txt"));
    const Texts grown = values();
    logInAnew();
    EXPECT_EQ(values(), grown);

    // Rebirth must give back all that the whole way up has cost. A change of -30 feathers, for
    // example, asks for 30 in the returned items, and at() fails if an item is missing there
    // altogether.
    const Counts returned = RoleAssist::getHeroRebornReturnAllItems(&hero(uuid_), true);
    for (const auto& [item, change] : changeSince(atFirst)) EXPECT_EQ(returned.at(item), -change) << item;
}

TEST_F(FlyUp, NothingIsSentWithoutItsMaterials) {
    loseSpare({feather});
    stand(0, 0);
    tap("UPBtn");
    EXPECT_TRUE(says("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH"));
    // The button is off for a moment after a tap, so the test waits before it goes on.
    EXPECT_FALSE(dynamic_cast<stage::MenuItem&>(play::find("UPBtn")).isEnabled());
    play::wait(4);

    stand(0, 5);    // any SR hero is for the player to choose
    // The first need is filled by itself, 5 of 5. The second stays at 0 of 1 although heroes may
    // be there, and the page for choosing opens only when it is pressed.
    EXPECT_EQ(texts({"materials.UseHeroHeadNum0", "materials.UseHeroHeadNum1"}), (Texts{"5/5", "0/1"}));
    tap("FlyBtnClick");
    EXPECT_TRUE(says("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH"));
    press("materials.ItemBg1");
    EXPECT_TRUE(shown("PayTributeLayer_details"));

    // With the other copies gone, the only one left has been awakened. It isn't counted as
    // material, so the slot shows 0 of 1.
    loseSpare({luBu});
    const int64_t awakened = gain(luBu);
    happen([&](server::Player& p) { p.change(awakened)->jueXingLevel = 2; });
    stand(1, 5);
    EXPECT_EQ(play::shownText("materials.UseHeroHeadNum0"), "0/1");
}

TEST_F(FlyUp, TheServerTakesExactlyWhatAClassNeeds) {
    const int64_t copy = gain(luBu), other = gain(luBu), stranger = gain(guanYu), elixirs = spare(elixir);
    stand(1, 5);
    server::BareLine& line = server().bareLine("veteran");
    const auto rise = [&](const std::map<int64_t, int32_t>& materials) {
        return line.ask<STRUCT_NS_ROLE_HERO_FLYUP_CLASS_UPGRADE_RESULT>(STRUCT_NC_ROLE_HERO_FLYUP_CLASS_UPGRADE{uuid_, materials})
            .result;
    };
    // The right materials for class 2 are one other copy of the hero and 10 elixirs. The wrong
    // ones are, in order: nothing, one elixir too few, one too many, another hero, the card
    // itself, two copies, and an extra hero with a count of 0.
    const std::map<int64_t, int32_t> wrong[] = {{},
                                                {{copy, 1}, {elixirs, 9}},
                                                {{copy, 1}, {elixirs, 11}},
                                                {{stranger, 1}, {elixirs, 10}},
                                                {{uuid_, 1}, {elixirs, 10}},
                                                {{copy, 1}, {other, 1}, {elixirs, 10}},
                                                {{copy, 1}, {stranger, 0}, {elixirs, 10}}};
    // These must come before the right materials, since a success would move the card on to the
    // next class. The message is the index of the case.
    for (const auto& materials : wrong) EXPECT_NE(rise(materials), 0) << &materials - wrong;
    // At five stars there is no sixth to light, so the class must rise first.
    EXPECT_NE(line.ask<STRUCT_NS_ROLE_HERO_FLYUP_STAR_UPGRADE_RESULT>(STRUCT_NC_ROLE_HERO_FLYUP_STAR_UPGRADE{uuid_}).result, 0);
    EXPECT_EQ(rise({{copy, 1}, {elixirs, 10}}), 0);
    EXPECT_NE(rise({{other, 1}, {elixirs, 10}}), 0);    // the stars come first
}

TEST_F(FlyUp, SkillsArePutOnMovedAndTakenOffButNeverTwoOfAType) {
    const int64_t friendOf = fighter(0), fang = spare(tigerFang);
    // The link between a skill and its wearer is kept on both sides, in the hero's slots and as
    // the owner of the skill, so both are set.
    happen([&](server::Player& p) {
        p.change(friendOf)->flyUp = {.flyUpClass = 1, .skills = {fang, 0, 0, 0}};
        p.change(fang)->ownerUuid = friendOf;
    });
    stand(2, 0);
    // Class 2 opens two slots, and the third one needs class 3.
    tap("skill3_C");
    EXPECT_TRUE(says("HERO_FLY_SKILL_LIMIT_TIP", 3));
    const int power = player().getFightPoint();
    press("skill1_C");
    EXPECT_EQ(play::shownText("NodeNow.Name"), "Cloud Step");
    press("ONBtn");
    EXPECT_EQ(play::shownText("Name_Skill1"), "Cloud Step");
    EXPECT_GT(player().getFightPoint(), power);

    for (const char* slot : {"skill1_C", "skill2_C"}) {    // nor in the place of its own type
        play::wait(4);
        press(slot);
        EXPECT_TRUE(shown("NodeDisable"));
        // An empty slot offers to put a skill on and a filled one to change it, so the button
        // depends on the slot. Both must refuse here.
        tap(shown("ONBtn") ? "ONBtn" : "ChangeBtn");
        EXPECT_TRUE(says("HERO_FLY_SKILL_EQUIP"));
        press("menuCallbackClose");
    }
    // Slots count from 0 in these requests. The first would put a second skill of one type into
    // the second slot, and the other would use the third slot, which is still closed.
    mainScene().request(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP{uuid_, spare(craneWing), 1});
    mainScene().request(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP{uuid_, fang, 2});
    play::wait(4);
    EXPECT_EQ(skills(uuid_), std::vector({cloudStep, 0, 0, 0}));

    press("skill1_C");
    tap("menuCallbackSkip");
    tap("FightHeroInfo_flySkillChooseCCB.Icon", 1);
    EXPECT_EQ(play::shownText("FightHeroInfo_flySkillChoose.NodeNew.Name"), "Tiger Fang");
    look("FightHeroInfo_flySkillChoose");
    press("ChangeBtn");
    // The skill is taken straight from the friend, whose slot is empty afterwards, and the one it
    // replaces no longer has an owner.
    EXPECT_EQ(std::pair(skills(uuid_), skills(friendOf)),
              std::pair(std::vector({tigerFang, 0, 0, 0}), std::vector({0, 0, 0, 0})));
    EXPECT_EQ(player().bag.getItemByID(cloudStep)->info.ownerUuid, 0);

    press("skill2_C");    // one of his own only moves
    tap("menuCallbackSkip");
    tap("FightHeroInfo_flySkillChooseCCB.Icon", 2);
    press("ONBtn");
    // Moving must empty the first slot, or the same skill would stand in both.
    EXPECT_EQ(skills(uuid_), std::vector({0, tigerFang, 0, 0}));
    press("skill2_C");
    press("OFFBtnClick");
    EXPECT_EQ(skills(uuid_), std::vector({0, 0, 0, 0}));
    EXPECT_EQ(player().bag.getByUUID(fang)->info.ownerUuid, 0);
}

TEST_F(FlyUp, ASkillIsBoughtWithinItsLimitAndPrice) {
    // Opens the page for buying an item without going through the shop, where an article that is
    // sold out or too dear might not lead to it.
    const auto offer = [](int item) {
        for (const auto [id, row] : ExchangeTableData::dataMap)
            if (row->shop == shops::Peak && row->itemId == item) mainScene().enterFightHeroInfo_flySkillBuy(row);
        play::wait(0.5f);
    };
    const int coins = player().GetRoleValue(RV_PEAK_COINS);
    constexpr int peakTab = 8;
    mainScene().enterShopLayer(peakTab);
    play::wait(1);
    const Texts goods = everyText("ShopLayerCCB.itemName");
    // Buttons are counted from 1, so the place of the name in the list is raised by one.
    press("ShopLayerCCB.BuyBtn", int(std::ranges::find(goods, "Thunder Palm") - goods.begin()) + 1);
    look("FightHeroInfo_flySkillBuy");
    const int price = number("Price");
    press("BtnBuyClick");
    EXPECT_EQ(std::pair(player().GetItemCountByItemId(thunderPalm), player().GetRoleValue(RV_PEAK_COINS)),
              std::pair(1, coins - price));
    press("BagGiftOpenInfo.OK");

    // The first item was bought above and has reached its limit; the second costs more than the
    // coins that are left. The page stays open after either refusal, so the next offer can follow.
    for (const auto& [item, why] :
         {std::pair(thunderPalm, textOf("PVPCS_SCORE_NO_BUY_COUNT")), {33007, textOf("EXCHANGE_NOT_ENOUGH", "Peak Coin")}}) {
        offer(item);
        press("BtnBuyClick");
        EXPECT_TRUE(play::reads(why) && shown("FightHeroInfo_flySkillBuy")) << why;
    }
    press("BtnCancelClick");
    mainScene().openFightHeroInfo_flySkill(uuid_, spare(thunderPalm), 0);
    look("FightHeroInfo_flySkill");
    EXPECT_EQ(play::shownText("card.Name"), "Thunder Palm");
    press("FightHeroInfo_flySkill.closeClick");
    // A row whose item can't be found must not open the page at all.
    const ExchangeTableData withoutItem{.id = 10102, .shop = 10, .itemId = 99999};
    mainScene().enterFightHeroInfo_flySkillBuy(&withoutItem);
    EXPECT_FALSE(shown("FightHeroInfo_flySkillBuy"));
}

}    // namespace
