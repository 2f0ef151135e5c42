// Mounts, as a player rides them and feeds them to levels and ranks.
#include "protocol/mount.h"
#include "Classes/GameMain/Items/Mount/strategies.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/hero.h"
#include "server/BareLine.h"
#include "server/Fight.h"
#include "server/heroes.h"
#include "tests/Hands.h"
#include "tests/Owning.h"
#include "tests/kit/OwnRows.h"

namespace {

// The first level of each line; the others follow.
constexpr int whiteHorse = 30201, brownHorse = 30101, pony = 732101, lion = 732301, whistle = 732001;
// attack and critical are types of attributes, numbered as in the table of the first test.
// allRanks is the rank experience at which the last rank is full.
constexpr int zhaoYun = 25001, attack = 2, critical = 8, allRanks = 12000;

// Feeds mounts to a mount, either for levels or for ranks, and compares what the screens promise
// with what the server then does. The constructor puts a rider into the first place, where hero()
// looks for him. Tests give themselves mounts through mount(), open a screen, choose fodder with
// miClick and confirm. Experience that shows on the bar is what is left towards the next level or
// rank.
class Mounts : public Owning {
protected:
    Mounts() {
        const int64_t first = own(zhaoYun);
        server().happen([&](server::Player& p, server::Answer&) { p.change(first)->fightPos = 1; });
        play::wait(0.1f);
    }

    // Rank experience and attribute are written into the item as it is given, so a test can start
    // at a late rank without feeding its way there.
    int64_t mount(int itemId, int rankExp = 0, int attribute = 0) {
        return own(itemId, 1, [&](ROLE_ITEM_INFO& thing) {
            thing.mountRankExp = rankExp;
            thing.mountAttribute = attribute;
        });
    }
    // Dereferences the entry without a check, so the mount must still exist. For one that may have
    // been eaten, ask thing() instead.
    static const ROLE_ITEM_INFO& the(int64_t uuid) { return thing(uuid)->info; }
    static int64_t hero() { return Role::self()->getHeroByPos(1)->info.uuid; }
    static void ride(int64_t uuid) {
        mainScene().NCSelectFlag({uuid, 1}, hero());
        play::wait(3);
    }
    // The screens for levels and for ranks have a label of the same name, so the one that is shown
    // decides which is read.
    static std::string bar() {
        return play::shownText(shown("HorseTransform") ? "HorseTransform.expNum" : "IStrengthLayer.expNum");
    }
    static size_t offered(const char* list) { return play::buttons(list).size(); }
};

}    // namespace

TEST_F(Mounts, AttributesInWords) {
    const struct {
        int type;
        // The main text cuts fractions off, as 12.7 gives "+12". As an extra, types 3, 5 and 8
        // read as a factor of 1 + value / 100: 4 becomes "x1.04" and 100 becomes "x2.00". The
        // types 0 and 11 have no text.
        float value;
        const char *asMain, *asExtra;
    } cases[] = {{1, 0.05f, "+5%", "+0"},
                 {5, 0.155f, "+15", "x1.00"},
                 {8, 100, "+10000%", "x2.00"},
                 {9, 12.7f, "+12", "+12"},
                 {3, 4, "+400%", "x1.04"},
                 {6, 0.5f, "+50%", ""},
                 {0, 1, "", ""},
                 {11, 1, "", ""}};
    for (const auto& c : cases) {
        EXPECT_EQ(getFlagTip(c.type, c.value).value, c.asMain) << c.type;
        EXPECT_EQ(getExtraFlagTip(c.type, c.value).value, c.asExtra) << c.type;
    }
}

