// The screens of the war camp and of its battles with the longest texts that they can show.
#include "Classes/Core/role/RoleCityWar.h"
#include "protocol/citywarcamp.h"
#include "protocol/citywarmap.h"
#include "protocol/citywarreport.h"
#include "tests/Guild/InGuild.h"

namespace {

const std::string guild = "WOLVES OF THE NORTH";
constexpr int capital = 8;    // with a long name

// The post follows from the id: members 1 to 6 get the posts 1, 2, 3, 0, 1, 2, so each of the four
// posts is seen at least once.
CFamilyCityFightCityAtlasRoleInfo member(int id) {
    return {
        .roleId = id, .name = longName, .headId = 2, .figureId = 748000, .power = muchMoney, .level = highest, .post = id % 4};
}

// Prepares a lord with the longest name and the largest stores, for screens that the tests then
// open mostly by pushing the server's answers themselves.
struct SiegeTexts : InGuild {
    SiegeTexts() : InGuild("veteran") {
        becomeGreat(longName);
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}, {.wait = true});
        play::wait(1);
        // The loop changes only the kinds that are already there and adds none, so it has to come
        // after the summary has been answered. An answer that came later could also put the real
        // amounts back.
        for (auto& [kind, amount] : role<RoleCityWar>().cityFightResources) amount = 999999;
    }
    // Called between two screens, so that the next one does not open on top of the last. The pause
    // gives the old one time to go.
    void close() {
        mainScene().resetPopNode(1);
        play::wait(0.4f);
    }
};

}    // namespace

TEST_F(SiegeTexts, FitTheCamp) {
    role<RoleCityWar>().cityFightPhase = citywar::LineUp;
    const CFamilyJunjiChuCityInfo city{capital, 2, 60, "", guild, 0};
    // One city fills all four rows, so each row has to hold the long names.
    push(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE{.cities = {city, city, city, city},
                                                              .targetCity = {capital, 1, 60, "", guild, 0},
                                                              .rank = 100,
                                                              .cityCount = 8,
                                                              .attack = 99999});
    look("Siegelord_Camp_Junjichu");
    close();
    STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE generals;
    // One general for each post from 0 to 3, with the role ids 7 to 10.
    for (int post = 0; post < 4; ++post)
        generals.members.push_back({.roleId = 7 + post,
                                    .level = highest,
                                    .name = longName,
                                    .headId = 2,
                                    .power = muchMoney,
                                    .post = post,
                                    .contribution = 9999,
                                    .totalContribution = 999999,
                                    .garrisonCityId = capital,
                                    .warTitleId = 8});
    push(generals);
    look("Siegelord_Camp_Mengjianying");
    close();
    push(
        STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_RESPONSE{.woodOutputA = 999999, .fodderOutputB = 999999, .fodderBonus = 240});
    look("Siegelord_Camp_JunxieshiProductInfo");
    close();
    // Two entries that differ in both flags, so that either value of each is drawn once.
    push(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_RESPONSE{
        .logs = {{1, {capital, true, true, "", guild}}, {2, {capital, false, false, "", guild}}}});
    look("Siegelord_Camp_JunTuanReport");
    close();
    // This screen is opened by the scene itself and needs no pushed answer.
    mainScene().enterSiegelordJunxian();
    look("Siegelord_Bigmap_Junxian");
}

TEST_F(SiegeTexts, FitTheBattle) {
    STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE field{.phase = citywar::Orders,
                                                           .secondsLeft = 29,
                                                           .cityId = capital,
                                                           .atlasId = 6,
                                                           .guildNameA = guild,
                                                           .flagWordA = "龍",
                                                           .guildExpA = muchMoney,
                                                           .guildNameB = guild,
                                                           .flagWordB = "虎",
                                                           .guildExpB = muchMoney,
                                                           .carriedLiangcao = 100,
                                                           .carriedMachine = 3,
                                                           .machineCounts = {{1, 99}, {2, 99}, {3, 99}, {4, 99}},
                                                           .round = 12};
    for (int id = 1; id <= 11; ++id)
        field.atlases.push_back({.atlasId = id, .type = id > 3 && id < 6 ? 7 : 1, .level = id > 3 && id < 6 ? 3 : 0});
    push(field);
    look("Siegelord_Defense_Info", 3);
    press("ChangeBtn");
    press("gongchengqi1Click");
    // The engine is changed within the same screen, so the same name is looked at again.
    look("Siegelord_Defense_Info", 0.5f);

    // roleCount is written by hand and has to agree with the six members that the loop adds.
    STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE place{.atlas = {.atlasId = 4, .type = 7, .level = 3, .roleCount = 6}};
    for (int id = 1; id <= 6; ++id) place.atlas.roleList.push_back(member(id));
    // Copied only after the loop, for before it the list is still empty. Both lists are thus full.
    place.atlas.roleList2 = place.atlas.roleList;
    push(place);
    look("Siegelord_FightStart_InfoCheck");
    close();
    // The phase decides which screen a place opens. The same answer that showed
    // Siegelord_FightStart_InfoCheck during the orders shows Siegelord_Defense_Lvup during the
    // sign-up.
    role<RoleCityWar>().cityFightPhase = citywar::SignUp;
    push(place);
    look("Siegelord_Defense_Lvup");
    close();
    // With this askType the unchanged place opens a third screen, in the same phase.
    place.askType = 1;
    push(place);
    look("Siegelord_Denfense_MainCity");
    close();
    role<RoleCityWar>().cityFightPhase = citywar::Reckoning;

    const STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE fighter{
        .roleId = 7, .name = longName, .figureId = 748000, .power = muchMoney};
    STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS fight{
        .selfIsSideA = true, .guildNameA = guild, .flagWordA = "龍", .guildNameB = guild, .flagWordB = "虎"};
    // The same fighter stands on both sides, so both have to hold the long name and the large
    // power.
    fight.duels.push_back({.sideAWon = true, .fighterA = fighter, .fighterB = fighter});
    push(fight);
    look("Siegelord_FightiongSet_Fight", 3);
    close();
    // An enemy who has won stays, until he falls.
    auto enemy = fighter, second = fighter;
    // Both are copies of the fighter with id 7. Without ids of their own the three could not be
    // told apart, and the count of members below rests on that.
    enemy.roleId = 8;
    second.roleId = 9;
    // In the first duel sideAWon is left unset, so 7 loses to 8. Then 9 steps in and beats 8.
    fight.duels = {{.fighterA = fighter, .fighterB = enemy}, {.sideAWon = true, .fighterA = second, .fighterB = enemy}};
    push(fight);
    // The left side has sent two men, 7 and 9. The right side has sent one: 8 counts once although
    // he stands in both duels.
    EXPECT_EQ(play::shownText("memberLeft") + " " + play::shownText("memberRight"), "2/2 1/1");
    close();
    // The fight with two duels is used again here, now as the record of a past round.
    push(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_RESPONSE{.cityId = capital, .round = 12, .fight = fight});
    look("Siegelord_ResultList_FightResult");
    close();
    STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_RESPONSE report{.cityId = capital, .round = 12, .roundCount = 12};
    report.roundLog = {.guildLogs = {{"", guild, 10}}, .selfLog = {1, 9, true, true, true, true, false, false}};
    // The member is added after roundLog is set, because that assignment replaces the whole log,
    // its members included.
    report.roundLog.memberLogs.push_back({longName, 2, 1, 9, false, 30, 10});
    push(report);
    look("Siegelord_ResultList_Zhanbao");
    // Turns to the members within the same report, so the screen keeps its name.
    press("chengyuanBtn");
    look("Siegelord_ResultList_Zhanbao", 0.3f);
}
