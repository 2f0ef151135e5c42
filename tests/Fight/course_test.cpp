// A battle from its banner to its end, and the ways out of it.
#include "tests/Fight/Fighting.h"

#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/UserDefaults.h"
#include "stage/Window.h"

namespace {

using play::wait;
using stage::director;
using stage::Node;

// Fights battles from entry to exit and checks what each leaves behind: grain and stars, the
// enemies' hit points, surviving nodes, the time scale and the role's heroes. Most tests enter,
// place, start, interfere with the enemies and then quit, so that the next round can enter afresh.
// Table rows are changed before the entry, since the battle takes its gate and its lent heroes
// from them. letThrough decides a battle by hand, frame after frame, until the battle reports its
// end.
struct Course : Fighting {
    static constexpr int lent = 25017;
    Course() { lineUp({archer, mage, warrior}); }

    // So many reach the granary; all others fall as they come.
    static void letThrough(int count) {
        director().setTimeScale(10);
        EXPECT_TRUE(comes(
            [&] {
                // Goes through a copy, because felling an enemy may change the battle's own list
                // during the loop.
                for (const Ref<Enemy>& enemy : std::vector(battle().enemies())) {
                    // Picks only living enemies who cost one grain, so that escapes and lost grain
                    // stay equal. For a count of 5 the first five get the gateIndex 5, 4, 3, 2 and
                    // 1; being above 0, they are spared by the blow below, which fells the rest.
                    if (enemy->gateIndex == 0 && count > 0 && enemy->row().barnLoss == 1 && enemy->isAlive()) {
                        enemy->gateIndex = count--;
                        enemy->ai().leap(1000);
                    }
                    if (enemy->gateIndex < 1) enemy->changeHp(-enemy->attr.hp);
                }
                return battle().isFightEnded();
            },
            30));
    }
};

TEST_F(Course, EscapesCostStarsButNotInTheFirstCampaign) {
    const struct {
        int campaign;
        bool elite;
        int escapes, stars;
    } cases[] = {{3, false, 0, 3}, {3, false, 5, 2}, {3, false, 6, 1}, {1, false, 9, 3}, {1, true, 1, 2}, {1, false, 10, 0}};
    for (const auto& c : cases) {
        play::enterBattle(c.campaign, c.elite ? 1 : 3, c.elite);
        place({{1, archer}});
        start();
        battle().getTower(1)->setVisible(false);
        letThrough(c.escapes);
        EXPECT_EQ(battle().grain(), 10 - c.escapes);
        EXPECT_TRUE(battle().enemies().empty());
        // letThrough has left the scale at 10; the battle itself has to bring it back to 1.
        EXPECT_TRUE(comes([] { return director().getTimeScale() == 1; }, 1));
        EXPECT_EQ(battle().stars(), c.stars) << c.campaign << ": " << c.escapes;
        quit();
    }
}

TEST_F(Course, TooLittleFightPowerMeetsFourfoldHitPoints) {
    // Power equal to what the gate asks is enough; one point less and the hit points are
    // multiplied by four.
    for (const auto& [lacking, factor] : {std::pair{0, 1}, {1, 4}}) {
        row<PveCampaignTableData>(2).gates[1].fightPoint = Role::self()->getFightPoint() + lacking;
        play::enterBattle(2, 2);
        place({{1, archer}});
        start();
        ASSERT_TRUE(comes([] { return !battle().enemies().empty(); }, 5));
        const Enemy& first = *battle().enemies().front();
        EXPECT_EQ(first.attr.hp, factor * first.row().hp);
        quit();
    }
}

TEST_F(Course, ABossIsAnnouncedOnceAndTheFieldWaitsForHim) {
    play::enterBattle(1, 4);
    place({{1, archer}});
    start();
    battle().getTower(1)->setVisible(false);
    const auto bossIsThere = [] { return std::ranges::any_of(battle().enemies(), &Enemy::isBoss); };
    int holds = 0;
    bool held = false;
    director().setTimeScale(2.8f);
    EXPECT_TRUE(comes(
        [&] {
            // Done anew in each frame, because enemies keep arriving and none should get through
            // before the boss comes.
            for (const Ref<Enemy>& enemy : battle().enemies()) enemy->pauseWalk();
            // exchange stores the present state and returns the former one, so only a change from
            // free to held counts: free, held, held, free makes one.
            holds += !std::exchange(held, battle().isHeld()) && held;
            return holds > 0 && !held && bossIsThere();
        },
        40));
    wait(3);
    EXPECT_FALSE(battle().isHeld());
    EXPECT_EQ(holds, 1);
}

TEST_F(Course, AnEnemyIsNewOnce) {
    userDefaults().remove(format("newenemy_%d_%d", PveCampaignTableData::getById(3)->gates[1].newEnemy, Role::self()->roleId));
    play::enterBattle(3, 2);
    EXPECT_TRUE(shown("NewzhaobaoNewUI"));
    // Leaves before the fight and with the report still open; having been shown once is enough for
    // the enemy not to be new at the next entry.
    quit();
    play::enterBattle(3, 2);
    EXPECT_FALSE(shown("NewzhaobaoNewUI"));
    quit();
}

TEST_F(Course, AGateWithoutItsWavesOrItsFileCanBeLeft) {
    row<PveCampaignTableData>(3).gates[0].id = 77;
    expectError("pGateLv is null");
    play::enterBattle(3, 1);
    place({{1, archer}});
    start();
    wait(3);
    EXPECT_EQ(battle().state(), FightState::Fighting);    // nothing is won
    quit();

    row<PveCampaignTableData>(3).battleFile = "config/gates/lost.xml";
    for (const char* words : {"lost.xml", "Elt null"}) expectError(words);
    play::enterBattle(3, 2);
    battle().quickBuildTowers();
    // Called directly, past the button: without its file the battle must stay in Placing even
    // then.
    battle().startGameCallback();
    EXPECT_EQ(battle().state(), FightState::Placing);
    quit();
}

TEST_F(Course, NoWayOutLeavesAnythingBehind) {
    // Lends a hero to gate 2 of campaign 2. He stands in tower 3, which is why that tower can be
    // used below without having been built.
    row<PveHelpHeroTableData>(9000) = {{}, 9000, 2, 2, {{lent, 500, 3}}};
    const auto fight = [] {
        start();
        director().setTimeScale(2.8f);
        wait(3);
    };
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"placing", [] {}},
        {"the banner", [] { battle().startGameCallback(), wait(1); }},
        {"paused", [&] { fight(), battle().onPauseGame(); }},
        {"held", [&] { fight(), FieldHold::begin(*battle().getTower(3), FieldHold::Silent); }},
        {"before the defeat", [&] { start(), letThrough(10); }}};
    enum Way { Quit, Restart, LogOut };

    // Five moments with three ways out make fifteen rounds, and each sets up its line-up and
    // battle again.
    for (const auto& [moment, reach] : moments)
        for (const Way way : {Quit, Restart, LogOut}) {
            SCOPED_TRACE(format("%s, way %d", moment, way));
            lineUp({archer});
            Role::self()->campaigns[2].stars.erase(1);
            play::enterBattle(2, 2);
            battle().buildNewTower(hero(archer), 6, {});
            reach();
            std::vector<Weak<Node>> nodes{&battle()};
            // The list grows while it is walked, so it goes by index; in this way it gathers the
            // whole tree, children of children included.
            for (size_t i = 0; i < nodes.size(); ++i)
                for (const Ref<Node>& child : nodes[i]->getChildren()) nodes.emplace_back(child.get());

            if (way == Quit) quit();
            if (way == Restart) battle().restartGame();
            if (way == LogOut) GameUtils::ReLogin();
            wait(1);
            // Weak references keep nothing alive, so a node that can still be reached a second
            // later is held by someone else.
            EXPECT_EQ(std::ranges::count_if(nodes, [](const Weak<Node>& node) { return bool(node); }), 0);
            EXPECT_EQ(director().getTimeScale(), 1);
            EXPECT_FALSE(director().isPaused());
            if (way == Restart) {
                EXPECT_EQ(battle().state(), FightState::Placing);
                EXPECT_TRUE(battle().getTower(3)->getHero());
                // Quits the restarted battle too, so that the checks below hold for all three
                // ways.
                quit();
            }
            // The lent hero belongs to the battle only and must be gone from the role's own
            // heroes.
            EXPECT_FALSE(PveFightScene::running() || Role::self()->getHeroByStaticId(lent));
            if (way == LogOut) enter();
            EXPECT_FALSE(mainScene().bFighting);
        }
}

