// Battles for cities, as players live through them: building, taking places, and rounds of marches and fights.
#include "server/answers/Guild/SiegeBattle/siege.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/public/SiegeRules.h"
#include "protocol/MessageId.h"
#include "protocol/citywarcamp.h"
#include "protocol/citywarreport.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "tests/Guild/InGuild.h"

using play::shownText, server::BareLine;

namespace {

constexpr int town = 20, capital = 4;    // cities of the first level and of the third

// Stands for the player's own client. order() sets the server's phase of the war, while requests
// and taps go the way a player's would. The calls build on each other: declare() first, then
// signUp() if he is to fight, then the battle phase, then visit(), since the helpers that read
// siege() need an open map.
struct Battle : InGuild {
    Battle() : InGuild("veteran") {}

    // Until the towers can be built.
    void declare(int city, const char* side) {
        // The siege has to be entered between these two phases. A test with two sieges can't call
        // this twice, as the second call would set the phase back; it gives the orders itself.
        order("phase citywar declared");
        order(format("siege %d %s", city, side));
        order("phase citywar build");
    }
    // The pauses after each answer leave the client time to take it in and to open the map.
    // Whoever calls siege() or tapStronghold() next relies on that.
    static void visit(int city) {
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}, {.wait = true});
        play::wait(0.5f);
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{city}, {.wait = true});
        play::wait(1);
    }
    // Sets the phase itself, so it belongs after declare() and before the order for battle. It
    // signs up only the player of this client; a comrade has to send the same request over his own
    // line.
    void signUp(int city) {
        order("phase citywar signup");
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{city}, {.wait = true});
        play::wait(0.5f);
    }
    // Follows the pointer without a check, so it may be called only while a map is open. Where the
    // map may have closed, the tests ask openSiege() first.
    static const SiegeState& siege() { return *openSiege(); }
    static void tapStronghold(int id) {    // the cells stand in the order of the city's list
        // Pictures are counted from 1, the list from 0: a stronghold at index 3 is pressed as
        // picture 4. An id that isn't in the list would give the number after the last picture.
        const auto& all = siege().city.atlases;
        press("SiegeStronghold.picture",
              int(std::ranges::find(all, id, &CFamilyCityFightCityAtlasInfo::atlasId) - all.begin()) + 1);
    }
    // All that the map knows, but for the time and who stands where, which it asks for at a tap.
    static std::string known() {
        // A copy, so that clearing the lists below leaves the client's own state as it is.
        auto city = siege().city;
        for (auto& stronghold : city.atlases) stronghold.roleList.clear(), stronghold.roleCount = 0;
        city.secondsLeft = 0;
        // As text, two states can be compared whole, and a failed check prints both.
        return wire::print(wire::field(city));
    }
    static void comeBack(int city) {
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{city}, {.wait = true});
        play::wait(0.3f);
    }
    // He presses on to the keep, as his guild does, and looks on when he fights.
    int playRound() {
        // Gives one order at most, then waits until the round is reckoned up and the next phase or
        // the result is there. Returns how many fights of his were shown, which may be 0.
        const int here = siege().city.atlasId;
        const bool great = siege().isGreat();
        const auto marches = [=](int from) { return server::ground::marchesToKeep(from, great); };
        // Takes the first neighbour that is nearer to the keep. From 3 marches away, with
        // neighbours at 3, 4 and 2, he goes to the one at 2. Where none is nearer, or when he has
        // fallen, he gives no order and just waits.
        for (const int next : server::ground::roadsFrom(here, great))
            if (siege().isAlive() && marches(next) < marches(here)) {
                tapStronghold(next);
                press("MoveBtn");
                press("OKBtn");
                EXPECT_EQ(siege().city.moveTargetId, next);
                break;
            }
        int fights = 0;
        // Each fight is left after three seconds, so its window is gone before the next look and
        // it counts once.
        for (; siege().city.phase != citywar::Reckoning; play::wait(1)) {
            if (!shown("Siegelord_FightiongSet_Fight")) continue;
            ++fights;
            play::wait(3);
            press("Siegelord_FightiongSet_Fight.Leave");
        }
        // Reckoning has to be over before this returns. Otherwise the next call would find the
        // phase still there, skip its loop and miss a whole round.
        play::wait(1);
        while (!shown("Siegelord_Result_Win") && siege().city.phase == citywar::Reckoning) play::wait(1);
        return fights;
    }
    // To its end, as who does nothing. Whenever he comes back to the map, it is as if he had never left.
    struct Seen {
        // fallen counts the phases in which he was found dead, not his deaths: dead for three
        // phases makes 3.
        int phases = 0, fallen = 0;
    };
    // If the map closes before the result is shown, it returns zeros, so the callers' lower bounds
    // fail as well.
    static Seen lookOn(int city) {
        Seen seen;
        for (int phase = 0; !shown("Siegelord_Result_Win"); play::wait(1)) {
            if (!openSiege()) return {};
            // exchange hands back the phase of the last look and stores the present one, so only a
            // change gets past this line. With phase starting at 0, the first phase he sees counts
            // as a change.
            if (std::exchange(phase, siege().city.phase) == siege().city.phase) continue;
            // What belongs to the new phase may still be arriving. If the phase has moved on again
            // meanwhile, the comparison is skipped, and the next turn of the loop sees that phase
            // as a new one.
            play::wait(0.5f);
            if (siege().city.phase != phase || shown("Siegelord_Result_Win")) continue;
            const std::string before = known();
            // Entering again makes the server send its whole view of the city. It must equal what
            // the client has kept up to date by itself since the last entry.
            comeBack(city);
            EXPECT_EQ(known(), before) << "in phase " << phase << " of round " << siege().city.round;
            seen.fallen += !siege().isAlive();
            // From the second round on, the call for orders must show exactly when he has a living
            // troop. For a mere onlooker this checks that he is never asked.
            if (siege().city.phase == citywar::Orders && siege().city.round > 1)
                EXPECT_EQ(says("SIEGELORD_CITY_JUDIAN_ONE"), siege().hasTroop() && siege().isAlive()) << "he is asked for orders";
            ++seen.phases;
        }
        return seen;
    }
    // Result 0 means accepted, anything else refused. The comrade has no client, so no hidden
    // button can stop a wrong request: the server itself must refuse it.
    template<class Reply, class Request> static int ask(BareLine& his, const Request& request) {
        return his.ask<Reply>(request).result;
    }
};

