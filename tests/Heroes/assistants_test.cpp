// The heroes beside the line-up, and the page behind them on which a hero changes his variant.
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/kit/Heroes/HeroAssistantCCB.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"
#include "protocol/ascension.h"
#include "protocol/hero.h"
#include "protocol/role.h"
#include "stage/Skeleton.h"
#include "tests/Heroes/Veteran.h"

namespace {

// Drives the page of the assistants and the page of a hero's variants by taps, then checks the
// client's cards, power and page, and for some rules asks the server directly. Assistants has the
// steps to open the page and to fill a slot; Variants builds on it with one card of Lu Meng, whose
// family has four forms. Most tests first set slots, levels or forms on the server and open the
// page afterwards, so that it is built from that state.
constexpr int maChao = 25022, xiahouDun = 25024;
constexpr int luMeng = 25041, captain = 25042, scholar = 25043, inWhite = 25044, scrollOfCaptain = 60042, ember = 731003;

class Assistants : public Veteran {
protected:
    // The page is reached by way of the line-up, which is therefore where its back button leads.
    static void open() {
        goToLineUp();
        press("miSupport");
    }
    static void pick(const std::string& name) {
        // Goes through the picker page by page. The name has to be in it, as finding it is the
        // only regular end of the loop.
        for (;; tap("FightHeroReplaceLayer.PageDown")) {
            const Texts names = everyText("BagHero.HeroName");
            if (const auto at = std::ranges::find(names, name); at != names.end())
                return press("HeroReplay", int(at - names.begin()) + 1);
        }
    }
    // For an empty slot only: a filled one shows its hero first and asks for another tap before
    // the picker opens.
    static void assist(int slot, const std::string& name) {
        press("listAssistant.icon", slot);
        pick(name);
    }
    // Asks the server without the screen, which may not offer such a choice at all, and returns
    // its result; 0 is success.
    int place(int64_t uuid, int slot) {
        return server()
            .bareLine("veteran")
            .ask<STRUCT_NCS_ROLE_SET_RELATION_RESPONSE>(STRUCT_NCS_ROLE_SET_RELATION_REQUEST{uuid, slot})
            .result;
    }
};

TEST_F(Assistants, APartnerLightsABondUntilHeIsReplaced) {
    open();
    look("HeroAssistantLayer");
    EXPECT_EQ(number("lblPower"), 0);
    const int power = player().getFightPoint();
    // Taken before anybody assists, so that the partner must add exactly one bond and his
    // replacement take it away again.
    const size_t bonds = hero(fighter(0)).getRelation().size();

    assist(2, "Ma Chao");
    EXPECT_EQ(hero(spare(maChao)).info.relationSlot, 2);
    EXPECT_EQ(hero(fighter(0)).getRelation().size(), bonds + 1);
    EXPECT_TRUE(says("UNLOCK_RELATION_TIP", "Zhao Yun", "Two Silver Spears"));
    const int added = number("lblPower");
    EXPECT_GT(added, 0);
    EXPECT_GT(player().getFightPoint(), power);
    const int64_t guard = spare(xiahouDun);
    // Slot 15 makes him a guard, and 0 frees him again for the replacement below. The page is
    // opened anew each time, so that its number is calculated with him in that slot.
    for (const int slot : {15, 0}) {    // what a guard adds is told in the mansion
        happen([&](server::Player& p) { p.change(guard)->relationSlot = slot; });
        mainScene().enterHeroAssistantLayer(0);
        play::wait(1);
        EXPECT_EQ(number("lblPower"), added);
    }
    EXPECT_EQ(mainScene().m_nLayerState, Page::Assistant);
    look("HeroAssistantLayer", 4);

    press("listAssistant.icon", 2);
    press("BtnChange");
    pick("Xiahou Dun");
    // The one who is replaced is released to 0, and the new one has his slot 2.
    EXPECT_EQ(std::pair(hero(spare(maChao)).info.relationSlot, hero(spare(xiahouDun)).info.relationSlot), std::pair(0, 2));
    EXPECT_EQ(hero(fighter(0)).getRelation().size(), bonds);
    EXPECT_EQ(play::shownText("listAssistant.lbl_heroname"), "Xiahou Dun");

    press("HeroAssistantLayer.helpClick");
    look("HeroAssistantHelp", 4);
    press("HeroAssistantHelp.guanbi");
    press("HeroAssistantLayer.backBtnClick");
    EXPECT_TRUE(shown("FightHeroMain") && !shown("HeroAssistantLayer"));
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);
}