TEST_F(Mounts, AreRiddenChangedAndLeftFromTheLineUp) {
    const int64_t horse = mount(whiteHorse + 9), fodder = mount(pony);
    mainScene().enterFightHeroInfo(hero(), 0);
    play::wait(1);
    press("mountClick");
    press("zbBtn");
    EXPECT_TRUE(says("HORSE_UP"));
    EXPECT_EQ(play::shownText("mountLevel"), "+10");

    press("mountClick");
    look("HorseInfoNew");
    // The horse is at its tenth and last level, so there is no next value to show.
    EXPECT_EQ(play::shownText("attrName2"), "--");
    press("genghuanBtn");
    press("zbBtn");
    // The exchange has to free the first mount as well, or two would stand in the same place.
    EXPECT_EQ(the(horse).fightPos, 0);
    EXPECT_EQ(the(fodder).fightPos, 1);

    press("mountClick");
    // This mount opens another layer than the white horse did, and both must lead to the same
    // places.
    look("HorseInfoLayer");
    press("xiexiaBtn");
    EXPECT_TRUE(says("HORSE_DOWN"));
    EXPECT_FALSE(shown("mountIcon"));
}

TEST_F(Mounts, ALevelIsWhatTheBarShowed) {
    const int64_t horse = mount(whiteHorse);
    mount(brownHorse);
    ride(mount(whiteHorse));
    mount(pony);
    mount(whiteHorse + 1, 7);    // worth 3, and what it had eaten towards a rank
    mainScene().enterHorseStrengthLayer(horse);
    // Of the other four mounts, the pony and the white horse of level 2 are left.
    EXPECT_EQ(offered("CostNode"), 2u) << "neither another type nor one that is ridden";
    tap("qianghuaBtn");
    EXPECT_TRUE(says("HORSE_STARUP_NO_MATERIAL"));
    press("miClick", 1);
    press("qianghuaBtn");
    EXPECT_TRUE(says("HORSE_STRENGTH_SUCCESS"));

    press("miClick", 1);
    // The pony gave 1. The second white horse is worth 3 + 7 = 10, which makes 11; level 2 takes 3
    // of it, and 8 of the next 9 are left.
    EXPECT_EQ(bar(), "8/9");
    // Kept from before the feeding, to be compared with the real value once the level is reached.
    const std::string promised = play::shownText("heropreviewAttrValue1");
    press("qianghuaBtn");
    EXPECT_EQ(the(horse).itemId, whiteHorse + 1);
    EXPECT_EQ(play::shownText("oldlv") + play::shownText("newlv"), "+1+2");
    look("HorseLvUp");
    press("HorseLvUp.qianghuaBtn");
    EXPECT_EQ(bar(), "8/9");
    EXPECT_EQ(play::shownText("heroAttrValue1"), promised);
}

TEST_F(Mounts, TheLastLevelTakesNoMore) {
    const int64_t horse = mount(whiteHorse + 8);
    own(pony + 9, 2);
    mainScene().enterHorseStrengthLayer(horse);
    press("miClick", 1);
    // One of these is already enough to fill the last level, so a second choice is turned down
    // before anything is sent.
    tap("miClick", 2);
    EXPECT_TRUE(says("HORSE_LEVEL_MAX"));
    press("qianghuaBtn");
    press("OKButton");    // they are precious
    EXPECT_EQ(the(horse).itemId, whiteHorse + 9);
    // The refused one was not eaten along with the first.
    EXPECT_EQ(held(pony + 9), 1);
    press("HorseLvUp.qianghuaBtn");
    EXPECT_EQ(bar(), "Full");
}

TEST_F(Mounts, ARefusedFeedingIsNoSuccess) {
    const int64_t horse = mount(whiteHorse + 4);
    // Goes through the screen's usual strategy and then the plain one, since each handles the
    // server's answer itself.
    for (const bool plain : {false, true}) {
        // New fodder for each round, as the one before is lost.
        const int64_t fodder = mount(pony);
        mainScene().enterHorseStrengthLayer(horse);
        IStrengthLayer& screen = *mainScene().getHorseStrength();
        if (plain) screen.setStrategy(std::make_unique<ItemStrengthStrategy>(horse, screen));
        press("miClick");
        // The fodder vanishes after it was chosen, so the screen still asks for it and the server
        // has to refuse.
        lose(fodder);
        tap("qianghuaBtn");
        EXPECT_TRUE(says("OPERATION_FAILED"));
        EXPECT_FALSE(says("HORSE_STRENGTH_SUCCESS"));
        play::wait(3);
    }
}