using BuildReply = STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_RESPONSE;
using Build = STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_REQUEST;
using PlaceReply = STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_RESPONSE;
using Place = STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_REQUEST;

}    // namespace

TEST_F(Battle, AnOfficerFillsAllSpotsWithTowers) {
    declare(town, "defend");
    visit(town);
    look("Siegelord_Defense_Info");
    tapStronghold(4);
    EXPECT_TRUE(says("SIEGELORD_CITY_JIANZAO_BEGIN"));
    press("chengfangBtnClick");
    tapStronghold(strongholds::defendersCamp);
    EXPECT_TRUE(says("SIEGELORD_CITY_JIANZAO_NEVER"));
    press("SiegeStronghold.picture", 4, 0.1f);
    // This tap goes to the spot on the screen and not through press, so it lands on whatever the
    // first tap has opened there.
    stage::touches().tap(0, play::find("SiegeStronghold.picture", 4).convertToWorldSpaceAR({}));
    play::wait(0.5f);
    EXPECT_EQ(siege().at(4)->type, 0) << "the second tap chooses no tower";
    look("Siegelord_Defense_Set");
    press("faButton");
    EXPECT_EQ(siege().at(4)->type, strongholds::mages);
    // With only spot 4 filled, finishing is refused and the map stays open. Further down, with all
    // five spots filled, the same button closes it.
    press("finishBtnClick");
    EXPECT_TRUE(says("SIEGELORD_CITY_JIANZAO_NO"));

    const auto material = [] {
        return std::tuple(warStock(citywar::GuildWood), warStock(citywar::GuildIron), warStock(citywar::GuildStone));
    };
    const auto before = material();
    tapStronghold(4);
    press("infoButton");
    look("Siegelord_Defense_Lvup");
    // In spite of its name, this button leads on to the next window, and once that one is closed
    // too the tower is at level 2.
    press("Siegelord_Defense_Lvup.closeBtn");
    look("Siegelord_Defense_Lvup2");
    press("Siegelord_Defense_Lvup2.closeBtn");
    EXPECT_EQ(siege().at(4)->level, 2);
    // Tuples compare from the left, wood before iron before stone: the first stock that differs
    // must have gone down.
    EXPECT_LT(material(), before);
    tapStronghold(4);
    press("chaiButton");
    EXPECT_EQ(siege().at(4)->type, 0);
    // The first count was taken with the tower already standing, so being equal means that exactly
    // the price of the higher level has come back.
    EXPECT_EQ(material(), before) << "a slip of the finger costs nothing";
    // The first pair settles the type of the list, which lets the others be bare braces.
    for (const auto& [spot, tower] :
         {std::pair(4, "faButton"), {5, "faButton"}, {7, "gongButton"}, {8, "gongButton"}, {9, "paoButton"}}) {
        tapStronghold(spot);
        press(tower);
    }
    press("finishBtnClick");
    EXPECT_FALSE(openSiege());

    BareLine& his = comrade();
    EXPECT_NE(ask<BuildReply>(his, Build{town, 5, {strongholds::mages, 1}}), 0) << "he is no officer";
}