TEST_F(Assistants, TheWayBackLeadsToWhereTheyWereOpenedFromAlsoAfterAPickAndALook) {
    mainScene().enterPvpTowerFightLayer(0);
    play::wait(1);
    mainScene().enterHeroAssistantLayer(1);
    play::wait(1);
    // A pick and a visit to a hero's page both return to the assistants, and neither may overwrite
    // the towers as the place to go back to.
    assist(1, "Ma Chao");
    tap("listAssistant.formsBtn");
    play::wait(1);
    press("FightHeroInfo_assistant.backBtnClick");
    press("HeroAssistantLayer.backBtnClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::Towers);

    mainScene().enterPvpTowerFightLayer(0);
    play::wait(1);
    mainScene().enterHeroAssistantLayer(1);
    play::wait(1);
    // Opened from the bag, the page must forget the towers of the earlier visit and lead back to
    // the line-up.
    mainScene().selectBag(0, false);    // where he lets one of them grow
    mainScene().enterHeroAssistantLayer(0);
    play::wait(1);
    press("HeroAssistantLayer.backBtnClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);

    mainScene().getMiningReq();
    play::wait(3.5f);
    mainScene().enterHeroAssistantLayer(1);
    play::wait(1);
    press("HeroAssistantLayer.backBtnClick");
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo) << "that page has no way back of its own";
}

TEST_F(Assistants, SlotsOpenByTheirFourRules) {
    happen([](server::Player& p) {
        // Each condition is missed on its own: level 45 of 60, VIP 2 of 3, and a chapter that is
        // not won.
        p.value(RV_LEVEL) = 45;
        p.value(RV_VIP) = 2;
    });
    // The victories are taken from the client's own model, as the page reads them there; so this
    // must come before it opens.
    player().campaigns.erase(6);
    open();
    EXPECT_EQ(everyText("lbl_tips").size(), 4u);
    EXPECT_EQ(texts({"lbl_lv", "lbl_VIPlv", "lbl_PVElv"}), (Texts{"60", "3", "Chapter 2"}));
    for (const char* closed : {"listAssistant.icon", "HeroAssistantLayer.icon"}) EXPECT_FALSE(enabled(closed, 5));
    look("HeroAssistantLayer");
}

TEST_F(Assistants, TheServerRefusesWhoMayNotAssist) {
    const int64_t first = spare(luBu), second = gain(luBu), ascended = gain(25018), secondZhaoYun = gain(zhaoYun),
                  fighting = fighter(1);
    EXPECT_EQ(place(first, 1), 0);
    // The order counts. While the first Lu Bu assists in slot 1, his second card and his ascended
    // form are refused with 3, like a second Zhao Yun beside the one who fights. Slots 13 and 16
    // give 2. Then the second card may replace the first in slot 1, and after that move on to slot
    // 2.
    const std::tuple<int64_t, int, int> cases[] = {{fighting, 2, 1}, {second, 2, 3},  {ascended, 2, 3}, {secondZhaoYun, 2, 3},
                                                   {second, 13, 2},  {second, 16, 2}, {second, 1, 0},   {second, 2, 0}};
    for (const auto& [uuid, slot, result] : cases) EXPECT_EQ(place(uuid, slot), result) << uuid << " into " << slot;
}

TEST_F(Assistants, ARefusalIsToldAndChangesNoSlot) {
    // This takes the place of the server's usual answer, so that a choice which the page allows is
    // refused nevertheless.
    server().answer([](server::Player&, const STRUCT_NCS_ROLE_SET_RELATION_REQUEST&, server::Answer& a) {
        a.refuse(STRUCT_NCS_ROLE_SET_RELATION_RESPONSE{2});
    });
    open();
    assist(1, "Ma Chao");
    EXPECT_TRUE(says("NCS_ROLE_SET_RELATION_FAIL"));
    EXPECT_FALSE(shown("listAssistant.lbl_heroname"));
}

// ---- Variants

class Variants : public Assistants {
protected:
    // Looks the card up at each call, so a check after a tap sees its present state.
    const ROLE_ITEM_INFO& info() const { return hero(uuid_).info; }
    int power() const { return RoleAssist::calculateFightPoint_Hero_PvP(hero(uuid_)); }
    void openHisPage() {
        // He has to assist first, as the page is reached by the button at a filled slot.
        happen([&](server::Player& p) { p.change(uuid_)->relationSlot = 3; });
        open();
        tap("listAssistant.formsBtn");
        play::wait(1);
    }

    // The base class has logged in by the time this is initialized; before that there would be no
    // bag to search.
    const int64_t uuid_ = spare(luMeng);
};

TEST_F(Variants, AScrollFromTheBagUnlocksOneAndRaisesHim) {
    const int before = power();
    const auto owned = stock();
    tap("SelectBag");
    mainScene().enterItemInfoNewPop(player().bag.getItemByID(scrollOfCaptain), 1);
    play::wait(0.5f);
    tap("UseBtnClick");
    EXPECT_TRUE(says("QIANZHI_LOCK_SUCCESS_R"));
    // His own form comes first and stays, and the new one is added behind it. He isn't switched by
    // this.
    EXPECT_EQ(info().qianZhi.ids, (std::vector{luMeng, captain}));
    EXPECT_EQ(changeSince(owned), (std::map<int, int>{{scrollOfCaptain, -1}}));
    EXPECT_GT(power(), before);
}

TEST_F(Variants, HisPageHasFourTabsAndHisCard) {
    // The awakening counts from 1, so 3 is shown as two steps.
    happen([&](server::Player& p) { p.change(uuid_)->jueXingLevel = 3; });
    openHisPage();
    look("FightHeroInfo_assistant");
    EXPECT_EQ(texts({"Tab_role_info.HeroName", "lblAwakeNodeTip"}), (Texts{"Lu Meng of Wu", "2"}));
    // Each tap on his figure plays the next move.
    for (const char* move : {"attack", "skill"}) {
        tap("Herohead");
        EXPECT_EQ(dynamic_cast<stage::SkeletonNode&>(*play::find("heroawake").getChildren().front()).currentAnimation(), move);
    }
    tap("Tab_role_info.HeroProIcon");
    EXPECT_TRUE(shown("heroTypeRelation"));
    // The hint closes by itself, without a tap.
    play::wait(3);
    EXPECT_FALSE(shown("heroTypeRelation"));
    tap("checkPicBtn");
    look("FightHeroInfo_assistant");
    EXPECT_FALSE(shown("heroawake"));
    tap("BackRoleBtn");
    const std::pair<const char*, const char*> tabs[] = {{"buttonTab_info", "FightHeroDetail1"},
                                                        {"buttonTab_QZ", "FightHeroInfo_3_QZ"},
                                                        {"buttonTab_star", "IStrengthLayer"},
                                                        {"buttonTab_role", "Herohead"}};
    for (const auto& [tab, panel] : tabs) {
        tap(tab);
        look("FightHeroInfo_assistant", 0.2f);
        // Each tab must show its own panel and hide the other three.
        for (const auto& [other, itsPanel] : tabs) EXPECT_EQ(shown(itsPanel), other == tab) << tab << ", " << itsPanel;
    }

    press("changeHeroBtn");
    press("FightHeroReplaceLayer.ReturnClick");
    // Leaving the picker without a choice leads back to his page, not to the list of assistants.
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroDetail);
    press("changeHeroBtn");
    pick("Ma Chao");
    // Ma Chao takes over slot 3, and Lu Meng is free.
    EXPECT_EQ(std::pair(info().relationSlot, hero(spare(maChao)).info.relationSlot), std::pair(0, 3));
    press("HeroAssistantLayer.formsBtn");    // of a fighter
    EXPECT_TRUE(shown("FightHeroInfo_assistant") && !shown("changeHeroBtn"));
}