TEST_F(Mounts, ThePlainWayTakesFive) {
    const int64_t horse = mount(whiteHorse + 4);
    own(pony, 6);
    IStrengthLayer& screen = *openStrengthScreen();
    screen.setStrategy(std::make_unique<ItemStrengthStrategy>(horse, screen));
    // The sixth tap is one too many for this strategy.
    for (int n = 1; n <= 6; ++n) tap("miClick", n);
    tap("qianghuaBtn");
    EXPECT_TRUE(says("HORSE_STRENGTH_SUCCESS"));
    // Five ponies give 1 each and the sixth isn't counted. Level n needs 3 to the power of n, so
    // level 5 needs 243.
    EXPECT_EQ(bar(), "5/243");
}

TEST_F(Mounts, TheFirstRankChangesItsLookAndOpensAFreeChoice) {
    const int64_t horse = mount(whiteHorse + 2);
    ride(horse);
    own(pony + 4, 3);    // 81 each; the first rank needs 100, and a grass for each 10, the next two
    own(spiritGrass, 22);
    mainScene().enterFightHeroInfo(hero(), 0);
    play::wait(1);
    press("mountClick");
    press("miTransform");
    tap("qianghuaBtn");
    EXPECT_TRUE(says("PROMOTE_NO_HAVE_HORSE"));
    press("miClick", 1);
    // The first fodder gives 81 of the 100 needed, so no rank is promised yet.
    EXPECT_FALSE(shown("spStage"));
    press("miClick", 2);
    press("miClick", 3);
    EXPECT_TRUE(says("PROMOTE_NOHAVE_LINGCAO"));
    // Two give 162: the first 100 cost 10 grasses, and the 62 beyond them cost 2 for each full 10,
    // which is 12 more. No grass is left for the third.
    EXPECT_EQ(play::shownText("lblCost"), "22");
    EXPECT_EQ(bar(), "62/200");
    EXPECT_EQ(play::shownText("horseName"), "Jade Lion 3");
    look("HorseTransform");

    press("qianghuaBtn");
    // The rank changes the line of the mount but not its level: the third of one becomes the third
    // of the other.
    EXPECT_EQ(the(horse).itemId, lion + 2);
    EXPECT_EQ(held(spiritGrass), 0);
    EXPECT_EQ(held(pony + 4), 1);
    look("HorseLvUpNew");
    press("HorseLvUpNew.qianghuaBtn");
    look("HorseExtraArrt");
    EXPECT_EQ(play::shownText("lblDetail"), "Attack +40");
    // Asks the server for the attack with which the first fighter would go into a duel, so the new
    // attribute is checked where it takes effect and not just in its text.
    const auto attackInDuels = [&] {
        int found = 0;
        server().happen([&](server::Player& p, server::Answer&) { found = server::sideOf(p).fighters.front().m_attack; });
        return found;
    };
    const int before = attackInDuels();
    press("HorseExtraArrt.qianghuaBtn");
    EXPECT_GE(attackInDuels(), before + 40);
    // The choice of an attribute must leave the progress alone: 162 - 100 = 62 of the 200.
    EXPECT_EQ(bar(), "62/200");
    press("closeBtn");
    EXPECT_TRUE(shown("FightHeroMain"));
}

