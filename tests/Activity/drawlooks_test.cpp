// Draws, the quiz and the exchange shops, with the widest dates, names, prices and counts that they can show.
#include "protocol/campaign.h"
#include "protocol/coinshop.h"
#include "protocol/eventstate.h"
#include "protocol/heropoints.h"
#include "protocol/limitedevents.h"
#include "protocol/quiz.h"
#include "protocol/shenbing.h"
#include "protocol/timehero.h"
#include "tests/Activity/Events.h"

namespace {

// Puts very long names, six-digit amounts and five-digit ranks on the screens of the draws, the
// quiz and the exchange shops, and hands those screens to lookAt. One test runs the three passes
// in a row on one fixture, so a later pass starts from what the earlier ones left behind. Screens
// are reached through the hubs or entered directly on the main scene, and their contents are told
// as protocol messages, so no draw, answer or purchase has to be made first.
constexpr int many = 999999, piece = 50300;
const std::string name = "GONGSUN ZHAO";

struct DrawLooks : WidestEvents {
    DrawLooks() : WidestEvents({301, 212, 754011, 754023, 754077, 754044, 754048, 754062, 754063, 754078, 727068}) {}

    void lookAtDraws();
    void lookAtQuiz();
    void lookAtExchanges();
};

TEST_F(DrawLooks, HoldTheWidestTexts) {
    lookAtDraws();
    lookAtQuiz();
    lookAtExchanges();
}

void DrawLooks::lookAtDraws() {
    // The time left equals the whole length of the event, 1798700000 - 1797000000 = 1700000
    // seconds, which is 19 days and 16 hours, so days and hours both need two digits.
    STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE state{
        .activityId = 301, .startTime = 1797000000, .endTime = 1798700000, .secondsLeft = 1700000, .rank = 12345, .score = many};
    state.scores.assign(30, {name, many});
    tell(state);
    lookAt("Activity_xssjDetail", 2);
    mainScene().enterXianShiChouJiangXYB({{{name, {.kind = 5, .id = piece, .count = 99999}, 1798700000}}});
    lookAt("Activity_XSBX_XYB");

    const RewardItem most{.kind = 5, .id = piece, .count = 99999};
    toEntry(toHub, "xianshikaixiang");
    lookAt("Activity_XSBX");
    mainScene().enterXianShiChouJiangEffect({most}, many);
    lookAt("Activity_XSBX_effect", 3);
    // The same effect screen is laid out for one reward and then for ten.
    mainScene().enterXianShiChouJiangEffect(std::vector(10, most), many);
    lookAt("Activity_XSBX_effect", 3);

    toEntry(toLimitedHub, "CaishenlaileV3");
    // Turn 9 lies past the last offering: the Wealth tests expect "0" left and "--" for a price
    // there.
    for (const int turn : {2, 7, 8, 9}) {
        SCOPED_TRACE(turn);
        tell(STRUCT_NS_ACTIVITY_GET_YAOCAISHEN_INFO{.turn = turn, .recharged = many});
        lookAt("Activity_caishenlaile");
    }
    mainScene().enterCaishenlaileEnd(8, 99999);
    lookAt("Activity_caishenlaileEnd");
}

void DrawLooks::lookAtQuiz() {
    toEntry(toHub, "Contestjieri");
    STRUCT_SERVER_INITANSWER question{.question = 20, .text = "Who rode alone through an army with his lord's heir in his arms?"};
    for (std::string& answer : question.answers) answer = "Where Huang Yueying fished";
    tell(question);
    lookAt("Activity_ContestStart");
    // 300 is the score of a perfect round, 20 questions at 15 points.
    tell(STRUCT_SERVER_ANSWER_OVER{20, 300, 12345});
    lookAt("Activity_ContestEnd", 4);
    STRUCT_NC_ANSWER_RANKING ranking{.ownRank = 12345, .ownScore = 300};
    ranking.ranks.assign(21, {name, 150, 300});
    tell(ranking);
    lookAt("Activity_ContestRank");
}

void DrawLooks::lookAtExchanges() {
    constexpr int ticket = 229, coin = 754001, lantern = 754002;
    for (const int currency : {ticket, coin, lantern}) own(currency, 9999);
    tell(STRUCT_NCS_ROLE_SHENBINGSCORE_DATA_RTN{.score = many});
    tell(STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER{0, 999, 12345});
    // The first pair alone names its type; the braced ones after it are converted to the same
    // type.
    for (const auto& [entry, screen] : {std::pair{"miRecruitExchange", "Activity_SongHero"},
                                        {"SongWeapon", "Activity_SongHero"},
                                        {"LimitDrop", "Activity_LimitDrop"},
                                        {"LimitExchange", "Activity_LimitExchange"},
                                        {"LimitPVEStar", "Activity_LimitPVEStar"}}) {
        toEntry(toLimitedHub, entry);
        lookAt(screen);
        // Screens without this button are done after one look. On the others the tap also turns to
        // another tab, so the popup is cleared away and the page beneath is looked at once more.
        if (!shown("advancedreward_btn")) continue;
        tap("advancedreward_btn");
        play::wait(0.5f);
        mainScene().resetPopNode(-1);
        lookAt(screen);
    }
    toEntry(toHub, "OldBusinessman");
    STRUCT_NC_ACTIVITY_GUBI_DATA goods;
    for (int id = 1; id <= 4; ++id) goods.goods[id] = {{{5, piece, 99999}}, 999, id == 4 ? 150 : 1, coin, 9999};
    tell(goods);
    // Entered a second time, so that the panel is looked at as it opens with the goods already
    // told.
    toEntry(toHub, "OldBusinessman");
    lookAt("OldBusinessmanPanel");

    toEntry(toHub, "MoneyGoHome");
    STRUCT_NC_ACTIVITY_XIAOXIAOLE_DATA money{.score = many};
    for (int id = 1; id <= 4; ++id) money.gifts.push_back({id, many, piece, 99999, id == 4});
    tell(money);
    lookAt("ActivityLayer.MoneyGoHome");
}

}    // namespace