TEST_F(Variants, BackFromHisPageASlotCanBeLeftEmptyAndThenFilled) {
    openHisPage();
    press("FightHeroInfo_assistant.backBtnClick");
    play::wait(0.5f);
    // The picker is opened and left without a choice, after which the same slot must still open it
    // again.
    press("listAssistant.icon", 1);
    press("FightHeroReplaceLayer.ReturnClick");
    assist(1, "Ma Chao");
    EXPECT_EQ(hero(spare(maChao)).info.relationSlot, 1);
}

TEST_F(Variants, OneIsUnlockedAndSwitchedTo) {
    happen([&](server::Player& p) {
        ROLE_ITEM_INFO& card = *p.change(uuid_);
        // Half of the way to his next level, so that the switch below has a part of a level to
        // convert.
        card.exp += RoleAssist::getHeroLevelUpNeedExp(card.level, 1, 0) / 2;
        card.heroStar = 1;
        card.starExp = 150;
    });
    openHisPage();
    tap("buttonTab_QZ");
    // Mark n belongs to button n + 1, as the first form needs no unlocking. He has scrolls for the
    // second and third form but none for the fourth.
    EXPECT_TRUE(shown("CanUnlockMark1") && shown("CanUnlockMark2") && !shown("CanUnlockMark3") && shown("Tip_SkillEmpty"));
    EXPECT_FALSE(shown("changeBtn"));
    tap("icon4Btn");
    press("unlockBtn");
    // Without the scroll the unlocking can still be tried, and a window opens instead of the new
    // form.
    EXPECT_EQ(play::shownText("needNum"), "0/1");
    press("FightHeroInfo_3_QZunlock.unlockBtn");
    look("FightHeroInfo_3_QZpop", 3);
    press("FightHeroInfo_3_QZpop.close");

    tap("icon3Btn");
    tap("heroMoreBtn");
    look("FightHeroInfo_assistant");
    // A tap beside the window closes it.
    play::tap({200, 800});
    EXPECT_FALSE(shown("moreInfoCCB"));
    press("unlockBtn");
    look("FightHeroInfo_3_QZunlock");
    press("FightHeroInfo_3_QZunlock.unlockBtn");
    EXPECT_TRUE(says("QIANZHI_LOCK_SUCCESS_SR") && !shown("CanUnlockMark2"));
    const int unlocked = power();
    tap("changeBtn");
    // The card keeps its level and star, but its star experience follows the higher rarity: 150
    // becomes 225.
    EXPECT_EQ(std::tuple(info().itemId, int(info().level), info().heroStar, info().starExp), std::tuple(scholar, 60, 1, 225));
    // He is again half of the way through level 60, now by the table of rarity 3, so the switch
    // neither gives nor takes progress.
    EXPECT_EQ(info().exp, RoleAssist::getBeginExpByLevel(60, 3, 0) + RoleAssist::getHeroLevelUpNeedExp(60, 3, 0) / 2);
    // The unlocking has raised the power already; which form he wears makes no difference.
    EXPECT_EQ(power(), unlocked);
    EXPECT_TRUE(play::find("usingMark").isInside(&play::find("icon3Btn")));

    mainScene().enterQZGot(luMeng);
    look("FightHeroInfo_QZGot", 3);
    EXPECT_EQ(texts({"ZZ_info", "ZZ_info_new"}), (Texts{"11", "12"}));
    EXPECT_TRUE(shown("FightHeroInfo_QZGot.NodeSkill1") && !shown("FightHeroInfo_QZGot.NodeSkill2"));
    mainScene().enterQZGotS(inWhite);
    look("FightHeroInfo_QZGot_s");
    EXPECT_EQ(play::shownText("AttackAdd_info_new"), "9.0%");
    logInAnew();
    EXPECT_EQ(std::pair(info().itemId, power()), std::pair(scholar, unlocked));
}