TEST_F(Battle, MembersTakeTheirPlacesAndOfficersMoveThem) {
    declare(town, "defend");
    signUp(town);
    visit(town);
    tapStronghold(strongholds::attackersCamp);
    EXPECT_TRUE(says("SIEGELORD_CITY_JUDIAN_OTHERS"));
    tapStronghold(strongholds::defendersCamp);
    look("Siegelord_Defense_Lvup");
    press("ClickEnter");
    // Looks in what this client shows, not in the server's data. The index in roleList is the
    // number of the place, so the list has entries for empty places too: who takes place 14 is
    // found at index 14. A role that stands nowhere gives (0, 0).
    const auto placeOf = [](int role) {
        for (const auto& a : siege().city.atlases)
            for (size_t i = 0; i < a.roleList.size(); ++i)
                if (a.roleList[i].roleId == role) return std::pair(a.atlasId, int(i));
        return std::pair(0, 0);
    };
    const auto own = placeOf(Role::self()->roleId);
    EXPECT_EQ(own.first, strongholds::defendersCamp);

    BareLine& his = comrade();
    EXPECT_NE(ask<PlaceReply>(his, Place{town, 11, 9}), 0) << "he hasn't signed up";
    EXPECT_EQ(ask<STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE>(his, STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{town}),
              0);
    EXPECT_NE(ask<PlaceReply>(his, Place{town, own.first, own.second}), 0) << "somebody stands there";
    // A place below the range, one beyond it, and strongholds that aren't open to him. The good
    // request that follows shows that the refusals did no harm.
    for (const auto& [atlas, place] : {std::pair(1, 0), {11, -1}, {11, 99}, {77, 0}})
        EXPECT_NE(ask<PlaceReply>(his, Place{town, atlas, place}), 0);
    EXPECT_EQ(ask<PlaceReply>(his, Place{town, 11, 14}), 0);
    play::wait(0.5f);
    EXPECT_EQ(placeOf(his.roleId()), std::pair(11, 14)) << "it shows at once";

    order("phase citywar lineup");
    visit(town);
    // Read again after the visit, because the swap must name the places as they are now.
    const auto from = placeOf(his.roleId());
    using Move = STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_REQUEST;
    // Each half names a man and the place he has at present; the server then gives each the place
    // of the other.
    const Move swap{{.roleId = his.roleId(), .cityId = town, .atlasId = from.first, .placeIndex = from.second},
                    {.roleId = Role::self()->roleId, .cityId = town, .atlasId = own.first, .placeIndex = own.second}};
    mainScene().request(swap);
    play::wait(0.5f);
    EXPECT_EQ(placeOf(his.roleId()), own);
    EXPECT_EQ(placeOf(Role::self()->roleId), from);
    EXPECT_NE(ask<STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE>(his, swap), 0) << "he is no officer";
    tapStronghold(11);
    press("Clickweiren");
    look("Siegelord_Defense_Lvup");
    press("Change");
    look("Siegelord_Player_PositionSet");

    const CityFightRolePlaceData elsewhere{.roleId = Role::self()->roleId, .cityId = capital};
    // Sent straight to the client, without any officer acting. Only the second half is filled in,
    // and from that alone the client must see that he now belongs to the other city.
    push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ROLEPLACE_DATA{.placeB = elsewhere});
    EXPECT_EQ(war().cityFightSignedCityId, capital) << "an officer has moved him";
}

