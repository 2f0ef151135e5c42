// The formation panel, the icon grid and the promotion, which wait for screens that embed them.
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"
#include "Classes/GameMain/kit/Items/ItemIconClickCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/hero.h"
#include "server/Fight.h"
#include "tests/Heroes/Veteran.h"

namespace {

// Drives three embeddable panels through their buttons and compares the labels with the state of
// the game and its server. A panel is either built from a line of layout by embed() or read from
// its screen class and hung on the main scene by hand. Tests then change the server's player with
// happen(), tell the panel to refresh, and read what it shows. That refresh is needed because
// these panels are not opened by a screen that would fill them.
class Panels : public Veteran {
protected:
    // As a host does it: by a line of its layout.
    template<class S> static S& embed(const std::string& file) {
        mainScene().setHeroNodeHide();
        const std::string host = R"(<layer><include tag="1" at="40 640" file="UI/)" + file + R"("/></layer>)";
        stage::Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).readText(host, "host");
        mainScene().addChild(root);
        play::wait(0.5f);
        // The cast is to a reference, so a loader that builds another class throws here instead of
        // handing the test a null panel.
        return dynamic_cast<S&>(*root->getChildByTag(1));
    }
};

TEST_F(Panels, FormationsCycleFollowTheAssistantsAndGoIntoDuels) {
    ZhenFaChange& panel = embed<ZhenFaChange>("ZhenFaChange");
    panel.refreshData();
    EXPECT_TRUE(shown("lblFormationOpen"));
    // Four formations go round, so seven taps make one full round and three steps more, which ends
    // on Warlock; the packed value below depends on that.
    for (const char* favoured : {"Archer", "Mage", "Warlock", "Warrior", "Archer", "Mage", "Warlock"}) {
        tap("changeBtn");
        EXPECT_EQ(play::shownText("lbl_zhiye"), std::string("Against: ") + favoured);
    }
    // Assistants he already had would count too, so their slots are emptied before exactly one is
    // appointed.
    happen([](server::Player& p) {
        for (const auto& [uuid, thing] : p.items())
            if (thing.relationSlot) p.change(uuid)->relationSlot = 0;
    });
    const int64_t warrior = gain(liaoHua);
    happen([&](server::Player& p) { p.change(warrior)->relationSlot = 1; });
    player().resetRelationHeroList();
    panel.refreshData();
    EXPECT_EQ(play::shownText("lblDamage"), "4%");
    int packed = 0;
    happen([&](server::Player& p) { packed = server::sideOf(p).formation; });
    // The shift binds before the or: 1 << 16 | 3 is 65539, with 1 in the high half and 3, the
    // steps left over from seven taps, in the low half.
    EXPECT_EQ(packed, 1 << 16 | 3);
    look("host.ZhenFaChange");

    // A packed formation given from outside replaces his own: a high half of 3 reads 8%, where 1
    // read 4%.
    panel.refreshDataWithFormation(3 << 16 | 2, false);
    EXPECT_EQ(play::shownText("lblDamage"), "8%");
    EXPECT_TRUE(shown("zhenfaFaL"));
    EXPECT_FALSE(shown("miChange"));

    // Level 44 is too low for formations, so the panel swaps the damage for its notice.
    happen([](server::Player& p) { p.value(RV_LEVEL) = 44; });
    panel.refreshData();
    EXPECT_TRUE(shown("lblFormationNotOpen"));
    EXPECT_FALSE(shown("lblDamage"));
}

TEST_F(Panels, SomebodyElsesMissingFormationCannotBeChosen) {
    embed<ZhenFaChange>("ZhenFaChange").refreshDataWithFormation(0, true);
    EXPECT_TRUE(shown("lblFormationOpen"));
    EXPECT_FALSE(shown("changeBtn"));
}

TEST_F(Panels, TheIconGridPagesTakesAndPutsBack) {
    ItemIconClickCCB& grid = embed<ItemIconClickCCB>("ItemIconClickCCB");
    std::vector<ROLE_ITEM_INFO> things;
    // Sixteen things fill a first page of fifteen and leave one on the second, whose number counts
    // from zero and so reads 1/1.
    for (int uuid = 1; uuid <= 16; ++uuid) things.push_back({.uuid = uuid, .itemId = 255, .count = 5});
    grid.setData(things);
    grid.setHandler({&grid, [](ItemIconClickCCB* target, const ROLE_ITEM_INFO& thing) { target->removeData(thing, 3); }});
    EXPECT_FALSE(enabled("PageUp"));
    tap("PageDown");
    EXPECT_FALSE(enabled("PageDown"));
    EXPECT_EQ(play::shownText("PageData"), "1/1");
    EXPECT_FALSE(shown("Item2"));
    // The handler takes 3 of the 5, leaving 2. The next tap asks for 3 again, which removes the
    // thing and with it the second page.
    tap("ItemIcon");
    EXPECT_EQ(number("ItemCount"), 2);
    tap("ItemIcon");
    EXPECT_EQ(play::shownText("PageData"), "0/0");
    // The thing with uuid 1 is still in the grid, so its 5 are added to the 5 there and no second
    // cell appears.
    grid.addData(things[0]);
    EXPECT_EQ(number("ItemCount"), 10);
}

TEST_F(Panels, ThePromotionShowsItsHeroAndHearsTheAnswer) {
    Node* panel = ScreenClass::find("HeroJobUpLayer")->read();
    mainScene().addChild(panel);
    panel->setVisible(true);
    calls::fillHeroJobUp(*panel, fighter(0));
    look("HeroJobUpLayer");
    EXPECT_EQ(number("HeroJobUpLayer.HeroLv"), hero(fighter(0)).info.level);
    // The answer is pushed without a request, so this tests only how the game hears it; 0 in its
    // first field means success.
    server().push(STRUCT_NS_ROLE_HERO_JOB_UP{0});
    play::wait(0.2f);
    EXPECT_TRUE(says("HERO_JOBUP_SUCCEED"));
    // With -1 for the hero the panel must blank itself and not keep the last one's level.
    calls::fillHeroJobUp(*panel, -1);
    EXPECT_FALSE(shown("HeroJobUpLayer.HeroLv"));
}

}    // namespace