// The tables of stars begin with the second rarity.
TEST_F(Variants, TheLowestHasNoStarsToGain) {
    const auto owned = stock();
    openHisPage();
    tap("buttonTab_star");
    look("FightHeroInfo_assistant");
    EXPECT_TRUE(shown("Tip_none") && !shown("qianghuaBtn"));
    mainScene().enterFightHeroUPAll(uuid_);
    play::wait(1);
    press("FightHeroUPAll.buttonTab_star");
    look("FightHeroUPAll");
    EXPECT_TRUE(shown("Tip_none") && !shown("qianghuaBtn") && !shown("expNum"));
    // The page has no button for it, so the request is sent directly. The server must refuse it
    // without taking the item.
    mainScene().request(STRUCT_NC_ROLE_HERO_UP_STAR{uuid_, {{spare(255), 1}}});
    play::wait(0.5f);
    EXPECT_EQ(stock(), owned);
}

// Zhao Yun's two are of the rarities 4 and 5, as heroes below 4 can't fly up.
TEST_F(Variants, TheButtonsActOnTheOneShownAlsoInAnOddFamily) {
    // The scroll for his second form.
    gain(60021);
    mainScene().enterFightHeroDetailNewGame(fighter(0), true);
    play::wait(1);
    tap("buttonTab_QZ");
    // The form in use has the mark and no button to switch to it.
    EXPECT_TRUE(play::find("usingMark").isInside(&play::find("icon1Btn")) && shown("heroicon0") && !shown("changeBtn"));
    tap("icon2Btn");
    EXPECT_TRUE(shown("heroicon1") && !shown("heroicon0"));
    press("unlockBtn");
    press("FightHeroInfo_3_QZunlock.unlockBtn");
    EXPECT_TRUE(says("QIANZHI_LOCK_SUCCESS_SSSR"));
    tap("changeBtn");
    EXPECT_EQ(hero(fighter(0)).info.itemId, 25021);
    EXPECT_TRUE(play::find("usingMark").isInside(&play::find("icon2Btn")) && !shown("changeBtn"));

    std::map<int, ZhenrongTypeAll> byRarity;
    std::map<int, int> byType;
    player().getZhengrongAdd(byRarity, byType);
    // The switch changes a fighter's rarity, so the noted types must agree with a count made
    // afresh.
    for (const auto& [rarity, present] : byRarity)    // the dialog of the types shows what was noted
        EXPECT_TRUE(std::ranges::equal(role<RoleHeroes>().lineupTypes[rarity].types, present.types)) << rarity;
    look("FightHeroInfo_assistant", 4);
}