TEST_F(Battle, AttackersTakeATown) {
    declare(town, "attack");
    signUp(town);
    order("phase citywar battle");
    visit(town);
    look("Siegelord_Defense_Info");
    int fights = 0;
    for (int round = 1; round <= siege::lastRound && !shown("Siegelord_Result_Win"); ++round) {
        // Also proves that playRound() takes exactly one round, neither returning early nor
        // sleeping through the next.
        ASSERT_EQ(siege().city.round, round);
        fights += playRound();
    }
    EXPECT_GT(fights, 0);
    comrade().happen([](server::Player&, server::Answer& a) {
        for (const server::SiegeRound& round : server::reportOf(town, a.world)->rounds)
            for (const auto* all : {&round.onRoads, &round.atStrongholds})
                for (const server::SiegeFight& fight : *all) {
                    // Everybody listed in a fight must appear in its duels. A man without an enemy
                    // has 0 as his opponent: with 5 and 7 against 9, the duels 5-9 and 7-0 tell of
                    // {0, 5, 7, 9}, and without the 0 that is who was there.
                    std::set<int32_t> there, told;
                    for (const auto* side : {&fight.attackers, &fight.defenders})
                        for (const server::SiegeFighter& fighter : *side) there.insert(fighter.roleId);
                    for (const auto& duel : duelsOf(fight, a.world)) told.insert({duel.fighterA.roleId, duel.fighterB.roleId});
                    told.erase(0);
                    EXPECT_EQ(told, there) << "who found no enemy left was in the fight, too";
                }
    });
    look("Siegelord_Result_Win");
    EXPECT_TRUE(shown("winnode"));
    EXPECT_EQ(std::ranges::count(role<RoleAppearance>().titles, 737201, &RoleHeadFrameInfo::frameId), 1) << "River Warden";
    tap("Siegelord_Result_Win");
    play::wait(0.5f);
    EXPECT_FALSE(openSiege());

    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_REQUEST{}, {.wait = true});
    look("Siegelord_Camp_JunTuanReport");
    press("InfoBtn");
    look("Siegelord_ResultList_Zhanbao");
    // Turns the pages until a round offers a fight to look into. It starts at the first round, so
    // one press fewer than there are rounds is enough.
    for (int round = 1; !shown("LeaveClick") && round < siege::lastRound; ++round) press("NextTequan");
    press("chengyuanBtn");
    look("Siegelord_ResultList_Zhanbao");
    press("paimingBtn");
    look("Siegelord_ResultList_Zhanbao");
    press("zhankuangBtn");
    press("LeaveClick");
    look("Siegelord_ResultList_FightResult");
    // Has to be read now, as the replay takes the place of this window. The check at the end works
    // both ways: the layer for the defeated must show after a defeat and must not after a victory.
    const bool won = shown("winL");
    press("playBackBtn");
    play::wait(3);
    EXPECT_TRUE(shown("PvpBattle"));
    press("nowOverBtn");
    play::wait(3);
    EXPECT_EQ(shown("Siegelord_FightLoseLayer"), !won) << "the replay ends as it is listed";
}

// He stands still, and the battle goes on without him.
TEST_F(Battle, DefendersCanLoseACapital) {
    declare(capital, "defend");
    signUp(capital);
    order("phase citywar battle");
    // Where the attackers come first, he falls.
    server().happen([](server::Player& p, server::Answer& a) {
        // Replaces the troop he got by signing up. It is done before the visit, so that the map
        // has the new place from the start.
        server::siegeToChange(capital, a).troops[p.id] = {.defends = true, .at = strongholds::gate, .place = 14};
    });
    visit(capital);
    EXPECT_TRUE(shown("noEngines") && !shown("ownEngine")) << "defenders have no engines";
    const Seen seen = lookOn(capital);
    EXPECT_GT(seen.phases, 20);
    EXPECT_GT(seen.fallen, 0);
    look("Siegelord_Result_Win");
    EXPECT_TRUE(shown("failednode"));
}

