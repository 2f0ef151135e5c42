// Putting heroes on the slots, as a player does.
#include "tests/Fight/Fighting.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Fight/FightSkillItem.h"
#include "Classes/Fight/PveHeroListLayer.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/Fight/TowerOperationPanel.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/UserDefaults.h"
#include "stage/Touch.h"

namespace {

using play::slotPoint;
using play::wait;
using stage::touches;

// Plays the phase before a fight, in which heroes are put on slots, through drags, taps and
// buttons. A test enters a battle with a chosen line-up, fills slots by finger or with place(),
// and compares placed(), a map from slot to hero id, and cards(), the heroes left on the wheel.
// The battle, the role and the table rows are shared state, so whatever a battle reads on entry is
// set before entering it. Later steps often rest on the slots left by earlier ones.
struct Placing : Fighting {
    static constexpr int lent = 25017, lentAttack = 777;
    static constexpr Point meadow{320, 1000};    // of Julu: no slot is near

    // The line-up is set before the battle is entered, so the wheel is filled from it: three
    // heroes give three cards.
    static void enterJulu(const std::vector<int>& heroes = {archer, mage, warrior}) {
        lineUp(heroes);
        play::enterBattle(2, 2);
    }
    // drag() takes a start and an offset, not an end, hence the subtraction.
    static void move(int from, Point to) {
        play::drag(slotPoint(from), to - slotPoint(from));
        wait(0.6f);
    }
    static int cards() {
        int count = 0;
        // Ends at the first index without a card. A card that exists but is hidden adds 0.
        for (int i = 0; const Node* card = battle().panel().CirclePoint->getCard(i); ++i) count += card->isShown();
        return count;
    }
    // On slot 3, of a gate that isn't won yet. Whoever introduces him is sent away.
    void enterWithLentHero() {
        // Lists the lent hero with 777 for slot 3, and the mage with 1 for slot 4. The mage also
        // belongs to the default line-up, which the test of the lent hero relies on.
        row<PveHelpHeroTableData>(9000) = {{}, 9000, 2, 2, {{lent, lentAttack, 3}, {mage, 1, 4}}};
        // Stars are keyed one lower than the gate in the row: key 1 for gate 2.
        Role::self()->campaigns[2].stars.erase(1);
        enterJulu();
        if (shown("PveHelperInfo")) play::find("PveHelperInfo").removeFromParent();
    }
};

TEST_F(Placing, HeroesAreDraggedMovedSwappedAndTakenOff) {
    enterJulu();    // on the wheel the warrior is strongest, then the archer
    // Let go away from the slots, the card returns to the wheel.
    play::dragCard(1, meadow);
    EXPECT_EQ(cards(), 3);
    play::dragCard(1, slotPoint(1));
    // Position 1 again: once the warrior is gone, the archer has taken his place on the wheel.
    play::dragCard(1, slotPoint(2));
    EXPECT_EQ(placed(), (Towers{{1, warrior}, {2, archer}}));
    EXPECT_EQ(cards(), 1);

    // On a taken slot the two towers change places; on a free one, as in the next move, the hero
    // just goes there.
    move(1, slotPoint(2));
    EXPECT_EQ(placed(), (Towers{{1, archer}, {2, warrior}}));
    move(2, slotPoint(4));
    EXPECT_EQ(placed(), (Towers{{1, archer}, {4, warrior}}));
    // A card, unlike a tower, replaces whoever stands on the slot. The warrior returns to the
    // wheel, so with the archer taken off later two cards are shown.
    play::dragCard(1, slotPoint(4));
    EXPECT_EQ(placed(), (Towers{{1, archer}, {4, mage}}));
    move(1, meadow);
    EXPECT_EQ(placed(), (Towers{{4, mage}}));
    EXPECT_EQ(cards(), 2);
    // The role keeps a layout of its own, which must agree with the towers.
    EXPECT_EQ(Role::self()->getOccupiedLayout(), (std::map<int, Hero*>{{4, hero(mage)}}));
}

TEST_F(Placing, ADragThatIsDisturbedLosesNobody) {
    enterJulu();
    // Leaves the archer in the air, with finger 0 still down over the meadow. Each case below ends
    // this drag in another way.
    const auto lift = [] {
        place({{1, archer}, {2, mage}});
        touches().began(0, slotPoint(1));
        touches().moved(0, meadow);
    };
    lift();
    touches().began(1, slotPoint(2));    // a second finger
    touches().moved(1, slotPoint(3));
    touches().ended(1, slotPoint(3));
    touches().ended(0, slotPoint(4));
    // The mage didn't follow the second finger, and the first finger's drag still ended normally.
    EXPECT_EQ(placed(), (Towers{{2, mage}, {4, archer}}));

    lift();
    touches().cancelled(0);
    // The archer is on the wheel beside the warrior, not back on slot 1, where only one card would
    // be left.
    EXPECT_EQ(cards(), 2);

    lift();
    lineUp({mage});    // he leaves the bag
    touches().moved(0, slotPoint(4));
    touches().ended(0, slotPoint(4));
    EXPECT_EQ(placed(), (Towers{{2, mage}}));

    lineUp({archer, mage});
    lift();
    // The fight begins in the middle of the drag, so letting go over slot 4 no longer places him.
    start();
    touches().ended(0, slotPoint(4));
    EXPECT_EQ(placed(), (Towers{{2, mage}}));
}

TEST_F(Placing, ThePickersOfferTheFreeHeroesOfAClass) {
    constexpr int bestArcher = 25026;
    enterJulu({archer, secondArcher, bestArcher, 25005, 25006, mage});
    place({{1, mage}});
    play::tap(slotPoint(6));
    // Six heroes less the placed mage. He was the only one of his class, so that class has nobody
    // to offer.
    EXPECT_EQ(play::shownText("gongNum"), "5 free");
    EXPECT_EQ(play::find("faNum").getColor(), stage::red);
    tap("faButton");
    EXPECT_TRUE(play::reads("No hero of this class is free"));
    EXPECT_FALSE(shown("HeroTypePicker") || shown("HeroPicker"));

    play::tap(slotPoint(6));
    tap("gongButton");
    const Node& picker = play::find("HeroPicker");
    EXPECT_EQ(picker.getPositionX() + picker.getContentSize().width, 640);
    EXPECT_EQ(play::find("HeroPickerItem", 5).getPosition(), (Point{10, 0}));
    play::tap(slotPoint(1));    // beside its cards
    EXPECT_FALSE(shown("HeroPicker") || shown("HeroTypeChange"));

    play::tap(slotPoint(6));
    tap("gongButton");
    // The first item is 25026, although he is third in the line-up: the picker has an order of its
    // own.
    tap("HeroPickerItem");
    EXPECT_EQ(placed(), (Towers{{1, mage}, {6, bestArcher}}));
    EXPECT_EQ(cards(), 4);
}

TEST_F(Placing, QuickBuildTakesTheStrongestAndSortsThemByClass) {
    constexpr int weakest = 25012, weak = 25008;
    enterJulu({weakest, archer, secondArcher, mage, secondMage, warrior, warlock, weak});
    // Leaves slots 1, 4 and 6 for four free heroes: archer, mage, warrior and warlock. One must
    // stay behind.
    place({{2, weakest}, {3, secondArcher}, {5, secondMage}, {7, weak}});
    tap("buzhenBtn");
    const Towers built = placed();
    EXPECT_EQ(built.at(1), warrior);
    EXPECT_EQ(built.size(), 7u);
    EXPECT_FALSE(hero(mage)->assignGroup);    // the weakest of those who were free
    // Slots 4 and 6 were both filled by the button, so their order shows the sorting by class.
    EXPECT_GT(battle().getTower(4)->getHeroType(), battle().getTower(6)->getHeroType());
    tap("buzhenBtn");
    EXPECT_TRUE(play::reads("Every slot is taken"));

    place({});
    lineUp({archer});
    tap("buzhenBtn");
    // The first tap placed the only hero. Slots are still free, so the message is about heroes
    // this time.
    tap("buzhenBtn");
    EXPECT_TRUE(play::reads("All your heroes are placed"));
}

TEST_F(Placing, TheFormationOfAStartStandsAgainAndAFormIsRemembered) {
    enterJulu();
    tap("BtnStart");
    EXPECT_TRUE(play::reads("Place at least one of your own heroes first"));
    EXPECT_EQ(battle().state(), FightState::Placing);

    place({{2, archer}, {5, mage}});
    battle().transformTower(2);
    EXPECT_TRUE(play::reads("The hero must reach level 40 first"));
    // Lowers the level that the table asks for, so that the change refused above is now possible.
    row<HeroTableData>(archer).transformLevel = 1;
    play::tap(slotPoint(2));
    battle().getTowerOperationPanel()->upLevelHandler();
    start();
    quit();
    // Another gate of the same campaign: the formation was kept from the start of the last fight.
    play::enterBattle(2, 4);
    EXPECT_EQ(placed(), (Towers{{2, archer}, {5, mage}}));
    EXPECT_EQ(cards(), 1);
    move(2, slotPoint(3));
    // State 1 comes from upLevelHandler() in the earlier battle, and the move to another slot
    // keeps it as well.
    EXPECT_EQ(battle().getTower(3)->getState(), 1);
    // The state lies in the user defaults, which outlive the battle; left there, it could reach
    // other tests.
    userDefaults().remove(Role::getTowerStateKey(archer));
}

TEST_F(Placing, ATowersPanelShowsItsRangeForThreeSeconds) {
    enterJulu();
    place({{2, archer}});
    play::tap(slotPoint(2));
    const Node& ring = play::find("AttackRange");
    EXPECT_EQ(ring.convertToWorldSpaceAR({}), slotPoint(2));
    // The scaled width is a diameter, so it is twice the range.
    EXPECT_FLOAT_EQ(ring.getContentSize().width * ring.getScaleX(), 2 * battle().getTower(2)->getAttackRange());
    EXPECT_EQ(play::shownText("HeroTypeChange.heroType"), "Archer");
    wait(2);
    // Two seconds have passed, and this tap starts the three anew: the panel is still there at
    // four seconds and gone at five.
    play::tap(slotPoint(2));    // keeps it
    wait(2);
    EXPECT_TRUE(shown("HeroTypeChange"));
    wait(1);
    EXPECT_FALSE(shown("HeroTypeChange"));

    play::tap(slotPoint(2));
    battle().getTowerOperationPanel()->tearHandler();
    EXPECT_EQ(placed(), Towers());
    // Lets the three seconds run out after the tower has gone; its hero must be back among the
    // cards.
    wait(3);
    EXPECT_EQ(cards(), 3);

    place({{2, archer}});
    start();
    move(2, slotPoint(3));    // in the fight he only shows his panel
    EXPECT_TRUE(shown("HeroTypeChange"));
    EXPECT_EQ(placed(), (Towers{{2, archer}}));
}

TEST_F(Placing, ALentHeroStandsFixedAndIsNotEnoughToStart) {
    enterWithLentHero();
    EXPECT_EQ(placed(), (Towers{{3, lent}}));    // one whom the player owns isn't lent
    // He can't be dragged away, but his panel opens and shows the 777 of his row.
    move(3, slotPoint(1));
    EXPECT_EQ(play::shownText("HeroPower"), "777");
    // Nor does a card replace him, as it would a hero of the player's own: all three cards remain.
    play::dragCard(1, slotPoint(3));
    tap("BtnStart");
    EXPECT_EQ(battle().state(), FightState::Placing);
    EXPECT_EQ(placed(), (Towers{{3, lent}}));
    EXPECT_EQ(cards(), 3);
}

TEST_F(Placing, ANewBagKeepsLentHeroesAndThoseWhoAreStillInTheLineUp) {
    enterWithLentHero();
    for (const auto& [slot, id] : Towers{{1, archer}, {6, warrior}}) battle().buildNewTower(hero(id), slot, {});
    // The new line-up lacks the archer. The broadcast then tells the battle that the role's data
    // is complete.
    const auto reconnect = [] {
        lineUp({warrior, mage});
        broadcast(roleComplete);
    };
    reconnect();
    EXPECT_EQ(placed(), (Towers{{3, lent}, {6, warrior}}));
    // The archer has left both his slot and the line-up, so the mage is the only card.
    EXPECT_EQ(cards(), 1);

    start();
    reconnect();
    // During the fight the lent hero must not only stand there but still do damage.
    EXPECT_TRUE(comes([] { return battle().getTower(3)->damage().total > 0; }, 40));
    quit();
    EXPECT_FALSE(Role::self()->getHeroByStaticId(lent));
    // Two towers stood at the end, but only the warrior is kept in the team.
    EXPECT_EQ(Role::self()->getPveTeamInfo(2).size(), 1u);
}

// ---- Two widgets that no battle shows

TEST_F(Placing, TheStripOfHeadsPutsThePlacedLast) {
    enterJulu();
    place({{1, warrior}});
    Ref<PveHeroListLayer> strip = PveHeroListLayer::create();
    battle().addChild(strip.get());
    strip->SetData({100, 90});
    // The heads begin at 15 and share the width less 25. Place 0.5 is thus the middle of the first
    // head, 2.5 that of the third, and 3.5 lies beyond the last.
    const float step = (strip->getContentSize().width - 25) / 3;
    const auto headAt = [&](float place) { return strip->TouchHeadIndex({.location = {15 + step * place, 40}}); };
    EXPECT_EQ((std::vector{headAt(0.5f), headAt(2.5f), headAt(3.5f)}),
              (std::vector<Hero*>{hero(archer), hero(warrior), nullptr}));
    strip->UnSelectOneHero(hero(warrior));
    strip->SelectOneHero(hero(mage));
    strip->RefreshUI();
    EXPECT_EQ(headAt(0.5f), hero(warrior));
    // The picked mark is on the hero himself and would outlast the strip. The parent and the local
    // Ref must both let go before the strip can be destroyed and clear it.
    strip->removeFromParent();
    strip = nullptr;
    play::nextFrame();
    EXPECT_FALSE(hero(mage)->picked);
}

TEST_F(Placing, TheLordsSkillButtonCoolsDown) {
    const Ref<FightSkillItem> button = FightSkillItem::create();
    Role::self()->skillCId = 0;    // it has a picture all the same
    for (const FIGHT_SKILL type : {FIGHT_SKILL::A, FIGHT_SKILL::B, FIGHT_SKILL::C}) button->setType(type);
    const auto& disc = dynamic_cast<ProgressTimer&>(*button->getChildren().back());
    EXPECT_EQ(disc.getPercentage(), 100);
    // The disc covers what isn't ready yet: 100 - 30 = 70. For 150 it stays at 0 instead of going
    // below.
    for (const auto& [ready, covered] : {std::pair{30.f, 70.f}, {150.f, 0.f}}) {
        button->setPercent(ready);
        EXPECT_EQ(disc.getPercentage(), covered);
    }
}

}    // namespace