TEST_F(Mounts, ChangingTheAttributeCostsAndLeavesNothingChosenUnseen) {
    // The first rank takes 100 and the second 200, so 300 is exactly the start of what follows the
    // second.
    const int64_t horse = mount(lion, 300, attack);    // the second rank
    const int64_t fodder = mount(pony);
    own(spiritGrass, 1);
    mainScene().enterHorseTransForm(horse);
    press("miClick");
    press("miChange");
    tap("HorseExtraArrt.qianghuaBtn");
    // The attribute that it already has is refused before the grass is looked at.
    EXPECT_TRUE(says("HORSE_PROMOTE_CHANGE_FUSHUXING_NO"));
    tap("miArrtibute2");
    tap("HorseExtraArrt.qianghuaBtn");
    EXPECT_TRUE(says("HORSE_PROMOTE_NOHAVE_LINGCAO"));
    // The change costs two grasses, and the one in hand was too few.
    own(spiritGrass, 1);
    press("HorseExtraArrt.qianghuaBtn");
    EXPECT_EQ(the(horse).mountAttribute, critical);
    EXPECT_EQ(held(spiritGrass), 0);
    EXPECT_EQ(play::shownText("horseExtraValue"), "x1.04");

    tap("qianghuaBtn");
    // The pony was chosen before the change, and the screen has since dropped that choice. If it
    // were kept without being shown, this tap would eat the pony.
    EXPECT_TRUE(says("PROMOTE_NO_HAVE_HORSE"));
    EXPECT_TRUE(thing(fodder));
}

TEST_F(Mounts, WhoHasLeftIsNotLedBackByTheNewAttribute) {
    const int64_t horse = mount(lion, 300, attack);
    own(spiritGrass, 2);
    mainScene().enterHorseTransForm(horse);
    press("miChange");
    tap("miArrtibute2");
    // Holds this message back, so that the player can close both layers before the answer comes.
    server().hold(STRUCT_ROLE_FLAGE_SET_SHUXING::message_id_);
    press("HorseExtraArrt.qianghuaBtn");
    press("HorseExtraArrt.menuCallbackClose");
    press("HorseTransform.closeBtn");
    server().release();
    play::wait(0.5f);
    // The late answer still changes the data, but it must not bring the closed screen back.
    EXPECT_EQ(the(horse).mountAttribute, critical);
    EXPECT_FALSE(shown("HorseTransform"));
}

TEST_F(Mounts, TheLastRankTakesNoMore) {
    const int64_t horse = mount(lion, allRanks - 10, attack);
    own(whiteHorse + 3, 2);
    own(spiritGrass, 15);
    mainScene().enterHorseTransForm(horse);
    press("miClick", 1);
    // The fodder is worth 27 and 10 are missing, so the bar stops at its end and shows nothing
    // beyond it.
    EXPECT_EQ(bar(), "1500/1500");
    const std::string promised = play::shownText("horsepreviewExtraValue");
    press("miClick", 2);
    EXPECT_TRUE(says("ZHUANLING_EXP_MAN"));
    press("qianghuaBtn");
    EXPECT_TRUE(shown("NodeHorse"));
    press("OKButton");
    EXPECT_EQ(play::shownText("heropreviewExtraValue"), promised);
    // The surplus is dropped: the experience ends at the limit and not 17 above it.
    EXPECT_EQ(the(horse).mountRankExp, allRanks);
    press("HorseLvUpNew.qianghuaBtn");
    tap("miClick", 1);
    EXPECT_TRUE(says("HORSE_LEVEL_MAX"));

    mainScene().enterHorseInfoNewLayer(horse);
    look("HorseInfoNew");
    EXPECT_EQ(play::shownText("ExtraValue2"), "--");
}

TEST_F(Mounts, FeedItemsComeFirstAndAreEatenForNothing) {
    OwnRows<ItemTableData> items;
    items.addSample();
    // The copy brings the id of the grass along, so the id has to be set again below. The quality
    // is set there too.
    ItemTableData& oats = items.add(lastMountFeed) = *ItemTableData::getById(spiritGrass);
    oats.id = lastMountFeed;
    oats.quality = 1;
    const int64_t horse = mount(whiteHorse + 4);
    mount(pony);
    own(lastMountFeed, 2);

    // Feeds one item and compares the bar after the choice and after the meal. Both times it must
    // be unchanged, though the item is used up and success is reported.
    const auto feedOne = [&](const char* success, int left) {
        const std::string before = bar();
        press("miClick", 1);
        EXPECT_EQ(bar(), before);
        press("qianghuaBtn");
        EXPECT_TRUE(says(success));
        EXPECT_EQ(held(lastMountFeed), left);
        EXPECT_EQ(bar(), before);
    };
    mainScene().enterHorseStrengthLayer(horse);
    feedOne("HORSE_STRENGTH_SUCCESS", 1);
    mainScene().enterHorseTransForm(horse);
    feedOne("PROMOTE_EXP_UP_NO_LV", 0);
    // The feed items stood first in the list, so the pony was never the one chosen.
    EXPECT_EQ(held(pony), 1);
}