TEST_F(Battle, MembersWhoHaveNotSignedUpCanWatch) {
    declare(town, "attack");
    order("phase citywar battle");
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{town},
                        {.wait = true, .id = MessageId::CityWarCity});
    play::wait(0.5f);
    look("Siegelord_Bigmap_CityInfo");
    press("check");
    look("Siegelord_Defense_Info");
    EXPECT_FALSE(shown("Myteam"));
    tapStronghold(strongholds::gate);
    EXPECT_TRUE(shown("Siegelord_Fight_MoreInfo"));
    EXPECT_FALSE(shown("MoveBtn"));
    // Counted before the battle, to show at its end that watching earns nothing.
    const int coins = Role::self()->GetItemCountByItemId(citywar::siegeCoin);
    EXPECT_GT(lookOn(town).phases, 5);
    EXPECT_TRUE(shown("Siegelord_Result_Win"));
    EXPECT_EQ(Role::self()->GetItemCountByItemId(citywar::siegeCoin), coins) << "he hasn't fought";

    constexpr int townOfOthers = 9;
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{townOfOthers},
                        {.wait = true, .id = MessageId::CityWarCity});
    play::wait(0.5f);
    EXPECT_FALSE(shown("check")) << "his guild has nothing to do with that city";
}

// What is left of yesterday's battle doesn't show.
TEST_F(Battle, TheGroundCanBeSeenBeforeAnybodyBuilds) {
    declare(town, "defend");
    order("phase citywar battle");
    // Lets the first battle get under way, so that there is something left behind when the next
    // war is declared over it.
    order("skip 34s");
    order("phase citywar declared");
    order(format("siege %d defend", town));
    visit(town);
    look("Siegelord_Defense_Info");
    EXPECT_EQ(siege().at(4)->type, 0);
    EXPECT_FALSE(shown("chengfang"));
    // The map was opened in the phase before, and the change of phase alone must close it.
    order("phase citywar build");
    play::wait(1);
    EXPECT_FALSE(openSiege()) << "now it is for officers";
}

// The same on the other ground, and from the other side.
TEST_F(Battle, IsPlayedAsItEndsForTheCity) {
    for (const auto& [city, side] : {std::pair(capital, "attack"), {town, "defend"}}) {
        SCOPED_TRACE(side);
        declare(city, side);
        signUp(city);
        order("phase citywar battle");
        visit(city);
        for (int round = 1; round <= siege::lastRound && !shown("Siegelord_Result_Win"); ++round) playRound();
        ASSERT_TRUE(shown("Siegelord_Result_Win"));
        // Read before the tap, which closes the window. The side is made a string, because
        // comparing two char pointers would compare addresses and not the words.
        const bool won = shown("winnode"), attacks = side == std::string("attack");
        tap("Siegelord_Result_Win");
        while (citywar::isBattle(war().cityFightPhase)) play::wait(5);    // others may still fight
        // The capture city = city makes a plain variable of the structured binding, which not
        // every compiler lets a lambda capture as it is.
        comrade().happen([&, city = city](server::Player& p, server::Answer& a) {
            EXPECT_EQ(warCities(a.world).at(city).holder == guildOf(p)->id, won);
            // The city is taken when attackers win or defenders lose. A lost defence has won and
            // attacks both false, so they are equal and Taken is expected; a successful defence
            // has true and false, and it isn't.
            EXPECT_EQ(warCities(a.world).at(city).result == server::Taken, won == attacks);
        });
        EXPECT_EQ(war().cityFightPhase, citywar::Over);
    }
}

