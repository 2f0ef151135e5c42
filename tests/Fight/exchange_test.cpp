// A battle and the server: its result in all three kinds of battle, also over a line that breaks.
#include "tests/Fight/Leading.h"

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Shell/ReconnectLayer.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "app/play/leading.h"
#include "protocol/campaign.h"
#include "protocol/dungeon.h"
#include "protocol/guildcampaign.h"

namespace {

using enum FightState;
using play::wait;
using stage::director;

// Fights battles against a server whose line can be cut, held up or silenced, and compares what
// the game and the server have recorded afterwards. A decided battle is Ended, sends its result,
// and becomes ResultShown once that is settled; OkBtn then leads back to the city. The tests break
// the line at points along this path, reconnect, and check that stamina and silver changed once.
// Spy collects the requests themselves, and GuildBattle uses it for battles that report wounds
// instead of stars.
struct Exchange : Leading {
    static int stamina() { return Role::self()->GetRoleValue(RV_STAMINA); }
    // Sets the scale past the panel, so it needs neither the level nor the card that open the
    // fourth speed.
    static void hurry() { director().setTimeScale(Role::pveSpeedFactor4); }

    void cutLine() {
        server().cut();
        wait(0.1f);
    }
    // Taps only if the game asks; otherwise it just waits for the layer to go. With no layer up it
    // returns at once.
    static void reconnect() {
        if (shown("Reconnect.miOK")) tap("Reconnect.miOK");
        EXPECT_TRUE(comes([] { return !ReconnectLayer::isShow(); }, 5));
    }

    // Of all gates, the game's and the server's.
    void expectSameRecords() {
        // The game's records are printed before the call and compared as text with those of the
        // server's player.
        server().happen([own = wire::print(Role::self()->campaigns)](server::Player& p, server::Answer&) {
            EXPECT_EQ(own, wire::print(p.role().campaigns));
        });
    }