TEST_F(Variants, ASoulIsInfusedThreeTimes) {
    openHisPage();
    tap("buttonTab_QZ");
    EXPECT_TRUE(shown("infuseTip"));
    press("infuseBtn");
    // Level n costs n embers and 10 * n coins, so all three together take 6 embers and 60 coins.
    for (int level = 1; level <= 3; ++level) {
        const int before = power(), coins = player().GetRoleValue(RV_QIANZHI_COINS);
        const auto owned = stock();
        // Embers show what he has against what is needed; both are read before the payment, as the
        // tap changes them.
        EXPECT_EQ(texts({"num1", "num2"}), (Texts{format("%d/%d", owned.at(ember), level), format("%d/%d", coins, 10 * level)}));
        if (level == 3) look("FightHeroInfo_QZCollect", 4);
        tap("BuildBtn");
        EXPECT_EQ(play::shownText("lblWhole"), textOf(format("HERO_ZHUHUN_LEVEL%d", level)));
        EXPECT_EQ(changeSince(owned), (std::map<int, int>{{ember, -level}}));
        EXPECT_EQ(player().GetRoleValue(RV_QIANZHI_COINS), coins - 10 * level);
        EXPECT_GT(power(), before);
    }
    EXPECT_TRUE(shown("lblTOP") && !shown("BuildBtn"));
    EXPECT_EQ(texts({"lblAttr3_2", "lblAttr3_3"}), (Texts{"Attack speed +5", "Damage +3%"}));
    // A form that isn't unlocked shows that in place of a price.
    tap("FightHeroInfo_QZCollect.icon2Btn");
    EXPECT_TRUE(shown("NodeUNOpen") && !shown("NodeCost"));
    press("FightHeroInfo_QZCollect.close");
    EXPECT_FALSE(shown("infuseTip"));
}

// The tavern sends each variant as a card of its own.
TEST_F(Variants, WhatIsPaidGoesToTheCardThatServes) {
    const int64_t white = gain(inWhite);
    const auto forms = [](int64_t uuid) { return hero(uuid).info.qianZhi; };
    // The new card serves and the old one stays in the bag, though both are of the same family.
    happen([&](server::Player& p) { p.change(white)->relationSlot = 3; });
    open();
    tap("listAssistant.formsBtn");
    play::wait(1);
    tap("buttonTab_QZ");
    EXPECT_FALSE(shown("unlockBtn"));
    tap("icon1Btn");    // in which another card of his is, and not he
    EXPECT_FALSE(shown("unlockBtn") || shown("changeBtn")) << "nothing brings the first form";
    tap("icon2Btn");
    press("unlockBtn");
    press("FightHeroInfo_3_QZunlock.unlockBtn");
    tap("changeBtn");
    // The card keeps its uuid and changes its item, which is why it is still found by the same
    // uuid.
    EXPECT_EQ(hero(white).info.itemId, captain);
    press("infuseBtn");
    tap("FightHeroInfo_QZCollect.icon2Btn");
    tap("BuildBtn");
    // Levels stand in the order of the ids: the infusion is noted at the second form of the
    // serving card, and the free card has gained neither form nor level.
    EXPECT_EQ(std::pair(forms(white).ids, forms(white).levels), std::pair(std::vector{inWhite, captain}, std::vector{0, 1}));
    EXPECT_EQ(std::pair(forms(uuid_).ids, forms(uuid_).levels), std::pair(std::vector{luMeng}, std::vector{0}));
}