// A whole round passes meanwhile: the phase is the same again, and all else has changed.
TEST_F(Battle, GoesOnWhileAReplayIsWatched) {
    declare(town, "attack");
    signUp(town);
    order("phase citywar battle");
    visit(town);
    while (!playRound()) ASSERT_LT(siege().city.round, siege::lastRound);
    ASSERT_TRUE(openSiege());
    // The loop above has stopped at a round in which he fought, so the report has a fight of his
    // to replay.
    const int round = siege().city.round;
    play::wait(3);
    press("FightBtnClick");
    press("LeaveClick");
    press("playBackBtn");
    play::wait(3);
    press("nowOverBtn");
    // Waiting for Orders alone could end at once, in the round that is still running. With
    // Reckoning first, the Orders that follow belong to the next round, hence round + 1 below.
    for (const int phase : {citywar::Reckoning, citywar::Orders})
        while (war().cityFightPhase != phase) {
            // Without this the loop would never end if the war were over before the phase came.
            ASSERT_TRUE(citywar::isBattle(war().cityFightPhase));
            play::wait(1);
        }
    press("menuCallbackOk");
    play::wait(2);
    EXPECT_EQ(siege().city.round, round + 1);
    const std::string before = known();
    comeBack(town);
    EXPECT_EQ(known(), before);
}

TEST_F(Battle, TwoMembersSeeEachOthersOrders) {
    declare(town, "attack");
    signUp(town);
    BareLine& his = comrade();
    EXPECT_EQ(ask<STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE>(his, STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{town}),
              0);
    using Entry = STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE;
    using March = STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_REQUEST;
    using MarchReply = STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_MOVE_TARGET_RESPONSE;
    using Load = STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_REQUEST;
    using LoadReply = STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_RESPONSE;
    EXPECT_EQ(his.ask<Entry>(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{town}).result, 0);
    his.happen([](server::Player& p, server::Answer& a) {
        EXPECT_TRUE(server::isHeldByBattle(p.id, a.world)) << "he can't leave the guild now";
        auto& armoury = p.kept<server::Armoury>();
        armoury.engines = {{1, 1}};
        // Left in place on purpose before the battle begins, to see that the start of the battle
        // clears it.
        armoury.carried = 1;    // since an earlier battle
    });
    order("phase citywar battle");
    visit(town);
    const auto entry = his.ask<Entry>(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{town});
    EXPECT_EQ(entry.carriedMachine, 0) << "he chooses anew for each battle";
    const int here = entry.atlasId;
    const int next = server::ground::roadsFrom(here, false).back();
    // Among them are marching to where he already stands, starting from where he isn't, and a city
    // he doesn't fight for. None of them may use up his one order of the round, since the good one
    // below must still be taken.
    for (const March& wrong :
         {March{town, here, 10}, {town, here, here}, {town, next, here}, {capital, here, next}, {town, here, -1}})
        EXPECT_NE(ask<MarchReply>(his, wrong), 0);
    // Together with the 40 accepted below, these mark both ends of the range. The largest int
    // would overflow if it were added to anything before being checked.
    for (const int count : {0, -5, 41, INT32_MAX}) EXPECT_NE(ask<LoadReply>(his, Load{count}), 0) << count;
    EXPECT_EQ(ask<LoadReply>(his, Load{40}), 0);
    EXPECT_EQ(ask<MarchReply>(his, March{town, here, next}), 0);
    EXPECT_NE(ask<MarchReply>(his, March{town, here, next}), 0) << "one order a round";
    using Look = STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_REQUEST;
    // The target's second list holds those on their way to it. He must be there once, though he
    // hasn't arrived.
    const auto comers = his.ask<STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE>(Look{town, next, 0}).atlas.roleList2;
    EXPECT_EQ(std::ranges::count(comers, his.roleId(), &CFamilyCityFightCityAtlasRoleInfo::roleId), 1) << "also to an own camp";
    his.happen([](server::Player& p, server::Answer&) {
        auto& armoury = p.kept<server::Armoury>();
        // Two engines, of which only the first is carried, so that the two requests below differ
        // in nothing else that matters.
        armoury.engines = {{1, 1}, {2, 1}};
        armoury.carried = 1;
    });
    using Scrap = STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_REQUEST;
    using ScrapReply = STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_RESPONSE;
    EXPECT_NE(ask<ScrapReply>(his, Scrap{1, 1}), 0) << "it is out with his troop";
    EXPECT_EQ(ask<ScrapReply>(his, Scrap{2, 1}), 0);
    play::wait(4);
    EXPECT_TRUE(play::reads("Wei Yan") || play::reads(" marches to ")) << "a notice tells of it";
    const Node &who = play::find("Siegelord_Fight_Notice.who"), &where = play::find("Siegelord_Fight_Notice.where");
    // Measured from the right end of the name: if it starts at 100 and is 80 wide, the place has
    // to start beyond 230.
    EXPECT_GT(where.getPositionX(), who.getPositionX() + who.getContentSize().width + 50) << "with room for the words between";
}