    // Hears the replies, and so what was asked.
    template<class Request> struct Spy : MessageHandlerInterface {
        Standing standing() const override { return Standing::Model; }
        bool onMessage(NetworkMsg& message) override {
            // The request is taken from the reply that answers it, so one that stays unanswered
            // doesn't appear in the list.
            if (uint32_t(message.id) == Request::message_id_) asked.push_back(message.asked<Request>());
            return false;
        }
        std::vector<Request> asked;
    };
};

TEST_F(Exchange, AVictoryIsPaidOnceWheneverTheLineBreaks) {
    enum Moment { Never, WhilePlacing, WhileFighting, BeforeTheRequest, BeforeTheReply, OverTheResult };
    for (const Moment moment : {Never, WhilePlacing, WhileFighting, BeforeTheRequest, BeforeTheReply, OverTheResult}) {
        SCOPED_TRACE(moment);
        order("value 5 500");    // more than refills
        const int silver = Role::self()->GetRoleValue(RV_SILVER);
        deploy();
        if (moment == WhilePlacing) cutLine();
        start();
        hurry();
        if (moment == WhileFighting) cutLine();
        ASSERT_TRUE(reaches(Ended, 60));
        // The battle is decided but the line goes before the result is sent, so the game has to
        // send it after reconnecting.
        if (moment == BeforeTheRequest) {
            cutLine();
            wait(2);
            reconnect();
        }
        if (moment == BeforeTheReply) {
            // Here the server may have booked the victory while the game hasn't heard of it.
            // Sending the result again must not pay a second time.
            server().cut(1);
            ASSERT_TRUE(comes([] { return ReconnectLayer::isShow(); }, 3));
            reconnect();
        }
        ASSERT_TRUE(reaches(ResultShown, 3));
        // With the result on the screen the server is no longer needed, so a lost line must not
        // bring up the reconnect layer, here or back in the city.
        if (moment == OverTheResult) {
            cutLine();
            EXPECT_FALSE(ReconnectLayer::isShow());
        }
        // Gives the stars and the amounts time to appear; the silver is read from the screen right
        // after.
        wait(1.2f);
        EXPECT_TRUE(shown("xingxing03"));
        const int paid = std::stoi(play::shownText("DropValue02"));
        expectSameRecords();
        tap("OkBtn");
        ASSERT_TRUE(isBackInTheCity());
        EXPECT_FALSE(ReconnectLayer::isShow());
        // One victory takes 6 from the 500 ordered above. A second booking would leave 488 and add
        // the silver twice.
        EXPECT_EQ(stamina(), 494);
        EXPECT_EQ(Role::self()->GetRoleValue(RV_SILVER), silver + paid);
    }
}

TEST_F(Exchange, AReconnectGoesOnThroughARestartAndBringsTheStart) {
    deploy();
    start();
    OwnServer::stop();
    wait(1);
    // Restarts while the server is gone. The second start can't reach it either, so the game has
    // to deliver that start after reconnecting, or the victory wouldn't be accepted.
    panel().replay();
    wait(2);
    start();
    OwnServer::start("players-AReconnectGoesOnThroughARestartAndBringsTheStart");
    hurry();
    ASSERT_TRUE(reaches(ResultShown, 60));
    EXPECT_TRUE(shown("FightWinLayer"));
}

TEST_F(Exchange, AVictoryIsPaidAlsoWhenTheLineWasDownAllTheTime) {
    // A stopped server breaks the connection, while a silent one leaves it open and merely doesn't
    // answer. The game has to come through both.
    for (const bool noticed : {true, false}) {
        SCOPED_TRACE(noticed);
        order("value 5 500");
        deploy();
        if (noticed) OwnServer::stop();
        else server().setSilent(true);
        wait(0.5f);
        start();
        hurry();
        ASSERT_TRUE(reaches(Ended, 60));
        // The battle stays at Ended for two seconds with nobody to answer, before the server is
        // back.
        wait(2);
        if (noticed) OwnServer::start("players-AVictoryIsPaidAlsoWhenTheLineWasDownAllTheTime");
        else server().setSilent(false);
        reconnect();
        ASSERT_TRUE(reaches(ResultShown, 30));
        wait(1.2f);
        EXPECT_TRUE(shown("FightWinLayer") && !mainScene().isWaittingLayerOn());
        EXPECT_EQ(stamina(), 494);
        expectSameRecords();
        tap("OkBtn");
        ASSERT_TRUE(isBackInTheCity());
    }
}

TEST_F(Exchange, AnImpossibleTimeShowsItsTextAndPaysNothing) {
    const int before = stamina();
    deploy();
    start();
    // Wins almost at once after the start, a time the server refuses; the loser's layer comes up
    // and the stamina stays as it was.
    battle().gmWin();
    wait(0.5f);
    EXPECT_TRUE(shown("FightLoseLayer") && play::reads(textOf("PVE_ERROR_CODE_CHEAT")));
    EXPECT_EQ(stamina(), before);

    server().push(STRUCT_NCS_PVE_RESULT_RESPONSE{.campaignId = 9, .stars = 3, .result = DigestWrong});    // too late to count
    wait(0.5f);
    EXPECT_TRUE(play::reads(textOf("PVE_ERROR_CODE_MD5_ERROR")) && !shown("FightWinLayer"));
}

TEST_F(Exchange, ADefeatTellsWhichPowerTheGateAskedFor) {
    // The first round asks for exactly the power he has, the second for one point more; only the
    // second counts as too weak.
    for (const int power : {Role::self()->getFightPoint(), Role::self()->getFightPoint() + 1}) {
        deploy();
        auto& gate = const_cast<CampaignLevel&>(*PveFightScene::gateEntry());
        // Changed between placing and start, which is early enough for strengthened to follow it.
        // The entry belongs to the shared table, so the usual value is put back before the next
        // round.
        const int usual = std::exchange(gate.fightPoint, power);
        start();
        const bool tooWeak = power > Role::self()->getFightPoint();
        EXPECT_EQ(battle().strengthened, tooWeak);
        battle().gmWin();    // sooner than the server believes
        ASSERT_TRUE(reaches(ResultShown, 3));
        wait(1);
        EXPECT_EQ(play::reads(textOf("PVE_POWER_ASKED", power, Role::self()->getFightPoint())), tooWeak);
        gate.fightPoint = usual;
        tap("OkBtn");
        ASSERT_TRUE(isBackInTheCity());
    }
}

TEST_F(Exchange, TheSameSeedAndCastsGiveTheSameRequest) {
    Spy<STRUCT_NCS_PVE_RESULT_REQUEST> spy;
    for (const float idle : {0.f, 2.4f}) {
        wait(idle);
        ASSERT_EQ(server().order("seed 3"), "");    // and no frame of the city, which draws by lot too
        deploy(2);
        // deploy has filled all slots. They are cleared for a single hero, which is why the team
        // in the request has one member.
        battle().removeAllTower();
        battle().buildNewTower(Role::self()->getChosedHeroArray().back(), 5, {});
        start();
        wait(6);
        play::playLine("energy 50");
        play::playLine("cast A 5");
        play::playLine("cast B 200 880");
        wait(20);
        play::playLine("cast B 300 660");
        hurry();
        ASSERT_TRUE(reaches(ResultShown, 90));
        battle().backGameBtnClickHandler();
        ASSERT_TRUE(isBackInTheCity());
    }
    ASSERT_EQ(spy.asked.size(), 2u);
    const STRUCT_NC_ROLE_PVE_ROUND_END_CHECK check = spy.asked[0].check;
    // The two casts of skill B lie twenty seconds of waiting apart, plus the frames that the lines
    // themselves take.
    EXPECT_NEAR(check.sampling.castIntervals[1], 21, 1);
    // This interval may differ a little between the rounds, so it is set to 0 in both before
    // everything else is compared.
    for (auto& request : spy.asked) request.check.sampling.castIntervals[1] = 0;
    EXPECT_EQ(wire::print(spy.asked[0]), wire::print(spy.asked[1]));

    EXPECT_EQ(spy.asked[0].team.size(), 1u);
    // Powers are listed by slot, not by hero: eight entries for a team of one.
    EXPECT_EQ(spy.asked[0].powers.size(), 8u);
    // All health that came onto the field must be accounted for, either as damage or as carried
    // off by those who escaped.
    EXPECT_EQ(check.damage + check.damage3 + check.escapedHealth + check.escapedHealth3, check.health);
    EXPECT_EQ((std::array{check.energy, check.casts[0], check.casts[1], check.casts[2]}), (std::array{20, 1, 2, 0}));
    // Skill A was cast once, so there is no interval between casts to measure, and 255 stands in
    // its place.
    EXPECT_EQ(check.sampling.castIntervals[0], 255);
    EXPECT_EQ(check.sampling.skills.size(), 2u);
    EXPECT_FALSE(check.sampling.walks.empty() || check.sampling.kills.empty());
}

TEST_F(Exchange, ADungeonHasItsOwnResultAndWayBack) {
    Spy<STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST> spy;
    order("value 5 500");
    play::enterBattle(1000, 1);
    battle().buildNewTower(Role::self()->getChosedHeroArray().front(), 1, {});
    battle().quickBuildTowers();
    start();
    hurry();
    ASSERT_TRUE(reaches(ResultShown, 60));
    wait(1.2f);
    EXPECT_TRUE(shown("xingxing03") && shown("imgItem02") && !shown("DropValue02"));    // silver is an item here
    EXPECT_EQ(spy.asked.at(0).powers.size(), battle().slots().size());
    // The dungeon's stars must not get into the records of the campaigns.
    EXPECT_TRUE(Role::self()->campaigns[1000].stars.empty());
    expectSameRecords();
    EXPECT_EQ(stamina(), 494);
    tap("OkBtn");
    EXPECT_TRUE(isBackInTheCity());
}

// ================================================================ The guild's battle

struct GuildBattle : Exchange {
    static std::vector<SCFamilyFightEnemyInfo>& entries() { return role<RoleGuild>().guildPveEnemies; }
    static int64_t total() { return std::stoll(play::shownText("lblDamage")); }
    Spy<STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST> spy;
};

TEST_F(GuildBattle, PlacingEndsAfterNinetySeconds) {
    play::enterGuildBattle(1);
    EXPECT_TRUE(battle().getTower(2)->isFixed() && !shown("zhanbaoBtn"));
    // He has placed no hero of his own, so the button doesn't start the battle.
    tap("BtnStart");
    EXPECT_EQ(battle().state(), Placing);
    // The ninety seconds pass in three parts: sixty until 30 are left, twenty until 10 are left,
    // and the last ten run out below. The second wait has a second to spare.
    EXPECT_TRUE(comes([] { return play::reads(textOf("FAMILY_PVE_BUZHEN_TIME", 30)); }, 60));
    EXPECT_EQ(play::shownText("lblTime"), "00:30");
    EXPECT_TRUE(comes([] { return play::reads(textOf("FAMILY_PVE_BUZHEN_TIME", 10)); }, 21));
    wait(10);
    EXPECT_TRUE(isBackInTheCity());
    // Nobody fought, so no result may have been sent.
    EXPECT_TRUE(spy.asked.empty());
}

// Its clock is the server's.
TEST_F(GuildBattle, WaitsForNoQuestion) {
    play::enterGuildBattle(1);
    battle().buildNewTower(Role::self()->getChosedHeroArray().front(), 1, {});
    start();
    for (const char* question : {"GameQuitTip", "FightHeroTypeAdd"}) {
        // Compared as strings, since two const char pointers would compare their addresses.
        if (question == std::string("GameQuitTip")) play::key("back");
        else tap("TypeAddBtn");
        EXPECT_TRUE(shown(question));
        // In a campaign the same question about leaving stops the field; here the clock runs on,
        // so the battle must too.
        EXPECT_FALSE(battle().isHeld()) << question;
        if (question == std::string("GameQuitTip")) tap("CancelClick");
    }
}

TEST_F(GuildBattle, WhoQuitsInTheMiddleReadsWhatThatCosts) {
    // Opens the question about leaving, notes whether it carries the warning, and cancels, so that
    // it can be asked again at any stage, even in the city.
    const auto warned = [] {
        play::key("back");
        const bool shows = shown("GameQuitTip.inFight");
        tap("CancelClick");
        return shows;
    };
    EXPECT_FALSE(warned());
    play::enterGuildBattle(1);
    battle().buildNewTower(Role::self()->getChosedHeroArray().front(), 1, {});
    EXPECT_FALSE(warned()) << "he has only placed his heroes";
    start();
    EXPECT_TRUE(warned());
    cutLine();
    // Won while the line is down: until the server has confirmed it, leaving would still cost him,
    // and the warning stays.
    battle().gmWin();
    EXPECT_TRUE(warned()) << "the server doesn't know of his victory";
    reconnect();
    ASSERT_TRUE(reaches(ResultShown, 5));
    EXPECT_FALSE(warned());
}

TEST_F(GuildBattle, WoundsAreCarriedOverAndReportedOnce) {
    constexpr int boss = 3;
    const int splitter = firstWhere<NPCTableData>(&NPCTableData::ability, int(Ability::Splits))->id;
    role<RoleGuild>().guildPveGate = 1;
    // The last number is the health left over from earlier fights. The entries are set before
    // startFamilyPve, which opens the battle with them. The fourth comes too late to be met at
    // all.
    entries() = {{soldier, 0, 1, 700}, {boss, 1000, 1, 1'000'000}, {splitter, 2000, 1, 50}, {soldier, 900'000, 1, 5}};
    mainScene().startFamilyPve();
    play::awaitBattle();
    battle().buildNewTower(Role::self()->getChosedHeroArray().front(), 1, {});
    start();
    for (const auto& [slot, tower] : battle().towers()) tower->setVisible(false);
    EXPECT_EQ(play::shownText("EnergyText"), "200/200");
    EXPECT_FALSE(shown("PveMenuBtn") || shown("1speedbtn") || shown("3speedbtn"));
    EXPECT_EQ(director().getTimeScale(), Role::pveSpeedFactor3);

    ASSERT_TRUE(comes([] { return battle().enemies().size() == 3; }, 3));
    // Copies the references, so that the three can still be compared and asked after they have
    // fallen and left the battle's list.
    const std::vector<Ref<Enemy>> enemies = battle().enemies();
    const auto flagged = [](const Ref<Enemy>& enemy) {
        return std::ranges::any_of(enemy->getChildren(), [](const Ref<Node>& child) {
            return dynamic_cast<Sprite*>(child.get()) && child->getZOrder() == 1 && child->isVisible();
        });
    };
    // The soldier comes with 700, less than his full health, and carries the mark; the boss comes
    // with the full health of his row and doesn't.
    EXPECT_TRUE(flagged(enemies[0]) && !flagged(enemies[1]));
    EXPECT_EQ(enemies[0]->attr.hp, 700);
    EXPECT_EQ(enemies[1]->attr.hp, enemies[1]->row().hp);
    enemies[0]->changeHp(-100);
    enemies[1]->changeHp(-10);
    enemies[2]->changeHp(-5000);
    // The boss's wounds count double in the total. The splitter's count only up to the 50 he had
    // left, although the blow was 5000.
    EXPECT_EQ(total(), 100 + 2 * 10 + 50);
    ASSERT_TRUE(comes([&] { return battle().enemies().back() != enemies[2]; }, 3));
    battle().enemies().back()->changeHp(-7);    // his heir has no entry
    // 170 from before and 7 from the heir: his wounds count in the total, though no entry is
    // reported for him.
    EXPECT_EQ(total(), 177);

    ASSERT_TRUE(reaches(ResultShown, 125));    // those who got through cost nothing, and the last never came
    EXPECT_EQ(play::shownText("lblTime"), "00:00");
    ASSERT_EQ(spy.asked.size(), 1u);
    std::vector<int> healths;
    for (const SCFamilyFightEnemyInfo& entry : spy.asked[0].enemies) healths.push_back(entry.health);
    // 700 less 100, a million less 10, 50 brought down to 0, and the untouched 5. The boss's
    // double count belongs to the total alone, not to his health.
    EXPECT_EQ(healths, (std::vector{600, 999'990, 0, 5}));
    EXPECT_FALSE(play::reads(textOf("PVE_ERROR_CODE_MD5_ERROR")));

    // The result is already with the server, so the way back must work without a line and must not
    // send it again.
    cutLine();
    if (!shown("AssociationBattleEndLayer")) wait(3);
    else battle().backGameBtnClickHandler();
    ASSERT_TRUE(isBackInTheCity());
    EXPECT_EQ(spy.asked.size(), 1u);
    play::enterGuildBattle(1);
    EXPECT_TRUE(battle().getTower(1));    // the server has kept the formation
}

}    // namespace