// A mage's fire reaches one of those in a pack, by chance.
TEST_F(Course, TheSameSeedGivesTheSameHitsWithOrWithoutPictures) {
    SkillTableData& fireball = row<SkillTableData>(2001);
    // One target within a wide radius: whom the fire hits is left to the draw, and this is what
    // lets two seeds tell different stories.
    fireball.maxTargets = 1, fireball.radius = 300, fireball.shakeTimes = 1;
    const auto hits = [&](int seed, float idle, bool pictures) {
        wait(idle);
        // The seed is set after the idling, so time spent in the city uses up none of its draws.
        order(format("seed %d", seed));
        play::enterBattle(2, 2);
        place({{1, archer}, {2, mage}, {3, warrior}});
        start();
        director().setTimeScale(2.8f);
        std::string story;
        for (int frame = 0; frame < 300; ++frame, story += '\n') {
            play::nextFrame();
            // Takes shots at frames 50, 150 and 250; drawing must not change the fight.
            if (pictures && frame % 100 == 50) stage::takeShot();
            for (const Ref<Enemy>& enemy : battle().enemies())
                story += format("%d at %f %f, ", enemy->attr.hp, enemy->getPositionX(), enemy->getPositionY());
        }
        quit();
        return story;
    };
    const std::string first = hits(7, 0, false);
    // Compared inside EXPECT_TRUE, since EXPECT_EQ would print both stories of 300 frames on
    // failure.
    EXPECT_TRUE(hits(7, 3.3f, true) == first);
    // Without this difference the equality above would hold even if the seed had no effect.
    EXPECT_FALSE(hits(8, 0, false) == first);
}

}    // namespace