TEST_F(Battle, WhoseBattleHasEndedCanWatchTheOther) {
    constexpr int ownCity = 4;
    const auto lookAt = [](int city) {
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{city},
                            {.wait = true, .id = MessageId::CityWarCity});
        play::wait(0.5f);
    };
    // Both sieges must be entered in the same declared phase, so declare() can't be used here.
    order("phase citywar declared");
    order(format("siege %d defend", ownCity));
    order(format("siege %d attack", town));
    order("phase citywar build");
    signUp(town);
    order("phase citywar battle");
    visit(town);
    lookAt(ownCity);
    EXPECT_FALSE(shown("check")) << "he fights elsewhere";
    press("Siegelord_Bigmap_CityInfo.closeBtn");
    comrade().happen([](server::Player&, server::Answer& a) {
        // With the keep marked as taken, this battle ends early while the one for the other city
        // goes on.
        server::siegeToChange(town, a).strongholds.at(server::ground::keep).taken = true;
    });
    while (!shown("Siegelord_Result_Win") || war().cityFightPhase != citywar::Orders) play::wait(0.5f);
    EXPECT_FALSE(says("SIEGELORD_CITY_JUDIAN_ONE")) << "that round is the other battle's";
    tap("Siegelord_Result_Win");
    play::wait(1);
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST{}, {.wait = true});    // on his way
    play::wait(1);
    lookAt(ownCity);
    press("check", 1, 1);
    ASSERT_TRUE(openSiege());
    EXPECT_EQ(siege().city.cityId, ownCity);
    EXPECT_TRUE(shown("onlooker"));
}

// As after a long pause of the phone: all that he has missed comes at once.
TEST_F(Battle, MidnightFindsHimOnTheMapOfABattle) {
    declare(town, "attack");
    signUp(town);
    order("phase citywar battle");
    visit(town);
    // Goes from battle to peace with no step between. The result must still be shown first, and
    // only the tap on it takes him back to the big map.
    order("phase citywar peace");
    play::wait(3);
    look("Siegelord_Result_Win");
    tap("Siegelord_Result_Win");
    play::wait(1);
    EXPECT_FALSE(openSiege());
    EXPECT_TRUE(shown("Siegelord_BIgMap_TopTime"));
    EXPECT_EQ(war().cityFightSignedCityId, 0);
}

TEST_F(Battle, TheNextDaysWarEndsIt) {
    declare(town, "attack");
    order("phase citywar battle");
    order("skip 34s");    // all are on the march
    order("phase citywar build");
    // Time enough for any step still planned by the old battle to come due. If one were carried
    // out, the phase would no longer be Build.
    order("skip 1m");
    EXPECT_EQ(war().cityFightPhase, citywar::Build);
}

// What no way leads to any more still works when it is called.
TEST_F(Battle, OldPanelsOpen) {
    // No siege is declared or visited in this test, so the panels have to open without any map
    // behind them.
    const auto opens = [](const char* page, const std::function<void()>& open) {
        open();
        play::wait(0.5f);
        EXPECT_TRUE(shown(page)) << page;
    };
    opens("Siegelord_Defense_Set", [] { mainScene().enterSiegelordDefenseBuildSet({100, 300}); });
    opens("Siegelord_Defense_2Btn", [] { mainScene().enterSiegelordDefenseRemoveorInfo(town, 4, {100, 300}); });
    opens("Siegelord_FightStart_2BtnCCB", [] { mainScene().enterSiegelordStartAlastinfoormove({100, 300}); });
}