// ---- Our server

TEST_F(Mounts, TheServerRefusesWhatNoListOffers) {
    // Speaks to the server without the client, whose lists would not let these requests come
    // about.
    server::BareLine& line = server().bareLine("veteran");
    std::map<int, int64_t> its;
    line.happen([&](server::Player& p, server::Answer&) {
        // Finds one id for each kind of item; if there are several of a kind, the last one is
        // kept.
        for (const auto& [uuid, thing] : p.items()) its[thing.itemId] = uuid;
    });
    const int64_t horse = its[whiteHorse + 2], ridden = its[whiteHorse];
    const auto feeds = [&](int64_t eater, int64_t material, int count = 1) {
        return line.ask<STRUCT_NCS_ROLE_FLAG_COM_RESPONSE>(STRUCT_NCS_ROLE_FLAG_COM_REQUEST{eater, {{material, count}}}).success;
    };
    const auto ranks = [&](int64_t eater, int64_t material) {
        return line.ask<STRUCT_ROLE_FLAGE_SHENGJIE_RESPONSE>(STRUCT_ROLE_FLAGE_SHENGJIE_REQUEST{eater, {{material, 1}}}).success;
    };
    const auto rides = [&](uint8_t place) {
        return line.ask<STRUCT_NCS_ROLE_FLAG_UP_RESPONSE>(STRUCT_NCS_ROLE_FLAG_UP_REQUEST{ridden, place}).mountUuid != 0;
    };
    // Places 0 and 9 lie outside the line-up.
    EXPECT_FALSE(rides(0) || rides(9));
    EXPECT_TRUE(rides(1));
    // Refused in turn are a mount that is ridden, the eater itself, another type, and two of a
    // stack that holds fewer.
    EXPECT_FALSE(feeds(horse, ridden) || feeds(horse, horse) || feeds(horse, its[brownHorse + 1]) ||
                 feeds(horse, its[pony + 1], 2));
    // For a rank, a ridden mount and a grass are no fodder, and a pony can't be the one that
    // rises.
    EXPECT_FALSE(ranks(horse, ridden) || ranks(horse, its[spiritGrass]) || ranks(its[pony + 1], its[pony + 2]));
    // This horse has no rank yet, so it can't have an attribute either.
    EXPECT_EQ(line.ask<STRUCT_ROLE_FLAGE_SET_SHUXING_RES>(STRUCT_ROLE_FLAGE_SET_SHUXING{horse, attack}).result, 0);
    // The same brown horse that was refused for a level is accepted for a rank, where the type
    // doesn't matter.
    EXPECT_TRUE(ranks(horse, its[brownHorse + 1]));

    // A mount goes with its rider to another place.
    line.send(STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST{1, 3});
    line.happen([&](server::Player& p, server::Answer&) {
        EXPECT_EQ(p.item(ridden)->fightPos, 3);
        // Places count from 1 and the list from 0, so the third place is index 2.
        EXPECT_EQ(p.item(server::lineUpOf(p)[2])->itemId, zhaoYun);
    });
}

TEST_F(Mounts, AWhistleCallsOne) {
    own(whistle);
    mainScene().selectBag(2, false);
    play::wait(1);
    tap("BagCellCCB.Icon");
    play::wait(0.5f);
    tap("esc");
    play::wait(1);
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    // The whistle is used up by the call, and exactly one mount has come of it.
    EXPECT_EQ(held(whistle), 0);
    EXPECT_EQ(Role::self()->getAllFlag().size(), 1u);
}