// An old rule lets two variants serve together. Then the variants are those of the one who fights.
TEST_F(Variants, NoneTakesAFormInWhichAnotherServes) {
    const int64_t white = gain(inWhite);
    // Set directly on the server: one card assists as the fourth form, while the other fights in
    // the last place and has the same form unlocked.
    happen([&, last = fighter(7)](server::Player& p) {
        p.change(white)->relationSlot = 3;
        p.change(uuid_)->fightPos = std::exchange(p.change(last)->fightPos, 0);
        p.change(uuid_)->qianZhi = {{luMeng, inWhite}, {0, 0}};
    });
    open();
    tap("listAssistant.formsBtn");
    play::wait(1);
    tap("buttonTab_QZ");
    EXPECT_TRUE(says("QIANZHI_OTHER_SERVES") && shown("Tab_role_info"));

    mainScene().enterFightHeroDetailNewGame(uuid_, true);
    play::wait(1);
    tap("buttonTab_QZ");
    tap("icon4Btn");
    // The form is unlocked, so the only thing against it is the other card that serves in it.
    tap("changeBtn");
    EXPECT_TRUE(says("QIANZHI_SERVES_ALREADY"));
    EXPECT_EQ(hero(uuid_).info.itemId, luMeng);
}

TEST_F(Variants, AnInfusionThatIsNotPaidOrNotGrantedIsTold) {
    mainScene().enterFightMarkGot(luMeng);
    play::wait(0.5f);
    // The level 0 in the reply stands for a refusal. He still has his embers here, as otherwise
    // the page would tell of the shortage instead.
    server().answer([](server::Player&, const STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN&, server::Answer& a) {
        a.refuse(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN{luMeng, 0});
    });
    tap("BuildBtn");
    EXPECT_TRUE(says("HERO_ZHUHUN_FAILED"));
    // Now the shortage is real, and a different message tells it.
    loseSpare({ember});
    tap("BuildBtn");
    EXPECT_TRUE(says("HERO_ZHUHUN_NOT_ENOUGH"));
}

TEST_F(Variants, TheServerGrantsNoneThatIsNotHisOrWouldServeTwice) {
    const int64_t twin = gain(captain);
    gain(60046);    // of a family of which he has nobody
    gain(scrollOfCaptain);
    server::BareLine& line = server().bareLine("veteran");
    const auto unlock = [&](int item) {
        return line.ask<STRUCT_NSC_USE_QIANZHI_ITEM>(STRUCT_NCS_USE_QIANZHI_ITEM{item}).variantId;
    };
    const auto switchTo = [&](int id) {
        return line.ask<STRUCT_NSC_SWITCH_QIANZHI_HERO>(STRUCT_NCS_SWITCH_QIANZHI_HERO{uuid_, id}).success;
    };
    // Braces evaluate from left to right, which this needs: a family he has nobody of, a scroll he
    // doesn't have, and no item give 0. The first scroll of the captain unlocks him; the second
    // gives 0 although he still has it.
    EXPECT_EQ(std::vector({unlock(60046), unlock(60044), unlock(0), unlock(scrollOfCaptain), unlock(scrollOfCaptain)}),
              std::vector({0, 0, 0, captain, 0}));
    EXPECT_FALSE(switchTo(scholar));
    // A form that isn't unlocked can't be infused either, and the level stays 0.
    EXPECT_EQ(line.ask<STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN>(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN{scholar}).level, 0);
    EXPECT_EQ(std::pair(place(uuid_, 1), place(twin, 2)), std::pair(0, 0));
    // The captain is unlocked now, but the twin serves in that form. Once the twin is released
    // from his slot, the same request succeeds.
    EXPECT_FALSE(switchTo(captain));
    place(twin, 0);
    EXPECT_TRUE(switchTo(captain));
}

}    // namespace
